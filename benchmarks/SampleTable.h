/*
 * Generates one large table and hands out its MessagePack bytes, so that the engine's reader and
 * the msgpack library can be measured on the same input. Row therefore declares its fields to
 * both. The bytes are made on the first call of TableMessage and shared by all later ones.
 */
#pragma once
#include "engine/core/OrderedMap.h"
#include "engine/wire/MessagePack.h"

#define MSGPACK_NO_BOOST
#include <msgpack.hpp>
#include <random>

// A table file as the game downloads it: 20 MB, 190,000 rows. The plain library reads the same bytes into the same
// rows.

namespace sample {

// The values must stay 0 to 2, because TableMessage casts a random number in that range to this
// type.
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
    // Needs 64 bits: the sample goes up to 100,000 * 100,000 = 10,000,000,000, while a 32-bit int
    // ends at 2,147,483,647.
    int64_t price = 0;
    int seasonId = 0, eventId = 0, soundId = 0, iconId = 0, version = 0;

    // Keep both lists in the same order. The library's array form stores no names and matches
    // values to fields by position alone, so a field that is added to or moved in one list must be
    // changed in the other.
    FIELDS(id, name, description, rarity, characterId, order, groupId, skillId, maxLevel, rate, scale, isHidden,
           isLimited, parameters, price, seasonId, eventId, soundId, iconId, version)
    MSGPACK_DEFINE_ARRAY(id, name, description, rarity, characterId, order, groupId, skillId, maxLevel, rate, scale,
                         isHidden, isLimited, parameters, price, seasonId, eventId, soundId, iconId, version)
};

using Table = engine::OrderedMap<int, Row>;

inline const std::string& TableMessage() {
    static const std::string message = [] {
        // The fixed seed gives the same rows in every run, so results can be compared. The braces
        // below evaluate their members in order, which keeps the sequence of draws fixed too.
        std::mt19937 random(7);
        auto upTo = [&](int most) { return int(random() % unsigned(most + 1)); };
        Table table;
        for (int id = 100'000; id < 290'000; ++id)
            table[id] = {.id = id,
                         .name = "Card " + std::to_string(upTo(1'000'000)),
                         .description = std::string(size_t(upTo(60)), 'x'),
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
        return engine::ToMessagePack(table);
    }();
    return message;
}

} // namespace sample

// Stands outside the namespace because the macro specializes templates of the library's own
// namespace.
MSGPACK_ADD_ENUM(sample::Rarity)
