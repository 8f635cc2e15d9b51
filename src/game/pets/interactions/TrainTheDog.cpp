/*
 * Hires one of two randomly drawn trainers and rolls whether the dog learns something. The
 * trainers are shared by all visits until a new year clears them, while the one chosen is copied
 * into the visit, where the later steps read it. Flow goes from the limit to the offer, the
 * payment, the greeting and the training itself. PayTrainer is a step that returns further steps,
 * because the price is unknown until a trainer has been picked.
 */
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/core/ContentCheck.h"
#include "game/model/WorldDateModule.h"
#include "game/model/money/BankAccount.h"
#include "game/pets/interactions/DogInteraction.h"

#include <cmath>

struct TrainTheDogSettings : Settings::Base {
    struct PriceList {
        FIELDS(PriceList, ReputationRange, PriceRange)
        Range ReputationRange, PriceRange;
    };
    struct TrainList {
        FIELDS(TrainList, Train, ChangeParameters)
        std::string Train; ///< the key of its name
        std::vector<DogChange> ChangeParameters;
    };

    FIELDS(TrainTheDogSettings, CountPerIteration, TrainerReputationRange, PricesDependencies, Trains, Localization)
    std::int32_t CountPerIteration = 2; ///< of those that succeed
    Range TrainerReputationRange;       ///< the chance of success, percent
    std::vector<PriceList> PricesDependencies;
    std::vector<TrainList> Trains;
    LocalizedText Localization{"pets/TrainTheDog"};

    // Train draws an index into Trains, so the list must not be empty. The success texts are found
    // by that same index: two trainings need texts ending in /0 and /1, and reordering the list
    // means reordering those texts too.
    void Check(ContentFaults& faults) const {
        faults.Require(!Trains.empty(), "Trains", "there is none");
        for (std::size_t i = 0; i < Trains.size(); ++i)
            for (const std::string& key : {Trains[i].Train, "training_popup_success_text/" + std::to_string(i)})
                faults.Require(LocalizationProvider::Has(Localization, key), "Trains", "no text \"" + key + "\"");
    }
};
REGISTER_SETTINGS(TrainTheDogSettings);
REGISTER_CONTENT_CHECK(TrainTheDogSettings);

namespace {

class DogCommunicationTrainTheDog : public DogInteraction {
public:
    DogCommunicationTrainTheDog() : DogInteraction(DogCommunicationType::TrainTheDog) {}

    void Run() override {
        // Cleared before the base class runs, so that an offer made during this same call already
        // draws the new year's trainers.
        if (!_years.Empty()) _trainers.clear();
        DogInteraction::Run();
    }

private:
    using Self = DogCommunicationTrainTheDog;
    static constexpr int FailTrainHappinessValue = -5;
    struct TrainerParams {
        int Reputation = 0;
        std::string Name;
        int Price = 0;
    };

    ecs::Filter<ecs::Inc<Components::NextWorldDateIteration>> _years{this};
    /// The two of this year, for all my dogs; drawn when they are first asked for.
    std::vector<TrainerParams> _trainers;

    static const TrainTheDogSettings& S() { return SettingsProvider::Get<TrainTheDogSettings>(); }
    LocalizedText Words() const override { return S().Localization; }

    Steps Flow(Visit&) override {
        return {LimitPerDog(S().CountPerIteration, "too_much/text"), Ask(&Self::Offer), &Self::PayTrainer,
                Ask(&Self::Hired), Result(&Self::Train)};
    }

    void DrawTrainers() {
        // One collection serves both draws, which is how the two trainers come by different names.
        RenewableCollection<std::string> names(std::vector(LocalizationProvider::GetAll(Words(), "trainer/name")));
        _trainers.resize(2);
        for (TrainerParams& trainer : _trainers) {
            // Assigning a whole new value also sets Price back to 0, and it stays 0 if no row
            // below covers the reputation.
            trainer = {S().TrainerReputationRange.GetRandom(), names.GetUniqueRandomElement()};
            // There is no break, so the last matching row decides. For a reputation of 55 and rows
            // covering 40 to 60 and 50 to 80, the price comes from the second.
            for (const auto& row : S().PricesDependencies)
                if (row.ReputationRange.Contains(static_cast<float>(trainer.Reputation)))
                    trainer.Price = row.PriceRange.GetRandom();
        }
    }

