#pragma once

#include "game/model/occupation/underworld/GangMember.h"

#include <vector>

inline constexpr int TopGangRank = static_cast<int>(OrdinaryGangRank::Boss);

/// A row of a table by rank. Content names the rank as its kind of gang does.
template<class Ranks, class Row> struct ForGangRank : Row {
    FIELDS_OF(ForGangRank, Row, Rank)
    Ranks Rank{};
};
template<class Row> using OrdinaryRanks = std::vector<ForGangRank<OrdinaryGangRank, Row>>;
template<class Row> using MotoRanks = std::vector<ForGangRank<MotoGangRank, Row>>;

/// The first row of this rank in the table of this kind; none without one.
template<class Row>
const Row* RowOfRank(GangType kind, int rank, const OrdinaryRanks<Row>& ordinary, const MotoRanks<Row>& moto) {
    auto find = [rank](const auto& rows) -> const Row* {
        for (const auto& row : rows)
            if (static_cast<int>(row.Rank) == rank) return &row;
        return nullptr;
    };
    return kind == GangType::MotoGang ? find(moto) : find(ordinary);
}
