/*
 * Plays out what happens when a character gives a thing to an Npc. A genuine gift raises the
 * giver's happiness and the relationship, goes into the diary and changes hands. A fake that is
 * noticed goes to ProcessFakeGift instead, where ReactionOf picks insult, fight or break from the
 * bond between the two; the matching request is posted, and diary and popup tell of it. On that
 * path the thing is not handed over.
 */
#include "game/economy/market/AssetGifts.h"

#include "game/core/Chance.h"
#include "game/economy/assets/AssetKind.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/economy/assets/Ownership.h"
#include "game/social/Fight.h"
#include "game/social/Insult.h"
#include "game/social/requests/BreakOff.h"
#include "game/social/requests/UnfriendRequest.h"
#include "game/social/romance/marriage/BreakSettings.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/navigation/NavigationSettings.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/screens/ScreenUtils.h"

#include <algorithm>
#include <cmath>

using namespace Components;

namespace AssetGifts {
namespace {

enum class FakeReaction { Insult, Fight, Break };

// The order of the tests matters: family comes first and answers with an insult, however low the
// relationship is.
FakeReaction ReactionOf(const Npc& npc, const Character& giver) {
    using enum PersonalRelationshipType;
    if (npc.IsFamilyMember()) return FakeReaction::Insult;
    // No grown-up comes to blows with a child.
    FakeReaction anger = IsAdult(npc) == IsAdult(giver) ? FakeReaction::Fight : FakeReaction::Insult;
    // These bonds leave it to chance and not to the relationship value. Between a grown-up and a
    // child both outcomes are an insult.
    if (auto bond = npc.PersonalRelationship(); bond == None || bond == Enemy || bond == Lover)
        return Roll() > 0.5f ? anger : FakeReaction::Insult;
    float relationship = npc.Parameters->Get(ParameterType::Relationship)->Value();
    if (relationship > AssetsSettings::Get().FakeGiftInsultRelationThreshold) return FakeReaction::Insult;
    // With thresholds 80 and 40, a relationship of 60 gives the anger chosen above, and exactly 40
    // already gives a break, whatever the ages.
    return relationship > AssetsSettings::Get().FakeGiftFightRelationThreshold ? anger : FakeReaction::Break;
}

// A friend is unfriended. Otherwise BreakOff is tried first, and a plain BreakRequest follows only
// when it returns false.
void Leave(ecs::World& world, const std::shared_ptr<Character>& giver, const std::shared_ptr<Npc>& npc) {
    if (npc->IsFriend())
        world.Post(UnfriendRequest{npc, giver});
    else if (!BreakOff(world, giver, npc, MarriageBrokeUpReason::FakeGift))
        world.Post(BreakRequest{npc, giver});
}

// The outcome is the last part of two keys, so a new one needs both a diary and a message entry.
void ShowFakeGiftPopup(ecs::World& world, Character& giver, const Npc& npc, const std::string& outcome,
                       ui::Sprite icon) {
    giver.AgeLog.AddRecord(TextEnriching::EnrichText(AssetsText::Get("fake_gift/diary/" + outcome), npc));
    std::string content = TextEnriching::EnrichText(AssetsText::Get("fake_gift/message/" + outcome), npc);
    PopupExtensions::ResultPopupOk(world, AssetsText::Get("fake_gift/title"), content, std::move(icon));
}

float GiftValue(const AssetItem& asset) {
    const FloatRange& range = AssetsSettings::Get().GiftBonusValue;
    // An estimated value of 1250 counts as 12, since the fraction is cut off. With a kind bonus of
    // 3, a range of 5 to 20 and a draw of 6, the sum is 21 and is limited to 20.
    float value = std::trunc(asset.EstimatedValue / 100) + AssetKind::Of(asset.Kind).GiftBonus + range.GetRandom();
    return std::clamp(value, range.Min, range.Max);
}

} // namespace

void ProcessGift(ecs::World& world, const std::shared_ptr<Character>& giver, const std::shared_ptr<AssetItem>& asset,
                 const std::shared_ptr<Npc>& npc) {
    // HandOver would refuse as well, but only at the end, when happiness, diary and relationship
    // had already changed.
    if (!asset->MayBelongTo(*npc)) return;
    HapticProvider::Haptic(HapticPattern::Failure);
    // To a baby, all that glitters is gold.
    if (const auto* jewel = asset->As<JewelryAsset>();
        jewel && npc->GetAgeStage() != AgeStage::Baby && jewel->FakeCheck(*npc))
        return ProcessFakeGift(world, giver, npc);
    // Drawn once and kept, so that giver and receiver are rewarded from the same number.
    float value = GiftValue(*asset);
    giver->Parameters->Get(ParameterType::Happiness)->Inc(value * AssetsSettings::Get().GiftBonusHappinessModifier);
    giver->AgeLog.AddRecord(AssetsText::About(
        *asset, "agelog/gift", {AssetsText::ItemText(*asset), ScreenUtils::AtHome(*npc, npc->FirstName)}));
    npc->Parameters->Get(ParameterType::Relationship)->Inc(value);
    // Passes an empty date in place of the default, which would be the current one.
    Ownership::HandOver(world, asset, npc.get(), {});
}

// Expects the fake to have been noticed already and does not test the thing again.
void ProcessFakeGift(ecs::World& world, const std::shared_ptr<Character>& giver, const std::shared_ptr<Npc>& npc) {
    const auto& icons = SettingsProvider::Get<Icons>();
    switch (ReactionOf(*npc, *giver)) {
    case FakeReaction::Insult:
        world.Post(NpcRequests::InsultRequest{npc, giver});
        return ShowFakeGiftPopup(world, *giver, *npc, "insult", icons.IconOf(NavigationElementType::InsultInteraction));
    case FakeReaction::Fight:
        world.Post(FightRequestFromNpc{.Npc = npc});
        return ShowFakeGiftPopup(world, *giver, *npc, "fight",
                                 SettingsProvider::Get<FightCommunicationSettings>()._activityIcon);
    case FakeReaction::Break:
        Leave(world, giver, npc);
        // The icon follows the bond as it reads after Leave: an engagement has one of its own, and
        // the others come from BreakSettings.
        return ShowFakeGiftPopup(world, *giver, *npc, "break",
                                 npc->PersonalRelationship() == PersonalRelationshipType::Engaged
                                     ? icons.IconOf(NavigationElementType::BreakEngagementInteraction)
                                     : SettingsProvider::Get<BreakSettings>().GetSprite(npc->PersonalRelationship()));
    }
}

} // namespace AssetGifts
