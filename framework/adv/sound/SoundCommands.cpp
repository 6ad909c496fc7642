/*
 * Runs the sound commands of a script. Each one passes its values to the story's ADVSoundManager
 * and finishes at once, unless it is told to wait for an effect to end. Volumes are set in
 * ADVPlayParams, and the manager's subscriptions carry them to the players.
 */
#include "framework/adv/sound/SoundCommands.h"

#include "engine/core/Log.h"
#include "framework/adv/messages/ADVMessageManager.h"
#include "framework/adv/settings/ADVFolderPath.h"
#include "framework/adv/settings/ADVPlayParams.h"
#include "framework/adv/sound/ADVSoundManager.h"

namespace Zarodor::ADV {

namespace {

// A negative time selects the manager's default, while 0 is kept as a time of its own.
std::optional<float> UnlessNegative(float fadeTime) { return fadeTime >= 0 ? std::optional(fadeTime) : std::nullopt; }

} // namespace

Task<> ADVCommandBGM::DoCommandAsync() {
    ADVDebugLog::Log("音BGM コマンドを実行");
    ADVDebugLog::Log("BGM: " + _bgmName);
    const auto sound = Require<ADVSoundManager>();
    // Fade time and volume are set first so that they hold when the music starts. A volume of 50
    // becomes 0.5.
    sound->SetBGMFadeTime(UnlessNegative(_fadeTime));
    ADVPlayParams::Instance().BgmVolume.SetValue(float(_volume) / 100);
    sound->PlayBGM(_bgmName);
    return Done();
}

// Uses the same lookup as PlayBGM, so the file named here is the one that is played:
// "folder/sheet(3)" gives "plain/folder/sheet.acb".
std::vector<std::string> ADVCommandBGM::GetResourcePaths() {
    return {"plain/" + ADVSoundManager::FindBGM(_bgmName).SheetName + ".acb"};
}

Task<> ADVCommandSE::DoCommandAsync() {
    ADVDebugLog::Log("音SE コマンドを実行");
    ADVDebugLog::Log("SE: " + _cueName);
    // While skipping, the effect is left out altogether and the volume stays as it was.
    if (ADVPlayParams::Instance().ViewSpeed() <= 0)
        return Done();
    const auto sound = Require<ADVSoundManager>();
    // Goes back to the default, as an earlier stop command may have set another time.
    sound->SetSEFadeTime(std::nullopt);
    ADVPlayParams::Instance().SeVolume.SetValue(float(_volume) / 100);
    // A loop is never waited for, even with _waitFinish set, because it does not end by itself.
    if (_loop) {
        sound->PlayLoopSE(_cueName);
        return Done();
    }
    const Playback playback = sound->PlaySE(_cueName);
    return _waitFinish ? PauseAsync([playback] { return Sound::CriUtility::IsFinished(playback); }) : Done();
}

Task<> ADVCommandStopBGM::DoCommandAsync() {
    Log::Info("Stop BGM:");
    const auto sound = Require<ADVSoundManager>();
    sound->SetBGMFadeTime(UnlessNegative(_fadeTime));
    sound->StopBGM();
    return Done();
}

Task<> ADVCommandStopSE::DoCommandAsync() {
    const auto sound = Require<ADVSoundManager>();
    sound->SetSEFadeTime(UnlessNegative(_fadeTime));
    sound->StopSE();
    return Done();
}

Task<> ADVCommandStopSound::DoCommandAsync() {
    Log::Info("Stop Sound:");
    const auto sound = Require<ADVSoundManager>();
    // No fade time is set here, so the ones set last by other commands still apply.
    sound->StopBGM();
    sound->StopSE();
    sound->StopAllVoices();
    return Done();
}

Task<> ADVCommandVoice::DoCommandAsync() {
    ADVDebugLog::Log("音Voice コマンドを実行: " + _cueName);
    if (ADVPlayParams::Instance().PlayWithoutVoice) // the sheet may be there from an earlier reading
        return Done();
    const auto sound = Require<ADVSoundManager>();
    const auto messages = Require<ADVMessageManager>();
    messages->AddVoicePlayback(sound->PlayVoice(_cueName));
    // The action can run after this command has ended, so it holds its own copy of the cue name.
    messages->AppendVoiceAction([sound, cueName = _cueName] { sound->PlayLogVoice(cueName); });
    return Done();
}

} // namespace Zarodor::ADV

ADV_COMMAND("音BGM", Zarodor::ADV::ADVCommandBGM)
ADV_COMMAND("音SE", Zarodor::ADV::ADVCommandSE)
ADV_COMMAND("音BGM停止", Zarodor::ADV::ADVCommandStopBGM)
ADV_COMMAND("音SE停止", Zarodor::ADV::ADVCommandStopSE)
ADV_COMMAND("音停止", Zarodor::ADV::ADVCommandStopSound)
ADV_COMMAND("音Voice", Zarodor::ADV::ADVCommandVoice)
