/*
 * Carries a sound from commands on the main thread to blocks on the audio thread. Each command
 * edits `_orders` and sends the whole struct through a mailbox. For each block `Mix` receives the
 * orders, updates the fades, reads the source directly or through the stretcher, and records the
 * position before `AddToBuses` applies filter and gains. The recorded history travels back through
 * a second mailbox, from which `Position` answers.
 */
#include "engine/sound/mixing/Voice.h"

namespace engine {

void SoundSettings::Pan(float degrees) {
    // Maps -45 to 45 degrees onto 0 to 90. The centre gives both channels a gain of 1, and hard
    // left gives 1.41 and 0, so the sum of the squares stays 2.
    float position = (std::clamp(degrees, -45.f, 45.f) + 45) * ToRadians;
    left = std::sqrt(2.f) * std::cos(position);
    right = std::sqrt(2.f) * std::sin(position);
}

Voice::Voice(std::shared_ptr<SoundSource> source, bool stretched, int64_t start, const SoundSettings& settings,
             std::shared_ptr<SoundMeter> meter)
    : _source(std::move(source)), _meter(std::move(meter)), _position(double(start)), _filter(settings.band) {
    if (stretched)
        _stretch = std::make_unique<TimeStretch>(_source);
    for (size_t i = 0; i < _sends.size(); ++i) // a bus may be made later, which the sound then joins without a click
        _sends[i] = SmoothValue(settings.sends[i]);
    // Sends the first orders, so that `Mix` starts with these settings and not the defaults.
    SetSettings(settings);
}

void Voice::SetSettings(const SoundSettings& settings) {
    _orders.settings = settings;
    _newOrders.Send(_orders);
}

void Voice::SetPaused(bool paused) {
    _orders.paused = paused;
    _newOrders.Send(_orders);
}

void Voice::FadeIn(float seconds) {
    _orders.fadesIn = true;
    _orders.fadeSeconds = seconds;
    // `Mix` compares this number, so a second fade with the same direction and length still
    // starts.
    ++_orders.fade;
    _newOrders.Send(_orders);
}

void Voice::FadeOut(float seconds) {
    // Compares whole lengths: during a fade-out of 2 s, a call with 3 changes nothing and one with
    // 0.5 takes over.
    if (!_orders.fadesIn && _orders.fadeSeconds <= seconds)
        return; // it ends sooner already
    _orders.fadesIn = false;
    _orders.fadeSeconds = seconds;
    ++_orders.fade;
    _newOrders.Send(_orders);
}

// Keeping the largest answer makes the result monotonic: if the history gives 500 and then 480,
// both calls return 500.
double Voice::Position(double frame) { return _lastPlace = std::max(_lastPlace, _newHistory.Receive().At(frame)); }

bool Voice::Mix(MixTarget& target) {
    const Orders& orders = _newOrders.Receive();
    // Stays true while the source is preparing, because nothing enters the history until then. The
    // fades are therefore set up anew and lose no time to loading.
    bool begins = _history.IsEmpty();
    if (begins) {
        // Without a fade order the sound starts at full volume. Otherwise it starts silent, and
        // the count of 0 below makes the order look new.
        _fade = Fade(orders.fade ? 0 : 1);
        _running = Fade(orders.paused ? 0 : 1);
        _fadeCount = 0;
    }
    if (std::exchange(_fadeCount, orders.fade) != orders.fade)
        _fade.Start(orders.fadesIn ? 1 : 0, orders.fadeSeconds);
    _running.Start(orders.paused ? 0 : 1, Fade::Shortest);
    // `_fade` advances only in `AddToBuses`, which a paused voice does not reach. Without the
    // check of `_running`, a voice faded out during a pause would never finish.
    if (!orders.fadesIn && (_fade.IsSilent() || _running.IsSilent()))
        return false;

    SoundBlock block;
    double moved = 0;
    switch (_stretch ? _stretch->GetState() : _source->GetState()) {
    case SoundSource::State::Failed:
        _failed = true;
        return false;
    case SoundSource::State::Ended:
        return false;
    case SoundSource::State::Preparing:
        if (begins)
            return true;
        break; // its data is late, so the sound waits
    case SoundSource::State::Ready:
        if (!_running.IsSilent())
            moved = _stretch ? _stretch->Read(block, orders.settings.tempo) : _source->Read(block);
        break;
    }

    // Pairs the first frame of the block with the position before it advances, plus the speed: 48
    // frames moved in a block of 32 give 1.5. A block without movement records speed 0.
    if (_history.Add(target.frame, _position, moved / SoundBlock::Frames))
        _newHistory.Send(_history);
    if (begins)
        _state.store(State::Playing, std::memory_order_release);
    _position += moved;
    if (moved > 0)
        AddToBuses(block, orders, target);
    return true;
}

void Voice::AddToBuses(SoundBlock& block, const Orders& orders, MixTarget& target) {
    const SoundSettings& settings = orders.settings;
    _filter.Apply(block, settings.band);
    Ramp volume = _volume.Follow(settings.volume * target.CategoryVolume(settings.category));
    // Holds a fade-in until there is something to hear; a short one would otherwise pass unheard.
    // A fade-out still runs, so that the voice can end.
    bool waits = _stretch && !_stretch->IsHeard() && orders.fadesIn; // a stretched sound begins with silence
    volume = volume * _running.Next() * (waits ? _fade.Now() : _fade.Next());
    block.Scale(volume * _left.Follow(settings.left), volume * _right.Follow(settings.right));
    // Measures after volume, pan and fades, but before the sends.
    _meter->Record(block, target.frame);
    for (size_t i = 0; i < target.busCount; ++i)
        if (settings.sends[i] != 0 || _sends[i].Value() != 0)
            target.buses[i].Add(block, _sends[i].Follow(settings.sends[i]));
}

} // namespace engine
