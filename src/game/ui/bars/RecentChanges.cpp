/*
 * Compares the character's values with a remembered baseline and turns the differences into bars.
 * A tap in the navigation opens a new act and takes a baseline; a finished popup animation does so
 * only when there is none, or renews one that a popup began. A new year, a new world or a loaded
 * one drops it. ShowIn then reads the baseline, adds the bars and takes the next one.
 */
#include "game/ui/bars/RecentChanges.h"

#include "game/model/WorldDateModule.h"
#include "game/model/WorldEvents.h"
#include "game/ui/bars/StatsSettings.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/screens/ScreenUtils.h"

#include <algorithm>

ChangeView::ChangeView(ParameterType type, float before, float after, bool pictured) : _type(type) {
    const auto& stats = SettingsProvider::Get<StatsSettings>();
    if (pictured) _icon.Picture = stats.IconOf(type, after);
    _title = stats.ParameterSettings(type).Name();
    InitBarValues(after, false, std::nullopt, before, type == ParameterType::Stress);
    SetChange();
}

RecentChanges::RecentChanges() {
    EventSystem::Subscribe<Messages::NavigationPointClick>(this, &RecentChanges::Begin);
    EventSystem::Subscribe<Messages::PopupAnimationComplete>(this, &RecentChanges::BeginIfIdle);
    EventSystem::Subscribe<Components::NextWorldDateIteration>(this, &RecentChanges::Forget);
    EventSystem::Subscribe<Components::NewWorldCreated>(this, &RecentChanges::Forget);
    EventSystem::Subscribe<Components::WorldLoaded>(this, &RecentChanges::Forget);
}

int PresentAct() { return engine::Single<RecentChanges>()._act; }

void RecentChanges::Begin() {
    ++_act;
    _cameByItself = false;
    Remember();
}

void RecentChanges::Remember() {
    Forget();
    auto character = Vitora::Model::Instance().GetCharacter();
    // Without a character the baseline stays empty, which counts as idle.
    if (!character) return;
    _when = WorldDateModule::CurrentDate();
    using enum ParameterType;
    for (ParameterType type : {Happiness, Health, Smarts, Looks, Stress})
        if (const Parameter* parameter = character->Parameters->Get(type))
            _before.emplace_back(type, parameter->NormalizedValue());
}

/// A question has come by itself; its answer is the act. What the question before it did is not part of it.
void RecentChanges::BeginIfIdle() {
    // An empty baseline means idle. One begun by a tap is left alone, so a popup on the way cannot
    // swallow the tap's changes.
    if (_before.empty()) {
        Begin();
        _cameByItself = true;
    } else if (_cameByItself) {
        // Unlike Begin, this keeps the act number, so results that carry it still match.
        Remember();
    }
}

// Forgetting first leaves the loop nothing to show for a result of another act or date.
void RecentChanges::ShowIn(ui::List& list, const ResultPopup& result) {
    // The first popup of a year opens before the year is announced.
    if (result.Act != _act || _when != WorldDateModule::CurrentDate()) Forget();
    list.Active = true; // a bar that is hidden does not run
    auto character = Vitora::Model::Instance().GetCharacter();
    auto percent = [](float share) { return ScreenUtils::Whole(share * 100); };
    for (const auto& [type, before] : _before) {
        const Parameter* parameter = character ? character->Parameters->Get(type) : nullptr;
        // Compared as whole percents: 0.501 and 0.504 look alike on a bar, so they add none.
        if (!parameter || percent(parameter->NormalizedValue()) == percent(before)) continue;
        const float after = parameter->NormalizedValue();
        const std::string name = SettingsProvider::Get<StatsSettings>().ParameterSettings(type).Name();
        // A bar with another title still counts as telling this value if it ends at exactly the
        // same number.
        const bool told =
            std::ranges::any_of(result.InfoBarSettings,
                                [&](const auto& bar) { return bar.Title == name || bar.Value == after; }) ||
            std::ranges::any_of(result.TwoSidesBarSettings, [&](const auto& bar) { return bar.Title == name; });
        if (!told) list.Add<ChangeView>(type, before, after, result.InfoBarSettings.empty()).InitBar();
    }
    list.Active = !list.Children().empty();
    // After Forget it must stay empty, or BeginIfIdle would not open a new act.
    if (!_before.empty()) Remember();
}
