#pragma once
#include "engine/sound/mixing/SoundSource.h"

namespace engine {

/// Plays a source faster or slower at its own pitch.
///
/// It copies pieces of the source as they are, and every 80 ms crosses over to the piece that the tempo asks for, where
/// the two waves fit best. So at tempo 1 the sound is the source itself, and the tempo can change at any time without a
/// gap.
class TimeStretch {
  public:
    /// What is heard lies so many frames behind the place that is reported: 66 ms, which clocks that follow a stretched
    /// song subtract.
    static constexpr int Latency = SampleRate * 66 / 1000;

    explicit TimeStretch(std::shared_ptr<SoundSource> source) : _source(std::move(source)) {}

    SoundSource::State GetState() const;
    /// Whether the block that was read last lies behind the silence of the latency.
    bool IsHeard() const { return _heard >= Latency + SoundBlock::Frames; }

    /// Fills a block; gives the number of frames by which the place moved on.
    double Read(SoundBlock& block, float tempo);

  private:
    static constexpr int Window = 16384; // frames of the source that are kept, around the place

    /// Reads the source up to a frame; false when its data is late.
    bool Fetch(int64_t end);
    void CrossTo(int64_t target, int64_t reach);
    int64_t FindBestFit(int64_t target, int64_t reach) const;
    float Mono(int64_t frame) const { return _left[size_t(frame) % Window] + _right[size_t(frame) % Window]; }

    std::shared_ptr<SoundSource> _source;
    // Frame n lies at n modulo the window. The silence of the latency comes first.
    std::vector<float> _left = std::vector<float>(Window);
    std::vector<float> _right = std::vector<float>(Window);
    int64_t _fetched = Latency;
    int64_t _length = INT64_MAX; // known once the source has ended

    double _place = 0;    // where the tempo has led
    int64_t _heard = 0;   // where the copied piece is
    int64_t _leaving = 0; // where the piece before is, while the two cross
    int _crossing = 0;    // frames that they still cross
    int _untilCross = 0;  // frames to the next crossing
};

} // namespace engine
