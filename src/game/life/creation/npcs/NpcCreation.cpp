/*
 * Turns a generated Npc into a person of the world and ties them to its schools and jobs. Add puts
 * the components on one entity; after that the past is applied, which raises skills and enters the
 * studies at schools, and a first job is requested from the last completed education. GivePast
 * runs those later steps in order for strangers, while TryApplyOccupationDataOnPerson takes a past
 * that was already worked out. Skills are increased and not set, so applying the same past twice
 * counts it twice.
 */
#include "game/life/creation/npcs/NpcCreation.h"

#include "engine/Log.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/career/jobs/ScheduleSettings.h"
#include "game/core/CommonUtils.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/FindPerson.h"

#include <algorithm>

using namespace Components;

// A static inside the function is made on first use, so factories can be registered during the
// static initialisation of other source files, in whatever order those come.
std::map<std::string, NpcRequestServer::Factory>& NpcRequestServer::Known() {
    static std::map<std::string, Factory> known;
    return known;
}

// The filters are built from the member Tracker, since the parameter has been moved from by then;
// Tracker must therefore stay declared ahead of _filters.
NpcCreation::NpcCreation(ecs::World& world, std::shared_ptr<::Tracker> tracker)
    : World(world),
      Tracker(std::move(tracker)),
      Characters(world),
      People(world),
      Npcs(world),
      Organizations(world),
      _filters(std::make_shared<NpcFilters>(world, Tracker)) {}

// The three components share one Npc, so a change made through one is seen through the others.
ecs::Entity NpcCreation::Add(const std::string& worldId, const std::shared_ptr<Npc>& npc, float money) const {
    ecs::Entity entity = World.Post(NpcComponent{worldId, npc});
    entity.Put(ParametersComponent{npc});
    entity.Put(PersonComponent{worldId, npc});
    entity.Put(HealthComponent{});
    entity.Put(Wallet{std::make_shared<BankAccount>(money)});
    return entity;
}

std::shared_ptr<Location> NpcCreation::GetCurrentLocation() const {
    ecs::Entity character = Characters.First();
    return character ? character.At<CharacterComponent>().Character->CurrentLocation() : nullptr;
}

std::shared_ptr<Person> NpcCreation::GetPersonFromId(const std::string& id) const {
    ecs::Entity entity = FindPerson(People, id);
    return entity ? entity.At<PersonComponent>().Person : nullptr;
}

void NpcCreation::SetupSympathy(Person& person) const {
    for (ecs::Entity entity : Characters)
        if (!person.MyConnect(*entity.At<CharacterComponent>().Character)) {
            // Halved once per character without a connection: with two of them 80 becomes 40 and
            // then 20.
            Parameter& sympathy = *person.Parameters->Get(ParameterType::Sympathy);
            sympathy.Set(sympathy.Value() / 2);
        }
}

namespace {

void ApplySkillsIncrease(Person& person, const std::vector<std::pair<SkillType, float>>& values) {
    for (const auto& [skill, amount] : values)
        if (Parameter* parameter = person.Skills->Get(skill)) parameter->Inc(amount);
}

bool Holds(const Organization& organization, const Service& service) {
    // Compares addresses: an equal service that is another object doesn't count as held.
    return organization.Any([&](const Service& held) { return &held == &service; });
}

} // namespace

void NpcCreation::ApplyDataOnPerson(Person& person) const {
    for (const auto& [occupation, period] : person.OccupationHistory) {
        if (auto education = std::dynamic_pointer_cast<EducationService>(occupation)) {
            // Every organization that teaches the type gets the service, unlike in
            // TryApplyOccupationDataOnPerson, where it goes to the first match only.
            for (ecs::Entity entity : Organizations)
                if (const auto& school = entity.At<OrganizationComponent>().Organization;
                    school->Teaches(education->Type))
                    school->AddServiceInGroup(education, {});
            ApplySkillsIncrease(person, education->GetSkillsIncrease());
        } else if (auto job = std::dynamic_pointer_cast<SimpleWorkService>(occupation)) {
            ApplySkillsIncrease(person, job->GetSkillsIncrease());
        }
    }
}

