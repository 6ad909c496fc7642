#pragma once
#include "engine/core/Disposable.h"
#include "framework/sound/BGMPlayer.h"
#include "framework/sound/SingleAcbPlayer.h"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Zarodor::ADV {

/// The music, effects and voices of one story. Volumes follow its `ADVPlayParams`.
class ADVSoundManager {
  public:
    static constexpr const char* SeCueSheetName = "AdvSE";

    /// With an empty name the story has no voices.
    explicit ADVSoundManager(const std::string& voiceCueSheetName);
    ADVSoundManager(const ADVSoundManager&) = delete;
    ADVSoundManager& operator=(const ADVSoundManager&) = delete;
    ~ADVSoundManager();

    Playback PlayVoice(const std::string& cueName);
    /// Replays a voice for the backlog, on a player of its own.
    Playback PlayLogVoice(const std::string& cueName);
    void StopVoice();
    void StopLogVoice();
    void StopCharacterVoices();
    void StopAllVoices();

    /// Seconds; none for the default.
    void SetBGMFadeTime(std::optional<float> fadeTime);
    /// Plays cue 0 of a sheet in the music folder, or cue 3 of the sheet "folder/sheet(3)". The music table applies.
    void PlayBGM(const std::string& bgmName);
    /// The cue that `PlayBGM` plays for a name.
    static Sound::BGMPlayer::CueInfo FindBGM(const std::string& bgmName);
    void PlayBGM(const std::string& cueName, int cueId);
    void StopBGM() { _bgmPlayer->Stop(); }

    void SetSEFadeTime(std::optional<float> fadeTime);
    Playback PlaySE(const std::string& cueName);
    /// The effect table does not apply.
    void PlayLoopSE(const std::string& cueName) { _sePlayer.Play(cueName, true); }
    void StopSE() { _sePlayer.Stop(); }

    void TogglePause(bool isPause);

    /// The story's voice volume, stops and pauses reach the controller until it is removed or destroyed.
    void AddCharacterVoiceController(const std::string& characterName, Ptr<Sound::IVoiceController> voiceController);
    bool RemoveCharacterVoiceController(const std::string& characterName) {
        return _characterVoices.erase(characterName) > 0;
    }
    Ptr<Sound::IVoiceController> GetCharacterVoiceController(const std::string& characterName) const;

    /// Stops effects and voices, once. The music continues.
    void OnDestroy();

    float DefaultBgmFadeTime() const { return _defaultBgmFadeTime; }
    float DefaultSeFadeTime() const { return _defaultSeFadeTime; }
    const std::string& VoiceCueSheetName() const { return _voiceCueSheetName; }

  private:
    std::vector<Sound::SingleAcbPlayerBase*> VoicePlayers();
    void SetVoiceVolume(float volume);

    std::string _voiceCueSheetName;
    std::optional<Sound::VoicePlayer> _voicePlayer;
    std::optional<Sound::SingleAcbPlayer<>> _logVoicePlayer;
    Sound::SEPlayer _sePlayer;
    std::shared_ptr<Sound::BGMPlayer> _bgmPlayer;
    std::vector<Disposable> _disposables;
    std::map<std::string, Ptr<Sound::IVoiceController>> _characterVoices;
    float _defaultBgmFadeTime, _defaultSeFadeTime, _voiceVolume = 1;
};

} // namespace Zarodor::ADV
