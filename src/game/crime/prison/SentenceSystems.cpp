/*
 * Looks after people while they sit in a cell: one system ends the sentence, one adds to it, and
 * one moves prisoners whose term or age asks for another prison. Requests on the person's entity
 * drive them, and departures and transfers go through `Occupations::ChangeByLaw`, so somebody can
 * hold a cell and await another at the same time. The transfer check reads the term as it stands,
 * which means that an addition has to be applied before it runs. `AddSentenceTermRequest` is
 * shared by all three and removed by none of them.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/Occupations.h"
#include "game/career/OrganizationComponents.h"
#include "game/core/text/StringUtils.h"
#include "game/crime/prison/ReturnToSchool.h"
#include "game/crime/prison/Sentence.h"
#include "game/health/DeathSystem.h"
#include "game/meta/WeeklyEventSteps.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/underworld/GangMember.h"
#include "game/model/occupation/underworld/PrisonSettings.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/PersonEvents.h"
#include "game/ui/popups/PopupExtensions.h"

using namespace Components;

namespace {

/// The three ways out: over the wall, by appeal, or when the time is up.
class SentenceFinishSystem : public ecs::System {
    ecs::Filter<ecs::Inc<PersonComponent, PrisonEscapeRequest>> _escapes{this};
    ecs::Filter<ecs::Inc<PersonComponent, PrisonAppealRequest>> _appeals{this};
    ecs::Filter<ecs::Inc<AddSentenceTermRequest>> _termChanges{this};
    ecs::Filter<ecs::Inc<PersonComponent>> _people{this};

public:
    void Run() override {
        for (ecs::Entity entity : _escapes) {
            // Taken off before the check, so a request is spent whether or not it applies.
            entity.Remove<PrisonEscapeRequest>();
            if (const Prison* prison = Serving(entity)) Escape(entity, *prison);
        }
        for (ecs::Entity entity : _appeals) {
            entity.Remove<PrisonAppealRequest>();
            if (const Prison* prison = Serving(entity)) Release(entity, *prison);
        }
        // An addition may not be counted in yet, and the old term would set somebody free too
        // early. One pending change holds back expiry for everybody in this run; escapes and
        // appeals above are not affected.
        if (!_termChanges.Empty()) return;
        // A term is over at exactly zero time left, not only below it. Life terms never run out,
        // and the dying are left alone.
        for (ecs::Entity entity : _people)
            if (const Prison* prison = Serving(entity);
                prison && !prison->LifeSentence() && prison->TimeLeft() <= WorldDate{} && !Death::IsDying(entity))
                Release(entity, *prison);
    }

private:
    /// None also for who is already on the way out.
    static const Prison* Serving(ecs::Entity entity) {
        // A change to another cell is the exception: who waits for a transfer is still serving and
        // can get out.
        const Prison* prison = PrisonOf(PersonOn(entity));
        return prison && (!entity.Has<ChangeOccupationRequest>() || Occupations::AwaitedCell(entity)) ? prison
                                                                                                      : nullptr;
    }

    void Escape(ecs::Entity entity, const Prison& prison) {
        // The crime and the rest of the term are saved on the entity first, because `Leave` gives
        // up the cell they are read from.
        entity.Put(EscapeeComponent{WorldDateModule::CurrentDate(), prison.CommittedCrimeId,
                                    prison.TimeLeft().TotalYears(), prison.LifeSentence()});
        auto& parameters = *PersonOn(entity).Parameters;
        // Either parameter may be absent, and is then skipped.
        if (Parameter* happiness = parameters.Get(ParameterType::Happiness)) happiness->Inc(30);
        if (Parameter* stress = parameters.Get(ParameterType::Stress)) stress->Dec(20);
        // NPCs escape without any event. From a medium security prison the character gets both
        // events, the general one and the special one.
        if (entity.Has<CharacterComponent>()) {
            PostWeeklyStep(Home(), EscapeEvent{});
            if (prison.Configuration.SecurityLevel == SecurityLevel::Medium)
                PostWeeklyStep(Home(), EscapeMediumPrisonEvent{});
        }
        Leave(entity);
    }

    void Release(ecs::Entity entity, const Prison& prison) {
        const auto& settings = PrisonSettings::Get();
        if (entity.Has<CharacterComponent>())
            PopupExtensions::ResultPopupOk(Home(), prison.Name(nullptr), settings.Text("final_content"),
                                           settings.OutOfPrisonIcon);
        Leave(entity);
    }

    void Leave(ecs::Entity entity) {
        auto* component = entity.TryGet<CharacterComponent>();
        // NPCs simply end up without an occupation; the diary entries and the way back to school
        // are for the character alone.
        if (!component) return Occupations::ChangeByLaw(entity, nullptr);
        Character& me = *component->Character;
        me.AgeLog.AddRecord(PrisonSettings::Get().Text("final_content_log"));
        auto isFriend = [](ecs::Entity mate) { return mate.At<NpcComponent>().Npc->IsFriend(); };
        // Has to be asked before the occupation changes, since a free person has no cellmates.
        if (std::ranges::any_of(Cellmates(Home(), me), isFriend))
            me.AgeLog.AddRecord(PrisonSettings::Get().Text("friends_stay_log"));
        // Stays null for gang members and when no school level is running; the character then
        // leaves without an occupation.
        std::shared_ptr<MainOccupation> next;
        if (!entity.Has<GangMemberComponent>()) next = CatchUpWithSchool(Home(), me); // a gang took the place of school
        Occupations::ChangeByLaw(entity, std::move(next));
    }
};
REGISTER_SYSTEM(SentenceFinishSystem);

// The request is read and left in place, because the release and transfer systems look for it too.
class SentenceChangingSystem : public ecs::System {
    ecs::Filter<ecs::Inc<PersonComponent, AddSentenceTermRequest>> _changes{this};

public:
    void Run() override {
        for (ecs::Entity entity : _changes) {
            Prison* prison = PrisonOf(PersonOn(entity));
            // A life term already is the largest date, so nothing can be added to it.
            if (!prison || prison->LifeSentence()) continue;
            prison->SetSentenceTerm(prison->SentenceTerm() + entity.At<AddSentenceTermRequest>().SentenceTerm);
            // Who waits for a transfer has two cells. The awaited one gets the finished sum, not
            // the addition, so both agree: 5 years plus 2 make 7 in each.
            if (Prison* awaited = Occupations::AwaitedCell(entity)) awaited->SetSentenceTerm(prison->SentenceTerm());
        }
    }
};
REGISTER_SYSTEM(SentenceChangingSystem);

/// Moves prisoners whose term asks for another level, and teenagers who come of age. The time served goes with them.
class PrisonTransition : public ecs::System {
    ecs::Filter<ecs::Inc<OccupationChanged>> _moves{this};
    ecs::Filter<ecs::Inc<PersonComponent, AddSentenceTermRequest>> _termChanges{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};

public:
    void Run() override {
        for (ecs::Entity move : _moves) TellOfTransfer(move.At<OccupationChanged>());
        for (ecs::Entity entity : _termChanges) {
            // Teenagers fail this cast and stay where they are, however long the term has become.
            // Adults move only if the new total maps to another level than that of their present
            // cell.
            auto* prison = dynamic_cast<const AdultPrison*>(PrisonOf(PersonOn(entity)));
            if (prison && prison->SecurityLevel() !=
                              PrisonSettings::Get().DetermineSecurityLevelByTerm(prison->SentenceTerm().TotalYears()))
                Transfer(entity, *prison);
        }
        // Coming of age is looked at only in a run with a `NextWorldDateIteration`, and only for
        // the character.
        if (_years.Empty()) return;
        for (ecs::Entity entity : _characters)
            if (auto* prison = dynamic_cast<const TeenPrison*>(PrisonOf(PersonOn(entity)));
                prison && IsAdult(PersonOn(entity)))
                Transfer(entity, *prison);
    }

private:
    void TellOfTransfer(const OccupationChanged& move) {
        // The event comes after the move, so the current occupation is the new cell already. Both
        // ends must be prisons and the new one for adults; a first arrest therefore shows nothing
        // here.
        auto* prison = dynamic_cast<const AdultPrison*>(PrisonOf(*move.Sender));
        if (!prison || !dynamic_cast<const Prison*>(move.PreviousService.get())) return;
        const auto& settings = PrisonSettings::Get();
        std::string name = prison->Name(nullptr), level = prison->Configuration.SecurityLevelName();
        PopupExtensions::ResultPopupOk(
            Home(), name, StringUtils::Format(settings.Text("transfer_content"), {level, name}), settings.TransferIcon);
    }

    void Transfer(ecs::Entity entity, const Prison& from) {
        // No level is passed on, so age and the whole term choose the prison afresh.
        auto place =
            PlaceInPrison(Home(), PersonOn(entity), from.SentenceTerm(), from.CommittedCrimeId, from.LifeSentence());
        // Where no prison fits, the prisoner keeps the present cell.
        if (!place) return;
        // A new place is dated today. With that date, somebody who has served 3 of 10 years would
        // start again at 10.
        place->SentenceDate = from.SentenceDate;
        Occupations::ChangeByLaw(entity, place);
    }
};
REGISTER_SYSTEM(PrisonTransition);

} // namespace
