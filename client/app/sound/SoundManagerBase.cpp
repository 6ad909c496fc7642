#include "client/app/sound/SoundManagerBase.h"

#include "client/app/sound/SoundPlayer.h"

COMPONENT(Zav::SoundManagerBase)

namespace Zav {
namespace {

/// Where the next song must be for its beats to be heard with those of the current one. Stretching delays both by the
/// same part of a song, which lasts longer in a slower one.
float GetMixTime(const DJTransitionBase& transition, float time) {
    constexpr float Latency = SoundPlayer::TimeStretchLatencyMs * 0.001f;
    return transition.NextSongTimeAt(time) + Latency * (1 - transition.NextSongTempo());
}

/// The playback position in seconds of the song.
float TimeOf(const Playback& playback) { return float(playback.Seconds()); }

void SetVolume(CuePlayer& player, float volume) {
    player.SetVolume(volume);
    player.Apply();
}

} // namespace

void SoundManagerBase::Initialize() {
    _bgmPlayer = std::make_unique<CuePlayer>();
    _mixPlayer = std::make_unique<CuePlayer>();
    for (CuePlayer* player : {_bgmPlayer.get(), _mixPlayer.get()}) {
        player->SetSend(Mixer::Output, 0);
        player->SetSend(MusicEffects::Bus, 1);
    }
    _effects.emplace(_config);
}

// ---- bars

float SoundManagerBase::MeasureLength() const {
    const size_t next = size_t(MeasureIndex) + 1;
    return next < MeasureTimeList.size() ? MeasureTimeList[next] - MeasureTimeList[next - 1] : 0;
}

void SoundManagerBase::UpdateMeasurePosition() {
    const int last = int(MeasureTimeList.size()) - 1;
    while (MeasureIndex < last && MeasureTimeList[size_t(MeasureIndex) + 1] < Time())
        ++MeasureIndex;
    if (MeasureIndex >= last)
        return;
    const float length = MeasureLength();
    _measurePosition = length > 0 ? Clamp01((Time() - MeasureTimeList[size_t(MeasureIndex)]) / length) : 0;
}

MusicRhythm SoundManagerBase::GetRhythm() const {
    if (MeasureTimeList.size() < 2)
        return {};
    // The last measure has no end, so it goes on like the one before.
    const size_t index = std::min(size_t(MeasureIndex), MeasureTimeList.size() - 2);
    const float start = MeasureTimeList[index];
    const double heard = _playback.Seconds() + double(_timeCorrection) - SoundPlayer::TimeStretchLatencyMs * 0.001;
    return {.measureStart = Mixer::Main().AudibleFrame() + (double(start) - heard) * SampleRate,
            .measureSeconds = MeasureTimeList[index + 1] - start};
}

void SoundManagerBase::UpdateEffect(const IEffectData* effectData, bool forceUpdate) {
    if (_playback.Status() != PlaybackStatus::Playing || _playback.IsPaused())
        effectData = nullptr;
    const bool isOther = std::exchange(_effectData, effectData) != effectData;
    _effects->Update(effectData, forceUpdate || isOther, GetRhythm());
}

// ---- songs

Task<> SoundManagerBase::FadeInAsync(MusicMixMaster::Row firstMix) {
    const float start = firstMix->FadeStartTime();
    _bgmPlayer->SetStartTime(int64_t(start * 1000));
    _bgmPlayer->SetVolume(start > 0 ? 0 : 1);
    _playback = SoundPlayer::PlayWithTimeStretch(*_bgmPlayer);
    if (start <= 0)
        co_return;
    const float from = firstMix->FadeInTime(), to = firstMix->StartTime;
    for (CancellationToken token = DestroyToken();;) {
        co_await NextFrame(token);
        const float time = TimeOf(_playback);
        SetVolume(*_bgmPlayer, to > from ? Clamp01((time - from) / (to - from)) : 1);
        if (time >= to || _playback.Status() == PlaybackStatus::Removed)
            co_return;
    }
}

Task<> SoundManagerBase::MixAsync(std::shared_ptr<const DJTransitionBase> transition, CancellationToken token) {
    co_await LineUpAsync(transition, token);
    _onChangingMusic.Publish(mixCount);
    while (TimeOf(_mixPlayback) < transition->NextSongEndTime()) {
        if (std::exchange(restartMixFlag, false)) {
            // Sets the initial volumes and effects.
            transition->InvokeTransition(*_bgmPlayer, *_mixPlayer, transition->NextSongCuePoint());
            co_await LineUpAsync(transition, token);
        }
        transition->InvokeTransition(*_bgmPlayer, *_mixPlayer, TimeOf(_mixPlayback));
        co_await NextFrame(token);
    }
    _playback.StopAtOnce();
    transition->InvokeTransition(*_bgmPlayer, *_mixPlayer, transition->NextSongEndTime());
    _mixPlayer->SetTempo(1);
    SetVolume(*_mixPlayer, 1);
    std::swap(_bgmPlayer, _mixPlayer);
    std::swap(_playback, _mixPlayback);
    isMixing = false;
    _onChangedMusic.Publish(++mixCount);
}

Task<> SoundManagerBase::LineUpAsync(std::shared_ptr<const DJTransitionBase> transition, CancellationToken token) {
    constexpr float Early = 0.1f; // seconds of the next song that are played silently while it buffers
    constexpr float Preparation = 0.25f;
    isMixing = false;
    _mixPlayback.StopAtOnce();
    // A song that was loaded too late joins in the middle of the transition.
    const float latest = std::max(transition->TransitionStartTime(), TimeOf(_playback) + Preparation);
    const float cue = GetMixTime(*transition, latest), begin = std::max(0.f, cue - Early);
    _mixPlayer->SetStartTime(int64_t(begin * 1000));
    _mixPlayer->SetTempo(transition->NextSongTempo());
    _mixPlayer->SetVolume(0);
    _mixPlayback = SoundPlayer::PlayWithTimeStretch(*_mixPlayer);
    co_await Until([this, begin] { return TimeOf(_mixPlayback) > begin; }, token);
    _mixPlayback.SetPaused(true);

    // Both songs must be playing when the transition begins, so the next one resumes earlier by the time that it is
    // behind its cue point.
    const float ahead = (cue - TimeOf(_mixPlayback)) / transition->NextSongTempo();
    const float start = latest - ahead;
    co_await Until([this, start] { return !_playback.IsPaused() && TimeOf(_playback) + Time::Delta() / 2 >= start; },
                   token);
    _mixPlayback.SetPaused(false);
    isMixing = true;
    co_await CatchUpAsync(transition, token);
}

Task<> SoundManagerBase::CatchUpAsync(std::shared_ptr<const DJTransitionBase> transition, CancellationToken token) {
    // A sound can only begin with a frame. The next song makes up for the rest of it before it is heard.
    constexpr int Frames = 6;
    constexpr float Share = 0.5f, MostHaste = 0.5f;
    const float tempo = transition->NextSongTempo();
    for (int i = 0; i < Frames; ++i) {
        const float behind = GetMixTime(*transition, TimeOf(_playback)) - TimeOf(_mixPlayback);
        const float haste = Share * behind / std::max(tempo * Time::Delta(), 0.001f);
        _mixPlayer->SetTempo(tempo * (1 + std::clamp(haste, -MostHaste, MostHaste)));
        _mixPlayer->Apply();
        co_await NextFrame(token);
    }
    _mixPlayer->SetTempo(tempo);
    _mixPlayer->Apply();
}

} // namespace Zav
