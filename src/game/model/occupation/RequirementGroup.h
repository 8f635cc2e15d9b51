#pragma once

#include "engine/Reflect.h"

#include <string>
#include <vector>

class Person;

/// One thing a job, school or gang asks of somebody. The description receives what a refusal is made of: a list
/// requirement adds the name of what is missing; a range adds two texts, the lower bound for who is below it and the
/// upper bound for who is above it.
struct IRequirementMatcher {
    virtual ~IRequirementMatcher() = default;
    virtual bool IsMatch(const Person& person, std::vector<std::string>& description) const = 0;
};

ENUM(RequirementGroupCheckType, Any, All)

/// What all requirement groups have in common: the words of a refusal.
class RequirementGroupBase {
public:
    FIELDS(RequirementGroupBase, CheckType, _requirementsDescriptionTextKeyForList,
           _requirementsDescriptionTextKeyForRange)
    RequirementGroupCheckType CheckType = RequirementGroupCheckType::Any;
    /// For one missing item ({0}), and for several.
    std::vector<std::string> _requirementsDescriptionTextKeyForList;
    /// For who is below the range ({0}), and for who is above it.
    std::vector<std::string> _requirementsDescriptionTextKeyForRange;

protected:
    void Describe(const std::vector<std::string>& data, bool ofAge, std::vector<std::string>& description) const;

private:
    std::string RejectForList(const std::vector<std::string>& data) const;
    std::string RejectForRange(const std::vector<std::string>& data, bool ofAge) const;
};

/// Requirements of one kind, all or any of which must be met. An empty group lets everybody in.
template<class T> class RequirementGroup : public RequirementGroupBase, public IRequirementMatcher {
public:
    FIELDS_OF(RequirementGroup, RequirementGroupBase, Requirements)
    std::vector<T> Requirements;

    void Add(T requirement) { Requirements.push_back(std::move(requirement)); }

    bool IsMatch(const Person& person) const {
        std::vector<std::string> data;
        return Check(person, data);
    }
    /// Adds the sentences of a refusal to `description`.
    bool IsMatch(const Person& person, std::vector<std::string>& description) const override {
        std::vector<std::string> data;
        if (Check(person, data)) return true;
        Describe(data, OfAge(), description);
        return false;
    }

protected:
    virtual bool OfAge() const { return false; }

private:
    bool Check(const Person& person, std::vector<std::string>& data) const {
        if (Requirements.empty()) return true;
        bool all = CheckType == RequirementGroupCheckType::All;
        for (const T& requirement : Requirements)
            if (requirement.IsMatch(person, data) != all) return !all;
        return all;
    }
};

/// Has sentences of its own for who is too young or too old.
template<class T> class AgeRequirementGroup : public RequirementGroup<T> {
protected:
    bool OfAge() const override { return true; }
};
