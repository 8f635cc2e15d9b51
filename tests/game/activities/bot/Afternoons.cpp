/*
 * Teaches the bot to spend its years on activities and watches what comes of them. The habit adds
 * yearly visits, picked by chance from the menus below five doors, and sets how often invitations
 * and a few other entries are taken. The watch listens for story requests and for changes of
 * sympathy from each navigation click on, and after each press it reports an outing that touched a
 * minor. Both use the same set of invitations.
 */
#include "game/stories/StoryRequests.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationSettings.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "support/bot/Watch.h"

namespace {

using bot::Entry;

/// The ends of the menus below an entry.
std::vector<Entry> PastimesBelow(Entry door) {
    // Works down the menu by calling itself for each child, so the menus must not contain a cycle.
    // An entry that can be reached in two ways is listed twice.
    const auto* settings =
        SettingsProvider::Get<NavigationSettings>().TryGetElementTypeConfiguration(NavigationBlockType::Main, door);
    // An entry without settings or children is an end itself, so the result is never empty and can
    // be divided by.
    if (!settings || settings->_possibleChilds.empty()) return {door};
    std::vector<Entry> found;
    for (Entry child : settings->_possibleChilds) std::ranges::copy(PastimesBelow(child), std::back_inserter(found));
    return found;
}

const std::set<Entry>& Invitations() {
    using enum NavigationElementType;
    static const std::set<Entry> entries{CinemaInteraction,   TheaterInteraction, ConcertInteraction,
                                         TikTokInteraction,   HikeInteraction,    HitchhikingInteraction,
                                         VacationInteraction, CruiseInteraction};
    return entries;
}

HABIT("afternoons", "takes lessons, does sport, travels and goes out, alone and in company") {
    // The earlier yearly routine is copied into the new one and runs first; without that copy it
    // would be lost.
    habit.EachYear = [plain = habit.EachYear](bot::Player& player) {
        using enum NavigationElementType;
        plain(player);
        for (Entry door : {ActiveLife, Art, BeautyTreatments, Travel, GoOut}) {
            // Each door shares out 0.6 among its pastimes, so that a long menu gets no more visits
            // than a short one: with 6 of them each has a chance of 0.1 a year.
            std::vector<Entry> pastimes = PastimesBelow(door);
            for (Entry pastime : pastimes)
                if (!player.IsOver() && player.Sometimes(0.6 / static_cast<double>(pastimes.size())))
                    player.Visit(pastime);
        }
    };
    for (Entry invitation : Invitations()) habit.Visits[invitation] = 0.15f;
    habit.Visits[Entry::TalkInteraction] = 1; // somebody has to stay close enough to come along
    habit.Visits[Entry::DrivingLicense] = habit.Visits[Entry::FortuneCookie] = 0.1f;
    habit.Visits[Entry::NameChange] = 0.01f;
}

/// Which themes the activities ask for, and that no outing makes a minor attracted or attractive.
class AfternoonWatch : public bot::Watch, public EventListener {
    void OnStart() override {
        using enum ActionReferenceType;
        // These themes are announced at the start, so that one never asked for can be told from
        // one that was reached.
        for (auto theme :
             {Gym, Run, SwimmingPool, Bike, Library, Hike, Hitchhiking, Cruise, Vacation, Cinema, Theater, Concert})
            Notes().Know("theme-asked", reflect::NameOf(theme));
        EventSystem::Subscribe<Messages::NavigationPointClick>(this, [this](const auto& click) {
            auto& model = Vitora::Model::Instance();
            Entry tapped = click->Point->Type;
            // Each click decides anew, so a tap on something that is no outing also ends the watch
            // over the one before.
            _out = Invitations().contains(tapped) || tapped == Entry::Cinema || tapped == Entry::Theater ||
                   tapped == Entry::Cruise || tapped == Entry::Vacation;
            // The listener is made again at every click, on the world the model has at that
            // moment.
            _requests =
                ecs::Query<ecs::Inc<Components::StoryActionReferenceRequest>>(*model.World())
                    .Listen({}, [this](ecs::Entity served) {
                        Notes().Reach(
                            "theme-asked",
                            reflect::NameOf(served.At<Components::StoryActionReferenceRequest>().ActionReferenceType));
                    });
        });
        EventSystem::Subscribe<Npc_ParamValueChanged>(this, [this](Npc_ParamValueChanged change) {
            // Only real changes of sympathy during an outing matter; an event with the same value
            // before and after is passed over.
            if (!_out || change.ParameterType != ParameterType::Sympathy || change.ValueFrom == change.ValueTo) return;
            // Only sets a flag; the failure is reported after the press, in AfterPress.
            for (ecs::Entity npc : Vitora::Model::Instance().GetNpcEntities({change.NpcId}))
                if (!Adults(Me(), *npc.At<Components::NpcComponent>().Npc)) _minor = true;
        });
    }
    void AfterPress() override {
        if (_minor) Fail("an outing changed the sympathy of or for somebody under 18");
        // An outing lasts until no popup is waiting, so changes made while its popups are open
        // still belong to it.
        if (PopupQueueManager::Instance().QueueIsEmpty()) _out = false;
    }

    bool _out = false, _minor = false;
    ecs::ListenerToken _requests;
};
REGISTER_WATCH(AfternoonWatch);

} // namespace
