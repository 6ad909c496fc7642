#include "client/app/sound/SoundManagerBase.h"

#include "client/app/sound/SoundPlayer.h"

COMPONENT(Zav::SoundManagerBase)

namespace Zav {
namespace {

/// The playback position in seconds of the song.
float TimeOf(const Playback& playback) { return float(playback.Time()) * 0.001f; }

void SetVolume(CuePlayer& player, float volume) {
    player.SetVolume(volume);
    player.Apply();
}

} // namespace

void SoundManagerBase::Initialize() {
    _bgmPlayer = std::make_unique<CuePlayer>();
    _mixPlayer = std::make_unique<CuePlayer>();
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

void SoundManagerBase::UpdateEffect(const IEffectData* effectData, bool forceUpdate) {
    const bool isOther = std::exchange(_effectData, effectData) != effectData;
    _effects->Update(*_bgmPlayer, effectData, forceUpdate || isOther, MeasureLength());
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
    _effects->Update(*_bgmPlayer, nullptr, false, 0); // from now on the effects apply to the next song's player
    std::swap(_bgmPlayer, _mixPlayer);
    std::swap(_playback, _mixPlayback);
    isMixing = false;
    _onChangedMusic.Publish(++mixCount);
}

Task<> SoundManagerBase::LineUpAsync(std::shared_ptr<const DJTransitionBase> transition, CancellationToken token) {
    constexpr float Early = 0.1f; // seconds of the next song that are played silently while it buffers
    isMixing = false;
    _mixPlayback.StopAtOnce();
    const float cue = transition->NextSongCuePoint(), begin = std::max(0.f, cue - Early);
    _mixPlayer->SetStartTime(int64_t(begin * 1000));
    _mixPlayer->SetTempo(transition->NextSongTempo());
    _mixPlayer->SetVolume(0);
    _mixPlayback = SoundPlayer::PlayWithTimeStretch(*_mixPlayer);
    co_await Until([this, begin] { return TimeOf(_mixPlayback) > begin; }, token);
    _mixPlayback.SetPaused(true);

    // Both songs must be playing when the transition begins, so the next one resumes earlier by the time that it is
    // behind its cue point.
    const float ahead = (cue - TimeOf(_mixPlayback)) / transition->NextSongTempo();
    const float start = transition->TransitionStartTime() - ahead;
    co_await Until([this, start] { return !_playback.IsPaused() && TimeOf(_playback) + Time::Delta() / 2 >= start; },
                   token);
    _mixPlayback.SetPaused(false);
    isMixing = true;
}

} // namespace Zav
