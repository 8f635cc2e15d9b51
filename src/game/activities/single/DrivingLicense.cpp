/*
 * Gives the character a driving licence, either through a test that is left to chance or through a
 * request from elsewhere that skips the test. Both ways end in Pass, which changes the character,
 * and in TrackPass, which reports the success. A failed test is tracked separately.
 */
#include "game/activities/single/DrivingLicense.h"

#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/core/Chance.h"
#include "game/ui/facade/Model.h"

struct DrivingLicenseSettings : Settings::Base {
    FIELDS(DrivingLicenseSettings, _age, _trying, _text)
    int _age = 16;
    int _trying = 1; ///< tests that may be failed in a year
    LocalizedText _text{"activities/DrivingLicense"};
};
REGISTER_SETTINGS(DrivingLicenseSettings);

namespace {

class DrivingLicense : public Activity {
public:
    DrivingLicense() : Activity(Type::DrivingLicense) {}

    void Run() override {
        for (ecs::Entity request : _grants) {
            // The request is used up before the character is looked at, so one that finds no
            // character, or one who already has the licence, does not come back in the next run.
            request.Destroy();
            if (auto me = CurrentCharacter(); me && !me->HaveDrivingLicense)
                Start(Type::DrivingLicense, {.Steps = Steps{&TrackPass, Result(&Pass), &TrackPass}});
        }
        Activity::Run();
    }

private:
    static constexpr float PassChance = 0.6f;
    static const DrivingLicenseSettings& S() { return ActivitiesSettings::Get<DrivingLicenseSettings>(); }

    ActivityAbout About(Type) const override {
        return {.MinAge = S()._age, .Words = S()._text, .Title = "title", .Description = "description"};
    }

    Steps Flow(Visit&) override { return {Limit(S()._trying, {.TooMuch = "next_year"}), &Test}; }

    static Steps Test(Visit& visit) {
        if (visit.Me().HaveDrivingLicense) return {Message("have_a_license")};
        // A roll below 0.6 passes, so 0.59 succeeds and 0.6 itself fails.
        if (Roll() < PassChance) return {Result(&Pass), &TrackPass};
        // A failure is tracked on the spot, under the visit's id, so that the Limit in Flow can
        // count it.
        Visits::TrackWithEvent(visit.Id());
        return {Message("unsuccess")};
    }

    static ResultPopup Pass(Visit& visit) {
        visit.Me().DrivingTestPass();
        return {.ContentText = visit.Text("success"), .HapticType = HapticPattern::MediumImpact};
    }

    static void TrackPass(Visit& visit) {
        Vitora::Model::Instance().GetTracker()->TrackMany<TrackPair>(
            {{TrackPairKey::IsSuccessful, "True"},
             {TrackPairKey::LifeEventType, LifeEventType::ActivityVisited},
             {TrackPairKey::ActivityType, visit.Id()}});
    }

    ecs::Filter<ecs::Inc<Components::GetDriveLicenseComponent>> _grants{this};
};
REGISTER_SYSTEM(DrivingLicense);

} // namespace
