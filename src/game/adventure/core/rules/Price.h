#pragma once

#include "game/model/parameters/Parameters.h"

#include <optional>
#include <vector>

namespace Adventure {

/// One amount of a price as a button shows it.
struct ResourceCondition {
    std::string ParameterKey, ValueString;
};

/// What something costs the castaway: `Price{{{Endurance, 50}, {Supplies, 35}}}`.
struct Price {
    struct Row {
        CharacterParameterType Type{};
        float Amount = 0;
    };
    std::vector<Row> Rows;

    /// The first of which there is too little. Exactly the amount is enough, but of the will 1 must remain.
    std::optional<CharacterParameterType> Lacking() const;
    bool CanPay() const { return !Lacking(); }
    /// Whether or not it is there.
    void Pay() const;
    /// Pays, or shakes the bar of whatever is lacking in the open popup.
    bool PayOrShake() const;
    std::vector<ResourceCondition> Conditions() const;

    /// The id of the bar that is shaken for this parameter: "endurance".
    static std::string BarIdOf(CharacterParameterType type);
};

/// Entries of the menus whose button names a price.
class ICommunicationConditions {
public:
    virtual ~ICommunicationConditions() = default;
    virtual bool IsConditionsMet() const = 0;
    virtual std::vector<ResourceCondition> GetUIConditionList() const = 0;
};

} // namespace Adventure
