/*
 * When a year passes, these systems raise salaries, promote, pay out and set the effort of the
 * NPCs. They share NpcYear, whose Run waits for NextWorldDateIteration, walks the filter given by
 * the template arguments and hands each NPC to Live together with its current job. A raise is
 * written straight into the job, while a promotion goes through Occupations::Change and salary and
 * effort are left as request components on the entity.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/Occupations.h"
#include "game/career/PastGenerationSettings.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/career/jobs/Salary.h"
#include "game/core/Chance.h"
#include "game/core/text/StringUtils.h"
#include "game/core/text/TextFormats.h"
#include "game/model/WorldDateModule.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/WorkComponents.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/RoleComponents.h"
#include "game/social/communication/Speech.h"
#include "game/ui/screens/ScreenUtils.h"

#include <algorithm>

// The working year of everybody but the character.

using namespace Components;

struct NpcSalaryIncreaseSettings : Settings::Base {
    FIELDS(NpcSalaryIncreaseSettings, _yearlyChanceToIncrease, _increasementPercentRange)
    float _yearlyChanceToIncrease = 0.07f; ///< for each year in the position
    FloatRange _increasementPercentRange{0.01f, 0.07f};
};
REGISTER_SETTINGS(NpcSalaryIncreaseSettings);

struct NpcPromotionSettings : Settings::Base {
    FIELDS(NpcPromotionSettings, _promotionChance, _promotionChanceYearlyBonus, _text)
    float _promotionChance = 0.1f;
    float _promotionChanceYearlyBonus = 0.02f; ///< for each year in the position
    LocalizedText _text{"career/NpcPromotion"};
};
REGISTER_SETTINGS(NpcPromotionSettings);

namespace {

/// Does something with each of these NPCs when a year passes.
template<class Included, class Excluded = ecs::Exc<IsDeathEvent>> class NpcYear : public ecs::System {
    ecs::Filter<Included, Excluded> _npcs{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};

public:
    void Run() override {
        if (_years.Empty()) return;
        for (ecs::Entity entity : _npcs) {
            const Npc& npc = *entity.template At<NpcComponent>().Npc;
            // The cast gives null both for no occupation and for one that is not a job, so Live
            // has to check `job` before using it.
            Live(entity, npc, dynamic_cast<SimpleWorkService*>(npc.CurrentOccupation.get()));
        }
    }

private:
    /// `job` is none for who has none.
    virtual void Live(ecs::Entity entity, const Npc& npc, SimpleWorkService* job) = 0;
};

// Counts the years in the position, not with the employer, so a promotion to a new position starts
// the count afresh.
float YearsIn(const Npc& npc, const SimpleWorkService& job) {
    return static_cast<float>(npc.GetWorkYearsOnPosition(*job.PositionConfiguration));
}

class NpcSalaryIncreaseSystem : public NpcYear<ecs::Inc<NpcComponent, SimulatableNpcComponent>> {
    void Live(ecs::Entity, const Npc& npc, SimpleWorkService* job) override {
        const auto& settings = SettingsProvider::Get<NpcSalaryIncreaseSettings>();
        // The chance grows in a straight line: 0.07 * 5 = 0.35 after five years, and nothing in
        // year 0. Raises build on each other, since the percentage is taken from the present
        // salary: 1000 with a draw of 0.05 becomes 1050.
        if (job && Roll() < settings._yearlyChanceToIncrease * YearsIn(npc, *job))
            job->Salary += job->Salary * settings._increasementPercentRange.GetRandom();
    }
};
REGISTER_SYSTEM(NpcSalaryIncreaseSystem);

// Who already has a change of occupation waiting is passed over, so a promotion does not compete
// with it.
class NpcPromotionSystem
    : public NpcYear<ecs::Inc<NpcComponent, SimulatableNpcComponent>, ecs::Exc<IsDeathEvent, ChangeOccupationRequest>> {
    ecs::Filter<ecs::Inc<OrganizationComponent, OrganizationStatusComponent>> _employers{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};

    void Live(ecs::Entity entity, const Npc& npc, SimpleWorkService* job) override {
        const auto& settings = SettingsProvider::Get<NpcPromotionSettings>();
        // No job counts as 0 years, and the next line returns on 0, so `job` can be used without a
        // check after that. Five years in the position give 0.1 + 0.02 * 5 = 0.2.
        float years = job ? YearsIn(npc, *job) : 0;
        if (years == 0 || Roll() >= settings._promotionChance + settings._promotionChanceYearlyBonus * years) return;
        // An employer that is not found with a status is judged by a default one instead of ruling
        // the promotion out.
        const auto* status = FindOrganization(_employers, job->Organization->Id).TryGet<OrganizationStatusComponent>();
        auto next = JobPositionFactory::GetPromotionPositionConfiguration(*job, status ? *status
                                                                                       : OrganizationStatusComponent{});
        // There may be no higher position, or one that the NPC does not match; either way they
        // stay where they are.
        if (!next || !next->IsDefaultMatch(npc)) return;

        // The employer remains the same. Pay starts at the base salary of the new position, so
        // raises earned in the old one do not enter into it.
        Occupations::Change(
            entity, JobPositionFactory::GenerateSimpleWorkService(*job->Organization, next, next->BaseMonthSalary()));
        // The promotion has been passed on by now; only its mention in the diary is kept to people
        // close to the character.
        if (!npc.IsClosePartner() && !npc.IsFamilyMember() && !npc.IsFriend()) return;
        // They may have come down since by another employer, of which nobody was told.
        const char* news = npc.GetWorkYearsOnPosition(*next) > 0 ? "again" : "agelog";
        for (ecs::Entity character : _characters) {
            Character& me = *character.At<CharacterComponent>().Character;
            me.AgeLog.AddRecord(StringUtils::Format(ToldTo(me, settings._text, news),
                                                    {ScreenUtils::AtHome(npc, npc.FirstName), next->Name(&npc)},
                                                    RegisterStringFormat));
        }
    }
};
REGISTER_SYSTEM(NpcPromotionSystem);

/// Pocket money until the first job, then a salary.
class NpcSalaryPaymentSystem : public NpcYear<ecs::Inc<NpcComponent, Wallet>> {
    void Live(ecs::Entity entity, const Npc& npc, SimpleWorkService* job) override {
        const auto& settings = SettingsProvider::Get<SalaryPaymentSettings>();
        // One job anywhere in the history is enough, past or present, so losing it does not bring
        // the allowance back.
        bool hasWorked = false;
        for (const auto& [occupation, period] : npc.OccupationHistory)
            hasWorked = hasWorked || dynamic_cast<const SimpleWorkService*>(occupation.get());
        // _annualKidAllowance is compared with the age: it is the age from which the allowance is
        // paid, not an amount. The amount comes from the range.
        if (!hasWorked && static_cast<float>(npc.AgeInYears()) >= settings._annualKidAllowance)
            entity.At<Wallet>().Money->Inc(settings._kidAllowanceRange.GetRandom());
        // The salary is only requested here, and only for a current job. In the year of a first
        // job the history already holds it, so the allowance is not paid as well.
        if (job) entity.Put(SalaryPaymentRequest{});
    }
};
REGISTER_SYSTEM(NpcSalaryPaymentSystem);

/// The clever and the determined make an effort more often.
class NpcProductivitySimulate : public NpcYear<ecs::Inc<NpcComponent>> {
    void Live(ecs::Entity entity, const Npc& npc, SimpleWorkService*) override {
        // Studies count as well as jobs; only who has no occupation at all is skipped.
        if (!npc.CurrentOccupation) return;
        // A draw of 50 with Smarts 60 and Willpower 40 gives 50 - 20 + 100 = 130, and 130 / 30 is
        // 4 in whole numbers. A sum between -20 and 29 ends up as 0, because the division cuts
        // towards zero. A missing parameter adds nothing.
        float drive = Chance().Real(0, 100) - 20;
        for (ParameterType type : {ParameterType::Smarts, ParameterType::Willpower})
            if (const Parameter* parameter = npc.Parameters->Get(type)) drive += parameter->Value();
        entity.Put(WorkHarderRequestComponent{static_cast<int>(drive) / 30});
    }
};
REGISTER_SYSTEM(NpcProductivitySimulate);

} // namespace
