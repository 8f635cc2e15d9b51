#pragma once

#include <string>
#include <vector>

/// The order in which the setters fill the records. A feature finds the place of its setter here by name.
const std::vector<std::string>& SaveOrder();
