/*
 * Declares the adventure's events, the properties they can carry and the functions that send them.
 * Properties holds at most one value for each key. SendEvent is for use during a run and adds the
 * run's state to what the caller passes, while SendFromLife sends just the given properties.
 */
#pragma once

#include "engine/Analytics.h"
#include "engine/Reflect.h"
#include "game/adventure/core/Kinds.h"
#include "game/health/HealthComponents.h"

#include <map>

namespace Adventure {

// The spelling of an enumerator is the name that is sent, through reflect::NameOf. Renaming one
// changes the event or property that analytics receives, while reordering them leaves the names as
// they are.
ENUM(AdventureEvents, ADVIslandDayPlus, ADVIslandStarvation, ADVIslandNightEvent, ADVIslandSOSEvent, ADVIslandDeath,
     ADVIslandExploration, ADVIslandSearchForSupplies, ADVIslandRevive, ADVIslandGiveOrders, ADVIslandCampUpgraded,
     ADVIslandCommunication, ADVIslandCampfireFeed, ADVIslandCampfireReassure, ADVIslandCampfireHelp,
     ADVIslandCampfireBeer, ADVIslandCampfireBoozeNight, ADVGemsSpent, ADVGemsGained, ADVIslandShopPurchase, ADVPopup,
     ADVPopupButtonBack, ADVPopupButtonStart, MainScreenADVPopupButton, ADVIslandSceneLoaded,
     ADVIslandExpeditionSmallAirplane, ADVIslandExpeditionInhabitedCave, ADVIslandExpeditionBunker,
     ADVIslandExpeditionHeart, ADVIslandExpeditionDoorInTheRock, ADVIslandExpeditionMountaintop, ADVQuestComplete,
     DeathPopupADVPopupButton, ADVIslandSpecialOffer)
ENUM(AdventureEventsData, Days, Energy, Health, Willpower, Supplies, IslandExplored, NPCCount, NPCSpecialistsCount,
     CampMorale, CampUpgradesYourCorner, CampUpgradesImprovements, CampUpgradesProvisions, SignalSent, WatchfireReady,
     SOSStep, RadioStep, HeartOfIslandStep, ItemsInInventory, StarvationHPLoss, NightEventType, NightEventName,
     NightEventText, SOSEventResult, SOSEventWin, SOSEventName, SOSEventText, DeathType, ExplorationName,
     ExplorationText, Amount, SpecialistsCount, UpgradeType, UpgradeStage, CommunicationType, NPCClass, Cost, ItemName,
     Price, SearchName, SearchText, SearchChoice, SearchResultText, IslandIsAdventureAvailable, AttemptsRemaining,
     RewardedAttemptsRemaining, FirstPageAdventure, ExpeditionText, BunkerDestroyed, HeartResult, ExpeditionOutcome,
     MountaintopResult, QuestType, SpentOn, OfferType)

namespace AdventureAnalytics {

using Properties = std::map<AdventureEventsData, engine::Analytics::Value>;

/// With how the run stands.
void SendEvent(AdventureEvents eventType, Properties parameters = {});
// Returns the given map with the run's state added, keeping what the caller has set. It reads the
// Island() model and the current day, so code on the side of the life should go through
// SendFromLife.
Properties AddBaseProperties(Properties parameters);
/// From the side of the life, where no run is loaded.
void SendFromLife(AdventureEvents eventType, const Properties& parameters = {});

} // namespace AdventureAnalytics

} // namespace Adventure
