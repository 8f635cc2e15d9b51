#pragma once

#include "engine/Reflect.h"
#include "game/adventure/core/Diary.h"
#include "game/adventure/core/Flags.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/World.h"
#include "game/model/parameters/Parameter.h"
#include "game/model/parameters/Parameters.h"
#include "game/save/PersonSaveData.h"
#include "game/save/SaveDataManager.h"
#include "game/save/StateHolder.h"

#include <vector>

namespace Adventure {

struct CampSaveData {
    FIELDS(CampSaveData, AvailableZones, Parameters, Upgrades)
    std::vector<IslandZoneType> AvailableZones;
    std::vector<Save::ParameterSaveData> Parameters;
    std::vector<CampUpgrade> Upgrades;
};
struct NpcParameterSaveData {
    FIELDS(NpcParameterSaveData, NpcId, ParametersSaveData)
    std::string NpcId;
    std::vector<Save::ParameterSaveData> ParametersSaveData;
};
struct NpcProfessionSaveData {
    FIELDS(NpcProfessionSaveData, NpcId, npcProfessionType)
    std::string NpcId;
    NpcProfessionType npcProfessionType{};
};

/// A run as it is stored: its flags, and everybody and everything in it. The flags stay its only base, since their
/// fields are named here as its own.
struct RunRecord : Flags {
    FIELDS(RunRecord, CharacterSaveData, CharacterParametersSaveData, NpcSaveData, NpcGraveyard, NpcParametersSaveData,
           NpcProfessionsSaveData, CampSave, ItemsSave, LastExploreEncounterType, LastTripForSuppliesEncounterType,
           LastNightEncounterType, ExploreHikesCount, MysteriousTravelerUsedResults, CaveVisitsCount, PlaneVisitsCount,
           BunkerDoorIsOpened, BunkerIsBlownUp, RescueSignalSent, PlaneRadioFound, LuggageOfYourPlaneFound,
           TrapForBigAnimalsSet, PreyInFishingNetsBroken, SurvivorsBelongingsCollected, CanDiscussEscape, SignalLevel,
           FireBuilt, PassingBy, GiveOrdersUsed, IntroCompleted, TripForSuppliesBoosted, IterationUpgrades,
           AdventureCommunicationsCounter, VisitedZones, DiscussedEscapeWays, QuestLines, ShowedRadioEncounter,
           DiarySave, CampfireActivities, EnduranceBoosts, DayStepOwed)
    Save::CharacterSave CharacterSaveData;
    std::vector<Save::ParameterSaveData> CharacterParametersSaveData;
    std::vector<Save::NpcSave> NpcSaveData;
    std::vector<std::string> NpcGraveyard;
    std::vector<NpcParameterSaveData> NpcParametersSaveData;
    std::vector<NpcProfessionSaveData> NpcProfessionsSaveData;
    CampSaveData CampSave;
    std::vector<ItemType> ItemsSave;
    DiarySaveData DiarySave;

    bool HasCastaway() const { return !CharacterSaveData.Id.empty(); }
};

struct AdventureSaveData : SaveRecord<AdventureSaveData>, RunRecord {
    /// Keeps the medals.
    void ResetSaveData() override;
    /// Refuses a run that could not be played on.
    void FromText(const std::string& text) override;
};

/// The record, as it was last loaded or saved.
AdventureSaveData& StoredRun();
/// Makes the island's files known to the saves, and reads them.
void LoadIslandFiles(SaveDataManager& saves);
/// Fills one of the common records from this world, with the setter that the life's save uses.
void FillRecordBy(const std::string& setterName, ecs::World& world, SaveDataManager& saves);

} // namespace Adventure
