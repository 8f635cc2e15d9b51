/*
 * Runs the loading steps of the dating scene and shows their progress on its screen. Two steps
 * wait for messages and one counts the visit, all in a parallel pack that `LoadingSystem` owns.
 * The system begins the pack in `Init`, passes its progress to the screen each frame, and posts
 * `DatingSimLoadingComplete` once when the pack is done.
 */
#include "game/app/dating/DatingLoading.h"

#include "engine/ecs/Catalog.h"
#include "engine/platform/Preferences.h"
#include "game/app/loading/LoadingOperation.h"
#include "game/dating/model/Events.h"
#include "game/dating/shell/VisitKeys.h"
#include "game/dating/shell/profile/DatingSimLocalStorage.h"

namespace DatingSim {
namespace {

/// Done at the first of these messages, also when that came before its turn.
template<class... Event> class UntilHeard : public LoadingOperation, public EventListener {
public:
    // Subscribes at construction, so a message that comes before `Begin` still counts. The fold
    // makes one subscription per event type, and any of them finishes the step.
    UntilHeard() {
        (EventSystem::Subscribe<Event>(this, [this](auto) { Finish(); }), ...);
    }
    // Nothing to start, as the waiting began in the constructor.
    void Begin() override {}
};
using PlayerInitOperation = UntilHeard<DatingSim_UserInitializedEvent>;
using LoadingFirstCandidateOperation = UntilHeard<DatingSim_CandidateShowEvent, DatingSim_NoCandidatesLeftEvent>;

class DatingSimFirstLaunchVerification : public LoadingOperation {
public:
    void Begin() override {
        auto& kept = engine::Single<engine::Preferences>();
        // Must come before the count is stored, because storing creates the key whose absence
        // marks the first session.
        if (!kept.Has(VisitsKey)) engine::Single<SharedData>().IsDatingSimFirstSession = true;
        kept.Set(VisitsKey, kept.GetInt(VisitsKey) + 1);
        Finish();
    }
};

/// Moves the bar. The scene takes the screen away, when it has something to show instead.
class LoadingSystem : public ecs::System {
    ecs::Service<SceneLoadingScreen> _loadingScreen{this};
    LoadingOperationsPack _loadingPack{LoadingOperationsPack::ExecutionMethod::Parallel};
    bool _complete = false;

public:
    void Init() override {
        _loadingPack.Add<DatingSimFirstLaunchVerification>();
        _loadingPack.Add<PlayerInitOperation>();
        _loadingPack.Add<LoadingFirstCandidateOperation>();
        _loadingPack.Begin();
    }
    void Run() override {
        if (_complete) return;
        // Shown before the check for the end, so the last progress still reaches the screen in the
        // frame that completes the loading.
        _loadingScreen->Screen->Init(_loadingPack.Progress());
        _complete = _loadingPack.IsDone();
        // `_complete` is set by now, so later runs return early and the event is posted only once.
        if (_complete) Home().Post(DatingSimLoadingComplete{});
    }
};
REGISTER_SYSTEM(LoadingSystem);

} // namespace
} // namespace DatingSim
