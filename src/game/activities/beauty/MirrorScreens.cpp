/*
 * Lets the player try hair, beards and accessories on a copy of the character. The base screen
 * builds the common parts and then takes one of two ways: where heads are modelled, a HeadPage
 * does the choosing, otherwise tabs, slider and Picker do. Subclass constructors follow the same
 * split and return early when heads are shown. Both ways work on Copy, and Apply alone passes its
 * look on, writes the diary and goes back.
 */
#include "game/activities/beauty/MirrorSettings.h"
#include "game/activities/common/ActivitiesSettings.h"
#include "game/life/editor/HeadPage.h"
#include "game/life/start/ChangeAppearancePart.h"
#include "game/model/looks/LookBook.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/appearance/RandomAppearance.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/screens/HeaderView.h"
#include "game/ui/screens/ScreenManager.h"

using appearance::LookBook;

namespace {

/// Things are tried on a copy of the character. Only the button below gives its look to the character.
class MirrorScreen : public ScreenController {
public:
    std::string Template() const override { return "MirrorScreen"; }

protected:
    /// A modelled head gets the page of `headOffer`, and the subclass has nothing to add.
    MirrorScreen(LocalizedText words, std::string diaryKey, HeadPage::Offer headOffer) : Words(std::move(words)) {
        const Vitora::Model& model = Vitora::Model::Instance();
        if (auto point = model.GetCurrentNavPoint()) _headerView.SetData(point->GetScreenData());
        _splitter = Word("text");
        _applyButton.Text = Word("btn");
        _applyButton.OnClick = [this, diaryKey] { Apply(diaryKey); };
        // Has to be made before the icon and the picker are set up, since both work on it. The
        // character must exist, as it is dereferenced here.
        Copy = appearance::CloneForAppearance("PersonCloneForAppearance", *model.GetCharacter(), false);
        _stage = reflect::NameOf(Copy->GetAgeStage());
        _personIcon.Initialize(Copy);
        _personIcon.SetDisplayState(true);
        if (ShowsHeads())
            _headPage.emplace(_controls, std::move(headOffer));
        else
            Picker.Activate();
    }

    std::string Word(std::string_view key) const { return LocalizationProvider::GetRandom(Words, key); }
    /// None for a look that is not drawn.
    AppearanceSet* Look() const {
        auto* look = dynamic_cast<AppearanceState2D*>(Copy->AppearanceState().get());
        return look ? &look->CurrentSet() : nullptr;
    }

    const LocalizedText Words;
    std::shared_ptr<Person> Copy;
    ui::Text WhyNoColors{this, "locked"};

private:
    void OnStart() override {
        // Runs after the subclass's constructor too, when the page and the copy are both complete.
        if (_headPage) _headPage->Activate(Copy);
    }
    void Apply(const std::string& diaryKey) {
        // Leaving is only requested below, so the button can be pressed again before the screen is
        // gone; a second press must not add a second diary record.
        if (std::exchange(_applied, true)) return;
        auto me = Vitora::Model::Instance().GetCharacter();
        me->SetAppearanceState(Copy->AppearanceState());
        me->AgeLog.AddRecord(Word(diaryKey));
        Vitora::Model::Instance().Send(Components::NavigationBack{});
    }

    HeaderView _headerView{this, "header"};
    ui::Text _splitter{this, "splitter"}, _stage{this, "stage"};
    PersonIcon _personIcon{this, "face"};
    AppearanceControls _controls{*this};
    std::optional<HeadPage> _headPage;
    ui::Button _applyButton{this, "apply"};
    bool _applied = false;

protected:
    /// Groups of colours for what grows, parts for what is worn.
    ToggleButtons& Tabs = _controls.Tabs;
    SplitSlider& Slider = _controls.Slider;
    // Built from the controls and the slider, so it has to stay declared below them.
    ChangeAppearancePart Picker{_controls.Variants, Slider};
};

/// Hair and beard: a cut, and a natural, dyed or grey colour.
class GrowthScreen : public MirrorScreen {
protected:
    GrowthScreen(LocalizedText words, AppearancePartType part, const char* itemKey, HeadPage::Offer headOffer)
        : MirrorScreen(std::move(words), "agelog", std::move(headOffer)) {
        if (ShowsHeads()) return;
        ColorGroupType group = appearance::GetColorGroupTypeForEditing(part);
        auto groups = SetupHairColors(Tabs, group, Copy->Race);
        // The toggle is built in place and handed to the picker by reference; ColorGroups keeps it
        // alive as long as the screen.
        Picker.Setup(Copy, part, Word(itemKey), group, ColorGroups.emplace(Tabs, std::move(groups)));
    }

