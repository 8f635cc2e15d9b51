/*
 * Starts supply trips and clears up after them. The opening popup lets the player pick a
 * companion, and its button checks endurance, picks an encounter and posts a mission that Trip.cpp
 * turns into a question. Once that mission carries EncounterFinished, Run remembers the encounter,
 * moves the payment counter, releases the companions and destroys the mission. Too little
 * endurance leads to the offer of a video instead, and from there back to the opening popup.
 */
#include "engine/ecs/Catalog.h"
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/adventure/core/rules/Videos.h"
#include "game/adventure/encounter/Draws.h"
#include "game/adventure/encounter/Expedition.h"
#include "game/adventure/run/save/AdventureGlobalState.h"
#include "game/adventure/trip/TripForSuppliesSettings.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/popups/DefaultPopupView.h"

namespace Adventure {

REGISTER_SETTINGS(TripForSuppliesSettings);

namespace {

/// Sends the castaway out for food, and has everybody back when the trip is over.
class TripForSuppliesActivity : public Expedition {
    ecs::Filter<ecs::Inc<NewTripForSuppliesRequest>> _newTripRequests{this};
    ecs::Filter<ecs::Inc<TripForSuppliesEncounterComponent, EncounterFinished>> _finished{this};

    static const TripForSuppliesSettings& Tuning() { return TripForSuppliesSettings::Get(); }

public:
    TripForSuppliesActivity() : Expedition(NavigationElementType::TripForSupplies, "trip_for_supplies_communication") {}

    void Run() override {
        for (ecs::Entity request : _newTripRequests) request.Destroy();
        for (ecs::Entity mission : _finished) {
            const TripForSuppliesEncounterType type = mission.At<TripForSuppliesEncounterComponent>().EncounterType;
            // CanBeMet reads this to keep the same encounter from coming twice in a row.
            Island().LiveFlags().LastTripForSuppliesEncounterType = type;
            if (const auto* settings = Encounters::All().Find(type); settings && settings->HasPaidOptions()) {
                auto& counter = AdventureGlobalState::Instance().TripForSuppliesAdsCounter;
                // With a limit of 4 the counter runs 0, 1, 2, 3, 4 and back to 0, and 4 is the
                // turn for a video. It moves whenever the encounter had paid options, even if the
                // player chose a free one.
                counter = counter < Tuning()._tripsToAdsCount ? counter + 1 : 0;
            }
            ReleaseCompanions();
            mission.Destroy();
        }
    }

private:
    DefaultPopup About(std::string content) const { return Notice(Tuning()._text("title"), std::move(content)); }

    void StartInteraction() override {
        const TextResource& words = Tuning()._text;
        const std::string title = words("dropdown");
        const auto companions = Companions(title, words("default_dropdown_state"), Tuning()._npcTrustThreshold);
        DefaultPopup popup = About(words("content"));
        popup.DropdownSettings = {companions};
        popup.ActionsSettings = {{.Title = words("button"),
                                  .ShowIconWithValue = true,
                                  .Value = Tuning()._enduranceThreshold,
                                  .Icon = AdventureCommonSettings::Get().IconOf(CharacterParameterType::Endurance),
                                  .ActionWithInstance = [this, companions](PopupViewBase& view) {
                                      // The dropdown and this lookup share one list of companions.
                                      // The choice has to be read before GoForSupplies, which may
                                      // mark the companion.
                                      _npcId = dynamic_cast<DefaultPopupView&>(view).GetDropdownValue(*companions);
                                      GoForSupplies();
                                      HidePopup();
                                  }}};
        _queue.Begin();
        _queue.Add(std::move(popup));
    }

    void GoForSupplies() {
        // Exactly the threshold is enough. Nothing is taken here: Trip::Tell charges the cost with
        // the result.
        if (Island().ValueOf(CharacterParameterType::Endurance).Value() < Tuning()._enduranceThreshold)
            return OfferEnergy(Tuning()._text("title"), OtherWayToEnergy());
        const auto* met = AnyThat(Encounters::All().Trips, &CanBeMet);
        if (!met) return _queue.Abandon("Can't find Trip For Supplies Encounter to show!");
        // Comes after the search, so a trip that finds no encounter marks nobody.
        MarkCompanion();
        // Both components belong on one entity, since the system in Trip.cpp waits for missions
        // that have the two together.
        Home().Post(TripForSuppliesMission{_queue.Id()}).Put(TripForSuppliesEncounterComponent{met->EncounterType});
    }

    static bool CanBeMet(const TripForSuppliesEncounterSettings& settings) {
        const Flags& flags = Island().LiveFlags();
        // Before the first trip there is no last type, and nothing is ruled out by it.
        if (const auto& last = flags.LastTripForSuppliesEncounterType; last && *last == settings.EncounterType)
            return false;
        return settings.EncounterType != TripForSuppliesEncounterType::TheLuggageCompartmentOfYourPlane ||
               !flags.LuggageOfYourPlaneFound;
    }

    /// The day's one video, which is used up even if it fails.
    ActionButtonSettings OtherWayToEnergy() {
        // Once the video is used up, the button only leads back to the opening popup.
        if (Island().LiveFlags().TripForSuppliesBoosted)
            return Closing(CommonText("back"), [this] { StartInteraction(); });
        ActionButtonSettings watch = Closing(Tuning()._text("offer_ads"), [this] {
            Island().LiveFlags().TripForSuppliesBoosted = true;
            if (!TryWatchVideo([this] { Refresh(); }, [this] { GiveUp(Tuning()._text("add_dismiss")); }))
                GiveUp(IslandText("check_connection"));
        });
        watch.ShowAdSign = true;
        return watch;
    }

    void Refresh() {
        // Adds as much as one trip needs, then opens the first popup again, where the companion is
        // chosen anew.
        Island().ValueOf(CharacterParameterType::Endurance).Inc(Tuning()._enduranceThreshold);
        Home().Post(Components::Events::UpdateCurrentScreen{});
        StartInteraction();
    }

    void GiveUp(std::string why) {
        DefaultPopup notice = About(std::move(why));
        notice.ActionsSettings = {OkButton([this] { _queue.Complete(); })};
        _queue.Add(std::move(notice));
    }
};
REGISTER_SYSTEM(TripForSuppliesActivity);

} // namespace
} // namespace Adventure
