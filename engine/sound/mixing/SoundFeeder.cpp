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

void SoundFeeder::Add(std::shared_ptr<SoundSource> source) {
    {
        std::lock_guard lock(_mutex);
        _sources.push_back(std::move(source));
    }
    Wake();
}

void SoundFeeder::Feed(int frames) {
    thread_local std::vector<std::shared_ptr<SoundSource>> sources; // keeps its memory
    {
        std::lock_guard lock(_mutex);
        std::erase_if(_sources, [](auto& source) { return source.use_count() == 1; });
        sources = _sources;
    }
    for (auto& source : sources)
        source->Feed(frames);
    sources.clear();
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
