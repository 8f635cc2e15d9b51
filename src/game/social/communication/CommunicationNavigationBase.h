#pragma once

#include "game/social/communication/CommunicationUtils.h"
#include "game/ui/navigation/NavigationUtils.h"

/// A button of the NPC's screen. It is listed when what the NPC is to the character allows it; a subclass says what
/// else it takes, and what a tap does:
///
///     struct Hug : CommunicationNavigationBase {
///         Hug() : CommunicationNavigationBase(NavigationElementType::HugInteraction) {}
///         bool CommunicationIsEnable() override { return AgesAtLeast(3, 3); }
///         bool CommunicationOnClick() override { return Start(); }
///     };
///     REGISTER_SYSTEM(Hug);
class CommunicationNavigationBase : public ecs::System, public INavigationElement {
public:
    explicit CommunicationNavigationBase(NavigationElementType type)
        : ElementType(type), Type(CommunicationUtils::ConvertNavigationTypeToCommunication(type)) {}

    void Init() override;
    void Destroy() override;
    std::set<NavigationElementType> Types() override { return {ElementType}; }
    bool IsEnable(NavigationElementType type) override { return type == ElementType && CommunicationIsEnable(); }
    bool IgnoreChildrenDisplayCheck(NavigationElementType) override { return true; }
    bool CanDisplay(NavigationElementType type) override;
    bool OnClick(NavigationElementType type) override { return type == ElementType && CommunicationOnClick(); }
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override;
    std::optional<NavigationScreenData> GetScreenData(NavigationElementType type) override;

protected:
    virtual bool CommunicationIsEnable() { return true; }
    virtual bool CommunicationCanDisplay() { return true; }
    /// True moves the player into the communication, where it asks and answers.
    virtual bool CommunicationOnClick() { return true; }
    virtual void ChangeButtonData(NavigationButtonData&) {}
    virtual void ChangeScreenData(NavigationScreenData&) {}

    const NavigationElementType ElementType;
    const CommunicationType Type;
    ecs::Filter<ecs::Inc<Components::CharacterComponent>> CharacterFilter{this};
    ecs::Filter<ecs::Inc<Components::BlockComponent>> NavigationFilter{this};
    ecs::Filter<ecs::Inc<Components::BlockComponent, Components::Active>> NavigationActiveFilter{this};
    ecs::Service<ITracker> Tracker{this};

    // ---- the NPC whose screen is open
    ecs::Entity NpcEntity() const;
    std::shared_ptr<Npc> CurrentNpc() const;
    std::shared_ptr<Character> CurrentCharacter() const;
    /// In whole years; false without a character. A button that is locked by it says who is too young.
    bool AgesAtLeast(int character, int npc) const;
    bool IsOverdosed() const { return CommunicationUtils::IsOverdosed(NpcEntity(), Type); }
    int CountThisYear() const;

    /// Begins the communication.
    bool Start();
    /// The same, but the player stays where they are when the NPC has had enough of it.
    bool StartUnlessOverdose();

private:
    /// Why the button is locked and what would help; empty while it is not.
    std::string LockedReason();

    mutable const char* _tooYoung = nullptr; ///< the key of the words, while `LockedReason` asks
};
