/*
 * Applies an encounter's bonuses to the camp and turns what they left behind into rows for the
 * popup. `Apply` sends each bonus through the rule; `List` then reads marked entities and open
 * requests from the world, so it has to run after `Apply` and before those are served. `Head`
 * comes after `List`, because it does nothing while there are no rows.
 */
#include "game/adventure/encounter/Outcome.h"

#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/TextUtils.h"
#include "game/adventure/items/ItemsSettings.h"

namespace Adventure {

namespace {

template<class... Marks> std::vector<ecs::Entity> Marked() {
    return AdventureModel::Listed(ecs::Query<ecs::Inc<Marks...>>(*Island().World()));
}

EncounterBonusInfo LossRow(const std::string& words, const ui::Sprite& icon) {
    EncounterBonusInfo row = SignBonusInfo(words, MathUtils::NumericSign::Minus);
    row.Icon = icon;
    return row;
}

std::vector<EncounterBonusInfo> RowsOf(Outcome::Mark mark, const Outcome::Listing& listing, const TextResource& words) {
    using enum EncounterBonusOperationType;
    std::vector<EncounterBonusInfo> rows;
    switch (mark) {
    case Outcome::Mark::LostItems:
        for (ecs::Entity item : Marked<AdventureItem, DestroyedByBonus>()) {
            const ItemType type = item.At<AdventureItem>().ItemType;
            const EncounterBonusInfo plain = ItemBonusInfo(type);
            // Without a key the item gets the standard row of a loss. With one, its title goes
            // into the encounter's own words and its icon is taken over.
            rows.push_back(listing.ItemKey.empty() ? ItemBonusInfo(type, Subtract)
                                                   : LossRow(words(listing.ItemKey, {plain.Title}), plain.Icon));
        }
        break;
    case Outcome::Mark::FoundItems:
        for (ItemType type : FoundItems()) // of most things a second one is left where it was
            if (ItemsSettings::IsItemConsumable(type) || !Island().Holds(type))
                rows.push_back(ItemBonusInfo(type, Add));
        break;
    case Outcome::Mark::NewSurvivors:
        // However many come, they share one row: three requests give a single row with the number
        // 3, and none gives no row.
        if (const std::size_t count = Marked<AdventureGenerateNpcRequest>().size())
            rows.push_back(SignBonusInfo(IslandText("npc_add", {count}), MathUtils::NumericSign::Plus));
        break;
    case Outcome::Mark::LostSurvivors:
        for (ecs::Entity survivor : Outcome::LostSurvivors())
            rows.push_back(LossRow(words(listing.SurvivorKey, {TextUtils::NpcNameString(survivor)}),
                                   AdventureCommonSettings::Get().TombstoneIcon));
        break;
    }
    return rows;
}

} // namespace

std::vector<ItemType> FoundItems() {
    std::vector<ItemType> found;
    for (ecs::Entity request : Marked<AdventureGenerateItemRequest>())
        found.push_back(request.At<AdventureGenerateItemRequest>().ItemType);
    return found;
}

std::vector<ecs::Entity> Outcome::LostSurvivors() { return Marked<Components::NpcComponent, DestroyedByBonus>(); }

void Outcome::Apply(const std::vector<EncounterBonus>& bonuses, const Rules::Rule& rule, const Rules::Party& party) {
    // The rule may turn one bonus into none, one or several. With the default rule, which has no
    // lines, it is applied as it stands.
    for (const EncounterBonus& bonus : bonuses)
        for (const EncounterBonus& applied : rule.Process(bonus, party)) BonusUtils::ApplyBonus(applied);
}

void Outcome::Pay(float endurance) { Island().ValueOf(CharacterParameterType::Endurance).Dec(endurance); }

void Outcome::List(const Listing& listing, const TextResource& words) {
    for (Mark mark : listing.Marks) {
        std::vector<EncounterBonusInfo> rows = RowsOf(mark, listing, words);
        // Only the rows of this mark are turned round; the marks keep the order of the listing.
        // Lost items A and B come out as B, A, still ahead of the rows of the next mark.
        if (listing.LastFirst) std::ranges::reverse(rows);
        Rows.insert(Rows.end(), rows.begin(), rows.end());
    }
}

void Outcome::Head(const char* commonKey) {
    if (!Rows.empty()) Rows.insert(Rows.begin(), {.Title = IslandText(commonKey)});
}

} // namespace Adventure
