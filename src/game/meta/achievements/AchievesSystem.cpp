/*
 * Keeps the medals of the running game, tests them against tracked life events and offers them in
 * the menu. AchievesSystem builds one IAchieve for each medal setting, registers them in the
 * Achieves block and passes them the events that the tracker reports. AchievesScreenNavElements is
 * the menu entry that opens this block and shows how many medals are gained. Both take their
 * medals from MedalsOfThisGame, so the list and the total in the count agree.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/AnalyticsManager.h"
#include "game/meta/achievements/Achieve.h"
#include "game/ui/facade/Application.h"
#include "game/ui/navigation/NavigationEntry.h"

using namespace Components;

namespace {

/// The second game has no dogs, and no medals for them.
std::vector<std::shared_ptr<AchieveSettings>> MedalsOfThisGame() {
    using enum AchieveType;
    // This is a copy of the list, so erasing from it leaves the shared settings whole; the medals
    // themselves are still shared through their pointers.
    auto medals = SettingsProvider::Get<AchievesSettings>()._settingsList;
    if (!Vitora::Application::IsDogsEnabled())
        std::erase_if(medals, [](const auto& medal) {
            const AchieveType type = medal->_achieveType;
            return type == AnimalsCount || type == FirstPuppy || type == AbsoluteChampion;
        });
    return medals;
}

/// Tests the medals whenever the life remembers an event. It runs on the island too.
class AchievesSystem : public ecs::System {
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};
    ecs::Service<ITracker> _tracker{this};
    ecs::Service<IPermanentTracker> _permanentTracker{this};
    std::vector<std::shared_ptr<IAchieve>> _achieves;
    engine::Subscription _tracked;

public:
    void Init() override {
        CreateAchieves();
        _tracked =
            _tracker->OnDataTracked.Subscribe([this](const TrackedData& data) { CheckAchievesByTrackedData(data); });
    }

private:
    // Builds the whole list first and registers it afterwards. Navigation gets plain pointers, so
    // _achieves has to keep the medals alive for as long as they are registered.
    void CreateAchieves() {
        _achieves.clear();
        for (const auto& settings : MedalsOfThisGame())
            _achieves.push_back(IAchieve::Create(settings, {Home(), *_tracker, *_permanentTracker}));
        for (const auto& achieve : _achieves)
            NavigationUtils::RegisterElement(_blocks, NavigationBlockType::Achieves, achieve.get());
    }

    void CheckAchievesByTrackedData(const TrackedData& data) {
        const auto* pairs = data.As<std::vector<TrackPair>>();
        // Tracked data of another shape is no list of pairs and is passed over.
        if (!pairs) return;
        for (const TrackPair& pair : *pairs) {
            if (pair.Key != TrackPairKey::LifeEventType) continue;
            // A value that names no LifeEventType is skipped. One record may hold several events,
            // and each is offered to every medal; the medal decides whether it matters.
            if (const auto event = reflect::ValueOf<LifeEventType>(pair.Value))
                for (const auto& achieve : _achieves) achieve->CheckStatusByLifeEvent(*event);
        }
    }
};
REGISTER_SYSTEM(AchievesSystem);

/// The entry of the menu, and the root of the list that it opens.
class AchievesScreenNavElements : public NavigationEntry {
    ecs::Filter<ecs::Inc<BlockComponent, Active>> _active{this};
    ecs::Service<IPermanentTracker> _permanentTracker{this};

public:
    AchievesScreenNavElements() : NavigationEntry(NavigationBlockType::Menu, NavigationElementType::AchievesScreen) {}

    void Init() override {
        NavigationEntry::Init();
        // The same element also goes into the Achieves block. That is why the button data is read
        // from Menu and the screen data from Achieves.
        NavigationUtils::RegisterElement(_blocks, NavigationBlockType::Achieves, this);
    }

    bool IgnoreChildrenDisplayCheck(NavigationElementType) override { return true; }

    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override {
        auto data = NavigationUtils::GetElementButtonData(_blocks, NavigationBlockType::Menu, type, this);
        data.Title = CommonText("nav_title_id_AchievesScreen");
        data.Description = GetAchievesCount();
        data.CanTransition = true;
        return data;
    }

    std::optional<NavigationScreenData> GetScreenData(NavigationElementType type) override {
        auto data = NavigationUtils::GetElementScreenData(_blocks, NavigationBlockType::Achieves, type);
        data.Description = GetAchievesCount();
        return data;
    }

private:
    void OnTap() override {
        const auto block = NavigationUtils::GetCurrentBlock(_active);
        // The element stands in two blocks, and a tap counts only while Menu is the active one; as
        // the root of its own list it must not open that list again.
        if (!block || block->Type != NavigationBlockType::Menu) return;
        AnalyticsManager::Instance().RegisterNavigationClick(block->CurrentPoint()->Type,
                                                             NavigationElementType::AchievesScreen);
        Home().Post(NavigationActivateBlock{NavigationBlockType::Achieves});
    }

    /// "12/48"
    std::string GetAchievesCount() const {
        const auto all = MedalsOfThisGame();
        // A set of names, so a name is counted once among the gained. With 48 medals of which 12
        // are gained the text is "12/48", and without medals it is empty rather than "0/0".
        std::set<std::string> gained;
        for (const auto& medal : all)
            if (WasAchieved(*_permanentTracker, medal->_achieveName)) gained.insert(medal->_achieveName);
        return all.empty() ? "" : std::to_string(gained.size()) + "/" + std::to_string(all.size());
    }
};
REGISTER_SYSTEM(AchievesScreenNavElements);

} // namespace
