/*
 * Defines the work that a survivor can do by profession, each kind as a settings type and a
 * registered system. SpecialistWork sets the common terms: who is listed, how much trust is needed
 * and which resource pays. The kinds differ mainly in Decide, which gives a fixed success, one of
 * two ends by chance, or a variant rolled from ranges. Conversation then takes the price and
 * applies the changes that Decide put in the outcome, so nothing here moves a parameter itself.
 */
#include "engine/Reflect.h"
#include "engine/ecs/Catalog.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/rules/Price.h"
#include "game/adventure/core/rules/Rolls.h"
#include "game/adventure/talk/Conversation.h"
#include "game/core/ContentCheck.h"
#include "game/core/NavigationElementType.h"
#include "game/core/Range.h"
#include "game/core/SettingsProvider.h"
#include "game/model/looks/Emotions.h"
#include "game/model/parameters/Parameter.h"
#include "game/model/parameters/Parameters.h"

namespace Adventure {

// What only a specialist can do.

struct WorkSettings : ConversationSettings {
    // The button is shown only for a survivor of this profession.
    FIELDS_OF(WorkSettings, ConversationSettings, _npcProfessionType)
    NpcProfessionType _npcProfessionType{};
};

struct AdventureTradeJokesSettings : WorkSettings {
    FIELDS_OF(AdventureTradeJokesSettings, WorkSettings, _animationTypes, _willpowerRange)
    std::vector<Emotion> _animationTypes;
    // The amount drawn from this goes to the castaway's Mind parameter.
    FloatRange _willpowerRange;
};
REGISTER_SETTINGS(AdventureTradeJokesSettings);

struct AdventureFixCampFacilitiesSettings : WorkSettings {
    FIELDS_OF(AdventureFixCampFacilitiesSettings, WorkSettings, _animationTypes, _moraleRange)
    std::vector<Emotion> _animationTypes;
    // The amount drawn from this goes to the camp's Mood parameter.
    FloatRange _moraleRange;
};
REGISTER_SETTINGS(AdventureFixCampFacilitiesSettings);

/// Work that goes well up to a chance: then the first variant counts, else the last.
template<class Variant> struct TwoWaySettings : WorkSettings {
    FIELDS_OF(TwoWaySettings, WorkSettings, _defaultChance, _resultVariants)
    float _defaultChance = 0;
    std::vector<Variant> _resultVariants;

    const Variant& VariantFor(bool wentWell) const {
        // With three variants the indexes used are 0 and 2, and the middle one is never taken;
        // with a single variant both ways lead to it. On an empty list at throws for either way,
        // hence the check below.
        return _resultVariants.at(wentWell ? 0 : _resultVariants.size() - 1);
    }
    void Check(ContentFaults& faults) const { faults.Require(!_resultVariants.empty(), "_resultVariants", "is empty"); }
};

struct DrillVariant {
    FIELDS(DrillVariant, LocalizationKey, TrustResult, HealthResult, AnimationTypes)
    std::string LocalizationKey;
    // Trust is drawn anew from a range each time, while the health amount is fixed.
    FloatRange TrustResult;
    float HealthResult = 0;
    std::vector<Emotion> AnimationTypes;
};
// A type of its own with no further fields, so that it can be registered and fetched apart from
// other two-way settings.
struct AdventureDrillSettings : TwoWaySettings<DrillVariant> {};
REGISTER_SETTINGS(AdventureDrillSettings);
REGISTER_CONTENT_CHECK(AdventureDrillSettings);

struct TreatmentVariant {
    FIELDS(TreatmentVariant, LocalizationKey, HeatlhResult, AnimationTypes)
    std::string LocalizationKey;
    // Drawn from only when the treatment helps; the variant for failure needs no amount here.
    FloatRange HeatlhResult;
    std::vector<Emotion> AnimationTypes;
};
struct AdventureNpcAskForTreatmentSettings : TwoWaySettings<TreatmentVariant> {};
REGISTER_SETTINGS(AdventureNpcAskForTreatmentSettings);
REGISTER_CONTENT_CHECK(AdventureNpcAskForTreatmentSettings);

/// The first variant is the catch and the last the worst; those between them move the trust.
struct AdventureSendHuntingSettings : WorkSettings {
    struct Variant {
        FIELDS(Variant, LocalizationKey, ChanceRange, Supplies, Trust, NpcDeath, CampMorale, AnimationTypes)
        std::string LocalizationKey;
        Range ChanceRange;
        // Which amount counts depends on the variant's place in the list: Supplies for the first,
        // CampMorale for the last and Trust for those between. The other amounts of a variant are
        // ignored, so reordering the list changes what the work does.
        FloatRange Supplies, Trust;
        bool NpcDeath = false;
        float CampMorale = 0;
        std::vector<Emotion> AnimationTypes;
    };
    FIELDS_OF(AdventureSendHuntingSettings, WorkSettings, _resultVariants)
    std::vector<Variant> _resultVariants;

