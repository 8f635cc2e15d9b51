#pragma once

#include "game/save/StateHolder.h"

namespace Save::Server {

struct StateHolderData {
    FIELDS(StateHolderData, Id, State)
    std::string Id, State;
};
struct StateHoldersGroupData {
    FIELDS(StateHoldersGroupData, Id, SaveDataType, StateHoldersData)
    std::string Id;
    ::SaveDataType SaveDataType = ::SaveDataType::Common;
    std::vector<StateHolderData> StateHoldersData;
};
struct IterationsGroupData {
    FIELDS(IterationsGroupData, Months, StateHoldersData)
    std::string Months; ///< the place of the group in its list
    std::vector<StateHolderData> StateHoldersData;
};

/// A copy of the saves as one text, to be kept somewhere else. The game itself sends it nowhere.
struct FullSaveData {
    FIELDS(FullSaveData, StateHoldersGroupsData, LifeIterationsData, LifeId)
    using Groups = std::vector<StateHoldersGroup>;

    std::vector<StateHoldersGroupData> StateHoldersGroupsData;
    std::vector<IterationsGroupData> LifeIterationsData;
    std::string LifeId;

    int IterationsCount() const { return static_cast<int>(LifeIterationsData.size()); }
    /// `Setup` takes the states of the holders, `Upload` gives them back.
    void SetupMain(const Groups& groups);
    void UploadMain(const Groups& groups) const;
    void SetupIterations(const Groups& groups);
    void UploadIterations(const Groups& groups) const;
    std::string ToJson() const { return json::Write(*this, json::Form::Plain); }
};

} // namespace Save::Server
