#pragma once

#include "game/core/EventSystem.h"
#include "game/ui/appearance/PersonIcon.h"

ENUM(DarkMaskableTextEnum, None, Top, Middle, Bottom)

struct DarkMaskableTextContent {
    DarkMaskableTextEnum TextType = DarkMaskableTextEnum::None;
    std::string HeaderText;
    std::string BodyText;
};

namespace Messages {
/// The player pressed what the tutorial points at.
struct DarkMaskClick : ClassMessage {};
} // namespace Messages

/// Darkens the screen around one control, with an explanation above, on or below the middle.
class DarkMaskView : public ui::View {
public:
    DarkMaskView();

private:
    friend class DarkMaskableController;
    struct TextSlot {
        ui::Text Header, Body;
        TextSlot(ui::Element* parent, const std::string& name) : Header(parent, name + "Header"), Body(parent, name) {}
    };
    TextSlot _top{this, "top"}, _middle{this, "middle"}, _bottom{this, "bottom"};
    /// The tag of the control that shows through.
    ui::Text _mask{this, "mask"};
    ui::Button _clickable{this, "clickable"};
    PersonIcon _characterFace{this, "face"};
};

/// What the tutorial says to the mask of the scene. Without one nothing happens.
class DarkMaskableController {
public:
    static void Setup(const std::string& parentTag, float maskScale, bool useFaceMask,
                      const DarkMaskableTextContent& text);
    /// `None` leaves the texts as they are.
    static void SetText(const DarkMaskableTextContent& text);
    /// A control that is not there takes the darkness away: nobody is locked in.
    static void SetMask(const std::string& parentTag, float maskScale);
    static void SetFaceMask(bool useFaceMask);
    static void Disable();
};
