/*
 * After each press, looks over the rows of a screen that has newly become current and fails for a
 * locked row whose description is empty or is just the row's usual offer.
 */
#include "engine/ui/Stage.h"
#include "game/ui/screens/ListButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "support/bot/Watch.h"

namespace {

/// A locked row says why, in the place of what it would offer.
class LockWatch : public bot::Watch {
    void AfterPress() override {
        auto* screen = ScreenManager::Instance().CurrentScreen();
        // A screen that stays current is checked once, not after each press; it is checked again
        // when another came in between.
        if (!screen || screen == _seen.Get()) return;
        _seen = screen;
        screen->Each<NavigationButton>([this](NavigationButton& row) {
            const auto* lock = row.Find("lock");
            if (!row.Point() || !lock || !lock->Active) return;
            const std::string name = reflect::NameOf(row.Point()->Type),
                              said = row.Find<ui::Text>("description")->Value;
            const std::string offer = "nav_descr_id_" + name;
            // Without a text for the offer there is nothing to confuse the reason with, so
            // anything but an empty description passes.
            if (said.empty() ||
                (LocalizationProvider::Has({}, offer) && LocalizationProvider::GetAll(offer).front() == said))
                Fail("the locked row " + name + " does not say why");
        });
    }

    ui::Ref<ui::Element> _seen;
};
REGISTER_WATCH(LockWatch);

} // namespace
