/*
 * Lets an angry partner confront the character. React draws one kind of confrontation from the
 * settings and hands its scene to RomanticReaction::Play with four answers, each tied to what
 * follows when it is clicked. Both scenes share the answer that leads to a fight.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Choice.h"
#include "game/social/romance/reactions/RomanticReaction.h"

using namespace Components;

namespace {

/// The date has gone badly, and the partner is angry.
class NpcNegativeReaction : public RomanticReaction::System<NpcNegativeReactionComponent> {
    void React(ecs::Entity npc) override {
        using enum AnimationType;
        using RomanticReaction::Play;
        const auto& settings = SettingsProvider::Get<NpcNegativeReactionSettings>();
        // A draw needs at least one entry, so an empty list is reported and no popup is raised.
        if (settings._negativeAction.empty())
            return CommonUtils::SendHandledError("NpcNegativeReaction.json: _negativeAction is empty");
        const FloatRange aggression = settings.EnjoymentRangeForAgression;
        // Name, face and enjoyment do not matter here: with ToFight, a fight request is posted
        // before the texts of an ordinary outcome are looked up.
        const RomanticReaction::Answer fight{
            .Button = "attack_btn", .Name = "", .Then = RomanticReaction::Answer::Leads::ToFight};

        switch (Extensions::GetRandomElement(settings._negativeAction)) {
        case NpcNegativeAction::SayToFace:
            return Play(npc, settings.SayToFaceSettings, "start_popup",
                        {{"argue_btn", "argue", Aggression, aggression},
                         {"keep_silent_btn", "keep_silent", Indignation, aggression},
                         fight,
                         {"kiss_btn", "kiss", Pleasure, settings.EnjoymentRangeForPleasure}});
        case NpcNegativeAction::Attack:
            return Play(npc, settings.AttackSettings, "start_popup",
                        {fight,
                         {"cry_btn", "cry", Angry, aggression},
                         {"demand_btn", "demand", ShowApathy, settings.EnjoymentRangeForShowApathy},
                         {"apologize_btn", "apologize", Smile, settings.EnjoymentRangeForSmile}});
        }
    }
};
REGISTER_SYSTEM(NpcNegativeReaction);

} // namespace
