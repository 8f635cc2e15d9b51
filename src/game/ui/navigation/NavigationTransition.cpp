/*
 * Turns taps, back, home and jump requests into moves through the menu trees, and logs the result.
 * The message handlers move nothing themselves: they post one-frame components, and
 * NavigationTransition::Run picks those up in a fixed order. The open trees form a stack through
 * the Order of their Active component, and clicks, back and jumps act on the one on top. Completed
 * moves go out as NavigationPointChanged and handled taps as NavElementInteraction;
 * NavigationEventHandlerSystem writes both to the log.
 */
#include "engine/Log.h"
#include "engine/ecs/Catalog.h"
#include "game/core/AnalyticsManager.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/navigation/EducationScreen.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/screens/ScreenManager.h"

using namespace Components;

REGISTER_ONE_FRAME_AS(NavigationPointClick, "Components.Events.NavigationPointClick");
REGISTER_ONE_FRAME(NavigationBack);
REGISTER_ONE_FRAME(NavigationHome);
REGISTER_ONE_FRAME(NavigationInstantChangePoint);
REGISTER_ONE_FRAME(NavigationActivateBlock);
REGISTER_ONE_FRAME(NavigationDeactivateAllBlocks);
REGISTER_ONE_FRAME(NavigationPointChanged);
REGISTER_ONE_FRAME(NavElementInteraction);

namespace {

template<class T> using On = ecs::Filter<ecs::Inc<T>>;

/// Types that a jump reaches; all others stay where they are.
constexpr NavigationElementType Jumps[] = {
    NavigationElementType::AssetsScreen,
    NavigationElementType::OccupationScreen,
    NavigationElementType::Shopping,
    NavigationElementType::FullTimeJobs,
    NavigationElementType::FindPartTimeJob,
    NavigationElementType::ContinueEducation,
    NavigationElementType::Travel,
    NavigationElementType::Campfire,
    NavigationElementType::AdventureInventory,
    NavigationElementType::ProfileScreen,
    NavigationElementType::OrdinaryGangs,
    NavigationElementType::VipCelebrity,
    NavigationElementType::StartDynasty,
    NavigationElementType::FindPrisonJob,
};

/// The one system that moves through the menus.
class NavigationTransition : public ecs::System, public EventListener {
    On<CharacterComponent> _characters{this};
    // The open trees as a stack: Order is 0 at the bottom and Count() - 1 on top. There must be no
    // gaps, because GetCurrentBlock looks for exactly Count() - 1.
    ecs::Filter<ecs::Inc<BlockComponent, Active>> _active{this};
    On<BlockComponent> _blocks{this};
    On<NavigationPointClick> _clicks{this};
    On<NavigationBack> _back{this};
    On<NavigationHome> _home{this};
    On<NavigationInstantChangePoint> _jumps{this};
    On<NavigationActivateBlock> _activations{this};
    On<NavigationDeactivateAllBlocks> _deactivations{this};

public:
    void Init() override {
        EventSystem::Subscribe<Messages::NavigationPointClick>(this, &NavigationTransition::OnNavigationPointClick);
        EventSystem::Subscribe<Messages::NavigationBackClick>(this, &NavigationTransition::OnNavigationBackClick);
        EventSystem::Subscribe<Messages::NavigationHomeClick>(this, &NavigationTransition::OnNavigationHomeClick);
    }

    void Run() override {
        // Stands before the blocker check, so trees close even while a screen slides. Only Active
        // is removed: the chains stay as they are and no NavigationPointChanged is posted.
        if (!_deactivations.Empty())
            for (ecs::Entity entity : _active) entity.Remove<Active>();
        // What comes while a screen slides is lost on purpose: it was meant for the old one.
        if (ScreenManager::Instance().IsBlockerActive()) return;
        // Opening comes before the moves, so a tap in the same frame already acts on the new tree.
        // Of several requests only the last one counts.
        if (ecs::Entity request = _activations.Last())
            ActivateNavigationBlock(request.At<NavigationActivateBlock>().BlockType);
        // At most one of the four is carried out: a tap wins over back, back over home, and home
        // over a jump.
        if (ecs::Entity click = _clicks.Last())
            Click(click.At<NavigationPointClick>().NavigationPoint);
        else if (!_back.Empty())
            Back();
        else if (!_home.Empty())
            ToHome();
        else if (ecs::Entity request = _jumps.Last())
            InstantChangePoint(request.At<NavigationInstantChangePoint>().NavigationElementType);
    }

private:
    // Leaves the move to Run, so that it happens in one place and behind the blocker check,
    // whenever the message arrives.
    void OnNavigationPointClick(const std::shared_ptr<Messages::NavigationPointClick>& message) {
        Register(message->Point);
        Home().Post(NavigationPointClick{message->Point});
    }
    void OnNavigationBackClick() { Home().Post(NavigationBack{}); }
    void OnNavigationHomeClick() { Home().Post(NavigationHome{}); }

