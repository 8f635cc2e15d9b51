/*
 * Derives a record's file name from its type and manages the holders of a group.
 */
#include "game/save/StateHolder.h"

#include "engine/ClassName.h"

#include <algorithm>

std::string SaveDataContainer::Id() const {
    std::string name = engine::ClassName(typeid(*this));
    const std::string ending = "SaveData";
    // Cuts out the word wherever it stands, not just at the end.
    for (auto at = name.find(ending); at != name.npos; at = name.find(ending)) name.erase(at, ending.size());
    return name;
}

void StateHoldersGroup::Add(std::shared_ptr<IStateHolder> holder) {
    // Compares addresses, so two wrappers of the same record count as different holders.
    if (std::find(StateHolders.begin(), StateHolders.end(), holder) == StateHolders.end())
        StateHolders.push_back(std::move(holder));
}

void StateHoldersGroup::ResetState() {
    for (const auto& holder : StateHolders) holder->ResetState();
}
