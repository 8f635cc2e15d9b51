#pragma once

#include "game/life/editor/VariantIcons.h"
#include "game/ui/kit/Sliders.h"
#include "game/ui/kit/ToggleButtons.h"

/// The controls of every page on which a look is changed; the window shows them with LookControls.qml.
class AppearanceControls {
    ui::List _tabs, _groups, _variants, _colors;

public:
    explicit AppearanceControls(ui::Element& page)
        : _tabs(&page, "tabs"),
          _groups(&page, "groups"),
          _variants(&page, "variants"),
          _colors(&page, "colors"),
          Icons(&page, "icons") {
        Groups.Active = false;
    }

    ToggleButtons &Tabs = _tabs.Add<ToggleButtons>(), &Groups = _groups.Add<ToggleButtons>(); ///< groups of colours
    SelectPanel& Variants = _variants.Add<SelectPanel>();
    SplitSlider& Slider = _colors.Add<SplitSlider>();
    DynamicSelectableAppearanceVariantsGroup Icons; ///< of modelled heads only
};

/// Changes the look of the person it is given, at once.
class AppearancePage {
public:
    virtual ~AppearancePage() = default;
    virtual void Activate(std::shared_ptr<Person> person) = 0;
    virtual void Deactivate() = 0;
};
