#pragma once
#include "game/core/EventSystem.h"
#include "game/core/NavigationElementType.h"
#include "game/core/text/StringUtils.h"
#include "game/dating/model/Libraries.h"
#include "game/dating/shell/DatingSimModel.h"
#include "game/dating/views/kit/ValueViews.h"
#include "game/ui/screens/ScreenManager.h"

namespace DatingSim {

struct DatingSim_ShowSearchOptionsEvent {
    std::function<void()> OnDone;
};

inline ecs::Entity PlayerEntity() { return DatingSimModel::Instance().GetPlayerEntity(); }
inline Profile PlayerProfile() { return DatingSimModel::Instance().GetPlayerProfile(); }

/// One of the app's texts with its arguments. They are filled in as they are, so names go into a `PlainText`.
inline std::string Localize(std::string_view key, const std::vector<StringUtils::Argument>& arguments) {
    return StringUtils::Format(Localize(key), arguments);
}

/// None before the app has its first screen.
std::optional<NavigationElementType> CurrentScreenType();
/// As if its button was tapped; nothing happens when it is the current one.
void GoTo(NavigationElementType screen);

/// Base of the app's screens. Those of the bar leave room for header and bar; all others cover them.
class DatingScreen : public ScreenController, public EventListener {
protected:
    DatingScreen();
    void Bind(engine::Subscription subscription) { _bindings.push_back(std::move(subscription)); }
    void Unbind() { _bindings.clear(); }

    /// What the sheets of a screen cover are parts of this.
    ui::Element Page{this, "page"};
    LocalizedButton Back{&Page, "back", "back"};

private:
    std::vector<engine::Subscription> _bindings;
};

} // namespace DatingSim
