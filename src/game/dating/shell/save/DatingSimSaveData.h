#pragma once

#include "game/dating/model/Chats.h"
#include "game/dating/model/SearchFilter.h"

namespace DatingSim {

/// How the file holds a reactive value.
template<class T> struct Wrapped {
    FIELDS(Wrapped, value)
    T value{};
};

/// A `GiftData` in the file.
struct StoredGift {
    FIELDS(StoredGift, Id, Name, Image, Price, Level, FameReward, Sender, Count)
    Gifts Id = Gifts::None;
    std::string Name, Image;
    std::int32_t Price = 0, Level = 0, FameReward = 0;
    Wrapped<ProfileSave> Sender;
    Wrapped<std::int32_t> Count;
};
StoredGift ToStored(const GiftData& gift);
GiftData ToGiftData(const StoredGift& stored);

struct LikesStatisticDataSave {
    FIELDS(LikesStatisticDataSave, LikedYou, YouLiked, Mutual, PreviousMutual, IsHaveNewLikes)
    std::vector<ProfileSave> LikedYou, YouLiked, Mutual, PreviousMutual;
    Wrapped<bool> IsHaveNewLikes;
};

struct ProfileCacheSave {
    FIELDS(ProfileCacheSave, Profile, RefreshedAt)
    ProfileSave Profile;
    float RefreshedAt = 0;
};

/// What the app has learnt from the server, so that it can show something at once: the file "data.gd".
struct DatingSimSaveData {
    FIELDS(DatingSimSaveData, FreeProfile, Chats, AllGifts, Gifts, Candidates, BlockedUserIds, SearchFilter,
           LikesStatistic, UsersCache, PushTokenReceiveDate, Currency, LikesLeft, IsDefaultSettings)
    ProfileSave FreeProfile;
    std::vector<ChatDataSave> Chats;
    std::vector<StoredGift> AllGifts, Gifts;
    std::vector<std::string> Candidates, BlockedUserIds;
    DatingSim::SearchFilter SearchFilter;
    LikesStatisticDataSave LikesStatistic;
    std::vector<ProfileCacheSave> UsersCache;
    std::int64_t PushTokenReceiveDate = 0;
    std::int32_t Currency = 0, LikesLeft = 0;
    bool IsDefaultSettings = true; ///< it did not come from a file
};

/// On one entity of a world. Beside a life it is there for the first frame only: a life never writes the file.
struct LocalSavedDataComponent {
    std::shared_ptr<DatingSimSaveData> Value;
};
/// Asks for a save: `world.Post(SaveDataComponent{})`.
struct SaveDataComponent {};
/// Saves within the call, for when no other frame will come.
struct DatingSim_SaveNowEvent {};

namespace Storage {

std::string DefaultSavePath();
/// A fresh record when there is no file, or one that makes no sense; that one is put aside. Nobody under 18 is in it.
DatingSimSaveData Load();
/// Tells the player when the disk is full.
void Save(const DatingSimSaveData& data);
void Clear();

} // namespace Storage
} // namespace DatingSim
