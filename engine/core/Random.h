#pragma once
#include <array>
#include <cstdint>
#include <span>
#include <utility>

namespace engine {

/// A source of random numbers. The same seed gives the same numbers on every machine.
class Random {
  public:
    using Words = std::array<uint32_t, 4>;

    /// Uses a random seed.
    Random();
    explicit Random(uint32_t seed);

    /// The game's shared generator, for the main thread. `Shared() = Random(seed)` makes a test repeatable.
    static Random& Shared();

    /// The generator's complete state.
    const Words& State() const { return _state; }
    void SetState(const Words& state);

    /// In [min, max); returns `min` for an empty range.
    int Int(int min, int max);
    /// From 0 to 1, both included.
    float Float();
    /// From `min` to `max`, both included.
    float Float(float min, float max);

    /// Picks an index with probability proportional to its weight. Throws when no weight is positive.
    size_t WeightedIndex(std::span<const int> weights);

    /// Shuffles a list in place.
    template <class List> void Shuffle(List& list) {
        for (int count = int(list.size()); count > 1; --count)
            std::swap(list[size_t(count - 1)], list[size_t(Int(0, count))]);
    }

  private:
    uint32_t Next();
    uint64_t Below(uint64_t count);

    Words _state;
};

} // namespace engine
