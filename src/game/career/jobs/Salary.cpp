/*
 * Pays wages and raises salaries. When time moves on, CharacterSalaryPaymentSystem puts a
 * SalaryPaymentRequest on characters with a full-time job; SalaryPaymentSystem answers by filling
 * the wallet and putting a SalaryPayedEvent, which the first system records in a later run.
 * Part-time wages skip this exchange and are paid and recorded at once. SalaryIncreaseSystem
 * changes the monthly salary of the job itself, from which the functions in the Salary namespace
 * work out the next payment.
 */
#include "game/career/jobs/Salary.h"

#include "engine/Random.h"
#include "engine/ecs/Catalog.h"
#include "game/career/OrganizationComponents.h"
#include "game/career/jobs/Employers.h"
#include "game/career/jobs/JobSettings.h"
#include "game/core/MathUtils.h"
#include "game/core/text/StringUtils.h"
#include "game/meta/WeeklyEventSteps.h"
#include "game/model/WorldDateModule.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/PartTime.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/RoleComponents.h"
#include "game/model/tracker/Tracker.h"
#include "game/ui/popups/PopupExtensions.h"

using namespace Components;

REGISTER_ONE_FRAME(SalaryPaymentRequest);
REGISTER_ONE_FRAME(SalaryPayedEvent);

namespace Salary {

// A salary of 3000 a month gives 36000 in FullYear mode and 18000 in any other.
float OfIteration(float monthSalary) {
    int months =
        WorldDateModule::Mode() == WorldDateMode::FullYear ? WorldDate::MonthsInYear : WorldDate::MonthsInYear / 2;
    return monthSalary * static_cast<float>(months);
}

float ForHours(float yearsSalary, float hours) {
    const auto& settings = SettingsProvider::Get<JobSettings>();
    // Both settings must be above zero, as the next line divides by their product. The defaults
    // make 250 * 8 = 2000 hours, so 36000 is 18 an hour, and 40 hours come to 720 for each week of
    // the year.
    float fullTime = settings._workingDaysPerYear * settings._workingHoursPerDay;
    return yearsSalary / fullTime * hours * WorldDate::WeeksInYear;
}

// Draws a new multiplier at each call, so two calls for the same job can differ. Keep the result
// where it is needed twice.
float AnnualIndexed(const SimpleWorkService& job) {
    return ForHours(OfIteration(job.Salary), job.HoursPerWeek()) *
           SettingsProvider::Get<JobSettings>()._salaryMultiplier.GetRandom();
}

} // namespace Salary

namespace {

/// Asks for the character's pay once a year, and remembers every year that was paid.
class CharacterSalaryPaymentSystem : public ecs::System {
    ecs::Filter<ecs::Inc<CharacterComponent, SalaryPayedEvent>> _paid{this};
    ecs::Filter<ecs::Inc<CharacterComponent, Wallet>> _characters{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Service<Tracker> _tracker{this};

public:
    void Run() override {
        // Stands before the test for a new year, because the event can arrive in a run that begins
        // none. Requests put further down are not answered yet at this point.
        for (ecs::Entity character : _paid)
            RegisterSalaryGetting(MoneySource::FullTimeJob, character.At<SalaryPayedEvent>().Sum);
        if (_years.Empty()) return;
        for (ecs::Entity character : _characters) {
            const Character& me = *character.At<CharacterComponent>().Character;
            if (std::dynamic_pointer_cast<SimpleWorkService>(me.CurrentOccupation))
                character.Put(SalaryPaymentRequest{});
            // Not an alternative to the branch above: somebody with both kinds of work is paid for
            // both.
            if (const PartTimeServices* job = PartTimeServices::Of(me)) {
                // A yearly wage of 12000 is 1000 a month, which OfIteration turns into 12000 or,
                // in the shorter mode, 6000.
                const float wage = Salary::OfIteration(job->YearlyWage() / WorldDate::MonthsInYear) *
                                   SettingsProvider::Get<JobSettings>()._salaryMultiplier.GetRandom();
                character.At<Wallet>().Money->Inc(wage);
                RegisterSalaryGetting(MoneySource::PartTimeJob, wage);
            }
        }
    }

private:
    void RegisterSalaryGetting(MoneySource source, float sum) {
        _tracker->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::MoneyGot},
                                        {TrackPairKey::MoneySource, source},
                                        MoneyPair(sum)});
    }
};
REGISTER_SYSTEM(CharacterSalaryPaymentSystem);

