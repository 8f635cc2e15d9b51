/*
 * Decides who sees the gang's entries and runs their visits for members. IsOnMenu filters by
 * membership, prison and rank; Flow notes the values at the start and hands over to Doing. Happen
 * starts a visit from outside the menu and puts the same check and note in front of its steps. The
 * noted values stay with the visit, so Bars and StressBar can later show the change from them. The
 * functions in Gangs build lines that popups share, dress visits and pay out money.
 */
#include "game/crime/gangs/GangActivity.h"

#include "game/core/MathUtils.h"
#include "game/model/money/BankAccount.h"
#include "game/stories/StoryRequests.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/parts/ChangedFrom.h"

using namespace Components;

namespace {

/// Entries that are not named here are for all ranks, or have a lowest one in their settings.
const std::map<NavigationElementType, std::pair<int, int>> RanksOfEntries = {
    {NavigationElementType::StreetHustleActivity, {0, 2}}, {NavigationElementType::SeekAJobActivity, {0, 5}},
    {NavigationElementType::GangPlanAJobActivity, {3, 7}}, {NavigationElementType::GangSquadMembersList, {3, 7}},
    {NavigationElementType::BribePoliceOfficer, {3, 5}},   {NavigationElementType::ChallengeYourSuperior, {5, 6}},
    {NavigationElementType::BribeThePolice, {6, 7}},
};

struct ValuesAtStart {
    std::map<GangValue, float> Gang;
    float Stress = 0;
};

void NoteValues(Visit& visit) {
    // Needs a member, as Get reads their component; Flow and Happen both check that first.
    const Membership me(visit.MyEntity());
    auto& noted = visit.Kept<ValuesAtStart>();
    for (GangValue value : reflect::ValuesOf<GangValue>()) noted.Gang[value] = me.Get(value);
    noted.Stress = visit.My(ParameterType::Stress).NormalizedValue();
}

} // namespace

bool GangActivity::IsOnMenu(Type type) {
    const Membership me = Membership::Mine();
    if (!me || Vitora::Model::Instance().GetCharacter()->IsPrisoner()) return false;
    auto ranks = RanksOfEntries.find(type);
    // Both ends count: with {3, 5} ranks 3, 4 and 5 see the entry and 6 does not.
    return ranks == RanksOfEntries.end() || (ranks->second.first <= me.Rank() && me.Rank() <= ranks->second.second);
}

VisitFlow GangActivity::Flow(Visit& visit) {
    const Membership me(visit.MyEntity());
    if (!me) return {};
    NoteValues(visit);
    return Doing(visit, me);
}

void GangActivity::Happen(Steps steps) {
    // The check runs when the visit does, not when it is asked for, and comes first because
    // NoteValues reads the membership.
    steps.insert(steps.begin(), {EndUnlessMember(), Step(&NoteValues)});
    Start(Type::OrdinaryGang, {.Steps = std::move(steps)});
}

VisitStep GangActivity::EndUnlessMember() {
    return [](Visit& visit) {
        if (!Membership(visit.MyEntity())) visit.End();
    };
}

std::vector<InfoBarSettings> GangActivity::Bars(Visit& visit, std::initializer_list<GangValue> values) {
    const Membership me(visit.MyEntity());
    std::vector<InfoBarSettings> bars;
    for (GangValue value : values)
        bars.push_back(Gangs::Bar(Gangs::NameOf(value), me.Get(value), visit.Kept<ValuesAtStart>().Gang[value]));
    return bars;
}

InfoBarSettings GangActivity::StressBar(Visit& visit) {
    return {.Title = visit.Text("parameter_stress"),
            .Value = visit.My(ParameterType::Stress).NormalizedValue(),
            .PreviousValue = ChangedFrom(visit.Kept<ValuesAtStart>().Stress),
            .InvertValue = true};
}

namespace Gangs {

InfoBarSettings Bar(std::string title, float value, float before) {
    // Authority can pass 1: going from 0.9 to 1.3 draws a full bar that began at 0.9.
    return {
        .Title = std::move(title), .Value = std::clamp(value, 0.f, 1.f), .PreviousValue = std::clamp(before, 0.f, 1.f)};
}

InfoBarSettings Bar(const Membership& member, GangValue value) { return Bar(NameOf(value), member.Get(value)); }

InfoTextSettings RankLine(const Membership& member) {
    return {.Title = Word("rank"), .Value = Extensions::Capitalize(member.RankName())};
}

InfoPriceSettings IncomeLine(float income) {
    // The cast drops the fraction: 1301.9 becomes 1301.
    return {.Title = Word("income"), .Value = MathUtils::ToMoneyString(static_cast<int>(income))};
}

void Dress(Visit& visit, const Gang& gang) {
    visit.Icon = gang.Icon();
    visit.Accent = gang.Accent();
}

void PayOut(ecs::Entity person, float money) {
    // Zero or less changes nothing, so this cannot take money away.
    if (money > 0) person.At<Wallet>().Money->Inc(money);
}

void BeginAnew(Visit& visit) {
    visit.World.Post(NavigationHome{});
    visit.World.Post(UpdateCurrentScreen{});
    visit.World.Post(ClearStoryCategoriesPoolEvent{});
}

} // namespace Gangs
