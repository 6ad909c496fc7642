#include "engine/core/OrderedMap.h"
#include "engine/wire/Compression.h"
#include "engine/wire/MessagePack.h"

#include <benchmark/benchmark.h>
#define MSGPACK_NO_BOOST
#include <msgpack.hpp>
#include <random>

// A table file as the game downloads it: 20 MB, 190,000 rows. The plain library reads the same bytes into the same
// rows.

using namespace engine;

namespace {

enum class Rarity { Normal, Rare, Best };

struct Row {
    int id = 0;
    std::string name;
    std::string description;
    Rarity rarity = Rarity::Normal;
    int characterId = 0, order = 0, groupId = 0, skillId = 0, maxLevel = 0;
    float rate = 0, scale = 0;
    bool isHidden = false, isLimited = false;
    std::vector<int> parameters;
    int64_t price = 0;
    int seasonId = 0, eventId = 0, soundId = 0, iconId = 0, version = 0;

    FIELDS(id, name, description, rarity, characterId, order, groupId, skillId, maxLevel, rate, scale, isHidden,
           isLimited, parameters, price, seasonId, eventId, soundId, iconId, version)
    MSGPACK_DEFINE_ARRAY(id, name, description, rarity, characterId, order, groupId, skillId, maxLevel, rate, scale,
                         isHidden, isLimited, parameters, price, seasonId, eventId, soundId, iconId, version)
};

} // namespace

MSGPACK_ADD_ENUM(Rarity)

namespace {

std::vector<Row> MakeRows() {
    std::mt19937 random(7);
    auto upTo = [&](int most) { return int(random() % unsigned(most + 1)); };
    std::vector<Row> rows(190'000);
    for (size_t i = 0; i < rows.size(); ++i)
        rows[i] = {.id = int(i) + 100'000,
                   .name = "Card " + std::to_string(upTo(1'000'000)),
                   .description = std::string(size_t(upTo(50)), 'x'),
                   .rarity = Rarity(upTo(2)),
                   .characterId = upTo(60),
                   .order = upTo(300),
                   .groupId = upTo(70'000),
                   .skillId = upTo(1'000'000),
                   .maxLevel = 90,
                   .rate = 0.25f,
                   .scale = 1.5f,
                   .isHidden = upTo(1) == 1,
                   .parameters = {upTo(9000), upTo(9000), upTo(9000)},
                   .price = int64_t(upTo(100'000)) * 100'000,
                   .seasonId = upTo(100),
                   .eventId = upTo(1000),
                   .soundId = upTo(100'000),
                   .iconId = upTo(100'000),
                   .version = 1};
    return rows;
}

const std::string& ListMessage() {
    static const std::string message = ToMessagePack(MakeRows());
    return message;
}
const std::string& TableMessage() {
    static const std::string message = [] {
        OrderedMap<int, Row> table;
        for (Row& row : MakeRows())
            table[row.id] = row;
        return ToMessagePack(table);
    }();
    return message;
}

template <class T> void Measure(benchmark::State& state, const std::string& message, T (*read)(const std::string&)) {
    for (auto _ : state) {
        T value = read(message);
        benchmark::DoNotOptimize(value);
    }
    state.SetBytesProcessed(int64_t(state.iterations()) * int64_t(message.size()));
}

template <class T> T ReadPlainly(const std::string& message) {
    return msgpack::unpack(message.data(), message.size()).get().as<T>();
}
template <class T> T Read(const std::string& message) { return FromMessagePack<T>(message); }

void WireReadList(benchmark::State& state) { Measure(state, ListMessage(), Read<std::vector<Row>>); }
void WireReadListPlainLibrary(benchmark::State& state) { Measure(state, ListMessage(), ReadPlainly<std::vector<Row>>); }
void WireReadTable(benchmark::State& state) { Measure(state, TableMessage(), Read<OrderedMap<int, Row>>); }
void WireReadTablePlainLibrary(benchmark::State& state) {
    Measure(state, TableMessage(), ReadPlainly<std::unordered_map<int, Row>>);
}

void WireReadCompressedTable(benchmark::State& state) {
    Measure<OrderedMap<int, Row>>(state, CompressMessage(TableMessage()), [](const std::string& message) {
        return FromMessagePack<OrderedMap<int, Row>>(DecompressMessage(message));
    });
}
void WireWriteTable(benchmark::State& state) {
    auto table = FromMessagePack<OrderedMap<int, Row>>(TableMessage());
    for (auto _ : state)
        benchmark::DoNotOptimize(ToMessagePack(table));
}

BENCHMARK(WireReadList)->Unit(benchmark::kMillisecond);
BENCHMARK(WireReadListPlainLibrary)->Unit(benchmark::kMillisecond);
BENCHMARK(WireReadTable)->Unit(benchmark::kMillisecond);
BENCHMARK(WireReadTablePlainLibrary)->Unit(benchmark::kMillisecond);
BENCHMARK(WireReadCompressedTable)->Unit(benchmark::kMillisecond);
BENCHMARK(WireWriteTable)->Unit(benchmark::kMillisecond);

} // namespace
