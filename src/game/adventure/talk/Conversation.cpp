/*
 * Carries one conversation from its button to its consequences. CanDisplay and IsEnable judge the
 * survivor whose screen is open; StartActivity checks again, asks the question if there is one and
 * hands over to Begin. Begin has the outcome decided, takes the price, lets Tell apply and
 * announce it, and records the attempt in the live flags. IsEnable counts those records, which is
 * how the limit on attempts closes the button.
 */
#include "game/adventure/talk/Conversation.h"

#include "engine/Reflect.h"
#include "engine/Text.h"
#include "game/adventure/core/AdventureAnalytics.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/AdventureUtils.h"
#include "game/adventure/core/Flags.h"
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/core/Choice.h"
#include "game/core/EventSystem.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/NavigationElementType.h"
#include "game/core/SettingsProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/life/people/NpcScreenController.h"
#include "game/model/parameters/Parameters.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationSettings.h"

#include <algorithm>

using namespace Components;

namespace Adventure {

bool Conversation::CanDisplay(NavigationElementType) {
    ecs::Entity survivor = Island().OpenSurvivor();
    return survivor && IsListedFor(survivor);
}

bool Conversation::IsEnable(NavigationElementType) {
    ecs::Entity survivor = Island().OpenSurvivor();
    // The test for a survivor must stand first, as the rest reads from it. A dead survivor can
    // keep a visible but disabled button, since CanDisplay does not ask about death. With
    // _attempts at 1, the first record for this survivor disables it.
    return survivor && !survivor.Has<DeadNpcComponent>() && IsListedFor(survivor) && IsOpenTo(survivor) &&
           GetCount(SurvivorOf(survivor).Id) < Tuning()._attempts;
}

std::optional<NavigationButtonData> Conversation::GetButtonData(NavigationElementType type) {
    auto words = [&](const std::string& key) {
        // Work reads the plain key from its own text; the rest share the common text and need the
        // type's name in front, as in AdventureNpcPrank_title.
        return IsWork() ? Tuning()._text(key) : CommonText(reflect::NameOf(type) + "_" + key);
    };
    std::string title = words("title"), description = StringUtils::Format(words("description"), Gates());
    // The numbers are already in place when the survivor's details are filled in. With no survivor
    // open the description stays as formatted.
    if (ecs::Entity survivor = Island().OpenSurvivor()) description = About(survivor, description);
    return ButtonWith(type, title, description);
}

bool Conversation::IsOpenTo(ecs::Entity survivor) const {
    // Without a limit everybody passes. With a limit of 30, a trust of 30 is refused and 31
    // passes.
    return !Tuning()._minTrust || StandingOf(survivor, NpcParameterType::Trust).Value() > *Tuning()._minTrust;
}

Price Conversation::Cost() const {
    // A price of 0 or less becomes an empty Price, which asks for no resource.
    return Tuning()._price > 0 ? Price{{{CharacterParameterType::Endurance, Tuning()._price}}} : Price();
}

int Conversation::GetCount(const std::string& npcId) const {
    return static_cast<int>(std::ranges::count_if(Island().LiveFlags().AdventureCommunicationsCounter,
                                                  [&, type = CommunicationType()](const AdventureCommunication& held) {
                                                      // Both must match, so attempts with one survivor, or
                                                      // of another kind, do not use up these.
                                                      return held.NpcCommunicationType == type && held.NpcId == npcId;
                                                  }));
}

DefaultPopup Conversation::PopupWith(std::string content) const {
    return {.HeaderText = Tuning()._text("title"),
            .ContentText = std::move(content),
            .Icon = EntryIcon(_type),
            .Accent = SettingsProvider::Get<Icons>().AccentOf(_type)};
}

void Conversation::StartActivity(NavigationElementType type) {
    if (!IsEnable(type)) return; // a second tap before the list was drawn anew
    ecs::Entity survivor = Island().OpenSurvivor();
    if (!Question()) return Begin(survivor);
    DefaultPopup question = PopupWith(About(survivor, Tuning()._text(Question())));
    // The answer keeps the survivor who was asked about, by value, so it does not depend on which
    // screen is open when yes is pressed.
    question.ActionsSettings = {Closing(CommonText("no")),
                                Closing(CommonText("yes"), [this, survivor] { Begin(survivor); })};
    Raise(std::move(question));
}

void Conversation::Begin(ecs::Entity survivor) const {
    // Names the lacking resource and ends before anything is rolled. Work skips this and goes on
    // to pay.
    if (auto lacking = Cost().Lacking(); lacking && !IsWork()) {
        DefaultPopup refusal =
            PopupWith(StringUtils::Format(CommonText("no_resources"), {text::LowerFirst(ParameterName(*lacking))}));
        refusal.ActionsSettings = {OkButton()};
        return Raise(std::move(refusal));
    }
    // Decided before paying, so that content without an outcome for the roll costs nothing and
    // uses no attempt.
    const std::optional<Outcome> outcome = Decide(survivor);
    if (!outcome) return;
    Cost().Pay();
    const auto profession = ProfessionOf(survivor);
    AdventureAnalytics::SendEvent(
        AdventureEvents::ADVIslandCommunication,
        {{AdventureEventsData::CommunicationType, reflect::NameOf(CommunicationType())},
         {AdventureEventsData::NPCClass, profession ? reflect::NameOf(*profession) : "None"}});
    Tell(survivor, *outcome);
    Island().LiveFlags().AdventureCommunicationsCounter.push_back({CommunicationType(), SurvivorOf(survivor).Id});
}

void Conversation::Tell(ecs::Entity survivor, const Outcome& outcome) const {
    const TextResource& words = Tuning()._text;
    DefaultPopup result = PopupWith(About(survivor, words("result_" + outcome.Key)));
    // Here the parameters move, before the popup is raised; each bar comes from the same call that
    // applies the change.
    for (const auto& [parameter, by, title] : outcome.Changes)
        result.InfoBarSettings.push_back(AdventureUtils::IncAndGetBarSettings(*parameter, by, title));
    result.ActionsSettings = {
        EveryWayOut(result, CommonText("ok"), [survivor, leaves = outcome.LeavesScreen, dies = outcome.Dies] {
            if (leaves == Outcome::Leaves::OnClosing) Island().Send(NavigationBack{});
            if (!dies) return;
            survivor.Remove<Doomed>();
            survivor.Put(ToDestroyRequest{});
        })};
    Raise(std::move(result));
    // Marks the death while the popup is open, since ToDestroyRequest follows only on closing. The
    // save system treats either mark as dead.
    if (outcome.Dies) survivor.Put(Doomed{});
    if (outcome.LeavesScreen == Outcome::Leaves::AtOnce) Island().Send(NavigationBack{});

    if (outcome.Dies && IsWork()) AdventureUtils::AddDiaryEntry(About(survivor, CommonText("adventure_death_npc")));
    AdventureUtils::AddDiaryEntry(About(survivor, words("agelog_" + outcome.Key)));
    const std::string bubble = words("bubble_" + outcome.Key);
    EventSystem::Send(BubbleTextComponent{IsWork() ? About(survivor, bubble) : bubble});
    // A random pick needs at least one emotion; with none the face is left alone.
    if (!outcome.Emotions.empty()) SurvivorOf(survivor).ApplyEmotion(Extensions::GetRandomElement(outcome.Emotions));
}

} // namespace Adventure
