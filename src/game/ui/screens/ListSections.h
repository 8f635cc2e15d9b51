#pragma once

#include "game/ui/navigation/NavigationBlock.h"

class Character;

/// How the lists of the menus are parted into titled sections. A list that nobody speaks for is one section without a
/// title. A feature whose list has sections says so in its own source file:
///
///     GROUPS_ENTRIES(Shopping, {.SectionOf = [](const SectionQuestion& ask) -> Entries { ... }});
namespace ListSections {

struct SectionEntry {
    /// Names the section; entries of one key stand together. Empty for none.
    std::string Key;
    std::string Title;
    /// Place of the section, lower first.
    int Order = 0;
    /// Place within the section.
    float Place = 0;
};
using Entries = std::vector<SectionEntry>;

struct SectionQuestion {
    const NavigationPoint& Point;
    /// None before a life begins.
    const ::Character* Character = nullptr;
};

struct Grouping {
    /// An entry may stand in no section, or in several.
    std::function<Entries(const SectionQuestion&)> SectionOf;
    /// Entries without a title form a section of their own; otherwise they are left out.
    bool KeepsUntitled = false;
    /// Sections stand by their titles instead of their order.
    bool ByTitle = false;
};

bool Register(NavigationElementType list, Grouping grouping);
std::vector<NavigationPointsGroup> GetPointsGroups(const NavigationPoints& points, NavigationElementType list);

/// The section of a key of the common texts, in its usual place among the sections of people.
SectionEntry Titled(const std::string& key);

} // namespace ListSections

#define GROUPS_ENTRIES(List, ...)                                                                                      \
    [[maybe_unused]] static const bool groupsEntries_##List =                                                          \
        ::ListSections::Register(NavigationElementType::List, __VA_ARGS__)
