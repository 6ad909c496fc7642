/*
 * Measures a headless frame in which a thousand objects play one shared looping clip. Each object
 * gets a child named "part", because two of the clip's five moves address that path.
 */
#include "engine/animation/Animation.h"

#include "engine/app/Application.h"
#include "engine/core/GameObject.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

/// A frame in which 1,000 clips of ten curves play.
void PlayClips(benchmark::State& state) {
    Application application{{.headless = true}};
    Curve curve{{0, 0}, {0.5f, 1}, {1, 0}};
    auto clip = std::make_shared<Clip>("Clip");
    // The moves hold 2 + 3 + 1 + 2 + 2 = 10 curves, so a frame covers 10,000 of them.
    clip->SetLooping()
        .Move({"", "", "anchoredPosition", {curve, curve}})
        .Move({"", "", "scale", {curve, curve, curve}})
        .Move({"", "", "rotation", {curve}})
        .Move({"part", "", "sizeDelta", {curve, curve}})
        .Move({"part", "", "pivot", {curve, curve}});
    for (int i = 0; i < 1000; ++i) {
        auto& object = GameObject::CreateRect("object");
        GameObject::CreateRect("part", &object.transform());
        auto& animation = object.AddComponent<Animation>();
        animation.SetClip(clip);
        animation.Play();
    }
    // Keeps the work of the very first frame out of the figure.
    application.RunFrame();
    for (auto _ : state)
        application.RunFrame();
}
BENCHMARK(PlayClips)->Unit(benchmark::kMicrosecond);

} // namespace
