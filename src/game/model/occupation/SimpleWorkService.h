#pragma once

#include "game/model/occupation/Occupation.h"

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

enum class SkillType : std::int32_t;
class PositionConfiguration;
class Productivity;

/// A full-time job, held or on offer.
class SimpleWorkService final : public MainOccupation {
public:
    explicit SimpleWorkService(std::string id);

    std::string Name(const Person* person) const override;
    std::string ColleaguesDirectoryName() const override;
    /// What a year in this job teaches: one entry for each skill that the position asks for.
    std::vector<std::pair<SkillType, float>> GetSkillsIncrease() const;

    /// Shared definition of the job; compared by identity.
    std::shared_ptr<const ::PositionConfiguration> PositionConfiguration;
    /// A month.
    float Salary = 0;
    std::shared_ptr<::Productivity> Productivity;
};
