/*
 * Sorts the points of a list into titled sections. Groupings are registered per list type during
 * static initialisation; later GetPointsGroups looks up those of the list and runs Group once for
 * each. Group asks the grouping's SectionOf about every point, collects the answers by key, and
 * sorts first within the sections and then the sections themselves. The functions that answer
 * return keys, which Titled turns into a title and an order.
 */
#include "game/ui/screens/ListSections.h"

#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationUtils.h"

#include <algorithm>

using namespace Components;
using NavigationUtils::NpcOf;

namespace ListSections {

namespace {

// A local static is built on first use, so registrations made during static initialisation find
// the map ready, whichever source file is initialised first.
std::map<NavigationElementType, std::vector<Grouping>>& Groupings() {
    static std::map<NavigationElementType, std::vector<Grouping>> groupings; // filled before the program starts
    return groupings;
}

/// Where a section of people stands.
const std::map<std::string, int, std::less<>> Orders = {
    {"occupation_bosses", 0},
    {"occupation_teachers", 0},
    {"occupation_professors", 0},
    {"action_screen_relationship_parents", 0},
    {"action_screen_relationship_siblings", 1},
    {"action_screen_relationship_kids", 1},
    {"action_screen_relationship_significantother", 2},
    {"action_screen_relationship_engaged", 2},
    {"action_screen_relationship_partner", 2},
    {"action_screen_relationship_friends", 3},
    {"action_screen_relationship_lovers", 4},
    {"action_screen_relationship_exes", 5},
    {"action_screen_relationship_enemies", 6},
    {"action_screen_relationship_collegues", 7},
    {"occupation_collegues", 7},
    {"occupation_classmates", 7},
    {"nav_title_id_GangMembersList", 7},
    {"departed", 7},
    {"departed_people", 8},
    {"departed_animals", 8},
};

// One point may give several entries and so stand in several sections; the sections share it.
std::vector<NavigationPointsGroup> Group(const NavigationPoints& points, const Grouping& grouping) {
    struct Section {
        std::string Key;
        NavigationPointsGroup Group;
        std::vector<std::pair<float, std::shared_ptr<NavigationPoint>>> Placed;
    };
    std::vector<Section> sections;
    // May be null, so each SectionOf has to check the character before using it.
    auto character = Vitora::Model::Instance().GetCharacter();
    for (const auto& point : points)
        for (const SectionEntry& entry : grouping.SectionOf({*point, character.get()})) {
            if (entry.Key.empty() && !grouping.KeepsUntitled) continue;
            auto section = std::find_if(sections.begin(), sections.end(),
                                        [&](const Section& known) { return known.Key == entry.Key; });
            // The first entry with a key settles the section's title and order; later ones add
            // only their place and point.
            if (section == sections.end())
                section = sections.insert(section, {entry.Key, {entry.Title, entry.Order, {}}, {}});
            section->Placed.emplace_back(entry.Place, point);
        }

    std::vector<NavigationPointsGroup> groups;
    for (Section& section : sections) {
        // Equal places keep the order of the points: A, B, C with places 2, 1, 1 become B, C, A.
        std::stable_sort(section.Placed.begin(), section.Placed.end(),
                         [](const auto& a, const auto& b) { return a.first < b.first; });
        for (auto& [place, point] : section.Placed) section.Group.NavigationPoints.push_back(std::move(point));
        groups.push_back(std::move(section.Group));
    }
    // Stable as well: siblings and kids both have order 1, so whichever came first among the
    // points stands first.
    std::stable_sort(groups.begin(), groups.end(), [&](const auto& a, const auto& b) {
        return grouping.ByTitle ? a.Name < b.Name : a.Order < b.Order;
    });
    return groups;
}

/// Whose colleague or classmate somebody is; empty for who is neither.
std::string OccupationKey(const Npc& npc, const Character& character) {
    // The first match wins, so a classmate is listed as such even if a later test would fit too.
    if (npc.IsClassmate(character)) return "occupation_classmates";
    if (npc.IsBoss()) return "occupation_bosses";
    if (npc.IsTeacher()) return "occupation_teachers";
    if (npc.IsProfessor()) return "occupation_professors";
    return npc.IsCoWorker(character) ? "occupation_collegues" : "";
}

// An empty key still makes one entry, an untitled one, which Group keeps if the grouping has
// KeepsUntitled. Returning no entries at all leaves the point out in either case.
Entries One(const std::string& key) { return key.empty() ? Entries{{}} : Entries{Titled(key)}; }

// ---------------------------------------------------------------- lists of people

std::string RelationshipKey(const Npc& npc) {
    // Family goes before personal ties: a sibling who is also a friend is listed with the
    // siblings. Step relations share the section of the others.
    switch (npc.FamilyRelationship) {
    case FamilyRelationshipType::Parent:
    case FamilyRelationshipType::StepParent:
        return "action_screen_relationship_parents";
    case FamilyRelationshipType::Sibling:
    case FamilyRelationshipType::StepSibling:
        return "action_screen_relationship_siblings";
    case FamilyRelationshipType::Kid:
    case FamilyRelationshipType::StepKid:
        return "action_screen_relationship_kids";
    case FamilyRelationshipType::None:
        break;
    }
    switch (npc.PersonalRelationship()) {
    case PersonalRelationshipType::Friend:
        return "action_screen_relationship_friends";
    case PersonalRelationshipType::Enemy:
        return "action_screen_relationship_enemies";
    case PersonalRelationshipType::SignificantOther:
        return "action_screen_relationship_significantother";
    case PersonalRelationshipType::Engaged:
        return "action_screen_relationship_engaged";
    case PersonalRelationshipType::Partner:
        return "action_screen_relationship_partner";
    case PersonalRelationshipType::Ex:
        return "action_screen_relationship_exes";
    case PersonalRelationshipType::Lover:
        return "action_screen_relationship_lovers";
    case PersonalRelationshipType::None:
        break;
    }
    // Neither family nor any personal tie: the empty key makes the entry untitled.
    return {};
}

Entries Relationships(const SectionQuestion& ask) {
    // This is the type of the entry, not of the list it stands in. These three lead on to other
    // lists, so they get their section before anybody looks for a person.
    switch (ask.Point.Type) {
    case NavigationElementType::GangMembersList:
        return One("nav_title_id_GangMembersList");
    case NavigationElementType::DeadNpcDirectory:
        return One("departed");
    case NavigationElementType::ColleaguesDirectory: {
        // Without a character or an occupation this is null; dynamic_cast then gives null too, and
        // the entry becomes untitled.
        const auto* occupation = ask.Character ? ask.Character->CurrentOccupation.get() : nullptr;
        return One(dynamic_cast<const EducationService*>(occupation)    ? "occupation_classmates"
                   : dynamic_cast<const SimpleWorkService*>(occupation) ? "action_screen_relationship_collegues"
                                                                        : "");
    }
    default:
        break;
    }
    auto npc = NpcOf(ask.Point);
    return npc ? One(RelationshipKey(*npc)) : Entries{};
}

/// Colleagues who are nothing more to the character yet.
Entries RomanticColleagues(const SectionQuestion& ask) {
    if (ask.Point.Type == NavigationElementType::ColleaguesDirectory)
        return One("action_screen_relationship_collegues");
    auto npc = NpcOf(ask.Point);
    // Who has a personal relationship is left to Relationships, registered for the same lists, and
    // so does not appear here a second time.
    if (!npc || !ask.Character || npc->PersonalRelationship() != PersonalRelationshipType::None) return {};
    return One(OccupationKey(*npc, *ask.Character));
}

Entries Colleagues(const SectionQuestion& ask) {
    if (ask.Point.Type == NavigationElementType::ColleaguesDirectory)
        return One("action_screen_relationship_collegues");
    auto npc = NpcOf(ask.Point);
    // Unlike RomanticColleagues this keeps colleagues who are friends or enemies. A person without
    // a tie through school or work becomes an untitled entry, a point without a person none.
    return npc && ask.Character ? One(OccupationKey(*npc, *ask.Character)) : Entries{};
}

Entries DeadPersons(const SectionQuestion& ask) {
    if (ask.Point.Type == NavigationElementType::DeadAnimalScreen) return One("departed_animals");
    // The directory of the dead is told by its type, before its entity is asked for the component.
    bool dead = ask.Point.Type == NavigationElementType::DeadNpcDirectory ||
                NavigationUtils::EntityOf(ask.Point).Has<DeadNpcComponent>();
    return One(dead ? "departed_people" : "");
}

Entries Surrogates(const SectionQuestion& ask) {
    auto npc = NpcOf(ask.Point);
    return One(npc && npc->IsSurrogate() ? "action_screen_relationship_surrogates" : "");
}

GROUPS_ENTRIES(RelationshipsScreen, {.SectionOf = Relationships});
GROUPS_ENTRIES(Gift, {.SectionOf = Relationships});
GROUPS_ENTRIES(ColleaguesDirectory, {.SectionOf = Colleagues});
GROUPS_ENTRIES(DeadNpcDirectory, {.SectionOf = DeadPersons});
GROUPS_ENTRIES(Surrogate, {.SectionOf = Surrogates});

// The lambda is called on the spot; the constant exists only so that the registrations run during
// initialisation.
[[maybe_unused]] const bool dates = [] {
    using enum NavigationElementType;
    for (auto date : {RooftopDate, CarRide, Picnic, MotorcycleRide, DanceParty, PotteryMasterClass, HorseRiding}) {
        Register(date, {.SectionOf = Relationships});
        // Two groupings keep two separate orders: enemies with order 6 still stand before bosses
        // with order 0, because the sections of the first grouping are all listed before those of
        // the second.
        Register(date, {.SectionOf = RomanticColleagues}); // one after the other, each in its own order
    }
    return true;
}();

} // namespace

// Adds to what the list already has and replaces nothing. The result is there so that a constant
// can be initialised with the call.
bool Register(NavigationElementType list, Grouping grouping) {
    Groupings()[list].push_back(std::move(grouping));
    return true;
}

SectionEntry Titled(const std::string& key) {
    // A key missing from Orders, like that of the surrogates, gets order 0 and ranks with parents
    // and bosses.
    auto order = Orders.find(key);
    return {key, Extensions::Capitalize(LocalizationProvider::GetRandom(key)),
            order == Orders.end() ? 0 : order->second, 0};
}

std::vector<NavigationPointsGroup> GetPointsGroups(const NavigationPoints& points, NavigationElementType list) {
    auto found = Groupings().find(list);
    // A list without a grouping gets a single nameless section with its points as they came, even
    // if there are none. With a grouping, no points means no sections.
    if (found == Groupings().end()) return {{"", 0, points}};
    std::vector<NavigationPointsGroup> groups;
    for (const Grouping& grouping : found->second)
        for (NavigationPointsGroup& group : Group(points, grouping)) groups.push_back(std::move(group));
    return groups;
}

} // namespace ListSections
