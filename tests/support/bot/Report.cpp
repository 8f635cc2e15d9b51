/*
 * Gathers counts, measured values and failures from lives and prints the counts and figures as
 * plain lines. Figures keep their single values when reports are added together, so a median or
 * percentile is taken over all of them at printing and not from partial summaries. Printing also
 * reads the English texts and lists the keys that were not read in the lives gathered.
 */
#include "support/bot/Report.h"

#include "engine/Content.h"
#include "engine/Json.h"
#include "engine/Runtime.h"
#include "engine/Text.h"

#include <numeric>
#include <ostream>

namespace bot {

namespace {

// Names missing from the target start at 0.
void AddCounts(std::map<std::string, std::map<std::string, int>>& to,
               const std::map<std::string, std::map<std::string, int>>& from) {
    for (const auto& [group, counts] : from)
        for (const auto& [name, count] : counts) to[group][name] += count;
}

/// The English files have every key.
std::set<std::pair<std::string, std::string>> AllKeys() {
    engine::Runtime fresh;
    const auto& content = engine::Single<engine::Content>();
    const std::string folder = "texts/en/";
    std::set<std::pair<std::string, std::string>> keys;
    for (const std::string& path : content.List(folder)) {
        // Cuts off folder and extension: "texts/en/a/b.json" becomes "a/b".
        std::string file = path.substr(folder.size(), path.rfind('.') - folder.size());
        // Common texts go under an empty file name, which Print writes without a colon.
        if (file.find("common/") != file.npos) file.clear();
        json::Value items = json::Parse(content.Read(path), path);
        for (const json::Value& item : items.Items) {
            std::string key;
            for (const json::Value& tag : item.Find("Tags")->Items) key += (key.empty() ? "" : "/") + tag.Text;
            keys.emplace(file, text::Lower(key));
        }
    }
    return keys;
}

} // namespace

// Needs at least one value, which Figure ensures by adding one whenever it makes an entry.
double Report::Values::Summed() const {
    double mean = std::accumulate(All.begin(), All.end(), 0.0) / static_cast<double>(All.size());
    if (Told == Summary::Mean) return mean;
    if (Told == Summary::Percent) return mean * 100;
    std::vector<double> sorted = All;
    std::ranges::sort(sorted);
    if (Told == Summary::Most) return sorted.back();
    // An even count takes the upper middle: of 4 values the third. For the other summary, 100
    // values give index 95, and 20 give 19, the last.
    return sorted[Told == Summary::Median ? sorted.size() / 2 : sorted.size() * 95 / 100];
}

void Report::Figure(const std::string& name, double value, Summary summary) {
    Values& values = Figures[name];
    // The latest call decides how the whole figure is summed up.
    values.Told = summary;
    values.All.push_back(value);
}

void Report::Add(const Report& other) {
    AddCounts(Reached, other.Reached);
    AddCounts(Words, other.Words);
    for (const auto& [name, values] : other.Figures)
        for (double value : values.All) Figure(name, value, values.Told);
    Failures.insert(Failures.end(), other.Failures.begin(), other.Failures.end());
    AgesAtDeath.insert(AgesAtDeath.end(), other.AgesAtDeath.begin(), other.AgesAtDeath.end());
    Lives += other.Lives;
    Years += other.Years;
    Presses += other.Presses;
}

void Report::Print(std::ostream& out) const {
    for (const auto& [kind, counts] : Reached)
        for (const auto& [name, count] : counts) out << "reached " << kind << ' ' << name << ' ' << count << '\n';
    // The default of 6 digits would turn 1234567.89 into 1.23457e+06.
    out.precision(10);
    for (const auto& [name, values] : Figures)
        out << "figure " << name << ' ' << std::round(values.Summed() * 100) / 100 << '\n';
    for (const auto& [file, key] : AllKeys())
        if (auto read = Words.find(file); read == Words.end() || !read->second.contains(key))
            out << "unread " << file << (file.empty() ? "" : ":") << key << '\n';
}

} // namespace bot
