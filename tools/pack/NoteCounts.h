#pragma once
#include "engine/core/OrderedMap.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/ChartNoteCountMaster.h"
#include "shared/masters/MusicMixMaster.h"
#include "tools/pack/Namespace.h"

namespace Packing {

using NoteCounts = OrderedMap<std::tuple<int, Shared::ChartSectionType>, Shared::ChartNoteCountMaster>;

/// Counts the notes that players must hit in a packed chart, in total and for each section of its song.
void CountNotes(NoteCounts& counts, const Shared::ChartMaster& master, std::string_view chart,
                std::span<const Shared::MusicMixMaster* const> sections);

} // namespace Packing
