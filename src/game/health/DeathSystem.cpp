/*
 * Turns a decided death into what follows from it. Death::Kill merely records the cause and puts a
 * KillRequest; Run finds it, or health at zero or below, through Death::IsDying. The player's
 * character gets a cause text, is counted and marked with DeathProcess, and then sees a notice
 * whose button leads to the last page with its choices. A dying NPC may be spared by ReallyDies;
 * otherwise DeadNpc asks for replacements, marks the entity for destruction and brings the news to
 * the character.
 */
#include "game/health/DeathSystem.h"

#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/ecs/Catalog.h"
#include "game/adventure/AdventureState.h"
#include "game/adventure/core/AdventureAnalytics.h"
#include "game/adventure/entry/IslandEntrance.h"
#include "game/core/AnalyticsManager.h"
#include "game/core/Chance.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/MathUtils.h"
#include "game/core/text/StringUtils.h"
#include "game/core/text/TextFormats.h"
#include "game/health/DeathSettings.h"
#include "game/health/HealthComponents.h"
#include "game/life/creation/FamilyRequests.h"
#include "game/life/creation/npcs/OccupationCircle.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/life/death/DeathPopup.h"
#include "game/life/dynasty/Dynasty.h"
#include "game/life/people/DeadNpcSettings.h"
#include "game/life/start/NewLife.h"
#include "game/meta/WeeklyEventSteps.h"
#include "game/model/CommonSettings.h"
#include "game/model/TextEnriching.h"
#include "game/model/money/BankAccount.h"
#include "game/model/person/RoleComponents.h"
#include "game/save/SaveEvents.h"
#include "game/services/InGameTimeSystem.h"
#include "game/services/ads/Banner.h"
#include "game/social/communication/Speech.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/popups/QueueAlone.h"
#include "game/ui/screens/ScreenUtils.h"

using namespace Components;

/// Whose life has ended. The game may come back to that moment, and counts it once.
struct LifeEnded {
    FIELDS(LifeEnded, PersonId)
    std::string PersonId;
};
REGISTER_TRACK(LifeEnded);

namespace {

/// Ends lives: the player's with a notice and a last page, everybody else's with what it does to those who stay.
class DeathSystem : public ecs::System, public EventListener {
    // Death::IsDying reads ParametersComponent without testing for it, so the filter has to demand
    // it.
    ecs::Filter<ecs::Inc<NpcComponent, ParametersComponent>> _npcs{this};
    ecs::Filter<ecs::Inc<CharacterComponent, HealthComponent>> _characters{this};
    ecs::Filter<ecs::Inc<CharacterComponent, DeathProcess>> _dying{this};
    ecs::Filter<ecs::Inc<AdventureComponent>> _islandDays{this};
    ecs::Filter<ecs::Inc<BlockComponent, Active>> _blocks{this};
    ecs::Filter<ecs::Inc<NewLifeScreenOpened>> _newLifeScreens{this};
    // BeginEnd sends out a DeathProcess through Home besides the one it puts on the character.
    // Excluding CharacterComponent keeps the character's own mark out of the clean-up in Run.
    ecs::Filter<ecs::Inc<DeathProcess>, ecs::Exc<CharacterComponent>> _notices{this};
    ecs::Service<ITracker> _tracker{this};

    static PopupQueueManager& Queues() { return engine::Single<PopupQueueManager>(); }
    static const std::string& QueueId() { return SettingsProvider::Get<CommonSettings>().DeathPopupQueueId(); }
    static const DeathSettings& Settings() { return SettingsProvider::Get<DeathSettings>(); }

public:
    // The last page is hidden before a dynasty is started, so closing that activity without a new
    // life has to queue the page again. Closing the time machine popup after death leads to the
    // same place.
    void Init() override {
        EventSystem::Subscribe<Messages::TimeMachinePopupClose_AfterDeath>(this, &DeathSystem::ShowLastPage);
        EventSystem::Subscribe<Messages::StartDynastyActivityClosed>(this, &DeathSystem::ShowLastPage);
    }

