/*
 * Offers the character four moves and settles how the partner takes the chosen one. React draws
 * the moves and scores them from the partner's feelings; Offer turns a score into a solution at
 * once and stores it in the button. On a click, Make puts the text together from pieces, writes
 * the log and shows the outcome, with the question of protection first where the night is spent
 * together. The text keys are built from the move and the solution, so both spellings have to
 * match the text file.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/social/communication/Speech.h"
#include "game/social/romance/Feelings.h"
#include "game/social/romance/RomanticActionsUtils.h"
#include "game/social/romance/reactions/RomanticReaction.h"
#include "game/ui/facade/Model.h"

using namespace Components;

namespace {

/// The partner waits for the character to make a move: one slight, one confident and two bold ones are offered.
class NpcWaitInitiativeReaction : public RomanticReaction::System<NpcWaitInitiativeComponent> {
    /// How the keys of each move begin, in the order of the enumerations.
    static constexpr std::array Slight{"s_kiss_on_the_cheek", "s_kiss_on_the_lips", "s_kiss_hand",
                                       "s_reach_for_a_kiss"};
    static constexpr std::array Confident{"c_make_out", "c_kiss_neck", "c_hug"};
    static constexpr std::array Active{"a_grab_butt",          "a_touch_boobs",        "a_suggest_going_down_on",
                                       "a_suggest_having_sex", "a_get_into_underwear", "a_strip_off",
                                       "a_start_masturbating"};

    enum class NpcSolutionType { Sex, TargetAction, SoftRejection, HardRefusal };

    static const NpcWaitInitiativeReactionSettings& Values() {
        return SettingsProvider::Get<NpcWaitInitiativeReactionSettings>();
    }

    template<class Names, class Move> static std::string KeyOf(const Names& names, Move move) {
        // A value past the end of the names takes the last one instead of reading outside the
        // array.
        return names[std::min(static_cast<std::size_t>(move), names.size() - 1)];
    }

    void React(ecs::Entity entity) override {
        // The draws below rely on what Check demands, above all on two different entries in
        // ActiveFeel. Only the first fault is reported, and no popup is raised.
        if (auto faults = ContentFaults::Of(Values(), "NpcWaitInitiativeReactionSettings"); !faults.empty())
            return CommonUtils::SendHandledError(faults.front());
        // A copy, because the first move drawn is erased from it.
        auto active = Values().ActiveFeel;
        const auto slight = Extensions::GetRandomElement(Values().SlightFeel);
        const auto confident = Extensions::GetRandomElement(Values().ConfidentFeel);
        const auto first = Extensions::GetRandomElement(active);
        // Removes each copy of the move, so the second draw has to differ. From GrabButt,
        // GrabButt, StripOff, a first draw of GrabButt leaves StripOff alone.
        std::erase(active, first);
        const auto second = Extensions::GetRandomElement(active);

        const Npc& npc = *entity.At<NpcComponent>().Npc;
        const float fertility = Feelings::Value(npc, ParameterType::Fertility),
                    sympathy = Feelings::Sympathy(npc).Value();
        // Conformity of 0 adds 25, 50 adds nothing and 100 takes 25 away.
        const float daring = 0.5f * (50 - Feelings::Value(npc, ParameterType::Conformity));
        // With fertility 60, sympathy 40 and conformity 30, daring is 10 and the sums are 80, 120,
        // 110 and 90. Halved, they give 40, 60, 55 and 45: the confident move and the first bold
        // one get TargetAction, the other two SoftRejection.
        RomanticReaction::Ask({}, Words("main_content", npc), Values().Icon,
                              {Offer(entity, KeyOf(Slight, slight), 0.5f * fertility + sympathy + daring),
                               Offer(entity, KeyOf(Confident, confident), 0.5f * fertility + 2 * sympathy + daring),
                               Offer(entity, KeyOf(Active, first), 0.5f * fertility + 0.5f * sympathy + daring + 50),
                               Offer(entity, KeyOf(Active, second), fertility + 0.5f * sympathy + daring)});
    }

    static ActionButtonSettings Offer(ecs::Entity npc, const std::string& move, float sum) {
        // This one button key lacks the word "going"; the other keys are the move plus "_btn",
        // such as c_hug_btn.
        const std::string button = move == "a_suggest_going_down_on" ? "a_suggest_down_on_btn" : move + "_btn";
        // The solution is fixed when the popup is built, so feelings that change while it is open
        // do not alter the answer.
        return {
            .Title = Words(button, *npc.At<NpcComponent>().Npc),
            .Action = [npc, move, solution = GetNpcSolution(static_cast<int>(sum) / 2)] { Make(npc, move, solution); }};
    }

    static NpcSolutionType GetNpcSolution(int score) {
        using enum NpcSolutionType;
        // The limits belong to the lower step: 75 is still TargetAction, 50 SoftRejection and 25
        // HardRefusal. The sum was cut to a whole number before halving, so 151.9 becomes 75 and
        // it takes 152 to reach Sex.
        return score > 75 ? Sex : score > 50 ? TargetAction : score > 25 ? SoftRejection : HardRefusal;
    }

    static void Make(ecs::Entity entity, const std::string& move, NpcSolutionType solution) {
        // The popup may have been open for a while, so the person is looked up again at the click.
        if (!entity.Has<NpcComponent>()) return;
        const Npc& npc = *entity.At<NpcComponent>().Npc;
        const struct {
            std::string Word;
            AnimationType Face;
            FloatRange Enjoyment;
        } rows[] = {{"sex", AnimationType::InLove, Values().EnjoymentRangeForInLove},
                    {"target_action", AnimationType::Pleasure, Values().EnjoymentRangeForPleasure},
                    {"soft_rejection", AnimationType::Sad, Values().EnjoymentRangeForSad},
                    {"hard_refusal", AnimationType::Displeasure, Values().EnjoymentRangeForDispleasure}};
        // Indexed by the value of the solution, so the rows have to keep the order of
        // NpcSolutionType.
        const auto& [word, face, enjoyment] = rows[static_cast<int>(solution)];

        // The opening of a hard refusal has a single text without a number; the other three
        // solutions draw from numbered ones.
        std::string text = solution == NpcSolutionType::HardRefusal ? Words("s_initiative_" + word, npc)
                                                                    : Numbered("s_initiative_" + word, npc);
        for (const std::string& piece : {move + "_action", move + "_npc_reaction_" + word, move + "_result_" + word})
            text += " " + Numbered(piece, npc);
        // Written here at once, which is why the outcome below carries no diary text that would be
        // written again on closing.
        RomanticActionsUtils::WriteInTheLog(Numbered(move + "_log_" + word, npc));

        auto tell = [entity, outcome = RomanticReaction::Outcome{text, face, enjoyment}] {
            RomanticReaction::ShowOutcome(entity, outcome);
        };
        // For this move the target action is the night itself, so a score of 51 to 75 also leads
        // to the question of protection.
        const bool askedForNight = move == KeyOf(Active, ActiveManifestationOfFeelings::SuggestHavingSex);
        if (solution == NpcSolutionType::Sex || (askedForNight && solution == NpcSolutionType::TargetAction))
            RomanticReaction::AskForProtection(entity, tell);
        else
            tell();
    }

    static std::string Words(const std::string& key, const Npc& npc) {
        return Speech(*Vitora::Model::Instance().GetCharacter(), npc).Tell(Values().WaitInitiativeText, key);
    }

    /// One of three; what was not written falls back to the first.
    static std::string Numbered(const std::string& key, const Npc& npc) {
        // If c_hug_action2 is drawn but not written, c_hug_action0 is told. The text ending in 0
        // is therefore the one that has to exist.
        const std::string drawn = key + std::to_string(Chance().Whole(3));
        return Words(LocalizationProvider::Has(Values().WaitInitiativeText, drawn) ? drawn : key + "0", npc);
    }
};
REGISTER_SYSTEM(NpcWaitInitiativeReaction);

} // namespace
