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
    _salary = MathUtils::ToMoneyShortString(data.MoneyValue);
}
