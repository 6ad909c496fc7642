#include "benchmarks/SampleTable.h"
#include "engine/app/Application.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "framework/Config.h"
#include "framework/assetmanagement/MasterTable.h"

#include <benchmark/benchmark.h>

using namespace engine;
using namespace Zarodor::AssetManagement;

namespace {

struct SampleMaster : MasterBase<int, SampleMaster>, sample::Row {};

} // namespace

MASTER(SampleMaster)

namespace {

/// The first use of a table: its file is read, deciphered, decompressed and decoded.
void AssetsFirstUseOfTable(benchmark::State& state) {
    Application application{{.headless = true}};
    auto& config = Zarodor::Config::Instance();
    auto cipher = Zarodor::Crypto::CryptoManager::FromText(config.AssetCryptoKey, config.DefaultCryptoOption, "tables");
    WriteFileSafely(Folders::PersistentData() / "SampleMaster.msgpack.enc",
                    cipher.Encrypt(CompressMessage(sample::TableMessage())));
    for (auto _ : state) {
        MasterLoader::ClearCacheAll();
        benchmark::DoNotOptimize(SampleMaster::Any());
    }
    state.SetBytesProcessed(int64_t(state.iterations()) * int64_t(sample::TableMessage().size()));
}
BENCHMARK(AssetsFirstUseOfTable)->Unit(benchmark::kMillisecond)->MinWarmUpTime(0.2);

} // namespace
