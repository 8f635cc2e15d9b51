/*
 * Drives the first way off the island, from talking about escape to a signal fire that someone may
 * see. The steps unlock one another through the live flags: a talk that hits on SosSymbol opens
 * the letters, three letters open the fire, and a lit fire opens the watch. Separately, Run may
 * pick a passer-by on a new day and store its name in PassingBy, then raise one popup for it. The
 * answer to that popup ends in ShowOutcome, which clears the name; a failed signal also puts out
 * the fire.
 */
#include "engine/Reflect.h"
#include "engine/Signal.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/System.h"
#include "engine/ui/Controls.h"
#include "game/adventure/camp/EscapeTheIslandSettings.h"
#include "game/adventure/core/AdventureAnalytics.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/adventure/core/AdventureUtils.h"
#include "game/adventure/core/Flags.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/World.h"
#include "game/adventure/core/rules/IslandEntry.h"
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/adventure/core/rules/Price.h"
#include "game/adventure/core/rules/Rolls.h"
#include "game/core/Choice.h"
#include "game/core/ContentCheck.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/NavigationElementType.h"
#include "game/core/SettingsProvider.h"
#include "game/model/parameters/Parameters.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/navigation/NavigationElement.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/ResultPopup.h"
#include "game/ui/popups/parts/InfoElements.h"

#include <algorithm>

using namespace Components;

namespace Adventure {

REGISTER_SETTINGS(EscapeTheIslandSettings);
REGISTER_CONTENT_CHECK(EscapeTheIslandSettings);

ui::Sprite EscapeTheIslandSettings::GetIcon(EscapeTheIslandType way) const {
    using enum EscapeTheIslandType;
    return way == SosSymbol       ? _spriteSosSignal
           : way == Transmitter   ? _spriteTransmitter
           : way == HeartOfIsland ? _spriteHeartOfIsland
                                  : "";
}

// Takes the first letters of SOS: level 1 gives S, 2 gives SO and 3 gives SOS. The range test
// keeps the count within the literal; other levels, 0 included, give a dash.
std::string SignalLevelToString(int signalLevel) {
    return signalLevel >= 1 && signalLevel <= 3 ? std::string("SOS", static_cast<std::size_t>(signalLevel)) : "-";
}

namespace {

/// Talking about ways home, and the first of them: three letters in the sand, a fire, and somebody who sees it.
class EscapeTheIslandActivities : public IslandEntry {
    ecs::Filter<ecs::Inc<NextIteration>> _newDay{this};
    ecs::Filter<ecs::Inc<Flags>> _runs{this};
    bool _isSighted = false; ///< what passes by has its popup; after a restart it needs another
    using Step = NavigationElementType;
    using Sighting = EscapeTheIslandSettings::CampfireStoryType;

    // Tied to the three letters in SignalLevelToString, so the two have to change together.
    static constexpr int MaxSignalLevel = 3;
    static constexpr std::size_t MaxDiscussWays = 4; ///< three ways, and the evening that finds no other
    static constexpr float SightingChance = 40;

    static const EscapeTheIslandSettings& Tuning() { return EscapeTheIslandSettings::Get(); }
    static const TextResource& Words() { return Tuning()._textEscapeTheIsland; }
    // Makes a key from an enum's name and an ending, for instance SosSymbol with _log for the
    // diary.
    template<class Subject> static std::string Told(Subject subject, const std::string& ending) {
        return Words()(reflect::NameOf(subject) + ending);
    }

public:
    EscapeTheIslandActivities()
        : IslandEntry({Step::EscapeDiscussWaysToEscape, Step::EscapeMakeSignalForHelp, Step::EscapeGetTheWatchFireReady,
                       Step::EscapeTheWatchFire}) {}

    // LookOut runs before PassingBy is read, so a sighting from a new day gets its popup in the
    // same call. Without any Flags entity nothing is done.
    void Run() override {
        if (_runs.Empty()) return;
        if (!_newDay.Empty()) LookOut();
        // The stored name is turned back into a story; a text that names none gives no value and
        // so no popup.
        const auto passing = reflect::ValueOf<Sighting>(Island().LiveFlags().PassingBy);
        // exchange sets the mark as it tests it, so the popup is raised once and not on every Run
        // while it waits for an answer.
        if (passing && !std::exchange(_isSighted, true)) Sight(*passing);
    }

