#pragma once

#include "game/stories/packs/Story.h"

#include <unordered_map>

using StoryHeaders = std::vector<const StoryHeader*>;

/// The stories of one category or theme, by whom they are for.
class StoryPersonInfoContainer {
public:
    void Add(const StoryHeader& header);
    StoryHeaders GetHeaders(Genders gender, Sexuality sex, int age) const;
    static int GetIndex(Genders gender, Sexuality sex) { return static_cast<int>(gender) * 10 + static_cast<int>(sex); }

private:
    class StoryAgesContainer {
    public:
        void AddHeader(const StoryHeader& header);
        StoryHeaders GetHeaders(int age) const;

    private:
        StoryHeaders _rangeLess;
        engine::OrderedMap<std::pair<int, int>, StoryHeaders> _dictionary;
    };
    std::map<int, StoryAgesContainer> _stories;
};

/// One pack, arranged so that nobody walks through all of it.
class StoryContainer {
public:
    explicit StoryContainer(StoriesPack pack);

    StoryType Type() const { return _pack.StoryType; }
    const StoriesPack& Pack() const { return _pack; }
    /// Without a category, those of all.
    StoryHeaders GetHeaders(Genders gender, Sexuality sexuality, int age, std::optional<StoryCategory> category) const;
    StoryHeaders GetHeaders(Genders gender, Sexuality sexuality, int age, ActionReferenceType referenceType) const;
    /// Whomever it is for; none when the pack lacks it.
    const StoryHeader* TryGetHeader(const std::string& storyId) const;

private:
    void AddHeader(const StoryHeader& header);

    StoriesPack _pack;
    engine::OrderedMap<StoryCategory, StoryPersonInfoContainer> _stories;
    std::map<ActionReferenceType, StoryPersonInfoContainer> _storiesForActionReference;
    std::unordered_map<std::string, const StoryHeader*> _storiesForId;
};

/// All stories that can be told: `engine::Single<StoryIndex>()`. It outlives lives, and is only replaced whole.
class StoryIndex {
public:
    StoryIndex() = default;
    explicit StoryIndex(const std::vector<StoriesPack>& packs);

    const std::vector<StoryContainer>& Containers() const { return _containers; }
    /// From the first pack of this type that has it; none when none has.
    const StoryHeader* Find(StoryType type, const std::string& storyId) const;
    const StoryHeader* Find(const std::string& storyId) const;
    /// None when no pack holds its key.
    std::shared_ptr<const StoryBody> LoadStoryBody(const StoryHeader& header) const;

private:
    std::vector<StoryContainer> _containers;
};
