/*
 * Lets the character try for a child with an NPC and tells how it went. MakeKids decides whether
 * the choice is shown and enabled, and its click starts the communication.
 * NpcCommunicationMakeKids asks for a confirmation, finishes the communication and begins
 * _attempt; a later Run takes the outcome from it and shows the pregnancy or the failure.
 */
#include "engine/ecs/Catalog.h"
#include "game/health/fertility/MakeKidsSettings.h"
#include "game/life/people/NpcScreenController.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"
#include "game/social/romance/SexAct.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/ResultPopup.h"

using namespace Components;

namespace {

class MakeKids : public CommunicationNavigationBase {
public:
    MakeKids() : CommunicationNavigationBase(NavigationElementType::MakeKidsInteraction) {}

    bool CommunicationCanDisplay() override {
        return CurrentCharacter() && CurrentCharacter()->Gender != CurrentNpc()->Gender;
    }
    // The null check must come first, because Mother reads through CurrentCharacter().
    bool CommunicationIsEnable() override { return !CurrentCharacter() || !Mother().Has<PregnancyComponent>(); }
    bool CommunicationOnClick() override { return Start(); }

private:
    // Relies on CommunicationCanDisplay, which lets only a pair of different gender through: if
    // the character is not the woman, the NPC is.
    ecs::Entity Mother() const {
        return CurrentCharacter()->Gender == Genders::Female ? CharacterFilter.First() : NpcEntity();
    }
};
REGISTER_SYSTEM(MakeKids);

/// The communication is over with the try; what came of it is told one run later.
class NpcCommunicationMakeKids : public NpcCommunicationSystem {
    SexAct _attempt{this};

public:
    NpcCommunicationMakeKids() : NpcCommunicationSystem(CommunicationType::MakeKids) {}

    void Run() override {
        // Conceived is an optional: without a value nothing is told, while false is an answer and
        // leads to ShowFailure.
        if (auto outcome = _attempt.Take(); outcome && outcome->Conceived) Tell(*outcome);
        NpcCommunicationSystem::Run();
    }

private:
    static const MakeKidsSettings& Values() { return SettingsProvider::Get<MakeKidsSettings>(); }

    void InitCommunication(Step& step) override {
        Ask(step, step.Tell("nav_title_id_MakeKidsInteraction"), step.Tell(Values()._text, "main/text"),
            {{Cancel, step.Tell("cancel")}, {0, step.Tell(Values()._text, "main/btn")}});
    }

    // The pressed value is ignored, so a further choice in InitCommunication would start an
    // attempt too unless it were told apart here.
    void ContinueCommunication(Step& step, int) override {
        step.Communication.At<NpcCommunication>().Final = true;
        Finish(step, {.Reaction = ReactionType::Positive,
                      .AdditionalTracks = {{TrackPairKey::Reaction, ReactionType::Positive}},
                      .Destroy = true,
                      .HapticType = HapticPattern::HeavyImpact});
        _attempt.Begin(*step.Character, *step.Npc, TypeSex::MakeKidSex);
    }

    void Tell(const SexAct::Outcome& outcome) {
        ecs::Entity npc = CommunicationUtils::FindNpc(_npcs, outcome.NpcId);
        // Time has passed since the try, so the NPC is looked up again by id; without them or a
        // character the outcome is dropped untold.
        if (!npc || _characters.Empty()) return;
        // The communication is finished by now and this Step has an empty one, so the two methods
        // below can use only its persons and texts.
        Step step({}, _characters.First(), npc);
        if (*outcome.Conceived)
            ShowPregnancyPopup(step);
        else
            ShowFailure(step);
    }

    void ShowPregnancyPopup(const Step& step) {
        // Runs when the button is pressed, after step is gone, so the bubble text is made now and
        // captured, and the NPC is checked again.
        auto rejoice = [this, npc = step.NpcEntity, bubble = step.Say(Values()._text, "positive/bubble")] {
            Home().Post(HideCurrentPopup{});
            EventSystem::Send(BubbleTextComponent{bubble});
            if (npc.Has<NpcComponent>())
                CommunicationUtils::PlayReactionAnim(npc, Values()._reactionsPool, ReactionType::Positive);
        };
        Home().Post(ShowPopup(ResultPopup{.HeaderText = step.Tell(Values()._text, "title/pregnancy"),
                                          .ContentText = step.Tell(Values()._text, "description/pregnancy"),
                                          .Icon = Values()._pregnancyIcon,
                                          .Accent = "rose",
                                          .ActionsSettings = {{.Title = step.Tell("ok"), .Action = rejoice}},
                                          .HapticType = HapticPattern::Failure}));
        // Who is pregnant herself has written it down already.
        if (step.Character->Gender == Genders::Male)
            step.Character->AgeLog.AddRecord(step.Tell(Values()._text, "npc/pregnancy/agelog"));
    }

    void ShowFailure(const Step& step) {
        int findings = 0;
        for (const auto& track : _tracker->GetTracks<MakingKidsTrackingData>()) findings += track.Data.LowFertility;
        // Infertility is told only when it is true and has been found often enough. With
        // _countFertilityTest at 3, findings of 1, 1 and 0 add up to 2 and give the ordinary
        // failure text, even if one of the two is infertile.
        bool isCertain = (step.Character->Infertile || step.Npc->Infertile) && findings >= Values()._countFertilityTest;
        EventSystem::Send(BubbleTextComponent{step.Say(Values()._text, "fail/bubble")});
        PopupExtensions::PopupOk(Home(), step.Tell(Values()._text, "title/pregnancy"),
                                 step.Tell(Values()._text, isCertain ? "infertile/text" : "description/no_pregnancy"),
                                 Values()._icon, HapticPattern::HeavyImpact);
        step.Character->AgeLog.AddRecord(
            step.Tell(Values()._text, isCertain ? "infertile/agelog" : "fail/pregnancy/agelog"));
    }
};
REGISTER_SYSTEM(NpcCommunicationMakeKids);

} // namespace
