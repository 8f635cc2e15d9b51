/*
 * Offers the entries for higher education in the main navigation block and turns a chosen one into
 * an EducationEnrollmentRequest on the character. Init registers the object as a navigation
 * element, and Run picks the matching NavElementInteraction entities out of all that come by. The
 * table in Educations feeds the list of types, the request and the lock check alike. WhyLocked
 * settles both whether an entry is enabled and which reason is shown on it.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/school/EducationEvents.h"
#include "game/model/occupation/EducationSettings.h"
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

    // An entry added to this table is registered, clickable and checked for locks without further
    // changes. WhyLocked looks types up with at(), which throws for one that is not listed.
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
        // Interactions with entries that are not in the table belong to other elements and are
        // passed over.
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
    // The click is dealt with in Run, by way of the interaction entity.
    bool OnClick(NavigationElementType) override { return false; }
    bool IsEnable(NavigationElementType type) override { return !WhyLocked(type); }
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override {
        auto data = NavigationUtils::GetElementButtonData(_blocks, NavigationBlockType::Main, type, this);
        // The usual description gives way to the reason only while the entry is locked.
        if (const char* reason = WhyLocked(type)) data.Description = CommonText(reason);
        return data;
    }

private:
    // A set drops repeated directions, so counting them is meaningful, and keeps them sorted,
    // which std::ranges::includes needs in WhyLocked.
    static std::set<StudyDirectionType> Studied(const Person& person, EducationType type) {
        std::set<StudyDirectionType> directions;
        for (const auto& education : person.FindCompletedEducationsByType(type))
            directions.insert(education->StudyDirection);
        return directions;
    }
    /// The key of the reason; none while there is something left to learn there.
    const char* WhyLocked(NavigationElementType entry) const {
        using enum EducationType;
        ecs::Entity character = _characters.First();
        // Without a character there is nothing to judge by, and the entries stay enabled.
        if (!character) return nullptr;
        const Person& me = *character.At<CharacterComponent>().Character;
        const EducationType type = Educations().at(entry);
        const auto degrees = Studied(me, University);
        // Stays open until there are as many different finished directions as configured ones:
        // with 3 of 4 it is open, with 4 of 4 it is locked.
        if (type == University)
            return degrees.size() < SettingsProvider::Get<EducationSettings>()._studyDirectionConfigurations.size()
                       ? nullptr
                       : "education_locked/all_subjects";
        if (type == MastersDegree) {
            // Has to come before the comparison: any set includes the empty one, so a character
            // without a degree would be told that all masters are done.
            if (degrees.empty()) return "education_locked/no_degree";
            // Locked when each degree has its master's: degrees in two directions and a master's
            // in one of them leave the entry open.
            return std::ranges::includes(Studied(me, type), degrees) ? "education_locked/all_masters" : nullptr;
        }
        // All the remaining types can be finished only once, whatever the direction.
        if (me.FindCompletedEducationByType(type)) return "education_locked/finished";
        // A university degree also closes the community college, even if it was never attended.
        return type == CommunityCollege && !degrees.empty() ? "education_locked/beyond" : nullptr;
    }
};
REGISTER_SYSTEM(ContinueEducation);

} // namespace
