/*
 * Turns a person's data into the short texts that screens show, and decides whether sympathy and
 * sexuality are shown at all. Words come from the localized texts, with a wording for the stage of
 * life where one exists. A line about somebody is put together from role, age and occupation; a
 * part with nothing to say is empty and left out.
 */
#include "game/ui/screens/ScreenUtils.h"

#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/core/text/TextFormats.h"
#include "game/model/GenerationSettings.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/CharacterUtils.h"
#include "game/model/person/NpcFilters.h"
#include "game/model/person/Person.h"
#include "game/model/person/settings/SexualitySettings.h"
#include "game/ui/facade/Model.h"

#include <cmath>

namespace {

std::string Phrase(std::string_view key, const std::string& word) {
    return StringUtils::Format(LocalizationProvider::GetRandom(key), {word}, RegisterStringFormat);
}

// The teacher's role applies only without a relationship; after that the family status is
// preferred. An empty role is returned as it is, so that no phrase is built around nothing.
std::string RoleOf(const Npc& npc) {
    if (npc.IsTeacher() && !npc.IsRelationship()) return LocalizationProvider::GetRandom("person_my_teacher");
    std::string role = npc.IsFamilyMember() ? npc.FamilyRelationshipStatus() : npc.RelationshipStatus();
    return role.empty() ? role : Phrase("person_my", role);
}

/// A common text that has words of its own for some times of life.
std::string InStage(const std::string& key, const Person& person) {
    // A wording of its own lies under the key, a slash and the name of the stage; without one the
    // plain key serves.
    const std::string own = key + "/" + reflect::NameOf(person.GetAgeStage());
    return CommonText(LocalizationProvider::Has({}, own) ? own : key);
}

// The first case that fits wins, so a teacher is described by the speciality even if an occupation
// is set. A last completed job is looked for only at the stage Old; without one the text for no
// occupation is used.
std::string DoingOf(const Npc& npc) {
    if (npc.IsTeacher()) return Phrase("person_teaches", npc.TeacherSpeciality());
    if (npc.IsProfessor()) return {};
    if (auto* place = dynamic_cast<const EducationService*>(npc.CurrentOccupation.get());
        place && place->IsSchool() && Adults(npc))
        return LocalizationProvider::GetRandom("person_evening_classes");
    if (npc.CurrentOccupation) return text::UpperFirst(npc.CurrentOccupation->Name(&npc));
    auto last = npc.GetAgeStage() == AgeStage::Old ? npc.FindLastCompletedJob() : nullptr;
    return last ? Phrase("person_retired", last->Name(&npc)) : ScreenUtils::WithoutOccupation(npc);
}

} // namespace

std::string ScreenUtils::Gender(const Person& person) { return InStage(reflect::NameOf(person.Gender), person); }

std::string ScreenUtils::AgeAndGender(const Person& person) {
    int years = person.AgeInYears();
    return StringUtils::Format(
        CommonText("age_and_gender"),
        {std::to_string(years), CommonText(years == 1 ? "year_old" : "years_old"), Gender(person)},
        RegisterStringFormat);
}

std::string ScreenUtils::WhoIs(const Npc& npc) {
    std::string line;
    // An empty role, 54 and "Baker" give "54 · Baker": the separator comes only between parts that
    // have text.
    for (const std::string& part : {RoleOf(npc), std::to_string(npc.AgeInYears()), DoingOf(npc)})
        if (!part.empty()) line += (line.empty() ? "" : " · ") + part;
    return line;
}

std::string ScreenUtils::WithoutOccupation(const Person& person) { return InStage("jobless", person); }

std::string ScreenUtils::AtHome(const Npc& npc, std::string name) {
    return CharacterUtils::NameAtHome(npc.FamilyRelationship, npc.Gender, std::move(name));
}

std::string ScreenUtils::AsISay(const Npc& npc) {
    const bool close = npc.IsFamilyMember() || npc.IsClosePartner();
    return AtHome(npc, close ? npc.GetFirstName() : npc.GetFullName());
}

std::string ScreenUtils::Signed(int change) {
    return change == 0 ? "" : (change > 0 ? "+" : "−") + std::to_string(std::abs(change));
}

// The small addition makes 6.9996 a 7, while 6.99 stays 6.
int ScreenUtils::Whole(float value) { return static_cast<int>(std::floor(value + 1e-3f)); }

std::string ScreenUtils::OutOf(float value, float most) {
    return std::to_string(Whole(value)) + "/" + std::to_string(Whole(most));
}

std::string ScreenUtils::Percent(int value) { return std::to_string(value) + CommonText("percent_mark"); }

bool ScreenUtils::ShowsSympathy(const Npc& npc) {
    ecs::Entity me = npc.Filters ? npc.Filters->Characters.First()
                                 : Vitora::Model::Instance().GetFirst<Components::CharacterComponent>();
    // The entity is tested first, since without a character there is nothing to compare with.
    return me && Adults(*me.At<Components::CharacterComponent>().Character, npc) && !npc.IsBloodRelative();
}

bool ScreenUtils::ShowsSexuality(const Person& person) {
    // The setting can raise the age limit but not lower it below adulthood.
    return IsAdult(person) && person.AgeInYears() >= SettingsProvider::Get<SexualitySettings>()._age;
}
