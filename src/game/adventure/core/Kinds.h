#pragma once

#include "engine/Reflect.h"

namespace Adventure {

// The numbers are stored in files, the names are part of text keys.
ENUM(NpcProfessionType, Medic, Engineer, Humorist, Hunter, Military)
ENUM(ItemType, Knife, FishingRod, RadioSet, Backpack = 4, Boots, Bandanna, BigBackpack, Magazine, Multitool,
     AnestheticPills, EnergyBar, AnestheticSyringe, DryRation, TechGuide)
ENUM(IslandZoneType, ExploreIsland, Bunker, Cave, Plane, Mountain, IslandCenter)
ENUM(Tone, VeryNegative, Negative, Neutral, Positive, VeryPositive)
ENUM(QuestType, SosSign, Radio, Island)
ENUM(QuestStatus, Unknown, Opened, Completed)
/// Each names one step; those of a line ascend in the order of its steps.
ENUM(AdventureQuestTrigger, SosSign1, SosSign2, SosSign3, SosSign4, SosSign5, Radio1, Radio2, Radio3, Radio4, Radio5,
     Radio6, Radio7, Radio8, Radio9, Island1, Island2, Island3, Island4, Island5)
ENUM(AdventureType, LostIsland)
ENUM(CampfireActivityType, CampfireFeed, CampfireReassure, CampfireHelpThoseNeed, CampfireTreatBeer,
     CampfireOrganizeBoozeNight)
ENUM(CampUpgradeType, Corner, Improvements, Provisions)
ENUM(EscapeTheIslandType, SosSymbol, Transmitter, HeartOfIsland, Nothing)

ENUM(ExploreEncounterType, Surroundings, FarBeach, PitCoveredLeaves, AbandonedTemple, TopWaterfall, BallWilson,
     SmallIslandInOcean, IslandOnLake, UnderTheMountain = 23423423, TallJungle = 43243243, WideRiver = 34232343,
     SilentMeadow = 24143431, MysteriousTraveler = 61151662, ForeignTerritory = 12312312, FoggyJungle = 32132132,
     AbandonedVillage = 23123123, HikeAlongTheCoast = 98123232, HikeAlongTheStream, HikeToTheJungle,
     HikeTowardsTheMountain, AbandonedShack, GiantBones, TropicalDownpour, AncientShip, Skydiver, Bunker = 13223232,
     Cave = 71717171, SmallBrokenPlane = 17171717, TopOfTheMountain = 32323232, IslandHeart = 51515151)
ENUM(TripForSuppliesEncounterType, AnimalFootprints, StreamWithCleanWater, PalmTreeWithCoconuts, CollectingMussels,
     FishingNearCamp, CrabPots, TrapsForSmallAnimals, TrapsForBigAnimals, SmallBanditCamp,
     TheLuggageCompartmentOfYourPlane, JaguarAndItsPrey, BunchOfMonkeys, BirdHunt, LittleBoar, GiantWhale,
     WildFruitInTheJungle, ClosedWoodenCrate, BigBananaTree, BerryGlade, LakeWithFish)
ENUM(NightEncounterType, BanditsAttack, AnimalsAttack, NightStorm, FireInTheCamp, TheTide, Murder, SpoiledFood,
     SharkAttack, SeagullThieves, BabysCry, Nightmares, HeavyRain, ShipOnTheHorizon, Poisoning,
     TheSoundOfAnAirplaneBoing, RoarOfAWildAnimal, ShootingInTheJungle, AntColony, TheManInTheHood, FightInTheCamp,
     StarrySky, TheSoundOfWaves, Birdsong, DreamingAboutHome, DreamingAboutFamily, WarmNight, LunarEclipse,
     DreamsAboutSalvation, BeautifulClouds, NightSwim, CalmNight, NightFishing, CampfireSongs, PreyInFishingNets,
     Hunters, Birthday, StrongWindAndCoconuts, HordsOfCrabs, ShipWithSupplies, SurvivorsFromTheOtherPart, LowTide,
     SurvivorsBelongingsWashedAshore, WoundedBoarDiedNearCamp, TrapsForBigAnimals, RadioBandits, RadioHurricane,
     RadioSharpTide, RadioFlashInsSky)

} // namespace Adventure
