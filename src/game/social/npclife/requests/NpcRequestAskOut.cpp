/*
 * Lets somebody who likes the character ask them out, at most one person a year. OnYear chooses
 * the asker and leaves ReadyToAskOut on them; OnFrame turns that mark into an approach with the
 * question. A yes raises feelings and hands over an AskOutRequest, on which Serve starts the
 * couple and tells the result; a no is concluded at once. Either answer posts
 * AskOutFromNpcFinished.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/crime/CivilProcedure.h"
#include "game/crime/Detention.h"
#include "game/social/npclife/requests/NpcRequestSystem.h"
#include "game/social/npclife/requests/RequestSettings.h"
#include "game/social/requests/AskOutFromNpcFinished.h"
#include "game/social/requests/ReadyToAskOut.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"
#include "game/social/romance/courtship/CourtshipSettings.h"

namespace Components {

/// On somebody who has asked the character out, and heard a yes.
struct AskOutRequest {};

} // namespace Components

using namespace Components;

// Both answers post it, so it says that the question is settled, not how.
REGISTER_ONE_FRAME(AskOutFromNpcFinished);

namespace {

/// Once a year somebody who likes the character may say so.
class NpcRequestAskOut : public NpcRequestServer<AskOutRequest> {
    ecs::Filter<ecs::Inc<NpcComponent, ReadyToAskOut>> _ready{this};
    /// Who is drawn to both is asked by men and women in turn.
    Genders _lastGender = Genders::any;

public:
    NpcRequestAskOut() : NpcRequestServer("AskOut", PrisonStops::Always) {}

private:
    static const AskOutRequestSettings& Values() { return SettingsProvider::Get<AskOutRequestSettings>(); }
    LocalizedText Words() const override { return Values()._localizedText; }

    void OnFrame() override {
        for (ecs::Entity npc : _ready) {
            // Removed before the approach, so one mark leads to one question even if the popup
            // decides not to open.
            npc.Remove<ReadyToAskOut>();
            Approach(npc, &ShowRequestPopup);
        }
    }

    // ---------------------------------------------------------------- who asks

    void OnYear() override {
        // No one is chosen while the character is taken into custody or younger than the age for
        // asking out.
        if (Crimes::IsTaken(Home()) || Me().AgeInYears() < AskOutAge()) return;
        if (ecs::Entity asker = DetermineBedfellowApplicant()) {
            asker.Put(ReadyToAskOut{});
            // Changes only when an asker was found; a year without one does not pass the turn to
            // the other gender.
            _lastGender = NpcOn(asker).Gender;
        }
    }

    static int AskOutAge() { return SettingsProvider::Get<AskOutSettings>()._askOutAge; }

    ecs::Entity DetermineBedfellowApplicant() const {
        // Both values are scaled down from 100 and multiplied, so a low one pulls the other down.
        // Smarts of 80 and looks of 50 give 0.8 * 0.5 = 0.4; with a modifier of 60 the chance is
        // 24, unless _chanceMin is higher.
        const float charm =
            Feelings::Value(Me(), ParameterType::Smarts) * 0.01f * Feelings::Value(Me(), ParameterType::Looks) * 0.01f;
        const float chance = std::max(Values()._chanceMin, charm * static_cast<float>(Values()._chanceModifier));
        ecs::Entity best;
        float bestSympathy = 0;
        for (ecs::Entity entity : _npcs) {
            const Npc& npc = NpcOn(entity);
            if (!entity.Has<SimulatableNpcComponent>()) continue;
            // Applies to a bisexual character only. The first time _lastGender is still any, so
            // neither men nor women are held back.
            if (Me().Sexuality == Sexuality::Bisexual && npc.Gender == _lastGender) continue;
            // Gives up the whole search instead of skipping one person: a candidate already found
            // is dropped as well.
            if (npc.IsClosePartner()) return {};
            // Each person has a draw of their own. With a chance of 24, a draw of 24 still passes
            // and 25 does not.
            if (!WouldAsk(npc) || chance < static_cast<float>(Chance().Whole(101))) continue;
            // Strictly greater, from a start of 0: of two equals the first one met stays, and
            // somebody without sympathy is not chosen.
            if (const float sympathy = Feelings::Sympathy(npc).Value(); sympathy > bestSympathy) {
                best = entity;
                bestSympathy = sympathy;
            }
        }
        return best;
    }

    // Both thresholds are inclusive and the asker must have reached the same minimum age as the
    // character.
    bool WouldAsk(const Npc& npc) const {
        return Me().BothConnect(npc) && npc.AgeInYears() >= AskOutAge() &&
               Feelings::Relationship(npc).Value() >= static_cast<float>(Values()._relationshipThreshold) &&
               Feelings::Sympathy(npc).Value() >= static_cast<float>(Values()._sympathyThreshold) &&
               Allows(npc, CommunicationType::AskOut);
    }

    // ---------------------------------------------------------------- the question

    static void ShowRequestPopup(NpcApproach& it) {
        // The two may have become a couple, or courtship impossible, since the mark was set.
        if (!it.Courts() || it.Other->IsClosePartner()) return;
        it.OpenQueue();
        it.HoldTie();
        // Posted with the question itself, before any answer, so it does not depend on a refusal.
        // The character is the plaintiff and the asker the defendant.
        it.World().Post(CivilProcedureRequest{
            {.PlaintiffId = it.Me->Id, .DefendantId = it.Other->Id, .Type = CivilProcedureType::Harassment},
            WorldDateModule::CurrentDate()});
        const NpcApproach::Scene question{
            .Title = Title(it), .Said = it.Say("story/askout/request"), .Face = AnimationType::InLove};
        it.Ask(question, {{it.Tell("communication_refuse"), &Refuse}, {it.Tell("communication_accept"), &Accept}});
    }

    static void Refuse(NpcApproach& it) {
        Conclude(it, "diary/askout/request/negative", "story/askout/request/refuse");
        it.World().Post(AskOutFromNpcFinished{});
    }

    static void Accept(NpcApproach& it) {
        it.Track({{TrackPairKey::LifeEventType, LifeEventType::NpcCommunication},
                  {TrackPairKey::NpcCommunicationType, NpcCommunicationType::StartLove},
                  it.Who()});
        // The gains come with the yes and are kept even if Serve then cannot start the couple.
        Feelings::Sympathy(*it.Other).Inc(Values()._sympathyInc);
        Feelings::Relationship(*it.Other).Inc(Values()._relationInc);
        // The request has to be on the person before they are handed over, since Serve works from
        // it.
        it.NpcEntity.Put(AskOutRequest{});
        it.HandOver(it.NpcEntity);
        it.World().Post(AskOutFromNpcFinished{});
    }

    void Serve(const AskOutRequest&, NpcApproach& it) override {
        // Checked again at the time of serving. If the couple cannot be started, no success is
        // told and the flirt results stay as they were.
        if (!it.Courts() || !Couple::Start(Me(), *it.Other)) return;
        Conclude(it, "diary/askout/request/positive", "story/askout/request/accept");
        it.Other->FlirtProgress.FlirtResult = it.Other->FlirtProgress.AskOutResult = 1;
    }

    static std::string Title(const NpcApproach& it) { return it.Tell("story/askout/request/popuptitle"); }

    // Shared by refusal and success: a diary line first, then the outcome under the same title as
    // the question.
    static void Conclude(NpcApproach& it, const char* diaryKey, const char* key) {
        it.Diary(diaryKey);
        it.Outcome({.HeaderText = Title(it),
                    .ContentText = it.Tell(key),
                    .Icon = Values()._activityIconSetting,
                    .Accent = "rose"});
    }
};
REGISTER_SYSTEM(NpcRequestAskOut);

} // namespace
