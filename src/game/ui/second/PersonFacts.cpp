/*
 * Builds the small tables of facts about a person and the button that opens them. The helpers make
 * one titled row each, and the classes choose the rows and pass them in display order to
 * SetInfoText. OpenPersonInfo keeps its open state in the frame's Active alone.
 */
#include "game/ui/second/PersonFacts.h"

#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/Character.h"
#include "game/model/person/Npc.h"
#include "game/ui/screens/ScreenUtils.h"

namespace {

// The title is a key for CommonText, but the value is shown as given, so callers translate it
// first.
InfoTextSettings Fact(std::string_view title, const std::string& value) {
    return {.Title = Extensions::Capitalize(CommonText(title)), .Value = Extensions::Capitalize(value)};
}

InfoTextSettings AgeFact(const Person& person) { return Fact("parametr_age", std::to_string(person.AgeInYears())); }

InfoTextSettings GenderFact(const Person& person) {
    return Fact("profileScreen_gender", CommonText(reflect::NameOf(person.Gender)));
}

std::string WorkOf(const Npc& npc) {
    // No occupation at all also fails this cast, and the next two answers are tried.
    if (auto* job = dynamic_cast<const SimpleWorkService*>(npc.CurrentOccupation.get())) return job->Name(&npc);
    if (std::string shared = npc.OccupationRelationshipStatus(); !shared.empty()) return shared;
    return ScreenUtils::WithoutOccupation(npc);
}

} // namespace

void NpcScreenInfo_VT2::FillingInfo(const Npc& npc) {
    std::vector facts{Fact("parameter_relationship_status", npc.RelationshipStatus()), AgeFact(npc), GenderFact(npc)};
    // The row stands before the occupation or is missing altogether, so the table has five rows or
    // four.
    if (ScreenUtils::ShowsSexuality(npc))
        facts.push_back(Fact("profileScreen_sexuality", CommonText("sexuality_" + reflect::NameOf(npc.Sexuality))));
    facts.push_back(Fact("profileScreen_occupation", WorkOf(npc)));
    SetInfoText(facts);
}

void StartPopupInfo_VT2::FillingInfo(const Character& character, const std::string& occupation) {
    SetInfoText({AgeFact(character), GenderFact(character), Fact("profileScreen_occupation", occupation)});
}

SetProfileData_VT2::SetProfileData_VT2(const Character& character) {
    SetInfoText({Fact("Name", character.FullName()), AgeFact(character)});
}

OpenPersonInfo::OpenPersonInfo() : Element(nullptr, "personInfo") {
    _button.OnClick = [this] { Show(!_frame.Active); };
    // Starts closed through Show, which also gives the button its first icon and label.
    Show(false);
}

// The list is a part of the frame, so the table is shown and hidden along with it.
void OpenPersonInfo::Fill(const Npc& npc) { _info.Add<NpcScreenInfo_VT2>().FillingInfo(npc); }

void OpenPersonInfo::Show(bool shown) {
    _frame.Active = shown;
    _button.Icon = shown ? "close" : "ℹ️";
    _button.Label = CommonText(shown ? "person_facts_hide" : "person_facts_show");
}
