/*
 * Gathers notes while a bot plays. ReachWatch first registers the entries, popups and events that
 * could occur and then marks those that do, so that the untouched ones can be told apart; it also
 * fails on handled errors. FiguresWatch counts the popups of each year and samples money, the
 * personal bars and the age at death. Its counter runs from the AgePlus event to OnYear, which
 * turns it into figures.
 */
#include "engine/ClassName.h"
#include "engine/Text.h"
#include "game/core/AnalyticsManager.h"
#include "game/model/money/BankAccount.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/PopupView.h"
#include "support/bot/Watch.h"

namespace {

/// Which entries are tapped, which popups come, and which events are told.
class ReachWatch : public bot::Watch, public EventListener {
    // The root of each tree is left out of the known entries.
    void OnStart() override {
        for (const NavigationSet& tree : SettingsProvider::Get<NavigationSettings>().Sets)
            for (const auto& entry : tree.Set.NavigationElementsSettings)
                if (entry._type != tree.RootElementType) Notes().Know("entry", entry.TypeStr());
        for (const auto& [record, view] : PopupTemplates::All()) Notes().Know("popup", engine::ClassName(record));
        Notes().KnowAll<GameEvents>("event");
        EventSystem::Subscribe<Messages::NavigationPointClick>(
            this, [this](const auto& click) { Notes().Reach("entry", reflect::NameOf(click->Point->Type)); });
    }
    void OnPopup(const PopupViewBase& popup) override { Notes().Reach("popup", engine::ClassName(popup.ShownType())); }
    void OnAnalytics(const std::string& event, const engine::Analytics::Parameters& parameters) override {
        Notes().Reach("event", event);
        if (event != reflect::NameOf(GameEvents::HandleError)) return;
        auto message = parameters.find(reflect::NameOf(EventsData::Message));
        // An error that brings no message counts as empty text and still fails, since the exempted
        // name is not found in it.
        const std::string text = message == parameters.end() ? "" : message->second.Text();
        // A theme whose stories are used up is told in the same way, and is ordinary play.
        if (text.find("TryGetActionReferenceStory") == text.npos) Fail("a handled error: " + text);
    }
};
REGISTER_WATCH(ReachWatch);

/// How lives go.
class FiguresWatch : public bot::Watch {
    /// Since Age was pressed: what the year brought by itself, not what the player asked for.
    int _popups = 0;

    void OnAnalytics(const std::string& event, const engine::Analytics::Parameters&) override {
        // Only the end of the event name is compared, so a name with something in front of AgePlus
        // resets the counter as well.
        if (event.ends_with(reflect::NameOf(GameEvents::AgePlus))) _popups = 0;
    }
    void OnPopup(const PopupViewBase&) override { ++_popups; }
    void OnYear() override {
        Notes().Figure("popups_a_year", _popups);
        Notes().Figure("popups_a_year_p95", _popups, bot::Summary::P95);
        // The shares overlap: a year with 2 popups counts towards both limits below, but not as a
        // year without any.
        Notes().Share("years_without_a_popup", _popups == 0);
        Notes().Share("years_with_at_most_3_popups", _popups <= 3);
        Notes().Share("years_with_at_most_6_popups", _popups <= 6);

        const int age = Me().AgeInYears();
        // Levels are noted at these ages only, each under a name of its own such as money_at_40.
        const bool told = age == 20 || age == 40 || age == 60 || age == 70 || age == 80;
        const std::string at = "_at_" + std::to_string(age);
        ecs::Entity me = Vitora::Model::Instance().GetFirst<Components::CharacterComponent>();
        if (told) Notes().Figure("money" + at, std::round(me.At<Components::Wallet>().Money->Value()));
        using enum ParameterType;
        for (ParameterType bar : {Happiness, Health, Smarts, Looks, Stress}) {
            const std::string name = text::Lower(reflect::NameOf(bar));
            const float value = Me().Parameters->Get(bar)->Value();
            if (told) Notes().Figure(name + at, value);
            // Childhood stays out of the shares, which are taken in each adult year and not just
            // at the ages above.
            if (age < AdultAge) continue;
            // Both bounds belong to the range: 20 is within, 19.5 is below, and 96 is in neither
            // share.
            Notes().Share("adult_years_within_20_to_95_" + name, value >= 20 && value <= 95);
            Notes().Share("adult_years_below_20_" + name, value < 20);
        }
    }
    void OnDeath() override { Notes().Figure("age_at_death", Me().AgeInYears()); }
};
REGISTER_WATCH(FiguresWatch);

} // namespace