    void Check(ContentFaults& faults) const {
        // Decide gives no outcome for a roll outside all ranges, so the ranges have to be checked
        // as a set.
        RequireEveryRoll(faults, "_resultVariants", _resultVariants, &Variant::ChanceRange);
    }
};
REGISTER_SETTINGS(AdventureSendHuntingSettings);
REGISTER_CONTENT_CHECK(AdventureSendHuntingSettings);

namespace {

// The terms that all specialists share. A subclass names the button and the paying resource, and
// ConversationWith adds the settings.
class SpecialistWork : public Conversation {
public:
    SpecialistWork(NavigationElementType type, CharacterParameterType paidWith)
        : Conversation(type), _paidWith(paidWith) {}

protected:
    const WorkSettings& Tuning() const override = 0;

private:
    // This turns off the refusal for lack of resources, takes the button's words from the work's
    // own text and has the survivor's details filled into the bubble.
    bool IsWork() const override { return true; }
    bool IsListedFor(ecs::Entity survivor) const override {
        // The profession is optional, and an empty one equals no value, so a survivor without a
        // profession is not listed.
        return ProfessionOf(survivor) == Tuning()._npcProfessionType;
    }
    bool IsOpenTo(ecs::Entity survivor) const override {
        // Reaching the limit is enough here: with 30 set, a trust of 30 passes, where the base
        // would ask for more. Without a limit the trust must be at least 0.
        return StandingOf(survivor, NpcParameterType::Trust).Value() >= Tuning()._minTrust.value_or(0);
    }
    // Charges the resource given to the constructor instead of always Endurance, and keeps the
    // entry even at a price of 0.
    Price Cost() const override { return {{{_paidWith, Tuning()._price}}}; }

