/*
 * Runs fights between the character and an NPC, whoever begins them. Requests by others become a
 * popup or an immediate bout, a fight to the death goes on by one bout a run, and the player's own
 * fights pass through the usual talk before the popup. All these paths meet in Bout, which draws
 * the result, deals the damage, tells the outcome, changes the relationship and posts
 * FightFinishEvent. The fight id travels along unchanged, so that whoever asked can recognise the
 * result. Two flags of the system carry state from the start of a fight to its result popup.
 */
#include "game/social/Fight.h"

#include "engine/Random.h"
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Visits.h"
#include "game/activities/sport/MartialSettings.h"
#include "game/core/Choice.h"
#include "game/crime/CivilProcedure.h"
#include "game/life/creation/npcs/ActivityNpcs.h"
#include "game/life/people/NpcScreenController.h"
#include "game/model/CommonSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/model/money/BankAccount.h"
#include "game/model/person/RoleComponents.h"
#include "game/social/communication/Beating.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/popups/DefaultPopupView.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/ResultPopup.h"
#include "game/ui/screens/ScreenUtils.h"

using namespace Components;

REGISTER_ONE_FRAME(FightFinishEvent);

// Either both are adults or neither is.
bool MayFight(const Person& one, const Person& other) { return IsAdult(one) == IsAdult(other); }

bool AreMatched(const Person& character, const Person& other) {
    const auto& settings = SettingsProvider::Get<FightCommunicationSettings>();
    const int mine = character.AgeInYears(), theirs = other.AgeInYears();
    // One row has to hold both ages. Two people from different rows do not match, however close
    // their ages are.
    const bool fits = std::ranges::any_of(settings._fightAges, [&](const FightAge& row) {
        return row.AgeRange.Contains(static_cast<float>(mine)) && row.AgeRange.Contains(static_cast<float>(theirs));
    });
    const bool minor = mine < SettingsProvider::Get<CommonSettings>().Adulthood();
    // The gap in years matters only for minors: with an allowed difference of 2, ages 15 and 17
    // match and 14 and 17 do not.
    return MayFight(character, other) && fits && (!minor || std::abs(mine - theirs) <= settings._ageDifference);
}

namespace {

const FightCommunicationSettings& FightValues() { return SettingsProvider::Get<FightCommunicationSettings>(); }

class Fight : public CommunicationNavigationBase {
public:
    Fight() : CommunicationNavigationBase(NavigationElementType::FightInteraction) {}

    bool CommunicationIsEnable() override {
        auto character = CurrentCharacter();
        auto npc = CurrentNpc();
        // The pointers are tested first because the calls after them dereference both.
        return character && npc && AreMatched(*character, *npc) && OverdoseCheck(*character);
    }
    bool CommunicationOnClick() override { return StartUnlessOverdose(); }

private:
    void ChangeButtonData(NavigationButtonData& data) override {
        auto character = CurrentCharacter();
        // Explains the disabled button only when the number of fights is the cause; a mismatch in
        // age leaves the description as it was.
        if (character && !OverdoseCheck(*character))
            data.Description = LocalizationProvider::GetRandom("communication_enough");
    }
    static bool IsMinor(int age) { return age < SettingsProvider::Get<CommonSettings>().Adulthood(); }
    /// Children are held back. Adults find out.
    bool OverdoseCheck(const Character& character) const {
        // An adult passes here at any count, so the button stays enabled and the click itself
        // leads to the overdose.
        return !IsMinor(character.AgeInYears()) || !CommunicationUtils::NextIsOverdose(NpcEntity(), Type);
    }
};
REGISTER_SYSTEM(Fight);

class NpcCommunicationFight : public NpcCommunicationSystem {
    // The limit ends a fight in which nobody falls. A bout does not bring the NPC's health to
    // zero, so without the limit a strong character could fight on for ever.
    static constexpr int LongestFightToDeath = 100; ///< bouts

