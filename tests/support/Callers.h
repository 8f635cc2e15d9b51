/*
 * Brings about the moments in which somebody comes to the player with a request, a gift or a
 * discovery. The methods set the tie, the tracked past and the settings that the event depends on,
 * then either let a year pass or put an event request on her entity. Settings are shared, so a
 * value changed here reaches whatever reads it later. Await then clears away other popups until
 * the one wanted is open.
 */
#pragma once

#include "game/model/occupation/SimpleWorkService.h"
#include "game/social/npclife/NpcGiftSettings.h"
#include "game/social/npclife/events/NpcEvents.h"
#include "game/social/npclife/events/NpcEventsSettings.h"
#include "game/social/npclife/requests/RequestSettings.h"
#include "game/social/requests/BreakOff.h"
#include "game/social/requests/EnemyRequest.h"
#include "game/social/requests/ReadyToAskOut.h"
#include "game/social/requests/UnfriendRequest.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "support/samples/Romance.h"

/// Makes her, or somebody else, come to the player.
struct Callers : Romance {
    explicit Callers(std::shared_ptr<engine::MemoryDisk> disk = {}) : Romance(disk) {
        // She may be null at this point, but the methods below use her without asking, so a test
        // must have her before it calls them.
        if (Her) Set(*Her, ParameterType::Kindness, 45); // no loss makes her an enemy
    }

    template<class Class> static Class& Tuned() { return SettingsProvider::Get<Class>(); }
    static NpcEventsSettings& Events() { return Tuned<NpcEventsSettings>(); }
    void Is(Tie tie) const { Her->SetPersonalRelationship(tie); }
    Tie HerTie() const { return Her->PersonalRelationship(); }

    /// Posts it in the middle of somebody else's chain of popups.
    static void InQueue(ecs::Entity request) {
        // The queue is not marked as complete here, so it stays open after its popups until the
        // test completes it.
        PopupQueueManager::Instance().CreateQueueIfNotExist("chain");
        request.Put(Components::PopupQueueComponent{"chain"});
    }
    template<class Request> ecs::Entity Requests() const {
        return Model.World()->Post(Request{Her, Model.GetCharacter()});
    }
    void Starts(NpcEventType event) { HerEntity.Put(Components::NpcEventRequest{event}); }

    void Proposes() {
        Is(Tie::SignificantOther);
        // A probability ends at 1, so 2 leaves nothing to the draw. It goes back to 0 after the
        // year, so that later years bring no further proposal.
        Tuned<EngagementRequestSettings>()._chanceToRequest = 2;
        PassYear();
        Tuned<EngagementRequestSettings>()._chanceToRequest = 0;
    }
    void WantsWedding() {
        Is(Tie::Engaged);
        Tuned<WeddingRequestSettings>()._chanceItems = {{0, 1}};
        PassYear();
        // Emptied after the year, so the entry made above counts for this one year only.
        Tuned<WeddingRequestSettings>()._chanceItems.clear();
    }
    void ComesBack() {
        Is(Tie::Ex);
        // Tracked before the event starts, so the shared past is already on record when the
        // request is handled.
        Model.GetTracker()->TrackMany<TrackPair>({{TrackPairKey::NpcId, Her->Id},
                                                  {TrackPairKey::LifeEventType, LifeEventType::NpcCommunication},
                                                  {TrackPairKey::NpcCommunicationType, NpcCommunicationType::Sex}});
        Starts(NpcEventType::ExEvent);
    }
    void FindsOut(Tie tie, float chanceToLeave) {
        Is(tie);
        Me().CheatingHistory[std::make_shared<Cheating>(Her->Id)] = WorldDateModule::CurrentDate();
        // Replaces the whole list by a single entry from -50 to 50, so the chance given by the
        // test holds across that range.
        Events()._cheatingBreakOffChances = {{{-50, 50}, chanceToLeave}};
        Starts(NpcEventType::CheatingEvent);
    }
    /// A rich parent, and a test that was passed today.
    void EarnsCar() {
        for (ecs::Entity parent : Relatives(FamilyRelationshipType::Parent)) {
            SetAge(*NpcOf(parent), 55);
            Set(*NpcOf(parent), ParameterType::Relationship, 90);
            // Only a parent with this kind of work gets the salary. One with another occupation,
            // or none, gives null from the cast and is passed over.
            if (auto* job = dynamic_cast<SimpleWorkService*>(NpcOf(parent)->CurrentOccupation.get()))
                job->Salary = 9000;
        }
        Model.GetTracker()->TrackMany<TrackPair>({{TrackPairKey::IsSuccessful, "True"},
                                                  {TrackPairKey::LifeEventType, LifeEventType::ActivityVisited},
                                                  {TrackPairKey::ActivityType, "DrivingLicense"}});
        Tuned<NpcGiftSettings>()._minCharacterAge = 14;
        // Both values stay in force after the call, as the year in which the gift comes is left to
        // the test.
        Tuned<NpcGiftSettings>()._chanceGiftFromParent = 2;
    }

    /// Answers what else the year has brought, up to a popup of this owner. False when none comes.
    bool Await(const std::string& owner) {
        Settle();
        // Stops at the wanted popup without answering it, so the caller finds it open. After 20
        // answers it gives up, and the result is false unless the wanted one has come by then.
        for (int tries = 0; tries < 20 && Popup() && Popup()->OwnerId != owner; ++tries) {
            AnswerPopup();
            Settle();
        }
        return Popup() && Popup()->OwnerId == owner;
    }
};
