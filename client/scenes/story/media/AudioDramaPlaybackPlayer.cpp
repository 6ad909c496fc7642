#include "client/scenes/story/media/AudioDramaPlaybackPlayer.h"

#include "engine/core/Text.h"
#include "engine/core/Time.h"
#include "framework/Config.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/sound/CriUtility.h"

namespace Zav {

// ---- loading

Task<std::shared_ptr<AudioDramaPlaybackPlayer>> AudioDramaPlaybackPlayer::CreateAsync(std::string acbFileName,
                                                                                      int cueId) {
    if (acbFileName.empty())
        co_return nullptr;
    const std::string sheetName = ToCueSheetName(acbFileName);
    const auto acb = co_await TryLoadCueSheetAsync(sheetName);
    if (const Cue* cue = acb ? TryResolveCue(*acb, ToCueName(acbFileName), cueId) : nullptr)
        co_return std::make_shared<AudioDramaPlaybackPlayer>(sheetName, acb, *cue);
    RemoveCueSheetIfLoaded(sheetName);
    co_return nullptr;
}

Task<std::shared_ptr<const CueSheet>> AudioDramaPlaybackPlayer::TryLoadCueSheetAsync(std::string cueSheetName) {
    // Only paths in the server's file list are downloaded, so a name cannot refer to a file outside the sound folder.
    const std::string path = Zarodor::Config::Instance().SoundFilePath + '/' + cueSheetName + ".acb";
    if (!co_await Zarodor::AssetManagement::RevisionManager::Instance().DownloadAsync(path))
        co_return nullptr;
    co_return Zarodor::Sound::CriUtility::GetOrAddAcb(cueSheetName, 0);
}

std::string AudioDramaPlaybackPlayer::ToCueSheetName(const std::string& acbFileName) {
    return std::string(CueSheetDirectory) + '/' + ToCueName(acbFileName);
}

std::string AudioDramaPlaybackPlayer::ToCueName(const std::string& acbFileName) {
    constexpr std::string_view Suffix = ".acb";
    return ToLower(acbFileName).ends_with(Suffix) ? acbFileName.substr(0, acbFileName.size() - Suffix.size())
                                                  : acbFileName;
}

const Cue* AudioDramaPlaybackPlayer::TryResolveCue(const CueSheet& acb, const std::string& cueName, int cueId) {
    if (const Cue* cue = cueId != 0 ? acb.Find(cueId) : nullptr)
        return cue;
    if (const Cue* cue = cueName.empty() ? nullptr : acb.Find(cueName))
        return cue;
    return acb.Cues().empty() ? nullptr : &acb.Cues().front();
}

AudioDramaPlaybackPlayer::AudioDramaPlaybackPlayer(std::string cueSheetName, std::shared_ptr<const CueSheet> acb,
                                                   const Cue& cue)
    : _acb(std::move(acb)), _cueSheetName(std::move(cueSheetName)), _cueName(cue.name),
      _durationSeconds(ResolveDurationSeconds(cue)) {}

void AudioDramaPlaybackPlayer::Dispose() {
    StopPlayback();
    if (std::exchange(_acb, nullptr))
        RemoveCueSheetIfLoaded(_cueSheetName);
}

// ---- playing

void AudioDramaPlaybackPlayer::Reset() {
    _isPaused = false;
    Seek(0);
}

void AudioDramaPlaybackPlayer::StopPlayback() {
    _isPlaying = false;
    _player.StopAtOnce();
}

void AudioDramaPlaybackPlayer::PlayFromCurrentPosition() {
    _player.SetCue(_acb, _cueName);
    _player.SetStartTime(int64_t(_positionSeconds * 1000));
    _player.SetPaused(false);
    _playback = _player.Start();
    _isPlaying = true;
    BeginIgnoreAudioClock();
}

void AudioDramaPlaybackPlayer::BeginIgnoreAudioClock() {
    _ignoreAudioClockUntil = Time::RealNow() + IgnoreAudioClockSecondsAfterSeek;
}

void AudioDramaPlaybackPlayer::Tick() {
    if (_isPaused || !_isPlaying || Time::RealNow() < _ignoreAudioClockUntil)
        return;
    if (_playback.Status() == PlaybackStatus::Removed)
        return OnReachedEnd();
    if (const int64_t milliseconds = _playback.Time(); milliseconds > 0)
        _positionSeconds = float(milliseconds) / 1000;
    if (_durationSeconds > 0 && _positionSeconds >= _durationSeconds)
        OnReachedEnd();
}

void AudioDramaPlaybackPlayer::OnReachedEnd() {
    StopPlayback();
    _positionSeconds = 0;
    _isPaused = true;
}

void AudioDramaPlaybackPlayer::Seek(float seconds) {
    if (_durationSeconds > 0 && seconds >= _durationSeconds)
        return OnReachedEnd();
    StopPlayback();
    _positionSeconds = std::max(seconds, 0.f);
    if (!_isPaused)
        PlayFromCurrentPosition();
}

void AudioDramaPlaybackPlayer::TogglePause() {
    _isPaused = !_isPaused;
    if (_isPaused || _isPlaying)
        _player.SetPaused(_isPaused);
    else
        PlayFromCurrentPosition();
}

} // namespace Zav
