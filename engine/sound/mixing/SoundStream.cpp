/*
 * Decodes a cue piece by piece into a ring on the feeder's thread, while the audio thread takes
 * blocks out of it. `Feed` repeats `Decode` until enough frames wait or the path is over, and
 * `GetState` judges by the ring's fill and two flags whether the sound can play.
 */
#include "engine/sound/mixing/SoundStream.h"

#include "engine/core/Error.h"
#include "engine/core/Log.h"

namespace engine {

SoundStream::SoundStream(std::shared_ptr<const CueSheet> sheet, const Cue& cue, const CuePath& path)
    : _sheet(std::move(sheet)), _cue(cue), _path(path) {}

SoundSource::State SoundStream::GetState() const {
    if (_failed)
        return State::Failed;
    bool complete = _complete; // read first, because nothing is decoded after it is set
    int ready = _ring.Ready();
    if (complete)
        return ready > 0 ? State::Ready : State::Ended;
    // A playing sound continues as soon as one block is ready; a new one waits for a small reserve.
    return ready >= (_ring.Taken() > 0 ? SoundBlock::Frames : 4096) ? State::Ready : State::Preparing;
}

int SoundStream::Read(SoundBlock& block) {
    auto samples = _ring.Front();
    int count = std::min(int(samples.size() / 2), SoundBlock::Frames);
    for (int i = 0; i < SoundBlock::Frames; ++i) {
        block.left[i] = i < count ? samples[size_t(i) * 2] : 0;
        block.right[i] = i < count ? samples[size_t(i) * 2 + 1] : 0;
    }
    _ring.Release(count);
    return count;
}

void SoundStream::Feed(int frames) {
    // The ring can't hold more, so the loop would never reach a larger request.
    frames = std::min(frames, _ring.Capacity());
    while (!_complete && !_failed && _ring.Ready() < frames) {
        try {
            Decode();
        } catch (const Error& error) {
            Log::Error(error.what());
            _failed = true;
        }
    }
}

void SoundStream::Decode() {
    if (!_decoder) {
        _decoder = _sheet->Open(_cue);
        if (_path.position > 0 && !_path.IsOver())
            _decoder->Seek(_path.position);
    }
    auto room = _ring.Room();
    // Zero or less if the path starts at or behind its end; then nothing is read and the stream
    // completes at once.
    int wanted = int(std::min<int64_t>({int64_t(room.size() / 2), 4096, _path.end - _path.position}));
    int count = wanted > 0 ? _decoder->Read(room.data(), wanted) : 0;
    if (count < wanted) {
        Log::Error(_sheet->Describe(_cue) + ": the sound ends at frame " + std::to_string(_path.position + count) +
                   " instead of " + std::to_string(_path.end));
        // Ends the path at the last frame that was decoded, without a loop, so that `IsOver` holds
        // below.
        _path.loops = false;
        _path.end = _path.position + count;
    }
    if (_path.Advance(count))
        _decoder->Seek(_path.position);
    _ring.Commit(count);
    // Set after the commit, so that a reader who sees the flag also finds the last frames in the
    // ring.
    if (_path.IsOver())
        _complete = true;
}

} // namespace engine