    // Takes the point on top of the stack as the place the tap came from, so it has to run before
    // the move. With no open tree or a null point nothing is recorded.
    void Register(const std::shared_ptr<NavigationPoint>& point) {
        if (auto current = NavigationUtils::GetCurrentPoint(_active); current && point)
            AnalyticsManager::Instance().RegisterNavigationClick(current->Type, point->Type);
    }
    // Called once the chain has moved, so callers must read the left point beforehand. It is null
    // when the first tree opens, as nothing was shown until then.
    void Raise(std::shared_ptr<NavigationPoint> left, std::shared_ptr<NavigationPoint> reached, TransitionType type) {
        Home().Post(NavigationPointChanged{std::move(left), std::move(reached), type});
    }

    void ActivateNavigationBlock(NavigationBlockType blockType) {
        auto left = NavigationUtils::GetCurrentPoint(_active);
        std::shared_ptr<NavigationPoint> reached;
        for (ecs::Entity entity : _blocks) {
            NavigationBlock& block = *entity.At<BlockComponent>().Block;
            // An open tree keeps its place. Of orders 0 and 1, renumbering the lower to 2 would
            // leave 1 and 2, and the top, sought at 2 - 1 = 1, would be the wrong tree.
            if (block.Type != blockType || entity.Has<Active>()) continue;
            // Checked before anything changes, so a tree without a root to show never covers the
            // menu below it.
            if (block.GetPointsOfType(block.MainElementType).empty()) {
                engine::LogError("Nothing can be shown as " + reflect::NameOf(block.MainElementType));
                continue;
            }
            // Count() is read before this tree joins, which puts it on top: with two trees open it
            // gets 2, and GetCurrentBlock then looks for 3 - 1 = 2.
            entity.Put(Active{static_cast<int>(_active.Count())});
            block.ToRootPoint();
            reached = block.CurrentPoint();
        }
        Raise(left, reached, TransitionType::In);
    }

    void Click(const std::shared_ptr<NavigationPoint>& point) {
        if (!point) return;
        Register(point);
        bool moved = ToNextPoint(point);
        // Posted whether or not the tap led anywhere; the last value tells the two cases apart.
        Home().Post(NavElementInteraction{point->Type, point->Element, moved});
    }

    bool ToNextPoint(const std::shared_ptr<NavigationPoint>& point) {
        auto block = NavigationUtils::GetCurrentBlock(_active);
        if (!block) {
            engine::LogError("A tap on " + reflect::NameOf(point->Type) + " came while no menu was open");
            return false;
        }
        auto left = block->CurrentPoint();
        // On false no change is announced, and Click reports the tap as no transition.
        if (!block->HandlePointClick(point)) return false;
        Raise(left, block->CurrentPoint(), TransitionType::In);
        return true;
    }

    /// At the start of the only open tree there is no way out.
    bool AtLastRoot(const NavigationBlock& block) const {
        // With a second tree on top Count() is 2, so even the root of that tree can be left; it
        // closes and uncovers the one below.
        return _active.Count() == 1 && block.CurrentPoint() && block.CurrentPoint()->Type == block.MainElementType;
    }

    void Back() {
        auto block = NavigationUtils::GetCurrentBlock(_active);
        if (!block || AtLastRoot(*block)) return;
        auto left = block->CurrentPoint();
        block->ToPreviousPoint();
        if (block->IsEmptyChain()) {
            // The block is known but not its entity, hence the search by pointer. Only the top
            // tree goes, which keeps the orders free of gaps: of 0 and 1 the 0 stays, and Count()
            // - 1 is 0 again.
            for (ecs::Entity entity : _active)
                if (entity.At<BlockComponent>().Block == block) entity.Remove<Active>();
            Raise(left, NavigationUtils::GetCurrentPoint(_active), TransitionType::Out);
        } else {
            Raise(left, block->CurrentPoint(), TransitionType::Out);
        }
    }

