/*
 * Proposes marriage to an NPC with a ring from the household and works out the answer. The button
 * is closed to those too young, already married or left too often. InitCommunication lists the
 * character's rings and stores them on the communication; ContinueCommunication finds the chosen
 * one there, tests it for being fake and passes it on to the decision. The outcome depends on
 * relationship, sympathy, willpower and the ring's value, and ranges from an engagement to the end
 * of the couple.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/MathUtils.h"
#include "game/economy/assets/AssetRequests.h"
#include "game/economy/assets/Ownership.h"
#include "game/model/assets/Belongings.h"
#include "game/social/Marriage.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"
#include "game/social/romance/marriage/EngagementSettings.h"
#include "game/ui/navigation/NavigationEvents.h"

using namespace Components;

REGISTER_SETTINGS(EngagementSettings);

namespace {

const EngagementSettings& EngagementValues() { return SettingsProvider::Get<EngagementSettings>(); }

class Engagement : public CommunicationNavigationBase {
public:
    Engagement() : CommunicationNavigationBase(NavigationElementType::EngagementInteraction) {}

    bool CommunicationIsEnable() override {
        return AgesAtLeast(EngagementValues()._engagementAge, EngagementValues()._engagementAge) &&
               !WasLeftTooOften() && !IsMarried();
    }
    void ChangeButtonData(NavigationButtonData& data) override {
        // WasLeftTooOften reads the current NPC, so the test for one has to come first. When the
        // button is closed for another reason, the description stays as it came.
        if (CurrentNpc() && WasLeftTooOften())
            data.Description = LocalizationProvider::GetRandom(EngagementValues()._localizedText, "locked/breaks");
    }
    bool CommunicationOnClick() override { return Start(); }

private:
    bool WasLeftTooOften() const {
        int breaks = 0;
        for (const GroupedTracksData& event : Tracker->EventsWithNpc(CurrentNpc()->Id))
            breaks += event.Has({TrackPairKey::ActivityType, CommunicationType::BreakEngagement});
        return breaks >= EngagementValues()._breaksToLockCount;
    }
};
REGISTER_SYSTEM(Engagement);

/// On the communication, in the order of its list.
struct OfferedRings {
    // Place i here is row i of the dropdown, so both must be filled from the same list without
    // skipping or sorting.
    std::vector<std::shared_ptr<JewelryAsset>> Rings;
};

class NpcCommunicationEngagement : public NpcCommunicationSystem {
    static constexpr int Propose = 1, BuyRing = 2;

public:
    NpcCommunicationEngagement() : NpcCommunicationSystem(CommunicationType::Engagement) {}

private:
    static const LocalizedText& Words() { return EngagementValues()._localizedText; }
    static std::string Title(const Step& step) { return step.Tell("nav_title_id_EngagementInteraction"); }

    // Without a ring there is nothing to propose with, so the only ways on are to cancel or go
    // shopping.
    void InitCommunication(Step& step) override {
        const auto rings = RingsOf(*step.Character);
        if (rings.empty())
            return Ask(step, Title(step), step.Tell(Words(), "description/no_ring"),
                       {{Cancel, step.Tell("cancel")}, {BuyRing, step.Tell(Words(), "button/ring")}});
        auto list = std::make_shared<DropdownSettings<std::string>>();
        list->Title = step.Tell(Words(), "list");
        list->DefaultIndex = 0;
        // Two rings with the same title and value give the same row text. That is why the choice
        // is resolved by its place and not by its words.
        for (const auto& ring : rings) {
            std::string row =
                Extensions::Capitalize(ring->Title) + " (" + MathUtils::ToMoneyString(ring->EstimatedValue) + " $)";
            list->Add(row, row);
        }
        step.Communication.Put(OfferedRings{rings});
        Ask(step, {.ActivityTitle = Title(step),
                   .Message = step.Tell(Words(), "description"),
                   .ButtonChoices = {{Propose, step.Tell(Words(), "button/apply")}},
                   .DropListChoices = std::move(list)});
    }

    // Keeps the order of the belongings and passes over all that is not jewelry of the ring type.
    std::vector<std::shared_ptr<JewelryAsset>> RingsOf(const Character& character) {
        std::vector<std::shared_ptr<JewelryAsset>> rings;
        for (const auto& asset : Belongings::Of(Home(), character.Id))
            if (auto jewel = std::dynamic_pointer_cast<JewelryAsset>(asset);
                jewel && jewel->Type == JewelryAssetType::Ring)
                rings.push_back(jewel);
        return rings;
    }

    void ContinueCommunication(Step& step, int button) override {
        if (button == BuyRing) {
            // Going shopping ends the communication without Finish, so this path writes no diary
            // entry and no reaction.
            step.Communication.Destroy();
            Home().Post(NavigationInstantChangePoint{NavigationElementType::Shopping});
            return;
        }
        // The value is added if the list was never touched, and a negative index is raised to 0,
        // the default row.
        const int chosen = std::max(0, step.Communication.GetOrAdd<DropDownValueChanged>().DropDownIndex);
        auto ring = step.Communication.At<OfferedRings>().Rings.at(static_cast<std::size_t>(chosen));
        // Tested before any chance is drawn: a ring found to be fake ends the communication,
        // announces the gift and leads home, and the proposal itself is never answered.
        if (ring->FakeCheck(*step.Npc)) {
            step.Communication.Destroy();
            Home().Post(EngagementFakeRingGift{step.Npc});
            Home().Post(NavigationHome{});
            return;
        }
        Tell(step, ProcessCommunication(*step.Character, *step.Npc, ring));
    }

    struct Answer {
        ReactionType Reaction;
        // A whole key, used for both the diary and the result shown.
        const char* Diary;
    };

    void Tell(Step& step, Answer answer) {
        // Only the strongest reaction is an acceptance. Positive means that the NPC wants to think
        // about it and is tracked as no success.
        const bool yes = answer.Reaction == ReactionType::VeryPositive;
        const std::string told = step.Tell(Words(), answer.Diary);
        Finish(step, {.DiaryEntry = told,
                      .Bubble = step.Say(Words(), yes ? "bubble/positive" : "bubble/refuse"),
                      .Reaction = answer.Reaction,
                      .ReactionPool = EngagementValues()._reactionsPool,
                      .AdditionalTracks = {TrackedSuccess(yes), {TrackPairKey::Reaction, answer.Reaction}},
                      .HapticType = yes ? HapticPattern::Failure : HapticPattern::HeavyImpact});
        Show(step, Title(step), told);
    }

    // After a refusal the order of the tests matters: a will above the relationship asks for time,
    // else a will above sympathy has no such plans, and a will above neither ends the couple. With
    // relationship 60, sympathy 75 and will 40, a refusal therefore means parting.
    Answer ProcessCommunication(Character& character, Npc& npc, const std::shared_ptr<JewelryAsset>& ring) {
        Parameter &relationship = Feelings::Relationship(npc), &sympathy = Feelings::Sympathy(npc);
        const float will = Feelings::Value(npc, ParameterType::Willpower);
        auto draw = [](int min, int max) { return static_cast<float>(Range(min, max).GetRandom()); };

        if (Chance().Real() <
            BaseChance(relationship.Value(), sympathy.Value(), will) + AdditionalChance(will, ring->EstimatedValue)) {
            Couple::Engage(character, npc);
            relationship.Inc(draw(5, 24));
            sympathy.Inc(draw(5, 9));
            // The ring changes hands only on this path; after every refusal it stays where it was.
            Ownership::HandOver(Home(), ring, &npc, {});
            return {ReactionType::VeryPositive, "diary/positive"};
        }
        if (will > relationship.Value()) {
            // The draw reaches from -5 to 8, so the relationship can also drop a little here.
            relationship.Inc(MathUtils::NormalDistribution(-5, 8, 1.5f, 3));
            sympathy.Inc(draw(0, 4));
            return {ReactionType::Positive, "diary/need_think"};
        }
        if (will > sympathy.Value()) {
            relationship.Dec(draw(5, 24));
            sympathy.Inc(draw(5, 9));
            return {ReactionType::Neutral, "diary/no_plan"};
        }
        Couple::Part(npc);
        // Set after Part and independent of the old value: the relationship lands between -10 and
        // 60, mostly near 35.
        relationship.Set(MathUtils::NormalDistribution(-10, 60, 35, 10));
        sympathy.Dec(draw(10, 14));
        return {ReactionType::Negative, "diary/leave"};
    }

    // With relationship 60, sympathy 75 and will 40 this gives 0.75 - 0.20 + 0.30 = 0.85. Sympathy
    // of 70 or less gives 0, and then only the ring can win a yes. The sum may exceed 1, which
    // simply makes the yes certain.
    static float BaseChance(float relationship, float sympathy, float will) {
        if (relationship > 90 && sympathy > 80) return 0.95f;
        return sympathy > 70 ? 0.75f - 0.05f * std::trunc(will / 10) + 0.06f * std::trunc(relationship / 12) : 0;
    }

    /// Only a weak will is moved by the price.
    static float AdditionalChance(float will, float ringPrice) {
        // Only full thousands count: at a will of 20 a ring worth 2900 adds 2 times 0.05, or 0.10.
        // From a will of 49 on the ring adds nothing.
        return (will < 25 ? 0.05f : will < 49 ? 0.025f : 0) * std::trunc(ringPrice / 1000);
    }
};
REGISTER_SYSTEM(NpcCommunicationEngagement);

} // namespace
