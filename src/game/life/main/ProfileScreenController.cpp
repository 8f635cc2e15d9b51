/*
 * Fills the profile screen with four pages about the character: information, indicators, education
 * and skills. The constructor names the tabs, ties each to SwitchPage and opens the first page.
 * OnStart then sets the header and portrait and adds the rows, through FillInformation and
 * FillBars for three of the pages and from the list made by EducationsOf for the fourth. The
 * values are read once in OnStart, so what changes later does not show in rows already added.
 */
#include "game/life/main/ProfileScreenController.h"

#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/core/text/TextFormats.h"
#include "game/model/CommonSettings.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/model/occupation/Organization.h"
#include "game/model/occupation/PartTime.h"
#include "game/social/Marriage.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/parts/InfoFrameView.h"
#include "game/ui/screens/ScreenUtils.h"
#include "game/ui/second/PersonFacts.h"

#include <algorithm>

using namespace Components;
using Vitora::Model;

REGISTER_SCREEN(ProfileScreenController);

namespace {

std::string Words(std::string_view key) { return LocalizationProvider::GetRandom(key); }

/// Whom I am with, and what that makes them.
std::string RelationshipStatus() {
    const ecs::Entity entity = RelationshipUtils::HasRelationship();
    if (!entity) return Words("materialstatus_single");
    const Npc& npc = *entity.At<NpcComponent>().Npc;
    // Engaged has a phrase of its own with the name put after it. Other relationships go through
    // the partner pattern, which gets the status first and the name second.
    if (npc.PersonalRelationship() == PersonalRelationshipType::Engaged)
        return Words("action_screen_relationship_betrothed") + " " + npc.FullName();
    return StringUtils::Format(Words("profileScreen_partner"), {npc.PersonalRelationshipStatus(), npc.FullName()},
                               RegisterStringFormat);
}

std::string ChildrenLine() {
    auto people = Model::Instance().GetNpcEntities();
    // No kids gives "none", one takes the "kid" pattern and three take "kids", with the number
    // filled in as a word.
    auto count = static_cast<int>(std::ranges::count_if(people, [](ecs::Entity entity) {
        return entity.At<NpcComponent>().Npc->FamilyRelationship == FamilyRelationshipType::Kid;
    }));
    if (count == 0) return Words("none");
    return StringUtils::Format(Words(count == 1 ? "kid" : "kids"),
                               {SettingsProvider::Get<CommonSettings>().Localization().NumToWord(count)});
}

} // namespace

void EducationElementView::Setup(const EducationService& education) {
    _icon.Picture = education.Settings()._educationIconSetting;
    _title = education.Name(nullptr);
    // Without a configuration for the direction the plain name stays. Otherwise the direction
    // follows in brackets on a second line.
    if (const auto* direction =
            SettingsProvider::Get<EducationSettings>().TryGetConfiguration(education.StudyDirection))
        _title = *_title.Value + "\n(" + direction->Name() + ")";
    _done.Active = education.EducationFinished;
    _inProgress.Active = !education.EducationFinished;
}

ProfileScreenController::ProfileScreenController() {
    // The number is captured by value, since each tab must keep its own after the loop has moved
    // on.
    for (int i = 0; i < 4; ++i) _pages[i]->Tab.OnClick = [this, i] { SwitchPage(i); };
    _information.Tab.Text = Words("profileScreen_information");
    _indicators.Tab.Text = Words("profileScreen_indicators");
    _education.Tab.Text = Words("profileScreen_education");
    _skills.Tab.Text = Words("profileScreen_skills");
    SwitchPage(0);
}

void ProfileScreenController::SwitchPage(int index) {
    if (index < 0 || index > 3) return;
    // Only the rows are hidden, not the tabs, so the other pages can still be reached.
    for (int i = 0; i < 4; ++i) _pages[i]->Rows.Active = i == index;
}

// Rows are added here and nothing in these methods empties them, so a second call on the same
// controller would show them twice. The header needs only the current point and is set even when
// there is no character.
void ProfileScreenController::OnStart() {
    if (auto point = Model::Instance().GetCurrentNavPoint()) _headerView.SetData(point->GetScreenData());
    auto character = Model::Instance().GetCharacter();
    if (!character) return;
    _personIcon.Initialize(character);
    _particlesIcon.StartParticles(ParticleMaterialType::GoldStar);
    _name = character->FullName();
    // Name and splitter are shown or hidden together; when the second layout is on, both are
    // hidden and SetProfileData_VT2 takes the character instead.
    _name.Active = _splitter.Active = !SecondLayout::IsOn();
    if (!_name.Active) _data.Add<SetProfileData_VT2>(*character);
    _splitter = ScreenUtils::AgeAndGender(*character);
    _stage = reflect::NameOf(character->GetAgeStage());
    FillInformation(*character);
    FillBars(*character);
    Educations educations = EducationsOf(*character);
    for (const auto& education : educations) _education.Rows.AddElement<EducationElementView>().Setup(*education);
    // With nothing to list, the whole education page is switched off.
    _education.Active = !educations.empty();
}

