/*
 * Lists hair, shaving and accessories among the activities, each leading to a screen instead of a
 * visit. The shared class finds the screen's data and puts in the title; the subclasses decide who
 * sees the entry, from what age and under which words. Their settings are registered here as well.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/beauty/MirrorSettings.h"
#include "game/activities/common/Activity.h"

REGISTER_SETTINGS(ChangeHairSettings);
REGISTER_SETTINGS(ShaveSettings);
REGISTER_SETTINGS(AccessoriesChangingSettings);

namespace {

/// Leads to a screen on which the character's look is changed, for nothing and as often as one likes.
class MirrorEntry : public Activity {
public:
    using Activity::Activity;
    bool IgnoreChildrenDisplayCheck(Type) override { return true; }
    // The data is found by the type among the main blocks, and only its title is replaced.
    std::optional<NavigationScreenData> GetScreenData(Type type) override {
        auto data = NavigationUtils::GetElementScreenData(Blocks, NavigationBlockType::Main, type);
        data.Title = ScreenTitle(type);
        return data;
    }

protected:
    // The button's title serves unless a subclass has another; the type must have button data, as
    // the result is not tested.
    virtual std::string ScreenTitle(Type type) { return GetButtonData(type)->Title; }

private:
    // Goes together with the empty Flow below: there are no steps to run, so no visit may start.
    bool StartsVisit(Type) const override { return false; }
    Steps Flow(Visit&) override { return {}; }
};

struct ChangeHairActivitySystem : MirrorEntry {
    ChangeHairActivitySystem() : MirrorEntry(std::set{Type::HairStylist, Type::Barber}) {}
    // Without a character both entries show. With one, a man sees the barber and a woman the
    // stylist.
    bool CanDisplay(Type type) override {
        auto me = CurrentCharacter();
        return !me || me->Gender == (type == Type::Barber ? Genders::Male : Genders::Female);
    }
    ActivityAbout About(Type type) const override {
        const auto& s = ActivitiesSettings::Get<ChangeHairSettings>();
        return {.MinAge = s._age,
                .Words = s._text,
                .Title = "title/" + reflect::NameOf(type),
                .Description = "description"};
    }
};
REGISTER_SYSTEM(ChangeHairActivitySystem);

struct ShaveActivitySystem : MirrorEntry {
    ShaveActivitySystem() : MirrorEntry(Type::Shave) {}
    // Here a missing character hides the entry, unlike with hair.
    bool CanDisplay(Type) override {
        auto me = CurrentCharacter();
        return me && me->Gender == Genders::Male;
    }
    ActivityAbout About(Type) const override {
        const auto& s = ActivitiesSettings::Get<ShaveSettings>();
        return {.MinAge = s._age, .Words = s._text, .Title = "title", .Description = "description"};
    }
};
REGISTER_SYSTEM(ShaveActivitySystem);

struct AccessoriesChangingActivitySystem : MirrorEntry {
    AccessoriesChangingActivitySystem() : MirrorEntry(Type::Accessories) {}
    ActivityAbout About(Type) const override {
        return {.MinAge = ActivitiesSettings::Get<AccessoriesChangingSettings>()._minAge};
    }
    std::string ScreenTitle(Type) override { return CommonText("accessories_pp_title"); }
};
REGISTER_SYSTEM(AccessoriesChangingActivitySystem);

} // namespace
