/*
 * Shows one survivor with their standing and the things that can be done with them. The
 * constructor takes the open survivor from the world, fills the fixed parts once, and leaves the
 * list of actions to UpdateView. That list is redrawn at each UpdateCurrentScreen as long as this
 * screen's point is the current one, with rows reused from one time to the next. What the survivor
 * says goes through ChangeBubbleText, for the greeting as well as for later BubbleTextComponent
 * events.
 */
#include "engine/ui/Controls.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/rules/Price.h"
#include "game/adventure/ui/screens/IslandScreens.h"
#include "game/adventure/ui/screens/StatusPanels.h"
#include "game/core/EventSystem.h"
#include "game/life/people/NpcScreenController.h"
#include "game/model/parameters/Parameters.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationBlock.h"
#include "game/ui/navigation/NavigationElement.h"
#include "game/ui/screens/HeaderView.h"
#include "game/ui/screens/ListButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/screens/ScreenUtils.h"

#include <algorithm>

using namespace Components;

namespace Adventure {
namespace {

/// Something to do with a survivor: what it is, what it takes and what it costs.
class SurvivorActionView : public NavigationButton {
    // Reads the row's point besides the data, so the point must be set before this runs.
    void Setup(const NavigationButtonData& data) override {
        _button.Text = data.Title;
        _button.Icon = data.Icon;
        _button.Interactable = Point()->Element->IsEnable(Point()->Type);
        _description = data.Description;
        std::string price;
        // Only an element that states conditions has a price. Each condition adds its value and
        // then its icon, so two conditions stand side by side in one text.
        if (auto* priced = dynamic_cast<ICommunicationConditions*>(Point()->Element.get()))
            for (const auto& [key, value] : priced->GetUIConditionList())
                price +=
                    value + "<voffset=-0.1em>" + AdventureCommonSettings::TextIcon("Parameters", key) + "</voffset>";
        // Set even when empty, because a reused row would otherwise keep the price of its former
        // action.
        _price = price;
    }

    ui::Text _price{this, "price"};
};

/// One survivor: their face, what they say, what they think of me, and what we can do.
class NpcScreenController : public ScreenController, public EventListener {
public:
    NpcScreenController() : _point(Vitora::Model::Instance().GetCurrentNavPoint()) {
        ecs::Entity survivor = Island().OpenSurvivor();
        // Without an open survivor there is nothing to fill, and the screen subscribes to nothing.
        if (!survivor) return;
        const auto& npc = survivor.At<NpcComponent>().Npc;
        _headerView.SetData(_point->GetScreenData());
        _name = npc->FullName();
        _activityTitle = CommonText("nav_title_id_ActivitiesScreen");
        // The description holds the profession and is empty for a survivor without one; the dot is
        // then left out, so no separator trails the age and gender.
        const std::string trade = _point->GetButtonData().Description;
        _info = ScreenUtils::AgeAndGender(*npc) + (trade.empty() ? "" : " · " + trade);
        _personIcon.Initialize(npc);
        _personIcon.SetDisplayState(true);
        _trust.Setup(survivor, NpcParameterType::Trust);
        _attraction.Setup(survivor, NpcParameterType::Attraction);
        ChangeBubbleText({IslandText("npc_random_bubble")});
        UpdateView();
        EventSystem::Subscribe<UpdateCurrentScreen>(this, &NpcScreenController::UpdateView);
        EventSystem::Subscribe<BubbleTextComponent>(this, &NpcScreenController::ChangeBubbleText);
    }
    std::string Template() const override { return "SurvivorScreen"; }

private:
    void UpdateView() {
        const auto& model = Vitora::Model::Instance();
        if (model.GetCurrentNavPoint() != _point) return; // on its way out
        NavigationPoints points = model.GetNavPointsToDisplay();
        // Puts the actions that can be done first and keeps the order within both groups: with
        // only B and D enabled, A, B, C, D becomes B, D, A, C.
        std::ranges::stable_partition(points, [](const auto& point) { return point->Element->IsEnable(point->Type); });
        // The rows stay and change their contents, so that the list keeps its place.
        for (; _rows.size() > points.size(); _rows.pop_back()) _rows.back()->Destroy();
        // Surplus rows have been taken from the end by now. With four rows and three points, the
        // fourth is gone and the other three are filled again. Edges are set each time, since
        // another row may have become the last.
        for (std::size_t i = 0; i < points.size(); ++i) {
            if (i == _rows.size()) _rows.push_back(&_communications.Add<SurvivorActionView>());
            _rows[i]->Initialize(points[i]);
            _rows[i]->SetEdges(i == 0, i + 1 == points.size());
        }
    }

    // Takes the words by value so they can be moved into the bubble, whether they come from the
    // constructor or from an event.
    void ChangeBubbleText(BubbleTextComponent said) {
        _bubble = std::move(said.BubbleTextValue);
        _bubble.Play("pop");
    }

    HeaderView _headerView{this, "header"};
    PersonIcon _personIcon{this, "face"};
    ui::Text _bubble{this, "bubble"}, _name{this, "name"}, _info{this, "info"}, _activityTitle{this, "activityTitle"};
    ParameterBar _trust{this, "trust"}, _attraction{this, "attraction"};
    EnergyStatusbarController _energy{this, "energy"};
    ui::List _communications{this, "communications"};
    // The list owns these rows; the pointers must leave the vector when their row is destroyed, as
    // UpdateView does.
    std::vector<SurvivorActionView*> _rows;
    const std::shared_ptr<NavigationPoint> _point;
};
// AdventureScreens asks for the survivor's screen by this same name, while its layout goes by the
// name from Template.
[[maybe_unused]] const bool knownSurvivorScreen = RegisterIslandScreen<NpcScreenController>(SurvivorScreenName);

} // namespace
} // namespace Adventure
