/*
 * Copies chosen components from the world to the event bus, so that listeners such as the main
 * screen can subscribe without holding filters of their own. Each filter gathers the entities that
 * carry one kind of event, and Run sends them on, kind by kind, in a fixed order. An event has to
 * be on its entity when this system runs, or it is not passed on.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/EventSystem.h"
#include "game/model/WorldDateModule.h"
#include "game/model/WorldEvents.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/PersonEvents.h"
#include "game/social/CommunicationComponents.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/navigation/NavigationEvents.h"

using namespace Components;

namespace {

/// Screens never read the world. This carries what they need to hear onto the bus, once a frame.
class GlobalEventSender : public ecs::System {
    template<class... T> using Filter = ecs::Filter<ecs::Inc<T...>>;

    Filter<UpdateCurrentScreen> _updateCurrentScreen{this};
    Filter<NextWorldDateIteration> _nextIteration{this};
    Filter<OccupationChanged> _occupationChanged{this};
    Filter<UpdateParameterAnimation> _updateParameterAnimation{this};
    Filter<NewWorldCreated> _newWorldCreated{this};
    Filter<WorldLoaded> _worldLoaded{this};
    Filter<RefreshActionScreenButtons> _refreshActionScreenButtons{this};
    Filter<NavigationPointChanged> _navigationPointChanged{this};
    // The second component narrows the choice: emotions are passed on for NPCs, not for the
    // character.
    Filter<NpcComponent, PersonEmotionEventComponent> _npcEmotion{this};
    Filter<NpcCommunication, UIViewActivities> _communicationChanged{this};
    Filter<DogCommunication, UIViewActivities> _dogCommunicationChanged{this};

    // The event type is named by the caller because a filter may hold several components, of which
    // just one is to be sent.
    template<class T, class Events> static void Send(const Events& events) {
        for (ecs::Entity entity : events)
            if (const T* event = entity.TryGet<T>()) EventSystem::Send(T(*event));
    }

public:
    void Run() override {
        // The order matters to listeners of several kinds: a request to update the screen arrives
        // before the new year does.
        Send<UpdateCurrentScreen>(_updateCurrentScreen);
        Send<NextWorldDateIteration>(_nextIteration);
        Send<OccupationChanged>(_occupationChanged);
        Send<UpdateParameterAnimation>(_updateParameterAnimation);
        Send<NewWorldCreated>(_newWorldCreated);
        Send<WorldLoaded>(_worldLoaded);
        Send<RefreshActionScreenButtons>(_refreshActionScreenButtons);
        Send<NavigationPointChanged>(_navigationPointChanged);
        Send<PersonEmotionEventComponent>(_npcEmotion);
        Send<UIViewActivities>(_communicationChanged);
        Send<UIViewActivities>(_dogCommunicationChanged);
    }
};
REGISTER_SYSTEM(GlobalEventSender);

} // namespace
