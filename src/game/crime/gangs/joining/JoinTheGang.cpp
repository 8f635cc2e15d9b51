/*
 * Handles a request to join a gang, from the first question to membership or refusal. Run takes
 * each request, checks it and starts a visit with two steps, Knock and Attempt. Attempt tests the
 * occupation, the motorcycle for clubs and the gang's requirements in that order, and the first
 * failure ends it. Welcome then replaces the old ties with the new membership, and BeginAnew is
 * queued to follow the popup.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/Occupations.h"
#include "game/crime/gangs/GangActivity.h"
#include "game/crime/gangs/GangSettings.h"
#include "game/crime/gangs/street/StreetGang.h"
#include "game/model/assets/Belongings.h"

using namespace Components;

namespace {

/// A knock at a gang's door: in, or told exactly why not.
class JoinTheGangActivity : public Activity {
    ecs::Filter<ecs::Inc<StartJoinTheGangActivityRequest>> _requests{this};

public:
    JoinTheGangActivity() : Activity(std::set<Type>()) {}

    void Run() override {
        Activity::Run();
        for (ecs::Entity entity : _requests) {
            // Copied by value, because the entity that holds the request is destroyed on the next
            // line. Destroying it before the checks also means that a request which fails them is
            // not tried again in the next run.
            const auto request = entity.At<StartJoinTheGangActivityRequest>();
            entity.Destroy();
            const Gang gang = Gang::Find(request.GangId);
            // The request must name the character now being played, and the gang must still be
            // found and have a configuration. Otherwise it is dropped without a popup.
            if (auto me = CurrentCharacter(); !me || me->Id != request.PersonId || !gang || !gang.Configuration())
                continue;
            Start(Type::JoinTheGang, {.Steps = Steps{Ask([gang](Visit& visit) { return Knock(visit, gang); }),
                                                     [gang](Visit& visit) { Attempt(visit, gang); }}});
        }
    }

private:
    ActivityAbout About(Type) const override {
        return {.Words = {"crime/gangs/JoinTheGang"}, .Header = "pp_header", .ForAdults = true};
    }
    // Empty because Run passes the steps to Start itself.
    Steps Flow(Visit&) override { return {}; }

    static DefaultPopup Knock(Visit& visit, const Gang& gang) {
        Gangs::Dress(visit, gang);
        // The "no" button carries End, while "yes" has no steps of its own and lets the visit go
        // on to Attempt.
        return {.ContentText = visit.Text("gang_info_pp/content", {gang.Name()}),
                .ActionsSettings = {visit.Button("yes"), visit.Button("no", {End()})}};
    }

    static void Attempt(Visit& visit, const Gang& gang) {
        // The gang is tested again because the player's answer lies between Run and this step.
        if (!gang || !Occupations::MayChange(visit.MyEntity())) return;
        if (gang.Kind() == GangType::MotoGang &&
            Belongings::Of(visit.World, visit.Me().Id, AssetItemType::Motorcycle).empty())
            return visit.Then({Message("need_motorcycle_pp/content")});
        if (!gang.Configuration()->Requirements.Admits(visit.Me())) return visit.Show(Decline(visit, gang));
        visit.Show(Welcome(visit, gang));
        visit.Then({&Gangs::BeginAnew});
    }

    static DefaultPopup Decline(Visit& visit, const Gang& gang) {
        // Explain is asked after Admits has said no. Its lines and bars are moved into the popup,
        // so refusal must not be read after this.
        GangRequirements::Refusal refusal = gang.Configuration()->Requirements.Explain(visit.Me());
        return {.HeaderText = visit.Text("join_declined_pp/header"),
                .ContentText = visit.Text("join_declined_pp_" + gang.Configuration()->Label(), {gang.Name()}),
                .InfoTextSettings = std::move(refusal.Lines),
                .InfoBarSettings = std::move(refusal.Bars)};
    }

    /// A club thinks more of who can lift and mend a machine.
    static float FirstStanding(Visit& visit, const Gang& gang) {
        const auto& settings = GangsCommonSettings::Get();
        if (gang.Kind() != GangType::MotoGang) return settings.OrdinaryGangStandingRange.GetRandom();
        const float skills = visit.My(SkillType::Physical).Value() + visit.My(SkillType::Applied).Value() +
                             visit.My(SkillType::Tech).Value();
        // With skills that sum to 150 and a MotoGangStandingForSkills of 0.1, 0.15 is added to the
        // random start. Nothing here caps the sum.
        return settings.MotoGangStandingRange.GetRandom() + settings.MotoGangStandingForSkills * skills * 0.01f;
    }

    static ResultPopup Welcome(Visit& visit, const Gang& gang) {
        const float connections = GangsCommonSettings::Get().PoliceConnectionsRange(gang.Kind()).GetRandom();
        const float standing = FirstStanding(visit, gang);
        // The street gang and the old occupation are given up before Join. The membership is read
        // after it, so the income and rank lines show the new position.
        StreetGangsUtils::Leave(visit.MyEntity());
        Occupations::Change(visit.MyEntity());
        Gangs::Join(visit.MyEntity(), gang, standing, connections, "Menu");
        visit.Diary("age_log/success", {gang.Name()});
        const Membership me(visit.MyEntity());
        return {.HeaderText = visit.Text("join_accepted_pp/header"),
                .ContentText = visit.Text("join_accepted_pp/content", {gang.Name()}),
                .InfoPriceSettings = {Gangs::IncomeLine(me.Income())},
                .InfoTextSettings = {Gangs::RankLine(me)}};
    }
};
REGISTER_SYSTEM(JoinTheGangActivity);

} // namespace
