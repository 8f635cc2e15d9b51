#pragma once

#include "engine/Reflect.h"

// The numbers of all these stand in saves.

ENUM(AnimalType, Dog)
ENUM(AnimalSex, Female, Male)
ENUM(AnimalSize, Small, Medium, Large)
ENUM(AnimalShopType, None, Shelter, Kennel)
ENUM(Maturity, Puppy, Adult, Old)

ENUM(DogChampionshipCup, CityBronzeCup, CitySilverCup, CityGoldenCup, CountryBronzeCup, CountrySilverCup,
     CountryGoldenCup, WorldBronzeCup, WorldSilverCup, WorldGoldenCup)
ENUM(CommandType, Sit, Shake, Stay, Down, Speak, Come, PlayDead, Heel, Fetch, Attack)

/// Ten base breeds, then one mix for each pair of them. The last three are for settings and requests; no dog is one.
ENUM(Breed, Labrador, Shepherd, Dachshund, Poodle, FrenchBulldog, Beagle, Pomeranian, Rottweiler, Corgi, Chihuahua,
     Sheprador, Dachsador, Labradoodle, FrenchieLabrador, Labbe, Pomador, Labrottie, Corgidor, Labrahuahua,
     DachshundShepherd, Shepadoodle, FrenchieShepherd, BeagleShepherd, GermanPomeranian, Shepweiler, CormanShepherd,
     Shepchi, Doxiepoo, FrenchBullWiener, Doxle, Dameranian, Dachsweiler, Dorgi, Chiweenie, Froodle, Poogle, Pomapoo,
     Rottle, Corgipoo, ChiPoo, Frengle, FrenchPomerdog, FrenchBullweiler, CorgiFrenchie, FrenchBullhuahua, Pomeagle,
     Reagle, Beagi, Cheagle, Pomweiler, Corgiranian, Pomchi, RottieCorgi, Chiweiler, Chigi, None, AnyBaseBreed,
     AnyMixedBreed)

inline bool IsRealBreed(Breed breed) { return breed >= Breed::Labrador && breed < Breed::None; }
