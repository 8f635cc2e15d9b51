/*
 * Converts profiles and gifts between the live form, with shared reactive state, and the plain
 * form that is stored and sent, and turns profiles into persons and back. ToSave and ToProfile
 * call their gift counterparts, which call them again for the sender; the chain stays finite
 * because a sender is saved without gifts. Bounded works on the plain form alone, so it has to run
 * before ToProfile to have an effect on the live profile.
 */
#include "game/dating/model/Profile.h"

#include "engine/Json.h"
#include "engine/Text.h"
#include "game/core/Chance.h"
#include "game/dating/model/Libraries.h"
#include "game/dating/model/Limits.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/Person.h"
#include "game/ui/appearance/AppearanceState2D.h"

namespace DatingSim {
namespace {

constexpr int OldestAge = 150, LastDayOfYear = 363;
// LongestTitle also bounds preset ids, and LongestLook counts bytes, not characters.
constexpr std::size_t MostItems = 4, MostLayers = 16, MostForeignTags = 16, LongestTitle = 80, LongestLook = 16 * 1024;

// Limits are in characters but resize takes bytes, so the new size is that of the prefix which
// text::Start gives. A shorter text keeps its length.
void Cut(std::string& words, std::size_t length) { words.resize(text::Start(words, length).size()); }
template<class T> void KeepFirst(std::vector<T>& list, std::size_t count) {
    if (list.size() > count) list.resize(count);
}

/// A look that is missing or broken is nobody's fault here: it comes from outside.
std::shared_ptr<IAppearanceState> ReadLook(const std::string& look) {
    // Only JSON errors are caught here; anything else thrown while reading goes on to the caller.
    // An empty or broken look becomes a plain adult one.
    try {
        if (!look.empty()) return AppearanceStateCreator::Create(look);
    } catch (const json::Error&) {
    }
    return std::make_shared<AppearanceState2D>(AgeStage::Adult, false);
}

} // namespace

// Whatever is neither male nor female becomes Any, and ToGender maps it back to any.
Sex ToSex(Genders gender) {
    return gender == Genders::Male ? Sex::Male : gender == Genders::Female ? Sex::Female : Sex::Any;
}
Genders ToGender(Sex sex) {
    return sex == Sex::Male ? Genders::Male : sex == Sex::Female ? Genders::Female : Genders::any;
}

bool IsAdultAge(int age) { return age >= AdultAge; }

// IsOnline and AccessoriesStateRaw are not stored. After a reading the profile is offline and has
// no accessories.
ProfileSave ToSave(const Profile& profile) {
    ProfileSave save{.Id = profile.Id,
                     .FullName = profile.FullName,
                     .FirstName = profile.FirstName,
                     .LastName = profile.LastName,
                     .Nickname = profile.Nickname,
                     .Description = profile.Description,
                     .FameData = profile.FameData,
                     .Age = profile.Age,
                     .BirthDay = profile.BirthDay,
                     .Country = profile.Country,
                     .City = profile.City,
                     .profileDecor = profile.profileDecor,
                     .IsBoosted = *profile.IsBoosted,
                     .IsNotificationsDisabled = *profile.IsNotificationsDisabled,
                     .Tags = profile.Tags.Items(),
                     .Sex = profile.Sex,
                     .Race = profile.Race};
    for (const ItemData& item : profile.Achievements) save.Achievements.push_back(ToSave(item));
    // Gifts can be dereferenced at once, since a new ProfileSave starts with an empty list in it,
    // not with none.
    for (const GiftData& gift : profile.Gifts) save.Gifts->push_back(ToSave(gift));
    if (profile.AppearanceStateRaw) save.AppearanceState = profile.AppearanceStateRaw->Serialize();
    return save;
}

// Builds new reactive members, so the result shares no state with the profile that was saved, and
// its subscribers have to subscribe again. Any does not survive: every sex but Female is read as
// Male.
Profile ToProfile(const ProfileSave& save) {
    Profile profile{.Id = save.Id,
                    .FullName = save.FullName,
                    .FirstName = save.FirstName,
                    .LastName = save.LastName,
                    .Nickname = save.Nickname,
                    .Description = save.Description,
                    .FameData = save.FameData,
                    .Age = save.Age,
                    .BirthDay = save.BirthDay,
                    .Country = save.Country,
                    .City = save.City,
                    .profileDecor = save.profileDecor,
                    .Sex = save.Sex == Sex::Female ? Sex::Female : Sex::Male,
                    .Race = save.Race,
                    .AppearanceStateRaw = ReadLook(save.AppearanceState)};
    profile.IsBoosted.Set(save.IsBoosted);
    profile.IsNotificationsDisabled.Set(save.IsNotificationsDisabled);
    profile.Tags.AddRange(save.Tags);
    for (const ItemDataSave& item : save.Achievements) profile.Achievements.Add(ToItemData(item));
    // A save without a gift list gives a profile with an empty one.
    if (save.Gifts)
        for (const GiftDataSave& gift : *save.Gifts) profile.Gifts.Add(ToGiftData(gift));
    return profile;
}

// The sender is a copy, and assigning a new list binds only that copy to it. ClearAll would empty
// the real sender's gifts, as copies share them. Price is written as 0, and a gift without a known
// sender gets a null pointer.
GiftDataSave ToSave(const GiftData& gift) {
    Profile sender = *gift.Sender;
    sender.Gifts = {}; // two who gave each other something would never end
    return {gift.Id,    gift.Name,       0,
            gift.Level, gift.FameReward, sender.IsNull() ? nullptr : std::make_shared<ProfileSave>(ToSave(sender)),
            *gift.Count};
}

// The image is not stored but looked up by id, and is empty for an unknown gift.
GiftData ToGiftData(const GiftDataSave& save) {
    GiftData gift{save.Id,    save.Name,  GiftsLibrary::Get().GetGiftIcon(save.Id),
                  save.Price, save.Level, save.FameReward};
    // A sender below the adult age is dropped while the gift itself stays. Its Sender then holds
    // an empty profile, for which IsNull() is true.
    if (save.Sender && IsAdultAge(save.Sender->Age)) gift.Sender.Set(ToProfile(*save.Sender));
    gift.Count.Set(save.Count);
    return gift;
}

// Takes the save by value, so the caller's own stays as it was. Texts and lists are shortened and
// numbers clamped, while values that cannot be shortened sensibly fall back to a default.
ProfileSave Bounded(ProfileSave save) {
    for (std::string* name : {&save.FirstName, &save.LastName, &save.Nickname, &save.Country, &save.City})
        Cut(*name, Limits::Name);
    // Room for two names of full length and a space between them: 2 * 40 + 1 = 81 characters.
    Cut(save.FullName, 2 * Limits::Name + 1);
    Cut(save.Description, Limits::Description);
    // An age of -5 becomes 0 and one of 200 becomes 150. Neither makes anybody an adult who was
    // not: the age check is a separate step.
    save.Age = std::clamp(save.Age, 0, OldestAge);
    save.BirthDay = std::clamp(save.BirthDay, 0, LastDayOfYear);
    // A number from outside need not be one of the enum's values, so it is compared with the list
    // of them.
    if (!std::ranges::count(reflect::ValuesOf<Race>(), save.Race)) save.Race = Race::European;
    // An id beyond both background lists, or one whose sprite is empty, falls back to background
    // 0.
    if (BackgroundsLibrary::Get().GetSprite(save.profileDecor.BackgroundId).empty()) save.profileDecor = {};
    // Cleared, not cut: half a JSON text could not be read. ReadLook turns the empty text into the
    // plain look.
    if (save.AppearanceState.size() > LongestLook) save.AppearanceState.clear();

    KeepFirst(save.Tags, MostForeignTags);
    for (std::string& tag : save.Tags) Cut(tag, Limits::Name);
    KeepFirst(save.Achievements, MostItems);
    for (ItemDataSave& item : save.Achievements) {
        Cut(item.Title, LongestTitle);
        Cut(item.PresetId, LongestTitle);
        KeepFirst(item.AssetColors, MostLayers);
    }
    if (save.Gifts) {
        // At most as many entries as the library has gifts, which is enough for one record of each
        // kind.
        KeepFirst(*save.Gifts, GiftsLibrary::Get().values.size());
        for (GiftDataSave& gift : *save.Gifts) {
            Cut(gift.Name, Limits::Name);
            // Senders are removed altogether, since a nested profile would bring in texts and
            // lists that were not bounded here.
            gift.Sender = {};
        }
    }
    return save;
}

Profile GetDatingSimProfile(const Person& person) {
    return {.FirstName = person.FirstName,
            .LastName = person.LastName,
            .Nickname = person.Nickname,
            .Age = person.AgeInYears(),
            .BirthDay = person.Birthday,
            .Sex = ToSex(person.Gender),
            .Race = person.Race};
}

std::shared_ptr<Person> ToPerson(const Profile& profile) {
    // The birth date is counted back from the current world date, so the person has the profile's
    // age now and grows older as that date moves on.
    auto person = std::make_shared<Person>(
        profile.Id, WorldDateModule::CurrentDate() - WorldDate::FromYears(profile.Age), profile.BirthDay);
    person->FirstName = profile.FirstName;
    person->LastName = profile.LastName;
    person->Nickname = profile.Nickname;
    person->Gender = ToGender(profile.Sex);
    person->Race = profile.Race;
    // Changes the look that all copies of the profile share. The look knows two sexes only, so Any
    // is drawn as male though the person's Gender stays any.
    if (profile.AppearanceStateRaw) {
        // On the profile's own look, so that everywhere it is the same face.
        profile.AppearanceStateRaw->ApplyAgeRelatedChanges(
            {profile.Sex == Sex::Female ? Genders::Female : Genders::Male, profile.Race}, profile.Age);
        person->SetAppearanceState(profile.AppearanceStateRaw);
    }
    // Drawn anew at each call, so two persons made from one profile can differ in happiness.
    person->Parameters->Add(ParameterType::Happiness,
                            std::make_shared<Parameter>(static_cast<float>(Chance().Whole(40, 101)), 0, 100));
    return person;
}

} // namespace DatingSim
