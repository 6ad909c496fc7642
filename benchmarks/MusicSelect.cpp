#include "benchmarks/SampleGame.h"
#include "client/scenes/musicselect/MusicSearchWindow.h"
#include "client/scenes/musicselect/MusicSelectModule.h"
#include "client/scenes/musicselect/MusicSelectViews.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "client/ui/sortfilter/MusicSortFilterView.h"
#include "engine/core/Scene.h"
#include "engine/draw/Renderer.h"
#include "engine/ui/Canvas.h"
#include "framework/assetmanagement/MasterLoader.h"
#include "shared/masters/ChartNoteCountMaster.h"
#include "shared/masters/MusicMixMaster.h"

#include <random>

namespace Zav {
namespace {

/// The song list, open over 1,000 songs with five charts each. The server has no jackets for them, which is logged
/// once for each.
class ManySongs : public SampleGame {
  public:
    void SetUp(benchmark::State& state) override {
        SampleGame::SetUp(state);
        MakeSongs();
        OpenScreen();
    }

    void Frame() {
        application->RunFrame();
        Canvas::PaintAll();
        Renderer::Discard();
    }
    /// The fades cost no real time on the test clock, but their frames count.
    void OpenScreen() {
        for (auto load = SingleMusicSelectPresenter::LoadFreeLiveAsync(); !load.IsDone();)
            application->RunFrame();
    }

  private:
    static void MakeSongs() {
        constexpr int FirstId = 200'000, Count = 1000;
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

/// The budget is 100 ms, with the server's two answers.
BENCHMARK_DEFINE_F(ManySongs, Open)(benchmark::State& state) {
    for (auto _ : state)
        OpenScreen();
}
BENCHMARK_REGISTER_F(ManySongs, Open)->Unit(benchmark::kMillisecond)->UseRealTime();

/// The budget is 4 ms, from the tap on a filter to the filled rows. In level order all 5,000 charts are listed.
BENCHMARK_DEFINE_F(ManySongs, ChangeFilter)(benchmark::State& state) {
    const auto sort = MusicSortType(state.range());
    const auto panel = Scenes::FindAll<MusicSortFilterView>(true).front();
    panel->GetComponentsInChildren<SortFilterRadioButton>().at(size_t(sort))->Toggle().SetOn(true);
    const auto unit = panel->GetComponentsInChildren<CheckBoxPanel>()
                          .at(size_t(MusicFilterType::Unit))
                          ->GetComponentsInChildren<CheckBox>();
    for (size_t turn = 0; auto _ : state) {
        unit.at(++turn % 2)->SetIsOn(true);
        application->RunFrame();
    }
    state.SetLabel(ToText(sort));
}
BENCHMARK_REGISTER_F(ManySongs, ChangeFilter)
    ->Arg(int(MusicSortType::MusicName))
    ->Arg(int(MusicSortType::ArtistName))
    ->Arg(int(MusicSortType::Level))
    ->Unit(benchmark::kMillisecond);

/// The budget is 4 ms. Typing alone changes no list, so the search button is pressed after each letter.
BENCHMARK_DEFINE_F(ManySongs, TypeLetter)(benchmark::State& state) {
    const auto window = Scenes::FindAll<MusicSearchWindow>(true).front();
    const auto buttons = window->GetComponentsInChildren<Button>(true);
    const auto search = *std::ranges::find(buttons, "KeywordSearchButton", [](auto& button) { return button->Name(); });
    for (size_t turn = 0; auto _ : state) {
        window->SetKeyword(std::string("Song 12").substr(0, 1 + ++turn % 7));
        search->Click();
        Frame();
    }
}
BENCHMARK_REGISTER_F(ManySongs, TypeLetter)->Unit(benchmark::kMillisecond);

/// The budget is 1 ms. Every frame brings a new row into view, as the fastest flick does.
BENCHMARK_DEFINE_F(ManySongs, ScrollingFrame)(benchmark::State& state) {
    constexpr float RowHeight = 136, Rows = 100;
    const auto list = Scenes::Find<MusicSelectGridView>();
    float row = 0;
    const auto scroll = [&] {
        row = std::fmod(row + 1, 2 * Rows);
        list->ScrollTo((Rows - std::abs(row - Rows)) * RowHeight, {});
        Frame();
    };
    while (row < Rows) // asks for the jackets
        scroll();
    for (auto _ : state)
        scroll();
}
BENCHMARK_REGISTER_F(ManySongs, ScrollingFrame)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace Zav
