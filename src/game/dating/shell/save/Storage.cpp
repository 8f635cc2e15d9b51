/*
 * Turns the dating record into the file "data.gd" and back. `Load` gives a blank record when it
 * gets nothing usable, `Save` writes only text that differs from the last written, and `Clear`
 * removes the file. The three share `LastWrite`, whose text must be emptied whenever the file may
 * no longer hold it. Disk errors are logged here and do not reach the caller.
 */
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/files/Twice.h"
#include "game/dating/model/Libraries.h"
#include "game/dating/shell/save/DatingSimSaveData.h"
#include "game/save/SaveEvents.h"

namespace DatingSim {

StoredGift ToStored(const GiftData& gift) {
    // A gift without a sender is stored with a blank profile. On the way back the sender pointer
    // is therefore set in either case.
    const auto sender = ToSave(gift).Sender;
    return {gift.Id,
            gift.Name,
            gift.Image,
            gift.Price,
            gift.Level,
            gift.FameReward,
            {sender ? *sender : ProfileSave()},
            {*gift.Count}};
}

GiftData ToGiftData(const StoredGift& stored) {
    return ToGiftData(GiftDataSave{stored.Id, stored.Name, stored.Price, stored.Level, stored.FameReward,
                                   std::make_shared<ProfileSave>(stored.Sender.value), stored.Count.value});
}

namespace Storage {
namespace {

struct LastWrite {
    std::string Text;
    bool FullDiskTold = false;
};

engine::Disk& TheDisk() { return engine::Single<engine::Disk>(); }

// Bounds each profile before judging its age. An unfit chat or cached user goes entirely, the
// player's own profile is blanked, and a gift stays but loses its sender: one from somebody aged
// 17 keeps its price and count.
void KeepAdults(DatingSimSaveData& data) {
    auto unfit = [](ProfileSave& profile) {
        profile = Bounded(std::move(profile));
        return !IsAdultAge(profile.Age);
    };
    if (unfit(data.FreeProfile)) data.FreeProfile = {};
    std::erase_if(data.Chats, [&](ChatDataSave& chat) { return unfit(chat.Profile); });
    std::erase_if(data.UsersCache, [&](ProfileCacheSave& user) { return unfit(user.Profile); });
    auto& likes = data.LikesStatistic;
    for (auto* people : {&likes.LikedYou, &likes.YouLiked, &likes.Mutual, &likes.PreviousMutual})
        std::erase_if(*people, unfit);
    for (StoredGift& gift : data.Gifts)
        if (unfit(gift.Sender.value)) gift.Sender = {};
}

} // namespace

std::string DefaultSavePath() { return engine::Single<engine::UserFolder>().Path + "/data.gd"; }

DatingSimSaveData Load() {
    const std::string path = DefaultSavePath();
    DatingSimSaveData data;
    // Judges one text for the reader: true accepts it, false turns it down. The flag is cleared
    // after parsing because the parsed record replaces all of `data`, flag included.
    auto takes = [&](const std::string& text) {
        try {
            data = json::Read<DatingSimSaveData>(text, json::Form::Saved, path);
            data.IsDefaultSettings = false;
            KeepAdults(data);
            return true;
        } catch (const json::Error& fault) {
            engine::LogWarning(std::string("[Storage] the save is put aside: ") + fault.what());
            engine::Single<LastWrite>().Text.clear();
            data = {};
            return false;
        }
    };
    try {
        engine::Twice::Read(TheDisk(), path, takes);
    } catch (const engine::DiskError& failure) {
        engine::LogWarning(std::string("[Storage] ") + failure.what());
    }
    return data;
}

void Save(const DatingSimSaveData& data) {
    auto& last = engine::Single<LastWrite>();
    std::string text = json::Write(data, json::Form::Tagged);
    if (text == last.Text) return;
    try {
        TheDisk().MakeFolder(engine::Single<engine::UserFolder>().Path);
        engine::Twice::Write(TheDisk(), DefaultSavePath(), text);
        // Reached only if the write has not thrown, so a failed save is tried again at the next
        // request. The assignment also puts `FullDiskTold` back to false, and a later full disk is
        // told once more.
        last = {std::move(text)};
    } catch (const engine::DiskError& failure) {
        engine::LogWarning(std::string("[Storage] ") + failure.what());
        // Every swipe asks for a save; once is enough until one has worked again.
        if (failure.Full && !std::exchange(last.FullDiskTold, true))
            EventSystem::Send(Messages::OutOfDiskSpaceErrorOccured(failure.what(), {}));
    }
}

void Clear() {
    // Otherwise a save equal to the last one written would be skipped, and no file would come
    // back.
    engine::Single<LastWrite>().Text.clear();
    try {
        if (!TheDisk().Read(DefaultSavePath()))
            engine::LogInfo("[Storage] there is no save file in " + DefaultSavePath());
        engine::Twice::Remove(TheDisk(), DefaultSavePath());
    } catch (const engine::DiskError& failure) {
        engine::LogWarning(std::string("[Storage] ") + failure.what());
    }
}

} // namespace Storage
} // namespace DatingSim