    // Making the signal shows until three letters lie, and only after SosSymbol has been
    // discussed. The fire shows from then until it is built, and the watch while it burns. Talking
    // always shows.
    bool CanDisplay(Step step) override {
        const Flags& flags = Island().LiveFlags();
        if (step == Step::EscapeMakeSignalForHelp)
            return flags.SignalLevel != MaxSignalLevel &&
                   std::ranges::count(flags.DiscussedEscapeWays, EscapeTheIslandType::SosSymbol);
        if (step == Step::EscapeGetTheWatchFireReady) return flags.SignalLevel == MaxSignalLevel && !flags.FireBuilt;
        return step != Step::EscapeTheWatchFire || flags.FireBuilt;
    }
    // Talking needs the CanDiscussEscape flag and fewer than four entries in the list; the other
    // steps are enabled whenever they are shown.
    bool IsEnable(Step step) override {
        const Flags& flags = Island().LiveFlags();
        return step != Step::EscapeDiscussWaysToEscape ||
               (flags.CanDiscussEscape && flags.DiscussedEscapeWays.size() < MaxDiscussWays);
    }
    std::optional<NavigationButtonData> GetButtonData(Step step) override {
        NavigationButtonData data = AdventureUtils::GetAdventureButtonData(step, *this);
        data.CanTransition = false;
        return data;
    }

private:
    void StartActivity(Step step) override {
        if (!IsEnable(step)) return;
        if (step == Step::EscapeDiscussWaysToEscape) return Discuss();
        if (step == Step::EscapeMakeSignalForHelp)
            return OfferWork(step, "build", Tuning()._suppliesForSignal, Tuning()._energyForSignal, &LayLetter);
        if (step == Step::EscapeGetTheWatchFireReady)
            return OfferWork(step, "makefire", Tuning()._suppliesForFire, Tuning()._energyForFire, &LightFire);
        Island().Send(QuestStepEnd{AdventureQuestTrigger::SosSign4});
        PopupExtensions::PopupOk(Home(), Told(step, "_title"), Told(step, "_text"), EntryIcon(step));
    }

    // Draws one way at random from those not yet discussed. When all three are known the result is
    // Nothing, which enters the list as well: three ways plus Nothing make four, and IsEnable then
    // ends the talks.
    void Discuss() {
        using enum EscapeTheIslandType;
        using Lead = std::pair<EscapeTheIslandType, AdventureQuestTrigger>;
        Flags& flags = Island().LiveFlags();
        std::vector<Lead> unknown{{SosSymbol, AdventureQuestTrigger::SosSign1},
                                  {Transmitter, AdventureQuestTrigger::Radio1},
                                  {HeartOfIsland, AdventureQuestTrigger::Island1}};
        std::erase_if(unknown,
                      [&](const Lead& lead) { return std::ranges::count(flags.DiscussedEscapeWays, lead.first) > 0; });
        EscapeTheIslandType way = Nothing;
        if (!unknown.empty()) {
            const Lead& lead = Extensions::GetRandomElement(unknown);
            way = lead.first;
            Home().Post(QuestStepEnd{lead.second});
        }
        flags.DiscussedEscapeWays.push_back(way);
        flags.CanDiscussEscape = false;
        AdventureUtils::AddDiaryEntry(Told(way, "_log"));
        PopupExtensions::PopupOk(Home(), Told(Step::EscapeDiscussWaysToEscape, "_title"), Told(way, "_text"),
                                 Tuning().GetIcon(way));
        Home().Post(UpdateCurrentScreen{});
    }

    static InfoTextSettings LettersLine() {
        return {.Title = Words()("letters"), .Value = SignalLevelToString(Island().LiveFlags().SignalLevel)};
    }

    // Shared by the letters and the fire, which differ in words, price and the work function
    // called once paid.
    static void OfferWork(Step step, const char* verb, float supplies, float energy, void (*work)()) {
        using enum CharacterParameterType;
        DefaultPopup popup{
            .HeaderText = Told(step, "_title"), .ContentText = Told(step, "_text"), .Icon = EntryIcon(step)};
        popup.InfoBarSettings = {
            AdventureUtils::GetBarSettings(Island().ValueOf(Supplies), Words()("supplies"), Price::BarIdOf(Supplies)),
            AdventureUtils::GetBarSettings(Island().ValueOf(Endurance), Words()("energy"), Price::BarIdOf(Endurance))};
        if (step == Step::EscapeMakeSignalForHelp) popup.InfoTextSettings.push_back(LettersLine());
        popup.InfoTextSettings.push_back(
            {.Title = Words()("cost"), .Value = Words()("cost_value", {supplies, energy})});
        const Price price{{{Endurance, energy}, {Supplies, supplies}}};
        // Copies the price and the function, as the popup outlives this call. A payment that fails
        // leaves the popup open and does no work.
        auto pay = [price, work] {
            if (!price.PayOrShake()) return;
            work();
            HidePopup();
        };
        popup.ActionsSettings = {Closing(CommonText("cancel")),
                                 {.Title = Words()(verb), .Action = pay, .TooDear = !price.CanPay()}};
        Raise(std::move(popup));
    }

    static void LayLetter() {
        constexpr auto Signal = Step::EscapeMakeSignalForHelp;
        // Raised first, so the first letter uses the keys ending in _1 and the third those in _3.
        // At 3 the quest moves on and CanDisplay swaps this step for the fire.
        const int level = ++Island().LiveFlags().SignalLevel;
        AdventureUtils::AddDiaryEntry(Told(Signal, "_log_" + std::to_string(level)));
        if (level == MaxSignalLevel) Island().Send(QuestStepEnd{AdventureQuestTrigger::SosSign2});
        Raise(ResultPopup{.HeaderText = Told(Signal, "_title"),
                          .ContentText = Told(Signal, "_result_" + std::to_string(level)),
                          .Icon = EntryIcon(Signal),
                          .InfoTextSettings = {LettersLine()},
                          .ActionsSettings = {OkButton()}});
    }

