/*
 * Lets the character pass time with an NPC and turns the enjoyment of each side into changes of
 * their parameters. The button starts the communication, which is over in one step: two enjoyment
 * values are computed, each is sorted into a band that changes its owner, and the NPC's band also
 * decides the reaction, the success and the bubble. Once the NPC has had enough, a yawn and the
 * annoyed pool take the place of all this.
 */
#include "engine/Random.h"
#include "engine/ecs/Catalog.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"
#include "game/ui/kit/sound/SoundProvider.h"

using namespace Components;

namespace {

struct SpendTimeSettings : Settings::Base {
    FIELDS(SpendTimeSettings, _spendTimeAge, _reactionsPool, _overdoseReactionsPool, _text)
    std::int32_t _spendTimeAge = 3; ///< of both
    ReactionPool _reactionsPool{"warm"}, _overdoseReactionsPool{"annoyed"};
    LocalizedText _text{"social/SpendTime"};
};
REGISTER_SETTINGS(SpendTimeSettings);
const SpendTimeSettings& SpendTimeValues() { return SettingsProvider::Get<SpendTimeSettings>(); }

class SpendTime : public CommunicationNavigationBase {
public:
    SpendTime() : CommunicationNavigationBase(NavigationElementType::SpendTimeInteraction) {}
    // The overdose is tested first, so with an overdosed NPC the ages are not looked at and leave
    // no reason of their own behind.
    bool CommunicationIsEnable() override {
        return !IsOverdosed() && AgesAtLeast(SpendTimeValues()._spendTimeAge, SpendTimeValues()._spendTimeAge);
    }
    bool CommunicationOnClick() override { return StartUnlessOverdose(); }
};
REGISTER_SYSTEM(SpendTime);

class NpcCommunicationSpendTime : public NpcCommunicationSystem {
public:
    NpcCommunicationSpendTime() : NpcCommunicationSystem(CommunicationType::SpendTime) {}

private:
    // No enjoyment is computed on this path, so nothing here changes happiness, stress or karma
    // directly.
    bool PushOverdose(Step& step) override {
        SoundProvider::PlayLoud(PopupSoundType::Yawn);
        FinishOverdoseAsBefore(step, SpendTimeValues()._text, SpendTimeValues()._overdoseReactionsPool);
        return true;
    }

    void InitCommunication(Step& step) override {
        // The second time in a row already begins with a yawn.
        if (CommunicationUtils::CountInRow(step.NpcEntity, CommunicationType::SpendTime) > 0)
            SoundProvider::PlayLoud(PopupSoundType::Yawn);
        // Held by reference because the lambda below reads it on both calls; the Relationship
        // parameter must exist on the NPC.
        Parameter& relationship = *step.Npc->Parameters->Get(ParameterType::Relationship);
        auto enjoyment = [&] {
            return CommunicationUtils::EnjoyValue({0.1f, 1}, {&relationship,
                                                              step.Character->Parameters->Get(ParameterType::Smarts),
                                                              step.Npc->Parameters->Get(ParameterType::Smarts)});
        };
        // Both values come from the same three parameters and must be computed before the
        // reactions, since NpcReaction changes the relationship that they depend on.
        float mine = enjoyment(), theirs = enjoyment();
        CharacterReaction(*step.Character, mine);
        ReactionType reaction = NpcReaction(*step.Npc, theirs);
        // Karma rises by 1 however the time was enjoyed, but not for a stranger or an enemy,
        // unless they are family.
        auto tie = step.Npc->PersonalRelationship();
        if (step.Npc->IsFamilyMember() ||
            (tie != PersonalRelationshipType::None && tie != PersonalRelationshipType::Enemy))
            step.Character->Parameters->Get(ParameterType::Karma)->Inc(1);

        // Built after the reactions, so the relationship status in the text is read from the NPC
        // as this meeting has left them. The diary and the popup share the text.
        std::string text = step.Tell("spend_time_together",
                                     {step.Tell(SpendTimeValues()._text, "diary"), step.Npc->RelationshipStatus()});
        // The NPC's enjoyment alone decides: 0.8 or more is a success, even if the character was
        // bored.
        bool success = reaction == ReactionType::Positive;
        Finish(step, {.DiaryEntry = text,
                      .Bubble = step.Say(SpendTimeValues()._text, reflect::NameOf(reaction)),
                      .Reaction = reaction,
                      .ReactionPool = SpendTimeValues()._reactionsPool,
                      .AdditionalTracks = {TrackedSuccess(success), {TrackPairKey::Reaction, reaction}},
                      .Success = success});
        Show(step, {.ActivityTitle = step.Tell("nav_title_id_SpendTimeInteraction"),
                    .Message = text,
                    .BarTitleSettings = {
                        {.Title = step.Tell("your_enjoyment"), .Value = mine},
                        {.Title = Extensions::Capitalize(step.Tell("partner_enjoyment")), .Value = theirs}}});
        WakeTriggers(step);
    }

    /// One of two neighbouring whole numbers.
    static float Either(int low) { return static_cast<float>(engine::Single<engine::Random>().Whole(low, low + 2)); }
    static void Change(const Person& person, ParameterType type, float by) { person.Parameters->Get(type)->Inc(by); }

    // The bands are tried from the top, so each needs just its lower bound. At 0.85 happiness
    // gains 2 or 3 and stress loses 1 or 2; between 0.3 and 0.6, both excluded, nothing changes.
    static void CharacterReaction(const Character& character, float enjoyment) {
        using enum ParameterType;
        if (enjoyment >= 0.95f) {
            Change(character, Happiness, 5);
            Change(character, Stress, -5);
        } else if (enjoyment >= 0.8f) {
            Change(character, Happiness, Either(2));
            Change(character, Stress, Either(-2));
        } else if (enjoyment >= 0.6f) {
            Change(character, Happiness, Either(1));
            Change(character, Stress, -1);
        } else if (enjoyment <= 0.3f) {
            Change(character, Happiness, Either(-2));
            Change(character, Stress, 1);
        }
    }

    static ReactionType NpcReaction(const Npc& npc, float enjoyment) {
        // Takes a function and not a number so that each parameter gets its own roll: at 0.85
        // happiness may rise by 2 and the relationship by 3.
        auto both = [&](const std::function<float()>& change) {
            Change(npc, ParameterType::Happiness, change());
            Change(npc, ParameterType::Relationship, change());
        };
        if (enjoyment >= 0.95f)
            both([] { return 5.f; });
        else if (enjoyment >= 0.8f)
            both([] { return Either(2); });
        else if (enjoyment >= 0.6f)
            both([] { return Either(1); });
        else if (enjoyment <= 0.3f)
            both([] { return Either(-2); });
        // These bands do not match the changes above one for one. An enjoyment of 0.5 changes no
        // parameter, yet the reaction is Negative.
        return enjoyment >= 0.8f   ? ReactionType::Positive
               : enjoyment >= 0.6f ? ReactionType::Neutral
                                   : ReactionType::Negative;
    }
};
REGISTER_SYSTEM(NpcCommunicationSpendTime);

} // namespace
