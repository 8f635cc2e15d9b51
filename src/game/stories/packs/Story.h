#pragma once

#include "game/stories/StoryRequests.h"
#include "game/stories/packs/StoryPopupDesignType.h"
#include "game/stories/packs/StoryResult.h"

/// What decides whether a story is told.
struct StoryHeader : std::enable_shared_from_this<StoryHeader> {
    std::string StoryId;
    ::ActionReferenceType ActionReferenceType = ::ActionReferenceType::None;
    ::StoryCategory StoryCategory = ::StoryCategory::None;
    ::CharacterConditionsSettings CharacterConditionsSettings;
    /// Texts call the person of slot i number i + 1. Slots that stay empty are the last.
    std::vector<NpcConditionsSettings> NpcsConditionsSettings;
    std::string StoryBodyContentKey;
    bool Adult = false; ///< everybody in it is 18 or more

    /// The slots that somebody takes.
    std::size_t NpcsCount() const;
    /// Whether it is about somebody whom an earlier story brought.
    bool AsksForKnownPerson() const;
    std::string ToStringForLog() const;
};

/// Its texts have tags, as all of a story.
struct StoryAnswer {
    std::string ButtonTitle;
    std::string Text;   ///< the reply
    std::string AgeLog; ///< the line of the diary
    StoryResult Result;
};

/// What is told.
struct StoryBody {
    std::string Text;
    std::vector<StoryAnswer> Answers;
    StoryPopupDesignType DesignType = StoryPopupDesignType::Pink;
    std::vector<std::string> Scene; ///< the emoji that stand on the stage
};

struct StoriesPack {
    ::StoryType StoryType = ::StoryType::AgePlus;
    std::vector<std::shared_ptr<const StoryHeader>> Headers;
    std::map<std::string, std::shared_ptr<const StoryBody>> Bodies; ///< by their content key
};

namespace StoriesUtils {

/// How the report of a theme without a fitting story begins. A theme that is used up is no fault.
inline constexpr std::string_view NoStoryOfTheme =
    "Method \"TryGetActionReferenceStory\" returned false, sending a StoryFinishEvent with the ActionReferenceType = ";

/// Looks for what would make a story misbehave in play, and tells each problem.
bool CheckStoryValidity(const StoryHeader& storyHeader, const StoryBody& storyBody,
                        std::vector<std::string>& problemsDescriptions);
/// Whether two tags stand without a blank between them.
bool CheckUnseparatedEnrichTextPatterns(std::string_view text);
/// Night life, drugs, dates and what else is for grown-ups only.
bool IsAdultTheme(ActionReferenceType theme);
/// The id under which it was written: "first-date" for the copy "first-date/men".
std::string WrittenId(const std::string& storyId);

} // namespace StoriesUtils

namespace Utils::Story {
/// Where the story is the whole outcome of what the player did, it comes again rather than nothing.
bool CanRepeated(ActionReferenceType actionReferenceType);
} // namespace Utils::Story
