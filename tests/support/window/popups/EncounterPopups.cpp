/*
 * Shows the popups of island hikes and nights, with texts and pictures from the game's encounters
 * but made-up figures. EncounterOf fills what the encounter records have in common, and the
 * samples or NightOf then add the choices, changes or results of one kind. The map samples go
 * through MapWith instead, which needs only the zones and a list of companions.
 */
#include "support/window/PopupSamples.h"

#include "game/adventure/night/NightEncounterCommonSettings.h"
#include "game/adventure/ui/popups/EncounterPopup.h"
#include "game/adventure/ui/popups/HikeOnIslandPopup.h"

namespace Adventure {
namespace {

// Works for any record that has these four fields. The header is always the text under "title",
// while key picks the content, so one encounter can be shown as a question or as a result.
template<class Record> Record EncounterOf(const TextResource& words, const char* key, std::string picture) {
    using enum CharacterParameterType;
    Record popup;
    popup.HeaderText = words("title");
    popup.ContentText = words(key);
    popup.Picture = std::move(picture);
    for (auto [type, share] : {std::pair{Endurance, 0.8f}, {Health, 0.7f}, {Mind, 0.25f}, {Supplies, 0.4f}})
        popup.ParameterStates[type] = share;
    return popup;
}

ShowPopup NightOf(NightEncounterType type) {
    // The type must be one that Encounters::All() knows, as the result is dereferenced at once.
    const auto& night = *Encounters::All().Find(type);
    auto popup = EncounterOf<NightEncounterPopup>(night.Text, "result/neutral",
                                                  NightEncounterCommonSettings::Get().PictureOf(night));
    // Only tones below Neutral cost Mind; Neutral itself falls on the other side and adds 0.05.
    popup.ParameterChanges[CharacterParameterType::Mind] = night._encounterTone < Tone::Neutral ? -0.05f : 0.05f;
    return ShowPopup(popup);
}

ShowPopup MapWith(std::map<IslandZoneType, bool> zones) {
    HikeOnIslandPopup map{.ZoneStates = std::move(zones),
                          .DropdownSettings = std::make_shared<DropdownSettings<std::string>>()};
    // The pointer already holds an empty list from the lines above, which these two calls need.
    // SetDefaultElement takes what Add returns, so the one companion is chosen from the start.
    map.DropdownSettings->Title = "Who comes along";
    map.DropdownSettings->SetDefaultElement(map.DropdownSettings->Add("Ada (<color=#25B800>Medic</color>)", "ada"));
    return ShowPopup(map);
}

POPUP_SAMPLE(BeyondMapEmpty) { return MapWith({{IslandZoneType::ExploreIsland, true}}); }

POPUP_SAMPLE(BeyondMapFull) {
    std::map<IslandZoneType, bool> zones;
    // Walks the enum itself, so a newly added zone type joins the full map as true; Cave alone
    // stays false.
    for (auto zone : reflect::ValuesOf<IslandZoneType>()) zones[zone] = zone != IslandZoneType::Cave;
    return MapWith(zones);
}

POPUP_SAMPLE(BeyondChoice) {
    const auto& lake = *Encounters::All().Find(TripForSuppliesEncounterType::LakeWithFish);
    auto popup = EncounterOf<EncounterWithChoicePopup>(lake.Text, "content", lake._picture);
    // The third option sets no State and keeps the record's default, so the list mixes both cases;
    // the fourth also carries a value beside its icon.
    popup.ActionsSettings = {{.Title = lake.Text("option/0"), .State = true},
                             {.Title = lake.Text("option/1"), .State = true},
                             {.Title = lake.Text("option/2"), .Icon = "🔪"},
                             {.Title = lake.Text("option/3"), .State = true, .Icon = "💎", .IconValue = "10"}};
    return ShowPopup(popup);
}

POPUP_SAMPLE(BeyondResult) {
    using enum CharacterParameterType;
    const auto& beach = *Encounters::All().Find(ExploreEncounterType::FarBeach);
    auto popup = EncounterOf<EncounterResultPopup>(beach.Text, "result/verypositive", beach._picture);
    // Mind is left out on purpose of the changes: it has a state from EncounterOf but no change to
    // go with it.
    for (auto [type, share] : {std::pair{Endurance, -0.3f}, {Health, -0.2f}, {Supplies, 0.25f}})
        popup.ParameterChanges[type] = share;
    popup.Results = {{.Title = "How the hike went"},
                     SignBonusInfo(beach.Text("necrologue", {"Ada"}), MathUtils::NumericSign::Minus),
                     ItemBonusInfo(ItemType::EnergyBar, EncounterBonusOperationType::Add),
                     ItemUsageBonusInfo({}, "I cut myself loose before it closed.", true, ItemType::Knife),
                     CompanionBonusInfo({}, beach.Text("bonus/positive/description"), true, NpcProfessionType::Medic),
                     CompanionBonusInfo(beach.Text("bonus/negative/condition"), {}, false, {})};
    return ShowPopup(popup);
}

POPUP_SAMPLE(BeyondQuiz) {
    const auto& heart = *Encounters::All().Find(ExploreEncounterType::IslandHeart);
    // A quiz uses the same record as a choice; only the text key and the buttons differ.
    auto popup = EncounterOf<EncounterWithChoicePopup>(heart.Text, "quiz/0", heart._picture);
    for (const char* nights : {"14", "11", "12", "9"})
        popup.ActionsSettings.push_back({.Title = nights, .State = true});
    return ShowPopup(popup);
}

POPUP_SAMPLE(BeyondNightWorst) { return NightOf(NightEncounterType::AnimalsAttack); }
POPUP_SAMPLE(BeyondNightBad) { return NightOf(NightEncounterType::HeavyRain); }
POPUP_SAMPLE(BeyondNightCalm) { return NightOf(NightEncounterType::Birdsong); }
POPUP_SAMPLE(BeyondNightGood) { return NightOf(NightEncounterType::StarrySky); }
POPUP_SAMPLE(BeyondNightBest) { return NightOf(NightEncounterType::Birthday); }

} // namespace
} // namespace Adventure
