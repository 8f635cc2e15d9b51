/*
 * Runs a date with an NPC, from the button to a possible request to become a couple. The player
 * picks a place, GoOnDate settles how it went, and after a good date the NPC may ask for more.
 * That request is a second question within the same communication: the AskedOutOnDate component
 * marks it and keeps the place, and the next answer goes to AnswerAskOut.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"
#include "game/social/romance/courtship/CourtshipSettings.h"
#include "game/social/romance/courtship/Lines.h"

using namespace Components;

namespace {

const DateSettings& DateValues() { return SettingsProvider::Get<DateSettings>(); }

class DateButton : public CommunicationNavigationBase {
public:
    DateButton() : CommunicationNavigationBase(NavigationElementType::DateInteraction) {}

    // A refusal in AskOut leaves AskOutResult at -1, which rules out dates until the turn of the
    // year sets it back to 0. Sympathy exactly at the threshold is enough.
    bool CommunicationIsEnable() override {
        return !IsOverdosed() && AgesAtLeast(DateValues()._dateAge, DateValues()._dateAge) &&
               Feelings::Sympathy(*CurrentNpc()).Value() >= DateValues()._dateSympathyThreshold &&
               CurrentNpc()->FlirtProgress.AskOutResult >= 0;
    }
    bool CommunicationOnClick() override { return StartUnlessOverdose(); }
};
REGISTER_SYSTEM_AS(DateButton, "Date");

/// On the communication: the date went so well that the NPC asks for more.
struct AskedOutOnDate {
    int Place = 0;
};

class NpcCommunicationDate : public NpcCommunicationSystem {
    static constexpr int Accept = 0, Refuse = 1;

public:
    NpcCommunicationDate() : NpcCommunicationSystem(CommunicationType::Date) {}

private:
    static const LocalizedText& Words() { return DateValues()._localizedText; }
    static std::string Title(const Step& step) { return step.Tell("nav_title_id_DateInteraction"); }
    static std::string OfPlace(const Step& step, const std::string& key, int place) {
        return TextEnriching::EnrichText(Lines::At(Words(), key, place), *step.Npc);
    }

    bool PushOverdose(Step& step) override {
        FinishOverdoseAsBefore(step, Words(), DateValues()._overdoseReactionsPool);
        return true;
    }

    void InitCommunication(Step& step) override {
        Ask(step, Title(step), step.Tell(Words(), "main_text", {step.Npc->GetFullName()}),
            DateValues().GeneratePlaces(*step.Character, *step.Npc));
    }

    void ContinueCommunication(Step& step, int button) override {
        // The button number means a place in the first round and an answer in the second, and 0
        // can be both the first place and Accept. Only the component tells the rounds apart, so it
        // has to be looked up before the number is used.
        if (const auto* asked = step.Communication.TryGet<AskedOutOnDate>())
            AnswerAskOut(step, asked->Place, button == Accept);
        else
            GoOnDate(step, button);
    }

    void GoOnDate(Step& step, int place) {
        const bool success = ProcessDate(*step.Character, *step.Npc, place);
        const ReactionType face = !success                 ? ReactionType::Negative
                                  : Chance().Real() > 0.5f ? ReactionType::Neutral
                                                           : ReactionType::Positive;
        const bool asks = success && WantsMore(*step.Npc);
        // The track's success says whether the NPC asks for more, while Success says whether the
        // date itself went well. A good date without a request therefore has the two differ.
        CommunicationResult result{.Reaction = face,
                                   .ReactionPool = DateValues()._reactionsPool,
                                   .AdditionalTracks = {TrackedSuccess(asks), {TrackPairKey::Reaction, face}},
                                   .Success = success};
        if (asks) {
            // Put before the question is asked, so that the answer finds it. The diary entry and
            // bubble are left out in this branch; AnswerAskOut supplies its own.
            step.Communication.Put(AskedOutOnDate{place});
            Ask(step, Title(step), OfPlace(step, "askout", place),
                {{Refuse, step.Tell("communication_refuse")}, {Accept, step.Tell("communication_accept")}});
        } else {
            result.DiaryEntry = OfPlace(step, success ? "success" : "fail", place);
            result.Bubble = step.Say(Words(), success ? "bubble/positive" : "bubble/negative");
            Show(step, Title(step), result.DiaryEntry);
        }
        Finish(step, std::move(result));
    }

    /// A place is for these two what it was the first time.
    static bool ProcessDate(const Character& character, Npc& npc, int place) {
        std::vector<Date>& dates = npc.FlirtProgress.CompletedDates;
        auto first = std::ranges::find(dates, place, &Date::Index);
        // Only a place not found among the completed dates is scored; otherwise the earliest entry
        // decides. The result has to be read before push_back, which may move the elements and
        // leave the iterator dangling.
        const bool success = first != dates.end()
                                 ? first->IsSuccessful
                                 : Score(character, npc) > static_cast<float>(DateValues()._successThreshold);
        dates.push_back({place, success});
        // Sympathy moves on repeated visits too. The range for a failed date reaches above zero,
        // so even a bad one may raise it a little.
        Feelings::Sympathy(npc).Inc(static_cast<float>(success ? Chance().Whole(2, 5) : Chance().Whole(-5, 2)));
        return success;
    }

    // Sympathy counts in full, the NPC's looks, smarts and relationship by a third. Sympathy 60,
    // looks 60, smarts 50 and relationship 70 give 60 + 180 / 3 = 120, above the default threshold
    // of 105. If BothConnect is false, the -40 brings it to 80 and the date fails.
    static float Score(const Character& character, const Npc& npc) {
        return Feelings::Sympathy(npc).Value() + (Charm(npc) + Feelings::Relationship(npc).Value()) / 3 +
               static_cast<float>(character.BothConnect(npc) ? 0 : DateValues()._notSexConnectPenalty);
    }

    // With looks and smarts of 130 together and a PersistenceSum of 3, the limit is 13 + 12 = 25,
    // so a draw from 0 to 100 has to be 25 or less. A close partner does not ask.
    static bool WantsMore(const Npc& npc) {
        return Chance().Real(0, 100) <= Charm(npc) * 0.1 + 4 * npc.FlirtProgress.PersistenceSum &&
               !npc.IsClosePartner();
    }

    static float Charm(const Npc& npc) {
        return Feelings::Value(npc, ParameterType::Looks) + Feelings::Value(npc, ParameterType::Smarts);
    }

    // Accepting starts the couple and sets AskOutResult, which hides the ask-out button as well;
    // refusing resets the flirt progress and costs sympathy. The diary line is written directly,
    // as the result given to Finish has none.
    void AnswerAskOut(Step& step, int place, bool accepted) {
        const std::string category = step.Character->AgeInYears() >= 60 ? "old" : "adult";
        Finish(step, {.Bubble = step.Say(Words(), (accepted ? "askout/accept/" : "askout/not_accept/") + category)});
        Show(step, Title(step),
             step.Tell(Words(), accepted ? "askout/accept/answer" : "askout/refuse/answer", {step.Npc->GetFullName()}));
        step.Character->AgeLog.AddRecord(OfPlace(step, accepted ? "askout/agree" : "askout/refuse", place));
        if (accepted) {
            Couple::Start(*step.Character, *step.Npc);
            step.Npc->FlirtProgress.AskOutResult = 1;
        } else {
            step.Npc->FlirtProgress.Reset();
            Feelings::Sympathy(*step.Npc).Dec(static_cast<float>(DateValues()._sympathyDec));
        }
        // Tracked as an ask-out begun by the NPC, although it took place within a date.
        _tracker->TrackMany<TrackPair>({TrackedSuccess(accepted),
                                        {TrackPairKey::NpcCommunicationType, CommunicationType::AskOut},
                                        {TrackPairKey::InitiatorCommunication, Initiator::Npc}});
        WakeTriggers(step);
    }
};
REGISTER_SYSTEM(NpcCommunicationDate);

} // namespace
