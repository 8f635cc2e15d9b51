#pragma once

#include "game/model/looks/FaceSettings.h"

#include <map>

/// Hands out each variant of a part once before any of them comes again, so that faces repeat as late as possible.
class RecyclableAppearancePartsCollection {
public:
    explicit RecyclableAppearancePartsCollection(const appearance::AppearanceSettingsList& source);

    int GetFreeRandomIndex(AgeStage ageStage, Genders gender, Race race, AppearancePartType type);
    void ReleaseIndex(AgeStage ageStage, Genders gender, Race race, AppearancePartType type, int index);

private:
    using Free = std::map<AppearancePartType, std::vector<int>>;
    static std::string Key(AgeStage ageStage, Genders gender, Race race);
    const appearance::AppearanceSettingsList& _source;
    std::map<std::string, Free> _freeAppearanceItems;
};