    const CharacterParameterType _paidWith;
};

class AdventureNpcTradeJokes : public ConversationWith<AdventureTradeJokesSettings, SpecialistWork> {
public:
    AdventureNpcTradeJokes() : ConversationWith(NavigationElementType::TradeJokes, CharacterParameterType::Endurance) {}

private:
    std::optional<Outcome> Decide(ecs::Entity) const override {
        // The fields are given by position: key, emotions, changes. Those left out keep their
        // defaults, so nobody dies and the screen stays. The key leads to the texts
        // result_success, agelog_success and bubble_success.
        return Outcome{"success",
                       Tuning()._animationTypes,
                       {{&Island().ValueOf(CharacterParameterType::Mind), Tuning()._willpowerRange.GetRandom(),
                         Tuning()._text("statusbar")}}};
    }
};
REGISTER_SYSTEM(AdventureNpcTradeJokes);

class AdventureNpcFixCampFacilities : public ConversationWith<AdventureFixCampFacilitiesSettings, SpecialistWork> {
public:
    AdventureNpcFixCampFacilities()
        : ConversationWith(NavigationElementType::FixCampFacilities, CharacterParameterType::Supplies) {}

private:
    std::optional<Outcome> Decide(ecs::Entity) const override {
        // Has no roll for failure either; chance decides only how much the mood changes.
        return Outcome{"success",
                       Tuning()._animationTypes,
                       {{&Island().ValueOf(CampParameterType::Mood), Tuning()._moraleRange.GetRandom(),
                         Tuning()._text("statusbar")}}};
    }
};
REGISTER_SYSTEM(AdventureNpcFixCampFacilities);

class AdventureNpcDrill : public ConversationWith<AdventureDrillSettings, SpecialistWork> {
public:
    AdventureNpcDrill() : ConversationWith(NavigationElementType::Drill, CharacterParameterType::Endurance) {}

private:
    const char* Question() const override { return "accept"; }
    std::optional<Outcome> Decide(ecs::Entity survivor) const override {
        // The chance itself still counts as success: with 70 set, a roll of 70 takes the first
        // variant and 71 the last.
        const DrillVariant& variant = Tuning().VariantFor(RollPercent() <= Tuning()._defaultChance);
        // Both changes are listed without a test for 0, so the health bar appears even for a
        // variant that leaves health alone.
        return Outcome{variant.LocalizationKey,
                       variant.AnimationTypes,
                       {{&StandingOf(survivor, NpcParameterType::Trust), variant.TrustResult.GetRandom(),
                         About(survivor, Tuning()._text("trust_statusbar"))},
                        {&Island().ValueOf(CharacterParameterType::Health), variant.HealthResult,
                         Tuning()._text("health_statusbar")}}};
    }
};
REGISTER_SYSTEM(AdventureNpcDrill);

class AdventureNpcAskForTreatment : public ConversationWith<AdventureNpcAskForTreatmentSettings, SpecialistWork> {
public:
    AdventureNpcAskForTreatment()
        : ConversationWith(NavigationElementType::AskForTreatment, CharacterParameterType::Supplies) {}

private:
    std::optional<Outcome> Decide(ecs::Entity) const override {
        Parameter& health = Island().ValueOf(CharacterParameterType::Health);
        // Half of the missing health is added to the default chance. With a health of 40 and a
        // default of 20 this is 60 * 0.5 + 20 = 50, while full health leaves just the 20.
        const bool helps =
            RollPercent() <= (100 - health.Value()) * 0.5f + Tuning()._defaultChance; // the worse, the likelier
        const TreatmentVariant& variant = Tuning().VariantFor(helps);
        Outcome outcome{variant.LocalizationKey, variant.AnimationTypes};
        // A failure adds no change and no bar, yet it is still told, paid for and counted as an
        // attempt.
        if (helps) outcome.Changes.push_back({&health, variant.HeatlhResult.GetRandom(), Tuning()._text("statusbar")});
        return outcome;
    }
};
REGISTER_SYSTEM(AdventureNpcAskForTreatment);

class AdventureNpcSendHunting : public ConversationWith<AdventureSendHuntingSettings, SpecialistWork> {
public:
    AdventureNpcSendHunting()
        : ConversationWith(NavigationElementType::SendHunting, CharacterParameterType::Supplies) {}

private:
    const char* Question() const override { return "accept"; }
    std::optional<Outcome> Decide(ecs::Entity survivor) const override {
        const auto& variants = Tuning()._resultVariants;
        const auto* variant = RollAmong(variants, &AdventureSendHuntingSettings::Variant::ChanceRange);
        // Leaving here also means that front and back below are read from a list with at least one
        // variant.
        if (!variant) return std::nullopt;
        Outcome outcome{
            .Key = variant->LocalizationKey, .Emotions = variant->AnimationTypes, .Dies = variant->NpcDeath};
        // As in the rolled conversations, a death leaves the survivor's screen without waiting for
        // the popup to close.
        if (variant->NpcDeath) outcome.LeavesScreen = Outcome::Leaves::AtOnce;
        auto move = [&](Parameter& parameter, float by) {
            // The title is looked up by the variant's key, so each variant needs its own statusbar
            // text. There is no test for 0: exactly one bar is shown whatever the amount.
            outcome.Changes.push_back({&parameter, by, About(survivor, Tuning()._text("statusbar_" + outcome.Key))});
        };
        // Compares keys, not positions, so a variant that repeats the first key also brings
        // supplies. With four different keys, the first moves supplies, the fourth the camp's mood
        // and the two between them trust. A list of one takes this first branch.
        if (outcome.Key == variants.front().LocalizationKey)
            move(Island().ValueOf(CharacterParameterType::Supplies), variant->Supplies.GetRandom());
        else if (outcome.Key == variants.back().LocalizationKey)
            move(Island().ValueOf(CampParameterType::Mood), variant->CampMorale);
        else
            move(StandingOf(survivor, NpcParameterType::Trust), variant->Trust.GetRandom());
        return outcome;
    }
};
REGISTER_SYSTEM(AdventureNpcSendHunting);

} // namespace
} // namespace Adventure
