/*
 * Sorts the headers of each pack into maps, so that a search by gender, sexuality and age goes
 * straight to a small group of stories. A StoryContainer files one pack by category, by action
 * reference and by id, and StoryIndex asks its containers in turn. Other conditions are not tested
 * here, so what comes back are candidates. The maps keep the addresses of headers, which therefore
 * must stay in place as long as the index is used.
 */
#include "game/stories/packs/StoryIndex.h"

#include <algorithm>

void StoryPersonInfoContainer::StoryAgesContainer::AddHeader(const StoryHeader& header) {
    const auto& ages = header.CharacterConditionsSettings.AgeCheckSettings;
    // A header without ranges goes here and skips the loop below; one with ranges is filed once
    // under each of them.
    if (!ages.HasValue()) _rangeLess.push_back(&header);
    for (const Range& range : ages.AgeRanges) _dictionary[{range.Min, range.Max}].push_back(&header);
}

StoryHeaders StoryPersonInfoContainer::StoryAgesContainer::GetHeaders(int age) const {
    StoryHeaders found = _rangeLess;
    for (const auto& [range, headers] : _dictionary) {
        if (age < range.first || age > range.second) continue;
        // Ranges may overlap or touch: a story for 13 to 18 and 18 to 30 matches twice at 18, and
        // the search through what was found keeps it to one entry.
        for (const StoryHeader* header : headers)
            if (std::ranges::find(found, header) == found.end()) found.push_back(header);
    }
    return found;
}

void StoryPersonInfoContainer::Add(const StoryHeader& header) {
    static const std::vector<Genders> anyGender{Genders::Male, Genders::Female};
    static const std::vector<Sexuality> anySexuality = reflect::ValuesOf<Sexuality>();
    const auto& genders = header.CharacterConditionsSettings.GenderCheckSettings;
    const auto& sexualities = header.CharacterConditionsSettings.SexualityCheckSettings;
    // A missing check is widened to all values, since a header filed under no key could never be
    // found. A story that asks only for Male is filed once for each sexuality.
    for (Genders gender : genders.HasValue() ? genders.Genders : anyGender)
        for (Sexuality sexuality : sexualities.HasValue() ? sexualities.Sexualities : anySexuality)
            _stories[GetIndex(gender, sexuality)].AddHeader(header);
}

StoryHeaders StoryPersonInfoContainer::GetHeaders(Genders gender, Sexuality sex, int age) const {
    // Uses find because operator[] would add an empty bucket and can't be called in a const
    // method.
    auto bucket = _stories.find(GetIndex(gender, sex));
    return bucket == _stories.end() ? StoryHeaders() : bucket->second.GetHeaders(age);
}

StoryContainer::StoryContainer(StoriesPack pack) : _pack(std::move(pack)) {
    _storiesForId.reserve(_pack.Headers.size());
    // Reads _pack, as the parameter has already been moved from.
    for (const auto& header : _pack.Headers) AddHeader(*header);
}

void StoryContainer::AddHeader(const StoryHeader& header) {
    _storiesForActionReference[header.ActionReferenceType].Add(header);
    _stories[header.StoryCategory].Add(header);
    // A repeated id replaces the earlier header here, while both stay in the other two maps.
    _storiesForId[header.StoryId] = &header;
}

StoryHeaders StoryContainer::GetHeaders(Genders gender, Sexuality sexuality, int age,
                                        std::optional<StoryCategory> category) const {
    StoryHeaders found;
    // Without a category all of them are joined. A header is filed under one category, so no check
    // for repeats between them is needed.
    for (const auto& [of, stories] : _stories)
        if (!category || *category == of)
            std::ranges::copy(stories.GetHeaders(gender, sexuality, age), std::back_inserter(found));
    return found;
}

StoryHeaders StoryContainer::GetHeaders(Genders gender, Sexuality sexuality, int age,
                                        ActionReferenceType referenceType) const {
    auto theme = _storiesForActionReference.find(referenceType);
    return theme == _storiesForActionReference.end() ? StoryHeaders()
                                                     : theme->second.GetHeaders(gender, sexuality, age);
}

const StoryHeader* StoryContainer::TryGetHeader(const std::string& storyId) const {
    auto found = _storiesForId.find(storyId);
    return found == _storiesForId.end() ? nullptr : found->second;
}

StoryIndex::StoryIndex(const std::vector<StoriesPack>& packs) : _containers(packs.begin(), packs.end()) {}

const StoryHeader* StoryIndex::Find(StoryType type, const std::string& storyId) const {
    for (const StoryContainer& container : _containers)
        if (const StoryHeader* header = container.TryGetHeader(storyId); header && container.Type() == type)
            return header;
    return nullptr;
}

// An ActionReference story wins over an AgePlus one with the same id. Other types are not tried.
const StoryHeader* StoryIndex::Find(const std::string& storyId) const {
    const StoryHeader* themed = Find(StoryType::ActionReference, storyId);
    return themed ? themed : Find(StoryType::AgePlus, storyId);
}

// Searches by content key in packs of any type, and the first match wins. The caller shares
// ownership of the body, or gets null if no pack has the key.
std::shared_ptr<const StoryBody> StoryIndex::LoadStoryBody(const StoryHeader& header) const {
    for (const StoryContainer& container : _containers)
        if (auto found = container.Pack().Bodies.find(header.StoryBodyContentKey);
            found != container.Pack().Bodies.end())
            return found->second;
    return nullptr;
}
