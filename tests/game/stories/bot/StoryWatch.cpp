/*
 * Records which stories are told in a life, checks that they suit the people in them, and measures
 * repeats from life to life. Popups are used for the checks on prison and age, but a story counts
 * as met only when the analytics report its end. Those ends fill a set of yearly stories, which
 * the year hook compares with its former size and the death hook with the sets of up to two lives
 * before. The habit and the switch at the end play with more stories or with none.
 */
#include "game/core/AnalyticsManager.h"
#include "game/model/CommonSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/stories/packs/StoryIndex.h"
#include "game/stories/telling/StoryPopup.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupViewBase.h"
#include "support/bot/Watch.h"

#include <set>

namespace {

/// Which stories lives meet, and how often a player who begins again meets one twice.
class StoryWatch : public bot::Watch {
    using Ids = std::set<std::string>;

    static const StoryIndex& Index() { return engine::Single<StoryIndex>(); }
    // The themed index is asked first, so a themed story with occupation settings still counts as
    // themed. OnStart and OnAnalytics both use this, which keeps known and reached ids under the
    // same kind.
    static const char* KindOf(const StoryHeader& story) {
        if (Index().Find(StoryType::ActionReference, story.StoryId)) return "themed_story";
        bool special = story.CharacterConditionsSettings.AbsoluteOccupationCheckSettings.HasValue();
        return special ? "job_prison_or_gang_story" : "yearly_story";
    }

    void OnStart() override {
        for (const StoryContainer& container : Index().Containers())
            for (const auto& story : container.Pack().Headers)
                Notes().Know(KindOf(*story), StoriesUtils::WrittenId(story->StoryId));
    }

    void OnPopup(const PopupViewBase& view) override {
        const auto* popup = view.Shows<StoryPopup>();
        if (!popup) return;
        const StoryState* state = Me().StoriesHistory.Find(popup->OwnerId);
        if (!state) return;
        const StoryHeader& header = *Index().Find(popup->OwnerId);
        const auto& asked = header.CharacterConditionsSettings.AbsoluteOccupationCheckSettings;
        bool isQuestion = !state->WaitingAnswer; // the reply may come wherever the answer led
        // Fails in both directions: a prisoner with a story that asks for no prison, and a free
        // person with one that does.
        if (isQuestion && Me().IsPrisoner() != (asked.PrisonType != PrisonType::None))
            Fail((Me().IsPrisoner() ? "a cell hears the story " : "a free person hears the prison story ") +
                 popup->OwnerId);
        if (!header.Adult) return;
        bool adults = Adults(Me());
        // One person under 18 is enough to turn the result false, and later adults cannot turn it
        // back.
        for (ecs::Entity npc : Vitora::Model::Instance().GetNpcEntities(state->NpcIds))
            adults &= Adults(*npc.At<Components::NpcComponent>().Npc);
        if (!adults) Fail("somebody under 18 is in the story " + popup->OwnerId);
    }

    void OnAnalytics(const std::string& event, const engine::Analytics::Parameters& parameters) override {
        if (event != reflect::NameOf(GameEvents::StoryEnds)) return;
        const StoryHeader& story = *Index().Find(parameters.at("StoryId").Text());
        std::string id = StoriesUtils::WrittenId(story.StoryId);
        Notes().Reach(KindOf(story), id);
        _metAgain |= story.AsksForKnownPerson();
        if (Index().Find(StoryType::AgePlus, story.StoryId)) _yearly.insert(id);
    }

    void OnYear() override {
        // The exchange hands back the old size and stores the new one: with 3 before and 4 now, 3
        // < 4 means a story was told. It stands outside the condition, so years in prison move the
        // mark too.
        bool told = std::exchange(_toldBefore, _yearly.size()) < _yearly.size();
        if (Me().AgeInYears() > 0 && !Me().IsPrisoner()) Notes().Share("years_with_a_story", told);
    }

    void OnDeath() override {
        // The lives of one process follow each other as those of one player do.
        static std::deque<Ids> earlier;
        Notes().Share("lives_with_a_returning_person", _metAgain);
        for (const std::string& id : _yearly) {
            // The first life has nothing to compare with and shares nothing here. From the third
            // on, a story is compared with the last life alone and also with the last two
            // together.
            bool inLast = !earlier.empty() && earlier.back().contains(id);
            if (!earlier.empty()) Notes().Share("stories_repeated_in_second_life", inLast);
            if (earlier.size() == 2)
                Notes().Share("stories_repeated_in_third_life", inLast || earlier.front().contains(id));
        }
        // Added only after the comparison, or the life would be found to repeat itself.
        earlier.push_back(std::exchange(_yearly, {}));
        if (earlier.size() > 2) earlier.pop_front();
        // Goes back to zero with the emptied set; a mark left at 5 would hide the first story of
        // the next life.
        _toldBefore = 0;
        _metAgain = false;
    }

    Ids _yearly;
    std::size_t _toldBefore = 0;
    bool _metAgain = false;
};
REGISTER_WATCH(StoryWatch);

} // namespace

HABIT("reader", "works, makes friends and goes wherever a story is told") {
    using enum NavigationElementType;
    // Single entries are set here, so the other visits of the habit stay.
    habit.Visits[BeFriendInteraction] = habit.Visits[TalkInteraction] = 0.5f;
    for (bot::Entry love : {AskOutInteraction, EngagementInteraction, WeddingInteraction, OccupationWorkHarder})
        habit.Visits[love] = 0.25f;
    for (bot::Entry outing :
         {Run, Gym, SwimmingPool, Bike, CommunityLibrary, Hike, Hitchhiking, Cinema, Theater, Concert, Vacation, Cruise,
          NightClub, NightBar, RooftopDate, HorseRiding, Picnic, MotorcycleRide, CarRide})
        habit.Visits[outing] = 0.1f;
    habit.Visits[Brothel] = habit.Visits[UseDrugs] = 0.02f;
}

BOT_SWITCH("no-stories", "plays without stories, to see what they change") {
    bot::AlsoPrepare(habit, [] { SettingsProvider::Get<CommonSettings>().DisableStories = true; });
}
