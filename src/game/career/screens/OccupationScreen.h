#pragma once

#include "game/career/screens/OccupationPopup.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/tracker/Tracker.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"

/// The screen of what the character mainly does: a school, a job. There is one class for each kind of occupation; each
/// says which entries it has, and shows them only to who has such an occupation.
///
///     class MiddleSchool : public OccupationScreen { ... };
class OccupationScreen : public ecs::System, public INavigationElement {
public:
    void Init() override { NavigationUtils::RegisterElement(_blocks, NavigationBlockType::Main, this); }
    void Run() override;

    std::set<NavigationElementType> Types() override;
    bool IgnoreChildrenDisplayCheck(NavigationElementType type) override {
        return type == NavigationElementType::ColleaguesDirectory;
    }
    bool CanDisplay(NavigationElementType type) override;
    bool OnClick(NavigationElementType type) override;
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override;
    std::optional<NavigationScreenData> GetScreenData(NavigationElementType type) override;

protected:
    /// The words of one thing that can be done a few times a year.
    struct ActionTexts {
        std::string Popup, CooldownPopup, DiaryEntry;
    };
    /// Keys of texts; what is empty stays as the menus have it.
    struct EntryTexts {
        std::string ButtonTitle, ButtonDescription, PopupHeader;
    };

    virtual bool IsMine(const MainOccupation& occupation) const = 0;
    /// The entries of this kind of occupation. All are asked for by the base.
    virtual const std::map<NavigationElementType, EntryTexts>& Entries() const = 0;
    /// Drawn anew for every tap.
    virtual ActionTexts WorkHarderTexts() const = 0;
    virtual ActionTexts SkipWorkTexts() const = 0;
    virtual OccupationPopup Profile(const Character& character) = 0;
    virtual void OnClickResign(const Character&) {}

    /// Asks whether to leave; `message` is what the diary says about it.
    void AskToResign(std::string popupTitle, std::string popupContent, std::string message);
    InfoBarSettings PopularityBar(const Character& character) const;
    /// The button that hides a popup.
    ActionButtonSettings Ok();

private:
    std::shared_ptr<Character> Me() const;
    void WorkHarder(ecs::Entity character);
    void Skip(ecs::Entity character);
    /// Of how well I do, for the result; none where nothing measures it.
    std::vector<InfoBarSettings> ProductivityBar(float before) const;
    void ShowActionPopup(NavigationElementType type, std::string content, ActionButtonSettings button);
    /// Hides the popup, and shows the screen anew.
    ActionButtonSettings Refreshing(ActionButtonSettings button);
    void Visit(NavigationElementType type);

    ecs::Filter<ecs::Inc<Components::CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<Components::NpcComponent, Components::ParametersComponent>> _npcs{this};
    ecs::Filter<ecs::Inc<Components::BlockComponent>> _blocks{this};
    ecs::Filter<ecs::Inc<Components::NavElementInteraction>> _interactions{this};
    ecs::Service<Tracker> _tracker{this};
};
