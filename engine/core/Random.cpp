#include "engine/core/Random.h"

#include "engine/core/Error.h"

#include <algorithm>
#include <bit>
#include <random>

namespace engine {

Random::Random() : Random(std::random_device()()) {}

Random::Random(uint32_t seed) {
    // Fills the state by mixing a counter, so that neighbouring seeds give unrelated states.
    for (uint32_t& word : _state) {
        uint32_t mixed = seed += 0x9E3779B9;
        mixed = (mixed ^ (mixed >> 16)) * 0x21F0AAAD;
        mixed = (mixed ^ (mixed >> 15)) * 0x735A2D97;
        word = mixed ^ (mixed >> 15);
    }
}

Random& Random::Shared() {
    static Random random;
    return random;
}

void Random::SetState(const Words& state) {
    // A state of only zeros would produce zeros forever.
    _state = state == Words() ? Random(0)._state : state;
}

// xoshiro128** by David Blackman and Sebastiano Vigna.
uint32_t Random::Next() {
    uint32_t result = std::rotl(_state[1] * 5, 7) * 9, shifted = _state[1] << 9;
    _state[2] ^= _state[0];
    _state[3] ^= _state[1];
    _state[1] ^= _state[2];
    _state[0] ^= _state[3];
    _state[2] ^= shifted;
    _state[3] = std::rotl(_state[3], 11);
    return result;
}

/// The remainder of 64 random bits is practically uniform for every count that fits an `int`.
uint64_t Random::Below(uint64_t count) {
    uint64_t high = Next();
    return (high << 32 | Next()) % count;
}

int Random::Int(int min, int max) { return max > min ? int(min + int64_t(Below(uint64_t(int64_t(max) - min)))) : min; }

float Random::Float() { return float(Next() >> 8) / 0xFFFFFF; }

float Random::Float(float min, float max) { return float(double(min) + (double(max) - double(min)) * double(Float())); }

size_t Random::WeightedIndex(std::span<const int> weights) {
    uint64_t total = 0;
    for (int weight : weights)
        total += uint64_t(std::max(weight, 0));
    if (total == 0)
        throw Error("nothing to choose from: no weight is above 0");
    uint64_t drawn = Below(total);
    for (size_t index = 0;; ++index) {
        uint64_t weight = uint64_t(std::max(weights[index], 0));
        if (drawn < weight)
            return index;
        drawn -= weight;
    }
}

} // namespace engine
