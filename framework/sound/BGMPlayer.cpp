/*
 * Plays background music that repeats until stopped, and the song of a live, whose position it
 * tracks each frame. In BGMPlayer, Play chooses the cue, Begin starts it and has non-endless music
 * watched every frame, and Silence ends both the watching and the sound. Stop and Interrupt both
 * use Silence, but only Stop marks the cue as stopped, so an interrupted one comes back.
 */
#include "framework/sound/BGMPlayer.h"

namespace Zarodor::Sound {

void BGMPlayer::SetVolume(float value) {
    _player.SetVolume(value);
    _player.Apply();
}

void BGMPlayer::SetBandpassFilterParameters(float cofLow, float cofHigh) {
    _player.SetBandPass(cofLow, cofHigh);
    _player.Apply();
}

void BGMPlayer::SetFadeTime(int ms) {
    _fadeTime = ms;
    _player.SetFadeTimes(ms, ms);
}

bool BGMPlayer::Play(const CueInfo& cueInfo, int64_t startTime) {
    ++_decisions;
    const bool isSame = cueInfo.SheetName == _currentCue.SheetName && cueInfo.Id == _currentCue.Id;
    if ((isSame && !_isStopped) || cueInfo.SheetName.empty())
        return false;
    auto acb = CriUtility::GetOrAddAcb(cueInfo.SheetName, cueInfo.EncryptKey);
    const Cue* cue = acb ? acb->Find(cueInfo.Id) : nullptr;
    if (!cue)
        return false;

    if (cueInfo.SheetName != _currentCue.SheetName) {
        // The current sheet and the one before it stay registered: after A and B, starting C
        // removes A, while going back to A removes nothing.
        if (!_prevCueSheetName.empty() && _prevCueSheetName != cueInfo.SheetName)
            CueSheets::Remove(_prevCueSheetName);
        _prevCueSheetName = _currentCue.SheetName;
    }
    _currentCue = cueInfo;
    _length = cue->Length();
    _isStopped = false;
    _player.SetCue(acb, cueInfo.Id);
    // During an interruption the cue is only prepared; disposing the last Interrupt result starts
    // it from 0.
    if (_interruptions == 0)
        Begin(startTime);
    return true;
}

void BGMPlayer::Begin(int64_t startTime) {
    _loopDisposable.Dispose();
    Start(startTime);
    if (_length >= 0)
        RestartNearEnd();
}

void BGMPlayer::Start(int64_t startTime) {
    _player.SetStartTime(startTime);
    _playback = _player.Start();
    _isHeard = false;
}

void BGMPlayer::RestartNearEnd() {
    // Uses the playback position instead of a timer, because the music may have started in the middle, and may be
    // paused.
    int64_t restart = _fadeTime < _length ? _length - _fadeTime : _length;
    // With a length of 60000 and a fade of 2000, restart is 58000. It is captured here, so a later
    // SetFadeTime affects it only from the next Begin.
    _loopDisposable = EveryFrame().Subscribe([this, restart] {
        const int64_t time = _playback.Time();
        _isHeard |= time > 0;
        if (_isHeard && (time < 0 || time >= restart)) // music that cannot be decoded is not tried again
            Start(0);
    });
}

void BGMPlayer::Silence() {
    _loopDisposable.Dispose();
    _player.Stop();
}

void BGMPlayer::Stop() {
    ++_decisions;
    Silence();
    _isStopped = true;
}

Disposable BGMPlayer::Interrupt() {
    ++_interruptions;
    Silence();
    // Holds this, so the player must outlive the result.
    return Disposable([this] {
        if (--_interruptions == 0 && !_isStopped)
            Begin(0);
    });
}

Task<> MusicPlayer::Play(std::string cueSheetName, int cueId, float startTime, uint64_t encryptKey) {
    _time = 0;
    auto acb = CriUtility::GetOrAddAcb(cueSheetName, encryptKey);
    const Cue* cue = acb ? acb->Find(cueId) : nullptr;
    if (!cue)
        throw Error("there is no cue " + std::to_string(cueId) + " in the sheet " + cueSheetName);
    // An endless cue's -1 becomes -0.001, for which NormalizedTime returns 0.
    _length = float(cue->Length()) * 0.001f;
    _player.SetCue(acb, cueId);
    _player.SetStartTime(int64_t(startTime * 1000));
    _playback = _player.Start();
    do {
        co_await NextFrame({}, Phase::EarlyUpdate);
        OnUpdate();
    } while (!CriUtility::IsFinished(_playback));
}

// The maximum keeps time from running backwards: at 5000 ms with a latency of 0.1 s it is 4.9, and
// a lower position afterwards changes nothing.
void MusicPlayer::OnUpdate() { _time = std::max(_time, float(_playback.Time()) * 0.001f - _latency); }

} // namespace Zarodor::Sound
