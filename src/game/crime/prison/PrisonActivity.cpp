/*
 * Gives the activities of a prison cell their common ground: who may enter, what the values were
 * before, and how results, fights, nights and drugs are reported or requested. A visit starts in
 * Flow, which stores the prisoner's values and then asks the derived class for its steps; bars
 * drawn later compare against that stored state. Fights, nights and drugs are not resolved here
 * but posted as requests, and a night makes the visit wait for the matching event.
 */
#include "game/crime/prison/PrisonActivity.h"

#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/health/addiction/Drugs.h"
#include "game/social/Fight.h"
#include "game/social/communication/Speech.h"
#include "game/social/romance/SexAct.h"
#include "game/ui/popups/parts/ChangedFrom.h"

using namespace Components;

namespace {
// A type of its own, because what a visit keeps is asked for by type.
struct RememberedValues : std::map<ParameterType, float> {};
} // namespace

// A rise in stress or danger is bad news, hence the inversion for these two.
InfoBarSettings PrisonBar(ParameterType value, float before, float after) {
    return {.Title = PrisonBarTitle(value),
            .Value = after,
            .PreviousValue = ChangedFrom(before),
            .InvertValue = value == ParameterType::Stress || value == ParameterType::Dangerous};
}

// Health alone has a text key outside the common pattern.
std::string PrisonBarTitle(ParameterType value) {
    return CommonText(value == ParameterType::Health ? "healths_parameter"
                                                     : "parameter_" + text::Lower(reflect::NameOf(value)));
}

bool PrisonActivity::CanDisplay(Type) {
    auto me = CurrentCharacter();
    return me && me->IsPrisoner();
}

// The values are stored before Inside builds its steps, so Bars have a starting point even if no
// step calls Remember. Whoever is not a prisoner gets no steps.
VisitFlow PrisonActivity::Flow(Visit& visit) {
    Remember(visit);
    return visit.Me().IsPrisoner() ? Inside(visit) : Steps{};
}

void PrisonActivity::Happen(Steps steps, ecs::Entity participant, std::string openQueue) {
    Start(Type::PrisonScreen, {.Companion = participant, .Queue = std::move(openQueue), .Steps = std::move(steps)});
}

// Overwrites what was stored, so a call between two results makes the second set of bars show only
// its own change.
void PrisonActivity::Remember(Visit& visit) {
    for (const auto& [type, parameter] : visit.Me().Parameters->All())
        visit.Kept<RememberedValues>()[type] = parameter->NormalizedValue();
}

// Does not move the starting point: two calls in a row both count from the last Remember. A value
// never stored would count from 0.
std::vector<InfoBarSettings> PrisonActivity::Bars(Visit& visit, std::initializer_list<Value> values) {
    std::vector<InfoBarSettings> bars;
    for (Value value : values)
        bars.push_back(PrisonBar(value, visit.Kept<RememberedValues>()[value], visit.My(value).NormalizedValue()));
    return bars;
}

ResultPopup PrisonActivity::Outcome(std::string text, std::vector<InfoBarSettings> bars,
                                    std::optional<HapticPattern> haptic) {
    return {.ContentText = std::move(text), .InfoBarSettings = std::move(bars), .HapticType = haptic};
}

// Callers must be ready for an empty entity, both when there are no cellmates and when MayFight
// rules all of them out.
ecs::Entity PrisonActivity::AnyPeer(ecs::World& world, const Person& me) {
    auto peers = Cellmates(world, me);
    std::erase_if(peers, [&](ecs::Entity mate) { return !MayFight(me, *mate.At<NpcComponent>().Npc); });
    return peers.empty() ? ecs::Entity() : Extensions::GetRandomElement(peers);
}

std::string PrisonActivity::Told(const Visit& visit, std::string_view key) {
    auto npc = visit.CompanionNpc();
    return npc ? TextEnriching::EnrichText(visit.Text(key), *npc) : visit.Text(key);
}

void PrisonActivity::Note(const Visit& visit, std::string_view key) { visit.Me().AgeLog.AddRecord(Told(visit, key)); }

VisitStep PrisonActivity::Noted(std::string key) {
    return [key = std::move(key)](Visit& visit) { Note(visit, key); };
}

// The id is made here and returned so that the caller can recognise this fight later. Without an
// attacker the result is an empty string, and the visit keeps its queue because the check comes
// before the queue is given away.
std::string PrisonActivity::StartFight(Visit& visit, std::shared_ptr<Npc> attacker, bool controlled) {
    if (!attacker) return {};
    std::string id = BaseObject::NewId();
    ecs::Entity request =
        visit.World.Post(FightRequestFromNpc{.Npc = std::move(attacker), .Controlled = controlled, .FightId = id});
    request.Put(PopupQueueComponent{visit.GiveQueueAway()});
    return id;
}

// The companion and both ages are checked when the step runs, not when it is built; if either
// check fails, the visit ends. Otherwise it waits for the event with the id just posted, so that
// another couple's event does not resume it.
VisitStep PrisonActivity::Night() {
    return [](Visit& visit) -> Steps {
        auto partner = visit.CompanionNpc();
        if (!partner || !Adults(visit.Me(), *partner)) return {End()};
        std::string id = SexAct::Post(visit.Me(), *partner, TypeSex::ProtectedSex);
        constexpr int RunsOfPatience = 5;
        return {Await<SexEvent>([id](Visit&, ecs::Entity event) { return event.At<SexEvent>().SexID == id; },
                                RunsOfPatience)};
    };
}

// Reads the SexEvent kept by the visit, so it belongs after the wait in Night. The last bar is the
// partner's and gets its title from Speech.
std::vector<InfoBarSettings> PrisonActivity::NightBars(Visit& visit) {
    auto partner = visit.CompanionNpc();
    if (!partner) return {};
    auto& enjoyment = visit.Kept<SexEvent>().Enjoyment;
    auto bars = SexAct::EnjoymentBars(
        {.CharacterEnjoyment = enjoyment[visit.Me().Id], .NpcEnjoyment = enjoyment[partner->Id]}, *partner);
    bars.back().Title = Extensions::Capitalize(Speech(visit.Me(), *partner).Tell("partner_enjoyment"));
    return bars;
}

// With a maxDoseIndex of 3 the dose is 0, 1 or 2. An empty list leaves the prisoner as they were.
void PrisonActivity::TakeDrug(Visit& visit, const std::vector<Drug>& drugs, int maxDoseIndex) {
    if (drugs.empty()) return;
    Drug drug = Extensions::GetRandomElement(drugs);
    visit.MyEntity().Put(UseDrugs{std::move(drug), Chance().Whole(maxDoseIndex)});
}

// The upper bound is left out of the draw, hence 101 to make 100 possible.
int PrisonActivity::WholePercent() { return Chance().Whole(101); }
