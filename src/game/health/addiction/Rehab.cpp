/*
 * Three places that treat addiction, a clinic, a hypnotist and an alcohol club, all run by one
 * activity. Each place supplies a function that builds a Programme from its settings, and
 * Rehabilitation turns it into a lock, a popup with one button for each way, and a single attempt
 * at random odds. Success resets the addiction components that the addiction systems work on;
 * failure leaves them as they are. The programme is built anew for the lock and for the offer, so
 * both follow the current settings and visit count.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/ContentCheck.h"
#include "game/health/Treatment.h"
#include "game/health/addiction/Addictions.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEntry.h"

using namespace Components;

// Chances are in percent.

struct RehabSettings : Settings::Base {
    FIELDS(RehabSettings, _defaultCost, _defaultChances, _premiumCost, _premiumChances, _text)
    float _defaultCost = 0, _premiumCost = 0;
    FloatRange _defaultChances, _premiumChances;
    LocalizedText _text{"health/Rehab"};
};
REGISTER_SETTINGS(RehabSettings);

struct HypnotherapySettings : Settings::Base {
    FIELDS(HypnotherapySettings, _healChance, _cost, _happinessRange, _text)
    FloatRange _healChance;
    float _cost = 0;
    FloatRange _happinessRange; ///< added when it fails
    LocalizedText _text{"health/Hypnotherapy"};
};
REGISTER_SETTINGS(HypnotherapySettings);

struct AlcoholClubSettings : Settings::Base {
    FIELDS(AlcoholClubSettings, _healChances, _text)
    std::vector<FloatRange> _healChances; ///< for each visit of a year; the last for all that follow
    LocalizedText _text{"health/AlcoholClub"};

    // ClubProgramme copes with an empty list, but would then have no odds to offer.
    void Check(ContentFaults& faults) const { faults.Require(!_healChances.empty(), "_healChances", "no row"); }
};
REGISTER_SETTINGS(AlcoholClubSettings);
REGISTER_CONTENT_CHECK(AlcoholClubSettings);

namespace {

class RehabCategory : public NavigationDoor {
public:
    RehabCategory() : NavigationDoor(NavigationBlockType::Main, {NavigationElementType::RehabCategory}) {}

    // The category stays on display whatever its children answer for themselves.
    bool IgnoreChildrenDisplayCheck(NavigationElementType) override { return true; }
    bool IsEnable(NavigationElementType) override {
        auto me = Vitora::Model::Instance().GetCharacter();
        // Without a character the door stays closed.
        return me && me->GetAgeStage() > AgeStage::Teenager;
    }
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override {
        auto data = NavigationDoor::GetButtonData(type);
        data->Title = CommonText("rehab_title");
        // The closed door tells from what age it opens in place of its description.
        data->Description = data->DisableState ? LockedUntil(AdultAge) : CommonText("rehab_description");
        return data;
    }
};
REGISTER_SYSTEM(RehabCategory);

/// What one place offers against an addiction.
struct Programme {
    struct Way {
        // Both are text keys. A null PriceTitle makes Offer leave out the price line and the
        // paying steps, so Price is not read.
        const char *Button, *PriceTitle; ///< free without the second
        float Price;
        FloatRange Chances;
    };
    LocalizedText Words;
    std::vector<Way> Ways;
    // Restricts both sides: only alcohol opens the door, and only alcohol is healed.
    bool OnlyAlcohol = false;
    // Filled in by hypnosis alone; the other places leave the default.
    FloatRange HappinessOfFailure{};
};

Programme ClinicProgramme() {
    const auto& clinic = ActivitiesSettings::Get<RehabSettings>();
    return {clinic._text,
            {{"default_variant_button", "default_variant", clinic._defaultCost, clinic._defaultChances},
             {"premium_variant_button", "premium_variant", clinic._premiumCost, clinic._premiumChances}}};
}

Programme HypnosisProgramme() {
    const auto& hypnosis = ActivitiesSettings::Get<HypnotherapySettings>();
    return {.Words = hypnosis._text,
            .Ways = {{"start_button", "cost", hypnosis._cost, hypnosis._healChance}},
            .HappinessOfFailure = hypnosis._happinessRange};
}

Programme ClubProgramme() {
    const auto& club = ActivitiesSettings::Get<AlcoholClubSettings>();
    // The visits made so far, this one not included, because Attempt counts it only afterwards.
    // That makes the number usable as an index.
    auto visits = static_cast<std::size_t>(Visits::Today(reflect::NameOf(NavigationElementType::AlcoholicClub)));
    const auto& rows = club._healChances;
    // Past the end the last row repeats: with three rows, 0, 1, 2 and 5 earlier visits use rows 0,
    // 1, 2 and 2. The empty case goes first, since size() - 1 would wrap around to a huge number.
    FloatRange chances = rows.empty() ? FloatRange() : rows[std::min(visits, rows.size() - 1)];
    return {.Words = club._text, .Ways = {{"start_button", nullptr, 0, chances}}, .OnlyAlcohol = true};
}

class Rehabilitation : public Activity {
public:
    // Keeps the function rather than its result, so settings and visit counts are read when they
    // are needed.
    Rehabilitation(Type entry, Programme (*programme)()) : Activity(entry), _programme(programme) {}

private:
    ActivityAbout About(Type) const override {
        Programme programme = _programme();
        ActivityAbout about{.Words = programme.Words, .Title = "title", .Description = "description"};
        // Nothing to treat means a locked entry, also while there is no character. The club has a
        // text of its own, as somebody with another addiction can be locked out there.
        if (Complaints(programme).empty()) about.Locked = programme.OnlyAlcohol ? "locked" : "rehab_locked";
        return about;
    }

    Steps Flow(Visit&) override { return {Ask(&Rehabilitation::Offer)}; }

    /// The names of what it could help the character with.
    std::string Complaints(const Programme& programme) const {
        ecs::Entity me = _characters.First();
        if (!me) return {};
        // The club looks at the alcohol flag alone; the other places ask for all three addictions
        // and join the names with commas.
        if (programme.OnlyAlcohol)
            return me.GetOrAdd<AlcoholAddictionComponent>().HasAddiction ? CommonText("alco_addiction") : "";
        std::string names;
        for (const std::string& name : AddictionsSettings::GetAddictionsNames(me))
            names += (names.empty() ? "" : ", ") + name;
        return names;
    }

    // Builds the popup from the programme: the complaints go into the first half of the text, and
    // each way becomes one button with its own chain of steps.
    DefaultPopup Offer(Visit& visit) {
        const Programme programme = _programme();
        DefaultPopup popup{.ContentText = visit.Text("start_popup_half_1", {Complaints(programme)})};
        popup.ContentText += visit.Text("start_popup_half_2");
        for (const Programme::Way& way : programme.Ways) {
            Steps steps;
            if (way.PriceTitle) {
                popup.InfoPriceSettings.push_back(visit.PriceLine(way.PriceTitle, way.Price));
                // These come before the result step, so the attempt is made only after the price
                // is dealt with.
                steps = {Costs(way.Price), Pay()};
            }
            // Captures by value, because the button is pressed after this function has returned
            // and its local programme is gone. The odds are thus the ones that held when the popup
            // was built.
            steps.push_back(Result([=](Visit& staying) { return Attempt(staying, programme, way.Chances); }));
            popup.ActionsSettings.push_back(visit.Button(way.Button, steps));
        }
        auto& buttons = popup.ActionsSettings;
        // A lone start button gets cancel in front of it; with the clinic's two ways, cancel goes
        // last.
        buttons.insert(buttons.size() == 1 ? buttons.begin() : buttons.end(), visit.CancelButton());
        return popup;
    }

    static ResultPopup Attempt(Visit& visit, const Programme& programme, FloatRange chances) {
        // The chance itself is drawn from its range for each attempt. With a range of 20 to 40 it
        // may come out at 33, and then a draw of 30 heals.
        float drawn = Chance().Real(0, 100), chance = chances.GetRandom();
        // The club also counts a draw equal to the chance; elsewhere it has to be lower, so a
        // chance of 0 cannot succeed there.
        bool free = programme.OnlyAlcohol ? drawn <= chance : drawn < chance;
        if (free)
            Release(visit.MyEntity(), programme);
        else
            visit.My(ParameterType::Happiness).Inc(programme.HappinessOfFailure.GetRandom());
        // Counted after the draw, whether it worked or not, so that the next offer moves on to the
        // next row of chances.
        if (programme.OnlyAlcohol) Visits::TrackWithEvent(visit.Id());
        // One key picks both the popup text and the diary entry.
        std::string result = free ? "result_success" : "result_unsuccess";
        visit.Diary(result + "_agelog");
        return {.ContentText = visit.Text(result)};
    }

    // Puts in fresh components instead of removing the old ones, so levels and progress start over
    // and a later night begins the climb anew. Outside the club all three are reset, including
    // addictions the character did not have.
    static void Release(ecs::Entity me, const Programme& programme) {
        me.Put(AlcoholAddictionComponent{});
        if (programme.OnlyAlcohol) return;
        me.Put(DrugAddictionComponent{});
        me.Put(SexualAddictionComponent{});
    }

    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    Programme (*_programme)();
};

struct RehabActivity : Rehabilitation {
    RehabActivity() : Rehabilitation(Type::RehabActivity, ClinicProgramme) {}
};
REGISTER_SYSTEM(RehabActivity);

struct Hypnotherapy : Rehabilitation {
    Hypnotherapy() : Rehabilitation(Type::Hypnotherapy, HypnosisProgramme) {}
};
REGISTER_SYSTEM(Hypnotherapy);

struct AlcoholClub : Rehabilitation {
    // Differs from the other two only in its entry and its programme; the club's special rules all
    // follow from OnlyAlcohol.
    AlcoholClub() : Rehabilitation(Type::AlcoholicClub, ClubProgramme) {}
};
REGISTER_SYSTEM(AlcoholClub);

} // namespace
