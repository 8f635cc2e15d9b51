/*
 * Lets the player raise the camp's upgrades level by level and applies what they give. On a new
 * day each upgrade's current level changes camp and character values. Opening the entry shows a
 * card for every upgrade and a dropdown of those that can still grow; the chosen type then goes
 * through Build to either the supplies and endurance price or a gem purchase. Both ways end in
 * UpgradeResult, which raises the level. The day's counter IterationUpgrades links these steps,
 * since it decides the currency and the gem price.
 */
#include "engine/Reflect.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/System.h"
#include "game/adventure/camp/CampUpgradeSettings.h"
#include "game/adventure/core/AdventureAnalytics.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/adventure/core/AdventureUtils.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/TextUtils.h"
#include "game/adventure/core/World.h"
#include "game/adventure/core/rules/IslandEntry.h"
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/adventure/core/rules/Price.h"
#include "game/adventure/items/InGameShop.h"
#include "game/core/ContentCheck.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/MathUtils.h"
#include "game/core/NavigationElementType.h"
#include "game/core/SettingsProvider.h"
#include "game/model/parameters/Parameters.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/DefaultPopupView.h"
#include "game/ui/popups/Popup.h"
#include "game/ui/popups/PopupViewBase.h"
#include "game/ui/popups/ResultPopup.h"
#include "game/ui/popups/parts/DropdownSettings.h"
#include "game/ui/popups/parts/InfoElements.h"
#include "game/ui/popups/parts/InfoFrameView.h"

#include <algorithm>

namespace Adventure {

REGISTER_SETTINGS(CampUpgradeSettings);
REGISTER_CONTENT_CHECK(CampUpgradeSettings);

// Throws std::out_of_range for a type without an entry as well as for a level outside its list. A
// negative level also throws, because the cast turns it into a huge index.
const CampUpgradeConfiguration& CampUpgradeSettings::At(CampUpgradeType type, int level) const {
    auto kind = std::ranges::find(_campUpgrades, type, &Kind::CampUpgradeType);
    if (kind == _campUpgrades.end()) throw std::out_of_range("no upgrades of " + reflect::NameOf(type));
    return kind->CampUpgradeConfigurations.at(static_cast<std::size_t>(level));
}

void CampUpgradeSettings::Check(ContentFaults& faults) const {
    for (auto type : reflect::ValuesOf<CampUpgradeType>()) {
        auto kind = std::ranges::find(_campUpgrades, type, &Kind::CampUpgradeType);
        // Six entries, since level 0 is a configuration too. The end test stands first so that a
        // missing kind is reported and not dereferenced.
        faults.Require(kind != _campUpgrades.end() && std::ssize(kind->CampUpgradeConfigurations) == HighestLevel + 1,
                       "_campUpgrades", reflect::NameOf(type) + " needs the levels 0 to 5");
    }
}

namespace {

/// Shelter, fence and store. The day's first level is built by hand; every further one takes gems, and more each time.
class CampUpgradeActivity : public IslandEntry {
    ecs::Filter<ecs::Inc<NextIteration>> _newDay{this};
    using Choice = DropdownSettings<CampUpgradeType>;

    static const CampUpgradeSettings& Tuning() { return CampUpgradeSettings::Get(); }
    static const TextResource& Words() { return Tuning()._textCampUpgrade; }
    static int LevelOf(CampUpgradeType type) { return Island().Camp().LevelOf(type); }
    static int& BuiltToday() { return Island().LiveFlags().IterationUpgrades; }

public:
    CampUpgradeActivity() : IslandEntry({NavigationElementType::CampUpgradeActivity}) {}

