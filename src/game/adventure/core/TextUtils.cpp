/*
 * Wraps text in the bold and colour tags of the island's rich text and composes titled lines and
 * survivors' names from them. Numbers pass through the signed form, which picks both the sign and
 * the colour.
 */
#include "game/adventure/core/TextUtils.h"

#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/items/ItemsSettings.h"
#include "game/core/MathUtils.h"
#include "game/core/text/StringUtils.h"

#include <cmath>

namespace Adventure {

namespace TextUtils {

// `color` comes as bare digits, since the # is added here.
std::string SetColorForm(const std::string& origin, const std::string& color) {
    return "<color=#" + color + ">" + origin + "</color>";
}

std::string BoldForm(const std::string& origin) { return "<b>" + origin + "</b>"; }

std::string SignColoredForm(const std::string& origin, MathUtils::NumericSign sign) {
    switch (sign) {
    case MathUtils::NumericSign::Zero:
        return origin;
    case MathUtils::NumericSign::Plus:
        return IncColorForm(" + " + origin);
    case MathUtils::NumericSign::Minus:
        return DecColorForm(" - " + origin);
    }
    // Reached only by a value outside the enumeration.
    throw std::invalid_argument("an unknown sign");
}

std::string SignColoredForm(float origin) {
    // The sign is split off first, so that -5 becomes the text of 5 behind a single minus in the
    // loss colour; zero stays plain.
    return SignColoredForm(StringUtils::Argument(std::abs(origin)).Text, MathUtils::Sign(origin));
}

std::string ProfessionForm(const std::string& origin, NpcProfessionType profession) {
    return BoldForm(ProfessionName(profession)) + ": " + origin;
}

std::string CompanionForm(const std::string& origin) { return IslandText("companion_bonus_title") + ": " + origin; }

std::string ItemForm(const std::string& origin, ItemType type) {
    return ItemsSettings::Get().ItemTitle(type) + ": " + origin;
}

std::string NpcNameString(ecs::Entity survivor) {
    const auto profession = ProfessionOf(survivor);
    // Ordinary survivors have no profession and get no brackets.
    return SurvivorOf(survivor).FirstName + (profession ? " (" + ProfessionName(*profession) + ")" : "");
}

} // namespace TextUtils

} // namespace Adventure
