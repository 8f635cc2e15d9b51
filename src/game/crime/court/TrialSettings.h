#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/core/text/StringUtils.h"
#include "game/crime/court/CourtComponents.h"
#include "game/ui/popups/parts/InfoElements.h"

class ContentFaults;
struct DefaultPopup;

struct TrialActivitySettings : Settings::Base {
    struct LawyerClass {
        FIELDS(LawyerClass, LawyerCourtType, Price)
        ::LawyerCourtType LawyerCourtType{};
        Range Price;
    };
    FIELDS(TrialActivitySettings, Text, CourtLawyers, ValueLifeSentence, ConfessIcon, VerdictIcon)
    LocalizedText Text{"crime/Trial"};
    std::vector<LawyerClass> CourtLawyers;
    float ValueLifeSentence = 30; ///< from so many years on it is life
    ui::Sprite ConfessIcon, VerdictIcon;

    /// A fresh draw; a lawyer without a row is free.
    int LawyerPrice(LawyerCourtType type) const;
    void Check(ContentFaults& faults) const;
};

/// What the charges, the verdict, an appeal and the capture of an escapee share.
namespace Court {

std::string Text(std::string_view key, const std::vector<StringUtils::Argument>& arguments = {});
/// "7 years", or life.
std::string TermText(int years, bool life);
/// Sentence, facility and, for adults, security level of a place that was just made.
std::vector<InfoTextSettings> SentenceLines(const Prison& prison);

/// The value of the dropdown that `OfferLawyers` makes.
struct Lawyer {
    LawyerCourtType Type{};
    std::string Name;
    int Price = 0;
};
/// The three, at prices that are drawn now.
std::vector<Lawyer> DrawLawyers();
void OfferLawyers(DefaultPopup& popup, const std::vector<Lawyer>& lawyers);

} // namespace Court
