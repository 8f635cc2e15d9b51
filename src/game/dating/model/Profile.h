#pragma once

#include "game/dating/model/ItemData.h"
#include "game/dating/model/Reactive.h"
#include "game/model/person/PersonKinds.h"

class IAppearanceState;
class Person;

namespace DatingSim {

ENUM(Sex, Any, Male, Female)
ENUM(Gifts, None, Flower, Bear, Heart, Diamond, Crown)

Sex ToSex(Genders gender);
Genders ToGender(Sex sex);

struct FameData {
    FIELDS(FameData, Level, Value, TargetValue)
    std::int32_t Level = 0, Value = 0, TargetValue = 0;
};

struct ProfileDecor {
    FIELDS(ProfileDecor, BackgroundId)
    std::uint16_t BackgroundId = 0;
};

struct GiftData;

/// Somebody in the app. Copies share the reactive members and the look, but not the plain fields.
struct Profile {
    std::string Id; ///< the search id, by which all others know them
    std::string FullName, FirstName, LastName, Nickname, Description;
    Reactive<bool> IsOnline, IsBoosted, IsNotificationsDisabled;
    DatingSim::FameData FameData;
    std::int32_t Age = 0, BirthDay = 0;
    std::string Country, City;
    ProfileDecor profileDecor;
    DatingSim::Sex Sex = DatingSim::Sex::Any;
    ::Race Race = ::Race::European;
    ReactiveList<ItemData> Achievements; ///< car, home, job, money
    ReactiveList<std::string> Tags;
    ReactiveList<GiftData> Gifts;
    std::shared_ptr<IAppearanceState> AppearanceStateRaw, AccessoriesStateRaw;

    bool IsNull() const { return FirstName.empty() && Age == 0 && !AppearanceStateRaw; }
};

/// A gift, and how many of it somebody has. Copies share sender and count; `Fresh` makes one that has its own.
struct GiftData {
    Gifts Id = Gifts::None;
    std::string Name;
    ui::Sprite Image;
    std::int32_t Price = 0, Level = 0, FameReward = 0;
    Reactive<Profile> Sender;
    Reactive<int> Count{1};

    GiftData Fresh(int count = 1) const {
        return {Id, Name, Image, Price, Level, FameReward, {}, Reactive<int>(count)};
    }
    bool IsNull() const { return Id == Gifts::None && Level == 0 && Price == 0; }
};

struct ProfileSave;

struct GiftDataSave {
    FIELDS(GiftDataSave, Id, Name, Price, Level, FameReward, Sender, Count)
    Gifts Id = Gifts::None;
    std::string Name;
    std::int32_t Price = 0, Level = 0, FameReward = 0;
    std::shared_ptr<ProfileSave> Sender; ///< none unless it is known
    std::int32_t Count = 0;
};

/// A profile as it is stored, and as it travels.
struct ProfileSave {
    FIELDS(ProfileSave, Id, FullName, FirstName, LastName, Nickname, Description, FameData, Age, BirthDay, Country,
           City, profileDecor, IsBoosted, IsNotificationsDisabled, Achievements, Gifts, Tags, Sex, Race,
           AppearanceState)
    std::string Id, FullName, FirstName, LastName, Nickname, Description;
    DatingSim::FameData FameData;
    std::int32_t Age = 0, BirthDay = 0;
    std::string Country, City;
    ProfileDecor profileDecor;
    bool IsBoosted = false, IsNotificationsDisabled = false;
    std::vector<ItemDataSave> Achievements;
    std::optional<std::vector<GiftDataSave>> Gifts{std::in_place}; ///< none on the way to the server
    std::vector<std::string> Tags;
    DatingSim::Sex Sex = DatingSim::Sex::Any;
    ::Race Race = ::Race::European;
    std::string AppearanceState;

    bool IsNull() const { return Id.empty() && Age == 0; }
};

ProfileSave ToSave(const Profile& profile);
Profile ToProfile(const ProfileSave& save);
GiftDataSave ToSave(const GiftData& gift);
GiftData ToGiftData(const GiftDataSave& save);

/// Whatever somebody else has written, cut to what the app can show.
ProfileSave Bounded(ProfileSave save);
/// Nobody younger is ever shown, matched or heard.
bool IsAdultAge(int age);

/// Names, age, sex and race of a person, and nothing else.
Profile GetDatingSimProfile(const Person& person);
/// Somebody to draw the face of, at the profile's age.
std::shared_ptr<Person> ToPerson(const Profile& profile);

} // namespace DatingSim
