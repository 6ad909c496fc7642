/*
 * Measures how game data gets from storage or a server into memory: decoding a table, downloading
 * many small files, and loading one large picture. Each benchmark first writes its own encrypted
 * input to the folders of a headless application. The two asynchronous ones then run frames until
 * their tasks are done, and are timed by the clock, since much of their time may be spent waiting.
 */
#include "benchmarks/SampleTable.h"
#include "engine/app/Application.h"
#include "engine/draw/Texture.h"
#include "engine/net/HttpServer.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "framework/assetmanagement/MasterTable.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/assetmanagement/loaders/EncryptedFileAssetLoader.h"
#include "tests/framework/AssetEncryption.h"

#include <benchmark/benchmark.h>

using namespace engine;
using namespace Zarodor::AssetManagement;

namespace {

struct SampleMaster : MasterBase<int, SampleMaster>, sample::Row {};

} // namespace

MASTER(SampleMaster)

namespace {

/// The first use of a table: its file is read, decrypted, decompressed and decoded.
void AssetsFirstUseOfTable(benchmark::State& state) {
    Application application{{.headless = true}};
    WriteFileSafely(Folders::PersistentData() / "SampleMaster.msgpack.enc",
                    EncryptAsset(CompressMessage(sample::TableMessage())));
    for (auto _ : state) {
        // Without this, rounds after the first would find the table in memory and measure a mere
        // lookup.
        MasterLoader::ClearCacheAll();
        benchmark::DoNotOptimize(SampleMaster::Any());
    }
    // Counts the bytes of the plain message, not those of the smaller or larger file on disk, so
    // the rate is one of decoded data.
    state.SetBytesProcessed(int64_t(state.iterations()) * int64_t(sample::TableMessage().size()));
}
BENCHMARK(AssetsFirstUseOfTable)->Unit(benchmark::kMillisecond)->MinWarmUpTime(0.2);

/// A thousand new files of 20 KB from a server on this machine, each of them recorded as soon as it is there.
void AssetsDownloadThousandFiles(benchmark::State& state) {
    constexpr int Count = 1000;
    Application application{{.headless = true}};
    const auto source = Folders::TemporaryCache() / "server";
    const std::string content = EncryptAsset(std::string(20'000, 'x'));
    OrderedMap<std::string, ServerItem> list;
    for (int i = 0; i < Count; ++i) {
        const std::string path = "images/" + std::to_string(i) + ".png";
        // The size listed is that of the encrypted content, which is what the server's folder
        // holds, and not the 20,000 bytes before encryption.
        list[path] = {1, int(content.size())};
        WriteFileSafely(source / (path + ".enc"), content, AtomicFile::Flush::Later);
    }
    WriteFileSafely(source / "AndroidResourceList.msgpack.enc", EncryptAsset(ToMessagePack(list)));
    HttpServer server(source);
    RevisionManager& manager = RevisionManager::Create();
    manager.SetResourceUrl(server.Url());
    // Runs frames while the task is pending, so that work which continues on the main thread can
    // go on.
    auto run = [&](Task<> task) {
        while (!task.IsDone())
            application.RunFrame();
    };
    for (auto _ : state) {
        // The untimed part drops the resource list and fetches it again, so that each round has
        // files to download.
        state.PauseTiming();
        manager.DeleteResourceList();
        manager.UpdateFilter();
        run(manager.UpdateServerRevisionAsync(1));
        state.ResumeTiming();
        std::vector<Task<>> downloads;
        // The path is copied into each task, because the loop variable is gone by the time a
        // suspended download continues.
        for (const ResourceFile& file : manager.NeedsUpdateBatchFiles())
            downloads.push_back(Hold([&manager, path = file.Path](Held) -> Task<> {
                if (!co_await manager.DownloadAsync(path))
                    throw Error("a file did not arrive");
            }));
        run(WhenAll(std::move(downloads)));
    }
    // The rate is taken over real time, as the benchmark uses it: two rounds in 4 seconds give 2 *
    // 1000 / 4 = 500 files per second.
    state.counters["files/s"] = benchmark::Counter(double(state.iterations()) * Count, benchmark::Counter::kIsRate);
}
BENCHMARK(AssetsDownloadThousandFiles)->Unit(benchmark::kMillisecond)->UseRealTime();

/// An encrypted picture of 2048 x 2048. The CPU time is what it costs the main thread.
void AssetsLoadLargePicture(benchmark::State& state) {
    Application application{{.headless = true}};
    Bitmap picture(2048, 2048);
    // Gradients give the PNG decoder more to do than a single colour would. Blue wraps around: at
    // x = y = 2047 it is 8184, which is stored as 248.
    for (int y = 0; y < picture.Height(); ++y)
        for (int x = 0; x < picture.Width(); ++x)
            picture.At(x, y) = {uint8_t(x / 8), uint8_t(y / 8), uint8_t(x * y / 512), 255};
    WriteFileSafely(Folders::PersistentData() / "large.png.enc", EncryptAsset(picture.EncodePng()));
    auto loader = std::make_shared<EncryptedFileAssetLoader>("file://" + Folders::PersistentData().string() + "/");
    for (auto _ : state) {
        // Asked for without the ".enc" under which the file was written.
        auto texture = loader->LoadAsync<Texture>("large.png");
        while (!texture.IsDone())
            application.RunFrame();
    }
}
BENCHMARK(AssetsLoadLargePicture)->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace
