/*
 * Lists the things to do together on a person's screen and starts the one that is tapped.
 * CooperativeActivity is the door to that list, and each InvitationTo is a button in it, tied to
 * one activity. The buttons take their age and relationship limits from the settings that
 * ICoopActivitySettings::Of finds, and their title from the activity's own menu entry. A tap does
 * no more than post a StartCommunicationEvent with the activity's type, so the visit itself runs
 * elsewhere.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/companion/Outing.h"
#include "game/activities/companion/TripSettings.h"
#include "game/activities/going_out/GoingOutSettings.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEntry.h"

using namespace Components;

// Both outings and invitations look up their settings here and dereference the result, so a new
// activity needs its case before either can use it.
const ICoopActivitySettings* ICoopActivitySettings::Of(NavigationElementType activity) {
    using enum NavigationElementType;
    switch (activity) {
    case Cruise:
        return &ActivitiesSettings::Get<CruiseSettings>();
    case Vacation:
        return &ActivitiesSettings::Get<VacationSettings>();
    case Hike:
        return &ActivitiesSettings::Get<HikeSettings>();
    case Hitchhiking:
        return &ActivitiesSettings::Get<HitchhikingSettings>();
    case Cinema:
        return &ActivitiesSettings::Get<CinemaSettings>();
    case Theater:
        return &ActivitiesSettings::Get<TheaterSettings>();
    case Concert:
        return &ActivitiesSettings::Get<ConcertSettings>();
    case TikTok:
        return &ActivitiesSettings::Get<TikTokCommunicationSettings>();
    default:
        return nullptr;
    }
}

namespace {

/// The list of things to do together, on somebody's screen.
class CooperativeActivity : public NavigationDoor {
    using Type = NavigationElementType;

public:
    CooperativeActivity() : NavigationDoor(NavigationBlockType::Main, {Type::CooperativeActivity}) {}

    // Needs a person in the navigation chain who is neither a prisoner nor an enemy, and at least
    // one entry below this one, so that no button leads to an empty list.
    bool CanDisplay(Type type) override {
        const Vitora::Model& model = Vitora::Model::Instance();
        auto npc = model.GetLastNpcFromNavChain();
        return npc && !npc->IsPrisoner() && npc->PersonalRelationship() != PersonalRelationshipType::Enemy &&
               !model.GetChildNavPointsOf(type).empty();
    }
    std::optional<NavigationButtonData> GetButtonData(Type type) override {
        auto data = NavigationDoor::GetButtonData(type);
        data->Title = CommonText("cooperative_activities_title");
        data->Description = CommonText("cooperative_activities_description");
        return data;
    }
    std::optional<NavigationScreenData> GetScreenData(Type) override {
        auto npc = Vitora::Model::Instance().GetLastNpcFromNavChain();
        // Without a person in the chain there is nobody to name in the title, so there is no
        // screen either.
        if (!npc) return std::nullopt;
        return NavigationScreenData{.Title = npc->FullName(), .Description = npc->CompositeRelationshipStatus()};
    }
};
REGISTER_SYSTEM(CooperativeActivity);

/// A button of that list. It only hands over to the activity, which finds the person in the menus' chain.
template<NavigationElementType Button, NavigationElementType Kind>
class InvitationTo : public CommunicationNavigationBase {
public:
    // Button is the entry in the person's list, Kind the activity that it starts and whose
    // settings and texts it borrows.
    InvitationTo() : CommunicationNavigationBase(Button) {}

private:
    // Kind must be one of the cases in Of, because the pointer is dereferenced without a fallback.
    static const ICoopActivitySettings& S() { return *ICoopActivitySettings::Of(Kind); }

    // Tests the person and the character before dereferencing them, then leaves age and
    // relationship to the settings.
    bool CommunicationIsEnable() override {
        auto npc = CurrentNpc();
        return npc && CurrentCharacter() && S().IsEnable(*CurrentCharacter(), *npc);
    }
    bool CommunicationOnClick() override {
        // The conditions are asked again at the tap, so an activity that is not open to these two
        // posts nothing.
        if (CommunicationIsEnable()) Home().Post(StartCommunicationEvent{Kind});
        return false;
    }
    void ChangeButtonData(NavigationButtonData& data) override {
        // Kind must have an element in the Main block that gives button data, since at(0) and
        // value() have no fallback. That is how an invitation and the activity's own entry keep
        // the same title.
        NavigationButtonData own = NavigationUtils::GetElements(NavigationFilter, NavigationBlockType::Main, Kind)
                                       .at(0)
                                       ->GetButtonData(Kind)
                                       .value();
        data.Title = own.Title;
        // The first obstacle found is the one told: age comes before closeness, as a better
        // relationship would not help somebody too young. Only when neither stands in the way does
        // the activity's own description show.
        data.Description = !AgesAtLeast(S()._minAge, S()._minAge)
                               ? StringUtils::Format(CommonText("outing_both_from_age"), {S()._minAge})
                           : !CommunicationIsEnable() ? CommonText("outing_not_close_enough")
                                                      : own.Description;
    }
};

using Invited = NavigationElementType;
using CommunicationTheater = InvitationTo<Invited::TheaterInteraction, Invited::Theater>;
using CommunicationCruise = InvitationTo<Invited::CruiseInteraction, Invited::Cruise>;
using CommunicationCinema = InvitationTo<Invited::CinemaInteraction, Invited::Cinema>;
using CommunicationVacation = InvitationTo<Invited::VacationInteraction, Invited::Vacation>;
using CommunicationHike = InvitationTo<Invited::HikeInteraction, Invited::Hike>;
using CommunicationHitchhiking = InvitationTo<Invited::HitchhikingInteraction, Invited::Hitchhiking>;
using CommunicationConcert = InvitationTo<Invited::ConcertInteraction, Invited::Concert>;
using CommunicationTikTok = InvitationTo<Invited::TikTokInteraction, Invited::TikTok>;
// The aliases give each pair a name without a comma, at which the preprocessor would split a macro
// argument.
REGISTER_SYSTEM(CommunicationTheater);
REGISTER_SYSTEM(CommunicationCruise);
REGISTER_SYSTEM(CommunicationCinema);
REGISTER_SYSTEM(CommunicationVacation);
REGISTER_SYSTEM(CommunicationHike);
REGISTER_SYSTEM(CommunicationHitchhiking);
REGISTER_SYSTEM(CommunicationConcert);
REGISTER_SYSTEM(CommunicationTikTok);

} // namespace
