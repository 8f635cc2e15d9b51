#pragma once

#include "engine/OrderedMap.h"
#include "engine/ui/Controls.h"

/// Drawings with their tints, from back to front.
using IconLayers = engine::OrderedMap<ui::Sprite, ui::ColorName>;

/// The picture of a thing; in QML `Thing { layers: part.icon }` paints it.
class AssetPicture : public ui::Image {
public:
    using ui::Image::Image;

    void SetLayers(const IconLayers& layers, const std::vector<ui::Sprite>& background = {}) {
        Picture = TextOf(layers, background);
    }

    /// "ground/gravel carA/shadow=#FFFFFF carA/body=#EE6350"
    static std::string TextOf(const IconLayers& layers, const std::vector<ui::Sprite>& background = {}) {
        std::string text;
        for (const ui::Sprite& drawing : background) text += drawing + " ";
        for (const auto& [drawing, tint] : layers) text += drawing + "=" + tint + " ";
        return text;
    }
};
