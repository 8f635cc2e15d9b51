/*
 * Keeps people around the character who fit its occupation: classmates, colleagues, teachers,
 * professors and a boss. Follow and FillUp create nobody themselves. They compare the NPCs in town
 * with the character's current occupation and post requests, which the handlers here turn into
 * entities when their servers run. Begin asks for a new group, ReplaceIfGone for one person in
 * place of one who left, and FillUp for as many as are missing. Handlers for colleagues and bosses
 * go through SettleAtWork, those for teachers and professors straight to SettleInCircle, and each
 * puts its component on the entity it gets back.
 */
#include "game/life/creation/npcs/OccupationCircle.h"

#include "engine/Random.h"
#include "game/core/Choice.h"
#include "game/core/CommonUtils.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/occupation/underworld/Prison.h"
#include "game/model/person/CharacterUtils.h"

#include <algorithm>

using namespace Components;

struct TeachersSettings : Settings::Base {
    FIELDS(TeachersSettings, MinAge, MaxAge, Count, _scpecialityPrimary, _scpecialityMiddle, _scpecialityHigh)
    float MinAge = 23, MaxAge = 60;
    std::int32_t Count = 5;
    std::vector<std::string> _scpecialityPrimary, _scpecialityMiddle, _scpecialityHigh; ///< at least `Count` each

    // Every type other than PrimarySchool and MiddleSchool gets the last list. Begin asks only for
    // places where IsSchool holds.
    const std::vector<std::string>& Specialities(EducationType type) const {
        return type == EducationType::PrimarySchool  ? _scpecialityPrimary
               : type == EducationType::MiddleSchool ? _scpecialityMiddle
                                                     : _scpecialityHigh;
    }
};
struct ProfessorSettings : Settings::Base {
    FIELDS(ProfessorSettings, MinAge, MaxAge, Count)
    float MinAge = 30, MaxAge = 65, Count = 4;
};
struct BossesSettings : Settings::Base {
    FIELDS(BossesSettings, Count, AgeRange)
    std::int32_t Count = 1;
    Range AgeRange{30, 60};
};
REGISTER_SETTINGS(TeachersSettings);
REGISTER_SETTINGS(ProfessorSettings);
REGISTER_SETTINGS(BossesSettings);

namespace Components {

struct GenerateColleagueRequest {
    std::string WorldId;
    std::shared_ptr<MainOccupation> Occupation; ///< the character's
};
struct GenerateTeacherRequest {
    std::string WorldId;
    WorldDate TotalYears;
    std::string Speciality;
    ::EducationType EducationType = ::EducationType::PrimarySchool;
};
struct GenerateProfessorRequest {
    std::string WorldId;
    WorldDate TotalYears;
    ::EducationType EducationType = ::EducationType::University;
};
struct GenerateBossRequest {
    std::string WorldId;
    std::shared_ptr<MainOccupation> Occupation; ///< the character's
};

} // namespace Components

