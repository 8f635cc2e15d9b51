#pragma once

#include "game/meta/achievements/AchieveSettings.h"
#include "game/model/tracker/Tracker.h"
#include "game/ui/navigation/NavigationElement.h"

/// What the tests of medals look at: the world they run in, and the memory of its life.
struct AchieveFacts {
    ecs::World& World;
    const ::Tracker& Tracker;
    ::PermanentTracker& PermanentTracker;
};

/// A medal of the running world, and its entry in the list.
class IAchieve : public INavigationElement {
public:
    /// The medal of this entry's kind. Throws when the entry is not of the class that its kind reads.
    static std::shared_ptr<IAchieve> Create(std::shared_ptr<const AchieveSettings> settings, const AchieveFacts& facts);
    static bool Fits(const AchieveSettings& settings);

    const std::string& AchieveName() const { return _settings->_achieveName; }
    const AchieveSettings& Settings() const { return *_settings; }
    void CheckStatusByLifeEvent(LifeEventType lifeEventType);

    std::set<NavigationElementType> Types() override { return {NavigationElementType::Achieve}; }
    bool IsEnable(NavigationElementType) override { return _achieved; }
    bool IgnoreChildrenDisplayCheck(NavigationElementType) override { return true; }
    bool OnClick(NavigationElementType) override { return false; }
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType) override;
    std::optional<NavigationScreenData> GetScreenData(NavigationElementType) override { return NavigationScreenData{}; }

protected:
    IAchieve(std::shared_ptr<const AchieveSettings> settings, const AchieveFacts& facts);
    /// Runs inside the tracker's call: it changes nothing and never throws.
    virtual bool CheckConditions() const = 0;

    const AchieveFacts _facts;

private:
    void OnAchieved();

    std::shared_ptr<const AchieveSettings> _settings;
    bool _achieved;
};

template<class T> class Achieve final : public IAchieve {
public:
    using Test = bool (*)(const T& settings, const AchieveFacts& facts);
    Achieve(std::shared_ptr<const AchieveSettings> settings, const AchieveFacts& facts, Test test)
        : IAchieve(std::move(settings), facts), _test(test) {}

private:
    bool CheckConditions() const override { return _test(static_cast<const T&>(Settings()), _facts); }

    Test _test;
};

bool WasAchieved(const PermanentTracker& permanentTracker, const std::string& achieveName);
