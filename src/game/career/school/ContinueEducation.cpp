#include "engine/ecs/Catalog.h"
#include "game/career/school/EducationEvents.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/model/occupation/GangMember.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/navigation/NavigationEntry.h"

#include <algorithm>

using namespace Components;

namespace {

/// The entries by which the character applies to higher education. What is done is greyed out.
class ContinueEducation : public ecs::System, public INavigationElement {
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};
    ecs::Filter<ecs::Inc<NavElementInteraction>> _interactions{this};

    static const std::map<NavigationElementType, EducationType>& Educations() {
        using enum NavigationElementType;
        static const std::map<NavigationElementType, EducationType> educations = {
            {University, EducationType::University},        {CommunityCollege, EducationType::CommunityCollege},
            {MastersDegree, EducationType::MastersDegree},  {BusinessSchool, EducationType::BusinessSchool},
            {LawSchool, EducationType::LawSchool},          {MedSchool, EducationType::MedSchool},
            {NursySchool, EducationType::NursingSchool},    {PharmSchool, EducationType::PharmacistSchool},
            {VeterSchool, EducationType::VeterinarySchool}, {DentistSchool, EducationType::DentistrySchool}};
        return educations;
    }

public:
    void Init() override { NavigationUtils::RegisterElement(_blocks, NavigationBlockType::Main, this); }
    void Run() override {
        for (ecs::Entity entity : _interactions)
            if (auto chosen = Educations().find(entity.At<NavElementInteraction>().Type); chosen != Educations().end())
                for (ecs::Entity character : _characters)
                    character.Put(EducationEnrollmentRequest{chosen->second,
                                                             SettingsProvider::Get<Icons>().IconOf(chosen->first)});
    }

    std::set<NavigationElementType> Types() override {
        std::set<NavigationElementType> types;
        for (const auto& [type, education] : Educations()) types.insert(type);
        return types;
    }
    bool OnClick(NavigationElementType) override { return false; }
    /// The lock of the list follows.
    bool IsEnable(NavigationElementType type) override {
        ecs::Entity character = _characters.First();
        return character && IsLeft(*character.At<CharacterComponent>().Character, Educations().at(type));
    }

private:
    static std::set<StudyDirectionType> Studied(const Person& person, EducationType type) {
        std::set<StudyDirectionType> directions;
        for (const auto& education : person.FindCompletedEducationsByType(type))
            directions.insert(education->StudyDirection);
        return directions;
    }
    /// Whether there is anything left to learn there.
    static bool IsLeft(const Person& person, EducationType type) {
        if (type == EducationType::University)
            return Studied(person, type).size() <
                   SettingsProvider::Get<EducationSettings>()._studyDirectionConfigurations.size();
        if (type == EducationType::MastersDegree)
            return !std::ranges::includes(Studied(person, type), Studied(person, EducationType::University));
        if (type == EducationType::CommunityCollege && person.FindCompletedEducationByType(EducationType::University))
            return false;
        return !person.FindCompletedEducationByType(type);
    }
};
REGISTER_SYSTEM(ContinueEducation);

/// The doors to what one could do next.
class FindJob : public NavigationDoor {
    ecs::Filter<ecs::Inc<CharacterComponent>, ecs::Exc<GangMemberComponent>> _characters{this};

public:
    FindJob() : NavigationDoor(NavigationBlockType::Main, {NavigationElementType::ContinueEducation}) {}
    bool CanDisplay(NavigationElementType) override {
        ecs::Entity character = _characters.First();
        return character &&
               character.At<CharacterComponent>().Character->FindCompletedEducationByType(EducationType::HighSchool);
    }
};
REGISTER_SYSTEM(FindJob);

} // namespace
