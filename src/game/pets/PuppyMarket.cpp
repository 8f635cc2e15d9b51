/*
 * Lowers the price of a puppy step by step once the sales tracked for the current date use up the
 * buyers who pay in full.
 */
#include "game/pets/PuppyMarket.h"

#include "game/activities/common/Visits.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/NavigationElementType.h"
#include "game/core/SettingsProvider.h"

#include <algorithm>
#include <cmath>

struct PuppyMarketSettings : Settings::Base {
    FIELDS(PuppyMarketSettings, Buyers, Fading, Text)
    std::int32_t Buyers = 8; ///< a year, who pay the whole price
    float Fading = 0.9f;     ///< what each later one pays, against the one before
    LocalizedText Text{"pets/SellPuppy"};
};
REGISTER_SETTINGS(PuppyMarketSettings);

namespace {

const std::string SaleOfPuppy = reflect::NameOf(NavigationElementType::SellPuppy);

int SalesTooMany() {
    // Counts the sale about to be made: with 8 buyers, 7 earlier sales give 0 and 8 give 1.
    return std::max(Visits::Today(SaleOfPuppy) + 1 - SettingsProvider::Get<PuppyMarketSettings>().Buyers, 0);
}

} // namespace

int PuppyMarket::PriceNow(int price) {
    // The cast drops the fraction: a price of 255 with one sale too many is about 229.5 and
    // becomes 229. Ask before NoteSale, which already lowers the next price.
    return static_cast<int>(static_cast<float>(price) *
                            std::pow(SettingsProvider::Get<PuppyMarketSettings>().Fading, SalesTooMany()));
}

std::string PuppyMarket::Notice() {
    if (!SalesTooMany()) return {};
    return "\n\n" + LocalizationProvider::GetRandom(SettingsProvider::Get<PuppyMarketSettings>().Text, "many_sold");
}

void PuppyMarket::NoteSale() { Visits::Track(SaleOfPuppy); }
