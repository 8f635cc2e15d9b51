#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/dating/model/Profile.h"

namespace DatingSim {

struct DatingSimSettings : Settings::Base {
    FIELDS(DatingSimSettings, _localizedText, _likesLimit)
    LocalizedText _localizedText{"dating/DatingSim"};
    std::int32_t _likesLimit = 30;
};

/// A variant of one of the app's own texts.
std::string Localize(std::string_view key);

/// What people can say they like.
struct TagsLibrary : Settings::Base {
    FIELDS(TagsLibrary, values, _icons)
    /// Only the characters of the stand-in carry it; it is not among the values.
    static constexpr const char* Townsfolk = "townsfolk";

    std::vector<std::string> values;
    std::map<std::string, ui::Sprite> _icons;

    static const TagsLibrary& Get() { return SettingsProvider::Get<TagsLibrary>(); }
    bool Has(const std::string& tag) const { return std::ranges::count(values, tag) > 0; }
    /// Another server has tags of its own: they have no picture, and read as they came.
    ui::Sprite IconOf(const std::string& tag) const;
    std::string LabelOf(const std::string& tag) const;
};

struct GiftsLibrary : Settings::Base {
    struct Entry {
        FIELDS(Entry, Id, Name, Image, Price, Level, FameReward)
        Gifts Id = Gifts::None;
        std::string Name;
        ui::Sprite Image;
        std::int32_t Price = 0, Level = 0, FameReward = 0;
    };
    FIELDS(GiftsLibrary, values)
    std::vector<Entry> values;

    static const GiftsLibrary& Get() { return SettingsProvider::Get<GiftsLibrary>(); }
    // Each call makes new records, with a count of 1.
    std::vector<GiftData> Values() const;
    std::optional<GiftData> TryGetValue(Gifts id) const;
    GiftData GetGift(Gifts id) const { return TryGetValue(id).value_or(GiftData{}); }
    ui::Sprite GetGiftIcon(Gifts id) const;
    /// What a player calls it.
    static std::string LabelOf(Gifts id);
};

/// What a face stands before. Profiles keep the place in the two lists: add at the very end only.
struct BackgroundsLibrary : Settings::Base {
    FIELDS(BackgroundsLibrary, _skies, _places)
    std::vector<ui::Sprite> _skies, _places;

    static const BackgroundsLibrary& Get() { return SettingsProvider::Get<BackgroundsLibrary>(); }
    std::size_t Count() const { return _skies.size() + _places.size(); }
    /// Empty for an unknown id.
    ui::Sprite GetSprite(std::uint16_t id) const;
};

struct SpritesLibrary : Settings::Base {
    struct Node {
        FIELDS(Node, Id, Value)
        SpriteId Id = SpriteId::None;
        ui::Sprite Value;
    };
    FIELDS(SpritesLibrary, values)
    std::vector<Node> values;

    static const SpritesLibrary& Get() { return SettingsProvider::Get<SpritesLibrary>(); }
    ui::Sprite GetSprite(SpriteId id) const;
    SpriteId GetSpriteId(const ui::Sprite& sprite) const;
};

} // namespace DatingSim
