/*
 * Puts a person in prison and gives tests short ways to look around and let time pass there.
 * Sentence sends the same occupation request that other moves use, Serve shifts the start of the
 * term, and both wait until the game has settled.
 */
#pragma once

#include "game/activities/Afternoon.h"
#include "game/career/OrganizationComponents.h"
#include "game/crime/prison/Sentence.h"
#include "game/life/main/MainScreenNavButton.h"

/// A grown-up of thirty whom a test can lock up.
struct Inmate : Afternoon {
    // Sentence treats exactly this number of years as a life sentence.
    static constexpr int Life = 99;

    ecs::World& World() const { return *MyEntity.Home(); }
    // Throws std::bad_cast if the current occupation is not a prison.
    Prison& Cell() const { return dynamic_cast<Prison&>(*Me->CurrentOccupation); }
    std::vector<ecs::Entity> Mates() const { return Cellmates(World(), *Me); }
    static Npc& Of(ecs::Entity npc) { return *npc.At<Components::NpcComponent>().Npc; }

    static inline const std::set<Nav> CellDoors{Nav::PrisonScreen, Nav::PrisonAssetsScreen,
                                                Nav::PrisonRelationshipScreen, Nav::PrisonActivitiesScreen};
    /// Where the buttons of the main screen lead.
    static std::set<Nav> Doors() {
        std::set<Nav> doors;
        engine::Single<ui::Stage>().Root().Each<MainScreenNavButton>([&](MainScreenNavButton& door) {
            // Hidden buttons are left out.
            if (door.Active) doors.insert(door.Point()->Type);
        });
        return doors;
    }

    void Sentence(int years, CrimeType type = CrimeType::Burglary) {
        auto crime = std::make_shared<Crime>(type, WorldDateModule::CurrentDate());
        // The crime is settled and on record before the prison place refers to its id.
        crime->Resolve();
        Me->CrimeHistoryList.Add(crime);
        MyEntity.Put(Components::ChangeOccupationRequest{
            PlaceInPrison(World(), *Me, WorldDate::FromYears(years), crime->Id, years == Life), std::nullopt});
        Wait();
    }
    void Wait() {
        Game.Pass(0.2);
        Game.Settle();
    }
    void ClosePopups() {
        // Stops after twenty popups, or earlier if one cannot be answered.
        for (int i = 0; i < 20 && CurrentPopup() && Game.AnswerPopup(); ++i) Game.Settle();
    }
    /// Without the world's turn.
    void Serve(int years) {
        Cell().SentenceDate -= WorldDate::FromYears(years);
        Wait();
    }
};
