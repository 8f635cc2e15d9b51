#pragma once

#include "engine/Reflect.h"

#include <iosfwd>

namespace bot {

/// How the values of one figure are told.
ENUM(Summary, Median, Mean, Percent, P95, Most)

/// What was seen in lives; reports add up.
struct Report {
    FIELDS(Report, Reached, Figures, Words, Failures, Lives, Years, Presses, AgesAtDeath)

    /// Something that could be reached: it is listed also when no life reaches it.
    void Know(const std::string& kind, const std::string& name) { Reached[kind][name]; }
    template<class Enum> void KnowAll(const std::string& kind) {
        for (Enum value : reflect::ValuesOf<Enum>()) Know(kind, reflect::NameOf(value));
    }
    void Reach(const std::string& kind, const std::string& name) { ++Reached[kind][name]; }
    /// One value of a figure, of a life or of a year.
    void Figure(const std::string& name, double value, Summary summary = Summary::Median);
    /// One case of those that are told as "so many in a hundred".
    void Share(const std::string& name, bool so) { Figure(name, so, Summary::Percent); }

    void Add(const Report& other);
    /// The lines `reached`, `figure` and `unread`.
    void Print(std::ostream& out) const;

    struct Values {
        FIELDS(Values, Told, All)
        Summary Told = Summary::Median;
        std::vector<double> All;
        double Summed() const;
    };
    std::map<std::string, std::map<std::string, int>> Reached;
    std::map<std::string, Values> Figures;
    /// The keys that were asked for, by file.
    std::map<std::string, std::map<std::string, int>> Words;
    /// With the presses that led there.
    std::vector<std::string> Failures;
    int Lives = 0, Years = 0, Presses = 0;
    std::vector<int> AgesAtDeath;
};

} // namespace bot
