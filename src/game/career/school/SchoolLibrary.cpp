/*
 * Lets a character in an education read a book on a random subject and gain smarts. Flow sets the
 * order of the steps, and the visit carries the subject from the offer to the result. Place
 * answers whether there is a library to show, and About takes its wording from the kind of
 * education.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/core/Choice.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/model/person/PersonEvents.h"

struct LibrarySettings : Settings::Base {
    FIELDS(LibrarySettings, _countPerIteration, _smartsReward, _text)
    std::int32_t _countPerIteration = 4;
    FloatRange _smartsReward{1, 5}; ///< of a year's first book
    LocalizedText _text{"career/Library"};
};
REGISTER_SETTINGS(LibrarySettings);

namespace {

/// Every school has one.
class LibrarySystem : public Activity {
public:
    LibrarySystem() : Activity(Type::OccupationLibrary) {}
    bool CanDisplay(Type) override { return Place() != nullptr; }

private:
    struct Book {
        std::string Subject;
    };
    static const LibrarySettings& S() { return ActivitiesSettings::Get<LibrarySettings>(); }

    // Null without a character or with an occupation that is no education. The pointer does not
    // own the place, so use it at once and do not store it.
    const EducationService* Place() const {
        auto me = CurrentCharacter();
        return me ? dynamic_cast<const EducationService*>(me->CurrentOccupation.get()) : nullptr;
    }

    ActivityAbout About(Type) const override {
        const EducationService* place = Place();
        // Without a place the school wording is used, which also keeps the later conditions from
        // reading a null pointer. The description key follows from the title, as in
        // "occupation_college_library_btn_descr".
        std::string key = !place || place->IsSchool()                      ? "occupation_school_library"
                          : place->Type == EducationType::CommunityCollege ? "occupation_college_library"
                                                                           : "occupation_university_library";
        return {.Words = S()._text, .Header = "title", .Title = key, .Description = key + "_btn_descr"};
    }

    // WakeTriggers stands before the limit and the video, so its event does not depend on the
    // outcome of either.
    Steps Flow(Visit&) override {
        return {Ask(&LibrarySystem::Offer), &LibrarySystem::WakeTriggers,
                Limit(S()._countPerIteration, {.TooMuch = "text/toomuch"}),
                Video({.NoVideo = {"text/connection", {}, HapticPattern::Selection},
                       .BrokenOff = {"text/fail", {}, HapticPattern::Selection}}),
                Result(&LibrarySystem::Read)};
    }

    DefaultPopup Offer(Visit& visit) {
        const auto& directions = SettingsProvider::Get<EducationSettings>()._studyDirectionConfigurations;
        // Kept in the visit, so that Read names the same book instead of drawing another.
        std::string subject = visit.Kept<Book>().Subject = Extensions::GetRandomElement(directions).Name();
        ActionButtonSettings read = visit.Button("btn/main");
        read.ShowAdSign = true;
        return {.ContentText = visit.Text("text/main", {subject}), .ActionsSettings = {read}};
    }

    void WakeTriggers(Visit&) {
        Home().Post(Components::ActivityFinished{Type::OccupationLibrary, {}, std::make_shared<SchoolLibrary>()});
    }

    ResultPopup Read(Visit& visit) {
        // The diminishing factor is read before Track records this visit, so the book does not
        // reduce its own reward. A draw of 4 with a factor of 0.5 gives 2.
        float gain = S()._smartsReward.GetRandom() * Visits::Diminishing(visit.Id());
        InfoBarSettings smarts = visit.GainBar("parameter_smarts", visit.My(ParameterType::Smarts), gain);
        Visits::Track(visit.Id());
        return {.ContentText = visit.Text("text/result", {visit.Kept<Book>().Subject}),
                .InfoBarSettings = {smarts},
                .SoundType = PopupSoundType::SchoolLibrary,
                .HapticType = HapticPattern::MediumImpact};
    }
};
REGISTER_SYSTEM(LibrarySystem);

} // namespace
