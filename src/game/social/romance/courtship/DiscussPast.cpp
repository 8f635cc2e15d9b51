/*
 * Lets the character talk over the past with an NPC and perhaps win back what the two once were.
 * The button allows it once a year, and the communication asks for consent before it draws the
 * outcome. Score weighs present feelings against the previous relationship; above the threshold
 * Mend restores a bond that depends on that relationship. Sympathy and relationship then rise in
 * either case, and the texts follow the outcome.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"
#include "game/ui/screens/ScreenUtils.h"

using namespace Components;

namespace {

struct DiscussPastSettings : Settings::Base {
    FIELDS(DiscussPastSettings, _minAge, _initiativeCharacterPenalty, _lastStatusEngagedFactor,
           _lastStatusPartnerFactor, _probabilityThreshold, _positiveStatsInc, _neutralStatsInc, _localizedText)
    std::int32_t _minAge = 18; ///< of both
    /// Added to sympathy, relationship and a draw of up to 100.
    float _initiativeCharacterPenalty = -50, _lastStatusEngagedFactor = -50, _lastStatusPartnerFactor = -80;
    float _probabilityThreshold = 90; ///< above it the two are again what they were
    // Drawn separately for sympathy and for relationship. The neutral range is above zero too, so
    // a talk that mends nothing still brings the two a little closer.
    FloatRange _positiveStatsInc{4, 8}, _neutralStatsInc{1, 7};
    LocalizedText _localizedText{"social/romance/DiscussPast"};
};
REGISTER_SETTINGS(DiscussPastSettings);

const DiscussPastSettings& DiscussPastValues() { return SettingsProvider::Get<DiscussPastSettings>(); }

class DiscussPast : public CommunicationNavigationBase {
public:
    DiscussPast() : CommunicationNavigationBase(NavigationElementType::DiscussPastInteraction) {}

    bool CommunicationIsEnable() override {
        // The count covers this year's talks whatever their outcome, so a failed one cannot be
        // repeated at once.
        return AgesAtLeast(DiscussPastValues()._minAge, DiscussPastValues()._minAge) && CountThisYear() == 0;
    }
    bool CommunicationOnClick() override { return Start(); }
};
REGISTER_SYSTEM(DiscussPast);

class NpcCommunicationDiscussPast : public NpcCommunicationSystem {
public:
    NpcCommunicationDiscussPast() : NpcCommunicationSystem(CommunicationType::DiscussPast) {}

private:
    static const LocalizedText& Words() { return DiscussPastValues()._localizedText; }

    void InitCommunication(Step& step) override {
        Ask(step, step.Tell(Words(), "title"), step.Tell(Words(), "main/description", {step.Npc->GetFirstName()}),
            {{Cancel, step.Tell("cancel")}, {0, step.Tell(Words(), "main/btn")}});
    }

    void ContinueCommunication(Step& step, int) override {
        // The score is taken before the gains below, so they can only help a later talk.
        const bool mended = Score(*step.Npc) > DiscussPastValues()._probabilityThreshold;
        // Read before Mend, which sets the relationship anew; the texts need to know what the two
        // were before the talk.
        const bool wereACouple = Couple::IsRomantic(step.Npc->PreviousPersonalRelationship);
        if (mended) Mend(*step.Character, *step.Npc);
        const FloatRange& gain = mended ? DiscussPastValues()._positiveStatsInc : DiscussPastValues()._neutralStatsInc;
        Feelings::Sympathy(*step.Npc).Inc(gain.GetRandom());
        Feelings::Relationship(*step.Npc).Inc(gain.GetRandom());

        const ReactionType reaction = mended ? ReactionType::Positive : ReactionType::Neutral;
        // Mending has two sets of texts: positive for those who were a couple, reunited for the
        // rest, such as former friends.
        const std::string how = !mended ? "neutral/" : wereACouple ? "positive/" : "reunited/";
        const Speech::Arguments name{ScreenUtils::AtHome(*step.Npc, step.Npc->GetFullName())};
        Finish(step, {.DiaryEntry = step.Tell(Words(), how + "diary_entry", name),
                      .Bubble = step.Say(Words(), how + "bubble"),
                      .Reaction = reaction,
                      .AdditionalTracks = {TrackedSuccess(mended), {TrackPairKey::Reaction, reaction}}});
        Show(step, step.Tell(Words(), "title"), step.Tell(Words(), how + "description", name));
    }

    // The penalty for taking the initiative applies every time. With the default values, sympathy
    // 70 and relationship 70 leave 140 - 50 = 90, so a former friend needs only a draw above 0 to
    // pass the threshold of 90. Someone formerly engaged stands at 40 and needs more than 50, and
    // a former partner at 10 needs more than 80.
    static float Score(const Npc& npc) {
        const auto& values = DiscussPastValues();
        const auto before = npc.PreviousPersonalRelationship;
        return Feelings::Sympathy(npc).Value() + Feelings::Relationship(npc).Value() + Chance().Real(0, 100) +
               values._initiativeCharacterPenalty +
               (before == PersonalRelationshipType::Partner   ? values._lastStatusPartnerFactor
                : before == PersonalRelationshipType::Engaged ? values._lastStatusEngagedFactor
                                                              : 0);
    }

    /// Who was engaged or married has to be asked again.
    static void Mend(const Character& character, Npc& npc) {
        // Copied first, so that the choice below rests on the old value whatever the calls do to
        // the NPC. A former lover becomes a lover again, while the other romantic relationships
        // start over as a new couple.
        const auto before = npc.PreviousPersonalRelationship;
        if (before == PersonalRelationshipType::Lover)
            Couple::MakeLover(character, npc);
        else if (Couple::IsRomantic(before))
            Couple::Start(character, npc);
        else // who was nothing before would be lost; a relative never is
            npc.SetPersonalRelationship(npc.IsFamilyMember() && before != PersonalRelationshipType::Friend
                                            ? PersonalRelationshipType::None
                                            : PersonalRelationshipType::Friend);
    }
};
REGISTER_SYSTEM(NpcCommunicationDiscussPast);

} // namespace
