/*
 * Answers questions about stories that are already built: how many people they need, which themes
 * are for adults or may repeat, and whether a header and its body agree. CheckStoryValidity runs
 * three independent checks and gathers their findings, so one fault does not hide another. The
 * functions keep no state between calls.
 */
#include "game/stories/packs/Story.h"

#include <algorithm>

bool IsRomantic(StoryResultPersonFlagChange flag) {
    using enum StoryResultPersonFlagChange;
    return flag == AddASignificantOther || flag == AddASpouse || flag == Sex || flag == NpcInitiatesRomance ||
           flag == NpcWaitsForRomance;
}

bool NpcGenerationSettings::IsPartner() const {
    return RelationshipType.PersonalRelationshipType == PersonalRelationshipType::SignificantOther ||
           RelationshipType.PersonalRelationshipType == PersonalRelationshipType::Partner;
}

std::size_t StoryHeader::NpcsCount() const {
    // Counts the slots that do not demand absence: two people and one place that must stay empty
    // give 2.
    return static_cast<std::size_t>(
        std::ranges::count(NpcsConditionsSettings, false, &NpcConditionsSettings::UnexistenceRequired));
}

bool StoryHeader::AsksForKnownPerson() const {
    return std::ranges::any_of(NpcsConditionsSettings, [](const NpcConditionsSettings& slot) {
        return !slot.UnexistenceRequired && !slot.Known.empty();
    });
}

namespace {

bool CheckStoryCanCreateColleagueInPartTimeJob(const StoryHeader& header, const StoryBody& body) {
    const auto& work = header.CharacterConditionsSettings.OccupationCheckSettings.OccupationTypes;
    // A story that does not name part-time work among its occupations passes without a look at its
    // answers.
    if (std::ranges::find(work, Stories::OccupationType::PartTimeJob) == work.end()) return false;
    for (const StoryAnswer& answer : body.Answers)
        for (const NpcGenerationSettings& npc : answer.Result.NpcsGenerationSettings)
            if (npc.OccupationType.RelativeOccupationType == RelativeOccupationType::Colleague) return true;
    return false;
}

bool CheckStoryNpcsCountLessThanNpcsChangesCount(const StoryHeader& header, const StoryBody& body) {
    // Changes belong to slots by position, so an answer with three of them in a story of two
    // people has one that belongs to nobody.
    return std::ranges::any_of(
        body.Answers, [&](const StoryAnswer& answer) { return answer.Result.NpcsChanges.size() > header.NpcsCount(); });
}

bool CheckStoryHasUnseparatedEnrichTextPatterns(const StoryBody& body) {
    auto joined = &StoriesUtils::CheckUnseparatedEnrichTextPatterns;
    return joined(body.Text) || std::ranges::any_of(body.Answers, [&](const StoryAnswer& answer) {
               return joined(answer.Text) || joined(answer.AgeLog) || joined(answer.ButtonTitle);
           });
}

/// The brothel, drugs, clubs, bars and the ten dates.
bool IsNightOrDate(ActionReferenceType theme) {
    // Rests on the order of the enum: a theme inserted between these two becomes adult and
    // repeatable, and one moved out stops being so.
    return ActionReferenceType::BrothelClassicMale <= theme && theme <= ActionReferenceType::CarDateSomewherePrivate;
}

} // namespace

bool StoriesUtils::CheckUnseparatedEnrichTextPatterns(std::string_view text) {
    int signs = 0;
    for (char c : text) {
        // Only a blank, line break or tab starts the count again, punctuation does not. "%a% %b%"
        // passes, while "%a%,%b%" reaches a third sign within one run and is reported.
        if (c == ' ' || c == '\n' || c == '\t') signs = 0;
        if (c == '%' && ++signs > 2) return true;
    }
    return false;
}

bool StoriesUtils::CheckStoryValidity(const StoryHeader& storyHeader, const StoryBody& storyBody,
                                      std::vector<std::string>& problemsDescriptions) {
    // Whatever the caller had in the list is lost, so findings from elsewhere need a list of their
    // own.
    problemsDescriptions.clear();
    if (CheckStoryCanCreateColleagueInPartTimeJob(storyHeader, storyBody))
        problemsDescriptions.push_back("Story has chance to try to create part-time job colleague");
    if (CheckStoryNpcsCountLessThanNpcsChangesCount(storyHeader, storyBody))
        problemsDescriptions.push_back("Some story answer(s) has more NpcsChanges items than expected");
    if (CheckStoryHasUnseparatedEnrichTextPatterns(storyBody))
        problemsDescriptions.push_back("Story has unseparated enrich text patterns");
    return problemsDescriptions.empty();
}

bool StoriesUtils::IsAdultTheme(ActionReferenceType theme) {
    using enum ActionReferenceType;
    return IsNightOrDate(theme) || theme == WeddingDay || theme == DrinkingWithBoss || theme == DinnerWithParents ||
           theme == SexExperiments;
}

// Without a slash, find returns npos and substr keeps the whole id.
std::string StoriesUtils::WrittenId(const std::string& storyId) { return storyId.substr(0, storyId.find('/')); }

bool Utils::Story::CanRepeated(ActionReferenceType theme) {
    using enum ActionReferenceType;
    // Close to the list of adult themes but not the same: a wedding day is adult and does not
    // repeat, the prom repeats and is not adult.
    return IsNightOrDate(theme) || theme == DrinkingWithBoss || theme == CoolKidsProm || theme == DinnerWithParents ||
           theme == AutoActivityTest;
}
