/*
 * Checks the content behind the outings and registers each settings type along with its check. The
 * two event settings share one template, whose check walks every tale from its opening through the
 * branches to the endings and reports texts that are not there.
 */
#include "game/activities/outings/OutingSettings.h"

#include "game/activities/common/Tables.h"

void RomanticOutingsSettings::Check(ContentFaults& faults) const {
    faults.RequireDistinct("Outings", Outings, &RomanticOutingRow::Type);
    for (const RomanticOutingRow& outing : Outings) {
        faults.Require(outing.SympathyTreshold < 1, "SympathyTreshold", "a share, and nobody has more than 1");
        // Passes when both are empty or both are filled; a title without entries, or entries
        // without a title, is a fault.
        faults.Require(outing.ChoiceTitle.empty() == outing.TypeSettings.empty(), "TypeSettings",
                       reflect::NameOf(outing.Type) + " needs both a title and entries, or neither");
    }
}

void DatingRouletteSettings::Check(ContentFaults& faults) const {
    faults.Require(!ActionsList.empty(), "ActionsList", "no story");
}

template<class Variant> void OutingEventSettings<Variant>::Check(ContentFaults& faults) const {
    Tables::RequireEach(faults, "Tales", Tales, &OutingTale<Variant>::Type);
    auto written = [&](const std::string& key) {
        faults.Require(LocalizationProvider::Has(Text, key), "Tales", "no text " + key);
    };
    // Serves branches and endings alike, since both have a Button and a Text.
    auto twoWritten = [&](const char* field, const auto& answers) {
        faults.Require(answers.size() == 2, field, "not two");
        for (const auto& answer : answers) {
            written(answer.Button);
            written(answer.Text);
        }
    };
    for (const auto& tale : Tales) {
        written(tale.Opening);
        twoWritten("Branches", tale.Branches);
        // A full tale thus needs 13 texts: the opening, two for each of its 2 branches and two for
        // each of its 4 endings.
        for (const auto& branch : tale.Branches) twoWritten("Endings", branch.Endings);
    }
}
// The body of Check is only in this file, so it has to be instantiated here for each variant; a
// new kind of event needs its own line.
template struct OutingEventSettings<PotteryMasterClubType>;
template struct OutingEventSettings<DancePartyType>;

REGISTER_SETTINGS(RomanticOutingsSettings);
REGISTER_CONTENT_CHECK(RomanticOutingsSettings);
REGISTER_SETTINGS(DatingRouletteSettings);
REGISTER_CONTENT_CHECK(DatingRouletteSettings);
REGISTER_SETTINGS(PotteryMasterClubEventSettings);
REGISTER_CONTENT_CHECK(PotteryMasterClubEventSettings);
REGISTER_SETTINGS(DancePartyEventSettings);
REGISTER_CONTENT_CHECK(DancePartyEventSettings);
