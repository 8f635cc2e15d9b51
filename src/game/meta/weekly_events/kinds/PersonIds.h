#pragma once

#include <set>
#include <string>
#include <vector>

/// Who was met how often; the same person may stand in it twice.
using PersonIds = std::vector<std::string>;

inline std::set<std::string> Distinct(const PersonIds& ids) { return {ids.begin(), ids.end()}; }
