/*
 * Measures how many small files per second arrive from a local HTTP server. The files are written
 * once, before the timing. Each round then starts all downloads together and runs frames until the
 * last one has ended.
 */
#include "engine/app/Application.h"
#include "engine/net/Downloader.h"
#include "engine/net/HttpServer.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

void NetDownloadThousandFiles(benchmark::State& state) {
    constexpr int Count = 1000;
    Application application{{.headless = true}};
    const auto source = Folders::TemporaryCache();
    for (int i = 0; i < Count; ++i)
        WriteFileSafely(source / std::to_string(i), std::string(20'000, char(i)), AtomicFile::Flush::Later);
    HttpServer server(source);
    int round = 0;
    for (auto _ : state) {
        // A new folder for each round, so no download meets the file of an earlier round at its
        // target.
        const auto target = Folders::PersistentData() / std::to_string(++round);
        std::vector<Task<>> downloads;
        for (int i = 0; i < Count; ++i)
            downloads.push_back(Downloader::Download(server.Url() + std::to_string(i), target / std::to_string(i)));
        auto all = WhenAll(std::move(downloads));
        while (!all.IsDone())
            application.RunFrame();
    }
    // Three rounds give 3,000 files, which kIsRate divides by the elapsed time.
    state.counters["files/s"] = benchmark::Counter(double(state.iterations()) * Count, benchmark::Counter::kIsRate);
}
BENCHMARK(NetDownloadThousandFiles)->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace
