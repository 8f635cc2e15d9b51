#pragma once

#include "engine/OrderedMap.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/rules/Bonuses.h"
#include "game/core/NavigationElementType.h"
#include "game/model/parameters/Parameter.h"
#include "game/model/parameters/Parameters.h"
#include "game/ui/navigation/NavigationElement.h"
#include "game/ui/popups/parts/InfoElements.h"

#include <optional>
#include <vector>

namespace Adventure {

/// The castaway's four values, or their changes, each as a share of its range.
using ParameterShares = engine::OrderedMap<CharacterParameterType, float>;

namespace AdventureUtils {

void AddDiaryEntry(std::string entry);
/// The line of the diary, and the death itself, which comes later in the frame.
void MournAndBury(ecs::Entity survivor);

ParameterShares GetParameterStatesForPopup();
/// Since `states` were taken.
ParameterShares GetParameterChangesForPopup(const ParameterShares& states);

/// Of several with the best tone the last.
const ResultToChanceDependency& GetBestEncounterResult(const std::vector<ResultToChanceDependency>& chances);
/// Who takes part in a result, made the companion: the wanted specialist whoever was chosen; without a wish the
/// companion, else any specialist. Nobody when there is no such one.
ecs::Entity ApplySpecialistToResult(std::optional<NpcProfessionType> type);

/// Changes the parameter, and gives the bar that shows it.
InfoBarSettings IncAndGetBarSettings(Parameter& parameter, float incValue, std::string title);
InfoBarSettings GetBarSettings(const Parameter& parameter, std::string title, std::string id = {});

NavigationButtonData GetAdventureButtonData(NavigationElementType type, INavigationElement& element);
NavigationScreenData GetAdventureScreenData(NavigationElementType type);

/// How often each occurs, in the order in which they first do.
template<class T> engine::OrderedMap<T, int> ListToCounterDictionary(const std::vector<T>& list) {
    engine::OrderedMap<T, int> counts;
    for (const T& entry : list) ++counts[entry];
    return counts;
}

} // namespace AdventureUtils

} // namespace Adventure
