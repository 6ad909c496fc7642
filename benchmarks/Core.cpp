/*
 * Measures the engine's basic costs per frame with large numbers of components, tweens and waiting
 * tasks, and the cost of copying a tree of objects. The first three fill a headless application
 * and pass it to RunFrames; the copy is timed by itself, without frames.
 */
#include "engine/app/Application.h"
#include "engine/core/Scene.h"
#include "engine/core/Tween.h"

#include <benchmark/benchmark.h>
#include <malloc.h>

using namespace engine;

namespace {

// Has no Update of its own, and so shows what a component costs merely by being there.
class Idle : public Component {};
class Busy : public Component {
  public:
    float angle = 0;
    void Update() override { angle += Time::Delta() * 90; }
};

// Three frames pass untimed, so that work done once after the objects are created does not count.
void RunFrames(benchmark::State& state, Application& application) {
    for (int i = 0; i < 3; ++i)
        application.RunFrame();
    for (auto _ : state)
        application.RunFrame();
}

/// 10,000 components of which 1,000 do a little work.
void CoreComponents(benchmark::State& state) {
    Application application({.headless = true});
    for (int i = 0; i < 10'000; ++i) {
        auto& object = GameObject::Create("object");
        // Only multiples of ten are busy, which makes 9,000 idle components and 1,000 busy ones,
        // spread evenly among each other.
        if (i % 10)
            object.AddComponent<Idle>();
        else
            object.AddComponent<Busy>();
    }
    RunFrames(state, application);
}
BENCHMARK(CoreComponents)->Unit(benchmark::kMicrosecond);

void CoreTweens(benchmark::State& state) {
    Application application({.headless = true});
    for (int i = 0; i < 10'000; ++i)
        LocalMoveTo(GameObject::Create("object").transform(), {100, 50, 0}, 10).SetLoops(-1, Loop::Yoyo);
    RunFrames(state, application);
}
BENCHMARK(CoreTweens)->Unit(benchmark::kMicrosecond);

void CoreWaitingTasks(benchmark::State& state) {
    Application application({.headless = true});
    bool isOver = false;
    // The condition stays false throughout, so no task finishes and all 100,000 are still waiting
    // in each measured frame.
    for (int i = 0; i < 100'000; ++i)
        Hold([&](Held) -> Task<> { co_await Until([&] { return isOver; }); }).Forget();
    RunFrames(state, application);
}
BENCHMARK(CoreWaitingTasks)->Unit(benchmark::kMicrosecond);

/// Measures the time of one copy, and the memory of an object with its transform and one component.
void CoreCopyTree(benchmark::State& state) {
    Application application({.headless = true});
    auto& model = GameObject::CreateRect("model");
    for (int i = 0; i < 499; ++i)
        GameObject::CreateRect("part", &model.transform()).AddComponent<Idle>();
    // The first copy is kept, so the growth of the heap in use is its memory. It is divided by
    // 500: the model and its 499 parts.
    size_t before = mallinfo2().uordblks;
    model.Copy();
    state.counters["bytes"] = double(mallinfo2().uordblks - before) / 500;
    for (auto _ : state) {
        GameObject& copy = model.Copy();
        // Destroying and freeing are not timed, but happen in each round so that the copies do not
        // pile up.
        state.PauseTiming();
        copy.Destroy();
        Object::FreeDestroyed();
        state.ResumeTiming();
    }
}
BENCHMARK(CoreCopyTree)->Unit(benchmark::kMicrosecond);

} // namespace

COMPONENT(Idle)
COMPONENT(Busy)
