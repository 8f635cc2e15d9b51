/*
 * Turns the scenes of the reaction systems into popups and carries out what the player answers.
 * Play makes a button of each answer and Ask posts the popup; a click runs Follow, which posts a
 * fight or queues the outcome, after the question of protection if the answer leads there.
 * ShowOutcome changes the partner's face, applies the reward and leaves the tidying up to its ok
 * button. Popups can stay open while the world goes on, so the steps after a click look the
 * partner up again through PartnerOf.
 */
#include "game/social/romance/reactions/RomanticReaction.h"

#include "game/core/LocalizationProvider.h"
#include "game/social/Fight.h"
#include "game/social/communication/Speech.h"
#include "game/social/romance/Feelings.h"
#include "game/social/romance/RomanticActionsUtils.h"
#include "game/social/romance/SexAct.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/NpcRequestPopup.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/PopupQueueManager.h"

using namespace Components;

// The three reaction systems get these settings from SettingsProvider; they are registered
// together here, each with its content check.
REGISTER_SETTINGS(NpcTookInitiativeReactionSettings);
REGISTER_CONTENT_CHECK(NpcTookInitiativeReactionSettings);
REGISTER_SETTINGS(NpcWaitInitiativeReactionSettings);
REGISTER_CONTENT_CHECK(NpcWaitInitiativeReactionSettings);
REGISTER_SETTINGS(NpcNegativeReactionSettings);
REGISTER_CONTENT_CHECK(NpcNegativeReactionSettings);

