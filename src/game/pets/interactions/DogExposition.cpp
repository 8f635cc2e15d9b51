/*
 * Runs a dog show as one visit: the player picks a preparation and a show, pays the fee, and the
 * dog is ranked against random rivals. All points come from one formula, fed with the dog's bars
 * plus the preparation on one side and with drawn values on the other. A place on the podium pays
 * money and gives a trophy. The choices are positions in the settings lists, so the order of
 * menus, texts and settings has to agree, and a content check guards that.
 */
#include "game/pets/interactions/DogExposition.h"

#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/core/CommonUtils.h"
#include "game/core/ContentCheck.h"
#include "game/model/money/BankAccount.h"
#include "game/model/tracker/Tracker.h"
#include "game/pets/AnimalUtils.h"
#include "game/pets/interactions/DogInteraction.h"
#include "game/ui/popups/DefaultPopupView.h"

#include <cmath>

REGISTER_SETTINGS(DogExpositionSettings);
REGISTER_CONTENT_CHECK(DogExpositionSettings);

void DogExpositionSettings::Check(ContentFaults& faults) const {
    // A menu entry is found again by its position, so a missing or extra text would pair a name
    // with the wrong entry.
    RequireOneTextEach(faults, "Trainings", Trainings.size(), Text, "training_category");
    RequireOneTextEach(faults, "Expositions", Expositions.size(), Text, "exposition_category");
    for (const ExpositionOptions& show : Expositions)
        faults.Require(std::ranges::equal(show.Prizes, std::array{1, 2, 3}, {}, &PlacePrize::Place), "Prizes",
                       "are not those of the places 1, 2 and 3");
}

namespace {

class DogCommunicationDogExposition : public DogInteraction {
public:
    DogCommunicationDogExposition() : DogInteraction(DogCommunicationType::DogExposition) {}

private:
    using Self = DogCommunicationDogExposition;
    using Shows = DogExpositionSettings;
    // One line of the ranking, for the player's dog and the rivals alike; the flag is what finds
    // the player's dog again after sorting.
    struct ExpositionDog {
        bool IsCharacterDog = false;
        std::string Name;
        ::Breed Breed{};
        int Points = 0;
    };

    ecs::Service<ITracker> _tracker{this};

    static const Shows& S() { return SettingsProvider::Get<Shows>(); }
    LocalizedText Words() const override { return S().Text; }
    // The numbers 0 and 1 are the positions of the two menus in the popup built by Entry, so
    // swapping them there means swapping them here.
    static std::size_t ChosenPreparation(Visit& visit) { return static_cast<std::size_t>(visit.Chosen<int>(0)); }
    static std::size_t ChosenShow(Visit& visit) { return static_cast<std::size_t>(visit.Chosen<int>(1)); }

    Steps Flow(Visit&) override {
        // Without entries the menus would be empty and the lookups by position would throw, so the
        // visit reports the error and gets no steps.
        if (S().Expositions.empty() || S().Trainings.empty()) {
            CommonUtils::SendHandledError("[DogCommunicationDogExposition]: expositionsDropDown count = 0 or "
                                          "trainingDropDown count = 0");
            return {};
        }
        // A step of its own between the question and the payment: the fee depends on the chosen
        // show, which is not known until the popup has been answered.
        auto fee = [](Visit& visit) {
            visit.Price = static_cast<float>(S().Expositions.at(ChosenShow(visit)).ParticipationPrice);
        };
        return {Limit(S().AvailableExpositions, {.TooMuch = {"too_much/text", {}, HapticPattern::Selection}}),
                Ask(&Self::Entry),
                fee,
                Pay({.Silently = true}),
                Result(&Self::Compete),
                &Self::Finish};
    }