    void ToHome() {
        auto current = NavigationUtils::GetCurrentBlock(_active);
        if (!current || AtLastRoot(*current)) return;
        auto left = current->CurrentPoint();
        for (ecs::Entity entity : _active) {
            // Unlike the deactivation in Run, going home also empties the chains of the trees it
            // closes.
            entity.At<BlockComponent>().Block->ClearNavigationChain();
            entity.Remove<Active>();
        }
        for (ecs::Entity entity : _blocks) {
            NavigationBlock& block = *entity.At<BlockComponent>().Block;
            if (block.Type != NavigationBlockType::Main && block.Type != NavigationBlockType::AdventureMain &&
                block.Type != NavigationBlockType::Block1)
                continue;
            if (block.GetPointsOfType(block.MainElementType).empty()) continue; // the home of another world
            block.ToRootPoint();
            // Order 0 fits because the loop above has closed all trees: the home is the bottom and
            // the top of the stack at once.
            entity.Put(Active{0});
            Raise(left, block.CurrentPoint(), TransitionType::Custom);
        }
    }

    void InstantChangePoint(NavigationElementType type) {
        auto block = NavigationUtils::GetCurrentBlock(_active);
        if (!block) return;
        // A popup may have come up over the game's menu, and leads to a place that is not in it.
        if (_active.Count() > 1 &&
            !SettingsProvider::Get<NavigationSettings>().TryGetElementTypeConfiguration(block->Type, type)) {
            // AtLastRoot cannot stop this call, as it needs a count of 1. The stack is different
            // afterwards, so the block is looked up again, and the jump starts from the home's
            // point with a change of its own after the one from ToHome.
            ToHome();
            block = NavigationUtils::GetCurrentBlock(_active);
        }
        auto left = block->CurrentPoint();
        if (type == NavigationElementType::CurrentOccupationScreen) {
            if (!ToCurrentOccupation(*block)) return;
        } else if (std::find(std::begin(Jumps), std::end(Jumps), type) != std::end(Jumps)) {
            block->ToFirstPointOfType(type);
        }
        // A type outside Jumps moves nothing but still posts a change, with the same place on both
        // sides. Only when both sides are empty is nothing posted.
        if (left || block->CurrentPoint()) Raise(left, block->CurrentPoint(), TransitionType::Custom);
    }

    /// False when the jump ends without a move: at school there is no such screen.
    bool ToCurrentOccupation(NavigationBlock& block) {
        constexpr auto Type = NavigationElementType::CurrentOccupationScreen;
        ecs::Entity character = _characters.First();
        auto occupation = character ? character.At<CharacterComponent>().Character->CurrentOccupation : nullptr;
        if (!occupation) return true;
        auto* education = dynamic_cast<EducationService*>(occupation.get());
        if (!education) {
            block.ToFirstPointOfType(Type);
            return true;
        }
        // Compares by the order of the enumerators, so a new type placed before HighSchool counts
        // as school too.
        if (education->Type <= EducationType::HighSchool) return false;
        // Several screens can share this element type, so the one for the current education is
        // picked by its EducationType(); ToFirstPointOfType is not told which education is meant.
        for (const auto& element : block.GetElements(Type))
            if (auto* screen = dynamic_cast<IEducationScreen*>(element.get());
                screen && screen->EducationType() == education->Type) {
                block.ToPointInstant(std::make_shared<NavigationPoint>(NavigationPoint{Type, element}));
                return true;
            }
        engine::LogError("No screen belongs to " + reflect::NameOf(education->Type));
        return false;
    }
};
REGISTER_SYSTEM(NavigationTransition);

/// Writes every step through the menus down.
class NavigationEventHandlerSystem : public ecs::System {
    On<NavElementInteraction> _interactions{this};
    On<NavigationPointChanged> _changes{this};

    // Either end of a change can be missing, as when the first menu opens; it is logged as an
    // empty name.
    static std::string NameOf(const std::shared_ptr<NavigationPoint>& point) {
        return point ? reflect::NameOf(point->Type) : "";
    }

public:
    void Run() override {
        for (ecs::Entity entity : _interactions) {
            const auto& interaction = entity.At<NavElementInteraction>();
            engine::LogInfo("NavElementInteraction\nType: " + reflect::NameOf(interaction.Type) +
                            "\nIsTransition: " + (interaction.IsTransition ? "True" : "False"));
        }
        for (ecs::Entity entity : _changes) {
            const auto& change = entity.At<NavigationPointChanged>();
            engine::LogInfo("NavigationPointChanged\nCurrentPoint: " + NameOf(change.CurrentPoint) +
                            "\nPreviousPoint: " + NameOf(change.PreviousPoint) +
                            "\nTransitionType: " + reflect::NameOf(change.TransitionType));
        }
    }
};
REGISTER_SYSTEM(NavigationEventHandlerSystem);

} // namespace
