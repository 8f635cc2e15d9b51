#pragma once

#include "engine/ecs/World.h"
#include "game/model/looks/Emotions.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/tracker/TrackTypes.h"
#include "game/social/communication/Speech.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/ResultPopup.h"
#include "game/ui/popups/ShowPopup.h"

/// Somebody turns to the player: a chain of steps, each of which ends in a question, is handed over, or is the last.
///
///     NpcApproach::Begin({"Loan", words}, npc, [](NpcApproach& it) {
///         it.OpenQueue();
///         it.Ask({.Title = it.Tell("title"), .Said = it.Say("request")}, {{it.Tell("no"), &Refuse}, ...});
///     });
///
/// After the last step the queue is completed, so a step that has nothing to do just returns. An answer is the next
/// step; it finds both people anew, and is left out when one of them is gone. So is the question when its turn comes,
/// and one that was meant for a free person does not reach a cell.
class NpcApproach {
public:
    using Step = std::function<void(NpcApproach&)>;
    struct Topic {
        std::string Name; ///< the owner of its popups
        LocalizedText Words;
    };
    /// Without a queue each popup comes on its own. For who is gone, only the queue is completed.
    static void Begin(Topic topic, ecs::Entity npc, const Step& step, std::string queue = {});
    /// None for the dead and the unknown.
    static ecs::Entity FindLiving(const std::string& npcId);
    /// Off a request that came with one; else empty.
    static std::string TakeQueue(ecs::Entity request);

    ecs::Entity MyEntity, NpcEntity;
    std::shared_ptr<Character> Me;
    std::shared_ptr<Npc> Other;
    static ecs::World& World();
    const std::string& Name() const { return _topic.Name; }

    /// Nothing comes between the popups that follow. A queue that was handed in stays the queue.
    void OpenQueue();
    /// Whether the two may be a couple. From now on that is asked again at every answer.
    bool Courts();
    /// From now on an answer counts only while they are to each other what they were at its question.
    void HoldTie() { _holdsTie = true; }

    // ---- words

    /// The other one speaks.
    std::string Say(const std::string& key, const Speech::Arguments& arguments = {}) const;
    /// I tell.
    std::string Tell(const std::string& key, const Speech::Arguments& arguments = {}) const;
    void Diary(const std::string& key, const Speech::Arguments& arguments = {}) const;
    static void Track(const std::vector<TrackPair>& pairs);
    TrackPair Who() const { return {TrackPairKey::NpcId, Other->Id}; }

    // ---- popups

    struct Scene {
        std::string Title;
        std::string Said, Told; ///< in the bubble, and below the name
        AnimationType Face = AnimationType::IdleNeutral;
        bool Closable = true;     ///< closing ends the chain without an answer
        bool HasHappened = false; ///< so I am told in a cell and on my deathbed, too
    };
    struct Answer {
        std::string Title;
        Step Then;
    };
    static Answer Ok(Step then = {});
    void Ask(Scene scene, std::vector<Answer> answers);
    /// The same with a picture instead of the face.
    void Ask(DefaultPopup popup, std::vector<Answer> answers);
    /// The face, and nothing to answer: it has happened.
    void Notice(Scene scene);
    /// How it turned out. With `then`, its button is one more step.
    void Outcome(ResultPopup popup, Step then = {});

    // ---- somebody else goes on

    /// Who serves the request on this entity completes the queue. Nothing is handed to none.
    void HandOver(ecs::Entity request);
    template<class Request> void HandOver(Request request) { HandOver(World().Post(std::move(request))); }
    /// For who takes the id instead; empty without a queue.
    const std::string& HandOverQueue();

private:
    NpcApproach() = default;
    void Take(const Step& step);
    void Resume(const Step& step, PersonalRelationshipType tie);
    bool Stands(PersonalRelationshipType tie);
    std::vector<ActionButtonSettings> Buttons(std::vector<Answer> answers);
    void ShowFace(Scene scene, std::vector<ActionButtonSettings> buttons) const;
    template<class Record> void Show(Record popup, std::function<bool()> stillFits = {}) const;
    std::function<bool()> WhileItStands(bool hasHappened = false) const;

    Topic _topic;
    std::string _queue;
    bool _goesOn = false, _courts = false, _holdsTie = false;
};