namespace RomanticReaction {
namespace {

ecs::World& Life() { return *Vitora::Model::Instance().World(); }

/// None for who is gone, or has become family since a popup was raised.
std::shared_ptr<Npc> PartnerOf(ecs::Entity entity) {
    const auto* component = entity.TryGet<NpcComponent>();
    auto character = Vitora::Model::Instance().GetCharacter();
    // The shared pointer lets a popup keep hold of the person even if the entity goes away
    // meanwhile.
    return component && character && MayCourt(*character, *component->Npc) ? component->Npc : nullptr;
}

std::string SceneWords(const LocalizedText& file, const std::string& key, const Npc& npc) {
    return Speech(*Vitora::Model::Instance().GetCharacter(), npc).Tell(file, key); // a spouse lives where I do
}

/// Also moves relationship and sympathy.
std::vector<InfoBarSettings> Reward(const Npc& npc, const FloatRange& enjoyment) {
    const auto result = RomanticActionsUtils::CalculateResultParameters(enjoyment);
    // Applied before the bars are fetched below, so that these are made from the changed feelings.
    Feelings::Relationship(npc).Inc(result.Relationship);
    Feelings::Sympathy(npc).Inc(result.Sympathy);
    auto bars = RomanticActionsUtils::GetInfoBarSettings(npc);
    // Enjoyment comes first in the list. It runs from 0 to 100 and the bar gets a fraction, so 80
    // becomes 0.8.
    bars.insert(bars.begin(), {.Title = LocalizationProvider::GetRandom(npc.Gender == Genders::Male ? "his_enjoyment"
                                                                                                    : "her_enjoyment"),
                               .Value = result.Enjoyment * 0.01f});
    return bars;
}

void Follow(ecs::Entity entity, const LocalizedText& file, const Answer& answer) {
    auto npc = PartnerOf(entity);
    if (!npc) return;
    if (answer.Then == Answer::Leads::ToFight) {
        // The outcome popup does this when it is closed, but a fight shows none, so the marker has
        // to come off here.
        entity.Remove<ProcessingAutoRomanticActionComponent>();
        Life().Post(FightRequestFromNpc{.Npc = npc,
                                        .Controlled = true,
                                        .IsConsequencesDate = true,
                                        .ReturnToMainScreen = true,
                                        .FreeText = SceneWords(file, "attack_popup", *npc)});
        return;
    }
    // One queue keeps the two in their order.
    const std::string queue = BaseObject::NewId(), name = answer.Name;
    PopupQueueManager::Instance().CreateQueueIfNotExist(queue);
    // No follow-up function is passed, because the outcome is already waiting next in the same
    // queue.
    if (answer.Then == Answer::Leads::ToProtection) AskForProtection(entity, {}, queue);
    // The name gives both keys: hug_closer reads consequences_hug_closer for the popup and
    // hug_closer_log for the diary.
    ShowOutcome(entity,
                {SceneWords(file, "consequences_" + name, *npc), answer.Face, answer.Enjoyment,
                 SceneWords(file, name + "_log", *npc)},
                queue);
    // Comes last, once everything for this answer has been put in.
    PopupQueueManager::Instance().MarkAsComplete(queue);
}

} // namespace

void ShowOutcome(ecs::Entity entity, Outcome outcome, const std::string& popupQueueId) {
    auto npc = PartnerOf(entity);
    if (!npc) return;
    // The face changes now, and the earlier selector is kept for the ok button to put back.
    auto previous =
        RomanticActionsUtils::SetNewSelector(*npc, AnimationUtils::IdentifyAnimationForEmotionIdle(outcome.Face));
    auto close = [entity, npc, previous, diary = std::move(outcome.Diary)] {
        // Of two outcomes at once, the first gives the face back.
        if (!std::dynamic_pointer_cast<ConstantIdleEmotionSelector>(previous))
            RomanticActionsUtils::SetPreviousSelector(*npc, previous);
        // Empty when the caller has already written the log itself, as NpcWaitInitiativeReaction
        // does.
        if (!diary.empty()) RomanticActionsUtils::WriteInTheLog(diary);
        // The entity may be gone by the time ok is clicked.
        if (entity) entity.Remove<ProcessingAutoRomanticActionComponent>();
        EventSystem::Send<Messages::NavigationHomeClick>();
        // This popup does not go through Ask, which adds the hiding to its buttons, so it has to
        // hide itself.
        Life().Post(HideCurrentPopup{});
    };
    // The reward is worked out while the popup is being built. Relationship and sympathy therefore
    // change now, even if the popup still has to wait in a queue, and not when ok is clicked.
    PopupExtensions::QueueOrPost(
        Life(), popupQueueId,
        ShowPopup(
            NpcRequestPopup{.HeaderText = std::move(outcome.Header),
                            .ContentText = std::move(outcome.Text),
                            .Person = npc,
                            .AnimationType = outcome.Face,
                            .InfoBarSettings = Reward(*npc, outcome.Enjoyment),
                            .ActionsSettings = {{.Title = LocalizationProvider::GetRandom("ok"), .Action = close}},
                            .CloseButtonActive = false}));
}

void AskForProtection(ecs::Entity entity, std::function<void()> then, const std::string& popupQueueId) {
    auto asked = PartnerOf(entity);
    if (!asked) return;
    auto chosen = [entity, then = std::move(then)](TypeSex type) {
        // Checked again at the choice: if the two may no longer court, neither the act nor the
        // potential lover is recorded.
        if (auto npc = PartnerOf(entity)) {
            auto character = Vitora::Model::Instance().GetCharacter();
            SexAct::Post(*character, *npc, type);
            RomanticActionsUtils::SetNpcPotentialLover(*npc, *character);
        }
        // Runs even if the partner is no longer available, and may be empty, as it is when Follow
        // asks.
        if (then) then();
    };
    PopupExtensions::QueueOrPost(Life(), popupQueueId, ShowPopup(SexAct::ProtectionPopup(*asked, chosen)));
}

void Ask(std::string header, std::string text, ui::Sprite icon, std::vector<ActionButtonSettings> answers) {
    for (ActionButtonSettings& answer : answers)
        answer.Action = [action = std::move(answer.Action)] {
            // The answer's own action goes first, so whatever it posts is there before the request
            // to hide. It is called without a test, so each answer has to bring one.
            action();
            Life().Post(HideCurrentPopup{});
        };
    Life().Post(ShowPopup(DefaultPopup{.HeaderText = std::move(header),
                                       .ContentText = std::move(text),
                                       .Icon = std::move(icon),
                                       .ActionsSettings = std::move(answers),
                                       .CloseButtonActive = false,
                                       .Accent = "rose"}));
}

void Play(ecs::Entity entity, const ReactionScene& scene, const char* opening, const std::vector<Answer>& answers) {
    // Needs an entity that has an NpcComponent; unlike the steps after a click, this one does not
    // check for it.
    const Npc& npc = *entity.At<NpcComponent>().Npc;
    std::vector<ActionButtonSettings> buttons;
    // The buttons keep copies of the text file and the answer, because the list passed in is
    // usually a temporary that is gone long before a click. The labels are worded now, the
    // consequences not until the answer is followed.
    for (const Answer& answer : answers)
        buttons.push_back({.Title = SceneWords(scene.Text, answer.Button, npc),
                           .Action = [entity, file = scene.Text, answer] { Follow(entity, file, answer); }});
    Ask(SceneWords(scene.Text, "title", npc), SceneWords(scene.Text, opening, npc), scene.Icon, std::move(buttons));
}

} // namespace RomanticReaction
