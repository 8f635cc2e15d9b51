/*
 * Teaches the test bot to live with dogs and keeps watch on what comes of it. Each year the habit
 * lets KeepDogs fill the house, care for each dog and give away what is too many, with AsADogLover
 * scoring the answers to popups. DogWatch stands beside it: it fails a life whose world breaks a
 * rule about dogs, and gathers figures on litters, cups and ages. The visits can end a life or
 * lose a dog, so both are checked again before the next visit.
 */
#include "game/pets/DogReproduction.h"
#include "game/pets/Dogs.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/PopupViewBase.h"
#include "game/ui/popups/parts/DropdownWithTitle.h"
#include "support/bot/Watch.h"

using namespace Components;

namespace {

using bot::Entry;

/// The bot fills dropdowns in blindly. An owner knows which show a dog is ready for.
void ChooseShow(const PopupViewBase& popup) {
    const auto dog = Vitora::Model::Instance().GetLastDogFromNavChain();
    auto level = [&dog](ParameterType bar) { return Dogs::Bar(*dog, bar).Value(); };
    // Training multiplies the sum of the other two bars, so an untrained dog gets 0 however well
    // it is. Bars of 70 give 980 and the lowest show, 90 give 1620 and the middle one, 100 give
    // 2000 and the highest.
    const float points =
        level(ParameterType::Training) * (level(ParameterType::Health) + level(ParameterType::Happiness)) / 10;
    std::vector<DropdownWithTitle*> dropdowns;
    popup.Each<DropdownWithTitle>([&](DropdownWithTitle& dropdown) { dropdowns.push_back(&dropdown); });
    // The show is the popup's second dropdown, so a popup with fewer than two would throw here.
    // The first is left as it is.
    dropdowns.at(1)->Dropdown.Choose(points > 1650 ? 2 : points > 1200 ? 1 : 0);
}

/// Agrees to everything, keeps the name that a dog has, and sells puppies once the house is full.
float AsADogLover(const bot::Answer& answer) {
    // Scoring the accept button also sets the dropdown, because the show has to be chosen before
    // the button is pressed. Doing it twice gives the same choice.
    if (answer.Says({"pets/DogExposition"}, "accept") && answer.Popup->FindOf<DropdownWithTitle>())
        ChooseShow(*answer.Popup);
    if (answer.Says({"pets/AnimalNameChange"}, "button/change_name")) return 0.3f;
    if (answer.Says({"pets/DogsReproduction"}, "keep")) return 0.1f;
    if (answer.Says({}, "cancel") || answer.Says({"pets/FindPartnerForDog"}, "option_one")) return 0;
    // The special answers above must come first. What is left scores 1, or 0 when its place is
    // negative.
    return answer.Place >= 0;
}

void DoWithDog(bot::Player& player, Entry entry, const std::shared_ptr<Dog>& dog) {
    // Rows that lead to no dog's page stay open to the bot. Among the dogs only this one counts,
    // or the care would go to whichever dog is listed.
    auto rows = [&dog](const NavigationPoint& row) -> float {
        return row.Type != Entry::DogScreen || Dogs::On(NavigationUtils::EntityOf(row)) == dog;
    };
    if (!player.IsOver() && Dogs::IsMine(*dog)) player.Visit(entry, rows, AsADogLover);
}

void CareFor(bot::Player& player, const std::shared_ptr<Dog>& dog) {
    using enum NavigationElementType;
    // Read anew before each visit, so care stops once the bar reaches 90. A bar gets at most two
    // visits an entry, which makes four for training because it has two entries.
    auto needs = [&](ParameterType bar) { return Dogs::Bar(*dog, bar).Value() < 90; };
    for (auto [entry, bar] : {std::pair{PlayWithDog, ParameterType::Happiness},
                              {TakeToVet, ParameterType::Health},
                              {TrainTheDog, ParameterType::Training},
                              {LearnCommands, ParameterType::Training}})
        for (int time = 0; time < 2 && needs(bar); ++time) DoWithDog(player, entry, dog);
    for (auto [entry, share] : {std::pair{DogExposition, 0.6},
                                {RecordTikTokWithDog, 0.3},
                                {MateDogs, 0.15},
                                {FindPartnerForDog, 0.05},
                                {FindRandomPartnerForDog, 0.05},
                                {TravelWithDog, 0.03},
                                {DogTrophiesScreen, 0.03}})
        if (player.Sometimes(share)) DoWithDog(player, entry, dog);
}

void KeepDogs(bot::Player& player) {
    constexpr std::size_t Wanted = 2, TooMany = 4;
    if (player.Me().AgeInYears() < AdultAge) return;
    // The shelter is asked first, and the kennel only if there are still fewer than two dogs.
    for (Entry shop : {Entry::Shelter, Entry::Kennel})
        if (!player.IsOver() && Dogs::Mine().size() < Wanted) player.Visit(shop, {}, AsADogLover);
    for (const auto& dog : Dogs::Mine()) CareFor(player, dog);
    // The number is checked again for each dog, so with two dogs and three puppies the sales stop
    // as soon as two remain.
    for (const auto& dog : Dogs::Mine())
        if (Dogs::Mine().size() > Wanted && dog->AgeInYears() == 0) DoWithDog(player, Entry::SellPuppy, dog);
    // At four or more a dog goes for certain and no chance is drawn. Both halves of the condition
    // imply at least one dog, which back() needs.
    if (Dogs::Mine().size() >= TooMany || (!Dogs::Mine().empty() && player.Sometimes(0.005)))
        DoWithDog(player, Entry::SendDogToShelter, Dogs::Mine().back());
    if (player.Sometimes(0.05)) player.Visit(Entry::DeadAnimalScreen);
}

/// How long dogs live, what they win, and that the world does not fill up with them.
class DogWatch : public bot::Watch {
    bool _hadDog = false, _wonInTown = false, _wonTheWorld = false;

