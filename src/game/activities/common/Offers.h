#pragma once

#include "game/core/Choice.h"
#include "game/core/Range.h"
#include "game/ui/facade/ThisLife.h"

#include <map>

/// The prices that a life has been told.
struct KnownPrices {
    std::map<std::pair<std::string, WorldDate>, float> Of;
};

/// A price that holds for a year: drawn when it is first asked for, and again on another date. It is not saved.
/// A whole number from a `Range`, any from a `FloatRange`.
template<class Bounds> float YearlyPrice(const std::string& what, const Bounds& bounds) {
    auto [price, isNew] = OfThisLife<KnownPrices>().Of.try_emplace({what, WorldDateModule::CurrentDate()});
    if (isNew) price->second = static_cast<float>(bounds.GetRandom());
    return price->second;
}

/// What can be had this year. It lies in the tracker, so it is saved, goes back in time and ends with the life; each
/// kind needs its `REGISTER_TRACK(YearlyOffer<Kind>)`.
template<class Kind> struct YearlyOffer {
    FIELDS(YearlyOffer, Items)
    std::vector<Kind> Items;

    /// Asks `draw` for the items when this date has none yet.
    template<class Draw> static std::vector<Kind> Get(Draw draw) {
        auto tracks = Life().template GetTracks<YearlyOffer>(WorldDateModule::CurrentDate());
        return tracks.empty() ? Set(draw()) : tracks.back().Data.Items;
    }
    static std::vector<Kind> Set(std::vector<Kind> items) {
        Life().Track(YearlyOffer{items});
        return items;
    }

private:
    static Tracker& Life() { return *Vitora::Model::Instance().GetTracker(); }
};

/// `count` of them, or all there are, in the order of the list.
template<class Kind> std::vector<Kind> DrawSome(const std::vector<Kind>& all, std::size_t count) {
    std::vector<std::size_t> places;
    for (std::size_t place = 0; place < all.size(); ++place) places.push_back(place);
    places = Extensions::GetRandomElements(places, static_cast<int>(std::min(count, all.size())));
    std::ranges::sort(places);
    std::vector<Kind> some;
    for (std::size_t place : places) some.push_back(all[place]);
    return some;
}
