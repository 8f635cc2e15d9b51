/*
 * Gives each kind of school its own occupation screen from a single template. The base class
 * handles taps, limits and popups; the template supplies what differs: which occupation it answers
 * for, its entries, its words and its profile. The registrations at the end make one system for
 * each education type, and each looks only at an occupation whose type equals its own.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/screens/OccupationScreen.h"
#include "game/core/text/StringUtils.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/model/occupation/Productivity.h"
#include "game/ui/navigation/EducationScreen.h"

namespace {

/// The screen of one kind of school. The little ones have no marks to worry about yet. Library and nurse are
/// activities, and show their entries themselves.
template<EducationType Taught> class SchoolScreen final : public OccupationScreen, public IEducationScreen {
    using Type = NavigationElementType;

public:
    ::EducationType EducationType() const override { return Taught; }

private:
    static const EducationText& Texts() { return SettingsProvider::Get<EducationSettings>()._text; }

    // The cast gives null for a job, so only a school of exactly this type matches.
    bool IsMine(const MainOccupation& occupation) const override {
        auto* place = dynamic_cast<const EducationService*>(&occupation);
        return place && place->Type == Taught;
    }
    const std::map<Type, EntryTexts>& Entries() const override {
        // Built once for each instantiation, so every kind of school keeps its own map and the
        // reference handed out stays valid.
        static const std::map<Type, EntryTexts> entries = [] {
            std::map<Type, EntryTexts> all = {
                {Type::CurrentOccupationScreen, {}},
                {Type::CurrentOccupationProfile, {.ButtonDescription = "occupation_school_profile_descr"}},
                {Type::ColleaguesDirectory, {}}};
            // Primary school stops here, with neither stress nor grades nor anything to work at or
            // skip.
            if (Taught == ::EducationType::PrimarySchool) return all;
            all[Type::OccupationStress] = {};
            all[Type::OccupationProductivity] = {.ButtonTitle = "occupation_grades"};
            // The comparison goes by the order of the enumerators. Types up to HighSchool get a
            // separate header key, such as occupation_study_harder_pp_title; later ones reuse the
            // button's key, occupation_study_harder.
            std::string header = Taught <= ::EducationType::HighSchool ? "_pp_title" : "";
            for (auto [type, title] : {std::pair{Type::OccupationWorkHarder, "occupation_study_harder"},
                                       {Type::OccupationSkip, "occupation_skip_lessons"}})
                all[type] = {.ButtonTitle = title, .PopupHeader = title + header};
            return all;
        }();
        return entries;
    }
    ActionTexts WorkHarderTexts() const override {
        return {Texts().StudyHarderText(), Texts().StudyHarderCDText(), Texts().StudyHarderDiaryText()};
    }
    ActionTexts SkipWorkTexts() const override {
        return {Texts().SkipLessonsText(), Texts().SkipLessonsCDText(), Texts().SkipLessonsDiaryText()};
    }

    OccupationPopup Profile(const Character& character) override {
        // A cast to a reference throws when the occupation is no school, so this must be called
        // only where IsMine holds.
        const auto& place = dynamic_cast<const EducationService&>(*character.CurrentOccupation);
        // Only full years count as done. After 30 months of a course of 48, done is 2 and left is
        // 4 - 2 = 2.
        int done = character.GetAllEducationMonths(place.Type, place.StudyDirection) / WorldDate::MonthsInYear;
        int left = place.DurationMonths() / WorldDate::MonthsInYear - done;
        float grades = place.Productivity->NormalizedValue();
        OccupationPopup popup;
        // This flag makes the view show the years left and pass over info texts and prices, so
        // those are not filled.
        popup.IsEducation = true;
        popup.OrganizationNameText = Extensions::Capitalize(place.Name(nullptr));
        popup.SchoolYearsLeftText = CommonText("occupation_years_left") + " " + std::to_string(left);
        popup.Icon = GetButtonData(Type::CurrentOccupationProfile)->Icon;
        // Value and previous value are equal, because a profile reports a state and not a change.
        popup.InfoBarSettings = {{.Title = CommonText("occupation_grades"), .Value = grades, .PreviousValue = grades},
                                 PopularityBar(character)};
        popup.ActionButtonSetting = Ok();
        return popup;
    }
};

// The string is the name the system is registered under. It is given separately from the type and
// need not match it, as with ElementarySchool and PrimarySchool.
#define SCHOOL_SCREEN(Name, Taught) REGISTER_SYSTEM_AS(SchoolScreen<EducationType::Taught>, Name)
SCHOOL_SCREEN("ElementarySchool", PrimarySchool);
SCHOOL_SCREEN("MiddleSchool", MiddleSchool);
SCHOOL_SCREEN("HighSchool", HighSchool);
SCHOOL_SCREEN("CommunityCollege", CommunityCollege);
SCHOOL_SCREEN("University", University);
SCHOOL_SCREEN("MastersDegree", MastersDegree);
SCHOOL_SCREEN("Buissness", BusinessSchool);
SCHOOL_SCREEN("Law", LawSchool);
SCHOOL_SCREEN("Med", MedSchool);
SCHOOL_SCREEN("Nursy", NursingSchool);
SCHOOL_SCREEN("Pharm", PharmacistSchool);
SCHOOL_SCREEN("Vet", VeterinarySchool);
SCHOOL_SCREEN("Dantist", DentistrySchool);

} // namespace
