/*
 * Parses a packed chart and stores how many notes it has in manual and in simple play, for the
 * whole chart and for each given section of the same song.
 */
#include "tools/pack/NoteCounts.h"

#include "engine/wire/MessagePack.h"
#include "shared/live/ChartData.h"

namespace Packing {

using Shared::ChartData;

void CountNotes(NoteCounts& counts, const Shared::ChartMaster& master, std::string_view chart,
                std::span<const Shared::MusicMixMaster* const> sections) {
    const auto manual = FromMessagePack<ChartData>(chart);
    // ToNormalChart changes the chart in place, so the manual counts need a copy of their own.
    auto simple = FromMessagePack<ChartData>(chart);
    simple.ToNormalChart();

    auto add = [&](const Shared::MusicMixMaster& section) {
        auto& row = counts[{master.Id, section.Section}];
        row.ChartId = master.Id;
        row.Section = section.Section;
        row.ManualNoteCount = int(manual.GetSectionNotes(section).size());
        row.SimpleNoteCount = int(simple.GetSectionNotes(section).size());
    };
    add({}); // the whole chart
    for (const auto* section : sections)
        if (section->MusicId == master.MusicPrimaryKey)
            add(*section);
}

} // namespace Packing