    // Stays empty when heads are shown. Code that uses it without a test must come after the check
    // of ShowsHeads.
    std::optional<ColorGroupToggle> ColorGroups;
};

class HairstyleChangeScreen : public GrowthScreen {
public:
    HairstyleChangeScreen()
        : GrowthScreen(S()._text, AppearancePartType::Hair, "hair", HeadPage::HairStyleChange_VT2()) {
        if (ShowsHeads()) return;
        // Part 0 stands for no hat. Apply passes on the whole look of the copy, so this change
        // reaches the character along with the hair.
        if (AppearanceSet* look = Look()) look->SetAppearancePart(AppearancePartType::Hat, 0);
        TryDisableDyeByAge();
        // Tested again after every change of item, so that the lock holds whichever cut is picked.
        Picker.ItemChanged = [this](int) { TryDisableDyeByAge(); };
    }

private:
    static const ChangeHairSettings& S() { return ActivitiesSettings::Get<ChangeHairSettings>(); }
    void TryDisableDyeByAge() {
        // The age itself is included: with 16 in the settings, one of 15 finds the colours locked
        // and one of 16 may dye.
        bool mayDye = Copy->AgeInYears() >= S()._ageDye;
        ColorGroups->SetInteractable(mayDye);
        Slider.SetInteractable(mayDye);
        if (!mayDye) WhyNoColors = StringUtils::Format(Word("dye_from"), {S()._ageDye});
    }
};
REGISTER_SCREEN(HairstyleChangeScreen);

struct BeardChangeScreen : GrowthScreen {
    BeardChangeScreen()
        : GrowthScreen(ActivitiesSettings::Get<ShaveSettings>()._text, AppearancePartType::Beard, "beard",
                       HeadPage::BeardChange_VT2()) {}
};
REGISTER_SCREEN(BeardChangeScreen);

class ChangeAccessoryScreen : public MirrorScreen {
    using Part = AppearancePartType;

public:
    ChangeAccessoryScreen() : MirrorScreen(S()._text, "log", HeadPage::AccessoryChange_VT2(&ItemName<AppearanceSlot>)) {
        if (ShowsHeads()) return;
        std::vector<ui::Option> names;
        for (const EditorTab& tab : S()._tabs) names.push_back({ItemName(tab.Part), tab.Icon});
        Tabs.Setup(names);
        // Tabs without anything to offer are switched off but stay in the list, because a tab's
        // index is used to look up its part in the settings.
        for (std::size_t i = 0; i < names.size(); ++i)
            Tabs.SetButtonActive(static_cast<int>(i), IsOffered(S()._tabs[i].Part));
        // Hooked up before the first tab is selected below, so that this selection can already
        // fill the picker.
        Tabs.IndexChanged = [this](int tab) { Offer(S()._tabs.at(static_cast<std::size_t>(tab)).Part); };
        // If no part is offered, no tab is selected and the picker is left without items.
        auto first = std::ranges::find_if(S()._tabs, [this](const EditorTab& tab) { return IsOffered(tab.Part); });
        if (first != S()._tabs.end()) Tabs.SetSelected(static_cast<int>(first - S()._tabs.begin()));
    }

private:
    static const AccessoriesChangingSettings& S() { return ActivitiesSettings::Get<AccessoriesChangingSettings>(); }
    template<class Item> static std::string ItemName(Item item) {
        return LocalizationProvider::GetRandom(S()._text, "item/" + reflect::NameOf(item));
    }

    // Takes the nearest set for age and gender and looks the part up in it by name. The result may
    // be null, which IsOffered tests for the callers.
    const appearance::AppearanceGroup* GroupOf(Part part) const {
        return LookBook::Current()
            .Accessories()
            .Nearest(AppearanceStageOf(Copy->AgeInYears()), Copy->Gender)
            .Find(reflect::NameOf(part));
    }

    bool IsOffered(Part part) const {
        if (part == Part::Earrings && Copy->Gender == Genders::Male) return false;
        if (Copy->GetAgeStage() == AgeStage::Child &&
            (part == Part::Scarf || part == Part::Earrings || part == Part::Piercing))
            return false;
        // Offer relies on both halves: it dereferences the group and takes the first of its colour
        // groups.
        return GroupOf(part) && !GroupOf(part)->GetExistingColorGroups().empty();
    }

    // Fills the picker with the part's own slots, followed by those won of its interchangeable
    // twin. Call it only for a part that IsOffered accepts.
    void Offer(Part part) {
        SelectPanel::Items items;
        int worn = 0;
        auto add = [&](Part type, int index, const std::string& name) {
            items.push_back(ChangeAppearancePart::ItemOf(*GroupOf(type), {index, type}, name));
            // Slot 0 never counts as worn, and with nothing worn the first item stays marked. What
            // is kept is the place in the list, not the slot: after 5 items of the part itself, a
            // worn twin in slot 2 that comes first gets place 5.
            if (index > 0 && Look() && Look()->TryGetAppearancePart(type) == index)
                worn = static_cast<int>(items.size()) - 1;
        };
        for (int i = 0; i < std::ssize(GroupOf(part)->SlotList); ++i) add(part, i, ItemName(part));
        const auto& won = engine::Single<WonAccessories>().Has;
        // The order of the tests matters: `won` may be unset, and `twin` has a meaning only once
        // Interchangeable has filled it in.
        if (Part twin{}; won && appearance::Interchangeable(part, twin) && GroupOf(twin))
            for (int i = 0; i < std::ssize(GroupOf(twin)->SlotList); ++i)
                if (won(twin, i)) add(twin, i, SettingsProvider::Get<PersonEditorScreenSettings>().GetItemTitle(twin));

        ColorGroupType group = GroupOf(part)->GetExistingColorGroups().front();
        const auto& colors = LookBook::Current().Colors();
        // Hats get their colours through the empty tag, all other parts through the plain lookup
        // by group and race.
        Picker.Setup(Copy, group,
                     part == Part::Hat ? colors.GetEmptyTag(group, Copy->Race) : colors.Get(group, Copy->Race),
                     std::move(items), worn);
    }
};
REGISTER_SCREEN(ChangeAccessoryScreen);

} // namespace
