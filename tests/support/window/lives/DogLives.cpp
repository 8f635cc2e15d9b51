/*
 * Shows the screens and popups around dogs, from the list of assets to a farewell. Constructing
 * the owner does nearly all the work: it lives a life, fills the kennel, decorates one dog and
 * then clicks through the given entries, so most samples differ only in that path. Whatever is
 * open when the path ends is what the sample shows.
 */
#include "game/model/WorldDateModule.h"
#include "game/model/money/BankAccount.h"
#include "game/pets/DogGenerator.h"
#include "game/pets/Dogs.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/popups/parts/ActionButtonView.h"
#include "game/ui/popups/parts/DropdownWithTitle.h"
#include "support/window/LifeSamples.h"

using namespace Components;

namespace {

using DogEntry = NavigationElementType;

/// Nineteen, with a champion, an old dog and a puppy.
struct SampleDogOwner {
    SampleLife& Life;
    Vitora::Model& Model = Vitora::Model::Instance();

    SampleDogOwner(SampleLife& life, const std::vector<DogEntry>& way) : Life(life) {
        SettingsProvider::Get<CommonSettings>().DisableStories = true;
        life.NewLife();
        life.Live(19);
        // The money arrives before any screen is opened, so the screens see a rich owner.
        Model.GetFirst<CharacterComponent>().At<Wallet>().Money->Inc(20000);
        Dog& champion = Keep(Breed::Corgi, 4);
        Keep(Breed::Rottweiler, 10);
        Keep(Breed::Doxiepoo, 0);
        champion.Commands = {CommandType::Sit, CommandType::Shake, CommandType::Stay, CommandType::Down};
        Dogs::Bar(champion, ParameterType::Training).Set(84);
        using enum DogChampionshipCup;
        // The sum grows before each award, so the four cups get 973, 1246, 1519 and 1792 points.
        int points = 700;
        for (auto cup : {CityBronzeCup, CityGoldenCup, CountrySilverCup, WorldGoldenCup})
            Dogs::Award(champion, cup, points += 273);
        // The path starts from the assets screen, and an empty one ends there.
        Model.SendPointClickOfType(DogEntry::AssetsScreen);
        life.Pass(1.5);
        for (DogEntry entry : way) {
            Model.SendPointClickOfType(entry);
            life.Pass(2);
        }
    }
    // The age becomes a birth date counted back from today, so 0 gives a dog born today. A dog has
    // to be both in the world and in the character's list of ids. The caller uses the reference
    // after the local pointer is gone, which relies on the world holding on to the dog.
    Dog& Keep(Breed breed, int age) {
        auto dog = WorldGenerator::GenerateDog(AnimalSex::Female, breed,
                                               WorldDateModule::CurrentDate() - WorldDate::FromYears(age));
        PostDog(*Model.World(), dog);
        Model.GetCharacter()->AnimalsIds.push_back(dog->Id);
        return *dog;
    }
    void Agree() {
        PopupViewBase& popup = *PopupViewManager::Instance().CurrentPopup();
        popup.Each<DropdownWithTitle>([](DropdownWithTitle& dropdown) { dropdown.Dropdown.Choose(0); });
        // Each visit overwrites the pointer, so the last button visited is the one pressed. The
        // popup must have at least one.
        ActionButtonView* last = nullptr;
        popup.Each<ActionButtonView>([&](ActionButtonView& button) { last = &button; });
        last->Button.Press();
        Life.Pass(3);
    }
};

} // namespace

LIFE_SAMPLE(DogAssets) { SampleDogOwner(life, {}); }
LIFE_SAMPLE(DogKennel) { SampleDogOwner(life, {DogEntry::Kennel}); }
LIFE_SAMPLE(DogShelter) { SampleDogOwner(life, {DogEntry::Shelter}); }
LIFE_SAMPLE(DogPreview) { SampleDogOwner(life, {DogEntry::Shelter, DogEntry::DogScreen}); }
LIFE_SAMPLE(DogScreen) { SampleDogOwner(life, {DogEntry::DogScreen}); }
LIFE_SAMPLE(DogTrophies) { SampleDogOwner(life, {DogEntry::DogTrophiesScreen}); }
LIFE_SAMPLE(DogLessons) { SampleDogOwner(life, {DogEntry::DogScreen, DogEntry::LearnCommands}); }
LIFE_SAMPLE(DogShowEntry) { SampleDogOwner(life, {DogEntry::DogScreen, DogEntry::DogExposition}); }
LIFE_SAMPLE(DogShowTable) { SampleDogOwner(life, {DogEntry::DogScreen, DogEntry::DogExposition}).Agree(); }
LIFE_SAMPLE(DogFarewell) {
    // The owner is complete before the argument is evaluated, so the dogs are already there to be
    // listed. Index 1 is the second of them.
    SampleDogOwner(life, {}).Model.Send(KillDogComponent{Dogs::Mine().at(1)->Id});
    life.Pass(3);
}
