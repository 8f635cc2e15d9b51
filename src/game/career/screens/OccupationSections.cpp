/*
 * Sorts the entries of the occupation screen under headings. The list asks OccupationSectionOf
 * about each entry; it finds the section by the entry's type, drops some entries for children, and
 * answers with a key, a title and a number. The macro at the end ties this to
 * CurrentOccupationScreen.
 */
#include "game/core/LocalizationProvider.h"
#include "game/model/occupation/PartTime.h"
#include "game/model/person/Character.h"
#include "game/ui/screens/ListSections.h"

// The number of a section is its place in this list, so moving a name changes what is handed to
// the list.
ENUM(OccupationSection, Standing, People, Doing, OnTheSide, Elsewhere)

namespace {

OccupationSection SectionOfEntry(NavigationElementType type) {
    using enum NavigationElementType;
    switch (type) {
    case CurrentOccupationProfile:
    case OccupationProductivity:
    case OccupationStress:
    case GangStandingInfo:
        return OccupationSection::Standing;
    case ColleaguesDirectory:
    case OccupationTeachers:
    case Professors:
    case GangMembersList:
    case GangSquadMembersList:
        return OccupationSection::People;
    case FindPartTimeJob:
    case QuitPartTimeJob:
    case Freelance:
        return OccupationSection::OnTheSide;
    case DropOutEducation:
    case OccupationResign:
    case LeaveGang:
    case ContinueEducation:
    case FullTimeJobs:
    case JobRecruiter:
    case VipVacanciesCategory:
    case StreetGangs:
    case OrdinaryGangs:
        return OccupationSection::Elsewhere;
    // A type not named above lands among the things to do, so a new entry that belongs elsewhere
    // needs its own case.
    default:
        return OccupationSection::Doing;
    }
}

ListSections::Entries OccupationSectionOf(const ListSections::SectionQuestion& ask) {
    OccupationSection section = SectionOfEntry(ask.Point.Type);
    // A child is spared a list of doors that are all shut.
    bool child =
        ask.Character && ask.Character->AgeInYears() < SettingsProvider::Get<PartTimePositionSettings>().MinAge;
    // An empty answer gives the entry no section. With a least age of 14, a child of 13 loses
    // FullTimeJobs but keeps the two gang entries named here. Without a character nobody counts as
    // a child.
    if (child && section == OccupationSection::Elsewhere && ask.Point.Type != NavigationElementType::StreetGangs &&
        ask.Point.Type != NavigationElementType::LeaveGang)
        return {};
    std::string key = "occupation_section/" + reflect::NameOf(section);
    return {{key, CommonText(key), static_cast<int>(section)}};
}
GROUPS_ENTRIES(CurrentOccupationScreen, {.SectionOf = OccupationSectionOf});

} // namespace
