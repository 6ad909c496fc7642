/*
 * Compares two ways to a screen of 500 objects: reading it from text, and copying a template that
 * was assembled beforehand. Both take their text from ScreenText. The copy is also entered and
 * laid out in a frame within the timing, while the frame that frees the objects is kept out of it
 * in both.
 */
#include "engine/app/Application.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

/// A list of 100 rows, each of five objects.
std::string ScreenText() {
    // Indentation makes the tree, and lines with @ add components, not objects. The five objects
    // of a row are Row, Picture, Texts, Name and Count.
    std::string text = "Screen\n    @VerticalLayoutGroup  spacing=space.2  controlsWidth\n";
    for (int i = 0; i < 100; ++i)
        text += R"(
    Row  height=size.row
        @Image  sprite=shapes/rect_24  kind=Sliced  color=surface
        Picture  left=space.2  center  size=88
            @Image  sprite=shapes/picture
        Texts  left=120
            Name  top height=44
                @Label  text="Lamplight Parade"  type=type.heading
            Count  bottom height=32
                @Label  text="12,345"  type=type.caption  color=text_soft
)";
    return text;
}

void SceneReadTemplate(benchmark::State& state) {
    Application application{{.headless = true}};
    const std::string text = ScreenText();
    for (auto _ : state) {
        Template(ParseTextTree(text, "Screen.scene"), "Screen.scene").Assemble(*AssetStore::BuiltIn());
        state.PauseTiming();
        application.RunFrame(); // frees it
        state.ResumeTiming();
    }
}
BENCHMARK(SceneReadTemplate)->Name("Scene: 500 objects read from text")->Unit(benchmark::kMillisecond);

void SceneEnterScreen(benchmark::State& state) {
    Application application{{.headless = true}};
    Template screen(ParseTextTree(ScreenText(), "Screen.scene"), "Screen.scene");
    screen.Assemble(*AssetStore::BuiltIn());
    auto& canvas = GameObject::CreateRect("Canvas").AddComponent<Canvas>();
    for (auto _ : state) {
        GameObject& copy = screen.Instantiate(&canvas.transform());
        application.RunFrame();
        // 100 rows of five objects, and the Screen above them, make 501. A change to ScreenText
        // must be carried over to this number.
        if (copy.GetComponentsInChildren<Transform>().size() != 501)
            state.SkipWithError("not 500 objects");
        // The copy has to go before the next round, or the canvas would hold one more screen each
        // time and its layout would take longer.
        state.PauseTiming();
        copy.Destroy();
        application.RunFrame();
        state.ResumeTiming();
    }
}
BENCHMARK(SceneEnterScreen)
    ->Name("Scene: 500 objects copied from their template, entered and laid out")
    ->Unit(benchmark::kMillisecond);

} // namespace
