/*
 * Leads a new player through the introduction, one step at a time. `Run` waits for the player's
 * profile, shows the first stage and then rests until the view calls back. After that it waits for
 * the tags, and a player who has none gets the tags popup, the description popup and the second
 * stage, each opened by the callback of the one before. The kept key goes to 1 at the end.
 */
#include "engine/ecs/Catalog.h"
#include "engine/platform/Preferences.h"
#include "game/dating/model/Events.h"
#include "game/dating/shell/DatingSimModel.h"
#include "game/dating/shell/VisitKeys.h"

namespace DatingSim {
namespace {

/// The first visit: what the app is, the player's tags, a word on descriptions, how to swipe.
class DatingSimTutorialSupervisor : public ecs::System, public EventListener {
    enum class Waits { ForProfile, ForTags, ForNothing } _waits = Waits::ForProfile;
    bool _isTagsLoaded = false;

public:
    void Init() override {
        EventSystem::Subscribe<DatingSim_TagsLoadedEvent>(this, [this](auto) {
            // Written only when missing, so a 1 from an earlier visit survives.
            if (!Kept().Has(TutorialKey)) Kept().Set(TutorialKey, 0);
            _isTagsLoaded = true;
        });
    }

    void Run() override {
        if (_waits == Waits::ForNothing) return;
        const Profile profile = DatingSimModel::Instance().GetPlayerProfile();
        if (_waits == Waits::ForProfile && !profile.IsNull()) {
            // Set before the event is sent: a view that calls back at once moves on to `ForTags`,
            // and a later assignment would undo that.
            _waits = Waits::ForNothing;
            if (Kept().GetInt(TutorialKey) < 1)
                EventSystem::Send(DatingSim_ShowTutorialEvent{0, WaitForTagsLoading()});
            else if (!profile.Tags.Empty())
                _waits = Waits::ForTags;
        } else if (_waits == Waits::ForTags && _isTagsLoaded) {
            _waits = Waits::ForNothing;
            // Who has tags already needs no popups, and the tutorial counts as seen.
            if (profile.Tags.Empty())
                SetTags(profile);
            else
                Kept().Set(TutorialKey, 1);
        }
    }

private:
    static engine::Preferences& Kept() { return engine::Single<engine::Preferences>(); }

    /// Views keep these, and may outlive the world.
    std::function<void()> WhileAlive(std::function<void()> step) const {
        return [world = engine::Owner(Home()), step = std::move(step)] {
            if (world.Alive()) step();
        };
    }
    std::function<void()> WaitForTagsLoading() {
        return WhileAlive([this] { _waits = Waits::ForTags; });
    }

    void SetTags(const Profile& profile) {
        // The key becomes 1 only here on this path, so leaving the app during the popups brings
        // the first stage again next time.
        auto showSecondStage = WhileAlive([this] {
            EventSystem::Send(DatingSim_ShowTutorialEvent{1, WaitForTagsLoading()});
            Kept().Set(TutorialKey, 1);
        });
        EventSystem::Send(DatingSim_ShowSetTagsPopup{
            profile, [showSecondStage] { EventSystem::Send(DatingSim_ShowDescriptionPopup{showSecondStage}); }});
    }
};
REGISTER_SYSTEM(DatingSimTutorialSupervisor);

} // namespace
} // namespace DatingSim
