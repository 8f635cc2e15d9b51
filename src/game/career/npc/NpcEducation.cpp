#include "engine/Random.h"
#include "engine/ecs/Catalog.h"
#include "game/career/OrganizationComponents.h"
#include "game/career/PastGenerationSettings.h"
#include "game/career/school/EducationEvents.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/core/CommonUtils.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/RoleComponents.h"

#include <algorithm>
#include <cstdlib>

using namespace Components;

struct NpcEducationChangingSettings : Settings::Base {
    FIELDS(NpcEducationChangingSettings, _chanceToContinueEducationInsteadOfWork, _randomAddInDefaultGroup,
           minDifferenceAgeAddSiblingsInDefaultGroup)
    float _chanceToContinueEducationInsteadOfWork = 0.05f; ///< a year, for who works with a school diploma
    float _randomAddInDefaultGroup = 0.3f;                 ///< chance to get into the character's class
    std::int32_t minDifferenceAgeAddSiblingsInDefaultGroup = 1;
};
REGISTER_SETTINGS(NpcEducationChangingSettings);

namespace {

const NpcEducationChangingSettings& Habits() { return SettingsProvider::Get<NpcEducationChangingSettings>(); }

/// Lets the people of the town go to school, and some of them on from there. The same habits invented their past.
class NpcEducationChoosingSystem : public ecs::System {
    ecs::Filter<ecs::Inc<NpcComponent, SimulatableNpcComponent>, ecs::Exc<IsDeathEvent, ChangeOccupationRequest>> _npcs{
        this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};

public:
    void Run() override {
        if (_years.Empty()) return;
        for (ecs::Entity entity : _npcs)
            if (auto next = Choose(*entity.At<NpcComponent>().Npc)) entity.Put(EducationEnrollmentRequest{*next, {}});
    }

private:
    static std::optional<EducationType> Choose(const Npc& npc) {
        using enum EducationType;
        if (npc.AgeInYears() < SettingsProvider::Get<EducationSettings>()._primarySchoolAge) return {};
        auto last = npc.FindLastCompletedEducation();
        if (npc.CurrentOccupation) {
            bool works = dynamic_cast<const SimpleWorkService*>(npc.CurrentOccupation.get());
            if (!works || !last || last->Type != HighSchool ||
                Habits()._chanceToContinueEducationInsteadOfWork <= Roll())
                return {};
            return Roll() < 0.5f ? CommunityCollege : University;
        }
        if (!last) return PrimarySchool;
        if (last->Type == PrimarySchool) return MiddleSchool;
        if (last->Type == MiddleSchool) return HighSchool;
        if (!IsAdult(npc) || npc.FindLastCompletedJob()) return {};
        auto wanted = SettingsProvider::Get<BaseEducationGenerationSettings>().GetEducationsTypeByLastEducation(*last);
        std::erase_if(wanted, [&](EducationType type) {
            std::vector<std::string> unused;
            const auto* education = SettingsProvider::Get<EducationSettings>().GetServiceSettings(type);
            return !education || npc.FindCompletedEducationByType(type) || !education->IsMatchRequirements(npc, unused);
        });
        if (wanted.empty()) return {}; // to work
        return Extensions::GetRandomElement(wanted);
    }
};
REGISTER_SYSTEM(NpcEducationChoosingSystem);

/// Gives them their places. Some get into the character's class.
class NpcEducationEnrollmentSystem : public ecs::System {
    ecs::Filter<ecs::Inc<NpcComponent, EducationEnrollmentRequest>, ecs::Exc<IsDeathEvent>> _requests{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<OrganizationComponent>> _organizations{this};

public:
    void Run() override {
        for (ecs::Entity entity : _requests) {
            EducationType type = entity.At<EducationEnrollmentRequest>().EducationType;
            entity.Remove<EducationEnrollmentRequest>();
            const Npc& npc = *entity.At<NpcComponent>().Npc;
            if (auto place = PlaceFor(npc, type)) entity.Put(ChangeOccupationRequest{place, std::nullopt});
        }
    }

private:
    bool JoinsCharacter(const Npc& npc) const {
        if (!npc.IsSiblings()) return Roll() <= Habits()._randomAddInDefaultGroup;
        ecs::Entity character = _characters.First();
        return character && std::abs((npc.Age() - character.At<CharacterComponent>().Character->Age()).TotalYears()) <=
                                Habits().minDifferenceAgeAddSiblingsInDefaultGroup;
    }

    std::shared_ptr<EducationService> PlaceFor(const Npc& npc, EducationType type) const {
        for (ecs::Entity entity : _organizations) {
            const auto& school = entity.At<OrganizationComponent>().Organization;
            if (!school->Teaches(type)) continue;
            auto place = WorldGenerator::GenerateEducationService(type);
            if (place->Settings().HasStudyDirections()) place->StudyDirection = DirectionFor(npc, type);
            if (JoinsCharacter(npc))
                school->AddService(place);
            else
                school->AddServiceInGroup(place, {});
            return place;
        }
        CommonUtils::SendHandledError("Can't get education organization for education type " + reflect::NameOf(type));
        return nullptr;
    }

    static StudyDirectionType DirectionFor(const Npc& npc, EducationType type) {
        auto degrees = npc.FindCompletedEducationsByType(EducationType::University);
        if (type == EducationType::MastersDegree && !degrees.empty())
            return Extensions::GetRandomElement(degrees)->StudyDirection;
        return Extensions::GetRandomElement(SettingsProvider::Get<EducationSettings>()._studyDirectionConfigurations)
            ._type;
    }
};
REGISTER_SYSTEM(NpcEducationEnrollmentSystem);

} // namespace
