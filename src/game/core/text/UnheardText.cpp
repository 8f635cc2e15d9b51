/*
 * Draws text variants from one collection per text, kept for the whole program and filled at the
 * first draw. A single variant is returned directly.
 */
#include "game/core/text/UnheardText.h"

#include "game/core/Choice.h"

namespace {

/// What is left of each list of variants.
struct Unheard {
    std::map<std::string, RenewableCollection<std::string>> Lists;
};

} // namespace

std::string GetUnheardText(const LocalizedText& file, const std::string& key) {
    const auto& variants = LocalizationProvider::GetAll(file, key);
    if (variants.size() == 1) return variants.front();
    // The locale is part of the name, so each language has its own list.
    std::string name = LocalizationProvider::SelectedLocale().Code + " " + file.File + " " + key;
    auto& lists = engine::Single<Unheard>().Lists;
    return lists.try_emplace(name, std::vector<std::string>(variants)).first->second.GetUniqueRandomElement();
}
