/*
 * Decides whether two dogs mate and sees the litter through. `Run` finds both dogs of a request,
 * and `Breed` checks the yearly limit and rolls for failure. On success it starts a visit whose
 * one step, `HaveLitter`, bears the character's puppies and adds a question about the fate of
 * each, with the tracking last. The mating counts live on the dogs themselves and are shared with
 * the yearly system, which resets them.
 */
#include "game/pets/DogReproduction.h"

#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/model/WorldDateModule.h"
#include "game/model/money/BankAccount.h"
#include "game/model/tracker/Tracker.h"
#include "game/pets/AnimalUtils.h"
#include "game/pets/DogGenerator.h"
#include "game/pets/Dogs.h"
#include "game/ui/popups/PopupExtensions.h"

using namespace Components;

REGISTER_SETTINGS(DogsReproductionSystemSettings);

// Adds up percentage points for failure, so a positive entry makes a litter less likely. Only the
// happiness and health of `dog` count, not those of `partner`, so swapping the two can change the
// result. The sum is not clamped.
int ChanceFactors::ChanceOfFailure(const Dog& dog, const Dog& partner) const {
    int sum = BaseChance + (dog.Breed == partner.Breed ? Breeds.SameBreed : Breeds.DiffersBreed);
    if (Dogs::IsMine(partner)) sum += Ownerships.OurDog;
    // Relies on the order of the size enum: Small and Medium are one apart, Small and Large two.
    const int sizes = std::abs(static_cast<int>(dog.Size) - static_cast<int>(partner.Size));
    if (sizes > 0) sum += sizes == 1 ? DogSizes.DiffersOnOneSize : DogSizes.DiffersOnTwoSize;
    // Each row that contains the value adds its change, so overlapping ranges add up.
    for (const auto& row : Happiness)
        if (row.HappinessRange.Contains(Dogs::Bar(dog, ParameterType::Happiness).Value())) sum += row.ChanceChange;
    for (const auto& row : Health)
        if (row.HealthRange.Contains(Dogs::Bar(dog, ParameterType::Health).Value())) sum += row.ChanceChange;
    return sum;
}

namespace {

/// Two dogs, and perhaps a litter. It has no entry of its own: three of a dog's tiles send their pairs here.
class DogsReproductionSystem : public Activity {
    ecs::Filter<ecs::Inc<DogReproductionRequest>> _requests{this};
    ecs::Service<ITracker> _tracker{this};

public:
    DogsReproductionSystem() : Activity(std::set<Type>{}) {}

    void Run() override {
        Activity::Run();
        for (ecs::Entity entity : _requests) {
            // Copied because the entity is destroyed on the next line, before the ids are used.
            const auto request = entity.At<DogReproductionRequest>();
            entity.Destroy();
            auto dog = Dogs::On(Dogs::Find(Home(), request.CharacterDogId));
            auto partner = Dogs::On(Dogs::Find(Home(), request.PartnerDogId));
            // If either dog is gone the request ends here without a word.
            if (dog && partner) Breed(dog, partner, request.NavigationElementType);
        }
    }

private:
    using DogPtr = std::shared_ptr<Dog>;
    static const DogsReproductionSystemSettings& S() { return SettingsProvider::Get<DogsReproductionSystemSettings>(); }
    static std::string Text(std::string_view key) { return LocalizationProvider::GetRandom(S().Text, key); }

    ActivityAbout About(Type) const override { return {.Words = S().Text, .Header = "title"}; }
    // Empty because the steps depend on the pair; `Breed` passes them to `Start` itself.
    Steps Flow(Visit&) override { return {}; }

    void Breed(const DogPtr& dog, const DogPtr& partner, Type way) {
        const ui::Sprite picture = Dogs::PictureOf(*dog);
        // The limit is asked of the character's dog alone, before any roll, and a refusal costs
        // nothing.
        if (dog->ReproductionCount >= S().AvailableReproductions) {
            std::string enough = TextEnriching::EnrichText(Text("too_much/" + reflect::NameOf(dog->Sex)), *dog);
            return PopupExtensions::PopupOk(Home(), Text("title"), enough, picture);
        }
        // A sum of 35 becomes 0.35: a roll of 0.2 fails, a roll of 0.6 goes on to a litter. A
        // failed attempt still counts towards the limit for both dogs.
        if (static_cast<float>(S().Factors.ChanceOfFailure(*dog, *partner)) * 0.01f >= Roll()) {
            dog->AddReproduction(S().ReproductionValue);
            partner->AddReproduction(S().ReproductionValue);
            Dogs::NoteMatings(*dog);
            Dogs::NoteMatings(*partner);
            return PopupExtensions::PopupOk(Home(), "", Text("reproduction_fail/popup"), picture);
        }
        // Only this dog's sex is looked at; the partner is taken to be of the other one.
        const bool isMother = dog->Sex == AnimalSex::Female;
        // Captures the shared pointers by value, which keeps both dogs alive until the visit runs
        // the step.
        auto litter = [=, this](Visit& visit) {
            HaveLitter(visit, isMother ? *dog : *partner, isMother ? *partner : *dog);
        };
        Start(way, {.Steps = Steps{litter}});
    }

