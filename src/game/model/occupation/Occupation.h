#pragma once

#include <memory>
#include <string>

class Organization;
class Person;

/// A place in an organisation: everything a person can be enrolled in or employed by. One object per person, never
/// handed on to another.
class Service {
public:
    explicit Service(std::string id) : Id(std::move(id)) {}
    virtual ~Service() = default;
    Service(const Service&) = delete;
    Service& operator=(const Service&) = delete;

    const std::string Id;
    /// None until an organisation takes the service in.
    std::shared_ptr<::Organization> Organization;
};

/// What a person mainly does: a school, a job, a prison term.
class MainOccupation : public Service {
public:
    explicit MainOccupation(std::string id);

    virtual float HoursPerWeek() const { return _hoursPerWeek; }
    void SetHoursPerWeek(float hours) { _hoursPerWeek = hours; }
    /// How it is called for this person; none where no person applies.
    virtual std::string Name(const Person*) const { return {}; }
    /// Heading above the person's colleagues or classmates.
    virtual std::string ColleaguesDirectoryName() const { return {}; }

    /// Chance in percent that somebody there asks for friendship.
    int BefriendProbability = 60;
    float BasePopularity = 0;

private:
    float _hoursPerWeek = 0;
};

/// A child with this occupation can be adopted.
class OrphanageService final : public MainOccupation {
public:
    using MainOccupation::MainOccupation;
};
