/*
 * Prices animals, draws a dog's starting parameters, builds the two popups that lead to a purchase
 * and reports a newly got animal to the tracker. The functions share no state of their own. The
 * price, expense and parameter functions draw afresh on each call, so a caller that shows a number
 * and uses it later has to keep the first result. The popups carry out nothing themselves: what
 * follows a click lies in the callbacks passed in.
 */
#include "game/pets/AnimalUtils.h"

#include "game/core/Chance.h"
#include "game/core/MathUtils.h"
#include "game/core/text/StringUtils.h"
#include "game/model/animals/DogSettings.h"
#include "game/model/money/BankAccount.h"
#include "game/pets/Dogs.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/DefaultPopup.h"

namespace AnimalUtils {

int GetPriceOfAnimal(int basePrice, int totalYears) {
    constexpr float Worthless = 20;
    // The luck factor applies to the full base price and age is taken off afterwards. With a base
    // of 1000 and 5 years, 15/20 of 700 to 1300 remains, so about 525 to 975, and the cast drops
    // the fraction.
    float young = Chance().Real(0.7f, 1.3f) * static_cast<float>(basePrice);
    return static_cast<int>((Worthless - static_cast<float>(totalYears)) / Worthless * young);
}

int GetAnnualExpensesOfAnimal(int basePrice) {
    // Between 7 and 13 percent of the base price, whatever the age: a base of 1000 costs about 70
    // to 130 a year.
    return static_cast<int>(Chance().Real(0.07f, 0.13f) * static_cast<float>(basePrice));
}

Parameters<ParameterType>::Members GetParametersOfDog(int baseHealth, int baseHappiness, int baseTraining,
                                                      bool isPuppy) {
    // Takes a random share of the base, at least `least`, and for a grown dog a second share of at
    // least half. A health base of 80 with `least` 0.4 gives a puppy 32 to 80 and a grown dog 16
    // to 80.
    auto draw = [isPuppy](int base, float least) {
        float value = Chance().Real(least, 1) * static_cast<float>(base);
        if (!isPuppy) value *= Chance().Real(0.5f, 1);
        return std::make_shared<Parameter>(value, 0, 100);
    };
    Parameters<ParameterType>::Members parameters;
    parameters[ParameterType::Health] = draw(baseHealth, 0.4f);
    parameters[ParameterType::Happiness] = draw(baseHappiness, 0.7f);
    parameters[ParameterType::Training] = draw(baseTraining, 0);
    return parameters;
}

DefaultPopup GetPrepareBuyPopup(const Dog& dog, NavigationElementType shopType, std::function<void()> buyCallback,
                                std::function<void()> cancelCallback) {
    const auto& texts = DogsCommonSettings::Get().Localization;
    DefaultPopup popup;
    popup.HeaderText = dog.Name;
    popup.Icon = Dogs::PictureOf(dog);
    popup.CloseButtonActive = false;
    popup.InfoTextSettings = {{texts.Breed(), texts.GetBreedName(dog.Breed)}, {texts.Size(), texts.GetSize(dog.Size)}};
    popup.InfoPriceSettings = {{texts.Price(), MathUtils::ToMoneyString(dog.Price)},
                               {texts.AnnualExpenses(), MathUtils::ToMoneyString(dog.AnnualExpenses)}};
    // The order of this list is the order in which the bars are added to the popup.
    for (ParameterType type : {ParameterType::Health, ParameterType::Happiness, ParameterType::Training})
        popup.InfoBarSettings.push_back({.Title = CommonText("parameter_" + reflect::NameOf(type)),
                                         .Value = dog.Parameters->Get(type)->NormalizedValue()});
    popup.ActionsSettings = {{.Title = CommonText("cancel"), .Action = std::move(cancelCallback)},
                             {.Title = CommonText("take"), .Action = std::move(buyCallback)}};

    // Sex is lowered because it is put into a running sentence; `UpperFirst` below restores the
    // capital if such a word comes first.
    std::string sex = text::Lower(texts.GetSex(dog.Sex)), maturity = texts.GetMaturity(dog.Maturity());
    // Any other shop type leaves the content text as it was, with no sentence.
    if (shopType == NavigationElementType::Kennel) {
        popup.ContentText =
            text::UpperFirst(StringUtils::Format(texts.Get("preview/kennel"), {dog.Name, sex, text::Lower(maturity)}));
    } else if (shopType == NavigationElementType::Shelter) {
        popup.ContentText =
            text::UpperFirst(StringUtils::Format(texts.Get("preview/shelter"), {dog.Name, dog.AgeInYears(), sex}));
        // The shelter's sentence gives the age in years where the kennel's gives the maturity, so
        // maturity gets a row of its own here.
        popup.InfoTextSettings.push_back({texts.Maturity(), maturity});
    }
    return popup;
}

DefaultPopup GetBuyPopup(const Animal& animal, std::function<void()> buyCallback,
                         std::function<void()> cancelCallback) {
    ecs::Entity character = Vitora::Model::Instance().GetFirst<Components::CharacterComponent>();
    DefaultPopup popup;
    popup.HeaderText = CommonText("purchase");
    popup.ContentText = CommonText("confirm_purchase");
    popup.Icon = animal.Appearance;
    popup.CloseButtonActive = false;
    popup.InfoPriceSettings = {
        {CommonText("your_money"), MathUtils::ToMoneyString(character.At<Components::Wallet>().Money->Value())},
        {CommonText("price"), MathUtils::ToMoneyString(animal.Price)}};
    // Whether the price is too dear is settled while the popup is built; money that comes or goes
    // while it is open does not change the button.
    popup.ActionsSettings = {
        {.Title = CommonText("cancel"), .Action = std::move(cancelCallback)},
        {.Title = popup.HeaderText,
         .Action = std::move(buyCallback),
         .TooDear = !character.At<Components::Wallet>().Money->Affords(static_cast<float>(animal.Price))}};
    return popup;
}

bool IsAbsoluteChampion(const Dog& dog) {
    using enum DogChampionshipCup;
    return dog.HasCup(CityGoldenCup) && dog.HasCup(CountryGoldenCup) && dog.HasCup(WorldGoldenCup);
}

void Track(Tracker& tracker, NavigationElementType navElemType, const Animal* animal) {
    tracker.Track(ActivityVisit{reflect::NameOf(navElemType), 1});
    std::vector<TrackPair> pairs;
    auto note = [&pairs](bool holds, LifeEventType event) {
        if (holds) pairs.push_back({TrackPairKey::LifeEventType, event});
    };
    // For a null pointer or an animal that is not a dog the cast gives null: the visit above still
    // counts, and the list of pairs stays empty.
    if (const auto* dog = dynamic_cast<const Dog*>(animal)) {
        note(true, LifeEventType::DogGot);
        note(DogsCommonSettings::IsMixedBreed(dog->Breed), LifeEventType::MixedBreedDogGot);
        note(dog->AgeInYears() == 0, LifeEventType::FirstPuppy);
        note(IsAbsoluteChampion(*dog), LifeEventType::AbsoluteChampion);
    }
    tracker.TrackMany(pairs);
}

} // namespace AnimalUtils
