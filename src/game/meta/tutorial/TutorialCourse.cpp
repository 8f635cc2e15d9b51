/*
 * Holds the table that drives the tutorial and the lookups around it. A row says when a step comes
 * and what its tap does, while the settings say how the step looks in the running part. The two
 * are joined by the step type alone, so a content check makes sure that both settings lists can
 * serve the whole table.
 */
#include "game/meta/tutorial/TutorialCourse.h"

#include "game/core/ContentCheck.h"
#include "game/meta/tutorial/TutorialSettings.h"
#include "game/model/person/Person.h"
#include "game/services/ServerConfig.h"
#include "game/ui/facade/Application.h"

REGISTER_SETTINGS(TutorialSettingsList);
REGISTER_CONTENT_CHECK(TutorialSettingsList);

// Both the application's switch and the server's config have to agree; either one alone keeps the
// old tutorial.
bool Vitora::Application::UseNewTutorial() {
    return IsNewTutorialEnabled() && ServerConfig::Instance().Data.Config.UseNewTutorial;
}

// A row with both `after` and `entry` lights a row of a list; with an age it lights a control of
// the main screen. TheAgeButton has `after` but no entry, so it comes only when the step before it
// ends.
const std::vector<TutorialRow>& TutorialRow::All() {
    using enum TutorialStepType;
    using enum Ending;
    using Nav = NavigationElementType;
    // clang-format off
    static const std::vector<TutorialRow> rows = {
        // step               age       after                entry                         end
        {CharacterParameters, {},       {},                  {},                           NextStep},
        {TheAgeButton,        {},       CharacterParameters, {},                           NextYear},
        {TheAgelog,           1,        {},                  {},                           Nothing},
        {Relationships1,      2,        {},                  Nav::RelationshipsScreen,     Tap},
        {Relationships2,      {},       Relationships1,      Nav::NpcScreen,               Tap},
        {Relationships3,      {},       Relationships2,      Nav::TalkInteraction,         Tap},
        {Occupation,          5,        {},                  Nav::CurrentOccupationScreen, Tap},
        {Activities,          8,        {},                  Nav::ActivitiesScreen,        Tap},
        {Assets1,             14,       {},                  Nav::AssetsScreen,            Tap},
        {Assets2,             {},       Assets1,             Nav::Shopping,                Tap},
        {Assets3,             {},       Assets2,             Nav::Jeweler,                 TapAndTell},
        {Romance1,            AdultAge, {},                  Nav::ActivitiesScreen,        Tap, true},
        {Romance2,            {},       Romance1,            Nav::FindLove,                Tap, true},
        {Romance3,            {},       Romance2,            Nav::BlindDate,               Tap, true},
    };
    // clang-format on
    return rows;
}

// The pointer leads into the static table and stays valid. CreateCharacter and Mature have no row,
// so they give null.
const TutorialRow* TutorialRow::Of(TutorialStepType step) {
    auto found = std::ranges::find(All(), step, &TutorialRow::Step);
    return found == All().end() ? nullptr : &*found;
}

const TutorialSettings* TutorialSettingsList::GetStepSettings(TutorialStepType stepType) const {
    const auto& list = Vitora::Application::Part() == PartVT::VT1 ? _tutorialSettings2D : _tutorialSettings3D;
    auto found = std::ranges::find(list, stepType, &TutorialSettings::tutorialStepType);
    return found == list.end() ? nullptr : &*found;
}

// Checks the lists of both parts, whichever one is running.
void TutorialSettingsList::Check(ContentFaults& faults) const {
    const std::set<std::string> onMainScreen = {
        TutorialTags::Parameters, TutorialTags::AgeButton, TutorialTags::Diary, "OccupationScreen",
        "AssetsScreen",           "RelationshipsScreen",   "ActivitiesScreen"};
    for (const auto* list : {&_tutorialSettings2D, &_tutorialSettings3D})
        for (const TutorialRow& row : TutorialRow::All()) {
            // The test against the end comes first because the others dereference the entry.
            // Relationships1 must name a tag of the main screen, while Relationships2, which
            // lights a row, must not.
            auto step = std::ranges::find(*list, row.Step, &TutorialSettings::tutorialStepType);
            // A row of a list is tagged when its step comes, by a name that nothing else has.
            faults.Require(step != list->end() && !step->ParentTag.empty() &&
                               onMainScreen.contains(step->ParentTag) != row.LightsARow(),
                           reflect::NameOf(row.Step), "has no control to light");
        }
}
