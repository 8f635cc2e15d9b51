#pragma once

#include "engine/platform/Preferences.h"
#include "engine/ui/Stage.h"
#include "game/activities/common/Visits.h"
#include "game/core/Chance.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/model/CommonSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/model/money/BankAccount.h"
#include "game/services/ads/AdsProvider.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/DefaultPopupView.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/PlayedLife.h"

/// A grown-up with money, parents and time, who visits activities through their real buttons.
struct Afternoon : PlayedLife {
    using Nav = NavigationElementType;
    std::vector<ecs::Entity> Parents;

    Afternoon() : PlayedLife(11) {
        SettingsProvider::Get<CommonSettings>().DisableStories = true;
        while (PopupViewManager::Instance().HasOpened() && Game.AnswerPopup()) Game.Settle();
        for (ecs::Entity entity : Model.GetNpcEntities())
            if (entity.At<Components::NpcComponent>().Npc->IsParent()) Parents.push_back(entity);
        for (ecs::Entity parent : Parents) SetMoney(parent, 10000);
        SetMoney(MyEntity, 10000);
        SetAge(*Me, 30);
    }

    static void SetAge(Person& person, int years) {
        person.BirthDate = WorldDateModule::CurrentDate() - WorldDate::FromYears(years);
    }
    static void SetMoney(ecs::Entity person, float money) {
        person.Put(Components::Wallet{std::make_shared<BankAccount>(money, 0)});
    }
    static float Money(ecs::Entity person) { return person.At<Components::Wallet>().Money->Value(); }
    float Money() const { return Money(MyEntity); }
    Parameter& My(ParameterType type) const { return *Me->Parameters->Get(type); }
    Parameter& My(SkillType type) const { return *Me->Skills->Get(type); }
    std::string LastDiaryLine() const { return Me->AgeLog.LastRecord().Text; }
    /// Every draw that follows, for a while, texts' too.
    static void DrawsAre(float draw) {
        Chance() = {};
        Chance().Script(std::vector<float>(400, draw));
    }

    /// So that increases count as they are drawn.
    static void SetExactly(Parameter& parameter, float value) {
        parameter.Multiplier = 1;
        auto* twofold = dynamic_cast<DoubleParameter*>(&parameter);
        parameter.Set(value - (twofold ? twofold->ConstantValue() : 0));
    }
    /// From now on a draw above one half means no story.
    static void SkipFirstStories() {
        for (const char* key : {"Gym", "Run", "Swimming", "Bike", "Cruise", "Vacation", "Hike", "Hitchhiking", "Cinema",
                                "Theater", "Library", "Concert"})
            engine::Single<engine::Preferences>().Set(key, 1);
    }
    void BreakVideoOff() {
        AdsProvider::Instance().OnRewardedAdCanceled();
        Game.Settle();
    }

    /// The entry of this type; none where the menus don't list it.
    std::shared_ptr<NavigationPoint> Entry(Nav type) const {
        auto points = Model.GetCurrentNavBlock()->GetPointsOfType(type);
        return points.empty() ? nullptr : points.front();
    }
    /// False when it is locked or not there.
    bool Tap(Nav type) {
        auto entry = Entry(type);
        if (!entry || entry->GetButtonData().DisableState) return false;
        EventSystem::Send(Messages::NavigationPointClick{entry});
        Game.Settle();
        return true;
    }

    // ---- the open popup
    static PopupViewBase* CurrentPopup() { return PopupViewManager::Instance().CurrentPopup(); }
    static std::string Shown(const char* part = "content") {
        auto* text = CurrentPopup() ? CurrentPopup()->Find<ui::Text>(part) : nullptr;
        return text ? std::string(text->Value) : "";
    }
    /// It tells one of the variants of this key, whatever their arguments.
    static testing::AssertionResult Tells(const std::string& file, const std::string& key) {
        for (const std::string& variant : LocalizationProvider::GetAll({file}, key))
            if (Fits(Shown(), variant)) return testing::AssertionSuccess();
        return testing::AssertionFailure() << "\"" << Shown() << "\" is no " << key;
    }
    static bool Fits(std::string_view shown, std::string_view variant) {
        for (std::size_t at = 0; !variant.empty();) {
            std::string_view piece = variant.substr(0, variant.find('{'));
            if ((at = shown.find(piece, at)) == shown.npos) return false;
            variant.remove_prefix(piece.size() == variant.size() ? piece.size() : variant.find('}') + 1);
        }
        return !shown.empty();
    }
    template<class View> static std::vector<View*> All() {
        std::vector<View*> found;
        if (CurrentPopup()) CurrentPopup()->Each<View>([&](View& view) { found.push_back(&view); });
        return found;
    }
    static std::vector<std::string> Options(std::size_t dropdown) {
        std::vector<std::string> texts;
        for (const auto& entry : All<DropdownWithTitle>().at(dropdown)->GetDropdownSettings()->DropdownContent)
            texts.push_back(entry->Text);
        return texts;
    }
    /// An entry of each dropdown, in their order.
    static void Choose(std::vector<int> entries) {
        auto dropdowns = All<DropdownWithTitle>();
        ASSERT_EQ(dropdowns.size(), entries.size()) << Shown();
        for (std::size_t i = 0; i < entries.size(); ++i) dropdowns[i]->Dropdown.Choose(entries[i]);
    }
    /// The button of this place, -1 for the last. Without `wait` only a few frames pass, and a video still runs.
    void Answer(int place = -1, bool wait = true) {
        auto buttons = All<ActionButtonView>();
        ASSERT_FALSE(buttons.empty()) << Game.Standing();
        EXPECT_TRUE((place < 0 ? buttons.back() : buttons.at(static_cast<std::size_t>(place)))->Button.Press());
        wait ? Game.Settle() : Game.Pass(0.5);
    }
    void Escape() {
        EXPECT_TRUE(Game.Press("dismiss"));
        Game.Settle();
    }
    /// No popup, no veil and no queue is left.
    bool IsOver() const { return PopupQueueManager::Instance().QueueIsEmpty() && Model.AllClearOnMainScreen(); }
};