    // Only the two outcomes of a mating are counted, a litter or a failure. Other popups add
    // nothing to the share.
    void OnPopup(const PopupViewBase& popup) override {
        const auto* content = popup.Find<ui::Text>("content");
        if (popup.Shows<DogReproductionResultPopup>())
            Notes().Share("matings_with_a_litter", true);
        else if (content && bot::Answer{*content->Value}.Says({"pets/DogsReproduction"}, "reproduction_fail/popup"))
            Notes().Share("matings_with_a_litter", false);
    }

    void OnYear() override {
        using enum DogChampionshipCup;
        const auto& model = Vitora::Model::Instance();
        const auto living = model.GetEntities<DogComponent, DeadAnimalComponent>();
        // The 40 leaves room for the dogs in the shops and their parents. An owner of two fails at
        // 42 living dogs.
        if (living.size() >= Me().AnimalsIds.size() + 40) Fail("the town is full of dogs that nobody owns");
        if (model.GetFirst<GenerateDogId>() || model.GetFirst<DogReproductionRequest>())
            Fail("a request about a dog has outlasted its year");
        // A stolen dog passes, since its entity is still there and not marked dead. An id without
        // an entity, or with a dead dog, fails.
        for (const std::string& id : Me().AnimalsIds)
            if (ecs::Entity dog = Dogs::Find(*model.World(), id); !dog || dog.Has<DeadAnimalComponent>())
                Fail("I own a dog that is gone");
        for (const auto& dog : Dogs::Mine()) {
            _hadDog = true;
            // Once true these stay true, so a cup still counts after its dog has died or been
            // given away.
            _wonInTown |= dog->HasCup(CityBronzeCup) || dog->HasCup(CitySilverCup) || dog->HasCup(CityGoldenCup);
            _wonTheWorld |= dog->HasCup(WorldGoldenCup);
        }
    }

    void OnDeath() override {
        // Lives without a dog are left out, so the shares below are among owners only.
        if (!_hadDog) return;
        for (ecs::Entity dog : Vitora::Model::Instance().GetEntities<DeadAnimalComponent>())
            Notes().Figure("age_of_a_dog_at_death", Dogs::AgeOf(dog));
        Notes().Share("dog_owners_with_a_town_cup", _wonInTown);
        Notes().Share("dog_owners_with_the_worlds_gold", _wonTheWorld);
    }
};
REGISTER_WATCH(DogWatch);

} // namespace

HABIT("dogs", "keeps two dogs from 18 on, cares for them, shows them and raises litters") {
    // The work that was there before is kept and runs first. Assigning without it would switch off
    // the other yearly habits, and since it may end the life, that is checked before the dogs'
    // turn.
    habit.EachYear = [work = habit.EachYear](bot::Player& player) {
        if (work) work(player);
        if (!player.IsOver()) KeepDogs(player);
    };
}
