/*
 * Holds the steps shared by visits about having a child: drawing clinics with prices, letting the
 * character pick one, asking for a conception and phrasing the news. Conceive posts the request
 * under a fresh id and returns a flow that waits for the event with that id; Conceived reads the
 * kept event, so it belongs after that flow.
 */
#include "game/health/fertility/clinics/Clinics.h"

#include "game/core/Chance.h"
#include "game/core/text/TextFormats.h"
#include "game/health/HealthComponents.h"

using namespace Components;

REGISTER_SETTINGS(FertilityClinicSettings);

std::vector<Clinic> Clinics::Draw(int count, Range prices) {
    const auto& names = SettingsProvider::Get<FertilityClinicSettings>().Clinics;
    std::vector<Clinic> clinics;
    // All or nothing: three asked for from two names give an empty list, which Choose turns into a
    // closed visit.
    if (count > std::ssize(names)) return clinics;
    for (const std::string& name : Extensions::GetRandomElements(names, count))
        if (std::ranges::count(clinics, name, &Clinic::Name) == 0) clinics.push_back({name, prices.GetRandom()});
    return clinics;
}

void Clinics::CheckCount(ContentFaults& faults, int count) {
    faults.Require(count > 0 && count <= std::ssize(SettingsProvider::Get<FertilityClinicSettings>().Clinics),
                   "ClinicsCount", "none, or more than FertilityClinic.json has");
}

VisitStep Clinics::Choose(const char* text, std::vector<Clinic> clinics) {
    if (clinics.empty()) return [](Visit&) { return Treatment::Closed(); };
    return VisitSteps::Ask([text, clinics = std::move(clinics)](Visit& visit) {
        DefaultPopup popup{.ContentText = visit.Text(text)};
        // The buttons keep the order of the list, so the place of the pressed one is also the
        // clinic's index.
        for (const Clinic& clinic : clinics)
            popup.ActionsSettings.push_back(
                {.Title = clinic.Name, .Action = [&visit, clinic] { visit.Kept<Clinic>() = clinic; }});
        return popup;
    });
}

VisitFlow Clinics::Conceive(Visit& visit, ConceptionKidRequest request) {
    constexpr int patience = 10;
    // Replaces any id the caller has set, so that each wait matches its own answer and not that of
    // another request in the same run.
    request.ConceptionId = Chance().Guid();
    visit.World.Post(request);
    return {VisitSteps::Await<ConceptionKidEvent>(
        [id = request.ConceptionId](Visit&, ecs::Entity answer) {
            return answer.At<ConceptionKidEvent>().ConceptionId == id;
        },
        patience)};
}

bool Clinics::Conceived(Visit& visit) { return visit.Kept<ConceptionKidEvent>().isSuccesfull; }

ResultPopup Clinics::News(bool good, std::string text) {
    return {.ContentText = std::move(text),
            .HapticType = good ? HapticPattern::SoftImpact : HapticPattern::HeavyImpact};
}

std::string Clinics::About(Visit& visit, std::string_view key, const Npc& npc) {
    return StringUtils::Format(TextEnriching::EnrichText(visit.Text(key), npc),
                               {npc.PersonalRelationshipStatus(), npc.FirstName}, RegisterStringFormat);
}

bool Clinics::HadTransition() { return Visits::OfLife(reflect::NameOf(PlasticSurgeryType::GenderReassignment)) > 0; }
bool Clinics::WasSterilised() { return Visits::OfLife(reflect::NameOf(NavigationElementType::Sterility)) > 0; }