    DefaultPopup Entry(Visit& visit) {
        auto text = [](std::string_view key) { return LocalizationProvider::GetRandom(S().Text, key); };
        auto preparations = Menu(visit, "dropdown/title/training", "training_category");
        // Runs when the choice changes and rewrites the text below the menus, so the popup
        // explains the preparation that is selected now.
        preparations->OnValueChanged = [text](DefaultPopupView& view) {
            const auto& chosen = S().Trainings.at(static_cast<std::size_t>(view.DropDowns[0]->CurrentKey()));
            view.InfoTexts()[0]->SetTitle(text(chosen.InfoField));
        };
        auto shows = Menu(visit, "dropdown/title/exposition", "exposition_category");
        shows->OnValueChanged = [text](DefaultPopupView& view) {
            // Index 1 because this menu is the second in DropdownSettings below.
            const auto& chosen = S().Expositions.at(static_cast<std::size_t>(view.DropDowns[1]->CurrentKey()));
            view.InfoPrices()[0]->SetData("", text("update_info_price/title"),
                                          std::to_string(chosen.ParticipationPrice));
        };
        DefaultPopup popup{.ContentText = text("main_description"),
                           .ActionsSettings = {visit.CancelButton(), visit.ChoiceButton("accept")},
                           .InfoTextSettings = {{text("info_text/title")}},
                           .InfoPriceSettings = {{text("info_price/title"), text("info_price/value")}},
                           .DropdownSettings = {preparations, shows}};
        // These are the dog's present values; what the preparation adds is not shown in them.
        for (ParameterType bar : {ParameterType::Health, ParameterType::Happiness, ParameterType::Training})
            popup.InfoBarSettings.push_back({.Title = text("info_bar/title/" + reflect::NameOf(bar)),
                                             .Value = Dogs::Bar(DogOf(visit), bar).NormalizedValue()});
        return popup;
    }

    // Training multiplies the sum of the other two, so a dog without training gets 0 points
    // however healthy and happy it is. With 60 health, 70 happiness, 50 training and a form of 9,
    // the result is 50 * 130 * 9 / 100 = 585; a form of 10 gives 650.
    static int Judge(float health, float happiness, float training, float difficulty = 1) {
        const auto formOfTheDay = static_cast<float>(Range(9, 10).GetRandom());
        return static_cast<int>(std::nearbyint(training * (health + happiness) * formOfTheDay / 100 * difficulty));
    }

    static ExpositionDog Prepared(const Dog& dog, const Shows::TrainingOptions& preparation) {
        using enum ParameterType;
        auto shown = [&](ParameterType bar) {
            // Adds the preparation to the number only and leaves the dog unchanged, which is why
            // it lasts for one show. The sum is not cut off at the end of the bar: 95 with 10 more
            // counts as 105.
            return Dogs::Bar(dog, bar).Value() + static_cast<float>(SumOf(preparation.ParametersList, bar));
        };
        // Judged without a difficulty, which weighs on the rivals alone.
        return {true, dog.Name, dog.Breed, Judge(shown(Health), shown(Happiness), shown(Training))};
    }

    static ExpositionDog Rival(float difficulty) {
        auto draw = [] { return static_cast<float>(S().DogsParameterRange.GetRandom()); };
        const float happiness = draw(), health = draw(), training = draw();
        // The difficulty scales the points directly: at 1.2 a rival that would have 500 gets 600.
        ExpositionDog rival{.Points = Judge(health, happiness, training, difficulty)};
        rival.Name = Dogs::Words().GetRandomDogName(Extensions::GetRandomElement(reflect::ValuesOf<AnimalSex>()));
        rival.Breed = static_cast<Breed>(Chance().Whole(static_cast<int>(Breed::None)));
        return rival;
    }

    /// "1st" for 0.
    static std::string Ordinal(std::size_t place) {
        constexpr const char* Suffixes[] = {"suffix_st", "suffix_nd", "suffix_rd", "suffix_th"};
        // Places from the fourth on share the last suffix, which holds through the 20th; the
        // default of 9 rivals ends at the 10th.
        return std::to_string(place + 1) + CommonText(Suffixes[std::min<std::size_t>(place, 3)]);
    }

