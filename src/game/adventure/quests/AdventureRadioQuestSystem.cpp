/*
 * Compares the open step of the radio line with what has happened on the island, asks for the end
 * of the steps that are fulfilled and tells the matching story. It changes no step itself: it
 * posts QuestStepEnd, and AdventureQuestSystem moves the line. The flags therefore stay the same
 * during one Run, and a step opened by these requests is not seen until later. That system must
 * handle a request before the next Run, or the same popup and diary entry would come again.
 */
#include "engine/ecs/Catalog.h"
#include "engine/ecs/System.h"
#include "engine/ui/Controls.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/AdventureUtils.h"
#include "game/adventure/core/Flags.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/World.h"
#include "game/adventure/items/ItemsSettings.h"
#include "game/adventure/quests/AdventureQuestsSettings.h"
#include "game/ui/popups/PopupExtensions.h"

#include <algorithm>

using namespace Components;

namespace Adventure {
namespace {

/// Watches the island for what the open step of the radio line asks. Whoever did things out of order gets several
/// steps at once, and a story that knows it.
class AdventureRadioQuestSystem : public ecs::System {
    ecs::Filter<ecs::Inc<Flags>> _flagsFilter{this};
    ecs::Filter<ecs::Inc<CampComponent>> _campComponent{this};
    ecs::Filter<ecs::Inc<ExploreEncounterComponent, EncounterFinished, HikeMissionFinished>> _finishEncounterFilter{
        this};
    ecs::Filter<ecs::Inc<HikeMission, HikeMissionFinished>> _finishHikeFilter{this};

    static constexpr std::size_t RadioNights = 3;

    // Counts from 1, so Step(5) is Radio1 plus 4. This needs the radio triggers to stand next to
    // each other and in order in the enum.
    static AdventureQuestTrigger Step(int number) {
        return static_cast<AdventureQuestTrigger>(static_cast<int>(AdventureQuestTrigger::Radio1) + number - 1);
    }
    static const AdventureQuestsSettings& Looks() { return AdventureQuestsSettings::Get(); }

public:
    void Run() override {
        if (_flagsFilter.Empty() || _campComponent.Empty()) return;
        const Flags& flags = Island().LiveFlags();
        auto isOpen = [&](int number) { return flags.IsOpen(Step(number)); };

        if (isOpen(1) && Island().Holds(ItemType::RadioSet)) HoldRadio(1, 2);
        if (isOpen(2) && Island().Holds(ItemType::RadioSet)) HoldRadio(2, 1);
        if (isOpen(3) && SummitWasFound()) StandOnSummit(3, flags);
        if (isOpen(4) && SummitWasClimbed(flags)) StandOnSummit(4, flags);
        for (int number : {5, 6, 7}) {
            if (!isOpen(number)) continue;
            // An open step whose predecessor is not done, as after a QuestStepBack, stops the
            // whole Run, including the checks for steps 8 and 9 below.
            if (!flags.IsDone(Step(number - 1))) return;
            WatchBunker(number, flags);
        }
        if (isOpen(8) && flags.RescueSignalSent) {
            Request(8);
            Tell(8, 1, Looks().Radio.Reward);
        }
        // NightEncountersSystem adds a type for each radio night it chooses, so the third choice
        // fulfils the step. No story is told here; the night has its own popup.
        if (isOpen(9) && flags.ShowedRadioEncounter.size() == RadioNights) Request(9);
    }

private:
    bool SummitWasFound() const {
        for (ecs::Entity hike : _finishEncounterFilter)
            if (hike.At<ExploreEncounterComponent>().EncounterType == ExploreEncounterType::TopOfTheMountain)
                return true;
        return false;
    }

    // Only a first climb counts: if the mountain is already among the visited zones the answer is
    // false.
    bool SummitWasClimbed(const Flags& flags) const {
        for (ecs::Entity hike : _finishHikeFilter)
            if (hike.At<HikeMission>().ZoneType == IslandZoneType::Mountain)
                return !std::ranges::count(flags.VisitedZones, IslandZoneType::Mountain);
        return false;
    }

    // A known mountain adds one to both the last step asked for and the variant. From HoldRadio(1,
    // 2) that means steps 1 to 3 and variant 3; with the mountain unknown, steps 1 and 2 and
    // variant 2.
    void HoldRadio(int open, int variant) {
        const bool knowsSummit = Island().Camp().Knows(IslandZoneType::Mountain);
        for (int number = open; number <= 2 + knowsSummit; ++number) Request(number);
        Tell(open, variant + knowsSummit, Looks().Radio.Reward);
    }

    // Ends the steps up to 4 and goes on as far as the bunker's state allows. Nothing is told when
    // step 4 ends with the bunker unknown, or when the bunker is already blown up.
    void StandOnSummit(int open, const Flags& flags) {
        for (int number = open; number <= 4; ++number) Request(number);
        const bool knowsBunker = Island().Camp().Knows(IslandZoneType::Bunker);
        if (!knowsBunker && open == 4) return;
        if (knowsBunker) Request(5);
        if (knowsBunker && flags.BunkerDoorIsOpened) Request(6);
        if (flags.BunkerIsBlownUp) return Request(7);
        if (knowsBunker)
            Tell(open, flags.BunkerDoorIsOpened ? 3 : 2, Looks().DoorIcon);
        else
            Tell(open, 1, Looks().Radio.Reward);
    }

    // The three branches share one habit: a step is asked for as soon as it is fulfilled, but a
    // story is told only once the bunker is blown up.
    void WatchBunker(int open, const Flags& flags) {
        if (open == 5 && Island().Camp().Knows(IslandZoneType::Bunker)) {
            Request(5);
            if (flags.BunkerDoorIsOpened) Request(6);
            if (flags.BunkerIsBlownUp) Tell(5, flags.BunkerDoorIsOpened ? 2 : 3, Looks().DoorIcon);
        } else if (open == 6 && flags.BunkerDoorIsOpened) {
            Request(6);
            if (!flags.BunkerIsBlownUp) return;
            Request(7);
            Tell(6, 1, Looks().DoorIcon);
        } else if (open == 7 && flags.BunkerIsBlownUp) {
            Request(7);
            Tell(7, 1, Looks().MountainIcon);
        }
    }

    void Request(int number) { Home().Post(QuestStepEnd{Step(number)}); }

    void Tell(int step, int variant, const ui::Sprite& picture) {
        AdventureUtils::AddDiaryEntry(Looks().RadioAgelog(step, variant));
        std::string content = Looks().RadioContent(step, variant);
        PopupExtensions::PopupOk(Home(), ItemsSettings::Get().ItemTitle(ItemType::RadioSet), std::move(content),
                                 picture);
    }
};
REGISTER_SYSTEM(AdventureRadioQuestSystem);

} // namespace
} // namespace Adventure
