/*
 * Lets an enemy play a trick on the character or pick a fight. The Would functions test whether an
 * event fits the pair, and the two others play it on an approach: the trick is merely told, while
 * the fight is handed on as a request together with the queue.
 */
#include "game/core/ToldTexts.h"
#include "game/social/Fight.h"
#include "game/social/npclife/events/NpcEvents.h"
#include "game/social/npclife/events/NpcEventsSettings.h"

namespace NpcEvents {

bool WouldHarm(const Character&, const Npc& npc) {
    return npc.PersonalRelationship() == PersonalRelationshipType::Enemy;
}

void HarmPopup(NpcApproach& it) {
    // The variants of the two keys belong together: the diary remembers the mischief that the popup tells.
    const LocalizedText& file = NpcEventsSettings::Get()._text;
    // Completes the keys for those who are not adults, for popup and diary alike.
    const std::string voice = IsAdult(*it.Me) ? "" : "/Child";
    const auto& mischiefs = LocalizationProvider::GetAll(file, "harm/content" + voice);
    const auto& lines = LocalizationProvider::GetAll(file, "harm/agelog" + voice);
    const std::size_t place = ToldTexts::Next(file, "harm/content" + voice, mischiefs);
    it.Me->AgeLog.AddRecord(TextEnriching::EnrichText(lines[place % lines.size()], *it.Other));
    it.Notice({.Title = it.Tell("harm/header"),
               .Told = TextEnriching::EnrichText(mischiefs[place], *it.Other),
               .Face = AnimationType::EvilLaugh});
}

bool WouldAttack(const Character& character, const Npc& npc) {
    // Compared with the age of the younger one, not with the gap between the two.
    const int fromAge = SettingsProvider::Get<FightCommunicationSettings>()._ageDifference;
    return WouldHarm(character, npc) && std::min(character.AgeInYears(), npc.AgeInYears()) >= fromAge &&
           AreMatched(character, npc);
}

void EnemyFightEvent(NpcApproach& it) {
    it.OpenQueue();
    // Set before the question, so the answer lapses if the two are no longer enemies by then.
    it.HoldTie();
    it.Ask({.Title = it.Tell("enemy_fight_title"),
            .Said = it.Say("enemy_fight_bubble"),
            .Told = it.Tell("enemy_fight_text", {it.Other->RelationshipStatus(), it.Other->FullName()}),
            .Face = AnimationType::Aggression},
           {NpcApproach::Ok([](NpcApproach& next) { next.HandOver(Components::FightRequestFromNpc{next.Other}); })});
}

} // namespace NpcEvents
