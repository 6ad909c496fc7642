#pragma once
#include "engine/core/OrderedMap.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/ChartNoteCountMaster.h"
#include "shared/masters/MusicMixMaster.h"
#include "tools/pack/Namespace.h"

namespace Packing {

using NoteCounts = OrderedMap<std::tuple<int, Shared::ChartSectionType>, Shared::ChartNoteCountMaster>;

/// Adds how many notes players judge of a chart, given as it is downloaded: of all of it, and in the sections of its
/// song.
void CountNotes(NoteCounts& counts, const Shared::ChartMaster& master, std::string_view chart,
                std::span<const Shared::MusicMixMaster* const> sections);

} // namespace Packing
