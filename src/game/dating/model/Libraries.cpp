/*
 * Registers the settings of the dating app and answers lookups in them: texts, tags, gifts,
 * backgrounds and sprites. The lookups scan short lists and take the first match; what is unknown
 * gives an empty sprite, an empty optional, None or the tag itself, so callers need no check
 * beforehand.
 */
#include "game/dating/model/Libraries.h"

namespace DatingSim {
namespace {

const LocalizedText Labels{"dating/Labels"};

// Sender and Count are left to their defaults, so each record gets state of its own and changing
// its count touches no other.
GiftData GiftOf(const GiftsLibrary::Entry& entry) {
    return {entry.Id, entry.Name, entry.Image, entry.Price, entry.Level, entry.FameReward};
}

} // namespace

REGISTER_SETTINGS(DatingSimSettings);
REGISTER_SETTINGS(TagsLibrary);
REGISTER_SETTINGS(GiftsLibrary);
REGISTER_SETTINGS(BackgroundsLibrary);
REGISTER_SETTINGS(SpritesLibrary);

std::string Localize(std::string_view key) {
    return LocalizationProvider::GetRandom(SettingsProvider::Get<DatingSimSettings>()._localizedText, key);
}

ui::Sprite TagsLibrary::IconOf(const std::string& tag) const {
    auto found = _icons.find(tag);
    return found == _icons.end() ? ui::Sprite() : found->second;
}

// Takes the first text, not a random one, so that a tag reads the same each time.
std::string TagsLibrary::LabelOf(const std::string& tag) const {
    return _icons.contains(tag) ? LocalizationProvider::GetAll(Labels, "tag/" + tag).front() : tag;
}

std::vector<GiftData> GiftsLibrary::Values() const {
    std::vector<GiftData> gifts;
    for (const Entry& entry : values) gifts.push_back(GiftOf(entry));
    return gifts;
}

std::optional<GiftData> GiftsLibrary::TryGetValue(Gifts id) const {
    auto found = std::ranges::find(values, id, &Entry::Id);
    return found == values.end() ? std::nullopt : std::optional(GiftOf(*found));
}

ui::Sprite GiftsLibrary::GetGiftIcon(Gifts id) const {
    auto found = std::ranges::find(values, id, &Entry::Id);
    return found == values.end() ? ui::Sprite() : found->Image;
}

std::string GiftsLibrary::LabelOf(Gifts id) {
    return LocalizationProvider::TryGetRandom(Labels, "gift/" + reflect::NameOf(id));
}

// Skies come first, then places: with 3 skies and 2 places, id 3 is the first place and id 5 is
// empty. One more sky would therefore shift the ids of all places.
ui::Sprite BackgroundsLibrary::GetSprite(std::uint16_t id) const {
    if (id >= Count()) return {};
    return id < _skies.size() ? _skies[id] : _places[id - _skies.size()];
}

ui::Sprite SpritesLibrary::GetSprite(SpriteId id) const {
    auto found = std::ranges::find(values, id, &Node::Id);
    return found == values.end() ? ui::Sprite() : found->Value;
}

// The reverse of GetSprite. If two nodes hold the same sprite, the earlier id wins.
SpriteId SpritesLibrary::GetSpriteId(const ui::Sprite& sprite) const {
    auto found = std::ranges::find(values, sprite, &Node::Value);
    return found == values.end() ? SpriteId::None : found->Id;
}

} // namespace DatingSim
