/*
 * Groups the parameters of one owner under an enum key and passes their separate change signals on
 * as one signal that also names the kind. Add stores a parameter and subscribes to it, and Restore
 * goes through Add as well, so loaded parameters are announced like new ones. Saving splits them
 * into two lists, plain and DoubleParameter, since the latter must keep its two parts apart. Both
 * lists identify a parameter by its enum name, which ParseElement turns back into a key.
 */
#pragma once

#include "engine/Exactly.h"
#include "engine/OrderedMap.h"
#include "game/model/parameters/Parameter.h"

#include <functional>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

// 15 and 18 belong to no kind. ParseElement also accepts numbers, so shifting the members would
// make a numeric id mean another kind.
ENUM(ParameterType, Looks, Health, Smarts, Happiness, Relationship, Kindness, Conformity, Optimism, Extroversion, Crazy,
     Strength, Sympathy, Willpower, Endurance, Generosity, Stress = 16, Dexterity, Fertility = 19, Karma, Authority,
     Diligence, Dangerous, Training)
ENUM(SkillType, Art, Physical, IT, Tech, Academic, Math, Med, Applied)
ENUM(AssetParameterType, Condition, YearlyExpense)

// The island.
ENUM(CharacterParameterType, Endurance, Supplies, Mind, Health)
ENUM(NpcParameterType, Trust, Attraction)
ENUM(CampParameterType, IslandExplored, Mood)

namespace detail {
/// By its exact name or its number. What is neither is reported.
std::optional<std::int64_t> ParseElement(const reflect::EnumTable& table, std::string_view name);
} // namespace detail

/// The parameters of one owner by their kind.
///
///     person.Parameters->Get(ParameterType::Happiness)->Inc(5);
template<class T> class Parameters {
public:
    using Members = engine::OrderedMap<T, std::shared_ptr<Parameter>>;

    Parameters() = default;
    // The forwarders capture this, so in a copy they would still point at the first object.
    Parameters(const Parameters&) = delete;
    Parameters& operator=(const Parameters&) = delete;

    /// The first one of a kind stays; changes of every one that was added are announced.
    void Add(T id, std::shared_ptr<Parameter> parameter) {
        // Must come before the parameter is moved into the map below.
        _forwarders.push_back(parameter->OnValueChanged.Subscribe(
            [this, id](float from, float to) { OnParamValueChanged(id, from, to); }));
        if (!_parameters.Has(id)) _parameters[id] = std::move(parameter);
    }
    /// None when the owner has no such parameter.
    Parameter* Get(T id) const {
        const std::shared_ptr<Parameter>* found = _parameters.Find(id);
        return found ? found->get() : nullptr;
    }
    // Null when absent, but a plain Parameter under this kind makes the reference cast throw
    // std::bad_cast.
    DoubleParameter* GetDouble(T id) const {
        Parameter* found = Get(id);
        return found ? &dynamic_cast<DoubleParameter&>(*found) : nullptr;
    }
    // Only the map entry goes; its subscription stays in _forwarders.
    void Remove(T id) { _parameters.Erase(id); }
    void ClearAll() { _parameters.Clear(); }
    const Members& All() const { return _parameters; }
    // The result shares the parameters with this object, so changing one there changes it here.
    // Without a condition it takes them all.
    Members ToDictionary(const std::function<bool(const Parameter&)>& condition = {}) const {
        Members chosen;
        for (const auto& [id, parameter] : _parameters)
            if (!condition || condition(*parameter)) chosen[id] = parameter;
        return chosen;
    }

    /// Kind, old value, new value.
    engine::Signal<T, float, float> OnParamValueChanged;

    std::vector<Save::ParameterSaveData> SaveList() const {
        std::vector<Save::ParameterSaveData> list;
        list.reserve(_parameters.Count());
        // SaveData would write the total of a DoubleParameter as one value and lose the split, so
        // those are left to SaveDoubleList.
        for (const auto& [id, parameter] : _parameters)
            if (!engine::Exactly<const DoubleParameter>(parameter.get()))
                list.push_back(parameter->SaveData(reflect::NameOf(id)));
        return list;
    }
    std::vector<Save::DoubleParameterSaveData> SaveDoubleList() const {
        std::vector<Save::DoubleParameterSaveData> list;
        for (const auto& [id, parameter] : _parameters)
            if (auto* twofold = engine::Exactly<const DoubleParameter>(parameter.get()))
                list.push_back(twofold->SaveDoubleData(reflect::NameOf(id)));
        return list;
    }
    void Restore(const std::vector<Save::ParameterSaveData>& list) { RestoreAs<Parameter>(list); }
    void Restore(const std::vector<Save::DoubleParameterSaveData>& list) { RestoreAs<DoubleParameter>(list); }

private:
    // An entry with an unknown id is skipped, as ParseElement has already reported it. A kind that
    // is already present keeps its old parameter, because Add does not replace.
    template<class Kind, class SaveData> void RestoreAs(const std::vector<SaveData>& list) {
        for (const SaveData& save : list) {
            auto id = detail::ParseElement(EnumTableOf(static_cast<T*>(nullptr)), save.Id);
            // An empty range would make NormalizedValue divide by zero.
            if (id && save.Min < save.Max)
                Add(static_cast<T>(*id), std::make_shared<Kind>(save));
            else if (id)
                CommonUtils::SendHandledError("The saved parameter " + save.Id + " has no range");
        }
    }

    Members _parameters;
    // Declared last and so destroyed first, before the parameters and the signal that the
    // callbacks raise.
    std::vector<engine::Subscription> _forwarders;
};
