#pragma once
#include "engine/sound/CueSheet.h"
#include "engine/sound/mixing/SoundBlock.h"

#include <atomic>

namespace engine {

/// The sample source of a voice. It is created on the main thread and read on the audio thread.
class SoundSource {
  public:
    enum class State { Preparing, Ready, Ended, Failed };

    virtual ~SoundSource() = default;

    virtual State GetState() const = 0;

    /// Fills a block and returns the number of frames read. The rest is silence: the sound has ended, or its data is
    /// late.
    virtual int Read(SoundBlock& block) = 0;

    /// Decodes until that many frames are ready, or more is impossible. Runs on the feeder's thread.
    virtual void Feed(int frames) = 0;
};

/// The order in which the frames of a cue are played.
struct CuePath {
    int64_t loopStart = 0;
    int64_t end = 0;
    bool loops = false;
    int64_t position = 0; ///< the next frame

    /// `looping` loops a cue that has no loop of its own.
    CuePath(const Cue& cue, int64_t start, bool looping)
        : loopStart(cue.loopStart), end(cue.IsEndless() ? cue.loopEnd : cue.frames),
          loops((cue.IsEndless() || looping) && cue.frames > 0), position(std::max<int64_t>(start, 0)) {
        if (loops && position >= end)
            position = loopStart + (position - loopStart) % (end - loopStart);
    }

    bool IsOver() const { return position >= end; }
    /// Advances by at most `end - position`; returns true when it wrapped to the loop's start.
    bool Advance(int64_t frames) {
        position += frames;
        if (position < end || !loops)
            return false;
        position = loopStart;
        return true;
    }
};

/// Plays a short cue, which is decoded as a whole before it first plays.
class ClipSource final : public SoundSource {
  public:
    ClipSource(std::shared_ptr<const CueSheet> sheet, const Cue& cue, const CuePath& path)
        : _sheet(std::move(sheet)), _cue(cue), _path(path), _clip(_sheet->DecodedClip(cue)),
          _state(_clip ? State::Ready : State::Preparing) {}

    State GetState() const override {
        const State state = _state.load(std::memory_order_acquire);
        return state == State::Ready && _path.IsOver() ? State::Ended : state;
    }

    int Read(SoundBlock& block) override {
        int done = 0;
        while (done < SoundBlock::Frames && !_path.IsOver()) {
            int count = int(std::min<int64_t>(SoundBlock::Frames - done, _path.end - _path.position));
            const int16_t* samples = _clip->samples.data() + _path.position * 2;
            for (int i = 0; i < count; ++i) {
                block.left[done + i] = float(samples[i * 2]) / 32768;
                block.right[done + i] = float(samples[i * 2 + 1]) / 32768;
            }
            done += count;
            _path.Advance(count);
        }
        std::fill(block.left + done, std::end(block.left), 0.f);
        std::fill(block.right + done, std::end(block.right), 0.f);
        return done;
    }

    void Feed(int frames) override;

  private:
    std::shared_ptr<const CueSheet> _sheet;
    const Cue& _cue;
    CuePath _path;
    std::shared_ptr<const SoundClip> _clip;
    std::atomic<State> _state;
};

} // namespace engine
