/*
 * Plays the scene in which the partner makes an advance. React draws one advance from ActionsList
 * and passes its scene to RomanticReaction::Play with four answers. An answer joins a button key,
 * a name for its texts, the partner's face, an enjoyment range and, for some, a lead to the
 * question of protection.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Choice.h"
#include "game/social/romance/reactions/RomanticReaction.h"

using namespace Components;

namespace {

/// The partner makes the first move.
class NpcTookInitiativeReaction : public RomanticReaction::System<NpcTookInitiativeComponent> {
    void React(ecs::Entity npc) override {
        using enum AnimationType;
        using RomanticReaction::Play;
        const auto& settings = SettingsProvider::Get<NpcTookInitiativeReactionSettings>();
        // Without an entry there is nothing to draw, so the fault is reported and the partner does
        // nothing.
        if (settings.ActionsList.empty())
            return CommonUtils::SendHandledError("NpcTookInitiativeReaction.json: ActionsList is empty");
        const FloatRange inLove = settings.EnjoymentRangeForInLove, smile = settings.EnjoymentRangeForSmile;
        const FloatRange sick = settings.EnjoymentRangeForSick, anxiety = settings.EnjoymentRangeForAnxiety;
        // An answer with this lead raises the question of protection ahead of its outcome.
        constexpr auto Night = RomanticReaction::Answer::Leads::ToProtection;
        // Shared by both offers below, so the texts of both scenes need the same keys, such as
        // agree_btn, consequences_agree and agree_log.
        const RomanticReaction::Answer agree{"agree_btn", "agree", InLove, inLove, Night},
            refuse{"refuse_btn", "refuse", Displeasure, anxiety}, excuse{"excuse_btn", "excuse", Anxiety, anxiety};

        switch (Extensions::GetRandomElement(settings.ActionsList)) {
        case NpcTookInitiativeAction::Hugs:
            // The button key and the answer name are looked up separately and need not match:
            // put_hands_on_thighs_btn labels the button, while put_hands leads to
            // consequences_put_hands and put_hands_log. This scene opens with main_content, the
            // others with start_popup.
            return Play(npc, settings.HugsSettings, "main_content",
                        {{"hug_closer_btn", "hug_closer", Smile, smile},
                         {"put_hands_on_thighs_btn", "put_hands", Pleasure, inLove},
                         {"pull_away_btn", "pull_away", Sick, sick},
                         {"kiss_btn", "kiss", Amazing, inLove}});
        case NpcTookInitiativeAction::CheekKiss:
            // With the default ranges, a kiss on the lips or a hug draws from 75 to 100, the other
            // two answers from 55 to 85.
            return Play(npc, settings.CheekKissSettings, "start_popup",
                        {{"cheek_kiss_btn", "cheek_kiss", Dreaming, smile},
                         {"lips_kiss_btn", "lips_kiss", InLove, inLove},
                         {"smile_btn", "smile", Smile, smile},
                         {"hug_btn", "hug", Delight, inLove}});
        case NpcTookInitiativeAction::LipsKiss:
            return Play(npc, settings.LipsKissSettings, "start_popup",
                        {{"push_away_btn", "push_away", Shame, anxiety},
                         {"stick_tonque_btn", "stick_out_tongue", Pleasure, inLove},
                         {"freeze_btn", "freeze", Dreaming, inLove},
                         {"put_hand_btn", "put_hand", Woos, inLove}});
        case NpcTookInitiativeAction::ToOfferSex:
            // Refusing and making an excuse differ in face and words, but draw from the same low
            // range.
            return Play(npc, settings.ToOfferSexSettings, "start_popup",
                        {agree, refuse, excuse, {"toys_btn", "toys", InLove, inLove, Night}});
        case NpcTookInitiativeAction::ToOfferOralSex:
            return Play(npc, settings.ToOfferOralSexSettings, "start_popup",
                        {agree, refuse, excuse, {"initiative_btn", "initiative", Pleasure, inLove, Night}});
        case NpcTookInitiativeAction::Sex:
            return Play(npc, settings.SexSettings, "start_popup",
                        {{"scream_btn", "scream", Aggression, smile},
                         {"give_in_btn", "give_in", InLove, inLove, Night},
                         {"fight_back_btn", "fight_back", Pleasure, smile},
                         {"resist_btn", "resist", Woos, inLove, Night}});
        }
    }
};
REGISTER_SYSTEM(NpcTookInitiativeReaction);

} // namespace