std::map<EducationType, std::shared_ptr<Organization>>
NpcCreation::GetEducationOrganizations(const std::vector<EducationType>& types) const {
    std::map<EducationType, std::shared_ptr<Organization>> schools;
    for (EducationType type : types) {
        if (schools.contains(type)) continue;
        for (ecs::Entity entity : Organizations)
            if (const auto& school = entity.At<OrganizationComponent>().Organization; school->Teaches(type)) {
                schools[type] = school;
                break;
            }
        // A type without a school is reported and stays out of the map, so callers must be ready
        // not to find it.
        if (!schools.contains(type))
            CommonUtils::SendHandledError("Education organization for type " + reflect::NameOf(type) + " is not found");
    }
    return schools;
}

bool NpcCreation::TryApplyOccupationDataOnPerson(Person& person, const OccupationDataForGeneration& past) const {
    // False means there was no past to apply and the person is unchanged.
    if (!past.CurrentOccupation && past.OccupationHistory.Empty()) return false;
    std::vector<EducationType> types;
    for (const auto& [occupation, period] : past.OccupationHistory)
        if (auto* education = dynamic_cast<const EducationService*>(occupation.get())) types.push_back(education->Type);
    auto currentEducation = std::dynamic_pointer_cast<EducationService>(past.CurrentOccupation);
    if (currentEducation) types.push_back(currentEducation->Type);
    auto schools = GetEducationOrganizations(types);
    float hours = SettingsProvider::Get<ScheduleSettings>().DefaultSchedule().Hours;

    for (const auto& [occupation, period] : past.OccupationHistory) {
        if (auto education = std::dynamic_pointer_cast<EducationService>(occupation)) {
            person.OccupationHistory[occupation] = period;
            ApplySkillsIncrease(person, education->GetSkillsIncrease());
            // The school may already have this very service; Holds keeps it from being added
            // twice.
            if (auto school = schools.find(education->Type);
                school != schools.end() && !Holds(*school->second, *education))
                school->second->AddServiceInGroup(education, {});
        } else if (auto job = std::dynamic_pointer_cast<SimpleWorkService>(occupation)) {
            person.OccupationHistory[occupation] = period;
            job->SetHoursPerWeek(hours);
            ApplySkillsIncrease(person, job->GetSkillsIncrease());
        }
    }
    // The current occupation gets its hours or its place at a school, but it is neither set on the
    // person here nor counted into the skills.
    if (auto job = std::dynamic_pointer_cast<SimpleWorkService>(past.CurrentOccupation)) job->SetHoursPerWeek(hours);
    if (currentEducation)
        if (auto school = schools.find(currentEducation->Type);
            school != schools.end() && !Holds(*school->second, *currentEducation))
            school->second->AddService(currentEducation);
    person.HaveDrivingLicense = past.DriverLicense;
    return true;
}

void NpcCreation::GiveFirstJob(ecs::Entity entity, const std::string& error) const {
    const Npc& npc = *entity.At<NpcComponent>().Npc;
    if (npc.CurrentOccupation) return;
    // Whoever studied for something does it, where there is such a job.
    auto job = JobPositionFactory::TryCreate(npc, GetCurrentLocation(), JobGenerationMode::MostSuitableByEducation);
    if (!job) job = JobPositionFactory::TryCreate(npc, GetCurrentLocation(), JobGenerationMode::Available);
    if (!job) return;
    auto school = npc.FindLastCompletedEducationPeriod();
    if (!school) engine::LogError(error);
    job->SetHoursPerWeek(SettingsProvider::Get<ScheduleSettings>().DefaultSchedule().Hours);
    // Work starts the day the last education ended, or today when none is found; that case is
    // logged and the job is given all the same.
    entity.Put(ChangeOccupationRequest{job, school ? school->EndDate : WorldDateModule::CurrentDate()});
}

void NpcCreation::GivePast(ecs::Entity entity) const {
    Npc& npc = *entity.At<NpcComponent>().Npc;
    // Whoever already has an occupation or a completed education keeps it and gains no skills
    // here. The component below is ensured in either case.
    if (!npc.CurrentOccupation && !npc.FindLastCompletedEducation()) {
        WorldGenerator::GenerateEducation(npc);
        ApplyDataOnPerson(npc);
        GiveFirstJob(entity, "A stranger's last completed education is not found");
    }
    entity.GetOrAdd<SimulatableNpcComponent>();
}
