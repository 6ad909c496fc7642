#pragma once
#include "engine/sound/mixing/SoundSource.h"

namespace engine {

/// Changes a source's speed without changing its pitch.
///
/// It copies segments of the source unchanged, and every 80 ms cross-fades to the segment that the tempo requires, at
/// the offset where the waveforms match best. At tempo 1 the output equals the source, and the tempo can change at any
/// time without a gap.
class TimeStretch {
  public:
    /// The output lags the reported position by this many frames (66 ms). Clocks that follow a stretched song subtract
    /// it.
    static constexpr int Latency = SampleRate * 66 / 1000;

    explicit TimeStretch(std::shared_ptr<SoundSource> source) : _source(std::move(source)) {}

    SoundSource::State GetState() const;
    /// Whether the last block read is past the initial silence of the latency.
    bool IsHeard() const { return _heard >= Latency + SoundBlock::Frames; }

    /// Fills a block and returns the number of frames by which the position advanced.
    double Read(SoundBlock& block, float tempo);

  private:
    static constexpr int Window = 16384; // frames of the source kept around the position

    /// Reads the source up to a frame; false when its data is late.
    bool Fetch(int64_t end);
    void CrossTo(int64_t target, int64_t reach);
    int64_t FindBestFit(int64_t target, int64_t reach) const;
    float Mono(int64_t frame) const { return _left[size_t(frame) % Window] + _right[size_t(frame) % Window]; }

    std::shared_ptr<SoundSource> _source;
    // A ring buffer that starts with the latency's silence.
    std::vector<float> _left = std::vector<float>(Window);
    std::vector<float> _right = std::vector<float>(Window);
    int64_t _fetched = Latency;
    int64_t _length = INT64_MAX; // known once the source has ended

    double _position = 0; // the ideal position according to the tempo
    int64_t _heard = 0;   // the position of the current segment
    int64_t _leaving = 0; // the position of the previous segment, during a cross-fade
    int _crossing = 0;    // frames left in the cross-fade
    int _untilCross = 0;  // frames until the next cross-fade
};

} // namespace engine
