/*
 * Defines the conversations that need no profession, each as a settings type joined to a
 * registered system. Conversation drives them and calls the overrides here for the gate, the
 * question, the price and the outcome. RolledConversation turns the variant picked by a roll into
 * a list of parameter changes, and Courtship puts further gates before the same roll.
 * AdventureNpcConsume rolls nothing: it opens when supplies are low and takes its first variant.
 * Decide only describes the changes, which Conversation applies after the price is paid.
 */
#include "engine/Reflect.h"
#include "engine/ecs/Catalog.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/rules/Price.h"
#include "game/adventure/core/rules/Rolls.h"
#include "game/adventure/talk/Conversation.h"
#include "game/core/ContentCheck.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/NavigationElementType.h"
#include "game/core/Range.h"
#include "game/core/SettingsProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/model/looks/Emotions.h"
#include "game/model/parameters/Parameter.h"
#include "game/model/parameters/Parameters.h"
#include "game/model/person/Person.h"

namespace Adventure {

// What can be done with any survivor.

/// An amount of 0 changes nothing and gets no bar.
struct AdventureCommunicationResultVariant {
    FIELDS(AdventureCommunicationResultVariant, LocalizationKey, ChanceRange, TrustResult, AttractionResult, MindResult,
           EnduranceResult, HealthResult, CampMood, NpcDead, AnimationTypes)
    std::string LocalizationKey;
    // The rolls that choose this variant. The ranges of one list belong together: a roll that no
    // range takes ends the conversation without an outcome.
    Range ChanceRange;
    float TrustResult = 0, AttractionResult = 0;
    float MindResult = 0, EnduranceResult = 0, HealthResult = 0; ///< the castaway's
    float CampMood = 0;
    bool NpcDead = false;
    std::vector<Emotion> AnimationTypes;
};

// Shared by the rolled conversations. Courtship alone reads _minAttraction; for the others it has
// no effect.
struct RolledSettings : ConversationSettings {
    FIELDS_OF(RolledSettings, ConversationSettings, _minAttraction, _resultVariants)
    float _minAttraction = 0; ///< for what is romantic
    std::vector<AdventureCommunicationResultVariant> _resultVariants;

    void Check(ContentFaults& faults) const {
        RequireEveryRoll(faults, "_resultVariants", _resultVariants, &AdventureCommunicationResultVariant::ChanceRange);
    }
};

// Each name becomes a type of its own, since settings are fetched by type and two conversations on
// one type would share their numbers. The struct adds no fields, and the last line has no
// semicolon because the use of the macro brings it.
#define ROLLED_SETTINGS(Name)                                                                                          \
    struct Name : RolledSettings {};                                                                                   \
    REGISTER_SETTINGS(Name);                                                                                           \
    REGISTER_CONTENT_CHECK(Name)
ROLLED_SETTINGS(AdventureNpcCommunicateSettings);
ROLLED_SETTINGS(AdventureNpcSpendTimeSettings);
ROLLED_SETTINGS(AdventureNpcCheerUpSettings);
ROLLED_SETTINGS(AdventureNpcAccuseSettings);
ROLLED_SETTINGS(AdventureNpcPrankSettings);
ROLLED_SETTINGS(AdventureNpcFlirtSettings);
ROLLED_SETTINGS(AdventureNpcSexSettings);
#undef ROLLED_SETTINGS

struct AdventureNpcConsumeSettings : ConversationSettings {
    struct Variant {
        FIELDS(Variant, LocalizationKey, NpcDead, Supplies, Mood)
        std::string LocalizationKey;
        bool NpcDead = false;
        float Supplies = 0, Mood = 0;
    };
    FIELDS_OF(AdventureNpcConsumeSettings, ConversationSettings, _minSupplies, _mindPrice, _resultVariants)
    float _minSupplies = 0; ///< only below this
    float _mindPrice = 0;
    std::vector<Variant> _resultVariants; ///< the first counts

