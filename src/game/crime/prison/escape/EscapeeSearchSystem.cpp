/*
 * Hunts escaped prisoners and puts them back in prison when a report or a search succeeds. Run
 * first writes the diary line left by an earlier capture, then goes through the escapees:
 * HearReports covers the player's new job and finished talks, Search the turn of the year. Both
 * end in Catch, which makes the prison term, posts the court data and queues the popup. Catch
 * leaves the escapee component in place; Run removes it once the person's occupation has changed
 * and they are a prisoner.
 */
#include "engine/Log.h"
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/crime/Detention.h"
#include "game/crime/court/TrialSettings.h"
#include "game/crime/prison/EscapeeSearchSettings.h"
#include "game/crime/prison/Sentence.h"
#include "game/health/DeathSystem.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/PersonEvents.h"
#include "game/social/communication/CommunicationEvents.h"
#include "game/social/communication/CommunicationUtils.h"
#include "game/ui/popups/QueueAlone.h"
#include "game/ui/popups/ResultPopup.h"

using namespace Components;

namespace {

/// Three things end a life on the run: an employer's papers, somebody who tells, and the police's yearly round.
class EscapeeSearchSystem : public ecs::System {
    ecs::Filter<ecs::Inc<PersonComponent, EscapeeComponent>> _escapees{this};
    ecs::Filter<ecs::Inc<FinishNpcCommunicationEvent>> _talks{this};
    ecs::Filter<ecs::Inc<NpcComponent>> _npcs{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    /// The last line of a free life: what else the same frame tells of it, a whole year perhaps, comes first.
    std::pair<std::shared_ptr<Character>, std::string> _lastLine;

    static const EscapeeSearchSettings& S() { return SettingsProvider::Get<EscapeeSearchSettings>(); }

public:
    void Run() override {
        // The exchange empties the field as it reads it, so the line is written once, in the run
        // after the capture.
        if (auto [me, line] = std::exchange(_lastLine, {}); me) me->AgeLog.AddRecord(line);
        for (ecs::Entity entity : _escapees) {
            if (Death::IsDying(entity)) continue;
            const Person& person = *entity.At<PersonComponent>().Person;
            auto crime = person.FindCrimeById(entity.At<EscapeeComponent>().CrimeId);
            // This covers any return to prison, not just one through Catch. It is tested before
            // the searches, so a person just locked up is not hunted again.
            if (entity.Has<OccupationChanged>() && person.IsPrisoner()) {
                entity.Remove<EscapeeComponent>();
            } else if (crime) {
                // Reports concern the player's character alone, while the yearly search covers
                // every escapee whose crime is still found.
                if (entity.Has<CharacterComponent>()) HearReports(entity, person);
                if (!_years.Empty()) Search(entity, *crime);
            }
        }
    }

private:
    void HearReports(ecs::Entity entity, const Person& me) {
        // Only a change of occupation in this very frame counts, and only into simple work;
        // holding the job later brings no new roll.
        if (entity.Has<OccupationChanged>() && dynamic_cast<const SimpleWorkService*>(me.CurrentOccupation.get()) &&
            Roll() <= S().ActivityChance)
            Catch(entity, "content/job");
        for (ecs::Entity talk : _talks) {
            ecs::Entity other = CommunicationUtils::FindNpc(_npcs, talk.At<FinishNpcCommunicationEvent>().NpcId);
            const Npc* npc = other ? other.At<NpcComponent>().Npc.get() : nullptr;
            // The age must exceed the limit: with a limit of 10, a child of ten does not tell.
            if (npc && static_cast<float>(npc->AgeInYears()) > S().RequirementKidYears && Roll() <= ChanceToTell(*npc))
                Catch(entity, "content/npc", npc);
        }
    }

    static float ChanceToTell(const Npc& npc) {
        float relationship = npc.Parameters->Get(ParameterType::Relationship)->Value();
        // The four parts are added without a clamp: 0.1, 0.2, 0 and 0.05 make 0.35, and a roll of
        // exactly 0.35 still tells. The relationship counts in two of them.
        return S().GetChanceByConformity(npc.Parameters->Get(ParameterType::Conformity)->Value()) +
               S().GetChanceByRelationship(relationship) +
               S().GetChanceByPersonalRelationship(npc.PersonalRelationship(), relationship) +
               S().GetChanceByFamilyRelationship(npc.FamilyRelationship);
    }

    void Search(ecs::Entity entity, const Crime& crime) {
        // Only embezzlement brings a sum of damage; for other crimes the cast gives null and the
        // damage is 0.
        auto* embezzlement = dynamic_cast<const EmbezzlementInfo*>(crime.CrimeInfo.get());
        float chance = S().Chance(crime.CrimeType, embezzlement ? embezzlement->DamageAmount : 0,
                                  entity.At<EscapeeComponent>().EscapeDate);
        // At a chance of 0 or less the component goes, and with it the person leaves this system's
        // hunt for good.
        if (chance <= 0)
            entity.Remove<EscapeeComponent>();
        else if (Roll() <= chance)
            Catch(entity, "content/random");
    }

    static std::string Words(const std::string& key, const Npc* teller = nullptr) {
        std::string text = LocalizationProvider::GetRandom(S().Text, key);
        // Only a text with a teller is enriched and formatted; without one it is returned as
        // drawn.
        return teller ? StringUtils::Format(TextEnriching::EnrichText(text, *teller), {teller->RelationshipStatus()})
                      : text;
    }

    void Catch(ecs::Entity entity, const std::string& key, const Npc* teller = nullptr) {
        if (Crimes::IsTaken(Home())) return; // an arrest brings them back as well
        const Person& person = *entity.At<PersonComponent>().Person;
        // A copy, so its fields stay readable whatever placing the person in prison does to the
        // component.
        const auto escapee = entity.At<EscapeeComponent>();
        // With 4 years left and 3 drawn on top the new term is 7 years. A life sentence takes the
        // largest date and draws nothing.
        WorldDate term = escapee.LifeSentence
                             ? WorldDate::MaxValue
                             : WorldDate::FromYears(escapee.YearsLeft + S().AdditionalSentenceYears.GetRandom());
        auto prison = PlaceInPrison(Home(), person, term, escapee.CrimeId, escapee.LifeSentence);
        // On failure only the log is written: no diary line, court data or popup follows.
        if (!prison) return engine::LogError("Failed to create a prison");
        // Only the player has a diary line to leave; it waits here for the next Run.
        if (auto* character = entity.TryGet<CharacterComponent>())
            _lastLine = {character->Character, Words(key + "/agelog", teller)};

        ResultPopup popup{.HeaderText = Words("header"),
                          .ContentText = Words(key, teller),
                          .Icon = S().CaughtIcon,
                          .Accent = "coral",
                          .InfoTextSettings = Court::SentenceLines(*prison)};
        popup.AddButton({.Title = CommonText("ok"), .Action = [&world = Home()] { world.Post(HideCurrentPopup{}); }});
        // However long the player reads: who quits now is back all the same.
        Home()
            .Post(CourtComponents{.DefendantId = person.Id, .CrimeId = prison->CommittedCrimeId})
            .Put(SentencingProcess{prison});
        // The popup is moved away, so its texts and button must be complete by now.
        QueueAlone(ShowPopup(std::move(popup)), PopupQueueOrder::NpcEvent);
    }
};
REGISTER_SYSTEM(EscapeeSearchSystem);

} // namespace
