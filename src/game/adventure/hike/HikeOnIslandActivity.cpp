/*
 * Runs a hike from the map to the return of the companions. The map's choice either starts a
 * HikeMission or first offers luck for a video, and other systems play the mission and add their
 * popups to the queue it names. When HikeMissionFinished appears on it, Run frees the companions,
 * notes the visit and destroys the mission.
 */
#include "engine/ecs/Catalog.h"
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/adventure/core/rules/Videos.h"
#include "game/adventure/encounter/Expedition.h"
#include "game/adventure/hike/HikeOnIslandSettings.h"
#include "game/adventure/hike/locations/Locations.h"
#include "game/adventure/ui/popups/HikeOnIslandPopup.h"

namespace Adventure {

REGISTER_SETTINGS(HikeOnIslandSettings);

namespace {

/// Opens the map, sends the castaway off, and has everybody back when the hike is over.
class HikeOnIslandActivity : public Expedition {
    ecs::Filter<ecs::Inc<HikeMission, HikeMissionFinished>> _finished{this};

    static const HikeOnIslandSettings& Tuning() { return HikeOnIslandSettings::Get(); }

public:
    HikeOnIslandActivity() : Expedition(NavigationElementType::AdventureActivities, "hike_on_island_communication") {}

    void Run() override {
        for (ecs::Entity mission : _finished) {
            ReleaseCompanions();
            // The zone is read from the mission, so the visit is noted before the mission is
            // destroyed.
            NoteVisit(mission.At<HikeMission>().ZoneType);
            mission.Destroy();
        }
    }

private:
    void StartInteraction() override {
        HikeOnIslandPopup map;
        for (IslandZoneType zone : Island().Camp().AvailableZones) map.ZoneStates[zone] = IsZoneAvailable(zone);
        const std::string title = Tuning()._text("popup_dropdown");
        map.DropdownSettings = Companions(title, Tuning()._text("default_dropdown_state"), Tuning()._npcTrustThreshold);
        map.AvailabilityCheckAction = [](IslandZoneType) {
            // Endurance equal to the threshold is enough: with a threshold of 20, 20 may go and 19
            // may not.
            return Island().ValueOf(CharacterParameterType::Endurance).Value() >= Tuning()._enduranceThreshold;
        };
        map.StartMissionAction = [this](const std::string& npcId, IslandZoneType zone) {
            _npcId = npcId;
            HidePopup();
            // With _hikesToLuckOffer at 3 the offer comes from a count of 3 on, and only in zones
            // that know luck. With 0 every count from 0 up passes.
            if (KnowsLuck(zone) && Island().LiveFlags().ExploreHikesCount >= Tuning()._hikesToLuckOffer)
                OfferLuck(zone);
            else
                StartMission(zone, false);
        };
        map.ShowOfferAction = [this] {
            HidePopup();
            OfferEnergy(Tuning()._text("expedition"), Closing(CommonText("back")));
        };
        _queue.Begin();
        _queue.Add(std::move(map));
    }

    void OfferLuck(IslandZoneType zone) {
        ActionButtonSettings watch = Closing(Tuning()._text("offer_button"), [this, zone] {
            // A video seen to its end starts the hike with luck. One broken off, or none to be
            // had, leads back to the map with a notice and starts nothing; only the decline button
            // goes on without luck.
            if (!TryWatchVideo([this, zone] { StartMission(zone, true); },
                               [this] { BackToMap(IslandText("dismiss_ad")); }))
                BackToMap(IslandText("check_connection"));
        });
        watch.ShowAdSign = true;
        DefaultPopup offer = AboutLuck(Tuning()._text("offer_content"));
        offer.ActionsSettings = {
            watch, Closing(Tuning()._text("offer_decline_button"), [this, zone] { StartMission(zone, false); })};
        _queue.Add(std::move(offer));
    }

    void BackToMap(std::string why) {
        DefaultPopup notice = AboutLuck(std::move(why));
        // StartInteraction builds the map anew, so its zones and companions are up to date.
        notice.ActionsSettings = {EveryWayOut(notice, CommonText("ok"), [this] { StartInteraction(); })};
        _queue.Add(std::move(notice));
    }

    static DefaultPopup AboutLuck(std::string content) {
        return {.HeaderText = Tuning()._text("offer_title"),
                .ContentText = std::move(content),
                .Icon = Tuning()._luckOfferIcon};
    }

    void StartMission(IslandZoneType zone, bool luckBonus) {
        // The companion is marked before the mission is posted, so that whoever plays it finds the
        // party complete.
        MarkCompanion();
        Home().Post(HikeMission{_queue.Id(), zone, luckBonus});
    }
};
REGISTER_SYSTEM(HikeOnIslandActivity);

} // namespace
} // namespace Adventure
