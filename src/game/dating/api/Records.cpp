/*
 * Turns server entries into the game's own profiles, accounts and gifts, and a search filter into
 * a request body. A profile text goes through FromProfileText, which unwraps and bounds it; then
 * the entry's own fields overwrite what the text claims, and ToProfile makes the result. Anybody
 * can have written the text, so the id, the online state and, for ranked entries, fame and tags
 * come from the entry.
 */
#include "game/dating/api/Records.h"

#include "game/dating/model/GiftsExtensions.h"
#include "game/dating/model/Libraries.h"

namespace DatingSim {
namespace {

/// `amend` puts in what the entry knows better than the profile's own text.
template<class Entry, class Amend> std::optional<Profile> RemoteProfile(const Entry& entry, Amend amend) {
    ProfileSave save = FromProfileText(entry.Profile);
    if (entry.SearchId.empty() || !IsAdultAge(save.Age)) return std::nullopt;
    save.Id = entry.SearchId;
    if (save.FullName.empty()) save.FullName = save.FirstName + " " + save.LastName;
    amend(save);
    // Bounded a second time, because amend may have put in fame or tags that the first pass in
    // FromProfileText never saw.
    Profile profile = ToProfile(Bounded(std::move(save)));
    profile.IsOnline.Set(entry.IsOnline);
    return profile;
}

template<class Entry> std::optional<Profile> RankedProfile(const Entry& entry) {
    auto profile = RemoteProfile(entry, [&](ProfileSave& save) {
        save.FameData = {entry.FameLevel, entry.FameValue, entry.FameTargetValue};
        save.Tags = entry.Tags;
    });
    if (profile) GiftsExtensions::FillStartGifts(*profile);
    return profile;
}

} // namespace

std::string ToProfileText(const ProfileSave& profile) { return '"' + json::Write(profile) + '"'; }

ProfileSave FromProfileText(const std::string& text) {
    try {
        // A text of two characters is only the quotes and gives an empty save. Of a quoted {},
        // four characters long, substr(1, 2) leaves the two braces.
        if (text.size() > 2) return Bounded(json::Read<ProfileSave>(text.substr(1, text.size() - 2)));
    } catch (const json::Error&) { // anybody can have written it
    }
    return {};
}

UserInfo ToUserInfo(const UserInfoTemp& entry) {
    UserInfo info{entry.SearchId,
                  entry.Balance,
                  std::nullopt,
                  entry.Country,
                  entry.City,
                  entry.IsOnline,
                  entry.FameLevel,
                  entry.FameValue,
                  entry.FameTargetValue,
                  entry.BanTimeLeft,
                  entry.IsNotificationsDisabled,
                  Bounded({.Tags = entry.Tags}).Tags,
                  entry.BoostLeft,
                  entry.LikesLeft};
    // An unreadable text leaves Profile empty and the rest of the account intact. Unlike in
    // RemoteProfile, age does not decide here.
    if (ProfileSave save = FromProfileText(entry.Profile); !save.IsNull()) {
        save.Id = entry.SearchId;
        info.Profile = ToProfile(save);
        info.Profile->IsOnline.Set(entry.IsOnline);
    }
    return info;
}

std::optional<Profile> ToProfile(const SearchCandidateTemp& entry) { return RankedProfile(entry); }
std::optional<Profile> ToProfile(const UserInfoTemp& entry) { return RankedProfile(entry); }
std::optional<Profile> ToProfile(const SearchCandidateInfoTemp& entry) {
    return RemoteProfile(entry, [](ProfileSave&) {});
}

GiftData ToGiftData(const GiftEntry& entry) {
    const auto id = static_cast<Gifts>(entry.Id);
    return {id, entry.Name, GiftsLibrary::Get().GetGiftIcon(id), entry.Price, entry.Level};
}

// Price and Level keep their default of 0, since this entry has neither.
GiftData ToGiftData(const PersonalGiftEntry& entry) { return ToGiftData(GiftEntry{entry.Id, entry.Name}); }

FilterBody ToBody(const SearchFilter& filter) {
    return {filter.Sex,  filter.AgeRange.x, filter.AgeRange.y,   filter.IsStrictAge,
            filter.City, filter.IsPremium,  filter.LevelRange.x, filter.LevelRange.y};
}

} // namespace DatingSim
