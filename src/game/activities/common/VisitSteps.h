#pragma once

#include "engine/ecs/System.h"
#include "game/activities/common/Visit.h"
#include "game/model/person/PersonComponents.h"

enum class ActionReferenceType : std::int32_t;

/// A popup that only says something. Most are just a key.
struct VisitNotice {
    template<std::convertible_to<VisitWords> Words>
    VisitNotice(Words text, VisitWords header = {}, std::optional<HapticPattern> haptic = {})
        : Text(std::move(text)), Header(std::move(header)), Haptic(haptic) {}
    VisitWords Text, Header;
    std::optional<HapticPattern> Haptic;
};

struct LimitOptions {
    VisitNotice TooMuch = "toomuch";
    /// Title of a button that skips to the `Video` step, for one visit more.
    VisitWords GoAgain;
    /// The name whose visits count, where it is not the visit's own.
    std::string Id;
    /// Adds to the popup.
    std::function<void(Visit&, DefaultPopup&)> Dress;
};

struct PayOptions {
    VisitNotice NoMoney = "not_enough_money";
    /// Header of what the parents say.
    VisitWords ParentsHeader;
    /// The parents pay without a word; they only speak when they can't.
    bool Silently = false;
    /// Not given back, however the visit ends.
    bool StaysSpent = false;
    /// After a refusal; without it the visit ends.
    VisitFlow Otherwise;
};

struct VideoOptions {
    VisitNotice NoVideo = "cant_find_ad";
    VisitNotice BrokenOff = "ad_broken_off";
    /// Whether a video that was broken off gives the price back.
    bool Refunds = false;
    /// Takes the place of `BrokenOff` and of the visit's end.
    VisitFlow Otherwise;
};

/// The steps that visits are made of; an `Activity` has them all at hand. See docs/activities.md.
struct VisitSteps {
    using Step = VisitStep;
    using Steps = VisitFlow;

    /// Ends the visit with a word when this date has seen `count` of them.
    static Step Limit(int count, LimitOptions options = {});
    /// Shows the popup that `make` returns, of any record with buttons, and keeps what is chosen in it.
    template<class Make> static Step Ask(Make make) {
        return [make](Visit& visit) {
            visit.MarkQuestion();
            visit.Show(CallWith(make, visit));
        };
    }
    /// Takes `Visit::Price`, from the parents of who is too young. It comes back if the visit ends before its result.
    static Step Pay(PayOptions options = {});
    /// For a button that chooses the price.
    static Step Costs(float price);
    static Step Video(VideoOptions options = {});
    /// Only makes sure that there is one.
    static Step VideoAtHand(VisitNotice noVideo);
    /// A story of this theme: for certain the first time that the device sees `key`, then every other time.
    /// `Kept<StoryTold>()` says afterwards whether one was asked for.
    static Step Story(std::string key, ActionReferenceType theme, bool withCompanion = true);
    /// The same every time.
    static Step Story(ActionReferenceType theme, bool withCompanion = true);
    struct StoryTold {
        bool Value = false;
    };
    static Step Message(VisitNotice notice);
    /// A message, and the end.
    static Step Refuse(VisitNotice notice);
    /// What was paid for: `make` changes what the visit changes and returns the popup that tells of it. Later steps
    /// come when that is answered.
    template<class Make> static Step Result(Make make) {
        return [make](Visit& visit) {
            visit.Settle();
            visit.Show(CallWith(make, visit));
        };
    }

    /// Waits for an entity with this component for which `accepts(visit, entity)` holds; `Kept<Event>()` is then the
    /// component. After `patience` runs without one the visit ends.
    template<class Event>
    static Step Await(std::function<bool(Visit&, ecs::Entity)> accepts = {}, std::optional<int> patience = {}) {
        return [=](Visit& waiting) {
            waiting.WaitUntil([=, runs = 0](Visit& visit) mutable {
                for (ecs::Entity entity : ecs::Query<ecs::Inc<Event>>(visit.World)) {
                    Event event = entity.At<Event>();
                    if (accepts && !accepts(visit, entity)) continue;
                    visit.Kept<Event>() = std::move(event);
                    return true;
                }
                if (patience && ++runs > *patience) visit.End();
                return false;
            });
        };
    }

    /// Asks for one of the people of ActivityNpcs.h, who is `Visit::Met` from then on; `WorldId` and `FightId` are
    /// filled in. The visit ends when nobody comes.
    template<class Request, class Marker> static Step Stranger(Request request = {}) {
        return [request](Visit& asking) -> Steps {
            Request wish = request;
            wish.WorldId = asking.MyEntity().At<Components::CharacterComponent>().WorldId;
            if constexpr (requires { wish.FightId; })
                wish.FightId = BaseObject::NewId();
            else // made for a visit that has ended since, and never shown
                for (ecs::Entity unseen : ecs::Query<ecs::Inc<Marker>>(asking.World)) unseen.Destroy();
            asking.Queue(); // while it is open, a second tap starts nothing
            asking.World.Post(wish);
            auto takes = [wish](Visit& visit, ecs::Entity npc) {
                if constexpr (requires { wish.FightId; })
                    if (npc.At<Marker>().FightId != wish.FightId) return false;
                visit.MetEntity = npc;
                visit.Met = npc.At<Components::NpcComponent>().Npc;
                npc.Remove<Marker>();
                return true;
            };
            return {Await<Marker>(takes, RunsForAnAnswer)};
        };
    }
    /// Ends the visit and passes its open queue on with this request, whose server completes it: a fight, for instance.
    template<class Request> static Step HandOver(Request request) {
        return [request](Visit& visit) {
            visit.Settle();
            ecs::Entity posted = visit.World.Post(Request(request));
            posted.Put(Components::PopupQueueComponent{visit.GiveQueueAway()});
            visit.End();
        };
    }
    /// What another system answers at all, it answers within so many.
    static constexpr int RunsForAnAnswer = 3;

    static Step End();
    /// To the question before the last one.
    static Step Back();
    /// The last question once more.
    static Step Again();
    /// To the step ahead that was `Named` so.
    static Step SkipTo(std::string name);
};
