#pragma once

#include "game/dating/model/Profile.h"

/// Counts the gifts that people have. A profile's copies share its gifts, so all of them follow.
namespace DatingSim::GiftsExtensions {

using PersonalGifts = ReactiveMap<Gifts, GiftData>;

/// A record, counting none, for every gift of the library that the profile lacks. Gives those that it added.
std::vector<GiftData> FillStartGifts(const Profile& profile);
void AddGift(const Profile& profile, const GiftData& gift);
/// One more among the player's own; the profile shows the new count.
void AddGift(const PersonalGifts& personal, const GiftData& gift, const Profile& profile);
void SetGiftCount(const Profile& profile, Gifts id, int count);
void ZeroCountGifts(const Profile& profile);

} // namespace DatingSim::GiftsExtensions