/// Pays everybody who is to be paid.
class SalaryPaymentSystem : public ecs::System {
    // Not limited to the character: any person with a wallet and a request is paid, unless a death
    // event is on him.
    ecs::Filter<ecs::Inc<PersonComponent, Wallet, SalaryPaymentRequest>, ecs::Exc<IsDeathEvent>> _persons{this};

public:
    void Run() override {
        for (ecs::Entity person : _persons) {
            const auto& occupation = person.At<PersonComponent>().Person->CurrentOccupation;
            const auto job = std::dynamic_pointer_cast<SimpleWorkService>(occupation);
            // Drawn once and kept, so that the wallet and the event get the same sum in spite of
            // the random multiplier.
            const float sum = job ? Salary::AnnualIndexed(*job) : 0;
            if (job) person.At<Wallet>().Money->Inc(sum);
            // Put even when the job is gone, then with a sum of 0.
            person.Put(SalaryPayedEvent{sum});
        }
    }
};
REGISTER_SYSTEM(SalaryPaymentSystem);

/// Who does well at an employer that does well gets more.
class SalaryIncreaseSystem : public ecs::System {
    // Who is about to change occupation is left out, since the raise would go to the job he still
    // holds.
    ecs::Filter<ecs::Inc<CharacterComponent>, ecs::Exc<ChangeOccupationRequest>> _characters{this};
    ecs::Filter<ecs::Inc<OrganizationComponent, OrganizationStatusComponent>> _employers{this};
    ecs::Filter<ecs::Inc<CharacterComponent, BossPayRiseComponent>> _agreed{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};

    static constexpr float ProductivityThresholdForIncrease = 50;

public:
    void Run() override {
        if (_years.Empty() && _agreed.Empty()) return;
        for (ecs::Entity character : _characters) {
            auto job = std::dynamic_pointer_cast<SimpleWorkService>(
                character.At<CharacterComponent>().Character->CurrentOccupation);
            // A productivity of exactly 50 is not enough. The boss's consent waives this threshold
            // but not the condition on the employer, and it stays in place when that condition
            // fails.
            if (!job || (job->Productivity->Value() <= ProductivityThresholdForIncrease && _agreed.Empty()) ||
                !CanIncreaseByStatus(job->Organization->Id))
                continue;
            character.Remove<BossPayRiseComponent>();
            Increase(*character.At<CharacterComponent>().Character, *job);
        }
    }

private:
    bool CanIncreaseByStatus(const std::string& organizationId) const {
        ecs::Entity employer = FindOrganization(_employers, organizationId);
        // An employer that is not found counts as unable to pay more; the test must come before At
        // reads the status.
        return employer && Employers::CanRaiseSalaries(employer.At<OrganizationStatusComponent>());
    }

    void Increase(Character& character, SimpleWorkService& job) {
        // Between 1 and 7 percent. A share of 0.05 lifts 3000 a month to 3150, and the texts name
        // 37800, the sum for twelve months. The job is changed in place, so later payments and
        // raises build on the new salary.
        float share = engine::Single<engine::Random>().Real(0.01f, 0.07f);
        job.Salary += share * job.Salary;
        std::string salary = MathUtils::ToMoneyString(job.Salary * WorldDate::MonthsInYear);
        character.AgeLog.AddRecord(
            StringUtils::Format(LocalizationProvider::GetRandom("occupation_salary_raise_diary_entry"),
                                {StringUtils::Format("{0:F2}{1}", {share * 100, CommonText("percent_mark")}), salary}));
        PostWeeklyStep(Home(), SalaryIncreasedEvent{});
        PopupExtensions::ResultPopupOk(
            Home(), LocalizationProvider::GetRandom("pay_rise_success"),
            StringUtils::Format(LocalizationProvider::GetRandom("pay_rise_content_success"), {salary}),
            SettingsProvider::Get<JobSettings>()._salaryIncIcon);
    }
};
REGISTER_SYSTEM(SalaryIncreaseSystem);

} // namespace
