/*
 * Measures how fast a story script is parsed. The script is one scene, built in memory before the
 * timing from a passage repeated 500 times, and each round registers it with a new player.
 */
#include "framework/adv/script/ADVScenePlayer.h"

#include <benchmark/benchmark.h>

using namespace Zarodor::ADV;

namespace {

/// A script of 5,000 lines with the usual mix of dialogue, stage commands and branches. Budget: 10 ms.
void StoryParseScript(benchmark::State& state) {
    // Ten lines, so 500 repeats make the 5,000. The branch is opened and closed within the
    // passage, which lets the repeats follow one another without nesting.
    constexpr std::string_view Passage = "［背景：harbour、演出：dissolve、時間：0.5］\n"
                                         "［話：Oona］\n"
                                         "They came over on the early boat just to ride back.\n"
                                         "Cannery, depot, half of Ward Six.＠［シェイク：Oona、大きさ：8、時間：0.4］\n"
                                         "\n"
                                         "［ノーマル分岐ルート：q1=1、条件：The radio］\n"
                                         "\t［移動：Bas、From：1400、To：300、時間：0.8、Ease：OutCubic］\n"
                                         "\tAnd a man from the harbour board, with a new punch.\n"
                                         "\n"
                                         "［@End：］\n";
    std::string script = "{ Main\n";
    for (int i = 0; i < 500; ++i)
        script += Passage;
    script += "}";

    for (auto _ : state)
        ADVScenePlayer().RegisterScenes(script, "benchmark");
    // Counts bytes, not characters: in UTF-8 each full-width character here takes three.
    state.SetBytesProcessed(int64_t(state.iterations()) * int64_t(script.size()));
}

} // namespace

BENCHMARK(StoryParseScript)->Unit(benchmark::kMillisecond);
