/*
 * Fills the camp's cards from the state of the island: the survivors and the castaway's values,
 * the morale, and the upgrades. Each card is a ListRow whose Initialize reads the world and sets
 * the controls; the navigation point it receives is not used. Taps on the morale and upgrades
 * cards are passed on, the one as a message to the island, the other as a click on a navigation
 * point.
 */
#include "engine/Reflect.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Element.h"
#include "game/adventure/camp/CampUpgradeSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/World.h"
#include "game/adventure/ui/screens/StatusPanels.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/NavigationElementType.h"
#include "game/core/text/StringUtils.h"
#include "game/model/parameters/Parameters.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationBlock.h"
#include "game/ui/screens/ActionsScreenController.h"
#include "game/ui/screens/ListButtons.h"
#include "game/ui/screens/ScreenUtils.h"

#include <algorithm>

using namespace Components;

namespace Adventure {

// The three cards at the top of the camp's list.
namespace {

class CampFaceView : public ui::View {
public:
    explicit CampFaceView(ecs::Entity person) { _face.Initialize(person.At<PersonComponent>().Person); }

private:
    PersonIcon _face{this, "face"};
};

/// The living round the fire, and how I am.
class CampBackgroundController : public ListRow {
public:
    void Initialize(const std::shared_ptr<NavigationPoint>&) {
        const auto living = Island().NpcEntities();
        // The castaway is not among the NPCs and is added by hand: three living companions make 4
        // survivors.
        _survivorsText = CommonText("survivors_text") + ": " + std::to_string(living.size() + 1);
        // The castaway's face comes first, before the companions in the order the island gives
        // them.
        _faces.Add<CampFaceView>(Island().CastawayEntity());
        for (ecs::Entity survivor : living) _faces.Add<CampFaceView>(survivor);
        _parameterHealth.Setup(CharacterParameterType::Health);
        _parameterMind.Setup(CharacterParameterType::Mind);
        _parameterSupplies.Setup(CharacterParameterType::Supplies);
    }

private:
    ui::Text _survivorsText{this, "survivors"};
    ui::List _faces{this, "faces"};
    ParameterBar _parameterHealth{this, "health"}, _parameterMind{this, "mind"}, _parameterSupplies{this, "supplies"};
    EnergyStatusbarController _energy{this, "energy"};
};
LISTS_ENTRIES_WITH(CampBackground, CampBackgroundController);

class MoralePanelController : public ListRow {
public:
    void Initialize(const std::shared_ptr<NavigationPoint>&) {
        const float morale = Island().ValueOf(CampParameterType::Mood).Value();
        _button.Text = CommonText("camp_morale");
        // A border belongs to the gloomier icon: 30 still has rain and 60 still has clouds, while
        // 61 has the sun.
        _button.Icon = morale <= 30 ? "🌧️" : morale <= 60 ? "⛅" : "☀️";
        _button.OnClick = [] { Island().Send(OpenMoralePopup{}); };
        // Morale runs to 100 and the bar to 1, so 45 fills it to 0.45. The colour is chosen from
        // the same share.
        _progressBar.Fill = morale * 0.01f;
        _progressBar.Color = ScreenUtils::SetBarColor(morale * 0.01f);
        _contentText = GetMoraleText(morale);
    }

private:
    /// By tens; a border belongs to the lower one.
    static std::string GetMoraleText(float morale) {
        // Rounding up and taking one off puts a border into the lower ten: 30 gives 20 to 29,
        // while 30.5 gives 30 to 39. For 0 this would be -1, which max lifts to the range 0 to 9.
        const int from = std::max(static_cast<int>(std::ceil(morale / 10)) - 1, 0) * 10, to = from + 9;
        // Full morale has a text of its own. The limit of 99.9 leaves room for float error; 99.5
        // still reads the text for 90 to 99.
        return CommonText(
            VoiceOf({}, morale > 99.9f ? "camp_morale100_100" : StringUtils::Format("camp_morale{0}_{1}", {from, to})));
    }

    ui::Button _button{this, "button"};
    ui::Image _progressBar{this, "bar"};
    ui::Text _contentText{this, "content"};
};
LISTS_ENTRIES_WITH(CampMorale, MoralePanelController);

class CampBuildingView : public ui::View {
public:
    explicit CampBuildingView(const CampUpgrade& upgrade) {
        const auto& settings = CampUpgradeSettings::Get();
        // The picture depends on both the type and its level.
        _picture.Picture = settings.At(upgrade.CampUpgradeType, upgrade.Level).Icon;
        // The enumerator's name serves as the text key, so renaming one needs a matching text.
        _title = CommonText(reflect::NameOf(upgrade.CampUpgradeType));
        _counter = settings.Level(upgrade.Level);
    }

private:
    ui::Image _picture{this, "picture"};
    ui::Text _title{this, "title"}, _counter{this, "counter"};
};

/// What is built; a tap leads to building.
class CampUpgradesController : public ListRow {
public:
    void Initialize(const std::shared_ptr<NavigationPoint>&) {
        _button.Text = CommonText("camp_upgrades");
        _button.OnClick = [] {
            // Goes by the type of the navigation point, so this card needs to know no particular
            // point.
            Vitora::Model::Instance().SendPointClickOfType(NavigationElementType::CampUpgradeActivity);
        };
        for (const CampUpgrade& upgrade : Island().Camp().Upgrades) _buildings.Add<CampBuildingView>(upgrade);
    }

private:
    ui::Button _button{this, "button"};
    ui::List _buildings{this, "buildings"};
};
LISTS_ENTRIES_WITH(CampUpgrades, CampUpgradesController);

} // namespace
} // namespace Adventure
