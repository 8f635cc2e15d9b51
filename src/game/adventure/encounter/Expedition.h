#pragma once

#include "game/adventure/core/rules/IslandEntry.h"
#include "game/adventure/encounter/MissionQueue.h"
#include "game/ui/popups/DefaultPopup.h"

namespace Adventure {

/// An entry that leads out of the camp, alone or with a specialist: the hike and the trip. It is listed in the camp and
/// on the screens of specialists.
class Expedition : public IslandEntry {
public:
    bool CanDisplay(NavigationElementType) override;
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override;

protected:
    /// `withSomebodyKey` describes it on a specialist's screen.
    Expedition(NavigationElementType type, std::string withSomebodyKey)
        : IslandEntry({type}), _type(type), _withSomebodyKey(std::move(withSomebodyKey)) {}

    /// Opens the popup in which it is planned.
    virtual void StartInteraction() = 0;

    /// Nobody, then the specialists by their ids. Trust only colours them.
    std::shared_ptr<DropdownSettings<std::string>> Companions(std::string title, std::string alone,
                                                              float trustThreshold) const;
    void MarkCompanion() const;
    /// A popup with this entry's picture.
    DefaultPopup Notice(std::string header, std::string content) const;
    /// Full energy for gems, beside another way. Then it is planned again.
    void OfferEnergy(std::string header, ActionButtonSettings otherWay);

    MissionQueue _queue;
    /// Who went along last, or whose screen it was begun from.
    std::string _npcId;

private:
    void StartActivity(NavigationElementType) override;

    NavigationElementType _type;
    std::string _withSomebodyKey;
};

} // namespace Adventure
