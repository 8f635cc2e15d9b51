#pragma once

#include "game/save/StateHolder.h"

#include <utility>

ENUM(QuestionKind, WhomILove, BillForAChild, NameOfADog, Hearing)

namespace Components {

/// What only the player can say, on an entity of its own until it is said. It is saved: who quits before its popup has
/// had its turn is asked by the next start.
///
///     Home().Post(OpenQuestion{QuestionKind::NameOfADog, dog.Id});
///     for (ecs::Entity entity : _questions)
///         if (entity.At<OpenQuestion>().BeginAsking(QuestionKind::NameOfADog)) Ask(entity); // the answer destroys it
struct OpenQuestion {
    FIELDS(OpenQuestion, Kind, About, Details)
    QuestionKind Kind{};
    std::string About;   ///< the id of a person or an animal
    std::string Details; ///< what else the asking needs
    bool IsAsked = false;

    /// True once in a run of the program, for whoever asks questions of this kind.
    bool BeginAsking(QuestionKind kind) { return Kind == kind && !std::exchange(IsAsked, true); }
};

} // namespace Components

namespace Save {

struct OpenQuestionsSaveData : SaveRecord<OpenQuestionsSaveData> {
    FIELDS(OpenQuestionsSaveData, Questions)
    std::vector<Components::OpenQuestion> Questions;
};

} // namespace Save
