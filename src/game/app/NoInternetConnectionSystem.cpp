/*
 * Answers requests for the no-connection notice with a popup whose single button hides it again.
 */
#include "game/services/NoInternetConnection.h"

#include "engine/ecs/Catalog.h"
#include "game/core/LocalizationProvider.h"
#include "game/ui/popups/ShowPopup.h"
#include "game/ui/popups/notices/ErrorPopup.h"

using namespace Components::Events;

namespace {

class NoInternetConnectionSystem : public ecs::System {
    ecs::Filter<ecs::Inc<OpenNoInternetConnectionPopupRequest>> _requests{this};

public:
    void Run() override {
        // Several requests in one pass still lead to one popup.
        if (_requests.Empty()) return;
        ErrorPopup popup;
        popup.HeaderText = LocalizationProvider::GetRandom("no_internet_connection");
        popup.ContentText = LocalizationProvider::GetRandom("check_internet_connection");
        popup.CloseButtonActive = false;
        popup.ActionsSettings = {{.Title = LocalizationProvider::GetRandom("ok"),
                                  .Action = [world = &Home()] { world->Post(HideCurrentPopup{}); }}};
        Home().Post(ShowPopup(std::move(popup)));
    }
};
REGISTER_SYSTEM(NoInternetConnectionSystem);
// The Root row lists the removal of this request after the system, which has therefore seen it by
// then.
REGISTER_ONE_FRAME(OpenNoInternetConnectionPopupRequest);

} // namespace
