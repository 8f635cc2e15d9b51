/*
 * Holds what the single crimes build on: age and yearly limits, karma, money, reports, and the
 * people and goods they may involve. Below that, the door of the crime menu asks its child entries
 * whether it is open and, if not, from which age the first of them will be.
 */
#include "game/crime/deeds/Deed.h"

#include "engine/ecs/Catalog.h"
#include "game/crime/CrimeSettings.h"
#include "game/health/DeathSystem.h"
#include "game/life/creation/npcs/ActivityNpcs.h"
#include "game/model/money/BankAccount.h"
#include "game/social/Fight.h"
#include "game/social/GiftSettings.h"
#include "game/ui/navigation/NavigationEntry.h"

#include <cmath>

using namespace Components;

// Rounded up, so that 12.5 means 13 and nobody gets in too young.
ActivityAbout Deed::ForAnybodyFrom(float age, const LocalizedText& words) {
    return {.MinAge = static_cast<int>(std::ceil(age)), .Words = words, .Title = "title", .Description = "description"};
}

ActivityAbout Deed::ForAdultsFrom(float age, const LocalizedText& words) {
    ActivityAbout about = ForAnybodyFrom(age, words);
    about.ForAdults = true;
    return about;
}

// A count of 5 allows 6 visits, 2.9 allows 3, and 0 still allows one.
VisitStep Deed::PerYear(float count) { return Limit(static_cast<int>(std::floor(count)) + 1, {.TooMuch = "no_more"}); }

void Deed::LoseKarma(Visit& visit) {
    visit.My(ParameterType::Karma).Dec(static_cast<float>(ActivitiesSettings::Get<CrimeSettings>().KarmaReduce));
}

void Deed::Earn(Visit& visit, float money) { visit.MyEntity().At<Wallet>().Money->Inc(money); }

// With the default suffix, `robbed` is shown and `robbed_log` goes into the diary, so both texts
// must exist. The suffix must not be null.
void Deed::Tell(Visit& visit, const std::string& key, std::optional<HapticPattern> haptic, const Arguments& arguments,
                const char* diary) {
    visit.Diary(key + diary, arguments);
    visit.Show(ResultPopup{.ContentText = visit.Text(key, arguments), .HapticType = haptic});
}

// Two steps, because the attack reads `visit.Met` and so has to wait until the stranger exists.
VisitStep Deed::StrangersFight(VisitWords why) {
    Step attack = [why](Visit& visit) -> Steps {
        return {HandOver(FightRequestFromNpc{.Npc = visit.Met, .Controlled = bool(why), .FreeText = why(visit)})};
    };
    return [attack](Visit&) { return Steps{Stranger<GenerateNpcForFight, NpcForFightComponent>(), attack}; };
}

std::vector<GiftPreset> Deed::Goods(Visit& visit) {
    // A copy, so the erasing leaves the settings alone.
    std::vector<GiftPreset> goods = SettingsProvider::Get<GiftSettings>().GiftPresets();
    std::erase_if(goods, [&](const GiftPreset& good) { return good.AgeMin() > visit.Me().AgeInYears(); });
    return goods;
}

std::vector<ecs::Entity> Deed::AdultContacts() const {
    std::vector<ecs::Entity> contacts;
    // An NPC with an empty relationship status is no contact. The result may be empty.
    for (ecs::Entity entity : ecs::Query<ecs::Inc<NpcComponent, PersonComponent, HealthComponent>>(Home()))
        if (Adults(NpcOn(entity)) && !Death::IsDying(entity) && !NpcOn(entity).RelationshipStatus().empty())
            contacts.push_back(entity);
    return contacts;
}

namespace {

/// The door to the deeds. It opens with the first of them.
class CrimeSystem : public NavigationDoor {
    using Type = NavigationElementType;
    ecs::Filter<ecs::Inc<BlockComponent, Active>> _activeBlocks{this};

public:
    CrimeSystem() : NavigationDoor(NavigationBlockType::Main, {Type::Crime}) {}

    bool IsEnable(Type type) override {
        return std::ranges::any_of(NavigationUtils::GetChildPointsOf(_activeBlocks, type),
                                   [](const auto& point) { return point->Element->IsEnable(point->Type); });
    }

    std::optional<NavigationButtonData> GetButtonData(Type type) override {
        auto data = NavigationDoor::GetButtonData(type);
        // The description changes only while the door is disabled and some deed waits for an age;
        // a `FirstAge` of 0 keeps the usual one.
        if (int age = data->DisableState ? FirstAge() : 0) data->Description = LockedUntil(age);
        return data;
    }

private:
    int FirstAge() const {
        int first = 0;
        // Here 0 stands both for no age found yet and for a deed that awaits none, so 0, 13 and 10
        // give 10.
        for (const auto& point : NavigationUtils::GetChildPointsOf(_activeBlocks, Type::Crime))
            if (auto* deed = dynamic_cast<Activity*>(point->Element.get()))
                if (int age = deed->AwaitedAge(point->Type); age && (!first || age < first)) first = age;
        return first;
    }
};
REGISTER_SYSTEM(CrimeSystem);

} // namespace
