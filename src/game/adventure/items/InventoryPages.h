/*
 * Page numbers of the inventory book, carried by OpenInventoryPageRequest.
 */
#pragma once

namespace Adventure {

inline constexpr int INVENTORY_PAGE = 0;
inline constexpr int SHOP_PAGE = 1;
inline constexpr int GEM_PAGE = 2;

} // namespace Adventure
