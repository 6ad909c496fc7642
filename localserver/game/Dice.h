#pragma once
#include "localserver/Namespace.h"

#include <cstdint>

namespace LocalServer {

/// Random numbers that are the same for the same seed on every machine (SplitMix64).
class Dice {
  public:
    /// `Dice(userId, chartId)` gives a made-up player a result that never changes.
    explicit Dice(uint64_t seed, uint64_t salt = 0) : _state(seed) { _state = Next() ^ salt; }

    /// From `least` to `most`, both included; `least` when the range is empty.
    int Between(int least, int most) {
        return most <= least ? least : int(least + int64_t(Next() % uint64_t(int64_t(most) - least + 1)));
    }
    bool Chance(int percent) { return Between(0, 99) < percent; }
    /// One element of a list that is not empty.
    template <class List> auto Pick(const List& list) { return list.at(size_t(Between(0, int(list.size()) - 1))); }

  private:
    uint64_t Next() {
        uint64_t z = _state += 0x9e3779b97f4a7c15;
        z = (z ^ (z >> 30)) * 0xbf58476d1ce4e5b9;
        z = (z ^ (z >> 27)) * 0x94d049bb133111eb;
        return z ^ (z >> 31);
    }

    uint64_t _state;
};

} // namespace LocalServer
