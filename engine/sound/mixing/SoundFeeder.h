#pragma once
#include "engine/sound/mixing/SoundRecorder.h"
#include "engine/sound/mixing/SoundStream.h"

#include <condition_variable>
#include <thread>

namespace engine {

/// Does what takes too long where the mixer renders: decodes streams ahead and writes the recording. While a sound
/// device pulls the mixer it has a thread of its own; else the mixer lets it work in between.
class SoundFeeder {
  public:
    ~SoundFeeder() { Stop(); }

    void Start();
    void Stop();
    bool IsRunning() const { return _running; }

    /// Feeds a stream for as long as somebody else holds it.
    void Add(std::shared_ptr<SoundStream> stream);

    /// Brings every stream so many frames ahead.
    void Feed(int frames);

    SoundRecorder& Recorder() { return _recorder; }

  private:
    void Run();
    void Wake();

    std::mutex _mutex;
    std::condition_variable _wake;
    bool _awake = false;
    std::vector<std::shared_ptr<SoundStream>> _streams;
    SoundRecorder _recorder;
    std::atomic<bool> _running = false;
    std::thread _thread;
};

} // namespace engine
