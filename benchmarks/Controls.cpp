/*
 * Measures what a scrolling list of 100 rows and 400 labels costs the interface: when nothing has
 * changed, when one text has, and in whole frames while a finger is down. The three benchmarks
 * build the same list and differ in what they do per round. The first two call the layout
 * directly, so their figures hold no other work of a frame.
 */
#include "engine/app/Application.h"
#include "engine/core/GameObject.h"
#include "engine/input/Touches.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/ContentSizeFitter.h"
#include "engine/ui/layout/LinearLayoutGroup.h"
#include "engine/ui/scroll/ScrollView.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

// The new object becomes a child of the parent's transform, so nested calls build the tree from
// the top down.
template <class T> T& Add(Component& parent) {
    return GameObject::CreateRect("Object", &parent.transform()).AddComponent<T>();
}

/// A list of 100 rows, each a button whose four texts share its width.
class List {
  public:
    List() {
        auto& canvas = GameObject::CreateRect("Canvas").AddComponent<Canvas>();
        auto& view = Add<ScrollView>(canvas);
        view.gameObject().rect().SetSize({800, 900});
        view.gameObject().AddComponent<Image>();
        auto& column = Add<VerticalLayoutGroup>(view);
        // Sizes depend on each other through the whole tree: labels decide the rows, rows the
        // column, and the fitter sets the column's height. A change in one label can therefore
        // concern all of these levels.
        column.SetControlsSize(true, true);
        column.gameObject().AddComponent<ContentSizeFitter>().SetModes(FitMode::Unconstrained, FitMode::PreferredSize);
        content = column.gameObject().rect();
        view.SetContent(content);
        for (int i = 0; i < 100; ++i) {
            auto& row = Add<HorizontalLayoutGroup>(column);
            row.SetControlsSize(true, true);
            row.gameObject().AddComponent<Image>();
            row.gameObject().AddComponent<Button>();
            for (int j = 0; j < 4; ++j) {
                // Overwritten 400 times, so in the end it points to the last label of the last
                // row.
                text = Add<Label>(row);
                text->SetText("12,345");
            }
        }
        // Settles the first layout, so that the benchmarks start from a finished list.
        application.RunFrame();
    }

    // Declared first, so that it exists before the constructor's body creates objects.
    Application application{{.headless = true}};
    Ptr<RectTransform> content;
    Ptr<Label> text;
};

void ControlsUnchangedList(benchmark::State& state) {
    List list;
    for (auto _ : state)
        Layout::Update();
}
BENCHMARK(ControlsUnchangedList)->Unit(benchmark::kMicrosecond);

void ControlsListWithANewText(benchmark::State& state) {
    List list;
    for (int i = 0; auto _ : state) {
        // Every round brings a different text: the list starts with "12,345", round 1 sets
        // "54,321", round 2 sets "12,345" again. Setting an equal text could leave nothing to lay
        // out.
        list.text->SetText(++i % 2 ? "54,321" : "12,345");
        Layout::Update();
    }
}
BENCHMARK(ControlsListWithANewText)->Unit(benchmark::kMicrosecond);

void ControlsFrameUnderAFinger(benchmark::State& state) {
    List list;
    // The finger is never lifted, so each measured frame has a touch to handle.
    Touches::Press(1, {960, 540});
    for (auto _ : state)
        list.application.RunFrame();
}
BENCHMARK(ControlsFrameUnderAFinger)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace engine
