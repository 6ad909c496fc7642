/*
 * Works out which stretch of each song a medley plays. A hidden mix, which fits one exact sequence
 * of songs, takes precedence; without one, each song is looked up by its Id and its place in the
 * medley. The resulting rows carry the time bounds that `InRange` tests.
 */
#include "shared/masters/MusicMixMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/MusicMaster.h"

using namespace Shared;

MASTER(MusicMixMaster)
MASTER(MusicHiddenMixMaster)

namespace Shared {
namespace {

// A lone song counts as `Begin`, since position 0 is tested first. Of three songs, positions 0, 1
// and 2 give `Begin`, `Middle` and `End`.
ChartSectionType SectionOf(size_t position, size_t count) {
    return position == 0           ? ChartSectionType::Begin
           : position + 1 == count ? ChartSectionType::End
                                   : ChartSectionType::Middle;
}

/// The mix of exactly these songs in this order, or nothing.
std::vector<MusicHiddenMixMaster::Row> FindHiddenMix(std::span<const RowOf<MusicMaster>> musics) {
    // The rows of one hidden mix share an Id, so they are gathered by it and put in `Order` before
    // the comparison. If several mixes match, the lowest Id wins.
    std::map<int, std::vector<MusicHiddenMixMaster::Row>> mixes;
    for (auto& row : MusicHiddenMixMaster::GetList())
        mixes[row->Id].push_back(row);
    for (auto& [id, rows] : mixes) {
        std::ranges::stable_sort(rows, {}, [](auto& row) { return row->Order; });
        if (std::ranges::equal(
                rows, musics, {}, [](auto& row) { return row->MusicId; }, [](auto& music) { return music->Id; }))
            return rows;
    }
    return {};
}

} // namespace

RowOf<MusicMaster> MusicMixMaster::Music() const { return MusicMaster::Get(MusicId); }

MusicMixMaster::Row MusicMixMaster::Create(const MusicMaster& music, float length) {
    auto mix = std::make_shared<MusicMixMaster>();
    mix->MusicId = music.Id;
    mix->EndTime = length;
    mix->StartTimeBpm = mix->EndTimeBpm = music.MusicBpm;
    return mix;
}

std::vector<MusicMixMaster::Row> MusicMixMaster::CreateMixListWithHidden(std::span<const RowOf<MusicMaster>> musics) {
    std::vector<Row> mixes;
    auto hidden = FindHiddenMix(musics);
    for (size_t i = 0; i < musics.size(); ++i) {
        const ChartSectionType section = SectionOf(i, musics.size());
        // A match has exactly as many rows as there are songs, so `i` is valid in both.
        if (!hidden.empty()) {
            auto mix = std::make_shared<MusicMixMaster>();
            mix->MusicId = hidden[i]->MusicId;
            mix->Section = section;
            mix->StartTime = hidden[i]->StartTime;
            mix->StartTimeBpm = hidden[i]->StartTimeBpm;
            mix->EndTime = hidden[i]->EndTime;
            mix->EndTimeBpm = hidden[i]->EndTimeBpm;
            mixes.push_back(mix);
        } else if (Row mix = GetOrDefault({musics[i]->Id, section})) {
            mixes.push_back(mix);
        }
    }
    return mixes;
}

bool MusicMixMaster::InRange(float time) const {
    // At 120 BPM this is 0.0625 seconds, so a section from 10 to 20 accepts 9.9375 to 19.9375.
    constexpr float Early = 1 / 8.f; // of a beat
    return StartTime - BeatsBefore(StartTimeBpm, Early) <= time && time <= EndTime - BeatsBefore(EndTimeBpm, Early);
}

} // namespace Shared