void ProfileScreenController::FillInformation(const Character& character) {
    auto add = [&](std::string_view title, const std::string& value) {
        _information.Rows.AddElement<InfoTextView>().SetData({}, Words(title), Extensions::Capitalize(value), {}, {});
    };
    const auto& work = character.CurrentOccupation;
    // The organization is named only if there is both an occupation and an organization behind it;
    // in all other cases WithoutOccupation supplies the words.
    add("profileScreen_occupation",
        work && work->Organization ? work->Organization->Name() : ScreenUtils::WithoutOccupation(character));
    if (Adults(character)) {
        add("profileScreen_marital", RelationshipStatus());
        add("profileScreen_children", ChildrenLine());
    }
    add("profileScreen_gender", Words(reflect::NameOf(character.Gender)));
    if (ScreenUtils::ShowsSexuality(character))
        add("profileScreen_sexuality", Words("sexuality_" + reflect::NameOf(character.Sexuality)));
    // No part-time job shows as a dash, so the line itself is there for everybody.
    const PartTimeServices* partTime = PartTimeServices::Of(character);
    add("profileScreen_parttimejob", partTime ? partTime->PartTimePositionConfiguration->NameDefault() : "-");
}

void ProfileScreenController::FillBars(const Character& character) {
    using enum ParameterType;
    // The first entry spells out std::pair because bare braces give the compiler no type to
    // deduce; the entries after it follow that type. Get is dereferenced at once, so the character
    // must have all five parameters. The last argument of Setup is true for Stress alone.
    for (auto [title, type] : {std::pair{"parameter_happiness", Happiness},
                               {"parameter_looks", Looks},
                               {"parameter_smarts", Smarts},
                               {"health", Health},
                               {"parameter_stress", Stress}})
        _indicators.Rows.AddElement<ParameterLineBarView>().Setup(
            type, Words(title), character.Parameters->Get(type)->NormalizedValue(), type == Stress);
    using Skill = SkillType;
    // The same rule as above: the character must have each of these eight skills.
    for (auto [title, type] : {std::pair{"skill_art", Skill::Art},
                               {"skill_physical", Skill::Physical},
                               {"skill_it", Skill::IT},
                               {"skill_tech", Skill::Tech},
                               {"skill_academic", Skill::Academic},
                               {"skill_math", Skill::Math},
                               {"skill_med", Skill::Med},
                               {"skill_applied", Skill::Applied}})
        _skills.Rows.AddElement<SkillLineBarView>().Setup(type, Words(title),
                                                          character.Skills->Get(type)->NormalizedValue(), false);
}

// Makes the list in two steps: one entry for each pair of type and direction, then without the
// lower schools if there is anything beyond school. A history of primary, middle and high school
// plus a further education ends as high school and that education; with the three schools alone,
// all three stay.
ProfileScreenController::Educations ProfileScreenController::EducationsOf(const Character& character) {
    Educations list;
    for (const auto& [occupation, period] : character.OccupationHistory) {
        auto education = std::dynamic_pointer_cast<EducationService>(occupation);
        if (!education) continue;
        // A later entry replaces an earlier one of the same type and direction, so a course begun
        // twice appears once, with its latest state. The erasing must come before push_back, which
        // moves education away and would leave the comparison with a null pointer.
        std::erase_if(list, [&](const auto& other) {
            return other->Type == education->Type && other->StudyDirection == education->StudyDirection;
        });
        list.push_back(std::move(education));
    }
    // Ordered from highest to lowest, as the code below compares positions: a smaller position is
    // a higher school, and std::end means no school at all.
    static constexpr EducationType Schools[] = {EducationType::HighSchool, EducationType::MiddleSchool,
                                                EducationType::PrimarySchool};
    auto schoolOf = [](const auto& education) { return std::ranges::find(Schools, education->Type); };
    // Also true for an empty list, which is returned as it is.
    if (std::ranges::all_of(list, [&](const auto& one) { return schoolOf(one) != std::end(Schools); })) return list;
    const auto* highest = std::end(Schools);
    // Other educations sit at std::end and cannot lower the minimum. If there is no school in the
    // list, highest stays at the end and nothing is erased.
    for (const auto& education : list) highest = std::min(highest, schoolOf(education));
    std::erase_if(list, [&](const auto& education) {
        return schoolOf(education) != std::end(Schools) && schoolOf(education) > highest;
    });
    return list;
}
