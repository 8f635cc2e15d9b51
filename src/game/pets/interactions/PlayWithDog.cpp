/*
 * Lets the player pick a game, applies its changes to the dog and shows them as bars. One index
 * ties this together: the place of the chosen text is also the place of the game in Categories and
 * of its line for the age log. The dog's count for the date is tested before the offer and goes up
 * only when a game is played.
 */
#include "game/pets/interactions/PlayWithDog.h"

#include "game/core/ContentCheck.h"
#include "game/pets/interactions/DogInteraction.h"
#include "game/social/romance/courtship/Lines.h"

REGISTER_SETTINGS(PlayWithDogSettings);
REGISTER_CONTENT_CHECK(PlayWithDogSettings);

// Both keys need a text for each game, because Play uses one index for the changes and the log.
void PlayWithDogSettings::Check(ContentFaults& faults) const {
    for (const char* key : {"content_category", "agelog_category"})
        RequireOneTextEach(faults, "Categories", Categories.size(), Localization, key);
    for (const PlayCategories& game : Categories) RequireBarsOfDogs(faults, "Parametres", game.Parametres);
}

namespace {

class DogCommunicationPlayWithDog : public DogInteraction {
public:
    DogCommunicationPlayWithDog() : DogInteraction(DogCommunicationType::PlayWithDog) {}

private:
    using Self = DogCommunicationPlayWithDog;
    static const PlayWithDogSettings& S() { return SettingsProvider::Get<PlayWithDogSettings>(); }
    LocalizedText Words() const override { return S().Localization; }

    Steps Flow(Visit&) override {
        return {LimitPerDog(S().CountPerIteration, "too_much"), Ask(&Self::Offer), Result(&Self::Play)};
    }

    DefaultPopup Offer(Visit& visit) {
        return {.ContentText = Told(visit, "main_description"),
                .ActionsSettings = {visit.CancelButton(), visit.ChoiceButton("accept")},
                .DropdownSettings = {Menu(visit, "play_dropdown_header", "content_category")}};
    }

    ResultPopup Play(Visit& visit) {
        const auto game = static_cast<std::size_t>(visit.Chosen<int>());
        ResultPopup result{.ContentText = Told(visit, "result_content")};
        for (const DogChange& change : S().Categories.at(game).Parametres) {
            std::string name = CommonText("parameter_" + reflect::NameOf(change.Parameter));
            result.AddStatusBar(Dogs::Apply(DogOf(visit), change, visit.Text("result_info_bar_content", {name})));
            // The last bar is the one just added, so this has to follow AddStatusBar.
            result.InfoBarSettings.back().PreviousValue = 0;
        }
        // Counted in the step after the offer, so merely opening the popup uses up nothing.
        Record(visit);
        const std::string line = Lines::At(Words(), "agelog_category", visit.Chosen<int>());
        visit.Me().AgeLog.AddRecord(TextEnriching::EnrichText(line, DogOf(visit)));
        return result;
    }
};
REGISTER_SYSTEM(DogCommunicationPlayWithDog);

} // namespace
