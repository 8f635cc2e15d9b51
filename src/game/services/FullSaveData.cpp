/*
 * Copies the state texts of holder groups into plain data and gives them back. Main groups are
 * found again by type and id, iterations by their place in the list, and holders by their id. What
 * has no counterpart is passed over, so such a holder keeps its present state.
 */
#include "game/services/FullSaveData.h"

namespace Save::Server {

namespace {

std::vector<StateHolderData> StatesOf(const StateHoldersGroup& group) {
    std::vector<StateHolderData> states;
    for (const auto& holder : group.StateHolders) states.push_back({holder->Id(), holder->StateToString()});
    return states;
}

// If an id occurs twice in the states, both are restored in turn and the later one stays.
void RestoreStates(const StateHoldersGroup& group, const std::vector<StateHolderData>& states) {
    for (const auto& holder : group.StateHolders)
        for (const StateHolderData& state : states)
            if (state.Id == holder->Id()) holder->RestoreState(state.State);
}

} // namespace

void FullSaveData::SetupMain(const Groups& groups) {
    StateHoldersGroupsData.clear();
    for (const StateHoldersGroup& group : groups)
        StateHoldersGroupsData.push_back({group.Id, group.SaveDataType, StatesOf(group)});
}

void FullSaveData::UploadMain(const Groups& groups) const {
    for (const StateHoldersGroup& group : groups)
        for (const StateHoldersGroupData& data : StateHoldersGroupsData)
            if (data.SaveDataType == group.SaveDataType && data.Id == group.Id)
                RestoreStates(group, data.StateHoldersData);
}

void FullSaveData::SetupIterations(const Groups& groups) {
    LifeIterationsData.clear();
    for (std::size_t place = 0; place < groups.size(); ++place)
        LifeIterationsData.push_back({std::to_string(place), StatesOf(groups[place])});
}

// The first group looks for "0", the second for "1", so the groups must come in the same order as
// in SetupIterations.
void FullSaveData::UploadIterations(const Groups& groups) const {
    for (std::size_t place = 0; place < groups.size(); ++place)
        for (const IterationsGroupData& data : LifeIterationsData)
            if (data.Months == std::to_string(place)) RestoreStates(groups[place], data.StateHoldersData);
}

} // namespace Save::Server
