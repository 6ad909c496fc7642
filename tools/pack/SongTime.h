#pragma once
#include "tools/pack/Namespace.h"

#include <filesystem>
#include <string_view>
#include <vector>

namespace Packing {

/// Turns the bars and beats of a song into seconds, by the tempos in the text of its score.
class SongTime {
  public:
    explicit SongTime(const std::filesystem::path& score);

    /// "12:3.5" or "12:2+1/3": the bar and the beat in it, both from 1. Beats are quarters, four to a bar.
    float At(std::string_view place) const { return SecondsOf(ReadBeat(place)); }
    std::vector<float> BarLines() const;

    /// Quarters since the beginning of the first bar.
    static double ReadBeat(std::string_view place);
    float SecondsOf(double beat) const;

  private:
    struct Tempo {
        int bar;
        double perMinute;
    };

    std::vector<Tempo> _tempos;
    double _offset = 0.5; ///< where the first bar begins, in seconds
    int _bars = 0;
};

} // namespace Packing
