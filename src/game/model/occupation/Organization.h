#pragma once

#include "engine/Reflect.h"
#include "game/model/occupation/Occupation.h"

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

class Location;
class PartTimeVacancy;
class Vacancy;
enum class EducationType : std::int32_t;

ENUM(OrganizationType, Unknown = 0)
ENUM(ScopeType, Undefined = 0, Education = 1, Trading = 2, ScopeType_2 = 3, ScopeType_3 = 4)

/// A class, shift or team: whose services lie in one group know each other.
class ServiceGroup {
public:
    explicit ServiceGroup(std::string id) : Id(std::move(id)) {}

    const std::string Id;
    const std::vector<std::shared_ptr<Service>>& Services() const { return _services; }
    bool Has(const Service& service) const;
    void AddService(std::shared_ptr<Service> service) { _services.push_back(std::move(service)); }
    bool RemoveService(const Service& service);

private:
    friend class Organization;
    std::vector<std::shared_ptr<Service>> _services;
};

/// An employer, a school, a prison or a place of part-time work. A service keeps its organisation alive, so that who
/// once worked there still knows the name; `Close` ends the opposite hold.
class Organization : public std::enable_shared_from_this<Organization> {
public:
    Organization(std::string id, std::shared_ptr<::Location> location, std::string defaultGroupId = {});

    const std::string Id;
    /// Without a name of its own a school or prison is called after its first place.
    std::string Name() const;
    void SetName(std::string name) { _name = std::move(name); }

    /// First those of the default group, then the others in the order of the groups.
    std::vector<std::shared_ptr<Service>> Services() const;
    bool HasServices() const {
        return Any([](const Service&) { return true; });
    }
    /// Whether `condition` holds for one of the services; costs no copy of the list.
    template<class Condition> bool Any(Condition&& condition) const {
        auto in = [&](const ServiceGroup& group) {
            return std::any_of(group.Services().begin(), group.Services().end(),
                               [&](const auto& service) { return bool(condition(*service)); });
        };
        return in(_defaultGroup) || std::any_of(_groups.begin(), _groups.end(), in);
    }
    /// A school for this kind of education and no other.
    bool Teaches(EducationType type) const;
    const std::vector<std::shared_ptr<Service>>& DefaultGroupServices() const { return _defaultGroup.Services(); }
    const std::vector<ServiceGroup>& NonDefaultGroup() const { return _groups; }
    const ServiceGroup& DefaultGroup() const { return _defaultGroup; }

    void AddGroup(std::string id) { _groups.emplace_back(std::move(id)); }
    void AddService(std::shared_ptr<Service> service);
    /// No id stands for the first group beside the default one; an unknown id opens a new group.
    void AddServiceInGroup(std::shared_ptr<Service> service, const std::string& id);
    void RemoveService(const Service& service);
    void MoveServiceInDefaultGroup(std::shared_ptr<Service> service);
    /// Empty when no group holds the service.
    std::string GetGroupIdByService(const Service& service) const;

    void AddVacancy(std::shared_ptr<Vacancy> vacancy) { SimpleVacancies.push_back(std::move(vacancy)); }
    void RemoveVacancy(const Vacancy& vacancy);

    /// Lets go of everything it offers. Whoever takes an organisation out of the world calls this.
    void Close();

    std::vector<std::shared_ptr<Vacancy>> SimpleVacancies;
    std::vector<std::shared_ptr<PartTimeVacancy>> PartTimeVacancies;
    std::shared_ptr<::Location> Location;
    OrganizationType Type = OrganizationType::Unknown;
    ::ScopeType ScopeType = ::ScopeType::Undefined;

private:
    std::vector<ServiceGroup> _groups;
    ServiceGroup _defaultGroup;
    std::string _name;
};
