/*
 * Lets a pupil see the school nurse, who cures all diseases of type A at once and does nothing
 * about others. The visit is a single step with no offer, price or limit. The diseases found
 * decide which of three lists of text keys is used, and one key is drawn from it. Afterwards an
 * event reports the finished activity.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/core/Choice.h"
#include "game/core/ContentCheck.h"
#include "game/health/diseases/Diseases.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/person/PersonEvents.h"

/// Keys of common texts; one is drawn.
struct SchoolNurseSettings : Settings::Base {
    FIELDS(SchoolNurseSettings, Healthy, Succesful, Unsuccesful)
    std::vector<std::string> Healthy{"school_nurse/cured"};        ///< she cured what is listed below the text
    std::vector<std::string> Succesful{"school_nurse/well"};       ///< there was nothing to cure
    std::vector<std::string> Unsuccesful{"school_nurse/helpless"}; ///< it is not one of hers

    // Look draws from one of these lists without asking whether it is empty, so each needs a key.
    void Check(ContentFaults& faults) const {
        faults.Require(!Healthy.empty(), "Healthy", "no key");
        faults.Require(!Succesful.empty(), "Succesful", "no key");
        faults.Require(!Unsuccesful.empty(), "Unsuccesful", "no key");
    }
};
REGISTER_SETTINGS(SchoolNurseSettings);
REGISTER_CONTENT_CHECK(SchoolNurseSettings);

namespace {

/// Free, as often as a pupil likes, and good against all that one catches at school.
class SchoolNurseSystem : public Activity {
public:
    SchoolNurseSystem() : Activity(Type::OccupationNurse) {}

    bool CanDisplay(Type) override {
        auto me = CurrentCharacter();
        // The cast gives null for a missing occupation as well as for one that is no education, so
        // the entry is hidden in both cases and also outside of schools.
        auto* place = me ? dynamic_cast<const EducationService*>(me->CurrentOccupation.get()) : nullptr;
        return place && place->IsSchool();
    }

private:
    ActivityAbout About(Type) const override { return {.Header = "school_nurse_header"}; }
    Steps Flow(Visit&) override { return {Result(&SchoolNurseSystem::Look)}; }

    ResultPopup Look(Visit& visit) {
        const auto& settings = ActivitiesSettings::Get<SchoolNurseSettings>();
        // Taken before the cure, as the choice of text, the list of names and the cure itself all
        // depend on it.
        Diseases::List cured = Diseases::Held(visit.Me(), DiseaseSettings::DiseasesType::A);
        // The order matters: a pupil with one disease of type A and one of type B gets a Healthy
        // text that lists the first. With just the second it is Unsuccesful, and with none
        // Succesful.
        const auto& keys = !cured.empty()                       ? settings.Healthy
                           : visit.Me().CurrentDiseases.empty() ? settings.Succesful
                                                                : settings.Unsuccesful;
        std::string text = CommonText(Extensions::GetRandomElement(keys)) + "\n";
        for (const auto& disease : cured)
            text += "\n" + Extensions::Capitalize(Diseases::KindOf(*disease).PlainName()) + "\n";
        Diseases::Cure(visit.MyEntity(), cured);
        // The event carries NursySchool, not the OccupationNurse under which this activity is
        // entered, so listeners have to look for the former.
        Home().Post(Components::ActivityFinished{Type::NursySchool, {}, std::make_shared<SchoolNurse>()});
        return {
            .ContentText = text, .SoundType = PopupSoundType::SchoolNurse, .HapticType = HapticPattern::MediumImpact};
    }
};
REGISTER_SYSTEM(SchoolNurseSystem);

} // namespace
