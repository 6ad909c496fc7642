#pragma once
#include "benchmarks/SampleGame.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "framework/assetmanagement/MasterLoader.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/ChartNoteCountMaster.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/MusicMixMaster.h"

#include <random>

namespace Zav {

/// The song list, open over 1,000 songs with five charts each. The server has no jackets for them, which is logged
/// once for each.
class ManySongs : public SampleGame {
  public:
    void SetUp(benchmark::State& state) override {
        SampleGame::SetUp(state);
        MakeSongs();
        OpenScreen();
    }

    /// The library measures in several rounds, and the server of the next one reads the tables of the sample content.
    void TearDown(benchmark::State& state) override {
        Zarodor::AssetManagement::MasterLoader::ClearCacheAll();
        SampleGame::TearDown(state);
    }

    /// The fades cost no real time on the test clock, but their frames count.
    void OpenScreen() { Run(SingleMusicSelectPresenter::LoadFreeLiveAsync()); }

    static constexpr int FirstId = 200'000, Count = 1000;

  private:
    static void MakeSongs() {
        const MusicMaster::Row sample = MusicMaster::Get(110002);
        std::mt19937 random(7);
        OrderedMap<int, MusicMaster> songs;
        OrderedMap<int, ChartMaster> charts;
        OrderedMap<std::tuple<int, ChartSectionType>, ChartNoteCountMaster> counts;
        OrderedMap<std::tuple<int, ChartSectionType>, MusicMixMaster> mixes;
        for (int id = FirstId; id < FirstId + Count; ++id) {
            MusicMaster& song = songs[id] = *sample;
            song.Id = song.DefaultOrder = id;
            song.Name = song.ReadName = "Song " + std::to_string(random() % 1'000'000);
            song.UnitId = 1 + int(random() % 2);
            mixes[{id, ChartSectionType::Middle}].MusicId = id;
            for (const auto& original : ChartMaster::GetAll(sample->Id)) {
                const int chartId = id * 10 + int(original->Difficulty);
                ChartMaster& chart = charts[chartId] = *original;
                chart.Id = chartId;
                chart.MusicPrimaryKey = id;
                chart.Level += float(random() % 4);
                counts[{chartId, ChartSectionType::Full}].ChartId = chartId;
            }
        }
        WriteTable(songs);
        WriteTable(charts);
        WriteTable(counts);
        WriteTable(mixes);
        Zarodor::AssetManagement::MasterLoader::ClearCacheAll();
    }
};

} // namespace Zav