namespace {

// The size up to which AskForColleagues fills the group: with 7 known it posts 3 requests, with 10
// or more none.
constexpr int CircleSize = 10;

/// Who does the same job at the employer that the character has left fills no desk at the new one.
bool WorksBeside(const Npc& npc, const Character& character) {
    // IsCoWorker has to come first, since the comparison dereferences the NPC's occupation. Begin
    // and FillUp call this only for a character who has an occupation.
    return npc.IsCoWorker(character) &&
           npc.CurrentOccupation->Organization == character.CurrentOccupation->Organization;
}

template<class Settings> WorldDate DrawAge(const Settings& settings) {
    // The draw is cut to whole years: 41.7 becomes 41, and with bounds of 23 and 60 the age 60
    // needs a draw of exactly 60.
    return WorldDate::FromYears(
        static_cast<int>(engine::Single<engine::Random>().Real(settings.MinAge, settings.MaxAge)));
}

ecs::Entity SettleInCircle(const NpcCreation& town, const std::string& worldId, const std::shared_ptr<Npc>& npc) {
    // Whoever joins the circle counts as born where the character is now. Birthplace, filters and
    // sympathy are set before Add, so the entity never carries an Npc without them.
    npc->BirthLocation = town.GetCurrentLocation();
    town.SetFiltersForNpc(*npc);
    town.SetupSympathy(*npc);
    return town.Add(worldId, npc, WorldGenerator::GenerateMoney(*npc));
}

ecs::Entity SettleAtWork(const NpcCreation& town, const std::string& worldId,
                         const std::shared_ptr<MainOccupation>& occupation, WorldDate age, bool isBoss,
                         WorldDate attended = {}) {
    // GenerateColleagueData returns the person and fills this past. Applying it leaves the current
    // occupation to the caller, so that is set below together with its history entry, which has
    // MinValue where an end date would stand. If the past cannot be applied or names no current
    // occupation, the NPC is settled without this step.
    OccupationDataForGeneration past;
    auto npc =
        WorldGenerator::GenerateColleagueData(occupation, age, town.GetCurrentLocation(), past, isBoss, attended);
    if (town.TryApplyOccupationDataOnPerson(*npc, past) && past.CurrentOccupation) {
        npc->CurrentOccupation = past.CurrentOccupation;
        npc->OccupationHistory[past.CurrentOccupation] = {past.StartDate, WorldDate::MinValue};
    }
    return SettleInCircle(town, worldId, npc);
}

SERVE_NPC_REQUEST(GenerateColleagueRequest, [](const NpcCreation& town, const GenerateColleagueRequest& request) {
    // Without a character the request lapses, as the server has already destroyed its entity.
    ecs::Entity character = town.Characters.First();
    if (!character) return;
    const Character& me = *character.At<CharacterComponent>().Character;
    WorldDate age = me.Age(), attended;
    std::shared_ptr<MainOccupation> occupation;
    if (auto place = std::dynamic_pointer_cast<EducationService>(request.Occupation)) {
        auto beside = WorldGenerator::GenerateEducationService(place->Type);
        beside->StudyDirection = place->StudyDirection;
        occupation = beside;
        const EducationServiceSettings& school = place->Settings();
        // The lower bound never falls below _minStudentsAge and the upper one never below the
        // lower, so the range cannot turn round. With a minimum of 18, an age range of -2 to 5 and
        // a character of 19, classmates are 18 to 24. For a character of 10 both ends would be 18.
        int youngest = std::max(school._minStudentsAge, me.AgeInYears() + school._studentsAgeRange.Min);
        age = WorldDate::FromYears(
            Range(youngest, std::max(youngest, me.AgeInYears() + school._studentsAgeRange.Max)).GetRandom());
        // The months the character has already spent on this type and direction go along, so that
        // the classmate's past is generated with them in view.
        attended = WorldDate::FromMonths(me.GetAllEducationMonths(place->Type, place->StudyDirection));
    } else if (auto job = std::dynamic_pointer_cast<SimpleWorkService>(request.Occupation)) {
        occupation = WorldGenerator::GenerateSimpleWorkService(*job);
        const Range& ages = SettingsProvider::Get<PositionsSettings>()._colleagueAge;
        age = WorldDate::FromYears(engine::Single<engine::Random>().Whole(ages.Min, ages.Max));
    }
    SettleAtWork(town, request.WorldId, occupation, age, false, attended).Put(SimulatableNpcComponent{});
});

SERVE_NPC_REQUEST(GenerateTeacherRequest, [](const NpcCreation& town, const GenerateTeacherRequest& request) {
    // The age drawn when the request was posted becomes a date: 41 years means the current date 41
    // years back.
    auto npc = WorldGenerator::GenerateTeacherData(WorldDateModule::CurrentDate() - request.TotalYears,
                                                   town.GetCurrentLocation());
    SettleInCircle(town, request.WorldId, npc).Put(TeacherComponent{request.Speciality, request.EducationType});
});

SERVE_NPC_REQUEST(GenerateProfessorRequest, [](const NpcCreation& town, const GenerateProfessorRequest& request) {
    auto npc = WorldGenerator::GenerateProfessorData(WorldDateModule::CurrentDate() - request.TotalYears,
                                                     town.GetCurrentLocation());
    SettleInCircle(town, request.WorldId, npc).Put(ProfessorComponent{request.EducationType});
});

/// The one above the character, or whoever leads the house.
std::shared_ptr<const PositionConfiguration> BossPosition(const NpcCreation& town, const SimpleWorkService& job) {
    // Big and Medium positions are led by the one they are promoted to, the others by the
    // StartPosition in the organization's status. The result can be null, for instance when no
    // entity of this organization carries a status, and the caller has to deal with that.
    const PositionConfiguration& position = *job.PositionConfiguration;
    if (position._type == "Big" || position._type == "Medium") return position.PromotionPosition();
    for (ecs::Entity entity : town.Organizations)
        if (const auto* status = entity.TryGet<OrganizationStatusComponent>();
            status && entity.At<OrganizationComponent>().Organization == job.Organization)
            return status->StartPosition();
    return nullptr;
}

// The request that is served first wins. Its server copied it and destroyed its entity before this
// handler runs, so the loop meets only the others, and they lapse.
SERVE_NPC_REQUEST(GenerateBossRequest, [](const NpcCreation& town, const GenerateBossRequest& request) {
    // One at a time: a boss who dies on the day of a promotion is asked for twice.
    for (ecs::Entity other : ecs::Query<ecs::Inc<GenerateBossRequest>>(town.World)) other.Destroy();
    std::shared_ptr<MainOccupation> occupation;
    if (auto job = std::dynamic_pointer_cast<SimpleWorkService>(request.Occupation)) {
        // An employer that has just gone bankrupt appoints nobody.
        if (!FindOrganization(town.Organizations, job->Organization->Id).Has<OrganizationStatusComponent>()) return;
        auto position = BossPosition(town, *job);
        if (!position) {
            CommonUtils::SendHandledError("Impossible to choose the boss position");
            // The character's own position is the fallback, so that a boss still appears.
            position = job->PositionConfiguration;
        }
        occupation = WorldGenerator::GenerateSimpleWorkServiceInOrganization(*job->Organization, position);
    }
    const Range& ages = SettingsProvider::Get<BossesSettings>().AgeRange;
    WorldDate age = WorldDate::FromYears(engine::Single<engine::Random>().Whole(ages.Min, ages.Max));
    SettleAtWork(town, request.WorldId, occupation, age, true).Put(BossComponent{});
});

} // namespace

