/*
 * Gets a cue's whole clip on the feeder's thread and publishes the outcome through the state.
 */
#include "engine/sound/mixing/SoundSource.h"

#include "engine/core/Error.h"
#include "engine/core/Log.h"

namespace engine {

void ClipSource::Feed(int) {
    if (_state.load(std::memory_order_relaxed) != State::Preparing)
        return;
    try {
        _clip = _sheet->Clip(_cue);
        // Stored after `_clip`, so a thread that acquires Ready also sees the clip.
        _state.store(State::Ready, std::memory_order_release);
    } catch (const Error& error) {
        Log::Error(error.what());
        _state = State::Failed;
    }
}

} // namespace engine
