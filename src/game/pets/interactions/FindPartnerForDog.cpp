// Two ways to a partner who is not mine: a breeder's list, which costs, and the park.

#include "game/core/Choice.h"
#include "game/core/ContentCheck.h"
#include "game/pets/interactions/DogInteraction.h"
#include "game/ui/popups/DefaultPopupView.h"

using namespace Components;

struct FindPartnerForDogSettings : Settings::Base {
    FIELDS(FindPartnerForDogSettings, FindLovePrice, DogPointsTrophy, AvailableReproductions, Text)
    std::int32_t FindLovePrice = 250;
    std::int32_t DogPointsTrophy = 1200; ///< on the cup that a partner brings
    std::int32_t AvailableReproductions = 3;
    LocalizedText Text{"pets/FindPartnerForDog"};

    // Wishes casts the key of the chosen size to AnimalSize, so the menu needs one text for each
    // value.
    void Check(ContentFaults& faults) const {
        RequireOneTextEach(faults, "AnimalSize", reflect::ValuesOf<AnimalSize>().size(), Text, "dog/size");
    }
};
REGISTER_SETTINGS(FindPartnerForDogSettings);
REGISTER_CONTENT_CHECK(FindPartnerForDogSettings);

struct FindRandomPartnerForDogSettings : Settings::Base {
    FIELDS(FindRandomPartnerForDogSettings, AvailableReproductions, Text)
    std::int32_t AvailableReproductions = 3;
    LocalizedText Text{"pets/FindRandomPartnerForDog"};
};
REGISTER_SETTINGS(FindRandomPartnerForDogSettings);

namespace {

/// What both searches share: a dog is made for mine, introduces itself, and may be accepted.
class PartnerOffer : public DogInteraction {
protected:
    using DogInteraction::DogInteraction;

    // Lets the visit go on by returning no further steps, or refuses with words chosen by the
    // dog's sex. With 3 allowed, counts of 0, 1 and 2 pass and 3 is refused.
    static Step RestsAfter(int reproductions) {
        return [reproductions](Visit& visit) {
            if (DogOf(visit).ReproductionCount < reproductions) return Steps{};
            auto enough = [](Visit& resting) {
                return Told(resting, "too_much/" + reflect::NameOf(DogOf(resting).Sex));
            };
            return Steps{Refuse({enough, {}, HapticPattern::Selection})};
        };
    }

    static Steps Offer(Visit& visit, Breed breed, std::optional<DogChampionshipCup> cup = {}, int points = 0) {
        constexpr int Youngest = 3, RunsToWait = 2;
        // The upper age is the year before this breed starts ageing, but not under Youngest, which
        // would turn the range upside down. An AgeOfAging of 9 gives 3 to 8; one of 3 would give 2
        // and is raised to 3.
        const int oldest = std::max(Youngest, DogsCommonSettings::Get().GetPreset(breed).AgeOfAging - 1);
        visit.World.Post(GenerateDog{.Breed = breed,
                                     .Sex = DogOf(visit).Sex == AnimalSex::Male ? AnimalSex::Female : AnimalSex::Male,
                                     .Years = Range(Youngest, oldest).GetRandom()});
        // Destroys the entity of the answer once it has arrived; Introduction works from the kept
        // GenerateDogId instead.
        auto take = [](Visit&, ecs::Entity answer) { return answer.Destroy(), true; };
        // The wait must come before the question, which cannot present a dog until its id is
        // known.
        return {Await<GenerateDogId>(take, RunsToWait),
                Ask([cup, points](Visit& asking) { return Introduction(asking, cup, points); })};
    }

private:
    static DefaultPopup Introduction(Visit& visit, std::optional<DogChampionshipCup> cup, int points) {
        const auto partner = Dogs::On(Dogs::Find(visit.World, visit.Kept<GenerateDogId>().DogId));
        // Copies partner, cup and points, because the button is pressed after this method has
        // returned. The cup is awarded only on acceptance, and before the reproduction request is
        // posted.
        auto accept = [=](Visit& accepting) {
            if (cup) Dogs::Award(*partner, *cup, points);
            accepting.World.Post(DogReproductionRequest{DogOf(accepting).Id, partner->Id, accepting.Kind});
        };
        DefaultPopup popup{.Icon = Dogs::PictureOf(*partner),
                           .ActionsSettings = {visit.Button("option_one"), visit.Button("option_two", {accept})}};
        // Means the accepting button, so option_two has to stay last in its list. The trophy line
        // below is found by back in the same way.
        popup.ActionsSettings.back().IsGold = true;
        popup.InfoTextSettings = {{visit.Text("info_text/name"), partner->Name},
                                  {visit.Text("info_text/age"), std::to_string(partner->AgeInYears())},
                                  {visit.Text("info_text/sex"), text::UpperFirst(Dogs::Words().GetSex(partner->Sex))},
                                  {visit.Text("info_text/breed"), Dogs::Words().GetBreedName(partner->Breed)},
                                  {visit.Text("info_text/trophy"), cup ? Dogs::Cups().Localization.GetTrophyName(*cup)
                                                                       : visit.Text("info_text/without_trophy")}};
        if (cup) popup.InfoTextSettings.back().LeftValueIcon = Dogs::Cups().GetPreset(*cup).Appearance;
        return popup;
    }
};

class DogCommunicationFindRandomPartnerForDog : public PartnerOffer {
public:
    DogCommunicationFindRandomPartnerForDog() : PartnerOffer(DogCommunicationType::FindRandomPartnerForDog) {}

private:
    static const auto& S() { return SettingsProvider::Get<FindRandomPartnerForDogSettings>(); }
    LocalizedText Words() const override { return S().Text; }
    Steps Flow(Visit&) override {
        // The partner is of the same breed as mine, and comes without a cup and without a price.
        return {RestsAfter(S().AvailableReproductions), [](Visit& visit) { return Offer(visit, DogOf(visit).Breed); }};
    }
};
REGISTER_SYSTEM(DogCommunicationFindRandomPartnerForDog);

class DogCommunicationFindPartnerForDog : public PartnerOffer {
public:
    DogCommunicationFindPartnerForDog() : PartnerOffer(DogCommunicationType::FindPartnerForDog) {}

private:
    using Self = DogCommunicationFindPartnerForDog;
    static const FindPartnerForDogSettings& S() { return SettingsProvider::Get<FindPartnerForDogSettings>(); }
    LocalizedText Words() const override { return S().Text; }