    void Run() override {
        // Stands before the early return, so old notices are cleared even while no block is
        // current.
        if (_dying.Empty()) // another life or another year has begun
            for (ecs::Entity notice : _notices) notice.Destroy();
        if (!NavigationUtils::GetCurrentBlock(_blocks)) return;
        // Counted before anybody dies and lowered with each death. If two parents die in one run,
        // the first is judged with 2 and the second with 1, and so the second is recognised as the
        // last.
        int parents = 0;
        for (ecs::Entity entity : _npcs) parents += entity.At<NpcComponent>().Npc->IsParent();
        for (ecs::Entity entity : _characters) {
            auto character = entity.At<CharacterComponent>().Character;
            // One thing at a time: what is on the screen ends first.
            if (Death::IsDying(entity) && !Queues().HasCurrent() && _newLifeScreens.Empty()) {
                // DeathProcess tells the first time from the later ones. A character who has it
                // already gets the notice queued again, without a second draw or count.
                if (entity.Has<DeathProcess>())
                    ShowNotice(character, entity.At<HealthComponent>());
                else
                    BeginEnd(entity, character);
            }
            for (ecs::Entity npc : _npcs) {
                // The mark DeadNpc sets is taken off at the next pass, so other systems can see it
                // for one round.
                npc.Remove<IsDeathEvent>();
                auto person = npc.At<NpcComponent>().Npc;
                // ReallyDies changes health or posts a request, so it must be asked only about
                // somebody who is dying; the order of the two tests sees to that.
                if (!Death::IsDying(npc) || !ReallyDies(*character, npc, parents)) continue;
                parents -= person->IsParent();
                DeadNpc(npc);
            }
        }
    }

private:
    // ---- the player's character

    void BeginEnd(ecs::Entity entity, const std::shared_ptr<Character>& character) {
        // Taken by reference, because the drawn text has to stay in the component. The exchange
        // below returns the old flag and leaves it true: a text given to Death::Kill is kept, and
        // a drawn one is saved later, since saving writes the text only under this flag.
        auto& health = entity.At<HealthComponent>();
        // Drawn once, for the notice comes back whenever the game returns to this moment.
        if (!std::exchange(health.UseDeathText, true))
            health.CauseDeathText = DeathSettings::Draw(Settings().CharacterTexts, health.DeathType);
        // Only the latest track is compared. If it carries this character's Id, the game has come
        // back to a death already counted; another Id, or no track at all, means a new one.
        if (const auto ended = _tracker->GetTracks<LifeEnded>();
            ended.empty() || ended.back().Data.PersonId != character->Id)
            Count(*character, health.DeathType);
        Home().Post(DeathProcess{});
        // ShowLastPage finds the character by this mark, so it has to be there before the notice
        // can be answered.
        entity.Put(DeathProcess{});
        ShowNotice(character, health);
    }

    // The track and the analytics event go out for every death that reaches this point. The weekly
    // step is narrower: neither a prisoner's death nor a suicide earns it.
    void Count(const Character& character, DeathType type) {
        _tracker->Track(LifeEnded{character.Id});
        // Ending one's own life never earns anything.
        if (!character.IsPrisoner() && type != DeathType::Suicide) PostWeeklyStep(Home(), DeathEvent{});
        AnalyticsManager::Instance().SendCustomEvent(
            GameEvents::LifeEnds, {{"LifetimeIRL", InGameTime::Current()}, {"DeathType", reflect::NameOf(type)}});
    }

    void ShowNotice(const std::shared_ptr<Character>& character, const HealthComponent& health) {
        DefaultPopup notice;
        notice.HeaderText = CommonText("you_dead_pp_title");
        notice.ContentText = health.CauseDeathText;
        notice.Icon = Settings().CharacterDeadIcon;
        notice.Remembered = character;
        // Without a close button the player has to press the one action, which hides the notice
        // and queues the last page. Otherwise the notice could be dismissed without the choices
        // that follow.
        notice.CloseButtonActive = false;
        notice.HapticType = HapticPattern::Failure;
        notice.ActionsSettings = {{.Title = CommonText("ok"), .Action = [this] {
                                       Home().Post(HideCurrentPopup{});
                                       ShowLastPage();
                                   }}};
        AddToQueue(ShowPopup(std::move(notice)));
    }

    static void AddToQueue(ShowPopup popup) {
        // Made sure of before every popup, so callers need not know whether the queue exists yet.
        Queues().CreateQueueIfNotExist(QueueId(), PopupQueueOrder::LifeEvent);
        Queues().AddPopup(QueueId(), std::move(popup));
    }

