/*
 * Decides a street race with no popup involved: draws points or a crash for each car, ranks the
 * field and names the result for the player. Run puts the player at the front of the list and the
 * rivals behind, and Judge counts on that order when it compares points. Place gives the ranks and
 * bar lengths without moving anybody in the list.
 */
#include "game/activities/night/Racing.h"

#include "game/activities/common/Tables.h"
#include "game/core/Choice.h"

REGISTER_SETTINGS(StreetRacingSettings);
REGISTER_CONTENT_CHECK(StreetRacingSettings);

void StreetRacingSettings::Check(ContentFaults& faults) const {
    Tables::RequireEach(faults, "RaceResultChangesList", RaceResultChangesList, &RaceResultChanges::RaceResult);
    faults.Require(NpcRacerCount > 0, "NpcRacerCount", "no rival");
    // There must be more names than rivals because the player takes one as well: three rivals need
    // at least four names, or two racers would share one.
    faults.Require(std::ssize(LocalizationProvider::GetAll(Text, "npc_name")) > Tables::Allowed(NpcRacerCount),
                   "NpcRacerCount", "more racers than variants of npc_name");
}

namespace Racing {
namespace {

/// `skill` is only asked of who stays on the road.
Racer Drive(const StreetRacingSettings& rules, const CarAsset& car, const std::function<float()>& skill) {
    // The risk is the wear of the car in percent: a condition of 60 gives 40, while a perfect car
    // still runs the risk of MinAccidentChance.
    if (Tables::Happens(std::min(std::max(100 - car.Condition().Value(), rules.MinAccidentChance), 100.f)))
        return {.Car = &car, .Points = static_cast<double>(Chance().Whole(30, 90)), .Crash = true};
    const double points = double{car.EnginePower} * car.MaxSpeed / std::max(car.Controllability, 1.f) * skill();
    // Points are kept to hundredths, so that two racers can come out exactly equal and Judge can
    // find a draw with ==.
    return {.Car = &car, .Points = std::nearbyint(points * 100) / 100};
}

const CarAsset& CarOfRival(const StreetRacingSettings& rules, const CarAsset& mine, std::vector<const CarAsset*> cars) {
    // A car of class S has no next class to step up to, so its rivals stay in S whatever the roll.
    const bool better = !Tables::Happens(rules.MyCategoryChance) && mine.Type != CarAssetType::S;
    const auto wanted = static_cast<CarAssetType>(static_cast<int>(mine.Type) + better);
    // The list is this call's own copy, so what is erased here is there again for the next rival.
    // Two rivals may therefore drive the same car.
    std::erase_if(
        cars, [&](const CarAsset* car) { return car->Type != wanted || (!better && car->OwnerId == mine.OwnerId); });
    return cars.empty() ? mine : *Extensions::GetRandomElement(cars);
}

void Place(std::vector<Racer>& racers) {
    std::vector<Racer*> ranking;
    for (Racer& racer : racers) ranking.push_back(&racer);
    // Those who crashed sort behind all who finished, then more points go first. Equal racers keep
    // their order, which puts the player ahead of a rival with the same points.
    std::ranges::stable_sort(ranking, {}, [](const Racer* racer) { return std::pair(racer->Crash, -racer->Points); });
    for (std::size_t rank = 0; rank < ranking.size(); ++rank) {
        Racer& racer = *ranking[rank];
        // The leader stands at 100 and the others trail by their gap in points: with 250 for the
        // leader, 230 shows as 80 and fills 0.8 of the bar. A crashed racer shows the points drawn
        // for the crash.
        const double shown = racer.Crash ? racer.Points : 100 - ranking.front()->Points + racer.Points;
        racer.Rank = rank;
        racer.Lead = static_cast<float>(std::clamp(shown * 0.01, 0.0, 1.0));
    }
}

} // namespace

Outcome Run(const StreetRacingSettings& rules, const CarAsset& mine, float skill, float bet,
            const std::vector<const CarAsset*>& cars) {
    std::vector<Racer> racers{Drive(rules, mine, [skill] { return skill; })};
    for (int rival = 0; rival < Tables::Allowed(rules.NpcRacerCount); ++rival) {
        const CarAsset& car = CarOfRival(rules, mine, cars);
        racers.push_back(Drive(rules, car, [&] { return rules.NpcApplyRange.GetRandom(); }));
    }
    return Judge(std::move(racers), bet);
}

// Needs at least one racer, with the player at the front.
Outcome Judge(std::vector<Racer> racers, float bet) {
    Place(racers);
    const Racer me = racers.front();
    const float pot = static_cast<float>(racers.size()) * bet;
    auto rivalsWho = [&](auto are) { return std::count_if(racers.begin() + 1, racers.end(), are); };
    // Asked before any points are compared, since a crashed player has points too and could
    // otherwise win with them.
    if (me.Crash) return {RaceResult::Crash, 0, racers};
    if (!rivalsWho([&](const Racer& rival) { return !rival.Crash && rival.Points >= me.Points; }))
        return {RaceResult::Win, pot, racers};
    if (rivalsWho([&](const Racer& rival) { return rival.Points > me.Points; })) return {RaceResult::Lose, 0, racers};
    const auto level = static_cast<float>(rivalsWho([&](const Racer& rival) { return rival.Points == me.Points; }));
    return {RaceResult::Pat, pot / std::clamp(level, 2.f, 3.f), racers};
}

} // namespace Racing
