/*
 * Gives the crime tests a culprit with predictable surroundings and short verbs to drive a case.
 * The constructor and TermIs pin settings that would otherwise be random, Arrest starts a matter,
 * and Say and Hire answer the current popup and then wait for the game to react. The popup checks
 * are static, so tests that restart the game can use them without a fixture.
 */
#pragma once

#include "game/crime/CrimeSettings.h"
#include "game/crime/Detention.h"
#include "game/crime/DetentionSettings.h"
#include "game/crime/lawsuit/Lawsuits.h"
#include "game/crime/prison/Inmate.h"
#include "game/model/occupation/SimpleWorkService.h"

/// A grown-up of thirty with 10,000 in the bank, who does wrong and answers for it.
struct Culprit : Inmate {
    // These values are passed on as places of buttons, or of dropdown entries for Counsel, so
    // their order must follow the popups.
    enum Reply { Bribe, Help, Shout, Flee };
    enum Counsel { Free, Paid, Elite };
    enum Plea { Confess, Deny };

    Culprit() {
        Set<CommonSettings>().ZeroDeathChance = true;
        Set<DetentionSettings>().ProfessionalismRange = {50, 50};
        // A chance of -1 keeps Help from taking a year off, so that terms add up exactly unless a
        // test sets its own chance.
        Set<DetentionSettings>().ContributionChance = -1;
        for (ecs::Entity parent : Parents) SetAge(Of(parent), 60);
    }
    template<class T> static T& Set() { return SettingsProvider::Get<T>(); }
    /// Every crime gets so many years. The lawyers take off 1, 2 and 3, and a confession 2.
    static void TermIs(int years) {
        for (CrimeActivitySettings& row : Set<CrimeActivitiesSettings>().CrimeActivitiesSettingsList)
            row = {row.CrimeType, row.Icon, {years, years}, {years, years}, {2, 2}, {2, 2}, {1, 1}, {2, 2}, {3, 3}};
    }
    template<class Component> std::size_t Count() const { return Model.GetEntities<Component>().size(); }

    void Arrest(CrimeType type = CrimeType::Burglary, std::shared_ptr<CrimeInfo> info = {}) {
        Crimes::Caught(World(), *Me, *Crimes::Commit(*Me, type, std::move(info)));
        Wait();
    }
    void Say(int place = -1) {
        Answer(place);
        Wait();
    }
    void Hire(Counsel lawyer) {
        Choose({lawyer});
        Say();
    }
    static bool IsArrest() { return Tells("crime/Detention", "content"); }
    static bool IsCharges() { return Tells("crime/Trial", "criminal_charges/content"); }
    static bool Reads(const std::string& words) {
        return CurrentPopup() && HeadlessGame::WordsOf(*CurrentPopup()).find(words) != std::string::npos;
    }
    /// The crimes of my history, and how many of them are resolved.
    std::pair<int, int> Record() const {
        return {std::ssize(Me->CrimeHistoryList),
                std::ranges::count_if(Me->CrimeHistoryList, [](const auto& crime) { return crime->Resolved(); })};
    }

    SimpleWorkService& TakeJob() {
        // Takes the first job found and returns it by reference, so that a test can change its
        // salary.
        for (ecs::Entity entity : Model.GetEntities<Components::OrganizationComponent>())
            for (const auto& service : entity.At<Components::OrganizationComponent>().Organization->Services())
                if (auto job = std::dynamic_pointer_cast<SimpleWorkService>(service)) {
                    MyEntity.Put(Components::ChangeOccupationRequest{job, std::nullopt});
                    Wait();
                    ClosePopups();
                    return *job;
                }
        throw std::runtime_error("the town has no job");
    }
};
