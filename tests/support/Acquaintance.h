#pragma once

#include "engine/Random.h"
#include "engine/time/Loop.h"
#include "game/core/LocalizationProvider.h"
#include "game/life/people/NpcScreenController.h"
#include "game/model/WorldDateModule.h"
#include "game/model/money/BankAccount.h"
#include "game/social/communication/CommunicationUtils.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/PlayedLife.h"

#include <gtest/gtest.h>

/// A life in which the player stands before their mother, and presses what there is to press.
struct Acquaintance : PlayedLife {
    std::shared_ptr<Npc> Mum;
    ecs::Entity MumEntity;

    Acquaintance() : PlayedLife(11) {}
    void SetUp() override {
        for (ecs::Entity entity : Model.GetNpcEntities())
            if (entity.At<Components::NpcComponent>().Npc->FamilyRelationship == FamilyRelationshipType::Parent) {
                MumEntity = entity;
                Mum = entity.At<Components::NpcComponent>().Npc;
            }
        Mum->Gender = Genders::Female;
        SetAges(30, 55);
        Set(*Mum, ParameterType::Relationship, 70);
        Set(*Mum, ParameterType::Kindness, 31); // too kind to become an enemy
        Wallet(MyEntity, 1000);
        ClosePopups();
        Open();
    }

    void SetAges(int mine, int hers) {
        Me->BirthDate = WorldDateModule::CurrentDate() - WorldDate::FromYears(mine);
        Mum->BirthDate = WorldDateModule::CurrentDate() - WorldDate::FromYears(hers);
    }
    static void Set(const Person& person, ParameterType type, float value) { person.Parameters->Get(type)->Set(value); }
    static float Get(const Person& person, ParameterType type) { return person.Parameters->Get(type)->Value(); }
    static void Wallet(ecs::Entity person, float money) {
        person.Put(Components::Wallet{std::make_shared<BankAccount>(money, 0)});
    }
    static float Money(ecs::Entity person) { return person.At<Components::Wallet>().Money->Value(); }

    /// From wherever the player is to the mother's screen.
    void Open() {
        Model.Send(Components::NavigationActivateBlock{NavigationBlockType::Main});
        Game.Settle();
        Model.SendPointClickOfType(NavigationElementType::RelationshipsScreen);
        Game.Settle();
        for (const auto& point : Model.GetNavPointsToDisplay())
            if (NavigationUtils::EntityOf(*point) == MumEntity)
                EventSystem::Send(Messages::NavigationPointClick(point));
        Game.Settle();
        ASSERT_TRUE(Screen()) << Game.Standing();
    }
    /// Answers each with its first button.
    void ClosePopups() {
        for (int tries = 0; tries < 20 && PopupViewManager::Instance().HasOpened(); ++tries) {
            Game.AnswerPopup();
            Game.Settle();
        }
    }
    static NpcScreenController* Screen() {
        return dynamic_cast<NpcScreenController*>(ScreenManager::Instance().CurrentScreen());
    }
    bool IsAtList() const { return Screen()->Mode() == NpcScreenMode::Activities; }

    /// The list button of this communication, by its title. False when it is locked or not there.
    bool Press(NavigationElementType type) { return Game.Press(Title(type)); }
    static std::string Title(NavigationElementType type) {
        return LocalizationProvider::GetRandom("nav_title_id_" + reflect::NameOf(type));
    }
    bool Lists(NavigationElementType type) const {
        for (const auto& point : Model.GetNavPointsToDisplay())
            if (point->Type == type) return true;
        return false;
    }
    /// Gives the answer of this number, counted from 0, and waits.
    void Answer(std::size_t place) {
        auto& answers = Screen()->Answers().Children();
        ASSERT_LT(place, answers.size());
        EXPECT_TRUE(dynamic_cast<ResponseButton&>(*answers[place]).Press());
        Game.Settle();
    }
    /// The next draws of chance; afterwards it goes on by itself.
    void Draws(std::vector<float> next) {
        auto& chance = engine::Single<engine::Random>();
        chance = {};
        chance.Seed(++Seeds); // new ones, for the sake of all that has an id
        chance.Script(std::move(next));
    }
    std::uint64_t Seeds = 0;

    std::string LastDiaryLine() const { return Me->AgeLog.LastRecord().Text; }
    /// What the tracker knows about the last thing done, "Reaction" or "IsSuccessful".
    std::string Tracked(TrackPairKey key) const {
        auto events = Model.GetTracker()->EventsWithNpc(Mum->Id);
        return events.empty() ? "" : events.back().Get(key);
    }
};
