/*
 * Plays a story's sounds and passes volume, pause and stop on to the players. The constructor
 * copies the user's volumes into the current ADVPlayParams and subscribes to them, so later
 * changes there reach the players. Effects and voices end in OnDestroy, while the music player is
 * the host's or a shared one and plays on. Music names go through ADVTable, so its tables have to
 * be loaded first.
 */
#include "framework/adv/sound/ADVSoundManager.h"

#include "engine/app/ScopedState.h"
#include "framework/adv/script/ADVUtility.h"
#include "framework/adv/settings/ADVFolderPath.h"
#include "framework/adv/settings/ADVPlayParams.h"
#include "framework/adv/settings/ADVTable.h"
#include "framework/extensions/CollectionExtensions.h"

namespace Zarodor::ADV {

namespace {

/// Outlives a story, so that its music plays on until a later story changes it.
std::shared_ptr<Sound::BGMPlayer> OwnBgmPlayer() {
    static PerApplication<std::shared_ptr<Sound::BGMPlayer>> player{
        [] { return std::make_shared<Sound::BGMPlayer>(); }};
    return *player;
}

// Negative times become 0; 0.25 seconds gives 250.
int ToMilliseconds(float seconds) { return std::max(0, Truncate(seconds * 1000)); }

} // namespace

ADVSoundManager::ADVSoundManager(const std::string& voiceCueSheetName)
    : _voiceCueSheetName(ADVFolderPath::VoiceFolderPath + "/" + voiceCueSheetName),
      _sePlayer(ADVFolderPath::SEFolderPath + "/" + SeCueSheetName, 0) {
    // Both voice players are made or neither; VoicePlayers relies on this and tests just one.
    if (!voiceCueSheetName.empty()) {
        _voicePlayer.emplace(_voiceCueSheetName, 0);
        _logVoicePlayer.emplace(_voiceCueSheetName, 0);
    }
    ADVPlayParams& params = ADVPlayParams::Instance();
    _bgmPlayer = params.BgmPlayer ? params.BgmPlayer : OwnBgmPlayer();
    _defaultBgmFadeTime = params.ConfigOrDefault().DefaultBgmFadeTime;
    _defaultSeFadeTime = params.ConfigOrDefault().DefaultSeFadeTime;

    // Set before subscribing: the host's music is playing and must not dip to 0.
    const ADVUserConfig user = params.UserConfig ? *params.UserConfig : ADVUserConfig();
    params.VoiceVolume.SetValue(user.VoiceVolume);
    params.SeVolume.SetValue(user.SeVolume);
    params.BgmVolume.SetValue(user.BgmVolume);
    _disposables = {params.VoiceVolume.Subscribe([this](float volume) { SetVoiceVolume(volume); }),
                    params.SeVolume.Subscribe([this](float volume) { _sePlayer.SetVolume(volume); }),
                    params.BgmVolume.Subscribe([this](float volume) { _bgmPlayer->SetVolume(volume); })};
}

// The subscriptions capture this, so they must end with the manager even if OnDestroy was not
// called. After OnDestroy the list is empty.
ADVSoundManager::~ADVSoundManager() {
    for (const Disposable& subscription : _disposables)
        subscription.Dispose();
}

// Without a voice sheet the caller gets a default Playback and needs no check of its own.
Playback ADVSoundManager::PlayVoice(const std::string& cueName) {
    return _voicePlayer ? _voicePlayer->Play(cueName) : Playback();
}

Playback ADVSoundManager::PlayLogVoice(const std::string& cueName) {
    return _logVoicePlayer ? _logVoicePlayer->Play(cueName) : Playback();
}

void ADVSoundManager::StopVoice() {
    if (_voicePlayer)
        _voicePlayer->Stop();
}

void ADVSoundManager::StopLogVoice() {
    if (_logVoicePlayer)
        _logVoicePlayer->Stop();
}

void ADVSoundManager::StopCharacterVoices() {
    // An entry stays in the map when its controller is destroyed, hence the test.
    for (const auto& [name, controller] : _characterVoices)
        if (controller)
            controller->StopVoice();
}

void ADVSoundManager::StopAllVoices() {
    StopCharacterVoices();
    StopVoice();
    StopLogVoice();
}

void ADVSoundManager::SetBGMFadeTime(std::optional<float> fadeTime) {
    _bgmPlayer->SetFadeTime(ToMilliseconds(fadeTime.value_or(_defaultBgmFadeTime)));
}

void ADVSoundManager::PlayBGM(const std::string& bgmName) { _bgmPlayer->Play(FindBGM(bgmName), 0); }

// A number in brackets at the end selects the cue, and the rest is the full sheet path:
// "folder/sheet(3)" gives sheet "folder/sheet" and cue 3. Other names get the music folder in
// front, so "theme" becomes "adv/ondemand/bgm/theme" with the default folder.
Sound::BGMPlayer::CueInfo ADVSoundManager::FindBGM(const std::string& bgmName) {
    const std::string name = ADVTable::Resolve(ADVTable::BGM(), bgmName);
    const size_t open = name.rfind('(');
    const bool namesCue =
        open != name.npos && name.ends_with(')') && name.find_first_not_of("0123456789", open + 1) == name.size() - 1;
    // Empty brackets pass the test above but do not parse, nor does a number too large for int.
    // Such a name is treated like one without a cue.
    if (const auto cueId =
            namesCue ? ADVUtility::ParseInt(name.substr(open + 1, name.size() - open - 2)) : std::nullopt)
        return {name.substr(0, open), *cueId};
    return {ADVFolderPath::BGMFolderPath + "/" + name};
}

// Unlike the other overload, this one neither adds the music folder nor reads a cue number from
// the name.
void ADVSoundManager::PlayBGM(const std::string& cueName, int cueId) {
    _bgmPlayer->Play(ADVTable::Resolve(ADVTable::BGM(), cueName), cueId, 0, 0);
}

void ADVSoundManager::SetSEFadeTime(std::optional<float> fadeTime) {
    _sePlayer.SetFadeTime(ToMilliseconds(fadeTime.value_or(_defaultSeFadeTime)));
}

Playback ADVSoundManager::PlaySE(const std::string& cueName) {
    return _sePlayer.Play(ADVTable::Resolve(ADVTable::SE(), cueName));
}

// The pause also reaches the music player, which outlives the story. OnDestroy does not resume it,
// so a pause has to be lifted by a call with false.
void ADVSoundManager::TogglePause(bool isPause) {
    _sePlayer.TogglePause(isPause);
    for (const auto& [name, controller] : _characterVoices)
        if (controller)
            controller->TogglePause(isPause);
    _bgmPlayer->TogglePause(isPause);
    for (auto* player : VoicePlayers())
        player->TogglePause(isPause);
}

void ADVSoundManager::AddCharacterVoiceController(const std::string& characterName,
                                                  Ptr<Sound::IVoiceController> voiceController) {
    // SetVoiceVolume reaches only controllers already in the map, so a new one gets the current
    // volume here. The controller must not be null. One already under that name is replaced
    // without being stopped.
    voiceController->SetVolume(_voiceVolume);
    _characterVoices[characterName] = voiceController;
}

Ptr<Sound::IVoiceController> ADVSoundManager::GetCharacterVoiceController(const std::string& characterName) const {
    return Extensions::GetOrDefault(_characterVoices, characterName);
}

void ADVSoundManager::OnDestroy() {
    // The list doubles as the sign that the manager is still in use: the constructor fills it and
    // the first call empties it, so a second call does nothing.
    if (_disposables.empty())
        return;
    // Subscriptions end before the players are disposed, so no volume change can reach a disposed
    // player.
    for (const Disposable& subscription : std::exchange(_disposables, {}))
        subscription.Dispose();
    StopSE();
    StopAllVoices();
    _sePlayer.Dispose();
    for (auto* player : VoicePlayers())
        player->Dispose();
}

std::vector<Sound::SingleAcbPlayerBase*> ADVSoundManager::VoicePlayers() {
    if (!_voicePlayer)
        return {};
    return {&*_voicePlayer, &*_logVoicePlayer};
}

void ADVSoundManager::SetVoiceVolume(float volume) {
    _voiceVolume = volume;
    for (auto* player : VoicePlayers())
        player->SetVolume(volume);
    for (const auto& [name, controller] : _characterVoices)
        if (controller)
            controller->SetVolume(volume);
}

} // namespace Zarodor::ADV