void OccupationCircle::Follow(const NpcCreation& town) {
    for (ecs::Entity heir : _heirs) Begin(town, heir.At<CharacterComponent>());
    for (ecs::Entity entity : _changed) Begin(town, entity.At<CharacterComponent>());
    for (ecs::Entity entity : town.Characters) {
        const auto& character = entity.At<CharacterComponent>();
        const auto& occupation = character.Character->CurrentOccupation;
        // Without an occupation, or in prison, the character has no group in which a place could
        // fall empty.
        if (!occupation || character.Character->IsPrisoner()) continue;
        for (ecs::Entity moved : _moved) ReplaceIfGone(character, moved);
        // Each dying classmate or co-worker brings one request of its own, so two deaths in one
        // pass ask for two people.
        for (ecs::Entity dying : _dying) {
            const Npc& npc = *dying.At<NpcComponent>().Npc;
            if (npc.IsClassmate(*character.Character) || npc.IsCoWorker(*character.Character))
                _world.Post(GenerateColleagueRequest{character.WorldId, occupation});
        }
    }
}

/// Who goes to another place in town leaves a place in the group.
void OccupationCircle::ReplaceIfGone(const CharacterComponent& component, ecs::Entity moved) {
    const Character& character = *component.Character;
    const Npc& npc = *moved.At<NpcComponent>().Npc;
    const auto& previous = moved.At<OccupationChanged>().PreviousService;
    const auto &now = npc.CurrentOccupation, &mine = character.CurrentOccupation;
    // Somebody who left without taking up anything new is not replaced here. FillUp notices the
    // gap with the next year.
    if (!now) return;
    auto report = [](const std::string& whose, const std::string& details) {
        CommonUtils::SendHandledError("TryGenerateColleaguesByNpcOccupationChanged " + whose +
                                      ".Organization is null\n" + details);
    };
    auto about = [&] { return CommonUtils::CreateNpcInfo(character, npc, {"NpcComponent", "OccupationChanged"}); };
    // A missing organization on the NPC's side is reported and the check goes on. Only the
    // character's own missing organization ends it, because the comparison below is made against
    // that one.
    if (previous && !previous->Organization) report("prevService", about());
    if (!now->Organization) report("currService", about());
    const auto& here = mine->Organization;
    if (!here) return report("character.CurrentOccupation", "MainOccupation: " + mine->Name(&character));
    // The NPC must have left this organization for another and must have been in the character's
    // group. A move within the same organization posts nothing. The group is asked for only once
    // the previous place is known to belong here.
    if (previous && previous->Organization == here && now->Organization != here &&
        here->GetGroupIdByService(*previous) == character.GetServiceGroupId())
        _world.Post(GenerateColleagueRequest{component.WorldId, mine});
}