    Filter<FightRequestFromNpc> _requests{this};
    Filter<FightToDeath> _fightsToDeath{this};
    // Made when the player is asked and used when the answer comes, which is a later step of the
    // talk.
    std::string _communicationFightId;
    bool _initiator = false; ///< the character hits first
    // Set by a request and used up by the button of the result popup; a deadly bout clears it.
    bool _returnToMainScreen = false;

public:
    NpcCommunicationFight() : NpcCommunicationSystem(CommunicationType::Fight) {}

    void Run() override {
        for (ecs::Entity entity : _requests) Answer(entity);
        for (ecs::Entity entity : _fightsToDeath) GoOn(entity);
        // The base run carries the talks that the player begins; without it they would not move
        // on.
        NpcCommunicationSystem::Run();
    }

private:
    // ---------------------------------------------------------------- fights that others begin

    void Answer(ecs::Entity entity) {
        // A copy, because the entity may be destroyed by Refuses and is destroyed at the end,
        // while the fields are still passed around.
        const FightRequestFromNpc request = entity.At<FightRequestFromNpc>();
        std::string queueId;
        Extensions::TryGetPopupQueueId(entity, queueId);
        // A queue that is to stay open is withheld here, since Refuses finishes the queue it is
        // given.
        if (Refuses(entity, *request.Npc, request.FightId, request.LeavesQueueOpen ? "" : queueId)) return;
        _initiator = false;
        _returnToMainScreen = request.ReturnToMainScreen;
        // A controlled fight waits for the player's choice in the popup; any other is fought
        // within this call.
        if (request.Controlled)
            ShowFightPopup(request.Npc, request.FightId, request.FreeText, true, queueId, !request.IsConsequencesDate);
        else
            FightAnyhow(request.Npc, request.FightId,
                        {.PopupQueueId = queueId, .LeavesQueueOpen = request.LeavesQueueOpen});
        // Sent right away, even while the popup of a controlled fight still waits for its answer.
        Sue(*request.Npc);
        entity.Destroy();
    }

    /// One bout a run, until one of them has no health left.
    void GoOn(ecs::Entity entity) {
        // A reference, since the number of bouts must last from one run to the next.
        auto& fight = entity.At<FightToDeath>();
        // Holds the NPC by its own pointer: the component goes with the entity below, and the NPC
        // is still needed after that.
        auto npc = fight.Npc;
        std::string queueId;
        if (const auto* queue = entity.TryGet<PopupQueueComponent>()) queueId = queue->PopupQueueId;
        if (Refuses(entity, *npc, fight.FightId, queueId)) return;
        auto health = [](const Person& person) { return person.Parameters->Get(ParameterType::Health)->Value(); };
        for (ecs::Entity character : _characters) {
            if (health(*character.At<CharacterComponent>().Character) > 0 && health(*npc) > 0 &&
                fight.Bouts < LongestFightToDeath) {
                _initiator = false;
                // Counted before the bout: with 99 behind it this one is the hundredth and is told
                // as the last. The next run then finds the limit reached and removes the entity.
                bool last = ++fight.Bouts == LongestFightToDeath;
                FightAnyhow(npc, fight.FightId, {.ToDeath = true, .Last = last});
            } else {
                entity.Destroy();
            }
            Sue(*npc);
        }
    }

    /// Ends a request that must not become a fight, so that nobody waits for it.
    bool Refuses(ecs::Entity request, const Npc& npc, const std::string& fightId, const std::string& queueId) {
        // Without a character nothing is refused; the test for an empty filter also guards First.
        if (_characters.Empty() || MayFight(*_characters.First().At<CharacterComponent>().Character, npc)) return false;
        PopupExtensions::FinishQueue(Home(), queueId);
        // A draw without damage stands for the fight that did not happen, under the id of the
        // request.
        Home().Post(FightFinishEvent{FightResult::Pat, 0, 0, fightId});
        request.Destroy();
        return true;
    }

    // The character is the plaintiff. Only fights begun by others come here, not those that the
    // player starts.
    void Sue(const Npc& npc) {
        for (ecs::Entity character : _characters)
            Home().Post(CivilProcedureRequest{{.PlaintiffId = character.At<CharacterComponent>().Character->Id,
                                               .DefendantId = npc.Id,
                                               .Type = CivilProcedureType::Fight},
                                              WorldDateModule::CurrentDate()});
    }

