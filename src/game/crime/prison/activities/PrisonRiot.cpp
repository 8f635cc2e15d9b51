/*
 * Stages a prison riot: the player picks a weapon and a target in Plan, and Riot sets the rioters'
 * strength against a roll. A win wrecks the target, which puts a lasting parameter modifier on the
 * character; a loss adds stress instead. Either way the riot is tracked, authority, danger and
 * diligence change, the sentence grows and health drops. Wreck keeps the modifiers on the entity
 * and the RiotTargets track in step through shared ids, so the two must be changed together.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/sport/MartialSettings.h"
#include "game/core/ContentCheck.h"
#include "game/crime/prison/PrisonActivity.h"
#include "game/health/HealthComponents.h"
#include "game/meta/WeeklyEventSteps.h"
#include "game/model/parameters/ParameterModifier.h"
#include "game/model/tracker/Tracker.h"

using namespace Components;

ENUM(RiotTargetType, Medecine, TV, Books, Pairdresser, Soap)

struct RiotWeaponSettings {
    FIELDS(RiotWeaponSettings, LocalizationKey, AddSuccessChance, AddYears)
    std::string LocalizationKey;
    // The first is added to the strength in percentage points; the second lengthens the sentence,
    // won or lost.
    Range AddSuccessChance, AddYears;
};
/// What is wrecked is missed: each year, for some years.
struct RiotTargetSettings {
    FIELDS(RiotTargetSettings, RiotTargetType, LocalizationKey, IncedParameter, IncValue, incDurationYears)
    ::RiotTargetType RiotTargetType{};
    std::string LocalizationKey;
    ParameterType IncedParameter{};
    // The value goes into the modifier with its sign unchanged, so a loss has to be written as a
    // negative number.
    int IncValue = 0, incDurationYears = 0;
};
struct SecuritylevelCafSettings {
    FIELDS(SecuritylevelCafSettings, securityLevel, securityLevelCaf)
    SecurityLevel securityLevel{};
    // A divisor: 2 halves the strength, 0.5 doubles it.
    float securityLevelCaf = 1;
};

struct RiotTargetData {
    FIELDS(RiotTargetData, RiotTargetType, ParamModifierId)
    ::RiotTargetType RiotTargetType{};
    // The id of the modifier made for this target, by which Wreck finds it again to restart or
    // remove it.
    std::string ParamModifierId;
};
/// What was wrecked last, the oldest first. The latest track holds.
struct RiotTargets {
    FIELDS(RiotTargets, Targets)
    std::vector<RiotTargetData> Targets;
};
REGISTER_TRACK(RiotTargets);

struct PrisonRiotSettings : Settings::Base {
    FIELDS(PrisonRiotSettings, CountPerIteration, RiotWeapons, RiotTargets, SecuritylevelCaf, TeenPrisonSecurityCaf,
           SuccesAuthotityInc, SuccesDangerousInc, SuccesHealthsDec, SuccesDiligenceDec, UnsuccesAuthotityInc,
           UnsuccesDangerousInc, UnsuccesStressInc, UnsuccesHealthsDec, UnsuccesDiligenceDec, GuardsCount, RebelsCount,
           _maxTargets, Text)
    int CountPerIteration = 1;
    std::vector<RiotWeaponSettings> RiotWeapons;
    std::vector<RiotTargetSettings> RiotTargets;
    std::vector<SecuritylevelCafSettings> SecuritylevelCaf;
    float TeenPrisonSecurityCaf = 3;
    float SuccesAuthotityInc = 10, SuccesDangerousInc = 10, SuccesHealthsDec = 10, SuccesDiligenceDec = 15;
    float UnsuccesAuthotityInc = 4, UnsuccesDangerousInc = 4, UnsuccesStressInc = 5, UnsuccesHealthsDec = 15,
          UnsuccesDiligenceDec = 15;
    Range GuardsCount{2, 10}, RebelsCount{7, 15}; ///< who are hurt
    // How many targets may stay wrecked at once; one more pushes out the oldest.
    int _maxTargets = 2;
    LocalizedText Text{"crime/PrisonRiot"};

    /// What the rioters' strength is divided by; 0 for a level without its row.
    float SecurityOf(std::optional<SecurityLevel> level) const {
        // A prison without a security level counts as a teen prison.
        if (!level) return TeenPrisonSecurityCaf;
        auto row = std::ranges::find(SecuritylevelCaf, *level, &SecuritylevelCafSettings::securityLevel);
        return row == SecuritylevelCaf.end() ? 0 : row->securityLevelCaf;
    }
    void Check(ContentFaults& faults) const {
        faults.Require(!RiotWeapons.empty(), "RiotWeapons", "there is none");
        faults.Require(!RiotTargets.empty(), "RiotTargets", "there is none");
        // Wreck recognises a target by its type alone, so two rows of one type would pass for the
        // same target.
        faults.RequireDistinct("RiotTargets", RiotTargets, &RiotTargetSettings::RiotTargetType);
        faults.Require(_maxTargets > 0, "_maxTargets", "below 1");
        // A missing row and a divisor of 0 or less are reported alike, since SecurityOf gives 0
        // for the former.
        for (SecurityLevel level : reflect::ValuesOf<SecurityLevel>())
            faults.Require(SecurityOf(level) > 0, "SecuritylevelCaf", reflect::NameOf(level) + " has no row");
    }
};
REGISTER_SETTINGS(PrisonRiotSettings);
REGISTER_CONTENT_CHECK(PrisonRiotSettings);

namespace {

class PrisonRiot : public PrisonActivity {
    ecs::Service<Tracker> _tracker{this};

public:
    PrisonRiot() : PrisonActivity(Type::PrisonRiot) {}

private:
    static const PrisonRiotSettings& S() { return ActivitiesSettings::Get<PrisonRiotSettings>(); }
    ActivityAbout About(Type) const override {
        // The limit is set through LocksAfter here, not through a Limit step as in the other
        // activities.
        return {.Words = S().Text, .Title = "title", .Description = "description", .LocksAfter = S().CountPerIteration};
    }
    Steps Inside(Visit&) override { return {Ask(&PrisonRiot::Plan), Result(&PrisonRiot::Riot)}; }

    DefaultPopup Plan(Visit& visit) {
        // The lambda is generic because weapon and target rows both carry a LocalizationKey.
        auto nameOf = [&](const auto& row) { return text::UpperFirst(visit.Text(row.LocalizationKey)); };
        return {.ContentText = visit.Text("main_text"),
                .ActionsSettings = {visit.ChoiceButton("start"), visit.Button("decline", {End()})},
                .DropdownSettings = {DropdownOf(visit.Text("choose_wep"), S().RiotWeapons, nameOf),
                                     DropdownOf(visit.Text("choose_target"), S().RiotTargets, nameOf)}};
    }

    ResultPopup Riot(Visit& visit) {
        // The two dropdowns are told apart by the type of their rows, so a third one with either
        // type would be ambiguous.
        const auto weapon = visit.Chosen<RiotWeaponSettings>();
        const auto target = visit.Chosen<RiotTargetSettings>();
        // Tracked before the outcome is known, so a lost riot counts as well.
        Visits::Track(visit.Id());
        float strength = Strength(visit) + static_cast<float>(weapon.AddSuccessChance.GetRandom());
        // A strength of 35 with a weapon bonus of 10 makes 45: a roll of 44 wins, 45 loses.
        bool won = RollPercent() < strength;

        // Win and loss move these three in the same direction and differ only in size, by default
        // 10 against 4 for authority.
        visit.My(Value::Authority).Inc(won ? S().SuccesAuthotityInc : S().UnsuccesAuthotityInc);
        visit.My(Value::Dangerous).Inc(won ? S().SuccesDangerousInc : S().UnsuccesDangerousInc);
        visit.My(Value::Diligence).Dec(won ? S().SuccesDiligenceDec : S().UnsuccesDiligenceDec);
        if (won)
            Wreck(visit.MyEntity().GetOrAdd<ParameterModifierComponent>(), target);
        else
            visit.My(Value::Stress).Inc(S().UnsuccesStressInc);
        visit.Diary(won ? "success_log" : "unsuccess_log", {visit.Text(target.LocalizationKey)});
        PostWeeklyStep(Home(), RiotEvent{});
        // The years depend on the weapon and not on the outcome.
        Extensions::AddSentence(visit.MyEntity(), WorldDate::FromYears(weapon.AddYears.GetRandom()));
        return Aftermath(visit, won);
    }

    float Strength(Visit& visit) const {
        const Prison* prison = PrisonOf(visit.Me());
        // No prison and a level without a row both come out as 0. The next line then returns
        // before the division, which leaves only the weapon's bonus.
        float security = prison ? S().SecurityOf(prison->Configuration.SecurityLevel) : 0;
        if (security <= 0) return 0;
        float martial = 0;
        // Only the best style counts, not the sum. Without any martial level the danger value
        // drops out and physical skill stands alone.
        for (const auto& style : SettingsProvider::Get<MartialSettings>()._martialsCategorySettings)
            martial = std::max(martial, style.GetCurrentLevel(*_tracker));
        // With martial level 2, danger 20, physical skill 30 and a divisor of 2 this gives (2 * 20
        // + 30) / 2 = 35.
        return (martial * visit.My(Value::Dangerous).Value() + visit.My(SkillType::Physical).Value()) / security;
    }

    /// Only the last few targets stay wrecked, and none is missed twice over.
    void Wreck(ParameterModifierComponent& modifiers, const RiotTargetSettings& target) {
        auto tracks = _tracker->GetTracks<RiotTargets>();
        // Each track holds the full list, so the last one is enough; before the first win the list
        // starts empty.
        auto wrecked = tracks.empty() ? std::vector<RiotTargetData>() : tracks.back().Data.Targets;
        if (auto known = std::ranges::find(wrecked, target.RiotTargetType, &RiotTargetData::RiotTargetType);
            known != wrecked.end()) {
            // A target wrecked again gets no second modifier: the progress of the old one goes
            // back to 0. It also keeps its place in the list, so it is pushed out no later than
            // before.
            for (const auto& modifier : modifiers.ParameterModifiers)
                if (modifier->ModifierId == known->ParamModifierId) modifier->SetCurrentProgress(0);
        } else {
            // With a maximum of 2 and TV and Books on the list, wrecking Soap removes the modifier
            // of TV and leaves Books and Soap. The check for an empty list keeps front() valid
            // even for a maximum of 0.
            if (!wrecked.empty() && std::ssize(wrecked) >= S()._maxTargets) {
                std::erase_if(modifiers.ParameterModifiers, [&](const auto& modifier) {
                    return modifier->ModifierId == wrecked.front().ParamModifierId;
                });
                // This has to follow the removal above, which reads the id from the front entry.
                wrecked.erase(wrecked.begin());
            }
            // The entry goes in first because the modifier below takes its id from back().
            wrecked.push_back({target.RiotTargetType, BaseObject::NewId()});
            modifiers.Add(std::make_shared<ParameterModifier>(
                ParameterModifier{target.incDurationYears,
                                  {{target.IncedParameter, static_cast<float>(target.IncValue)}},
                                  wrecked.back().ParamModifierId}));
        }
        // The list is tracked after a repeat as well, so the latest track is complete in either
        // case.
        _tracker->Track(RiotTargets{std::move(wrecked)});
    }

    ResultPopup Aftermath(Visit& visit, bool won) {
        int guards = S().GuardsCount.GetRandom();
        int rebels = S().RebelsCount.GetRandom();
        std::string text = visit.Text(won ? "success_text" : "unsuccess_text");
        text += "\n" + visit.Text("victims_count", {guards, rebels});
        // The cause comes first: a death does not wait for the popup's button.
        visit.MyEntity().Put(HealthComponent{false, DeathType::PrisonRiot, visit.Text("death_text"), true});
        // The loss is a negative increase, by default 10 after a win and 15 after a defeat.
        visit.My(Value::Health).Inc(-(won ? S().SuccesHealthsDec : S().UnsuccesHealthsDec));
        // The bars are built after all changes to the four values, the health loss included.
        ResultPopup popup =
            Outcome(text, Bars(visit, {Value::Dangerous, Value::Authority, Value::Diligence, Value::Health}),
                    won ? HapticPattern::MediumImpact : HapticPattern::Failure);
        popup.AddButton(visit.Button("stop_riot_btn"));
        return popup;
    }
};
REGISTER_SYSTEM(PrisonRiot);

} // namespace
