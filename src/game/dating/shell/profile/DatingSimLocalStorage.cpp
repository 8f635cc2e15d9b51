/*
 * Carries what the dating app needs out of a life, and builds the player's profile from it. Fill
 * reads the character's entity while its world is there and stores plain values; CharacterProfile
 * later turns the stored character into a profile. When no character is stored it makes up a
 * random adult instead, so callers get a profile in either case.
 */
#include "game/dating/shell/profile/DatingSimLocalStorage.h"

#include "game/career/jobs/JobPositionFactory.h"
#include "game/core/Chance.h"
#include "game/economy/market/AssetLooks.h"
#include "game/model/GenerationSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/model/assets/Belongings.h"
#include "game/model/looks/Appearance.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/PersonComponents.h"

#include <limits>

namespace DatingSim {
namespace {

// Of equally valued things the first one wins. An owner without any of this kind gives nullopt,
// which also keeps the end iterator from being dereferenced.
std::optional<ItemData> MostValuable(ecs::World& world, const Person& owner, AssetItemType kind) {
    const Belongings::List things = Belongings::Of(world, owner.Id, kind);
    if (things.empty()) return std::nullopt;
    const AssetItem& best = **std::ranges::max_element(things, {}, [](auto& thing) { return thing->EstimatedValue; });
    ItemData item{.Title = best.Title, .Sprites = AssetLooks::GetIconLayers(best), .PresetId = best.PresetGuid};
    // Adds one colour for each icon layer, white where the tint can't be read, so that colours and
    // layers keep the same indices.
    for (const auto& [layer, tint] : item.Sprites)
        item.AssetColors.push_back(appearance::Color::FromText(tint).value_or(appearance::Color{1, 1, 1, 1}));
    return item;
}

ItemData OccupationOf(const Person& person) {
    const MainOccupation* occupation = person.CurrentOccupation.get();
    // Prisoners and those in education count as jobless, and this is asked before any job is
    // looked at. An occupation that is neither this nor simple work gives an empty item, which
    // ItemsOf tests with IsNull.
    if (!occupation || person.IsPrisoner() || dynamic_cast<const EducationService*>(occupation))
        return ItemData::Plain(CommonText("jobless"), SettingsProvider::Get<JobGenerationSettings>().JoblessIcon);
    const auto* job = dynamic_cast<const SimpleWorkService*>(occupation);
    if (!job) return {};
    const PositionConfiguration& position = *job->PositionConfiguration;
    ItemData item = ItemData::Plain(position.Name(&person), position.IconSetting);
    // The preset id is the position's index in the settings, written as text, so it depends on the
    // order there.
    item.PresetId = std::to_string(SettingsProvider::Get<PositionsSettings>().IndexOf(position));
    return item;
}

} // namespace

void DatingSimLocalStorage::Fill(ecs::Entity character) {
    using Bounds = std::numeric_limits<std::int32_t>;
    GameCharacter = character.At<Components::CharacterComponent>().Character;
    Age = GameCharacter->AgeInYears();
    const auto* wallet = character.TryGet<Components::Wallet>();
    // Clamped while still a double, because converting a value outside the range is undefined:
    // 3,000,000,000 becomes 2,147,483,647. No wallet counts as 0.
    Balance = static_cast<std::int32_t>(
        std::clamp<double>(wallet ? wallet->Money->Value() : 0, Bounds::min(), Bounds::max()));
    Occupation = OccupationOf(*GameCharacter);
    BestCar = MostValuable(*character.Home(), *GameCharacter, AssetItemType::Car);
    BestEstate = MostValuable(*character.Home(), *GameCharacter, AssetItemType::RealEstate);
}

Profile DatingSimLocalStorage::CharacterProfile() const {
    // A made-up person is new at each call, so two calls without a stored character give different
    // profiles.
    const auto character = GameCharacter ? GameCharacter : GenerateRandomPerson();
    Profile profile = GetDatingSimProfile(*character);
    // The stored age replaces the one worked out from the character; a made-up person keeps the
    // latter.
    if (GameCharacter) profile.Age = Age;
    profile.FullName = character->FullName();
    if (const auto& place = character->CurrentLocation()) {
        profile.Country = place->Country;
        profile.City = place->City;
    }
    // A clone, so that later changes to the profile's look do not reach the character.
    if (character->AppearanceState()) profile.AppearanceStateRaw = character->AppearanceState()->Clone(false);
    return profile;
}

std::shared_ptr<Character> GenerateRandomPerson() {
    const auto& names =
        SettingsProvider::Get<NamesSettings>().GetFirstNames(static_cast<Race>(Chance().Whole(3)), Genders::Male);
    // Both names come from the same list of first names, so they can turn out alike.
    auto anyName = [&] { return names[static_cast<std::size_t>(Chance().Whole(static_cast<int>(names.size())))]; };
    const int years = Chance().Whole(AdultAge, 35);
    // The birth date is counted back from the current date, so the age fits wherever the calendar
    // stands.
    Person person("defaultAppearance", WorldDateModule::CurrentDate() - WorldDate::FromYears(years), 0);
    person.Gender = Roll() > 0.5f ? Genders::Male : Genders::Female;
    person.FirstName = anyName();
    person.LastName = anyName();
    person.SetAppearanceState(AppearanceGenerator().GenerateRandomAppearance(
        years, person.Gender, Race::European, {}, AppearanceGenerationOption::Default(), false));
    return std::make_shared<Character>(person);
}

} // namespace DatingSim
