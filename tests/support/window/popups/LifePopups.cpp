/*
 * Shows the popups that open and close a life, the time machine, and the job and school popups.
 * The samples fill their records mostly from literals and, where a person is seen, from one made
 * for the wanted age. No life is played for this: the dead character gets just the schooling and
 * the log entries written out below.
 */
#include "support/window/PopupSamples.h"
#include "support/window/Somebody.h"

#include "game/career/screens/OccupationPopup.h"
#include "game/life/death/DeathPopup.h"
#include "game/life/death/TimeMachine.h"
#include "game/life/start/StartPopup.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/tracker/Tracker.h"
#include "game/ui/facade/Model.h"

namespace {

POPUP_SAMPLE(Start) {
    StartPopup popup;
    popup.BubbleText = "There you are. The tea is nearly cold.";
    popup.Person = Somebody(24);
    popup.ActionsSettings = {{.Title = "LIVE ON", .IsGold = true}, {.Title = "BEGIN ANOTHER LIFE"}};
    return ShowPopup(popup);
}

POPUP_SAMPLE(Death) {
    auto me = Somebody(84);
    // The subscript is used for the entry it adds: the school is the key, and the value is left as
    // it comes.
    me->OccupationHistory[std::make_shared<EducationService>(BaseObject::NewId(), EducationType::HighSchool, 0.f)];
    // The log counts from the death as year zero, so earlier events get negative dates: the entry
    // for age 23 lies at 23 - 84 = -61 years. The 84 must match the age given to Somebody above.
    for (const auto& [age, line] :
         {std::pair{23, "🍒 Hugo asked me out over a burnt tart."},
          std::pair{39, "🏡 We opened our own bakery. It rained. They queued anyway."},
          std::pair{70, "👩‍🍳 Léa taught her daughter my recipe. Wrongly, and it was better."}})
        me->AgeLog.AddRecord(WorldDate::FromYears(age - 84), {line});
    DeathPopup popup;
    popup.Character = me;
    popup.Money = "318 400";
    popup.Tracker = std::make_shared<Tracker>();
    popup.TwoSidesBarSettings = {.Title = "What I left behind",
                                 .LeftText = "Harm",
                                 .RightText = "Good",
                                 .Value = .62f,
                                 .Type = TwoSidesBarType::Better};
    popup.ActionsSettings = {{.Title = "Begin another life"}, {.Title = "Time machine"}};
    return ShowPopup(popup);
}

POPUP_SAMPLE(TimeMachine) {
    TimeMachinePopup popup;
    popup.CharacterAge = 34;
    // The entries come from TimeMachineSettings, one for each number of years, so they follow the
    // game's own rule for target dates.
    for (int years : {1, 3, 5, 10}) popup.SavedStatesData.push_back(TimeMachineSettings::TargetDate(years));
    return ShowPopup(popup);
}

POPUP_SAMPLE(Job) {
    OccupationPopup popup;
    popup.OrganizationNameText = "The Copper Kettle";
    popup.Icon = "📇";
    // Amounts and years are ready-made text, separators included; only the bars below take
    // numbers.
    popup.InfoTextSettings = {{.Title = "Position", .Value = "Head chef"}, {.Title = "Years there", .Value = "12"}};
    popup.InfoPriceSettings = {{.Title = "Salary a year", .Value = "38,400"}};
    popup.InfoBarSettings = {{.Title = "Productivity", .Value = .74f}, {.Title = "Popularity", .Value = .28f}};
    popup.ActionButtonSetting = {.Title = "OK"};
    return ShowPopup(popup);
}

POPUP_SAMPLE(School) {
    OccupationPopup popup;
    // The same record serves jobs and schools. With this flag set, the sample gives the years left
    // as a text and leaves out position and salary.
    popup.IsEducation = true;
    popup.OrganizationNameText = "Middle school";
    popup.SchoolYearsLeftText = "Years left: 2";
    popup.Icon = "🎒";
    popup.InfoBarSettings = {{.Title = "Grades", .Value = .52f}, {.Title = "Popularity", .Value = .61f}};
    popup.ActionButtonSetting = {.Title = "OK"};
    return ShowPopup(popup);
}

} // namespace
