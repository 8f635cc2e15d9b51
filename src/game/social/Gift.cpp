/*
 * Lets the character buy a present for an NPC and turns it into Sympathy, Relationship and perhaps
 * Karma. One system guards the menu entry by age and by the number of gifts this year, and the
 * other holds the conversation. That conversation has two steps which share the list of offered
 * gifts: the first fills it and asks, the second finds the chosen gift in it by position. The list
 * must therefore stay unchanged between question and answer.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Choice.h"
#include "game/core/text/Money.h"
#include "game/model/money/BankAccount.h"
#include "game/social/GiftSettings.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"
#include "game/ui/screens/ScreenUtils.h"

using namespace Components;

REGISTER_SETTINGS(GiftSettings);

namespace {

const GiftSettings& GiftValues() { return SettingsProvider::Get<GiftSettings>(); }

class Gift : public CommunicationNavigationBase {
public:
    Gift() : CommunicationNavigationBase(NavigationElementType::GiftInteraction) {}
    bool CommunicationIsEnable() override {
        // With the default of 4, counts from 0 to 4 pass and 5 is refused.
        return AgesAtLeast(GiftValues()._giftAge, GiftValues()._giftNpcMinAge) &&
               CountThisYear() <= GiftValues()._giftCount;
    }
    bool CommunicationOnClick() override { return Start(); }
};
REGISTER_SYSTEM(Gift);

class NpcCommunicationGift : public NpcCommunicationSystem {
    std::vector<GiftPreset> _listGift; ///< what the open list offers

public:
    NpcCommunicationGift() : NpcCommunicationSystem(CommunicationType::Gift) {}

private:
    static std::string Title(const Step& step) { return step.Tell("nav_title_id_GiftInteraction"); }

    // Fills the list for these two ages before anything is shown. If nothing suits both, a message
    // takes the place of the question.
    void InitCommunication(Step& step) override {
        GenerateChoices(step.Character->AgeInYears(), step.Npc->AgeInYears());
        if (_listGift.empty()) return Show(step, Title(step), step.Tell("communication_gift_nothing"));
        auto dropdown = std::make_shared<DropdownSettings<std::string>>();
        dropdown->Title = Title(step);
        // The answer comes back as a position, so the entries must stand in the same order as in
        // _listGift, with none left out.
        for (const GiftPreset& gift : _listGift) {
            std::string label = gift.Title() + " (" + SumOfMoney(gift.Cost()) + ")";
            dropdown->Add(label, label);
        }
        // Must agree with the fallback in ContinueCommunication, which takes entry 0 when no
        // changed selection has arrived.
        dropdown->DefaultIndex = 0;
        Ask(step, {.ActivityTitle = Title(step),
                   .Message = step.Tell("communication_gift_screentitle"),
                   .ButtonChoices = {{0, step.Tell("communication_make_gift")}},
                   .DropListChoices = dropdown});
    }

    // The button number is ignored, since the question offers only one button. What matters is the
    // position in the drop-down list.
    void ContinueCommunication(Step& step, int) override {
        const auto* chosen = step.Communication.TryGet<DropDownValueChanged>();
        const GiftPreset gift = _listGift.at(chosen ? static_cast<std::size_t>(chosen->DropDownIndex) : 0);
        // Payment comes before any effect: whoever cannot pay gets a message, and no parameter,
        // diary entry or trigger is touched.
        if (!step.CharacterEntity.At<Wallet>().Money->SpendAvailableMoney(gift.Cost()))
            return Show(step, Title(step), step.Tell("communication_gift_not_enough_money"));

        ReactionType reaction = ProcessCommunication(*step.Character, *step.Npc);
        // The words are picked while the reaction is still the exact one. After that VeryPositive
        // is merged into Positive, which is what Finish and the tracking receive.
        std::string bubble = step.Say(GiftValues()._localizedTextReaction, reflect::NameOf(reaction));
        if (reaction == ReactionType::VeryPositive) reaction = ReactionType::Positive;
        WakeTriggers(step);
        Finish(step, {.DiaryEntry = step.Tell("communication_gift_agelog",
                                              {ScreenUtils::AtHome(*step.Npc, step.Npc->GetFirstName()), gift.Title()}),
                      .Bubble = std::move(bubble),
                      .Reaction = reaction,
                      .ReactionPool = GiftValues()._reactionPool,
                      .AdditionalTracks = {{TrackPairKey::Gift, gift.Name()}, {TrackPairKey::Reaction, reaction}},
                      .HapticType = HapticPattern::Failure});
        Show(step, Title(step), step.Tell("communication_gift_message"));
    }

    // A gift is offered only if both people have reached its minimum age, and of presets with the
    // same name only the first is kept. With a count of 4, three suitable gifts all stay in preset
    // order, while seven are shuffled and cut to four.
    void GenerateChoices(int characterAge, int npcAge) {
        _listGift.clear();
        for (const GiftPreset& gift : GiftValues().GiftPresets())
            if (gift.AgeMin() <= npcAge && gift.AgeMin() <= characterAge &&
                !std::ranges::count(_listGift, gift.Name(), &GiftPreset::_name))
                _listGift.push_back(gift);
        auto count = static_cast<std::size_t>(GiftValues()._generateGiftCount);
        if (_listGift.size() < count) return;
        // Shuffling has to come before the cut, or the same first presets would be offered each
        // time.
        _listGift = ShuffleExtension::Shuffle(_listGift);
        _listGift.resize(count);
    }

    /// What it is does not matter. That it is does.
    static ReactionType ProcessCommunication(const Character& character, const Npc& npc) {
        // One draw drives everything below. An effect of 8 gives Sympathy 8, Relationship 4 and a
        // Positive reaction.
        float effect = GiftValues()._relationshipChange.GetRandom();
        Parameter& relationship = *npc.Parameters->Get(ParameterType::Relationship);
        npc.Parameters->Get(ParameterType::Sympathy)->Inc(effect);
        relationship.Inc(effect * 0.5f);
        // Looks at the relationship after the gift has changed it. With the default threshold of
        // 60, a rise from 58 to 62 earns no Karma.
        if (relationship.Value() < GiftValues()._karmaIncRelationThreshold)
            character.Parameters->Get(ParameterType::Karma)->Inc(GiftValues()._karmaInc);
        // Tested from the highest threshold down, so the thresholds must keep that order. The
        // comparison is strict: by default 12 is still Positive, 5 is Neutral and 0 is Negative.
        return effect > GiftValues()._reactionVeryPositiveThreshold ? ReactionType::VeryPositive
               : effect > GiftValues()._reactionPositiveThreshold   ? ReactionType::Positive
               : effect > GiftValues()._reactionNeutralThreshold    ? ReactionType::Neutral
                                                                    : ReactionType::Negative;
    }
};
REGISTER_SYSTEM(NpcCommunicationGift);

} // namespace
