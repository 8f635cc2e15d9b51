// How my things, the shops, a dealer's stock and a thing's own screen are parted into sections.

#include "game/economy/assets/AssetsText.h"
#include "game/model/assets/Belongings.h"
#include "game/model/person/Character.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/screens/ListSections.h"

#include <algorithm>

namespace {

using ListSections::Entries;
using ListSections::SectionQuestion;

// Stands in as the price of a row that holds no thing, so that it sorts as dearer than things
// priced below it.
constexpr float BehindAllPrices = 2147483648.f;

float PriceOfRow(const NavigationPoint& point) {
    auto asset = Belongings::On(NavigationUtils::EntityOf(point));
    return asset ? asset->EstimatedValue : BehindAllPrices;
}

Entries MyThings(const SectionQuestion& ask) {
    using enum NavigationElementType;
    constexpr NavigationElementType Order[] = {FinancesProfile,   Kennel,    Shelter,  Shopping,
                                               DogTrophiesScreen, DogScreen, AssetItem};
    // The position in Order is the rank: FinancesProfile is 0, Shopping 3, AssetItem 6. A type
    // that is not listed gets 7, because find then returns the end.
    const int rank = static_cast<int>(std::ranges::find(Order, ask.Point.Type) - Order);
    const bool isAnimal = ask.Point.Type == DogTrophiesScreen || ask.Point.Type == DogScreen;
    std::string title;
    if (auto asset = Belongings::On(NavigationUtils::EntityOf(ask.Point))) title = AssetsText::AssetType(*asset);
    // Comes after the thing's own title so that it wins for animal rows. A character without
    // animals gets no such heading.
    if (isAnimal && ask.Character && !ask.Character->AnimalsIds.empty()) title = ListSections::Titled("animals").Title;
    // An untitled row has no section to be ranked, so its rank serves as its place: Kennel goes in
    // at 1. A titled row carries both rank and price.
    if (title.empty()) return {{.Place = static_cast<float>(rank)}};
    return {{title, title, rank, PriceOfRow(ask.Point)}};
}

Entries Shops(const SectionQuestion& ask) {
    std::string title = AssetsText::AssetDealer(ask.Point.Type);
    // Only ComingSoonDealer is placed at 1, which parts it from the other shops at 0.
    return {{title, title, 0, ask.Point.Type == NavigationElementType::ComingSoonDealer ? 1.f : 0.f}};
}

Entries CheapestFirst(const SectionQuestion& ask) { return {{.Place = PriceOfRow(ask.Point)}}; }

Entries OneThing(const SectionQuestion& ask) {
    // The thing's profile row is kept apart from its other rows, which share one title.
    std::string title = ask.Point.Type == NavigationElementType::AssetItemProfile ? "" : AssetsText::Get("activities");
    return {{title, title}};
}

GROUPS_ENTRIES(AssetsScreen, {.SectionOf = MyThings, .KeepsUntitled = true});
GROUPS_ENTRIES(Shopping, {.SectionOf = Shops, .KeepsUntitled = true});
GROUPS_ENTRIES(AssetItem, {.SectionOf = OneThing, .KeepsUntitled = true, .ByTitle = true});
// From here on the dealers share one rule: rows without titles, placed by price alone.
GROUPS_ENTRIES(CarDealer, {.SectionOf = CheapestFirst, .KeepsUntitled = true});
GROUPS_ENTRIES(MotorcycleDealer, {.SectionOf = CheapestFirst, .KeepsUntitled = true});
GROUPS_ENTRIES(RealEstateBroker, {.SectionOf = CheapestFirst, .KeepsUntitled = true});
GROUPS_ENTRIES(Jeweler, {.SectionOf = CheapestFirst, .KeepsUntitled = true});
GROUPS_ENTRIES(ComingSoonDealer, {.SectionOf = CheapestFirst, .KeepsUntitled = true});

} // namespace
