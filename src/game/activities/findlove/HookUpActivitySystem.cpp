/*
 * Plays out a one-night stand as an ordered list of steps: a stranger is generated, presented and
 * asked about protection, then a sex act is posted and its event awaited. The steps hand data on
 * through the visit: `Met` is the stranger, `Kept<TypeSex>` the protection answer and
 * `Kept<SexEvent>` the outcome, so a step may not move ahead of the one that fills what it reads.
 * The last steps look for a conception, report the affair if there is a partner, and build the
 * result.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Tables.h"
#include "game/activities/findlove/FindLoveSettings.h"
#include "game/activities/findlove/Strangers.h"
#include "game/life/creation/npcs/ActivityNpcs.h"
#include "game/model/person/PersonEvents.h"
#include "game/model/tracker/Tracker.h"
#include "game/social/Marriage.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/SexAct.h"

using namespace Components;

namespace {

class HookUpActivitySystem : public Activity {
    ecs::Filter<ecs::Inc<ConceptionKidEvent>> _conceptions{this};
    ecs::Service<ITracker> _tracker{this};

public:
    HookUpActivitySystem() : Activity(Type::HookUp) {}

private:
    static const HookUpSettings& S() { return ActivitiesSettings::Get<HookUpSettings>(); }

    ActivityAbout About(Type) const override {
        return {.MinAge = S().Age,
                .Words = S().Text,
                .Title = "title",
                .Description = "activityDiscription",
                .ForAdults = true};
    }

    Steps Flow(Visit&) override {
        return {Limit(S().CountPerIteration),          Stranger<GenerateNpcForHookUp, HookUpNpcComponent>(),
                Ask(&HookUpActivitySystem::Introduce), Ask(&Strangers::ProtectionChoice),
                &HookUpActivitySystem::SpendTheNight,  &HookUpActivitySystem::TellOfAChild,
                &HookUpActivitySystem::RiskDiscovery,  Result(&HookUpActivitySystem::Part)};
    }

    HookUpPopup Introduce(Visit& visit) {
        // Tracked while the card is being built, before either button can be pressed, so a
        // stranger who is turned down has been tracked too.
        Visits::TrackWithEvent(visit.Id());
        return Strangers::NightCard(
            visit, "text", {Strangers::Button(visit, "btn/agree"), Strangers::Button(visit, "btn/disagree", {End()})});
    }

    /// Scenes may make something of it; not while I am only engaged.
    void RiskDiscovery(Visit&) {
        // An empty entity means no partner, and it has to be tested before its component is read.
        const ecs::Entity partner = RelationshipUtils::HasRelationship();
        if (partner && partner.At<NpcComponent>().Npc->PersonalRelationship() != PersonalRelationshipType::Engaged)
            Home().Post(ActivityFinished{Type::HookUp, {partner}, std::make_shared<HookUpActivityResult>()});
    }

    // The wait compares ids because other acts may raise a SexEvent too. The id is captured by
    // copy, since the predicate runs after this method has returned.
    Steps SpendTheNight(Visit& visit) {
        const std::string id = SexAct::Post(visit.Me(), *visit.Met, visit.Kept<TypeSex>());
        return {Await<SexEvent>([id](Visit&, ecs::Entity event) { return event.At<SexEvent>().SexID == id; },
                                RunsForAnAnswer)};
    }

    /// The conception is answered in the same run as the night.
    void TellOfAChild(Visit& visit) {
        // Several conceptions may be present at once; only a successful one whose ConceptionId
        // equals the SexID of this night is told. Without a match nothing is shown and the flow
        // goes on.
        for (ecs::Entity entity : _conceptions)
            if (const auto& answer = entity.At<ConceptionKidEvent>();
                answer.isSuccesfull && answer.ConceptionId == visit.Kept<SexEvent>().SexID)
                visit.Mention(
                    {.HeaderText = visit.Text("title/pregnancy"),
                     .ContentText = visit.TextWith(*visit.Met, "description/pregnancy", {visit.Met->FullName()}),
                     .HapticType = HapticPattern::Failure});
    }

    ResultPopup Part(Visit& visit) {
        Npc& stranger = *visit.Met;
        visit.DiaryWith(stranger, Tables::Happens(S().SecretAgelogChance) ? "secret/agelog" : "agelog");
        // The tie is made first and parted next; the other order would leave the stranger a
        // current lover.
        Couple::MakeLover(visit.Me(), stranger);
        Couple::Part(stranger);
        stranger.FlirtProgress.FlirtResult = 1;
        _tracker->TrackMany<TrackPair>({{TrackPairKey::NpcId, stranger.Id},
                                        {TrackPairKey::LifeEventType, LifeEventType::NpcCommunication},
                                        {TrackPairKey::NpcCommunicationType, NpcCommunicationType::Sex}});
        // One event carries the enjoyment of both, looked up by person id: mine under my own id,
        // the stranger's under theirs.
        auto& enjoyment = visit.Kept<SexEvent>().Enjoyment;
        return {.ContentText = Strangers::MorningAfter(stranger),
                .InfoBarSettings = {visit.EnjoymentBar(enjoyment[visit.Me().Id]),
                                    {.Title = Extensions::Capitalize(visit.TextWith(stranger, "pron_enjoyment")),
                                     .Value = enjoyment[stranger.Id]}},
                .HapticType = HapticPattern::Failure};
    }
};
REGISTER_SYSTEM(HookUpActivitySystem);

} // namespace
