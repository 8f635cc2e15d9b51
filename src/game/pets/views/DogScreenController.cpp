/*
 * Shows the dog that the navigation chain last led to: its picture, facts, parameter bars,
 * trophies and the tiles for the next steps. OnStart binds the three bars to that dog and then
 * runs UpdateView, which each UpdateCurrentScreen event runs again. UpdateView asks the model for
 * the dog every time, while the bars keep the shared pointer they got at the start.
 */
#include "game/core/text/StringUtils.h"
#include "game/pets/Dogs.h"
#include "game/ui/bars/ParameterBars.h"
#include "game/ui/bars/StatsSettings.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/screens/CommunicationTiles.h"
#include "game/ui/screens/HeaderView.h"
#include "game/ui/screens/ScreenManager.h"

using namespace Components;

namespace {

class ParameterBarDogController : public FollowingBar {
public:
    ParameterBarDogController(ui::Element* parent, std::string name, ParameterType type)
        : FollowingBar(parent, std::move(name)), _parameterType(type), _booster(this, "booster", type) {}

    // Binds the bar to one dog, which must not be null because the booster is set up from it. The
    // dog is stored first, since Value() gives 0 without one, and SetParameterBar runs last, when
    // name and icon are in place.
    void InitBar(const std::shared_ptr<Dog>& dog) {
        _ownerDog = dog;
        for (const ParameterSetting& setting : SettingsProvider::Get<StatsSettings>()._dogsParameterSettings)
            if (setting.Type == _parameterType) {
                _parameterName = setting.Name();
                _icon.Picture = setting.Icon;
            }
        _booster.Setup(*dog);
        SetParameterBar();
    }

private:
    float Value() const override { return _ownerDog ? Dogs::Bar(*_ownerDog, _parameterType).NormalizedValue() : 0; }

    const ParameterType _parameterType;
    StatBoostButton _booster;
    std::shared_ptr<Dog> _ownerDog;
};

/// One of my dogs, and what we can do together. All of that happens in popups, so the screen stays.
class DogScreenController : public ScreenController, public EventListener {
public:
    DogScreenController() {
        _trophyButton.OnClick = [] {
            Vitora::Model::Instance().SendPointClickOfType(NavigationElementType::DogTrophiesScreen);
        };
        EventSystem::Subscribe<UpdateCurrentScreen>(this, &DogScreenController::UpdateView);
    }

private:
    void OnStart() override {
        // Without a dog the bars stay unbound; UpdateView makes the same check for itself.
        if (auto dog = Vitora::Model::Instance().GetLastDogFromNavChain())
            for (auto* bar : {&_health, &_happiness, &_training}) bar->InitBar(dog);
        UpdateView();
    }

    void UpdateView() {
        const Vitora::Model& model = Vitora::Model::Instance();
        const auto dog = model.GetLastDogFromNavChain();
        const auto point = model.GetCurrentNavPoint();
        // An update may come while the current point belongs to another screen, whose data must
        // not land in this header. The view then keeps what it last showed.
        if (!dog || point->Type != NavigationElementType::DogScreen) return;
        _headerView.SetData(point->GetScreenData());
        _appearance.Picture = Dogs::PictureOf(*dog);
        // A puppy gives "Baby"; any other stage gives the name of its enumerator, so renaming one
        // changes this text.
        _stage = dog->Maturity() == Maturity::Puppy ? "Baby" : reflect::NameOf(dog->Maturity());
        ShowFacts(*dog);
        ShowCups(*dog);
        CommunicationTiles::Show(_communications, model.GetNavPointsToDisplay());
    }

    void ShowFacts(const Dog& dog) {
        const auto& words = Dogs::Words();
        _name = dog.Name;
        _info = StringUtils::Format(words.Get("screen/info"), {words.GetBreedName(dog.Breed), words.GetSex(dog.Sex)});
        _ageTitle = CommonText("age");
        _age = std::to_string(dog.AgeInYears());
        _maturity = words.GetMaturity(dog.Maturity());
        _commandsTitle = CommonText("commands");
        // Known commands out of all in the settings: 3 of 10 reads "3/10".
        _commands = std::to_string(dog.Commands.size()) + "/" +
                    std::to_string(SettingsProvider::Get<LearnCommandsSettings>().Commands.size());
    }

    /// The one on show is the one won with the most points.
    void ShowCups(const Dog& dog) {
        // Among equal points the first trophy wins. With no trophies the search returns end(),
        // which must not be dereferenced, so PictureOf gets a null pointer instead.
        auto shown = std::ranges::max_element(dog.Trophies, {}, [](const auto& trophy) { return trophy->DogPoints; });
        _trophyButton.Icon = Dogs::PictureOf(shown == dog.Trophies.end() ? nullptr : shown->get());
        // Only a count of exactly 1 takes the singular text; 0 and 2 both take "trophies".
        _trophyButton.Text = std::to_string(dog.Trophies.size()) + " " +
                             CommonText(dog.Trophies.size() == 1 ? "trophies/one" : "trophies");
        _trophyButton.Interactable = !dog.Trophies.empty();
    }

    HeaderView _headerView{this, "header"};
    ui::Image _appearance{this, "appearance"};
    /// The age chooses the sky behind the dog.
    ui::Text _name{this, "name"}, _info{this, "info"}, _stage{this, "stage"};
    ui::Text _ageTitle{this, "ageTitle"}, _age{this, "age"};
    ui::Text _maturity{this, "maturity"};
    ui::Text _commandsTitle{this, "commandsTitle"}, _commands{this, "commands"};
    ui::Button _trophyButton{this, "trophies"};
    ParameterBarDogController _health{this, "health", ParameterType::Health};
    ParameterBarDogController _happiness{this, "happiness", ParameterType::Happiness};
    ParameterBarDogController _training{this, "training", ParameterType::Training};
    ui::List _communications{this, "communications"};
};
REGISTER_SCREEN(DogScreenController);

} // namespace
