/*
 * Serves romantic outings with shared helpers: popup rows about the partner, log records, story
 * requests, rewards, and a swap of the NPC's idle mood. The functions keep no state of their own;
 * what has to be remembered, such as the previous mood selector or the calculated reward, is
 * handed back to the caller. The reward table comes from the settings, and its check looks for
 * gaps that would leave a drawn enjoyment without a reward.
 */
#include "game/social/romance/RomanticActionsUtils.h"

#include "game/core/Choice.h"
#include "game/core/ContentCheck.h"
#include "game/core/text/StringUtils.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"
#include "game/stories/StoryRequests.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupExtensions.h"

using namespace Components;

REGISTER_SETTINGS(RomanticActionsUtilsSettings);
REGISTER_CONTENT_CHECK(RomanticActionsUtilsSettings);

void RomanticActionsUtilsSettings::Check(ContentFaults& faults) const {
    // Extends the covered stretch row by row in a single pass, so the rows must stand in rising
    // order. The default table gives 30, 60, 85, 100. A row that started at 61 after one ending at
    // 60 would not count, because a drawn 60.5 would fit neither.
    int covered = 0;
    for (const RewardDependency& row : _realationshipAndSympathyReward)
        if (row.Value.Min <= covered) covered = std::max(covered, row.Value.Max);
    faults.Require(covered >= 100, "_realationshipAndSympathyReward",
                   "no row for what lies above " + std::to_string(covered));
}

namespace RomanticActionsUtils {

void ShowNeedToExpandPopup(std::string activity, ui::Sprite icon) {
    PopupExtensions::PopupOk(*Vitora::Model::Instance().World(), std::move(activity),
                             LocalizationProvider::GetRandom("need_to_expand_relationship"), std::move(icon));
}

std::vector<InfoTextSettings> GetInfoTextSettings(const Npc& npc) {
    // The gender's key is the bare name of the enum value and the sexuality's has a prefix, so
    // renaming a value of either enum also changes the text key.
    auto word = [](const std::string& key) { return Extensions::Capitalize(LocalizationProvider::GetRandom(key)); };
    return {{.Title = word("profilePopup_name"), .Value = npc.FullName()},
            {.Title = word("profilePopup_age"), .Value = std::to_string(npc.AgeInYears())},
            {.Title = word("profilePopup_gender"), .Value = word(reflect::NameOf(npc.Gender))},
            {.Title = word("profilePopup_sexuality"), .Value = word("sexuality_" + reflect::NameOf(npc.Sexuality))}};
}

std::vector<InfoBarSettings> GetInfoBarSettings(const Npc& npc) {
    return {{.Title = LocalizationProvider::GetRandom("parameter_relationship"),
             .Value = Feelings::Relationship(npc).NormalizedValue()},
            {.Title = LocalizationProvider::GetRandom("parameter_sympathy"),
             .Value = Feelings::Sympathy(npc).NormalizedValue()}};
}

void WriteInTheLog(const std::string& text) {
    if (auto character = Vitora::Model::Instance().GetCharacter()) character->AgeLog.AddRecord(text);
}

bool TryShowStory(ecs::World& world, ecs::Entity npc, ActionReferenceType theme) {
    const auto* component = npc.TryGet<NpcComponent>();
    if (!component) return false;
    // True tells that the request was posted, not that a story has been shown.
    world.Post(StoryActionReferenceRequest{.ActionReferenceType = theme, .NpcIdList = {component->Npc->Id}});
    return true;
}

void SetNpcPotentialLover(Npc& npc, const Character& character) {
    if (npc.IsPotentialLover(character)) Couple::MakeLover(character, npc);
}

// Only calculates; nothing is added to the NPC here. A draw of 72 gives 4 for both relationship
// and sympathy by the default table, and a draw of exactly 30 takes the first row, -6. Without a
// fitting row both rewards stay 0.
ResultParameters CalculateResultParameters(const FloatRange& enjoyment) {
    const float drawn = enjoyment.GetRandom();
    for (const auto& row : SettingsProvider::Get<RomanticActionsUtilsSettings>()._realationshipAndSympathyReward)
        if (row.Value.Contains(drawn)) return {drawn, row.Reward, row.Reward};
    return {drawn};
}

// The caller must keep the returned selector, as it is stored nowhere else. Nested changes have to
// be undone in reverse order.
Selector SetNewSelector(Npc& npc, EmotionIdle mood) {
    Selector previous = npc.GetIdleEmotionSelector();
    npc.SetIdleEmotionSelector(std::make_shared<ConstantIdleEmotionSelector>(mood));
    return previous;
}

void SetPreviousSelector(Npc& npc, Selector previous) {
    npc.SetIdleEmotionSelector(std::move(previous));
    npc.ApplyEmotion(Emotion::Boring);
}

// Draws from the values of the enum itself, so a type added there takes part at once.
DancePartyType GetRandomDancePartyType() { return Extensions::GetRandomElement(reflect::ValuesOf<DancePartyType>()); }

PotteryMasterClubType GetRandomPotteryMasterClubType() {
    return Extensions::GetRandomElement(reflect::ValuesOf<PotteryMasterClubType>());
}

} // namespace RomanticActionsUtils