    // ---------------------------------------------------------------- fights that the player begins

    bool PushOverdose(Step& step) override {
        bool police = engine::Single<engine::Random>().Real() >= 0.5f;
        SoundProvider::PlayLoud(police ? PopupSoundType::Siren : PopupSoundType::BluntHit);
        // Old blood goes first, so that only the stains of this beating remain.
        BloodOnScreen::WipeOff();
        // A prisoner is not fined but always beaten, so this has to stand before the branches
        // below.
        if (step.Character->IsPrisoner()) police = false;
        if (police) {
            step.CharacterEntity.At<Wallet>().Money->SpendAvailableMoney(
                static_cast<float>(FightValues()._overdoseMoneyPenalty.GetRandom()), true);
        } else {
            Parameter& health = *step.Character->Parameters->Get(ParameterType::Health);
            health.Dec(FightValues()._overdoseHealthPenalty.GetRandom());
            // Blood is shown only to a character who survives the beating.
            if (health.Value() > 0) BloodOnScreen::Show(ScreenDropsAmount::Medium);
            // Noted even if some health is left; when the loss was deadly, the cause is already in
            // place.
            if (auto* state = step.CharacterEntity.TryGet<HealthComponent>()) state->DeathType = DeathType::Fight;
        }
        FinishOverdose(
            step,
            step.Say({}, police ? "activity_fight_bubble_overdose_police" : "activity_fight_bubble_overdose_beat"),
            FightValues()._overdoseReactionsPool, police ? ReactionType::Negative : ReactionType::VeryNegative);
        return true;
    }

    void InitCommunication(Step& step) override {
        if (step.Character->IsPrisoner())
            step.Character->Parameters->GetDouble(ParameterType::Dangerous)
                ->Inc(static_cast<float>(FightValues()._prisonFightDangerousInc.GetRandom()));
        // A fresh id for each talk, which FightFinishEvent repeats at the end.
        _communicationFightId = engine::Single<engine::Random>().Guid();
        Ask(step, step.Tell("nav_title_id_FightInteraction"), step.Tell("activity_ramble_screen_title"),
            {{Cancel, step.Tell("cancel")}, {0, step.Tell("activity_fight_begin")}});
    }

    void ContinueCommunication(Step& step, int) override {
        // No free text and no queue, and the popup may be closed, since the player began this and
        // can still back out.
        ShowFightPopup(step.Npc, _communicationFightId, {}, false, {}, true);
        // The talk ends here, before a blow has fallen. The fight lives on in the popup, so its
        // effects are dealt with in Bout.
        Finish(step, {.ReactionPool = FightValues()._reactionsPool, .Destroy = true});
    }

    // ---------------------------------------------------------------- the attack

    Speech Words(const Npc& npc) const { return {*_characters.First().At<CharacterComponent>().Character, npc}; }

    int Lessons(NavigationElementType type) const { return Visits::OfLife(reflect::NameOf(type), *_tracker); }

    // What the popup offers: weapons open up with martial arts lessons, tricks with lessons in
    // their own style. A trick that needs 5 visits appears at the fifth. Bouts without a choice
    // draw from the full list of weapons instead.
    std::vector<Damage> Attacks() const {
        std::vector<Damage> attacks;
        auto practice = static_cast<float>(Lessons(NavigationElementType::MartialArts));
        for (const Damage& attack : FightValues().Weapon())
            if (attack.MartialArtsRequirments <= practice) attacks.push_back(attack);
        for (const auto& style : SettingsProvider::Get<MartialSettings>()._martialsCategorySettings)
            for (const Tricks& trick : style._tricksList)
                if (trick.VisitForTrick <= static_cast<float>(Lessons(style._type))) attacks.push_back(trick.Damage);
        return attacks;
    }

    static std::vector<TargetMultiplier> Targets(Genders gender) {
        // A copy, so that removing entries does not touch the settings.
        std::vector<TargetMultiplier> targets = FightValues().Target();
        auto remove = [&](TargetAttack target) {
            auto found = std::ranges::find(targets, target, &TargetMultiplier::TargetAttack);
            // An entry that the settings do not contain is simply passed over.
            if (found != targets.end()) targets.erase(found);
        };
        if (gender == Genders::Male) remove(TargetAttack::Vagina);
        if (gender == Genders::Female) remove(TargetAttack::Eggs);
        return targets;
    }

