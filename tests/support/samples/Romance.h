/*
 * Sets up a couple in a quiet world and gives tests the moves to play them: changing people
 * directly, opening somebody's screen, tapping entries and answering popups. The direct setters
 * write to the model at once, while the moves send an event and then call Settle, so that the next
 * move finds the screen it needs. Open leads to a person, Do or Visit starts something there, and
 * Reply answers what it asks. Her and HerEntity are the woman that many of the methods take for
 * granted.
 */
#pragma once

#include "game/core/Chance.h"
#include "game/economy/assets/AssetGenerator.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/economy/assets/Ownership.h"
#include "game/health/DeathSystem.h"
#include "game/health/fertility/Conception.h"
#include "game/life/creation/FamilyRequests.h"
#include "game/life/people/NpcScreenController.h"
#include "game/model/CommonSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/model/money/BankAccount.h"
#include "game/social/romance/SexAct.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/popups/parts/ActionButtonView.h"
#include "game/ui/screens/ScreenManager.h"
#include "support/HeadlessGame.h"
#include "support/QuietTown.h"

/// A man of thirty with savings, and a woman who likes him: what it takes to play love through its real buttons.
class Romance : public HeadlessGame {
public:
    using Nav = NavigationElementType;
    using Tie = PersonalRelationshipType;

    Vitora::Model& Model = Vitora::Model::Instance();
    ecs::Entity HerEntity;
    std::shared_ptr<Npc> Her;

    /// With a disk, the life that is stored there goes on.
    explicit Romance(std::shared_ptr<engine::MemoryDisk> disk = {}) : HeadlessGame(disk ? 12 : 11, disk) {
        auto& switches = SettingsProvider::Get<CommonSettings>();
        switches.DisableStories = switches.ZeroDeathChance = switches.UnlimitedEnergy = true;
        QuietTown();
        // A stored life brings its own people, so this way leaves early and Her and HerEntity stay
        // empty. Set them before calling Feels or Expect, or Open without a person, as these rely
        // on her.
        if (disk) {
            Pass(3);
            AnswerPopup(); // the life goes on
            Settle();
            return;
        }
        // Me() dereferences the current character, so the life must have begun before his name,
        // age and values are set.
        NewLife();
        ClosePopups();
        Me().Gender = Genders::Male;
        Me().LastName = Me().BirthLastName = "Hart";
        SetAge(Me(), 30);
        SetMoney(MyEntity(), 5000);
        for (auto type : {ParameterType::Looks, ParameterType::Smarts}) Set(Me(), type, 50);
        // Meet finds her by her tie, and the lines after it need both the entity and the person
        // behind it.
        HerEntity = Meet(Tie::Friend);
        Her = NpcOf(HerEntity);
        Her->LastName = Her->BirthLastName = "Lind";
    }

    Character& Me() const { return *Model.GetCharacter(); }
    ecs::Entity MyEntity() const { return Model.GetFirst<Components::CharacterComponent>(); }
    static std::shared_ptr<Npc> NpcOf(ecs::Entity entity) { return entity.At<Components::NpcComponent>().Npc; }
    std::vector<ecs::Entity> Relatives(FamilyRelationshipType family) const {
        auto npcs = Model.GetNpcEntities();
        std::erase_if(npcs, [family](ecs::Entity npc) { return NpcOf(npc)->FamilyRelationship != family; });
        return npcs;
    }