    // The effects are added anew on each new day, at the level reached, level 0 included. Nothing
    // happens while no NextIteration is around.
    void Run() override {
        if (_newDay.Empty()) return;
        for (const auto& [type, level] : Island().Camp().Upgrades) {
            const CampUpgradeConfiguration& built = Tuning().At(type, level);
            for (const auto& change : built.ChangeCampParameterFromUpgrades)
                Island().ValueOf(change.Type).Inc(change.Value);
            for (const auto& change : built.ChangeCharacterParameterFromUpgrades)
                Island().ValueOf(change.Type).Inc(change.Value);
        }
    }

private:
    static std::string LevelText(const std::string& what, CampUpgradeType type, int level) {
        return Words()("upgrade_" + what + "_" + reflect::NameOf(type) + "_" + std::to_string(level));
    }
    // The sign follows the distance from the neutral level: with a neutral level of 0, level 0
    // passes the sign of 0 and level 3 the sign of 3.
    static std::string SignedText(const std::string& what, CampUpgradeType type, int level) {
        return TextUtils::SignColoredForm(LevelText(what, type, level),
                                          MathUtils::Sign(level - Tuning()._neutralLevel));
    }
    // Needs a type below HighestLevel: at level 5 it would ask for level 6 and throw.
    // StartActivity ensures this by leaving finished types out of the dropdown.
    static const CampUpgradeConfiguration& NextOf(CampUpgradeType type) { return Tuning().At(type, LevelOf(type) + 1); }
    // The price grows with the day's counter, counted as at least 1. With a GemPrice of 10, a
    // counter of 0 or 1 gives 10 and a counter of 3 gives 30. The product is formed in 64 bits and
    // capped, so it can't overflow the int.
    static int GemsFor(CampUpgradeType type) {
        return static_cast<int>(
            std::min<std::int64_t>(std::int64_t(std::max(BuiltToday(), 1)) * NextOf(type).GemPrice, INT32_MAX));
    }

    void StartActivity(NavigationElementType) override {
        DefaultPopup popup{.HeaderText = Words()("title")};
        auto choice = std::make_shared<Choice>("kind");
        choice->Title = Words()("dropdown_title");
        for (const auto& [type, level] : Island().Camp().Upgrades) {
            InfoCardsSettings card{Words()("upgrade_title_" + reflect::NameOf(type)), Tuning().Level(level),
                                   LevelText("content", type, level), SignedText("effect", type, level),
                                   Tuning().At(type, level).Icon};
            if (level < CampUpgradeSettings::HighestLevel) {
                // The size is taken before Add below, so it is the index this type is about to
                // get. Card and dropdown positions can differ: if the first upgrade is at level 5,
                // the second card selects entry 0.
                card.Action = [entry = static_cast<int>(choice->DropdownContent.size())](DefaultPopupView& view) {
                    view.DropDowns.at(0)->SetKey(entry);
                };
                choice->Add(LevelText("dropdown", type, level + 1), type);
            }
            popup.InfoCardSettings.push_back(std::move(card));
        }
        // Once all upgrades are at the top there is nothing to ask, and the popup just shows the
        // cards.
        if (choice->DropdownContent.empty())
            popup.ActionsSettings = {OkButton()};
        else
            AskWhat(popup, choice);
        Raise(std::move(popup));
    }

    static void AskWhat(DefaultPopup& popup, const std::shared_ptr<Choice>& choice) {
        auto chosenIn = [](DefaultPopupView& view) { return view.DropDowns.at(0)->CurrentValue<CampUpgradeType>(); };
        choice->OnValueChanged = [chosenIn](DefaultPopupView& view) { ShowChoice(view, chosenIn(view)); };
        popup.DropdownSettings = {choice};
        popup.InfoTextSettings = {{.Title = Words()(BuiltToday() == 0 ? "cost" : "gem_cost")}};
        popup.InfoBarSettings = {
            AdventureUtils::GetBarSettings(Island().ValueOf(CharacterParameterType::Supplies), Words()("supplies")),
            AdventureUtils::GetBarSettings(Island().ValueOf(CharacterParameterType::Endurance), Words()("energy"))};
        ActionButtonSettings build = Closing(Words()("build"));
        build.DropdownsChoiceIsRequired = true;
        build.ActionWithInstance = [chosenIn](PopupViewBase& view) {
            Build(chosenIn(static_cast<DefaultPopupView&>(view)));
        };
        popup.ActionsSettings = {Closing(CommonText("cancel")), build};
    }

