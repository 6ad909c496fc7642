/*
 * Compares the speed of reading and writing one sample table as MessagePack, compressed
 * MessagePack and JSON, with the plain msgpack library as a yardstick. Each benchmark prepares its
 * input before handing a callable to the shared measuring loop, so the preparation is not timed.
 */
#include "benchmarks/SampleTable.h"
#include "engine/wire/Compression.h"
#include "engine/wire/Json.h"

#include <benchmark/benchmark.h>

using namespace engine;
using namespace sample;

namespace {

template <class F> void Measure(benchmark::State& state, size_t size, F call) {
    // DoNotOptimize keeps the compiler from dropping a call whose result is otherwise unused.
    for (auto _ : state)
        benchmark::DoNotOptimize(call());
    state.SetBytesProcessed(int64_t(state.iterations()) * int64_t(size));
}

void WireReadTable(benchmark::State& state) {
    auto& message = TableMessage();
    Measure(state, message.size(), [&] { return FromMessagePack<Table>(message); });
}
void WireReadTableWithPlainLibrary(benchmark::State& state) {
    auto& message = TableMessage();
    // Both steps count here: parsing into msgpack objects and converting those into the map.
    Measure(state, message.size(),
            [&] { return msgpack::unpack(message.data(), message.size()).get().as<std::unordered_map<int, Row>>(); });
}
void WireReadCompressedTable(benchmark::State& state) {
    std::string message = CompressMessage(TableMessage());
    // The throughput refers to the uncompressed size, which makes it comparable with
    // WireReadTable.
    Measure(state, TableMessage().size(), [&] { return FromMessagePack<Table>(DecompressMessage(message)); });
}
void WireWriteTable(benchmark::State& state) {
    auto table = FromMessagePack<Table>(TableMessage());
    Measure(state, TableMessage().size(), [&] { return ToMessagePack(table); });
}
void WireReadTableAsJson(benchmark::State& state) {
    std::string text = ToJson(FromMessagePack<Table>(TableMessage()));
    // The size is that of the JSON text, so compare times rather than bytes per second with the
    // MessagePack runs.
    Measure(state, text.size(), [&] { return FromJson<Table>(text); });
}

// The first run mostly measures how the system allocates memory.
BENCHMARK(WireReadTable)->Unit(benchmark::kMillisecond)->MinWarmUpTime(0.2);
BENCHMARK(WireReadTableWithPlainLibrary)->Unit(benchmark::kMillisecond)->MinWarmUpTime(0.2);
BENCHMARK(WireReadCompressedTable)->Unit(benchmark::kMillisecond)->MinWarmUpTime(0.2);
BENCHMARK(WireWriteTable)->Unit(benchmark::kMillisecond)->MinWarmUpTime(0.2);
BENCHMARK(WireReadTableAsJson)->Unit(benchmark::kMillisecond)->MinWarmUpTime(0.2);

} // namespace
