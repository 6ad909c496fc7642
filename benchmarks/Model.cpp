/*
 * Times an animated figure without a game around it: reading it from its files, and posing and
 * meshing it for a frame. Both use the same reader, which joins an atlas, a skeleton and a motion
 * file.
 */
#include "engine/draw/Mesh.h"
#include "engine/model/MotionPlayer.h"
#include "engine/model/Skeleton.h"
#include "engine/model/SkeletonReader.h"

#include <benchmark/benchmark.h>
#include <fstream>
#include <sstream>

using namespace engine;

namespace {

std::shared_ptr<SkeletonData> ReadIlka() {
    auto read = [](const char* name) {
        std::stringstream text;
        text << std::ifstream(std::string("tests/engine/model/figure/") + name).rdbuf();
        return std::make_shared<TextAsset>(text.str());
    };
    Atlas atlas = Atlas::Parse(*read("ilka.atlas"));
    auto data = ReadSkeleton(*read("ilka.json"), atlas, 1);
    // The file's text is wrapped in braces to make it one JSON object.
    const std::string motion = "{" + read("Animations/dance.motion.txt")->Text() + "}";
    JsonReader text(motion);
    // The comma expression enters the object before the first member is asked for.
    for (std::string name = (text.BeginObject(), ""); text.NextMember(name);)
        data->AddMotion(ReadMotion(text, name));
    return data;
}

/// A frame of a figure that dances: its pose, its bones and its triangles.
void FigureFrame(benchmark::State& state) {
    const auto data = ReadIlka();
    MotionPlayer player(data);
    player.Play("dance", 0, true);
    Skeleton skeleton(data);
    Mesh mesh;
    for (auto _ : state) {
        // Each pass moves the motion by a sixtieth of a second, however long it takes. The bones
        // need the new pose, and the triangles need the new bones.
        player.Advance(1 / 60.f);
        player.Apply(skeleton.GetPose());
        player.PublishEvents();
        skeleton.UpdateBones();
        mesh.Clear();
        skeleton.AddTo(mesh, Color::White);
        benchmark::DoNotOptimize(mesh.vertices.data());
    }
}
BENCHMARK(FigureFrame)->Unit(benchmark::kMicrosecond);

void FigureRead(benchmark::State& state) {
    for (auto _ : state)
        benchmark::DoNotOptimize(ReadIlka());
}
BENCHMARK(FigureRead)->Unit(benchmark::kMicrosecond);

} // namespace
