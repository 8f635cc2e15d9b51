#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Element.h"
#include "game/core/EventSystem.h"
#include "game/model/parameters/Parameter.h"
#include "game/model/parameters/Parameters.h"
#include "game/ui/bars/ParameterBars.h"
#include "game/ui/kit/Shake.h"

#include <functional>
#include <optional>

namespace Adventure {

/// A value with its name and its maximum: "Health\n80/100". It asks for its parameter each time, since items replace
/// it.
class ParameterBar : public ui::Element, public EventListener {
public:
    ParameterBar(ui::Element* parent, std::string name);
    void Setup(CharacterParameterType type);
    void Setup(ecs::Entity survivor, NpcParameterType type);
    const std::string& Text() const { return _parameterText.Value; }

private:
    void UpdateParameterBar();

    ui::Image _icon{this, "icon"};
    ui::Text _parameterText{this, "text"};
    ProgressBarView _bar{this, "bar"};
    std::function<const Parameter*()> _parameter;
    std::string _parameterName;
    float _normalizedValue = 0;
};

/// The castaway's energy. A tap offers to fill it.
class EnergyStatusbarController : public ParameterBar {
public:
    EnergyStatusbarController(ui::Element* parent, std::string name);
    void DoShakeAnimation() { _shake.Start(); }

private:
    ui::Button _button{this, "energyButton"};
    Shake _shake{*this};
};

/// How many gems there are. A tap opens their page.
class GemPanelController : public ui::Element, public EventListener {
public:
    GemPanelController(ui::Element* parent, std::string name);
    void DoShakeAnimation() { _shake.Start(); }

private:
    void ShowCount();

    ui::Button _button{this, "gemButton"};
    Shake _shake{*this};
};

/// How much of the island is known.
class IslandExplorationBarController : public ui::Element, public EventListener {
public:
    IslandExplorationBarController(ui::Element* parent, std::string name);

private:
    void Refresh();

    ui::Text _title{this, "title"};
    PercentValueView _text{this, "percent"};
    std::optional<int> _shown;
};

/// What the beach shows of the run: the three things that are built, the letters in the sand, the watch fire.
class CampStage : public ui::Element, public EventListener {
public:
    CampStage(ui::Element* parent, std::string name);

private:
    void Refresh();

    ui::Image _corner{this, "corner"}, _improvements{this, "improvements"}, _provisions{this, "provisions"};
    ui::Text _letters{this, "letters"};
    ui::Element _fire{this, "fire"};
};

} // namespace Adventure