    /// My share is mine at once, so a game that is quit only leaves a puppy with me. The life remembers the litter when
    /// all are settled: a medal for a full house counts those who stay.
    void HaveLitter(Visit& visit, Dog& mother, Dog& father) {
        father.AddReproduction(S().ReproductionValue);
        mother.AddReproduction(S().MotherReproductionValue);
        mother.ReproductionFiled = true;
        Dogs::NoteMatings(father);
        Dogs::NoteMatings(mother);
        // The mother's breed alone decides the size of the litter.
        const int born = DogsCommonSettings::Get().GetPreset(mother.Breed).PuppiesAmount.GetRandom();
        // The mother's owner gets all but one, the father's owner that one. Of 4 born, my mother
        // dog brings 3, my father dog 1, and both together 4. A single puppy goes to the father's
        // side, and an empty litter gives nobody any.
        const int mine = (Dogs::IsMine(mother) ? std::max(born - 1, 0) : 0) + (Dogs::IsMine(father) && born > 0);

        Steps fates;
        std::vector<DogPtr> litter;
        // A puppy that could not be given a breed is null and gets no question. The question holds
        // its own copy of the pointer, since the vector may move its elements as it grows.
        for (int i = 0; i < mine; ++i)
            if (const DogPtr& puppy = litter.emplace_back(Bear(visit, mother, father)))
                fates.push_back(Ask([puppy](Visit& asking) { return Fate(asking, puppy); }));
        // Added last, so it runs after the questions. It takes a copy of the litter because the
        // local one is gone by then.
        fates.push_back([this, litter](Visit& settled) {
            for (const DogPtr& puppy : litter) AnimalUtils::Track(*_tracker, settled.Kind, puppy.get());
        });
        visit.Then(fates);

        DogReproductionResultPopup popup;
        popup.DogsReproductionSetting = {Card(mother, "mother/title"), Card(father, "father/title")};
        popup.InfoTextSettings = {{Text("info_title/count"), std::to_string(born)},
                                  {Text("info_title/available"), std::to_string(mine)}};
        popup.ContentText = Text("litter");
        popup.Accent = "leaf";
        visit.Show(std::move(popup));
    }

    static DogsReproductionSettings Card(const Dog& parent, std::string_view role) {
        return {Dogs::PictureOf(parent),
                Dogs::PictureOf(Dogs::BestTrophy(parent)),
                Text(role),
                parent.Name,
                Dogs::Words().GetBreedName(parent.Breed),
                Dogs::IsMine(parent) ? Text("your_dog") : ""};
    }

    /// One base breed of each parent.
    static std::optional<::Breed> BreedOfPuppy(const Dog& mother, const Dog& father) {
        const auto& common = DogsCommonSettings::Get();
        const std::vector pair{Extensions::GetRandomElement(common.GetPreset(mother.Breed).BreedType),
                               Extensions::GetRandomElement(common.GetPreset(father.Breed).BreedType)};
        // Two equal draws give that breed itself. Otherwise a preset must consist of exactly these
        // two, in either order: A and B match a preset of B and A, but not one of A alone or of
        // three. If there is none, no breed comes back.
        if (pair[0] == pair[1]) return pair[0];
        for (const DogPreset& preset : common.GetPresetsList())
            if (std::ranges::is_permutation(preset.BreedType, pair)) return preset.Breed;
        return {};
    }

    // Makes one puppy, puts it into the world and enters it in the character's list, all before
    // the player is asked about it. Returns null if the parents' breeds yield none.
    DogPtr Bear(Visit& visit, const Dog& mother, const Dog& father) {
        DogPtr puppy;
        if (auto breed = BreedOfPuppy(mother, father)) {
            const AnimalSex sex = Extensions::GetRandomElement(reflect::ValuesOf<AnimalSex>());
            puppy = WorldGenerator::GenerateDog(sex, *breed, WorldDateModule::CurrentDate(), {mother.Id, father.Id});
            PostDog(Home(), puppy);
            visit.Me().AnimalsIds.push_back(puppy->Id);
        }
        return puppy;
    }

    static DefaultPopup Fate(Visit& visit, const DogPtr& puppy) {
        // Starts from the puppy's own price, which was already drawn once, and draws again. A base
        // of 1000 may become 1200 at birth and, with a factor of 0.9, an offer of 1080. It is
        // drawn before the buttons are made, so the sum shown is the sum paid.
        const int price = AnimalUtils::GetPriceOfAnimal(puppy->Price, puppy->AgeInYears());
        // Selling undoes the entry made in `Bear` and pays the price; the puppy's entity is not
        // removed by this step.
        auto sell = [puppy, price](Visit& selling) {
            std::erase(selling.Me().AnimalsIds, puppy->Id);
            selling.MyEntity().At<Wallet>().Money->Inc(static_cast<float>(price));
        };
        // Reads the input field set up below, which is why this button requires it.
        auto keep = [puppy](Visit& keeping) { Dogs::Rename(*puppy, keeping.Inputs.at(0)); };
        DefaultPopup popup{.ContentText = TextEnriching::EnrichText(Text("puppy_fate/content"), *puppy),
                           .Icon = puppy->Appearance,
                           .ActionsSettings = {visit.Button("sell", {sell}), visit.Button("keep", {keep})},
                           .CloseButtonActive = false};
        // `back()` means the keep button, so it has to stay last in the list above.
        popup.ActionsSettings.back().InputFieldIsRequired = true;
        popup.ActionsSettings.back().IsGold = true;
        popup.InfoPriceSettings = {{Text("puppy_fate/info_price"), std::to_string(price)}};
        // The field starts with the name drawn at birth, and the callback can propose others for
        // the puppy's sex.
        popup.InputFieldSettings = {
            {Text("puppy_fate/input"), puppy->Name, [sex = puppy->Sex] { Dogs::ProposeName(sex); }}};
        return popup;
    }
};
REGISTER_SYSTEM(DogsReproductionSystem);

} // namespace
