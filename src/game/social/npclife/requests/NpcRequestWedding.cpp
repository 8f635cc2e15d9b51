/*
 * Lets an NPC ask the player to marry, at most one a year. OnYear derives a chance from the length
 * of the engagement, finds the first NPC who would ask and rolls for that one alone. An accepted
 * proposal leads from AskForWedding through the choice of a last name to Marry, where
 * Couple::Marry sets the tie; a refusal costs feelings and may hand over a BreakEngagementRequest.
 * Pending requests of that kind also keep their NPC from asking.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/model/person/CharacterUtils.h"
#include "game/social/communication/CommunicationUtils.h"
#include "game/social/npclife/requests/NpcRequestSystem.h"
#include "game/social/npclife/requests/RequestSettings.h"
#include "game/social/requests/BreakRequests.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"
#include "game/social/romance/marriage/WeddingSettings.h"

using namespace Components;

namespace {

/// A fiancé wants to set the day, the more so the longer the engagement lasts.
class NpcRequestWedding : public NpcRequestSystem {
    ecs::Filter<ecs::Inc<BreakEngagementRequest>> _breaks{this};

public:
    NpcRequestWedding() : NpcRequestSystem("Wedding", PrisonStops::Always) {}

private:
    static const WeddingRequestSettings& Values() { return SettingsProvider::Get<WeddingRequestSettings>(); }
    static int WeddingAge() { return SettingsProvider::Get<WeddingSettings>()._weddingAge; }
    LocalizedText Words() const override { return Values()._text; }

    void OnYear() override {
        // WeddingWorldDate holds the day of the engagement, set by Couple::Engage, so the
        // difference is the years spent engaged.
        const auto years =
            static_cast<float>(WorldDateModule::CurrentDate().TotalYears() - Me().WeddingWorldDate.TotalYears());
        // With rows for 1, 2 and 5 years, an engagement of 3 years gets the chance of the 2-year
        // row.
        const float chance =
            LastChanceWhere(Values()._chanceItems, [years](float value, float) { return value <= years; });
        // A chance of 0 has to leave here, because a roll of 0 would still pass the comparison
        // below.
        if (chance == 0 || Me().AgeInYears() < WeddingAge()) return;
        for (ecs::Entity npc : _npcs) {
            if (!WouldAsk(NpcOn(npc))) continue;
            // The step ends after this roll whether it succeeds or not: the first willing NPC uses
            // up the year, and later ones are not tried.
            if (chance >= Roll()) Approach(npc, &AskForWedding);
            return;
        }
    }

    bool WouldAsk(const Npc& npc) const {
        return npc.AgeInYears() >= WeddingAge() && Allows(npc, CommunicationType::Wedding) && !IsBreakingOff(npc) &&
               Feelings::Value(npc, ParameterType::Conformity) > Values()._conformityThreshold &&
               (Feelings::Sympathy(npc).Value() >= Values()._relationshipForWedding ||
                Feelings::Relationship(npc).Value() >= Values()._sympathyForWedding);
    }

    // Compares the object itself, not an id. Without this test somebody could propose while their
    // own request to break the engagement is still waiting.
    bool IsBreakingOff(const Npc& npc) const {
        for (ecs::Entity request : _breaks)
            if (request.At<BreakEngagementRequest>().Npc.get() == &npc) return true;
        return false;
    }

    static void AskForWedding(NpcApproach& it) {
        if (!it.Courts()) return;
        it.HoldTie();
        const NpcApproach::Scene question{
            .Title = it.Tell("title"), .Said = it.Say("text/main"), .Face = AnimationType::Woos, .Closable = false};
        it.Ask(question, {{it.Tell("decline"), &Decline}, {it.Tell("accept"), &ShowNamePopup}});
    }

    static void Decline(NpcApproach& it) {
        Feelings::Relationship(*it.Other).Dec(Values()._refuseRelationPenalty);
        Feelings::Sympathy(*it.Other).Dec(Values()._refuseSympathyPenalty);
        // The last field sets IsRefused, which marks the player's refusal as the cause. A roll
        // equal to _chanceToBreak keeps the engagement.
        if (Roll() < Values()._chanceToBreak) it.HandOver(BreakEngagementRequest{it.Other, it.Me, true});
        it.Track({{TrackPairKey::ActivityType, "MarriageRequest"}, it.Who(), TrackedSuccess(false)});
    }

    static void ShowNamePopup(NpcApproach& it) {
        it.OpenQueue(); // no other news comes between the name and the wedding
        std::vector<NpcApproach::Answer> names;
        // Each answer keeps its own copy of the name, because it runs after this loop and its
        // reference are gone.
        for (const std::string& name : CharacterUtils::GetLastNames(*it.Me, *it.Other))
            names.push_back({name, [name](NpcApproach& next) { Marry(next, name); }});
        it.Ask(DefaultPopup{.HeaderText = it.Tell("title"),
                            .ContentText = it.Tell("text/change_last_name"),
                            .Icon = Values()._activityIconSetting,
                            .CloseButtonActive = false,
                            .Accent = "rose"},
               std::move(names));
    }

    static void Marry(NpcApproach& it, const std::string& lastName) {
        // Couple::Marry refuses a pair that may not court; then nothing is tracked, logged or
        // shown as a wedding.
        if (!Couple::Marry(it.MyEntity, it.NpcEntity, lastName)) return;
        it.Track({{TrackPairKey::ActivityType, "MarriageRequest"},
                  it.Who(),
                  TrackedSuccess(true),
                  {TrackPairKey::LifeEventType, LifeEventType::GotMarried}});
        const std::string told = it.Tell("diary");
        it.Me->AgeLog.AddRecord(told);
        it.Outcome({.HeaderText = it.Tell("title"),
                    .ContentText = told,
                    .Icon = Values()._activityIconSetting,
                    .Accent = "rose"});
    }
};
REGISTER_SYSTEM(NpcRequestWedding);

} // namespace
