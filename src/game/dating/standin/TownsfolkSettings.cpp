/*
 * Turns the written characters of the town into profiles for the cards, and checks that content.
 * ProfileOf puts a generator seeded with the character's Seed in place for the length of the call,
 * so the same character gets the same background, paints and savings each time. The order of those
 * draws is part of the result: a new draw put between them changes what the later ones give. The
 * helpers above it turn a car, home or job into an achievement.
 */
#include "game/dating/standin/TownsfolkSettings.h"

#include "game/core/ContentCheck.h"
#include "game/dating/model/Libraries.h"
#include "game/dating/model/Limits.h"
#include "game/dating/standin/OwnChance.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/person/Person.h"
#include "game/ui/appearance/Appearance2DGenerator.h"

namespace DatingSim {
namespace {

// Also carries the savings, which have a label and an icon but no thing behind them.
ItemDataSave Lacking(const char* key, SpriteId icon) { return {Localize(key), icon}; }

// None for an empty guid as well as for one without a preset, so the caller can put its own entry
// in that place.
std::optional<ItemDataSave> ThingOf(const std::string& guid, const appearance::Color& paint) {
    const AssetPreset* preset = guid.empty() ? nullptr : AssetsSettings::FindPreset(guid);
    if (!preset) return std::nullopt;
    return ItemDataSave{preset->Title(), SpriteId::None, guid, {{1, 1, 1, 1}, {paint.R, paint.G, paint.B, paint.A}}};
}

ItemDataSave JobOf(const Townsperson& person) {
    const auto& positions = SettingsProvider::Get<PositionsSettings>();
    const auto position = positions.Find(person.Job);
    if (!position) return Lacking("no_job", SpriteId::NoJob);
    // The name of a position is asked for with a worker, so one is made for this call with the
    // character's id and sex.
    Person worker(person.SearchId());
    worker.Gender = ToGender(person.Sex);
    return {position->Name(&worker), SpriteId::None, std::to_string(positions.IndexOf(*position))};
}

} // namespace

REGISTER_SETTINGS(TownsfolkSettings);
REGISTER_CONTENT_CHECK(TownsfolkSettings);

// Points into People, so the result holds only as long as that list is left alone.
const Townsperson* TownsfolkSettings::Find(const std::string& searchId) const {
    auto found = std::ranges::find(People, searchId, &Townsperson::SearchId);
    return found == People.end() ? nullptr : &*found;
}

void TownsfolkSettings::Check(ContentFaults& faults) const {
    for (const Townsperson& person : People) {
        const std::string& name = person.FirstName;
        // Find gives the first match. If two characters at 0 and 4 share a first name, the one at
        // 4 finds the one at 0, the addresses differ, and it is reported.
        faults.Require(Find(person.SearchId()) == &person, name, "is there twice");
        faults.Require(IsAdultAge(person.Age), name, "is no adult");
        // The count must stay below the limit, not reach it, so there is room for one more tag on
        // the profile.
        faults.Require(!person.Tags.empty() && person.Tags.size() < Limits::Tags, name, "needs one to three tags");
        for (const std::string& tag : person.Tags) faults.Require(TagsLibrary::Get().Has(tag), name, "no tag " + tag);
    }
}

ProfileSave ProfileOf(const Townsperson& person, std::string face) {
    engine::Random source;
    source.Seed(static_cast<std::uint64_t>(person.Seed));
    const OwnChance seeded(source);

    ProfileSave profile{.FullName = person.FirstName + " " + person.LastName,
                        .FirstName = person.FirstName,
                        .LastName = person.LastName,
                        .Age = person.Age,
                        .Gifts = std::nullopt,
                        .Sex = person.Sex,
                        .Race = person.Race};
    profile.profileDecor.BackgroundId =
        static_cast<std::uint16_t>(Chance().Whole(static_cast<int>(BackgroundsLibrary::Get().Count())));
    // Both paints are drawn even for someone with neither car nor home, so giving them one later
    // does not shift the savings or the face.
    const auto carPaint = AnyOf(SettingsProvider::Get<CarSettings>().CarColors);
    const auto housePaint = AnyOf(SettingsProvider::Get<RealEstateSettings>().Colors);
    // The roll is scaled by the square of the age: at 30 the factor is 30 * 30 * 12 = 10800, so a
    // roll of 0.5 gives 5400; at 60 the factor is 43200.
    const SpriteId savings =
        GetIconForBalance(static_cast<int>(Roll() * static_cast<float>(person.Age * person.Age * 12)));
    // A generator of its own, which has handed out no variants yet.
    profile.AppearanceState = !face.empty()
                                  ? std::move(face)
                                  : Appearance2DGenerator()
                                        .Random(person.Age, ToGender(person.Sex), person.Race, {}, {true, 0.1f}, false)
                                        ->Serialize();

    profile.Description =
        LocalizationProvider::GetRandom(TownsfolkSettings::Get().Texts, "description/" + person.FirstName);
    // Four entries in a fixed order, whatever the character owns: car, home, job, savings.
    profile.Achievements.push_back(ThingOf(person.Car, carPaint).value_or(Lacking("no_car", SpriteId::NoCar)));
    profile.Achievements.push_back(ThingOf(person.Home, housePaint).value_or(Lacking("no_estate", SpriteId::NoHome)));
    profile.Achievements.push_back(JobOf(person));
    profile.Achievements.push_back(Lacking("balance", savings));
    return profile;
}

} // namespace DatingSim
