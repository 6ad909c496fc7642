#include "engine/sound/mixing/SoundFeeder.h"

namespace engine {

void SoundFeeder::Start() {
    if (_running.exchange(true))
        return;
    _thread = std::thread([this] { Run(); });
}

void SoundFeeder::Stop() {
    if (!_running.exchange(false))
        return;
    Wake();
    _thread.join();
}

void SoundFeeder::Add(std::shared_ptr<SoundStream> stream) {
    {
        std::lock_guard lock(_mutex);
        _streams.push_back(std::move(stream));
    }
    Wake();
}

void SoundFeeder::Feed(int frames) {
    thread_local std::vector<std::shared_ptr<SoundStream>> streams; // keeps its memory
    {
        std::lock_guard lock(_mutex);
        std::erase_if(_streams, [](auto& stream) { return stream.use_count() == 1; });
        streams = _streams;
    }
    for (auto& stream : streams)
        stream->Feed(frames);
    streams.clear();
    _recorder.Write();
}

void SoundFeeder::Run() {
    while (_running) {
        // Feeds every stream a little first, so that a new sound does not wait until the others are full.
        Feed(8192);
        Feed(INT32_MAX);
        std::unique_lock lock(_mutex);
        _wake.wait_for(lock, std::chrono::milliseconds(20), [this] { return std::exchange(_awake, false); });
    }
}

void SoundFeeder::Wake() {
    std::lock_guard lock(_mutex);
    _awake = true;
    _wake.notify_all();
}

} // namespace engine
