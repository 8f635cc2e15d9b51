/*
 * Tries the ways to earn or learn beside and before a main job: part-time work, freelance bids,
 * the recruiter, the library and the lists of vacancies. Most tests tap a tile, fix the draws
 * where luck matters, answer the popups and then read money, occupation or the text shown. Others
 * ask the hiring rules directly, to compare what is listed with what is granted. The fixture
 * starts with 10000 in money, and the sums below are counted from there.
 */
#include "game/career/OrganizationComponents.h"
#include "game/career/jobs/Hiring.h"
#include "game/career/jobs/Vacancy.h"
#include "game/career/side/PartTimeVacancy.h"
#include "game/career/whole/WorkingLife.h"
#include "game/crime/prison/Sentence.h"
#include "game/save/SaveEvents.h"

using namespace Components;

namespace {

struct SideWork : WorkingLife {
    // Makes the fixture concrete, so that the test of a saved job can create one itself.
    void TestBody() override {}
    // Counts only what the current block of tiles holds, so it depends on where the player stands.
    std::size_t Offers() const { return Model.GetCurrentNavBlock()->GetPointsOfType(Nav::PartTimeVacancy).size(); }
    /// Up to the answer.
    void ApplyAs(const char* position) {
        auto vacancy = PartTimeVacancy::Offer(*MyEntity.Home(), MyEntity.At<CharacterComponent>().WorldId, *Me,
                                              SettingsProvider::Get<PartTimePositionSettings>().Find(position));
        // Sends the click a tile would send, without looking for the tile, so a position can be
        // tried even when the town does not offer it. The popup with the verdict stays open for
        // the caller.
        EventSystem::Send(Messages::NavigationPointClick(
            std::make_shared<NavigationPoint>(NavigationPoint{Nav::PartTimeVacancy, vacancy})));
        Game.Settle();
        Answer(0);
    }
    void Bid(int level, float draw) {
        ASSERT_TRUE(Tap(Nav::FreelancePosition));
        Choose({level});
        // Fixed after the level is chosen and just before the bid is sent, so this draw decides
        // it. The last answer closes the result.
        DrawsAre(draw);
        Answer(0);
        Answer();
    }
};

TEST_F(SideWork, APartTimeJobPaysWhatItPromisedAndGoesWithItsEmployer) {
    ApplyAs("Barista");
    EXPECT_TRUE(Shows("4,080"));
    // A weak pointer, so that the test itself does not keep the employer alive and can later see
    // that everybody has let go.
    std::weak_ptr<Organization> employer = Me->CurrentPartTimeOccupations->Organization;
    EXPECT_TRUE(Shows(employer.lock()->Name()));
    Answer();
    EXPECT_FALSE(Entry(Nav::FindPartTimeJob));
    NextYear();
    // The promised 4080 a year on top of 10000, with 125 either way.
    EXPECT_NEAR(Money(), 14080, 125);
    EXPECT_EQ(Offers(), 6u) << "the offer that was taken is withdrawn too";

    ASSERT_TRUE(Tap(Nav::QuitPartTimeJob));
    Answer();
    EXPECT_FALSE(Me->CurrentPartTimeOccupations);
    // The employer is looked for only after another year, not right after quitting.
    NextYear();
    EXPECT_TRUE(employer.expired());
    EXPECT_EQ(Offers(), 6u);
}

TEST_F(SideWork, PositionsTakeWhomTheyAskFor) {
    SetAge(*Me, 15);
    // At the top of the scale, so that a lack of smarts cannot explain a refusal below.
    My(ParameterType::Smarts).Set(100);
    Become(PlaceAt(EducationType::HighSchool));
    for (auto [id, taken] : {std::pair{"PaperRound", true},
                             {"Babysitter", false},
                             {"MathsTutor", true},
                             {"LibraryAide", true},
                             {"LabAssistant", false}})
        EXPECT_EQ(SettingsProvider::Get<PartTimePositionSettings>().Find(id)->IsMatchVacancyRequirement(*Me), taken)
            << id;
    // Old enough now, so the application gets as far as an answer and is turned down there.
    SetAge(*Me, 30);
    ApplyAs("PizzaDelivery"); // without a licence
    EXPECT_FALSE(Me->CurrentPartTimeOccupations);
    EXPECT_TRUE(Tells("", "vacancy_denied_description"));
}

TEST(SideWorkSaved, AJobIsLoadedUnlessItsPositionIsGone) {
    // Outlives the inner block, which destroys the first game before the next one starts from the
    // same disk.
    std::shared_ptr<engine::MemoryDisk> disk;
    {
        SideWork life;
        life.ApplyAs("Barista");
        life.Answer();
        life.Model.Send(SaveDataRequest{.Async = false});
        life.Game.Settle();
        disk = life.Game.Disk();
    }
    for (bool known : {true, false}) {
        HeadlessGame game(2, disk, [known] {
            // Cuts the settings down to three positions, which leaves the saved job without its
            // own. The game must then load with no part-time job.
            if (!known) SettingsProvider::Get<PartTimePositionSettings>().Configurations.resize(3);
        });
        game.Settle();
        auto me = Vitora::Model::Instance().GetCharacter();
        ASSERT_TRUE(me);
        const PartTimeServices* job = PartTimeServices::Of(*me);
        EXPECT_EQ(job ? job->YearlyWage() : 0, known ? 4080 : 0);
    }
}

TEST_F(SideWork, AHigherBidIsRiskierAndFiveJobsFillTheYear) {
    Tap(Nav::OccupationScreen);
    Tap(Nav::Freelance);
    // A draw of 0.5 lies above the chance of 0.45, so the bid is lost and no money comes in.
    Bid(5, 0.5f); // 45 in 100
    EXPECT_EQ(Money(), 10000);
    Bid(3, 0.5f);
    // The same draw wins at the lower level and pays 24 times 16, which is 384.
    EXPECT_EQ(Money(), 10000 + 24 * 16);
    // Four more after the one just won make five. The lost bid does not count, or the tile would
    // be gone before the last round and Bid would fail.
    for (int job = 2; job <= 5; ++job) Bid(0, 0.5f);
    EXPECT_FALSE(Entry(Nav::Freelance));
    EXPECT_EQ(Model.GetCurrentNavPoint()->Type, Nav::OccupationScreen);
}

TEST_F(SideWork, TheRecruiterGoesByWhatWasStudiedAndChargesOnlyForAJob) {
    Me->OccupationHistory = {};
    ASSERT_TRUE(Tap(Nav::JobRecruiter));
    Answer();
    EXPECT_TRUE(Tells("career/JobRecruiter", "job_recruiter_nothing"));
    Answer();
    // Nothing was found, so nothing was charged.
    EXPECT_EQ(Money(), 10000);

    SetAge(*Me, 25); // too young to manage a branch
    // PlaceAt gives the diploma the direction Architecture, which is why the job found below must
    // be an architect's.
    GiveDiploma(*Me, EducationType::University);
    for (SkillType skill : reflect::ValuesOf<SkillType>()) My(skill).Set(100);
    ASSERT_TRUE(Tap(Nav::JobRecruiter));
    Answer();
    // Finding a job costs 1000 of the 10000.
    EXPECT_EQ(Money(), 9000);
    Answer();
    Answer();
    auto job = std::dynamic_pointer_cast<SimpleWorkService>(Me->CurrentOccupation);
    ASSERT_TRUE(job);
    EXPECT_NE(job->PositionConfiguration->Id.find("Architect"), std::string::npos);
    EXPECT_FALSE(Tap(Nav::JobRecruiter));
}

TEST_F(SideWork, EachBookOfAYearTeachesLess) {
    EXPECT_FALSE(Entry(Nav::OccupationLibrary));
    Become(PlaceAt(EducationType::University));
    // The nth book brings 3 divided by n: 3, 1.5, 1 and 0.75. The fifth tap brings a text instead.
    for (float gain : {3.f, 1.5f, 1.f, 0.75f}) {
        // Back to 50 each time, so that a gain is measured alone and not on top of the earlier
        // ones.
        SetExactly(My(ParameterType::Smarts), 50);
        ASSERT_TRUE(Tap(Nav::OccupationLibrary));
        DrawsAre(0.5f);
        Answer();
        EXPECT_NEAR(My(ParameterType::Smarts).Value(), 50 + gain, 0.01f);
        ClosePopups();
    }
    ASSERT_TRUE(Tap(Nav::OccupationLibrary));
    Answer();
    EXPECT_TRUE(Tells("career/Library", "text/toomuch"));
}

TEST_F(SideWork, NoSwitchGetsAChildAFullTimeJob) {
    NextYear();
    Model.Send(NavigationInstantChangePoint{Nav::VipCelebrity});
    Game.Settle();
    // Shows that the list has rows for an adult, so that its being empty at 17 says something.
    EXPECT_EQ(Model.GetNavPointsToDisplay().size(), 3u);
    SettingsProvider::Get<CommonSettings>().DisableJobRequirements = true;
    SetAge(*Me, 17);
    EXPECT_TRUE(Model.GetNavPointsToDisplay().empty());
    std::vector<std::string> reasons;
    // An ordinary job, a famous career and a triad post, to show that the age limit holds for each
    // kind.
    for (const char* position : {"Waiter", "ModelCatalogueModel", "TriadBoss"})
        EXPECT_FALSE(WouldHire(*PositionRef{position}.Get(), *Me, *Model.GetTracker(), reasons)) << position;
}

TEST_F(SideWork, AFamousCareerIsOfferedOneRungBelowTheBestOneAlsoWhileIHaveIt) {
    Employ("ModelTopModel");
    NextYear();
    Model.Send(NavigationInstantChangePoint{Nav::VipCelebrity});
    Game.Settle();
    // A set, so that three different titles are needed and a repeated one does not count.
    std::set<std::string> rungs;
    for (const auto& row : Model.GetNavPointsToDisplay()) rungs.insert(row->GetButtonData().Description);
    EXPECT_EQ(rungs.size(), 3u);
    EXPECT_TRUE(rungs.contains(PositionRef{"ModelCoverModel"}.Get()->Name(Me.get())));
}

TEST_F(SideWork, LuckDecidesAnApplicationButNotWhatTheListShows) {
    // A copy, so that raising the demanded level leaves the shared configuration as it was.
    PositionConfiguration position = *PositionRef{"Waiter"}.Get();
    SkillRequirement& asked = position._skillRequirements.Requirements.at(0);
    asked._level = Level4::High;
    Parameter& skill = *Me->Skills->Get(asked._skillType);
    int surprises = 0;
    for (int value = 0; value <= 100; value += 2)
        for (float luck : {0.f, 0.99f}) {
            SetExactly(skill, static_cast<float>(value));
            DrawsAre(luck);
            const bool open = IsWithinReach(position, *Me, *Model.GetTracker());
            // Must agree under both draws: whether a job is listed follows from the skill level
            // alone.
            EXPECT_EQ(open, skill.Level4() >= Level4::High) << value;
            std::vector<std::string> reasons;
            // Adds 1 where the application ends otherwise than the list suggests, by good luck
            // below the level or bad luck above it. The test asks only that this happens at least
            // once.
            surprises += WouldHire(position, *Me, *Model.GetTracker(), reasons) != open;
        }
    EXPECT_GT(surprises, 0);
}

TEST_F(SideWork, AFirstDayIsWrittenDownOnlyWhereThereWasOne) {
    for (bool arrested : {false, true}) {
        auto employer = JobPositionFactory::CreateJobOrganization(Me->CurrentLocation());
        auto job = JobPositionFactory::GenerateSimpleWorkService(*employer, PositionRef{"Waiter"}.Get(), 1000);
        Model.Send(ApplyJobButton{Vacancy::Create(job)});
        Game.Settle();
        ASSERT_EQ(Me->CurrentOccupation, job) << Game.Standing();
        if (arrested)
            MyEntity.Put(ChangeOccupationRequest{
                PlaceInPrison(*MyEntity.Home(), *Me, WorldDate::FromYears(2), "", false), std::nullopt});
        Game.Settle();
        // Read before the popup is answered, since the answer is what writes the line. After an
        // arrest the last line must stay the same.
        const std::string before = LastDiaryLine();
        Answer();
        EXPECT_EQ(LastDiaryLine() == before, arrested) << LastDiaryLine();
    }
}

} // namespace
