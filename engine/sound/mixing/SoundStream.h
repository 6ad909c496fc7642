/*
 * Keeps decoded samples in a ring buffer between the decoder and the reader, with atomic flags for
 * completion and failure.
 */
#pragma once
#include "engine/sound/mixing/SampleRing.h"
#include "engine/sound/mixing/SoundSource.h"

namespace engine {

/// Streams a long cue, decoding ahead.
class SoundStream final : public SoundSource {
  public:
    SoundStream(std::shared_ptr<const CueSheet> sheet, const Cue& cue, const CuePath& path);

    State GetState() const override;
    int Read(SoundBlock& block) override;

    void Feed(int frames) override;

  private:
    void Decode();

    std::shared_ptr<const CueSheet> _sheet;
    // Held by reference, so the cue must outlive this object.
    const Cue& _cue;
    CuePath _path;
    std::unique_ptr<SoundDecoder> _decoder;

    SampleRing _ring{32768}; // two thirds of a second
    std::atomic<bool> _complete = false;
    std::atomic<bool> _failed = false;
};

} // namespace engine
