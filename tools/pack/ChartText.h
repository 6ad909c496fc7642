#pragma once
#include "shared/live/ChartData.h"
#include "tools/pack/SongTime.h"

namespace Packing {

// The charts of a song as people write them; content/songs/README.md describes them. A mistake is an error that names
// file and line.

Shared::ChartData ReadChart(const std::filesystem::path& file, const SongTime& time);

/// Reads the data that all charts of a song share.
Shared::ChartCommonData ReadCommonData(const std::filesystem::path& file, const SongTime& time);

} // namespace Packing
