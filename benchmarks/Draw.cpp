/*
 * Measures the drawing code without a screen: batching rectangles, laying out a page of text, and
 * drawing a page that has not changed. The drawing benchmarks discard what the renderer has
 * collected at the end of each round, so that no round adds to the next. The two text benchmarks
 * share one page and one box size, which makes their figures comparable.
 */
#include "engine/draw/Renderer.h"
#include "engine/text/TextMesh.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

// Mixes Japanese and English, colour and size tags, and line breaks, so that one page exercises
// different paths of the layout.
constexpr const char* Page =
    "「星降る夜に、君と<color=#FF6B8B>歌う</"
    "color>。」港の灯りがひとつずつ消えて、最後の船が出るころ、ふたりの歌だけが水の上に残った。"
    "明日もまた、ここで会おう。約束は小さな紙の舟に乗せて、静かな波へ流した。\n"
    "You brought a brass section to a power cut. I think that may be the smartest thing anyone did tonight. The quay "
    "was "
    "dark, the amplifiers were silent, and for a moment nobody knew what to do; then <size=40>one trumpet</size> "
    "began, and "
    "the windows opened one after the other.\n"
    "漢字・ひらがな・カタカナ、記号①②③も表示します。長い文章は箱の幅で折り返され、行の頭に句読点は来ません。小さな「ゃ"
    "」「ゅ」「ょ」も、"
    "長音の「ー」も、前の文字から離れません。\n"
    "Score +32 % for 8 seconds. Every third perfect lights one more lantern, and a lit lantern keeps the combo once. "
    "<color=#4FD1C5>Level 12</color> adds two seconds, level 20 adds a lantern.";

void MovingRectangles(benchmark::State& state) {
    std::vector<std::shared_ptr<Texture>> textures;
    for (int i = 0; i < 50; ++i)
        textures.push_back(std::make_shared<Texture>(Bitmap(8, 8, Color32::White)));
    float time = 0;
    for (auto _ : state) {
        time += 0.01f;
        // Neighbours share a texture, as each serves 60 rectangles in a row: 0 to 59 use the
        // first, 2940 to 2999 the last. That is why 50 batches are expected; switching textures
        // from one rectangle to the next would break them up.
        for (int i = 0; i < 3000; ++i) {
            float turn = time + float(i);
            // Turns and enlarges at once: with turn = 1 the rectangle is rotated by 45 degrees and
            // grows by about 1.41.
            Matrix place{{{1, turn, 0, float(i % 1920)}, {-turn, 1, 0, float(i % 1080) + time}, {0, 0, 0, 1}}};
            Renderer::Draw({-32, -32, 64, 64}, {0, 0, 1, 1}, place, textures[size_t(i) / 60]);
        }
        // Checked before Discard, which would leave nothing to count.
        if (Renderer::Waiting().batches != 50)
            state.SkipWithError("not 50 batches");
        Renderer::Discard();
    }
}
BENCHMARK(MovingRectangles)->Name("Draw: 3,000 moving rectangles in 50 batches")->Unit(benchmark::kMillisecond);

void LayOutPage(benchmark::State& state) {
    // The line height alternates between 45 and 44, so that no round repeats the one before and
    // the page has to be laid out again.
    TextStyle styles[] = {{.lineHeight = 44}, {.lineHeight = 45}};
    TextLayout layout;
    int i = 0;
    for (auto _ : state) {
        layout.Set(Page, styles[++i % 2]);
        layout.Fit({900, 1000});
        benchmark::DoNotOptimize(layout.Lines().data());
    }
    state.counters["characters"] = layout.CharacterCount();
}
BENCHMARK(LayOutPage)->Name("Draw: a page of text laid out")->Unit(benchmark::kMillisecond);

void DrawPage(benchmark::State& state) {
    TextLayout layout;
    TextMesh picture;
    for (auto _ : state) {
        // Text, style and box are the same in each round, and layout and mesh outlive it, so from
        // the second round on they can reuse what they already have.
        layout.Set(Page, {.lineHeight = 44});
        layout.Fit({900, 1000});
        picture.Draw(layout, Renderer::Flat(), {});
        Renderer::Discard();
    }
}
BENCHMARK(DrawPage)->Name("Draw: the same page in the next frame")->Unit(benchmark::kMillisecond);

} // namespace
