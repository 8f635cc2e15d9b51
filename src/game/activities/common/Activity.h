#pragma once

#include "game/activities/common/ActivitiesSettings.h"
#include "game/activities/common/ActivityEvents.h"
#include "game/activities/common/VisitSteps.h"
#include "game/activities/common/Visits.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"

/// Entries of the menus that are visited. An activity says who may come and which steps a visit takes; a tap, an
/// invitation from somebody's screen or one that was accepted starts it. sport/Gym.cpp shows how, docs/activities.md
/// tells the rest.
class Activity : public ecs::System, public INavigationElement, public VisitSteps {
public:
    using Type = NavigationElementType;

    explicit Activity(std::set<Type> types, NavigationBlockType block = NavigationBlockType::Main);
    explicit Activity(Type type, NavigationBlockType block = NavigationBlockType::Main);
    ~Activity() override;

    /// Who overrides one of these three calls it too.
    void Init() override;
    void Run() override;
    void Destroy() override;

    std::set<Type> Types() override;
    bool IsEnable(Type type) override { return WhyLocked(type).empty(); }
    bool OnClick(Type type) override { return !StartsVisit(type); }
    std::optional<NavigationButtonData> GetButtonData(Type type) override;
    /// The age that the entry waits for; 0 once it is reached.
    int AwaitedAge(Type type) const;

protected:
    /// Asked whenever it is needed, so it may follow the settings and the life.
    virtual ActivityAbout About(Type type) const = 0;
    /// Asked at the start of each visit.
    virtual Steps Flow(Visit& visit) = 0;
    /// What a locked button says; empty for an open one.
    virtual std::string WhyLocked(Type type) const;
    /// False for a tap that opens a list or a screen instead.
    virtual bool StartsVisit(Type) const { return true; }

    /// For a visit that something else than a tap asks for. Without steps it takes those of `Flow`.
    struct Occasion {
        ecs::Entity Companion;
        bool Invited = false;
        /// One that is open already; the visit completes it.
        std::string Queue;
        std::optional<VisitFlow> Steps;
    };
    void Start(Type kind, Occasion occasion);

    /// None before a life begins.
    std::shared_ptr<Character> CurrentCharacter() const;
    /// The person whose screen the way leads through.
    ecs::Entity NpcInChain() const;

    ecs::Filter<ecs::Inc<Components::BlockComponent>> Blocks{this};
    ecs::Filter<ecs::Inc<Components::BlockComponent, Components::Active>> ActiveBlocks{this};

private:
    void OnTap(Type kind);
    void OnInvitation(ecs::Entity invitation);

    ecs::Filter<ecs::Inc<Components::CharacterComponent>> _activityCharacters{this};
    ecs::Filter<ecs::Inc<Components::NavElementInteraction>> _activityTaps{this};
    ecs::Filter<ecs::Inc<Components::StartCommunicationEvent>> _activityStarts{this};
    ecs::Filter<ecs::Inc<Components::CooperativeFromNpcEvent>> _activityInvitations{this};
    std::set<Type> _types;
    NavigationBlockType _block;
    std::vector<std::shared_ptr<Visit>> _visits;
};

/// "From 12", for a locked button.
std::string LockedUntil(int age);

/// A dropdown of these values, each under the name that `nameOf` gives it.
template<class T, class NameOf>
std::shared_ptr<DropdownSettings<>> DropdownOf(std::string title, const std::vector<T>& values, NameOf nameOf) {
    auto dropdown = engine::MakeShared<DropdownSettings<T>>();
    dropdown->Title = std::move(title);
    for (const T& value : values) dropdown->Add(std::invoke(nameOf, value), value);
    return dropdown;
}
