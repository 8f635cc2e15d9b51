/*
 * Lets the player give one order to each trade in the camp and rolls how each order ends. The
 * entry's button opens a popup with a dropdown per trade; confirming hands the dropdowns to
 * GiveOrdersResult, which rolls an ending for each, applies it through Carry and raises a second
 * popup with the resulting lines. The GiveOrdersUsed flag ties this together: it is set once the
 * results are raised, disables the entry, and is cleared by Run on a new day. The lookup and the
 * content check of the orders are defined here too.
 */
#include "engine/Reflect.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/System.h"
#include "game/adventure/camp/GiveOrdersActivitySettings.h"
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
#include "game/adventure/core/rules/Rolls.h"
#include "game/adventure/items/ItemsSettings.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/core/ContentCheck.h"
#include "game/core/MathUtils.h"
#include "game/core/NavigationElementType.h"
#include "game/core/SettingsProvider.h"
#include "game/model/parameters/Parameters.h"
#include "game/ui/navigation/NavigationElement.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/DefaultPopupView.h"
#include "game/ui/popups/PopupViewBase.h"
#include "game/ui/popups/ResultPopup.h"
#include "game/ui/popups/parts/DropdownSettings.h"
#include "game/ui/popups/parts/DropdownWithTitle.h"

#include <algorithm>
#include <cmath>

namespace Adventure {

REGISTER_SETTINGS(GiveOrdersActivitySettings);
REGISTER_CONTENT_CHECK(GiveOrdersActivitySettings);

// The fallback is static so that the returned reference outlives the call. If a trade is listed
// twice, the first entry wins and the second is never reached.
const SpecialistOrders& GiveOrdersActivitySettings::OrdersOf(NpcProfessionType profession) const {
    static const SpecialistOrders none;
    auto found = std::ranges::find(_specialistOrders, profession, &SpecialistOrders::NpcProfession);
    return found == _specialistOrders.end() ? none : *found;
}

void GiveOrdersActivitySettings::Check(ContentFaults& faults) const {
    // Goes through the enum and not the list, so a trade that the content leaves out is caught as
    // well: OrdersOf returns the empty fallback, which then fails the test for having an order.
    for (auto profession : reflect::ValuesOf<NpcProfessionType>()) {
        const std::string field = "_specialistOrders " + reflect::NameOf(profession);
        faults.Require(!OrdersOf(profession).OrderEndVariants.empty(), field, "has no order");
        // Each order is checked on its own because a roll is made among the endings of the one
        // chosen order, not across the trade.
        for (const Orders& order : OrdersOf(profession).OrderEndVariants)
            RequireEveryRoll(faults, field, order.EndVariants, &OrderEndVariant::Chance);
    }
}

namespace {

/// Once a day every trade gets one order.
class GiveOrdersActivity : public IslandEntry {
    ecs::Filter<ecs::Inc<NextIteration>> _newDay{this};
    static constexpr auto Type = NavigationElementType::GiveOrdersActivity;
    static const GiveOrdersActivitySettings& Tuning() { return GiveOrdersActivitySettings::Get(); }

public:
    GiveOrdersActivity() : IslandEntry({Type}) {}

    void Run() override {
        // The flag is touched only while a NextIteration entity exists; in any other run it keeps
        // its value, so the orders stay spent for the rest of the day.
        if (!_newDay.Empty()) Island().LiveFlags().GiveOrdersUsed = false;
    }
    bool IsEnable(NavigationElementType) override { return !Island().GetFlags().GiveOrdersUsed; }
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType) override {
        return ButtonWith(Type, Tuning()._text("title"), Tuning()._text("description"));
    }

private:
    void StartActivity(NavigationElementType) override {
        const TextResource& words = Tuning()._text;
        DefaultPopup popup{.HeaderText = words("title"), .ContentText = words("content"), .Icon = EntryIcon(Type)};
        // Several specialists can share a trade, and insert reports true only for the first of
        // them: three specialists of two trades give two dropdowns.
        std::set<NpcProfessionType> met;
        // Relies on every entity in SpecsEntities carrying an NpcProfession, since the optional is
        // dereferenced directly.
        for (ecs::Entity specialist : Island().SpecsEntities())
            if (const auto profession = *ProfessionOf(specialist); met.insert(profession).second)
                popup.DropdownSettings.push_back(ChoiceOf(profession));
        popup.ActionsSettings = {Closing(words("cancel")), Gold(Closing(words("execute")))};
        // back() is the execute button here. An action appended after it, but before this line,
        // would receive the callback instead.
        popup.ActionsSettings.back().ActionWithInstance = [](PopupViewBase& view) {
            // The cast is unchecked, so this callback belongs only on a popup that is shown by a
            // DefaultPopupView.
            GiveOrdersResult(static_cast<DefaultPopupView&>(view).DropDowns);
        };
        Raise(std::move(popup));
    }

