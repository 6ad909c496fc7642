/*
 * Times the building, layout and painting of UI frames in headless applications. The benchmarks
 * share helpers that build test objects under a canvas and one that runs, paints and discards a
 * single frame. An Application is created first in each benchmark and outlives the objects built
 * in it. Work done before the loop, such as filling the canvas, stays out of the measured time.
 */
#include "engine/app/Application.h"
#include "engine/core/Scene.h"
#include "engine/draw/Renderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/layout/LinearLayoutGroup.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

// One sprite serves all callers, so the rows differ in their objects but not in their texture. Its
// borders of 28 on both sides leave a middle of 64 - 28 - 28 = 8 pixels to stretch.
std::shared_ptr<Sprite> Panel() {
    // The pointer is allocated and never deleted, so no destructor touches the texture while the
    // program exits.
    static auto& sprite = *new std::shared_ptr<Sprite>(
        std::make_shared<Sprite>(std::make_shared<Texture>(Bitmap(64, 64, Color32::White)), Rect{0, 0, 64, 64},
                                 Vector2{0.5f, 0.5f}, 100.f, Borders{28, 28, 28, 28}));
    return sprite;
}

Transform& AddCanvas() {
    GameObject& object = GameObject::CreateRect("Canvas");
    object.AddComponent<Canvas>();
    return object.transform();
}

// Position and size are set before the component is added, so the component starts on a rectangle
// that is already placed.
template <class T> T& Add(Transform& parent, Vector2 position, Vector2 size) {
    GameObject& object = GameObject::CreateRect("Object", &parent);
    object.rect().SetAnchoredPosition(position);
    object.rect().SetSizeDelta(size);
    return object.AddComponent<T>();
}

/// A list of rows, each of five objects: a panel, a picture, a fading part with a name and a number in it.
void AddRows(Transform& parent, int count) {
    for (int i = 0; i < count; ++i) {
        // The vertical offset repeats after ten rows: row 3 and row 13 both get 300. A large count
        // therefore piles rows on each other instead of spreading them ever further.
        auto& row = Add<Image>(parent, {0, float(i % 10) * 100}, {960, 90});
        row.SetSprite(Panel());
        Add<Image>(row.transform(), {-400, 0}, {80, 80}).SetSprite(Panel());
        auto& part = Add<CanvasGroup>(row.transform(), {0, 0}, {700, 80});
        Add<Label>(part.transform(), {0, 20}, {600, 40}).SetText("Lamplight Parade");
        Add<Label>(part.transform(), {0, -20}, {600, 40}).SetText("12,345");
    }
}

// Discarding what was painted keeps one frame's output from being carried into the next
// measurement.
void PaintFrame(Application& application) {
    application.RunFrame();
    Canvas::PaintAll();
    Renderer::Discard();
}

/// A screen of 500 objects copied from its template, entered and laid out.
void UiEnterScreen(benchmark::State& state) {
    Application application{{.headless = true}};
    Transform& canvas = AddCanvas();
    // The template stays outside the canvas, so only its copies belong to the screen being
    // measured.
    GameObject& screen = GameObject::CreateDetached("Screen", true);
    screen.AddComponent<VerticalLayoutGroup>();
    AddRows(screen.transform(), 100);
    PaintFrame(application);
    for (auto _ : state) {
        GameObject& copy = screen.Copy(&canvas);
        PaintFrame(application);
        // Removing the copy is not timed. It is also freed here, so that the next iteration starts
        // without the previous screen.
        state.PauseTiming();
        copy.Destroy();
        Object::FreeDestroyed();
        state.ResumeTiming();
    }
    screen.Destroy();
}
BENCHMARK(UiEnterScreen)->Unit(benchmark::kMillisecond);

void UiUnchangedImages(benchmark::State& state) {
    Application application{{.headless = true}};
    Transform& canvas = AddCanvas();
    // The images form 50 columns and 60 rows. Image 125 lands in column 25 and row 2, at (500,
    // 20). Being 80 wide but only 20 apart, neighbours overlap.
    for (int i = 0; i < 3000; ++i)
        Add<Image>(canvas, {float(i % 50) * 20, float(i / 50) * 10}, {80, 80}).SetKind(ImageKind::Simple);
    PaintFrame(application);
    for (auto _ : state)
        PaintFrame(application);
}
BENCHMARK(UiUnchangedImages)->Unit(benchmark::kMicrosecond);

void UiUnchangedScreen(benchmark::State& state) {
    Application application{{.headless = true}};
    AddRows(AddCanvas(), 200);
    // The first frame does the initial work on the new objects, so the loop sees only frames in
    // which nothing was changed.
    PaintFrame(application);
    for (auto _ : state)
        PaintFrame(application);
}
BENCHMARK(UiUnchangedScreen)->Unit(benchmark::kMicrosecond);

/// Adding or removing an object rebuilds the order of painting.
void UiToggledObject(benchmark::State& state) {
    Application application{{.headless = true}};
    Transform& canvas = AddCanvas();
    AddRows(canvas, 600);
    for (auto _ : state) {
        // Flipping the current state makes every iteration a real change: the first row goes off
        // in one frame and comes back in the next.
        canvas.Child(0).gameObject().SetActive(!canvas.Child(0).gameObject().IsActive());
        PaintFrame(application);
    }
}
BENCHMARK(UiToggledObject)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace engine
