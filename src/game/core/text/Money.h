#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/MathUtils.h"
#include "game/core/text/StringUtils.h"

/// "$1,234", as the language writes it: for sums within a text. Price lines take the bare number.
template<class Amount> std::string SumOfMoney(Amount amount) {
    return StringUtils::Format(CommonText("sum_of_money"), {MathUtils::ToMoneyString(amount)});
}
