/*
 * Reduces the look of a draw batch to 64 bits, so that equal looks give equal hashes. HashLook
 * chains the shader, clip, property values and texture contents through Mix in a fixed order. It
 * includes the shader's address, so a hash means nothing outside this run of the program.
 */
#pragma once
#include "engine/draw/DrawQueue.h"

#include <cstring>

namespace engine {

constexpr uint64_t Mix(uint64_t hash, uint64_t value) {
    hash = (hash ^ value) * 0x9E3779B97F4A7C15;
    // The multiplication carries changes upward only; this brings them back to the low bits.
    return hash ^ (hash >> 32);
}

template <class T> uint64_t MixBytes(uint64_t hash, const T& value) {
    const char* bytes = reinterpret_cast<const char*>(&value);
    size_t left = sizeof value;
    // The 36 bytes of a Vertex make four words and a rest of 4.
    for (; left >= 8; left -= 8, bytes += 8) {
        uint64_t word;
        std::memcpy(&word, bytes, 8);
        hash = Mix(hash, word);
    }
    uint32_t rest = 0;
    std::memcpy(&rest, bytes, left);
    return left ? Mix(hash, rest) : hash;
}
static_assert(sizeof(Vertex) == 36, "a gap between its members would be hashed too");

/// A hash of everything that a batch draws with, except its triangles.
inline uint64_t HashLook(const DrawQueue& queue, const DrawBatch& batch) {
    uint64_t look = Mix(1, reinterpret_cast<uintptr_t>(batch.shader));
    if (batch.clip)
        look = MixBytes(look, *batch.clip);
    for (size_t i = 0; i < batch.shader->Properties().size(); ++i)
        look = MixBytes(look, queue.values[batch.firstValue + i]);
    look = Mix(look, batch.texture->ContentHash());
    for (const auto& texture : queue.TexturesOf(batch))
        look = Mix(look, texture->ContentHash());
    return look;
}

} // namespace engine
