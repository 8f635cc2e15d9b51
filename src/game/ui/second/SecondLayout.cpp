/*
 * Decides how the second game's screens differ: whether a list is laid out as tiles, and which
 * accent colours the background. Each new background looks up the section of the current screen. A
 * hit is remembered in a LastSection shared by the whole program, and a miss takes the colour from
 * there.
 */
#include "game/ui/second/SecondLayout.h"

#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"

#include <set>

namespace {

// The starting value must be a type that has a section, as Menu has, or the first background could
// find no colour.
struct LastSection {
    NavigationElementType Type = NavigationElementType::Menu;
};

/// None for a screen that begins no section.
const char* AccentOfSection(NavigationElementType type) {
    using enum NavigationElementType;
    // No type stands in two sections, so the order of the rows does not matter.
    static const std::pair<const char*, std::set<NavigationElementType>> sections[] = {
        {"leaf", {AssetsScreen, Shopping, AdventureInventory}},
        {"sky", {OccupationScreen, CurrentOccupationScreen, PrisonScreen, AdventureOccupation}},
        {"rose",
         {RelationshipsScreen, NpcScreen, ColleaguesDirectory, PrisonRelationshipScreen, Surrogate,
          AdventureRelationships}},
        {"plum", {ActivitiesScreen, MainScreen, Menu, PrisonActivitiesScreen, AdventureMainScreen}}};
    for (const auto& [accent, types] : sections)
        if (types.contains(type)) return accent;
    return nullptr;
}

} // namespace

bool SecondLayout::IsOn() { return Vitora::Application::Part() == PartVT::VT2; }

bool SecondLayout::ShowsTiles(NavigationElementType list) {
    using enum NavigationElementType;
    // These are the exceptions. A list type that is not named here gets tiles in the second game,
    // and in the first game no list does.
    static const std::set<NavigationElementType> columns = {GangMembersList,
                                                            GangSquadMembersList,
                                                            RelationshipsScreen,
                                                            PrisonRelationshipScreen,
                                                            ColleaguesDirectory,
                                                            Surrogate,
                                                            Gift,
                                                            RooftopDate,
                                                            CarRide,
                                                            DanceParty,
                                                            HorseRiding,
                                                            Picnic,
                                                            MotorcycleRide,
                                                            PotteryMasterClass,
                                                            AchievesScreen};
    return IsOn() && !columns.contains(list);
}

SetBackgroundColor::SetBackgroundColor() : Image(nullptr, "background") {
    auto point = Vitora::Model::Instance().GetCurrentNavPoint();
    // Without a current point the screen counts as Menu. Going from Shopping to Gift, the first
    // call fails, the second finds Shopping again, and the ground stays "leaf".
    if (!SetState(point ? point->Type : NavigationElementType::Menu)) SetState(engine::Single<LastSection>().Type);
}

// Changes nothing when the type has no section. Because only types with an accent are stored, the
// fallback in the constructor finds one each time.
bool SetBackgroundColor::SetState(NavigationElementType type) {
    const char* accent = AccentOfSection(type);
    if (!accent) return false;
    Color = accent;
    engine::Single<LastSection>().Type = type;
    return true;
}
