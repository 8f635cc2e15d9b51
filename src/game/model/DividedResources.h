#pragma once

#include "game/model/CommonSettings.h"

/// A picture or colour that the two games of this program show differently: one entry for each.
template<class T> struct DividedResource {
    FIELDS(DividedResource, Part, Resource)
    PartVT Part = PartVT::VT1;
    T Resource{};
};

template<class T> struct DividedResources {
    FIELDS(DividedResources, Resources)
    std::vector<DividedResource<T>> Resources;

    DividedResources() = default;
    /// The same for both.
    DividedResources(T shared) : Resources{{PartVT::VT1, shared}, {PartVT::VT2, shared}} {}

    /// That of the running game; where it has none, the first there is.
    T Value() const {
        PartVT running = SettingsProvider::Get<CommonSettings>().VitoraVersion();
        for (const auto& entry : Resources)
            if (entry.Part == running) return entry.Resource;
        return Resources.empty() ? T{} : Resources.front().Resource;
    }
};
