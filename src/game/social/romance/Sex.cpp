/*
 * Offers sex as an action in the communication with an NPC and leads it from the question to the
 * result. The navigation entry decides whether the action is shown and enabled; the communication
 * system then draws the NPC's consent, asks about protection and begins a SexAct. The outcome
 * arrives in a later step through Run, which applies the reactions, may make the two lovers and
 * shows the enjoyment. News of a pregnancy waits on its own entity until no communication is open.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"
#include "game/social/romance/SexAct.h"
#include "game/social/romance/SexSettings.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/popups/PopupExtensions.h"

using namespace Components;

namespace {

const SexSettings& SexValues() { return SettingsProvider::Get<SexSettings>(); }

class Sex : public CommunicationNavigationBase {
    // Lies above the border of 35 up to which SexSuccessChance gives 0, so an enabled action has
    // some chance of a yes.
    static constexpr float LeastSympathy = 40;

public:
    Sex() : CommunicationNavigationBase(NavigationElementType::SexInteraction) {}

    // A good flirt is enough to show the action even without a romantic relationship; age and
    // sympathy only decide whether it is enabled.
    bool CommunicationCanDisplay() override {
        return CurrentNpc()->FlirtProgress.FlirtResult >= 1 || Couple::IsRomantic(CurrentNpc()->PersonalRelationship());
    }
    bool CommunicationIsEnable() override {
        return !IsOverdosed() && AgesAtLeast(SexValues()._sexAge, SexValues()._sexAge) &&
               Feelings::Sympathy(*CurrentNpc()).Value() >= LeastSympathy;
    }
    bool CommunicationOnClick() override { return StartUnlessOverdose(); }
};
REGISTER_SYSTEM(Sex);

/// Waits, on an entity of its own, until the player has left the communication.
struct PregnancyNews {
    // Plain copies, because the character may have changed by the time the news is told; TellNews
    // compares the id.
    std::string CharacterId, ParentName;
};

class NpcCommunicationSex : public NpcCommunicationSystem {
    Filter<PregnancyNews> _news{this};
    SexAct _act{this};

    // Numbers of the answer buttons: InitCommunication hands them to Ask, and
    // ContinueCommunication gets the pressed one back.
    static constexpr int Safe = 1, Unprotected = 2;

public:
    NpcCommunicationSex() : NpcCommunicationSystem(CommunicationType::Sex) {}

    // Take has to be called in every run, as the answer stands for only one. It comes before the
    // base class runs, and news waits while any communication is left.
    void Run() override {
        if (auto night = _act.Take()) AfterAct(*night);
        if (_communications.Empty()) TellNews();
        NpcCommunicationSystem::Run();
    }

private:
    // Costs the NPC a random amount of sympathy, 2 to 5 by default, and finishes the step with a
    // negative reaction.
    bool PushOverdose(Step& step) override {
        SoundProvider::PlayLoud(PopupSoundType::ClosingDoor);
        Feelings::Sympathy(*step.Npc).Dec(SexValues()._overdoseSympathyPenalty.GetRandom());
        FinishOverdose(
            step, step.Say(SexValues()._text, step.Npc->Gender == Genders::Male ? "overdose/male" : "overdose/female"),
            SexValues()._overdoseReactionsPool, ReactionType::Negative);
        return true;
    }

    void InitCommunication(Step& step) override {
        // News that is still waiting when a new talk of this kind begins is discarded.
        for (ecs::Entity news : _news) news.Destroy();
        float consent = SexSettings::SexSuccessChance(Feelings::Sympathy(*step.Npc).Value(),
                                                      Feelings::Value(*step.Npc, ParameterType::Conformity));
        // The draw must fall below the chance. A sympathy of 50 with a conformity of 0 gives 0.8,
        // so a draw of 0.79 leads to the question about protection and one of 0.8 to the refusal.
        if (consent > Chance().Real())
            return Ask(step, Title(step), Told(step, "sex/question/description"),
                       {{Unprotected, Told(step, "sex/type/unprotected")}, {Safe, Told(step, "sex/type/safe")}});
        Finish(step, {.DiaryEntry = Told(step, "sex/refuse/diary"),
                      .Bubble = step.Say(SexValues()._text, "sex/refuse/bubble"),
                      .HapticType = HapticPattern::HeavyImpact});
        Show(step, Title(step), Told(step, "sex/refuse/description"));
    }

    // Only starts the act and reports the communication as finished; enjoyment is not known yet,
    // so the result is shown later by AfterAct.
    void ContinueCommunication(Step& step, int button) override {
        if (step.Communication.At<NpcCommunication>().Final) return; // a second press, while the first was resolved
        _act.Begin(*step.Character, *step.Npc, button == Safe ? TypeSex::ProtectedSex : TypeSex::UnProtectedSex);
        Home().Post(CommunicationFinished{
            CommunicationType::Sex, {step.NpcEntity}, std::make_shared<SexCommunicationResult>()});
        step.Npc->FlirtProgress.HaveSex = true;
    }

    // The partner is looked up again by id, since the entity may be gone by now; without the
    // partner or a character the outcome is dropped.
    void AfterAct(const SexAct::Outcome& night) {
        ecs::Entity npc = CommunicationUtils::FindNpc(_npcs, night.NpcId), character = _characters.First();
        if (!npc || !character) return;
        // Both no conception and a failed one count as no news.
        if (night.Conceived.value_or(false))
            Home().Post(PregnancyNews{character.At<CharacterComponent>().Character->Id,
                                      npc.At<NpcComponent>().Npc->GetFullName()});
        // Only the popup depends on a communication of this type still being there; the news above
        // is posted in either case.
        for (ecs::Entity communication : _communications)
            if (communication.At<NpcCommunication>().Type == CommunicationType::Sex) {
                Step step(communication, character, npc);
                ShowResult(step, night);
            }
    }

    // The character's happiness and stress move, and the NPC's happiness and sympathy. Only the
    // NPC's face is used. Somebody who is already a close partner, or an enemy, does not become a
    // lover through this.
    void ShowResult(Step& step, const SexAct::Outcome& night) {
        React(*step.Character, SexValues()._characterReactions, night.CharacterEnjoyment, ParameterType::Stress);
        step.NpcEntity.Put(PersonEmotionEventComponent{
            React(*step.Npc, SexValues()._npcReactions, night.NpcEnjoyment, ParameterType::Sympathy)});
        if (!step.Npc->IsClosePartner() && step.Npc->PersonalRelationship() != PersonalRelationshipType::Enemy)
            Couple::MakeLover(*step.Character, *step.Npc);

        Finish(step, {.DiaryEntry = Told(step, "sex/success/diary"),
                      .Bubble = step.Say(SexValues()._text, BubbleKey(night)),
                      .AdditionalTracks = {{TrackPairKey::ProtectionSexType, night.Type}},
                      .HapticType = HapticPattern::Failure});
        Show(step, {.ActivityTitle = Title(step),
                    .Message = Told(step, "love/title"),
                    .BarTitleSettings = SexAct::EnjoymentBars(night, *step.Npc)});
    }

    /// Moves happiness and one more parameter, and gives the face that goes with it.
    static AnimationType React(const Person& person, const std::vector<SexReactionDependency>& rows, float enjoyment,
                               ParameterType second) {
        auto row = std::ranges::find_if(rows, [enjoyment](const SexReactionDependency& one) {
            // The upper end is excluded, so neighbouring rows may share a border: with rows 0 to
            // 0.5 and 0.5 to 1.1, an enjoyment of 0.5 takes the second.
            return one.Enjoyment.Min <= enjoyment && enjoyment < one.Enjoyment.Max;
        });
        if (row == rows.end()) {
            CommonUtils::SendHandledError("Sex.json has no reaction to an enjoyment of " + std::to_string(enjoyment));
            return AnimationType::Neutral;
        }
        // Only these two parameters are moved, each by the first entry for it in the row; entries
        // for others have no effect, and a missing one leaves its parameter alone.
        for (ParameterType type : {ParameterType::Happiness, second})
            if (auto reaction = std::ranges::find(row->Reactions, type, &SexReactionDependency::Reaction::Parameter);
                reaction != row->Reactions.end())
                Feelings::Of(person, type).Inc(reaction->Value.GetRandom());
        return row->AnimationType;
    }

    // An enjoyment equal to the limit is not yet good. With the default of 0.6, 0.7 for the
    // character and 0.6 for the NPC give sex/character/positive.
    static const char* BubbleKey(const SexAct::Outcome& night) {
        const float good = SexValues()._positiveBubbleValue;
        if (night.CharacterEnjoyment > good)
            return night.NpcEnjoyment > good ? "sex/both/positive" : "sex/character/positive";
        return night.NpcEnjoyment > good ? "sex/npc/positive" : "sex/both/negative";
    }

    void TellNews() {
        for (ecs::Entity entity : _news) {
            // Copied before the entity is destroyed, because the values are needed afterwards.
            // Destroying it ahead of the checks means that news is told at most once, and news for
            // another character is dropped.
            const PregnancyNews news = entity.At<PregnancyNews>();
            entity.Destroy();
            const auto* character = _characters.First().TryGet<CharacterComponent>();
            if (!character || character->Character->Id != news.CharacterId) continue;
            auto words = [](std::string_view key) { return LocalizationProvider::GetRandom(SexValues()._text, key); };
            Home().Post(ShowPopup(DefaultPopup{
                .HeaderText = words("sex/effect/title"),
                .ContentText = StringUtils::Format(words("sex/effect/description"), {news.ParentName}),
                .Icon = SexValues()._activityIcon,
                .ActionsSettings = {{.Title = CommonText("ok"), .Action = [this] { Home().Post(HideCurrentPopup{}); }}},
                .HapticType = HapticPattern::Failure,
                .Accent = "rose"}));
        }
    }

    static std::string Title(const Step& step) { return step.Tell("nav_title_id_SexInteraction"); }
    static std::string Told(const Step& step, const std::string& key) {
        return step.Tell(SexValues()._text, key, {step.Npc->GetFullName()});
    }
};
REGISTER_SYSTEM(NpcCommunicationSex);

} // namespace
