#include "game/stories/effects/StorySubjects.h"

namespace {

const char* SubjectOf(StoryResultPersonFlagChange flag) {
    using enum StoryResultPersonFlagChange;
    if (flag >= Dec5DogHealth) return "Dogs";
    if (flag >= GetCheapCar) return "Assets";
    if (flag == AddStanding || flag == DecStanding || flag == IncRankSG || flag == DecRankSG) return "Gangs";
    return "Romance";
}

} // namespace

StorySubjects& StorySubjects::Known() {
    static StorySubjects known;
    return known;
}

std::string StorySubjects::MissingFor(const StoryHeader& header, const StoryBody& body) const {
    const CharacterConditionsSettings& mine = header.CharacterConditionsSettings;
    if (mine.AssetsCheckSettings.HasValue() && !ChooseAsset) return "Assets";
    if (mine.DogsCheckSettings.HasValue() && !Dogs) return "Dogs";
    if (mine.AbsoluteOccupationCheckSettings.SecurityLevelHasValue && !SecurityLevelOf) return "Prison";
    if (mine.AbsoluteOccupationCheckSettings.StreetGangHasValue && !StreetGangOf) return "Gangs";

    std::string missing;
    auto need = [&](const PersonChanges& changes, const auto& effects) {
        if (changes.FlagChange != StoryResultPersonFlagChange::None && !effects.contains(changes.FlagChange))
            missing = SubjectOf(changes.FlagChange);
        else if (changes.CrimeFlagChange != StoryResultPersonCrimeFlagChange::None &&
                 !Crimes.contains(changes.CrimeFlagChange))
            missing = "Prison";
    };
    for (const StoryAnswer& answer : body.Answers) {
        need(answer.Result.CharacterChanges, OnCharacter);
        for (const PersonChanges& changes : answer.Result.NpcsChanges) need(changes, OnNpc);
    }
    return missing;
}
