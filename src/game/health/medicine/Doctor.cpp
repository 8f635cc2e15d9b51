/*
 * Runs a visit to a doctor, from the choice between two of them to the cure of one disease. The
 * visit object carries the state from step to step: the chosen doctor, the finding picked from the
 * list and the price, which is set once for the look and again for the cure. A doctor's reputation
 * decides both what the look costs and which diseases come to light. When nothing is found, the
 * visit ends at the diagnosis and the later steps are not reached.
 */
#include "game/health/medicine/Doctor.h"

#include "engine/ecs/Catalog.h"
#include "game/activities/common/Offers.h"
#include "game/core/MathUtils.h"
#include "game/health/Treatment.h"
#include "game/health/diseases/Diseases.h"
#include "game/model/CommonSettings.h"

#include <cmath>

REGISTER_SETTINGS(DoctorSettings);
REGISTER_CONTENT_CHECK(DoctorSettings);
REGISTER_TRACK(YearlyOffer<DoctorsParams>);

// Every 25 percent of reputation is worth a level: 50 gives 2 and 100 gives 4.
float DoctorsParams::level() const { return MathUtils::ToInt(Reputation / 25); }
// The look costs the reputation without its fraction, so 72.6 percent comes to 72.
float DoctorsParams::price() const { return std::floor(Reputation); }

// A visit offers a pair, and Flow turns everybody away when there are fewer than two. The names
// are looked up by a key built from the ID, so each ID needs its text.
void DoctorSettings::Check(ContentFaults& faults) const {
    faults.Require(Doctors.size() >= 2, "Doctors", "fewer than two");
    for (const DoctorsParams& doctor : Doctors)
        faults.Require(LocalizationProvider::Has(_text, "doctor/name/" + doctor.ID), "ID", "no name for " + doctor.ID);
}

namespace {

class Doctor : public Activity {
public:
    Doctor() : Activity(Type::Doctor) {}

private:
    static constexpr std::size_t MostFindings = 3;
    // Shares ownership of the disease, so it stays valid from the diagnosis to the cure.
    struct Finding {
        std::shared_ptr<::Disease> Disease;
        int Price = 0; ///< of its cure
    };

    static const DoctorSettings& S() { return ActivitiesSettings::Get<DoctorSettings>(); }

    ActivityAbout About(Type) const override {
        return {.MinAge = S()._age,
                .Words = S()._text,
                .Header = "header",
                .ParentsPayBelow = SettingsProvider::Get<CommonSettings>().Adulthood()};
    }

    Steps Flow(Visit&) override {
        if (S().Doctors.size() < 2) return Treatment::Closed();
        // Price still holds the doctor's fee after the diagnosis, so the step in the middle must
        // replace it with that of the chosen cure before the second payment.
        return {Ask(&Doctor::ChooseDoctor),
                Treatment::Pay(HapticPattern::Selection),
                Result(&Doctor::Diagnose),
                [](Visit& visit) { visit.Price = static_cast<float>(visit.Chosen<Finding>().Price); },
                Treatment::Pay(HapticPattern::Selection),
                Result(&Doctor::Heal)};
    }

    DefaultPopup ChooseDoctor(Visit& visit) {
        DefaultPopup popup{.ContentText = visit.Text("accepting_pp/text")};
        auto pair = YearlyOffer<DoctorsParams>::Get([] { return Extensions::GetRandomElements(S().Doctors, 2); });
        for (const DoctorsParams& doctor : pair) {
            std::string name = visit.Text("doctor/prefix") + " " + visit.Text("doctor/name/" + doctor.ID);
            std::string standing = StringUtils::Format(
                "{0} {1:N0}{2}", {visit.Text("doctor/reputation"), doctor.Reputation, CommonText("percent_mark")});
            popup.InfoTextSettings.push_back({.Title = name, .Value = standing});
            // The doctor is copied into the action, because the pair is gone once this method
            // returns. The visit is held by reference and has to outlive the popup.
            popup.ActionsSettings.push_back({.Title = name, .Action = [&visit, doctor] {
                                                 visit.Kept<DoctorsParams>() = doctor;
                                                 visit.Price = doctor.price();
                                             }});
        }
        return popup;
    }

    /// What this doctor sees, each with the price of its cure.
    static std::shared_ptr<DropdownSettings<Finding>> Examine(Visit& visit) {
        auto findings = std::make_shared<DropdownSettings<Finding>>();
        findings->Title = visit.Text("dropdown");
        // Must come before the loop: the list is cut off at MostFindings, so the order of the
        // diseases decides which of them are shown.
        Diseases::Reorder(visit.Me());
        for (const auto& disease : visit.Me().CurrentDiseases) {
            const DiseaseSettings& kind = Diseases::KindOf(*disease);
            // A doctor with a reputation of 50 has level 2 and passes over a disease that asks for
            // 3. Type B is left out whatever the level. What is skipped here is not mentioned in
            // the list.
            if (visit.Kept<DoctorsParams>().level() < kind.DoctorLevel || kind.Is(DiseaseSettings::DiseasesType::B) ||
                findings->DropdownContent.size() == MostFindings)
                continue;
            // Kept in the finding, so that the price shown is also the one charged later.
            int price = Range(500, 1499).GetRandom();
            std::string name = Extensions::Capitalize(kind.PlainName());
            findings->Add(visit.ParentsPay() ? name : name + " (" + std::to_string(price) + " $)", {disease, price});
        }
        // A single finding is selected beforehand; with several, no default is set here.
        if (findings->DropdownContent.size() == 1) findings->DefaultIndex = 0;
        return findings;
    }

    DefaultPopup Diagnose(Visit& visit) {
        DefaultPopup popup{.HeaderText = visit.Text("diagnosis_pp/header"), .HapticType = HapticPattern::MediumImpact};
        auto findings = Examine(visit);
        // Ending here keeps the visit from the second payment and from Heal, which both need a
        // chosen finding.
        if (findings->DropdownContent.empty()) {
            popup.ContentText = visit.Text(WithoutFindings(visit.Me()));
            popup.ActionsSettings = {visit.Button("ok", {End()})};
            return popup;
        }
        popup.ContentText = visit.Text("diagnosis_pp/text") + "\n\n";
        popup.ContentText += visit.Text("diagnosis_pp/diagnosis");
        popup.DropdownSettings = {findings};
        popup.ActionsSettings = {visit.ChoiceButton("heal_btn")};
        return popup;
    }

    // Expects that Examine found nothing. Diseases of type B are named first as the reason, even
    // if others were beyond the doctor's level as well.
    static const char* WithoutFindings(const Character& me) {
        if (me.CurrentDiseases.empty()) return "diagnosis_pp/healthy";
        return Diseases::Held(me, DiseaseSettings::DiseasesType::B).empty() ? "diagnosis_pp/unsuccesful"
                                                                            : "diagnosis_pp/psycho";
    }

    ResultPopup Heal(Visit& visit) {
        // A copy of the pointer, since the name of the disease is still needed after the cure. The
        // other findings stay uncured.
        auto disease = visit.Chosen<Finding>().Disease;
        Diseases::Cure(visit.MyEntity(), {disease});
        Visits::TrackEvent(visit.Id());
        visit.Diary("agelog");
        return {.ContentText = visit.Text("healing_pp/succesful", {Diseases::KindOf(*disease).PlainName()})};
    }
};
REGISTER_SYSTEM(Doctor);

} // namespace