    void ShowFightPopup(const std::shared_ptr<Npc>& npc, const std::string& fightId, const std::string& freeText,
                        bool meAttacked, const std::string& popupQueueId, bool closeActiveButton) {
        if (_characters.Empty()) return;
        Speech words = Words(*npc);
        auto weapon = std::make_shared<DropdownSettings<Damage>>();
        weapon->Title = words.Tell("activity_fight_weapon");
        // The name of the attack type doubles as its text key, so each type on offer needs a text
        // of that name.
        for (const Damage& attack : Attacks()) weapon->Add(words.Tell(reflect::NameOf(attack.AttackType)), attack);
        auto target = std::make_shared<DropdownSettings<TargetMultiplier>>();
        target->Title = words.Tell("activity_fight_target");
        for (const TargetMultiplier& place : Targets(npc->Gender))
            target->Add(words.Tell(reflect::NameOf(place.TargetAttack)), place);

        // A text brought by the request replaces the usual opening line, which otherwise says who
        // attacked whom.
        std::string first = freeText.empty()
                                ? words.Tell(meAttacked ? "activity_fight_attacked_you" : "activity_fight_you_attacked",
                                             {ScreenUtils::AtHome(*npc, npc->GetFullName())})
                                : freeText;
        DefaultPopup popup;
        popup.HeaderText = words.Tell("activity_ramble_pp_header");
        popup.ContentText = first + "\n\n" + words.Tell("activity_fight_content") + "\n";
        popup.Icon = FightValues()._activityIcon;
        popup.DropdownSettings = {weapon, target};
        popup.CloseButtonActive = closeActiveButton;
        popup.ActionsSettings = {{.Title = words.Tell("ok"),
                                  .ActionWithInstance =
                                      [=, this](PopupViewBase& view) {
                                          auto& open = dynamic_cast<DefaultPopupView&>(view);
                                          // A fight that the player leads through the popup is
                                          // told with the attack texts, even if the NPC began it.
                                          _initiator = true;
                                          Bout(npc, open.GetDropdownValue(*weapon), open.GetDropdownValue(*target),
                                               fightId, {.PopupQueueId = popupQueueId});
                                          Home().Post(HideCurrentPopup{});
                                      },
                                  .DropdownsChoiceIsRequired = true}};
        PopupExtensions::QueueOrPost(Home(), popupQueueId, ShowPopup(std::move(popup)));
    }

    // ---------------------------------------------------------------- one bout

    struct Manner {
        std::string PopupQueueId;
        bool LeavesQueueOpen = false;
        /// Of many bouts to death only the last is told.
        bool ToDeath = false, Last = false;
    };

    void FightAnyhow(const std::shared_ptr<Npc>& npc, const std::string& fightId, const Manner& manner) {
        // With nothing to draw from there is no bout and no result.
        if (FightValues().Weapon().empty() || FightValues().Target().empty()) return;
        const Damage& weapon = Extensions::GetRandomElement(FightValues().Weapon());
        Bout(npc, weapon, Extensions::GetRandomElement(FightValues().Target()), fightId, manner);
    }

    // The pointers to members let one function serve both chance and damage. Each call picks a
    // weapon and a target of its own, so the two values of one fighter may stem from different
    // weapons. A draw of 40 with a multiplier of 1.5 gives 60.
    static float Draw(Level4 level, Range PhysicalSkill::*what, float TargetMultiplier::*multiplier) {
        const Damage& attack = Extensions::GetRandomElement(FightValues().Weapon());
        // The level is used as an index, so each weapon needs an entry for every level that can
        // occur; at() throws otherwise.
        const Range& range = attack.PhysicalSkill.at(static_cast<std::size_t>(level)).*what;
        auto drawn = static_cast<float>(engine::Single<engine::Random>().Whole(range.Min, range.Max));
        return drawn * Extensions::GetRandomElement(FightValues().Target()).*multiplier;
    }
    static float GetChance(Level4 level) {
        return Draw(level, &PhysicalSkill::AttackChance, &TargetMultiplier::Chance);
    }
    static float GetDamage(Level4 level) {
        return Draw(level, &PhysicalSkill::AttackDamage, &TargetMultiplier::Damage);
    }

