#pragma once

#include "game/activities/common/Offers.h"
#include "game/core/ContentCheck.h"
#include "game/health/Treatment.h"
#include "game/health/fertility/Conception.h"

struct FertilityClinicSettings : Settings::Base {
    FIELDS(FertilityClinicSettings, Clinics)
    std::vector<std::string> Clinics; ///< names, the same in every language
};

struct Clinic {
    FIELDS(Clinic, Name, Price)
    std::string Name;
    std::int32_t Price = 0;
};

/// What the visits have in common that ask for a child, or for none.
namespace Clinics {

/// So many different ones, each with a price of its own. None when there are not so many.
std::vector<Clinic> Draw(int count, Range prices);
void CheckCount(ContentFaults& faults, int count);

/// The same for a whole year. Each activity has clinics of its own: its `Offer`, which derives from `Clinic`.
template<class Offer> std::vector<Clinic> OfTheYear(int count, Range prices) {
    auto offers = YearlyOffer<Offer>::Get([&] {
        std::vector<Offer> drawn;
        for (const Clinic& clinic : Draw(count, prices)) drawn.push_back({clinic});
        return drawn;
    });
    return {offers.begin(), offers.end()};
}

/// Asks with a button for each; afterwards `Kept<Clinic>()` is the one, and `Pressed` its place.
VisitStep Choose(const char* text, std::vector<Clinic> clinics);

/// Asks for the conception and waits for the answer, which is then `Kept<ConceptionKidEvent>()`.
VisitFlow Conceive(Visit& visit, Components::ConceptionKidRequest request);
bool Conceived(Visit& visit);
/// With the haptic of good or bad news.
ResultPopup News(bool good, std::string text);

/// With the tags filled for this NPC, and "{0}" for what they are to the character, "{1}" for their first name.
std::string About(Visit& visit, std::string_view key, const Npc& npc);

bool HadTransition();
bool WasSterilised();

} // namespace Clinics
