/*
 * Lets the player flirt with an NPC by picking one of a few drawn lines, then settles how it is
 * received. Flirt decides whether the button is shown and enabled, while NpcCommunicationFlirt
 * offers the lines, works out the outcome and reports it. They meet in the NPC's FlirtProgress:
 * the result that Decide stores there is what the button reads afterwards. Which line was picked
 * has no bearing on the outcome; its number only selects the matching answer.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/ContentCheck.h"
#include "game/model/WorldDateModule.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"
#include "game/social/romance/Feelings.h"
#include "game/social/romance/courtship/Lines.h"
#include "game/ui/kit/sound/SoundProvider.h"

using namespace Components;

namespace {

struct FlirtSettings : Settings::Base {
    FIELDS(FlirtSettings, _flirtAge, _generateFlirts, _flirtCountMin, _flirtCountMax, _sympathyInc, _sympathyDec,
           _sympathyThreshold, _homoSuccessFlirt, _relationshipInstantDec, _reactionsPool, _overdoseReactionsPool,
           _localizedText)
    std::int32_t _flirtAge = 18;      ///< of both
    std::int32_t _generateFlirts = 4; ///< lines to choose from
    std::int32_t _flirtCountMin = 2;  ///< no earlier flirt wins
    std::int32_t _flirtCountMax = 6;  ///< when this one fails, all is lost for a year
    // The gain is drawn for a flirt that goes well without deciding anything, the loss for each
    // one that fails.
    Range _sympathyInc{4, 8}, _sympathyDec{1, 3};
    std::int32_t _sympathyThreshold = 60;
    float _homoSuccessFlirt = 0.9f; ///< the chance that it fails when the two are not drawn to each other's gender
    std::int32_t _relationshipInstantDec = 10;
    ReactionPool _reactionsPool{"charmed"}, _overdoseReactionsPool{"weary"};
    LocalizedText _localizedText{"social/romance/Flirt"};

    // Both answer lists must be as long as "flirt", because the number of the chosen line is used
    // as the index into them.
    void Check(ContentFaults& faults) const {
        Lines::Check(faults, _localizedText, {"bubble/positive", "bubble/negative"},
                     LocalizationProvider::GetAll(_localizedText, "flirt").size());
    }
};
REGISTER_SETTINGS(FlirtSettings);
REGISTER_CONTENT_CHECK(FlirtSettings);

const FlirtSettings& FlirtValues() { return SettingsProvider::Get<FlirtSettings>(); }

class Flirt : public CommunicationNavigationBase {
public:
    Flirt() : CommunicationNavigationBase(NavigationElementType::FlirtInteraction) {}

    // A result of 1 hides the button, and so does a negative AskOutResult. A flirt result of -1
    // still passes here and is caught by CommunicationIsEnable, so a lost case stays visible but
    // cannot be pressed.
    bool CommunicationCanDisplay() override {
        const FlirtProgress& progress = CurrentNpc()->FlirtProgress;
        return progress.FlirtResult < 1 && progress.AskOutResult >= 0;
    }
    bool CommunicationIsEnable() override {
        return !IsOverdosed() && AgesAtLeast(FlirtValues()._flirtAge, FlirtValues()._flirtAge) &&
               CurrentNpc()->FlirtProgress.FlirtResult >= 0;
    }
    bool CommunicationOnClick() override { return StartUnlessOverdose(); }
};
REGISTER_SYSTEM(Flirt);

class NpcCommunicationFlirt : public NpcCommunicationSystem {
public:
    NpcCommunicationFlirt() : NpcCommunicationSystem(CommunicationType::Flirt) {}

private:
    static const LocalizedText& Words() { return FlirtValues()._localizedText; }
    static std::string Title(const Step& step) { return step.Tell("nav_title_id_FlirtInteraction"); }

    bool PushOverdose(Step& step) override {
        SoundProvider::PlayLoud(step.NpcEntity.At<CommunicationCounter>().Success ? PopupSoundType::AirKiss
                                                                                  : PopupSoundType::Slap);
        FinishOverdoseAsBefore(step, Words(), FlirtValues()._overdoseReactionsPool);
        return true;
    }

    void InitCommunication(Step& step) override {
        const auto& lines = LocalizationProvider::GetAll(Words(), "flirt");
        std::vector<int> offered = Lines::Draw(FlirtValues()._generateFlirts, lines.size());
        // When every line is offered, the draw only shuffled them, so they go back into the order
        // of the file. With 4 wanted and 4 in the file they are sorted; with 20 in the file the
        // drawn order is left.
        if (offered.size() == lines.size()) std::ranges::sort(offered);
        Answers answers;
        // The key of each answer is the line's place in the whole list, not in the draw, and it
        // comes back as the line of ContinueCommunication.
        for (int line : offered)
            answers[line] = TextEnriching::EnrichText(Lines::At(Words(), "flirt", line), *step.Npc);
        Ask(step, Title(step), step.Tell(Words(), "text/main"), std::move(answers));
    }

    struct Outcome {
        // The two differ for a neutral outcome, which shows "result/neutral" but writes
        // "diary/negative".
        std::string Result, Diary; ///< ends of keys
        ReactionType Reaction;
        bool IsLost = false;
    };

    void ContinueCommunication(Step& step, int line) override {
        const Outcome outcome = ProcessCommunication(*step.Character, *step.Npc);
        // Neutral is no success either: it is tracked as a failure and answered from
        // "bubble/negative", though the reaction itself stays neutral.
        const bool success = outcome.Reaction == ReactionType::Positive;
        Finish(step,
               {.DiaryEntry = step.Tell(Words(), "diary/" + outcome.Diary),
                .Bubble = outcome.IsLost ? step.Say(Words(), "bubble/failure")
                                         : Lines::At(Words(), success ? "bubble/positive" : "bubble/negative", line),
                .Reaction = outcome.Reaction,
                .ReactionPool = FlirtValues()._reactionsPool,
                .AdditionalTracks = {TrackedSuccess(success), {TrackPairKey::Reaction, outcome.Reaction}},
                .Success = success});
        Show(step, Title(step), step.Tell(Words(), "result/" + outcome.Result));
    }

    static Outcome ProcessCommunication(const Character& character, Npc& npc) {
        const float charm = Chance().Real(0, 100) + Feelings::Value(character, ParameterType::Looks) +
                            Feelings::Value(character, ParameterType::Smarts);
        // With sympathy 70, looks 50 and smarts 40, a draw of 60 makes a charm of 150, which adds
        // about 43 and passes at 113. A draw of 15 adds exactly 30 and fails, since 100 is not
        // enough.
        bool passes = Feelings::Sympathy(npc).Value() + charm / 3.5f > 100;
        // This second draw can only spoil a flirt that would have passed; it never rescues one
        // that failed.
        if (!character.BothConnect(npc) && Chance().Real() <= FlirtValues()._homoSuccessFlirt) passes = false;

        // The progress is updated before Pass and Fail, so the count they compare already includes
        // this flirt.
        FlirtProgress& progress = npc.FlirtProgress;
        progress.LastFlirtWorldDate = WorldDateModule::CurrentDate();
        --progress.PersistenceSum;
        ++progress.Count;
        return passes ? Pass(npc) : Fail(npc);
    }

    // A passed flirt wins outright only from the second one on and with sympathy of at least 60,
    // by the default values. Otherwise about half end neutral and change no sympathy, and the rest
    // raise it. The threshold is tested before that raise, so the gain helps only the next flirt.
    static Outcome Pass(Npc& npc) {
        if (npc.FlirtProgress.Count >= FlirtValues()._flirtCountMin &&
            Feelings::Sympathy(npc).Value() >= static_cast<float>(FlirtValues()._sympathyThreshold)) {
            Decide(npc.FlirtProgress, 1);
            return {"date", "date", ReactionType::Positive};
        }
        if (Chance().Real() <= 0.5f) return {"neutral", "negative", ReactionType::Neutral};
        Feelings::Sympathy(npc).Inc(static_cast<float>(FlirtValues()._sympathyInc.GetRandom()));
        return {"positive", "positive", ReactionType::Positive};
    }

    static Outcome Fail(Npc& npc) {
        // Only the flirt whose count equals the maximum can lose everything. If the sixth passes
        // without winning, a failing seventh is an ordinary failure again.
        const bool isLost = npc.FlirtProgress.Count == FlirtValues()._flirtCountMax;
        if (isLost) {
            Decide(npc.FlirtProgress, -1);
            // The loss is capped at what is there, so it stops at zero: 25 falls to 15, 6 falls to
            // 0, and a relationship at or below zero is left alone.
            if (Parameter& relationship = Feelings::Relationship(npc); relationship.Value() > 0)
                relationship.Dec(
                    std::min(relationship.Value(), static_cast<float>(FlirtValues()._relationshipInstantDec)));
        }
        Feelings::Sympathy(npc).Dec(static_cast<float>(FlirtValues()._sympathyDec.GetRandom()));
        const char* words = isLost ? "fail" : "negative";
        return {words, words, ReactionType::Negative, isLost};
    }

    // Result and date are written together, so a decided flirt has the day of its decision beside
    // it.
    static void Decide(FlirtProgress& progress, int result) {
        progress.FlirtResult = result;
        progress.FlirtResultWorldDate = WorldDateModule::CurrentDate();
    }
};
REGISTER_SYSTEM(NpcCommunicationFlirt);

} // namespace
