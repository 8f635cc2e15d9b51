/*
 * Greets a character who has just entered a school. Changed occupations are looked at in turn:
 * anything but an education is passed over, a return to class gets its own title and text, and a
 * new start gets a text by type of education. The popup is posted to the world together with a
 * check that the school is still the current one.
 */
#include "engine/ecs/Catalog.h"
#include "game/crime/prison/ReturnToSchool.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/PersonEvents.h"
#include "game/ui/popups/ResultPopup.h"
#include "game/ui/popups/ShowPopup.h"

using namespace Components;

namespace {

/// The first day at a new school, or back at the old one.
class PopupNotificationSystem : public ecs::System {
    ecs::Filter<ecs::Inc<CharacterComponent, OccupationChanged>> _changed{this};

    static const char* TextFor(EducationType type) {
        switch (type) {
        case EducationType::PrimarySchool:
            return "occupation_primary_school_start_pp_text";
        case EducationType::MiddleSchool:
            return "occupation_middle_school_start_pp_text";
        case EducationType::HighSchool:
            return "occupation_high_school_start_pp_text";
        case EducationType::University:
            return "education_university_select_sucessfull";
        default:
            return "education_select_sucessfull";
        }
    }

public:
    void Run() override {
        for (ecs::Entity entity : _changed) {
            const auto me = entity.At<CharacterComponent>().Character;
            // A job, or no occupation at all, makes the cast null, and no popup follows.
            auto* place = dynamic_cast<const EducationService*>(me->CurrentOccupation.get());
            if (!place) continue;
            const bool back = IsBackInClass(*me, entity.At<OccupationChanged>().PreviousService.get());
            ShowPopup firstDay(ResultPopup{
                .HeaderText = LocalizationProvider::GetRandom(back ? "occupation_back_at_school_pp_title"
                                                                   : "occupation_educational_institution"),
                .ContentText =
                    LocalizationProvider::GetRandom(back ? "occupation_back_at_school_pp_text" : TextFor(place->Type)),
                .Icon = place->Settings()._educationIconSetting,
                .ActionsSettings = {{.Title = CommonText("ok"), .Action = [this] { Home().Post(HideCurrentPopup{}); }}},
                .HapticType = HapticPattern::MediumImpact});
            // The copied pointers keep character and school alive while the popup waits; once
            // another occupation has replaced this one, the check fails.
            firstDay.StillFits = [me, school = me->CurrentOccupation] { return me->CurrentOccupation == school; };
            Home().Post(std::move(firstDay));
        }
    }
};
REGISTER_SYSTEM(PopupNotificationSystem);

} // namespace