    DefaultPopup Offer(Visit& visit) {
        // Drawing just when the list is empty keeps the same names and prices when the offer is
        // opened again or for another dog.
        if (_trainers.empty()) DrawTrainers();
        DefaultPopup popup{.ContentText = Told(visit, "main_description")};
        for (const TrainerParams& trainer : _trainers) {
            popup.InfoTextSettings.push_back(
                {trainer.Name, StringUtils::Format("{0} {1}{2}", {visit.Text("trainer/reputation"), trainer.Reputation,
                                                                  CommonText("percent_mark")})});
            // The trainer is captured by value and copied into the visit, so clearing `_trainers`
            // later does not disturb a deal already made. The visit is captured by reference and
            // has to outlive the popup.
            popup.ActionsSettings.push_back(
                {.Title = trainer.Name, .Action = [&visit, trainer] { visit.Kept<TrainerParams>() = trainer; }});
        }
        return popup;
    }

    // When the parents pay, the ordinary Pay step takes over. Otherwise the charge is tried at
    // once: success adds no steps and Flow goes on to Hired, while failure shows TooDear and ends
    // the visit, so that Hired and Train are not reached. The text in `unsaid` is dropped because
    // TooDear tells of the shortage itself.
    Steps PayTrainer(Visit& visit) {
        visit.Price = static_cast<float>(visit.Kept<TrainerParams>().Price);
        if (visit.ParentsPay()) return {Pay({.Silently = true})};
        std::string unsaid;
        return visit.Charge(unsaid) ? Steps{} : Steps{Ask(&Self::TooDear), End()};
    }

    DefaultPopup TooDear(Visit& visit) {
        const float money = visit.MyEntity().At<Components::Wallet>().Money->Value();
        return {.ContentText = visit.Text("not_enough_money"),
                .InfoPriceSettings = {{visit.Text("training_cost"), std::to_string(visit.Kept<TrainerParams>().Price)},
                                      {visit.Text("wallet"), std::to_string(std::lround(money))}}};
    }

    DefaultPopup Hired(Visit& visit) {
        const auto& trainer = visit.Kept<TrainerParams>();
        return {.ContentText = Told(visit, "trainer_popup_text", {trainer.Price, trainer.Name}),
                .ActionsSettings = {visit.Button("trainer_popup_button")},
                .InfoPriceSettings = {{visit.Text("trainer_popup_cost"), std::to_string(trainer.Price)}}};
    }

    ResultPopup Train(Visit& visit) {
        // The reputation serves as the chance of success: with 70, a roll of 40 succeeds and a
        // roll of 80 fails.
        const bool works = Chance().Whole(100) <= visit.Kept<TrainerParams>().Reputation;
        // Drawn whatever the outcome, since the failure popup names the training as well. On
        // success the same index picks the name, the text and the changes, so they belong
        // together.
        const auto drawn = static_cast<std::size_t>(Chance().Whole(static_cast<int>(S().Trains.size())));
        const std::string name = visit.Text(S().Trains[drawn].Train);
        visit.Me().AgeLog.AddRecord(Told(visit, works ? "agelog/success" : "agelog/fail"));
        if (!works)
            return {.HeaderText = visit.Text("training_popup_fail_title"),
                    .ContentText = Told(visit, "training_popup_fail", {name}),
                    .InfoBarSettings = {Dogs::Apply(DogOf(visit), {ParameterType::Happiness, FailTrainHappinessValue},
                                                    visit.Text("dog_happiness"))}};
        // Placed after the return for failures, so that a failed session is not counted against
        // CountPerIteration.
        Record(visit);
        ResultPopup result{.HeaderText = visit.Text("training_popup_success_title")};
        result.ContentText = StringExtensions::BoldTag(name) + "\n" +
                             Told(visit, "training_popup_success_text/" + std::to_string(drawn));
        // Training gets a bar even when its sum is 0, whereas Happiness is left out at 0.
        // Dogs::Apply is what makes the change as well as the bar, so a skipped bar must be one
        // with nothing to apply.
        for (ParameterType bar : {ParameterType::Training, ParameterType::Happiness})
            if (int amount = SumOf(S().Trains[drawn].ChangeParameters, bar); amount || bar == ParameterType::Training)
                result.AddStatusBar(
                    Dogs::Apply(DogOf(visit), {bar, amount}, visit.Text("dog_" + reflect::NameOf(bar))));
        return result;
    }
};
REGISTER_SYSTEM(DogCommunicationTrainTheDog);

} // namespace
