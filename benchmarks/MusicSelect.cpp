#include "benchmarks/ManySongs.h"
#include "client/scenes/musicselect/MusicSearchWindow.h"
#include "client/scenes/musicselect/MusicSelectModule.h"
#include "client/scenes/musicselect/MusicSelectViews.h"
#include "client/ui/sortfilter/MusicSortFilterView.h"
#include "engine/core/Scene.h"

namespace Zav {
namespace {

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
        RunPaintedFrame();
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
        RunPaintedFrame();
    };
    while (row < Rows) // asks for the jackets
        scroll();
    for (auto _ : state)
        scroll();
}
BENCHMARK_REGISTER_F(ManySongs, ScrollingFrame)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace Zav
