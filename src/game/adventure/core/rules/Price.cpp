/*
 * Tests a price row by row against the castaway's parameters and takes it off. The same test of a
 * row decides whether the price can be paid and which bars shake, so the two answers agree. Paying
 * itself tests nothing, so callers ask first or use the variant that shakes.
 */
#include "game/adventure/core/rules/Price.h"

#include "engine/Reflect.h"
#include "engine/Text.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/core/EventSystem.h"
#include "game/core/text/StringUtils.h"
#include "game/model/parameters/Parameters.h"
#include "game/ui/popups/ShowPopup.h"

#include <algorithm>

namespace Adventure {
namespace {
/// Who has no will left dies, so that some of it has to remain.
bool IsLacking(const Price::Row& row) {
    // A Mind cost of 20 needs a value of 21, while a cost of 0 reserves nothing and passes even at
    // 0.
    const float kept = row.Type == CharacterParameterType::Mind && row.Amount > 0 ? 1 : 0;
    return Island().ValueOf(row.Type).Value() < row.Amount + kept;
}
} // namespace

std::optional<CharacterParameterType> Price::Lacking() const {
    auto row = std::ranges::find_if(Rows, &IsLacking);
    return row == Rows.end() ? std::nullopt : std::optional(row->Type);
}

void Price::Pay() const {
    for (const Row& row : Rows) Island().ValueOf(row.Type).Dec(row.Amount);
}

bool Price::PayOrShake() const {
    // Runs through all rows before the check below, so a price that lacks two parameters shakes
    // both bars.
    for (const Row& row : Rows)
        if (IsLacking(row)) EventSystem::Send(Messages::InteractivityStep_OnDoShakeInvoke(BarIdOf(row.Type)));
    if (!CanPay()) return false;
    Pay();
    return true;
}

std::vector<ResourceCondition> Price::Conditions() const {
    std::vector<ResourceCondition> conditions;
    for (const Row& row : Rows)
        conditions.push_back({reflect::NameOf(row.Type), StringUtils::Argument(row.Amount).Text});
    return conditions;
}

std::string Price::BarIdOf(CharacterParameterType type) { return text::Lower(reflect::NameOf(type)); }

} // namespace Adventure