    Steps Flow(Visit&) override {
        // The count is checked first, so a dog that has to rest is turned away before anything is
        // asked or paid. Pay follows the choice, and the search follows the payment.
        return {RestsAfter(S().AvailableReproductions), Ask(&Self::Wishes), Pay({.Silently = true, .StaysSpent = true}),
                &Self::Search};
    }

    // An empty size matches no preset that has a size. Mixed breeds are left out whatever the
    // size.
    static std::shared_ptr<DropdownSettings<>> BreedsOf(std::optional<AnimalSize> size, const std::string& title) {
        std::vector<Breed> breeds;
        for (const DogPreset& preset : DogsCommonSettings::Get().GetPresetsList())
            if (preset.Size == size && !DogsCommonSettings::IsMixedBreed(preset.Breed)) breeds.push_back(preset.Breed);
        return DropdownOf(title, breeds, [](Breed breed) { return Dogs::Words().GetBreedName(breed); });
    }

    DefaultPopup Wishes(Visit& visit) {
        const std::string breedTitle = visit.Text("find_popup/breed_title");
        auto sizes = Menu(visit, "find_popup/size_title", "dog/size");
        // Fills the second list anew when the size changes. The indices follow the order of the
        // dropdowns given below: sizes at 0, breeds at 1. The title is captured as a string, so
        // the callback holds no reference to the visit.
        sizes->OnValueChanged = [breedTitle](DefaultPopupView& view) {
            auto breeds = BreedsOf(static_cast<AnimalSize>(view.DropDowns[0]->CurrentKey()), breedTitle);
            view.DropDowns[1]->SetData(breeds->Id, breeds);
        };
        return {.HeaderText = visit.Text("find_popup/title"),
                .ContentText = visit.Text("find_popup/descr"),
                .ActionsSettings = {visit.ChoiceButton("find")},
                .InfoPriceSettings = {visit.PriceLine("find_popup/price", static_cast<float>(S().FindLovePrice))},
                .DropdownSettings = {sizes, BreedsOf({}, breedTitle)}};
    }

    /// Nobody of a higher rank would come. The least of the cups is not worth telling of.
    static std::optional<DogChampionshipCup> CupOfPartner(const Dog& mine) {
        // Collects the cups valued at no more than my dog's worth: at a worth of 500, cups of 200
        // and 500 are in reach and one of 600 is not. A dog without trophies gets a partner
        // without a cup, whatever its worth.
        std::vector<DogChampionshipCup> cups;
        for (const DogTrophyPreset& preset : Dogs::Cups()._presets)
            if (preset.Value <= static_cast<float>(mine.Worth())) cups.push_back(preset.ChampionshipCup);
        if (mine.Trophies.empty() || cups.empty()) return {};
        const DogChampionshipCup cup = Extensions::GetRandomElement(cups);
        // The least cup takes part in the draw, and drawing it means that the partner comes
        // without one.
        return cup == DogChampionshipCup::CityBronzeCup ? std::nullopt : std::optional(cup);
    }

    // Draws the cup once and hands it on, so that the popup shows the same cup that acceptance
    // awards. The points matter only when there is a cup.
    Steps Search(Visit& visit) {
        return Offer(visit, visit.Chosen<Breed>(), CupOfPartner(DogOf(visit)), S().DogPointsTrophy);
    }
};
REGISTER_SYSTEM(DogCommunicationFindPartnerForDog);

} // namespace
