/*
 * Offers two treatments against illnesses of the mind in one popup, a consultation and shock
 * therapy. Flow has a single step, because each button brings its own: set the price, pay, show
 * the result. Both results go through Session, which draws for the cures and writes the diary, and
 * then differ in what they do to stress. The names of the treatments are also parts of the text
 * keys, so a further one needs texts of the same pattern.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Offers.h"
#include "game/core/Chance.h"
#include "game/core/MathUtils.h"
#include "game/health/Treatment.h"
#include "game/health/diseases/Diseases.h"
#include "game/model/CommonSettings.h"

struct PsychotherapistSettings : Settings::Base {
    FIELDS(PsychotherapistSettings, _age, _text)
    int _age = 10;
    LocalizedText _text{"health/Psychotherapist"};
};
REGISTER_SETTINGS(PsychotherapistSettings);

namespace {

/// Against what stress has done: a conversation, or the dearer and harder way that works more often.
class Psychotherapist : public Activity {
public:
    Psychotherapist() : Activity(Type::Psychotherapist) {}

private:
    ActivityAbout About(Type) const override {
        const auto& settings = ActivitiesSettings::Get<PsychotherapistSettings>();
        return {.MinAge = settings._age,
                .Words = settings._text,
                .Header = "header",
                .ParentsPayBelow = SettingsProvider::Get<CommonSettings>().Adulthood()};
    }

    Steps Flow(Visit&) override { return {Ask(&Psychotherapist::Offer)}; }

    DefaultPopup Offer(Visit& visit) {
        DefaultPopup popup{.ContentText = visit.Text("selecting_pp/text")};
        // Adds one treatment to the popup: its button and, unless the parents pay, a line with its
        // price.
        auto offer = [&](const std::string& name, float price, Step result) {
            if (!visit.ParentsPay())
                popup.InfoPriceSettings.push_back({.Title = visit.Text("selecting_pp/" + name + "_price"),
                                                   .Value = std::to_string(static_cast<int>(price))});
            popup.ActionsSettings.push_back(visit.Button(
                "selecting_pp/" + name + "_btn", {Costs(price), Treatment::Pay(HapticPattern::Selection), result}));
        };
        // One price is the base of both offers, so they keep their proportion: at 100 for the
        // consultation, shock therapy costs 350.
        float price = YearlyPrice(visit.Id(), Range(30, 199));
        offer("consultation", price, Result(&Psychotherapist::Consult));
        offer("shocktherapy", MathUtils::ToInt(price * 3.5f), Result(&Psychotherapist::Shock));
        return popup;
    }

    ResultPopup Consult(Visit& visit) {
        // Each illness has a chance of 50 percent here, against 70 for shock therapy.
        ResultPopup popup = Session(visit, "consultation", 50);
        visit.My(ParameterType::Stress).Dec(static_cast<float>(Range(1, 4).GetRandom()));
        Visits::TrackEvent(visit.Id());
        return popup;
    }

    ResultPopup Shock(Visit& visit) {
        ResultPopup popup = Session(visit, "shocktherapy", 70);
        // The price of the better chance: stress rises by a draw from the same range by which a
        // consultation lowers it.
        visit.My(ParameterType::Stress).Inc(static_cast<float>(Range(1, 4).GetRandom()));
        // The pain is a draw for display and depends neither on the stress added nor on the cures.
        popup.AddStatusBar({.Title = visit.Text("shocktherapy_result_pp/pain"), .Value = Roll(), .InvertValue = true});
        popup.SoundType = PopupSoundType::Pain;
        popup.HapticType = HapticPattern::Warning;
        return popup;
    }

    /// Cures each illness of the mind with this chance, and tells which.
    static ResultPopup Session(Visit& visit, const std::string& name, int percent) {
        std::string cured;
        for (const auto& disease : Diseases::Held(visit.Me(), DiseaseSettings::DiseasesType::B)) {
            // A draw below the percentage cures: at 50, a 49 does and a 50 does not. Each illness
            // has its own draw, so one session can cure several or none.
            if (Chance().Whole(100) >= percent) continue;
            Diseases::Cure(visit.MyEntity(), {disease});
            // The separator goes before each name but the first, which gives a list such as "a,
            // b".
            cured += (cured.empty() ? "" : ", ") + Diseases::KindOf(*disease).PlainName();
        }
        std::string text = visit.Text(name + "_result_pp/text"), diary = visit.Text("agelog/" + name);
        // The texts end without a full stop, so that the result can follow one.
        text += cured.empty() ? "." : ". " + visit.Text("result_pp/result", {cured});
        if (!cured.empty()) diary += " " + visit.Text("agelog/result", {cured});
        // Written directly and not by key, because the entry may be joined from two texts.
        visit.Me().AgeLog.AddRecord(diary);
        return {.HeaderText = visit.Text(name + "_result_pp/header"), .ContentText = text};
    }
};
REGISTER_SYSTEM(Psychotherapist);

} // namespace
