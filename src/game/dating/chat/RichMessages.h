#pragma once
#include "game/dating/model/Profile.h"

/// A message is one plain text. A gift travels as "::rich::gift;3;For you"; in the public room whom it is for follows
/// behind a marker.
namespace DatingSim::RichMessages {

inline constexpr std::string_view RichTag = "::rich::", RecipientMarker = "\"searchID\"";
/// In characters.
inline constexpr int LongestNote = 80;

struct Gift {
    Gifts Id = Gifts::None;
    std::string Note;
};

bool IsRichMessage(std::string_view text);
/// What somebody typed can never be taken for a gift.
std::string WithoutRichTag(std::string text);
/// The note loses what would cut it.
std::string GetGiftMessageTemplate(Gifts id, std::string note);
/// None for all else, also for a text that is broken or names a gift that the library lacks.
std::optional<Gift> ReadGift(std::string_view text);
/// Cuts the marker and what follows off the text, and gives the recipient; empty without one.
std::string TakeRecipient(std::string& text);

} // namespace DatingSim::RichMessages
