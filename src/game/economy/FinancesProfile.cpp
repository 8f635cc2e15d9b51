/*
 * Opens a popup with the character's balance, expected income, yearly costs and belongings. Two
 * ways lead to Show: a ShowFinancesPopup wish found in Run, and a click on the navigation element
 * that Init registers. Show works the figures out afresh from the wallet, the occupation,
 * part-time work, gangs and things, and posts them as finished text, so a popup that is already
 * posted does not follow later changes.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/jobs/Salary.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/MathUtils.h"
#include "game/crime/gangs/Gang.h"
#include "game/economy/FinancesEvents.h"
#include "game/economy/FinancesPopup.h"
#include "game/economy/assets/Ownership.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/PartTime.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/ShowPopup.h"

using namespace Components;

// Run reads these wishes without removing them, so they have to be gone by its next run or the
// popup would be posted again.
REGISTER_ONE_FRAME(ShowFinancesPopup);

namespace {

/// Four lines about the character's money.
class FinancesProfile : public ecs::System, public INavigationElement {
    ecs::Filter<ecs::Inc<ShowFinancesPopup>> _wishes{this};
    ecs::Filter<ecs::Inc<CharacterComponent, Wallet>> _characters{this};
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};

public:
    void Init() override { NavigationUtils::RegisterElement(_blocks, NavigationBlockType::Main, this); }
    void Run() override {
        for ([[maybe_unused]] ecs::Entity wish : _wishes) Show();
    }

    std::set<NavigationElementType> Types() override { return {NavigationElementType::FinancesProfile}; }
    bool IgnoreChildrenDisplayCheck(NavigationElementType) override { return true; }
    bool OnClick(NavigationElementType) override {
        Show();
        return false;
    }

private:
    void Show() {
        HapticProvider::Haptic(HapticPattern::MediumImpact);
        // The popup is built inside the loop, so without a character who has a wallet a click
        // gives only the haptic.
        for (ecs::Entity entity : _characters) {
            const Character& character = *entity.At<CharacterComponent>().Character;
            // Gang income and the upkeep of things are the starting figures; the branches below
            // only add to them.
            float income = Gangs::ExpectedIncome(entity), outcome = Ownership::UpkeepOf(Home(), character.Id);
            if (auto school = std::dynamic_pointer_cast<EducationService>(character.CurrentOccupation);
                school && !school->EducationPaymentId.empty()) // else parents or a scholarship pay
                outcome += school->CostPerYear();
            if (auto job = std::dynamic_pointer_cast<SimpleWorkService>(character.CurrentOccupation))
                income += Salary::AnnualIndexed(*job);
            // Not an alternative to the branches above: part-time wages of 5000 beside a salary of
            // 20000 add 25000 to the income.
            if (const PartTimeServices* job = PartTimeServices::Of(character)) income += job->YearlyWage();

            FinancesPopup popup;
            for (auto [key, value] : {std::pair{"finances_profile_balance", entity.At<Wallet>().Money->Value()},
                                      {"finances_profile_income", income},
                                      {"finances_profile_outcome", outcome},
                                      {"finances_profile_assets", Belongings::WorthOf(Home(), character.Id)}})
                popup.InfoPriceSettings.push_back(
                    {.Title = LocalizationProvider::GetRandom(key), .Value = MathUtils::ToMoneyString(value)});
            popup.ActionsSetting = {.Title = LocalizationProvider::GetRandom("ok"),
                                    .Action = [this] { Home().Post(HideCurrentPopup{}); }};
            Home().Post(ShowPopup(std::move(popup)));
        }
    }
};
REGISTER_SYSTEM(FinancesProfile);

} // namespace
