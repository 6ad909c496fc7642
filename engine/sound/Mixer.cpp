/*
 * Mixes the playing voices through buses into blocks and hands these out in requests of any size.
 * `Play` owns each voice in `_voices` and pushes it to a lock-free list, which the rendering
 * thread moves to its own list `_playing` before each block. That thread only unlinks ended
 * voices; their memory is released by later calls of `Play` or `Clear`. The clock decides whether
 * the feeder has its own thread or works inside `Render`.
 */
#include "engine/sound/Mixer.h"

#include "engine/core/Error.h"
#include "engine/sound/mixing/SoundClock.h"

#if defined(__SSE__)
#include <xmmintrin.h>
#endif

namespace engine {
namespace {

/// While it exists, the processor treats denormal numbers as 0. They would make a fading echo a hundred times as
/// expensive as a loud one.
class TinyAsZero {
  public:
#if defined(__SSE__)
    TinyAsZero() : _before(_mm_getcsr()) { _mm_setcsr(_before | 0x8040); }
    // The mode belongs to the thread, which runs other code after rendering, so the earlier one is
    // restored.
    ~TinyAsZero() { _mm_setcsr(_before); }

  private:
    unsigned _before;
#endif
};

} // namespace

Mixer::Mixer() {
    constexpr size_t UsualVoices = 128;
    _voices.reserve(UsualVoices);
    for (auto& volume : _target.categoryVolumes)
        volume = 1;
    // The first bus gets index 0, which `MixBuses` takes for the output.
    Bus(Output);
}

Mixer::~Mixer() { SetClock(nullptr); }

Mixer& Mixer::Main() {
    static Mixer mixer;
    return mixer;
}

void Mixer::Render(float* samples, int frames) {
    TinyAsZero tinyAsZero;
    // Starts at 0, so without a feeder thread the first new block of every call is preceded by
    // feeding, and then every 33rd.
    int untilFed = 0;
    while (frames > 0) {
        if (_given == SoundBlock::Frames) {
            // If the feeder has no thread of its own, it runs here, often enough for the fastest time-stretched song.
            if (!_feeder.IsRunning() && untilFed-- == 0) {
                _feeder.Feed(16384);
                untilFed = 32;
            }
            RenderBlock();
            _given = 0;
        }
        // What a request leaves of a block waits for the next one. If blocks had 256 frames, a
        // request of 300 would take 44 of the second and leave 212.
        int count = std::min(frames, SoundBlock::Frames - _given);
        samples = std::copy_n(_block.begin() + _given * 2, count * 2, samples);
        _given += count;
        frames -= count;
        _frame.fetch_add(count, std::memory_order_release);
    }
}

void Mixer::RenderBlock() {
    TakeNewVoices();
    // Echoes end within seconds. After that there is nothing to mix until the next sound.
    if (_playing)
        _silence = 0;
    // During silence `_block` keeps the zeros that `MixBuses` filled in, while recording and the
    // frame count go on.
    if (_silence < 3 * SampleRate) {
        MixVoices();
        MixBuses();
    }
    _feeder.Recorder().Record(_block);
    _target.frame += SoundBlock::Frames;
}

void Mixer::MixVoices() {
    // Pairs with the release in `BusIndex`: each bus below this count is fully built.
    _target.busCount = _busCount.load(std::memory_order_acquire);
    for (size_t i = 0; i < _target.busCount; ++i)
        _target.buses[i] = {};
    // `link` is the pointer that leads to the voice, so the first one is removed like any other.
    // It is unlinked before `Finish`, because `FreeVoices` may release a voice as soon as it is
    // over.
    for (Voice** link = &_playing; Voice* voice = *link;) {
        if (voice->Mix(_target)) {
            link = &voice->_next;
        } else {
            *link = voice->_next;
            voice->Finish();
        }
    }
}

void Mixer::MixBuses() {
    SoundBlock& output = _target.buses[0];
    for (size_t i = 1; i < _target.busCount; ++i) {
        _buses[i]->Apply(_target.buses[i], _target.frame);
        output.Add(_target.buses[i]);
    }
    // Comes last, so that the output's own processing covers the sum of all buses.
    _buses[0]->Apply(output, _target.frame);

    float loudest = 0;
    for (int i = 0; i < SoundBlock::Frames; ++i) {
        // A limiter: it briefly lowers the volume of a block that is too loud instead of clipping it.
        float peak = std::max(std::abs(output.left[i]), std::abs(output.right[i]));
        // A peak of 2 lowers the factor to 0.5 at once, so no sample exceeds 1. Afterwards it
        // regains 0.05 % of the missing part with each frame.
        _limit = std::min(_limit + (1 - _limit) * 0.0005f, 1 / std::max(peak, 1.f));
        _block[size_t(i) * 2] = output.left[i] * _limit;
        _block[size_t(i) * 2 + 1] = output.right[i] * _limit;
        loudest = std::max(loudest, peak);
    }
    _silence = loudest > 1e-6f ? 0 : _silence + SoundBlock::Frames;
    if (_silence >= 3 * SampleRate)
        _block.fill(0);
}

void Mixer::TakeNewVoices() {
    Voice* oldest = nullptr;
    // Takes the whole list in one step. It has the newest voice first, so the loop reverses it: C,
    // B, A becomes A, B, C.
    for (Voice* voice = _newVoices.exchange(nullptr, std::memory_order_acquire); voice;) {
        Voice* next = voice->_next;
        voice->_next = oldest;
        oldest = voice;
        voice = next;
    }
    if (!oldest)
        return;
    Voice** end = &_playing;
    while (*end)
        end = &(*end)->_next;
    *end = oldest;
}

SoundBus& Mixer::Bus(std::string_view name) { return *_buses[BusIndex(name)]; }

size_t Mixer::BusIndex(std::string_view name) {
    size_t count = _busCount;
    for (size_t i = 0; i < count; ++i)
        if (_buses[i]->Name() == name)
            return i;
    if (count == _buses.size())
        throw Error("too many buses for " + std::string(name));
    // The bus must exist before the count is raised, since the rendering thread uses every bus
    // below the count. Buses are not removed here, so an index stays valid.
    _buses[count] = std::make_unique<SoundBus>(std::string(name));
    _busCount.store(count + 1, std::memory_order_release);
    return count;
}

void Mixer::SetCategoryVolume(int category, float volume) {
    if (category < 0 || size_t(category) >= _target.categoryVolumes.size())
        throw Error("there is no sound category " + std::to_string(category));
    _target.categoryVolumes[size_t(category)] = volume;
}

void Mixer::Play(std::shared_ptr<Voice> voice, std::shared_ptr<SoundSource> toFeed) {
    FreeVoices();
    if (toFeed)
        _feeder.Add(std::move(toFeed));
    // Ownership is stored first, as the lists hold plain pointers.
    Voice* added = _voices.emplace_back(std::move(voice)).get();
    added->_next = _newVoices.load(std::memory_order_relaxed);
    // A failed exchange writes the current head into `_next`, so the loop needs no body.
    while (
        !_newVoices.compare_exchange_weak(added->_next, added, std::memory_order_release, std::memory_order_relaxed)) {
    }
}

double Mixer::AudibleFrame() {
    if (!_clock)
        return double(Frame());
    return _clock->Heard(_clock->Now());
}

void Mixer::SetClock(std::shared_ptr<SoundClock> clock) {
    _clock = std::move(clock);
    if (_clock && _clock->IsRealTime())
        _feeder.Start();
    else
        _feeder.Stop();
}

void Mixer::FreeVoices() {
    std::erase_if(_voices, [](auto& voice) { return voice->GetState() == Voice::State::Over; });
}

void Mixer::Clear() {
    // Does the rendering thread's work on its lists, so `Render` must not run meanwhile.
    TakeNewVoices();
    for (; _playing; _playing = _playing->_next)
        _playing->Finish();
    FreeVoices();

    // The mixer outlives an application. The next one starts at full volume, and at the beginning of a block.
    for (auto& volume : _target.categoryVolumes)
        volume = 1;
    // Skips the unread rest of the block, so that `_frame` agrees with `_target.frame` again. It
    // adds 0 if the block was used up.
    _frame += SoundBlock::Frames - std::exchange(_given, SoundBlock::Frames);
}

} // namespace engine
