#pragma once

#include "game/model/animals/DogComponents.h"
#include "game/model/person/PersonComponents.h"
#include "game/stories/interactivity/InteractivityComponents.h"
#include "support/HeadlessGame.h"

/// A real life, arranged so that one scene is due. For tests and pictures.
class SceneStage {
public:
    /// Only this scene is in the set, and it needs no luck.
    explicit SceneStage(std::string id);

    /// Gives everybody the values from which the scene is tried, and forgets that it has run.
    void Reset();
    /// Lets happen what sets the scene off.
    void SetOff();
    /// The same, and whatever it would wait for is over.
    void Open();
    /// Presses the choice of this place, and waits for its video.
    void Choose(int place);
    /// Answers with the first button until nothing is asked.
    void AnswerAll();
    /// Quits, and starts the program again up to its first question.
    void Restart();
    /// From that question to the main screen.
    void Continue();

    /// The set holds these scenes and no others, also after a restart.
    void Allow(std::vector<std::string> ids);
    /// What the open popup is: "question", "result", the name of another view, or nothing.
    static std::string Showing();
    static std::vector<ecs::Entity> Instances();
    static void SetAge(Person& person, int years);
    static void Set(const IParametersOwner& owner, ParameterType type, float value);
    static void SetMoney(float money);
    static float Money();
    static ecs::Entity MyEntity();
    static Character& Me();
    /// Those of the scene, by their place.
    Npc& NpcAt(std::size_t place) const;
    ecs::Entity NpcEntity(std::size_t place) const;
    std::size_t NpcCount() const { return _npcIds.size(); }
    /// None in a scene without one.
    ecs::Entity DogEntity() const;
    static ecs::Entity AddDog(Breed breed, int age);

    const std::string Id;
    std::unique_ptr<HeadlessGame> Game;

private:
    bool Is(std::string_view theme) const { return Id.find(theme) != std::string::npos; }
    void Start(std::shared_ptr<engine::MemoryDisk> disk);
    void Cast();
    void TakeAJob();
    void GoToSchool();
    std::string AddAdult();
    void ResetRoles();

    std::vector<std::string> _allowed, _npcIds;
    std::string _dogId;
};
