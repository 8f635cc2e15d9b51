/*
 * Records the years of gym, meditation and library visits and looks for a long enough streak in
 * each. Apply adds the years, while Goals runs FindStreak, which also sets Ended. Apply in turn
 * reads Ended to decide whether a party counts, so Goals has to run between the visit that
 * completes the last streak and the party.
 */
#include "game/meta/WeeklyEventSteps.h"
#include "game/meta/weekly_events/WeeklyEventSettings.h"

using namespace Components;

/// At which ages one good habit was kept.
struct NewLifeActivitiesStruct {
    // Ended is written by FindStreak and not by Visit; it stays set until ClearCounters replaces
    // the whole struct.
    FIELDS(NewLifeActivitiesStruct, Ended, VisitYears)
    bool Ended = false;
    std::vector<std::int32_t> VisitYears;

    // A second visit in the same year is dropped, because a duplicate would take up a place in the
    // window of FindStreak.
    void Visit(int year) {
        if (!std::ranges::count(VisitYears, year)) VisitYears.push_back(year);
    }
    /// Eleven visits in a row lie exactly so many years apart. Once found, it has `Ended`.
    bool FindStreak(int years) {
        // Ten steps span eleven entries. Visits at 20, 21 and so on up to 30 give 30 - 20 = 10,
        // which matches `years` of 10; with 25 missing and 31 added, the span is 11 and does not
        // match.
        constexpr std::size_t Window = 10;
        // Adding to i, rather than subtracting from the unsigned size, keeps the bound right for
        // short lists: with ten entries or fewer the loop does not run.
        for (std::size_t i = 0; i + Window < VisitYears.size(); ++i)
            if (VisitYears[i + Window] - VisitYears[i] == years) return Ended = true;
        return false;
    }
};

struct WeeklyEventNewLife : WeeklyEventClass {
    FIELDS_OF(WeeklyEventNewLife, WeeklyEventClass, YearsConsecrationGym, YearsConsecrationMeditation,
              YearsConsecrationLibrary, AlcoParty)
    NewLifeActivitiesStruct YearsConsecrationGym, YearsConsecrationMeditation, YearsConsecrationLibrary;
    bool AlcoParty = false;

    void Apply(ecs::Entity step) override {
        if (const auto* visit = Take<GymVisitedEvent>(step)) YearsConsecrationGym.Visit(visit->Year);
        if (const auto* visit = Take<MeditationVisitedEvent>(step)) YearsConsecrationMeditation.Visit(visit->Year);
        if (const auto* visit = Take<LibraryVisitedEvent>(step)) YearsConsecrationLibrary.Visit(visit->Year);
        const bool earned =
            YearsConsecrationGym.Ended && YearsConsecrationMeditation.Ended && YearsConsecrationLibrary.Ended;
        // A party attended before all three habits have ended is not remembered, and another one
        // is needed afterwards.
        if (earned && Take<AlcoholPartyAttendedEvent>(step)) AlcoParty = true;
    }
    void ClearCounters() override {
        YearsConsecrationGym = YearsConsecrationMeditation = YearsConsecrationLibrary = {};
        AlcoParty = false;
    }
};

/// Three good habits for years on end, and then a party.
struct NewLifeEventSettings : WeeklyEventKind<NewLifeEventSettings, WeeklyEventNewLife> {
    FIELDS_OF(NewLifeEventSettings, WeeklyEventSettings, _gymVisitsCount, _meditationVisitsCount, _libraryVisitsCount)
    std::int32_t _gymVisitsCount = 0, _meditationVisitsCount = 0, _libraryVisitsCount = 0;

    // Asking for the goals changes the state, which is why `so` is not const: each FindStreak may
    // set the Ended that Apply relies on.
    std::vector<Goal> Goals(WeeklyEventNewLife& so, ecs::Entity) const {
        return {{"gym", so.YearsConsecrationGym.FindStreak(_gymVisitsCount)},
                {"meditate", so.YearsConsecrationMeditation.FindStreak(_meditationVisitsCount)},
                {"library", so.YearsConsecrationLibrary.FindStreak(_libraryVisitsCount)},
                {.Key = "alcoparty", .Reached = so.AlcoParty, .ForAdults = true}};
    }
};

REGISTER_TYPE(WeeklyEventNewLife);
REGISTER_TYPE(NewLifeEventSettings);