    static std::shared_ptr<DropdownSettings<>> ChoiceOf(NpcProfessionType profession) {
        const SpecialistOrders& orders = Tuning().OrdersOf(profession);
        // The value type has to match the CurrentValue<Orders>() call in GiveOrdersResult, because
        // the popup keeps the dropdown only as a DropdownSettings<>.
        auto choice = std::make_shared<DropdownSettings<Orders>>(reflect::NameOf(profession));
        choice->Title = ProfessionName(profession);
        choice->Sprite = orders.Sprite;
        int count = 0;
        // Texts are matched to orders by position: the third order of a trade uses the key that
        // ends in "_dropdown_2". Moving an order in the content therefore means moving its text
        // too.
        for (const Orders& order : orders.OrderEndVariants)
            choice->Add(Tuning()._text(reflect::NameOf(profession) + "_dropdown_" + std::to_string(count++)), order,
                        orders.Sprite);
        // After the loop count equals the number of orders, which bounds the draw of the
        // preselected one.
        choice->DefaultIndex = Chance().Whole(count);
        return choice;
    }

    static void GiveOrdersResult(const std::vector<DropdownWithTitle*>& choices) {
        const TextResource& words = Tuning()._text;
        ResultPopup result;
        for (const DropdownWithTitle* choice : choices) {
            // Held in a local for the whole pass, since end may point into its EndVariants.
            const auto order = choice->CurrentValue<Orders>();
            // Without an ending the trade gets no line. Title, sign and trust all go by the
            // NpcProfessionType of the ending, not by the dropdown, so the content has to set it
            // in each ending.
            if (const auto* end = RollAmong(order.EndVariants, &OrderEndVariant::Chance))
                result.AddTextInfo({.Title = ProfessionName(end->NpcProfessionType),
                                    .Value = Carry(*end),
                                    .LeftValueIcon = Tuning().OrdersOf(end->NpcProfessionType).Sprite});
        }
        AdventureUtils::AddDiaryEntry(words("agelog"));
        result.HeaderText = words("title");
        result.ContentText = words("result");
        result.Icon = EntryIcon(Type);
        result.AddButton(OkButton());
        Raise(std::move(result));
        // Reached only through the execute button, so cancelling the popup leaves the day's orders
        // available.
        Island().LiveFlags().GiveOrdersUsed = true;
        // Sent after Carry has run, so the base properties describe the camp after the orders.
        // SpecialistsCount counts people, not orders: three specialists of two trades send 3.
        AdventureAnalytics::SendEvent(
            AdventureEvents::ADVIslandGiveOrders,
            {{AdventureEventsData::SpecialistsCount, static_cast<int>(Island().SpecsEntities().size())}});
    }

    /// Does it, and gives its line.
    static std::string Carry(const OrderEndVariant& end) {
        const TextResource& words = Tuning()._text;
        // Splits the number: for -2 the text receives 2, while the sign goes to SignColoredForm
        // separately.
        auto line = [&](const char* key, float by) {
            return TextUtils::SignColoredForm(words(key, {std::abs(by)}), MathUtils::Sign(by));
        };
        if (end.Tier1Item) {
            using enum ItemType;
            std::vector<ItemType> finds{Boots, Backpack, Bandanna, FishingRod, Knife, AnestheticPills, EnergyBar};
            // Items that cannot be had now are dropped before the draw, so the choice is made only
            // among the rest.
            std::erase_if(finds, [](ItemType type) { return !CanBeHad(type); });
            // The item is only requested here; whichever system handles the request produces it.
            // The line therefore reports one item without naming it.
            Island().Send(AdventureGenerateItemRequest{Extensions::GetRandomElement(finds)});
            return line("items", 1);
        }
        if (end.Supplies != 0) {
            Island().ValueOf(CharacterParameterType::Supplies).Inc(end.Supplies);
            return line("supplies", end.Supplies);
        }
        // An order is given to a trade, so everyone in it is affected: with a Trust of 5 and two
        // specialists of that trade, both gain 5 and the line shows 5 once.
        if (end.Trust != 0) {
            for (ecs::Entity specialist : Island().SpecsEntities())
                if (ProfessionOf(specialist) == end.NpcProfessionType)
                    StandingOf(specialist, NpcParameterType::Trust).Inc(end.Trust);
            return line("trust", end.Trust);
        }
        if (end.CampMorale != 0) {
            Island().ValueOf(CampParameterType::Mood).Inc(end.CampMorale);
            return line("morale", end.CampMorale);
        }
        // The last effect in the order of precedence; when it is zero too, nothing changes and the
        // player reads the "no_result" text.
        if (end.IslandExpore == 0) return words("no_result");
        Island().ValueOf(CampParameterType::IslandExplored).Inc(end.IslandExpore);
        return line("explore", end.IslandExpore);
    }
};
REGISTER_SYSTEM(GiveOrdersActivity);

} // namespace
} // namespace Adventure
