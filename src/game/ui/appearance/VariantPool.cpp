/*
 * Deals out variant indices from one list for each age stage, gender, race and part type. The
 * constructor fills the lists from the settings, GetFreeRandomIndex takes an index out and refills
 * a list that has run dry, and ReleaseIndex puts one back. The settings are kept by reference and
 * must outlive the pool.
 */
#include "game/ui/appearance/VariantPool.h"

#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Runtime.h"

#include <algorithm>
#include <numeric>

namespace {

// A group with three slots gives 0, 1, 2.
std::vector<int> AllIndices(const appearance::AppearanceGroup& group) {
    std::vector<int> indices(group.SlotList.size());
    std::iota(indices.begin(), indices.end(), 0);
    return indices;
}

} // namespace

RecyclableAppearancePartsCollection::RecyclableAppearancePartsCollection(
    const appearance::AppearanceSettingsList& source)
    : _source(source) {
    for (const appearance::AppearanceSettings& entry : source.Entries) {
        auto [place, isNew] = _freeAppearanceItems.try_emplace(Key(entry.Stage, entry.Gender, entry.Race));
        // Entries with the same key are refused, not merged, since a key stands for one list of
        // groups.
        if (!isNew) throw std::invalid_argument("two face settings for " + place->first);
        for (const appearance::AppearanceGroup& group : entry.AllGroups())
            if (!place->second.emplace(group.AppearancePartType, AllIndices(group)).second)
                throw std::invalid_argument("two groups " + group.Name + " in " + place->first);
    }
}

std::string RecyclableAppearancePartsCollection::Key(AgeStage ageStage, Genders gender, Race race) {
    // Reads like "Baby_Male_European" and also serves in the error messages.
    return reflect::NameOf(ageStage) + "_" + reflect::NameOf(gender) + "_" + reflect::NameOf(race);
}

int RecyclableAppearancePartsCollection::GetFreeRandomIndex(AgeStage ageStage, Genders gender, Race race,
                                                            AppearancePartType type) {
    std::string key = Key(ageStage, gender, race);
    auto entry = _freeAppearanceItems.find(key);
    // An unknown key logs an error and yields 0 without taking anything from a list. An unknown
    // part type below does the same.
    if (entry == _freeAppearanceItems.end()) {
        engine::LogError("Not found key(" + key + ") in free items");
        return 0;
    }
    auto free = entry->second.find(type);
    if (free == entry->second.end()) {
        engine::LogError("Not found appearance part with type(" + reflect::NameOf(type) + ") in " + key +
                         " free items");
        return 0;
    }
    std::vector<int>& indices = free->second;
    // With three variants, three draws give each index once in random order, and the fourth starts
    // a new round.
    if (indices.empty()) indices = AllIndices(*_source.Get(ageStage, gender, race)->Find(reflect::NameOf(type)));
    auto taken = indices.begin() + engine::Single<engine::Random>().Whole(static_cast<int>(indices.size()));
    int index = *taken;
    indices.erase(taken);
    return index;
}

void RecyclableAppearancePartsCollection::ReleaseIndex(AgeStage ageStage, Genders gender, Race race,
                                                       AppearancePartType type, int index) {
    auto entry = _freeAppearanceItems.find(Key(ageStage, gender, race));
    if (entry == _freeAppearanceItems.end()) return;
    auto free = entry->second.find(type);
    if (free == entry->second.end()) return;
    // After a refill the index may be back in the list already. A second copy would let it be
    // dealt twice in a round.
    if (std::ranges::find(free->second, index) == free->second.end()) free->second.push_back(index);
}
