/*
 * Ends a pregnancy, either the character's own or that of an npc who carries the character's
 * child. The npc can be asked on her own screen, through `NpcCommunicationAbortion`, or from the
 * list of the activity, through `AskHer` and `HearHer`. Both ways meet in `AskToEndPregnancy`,
 * which checks the money, draws her answer, and charges the character if she agrees. The
 * character's own case runs as a visit through `Flow` and finishes in `EndOwn`. `EndPregnancy`
 * makes the actual change in each case.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/activities/common/Visits.h"
#include "game/core/Chance.h"
#include "game/model/money/BankAccount.h"
#include "game/model/person/RoleComponents.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"
#include "game/social/communication/SettingUtils.h"
#include "game/social/romance/Feelings.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/NpcRequestPopup.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/ResultPopup.h"

using namespace Components;

namespace {

struct AbortionActivitySettings : Settings::Base {
    FIELDS(AbortionActivitySettings, Cost, FertilityDecrease, _chanceItems, _localizedText, ActivityIcon, ReactionsPool)
    std::int32_t Cost = 400;
    Range FertilityDecrease{0, 20};
    /// That she keeps the child, by conformity: the last row below hers holds.
    std::vector<ChanceItem> _chanceItems{{-51, 0.2f}, {0, 0.45f}, {25, 0.75f}};
    LocalizedText _localizedText{"health/Abortion"};
    ui::Sprite ActivityIcon{"🏥"};
    ReactionPool ReactionsPool{"grave"};

    // Later rows overwrite earlier ones, so the rows must stand in rising order. With the
    // defaults, a conformity of 10 passes the rows -51 and 0 and gives 0.45. The comparison is
    // strict: exactly 0 still gives 0.2, and -51 or less passes no row and gives 0.
    float ChanceItems(float conformity) const {
        float chance = 0;
        for (const ChanceItem& row : _chanceItems)
            if (static_cast<float>(row.ParameterValue) < conformity) chance = row.ChanceValue;
        return chance;
    }
};
REGISTER_SETTINGS(AbortionActivitySettings);

const AbortionActivitySettings& AbortionValues() { return SettingsProvider::Get<AbortionActivitySettings>(); }

// Serves npcs and the character alike, as it needs just the person on the entity. The loss of
// fertility is drawn anew each time, from 0 to 20 by default.
void EndPregnancy(ecs::Entity woman) {
    woman.Remove<PregnancyComponent>();
    Feelings::Of(*woman.At<PersonComponent>().Person, ParameterType::Fertility)
        .Dec(static_cast<float>(AbortionValues().FertilityDecrease.GetRandom()));
}

// Shared by both ways of asking, so the npc's screen and the activity show the same question and
// cost.
std::string AbortionQuestion(const Speech& speech) {
    const LocalizedText& words = AbortionValues()._localizedText;
    return speech.Tell(words, "request/npc") + "\n" + speech.Tell(words, "cost", {AbortionValues().Cost});
}

struct HerDecision {
    bool Agrees = false;
    std::string Result, Diary, Bubble;
    HapticPattern Haptic = HapticPattern::HeavyImpact;
};

/// She decides; the character pays if she agrees. None, and she is not asked, when the money is not there.
std::optional<HerDecision> AskToEndPregnancy(ecs::Entity character, ecs::Entity woman) {
    const auto cost = static_cast<float>(AbortionValues().Cost);
    BankAccount& account = *character.At<Wallet>().Money;
    // Tested before she is asked, so without the money there is no draw and no refusal in the
    // diary. Having exactly the cost is enough.
    if (account.Value() < cost) return {};
    const Npc& npc = *woman.At<NpcComponent>().Npc;
    // The table gives the chance that she keeps the child, so she agrees when the roll lies above
    // it. At 0.45 a roll of 0.6 means yes and 0.3 means no.
    const bool agrees = Roll() > AbortionValues().ChanceItems(Feelings::Value(npc, ParameterType::Conformity));
    // A refusal costs nothing and leaves the pregnancy as it was.
    if (agrees) {
        account.SpendAvailableMoney(cost);
        EndPregnancy(woman);
    }
    const Speech speech(*character.At<CharacterComponent>().Character, npc);
    const LocalizedText& words = AbortionValues()._localizedText;
    // Becomes the end of three keys, such as "result/npc/success", so the result, diary and bubble
    // texts match her answer.
    const std::string how = agrees ? "/npc/success" : "/npc/refuse";
    return HerDecision{agrees, speech.Tell(words, "result" + how), speech.Tell(words, "diary" + how),
                       speech.Say(words, "bubble" + how), agrees ? HapticPattern::Failure : HapticPattern::HeavyImpact};
}

// ---- on her screen

class Abortion : public CommunicationNavigationBase {
public:
    Abortion() : CommunicationNavigationBase(NavigationElementType::AbortionInteraction) {}

    // The entry appears when both the npc and the current character are parents of this child; a
    // pregnancy by somebody else does not show it. The pregnancy is tested first because most of
    // the other conditions read from it.
    bool CommunicationCanDisplay() override {
        const auto* pregnancy = NpcEntity().TryGet<PregnancyComponent>();
        return pregnancy && CurrentCharacter() && CurrentNpc()->Gender == Genders::Female &&
               pregnancy->HasParent(CurrentNpc()->Id) && pregnancy->HasParent(CurrentCharacter()->Id);
    }
    bool CommunicationOnClick() override { return Start(); }
};
REGISTER_SYSTEM(Abortion);

class NpcCommunicationAbortion : public NpcCommunicationSystem {
public:
    NpcCommunicationAbortion() : NpcCommunicationSystem(CommunicationType::Abortion) {}

private:
    static std::string Title(const Step& step) { return step.Tell(AbortionValues()._localizedText, "title"); }

    void InitCommunication(Step& step) override {
        // There is one answer besides `Cancel`, numbered 0, which is why `ContinueCommunication`
        // does not look at its number.
        Ask(step, Title(step), AbortionQuestion(step),
            {{Cancel, step.Tell("cancel")}, {0, step.Tell(AbortionValues()._localizedText, "accept/npc")}});
    }

    void ContinueCommunication(Step& step, int) override {
        auto decision = AskToEndPregnancy(step.CharacterEntity, step.NpcEntity);
        // Without the money the talk ends here, with a popup and a step back, and `Finish` is not
        // reached: no diary entry, no bubble and no reaction.
        if (!decision) {
            PopupExtensions::PopupOk(Home(), Title(step), step.Tell("not_enough_money"), AbortionValues().ActivityIcon);
            Home().Post(NavigationBack{});
            return;
        }
        // Her consent still leaves her neutral; a refusal counts as a negative reaction to having
        // been asked.
        const ReactionType reaction = decision->Agrees ? ReactionType::Neutral : ReactionType::Negative;
        Finish(step, {.DiaryEntry = decision->Diary,
                      .Bubble = decision->Bubble,
                      .Reaction = reaction,
                      .ReactionPool = AbortionValues().ReactionsPool,
                      .AdditionalTracks = {TrackedSuccess(decision->Agrees), {TrackPairKey::Reaction, reaction}},
                      .HapticType = decision->Haptic});
        Show(step, Title(step), decision->Result);
    }
};
REGISTER_SYSTEM(NpcCommunicationAbortion);

// ---- among the activities: the character's own, or a list of who carries the character's child

class AbortionActivitySystem : public Activity {
    // Includes a pregnant character as well as npcs, which `IsExpecting` relies on, and leaves out
    // anybody with a death event.
    ecs::Filter<ecs::Inc<PersonComponent, PregnancyComponent>, ecs::Exc<IsDeathEvent>> _pregnant{this};
    ecs::Filter<ecs::Inc<CharacterComponent, PregnancyComponent>> _pregnantCharacter{this};
    ecs::Filter<ecs::Inc<NavElementInteraction>> _taps{this};
    ecs::Service<ITracker> _tracker{this};

public:
    AbortionActivitySystem() : Activity(Type::Abortion) {}

    bool IgnoreChildrenDisplayCheck(Type) override { return true; }
    bool OnClick(Type type) override { return !StartsVisit(type); }
    std::optional<NavigationButtonData> GetButtonData(Type type) override {
        auto data = Activity::GetButtonData(type);
        data->CanTransition = CurrentCharacter() && CurrentCharacter()->Gender == Genders::Male;
        return data;
    }

    void Run() override {
        Activity::Run();
        for (ecs::Entity entity : _taps) {
            const auto& tap = entity.At<NavElementInteraction>();
            // Rows that lead to an npc's screen can stand in other lists too, so the tap counts
            // only while the main block shows this activity. The cast gives null for an element
            // that is no entity row.
            auto list = NavigationUtils::GetCurrentPoint(ActiveBlocks, NavigationBlockType::Main);
            auto* row = dynamic_cast<EntityElement*>(tap.NavElement.get());
            // Brings its own steps, which ask the tapped npc, in place of those from `Flow` for
            // the character's own pregnancy.
            if (tap.Type == Type::NpcScreen && list && list->Type == Type::Abortion && row &&
                row->Entity.Has<NpcComponent>())
                Start(Type::Abortion,
                      {.Companion = row->Entity, .Steps = Steps{Ask(AskHer), &AbortionActivitySystem::HearHer}});
        }
    }

private:
    // A visit starts directly only when the character is pregnant; otherwise the question is which
    // npc to ask.
    bool StartsVisit(Type) const override { return !_pregnantCharacter.Empty(); }

    ActivityAbout About(Type) const override {
        return {.Words = AbortionValues()._localizedText,
                .Header = "title",
                .ForAdults = true,
                .Locked = IsExpecting() ? "" : "locked"};
    }

    bool IsExpecting() const {
        auto me = CurrentCharacter();
        for (ecs::Entity entity : _pregnant) {
            const auto& pregnancy = entity.At<PregnancyComponent>();
            // A pregnant character is enough by itself. For an npc the current character must be a
            // parent and the child of the default kind, and without a current character no npc
            // counts.
            if (entity.Has<CharacterComponent>() ||
                (me && pregnancy.HasParent(me->Id) && pregnancy.ConceptionKidType == ConceptionKidType::Default))
                return true;
        }
        return false;
    }

    // `EndOwn` stands after the offer and the payment, so declining, which ends the visit, leaves
    // the pregnancy untouched.
    Steps Flow(Visit&) override { return {Ask(Offer), Pay(), Result(&AbortionActivitySystem::EndOwn)}; }

    static DefaultPopup Offer(Visit& visit) {
        auto cost = [](Visit&) { return CommonText("cost"); };
        return {.ContentText = visit.Text("request/character"),
                .ActionsSettings = {visit.Button("decline/character", {End()}), visit.Button("accept/character")},
                .InfoPriceSettings = {visit.PriceLine(cost, static_cast<float>(AbortionValues().Cost))},
                .CloseButtonActive = false};
    }

    ResultPopup EndOwn(Visit& visit) {
        _tracker->TrackMany<TrackPair>({{TrackPairKey::ActivityType, Type::Abortion}});
        visit.Me().AgeLog.AddRecord(TextEnriching::EnrichText(visit.Text("diary/character"), visit.Me()));
        EndPregnancy(visit.MyEntity());
        return {.ContentText = visit.Text("result/character"), .Icon = AbortionValues().ActivityIcon};
    }

    static NpcRequestPopup AskHer(Visit& visit) {
        return PopupExtensions::NpcCard({.Content = AbortionQuestion(Speech(visit.Me(), *visit.CompanionNpc())),
                                         .Person = visit.CompanionNpc(),
                                         .AnimationType = AnimationType::Smile,
                                         .ActionButtonSettings = {visit.CancelButton(), visit.Button("accept/npc")},
                                         .HapticTypes = HapticPattern::MediumImpact});
    }

    Steps HearHer(Visit& visit) {
        // The npc is looked up again after the popup, and without one the visit ends with no
        // further steps.
        if (!visit.CompanionNpc()) return {};
        // Posted before the outcome is known, so the list is left after a refusal or a lack of
        // money as well.
        Home().Post(NavigationBack{});
        auto decision = AskToEndPregnancy(visit.MyEntity(), visit.Companion);
        if (!decision) return {Refuse("not_enough_money")};
        visit.Me().AgeLog.AddRecord(decision->Diary);
        Visits::TrackEvent(visit.Id(),
                           {TrackedSuccess(decision->Agrees), {TrackPairKey::NpcId, visit.CompanionNpc()->Id}});
        // `decision` is captured by copy because the step runs after this method has returned.
        return {Result([decision](Visit&) {
            return ResultPopup{
                .ContentText = decision->Result, .Icon = AbortionValues().ActivityIcon, .HapticType = decision->Haptic};
        })};
    }
};
REGISTER_SYSTEM(AbortionActivitySystem);

} // namespace
