#pragma once

#include "game/model/looks/FaceSettings.h"

namespace Save {
struct AppearanceStateSave;
}

/// A drawn look for one age stage: which variant of each part is worn, and which colour each colour group has.
class AppearanceSet {
public:
    using Color = appearance::Color;
    using Parts = engine::OrderedMap<AppearancePartType, int>;
    using ColorMap = engine::OrderedMap<ColorGroupType, Color>;

    /// Raised by every change that is not silent. The state that owns the set listens.
    std::function<void()> StateChanged;

    AppearanceSet() = default;
    /// A copy has the same entries and no listener.
    AppearanceSet(const AppearanceSet& other)
        : _appearanceParts(other._appearanceParts), _currentColors(other._currentColors) {}
    AppearanceSet& operator=(const AppearanceSet& other) {
        _appearanceParts = other._appearanceParts;
        _currentColors = other._currentColors;
        return *this;
    }
    AppearanceSet Clone() const { return *this; }

    const Parts& AppearanceParts() const { return _appearanceParts; }
    const ColorMap& Colors() const { return _currentColors; }

    void SetAppearancePart(AppearancePartType type, int index);
    void SetAppearancePartSilent(AppearancePartType type, int index) { _appearanceParts[type] = index; }
    void SetAppearanceParts(const Parts& partsByType);
    void RemoveAppearancePart(AppearancePartType type);
    std::optional<int> TryGetAppearancePart(AppearancePartType type) const;

    void SetColor(ColorGroupType type, const Color& color);
    void SetColorSilent(ColorGroupType type, const Color& color) { _currentColors[type] = color; }
    void SetColors(const ColorMap& colorsByType);
    std::optional<Color> TryGetColor(ColorGroupType type) const;

    /// The same face: accessories and colours are passed over.
    bool HasSameAppearanceParts(const AppearanceSet& other) const;
    std::string Serialize() const;
    /// Fills an empty set from the older records; names that nobody knows any more are passed over.
    void Migrate(Race race, const Save::AppearanceStateSave* appearanceState,
                 const Save::AppearanceStateSave* accessoryState);

private:
    void Changed() const {
        if (StateChanged) StateChanged();
    }
    Parts _appearanceParts;
    ColorMap _currentColors;
};
