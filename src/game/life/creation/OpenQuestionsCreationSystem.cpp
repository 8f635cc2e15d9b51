/*
 * Questions still open survive a save and a load: the setter copies each OpenQuestion component
 * into the record, and the system posts a stored one again as an entity. A death or a started
 * dynasty removes them.
 */
#include "game/health/DeathSystem.h"
#include "game/life/creation/CreationSystem.h"
#include "game/save/OpenQuestion.h"
#include "game/save/SaveCatalog.h"

using namespace Components;

namespace {

/// Brings the questions of a stored life back. They end with the life that was to answer them.
class OpenQuestionsCreationSystem : public CreationSystem {
    ecs::Filter<ecs::Inc<OpenQuestion>> _questions{this};
    ecs::Filter<ecs::Inc<DeathProcess>> _deaths{this};
    ecs::Filter<ecs::Inc<DynastyStarted>> _heirs{this};

public:
    void Run() override {
        // Clear ignores its argument, so the empty id here removes all open questions at once. It
        // runs ahead of CreateWorlds, so that questions restored later in the pass aren't wiped
        // with the old ones.
        if (!_deaths.Empty() || !_heirs.Empty()) Clear({});
        DestroyWorlds(); // they don't name theirs
        CreateWorlds();
    }

private:
    void Restore(const std::string&, const SaveDataLoaded& saved) override {
        for (const OpenQuestion& question : saved.Get<Save::OpenQuestionsSaveData>()->Questions) Home().Post(question);
    }
    void Clear(const std::string&) override {
        for (ecs::Entity question : _questions) question.Destroy();
    }
};
REGISTER_SYSTEM(OpenQuestionsCreationSystem);

class SetSaveDataOpenQuestions : public SaveSetter<Save::OpenQuestionsSaveData> {
    ecs::Filter<ecs::Inc<OpenQuestion>> _questions{this};

    void Fill(Save::OpenQuestionsSaveData& record) override {
        for (ecs::Entity question : _questions) record.Questions.push_back(question.At<OpenQuestion>());
    }
};
REGISTER_SAVE_SETTER(SetSaveDataOpenQuestions);

} // namespace
