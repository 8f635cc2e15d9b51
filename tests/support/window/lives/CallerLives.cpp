/*
 * Registers samples in which somebody comes to the player with a popup, from a new friend to a
 * parent with a car. Apart from the childhood friend they share SampleCaller, which brings a
 * character to 22 and gives one NPC the wanted tie. The sample then sends a request or bends a
 * setting, and Await lives on until the popup is there. The cause has to be in place before Await,
 * which itself does no more than pass time, answer other popups and age the character.
 */
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/MayCourt.h"
#include "game/model/person/RoleComponents.h"
#include "game/social/npclife/NpcGiftSettings.h"
#include "game/social/npclife/events/NpcEvents.h"
#include "game/social/npclife/requests/RequestSettings.h"
#include "game/social/requests/BreakOff.h"
#include "game/social/requests/EnemyRequest.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/QuietTown.h"
#include "support/window/LifeSamples.h"

using namespace Components;

namespace {

/// Grown up, and somebody is about to come.
struct SampleCaller {
    SampleLife& Life;
    Vitora::Model& Model = Vitora::Model::Instance();
    ecs::Entity Entity;
    std::shared_ptr<Npc> Caller;

    SampleCaller(SampleLife& life, PersonalRelationshipType tie) : Life(life) {
        SettingsProvider::Get<CommonSettings>().DisableStories = true;
        QuietTown();
        life.NewLife();
        life.Live(22);
        // The loop doesn't stop at a match, so the last NPC who may be courted is taken. There has
        // to be one, because the entity is used right after.
        for (ecs::Entity npc : Model.GetEntities<SimulatableNpcComponent>())
            if (MayCourt(*Model.GetCharacter(), *npc.At<NpcComponent>().Npc)) Entity = npc;
        Caller = Entity.At<NpcComponent>().Npc;
        for (ParameterType type : {ParameterType::Relationship, ParameterType::Sympathy})
            Caller->Parameters->Get(type)->Set(75);
        Caller->SetPersonalRelationship(tie);
    }

    // Gives the popup up to 20 rounds. A round passes some time and looks at the current popup; if
    // it belongs to another owner it is answered, and if there was nothing to answer, the
    // character grows older. When the popup never comes, this returns without an error and the
    // sample shows whatever is there.
    void Await(const std::string& owner) {
        for (int tries = 0; tries < 20; ++tries) {
            Life.Pass(2);
            const PopupViewBase* popup = PopupViewManager::Instance().CurrentPopup();
            if (popup && popup->OwnerId == owner) return;
            if (!Life.AnswerPopup()) Life.Press("agePlus");
        }
    }
};

using CallerTie = PersonalRelationshipType;

} // namespace

// Does without SampleCaller, because this friend is met at the school of an eight-year-old.
LIFE_SAMPLE(CallerFriend) {
    SettingsProvider::Get<CommonSettings>().DisableStories = true;
    life.NewLife();
    life.Live(8);
    // Kept from the age of eight, so the loop goes on raising the chance for this one occupation.
    const auto school = Vitora::Model::Instance().GetCharacter()->CurrentOccupation;
    for (int year = 0; year < 20; ++year) {
        const PopupViewBase* popup = PopupViewManager::Instance().CurrentPopup();
        if (popup && popup->OwnerId == "Befriend") return;
        // Set again in each round, before the year that may use it.
        school->BefriendProbability = 1000;
        if (!life.AnswerPopup()) life.Press("agePlus");
        life.Pass(2);
    }
}
LIFE_SAMPLE(CallerEnemy) {
    SampleCaller it(life, CallerTie::None);
    it.Model.Send(EnemyRequestComponent{it.Caller->Id});
    it.Await("Enemy");
}
LIFE_SAMPLE(CallerProposal) {
    SampleCaller it(life, CallerTie::SignificantOther);
    // A chance of 1 leaves the proposal to the passing of time in Await.
    SettingsProvider::Get<EngagementRequestSettings>()._chanceToRequest = 1;
    it.Await("Engagement");
}
LIFE_SAMPLE(CallerDivorce) {
    SampleCaller it(life, CallerTie::Partner);
    // Needs the tie of a partner, which the line above has given.
    BreakOff(*it.Model.World(), it.Model.GetCharacter(), it.Caller);
    it.Await("Divorce");
}
LIFE_SAMPLE(CallerInvitation) {
    SampleCaller it(life, CallerTie::Friend);
    it.Entity.Put(NpcEventRequest{NpcEventType::CooperativeEvent});
    it.Await("CooperativeEvent");
}
LIFE_SAMPLE(CallerEx) {
    SampleCaller it(life, CallerTie::Lover);
    // The caller is a lover first and an ex after, and the tracker gets a record of the two
    // together under this caller's id. Both stand before the request for the event goes in.
    it.Caller->SetPersonalRelationship(CallerTie::Ex);
    it.Model.GetTracker()->TrackMany<TrackPair>({{TrackPairKey::NpcId, it.Caller->Id},
                                                 {TrackPairKey::LifeEventType, LifeEventType::NpcCommunication},
                                                 {TrackPairKey::NpcCommunicationType, NpcCommunicationType::Sex}});
    it.Entity.Put(NpcEventRequest{NpcEventType::ExEvent});
    it.Await("ExEvent");
    // Press goes by the text on the button, so the answer is looked up in the current language.
    life.Press(LocalizationProvider::GetRandom({"social/npclife/NpcEvents"}, "ex_ask/agree"));
    life.Pass(2);
}
LIFE_SAMPLE(CallerCar) {
    SampleCaller it(life, CallerTie::None);
    auto& gifts = SettingsProvider::Get<NpcGiftSettings>();
    // Opens the way for a parent's gift: 14 lies well below the character's 22, no closeness is
    // asked for, and the chance is 1.
    gifts._minCharacterAge = 14;
    gifts._minRelationshipForParent = 0;
    gifts._chanceGiftFromParent = 1;
    // Leaves the trace of a driving licence passed, as if the character had been there.
    it.Model.GetTracker()->TrackMany<TrackPair>({{TrackPairKey::IsSuccessful, "True"},
                                                 {TrackPairKey::LifeEventType, LifeEventType::ActivityVisited},
                                                 {TrackPairKey::ActivityType, "DrivingLicense"}});
    it.Await("Car");
}
