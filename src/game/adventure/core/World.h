#pragma once

#include "engine/Reflect.h"
#include "game/adventure/core/Kinds.h"
#include "game/model/parameters/Parameters.h"

#include <algorithm>
#include <optional>
#include <vector>

namespace Adventure {

// ---------------------------------------------------------------- who and what is on the island

/// On the castaway, beside `CharacterComponent` and the `Diary`.
struct CharacterParameters {
    std::shared_ptr<::Parameters<CharacterParameterType>> Parameters;
};

/// On every survivor, beside `NpcComponent`. The dead keep all they had, and get a `DeadNpcComponent`.
struct NpcParameters {
    std::shared_ptr<::Parameters<NpcParameterType>> Parameters;
};
/// On specialists.
struct NpcProfession {
    Adventure::NpcProfessionType NpcProfessionType{};
};
/// On who goes along on the hike or trip that is under way.
struct NpcCompanion {};
/// On who dies when the popup that tells of it is closed. Quitting under it spares nobody.
struct Doomed {};

struct CampUpgrade {
    FIELDS(CampUpgrade, CampUpgradeType, Level)
    Adventure::CampUpgradeType CampUpgradeType{};
    std::int32_t Level = 0;
};
struct CampComponent {
    std::vector<IslandZoneType> AvailableZones;
    std::shared_ptr<::Parameters<CampParameterType>> Parameters;
    std::vector<CampUpgrade> Upgrades;

    bool Knows(IslandZoneType zone) const { return std::ranges::count(AvailableZones, zone) > 0; }
    int LevelOf(CampUpgradeType type) const {
        auto upgrade = std::ranges::find(Upgrades, type, &CampUpgrade::CampUpgradeType);
        return upgrade == Upgrades.end() ? 0 : upgrade->Level;
    }
};

/// One entity for each piece that is held.
struct AdventureItem {
    Adventure::ItemType ItemType{};
    bool NewInstance = false; ///< gained now, not restored
};

// ---------------------------------------------------------------- the run and its days

/// A new run begins in this frame.
struct AdventureBegin {};
/// The run is over and written off; the scene is about to go.
struct RunEnded {};
struct IterationButtonClick {};
/// A new day. Every system sees it in exactly one run; screens hear it on the bus.
struct NextIteration {};
/// On the bus: the day has moved the bars.
struct ParametersUpdated {};
/// On the bus: the energy bar was tapped.
struct EnergyButtonBoostClick {};
struct OpenMoralePopup {};

// ---------------------------------------------------------------- gains and losses, served later in the same frame

struct AdventureGenerateNpcRequest {
    std::optional<Adventure::NpcProfessionType> NpcProfessionType;
};
struct AdventureGenerateItemRequest {
    Adventure::ItemType ItemType{};
};
/// Beside `ToDestroyRequest` on what an encounter takes away, so that its result can list it.
struct DestroyedByBonus {};

// ---------------------------------------------------------------- hikes, trips and nights

struct HikeMission {
    std::string PopupQueueId;
    IslandZoneType ZoneType{};
    bool LuckBonus = false;
};
struct HikeMissionFinished {};
struct TripForSuppliesMission {
    std::string PopupQueueId;
    bool LuckBonus = false;
};
struct NewTripForSuppliesRequest {};
struct ExploreEncounterComponent {
    ExploreEncounterType EncounterType{};
};
struct TripForSuppliesEncounterComponent {
    TripForSuppliesEncounterType EncounterType{};
};
struct NightEncounterComponent {
    NightEncounterType EncounterType{};
    Adventure::Tone Tone{};
    bool IsTone = false; ///< the result of this tone, instead of a roll
};
struct EncounterFinished {};

// ---------------------------------------------------------------- quests

/// Completes the step if it is the open one.
struct QuestStepEnd {
    AdventureQuestTrigger QuestTrigger{};
};
struct QuestStepBack {
    AdventureQuestTrigger QuestTrigger{};
};
struct ShowQuestPopup {};

// ---------------------------------------------------------------- the book and the gems

/// Somebody waits until the book, the offer of gems or a revival is left.
struct PauseInteraction {};
struct OpenItemShopRequest {};
struct OpenGemShopRequest {};
struct ShowGemOfferRequest {
    bool ShowAlert = false; ///< a popup says first that the gems do not suffice
};
struct OpenInventoryPageRequest {
    int Page = 0;
    bool LockOtherPages = false;
};
struct InventoryClose {};
struct ShowReviveNpcRequest {
    std::string Id; ///< of the person
};

} // namespace Adventure
