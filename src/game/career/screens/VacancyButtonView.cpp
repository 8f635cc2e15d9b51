/*
 * Draws the row of a job on offer for five kinds of vacancy, with title, description, pay, the
 * period it is paid for, and a note when it is out of reach.
 */
#include "game/career/screens/VacancyButtonView.h"

#include "game/core/LocalizationProvider.h"
#include "game/core/MathUtils.h"
#include "game/core/text/StringUtils.h"
#include "game/ui/screens/ActionsScreenController.h"

LISTS_ENTRIES_WITH(Vacancy, VacancyButtonView);
LISTS_ENTRIES_WITH(VipVacancy, VacancyButtonView);
LISTS_ENTRIES_WITH(PartTimeVacancy, VacancyButtonView);
LISTS_ENTRIES_WITH(FreelancePosition, VacancyButtonView);
LISTS_ENTRIES_WITH(PrisonJobVacancy, VacancyButtonView);

void VacancyButtonView::Setup(const NavigationButtonData& data) {
    _button.Text = data.Title;
    _button.Icon = data.Icon;
    _description = data.Description;
    using enum NavigationElementType;
    const NavigationElementType type = Point()->Type;
    // Yearly pay is shortened; hourly and daily pay is written out through the format. The period
    // below must follow the same split.
    bool yearly = type == Vacancy || type == VipVacancy;
    _salary = yearly ? MathUtils::ToMoneyShortString(data.MoneyValue) : StringUtils::Format("{0}", {data.MoneyValue});
    _per = CommonText(yearly ? "vacancy_per_year" : type == PrisonJobVacancy ? "vacancy_per_day" : "vacancy_per_hour");
    _lock = LocalizationProvider::GetRandom("vacancy_out_of_reach");
    // The words are set in any case, but show only while the row's click is disabled.
    _lock.Active = data.ClickableDisable;
}
