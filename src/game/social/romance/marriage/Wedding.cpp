/*
 * Runs the wedding talk between the character and an NPC, from the question about the price to the
 * choice of a last name and the marriage itself. InitCommunication asks first and
 * ContinueCommunication handles the answers, telling the stages apart by the button number alone.
 * Marry then joins the couple, pools their money and finishes the talk. The marker it leaves on
 * the spouse holds back the wedding day story until Run finds no communication left.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/MathUtils.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/money/BankAccount.h"
#include "game/model/person/CharacterUtils.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/RomanticActionsUtils.h"
#include "game/social/romance/marriage/WeddingSettings.h"
#include "game/stories/StoryRequests.h"

using namespace Components;

REGISTER_SETTINGS(WeddingSettings);

namespace {

class Wedding : public CommunicationNavigationBase {
public:
    Wedding() : CommunicationNavigationBase(NavigationElementType::WeddingInteraction) {}

    bool CommunicationOnClick() override { return Start(); }
};
REGISTER_SYSTEM(Wedding);

/// On the spouse, until the player has left the communication: no story is told during one.
struct WeddingDayUntold {};

class NpcCommunicationWedding : public NpcCommunicationSystem {
    Filter<WeddingDayUntold> _newlyWed{this};

    /// The answers after it are the last names, in their order.
    static constexpr int Accept = 0;

public:
    NpcCommunicationWedding() : NpcCommunicationSystem(CommunicationType::Wedding) {}

    void Run() override {
        NpcCommunicationSystem::Run();
        if (!_communications.Empty()) return;
        for (ecs::Entity spouse : _newlyWed) {
            // Taken off before the story is tried, so there is one attempt per wedding, whether or
            // not a story is shown.
            spouse.Remove<WeddingDayUntold>();
            RomanticActionsUtils::TryShowStory(Home(), spouse, ActionReferenceType::WeddingDay);
        }
    }

private:
    static const WeddingSettings& Values() { return SettingsProvider::Get<WeddingSettings>(); }
    static std::string Title(const Step& step) { return step.Tell("nav_title_id_WeddingInteraction"); }

    void InitCommunication(Step& step) override {
        Ask(step, Title(step),
            step.Tell(Values()._text, "text/main") + "\n" +
                step.Tell(Values()._text, "price", {MathUtils::ToMoneyString(Values()._weddingPriceValue) + " $"}),
            {{Cancel, step.Tell("cancel")}, {Accept, step.Tell(Values()._text, "accept")}});
    }

    void ContinueCommunication(Step& step, int button) override {
        // Fetched anew for each answer, so the order has to be the same when the names are offered
        // and when one is picked. With two names the buttons are 1 and 2, and button 2 reads
        // names.at(1). A number past the list throws std::out_of_range.
        const std::vector<std::string> names = CharacterUtils::GetLastNames(*step.Character, *step.Npc);
        if (button != Accept) return Marry(step, names.at(static_cast<std::size_t>(button - 1)));
        // Checked on acceptance, before the names are offered. A balance equal to the price is
        // enough.
        if (step.CharacterEntity.At<Wallet>().Money->Value() < static_cast<float>(Values()._weddingPriceValue))
            return Ask(step, Title(step), step.Tell(Values()._text, "text/money"), {{Cancel, step.Tell("ok")}});
        Answers answers;
        // The key is raised before it is used, so the first name gets 1 and 0 stays with Accept.
        for (int key = Accept; const std::string& name : names) answers[++key] = name;
        Ask(step, Title(step), step.Tell(Values()._text, "text/change_last_name"), std::move(answers));
    }

    void Marry(Step& step, const std::string& lastName) {
        Couple::Marry(step.CharacterEntity, step.NpcEntity, lastName);
        PoolMoney(step);
        // Sent after Couple::Marry, so the relationship is read as it stands once the two are
        // married.
        _tracker->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::RelationshipChanged},
                                        {TrackPairKey::PersonalRelationshipType, step.Npc->PersonalRelationship()},
                                        {TrackPairKey::NpcId, step.Npc->Id}});
        step.NpcEntity.Put(WeddingDayUntold{});

        const std::string told = step.Tell(Values()._text, "diary");
        Finish(step, {.DiaryEntry = told,
                      .Bubble = step.Say(Values()._text, "bubble"),
                      .Reaction = ReactionType::Positive,
                      .ReactionPool = Values()._reactionsPool,
                      .AdditionalTracks = {{TrackPairKey::LifeEventType, LifeEventType::GotMarried}}});
        Show(step, Title(step), told);
    }

    /// A spouse's debts do not come along.
    static void PoolMoney(const Step& step) {
        const auto* wallet = step.NpcEntity.TryGet<Wallet>();
        // A spouse without a wallet brings a generated sum, and there is then nothing to deduct it
        // from.
        const float brought = wallet ? wallet->Money->Value() : WorldGenerator::GenerateMoney(*step.Npc);
        // With 300 in the spouse's wallet, the character gains 300 and the next line spends the
        // same 300 there.
        if (brought > 0) step.CharacterEntity.At<Wallet>().Money->Inc(brought);
        if (wallet) wallet->Money->SpendAvailableMoney(brought, true);
    }
};
REGISTER_SYSTEM(NpcCommunicationWedding);

} // namespace