    // Works from the DeathProcess mark and not from an argument, so it can serve as an event
    // handler and as a callback. When no character is marked it does nothing.
    void ShowLastPage() {
        for (ecs::Entity entity : _dying) {
            // A character without a wallet is shown with 0 money.
            const Wallet* wallet = entity.TryGet<Wallet>();
            CharacterDeathPopup(entity.At<CharacterComponent>().Character,
                                MathUtils::ToMoneyStringWithSpace(wallet ? wallet->Money->Value() : 0));
        }
    }

    void CharacterDeathPopup(const std::shared_ptr<Character>& character, std::string money) {
        DeathPopup page;
        page.Character = character;
        page.Money = std::move(money);
        page.Tracker = _tracker.Get();
        // Scales the parameter by a hundredth for the bar: 50 becomes 0.5 and -30 becomes -0.3.
        // The sign picks the type below, and exactly 0 counts as Better.
        float karma = character->Parameters->Get(ParameterType::Karma)->Value() * 0.01f;
        page.TwoSidesBarSettings.Title = CommonText("death_popup_karma_title");
        page.TwoSidesBarSettings.LeftText = CommonText("death_popup_karma_left_text");
        page.TwoSidesBarSettings.RightText = CommonText("death_popup_karma_right_text");
        page.TwoSidesBarSettings.Value = karma;
        page.TwoSidesBarSettings.Type = karma >= 0 ? TwoSidesBarType::Better : TwoSidesBarType::Worse;

        // A new character can be chosen whatever the circumstances; the other buttons depend on
        // conditions. The island goes to the front and the rest to the back, so with all of them
        // the order is island, new character, time machine, dynasty.
        page.ActionsSettings = {
            {.Title = CommonText("new_character"), .Action = [this] {
                 _tracker->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::Died}});
                 Home().Post(NewLifeClick{NewLifeClickContext::DeathScreen});
             }}};
        if (Vitora::Application::IsAdventureEnable() && !_islandDays.Empty())
            page.ActionsSettings.insert(page.ActionsSettings.begin(), IslandButton());
        if (character->AgeInYears() > 0)
            page.ActionsSettings.push_back({.Title = CommonText("nav_title_id_TimeMachine"), .Action = [this] {
                                                EventSystem::Send<Messages::DeathScreen_TimeMachineClick>();
                                                Home().Post(ForceChangeBannerState{false});
                                            }});
        if (HasHeir(Home()))
            page.ActionsSettings.push_back({.Title = StartDynastySettings::Text("title/main"), .Action = [this] {
                                                // The page and its dark back are cleared away before
                                                // the dynasty interaction is asked for. It is given
                                                // the same queue id, so its popups go where the
                                                // death popups go.
                                                Home().Post(HideCurrentPopup{});
                                                PopupViewManager::Instance().HideDarkBack();
                                                Home().Post(ForceChangeBannerState{false});
                                                Home().Post(InitStartDynastyInteraction{.PopupQueueId = QueueId()});
                                            }});
        AddToQueue(ShowPopup(std::move(page)));
    }

    /// Who stays after all is shown the last page again.
    ActionButtonSettings IslandButton() {
        // The page is hidden before the adventure popup opens, so the callback passed along is
        // needed to bring the choices back.
        auto ask = [this] {
            Adventure::AdventureAnalytics::SendFromLife(Adventure::AdventureEvents::DeathPopupADVPopupButton);
            Home().Post(SaveDataRequest{});
            Home().Post(HideCurrentPopup{});
            Adventure::ShowAdventureStartPopup(QueueId(), [this] { ShowLastPage(); });
        };
        return {.Title = CommonText("try_new_adventure"), .Action = ask, .IsGold = true};
    }

    // ---- everybody else

    /// The young ones of the family get well again, and a child is never left alone.
    bool ReallyDies(const Character& character, ecs::Entity entity, int parents) {
        // The last parent is looked at before the sparing rules. With the default limit of 18, the
        // only parent of a character aged 17 dies and a step family is requested for that WorldId;
        // at 18 the death goes on without such a request.
        Npc& npc = *entity.At<NpcComponent>().Npc;
        if (parents == 1 && npc.IsParent() && character.AgeInYears() < Settings().CharacterAgeForParentDeath()) {
            Home().Post(GenerateStepFamilyRequest{entity.At<NpcComponent>().WorldId});
            return true;
        }
        int age = npc.AgeInYears();
        // Kids and siblings below their limits are spared only when health ran out. A KillRequest
        // overrides this, so a death ordered through Death::Kill is carried out at any age.
        bool spared =
            (npc.IsKid() && age < Settings().KidAgeForDeath()) ||
            (npc.FamilyRelationship == FamilyRelationshipType::Sibling && age < Settings().SiblingAgeGorDeath());
        if (!spared || entity.Has<KillRequest>()) return true;
        // Lifts health above zero, or Death::IsDying would find the same NPC again on the next
        // run.
        npc.Parameters->Get(ParameterType::Health)->SetValue(Chance().Real(20, 100));
        return false;
    }

    void DeadNpc(ecs::Entity entity) {
        entity.Put(IsDeathEvent{});
        // Copied, with defaults for an NPC who has no HealthComponent: type None, no given text,
        // popup not hidden. The steps after the destroy request then work with the copy and the
        // shared Npc, not with the entity's components.
        HealthComponent health = entity.Has<HealthComponent>() ? entity.At<HealthComponent>() : HealthComponent();
        std::shared_ptr<Npc> npc = entity.At<NpcComponent>().Npc;
        const std::string worldId = entity.At<NpcComponent>().WorldId;
        std::string reason; // drawn once: who remembers the dead reads what was told that day
        if (npc->IsRelationship()) {
            reason = TextForDeadNpc(*npc, health, Settings().NpcTexts);
            Home().Post(GenerateDeadNpcRequest{worldId, npc, reason});
        }
        entity.Put(ToDestroyRequest{});
        ReplaceTeacherOrBoss(Home(), entity);
        LeaveScreenOfDead();
        // Only a partner's death is tracked as the end of a marriage.
        if (npc->PersonalRelationship() == PersonalRelationshipType::Partner)
            _tracker->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::MarriageBrokeUp},
                                            {TrackPairKey::MarriageBrokeUpReason, "SpouseDied"}});
        for (ecs::Entity character : _characters)
            NpcDeathPopup(npc, *character.At<CharacterComponent>().Character, health, reason);
    }

    void LeaveScreenOfDead() {
        auto point = NavigationUtils::GetCurrentPoint(_blocks, NavigationBlockType::Main);
        if (!point) return;
        if (point->Type == NavigationElementType::CooperativeActivity) Home().Post(NavigationHome{});
        if (point->Type == NavigationElementType::NpcScreen) Home().Post(NavigationBack{});
    }

    void NpcDeathPopup(const std::shared_ptr<Npc>& dead, Character& character, const HealthComponent& health,
                       const std::string& reason) {
        const Npc& npc = *dead;
        auto relationship = npc.PersonalRelationship();
        // For somebody outside the family with no relationship, or a former one, nothing follows:
        // no stress, no diary line and no notice.
        if (!npc.IsFamilyMember() &&
            (relationship == PersonalRelationshipType::None || relationship == PersonalRelationshipType::Ex))
            return;
        // Comes before the question of who hears of it, so stress rises even when the notice is
        // held back by prison or by HidePopup.
        character.Parameters->Get(ParameterType::Stress)->Inc(static_cast<float>(Chance().Whole(3, 6)));
        // In prison only the death of family or a partner gets through. For others the diary line
        // is missing too, since ShowNpcDeath writes both.
        const bool hearsOfIt =
            !character.IsPrisoner() || npc.IsFamilyMember() || relationship == PersonalRelationshipType::Partner;
        if (hearsOfIt && !health.HidePopup) ShowNpcDeath(dead, character, health, reason);
    }

    // The diary line comes from NpcAgelogs and is drawn here, while the reason was drawn from
    // NpcTexts in DeadNpc. The two are separate draws and need not use matching words.
    void ShowNpcDeath(const std::shared_ptr<Npc>& dead, Character& character, const HealthComponent& health,
                      const std::string& reason) {
        const Npc& npc = *dead;
        // A death that I ordered has its line already.
        if (!health.UseDeathText) character.AgeLog.AddRecord(TextForDeadNpc(npc, health, Settings().NpcAgelogs));

        DefaultPopup notice;
        notice.HeaderText = CommonText("npc_dead_title");
        notice.ContentText =
            StringExtensions::SizeTag(text::UpperFirst(ScreenUtils::AtHome(npc, npc.FullName())), 65) + "\n\n" + reason;
        notice.Icon = Settings().NpcDeadIcon;
        notice.Remembered = dead;
        notice.CloseButtonActive = false;
        notice.HapticType = HapticPattern::Warning;
        std::string status = npc.CompositeRelationshipStatus();
        notice.InfoTextSettings = {{.Title = CommonText("status"), .Value = status},
                                   {.Title = CommonText("age"), .Value = std::to_string(npc.AgeInYears())}};
        // The buttons are pressed after this method has returned, so the second one carries copies
        // of the status, relationship and name and its own hold on the parameters. Capturing the
        // references would leave them dangling.
        notice.ActionsSettings = {
            {.Title = CommonText("npc_dead_no_matter"), .Action = [this] { Home().Post(HideCurrentPopup{}); }},
            {.Title = CommonText("npc_dead_mourn"),
             .Action = [this, parameters = character.Parameters, status, relationship = npc.PersonalRelationship(),
                        name = ScreenUtils::AtHome(npc, npc.FirstName)] {
                 // Mourning eases some of the stress the news brought: the draw between 1 and 3 is
                 // never larger than the one between 3 and 6 in NpcDeathPopup.
                 parameters->Get(ParameterType::Stress)->Dec(static_cast<float>(Chance().Whole(1, 3)));
                 // Right behind the goodbye, whatever else the year still has to tell.
                 Queues().AddNext(Queues().CurrentQueueId(),
                                  ShowPopup(DeadNpcSettings::Get().MournResult(relationship, status, name)));
                 // Hidden last, because the id of the current queue is read above while this
                 // notice is still the current popup.
                 Home().Post(HideCurrentPopup{});
             }}};

        QueueAlone(ShowPopup(std::move(notice)));
    }

    std::string TextForDeadNpc(const Npc& npc, const HealthComponent& health,
                               const std::vector<DeathTexts>& texts) const {
        // A text given with the death is used as it is, except for Suicide, where a line is drawn
        // from the list all the same.
        if (health.UseDeathText && health.DeathType != DeathType::Suicide) return health.CauseDeathText;
        // The order is the order of preference, since Draw stops at the first voice that has words
        // for the key.
        std::vector<std::string> voices;
        if (!IsAdult(npc)) voices.push_back("Child");
        const bool enemy = npc.PersonalRelationship() == PersonalRelationshipType::Enemy;
        if (enemy) voices.push_back("Enemy");
        for (ecs::Entity entity : _characters) {
            const Character& me = *entity.At<CharacterComponent>().Character;
            // Nobody goes to a funeral from a cell. But these lines speak of letters and visits, and no enemy had any.
            if (me.IsPrisoner() && !npc.IsPrisoner()) voices.insert(enemy ? voices.end() : voices.begin(), "Prisoner");
            // Goes in front of everything else. For a free child who is no enemy, a little
            // character in prison ends with Little, Prisoner, Child; if the child is an enemy, the
            // order is Little, Child, Enemy, Prisoner.
            if (IsLittle(me)) voices.insert(voices.begin(), "Little");
        }
        std::string text = DeathSettings::Draw(texts, health.DeathType, voices);
        // A type with no entry in the list, such as the default None when none is configured for
        // it, falls back to the Random texts with the same voices.
        if (text.empty()) {
            engine::LogWarning("Can`t find text for death nps popup. DeathType: " + reflect::NameOf(health.DeathType));
            text = DeathSettings::Draw(texts, DeathType::Random, voices);
        }
        std::string who = health.DeathType == DeathType::Suicide ? npc.RelationshipStatus() : ScreenUtils::AsISay(npc);
        return TextEnriching::EnrichText(StringUtils::Format(text, {who}, RegisterStringFormat), npc);
    }
};
REGISTER_SYSTEM(DeathSystem);

} // namespace

// Needs a ParametersComponent on the person. Exactly 0 health already counts as dying, and a
// KillRequest counts whatever the health is.
bool Death::IsDying(ecs::Entity person) {
    const auto& parameters = person.At<ParametersComponent>().ParametersOwner->Parameters;
    return person.Has<KillRequest>() || parameters->Get(ParameterType::Health)->Value() <= 0;
}

// Changes nothing at once; the death is carried out when DeathSystem runs. A second call before
// that replaces the type, the text and HidePopup of the first.
void Death::Kill(ecs::Entity person, DeathType type, std::string text, bool hidePopup) {
    auto& health = person.GetOrAdd<HealthComponent>();
    health.HidePopup = hidePopup;
    health.DeathType = type;
    // Has to be read before the text is moved away on the next line. An empty text leaves the flag
    // false, and the words are then drawn from DeathSettings.
    health.UseDeathText = !text.empty();
    health.CauseDeathText = std::move(text);
    person.Put(KillRequest{});
}
