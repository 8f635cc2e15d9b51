#pragma once

#include "engine/OrderedMap.h"
#include "engine/Signal.h"
#include "game/model/BaseObject.h"
#include "game/model/Location.h"
#include "game/model/Period.h"
#include "game/model/TextEnriching.h"
#include "game/model/parameters/Parameters.h"
#include "game/model/person/PersonKinds.h"
#include "game/model/person/record/Cheating.h"
#include "game/model/person/record/Crime.h"
#include "game/model/person/record/PrisonHistory.h"
#include "game/model/person/settings/ZodiacSettings.h"

ENUM(Sexuality, Straight, Bisexual, Homosexual)
/// Which part of the world somebody is in.
ENUM(SubLocationType, World, Prison)

class Disease;
class EducationService;
class IAppearanceState;
class IPersonIdleEmotionSelector;
class MainOccupation;
class Organization;
class PositionConfiguration;
class SimpleWorkService;
enum class EducationType : std::int32_t;
enum class Emotion : std::int32_t;
enum class EmotionIdle : std::int32_t;
enum class StudyDirectionType : std::int32_t;

namespace Save {
struct CharacterSave;
struct NpcSave;
struct PersonSave;
} // namespace Save

/// Whoever has parameters: a person or an animal.
class IParametersOwner : public BaseObject {
public:
    IParametersOwner(std::string id, std::shared_ptr<::Parameters<ParameterType>> parameters)
        : BaseObject(std::move(id)),
          Parameters(parameters ? std::move(parameters) : std::make_shared<::Parameters<ParameterType>>()) {}

    const std::shared_ptr<::Parameters<ParameterType>> Parameters;
};

/// One human of the world. Entities, systems and views that speak of a person share the same object; who changes from
/// an NPC into the player's character becomes a new one.
class Person : public IParametersOwner, public ITagHandler {
public:
    using ParameterSet = std::shared_ptr<::Parameters<ParameterType>>;
    using SkillSet = std::shared_ptr<::Parameters<SkillType>>;

    explicit Person(std::string id) : Person(std::move(id), {}, 0) {}
    Person(std::string id, WorldDate birthDate, int dayOfBirth)
        : Person(std::move(id), birthDate, nullptr, nullptr, dayOfBirth) {}
    /// New sets are made where none are given.
    Person(std::string id, WorldDate birthDate, ParameterSet parameters, SkillSet skills, int dayOfBirth);
    ~Person() override;

    // ---- who it is
    WorldDate BirthDate;
    const int Birthday; ///< day of the year, 0 to 363
    std::string FirstName, LastName;
    std::string Nickname; ///< as other prisoners know them
    std::string BirthLastName;
    Genders Gender = Genders::Male;
    ::Sexuality Sexuality = ::Sexuality::Straight;
    ::Race Race = ::Race::European;
    std::shared_ptr<Location> BirthLocation;

    // ---- how it stands
    const SkillSet Skills;
    std::vector<std::shared_ptr<Disease>> CurrentDiseases;
    bool Infertile = false;
    bool HaveDrivingLicense = false;
    ::SubLocationType SubLocationType = ::SubLocationType::World;

    // ---- what it did
    std::shared_ptr<MainOccupation> CurrentOccupation; ///< none for the idle
    engine::OrderedMap<std::shared_ptr<MainOccupation>, Period> OccupationHistory;
    ::CrimeHistoryList CrimeHistoryList;
    engine::OrderedMap<std::shared_ptr<Cheating>, WorldDate> CheatingHistory;
    ::PrisonHistory PrisonHistory;

    WorldDate Age() const;
    int AgeInYears() const { return Age().TotalYears(); }
    AgeStage GetAgeStage() const;
    std::string FullName() const { return FirstName + " " + LastName; }
    /// As people around them say it: prisoners go by their nickname.
    std::string GetFullName() const { return IsPrisoner() ? Nickname : FullName(); }
    std::string GetFirstName() const { return IsPrisoner() ? Nickname : FirstName; }
    bool IsPrisoner() const;
    /// What texts can tell about them.
    TagAnswers Answers() const override;
    const std::shared_ptr<Location>& CurrentLocation() const {
        return _currentLocation ? _currentLocation : BirthLocation;
    }
    void SetCurrentLocation(std::shared_ptr<Location> location) { _currentLocation = std::move(location); }
    ZodiacSign Zodiac() const;

