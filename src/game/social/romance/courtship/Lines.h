#pragma once

#include "game/core/LocalizationProvider.h"

class ContentFaults;

/// Lists of texts that belong together by their order: line i of one answers line i of the other.
namespace Lines {

/// `count` different numbers below `size`, or all there are, in the order of the draw.
std::vector<int> Draw(int count, std::size_t size);
/// What else the file has to say at this place stands under "key/index". A list that is too short is reported and gives
/// no words.
std::string At(const LocalizedText& file, const std::string& key, int index);

/// Each of these keys has `count` lines.
void Check(ContentFaults& faults, const LocalizedText& file, std::initializer_list<const char*> keys,
           std::size_t count);

} // namespace Lines
