#pragma once
#include "engine/sound/SoundFile.h"
#include "engine/sound/mixing/SampleRing.h"

#include <mutex>

namespace engine {

/// Writes what the mixer puts out to a wave file.
class SoundRecorder {
  public:
    void Start(const std::filesystem::path& file) {
        std::lock_guard lock(_mutex);
        _writer = std::make_unique<WaveWriter>(file);
        _ring.Release(_ring.Ready()); // left over from the previous recording
        _running = true;
    }
    void Stop() {
        _running = false;
        Write();
        std::lock_guard lock(_mutex);
        _writer = nullptr;
    }

    /// Runs on the audio thread. Drops samples when the writer is more than a second behind.
    void Record(std::span<const float> samples) {
        if (!_running)
            return;
        auto room = _ring.Room();
        if (room.size() < samples.size())
            return;
        std::ranges::copy(samples, room.begin());
        _ring.Commit(int(samples.size() / 2));
    }

    /// Writes the buffered samples to the file.
    void Write() {
        std::lock_guard lock(_mutex);
        if (!_writer)
            return;
        while (_ring.Ready() > 0) {
            auto samples = _ring.Front();
            _writer->Write(samples.data(), int(samples.size() / 2));
            _ring.Release(int(samples.size() / 2));
        }
    }

  private:
    std::mutex _mutex; // between the threads that write
    std::unique_ptr<WaveWriter> _writer;
    SampleRing _ring{SampleRate / SoundBlock::Frames * SoundBlock::Frames};
    std::atomic<bool> _running = false;
};

} // namespace engine