    /// Whether this person is attracted to the other one's gender.
    bool MyConnect(const Person& other) const;
    bool BothConnect(const Person& other) const { return MyConnect(other) && other.MyConnect(*this); }

    // ---- schools, jobs and standing
    std::shared_ptr<EducationService> FindLastCompletedEducation() const;
    std::vector<std::shared_ptr<EducationService>> FindAllCompletedEducation() const;
    std::optional<Period> FindLastCompletedEducationPeriod() const;
    std::shared_ptr<EducationService> FindCompletedEducationByType(EducationType type) const;
    std::vector<std::shared_ptr<EducationService>> FindCompletedEducationsByType(EducationType type) const;
    int GetAllEducationMonths(EducationType type, StudyDirectionType direction) const;
    std::shared_ptr<SimpleWorkService> FindLastCompletedJob() const;
    std::optional<Period> FindLastCompletedOccupationPeriod() const;
    int GetAllJobMonths(const PositionConfiguration& position) const;
    int GetWorkYearsOnPosition(const PositionConfiguration& position) const;
    float GetTotalYearsInOrganization(const Organization& organization) const;
    bool IsHigherEducationStudent() const;
    /// The class, shift or cell block this person belongs to; empty for who belongs to none.
    std::string GetServiceGroupId() const;
    std::shared_ptr<Crime> FindCrimeById(std::string_view crimeId) const;

    // ---- the face
    const std::shared_ptr<IAppearanceState>& AppearanceState() const { return _appearanceState; }
    /// Keeps a copy of its own.
    void SetAppearanceState(const std::shared_ptr<IAppearanceState>& state);
    std::string LooksLikeId;         ///< of a copy for trying things on: whose it is
    bool HairAgingCompleted = false; ///< of a modelled head; not saved
    void SetIdleEmotionSelector(std::shared_ptr<IPersonIdleEmotionSelector> selector);
    const std::shared_ptr<IPersonIdleEmotionSelector>& GetIdleEmotionSelector() const { return _idleEmotionSelector; }
    EmotionIdle GetCurrentIdleEmotion() const;
    void ApplyEmotion(Emotion emotion) { EmotionApplied(emotion); }
    void ApplyEmotion(const std::vector<Emotion>& emotions, bool loop) { EmotionListApplied(emotions, loop); }

    engine::Signal<> AppearanceChanged;
    engine::Signal<Emotion> EmotionApplied;
    engine::Signal<const std::vector<Emotion>&, bool> EmotionListApplied;
    engine::Signal<EmotionIdle> EmotionIdleChanged;
    /// Kind, old value, new value.
    engine::Signal<ParameterType, float, float> ParameterChanged;

protected:
    /// Who turns into somebody of another kind keeps all that they are and have done. Parameters and skills are shared.
    void TakeOver(const Person& person);
    /// All that a stored person knows without the help of others.
    void Restore(const Save::PersonSave& save);
    void SendParameterChanged(ParameterType type, float from, float to);
    /// For moods that follow a parameter.
    std::function<std::optional<float>()> NormalizedValueOf(ParameterType type) const;

private:
    std::shared_ptr<Location> _currentLocation;
    std::shared_ptr<IAppearanceState> _appearanceState;
    std::shared_ptr<IPersonIdleEmotionSelector> _idleEmotionSelector;
};

/// In whole years.
inline constexpr int AdultAge = 18;
/// The one check for everything romantic, sexual or of the night life: 18 or more, whatever any setting says.
bool IsAdult(const Person& person);
/// Asked for everybody who takes part.
template<class... People> bool Adults(const People&... people) { return (IsAdult(people) && ...); }
