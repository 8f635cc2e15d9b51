/*
 * Lets the player flatter an NPC a limited number of times a year. `SuckUp` is the button: it
 * compares this year's count with the limit and starts the communication. `NpcCommunicationSuckUp`
 * carries it out by averaging a roll with four parameters and applying the first variant whose
 * range holds the score. The variant's result then picks the texts for both diary and bubble, so
 * the two agree. Limit, variants and texts come from one settings object.
 */
#include "engine/Log.h"
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/core/ContentCheck.h"
#include "game/core/Coverage.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"

using namespace Components;

// The names end the text keys, as in "agelog/Best", so renaming one needs the same change in the
// texts.
ENUM(SuckUpResult, Negative, Neutral, Positive, Best)

namespace {

struct SuckUpVariant {
    FIELDS(SuckUpVariant, SuckUpResult, Result, RelationshipRange, SympathyRange, SkillRange, AnimationType)
    ::SuckUpResult SuckUpResult = ::SuckUpResult::Neutral;
    FloatRange Result; ///< the points that lead here; on an edge the earlier variant holds
    FloatRange RelationshipRange, SympathyRange, SkillRange;
    ::AnimationType AnimationType = ::AnimationType::Neutral;
};

struct SuckUpSettings : Settings::Base {
    FIELDS(SuckUpSettings, MaxPerYear, VariantList, Text)
    std::int32_t MaxPerYear = 2; ///< with each person
    std::vector<SuckUpVariant> VariantList;
    LocalizedText Text{"social/work/SuckUp"};

    void Check(ContentFaults& faults) const {
        // A gap would let a score match no variant, and the flattery would then change nothing.
        faults.Require(Covers(VariantList, &SuckUpVariant::Result, {0, 100}), "VariantList", "does not cover 0 to 100");
    }
};
REGISTER_SETTINGS(SuckUpSettings);
REGISTER_CONTENT_CHECK(SuckUpSettings);
const SuckUpSettings& SuckUpValues() { return SettingsProvider::Get<SuckUpSettings>(); }

class SuckUp : public CommunicationNavigationBase {
public:
    SuckUp() : CommunicationNavigationBase(NavigationElementType::SuckUp) {}

private:
    // With the default limit of 2, counts 0 and 1 pass and 2 is refused. A limit of 0 keeps the
    // button closed from the start.
    bool CommunicationIsEnable() override { return CountThisYear() < SuckUpValues().MaxPerYear; }
    bool CommunicationOnClick() override {
        Start();
        return false;
    }
    void ChangeButtonData(NavigationButtonData& data) override {
        data.Title = LocalizationProvider::GetRandom(SuckUpValues().Text, "title");
        data.Description =
            LocalizationProvider::GetRandom(SuckUpValues().Text, CommunicationIsEnable() ? "description" : "enough");
    }
};
REGISTER_SYSTEM(SuckUp);

class NpcCommunicationSuckUp : public NpcCommunicationSystem {
public:
    NpcCommunicationSuckUp() : NpcCommunicationSystem(CommunicationType::SuckUp, Course::Tap) {}

private:
    void InitCommunication(Step& step) override {
        // Called once and kept, because each call rolls anew and changes the parameters.
        std::string result = reflect::NameOf(ProcessCommunication(step));
        Finish(step, {.DiaryEntry = step.Tell(SuckUpValues().Text, "agelog/" + result),
                      .Bubble = step.Say(SuckUpValues().Text, "bubble/" + result),
                      .UpdateScreen = true});
    }

    static SuckUpResult ProcessCommunication(const Step& step) {
        Parameter& sympathy = *step.Npc->Parameters->Get(ParameterType::Sympathy);
        Parameter& relationship = *step.Npc->Parameters->Get(ParameterType::Relationship);
        const auto& mine = *step.Character->Parameters;
        // The mean of five numbers, so luck has a fifth of the weight. Roll 50, sympathy 60,
        // relationship 40, looks 70 and smarts 30 add up to 250 and give 50.
        float points = (Chance().Real(0, 100) + sympathy.Value() + relationship.Value() +
                        mine.Get(ParameterType::Looks)->Value() + mine.Get(ParameterType::Smarts)->Value()) /
                       5;
        for (const SuckUpVariant& variant : SuckUpValues().VariantList) {
            if (!variant.Result.Contains(points)) continue;
            sympathy.Inc(variant.SympathyRange.GetRandom());
            relationship.Inc(variant.RelationshipRange.GetRandom());
            // The skill is drawn without regard to the result; the variant decides just how much
            // it changes.
            SkillType skill = Extensions::GetRandomElement(reflect::ValuesOf<SkillType>());
            step.Character->Skills->Get(skill)->Inc(variant.SkillRange.GetRandom());
            step.NpcEntity.Put(PersonEmotionEventComponent{variant.AnimationType});
            return variant.SuckUpResult;
        }
        // Reached when no range holds the score. The communication still finishes, with the
        // neutral texts, but no parameter, skill or emotion is touched.
        engine::LogWarning("No flattery is worth " + std::to_string(points) + " points");
        return SuckUpResult::Neutral;
    }
};
REGISTER_SYSTEM(NpcCommunicationSuckUp);

} // namespace
