#include "game/career/screens/VacancyButtonView.h"

#include "game/core/LocalizationProvider.h"
#include "game/core/MathUtils.h"
#include "game/core/StringUtils.h"
#include "game/ui/screens/ActionsScreenController.h"

LISTS_ENTRIES_WITH(Vacancy, VacancyButtonView);
LISTS_ENTRIES_WITH(VipVacancy, VacancyButtonView);

void VacancyButtonView::Setup(const NavigationButtonData& data) {
    _button.Text = data.Title;
    _button.Icon = data.Icon;
    _description = data.Description;
    _salary = MathUtils::ToMoneyShortString(data.MoneyValue);
    _per = LocalizationProvider::GetRandom("vacancy_per_year");
    _lock = LocalizationProvider::GetRandom("vacancy_out_of_reach");
    _lock.Active = data.ClickableDisable;
}
