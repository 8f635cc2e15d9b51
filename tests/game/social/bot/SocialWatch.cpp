/*
 * Tells the bot's notes which child entries of the person screen exist, then marks one as reached
 * when a click lands on an enabled point of that type.
 */
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "support/bot/Watch.h"

namespace {

/// What is done with people.
class CommunicationWatch : public bot::Watch, public EventListener {
    void OnStart() override {
        const auto* person = SettingsProvider::Get<NavigationSettings>().TryGetElementTypeConfiguration(
            NavigationBlockType::Main, bot::Entry::NpcScreen);
        for (bot::Entry entry : person->_possibleChilds) Notes().Know("communication", reflect::NameOf(entry));
        // The handler keeps the raw settings pointer, so that configuration must live as long as
        // the subscription.
        EventSystem::Subscribe<Messages::NavigationPointClick>(this, [this, person](const auto& click) {
            const NavigationPoint& point = *click->Point;
            if (std::ranges::count(person->_possibleChilds, point.Type) && point.Element->IsEnable(point.Type))
                Notes().Reach("communication", reflect::NameOf(point.Type));
        });
    }
};
REGISTER_WATCH(CommunicationWatch);

} // namespace