    static void SetAge(Person& person, int years) {
        // An age is kept only as a birth date: for 30 it is put 30 years before the present world
        // date. Called again after time has passed, it counts from the new date.
        person.BirthDate = WorldDateModule::CurrentDate() - WorldDate::FromYears(years);
    }
    static void Set(const Person& person, ParameterType type, float value) { person.Parameters->Get(type)->Set(value); }
    static float Get(const Person& person, ParameterType type) { return person.Parameters->Get(type)->Value(); }
    static void SetMoney(ecs::Entity person, float money) {
        person.Put(Components::Wallet{std::make_shared<BankAccount>(money, 0)});
    }
    static float Money(ecs::Entity person) { return person.At<Components::Wallet>().Money->Value(); }
    void Feels(float relationship, float sympathy) const {
        Set(*Her, ParameterType::Relationship, relationship);
        Set(*Her, ParameterType::Sympathy, sympathy);
    }
    /// Every draw that follows, for a while, texts' too.
    void DrawsAre(float draw) {
        // The reset comes first because it replaces the whole generator, and with it any seed or
        // script given before.
        Chance() = {};
        Chance().Seed(++_seeds); // new ones, for the sake of all that has an id
        // The script holds 300 equal draws, so a long scene can use them up.
        Chance().Script(std::vector<float>(300, draw));
    }

    /// A woman of 28.
    ecs::Entity Meet(Tie tie) {
        Model.Send(Components::GenerateNpcRequest{MyEntity().At<Components::CharacterComponent>().WorldId,
                                                  {.Age = WorldDate::FromYears(28),
                                                   .PersonalRelationshipType = tie,
                                                   .Sexuality = Sexuality::Straight,
                                                   .Gender = Genders::Female}});
        Settle();
        ecs::Entity met;
        // She is looked up by her tie after the game has settled. If several people have that tie,
        // the last one listed is taken, so a tie that nobody else has gives a clear result.
        for (ecs::Entity npc : Model.GetNpcEntities())
            if (NpcOf(npc)->PersonalRelationship() == tie) met = npc;
        for (auto type :
             {ParameterType::Relationship, ParameterType::Sympathy, ParameterType::Looks, ParameterType::Smarts})
            Set(*NpcOf(met), type, 70);
        // This one differs from the 70 of the others and is set apart from the loop for that
        // reason.
        Set(*NpcOf(met), ParameterType::Conformity, 0);
        return met;
    }

    std::shared_ptr<AssetItem> BuyRing(bool fake = false) {
        auto ring =
            WorldGenerator::GenerateAsset(&SettingsProvider::Get<JewelrySettings>().DefaultWeddingRing, 0, fake);
        // The ring is handed to him directly, without a way through a shop. Each call makes
        // another one, so two calls give him a pair.
        Ownership::HandOver(*Model.World(), ring, &Me());
        return ring;
    }

    /// She is his wife, and expects so many.
    void Expect(int kids) {
        Her->SetPersonalRelationship(Tie::Partner);
        // The pregnancy starts at the present world date, so nothing is born yet: time has to pass
        // first, as HaveKids does with PassYear. She is the first parent and he is the second.
        HerEntity.Put(Components::PregnancyComponent{.ParentFirstId = Her->Id,
                                                     .ParentSecondId = Me().Id,
                                                     .CountKid = kids,
                                                     .EggOwnerBirthCharacteristics = {Her->Race},
                                                     .SpermOwnerBirthCharacteristics = {Me().Race},
                                                     .DateConception = WorldDateModule::CurrentDate()});
    }
    /// What the year brings stays open.
    void PassYear() {
        Model.NextIteration();
        Settle();
    }
    // Gives everybody who is listed as a child, not just the new ones: a second call also returns
    // the children of the first who are still listed. The popups of the year are closed before the
    // list is made.
    std::vector<ecs::Entity> HaveKids(int kids) {
        Expect(kids);
        PassYear();
        ClosePopups();
        return Relatives(FamilyRelationshipType::Kid);
    }

    // ---- screens and popups