    /// The podium, and below it my dog if it is not on it.
    static std::vector<InfoTextSettings> Table(Visit& visit, const std::vector<ExpositionDog>& ranking,
                                               const Shows::ExpositionOptions& show) {
        std::vector<InfoTextSettings> lines;
        for (std::size_t place = 0; place < ranking.size(); ++place) {
            const ExpositionDog& dog = ranking[place];
            // A dog in seventh place gives four lines, the podium and its own, while one on the
            // podium gives three.
            if (place >= Shows::Podium && !dog.IsCharacterDog) continue;
            InfoTextSettings line{
                visit.Text("table/line", {Ordinal(place), dog.Name, Dogs::Words().GetBreedName(dog.Breed)}),
                std::to_string(dog.Points)};
            // The check also protects the lookup, as there are prizes for the podium only.
            if (place < Shows::Podium)
                line.LeftValueIcon = Dogs::Cups().GetPreset(show.Prizes.at(place).CupType).Appearance;
            // Both columns of the player's line are wrapped in tags, so it stands out among the
            // others.
            if (dog.IsCharacterDog)
                for (std::string* words : {&line.Title, &line.Value})
                    *words = StringExtensions::ColorTag(StringExtensions::BoldTag(*words), "leaf");
            lines.push_back(std::move(line));
        }
        return lines;
    }

    ResultPopup Compete(Visit& visit) {
        // Counted for every entry, won or lost, before the result is known.
        Visits::Track(visit.Id());
        const auto& show = S().Expositions.at(ChosenShow(visit));
        // The player's dog goes in first, and the sort below depends on that.
        std::vector ranking{Prepared(DogOf(visit), S().Trainings.at(ChosenPreparation(visit)))};
        // Taken before sorting, after which index 0 belongs to the winner.
        const int points = ranking[0].Points;
        for (int i = 0; i < S().DogsExpositionCount; ++i) ranking.push_back(Rival(show.DifficultyModifier));
        // Highest first. A stable sort keeps equal entries in their order, so the player's dog,
        // added first, wins every tie.
        std::ranges::stable_sort(ranking, std::greater(), &ExpositionDog::Points);
        // Counts from 0, so it can index the prizes directly; texts for the player add 1.
        const auto place =
            static_cast<std::size_t>(std::ranges::find_if(ranking, &ExpositionDog::IsCharacterDog) - ranking.begin());

        const bool won = place < Shows::Podium;
        const std::string& showName =
            LocalizationProvider::GetAll(Words(), "exposition_category").at(ChosenShow(visit));
        visit.Diary(won ? "agelog/success" : "agelog/fail", {Ordinal(place), showName});
        ResultPopup result{.InfoTextSettings = Table(visit, ranking, show)};
        result.ContentText =
            won ? visit.Text("result_pp/success", {place + 1, show.Prizes[place].Prize}) : visit.Text("result_pp/fail");
        if (won) Honour(visit, show.Prizes[place], points);
        return result;
    }

    // Called for podium places only. The money and the cup come from the same prize, and the
    // trophy keeps the points the dog was judged at.
    void Honour(Visit& visit, const Shows::PlacePrize& prize, int points) {
        visit.MyEntity().At<Components::Wallet>().Money->Inc(static_cast<float>(prize.Prize));
        Dogs::Award(DogOf(visit), prize.CupType, points);
        // The second count for this visit: with a limit of 2, a win as the first entry leaves no
        // other, while a defeat leaves one.
        Visits::Track(visit.Id());
        // Asked after Award, so that the cup just won counts towards the title.
        if (AnimalUtils::IsAbsoluteChampion(DogOf(visit)))
            _tracker->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::AbsoluteChampion}});
    }
};
REGISTER_SYSTEM(DogCommunicationDogExposition);

} // namespace
