#pragma once

#include "engine/files/Disk.h"

#include <functional>

/// Files with a second copy beside them, for what has no earlier state to go back to.
namespace engine::Twice {

/// As `Disk::WriteWhole`.
void Write(Disk& disk, const std::string& path, std::string_view bytes);
/// Offers the file, and its second copy when the file is gone or refused. False when neither is taken. A damaged file
/// is put aside, and mended if it can be.
bool Read(Disk& disk, const std::string& path, const std::function<bool(const std::string&)>& takes);
void Remove(Disk& disk, const std::string& path);

} // namespace engine::Twice