    // Decide reads the first variant with at(0), which throws on an empty list, so the content
    // must hold at least one.
    void Check(ContentFaults& faults) const { faults.Require(!_resultVariants.empty(), "_resultVariants", "is empty"); }
};
REGISTER_SETTINGS(AdventureNpcConsumeSettings);
REGISTER_CONTENT_CHECK(AdventureNpcConsumeSettings);

namespace {

/// One roll chooses a variant, and the variant says which bars move.
class RolledConversation : public Conversation {
public:
    explicit RolledConversation(NavigationElementType type, const char* question = nullptr)
        : Conversation(type), _question(question) {}

protected:
    // Narrows the return type so that the code here can read the variants. ConversationWith
    // supplies the body, and its settings must therefore derive from RolledSettings.
    const RolledSettings& Tuning() const override = 0;
    // Key of the common text above the bar for the castaway's mind; Courtship words it
    // differently.
    virtual const char* MindTitle() const { return "mind"; }

private:
    const char* Question() const override { return _question; }

    std::optional<Outcome> Decide(ecs::Entity survivor) const override {
        using enum CharacterParameterType;
        const auto* variant = RollAmong(Tuning()._resultVariants, &AdventureCommunicationResultVariant::ChanceRange);
        // Begin stops on an empty result before it pays or counts, so such a roll costs neither
        // price nor attempt.
        if (!variant) return std::nullopt;
        Outcome outcome{.Key = variant->LocalizationKey, .Emotions = variant->AnimationTypes, .Dies = variant->NpcDead};
        // With a death the survivor's screen is left as soon as the result is raised, not when it
        // is closed.
        if (variant->NpcDead) outcome.LeavesScreen = Outcome::Leaves::AtOnce;
        // Keeps a pointer to the live parameter and the amount, without changing it yet. A variant
        // with TrustResult -5, MindResult 3 and zeros elsewhere yields two entries, trust and then
        // mind, so the order of the calls below is the order of the bars.
        auto move = [&](Parameter& parameter, float by, const char* title) {
            if (by != 0) outcome.Changes.push_back({&parameter, by, About(survivor, CommonText(title))});
        };
        move(StandingOf(survivor, NpcParameterType::Trust), variant->TrustResult, "trust_npc");
        move(StandingOf(survivor, NpcParameterType::Attraction), variant->AttractionResult, "attraction_npc");
        move(Island().ValueOf(Mind), variant->MindResult, MindTitle());
        move(Island().ValueOf(Endurance), variant->EnduranceResult, "your_endurance");
        move(Island().ValueOf(Health), variant->HealthResult, "your_health");
        move(Island().ValueOf(CampParameterType::Mood), variant->CampMood, "camp_morale");
        return outcome;
    }

