#include "engine/draw/Bitmap.h"
#include "engine/storage/Files.h"

#include <benchmark/benchmark.h>
#include <fstream>
#include <spawn.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

// Starts the real program as a process of its own. The measurement ends when the program has drawn its first frame and
// read it back from the GPU. Then it opens the file for its screenshot, which is a pipe.

using namespace engine;

namespace {

namespace fs = std::filesystem;
using Clock = std::chrono::steady_clock;

struct Started {
    double seconds = 0;
    bool showsSomething = false;
};

fs::path Beside(const char* name) { return fs::read_symlink("/proc/self/exe").parent_path() / name; }

Started Start(std::string option, std::string value) {
    std::string program = Beside("zav"), pipe = Beside("start.pipe");
    mkfifo(pipe.c_str(), 0600);
    const char* arguments[] = {program.c_str(), "--headless",  "--screenshot", pipe.c_str(),
                               option.c_str(),  value.c_str(), nullptr};
    const auto begin = Clock::now();
    pid_t process;
    if (posix_spawn(&process, program.c_str(), nullptr, nullptr, const_cast<char**>(arguments), environ))
        throw Error("cannot start " + program);
    int status = 0;
    std::thread watcher([&] {
        waitpid(process, &status, 0);
        std::fstream(pipe, std::ios::in | std::ios::out); // releases the reader if no frame was drawn
    });
    std::ifstream screenshot(pipe, std::ios::binary);
    const std::chrono::duration<double> time = Clock::now() - begin;
    const std::string file(std::istreambuf_iterator<char>(screenshot), {});
    watcher.join();
    if (status != 0)
        throw Error(program + " failed");

    const Bitmap picture = Bitmap::Decode(file, "of the start");
    const auto lit = std::count_if(picture.Pixels(), picture.Pixels() + picture.Width() * picture.Height(),
                                   [](Color32 color) { return color.r || color.g || color.b; });
    return {time.count(), lit > picture.Width() * picture.Height() / 2};
}

/// Black frames do not count.
void FirstPicture(benchmark::State& state) {
    int frames = 1;
    while (!Start("--frames", std::to_string(frames)).showsSomething)
        if (++frames > 20)
            return state.SkipWithError("the screen stays black");
    for (auto _ : state)
        state.SetIterationTime(Start("--frames", std::to_string(frames)).seconds);
    state.counters["frames"] = frames;
}
BENCHMARK(FirstPicture)->Name("Start: to the first picture")->UseManualTime()->Iterations(10)->Unit(benchmark::kSecond);

/// With every frame of its fade drawn.
void Title(benchmark::State& state) {
    const fs::path steps = Beside("start.steps");
    WriteFileSafely(steps, "wait Title\npause 0.2\n");
    for (auto _ : state)
        state.SetIterationTime(Start("--do", steps).seconds);
}
BENCHMARK(Title)->Name("Start: until the title has faded in")->UseManualTime()->Iterations(5)->Unit(benchmark::kSecond);

} // namespace
