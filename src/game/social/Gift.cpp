#include "engine/ecs/Catalog.h"
#include "game/core/Choice.h"
#include "game/core/MathUtils.h"
#include "game/model/money/BankAccount.h"
#include "game/social/GiftSettings.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"

using namespace Components;

REGISTER_SETTINGS(GiftSettings);

namespace {

const GiftSettings& Values() { return SettingsProvider::Get<GiftSettings>(); }

class Gift : public CommunicationNavigationBase {
public:
    Gift() : CommunicationNavigationBase(NavigationElementType::GiftInteraction) {}
    bool CommunicationIsEnable() override {
        return AgesAtLeast(Values()._giftAge, Values()._giftNpcMinAge) && CountThisYear() <= Values()._giftCount;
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

    void InitCommunication(Step& step) override {
        GenerateChoices(step.Character->AgeInYears(), step.Npc->AgeInYears());
        if (_listGift.empty()) return Show(step, Title(step), step.Tell("communication_gift_nothing"));
        auto dropdown = std::make_shared<DropdownSettings<std::string>>();
        dropdown->Title = Title(step);
        for (const GiftPreset& gift : _listGift) {
            std::string label = gift.Title() + " ($" + MathUtils::ToMoneyString(gift.Cost()) + ")";
            dropdown->Add(label, label);
        }
        dropdown->DefaultIndex = 0;
        Ask(step, {.ActivityTitle = Title(step),
                   .Message = step.Tell("communication_gift_screentitle"),
                   .ButtonChoices = {{0, step.Tell("communication_make_gift")}},
                   .DropListChoices = dropdown});
    }

    void ContinueCommunication(Step& step, int) override {
        const auto* chosen = step.Communication.TryGet<DropDownValueChanged>();
        const GiftPreset gift = _listGift.at(chosen ? static_cast<std::size_t>(chosen->DropDownIndex) : 0);
        if (!step.CharacterEntity.At<Wallet>().Money->SpendAvailableMoney(gift.Cost()))
            return Show(step, Title(step), step.Tell("communication_gift_not_enough_money"));

        ReactionType reaction = ProcessCommunication(*step.Character, *step.Npc);
        std::string bubble = step.Say(Values()._localizedTextReaction, reflect::NameOf(reaction));
        if (reaction == ReactionType::VeryPositive) reaction = ReactionType::Positive;
        WakeTriggers(step);
        Finish(step, {.DiaryEntry = step.Tell("communication_gift_agelog", {step.Npc->GetFullName(), gift.Title()}),
                      .Bubble = std::move(bubble),
                      .Reaction = reaction,
                      .ReactionPool = Values()._reactionPool,
                      .AdditionalTracks = {{TrackPairKey::Gift, gift.Name()}, {TrackPairKey::Reaction, reaction}},
                      .HapticType = HapticPattern::Failure});
        Show(step, Title(step), step.Tell("communication_gift_message"));
    }

    void GenerateChoices(int characterAge, int npcAge) {
        _listGift.clear();
        for (const GiftPreset& gift : Values().GiftPresets())
            if (gift.AgeMin() <= npcAge && gift.AgeMin() <= characterAge &&
                !std::ranges::count(_listGift, gift.Name(), &GiftPreset::_name))
                _listGift.push_back(gift);
        auto count = static_cast<std::size_t>(Values()._generateGiftCount);
        if (_listGift.size() < count) return;
        _listGift = ShuffleExtension::Shuffle(_listGift);
        _listGift.resize(count);
    }

    /// What it is does not matter. That it is does.
    static ReactionType ProcessCommunication(const Character& character, const Npc& npc) {
        float effect = Values()._relationshipChange.GetRandom();
        Parameter& relationship = *npc.Parameters->Get(ParameterType::Relationship);
        npc.Parameters->Get(ParameterType::Sympathy)->Inc(effect);
        relationship.Inc(effect * 0.5f);
        if (relationship.Value() < Values()._karmaIncRelationThreshold)
            character.Parameters->Get(ParameterType::Karma)->Inc(Values()._karmaInc);
        return effect > Values()._reactionVeryPositiveThreshold ? ReactionType::VeryPositive
               : effect > Values()._reactionPositiveThreshold   ? ReactionType::Positive
               : effect > Values()._reactionNeutralThreshold    ? ReactionType::Neutral
                                                                : ReactionType::Negative;
    }
};
REGISTER_SYSTEM(NpcCommunicationGift);

} // namespace
