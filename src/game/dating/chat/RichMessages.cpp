/*
 * Turns a gift into message text and back, and splits the recipient off a line of the public room.
 * GetGiftMessageTemplate writes the form that ReadGift accepts, so the two must change together.
 * WithoutRichTag takes the tag out of typed words. All functions work on their arguments and keep
 * no state.
 */
#include "game/dating/chat/RichMessages.h"

#include "engine/Text.h"
#include "game/dating/model/Libraries.h"
#include "game/dating/model/Numbers.h"

namespace DatingSim::RichMessages {
namespace {

constexpr std::string_view GiftTag = "gift;";

// Characters whose first byte is 0xF0 or higher take two UTF-16 units, so each adds one.
std::size_t Utf16Length(std::string_view words) {
    const auto pairs = std::ranges::count_if(words, [](unsigned char byte) { return byte >= 0xF0; });
    return text::Length(words) + static_cast<std::size_t>(pairs);
}

/// Replacing can make a new one of what stood on both sides.
std::string ReplaceUntilGone(std::string words, std::string_view what, std::string_view with) {
    while (words.find(what) != words.npos) words = text::Replace(std::move(words), what, with);
    return words;
}

} // namespace

bool IsRichMessage(std::string_view words) {
    return words.starts_with(RichTag) || (words.starts_with(GiftTag) && Utf16Length(words) == 7);
}

// "::ri::rich::ch::" becomes "::rich::" after one pass and empty after the second.
std::string WithoutRichTag(std::string words) { return ReplaceUntilGone(std::move(words), RichTag, ""); }

std::string GetGiftMessageTemplate(Gifts id, std::string note) {
    // ReadGift ends the note at ";" and starts reading after the last "::", so neither may stay in
    // it: "a;b" becomes "a,b" and ":::" becomes ":".
    note = ReplaceUntilGone(text::Replace(std::move(note), ";", ","), "::", ":");
    return std::string(RichTag) + std::string(GiftTag) + std::to_string(static_cast<std::uint16_t>(id)) + ";" + note;
}

std::optional<Gift> ReadGift(std::string_view words) {
    if (!words.starts_with(RichTag)) return std::nullopt;
    words.remove_prefix(words.rfind("::") + 2);
    if (!words.starts_with(GiftTag)) return std::nullopt;
    words.remove_prefix(GiftTag.size());
    const std::size_t end = words.find(';');
    const auto number = ToNumber<std::uint16_t>(words.substr(0, end));
    // "gift;3" without a second ";" is refused.
    if (end == words.npos || !number || !GiftsLibrary::Get().TryGetValue(Gifts(*number))) return std::nullopt;
    words.remove_prefix(end + 1);
    return Gift{Gifts(*number), std::string(text::Start(words.substr(0, words.find(';')), LongestNote))};
}

std::string TakeRecipient(std::string& words) {
    const std::size_t at = words.find(RecipientMarker);
    if (at == words.npos) return {};
    const std::string rest = words.substr(at + RecipientMarker.size());
    words.resize(at);
    return rest.substr(0, rest.find(RecipientMarker));
}

} // namespace DatingSim::RichMessages
