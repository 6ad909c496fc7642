#pragma once
#include "framework/sound/CriUtility.h"

#include <string>

namespace Zarodor::Sound {

/// Plays the cues of one sheet.
class SingleAcbPlayerBase {
  public:
    SingleAcbPlayerBase(std::string cueSheetName, uint64_t encryptKey)
        : _acb(CriUtility::GetOrAddAcb(cueSheetName, encryptKey)), _cueSheetName(std::move(cueSheetName)) {}
    virtual ~SingleAcbPlayerBase() = default;

    /// Also affects sounds that are playing.
    void SetVolume(float value);
    /// Loads the sheet afresh: after a download, or with another key.
    void ReloadAcb(uint64_t encryptKey);
    /// Unregisters the sheet's name. Playing sounds and other users keep the sheet.
    virtual void Dispose() { CueSheets::Remove(_cueSheetName); }
    void TogglePause(bool isPause) { _player.SetPaused(isPause); }
    void Stop() { _player.Stop(); }

  protected:
    /// An unknown cue plays nothing.
    template <class Cue> Playback PlayCue(const Cue& cue, bool loop) {
        if (!_player.SetCue(_acb, cue))
            return {};
        _player.SetLooping(loop);
        return _player.Start();
    }

    CuePlayer _player;
    std::shared_ptr<const CueSheet> _acb; ///< null when it could not be loaded

  private:
    std::string _cueSheetName;
};

/// Addresses cues by name, or by an enumeration of their ids.
template <class T = void> class SingleAcbPlayer : public SingleAcbPlayerBase {
  public:
    using SingleAcbPlayerBase::SingleAcbPlayerBase;
    Playback Play(T cueId, bool loop = false) { return PlayCue(int(cueId), loop); }
    bool Exists(T cueId) const { return _acb && _acb->Find(int(cueId)); }
    /// Decodes a short cue now instead of in the frame in which it first plays.
    void Prepare(T cueId) const {
        if (const Cue* cue = _acb ? _acb->Find(int(cueId)) : nullptr)
            _acb->Clip(*cue);
    }
};

template <> class SingleAcbPlayer<void> : public SingleAcbPlayerBase {
  public:
    using SingleAcbPlayerBase::SingleAcbPlayerBase;
    Playback Play(const std::string& cueName, bool loop = false) { return PlayCue(std::string_view(cueName), loop); }
    bool Exists(const std::string& cueName) const { return _acb && _acb->Find(std::string_view(cueName)); }
};

/// Fades from one effect to the next.
class SEPlayer : public SingleAcbPlayer<> {
  public:
    SEPlayer(std::string cueSheetName, uint64_t encryptKey) : SingleAcbPlayer(std::move(cueSheetName), encryptKey) {
        _player.SetCrossFading(true);
    }
    float FadeTime() const { return float(_fadeTime); } ///< milliseconds
    void SetFadeTime(int ms) {
        _fadeTime = ms;
        _player.SetFadeTimes(ms, ms);
    }

  private:
    int _fadeTime = 0;
};

/// A new voice cuts off the one before.
class VoicePlayer : public SingleAcbPlayer<> {
  public:
    using SingleAcbPlayer::SingleAcbPlayer;
    Playback Play(const std::string& cueName) {
        _player.Stop();
        return SingleAcbPlayer::Play(cueName, false);
    }
    /// The current level, for lip sync.
    float GetRms() { return _player.Level(); }
};

/// The voice interface of a speaking character.
class IVoiceController {
  public:
    virtual ~IVoiceController() = default;
    virtual void PlayVoice(const std::string& cueName, bool isLipSync) = 0;
    virtual void StopVoice() = 0;
    virtual void TogglePause(bool isPause) = 0;
    virtual void SetVolume(float value) = 0;
};

} // namespace Zarodor::Sound
