/*
 * Turns a request for detention into an arrest of the character and plays the scene with the
 * officer. The system takes a request up when no earlier case is under way, rolls the officer's
 * professionalism and puts the arrest on an entity of its own, together with the id of its popup
 * queue. The scene then asks its question in that queue, and each answer leads to another
 * question, to court or to freedom. Going to court adds a request to the arrest's entity, while
 * walking free destroys that entity. Who is already a prisoner skips the scene.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/Occupations.h"
#include "game/core/Chance.h"
#include "game/core/MathUtils.h"
#include "game/core/text/StringUtils.h"
#include "game/crime/Detention.h"
#include "game/crime/DetentionSettings.h"
#include "game/crime/court/CourtComponents.h"
#include "game/health/DeathSystem.h"
#include "game/life/creation/npcs/ActivityNpcs.h"
#include "game/model/money/BankAccount.h"
#include "game/model/person/PersonComponents.h"
#include "game/social/Fight.h"
#include "game/ui/kit/SliderView.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewBase.h"
#include "game/ui/popups/ResultPopup.h"

using namespace Components;

REGISTER_SETTINGS(DetentionSettings);

namespace {

const DetentionSettings& DetentionValues() { return SettingsProvider::Get<DetentionSettings>(); }

/// The officer and the four answers. It is copied into the buttons of its popups.
struct ArrestScene {
    ecs::World* World;
    // Process is the entity of the arrest. The buttons test it before they act, because their
    // popup may still be open when the arrest is over.
    ecs::Entity Me, Process;
    CrimeType Charge;
    std::string Queue;
    float Professionalism;

    void Ask() const {
        // The question can come up again after a declined or unpaid bribe, so an officer is
        // requested only while there is none.
        if (Officers().Empty()) World->Post(GeneratePoliceNpc{Me.At<CharacterComponent>().WorldId});
        DefaultPopup popup = Question("content");
        popup.InfoTextSettings = {{.Title = Text("crime"), .Value = Extensions::Capitalize(Crimes::NameOf(Charge))}};
        popup.InfoBarSettings = {{.Title = Text("professionalism"),
                                  .Value = MathUtils::NormalizedValue(Professionalism),
                                  .InvertValue = true}};
        popup.ActionsSettings = {
            Button(Text("bribe"), &ArrestScene::AskHowMuch), Button(Text("contribution"), &ArrestScene::Contribute),
            Button(Text("shout"), &ArrestScene::Shout), Button(Text("Getaway"), &ArrestScene::RunAway)};
        Show(std::move(popup));
    }

private:
    // ---- the answers

    void AskHowMuch() const {
        const DetentionSettings& values = DetentionValues();
        DefaultPopup popup = Question("bribe_money");
        SliderSettings& slider = popup.SliderSettings.emplace_back();
        slider.ConfigurationId = "MoneySlider";
        slider.MinValue = values.MinBribeValue;
        slider.MaxValue = values.MaxBribeValue;
        slider.Step = values.SliderValueStep;
        // Pressing "yes" acts on the slider's value at that moment. It is cut to a whole number
        // and multiplied by the step: 7 at a step of 500 offers 3500.
        auto offer = [scene = *this](PopupViewBase& view) {
            int steps = static_cast<int>(*view.FindOf<SliderView>()->Slider.Value);
            if (scene.Process) scene.Bribe(steps * DetentionValues().SliderValueStep);
            scene.World->Post(HideCurrentPopup{});
        };
        popup.ActionsSettings = {{.Title = CommonText("yes"), .ActionWithInstance = offer},
                                 Button(CommonText("no"), &ArrestScene::Ask)};
        Show(std::move(popup));
    }

    // Luck decides before the purse does, so a refused offer costs no money, and an offer beyond
    // the character's means can still be refused and add two years. Only full thousands help: with
    // a draw of 50, an offer of 20500 and a professionalism of 30 the sum is 50 + 20 - 30 = 40,
    // which must exceed BribeChance.
    void Bribe(int offer) const {
        int thousands = offer / 1000;
        if (Chance().Real(0, 100) + static_cast<float>(thousands) - Professionalism <= DetentionValues().BribeChance)
            return ToCourt(2, "bribe_refused");
        if (Me.At<Wallet>().Money->SpendAvailableMoney(static_cast<float>(offer), false))
            return WalkFree("bribe_successful", DetentionValues().BribeSuccessfulIcon);
        // An accepted offer that cannot be paid has no penalty; "ok" leads back to the four
        // answers.
        DefaultPopup popup = Question("bribe_no_money");
        popup.ActionsSettings = {Button(CommonText("ok"), &ArrestScene::Ask)};
        Show(std::move(popup));
    }

    void Contribute() const {
        // A draw within the chance saves a year. Otherwise the case goes to court with nothing
        // added and no words for it.
        Chance().Real(0, 100) <= DetentionValues().ContributionChance ? ToCourt(-1, "helped") : ToCourt(0);
    }

    void Shout() const {
        // No officer hits a child.
        if (Chance().Real(0, 100) > DetentionValues().ShoutChance || !IsAdult(Suspect())) return ToCourt(1, "shouted");
        ToCourt(2, "shouted");
        // Each officer present starts a fight in the queue of the arrest. It has to stay open
        // afterwards, because the court goes on in it.
        for (ecs::Entity officer : Officers())
            World->Post(FightRequestFromNpc{.Npc = officer.At<NpcComponent>().Npc, .LeavesQueueOpen = true})
                .Put(PopupQueueComponent{Queue});
        Suspect()
            .Parameters->Get(ParameterType::Dangerous)
            ->Inc(static_cast<float>(DetentionValues().PoliceFightDangerousInc.GetRandom()));
    }

    void RunAway() const {
        // Both sides draw their own luck, and a tie goes to the police: 40 + 30 for the officer
        // against 20 + 50 for the runner is a failed escape and one more year.
        float police = Chance().Real(0, 100) + Professionalism;
        float runner = Chance().Real(0, 100) + Suspect().Skills->Get(SkillType::Physical)->Value();
        police >= runner ? ToCourt(1, "ran") : WalkFree("getaway_successful", DetentionValues().RunSuccessfulIcon);
    }

    // ---- the two ways out

    void ToCourt(int years, const std::string& why = {}) const {
        DetentionProcess ids = Process.At<DetentionProcess>();
        // The request goes on the arrest's own entity, where the PopupQueueComponent already is,
        // so the court finds the queue beside it.
        Process.Put(DetentionToCourtRequest{ids.CrimeId, ids.PlaintiffId, ids.DefendantId, years, why});
    }

    void WalkFree(std::string_view key, const ui::Sprite& icon) const {
        // Destroying the arrest first turns any button still open into one that merely hides its
        // popup, so no second answer can follow.
        Process.Destroy();
        Suspect().AgeLog.AddRecord(Text("getaway_successful_log"));
        Show(ResultPopup{.HeaderText = Text("title"),
                         .ContentText = Text(key),
                         .Icon = icon,
                         .Accent = "coral",
                         .ActionsSettings = {Button(CommonText("ok"), nullptr)}});
        // The queue is completed after the last popup has gone in. On the way to court this is
        // left to the court.
        PopupQueueManager::Instance().MarkAsComplete(Queue);
    }

    // ---- its pieces

    Character& Suspect() const { return *Me.At<CharacterComponent>().Character; }
    ecs::Query<ecs::Inc<NpcComponent, PoliceNpcComponent>> Officers() const {
        return ecs::Query<ecs::Inc<NpcComponent, PoliceNpcComponent>>(*World);
    }
    static std::string Text(std::string_view key) {
        return LocalizationProvider::GetRandom(DetentionValues().LocalizedText, key);
    }
    static DefaultPopup Question(std::string_view key) {
        return {.HeaderText = Text("title"),
                .ContentText = Text(key),
                .Icon = DetentionValues().ActivityIcon,
                .CloseButtonActive = false,
                .Accent = "coral"};
    }
    /// When the detention is over, it only hides its popup.
    ActionButtonSettings Button(std::string title, void (ArrestScene::*answer)() const) const {
        // The button keeps a copy of the scene, since the one made in Detain is a temporary and
        // gone before anybody answers. The answer runs before the hiding is posted, so the popup
        // that follows is already in the queue by then.
        return {.Title = std::move(title), .Action = [scene = *this, answer] {
                    if (scene.Process && answer) (scene.*answer)();
                    scene.World->Post(HideCurrentPopup{});
                }};
    }
    template<class Record> void Show(Record popup) const {
        PopupQueueManager::Instance().AddPopup(Queue, ShowPopup(std::move(popup)));
    }
};

/// Takes people up for one matter after the other. What is left when they are sentenced follows them into the cell.
class DetentionSystem : public ecs::System {
    ecs::Filter<ecs::Inc<DetentionRequest>> _requests{this};
    // This filter and the next two are the stages of a case under way. An entity in any of them
    // holds up new requests.
    ecs::Filter<ecs::Inc<DetentionProcess>> _arrests{this};
    ecs::Filter<ecs::Inc<DetentionToCourtRequest>> _onTheirWay{this};
    ecs::Filter<ecs::Inc<CourtComponents>> _cases{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<BlockComponent, Active>> _blocks{this};

public:
    void Run() override {
        // Without a current block nobody is detained, and the requests are left as they are.
        if (_requests.Empty() || !NavigationUtils::GetCurrentBlock(_blocks)) return;
        for (ecs::Entity request : _requests) {
            std::string queue;
            Extensions::TryGetPopupQueueId(request, queue);
            // Tested anew for each request, so that an arrest begun in this loop also holds up the
            // requests after it. Those are not destroyed and get their turn in a later run.
            if (!_arrests.Empty() || !_onTheirWay.Empty() || !_cases.Empty() ||
                Occupations::AwaitedCell(_characters.First())) {
                PopupExtensions::FinishQueue(Home(), queue); // the others' popups come first
                continue;
            }
            Detain(request.At<DetentionRequest>(), queue);
            request.Destroy();
        }
    }

private:
    void Detain(const DetentionRequest request, std::string queue) {
        ecs::Entity me = _characters.First();
        auto character = me ? me.At<CharacterComponent>().Character : nullptr;
        // Requests against anybody but the character, or for a crime that is not in the history,
        // find nothing here. They end without an arrest, and Run destroys them all the same.
        auto crime =
            character && character->Id == request.DefendantId ? character->FindCrimeById(request.CrimeId) : nullptr;
        if (!crime || Death::IsDying(me)) return PopupExtensions::FinishQueue(Home(), queue);

        float professionalism = DetentionValues().ProfessionalismRange.GetRandom();
        // This comes before the scene, so it counts whatever the answer will be. A draw of 6 with
        // a multiplier of 1.5 adds 9.
        if (IsAgainstPoliceman(*crime))
            character->Parameters->Get(ParameterType::Dangerous)
                ->Inc(DetentionValues().DangerousInc.GetRandom() * DetentionValues().PolicemanMultiplier);
        // A queue handed over with the request is continued; without one the arrest opens its own.
        if (queue.empty()) queue = Chance().Guid();
        PopupQueueManager::Instance().CreateQueueIfNotExist(queue, PopupQueueOrder::Judicial);

        ecs::Entity detention = Home().Post(PopupQueueComponent{queue});
        // A prisoner meets no officer: the matter goes straight to court with one additional year
        // and no words to explain it.
        if (character->IsPrisoner())
            return void(detention.Put(DetentionToCourtRequest{crime->Id, request.PlaintiffId, request.DefendantId, 1}));
        detention.Put(DetentionProcess{crime->Id, request.PlaintiffId, request.DefendantId});
        HapticProvider::Haptic(HapticPattern::Failure);
        ArrestScene{&Home(), me, detention, crime->CrimeType, queue, professionalism}.Ask();
    }

    static bool IsAgainstPoliceman(const Crime& crime) {
        // The cast gives null when the crime has no details or details of another kind, and then
        // the answer is no. The victim must also have a name.
        auto* murder = dynamic_cast<const MurderInfo*>(crime.CrimeInfo.get());
        return (crime.CrimeType == CrimeType::Murder || crime.CrimeType == CrimeType::PrisonMurder) && murder &&
               !murder->VictimsName.empty() && murder->AbstractVictim == AbstractVictim::Policeman;
    }
};
REGISTER_SYSTEM(DetentionSystem);

} // namespace
