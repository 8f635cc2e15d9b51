/*
 * Draws line numbers and looks up the text for a number, so that lists kept in the same order can
 * answer each other. Check holds such lists to one length when content is checked, and At copes
 * with a gap when it runs.
 */
#include "game/social/romance/courtship/Lines.h"

#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/core/CommonUtils.h"
#include "game/core/ContentCheck.h"

std::vector<int> Lines::Draw(int count, std::size_t size) {
    const auto all = static_cast<int>(size);
    return Extensions::GetRandomElements(std::views::iota(0, all), std::min(count, all));
}

std::string Lines::At(const LocalizedText& file, const std::string& key, int index) {
    const auto& lines = LocalizationProvider::GetAll(file, key);
    const LocalizationProvider::Variants* others = nullptr;
    const std::string more = key + "/" + std::to_string(index);
    // The variants compete with the plain line: a draw of zero keeps the line from the list, any
    // other takes a variant.
    if (LocalizationProvider::TryGetAll(file, more, others) && Chance().Whole(static_cast<int>(others->size()) + 1) > 0)
        return LocalizationProvider::GetRandom(file, more);
    if (index >= 0 && index < std::ssize(lines)) return lines[static_cast<std::size_t>(index)];
    CommonUtils::SendHandledError(file.File + " has no line " + std::to_string(index) + " of \"" + key + "\"");
    return {};
}

void Lines::Check(ContentFaults& faults, const LocalizedText& file, std::initializer_list<const char*> keys,
                  std::size_t count) {
    for (const char* key : keys) {
        // A missing key counts as zero lines, so it is reported like a short list.
        const std::size_t lines =
            LocalizationProvider::Has(file, key) ? LocalizationProvider::GetAll(file, key).size() : 0;
        faults.Require(lines == count, file.File + " \"" + key + "\"",
                       std::to_string(lines) + " lines, where there have to be " + std::to_string(count));
    }
}
