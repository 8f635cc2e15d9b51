#pragma once

#include "game/model/animals/Dog.h"
#include "game/model/looks/Emotions.h"
#include "game/model/person/Character.h"
#include "game/model/person/Npc.h"
#include "game/stories/autoactivity/AutoActivityStep.h"

class BankAccount;
class EducationService;
class SimpleWorkService;
enum class ActionReferenceType : std::int32_t;

namespace MiniEvents {

/// Who is in a scene, or would be: I and the NPCs by their place.
class Cast {
public:
    Character& Me() const { return *_character; }
    float Me(ParameterType type) const { return _character->Parameters->Get(type)->Value(); }
    float Me(SkillType type) const { return _character->Skills->Get(type)->Value(); }
    ecs::Entity MyEntity() const { return _characterEntity; }
    int Age() const { return _character->AgeInYears(); }
    bool AgeIn(int from, int to) const { return from <= Age() && Age() <= to; }
    bool IsFree() const { return !_character->IsPrisoner(); }
    BankAccount& Wallet() const;
    float Money() const;

    /// None while I do something else, or nothing.
    SimpleWorkService* Job() const;
    EducationService* Education() const;
    /// Of the job, and of the education; 0 without one.
    float Productivity() const;
    float Grades() const;

    bool HasNpc(std::size_t place) const { return place < _npcs.size() && _npcs[place]; }
    ::Npc& Npc(std::size_t place) const { return *_npcs.at(place); }
    float Npc(std::size_t place, ParameterType type) const { return Npc(place).Parameters->Get(type)->Value(); }
    /// The first NPC is my boss.
    bool WithBoss() const { return HasNpc(0) && Npc(0).IsBoss(); }
    /// And my job is not about to change.
    bool SettledWithBoss() const;
    /// The first NPC and I are adults who go out with each other or are married.
    bool WithPartner() const;

protected:
    Cast(ecs::Entity character, std::vector<std::shared_ptr<::Npc>> npcs);
    std::vector<std::shared_ptr<::Npc>> _npcs;

private:
    ecs::Entity _characterEntity;
    std::shared_ptr<Character> _character;
};

class Outcome;

/// What every callback of a running scene gets. Its dog, where it has one, was chosen when it began.
class Scene : public Cast {
public:
    using Action = std::function<void(Scene&)>;

    explicit Scene(AutoActivity::Configuration& step);

    AutoActivity::Configuration& Step() const { return *_step; }
    bool HasDog() const { return _dog != nullptr; }
    ::Dog& Dog() const { return *_dog; }
    float Dog(ParameterType type) const { return _dog->Parameters->Get(type)->Value(); }
    /// Both are none for who has left the world under the question.
    ecs::Entity DogEntity() const;
    ecs::Entity NpcEntity(std::size_t place) const;

    /// A real number from 0 to 100, and a whole one from 0 to 99.
    static float Roll();
    static float Draw();

    // ---- before it begins
    /// Everybody in the world, in its order.
    static std::vector<std::shared_ptr<::Npc>> Town();
    /// Takes the next place.
    void Invite(std::shared_ptr<::Npc> npc);
    /// Invites the first in town who fits; false when nobody does.
    bool InviteFirst(const std::function<bool(const ::Npc&)>& fits);

    // ---- the question; lines, bars and choices are titled in the order in which they are added
    /// What {0} and {1} stand for, in every text from here on.
    void Arguments(std::vector<std::string> arguments);
    /// Draws them from these keys.
    void ArgumentsFrom(const std::vector<std::string>& keys);
    Scene& Face(std::size_t npc, std::optional<Emotion> emotion = {});
    Scene& MyFace(Emotion emotion);
    Scene& Picture(ui::Sprite icon);
    Scene& Line(std::string_view value);
    Scene& Price(float amount);
    /// A key says what its bar shows: "stress", "relationship1", "dog_health". Scene.cpp has the table.
    Scene& Bars(const std::vector<std::string>& keys);
    void Slider(AutoActivity::Slider slider) { _question->AddSlider(std::move(slider)); }

    /// `outcome` runs once, when the choice was taken; it ends in `Outcome(...)`.
    void Choice(Action outcome);
    void VideoChoice(Action outcome);
    /// Costs money. When I lack it, the line of this place shakes and the question stays.
    void PaidChoice(float price, std::size_t priceLine, Action outcome);
    /// No result follows, but the inner step of this place.
    void ChoiceThenStep(int innerStep);
    /// No result follows, but a story of this theme.
    void ChoiceThenStory(ActionReferenceType theme) { ThenStory(AutoActivity::ChoiceKind::Default, theme); }
    void VideoChoiceThenStory(ActionReferenceType theme) { ThenStory(AutoActivity::ChoiceKind::Reward, theme); }

    // ---- the result
    /// "1_2" tells "result_popup1_2" and writes "result_agelog1_2" into the diary.
    MiniEvents::Outcome Outcome(const std::string& name);
    /// Tells this key, and the diary says nothing.
    MiniEvents::Outcome Tell(std::string key);

private:
    friend class MiniEvent;
    friend class MiniEvents::Outcome;

    /// The story that a choice has added to the steps of this instance, if one has.
    static void AddChosenStory(TriggeredInteractivity::Instance& instance, TriggeredInteractivity::Steps& steps);
    void ThenStory(AutoActivity::ChoiceKind kind, ActionReferenceType theme);
    AutoActivity::Choice ChoiceOf(AutoActivity::ChoiceKind kind, Action outcome) const;
    AutoActivity::StatusBar BarOf(const std::string& key) const;

    AutoActivity::Configuration* _step;
    std::shared_ptr<::Dog> _dog;
    AutoActivity::StartPopupModel* _question = nullptr;
    AutoActivity::ResultPopupModel* _result = nullptr;
    std::map<std::string, float> _before; ///< what the bars showed before the answer
};

/// What a choice did, and how that is shown. Bars are read after all changes, wherever they stand in the chain.
class Outcome {
public:
    explicit Outcome(Scene& scene) : _scene(scene), _popup(*scene._result) {}

    Outcome& Me(ParameterType type, float by);
    Outcome& Npc(std::size_t place, ParameterType type, float by);
    Outcome& Dog(ParameterType type, float by);
    Outcome& Money(float gain);
    /// Both do nothing where I have no job, or no education.
    Outcome& Productivity(float by);
    Outcome& Grades(float by);
    Outcome& Status(std::size_t npc, PersonalRelationshipType status);

    Outcome& Face(std::size_t npc, std::optional<Emotion> emotion = {});
    Outcome& MyFace(Emotion emotion);
    Outcome& Picture(ui::Sprite icon);
    /// Each under the title of its key.
    Outcome& Line(std::string key, std::string value, ui::Sprite rightIcon = {});
    Outcome& Price(std::string key, float amount);
    Outcome& Bars(const std::vector<std::string>& keys);
    /// A bar that shows this share, whatever its key would show.
    Outcome& Bar(std::string key, float share);
    /// Titled by `name` with "_title", "_right" and "_left".
    Outcome& TwoSidesBar(const std::string& name, float share, TwoSidesBarType side);

private:
    Outcome& Change(const IParametersOwner& owner, ParameterType type, float by);

    Scene& _scene;
    AutoActivity::ResultPopupModel& _popup;
};

} // namespace MiniEvents
