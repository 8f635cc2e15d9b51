#pragma once

#include "engine/ecs/Group.h"

#include <map>
#include <string>
#include <vector>

/// The order in which the rules of a life act within one frame. It is one table of names; a system or event that makes
/// itself known under its name takes its place.
namespace Pipeline {

struct Row {
    std::string Name;
    /// A plain name is a system, "@Name" a nested group, "-Name" the place where events of that name are removed.
    std::vector<std::string> Members;
};

/// The root comes first.
using Table = std::vector<Row>;
const std::vector<Row>& Rows();
/// The same for the island.
const Table& IslandRows();
/// The same for the world of the dating app.
const std::vector<Row>& DatingRows();

using Standing = std::map<std::string, std::shared_ptr<ecs::System>>;
/// The groups of a table by their names. `standing` are long-lived systems that are added as they are.
/// Throws for a name that nothing answers to.
std::map<std::string, std::shared_ptr<ecs::Group>> BuildGroups(const std::vector<Row>& rows, ecs::World& world,
                                                               const Standing& standing = {},
                                                               const std::vector<std::string>& emptyGroups = {});

struct Built {
    std::shared_ptr<ecs::Group> Root;
    /// Members of the root that the driver also runs or switches on their own.
    std::shared_ptr<ecs::Group> SaveDataSystems, InGameTime;
};

/// The pipeline of a life, or of another table.
Built Build(ecs::World& world, const Standing& standing = {}, const std::vector<std::string>& emptyGroups = {},
            const Table& rows = Rows());

} // namespace Pipeline
