/*
 * Closes an education once its months are served and moves the character on to the next school.
 * EducationFinishSystem puts EducationFinishedEvent on the person and frees them from the place;
 * SchoolOccupationSystem picks up that event on characters and answers with an
 * EducationEnrollmentRequest. The same request starts primary school, at a new year or after
 * loading. The event stays for one run of the first system, which is the time the second has to
 * see it.
 */
#include "engine/Log.h"
#include "engine/ecs/Catalog.h"
#include "game/career/Occupations.h"
#include "game/career/OrganizationComponents.h"
#include "game/career/school/EducationEvents.h"
#include "game/core/Choice.h"
#include "game/core/text/StringUtils.h"
#include "game/core/text/TextFormats.h"
#include "game/meta/WeeklyEventSteps.h"
#include "game/model/WorldDateModule.h"
#include "game/model/WorldEvents.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/model/occupation/Productivity.h"
#include "game/ui/facade/Model.h"

#include <algorithm>

using namespace Components;

HOLDS_UP_THE_YEAR(EducationFinishedEvent);

namespace {

/// Who has been there long enough gets the diploma and leaves.
class EducationFinishSystem : public ecs::System {
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<PersonComponent>> _persons{this};
    ecs::Filter<ecs::Inc<EducationFinishedEvent>> _finished{this};

public:
    void Run() override {
        // Comes before the early return, so that old diplomas also go in runs without a new year.
        for (ecs::Entity entity : _finished) entity.Remove<EducationFinishedEvent>();
        if (_years.Empty()) return;
        for (ecs::Entity entity : _persons) {
            const Person& person = *entity.At<PersonComponent>().Person;
            auto place = std::dynamic_pointer_cast<EducationService>(person.CurrentOccupation);
            // Months count for this type and study direction together. With a duration of 48, a
            // person with 47 stays and one with 48 finishes.
            if (!place || person.GetAllEducationMonths(place->Type, place->StudyDirection) < place->DurationMonths())
                continue;
            place->EducationFinished = true;
            // The event copies the id and type, so its readers need not find the place, which the
            // next line takes away from the person.
            entity.Put(EducationFinishedEvent{place->Id, place->Type});
            Occupations::Change(entity);
            // The shared pointer keeps the place alive after the change, because the diary line
            // still needs its name and productivity.
            if (const auto* component = entity.TryGet<CharacterComponent>()) Celebrate(*component->Character, *place);
        }
    }

private:
    /// A poor mark says where it came from.
    static std::string Reproach(const Character& character, EducationGrade grade) {
        constexpr float Clever = 70;
        // Smarts of 70 or more choose the "Clever" text whatever the grade; at 69 the key ends in
        // the name of the grade.
        const bool wasClever = character.Parameters->Get(ParameterType::Smarts)->Value() >= Clever;
        return "occupation_end_why/" + (wasClever ? "Clever" : reflect::NameOf(grade));
    }

