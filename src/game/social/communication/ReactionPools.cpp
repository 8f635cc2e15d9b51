/*
 * Spreads a named pool into flat rows, one for each of its reactions at each age stage except
 * `Default`; an unknown name gives no rows.
 */
#include "game/social/communication/ReactionPools.h"

REGISTER_SETTINGS(ReactionPools);

std::vector<SimpleReactionsPool> ReactionPool::Rows() const {
    std::vector<SimpleReactionsPool> rows;
    const auto* pool = SettingsProvider::Get<ReactionPools>().Pools.Find(Name);
    if (!pool) return rows;
    for (AgeStage stage : reflect::ValuesOf<AgeStage>()) {
        if (stage == AgeStage::Default) continue;
        const auto* own = pool->ByAge.Find(stage);
        for (const auto& [reaction, face] : pool->Reactions) {
            // The age's own face wins over the common one. A reaction that stands only in `ByAge`
            // gets no row.
            const AnimationType* other = own ? own->Find(reaction) : nullptr;
            rows.push_back({reaction, stage, other ? *other : face});
        }
    }
    return rows;
}
