/*
 * Keeps the clock of a live in step with what the player hears and moves the music when the live
 * is paused, rewound or mixed into another song. PlayAsync fades in the first song and then walks
 * through the transitions, updating the time correction that turns a position in the current song
 * into live time. Update runs each frame and advances the clock from that audible time, then
 * chooses the source of the music effect. A rewind takes the clock over until the music has
 * restarted.
 */
#include "client/live/play/SoundManager.h"

#include "client/app/sound/AutoEffectManager.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/options/Option.h"
#include "client/live/notes/NoteManager.h"
#include "engine/core/Time.h"
#include "engine/draw/Material.h"
#include "engine/input/TouchScript.h"
#include "framework/extensions/TransformExtensions.h"
#include "framework/input/InputBlockController.h"

COMPONENT(Zav::SoundManager)

namespace Zav {

void SoundManager::Initialize() {
    SoundManagerBase::Initialize();
    _se = std::make_unique<LiveSEPlayer>(true);
    // Uses the song's time for touches from now on, so that the first notes cannot be hit while the screen still opens.
    TouchScript::SetClock([song = Ptr(this)] { return song ? double(song->AudibleTime()) : -1; });
}

void SoundManager::SetCue(std::shared_ptr<const CueSheet> acb, float totalLength) {
    _bgmPlayer->SetCue(std::move(acb), 0);
    _length = totalLength;
}

Task<> SoundManager::PlayAsync(std::vector<std::shared_ptr<const DJTransitionBase>> transitions,
                               MusicMixMaster::Row firstMix) {
    SoundPlayer::BGM().Stop();
    _timeCorrection = _noteManager->TimeCorrectionArray().front();
    _fadeTime = firstMix->FadeStartTime();
    co_await FadeInAsync(firstMix);
    if (transitions.empty())
        co_return;
    _onChangedMusic.Publish(0);
    const CancellationToken token = DestroyToken();
    for (const auto& transition : transitions) {
        // Set before the mix begins, so that a rewind during it lands 0.3 seconds ahead of the
        // transition's start.
        _mixRewindTime = _timeCorrection + transition->TransitionStartTime() - 0.3f;
        _mixPlayer->SetCue(_noteManager->ChartDataList().at(size_t(mixCount) + 1)->Acb, 0);
        co_await MixAsync(transition, token);
        _timeCorrection = _noteManager->TimeCorrectionArray().at(size_t(mixCount));
    }
    _mixRewindTime = std::numeric_limits<float>::max();
}

// ---- the clock

float SoundManager::AudibleTime() const {
    const Option& option = Option::Current();
    const int64_t latency = IsWireless() ? option.BluetoothLatency : option.Latency;
    // With a correction of 10, a playback position of 5 seconds and latencies of 200 ms in total,
    // the result is 14.8.
    return _timeCorrection + float(_playback.Seconds() - double(latency + SoundPlayer::TimeStretchLatencyMs) * 0.001);
}

void SoundManager::UpdateTime(float speedRate) {
    float tick = AudibleTime();
    // The clock waits while the audible time is behind it, for example just after a restart, when
    // the latency has not yet passed.
    if (Time() < tick) {
        // At a rate of 0.5 and a frame of 0.02 seconds the clock gains 0.01. It catches up in one
        // step when the rate is 1 again.
        if (speedRate < 1)
            tick = Time() + Time::Delta() * speedRate;
        SetTime(tick, _soflanManager);
    }
    if (_seekBar && _length > 0)
        Zarodor::Extensions::SetSizeDeltaX(*_seekBar, (Time() - _fadeTime) * SeekBarMaxSize / _length);
    UpdateMeasurePosition();
    Material::SetGlobal("_MeasurePosition", MeasurePosition());
}

void SoundManager::Update() {
    if (!_bgmPlayer)
        return;
    if (IsPaused() || _isRewind)
        return UpdateEffect(nullptr, false);
    UpdateTime(_noteManager->SpeedRate());
    UpdateMusicEffect();
}

void SoundManager::UpdateMusicEffect() {
    constexpr int FirstRhythmic = 11;
    const Option& option = Option::Current();
    const SoundEffectType setting = IsWireless() ? option.BluetoothSliderSoundEffectType : option.SoundEffectType;
    auto isHeard = [&](int effectType) {
        return setting == SoundEffectType::On ||
               (setting == SoundEffectType::NonRhythmicOnly && effectType < FirstRhythmic);
    };
    if (AutoEffectManager* automatic = _noteManager->AutoEffects()) {
        // Tested before Update, so a type that changes there counts for the setting from the next
        // frame on.
        const bool wasHeard = isHeard(automatic->EffectType());
        automatic->Update(Time());
        UpdateEffect(wasHeard ? automatic : nullptr, wasHeard && automatic->IsChanged());
        return;
    }
    const Ptr<Note> note = _noteManager->EffectNote();
    const bool isAhead = note && IsReplaying() && note->Time() > Time(); // it is still held after a pause
    if (!note || isAhead || !isHeard(note->EffectType()))
        return UpdateEffect(nullptr, false);
    // A different next node means that the slide has passed one since the effect was last updated.
    UpdateEffect(note.Get(), note->Next != _effectNextNote);
    _effectNextNote = note->Next;
}

int SoundManager::TapTimingOffset() const {
    const Option& option = Option::Current();
    return IsWireless() ? option.BluetoothTapTimingOffset : option.TapTiming;
}

void SoundManager::SetSoundOutputDeviceType(Zav::SoundOutputDeviceType value) {
    if (value != SoundOutputDeviceType::BuiltinSpeaker && value != SoundOutputDeviceType::BluetoothDevice)
        throw Error("_soundOutputDeviceType is out of range: " + std::to_string(int(value)));
    _soundOutputDeviceType = value;
}

// ---- pause and rewind

void SoundManager::TogglePause() {
    const bool isPaused = !IsPaused();
    _playback.SetPaused(isPaused);
    if (isMixing)
        _mixPlayback.SetPaused(isPaused);
    _se->SetLoopPaused(isPaused);
}

void SoundManager::StartAt(float time) {
    _bgmPlayer->StopAtOnce();
    // The player expects milliseconds within the song: time 42.5 with a correction of 2 gives
    // 40500. Times before the song's start become 0.
    _bgmPlayer->SetStartTime(int64_t(std::max(0.f, time - _timeCorrection) * 1000));
    _playback = SoundPlayer::PlayWithTimeStretch(*_bgmPlayer);
}

Task<> SoundManager::RewindAsync(float time) {
    _isRewind = true;
    // Lives as long as the coroutine, so input stays blocked through the glide and the restart.
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    // Pausing again during a replay does not go back further: with 50 as the furthest point and
    // the clock at 49.5, this is 50 and the target is 49.
    const float from = std::min(time, std::max(_prevRewindTime, Time()));
    _prevRewindTime = from;
    const float target = std::min(std::max(_fadeTime, from - 1), _mixRewindTime);

    const CancellationToken token = DestroyToken();
    // Each frame closes a tenth of the remaining gap, so a gap of one second takes 44 frames. A
    // target ahead of the clock skips the loop.
    while (Time() - target >= 0.01f) {
        SetTime(Time() - (Time() - target) * 0.1f, _soflanManager);
        co_await NextFrame(token);
    }
    StartAt(target);
    // The second condition ends the wait if the playback is removed before it gets going.
    co_await Until([this] { return _playback.Time() > 0 || IsFinished(); }, token);
    MeasureIndex = 0; // counts the measures again
    restartMixFlag = isMixing;
    _se->SetLoopPaused(false);
    _isRewind = false;
}

void SoundManager::Rewind(float time) {
    // Drops the replay state of an earlier rewind, as this jump has no part to replay.
    _prevRewindTime = 0;
    SetTime(std::max(time, _fadeTime), _soflanManager);
    MeasureIndex = 0;
    StartAt(Time());
}

void SoundManager::OnEvaluated(Note& note, Evaluation evaluation) {
    if (evaluation <= Evaluation::Bad)
        SE().Play(note, evaluation);
}

} // namespace Zav
