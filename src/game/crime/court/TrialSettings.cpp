/*
 * Supplies the words, terms and lawyers that the court's popups share. `DrawLawyers` prices every
 * lawyer type through `LawyerPrice`, and `OfferLawyers` turns that list into a dropdown and a
 * price list. The content check guards the one price that the charges rely on.
 */
#include "game/crime/court/TrialSettings.h"

#include "game/core/ContentCheck.h"
#include "game/core/MathUtils.h"
#include "game/model/occupation/underworld/Prison.h"
#include "game/ui/popups/DefaultPopup.h"

REGISTER_SETTINGS(TrialActivitySettings);
REGISTER_CONTENT_CHECK(TrialActivitySettings);

int TrialActivitySettings::LawyerPrice(LawyerCourtType type) const {
    auto row = std::ranges::find(CourtLawyers, type, &LawyerClass::LawyerCourtType);
    return row == CourtLawyers.end() ? 0 : row->Price.GetRandom();
}

void TrialActivitySettings::Check(ContentFaults& faults) const {
    // Both ends of the range must be 0, as 0 to 5 could still draw a price. No row at all passes
    // too, because `LawyerPrice` then gives 0.
    for (const LawyerClass& row : CourtLawyers)
        faults.Require(row.LawyerCourtType != LawyerCourtType::FreeLawyer || (row.Price.Min == 0 && row.Price.Max == 0),
                       "CourtLawyers", "FreeLawyer has a price, so who is poor could never leave the charges");
}

namespace Court {

// A key may have several variants, so two calls with it can return different wordings.
std::string Text(std::string_view key, const std::vector<StringUtils::Argument>& arguments) {
    return StringUtils::Format(
        LocalizationProvider::GetRandom(SettingsProvider::Get<TrialActivitySettings>().Text, key), arguments);
}

std::string TermText(int years, bool life) {
    return life ? CommonText("life_sentence") : Text(years == 1 ? "term_1_year" : "term", {years});
}

std::vector<InfoTextSettings> SentenceLines(const Prison& prison) {
    std::vector<InfoTextSettings> lines{
        {.Title = Text("sentence"), .Value = TermText(prison.SentenceTerm().TotalYears(), prison.LifeSentence())},
        {.Title = Text("detention_facility"), .Value = prison.Name(nullptr)}};
    if (prison.Configuration.IsForAdults())
        lines.push_back({.Title = Text("prison_security_level"), .Value = prison.Configuration.SecurityLevelName()});
    return lines;
}

std::vector<Lawyer> DrawLawyers() {
    std::vector<Lawyer> lawyers;
    // A new enumerator shows up here by itself, but needs a text under its lower-case name, such
    // as `lawyer/freelawyer` for FreeLawyer.
    for (LawyerCourtType type : reflect::ValuesOf<LawyerCourtType>())
        lawyers.push_back({type, Text("lawyer/" + text::Lower(reflect::NameOf(type))),
                           SettingsProvider::Get<TrialActivitySettings>().LawyerPrice(type)});
    return lawyers;
}

void OfferLawyers(DefaultPopup& popup, const std::vector<Lawyer>& lawyers) {
    auto dropdown = std::make_shared<DropdownSettings<Lawyer>>();
    dropdown->Title = Text("lawyer");
    for (const Lawyer& lawyer : lawyers) {
        // The whole Lawyer is the value, so `Hire` charges the price shown here instead of drawing
        // again.
        dropdown->Add(lawyer.Name, lawyer);
        popup.InfoPriceSettings.push_back({.Title = lawyer.Name, .Value = MathUtils::ToMoneyString(lawyer.Price)});
    }
    popup.DropdownSettings.push_back(dropdown);
}

} // namespace Court
