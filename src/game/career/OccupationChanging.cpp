/*
 * Carries out changes of the main and the part-time occupation that others have asked for with
 * components on the character. A run clears the marks of earlier changes, turns resignations into
 * ordinary change requests, works through the requests and then hands over part-time services. A
 * change writes the history first, then switches the occupation, then brings what follows from it:
 * diary, stress, tracking and events. A request whose organisation is not yet in the world stays
 * on the character for a later run.
 */
#include "engine/ClassName.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "engine/ecs/Catalog.h"
#include "game/career/CareerRequests.h"
#include "game/career/OccupationEvents.h"
#include "game/career/OccupationSwitch.h"
#include "game/career/Occupations.h"
#include "game/career/OrganizationComponents.h"
#include "game/career/jobs/Salary.h"
#include "game/core/text/StringUtils.h"
#include "game/crime/prison/ReturnToSchool.h"
#include "game/crime/prison/Sentence.h"
#include "game/meta/WeeklyEventSteps.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/PartTime.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/occupation/underworld/Prison.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/PersonEvents.h"
#include "game/model/tracker/Tracker.h"
#include "game/ui/facade/Model.h"

using namespace Components;

REGISTER_ONE_FRAME(Resign);
HOLDS_UP_THE_YEAR(MainOccupationChanged);
HOLDS_UP_THE_YEAR(OccupationChanged);

namespace {

/// The one place where the character goes from one main occupation to another. Whoever wants it asks `Occupations`.
class OccupationChanging : public ecs::System {
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<CharacterComponent, ChangeOccupationRequest>> _changes{this};
    ecs::Filter<ecs::Inc<CharacterComponent, MainOccupationChanged>> _changed{this};
    ecs::Filter<ecs::Inc<CharacterComponent, ChangePartTimeOccupation>> _partTimeChanges{this};
    ecs::Filter<ecs::Inc<OrganizationComponent>> _organizations{this};
    ecs::Filter<ecs::Inc<Resign>> _resignations{this};
    ecs::Service<ITracker> _tracker{this};

public:
    void Run() override {
        for (ecs::Entity entity : _changed) entity.Remove<MainOccupationChanged>();
        for (ecs::Entity resignation : _resignations)
            for (ecs::Entity entity : _characters) {
                // Puts a request without a service, which the loop over `_changes` carries out.
                // Who is in prison or awaits a cell is refused, and then neither the diary nor the
                // tracker hears of it.
                if (!Occupations::Change(entity)) continue;
                if (const std::string& message = resignation.At<Resign>().Message; !message.empty())
                    entity.At<CharacterComponent>().Character->AgeLog.AddRecord(message);
                _tracker->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::LeaveJob},
                                                {TrackPairKey::InitiatorCommunication, Initiator::Character}});
            }
        for (ecs::Entity entity : _changes) Change(entity, entity.At<ChangeOccupationRequest>().Service);
        for (ecs::Entity entity : _partTimeChanges) {
            SetPartTimeOccupation(*entity.At<CharacterComponent>().Character,
                                  entity.At<ChangePartTimeOccupation>().Service);
            entity.Remove<ChangePartTimeOccupation>();
        }
    }

