/*
 * Keeps the gift counts in a profile and in the personal gifts in step. Both hold one record per
 * gift, and a repeated gift raises the count of its record.
 */
#include "game/dating/model/GiftsExtensions.h"

#include "game/dating/model/Libraries.h"

namespace DatingSim::GiftsExtensions {
namespace {

const GiftData* RecordOf(const Profile& profile, Gifts id) {
    // The pointer leads into the profile's list, so use it before the list changes.
    auto found = std::ranges::find(profile.Gifts, id, &GiftData::Id);
    return id == Gifts::None || found == profile.Gifts.end() ? nullptr : &*found;
}

} // namespace

std::vector<GiftData> FillStartGifts(const Profile& profile) {
    std::vector<GiftData> added;
    // A profile with as many records as the library is taken as complete.
    if (profile.Gifts.Count() >= GiftsLibrary::Get().values.size()) return added;
    for (const GiftData& gift : GiftsLibrary::Get().Values()) {
        if (RecordOf(profile, gift.Id)) continue;
        gift.Count.Set(0);
        added.push_back(gift);
        profile.Gifts.Add(gift);
    }
    return added;
}

void AddGift(const Profile& profile, const GiftData& gift) {
    // A held gift goes up by one whatever count the new one carries; an unheld one is added with
    // its own count.
    if (const GiftData* held = RecordOf(profile, gift.Id))
        held->Count.Set(*held->Count + 1);
    else if (gift.Id != Gifts::None)
        profile.Gifts.Add(gift);
}

void AddGift(const PersonalGifts& personal, const GiftData& gift, const Profile& profile) {
    if (const GiftData* held = personal.Find(gift.Id))
        held->Count.Set(*held->Count + 1);
    else
        personal.AddOrSetValue(gift.Id, GiftsLibrary::Get().GetGift(gift.Id));
    const GiftData& counted = personal.At(gift.Id);
    // The profile receives the total, not another increment: if the personal count goes from 2 to
    // 3, its record is set to 3. A profile without that record stays unchanged.
    if (!profile.IsNull()) SetGiftCount(profile, counted.Id, *counted.Count);
}

void SetGiftCount(const Profile& profile, Gifts id, int count) {
    if (const GiftData* held = RecordOf(profile, id)) held->Count.Set(count);
}

void ZeroCountGifts(const Profile& profile) {
    // Walks a copy, so a listener that changes the list cannot disturb the loop.
    for (const GiftData& gift : std::vector(profile.Gifts.Items())) gift.Count.Set(0);
}

} // namespace DatingSim::GiftsExtensions
