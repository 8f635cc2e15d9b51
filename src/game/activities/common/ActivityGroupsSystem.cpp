/*
 * Decides for the group entries of the main menu whether they show, open and what their buttons
 * say. Most doors depend on the points behind them, which are found through the main navigation
 * block. Night life and romance differ: they accept a tap at any age and explain a refusal in a
 * popup. `IsTooYoung` is the shared rule behind enabling, tapping and the age on the button, so
 * these stay in step when it changes.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/activities/common/RomanticButtonSettings.h"
#include "game/economy/assets/AssetDealer.h"
#include "game/economy/assets/AssetKind.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEntry.h"
#include "game/ui/popups/PopupExtensions.h"

REGISTER_SETTINGS(RomanticButtonSettings);

namespace {

/// The doors to the lists of activities. A door opens when something behind it does.
class ActivityGroupsSystem : public NavigationDoor {
    using Type = NavigationElementType;
    static constexpr int NIGHT_LIFE_AGE = 21;

public:
    ActivityGroupsSystem()
        : NavigationDoor(NavigationBlockType::Main,
                         {Type::Shopping, Type::BeautyTreatments, Type::Licenses, Type::Art, Type::Draw,
                          Type::Instruments, Type::Dance, Type::PlasticSurgery, Type::ActiveLife, Type::Travel,
                          Type::Medicine, Type::GoOut, Type::Fertility, Type::FindLove, Type::AlternativeDoctor,
                          Type::NightLife, Type::RomanticLife}) {}

    bool IgnoreChildrenDisplayCheck(Type) override { return true; }

    // Romance is the one door that can be hidden altogether, by a switch of the application.
    bool CanDisplay(Type type) override {
        return type != Type::RomanticLife || Vitora::Application::IsRomanticEnabled();
    }

    bool IsEnable(Type type) override {
        if (AnswersTheYoung(type)) return true;
        // Since the two doors above have already returned, the age test matters only for
        // `FindLove`, which stays shut for the young even if something behind it is enabled. A
        // door with nothing behind it is shut as well.
        return !IsTooYoung(type) && std::ranges::any_of(Behind(type), [](const auto& point) {
            return point->Element->IsEnable(point->Type);
        });
    }

    // True lets the tap go on to the list. A player who is too young is held back, and gets a
    // popup at the two doors that answer them; `FindLove` refuses without a word.
    bool OnClick(Type type) override {
        if (!IsTooYoung(type)) return true;
        auto common = [](const char* key) { return LocalizationProvider::GetRandom(key); };
        const ui::Sprite icon = NavigationDoor::GetButtonData(type)->Icon;
        if (type == Type::RomanticLife)
            PopupExtensions::PopupOk(Home(), Romantic("title"), common("romantic_no_age"), icon);
        else if (type == Type::NightLife)
            PopupExtensions::PopupOk(Home(), common("nav_title_id_nightlife"), common("nightlife_no_age"), icon);
        return false;
    }

    std::optional<NavigationButtonData> GetButtonData(Type type) override {
        auto data = NavigationDoor::GetButtonData(type);
        if (type == Type::RomanticLife) {
            data->Title = Romantic("title");
            data->Description = Romantic("description");
        }
        // Adults see both open, though the night turns some of them away.
        data->ClickableDisable = AnswersTheYoung(type) && IsTooYoung(Type::RomanticLife);
        // An age says more than the general lock text, so it goes first, but only on a button that
        // is shown as shut. A 20-year-old adult past the teenage stage still has 21 to wait for at
        // night life, yet `ClickableDisable` is off and does not bring the age up; the popup comes
        // on tapping.
        if (int age = AwaitedAge(type); age && (data->DisableState || data->ClickableDisable))
            data->Description = LockedUntil(age);
        else if (data->DisableState)
            data->Description = LocalizationProvider::GetRandom("activity_all_locked");
        return data;
    }

    // Romance takes title and icon of its screen from its own settings; for the other doors no
    // data is given here.
    std::optional<NavigationScreenData> GetScreenData(Type type) override {
        if (type != Type::RomanticLife) return std::nullopt;
        auto data = NavigationUtils::GetElementScreenData(_blocks, NavigationBlockType::Main, type);
        data.Title = Romantic("title");
        data.Icon = ActivitiesSettings::Get<RomanticButtonSettings>().ActivityIcon;
        return data;
    }

private:
    static std::string Romantic(std::string_view key) {
        return LocalizationProvider::GetRandom(ActivitiesSettings::Get<RomanticButtonSettings>()._text, key);
    }
    /// These take a tap at every age, and say why they stay shut.
    static bool AnswersTheYoung(Type type) { return type == Type::NightLife || type == Type::RomanticLife; }

    // Says no without a character and for doors other than the three named. Those need an adult;
    // night life also asks for `NIGHT_LIFE_AGE`, and romance for a stage after `Teenager`, which
    // relies on the stages being declared in order of age.
    static bool IsTooYoung(Type type) {
        auto me = Vitora::Model::Instance().GetCharacter();
        if (!me || !(AnswersTheYoung(type) || type == Type::FindLove)) return false;
        return !Adults(*me) || (type == Type::NightLife && me->AgeInYears() < NIGHT_LIFE_AGE) ||
               (type == Type::RomanticLife && me->GetAgeStage() <= AgeStage::Teenager);
    }

    // The pointer is borrowed from the block's component, so it should be used at once and not
    // kept. It is null while there is no main block, and `Behind` then returns no points.
    const NavigationBlock* Menus() const {
        for (ecs::Entity entity : _blocks)
            if (const auto& block = entity.At<Components::BlockComponent>().Block;
                block->Type == NavigationBlockType::Main)
                return block.get();
        return nullptr;
    }
    NavigationPoints Behind(Type type) const { return Menus() ? Menus()->GetChildPointsOf(type) : NavigationPoints(); }

    /// The first age at which something behind the door opens; 0 when age is not what it waits for.
    int AwaitedAge(Type type) {
        // `FindLove` also ends up here with `AdultAge`, whatever its children wait for.
        if (IsTooYoung(type)) return type == Type::NightLife ? NIGHT_LIFE_AGE : AdultAge;
        // Past their own age test these two doors have no age left to wait for, so their children
        // are not asked.
        if (AnswersTheYoung(type)) return 0;
        int first = 0;
        for (const auto& point : Behind(type)) {
            auto* activity = dynamic_cast<Activity*>(point->Element.get());
            auto* dealer = dynamic_cast<AssetDealer*>(point->Element.get());
            // Who stands behind the door decides where the age comes from: an activity works it
            // out for the player, a dealer has the owning age of its asset kind, and a door of
            // this same system asks its own children in turn. That recursion relies on no door
            // leading back to itself. Anything else counts as 0.
            int age = activity                       ? activity->AwaitedAge(point->Type)
                      : dealer                       ? AssetKind::Of(dealer->Type).OwningAge.value_or(0)
                      : point->Element.get() == this ? AwaitedAge(point->Type)
                                                     : 0;
            // Zero means no age, so it must not win as the smallest: 14, 0 and 12 give 12, and
            // only zeros give 0.
            if (age && (!first || age < first)) first = age;
        }
        return first;
    }
};
REGISTER_SYSTEM(ActivityGroupsSystem);

} // namespace
