/*
 * Lets an NPC propose to the character once a year, and settles the answer. OnYear picks who asks,
 * Propose puts the question with two answers, and ProcessCommunication runs later with the one
 * chosen. A yes raises the feelings and, if the engagement comes about, brings a ring paid from
 * the NPC's wallet; a no changes the feelings by the refusal settings. There is no request to
 * serve here, so the yearly hook is the sole way in.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/MathUtils.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/economy/assets/Ownership.h"
#include "game/model/assets/AssetItem.h"
#include "game/model/money/BankAccount.h"
#include "game/social/Marriage.h"
#include "game/social/communication/CommunicationUtils.h"
#include "game/social/npclife/Shopping.h"
#include "game/social/npclife/requests/NpcRequestSystem.h"
#include "game/social/npclife/requests/RequestSettings.h"
#include "game/social/requests/BlockEngagementEvent.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"
#include "game/social/romance/marriage/EngagementSettings.h"

using namespace Components;

namespace {

/// A girlfriend or boyfriend proposes, and brings a ring.
class NpcRequestEngagement : public NpcRequestSystem {
    ecs::Filter<ecs::Inc<BlockEngagementEvent>> _blocks{this};

    static constexpr float ShareForRing = 0.1f; ///< of their money

public:
    NpcRequestEngagement() : NpcRequestSystem("Engagement", PrisonStops::Always) {}

private:
    static const EngagementRequestSettings& Values() { return SettingsProvider::Get<EngagementRequestSettings>(); }
    LocalizedText Words() const override { return Values()._localizedText; }

    void OnYear() override {
        const int age = SettingsProvider::Get<EngagementSettings>()._engagementAge;
        // These conditions concern the character alone, so one of them is enough to rule out
        // proposals from everybody this year. The same minimum age is asked of the NPC below.
        if (Me().AgeInYears() < age || !_blocks.Empty() || IsMarried()) return;
        for (ecs::Entity entity : _npcs) {
            const Npc& npc = NpcOn(entity);
            // The draw comes after age and Allows, so it is made just for those who could propose.
            // The loop goes on after a success, and several people may propose in the same year.
            if (npc.AgeInYears() >= age && Allows(npc, CommunicationType::Engagement) &&
                Values()._chanceToRequest > Roll() &&
                Feelings::Relationship(npc).Value() >= Values()._relationThreshold)
                Approach(entity, &Propose);
        }
    }

    static void Propose(NpcApproach& it) {
        if (!it.Courts()) return;
        it.HoldTie();
        // The outer lambda may hold the approach by reference because it is used up within
        // Propose. The inner one outlives this call, so it copies the answer and works on the
        // approach it is given then.
        auto answer = [&it](bool yes) -> NpcApproach::Answer {
            return {CommonText(it.Tell("answer/" + AnswerString(yes))),
                    [yes](NpcApproach& next) { ProcessCommunication(next, yes); }};
        };
        const NpcApproach::Scene proposal{.Title = it.Tell("titlepopup"),
                                          .Said = it.Say("description"),
                                          .Told = it.Tell("scene"),
                                          .Face = AnimationType::Woos,
                                          .Closable = false};
        // The refusal is listed first, the acceptance second.
        it.Ask(proposal, {answer(false), answer(true)});
    }

    static std::string AnswerString(bool yes) { return yes ? "positive" : "negative"; }

    static void ProcessCommunication(NpcApproach& it, bool yes) {
        if (yes)
            AcceptReaction(it);
        else
            RefuseReaction(*it.Other);
        it.Diary("diary/" + AnswerString(yes));
        it.Track({{TrackPairKey::ActivityType, "WeddingRequest"}, it.Who(), TrackedSuccess(yes)});
    }

    static void AcceptReaction(NpcApproach& it) {
        Feelings::Relationship(*it.Other).Inc(Values()._acceptRelationInc.GetRandom());
        Feelings::Sympathy(*it.Other).Inc(Values()._acceptSympathyInc.GetRandom());
        // The feelings rise either way, but a ring changes hands only when Engage reports success.
        if (Couple::Engage(*it.Me, *it.Other)) GenerateAndGiveRing(it);
    }

    static void RefuseReaction(const Npc& npc) {
        // Both penalties are added with Inc, so the settings need negative numbers to lower a
        // feeling: -12 takes 12 off.
        Feelings::Relationship(npc).Inc(
            MathUtils::NormalDistribution(Values()._refuseRelationPenaltyMin, Values()._refuseRelationPenaltyMax,
                                          Values()._refuseRelationPenaltyMean, Values()._refuseRelationPenaltyStdDev));
        Feelings::Sympathy(npc).Inc(Values()._refuseSympathyPenalty.GetRandom());
    }

    static void GenerateAndGiveRing(NpcApproach& it) {
        const auto* wallet = it.NpcEntity.TryGet<Wallet>();
        // Without a wallet there is no ring, though the engagement stands.
        if (!wallet) return;
        const auto money = wallet->Money;
        // The limit is a tenth of the NPC's money: 5000 allows offers up to 500. The first ring
        // among them is taken, so the order of the offers decides which.
        const auto offers = Shopping::Below(it.World(), AssetItemType::Jewelry, money->Value() * ShareForRing);
        const auto offer = std::ranges::find_if(offers, [](const std::shared_ptr<AssetItem>& thing) {
            return thing->As<JewelryAsset>()->Type == JewelryAssetType::Ring;
        });
        // The default ring is not held to that limit, as its price comes from the steel settings.
        const auto ring = offer == offers.end() ? GenerateDefaultRing() : *offer;
        Ownership::HandOver(it.World(), ring, it.Me.get());
        // The price is the ring's own estimated value, whichever way it was found.
        money->SpendAvailableMoney(ring->EstimatedValue);
    }

    static std::shared_ptr<AssetItem> GenerateDefaultRing() {
        const auto& jewelry = SettingsProvider::Get<JewelrySettings>();
        AssetBasics basics{.PresetGuid = jewelry.DefaultWeddingRing.Guid, .Title = jewelry.DefaultWeddingRing.Title()};
        basics.Condition = Chance().Real(50, 100);
        // If the settings have no steel, the value stays at what AssetBasics starts with.
        if (const MetalSettings* steel = jewelry.Find(JewelryAssetMetal::Steel))
            basics.EstimatedValue = steel->Price.GetRandom();
        return std::make_shared<JewelryAsset>(std::move(basics), JewelryAssetType::Ring, JewelryAssetMetal::Steel,
                                              JewelryAssetGem::None, 0.f, false);
    }
};
REGISTER_SYSTEM(NpcRequestEngagement);

} // namespace