    void Celebrate(Character& character, const EducationService& place) {
        if (place.Type == EducationType::University) PostWeeklyStep(Home(), UniversityEndedEvent{});
        const auto grade = SettingsProvider::Get<EducationSettings>().GetGrade(place.Productivity->Value());
        const bool marked = place.Type != EducationType::PrimarySchool; // there, no button would raise a mark
        auto words = [](const std::string& key) { return LocalizationProvider::GetRandom(key); };
        // The key grows by suffixes, and their order must match the text keys. A university with a
        // study direction, not counted as a school, gives
        // "occupation_end_diary_entry/higher/subject".
        std::string key = "occupation_end_diary_entry", subject;
        if (!marked) key += "/primary";
        if (!place.IsSchool()) key += "/higher";
        if (!place.IsSchool() && place.StudyDirection != StudyDirectionType::None) {
            key += "/subject";
            subject = words("study_direction_" + reflect::NameOf(place.StudyDirection));
        }
        // The subject is passed even when it is empty, so the other arguments keep their
        // positions.
        std::string line = StringUtils::Format(words(key),
                                               {place.Name(nullptr), words("education_diploma_default"),
                                                words("education_grade/" + reflect::NameOf(grade)), subject},
                                               ArticleFormat);
        // This relies on the order of the enumerators: C and the grades with higher values get a
        // reproach.
        if (marked && grade >= EducationGrade::C) line += " " + words(Reproach(character, grade));
        character.AgeLog.AddRecord(WorldDateModule::CurrentDate(), {std::move(line), Record::DefaultPriority - 1});
    }
};
REGISTER_SYSTEM(EducationFinishSystem);

/// Sends the character to the first school, and from one school to the next.
class SchoolOccupationSystem : public ecs::System {
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<CharacterComponent, EducationFinishedEvent>> _finished{this};
    ecs::Filter<ecs::Inc<OrganizationComponent>> _organizations{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<WorldLoaded>> _loaded{this};

public:
    void Run() override {
        // Finished schools are handled in whichever run the event is seen, while the other two
        // steps wait for their own signals.
        for (ecs::Entity entity : _finished) GoOn(entity, entity.At<EducationFinishedEvent>().EducationType);
        if (!_years.Empty()) Start();
        if (!_loaded.Empty()) GoOnWhereTheGameWasLeft();
    }

private:
    void Start() {
        for (ecs::Entity entity : _characters) {
            const Character& character = *entity.At<CharacterComponent>().Character;
            // The age must match exactly, so a character who is a year older is not enrolled here.
            if (!character.CurrentOccupation &&
                character.AgeInYears() == SettingsProvider::Get<EducationSettings>()._primarySchoolAge)
                entity.Put(EducationEnrollmentRequest{EducationType::PrimarySchool, {}});
        }
    }

    /// Nobody misses school because the game was closed on the way there.
    void GoOnWhereTheGameWasLeft() {
        Start();
        for (ecs::Entity entity : _characters) {
            const Character& character = *entity.At<CharacterComponent>().Character;
            auto last = character.FindLastCompletedEducation();
            // An end date equal to today means that no time has passed since the diploma, so the
            // next school is still due. The comparison of types relies on their order: from high
            // school on, nothing is continued automatically.
            if (last && !character.CurrentOccupation && last->Type < EducationType::HighSchool &&
                character.OccupationHistory.At(last).EndDate == WorldDateModule::CurrentDate())
                GoOn(entity, last->Type);
        }
    }

    // Gathers the educations that name the finished type among their requirements and draws one at
    // random. A request follows only if the drawn one is a school and some organization teaches
    // it.
    void GoOn(ecs::Entity character, EducationType finished) {
        std::vector<const EducationServiceSettings*> next;
        for (const EducationServiceSettings& education :
             SettingsProvider::Get<EducationSettings>()._educationServiceList)
            if (std::ranges::count(education._educationRequirements.Requirements, finished,
                                   &EducationRequirement::_educationType))
                next.push_back(&education);
        // The draw below needs at least one candidate.
        if (next.empty())
            return engine::LogWarning("Can't find next education direction for school of type (" +
                                      reflect::NameOf(finished) + ")");
        const EducationServiceSettings& school = *Extensions::GetRandomElement(next);
        // What comes after school is for the player to choose.
        if (school._educationGroup == EducationGroup::School && Exists(school._educationType))
            character.Put(EducationEnrollmentRequest{school._educationType, {}});
        else
            engine::LogWarning("Failed go to school of type (" + reflect::NameOf(school._educationType) + ")");
    }

    bool Exists(EducationType type) const {
        for (ecs::Entity entity : _organizations)
            if (entity.At<OrganizationComponent>().Organization->Teaches(type)) return true;
        return false;
    }
};
REGISTER_SYSTEM(SchoolOccupationSystem);

} // namespace
