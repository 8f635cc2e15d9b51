/*
 * Builds the rows of an encounter's result from ready words and the item settings, and colours
 * them as a gain, a loss or a bonus that was missed.
 */
#include "game/adventure/ui/popups/EncounterPopup.h"

#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/TextUtils.h"
#include "game/adventure/items/ItemsSettings.h"

namespace Adventure {

EncounterBonusInfo SignBonusInfo(const std::string& bonus, MathUtils::NumericSign sign) {
    return {.Title = TextUtils::SignColoredForm(bonus, sign)};
}

EncounterBonusInfo ItemBonusInfo(ItemType type) {
    return {.Title = ItemsSettings::Get().ItemTitle(type), .Icon = ItemsSettings::Get().IconOf(type)};
}

EncounterBonusInfo ItemBonusInfo(ItemType type, EncounterBonusOperationType operation) {
    using enum MathUtils::NumericSign;
    EncounterBonusInfo row = ItemBonusInfo(type);
    // The item's title is first set into the phrase of the operation and the whole is then
    // coloured. Any operation but Add counts as a loss.
    row.Title =
        TextUtils::SignColoredForm(StringUtils::Format(ItemsSettings::Get().ItemOperation(operation), {row.Title}),
                                   operation == EncounterBonusOperationType::Add ? Plus : Minus);
    return row;
}

EncounterBonusInfo ItemUsageBonusInfo(const std::string& condition, const std::string& bonus, bool state,
                                      std::optional<ItemType> item) {
    // A missed bonus shows only its condition. The item is not read, so it may be empty, and the
    // row has no icon.
    if (!state) return {TextUtils::InactiveColorForm(IslandText("no_bonus")), TextUtils::InactiveColorForm(condition)};
    // Here an item is required: value() throws without one.
    return {IslandText("bonus"), TextUtils::ItemForm(bonus, item.value()), ItemsSettings::Get().IconOf(*item)};
}

EncounterBonusInfo CompanionBonusInfo(const std::string& condition, const std::string& bonus, bool state,
                                      std::optional<NpcProfessionType> profession) {
    if (!state)
        return {TextUtils::InactiveColorForm(IslandText("no_bonus") + ":"), TextUtils::InactiveColorForm(condition)};
    // A companion without a profession gets the general colouring.
    return {IslandText("bonus") + ":",
            profession ? TextUtils::ProfessionForm(bonus, *profession) : TextUtils::CompanionForm(bonus)};
}

} // namespace Adventure
