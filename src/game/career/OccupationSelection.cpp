/*
 * Waits for a finished education, remembers the character and the name of the school, and later
 * shows a popup with the next steps that are open. The question comes when the year has been told
 * and nobody is being taken for a crime; if the character is no longer free by then, it is
 * dropped. Each choice hides the popup and sends the player to the matching point of the
 * navigation.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/OrganizationComponents.h"
#include "game/career/school/EducationEvents.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/crime/Detention.h"
#include "game/crime/court/CourtComponents.h"
#include "game/health/DeathSystem.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/model/occupation/underworld/GangMember.h"
#include "game/model/person/PersonComponents.h"
#include "game/stories/telling/YearTold.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/ShowPopup.h"

using namespace Components;

namespace {

/// Asks what comes next, once nobody decides it for the character any more.
class OccupationSelection : public ecs::System {
    ecs::Filter<ecs::Inc<CharacterComponent, EducationFinishedEvent>,
                ecs::Exc<EducationEnrollmentRequest, ArrestProcess>>
        _finished{this};
    ecs::Filter<ecs::Inc<BlockComponent, Active>> _blocks{this};
    /// Who has finished which school, while the question waits for all else that the year has to tell.
    ecs::Entity _asked;
    // Kept as text, because by the time of asking the character has no current occupation to take
    // it from.
    std::string _name;

public:
    void Run() override {
        // Stands before the collecting loop, so a school finished in this run is asked about in a
        // later one at the earliest.
        if (_asked && IsYearTold(Home()) && !Crimes::IsTaken(Home())) {
            if (IsFree(_asked)) Ask(*_asked.At<CharacterComponent>().Character);
            // Cleared whether or not the question was put, so it is not tried again.
            _asked = {};
        }
        for (ecs::Entity entity : _finished) {
            const Character& character = *entity.At<CharacterComponent>().Character;
            _asked = entity;
            _name = Extensions::Capitalize(character.CurrentOccupation->Name(&character));
        }
    }

private:
    /// What the year has brought may have answered it: a cell, a gang, Dad's friend with a job, or a child who goes on.
    static bool IsFree(ecs::Entity entity) {
        // Time has passed since the entity was remembered, so the component may be gone.
        const auto* me = entity.TryGet<CharacterComponent>();
        return me && !me->Character->CurrentOccupation && !entity.Has<GangMemberComponent>() &&
               !entity.Has<ChangeOccupationRequest>() && !entity.Has<EducationEnrollmentRequest>() &&
               !Death::IsDying(entity);
    }

    void Ask(const Character& character) {
        using enum NavigationElementType;
        DefaultPopup popup;
        popup.HeaderText = _name;
        popup.ContentText = LocalizationProvider::GetRandom("next_occupation_content");
        popup.Icon = SettingsProvider::Get<EducationSettings>()._whatNextSpriteSetting;
        Offer(popup, ContinueEducation, "next_occupation_choice_continue_education");
        // Left out for who already does something part-time.
        if (!character.CurrentPartTimeOccupations) Offer(popup, VipCelebrity, "become_a_celebrity");
        Offer(popup, FullTimeJobs, "next_occupation_choice_job");
        Offer(popup, OrdinaryGangs, "next_occupation_choice_join_organized_crime");
        // With no choice open there is nothing to click, so no popup appears.
        if (!popup.ActionsSettings.empty()) Home().Post(ShowPopup(std::move(popup)));
    }

    // Needs an active main block holding at least one point of this type.
    bool IsOpen(NavigationElementType type) const {
        auto block = NavigationUtils::FindActive(_blocks, NavigationBlockType::Main);
        return block && !block->GetPointsOfType(type).empty();
    }
    /// Only what can be chosen by now.
    void Offer(DefaultPopup& popup, NavigationElementType type, std::string_view title) {
        // The action captures this system, which therefore has to outlive the popup; `type` is
        // copied.
        if (IsOpen(type))
            popup.ActionsSettings.push_back({.Title = LocalizationProvider::GetRandom(title),
                                             .Action =
                                                 [this, type] {
                                                     Home().Post(HideCurrentPopup{});
                                                     Home().Post(NavigationInstantChangePoint{type});
                                                 },
                                             .IsGold = type == NavigationElementType::VipCelebrity,
                                             .IsGang = type == NavigationElementType::OrdinaryGangs});
    }
};
REGISTER_SYSTEM(OccupationSelection);

} // namespace