    const char* const _question;
};

/// Between adults who both want to.
class Courtship : public RolledConversation {
public:
    using RolledConversation::RolledConversation;

private:
    // Asked both for showing the button and for enabling it, so where this fails there is no
    // button at all, rather than a disabled one.
    bool IsListedFor(ecs::Entity survivor) const override { return Adults(Island().Castaway(), SurvivorOf(survivor)); }
    bool IsOpenTo(ecs::Entity survivor) const override {
        // Adds to the trust gate of the base and does not replace it. The comparison is strict:
        // with _minAttraction at 20, an attraction of 20 is refused and 21 passes.
        return Conversation::IsOpenTo(survivor) &&
               StandingOf(survivor, NpcParameterType::Attraction).Value() > Tuning()._minAttraction;
    }
    std::vector<StringUtils::Argument> Gates() const override {
        // The description is formatted with these in this order, trust first. A missing trust
        // limit is given as 0.
        return {Tuning()._minTrust.value_or(0), Tuning()._minAttraction};
    }
    const char* MindTitle() const override { return "your_mind"; }
};

// Passes no question, so a tap leads straight to Begin.
struct AdventureNpcCommunicate : ConversationWith<AdventureNpcCommunicateSettings, RolledConversation> {
    AdventureNpcCommunicate() : ConversationWith(NavigationElementType::AdventureNpcCommunicate) {}
};
REGISTER_SYSTEM(AdventureNpcCommunicate);

struct AdventureNpcSpendTime : ConversationWith<AdventureNpcSpendTimeSettings, RolledConversation> {
    AdventureNpcSpendTime() : ConversationWith(NavigationElementType::AdventureNpcSpendTime) {}
};
REGISTER_SYSTEM(AdventureNpcSpendTime);

struct AdventureNpcCheerUp : ConversationWith<AdventureNpcCheerUpSettings, RolledConversation> {
    AdventureNpcCheerUp() : ConversationWith(NavigationElementType::AdventureNpcCheerUp) {}
};
REGISTER_SYSTEM(AdventureNpcCheerUp);

struct AdventureNpcAccuse : ConversationWith<AdventureNpcAccuseSettings, RolledConversation> {
    // The second argument is the key of a text in the settings, asked with yes and no before
    // anything is rolled or paid.
    AdventureNpcAccuse() : ConversationWith(NavigationElementType::AdventureNpcAccuse, "content") {}
};
REGISTER_SYSTEM(AdventureNpcAccuse);

struct AdventureNpcPrank : ConversationWith<AdventureNpcPrankSettings, RolledConversation> {
    AdventureNpcPrank() : ConversationWith(NavigationElementType::AdventureNpcPrank, "confirm") {}
};
REGISTER_SYSTEM(AdventureNpcPrank);

// Has the same roll as the others, but through Courtship, so the age and attraction gates apply.
struct AdventureNpcFlirt : ConversationWith<AdventureNpcFlirtSettings, Courtship> {
    AdventureNpcFlirt() : ConversationWith(NavigationElementType::AdventureNpcFlirt) {}
};
REGISTER_SYSTEM(AdventureNpcFlirt);

struct AdventureNpcSex : ConversationWith<AdventureNpcSexSettings, Courtship> {
    AdventureNpcSex() : ConversationWith(NavigationElementType::AdventureNpcSex) {}
};
REGISTER_SYSTEM(AdventureNpcSex);

/// Taking somebody's last ration, when there is next to nothing left.
class AdventureNpcConsume : public ConversationWith<AdventureNpcConsumeSettings> {
public:
    AdventureNpcConsume() : ConversationWith(NavigationElementType::AdventureNpcConsume) {}

private:
    // Replaces the trust gate altogether, so _minTrust has no say here. With _minSupplies at 10,
    // supplies of 9 open it and 10 do not.
    bool IsOpenTo(ecs::Entity) const override {
        return Island().ValueOf(CharacterParameterType::Supplies).Value() < Tuning()._minSupplies;
    }
    // The description names the supplies limit in place of the trust that the base would give.
    std::vector<StringUtils::Argument> Gates() const override { return {Tuning()._minSupplies}; }
    const char* Question() const override { return "confirm"; }
    // Two resources are charged together. Unlike the base, an entry stands here even when its
    // price is 0.
    Price Cost() const override {
        return {{{CharacterParameterType::Endurance, Tuning()._price},
                 {CharacterParameterType::Mind, Tuning()._mindPrice}}};
    }

    std::optional<Outcome> Decide(ecs::Entity) const override {
        const auto& variant = Tuning()._resultVariants.at(0);
        // The screen stays until the result is closed, whether or not the variant kills, in
        // contrast to the rolled deaths that leave at once.
        Outcome outcome{
            .Key = variant.LocalizationKey, .Dies = variant.NpcDead, .LeavesScreen = Outcome::Leaves::OnClosing};
        // As with the rolled variants, an amount of 0 adds no change and so no bar.
        if (variant.Mood != 0)
            outcome.Changes.push_back(
                {&Island().ValueOf(CampParameterType::Mood), variant.Mood, CommonText("camp_morale")});
        if (variant.Supplies != 0)
            outcome.Changes.push_back(
                {&Island().ValueOf(CharacterParameterType::Supplies), variant.Supplies, CommonText("your_supplies")});
        return outcome;
    }
};
REGISTER_SYSTEM(AdventureNpcConsume);

} // namespace
} // namespace Adventure
