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

    /// Starts anywhere.
    Random();
    explicit Random(uint32_t seed);

    /// The one that the game shares, for the main thread. `Shared() = Random(seed)` makes a test repeatable.
    static Random& Shared();

    /// All that the numbers to come depend on.
    const Words& State() const { return _state; }
    void SetState(const Words& state);

    /// From `min` up to, but not including, `max`; `min` when there is nothing between them.
    int Int(int min, int max);
    /// From 0 to 1, both included.
    float Float();
    /// From `min` to `max`, both included.
    float Float(float min, float max);

    /// An index, each as likely as its weight says. An error when no weight is above 0.
    size_t WeightedIndex(std::span<const int> weights);

    /// Brings a list into a random order.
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
