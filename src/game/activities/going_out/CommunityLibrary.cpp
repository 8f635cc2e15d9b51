/*
 * Lets the player read at the library to train a random skill. The flow runs from the limit
 * through an offer, a video and a story to Browse, which alone hands out the reward, so a visit
 * that stops earlier gains nothing. Browse also writes the diary, posts the visit as a weekly
 * event step and tracks it.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/meta/WeeklyEventSteps.h"
#include "game/stories/StoryRequests.h"

struct CommunityLibrarySettings : Settings::Base {
    FIELDS(CommunityLibrarySettings, _communityLibraryAge, _communityLibraryCountPerIteration,
           _communityLibrarySkillReward, _text)
    int _communityLibraryAge = 6;
    int _communityLibraryCountPerIteration = 4;
    FloatRange _communityLibrarySkillReward{1, 5};
    LocalizedText _text{"activities/CommunityLibrary"};
};
REGISTER_SETTINGS(CommunityLibrarySettings);

namespace {

/// Trains whatever skill the shelves happen to offer.
class CommunityLibrary : public Activity {
public:
    CommunityLibrary() : Activity(Type::CommunityLibrary) {}

private:
    static const CommunityLibrarySettings& S() { return ActivitiesSettings::Get<CommunityLibrarySettings>(); }

    ActivityAbout About(Type) const override {
        return {.MinAge = S()._communityLibraryAge, .Words = S()._text, .Header = "title"};
    }

    Steps Flow(Visit&) override {
        return {Limit(S()._communityLibraryCountPerIteration, {.TooMuch = "text/toomuch", .GoAgain = "btn_read_again"}),
                Ask(&Offer), Video({.NoVideo = "text/connection", .BrokenOff = "text/fail"}),
                Story("Library", ActionReferenceType::Library), Result(&Browse)};
    }

    static DefaultPopup Offer(Visit& visit) {
        return {.ContentText = visit.Text("text/main"), .ActionsSettings = {visit.ChoiceButton("btn/main", true)}};
    }

    static ResultPopup Browse(Visit& visit) {
        // A draw of 4 with a factor of 0.5 trains the skill by 2. The factor is asked for before
        // the visit is tracked further down; keep that order, or the visit may count against its
        // own gain.
        float gain = S()._communityLibrarySkillReward.GetRandom() * Visits::Diminishing(visit.Id());
        // Held by reference, so the increase reaches the player's own skill and the later reading
        // already includes it.
        Parameter& skill = visit.My(Extensions::GetRandomElement(reflect::ValuesOf<SkillType>()));
        skill.Inc(gain);
        float mood = Chance().Real(0.1f, 1);
        float enjoyment = Chance().Real(mood, skill.NormalizedValue());
        visit.Diary("agelog");
        PostWeeklyStep(visit.World, Components::LibraryVisitedEvent{visit.Me().AgeInYears()});
        Visits::TrackWithEvent(visit.Id());
        return {.ContentText = visit.Text("text/result"),
                .InfoBarSettings = {visit.EnjoymentBar(enjoyment)},
                .HapticType = HapticPattern::MediumImpact};
    }
};
REGISTER_SYSTEM(CommunityLibrary);

} // namespace
