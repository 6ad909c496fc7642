#pragma once
#include "engine/sound/mixing/SoundRecorder.h"
#include "engine/sound/mixing/SoundSource.h"

#include <condition_variable>
#include <thread>

namespace engine {

/// Does the work that is too slow for the audio thread: decoding sounds and writing the recording. It has its own
/// thread while a device pulls the mixer; otherwise the mixer calls it between blocks.
class SoundFeeder {
  public:
    ~SoundFeeder() { Stop(); }

    void Start();
    void Stop();
    bool IsRunning() const { return _running; }

    /// Feeds a sound for as long as it has another owner.
    void Add(std::shared_ptr<SoundSource> source);

    /// Decodes every sound that many frames ahead.
    void Feed(int frames);

    SoundRecorder& Recorder() { return _recorder; }

  private:
    void Run();
    void Wake();

    std::mutex _mutex;
    std::condition_variable _wake;
    bool _awake = false;
    std::vector<std::shared_ptr<SoundSource>> _sources;
    SoundRecorder _recorder;
    std::atomic<bool> _running = false;
    std::thread _thread;
};

} // namespace engine