void OccupationCircle::Begin(const NpcCreation& town, const CharacterComponent& component) {
    const Character& character = *component.Character;
    if (!character.CurrentOccupation || character.IsPrisoner()) return;
    if (auto* place = dynamic_cast<const EducationService*>(character.CurrentOccupation.get())) {
        if (place->IsSchool()) {
            // One teacher is asked for per drawn subject, so a Count of 5 gives five requests. The
            // request carries the text that LocalizationProvider picks, not the entry from the
            // settings.
            const auto& settings = SettingsProvider::Get<TeachersSettings>();
            for (const std::string& subject :
                 Extensions::GetRandomElements(settings.Specialities(place->Type), settings.Count))
                _world.Post(GenerateTeacherRequest{component.WorldId, DrawAge(settings),
                                                   LocalizationProvider::GetRandom(subject), place->Type});
        } else {
            // Count is a float here, and the loop runs while the index is below it: 4 gives four
            // requests, 4.5 would give five.
            const auto& settings = SettingsProvider::Get<ProfessorSettings>();
            for (int i = 0; static_cast<float>(i) < settings.Count; ++i)
                _world.Post(GenerateProfessorRequest{component.WorldId, DrawAge(settings), place->Type});
        }
    } else if (auto* job = dynamic_cast<const SimpleWorkService*>(character.CurrentOccupation.get())) {
        // Earlier bosses lose the role before a new one is asked for, even if the new position has
        // DisableBosses. They stay in town without it.
        for (ecs::Entity boss : _bosses) boss.Remove<BossComponent>();
        if (!job->PositionConfiguration->DisableBosses)
            for (int i = 0; i < SettingsProvider::Get<BossesSettings>().Count; ++i)
                _world.Post(GenerateBossRequest{component.WorldId, character.CurrentOccupation});
    }
    // Unlike FillUp, this counts only those who work beside the character and not classmates. Each
    // match adds 1.
    std::ptrdiff_t known = 0;
    for (ecs::Entity npc : town.Npcs) known += WorksBeside(*npc.At<NpcComponent>().Npc, character);
    AskForColleagues(component, known);
}

void OccupationCircle::FillUp(const NpcCreation& town) {
    for (ecs::Entity entity : town.Characters) {
        const auto& component = entity.At<CharacterComponent>();
        const Character& character = *component.Character;
        if (!character.CurrentOccupation || character.IsPrisoner()) continue;
        // An NPC who is both classmate and colleague counts once. With 6 people known, 4 requests
        // follow.
        std::ptrdiff_t known = 0;
        for (ecs::Entity npc : town.Npcs) {
            const Npc& other = *npc.At<NpcComponent>().Npc;
            known += other.IsClassmate(character) || WorksBeside(other, character);
        }
        AskForColleagues(component, known);
    }
}

void OccupationCircle::AskForColleagues(const CharacterComponent& character, std::ptrdiff_t known) {
    for (; known < CircleSize; ++known)
        _world.Post(GenerateColleagueRequest{character.WorldId, character.Character->CurrentOccupation});
}

void ReplaceTeacherOrBoss(ecs::World& world, ecs::Entity dead) {
    // The dead NPC's entity must still have its NpcComponent and its roles at this point, since
    // the roles tell who has to be replaced.
    const std::string& worldId = dead.At<NpcComponent>().WorldId;
    // The successor gets a newly drawn age but the same subject and type of school. Specialization
    // is already the picked text, so it is not put through LocalizationProvider again.
    if (const auto* teacher = dead.TryGet<TeacherComponent>())
        world.Post(GenerateTeacherRequest{worldId, DrawAge(SettingsProvider::Get<TeachersSettings>()),
                                          teacher->Specialization, teacher->EducationType});
    if (const auto* professor = dead.TryGet<ProfessorComponent>())
        world.Post(GenerateProfessorRequest{worldId, DrawAge(SettingsProvider::Get<ProfessorSettings>()),
                                            professor->EducationType});
    // Asked for on behalf of each character who has an occupation. When several such requests
    // meet, the handler serves one of them.
    if (dead.Has<BossComponent>())
        for (ecs::Entity character : ecs::Query<ecs::Inc<CharacterComponent>>(world))
            if (auto job = character.At<CharacterComponent>().Character->CurrentOccupation)
                world.Post(GenerateBossRequest{worldId, job});
}
