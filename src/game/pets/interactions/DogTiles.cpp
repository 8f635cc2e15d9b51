// The twelve tiles of a dog's screen. A tap only asks; the `DogInteraction` of the same name answers.

#include "game/pets/interactions/DogInteraction.h"
#include "game/pets/interactions/RecordTikTokWithDog.h"
#include "game/social/communication/CommunicationEvents.h"
#include "game/ui/facade/Model.h"

using namespace Components;

namespace {

struct DogTile {
    DogCommunicationType Type;
    /// The key of what a locked tile says; none for an open one.
    const char* (*Locked)(const Dog&) = nullptr;
    bool (*Displayed)(const Dog&) = nullptr;
};

// One class serves the whole table, so the tiles differ only in their DogTile. It keeps no dog of
// its own: the methods that need one ask Shown afresh, and have to cope with there being none.
class DogCommunicationNavigationBase : public ecs::System, public INavigationElement {
    using Type = NavigationElementType;
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};
    const DogTile _tile;
    // Reads _tile, and members are initialised in the order of their declaration, so _tile has to
    // stay above it.
    const Type _element = DogInteraction::ElementOf(_tile.Type);

    static std::shared_ptr<Dog> Shown() { return Vitora::Model::Instance().GetLastDogFromNavChain(); }
    // Null means open, and it is also the answer when there is no dog. IsEnable is therefore no
    // proof of a dog, and OnClick tests for both.
    const char* WhyLocked() const {
        auto dog = Shown();
        return dog && _tile.Locked ? _tile.Locked(*dog) : nullptr;
    }

public:
    explicit DogCommunicationNavigationBase(DogTile tile) : _tile(tile) {}

    void Init() override { NavigationUtils::RegisterElement(_blocks, NavigationBlockType::Main, this); }
    void Destroy() override { NavigationUtils::RemoveElement(_blocks, NavigationBlockType::Main, this); }

    std::set<Type> Types() override { return {_element}; }
    bool IgnoreChildrenDisplayCheck(Type) override { return true; }
    bool IsEnable(Type) override { return !WhyLocked(); }
    bool CanDisplay(Type) override {
        auto dog = Shown();
        return dog && (!_tile.Displayed || _tile.Displayed(*dog));
    }
    bool OnClick(Type type) override {
        if (auto dog = Shown(); dog && IsEnable(type))
            Home().Post(DogCommunication{dog->Id, GetButtonData(type)->Icon, _tile.Type}).Put(New{});
        return false;
    }

    std::optional<NavigationButtonData> GetButtonData(Type type) override {
        auto data = NavigationUtils::GetElementButtonData(_blocks, NavigationBlockType::Main, type, this);
        if (auto dog = Shown()) {
            data.Title = TextEnriching::EnrichText(data.Title, *dog);
            data.Description = TextEnriching::EnrichText(data.Description, *dog);
        }
        // Comes last, so that the reason replaces the usual description.
        if (const char* reason = WhyLocked()) data.Description = Dogs::Words().Get(reason);
        return data;
    }
    std::optional<NavigationScreenData> GetScreenData(Type) override {
        auto dog = Shown();
        return NavigationScreenData{.Title = dog ? dog->Name : ""};
    }
};

// Locks from the limit on: with a limit of 3, counts of 0 to 2 leave the tile open and 3 closes
// it.
const char* UsedUp(DogCommunicationType type, const Dog& dog, int limit) {
    return DogInteraction::TimesToday(type, dog) < limit ? nullptr : "locked/next_year";
}
const char* NoMoreLessons(const Dog& dog) {
    return UsedUp(DogCommunicationType::LearnCommands, dog,
                  SettingsProvider::Get<LearnCommandsSettings>().CountPerIteration);
}
const char* NoMoreVideos(const Dog& dog) {
    return UsedUp(DogCommunicationType::RecordTikTokWithDog, dog,
                  SettingsProvider::Get<RecordTikTokWithDogSettings>().CountPerIteration);
}
const char* WrongAge(const Dog& dog) {
    if (Dogs::IsOfBreedingAge(dog)) return nullptr;
    // A dog that failed the test above and has reached BreedingAge can only be past it.
    return dog.AgeInYears() < Dogs::BreedingAge ? "locked/too_young" : "locked/too_old";
}
const char* NoMate(const Dog& dog) {
    // Age goes first, so a dog of the wrong age is told of that even when it has no mate either.
    if (const char* reason = WrongAge(dog)) return reason;
    return Dogs::MatesOf(dog).empty() ? "locked/no_mate" : nullptr;
}
bool IsPuppyWithParents(const Dog& dog) {
    return !dog.MotherId.empty() && !dog.FatherId.empty() && dog.AgeInYears() < 1;
}

// Table and row are template arguments, so the lambda captures nothing. The system is registered
// under the name of its enum value.
template<const auto& Tiles, std::size_t Row> void RegisterDogTile() {
    ecs::Catalog::Instance().AddSystem(reflect::NameOf(Tiles[Row].Type).c_str(), []() -> std::shared_ptr<ecs::System> {
        return std::make_shared<DogCommunicationNavigationBase>(Tiles[Row]);
    });
}

// The initialiser does the work: the tiles are registered during static initialisation, and the
// value itself is not read.
[[maybe_unused]] const bool dogTilesAreKnown = [] {
    using enum DogCommunicationType;
    // Static, because a reference used as a template argument needs an object of static storage.
    // In a row the second place is the lock and the third the test for display: SellPuppy is never
    // locked, but shows only for a puppy with both parents.
    static const DogTile tiles[] = {{TakeToVet},
                                    {SendDogToShelter},
                                    {RecordTikTokWithDog, NoMoreVideos},
                                    {TrainTheDog},
                                    {PlayWithDog},
                                    {MateDogs, NoMate},
                                    {TravelWithDog},
                                    {LearnCommands, NoMoreLessons},
                                    {DogExposition},
                                    {FindPartnerForDog, WrongAge},
                                    {FindRandomPartnerForDog, WrongAge},
                                    {SellPuppy, nullptr, IsPuppyWithParents}};
    // Twelve rows give the indices 0 to 11, and the fold registers them in that order.
    []<std::size_t... Row>(std::index_sequence<Row...>) { (RegisterDogTile<tiles, Row>(), ...); }
    (std::make_index_sequence<std::size(tiles)>());
    return true;
}();

} // namespace