private:
    void Change(ecs::Entity entity, std::shared_ptr<MainOccupation> service) {
        if (service && !FindOrganization(_organizations, service->Organization->Id)) {
            // The organisation comes into the world first; this is tried again then.
            Home().Post(CreateOrganizationRequest{entity.At<CharacterComponent>().WorldId, service});
            // Nothing of the character has been written so far, so the waiting request can start
            // from the beginning in a later run.
            return;
        }
        Character& character = *entity.At<CharacterComponent>().Character;
        // A share of its own: the old occupation is still read after the switch has replaced it on
        // the character.
        auto previous = character.CurrentOccupation;
        // From one job to another two fifths of the productivity come along: 50 in the old job
        // sets 20 in the new one. Without an old job the new one keeps the value it has.
        if (auto* job = dynamic_cast<SimpleWorkService*>(service.get()))
            if (auto* old = dynamic_cast<const SimpleWorkService*>(previous.get()))
                job->Productivity->Set(0.4f * old->Productivity->Value());
        // Before the switch, since it asks whether the character is a prisoner while the old
        // occupation is still the current one.
        UpdateHistory(entity, character, previous, service);
        SwitchOccupation(Home(), character, service);
        // A new position in the same organisation keeps the promises; having no occupation before
        // or after drops them, as a new organisation does.
        if (!service || !previous || service->Organization != previous->Organization) {
            // What one boss promised is nothing to the next.
            entity.Remove<BossPromotionComponent>();
            entity.Remove<BossPayRiseComponent>();
        }
        if (auto* education = dynamic_cast<const EducationService*>(service.get()))
            EnterSchool(character, *education, IsBackInClass(character, previous.get()));
        if (auto* job = dynamic_cast<SimpleWorkService*>(service.get())) {
            AddStress(character);
            if (const auto& position = job->PositionConfiguration;
                position->IsVipCareer() &&
                position == SettingsProvider::Get<PositionsSettings>().GetLastChainPosition(*position))
                PostWeeklyStep(Home(), VipCareerMaxPositionEvent{{position->Id}});
            _tracker->Track(TrackPair(TrackPairKey::LifeEventType, LifeEventType::HiredToFullTimeJob));
        }
        if (auto prison = std::dynamic_pointer_cast<Prison>(service)) PostWeeklyStep(Home(), PrisonJoinEvent{prison});
        // A transfer between cells passes through both lines, joining one and leaving the other; a
        // request for the cell already held leaves nothing.
        if (auto* prison = dynamic_cast<const Prison*>(previous.get()); prison && previous != service)
            LeavePrison(character, *prison);
        entity.Remove<ChangeOccupationRequest>();
        entity.Put(MainOccupationChanged{});
        // The id is empty for who is left without an occupation. `previous` can be moved from
        // here, as nothing after this reads it.
        entity.Put(OccupationChanged{entity.At<PersonComponent>().Person, service ? service->Id : std::string(),
                                     std::move(previous)});
    }

    /// A prison term interrupts: it stands in no history, and the old job goes on after it.
    static void UpdateHistory(ecs::Entity entity, Character& character, const std::shared_ptr<MainOccupation>& previous,
                              const std::shared_ptr<MainOccupation>& service) {
        WorldDate today = WorldDateModule::CurrentDate();
        auto& history = character.OccupationHistory;
        bool toPrison = dynamic_cast<const Prison*>(service.get()), fromPrison = character.IsPrisoner();
        if (toPrison) {
            // A request without a service, so prison ends the part-time occupation as well.
            entity.Put(ChangePartTimeOccupation{});
        } else if (Period* held = service ? history.Find(service) : nullptr) {
            // `MinValue` as the end stands for a period still running. A job begun in 2010 is
            // closed in 2015 by a prison term; the return in 2018 opens it again and keeps 2010 as
            // the start. A return from anything but prison starts the same entry anew today.
            held->EndDate = WorldDate::MinValue;
            if (!fromPrison) held->StartDate = today;
        } else if (service) {
            history[service] = {today, WorldDate::MinValue};
        }
        // Asking for what one already has must stop here, or the entry opened above would be
        // closed again at once.
        if (!previous || previous == service) return;
        // A prison has no entry, so finding none is an error only where neither side of the change
        // is a prison.
        if (Period* left = history.Find(previous))
            left->EndDate = today;
        else if (!fromPrison && !toPrison)
            engine::LogError(
                StringUtils::Format("OccupationHistory not contains {0}.\n Info \n FullNameType {0} \n "
                                    "nameOccupation {1}\n id {2}",
                                    {engine::ClassName(typeid(*previous)), previous->Name(&character), previous->Id}));
    }

    // Being back in class outranks the kind of school in the choice of words. Primary school is
    // the one type that brings no stress.
    static void EnterSchool(Character& character, const EducationService& education, bool back) {
        std::string name = text::Lower(education.Organization->Name());
        character.AgeLog.AddRecord(StringUtils::Format(
            LocalizationProvider::GetRandom(back                   ? "occupation_back_at_school"
                                            : education.IsSchool() ? "occupation_change_school"
                                                                   : "occupation_change_high_education"),
            {name}));
        if (education.Type != EducationType::PrimarySchool) AddStress(character);
    }
    // Raises stress by a random amount from 0 to 15; without such a parameter nothing happens.
    static void AddStress(const Character& character) {
        if (Parameter* stress = character.Parameters->Get(ParameterType::Stress))
            stress->Inc(engine::Single<engine::Random>().Real(0, 15));
    }
};
REGISTER_SYSTEM(OccupationChanging);

} // namespace
