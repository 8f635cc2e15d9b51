#pragma once

#include <string>

/// Whoever sells many puppies in a year finds fewer people who want the next one.
namespace PuppyMarket {

/// What is left of a price after this year's sales.
int PriceNow(int price);
/// Says why it is less, on a line of its own; empty while there are buyers enough.
std::string Notice();
void NoteSale();

} // namespace PuppyMarket
