/*
 * Keeps the services of an employer, school or prison in one default group and a list of further
 * groups. Adding a service sets its pointer back to the organisation, and removing it leaves that
 * pointer in place. Services and organisation thus own each other through shared pointers until
 * the service is removed or `Close` empties the groups. Groups and vacancies are searched by
 * object identity, except in `MoveServiceInDefaultGroup`, which first compares ids.
 */
#include "game/model/occupation/Organization.h"

#include "engine/Random.h"
#include "engine/Runtime.h"
#include "game/model/Location.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/underworld/Prison.h"

#include <algorithm>

namespace {

std::string NewId() { return engine::Single<engine::Random>().Guid(); }

template<class Kind> const Kind* FirstOf(const ServiceGroup& group) {
    for (const auto& service : group.Services())
        if (auto* found = dynamic_cast<const Kind*>(service.get())) return found;
    return nullptr;
}

} // namespace

bool ServiceGroup::Has(const Service& service) const {
    return std::any_of(_services.begin(), _services.end(), [&](const auto& held) { return held.get() == &service; });
}

bool ServiceGroup::RemoveService(const Service& service) {
    auto found =
        std::find_if(_services.begin(), _services.end(), [&](const auto& held) { return held.get() == &service; });
    if (found == _services.end()) return false;
    _services.erase(found);
    return true;
}

// A null location becomes the default one, and an empty group id is replaced by a new random one,
// so that the default group can be addressed by id.
Organization::Organization(std::string id, std::shared_ptr<::Location> location, std::string defaultGroupId)
    : Id(std::move(id)),
      Location(location ? std::move(location) : ::Location::Default()),
      _defaultGroup(defaultGroupId.empty() ? NewId() : std::move(defaultGroupId)) {}

std::string Organization::Name() const {
    // A set name wins. Otherwise only the default group is searched, with a school place preferred
    // to a prison, and the result is empty if it holds neither.
    if (!_name.empty()) return _name;
    if (auto* education = FirstOf<EducationService>(_defaultGroup)) return education->Name(nullptr);
    if (auto* prison = FirstOf<Prison>(_defaultGroup)) return prison->Name(nullptr);
    return {};
}

bool Organization::Teaches(EducationType type) const {
    bool teaches = false;
    // Services that are no school places are ignored. Two primary school places and a job teach
    // `PrimarySchool`; one added high school place makes the answer false, and so does having no
    // place at all.
    bool other = Any([&](const Service& service) {
        auto* place = dynamic_cast<const EducationService*>(&service);
        teaches |= place != nullptr;
        return place && place->Type != type;
    });
    return teaches && !other;
}

// Returns a copy, so the groups may change while a caller walks the result.
std::vector<std::shared_ptr<Service>> Organization::Services() const {
    std::vector<std::shared_ptr<Service>> all = _defaultGroup.Services();
    for (const ServiceGroup& group : _groups) all.insert(all.end(), group.Services().begin(), group.Services().end());
    return all;
}

void Organization::AddService(std::shared_ptr<Service> service) {
    // `shared_from_this` requires that a `shared_ptr` already owns the organisation; one on the
    // stack would throw here.
    service->Organization = shared_from_this();
    _defaultGroup.AddService(std::move(service));
}

void Organization::AddServiceInGroup(std::shared_ptr<Service> service, const std::string& id) {
    ServiceGroup* group = nullptr;
    if (id.empty()) {
        if (_groups.empty()) AddGroup(NewId());
        group = &_groups.front();
    } else {
        for (ServiceGroup& other : _groups)
            if (!group && other.Id == id) group = &other;
        // The default group is tried after the others and before a new group is opened, so its id
        // never creates a second group of that name.
        if (!group && id == _defaultGroup.Id) group = &_defaultGroup;
        // Growing `_groups` may move its elements, so references to groups kept from earlier calls
        // become invalid.
        if (!group) group = &_groups.emplace_back(id);
    }
    service->Organization = shared_from_this();
    group->AddService(std::move(service));
}

// The group may hold the last pointer to the service, so the caller must keep its own if it uses
// the reference afterwards.
void Organization::RemoveService(const Service& service) {
    if (_defaultGroup.RemoveService(service)) return;
    for (ServiceGroup& group : _groups)
        if (group.RemoveService(service)) return;
}

void Organization::MoveServiceInDefaultGroup(std::shared_ptr<Service> service) {
    // A service whose id is already in the default group is left alone, even in the other groups.
    // Otherwise it leaves those before it is added, and its `Organization` stays as it was.
    for (const auto& held : _defaultGroup.Services())
        if (held->Id == service->Id) return;
    for (ServiceGroup& group : _groups) group.RemoveService(*service);
    _defaultGroup.AddService(std::move(service));
}

std::string Organization::GetGroupIdByService(const Service& service) const {
    if (_defaultGroup.Has(service)) return _defaultGroup.Id;
    for (const ServiceGroup& group : _groups)
        if (group.Has(service)) return group.Id;
    return {};
}

void Organization::RemoveVacancy(const Vacancy& vacancy) {
    auto found = std::find_if(SimpleVacancies.begin(), SimpleVacancies.end(),
                              [&](const auto& offered) { return offered.get() == &vacancy; });
    if (found != SimpleVacancies.end()) SimpleVacancies.erase(found);
}

// Dropping the services may release the last pointers to this organisation, so the caller must
// hold one of its own during the call.
void Organization::Close() {
    SimpleVacancies.clear();
    PartTimeVacancies.clear();
    _groups.clear();
    _defaultGroup._services.clear();
}
