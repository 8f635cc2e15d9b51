/*
 * Builds the numbered lists of places that asking out and dating offer. DatePlaces gathers the
 * whole list for an age, and GeneratePlaces draws a few from it under their positions in that
 * list, by which the date later finds its texts.
 */
#include "game/social/romance/courtship/CourtshipSettings.h"

#include "game/core/ContentCheck.h"
#include "game/core/text/StringUtils.h"
#include "game/model/person/settings/AgeStageSettings.h"
#include "game/social/romance/courtship/Lines.h"

REGISTER_SETTINGS(AskOutSettings);
REGISTER_SETTINGS(DateSettings);
REGISTER_CONTENT_CHECK(DateSettings);

std::vector<std::string> DateSettings::DatePlaces(AgeStage ageStage, int age) const {
    std::vector<std::string> places;
    auto append = [&](const std::string& key) {
        if (!LocalizationProvider::Has(_localizedTextDatePlaces, key)) return false;
        std::ranges::copy(LocalizationProvider::GetAll(_localizedTextDatePlaces, key), std::back_inserter(places));
        return true;
    };
    for (const AgeStageSetting& stage : SettingsProvider::Get<AgeStageSettings>()._stages)
        if (append(reflect::NameOf(stage._ageStage)) && stage._ageStage == ageStage) break;
    // Appended last, so that turning 21 within a stage adds places at the end and shifts no
    // earlier number.
    if (age > 20) append("adult/21");
    return places;
}

engine::OrderedMap<int, std::string> DateSettings::GeneratePlaces(const Person& character, const Person& npc) const {
    // At equal ages the NPC is taken. The younger one decides, so no place is offered that is too
    // old for either.
    const Person& younger = character.Age() < npc.Age() ? character : npc;
    const std::vector<std::string> places = DatePlaces(younger.GetAgeStage(), younger.AgeInYears());
    engine::OrderedMap<int, std::string> offered;
    for (int place : Lines::Draw(SettingsProvider::Get<AskOutSettings>()._generatePlaces, places.size()))
        offered[place] = Extensions::Capitalize(places[static_cast<std::size_t>(place)]);
    return offered;
}

void DateSettings::Check(ContentFaults& faults) const {
    // Stage Old and age 100 bring in the list for those over 20 as well.
    Lines::Check(faults, _localizedText, {"success", "fail", "askout", "askout/agree", "askout/refuse"},
                 DatePlaces(AgeStage::Old, 100).size());
}