    /// From wherever the player is to somebody's screen; hers, if nobody is named.
    void Open(ecs::Entity npc = {}) {
        Model.Send(Components::NavigationHome{});
        Settle();
        Model.SendPointClickOfType(Nav::RelationshipsScreen);
        Settle();
        // The result is dropped, so a person who is not in the list leaves the list open and
        // raises no error here.
        TapRow(npc ? npc : HerEntity);
    }
    bool TapRow(ecs::Entity npc) {
        return Tap([npc](const NavigationPoint& point) { return NavigationUtils::EntityOf(point) == npc; });
    }
    /// False when the entry is locked or not listed.
    bool Do(Nav type) {
        // A locked entry does not end the search: a later one of the same type that is open would
        // still be tapped.
        return Tap(
            [type](const NavigationPoint& point) { return point.Type == type && point.Element->IsEnable(type); });
    }
    /// The same for an entry anywhere in the open menus.
    bool Visit(Nav type) {
        // Only the first point of the type is looked at. If that one is locked the result is
        // false, even when a later one is open, which is unlike Do.
        auto points = Model.GetCurrentNavBlock()->GetPointsOfType(type);
        if (points.empty() || !points.front()->Element->IsEnable(type)) return false;
        EventSystem::Send(Messages::NavigationPointClick(points.front()));
        Settle();
        return true;
    }

    static PopupViewBase* Popup() { return PopupViewManager::Instance().CurrentPopup(); }
    static std::string Shown() {
        // Without a popup, or without a "content" in it, the text is empty, so Reply can quote it
        // in an error in every case.
        auto* text = Popup() ? Popup()->Find<ui::Text>("content") : nullptr;
        return text ? std::string(text->Value) : "";
    }
    /// Those of the open popup, else those on somebody's screen.
    static std::vector<ui::Button*> Answers() {
        // The pointers lead to buttons inside the open popup or screen and should be used before
        // the next press changes it. Reply therefore gathers them anew for each place.
        std::vector<ui::Button*> answers;
        if (Popup())
            Popup()->Each<ActionButtonView>([&](ActionButtonView& view) { answers.push_back(&view.Button); });
        else
            ScreenManager::Instance().CurrentScreen()->Each<ResponseButton>(
                [&](ResponseButton& one) { answers.push_back(one.Find<ui::Button>("button")); });
        return answers;
    }
    /// By their places, one question after the other.
    void Reply(std::initializer_list<std::size_t> places) {
        for (std::size_t place : places) {
            const auto answers = Answers();
            // Places count from 0, so place 1 with a single button throws. The size is tested
            // before the press, and a button that refuses the press is treated like a missing one.
            if (place >= answers.size() || !answers[place]->Press())
                throw std::runtime_error("no answer " + std::to_string(place) + " to \"" + Shown() +
                                         "\": " + Standing());
            Settle();
        }
    }
    void ClosePopups() {
        // The limit of 30 keeps a popup that comes back again and again from holding a test
        // forever. After that many tries the method returns even if one is still open.
        for (int tries = 0; tries < 30 && Popup(); ++tries) {
            AnswerPopup();
            Settle();
        }
    }
    /// Up to the last page.
    void Die() {
        Death::Kill(MyEntity(), DeathType::Old);
        Settle();
        // The first answer leads on from the news of the death. Reply throws if there is no button
        // to press.
        Reply({0});
    }

    // ---- for pictures

    static inline const std::vector<std::string> Scenes = {"flirt",       "flirted",   "rings", "wedding",  "wedded",
                                                           "night",       "pregnancy", "twins", "move",     "reaction",
                                                           "counselling", "heirs",     "heir",  "inherited"};
    void Show(const std::string& scene);

private:
    // The common part of TapRow and Do: the first displayed point that fits is clicked, and the
    // rest are left alone, since the click can change what is on display.
    bool Tap(const std::function<bool(const NavigationPoint&)>& wanted) {
        for (const auto& point : Model.GetNavPointsToDisplay())
            if (wanted(*point)) {
                EventSystem::Send(Messages::NavigationPointClick(point));
                Settle();
                return true;
            }
        return false;
    }

    // Raised before use: the first call of DrawsAre seeds with 101, the second with 102, so calls
    // on the same object do not repeat a seed.
    std::uint64_t _seeds = 100;
};
