#pragma once

namespace Components {

/// Opens the overview of income, payments and belongings.
struct ShowFinancesPopup {};

} // namespace Components