    static void LightFire() {
        constexpr auto Fire = Step::EscapeGetTheWatchFireReady;
        // This flag hides the fire step and shows the watch in CanDisplay.
        Island().LiveFlags().FireBuilt = true;
        Island().Send(QuestStepEnd{AdventureQuestTrigger::SosSign3});
        AdventureUtils::AddDiaryEntry(Told(Fire, "_log"));
        Raise(ResultPopup{.HeaderText = Told(Fire, "_title"),
                          .ContentText = Told(Fire, "_result"),
                          .Icon = EntryIcon(Fire),
                          .ActionsSettings = {OkButton()}});
    }

    // ---- somebody passes by

    void LookOut() {
        Flags& flags = Island().LiveFlags();
        // A sighting needs a roll of at most 40 and a kept watch: 40 passes, 41 doesn't.
        if (RollPercent() > SightingChance || !flags.IsWatchKept()) return;
        // Kept as a name, which Run reads back with ValueOf; clearing the mark below lets the new
        // sighting have its popup.
        flags.PassingBy = reflect::NameOf(Extensions::GetRandomElement(Tuning()._campfireStoryTypes));
        _isSighted = false;
    }

    static std::string OfSighting(Sighting story, const std::string& key) {
        return CommonText(VoiceOf({}, reflect::NameOf(story) + "_" + key));
    }

    // Both answers end here. Clearing PassingBy settles the sighting, so neither a later Run nor a
    // restart raises it again.
    static void ShowOutcome(Sighting story, std::string content) {
        Island().LiveFlags().PassingBy.clear();
        Raise(ResultPopup{.HeaderText = OfSighting(story, "header"),
                          .ContentText = std::move(content),
                          .Icon = EntryIcon(Step::Campfire),
                          .ActionsSettings = {OkButton()}});
    }

    static void Sight(Sighting story) {
        // The close button is off because an answer is needed: without one PassingBy would stay
        // set.
        DefaultPopup popup{.HeaderText = OfSighting(story, "header"),
                           .ContentText = OfSighting(story, "content"),
                           .Icon = EntryIcon(Step::Campfire),
                           .CloseButtonActive = false};
        popup.ActionsSettings = {
            Closing(CommonText("no"), [story] { ShowOutcome(story, OfSighting(story, "result_refusal")); }),
            Closing(CommonText("yes"), [story] { Signal(story); })};
        Raise(std::move(popup));
    }

    struct Ending {
        // Completes both the result_ and the agelog_ keys; Signal compares it with success, so
        // that spelling counts.
        std::string Key;
        // Empty where the ending costs nothing.
        Price Penalty;
    };
    // The bounds belong to the lower case, so 60 is still unsuccess1. A roll of 70 costs Ship2 40
    // Mind and Plane1 60 Supplies, while any other story succeeds from above 40. Ship2 has no
    // success at all.
    static Ending EndingOf(Sighting story, float roll) {
        switch (story) {
        case Sighting::Ship2:
            return roll <= 60 ? Ending{"unsuccess1"} : Ending{"unsuccess2", {{{CharacterParameterType::Mind, 40}}}};
        case Sighting::Plane1:
            return roll <= 60   ? Ending{"unsuccess1"}
                   : roll <= 80 ? Ending{"unsuccess2", {{{CharacterParameterType::Supplies, 60}}}}
                                : Ending{"success"};
        default:
            return {roll <= 40 ? "unsuccess" : "success"};
        }
    }

    static void Signal(Sighting story) {
        const Ending ending = EndingOf(story, RollPercent());
        const bool seen = ending.Key == "success";
        const std::string result = OfSighting(story, "result_" + ending.Key);
        if (seen) {
            Island().Send(QuestStepEnd{AdventureQuestTrigger::SosSign5});
        } else {
            ending.Penalty.Pay();
            // Puts out the fire, which in CanDisplay hides the watch and brings back the building
            // step; the quest goes back to match. After a success the fire stays.
            Island().LiveFlags().FireBuilt = false;
            Island().Send(QuestStepBack{AdventureQuestTrigger::SosSign4});
        }
        AdventureUtils::AddDiaryEntry(OfSighting(story, "agelog_" + ending.Key));
        AdventureAnalytics::SendEvent(AdventureEvents::ADVIslandSOSEvent,
                                      {{AdventureEventsData::SOSEventResult, result},
                                       {AdventureEventsData::SOSEventWin, seen},
                                       {AdventureEventsData::SOSEventName, OfSighting(story, "header")},
                                       {AdventureEventsData::SOSEventText, OfSighting(story, "content")}});
        ShowOutcome(story, result);
    }
};
REGISTER_SYSTEM(EscapeTheIslandActivities);

} // namespace
} // namespace Adventure