    // Card i belongs to upgrade i, because StartActivity pushes one card per upgrade in the same
    // order. Skipping or sorting cards there would highlight the wrong frame here.
    static void ShowChoice(DefaultPopupView& view, CampUpgradeType type) {
        const auto& upgrades = Island().Camp().Upgrades;
        for (std::size_t i = 0; i < view.CardViews.size(); ++i)
            view.CardViews[i]->FrameState(upgrades.at(i).CampUpgradeType == type);
        InfoTextView& line = *view.InfoTexts().at(0);
        if (BuiltToday() == 0)
            return line.SetTitle(Words()("cost_value", {MathUtils::ToInt(NextOf(type).SuppliesPrice),
                                                        MathUtils::ToInt(NextOf(type).EnergyPrice)}));
        line.SetTitle(Words()("cost"));
        line.ChangeValue(GemPriceText(GemsFor(type)));
    }

    // The first build of the day asks for supplies and endurance, and offers gems if they don't
    // suffice. CanPay comes first so that nothing is taken in that case.
    static void Build(CampUpgradeType type) {
        if (BuiltToday() > 0) return BuildWithGems(type);
        const Price price{{{CharacterParameterType::Supplies, NextOf(type).SuppliesPrice},
                           {CharacterParameterType::Endurance, NextOf(type).EnergyPrice}}};
        if (!price.CanPay()) return CrystalUpgradePopup(type);
        price.Pay();
        UpgradeResult(type);
    }

    static void CrystalUpgradePopup(CampUpgradeType type) {
        ActionButtonSettings build = Closing(Words()("build"), [type] { BuildWithGems(type); });
        build.TooDear = InGameShop::IsTooDear(GemsFor(type));
        Raise(DefaultPopup{.HeaderText = Words()("title"),
                           .ContentText = Words()("gem_content"),
                           .Icon = Tuning().At(type, LevelOf(type)).Icon,
                           .ActionsSettings = {Closing(CommonText("cancel")), build},
                           .InfoTextSettings = {{.Title = Words()("gem_cost"), .Value = GemPriceText(GemsFor(type))}}});
    }

    /// It counts twice.
    static void BuildWithGems(CampUpgradeType type) {
        Buy(GemsFor(type), GemPurchaseType::CampUpgrade, [type] {
            // UpgradeResult adds one more, so a counter of 1 becomes 3 and the next gem price is
            // three times GemPrice, not twice.
            ++BuiltToday();
            UpgradeResult(type);
        });
    }

    // The level is raised first, and the texts, the event and the icon then use the new one. The
    // type has to be among the camp's upgrades, as the search result is used directly.
    static void UpgradeResult(CampUpgradeType type) {
        const int level = ++std::ranges::find(Island().Camp().Upgrades, type, &CampUpgrade::CampUpgradeType)->Level;
        AdventureUtils::AddDiaryEntry(LevelText("agelog", type, level));
        AdventureAnalytics::SendEvent(
            AdventureEvents::ADVIslandCampUpgraded,
            {{AdventureEventsData::UpgradeType, reflect::NameOf(type)}, {AdventureEventsData::UpgradeStage, level}});
        Raise(ResultPopup{.HeaderText = Words()("title"),
                          .ContentText = LevelText("result", type, level),
                          .Icon = Tuning().At(type, level).Icon,
                          .Accent = "sky",
                          .InfoTextSettings = {{.Title = Words()("effect"), .Value = SignedText("info", type, level)}},
                          .ActionsSettings = {OkButton()}});
        // A first build paid with supplies leaves the counter at 1, which turns the following ones
        // to gems.
        ++BuiltToday();
    }
};
REGISTER_SYSTEM(CampUpgradeActivity);

} // namespace
} // namespace Adventure
