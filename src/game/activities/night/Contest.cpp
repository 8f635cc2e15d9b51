/*
 * Plays out a drinking contest between two people and checks the tables it draws on. Each call of
 * Drink adds a glass to both tallies, then names a result or returns none, which lets another
 * round follow. Drinks gives the table without water, and Check uses it to count what is left to
 * offer.
 */
#include "game/activities/night/Contest.h"

#include "game/activities/common/Tables.h"

REGISTER_SETTINGS(BeerManiaSettings);
REGISTER_CONTENT_CHECK(BeerManiaSettings);

std::vector<BeerManiaSettings::AlcoholEffect> BeerManiaSettings::Drinks() const {
    auto drinks = AlcoholEffects;
    std::erase_if(drinks, [](const AlcoholEffect& drink) { return drink.AlcoholType == AlcoholType::Water; });
    return drinks;
}

void BeerManiaSettings::Check(ContentFaults& faults) const {
    Tables::RequireEach(faults, "Results", Results, &ResultVariant::BeerManiaResult);
    faults.RequireDistinct("AlcoholEffects", AlcoholEffects, &AlcoholEffect::AlcoholType);
    faults.Require(Drinks().size() < AlcoholEffects.size(), "AlcoholEffects", "no row for Water");
    faults.Require(std::ssize(Drinks()) >= DrinksOnOffer, "AlcoholEffects", "fewer than three drinks");
    faults.Require(0 < MinPoints && MinPoints <= MaxPoints, "MinPoints", "no number of rounds to choose");
    faults.Require(std::ssize(LocalizationProvider::GetAll(Text, "place_name")) > MaxPoints, "MaxPoints",
                   "needs more variants of place_name than rounds");
}

// Health 50, physical 50 and stress 50 give 1 - 0.002 * 150 = 0.7, and the random part puts the
// result between 0.7 and 1.1.
float DrinkingContest::GetAlcoholResistance(float health, float physical, float stress) {
    return 1 - 0.002f * (health + physical + 100 - stress) + Chance().Real(0, 0.4f);
}

std::optional<BeerManiaResult> DrinkingContest::Drink(const Glass& mine, const Glass& theirs) {
    ++Round;
    const float me = Me.Intoxication += mine.IntoxicationRange.GetRandom() * Me.Coefficient;
    const float rival = Rival.Intoxication += theirs.IntoxicationRange.GetRandom() * Rival.Coefficient;
    if (me >= 100 && rival <= 100) return BeerManiaResult::Lose;
    if (me <= 100 && rival >= 100) return BeerManiaResult::Win;
    // Both are above 100 here: a tally of exactly 100 was settled above as a loss or a win.
    if (me >= 100) return BeerManiaResult::Draw;
    // With Rounds at 3, the third glass raises Round from 3 to 4 and ends the contest before water
    // in that glass can be noticed.
    if (Round > Rounds) return BeerManiaResult::Successful;
    if (mine.AlcoholType == BeerManiaSettings::AlcoholType::Water && Tables::Happens(mine.LoseChance))
        return BeerManiaResult::Burned;
    return std::nullopt;
}
