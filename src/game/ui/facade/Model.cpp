/*
 * Gives the interface its view of the game world: it finds people, dogs, belongings and navigation
 * points, and passes on the player's wishes as messages. Most lookups scan the entities of one
 * component anew, so nothing found is kept here between calls. The passing of a year goes through
 * one gate, NextIteration, which asks the registered blockers first. Navigation questions share
 * ActiveBlocksOf, which also copes with there being no world.
 */
#include "game/ui/facade/Model.h"

#include "game/core/AnalyticsManager.h"
#include "game/model/InteractivityUsage.h"
#include "game/model/MetaComponents.h"
#include "game/model/WorldDateModule.h"
#include "game/model/animals/DogComponents.h"
#include "game/model/assets/Belongings.h"
#include "game/model/money/BankAccount.h"
#include "game/model/money/WealthSettings.h"
#include "game/model/occupation/underworld/Prison.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/screens/ScreenManager.h"

using namespace Components;

namespace Vitora {

namespace {
struct Holder {
    std::shared_ptr<Model> Object = std::make_shared<Model>();
};

// Without a world this gives a default set of blocks, so the navigation methods below need no
// check of their own.
NavigationUtils::ActiveBlocks ActiveBlocksOf(const Model& model) {
    ecs::World* world = model.World();
    return world ? NavigationUtils::ActiveBlocks(*world) : NavigationUtils::ActiveBlocks();
}
} // namespace

const std::shared_ptr<Model>& Model::Shared() { return engine::Single<Holder>().Object; }

// The list is made at the first call, so other files can register blockers during static
// initialisation, whatever order they run in.
std::vector<Model::YearBlocker>& Model::YearBlockers() {
    static std::vector<YearBlocker> blockers; // filled before the program starts, then only read
    return blockers;
}

bool Model::TryGetCharacterEntity(const std::string& id, ecs::Entity& characterEntity) const {
    // Cleared first, so a failed search leaves an empty entity and not the caller's old one.
    characterEntity = {};
    for (ecs::Entity entity : GetCharacterEntities())
        if (entity.At<CharacterComponent>().Character->Id == id) {
            characterEntity = entity;
            return true;
        }
    return false;
}

// Takes the first character entity as the player's; callers must expect null when there is none.
std::shared_ptr<Character> Model::GetCharacter() const {
    ecs::Entity entity = GetFirst<CharacterComponent>();
    return entity ? entity.At<CharacterComponent>().Character : nullptr;
}

// The result follows the order of the ids. A repeated id gives its entity twice and an unknown one
// is passed over: for {b, a, b} come b, a, b.
std::vector<ecs::Entity> Model::GetNpcEntities(const std::vector<std::string>& ids) const {
    std::vector<ecs::Entity> all = GetNpcEntities(), found;
    for (const std::string& id : ids)
        for (ecs::Entity entity : all)
            if (entity.At<NpcComponent>().Npc->Id == id) found.push_back(entity);
    return found;
}

std::vector<ecs::Entity> Model::GetAssetsEntities() const { return GetEntities<AssetItemComponent>(); }

std::vector<ecs::Entity> Model::GetCharacterRealEstateAssetsEntities() const {
    std::vector<ecs::Entity> homes;
    // Having a character implies a world, which is why World() is dereferenced without a check
    // here.
    if (auto character = GetCharacter())
        for (const auto& home : Belongings::Of(*World(), character->Id, AssetItemType::RealEstate))
            homes.push_back(Belongings::EntityOf(*World(), home->Id));
    return homes;
}

std::shared_ptr<AssetItem> Model::GetLastAssetInChain() const {
    return Belongings::On(
        NavigationUtils::GetLastEntityInChain<AssetItemComponent>(ActiveBlocksOf(*this), NavigationBlockType::Main));
}

std::vector<ecs::Entity> Model::GetDogsEntities() const { return GetEntities<DogComponent>(); }

// Filters the world's dogs, so the result keeps their order and not that of the ids, and a
// repeated id adds nothing: for {b, a, b} each dog comes once. The overload for NPCs behaves
// differently.
std::vector<ecs::Entity> Model::GetDogsEntities(const std::vector<std::string>& ids) const {
    std::vector<ecs::Entity> dogs = GetDogsEntities();
    std::erase_if(dogs, [&](ecs::Entity dog) { return !std::ranges::count(ids, dog.At<DogComponent>().Dog->Id); });
    return dogs;
}

std::vector<ecs::Entity> Model::GetCharacterAnimalsEntities() const {
    auto character = GetCharacter();
    // Saves scanning the animals when the character owns none.
    if (!character || character->AnimalsIds.empty()) return {};
    std::vector<ecs::Entity> animals = GetEntities<AnimalComponent>();
    std::erase_if(animals, [&](ecs::Entity animal) {
        return !std::ranges::count(character->AnimalsIds, animal.At<AnimalComponent>().Animal->Id);
    });
    return animals;
}

std::vector<ecs::Entity> Model::GetCharacterDogsEntities() const {
    auto character = GetCharacter();
    return character ? GetDogsEntities(character->AnimalsIds) : std::vector<ecs::Entity>();
}

// An empty condition accepts the first dog. No match gives an empty entity, so test the result
// before using it.
ecs::Entity Model::GetFirstOrDefaultCharacterDogEntity(const std::function<bool(ecs::Entity)>& condition) const {
    for (ecs::Entity dog : GetCharacterDogsEntities())
        if (!condition || condition(dog)) return dog;
    return {};
}

ParticipantEntities Model::GetParticipantEntities(const std::vector<Save::Participants>& participants) const {
    ParticipantEntities found;
    // Each type other than Dogs is looked up among the NPCs. If a type is listed twice, the later
    // entry replaces the earlier one.
    for (const auto& [type, ids] : participants)
        found[type] = type == ParticipantsType::Dogs ? GetDogsEntities(ids) : GetNpcEntities(ids);
    return found;
}

// Although const, it may write to the world: the first question about an id creates its record.
// The reference leads into the object held by the life state, so changes made through it are kept
// there. Without a life state it throws, since there is nowhere to keep the record.
Save::UsageTracking& Model::GetInteractivityUsageTracking(const std::string& id) const {
    ecs::Entity life = GetFirst<LifeStateComponent>();
    if (!life) throw std::logic_error("Auto activity life state filter is empty");
    // The index operator inserts an empty pointer for a new id, and the next line fills it.
    auto& usage = life.At<LifeStateComponent>().InteractivityUsageTracking[id];
    if (!usage) usage = std::make_shared<Save::UsageTracking>(Save::UsageTracking{.ConfigurationId = id});
    return *usage;
}

// Money and the worth of belongings are added before the settings turn the sum into a wealth
// value, which is then divided by the maximum: a value of 30 out of 120 gives 0.25. A null person,
// or one without a wallet, gets 0.
float Model::GetWealth(const Person* person) const {
    const auto& settings = SettingsProvider::Get<WealthSettings>();
    float wealth = 0;
    if (person)
        for (ecs::Entity entity : GetEntities<Wallet>())
            if (const auto* owner = entity.TryGet<PersonComponent>(); owner && owner->Person->Id == person->Id)
                wealth =
                    settings.Wealth(entity.At<Wallet>().Money->Value() + Belongings::WorthOf(*World(), person->Id));
    return wealth / static_cast<float>(settings.MaxValue());
}

std::vector<ecs::Entity> Model::GetDailyRewardEntities() const { return GetEntities<DailyRewardComponent>(); }

std::vector<ecs::Entity> Model::GetEventEntities() const { return GetEntities<WeeklyEventComponent>(); }

bool Model::IsJobRequirementsDisabled() const { return GetFirst<DisableJobRequirementsForOneLife>().Alive(); }

std::shared_ptr<NavigationPoint> Model::GetCurrentNavPoint() const {
    return NavigationUtils::GetCurrentPoint(ActiveBlocksOf(*this));
}
std::shared_ptr<NavigationBlock> Model::GetCurrentNavBlock() const {
    return NavigationUtils::GetCurrentBlock(ActiveBlocksOf(*this));
}
NavigationPoints Model::GetNavPointsToDisplay() const {
    return NavigationUtils::GetPointsToDisplay(ActiveBlocksOf(*this));
}
// Looks at the children of a point type, not at the current point.
NavigationPoints Model::GetChildNavPointsOf(NavigationElementType type) const {
    return NavigationUtils::GetChildPointsOf(ActiveBlocksOf(*this), type);
}

// Follows the main chain only and gives null when no NPC is on it.
std::shared_ptr<Npc> Model::GetLastNpcFromNavChain() const {
    ecs::Entity entity =
        NavigationUtils::GetLastEntityInChain<NpcComponent>(ActiveBlocksOf(*this), NavigationBlockType::Main);
    return entity ? entity.At<NpcComponent>().Npc : nullptr;
}

std::shared_ptr<Dog> Model::GetLastDogFromNavChain() const {
    ecs::Entity entity =
        NavigationUtils::GetLastEntityInChain<DogComponent>(ActiveBlocksOf(*this), NavigationBlockType::Main);
    return entity ? entity.At<DogComponent>().Dog : nullptr;
}

std::vector<std::string> Model::BlocksOfNextIteration() const {
    std::vector<std::string> blocks;
    if (ecs::World* world = World())
        for (const YearBlocker& blocker : YearBlockers())
            if (world->CountOf(blocker.Type)) blocks.push_back(blocker.Name);
    return blocks;
}

void Model::NextIteration() const {
    // The world is checked on its own because the list of blocks is empty without one too, and
    // would look like a free way.
    if (!World() || !BlocksOfNextIteration().empty()) return;
    // The event is chosen before the year is sent, while the occupation is still that of the year
    // now ending. Without an occupation the cast gives null and the ordinary event is used.
    // Without a character nothing is reported, but the year still passes.
    if (auto character = GetCharacter())
        AnalyticsManager::Instance().SendCustomEvent(std::dynamic_pointer_cast<Prison>(character->CurrentOccupation)
                                                         ? GameEvents::PrisonAgePlus
                                                         : GameEvents::AgePlus);
    Send(NextWorldDateIteration{});
}

void Model::SendPointClickOfType(NavigationElementType type) const {
    // Only the first block that has such a point is used, and only its first point, so one call
    // sends one click at most. If no active block has the type, nothing happens.
    for (ecs::Entity entity : ActiveBlocksOf(*this)) {
        NavigationPoints points = entity.At<BlockComponent>().Block->GetPointsOfType(type);
        if (points.empty()) continue;
        EventSystem::Send(Messages::NavigationPointClick{points.front()});
        return;
    }
}

void Model::SwipeBack() const {
    // An open popup holds the navigation where it is, and without active blocks there is nothing
    // to go back from.
    if (PopupViewManager::Instance().HasOpened() || ActiveBlocksOf(*this).Empty()) return;
    Send(NavigationBack{});
}

// The component serves as a mark: it is enough that one entity carries it.
bool Model::HasHideCurrentPopupComponent() const { return GetFirst<HideCurrentPopup>().Alive(); }
bool Model::AllClearOnMainScreen() const {
    // Both must be clear: the dark back behind popups and the blocker of the screens.
    return !PopupViewManager::Instance().DarkBackOpened() && !ScreenManager::Instance().IsBlockerActive();
}

void Model::TrackNewCharacterCreation() const { GetPermanentTracker()->Track(NewCharacterCreated{}); }

} // namespace Vitora
