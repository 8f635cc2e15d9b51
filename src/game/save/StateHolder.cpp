#include "game/save/StateHolder.h"

#include <algorithm>
#include <cstdlib>
#include <cxxabi.h>

std::string SaveDataContainer::Id() const {
    int status = 0;
    std::unique_ptr<char, void (*)(void*)> full(abi::__cxa_demangle(typeid(*this).name(), nullptr, nullptr, &status),
                                                std::free);
    std::string name = full.get();
    if (auto colon = name.rfind(':'); colon != name.npos) name = name.substr(colon + 1);
    const std::string ending = "SaveData";
    for (auto at = name.find(ending); at != name.npos; at = name.find(ending)) name.erase(at, ending.size());
    return name;
}

void StateHoldersGroup::Add(std::shared_ptr<IStateHolder> holder) {
    if (std::find(StateHolders.begin(), StateHolders.end(), holder) == StateHolders.end())
        StateHolders.push_back(std::move(holder));
}

void StateHoldersGroup::ResetState() {
    for (const auto& holder : StateHolders) holder->ResetState();
}
