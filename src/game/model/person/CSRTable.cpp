/*
 * Looks up a reaction in three nested steps: conformity band, relationship key, sexuality.
 * SetDefault on the table builds four bands, and each band fills its own rows for the known
 * relationships and sexualities. GetReaction takes the first match at each step.
 */
#include "game/model/person/CSRTable.h"

#include <algorithm>

ConformityReactionDependency& ConformityReactionDependency::SetDefault(FloatRange range) {
    ConformityRange = range;
    Dependencies.clear();
    auto add = [this](std::string key) {
        // The "None" key is skipped for both enumerations and added once after them, so it is not
        // listed twice.
        if (key == NOBODY_KEY) return;
        Dependencies.push_back({std::move(key), {}});
    };
    for (auto family : reflect::ValuesOf<FamilyRelationshipType>()) add(reflect::NameOf(family));
    for (auto personal : reflect::ValuesOf<PersonalRelationshipType>()) add(reflect::NameOf(personal));
    Dependencies.push_back({NOBODY_KEY, {}});
    for (auto& row : Dependencies)
        for (auto sexuality : reflect::ValuesOf<Sexuality>()) row.Dependencies.push_back({sexuality, {}});
    return *this;
}

// The lower bound belongs to a band and the upper does not: a conformity of 0 lands in 0 to 30,
// not in -30 to 0. A found row still draws its answer at random from its range.
float CSRTable::GetReaction(float conformity, const std::string& relationshipKey, Sexuality sexuality) const {
    auto band = std::ranges::find_if(Dependencies, [&](const ConformityReactionDependency& row) {
        return row.ConformityRange.Min <= conformity && conformity < row.ConformityRange.Max;
    });
    if (band == Dependencies.end()) return 0;
    auto relation =
        std::ranges::find(band->Dependencies, relationshipKey, &RelationshipReactionDependency::RelationshipKey);
    if (relation == band->Dependencies.end()) return 0;
    auto row = std::ranges::find(relation->Dependencies, sexuality, &SexualityReactionDependency::Sexuality);
    return row == relation->Dependencies.end() ? 0 : row->Reaction.GetRandom();
}

void CSRTable::SetDefault() {
    Dependencies.clear();
    // The last band ends at 50.1 because upper bounds are excluded; with 50 a conformity of
    // exactly 50 would find no band.
    for (FloatRange band : {FloatRange(-50, -30), FloatRange(-30, 0), FloatRange(0, 30), FloatRange(30, 50.1f)})
        Dependencies.emplace_back().SetDefault(band);
}