    /// What was chosen does not decide it: strength and luck do.
    void Bout(const std::shared_ptr<Npc>& npc, const std::optional<Damage>& characterWeapon,
              const std::optional<TargetMultiplier>& npcTarget, const std::string& fightId, const Manner& manner) {
        // Only asks that both choices were made. Their values are not used further down.
        if (!characterWeapon || !npcTarget) return;
        for (ecs::Entity entity : _characters) {
            Character& character = *entity.At<CharacterComponent>().Character;
            auto level = [](const Person& person) { return person.Skills->Get(SkillType::Physical)->Level4(); };
            // One roll serves both fighters, so at most one of them can be knocked out.
            float roll = engine::Single<engine::Random>().Real(0, 100);
            float chance = GetChance(level(character)), damage = GetDamage(level(character));
            float npcChance = GetChance(level(*npc)), npcDamage = GetDamage(level(*npc));
            using enum FightResult;
            // The first fitting line wins, and the character is tested first. With chance 40,
            // damage 55 and a roll of 30 it is Knock, even against a damage of 90. A roll of 50
            // with an NPC chance of 60 and damage of 70 is Knocked. Where neither applies the
            // damages are compared, and equal ones make a Pat.
            FightResult result = roll <= chance && damage >= 50                           ? Knock
                                 : roll <= npcChance && roll >= chance && npcDamage >= 50 ? Knocked
                                 : damage > npcDamage                                     ? Win
                                 : damage < npcDamage                                     ? Lose
                                                                                          : Pat;

            // Comes before the check for death, which reads the health that is left.
            FightResultDamage(result, damage, npcDamage, entity, *npc, manner.ToDeath);
            bool dead = character.Parameters->Get(ParameterType::Health)->Value() <= 0;
            // A fight to the death stays silent until its last bout or the character's death; any
            // other bout is told at once.
            if (!manner.ToDeath || manner.Last || dead) {
                if (dead) { // and tells nothing of the time after it
                    // Cleared because no result popup follows that would use it up, and the next
                    // one must not inherit it.
                    _returnToMainScreen = false;
                } else {
                    FightResultReaction(result, character, *npc);
                    FightResultPopup(result, damage, npcDamage, *npc, manner.PopupQueueId);
                }
                // Done after a death as well, so the queue does not stay open for a popup that
                // will not come.
                if (!manner.LeavesQueueOpen) PopupExtensions::FinishQueue(Home(), manner.PopupQueueId);
            }
            // From here on everything happens in silent bouts too, so a long fight to the death
            // changes the relationship many times.
            FightValues().ChangeRelationshipBeforeFight(*npc, result, character);
            _tracker->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::NpcCommunication},
                                            {TrackPairKey::NpcCommunicationType, NpcCommunicationType::Rumble}});
            // Posted once for each bout: a fight to the death sends many events under the same id.
            Home().Post(FightFinishEvent{result, damage, npcDamage, fightId});
        }
    }

    // Puts together keys such as "activity_fight_attack_Win" or, with "class_" in between,
    // "activity_fight_defence_class_Win". Renaming a FightResult changes the keys.
    std::string ResultKey(FightResult result, const char* between = "") const {
        return std::string("activity_fight_") + (_initiator ? "attack_" : "defence_") + between +
               reflect::NameOf(result);
    }

    /// Who fights for the law or for money has no old score to settle.
    std::string VoiceOfStranger(const Npc& npc) const {
        ecs::Entity entity = CommunicationUtils::FindNpc(_npcs, npc.Id);
        if (!entity) return {};
        // Tested first, so an officer who also counts as service staff speaks as an officer.
        if (entity.Has<PoliceNpcComponent>()) return "/Officer";
        return entity.Has<ServiceNpcComponent>() ? "/Stranger" : "";
    }

    void FightResultReaction(FightResult result, Character& character, const Npc& npc) {
        Speech words(character, npc);
        auto key = [&, voice = VoiceOfStranger(npc)](const char* what) {
            const std::string usual = ResultKey(result) + what;
            // Looks for the special wording first, such as
            // "activity_fight_defence_Lose_log/Officer", and falls back to the key without the
            // suffix.
            return LocalizationProvider::Has({}, usual + voice) ? usual + voice : usual;
        };
        character.AgeLog.AddRecord(words.Tell(key("_log")));
        EventSystem::Send(BubbleTextComponent{words.Say({}, key("_bubble"))});
    }

    void FightResultDamage(FightResult result, float damage, float npcDamage, ecs::Entity character, Npc& npc,
                           bool toDeath) {
        auto dieOfIt = [toDeath](ecs::Entity entity) {
            auto* health = entity.TryGet<HealthComponent>();
            if (!health) return;
            health->DeathType = DeathType::Fight;
            // Who sent the killer has already said what there is to say.
            if (!toDeath) health->UseDeathText = false;
        };
        // Whoever is knocked out deals no damage; in all other results both get hurt.
        if (result != FightResult::Knocked) {
            Parameter& health = *npc.Parameters->Get(ParameterType::Health);
            // The blow counts only if more than 10 health remains: at 50, damage of 30 leaves 20,
            // while damage of 45 leaves the 50 untouched.
            if (health.Value() > damage + 10) health.Dec(damage); // no fight of the player's is deadly for others
            dieOfIt(CommunicationUtils::FindNpc(_npcs, npc.Id));
        }
        if (result != FightResult::Knock) {
            // There is no such floor for the character, who can die of it.
            character.At<CharacterComponent>().Character->Parameters->Get(ParameterType::Health)->Dec(npcDamage);
            dieOfIt(character);
        }
    }

    static ScreenDropsAmount GetScreenDropsAmount(float maxDamage) {
        // The bounds belong to the higher step: 19 is small, 20 is medium and 60 is large.
        return maxDamage < 20   ? ScreenDropsAmount::Small
               : maxDamage < 60 ? ScreenDropsAmount::Medium
                                : ScreenDropsAmount::Large;
    }

    void FightResultPopup(FightResult result, float damage, float npcDamage, const Npc& npc,
                          const std::string& popupQueueId) {
        Speech words = Words(npc);
        // An attacker who has some relationship with the character gets texts of its own, unless
        // police or service staff.
        bool known = !_initiator && !npc.RelationshipStatus().empty() && VoiceOfStranger(npc).empty();
        ResultPopup popup;
        popup.HeaderText = words.Tell("activity_ramble_pp_header");
        popup.ContentText = words.Tell(ResultKey(result, known ? "class_" : ""));
        popup.Icon = FightValues()._activityIcon;
        popup.AnimationType = PopupAnimationType::Punch;
        popup.SoundType = PopupSoundType::Punch;
        popup.HapticType = HapticPattern::HeavyImpact;
        popup.ScreenDropsAmount = GetScreenDropsAmount(std::max(damage, npcDamage));
        // A knockout is one-sided, so comparing the damage of both would mislead.
        if (result != FightResult::Knock && result != FightResult::Knocked) {
            // The bars take fractions: damage of 45 fills 0.45.
            popup.AddStatusBar({.Title = Extensions::Capitalize(words.Tell("your_damage")), .Value = damage * 0.01f});
            popup.AddStatusBar(
                {.Title = Extensions::Capitalize(words.Tell("enemy_damage")), .Value = npcDamage * 0.01f});
        }
        popup.AddButton({.Title = words.Tell("ok"), .Action = [this] {
                             // The exchange uses the flag up, so a later result does not lead to
                             // the home screen again.
                             if (std::exchange(_returnToMainScreen, false))
                                 EventSystem::Send(Messages::NavigationHomeClick{});
                             Home().Post(HideCurrentPopup{});
                         }});
        PopupExtensions::QueueOrPost(Home(), popupQueueId, ShowPopup(std::move(popup)));
    }
};
REGISTER_SYSTEM(NpcCommunicationFight);

} // namespace
