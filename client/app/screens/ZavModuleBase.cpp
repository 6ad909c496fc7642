/*
 * Runs the steps that the game's screens share when they open. Initialization locks the tutorial
 * buttons; the finishing methods then start the music, show the tips and render the buttons. The
 * scene name, derived from the class name, links the parts: it is the key of the music effect row,
 * of the tips images and of the saved list of tips already seen.
 */
#include "client/app/screens/ZavModuleBase.h"

#include "client/app/screens/TipsSaveData.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/app/tutorial/BeginnerMissionNavigationDisplayManager.h"
#include "client/app/tutorial/TutorialButton.h"
#include "client/data/player/BeginnersCurrentInfo.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/ui/popups/TipsPopUp.h"
#include "engine/core/Scene.h"
#include "engine/core/Text.h"
#include "shared/masters/SceneBGMEffectMaster.h"

using namespace Zav;

COMPONENT(Zav::ZavModuleBase)
TYPE_NAME(TipsSaveData)

namespace Zav {

// The result is also written to the save data, so renaming a class makes its tips appear again and
// detaches it from its effect row and images.
std::string ZavModuleBase::SceneName() const { return Replace(std::string(Class().ShortName()), "Presenter", ""); }

Task<> ZavModuleBase::InitializeAsync() { return SetAllTutorialButtonsLockAsync(); }

Task<> ZavModuleBase::FinishOpenAsync() {
    PlayMusic();
    // Not awaited, so the buttons are rendered while the tips may still be open.
    ShowTipsOnce().Forget();
    co_await RenderAllTutorialButtonsAsync();
}

Task<> ZavModuleBase::FinishOpenAndAwaitTipsAsync() {
    PlayMusic();
    co_await ShowTipsOnce();
    co_await RenderAllTutorialButtonsAsync();
}

// ---- music

void ZavModuleBase::PlayMusic() const {
    const auto music = Music();
    if (!_overrideBGMFilePath.empty() || music) {
        SoundPlayer::CurrentJukeboxPlace = music ? music->Place() : JukeboxPlaceType::None;
        // Without an override `music` is set, as the condition above guarantees. With an override
        // alone, the start time is 0.
        SoundPlayer::BGM().Play(_overrideBGMFilePath.empty() ? music->FilePath() : _overrideBGMFilePath, 0, 0,
                                music ? music->StartTime() : 0);
    }
    const auto effect = SceneBGMEffectMaster::GetOrDefault(SceneName());
    if (!effect && !music)
        return;
    // A screen with its own music but no row gets the default row's values, so that the previous
    // screen's filter and volume do not carry over.
    static const SceneBGMEffectMaster unchanged;
    const SceneBGMEffectMaster& settings = effect ? *effect : unchanged;
    SoundPlayer::BGM().SetBandpassFilterParameters(settings.LowCutoff, settings.HighCutoff);
    SoundPlayer::BGM().SetVolume(settings.Volume);
}

// ---- tips

Task<> ZavModuleBase::ShowTipsOnce() {
    if (TutorialManager::IsTutorialInProgress() || TipsPopUp::FindPages(TipsPathFormat()).empty())
        co_return;
    auto seen = TipsSaveData::Load();
    if (std::ranges::find(seen.SceneNames, SceneName()) != seen.SceneNames.end())
        co_return;
    // Recorded before the tips open, so closing the game while they are visible does not bring
    // them back. The early return above records nothing: tips skipped during the tutorial can
    // still appear at a later opening.
    seen.SceneNames.push_back(SceneName());
    seen.Save();
    co_await TipsPopUp::ShowAsync(DefinedGameTextType::Help, TipsPathFormat());
}

// ---- tutorial buttons

Task<> ZavModuleBase::SetAllTutorialButtonsLockAsync() {
    for (auto& button : Scenes::FindAll<TutorialButton>(true))
        if (!button->SetLockDone())
            button->SetLock();
    return Done();
}

Task<> ZavModuleBase::RenderAllTutorialButtonsAsync() {
    using Navigation = BeginnerMissionNavigationDisplayManager;
    if (!*TutorialManager::FirstTutorialPlayedOnCurrentSession && Navigation::MissionUninitialized())
        Navigation::UpdateCurrentMission(co_await Player::TutorialMissionInfo().GetNextUnrewardedMissionIdAsync());
    std::vector<Task<>> steps;
    for (auto& button : Scenes::FindAll<TutorialButton>(true)) {
        // Home is still loading behind the login bonus.
        const auto module = button->GetComponentInParent<ModuleBase>();
        // A button outside any module counts as ready.
        if ((!module || module->IsInitialized()) && !button->SceneOpenFinishedProcessDone())
            steps.push_back(button->RenderAfterSceneOpenFinishedAsync());
    }
    co_await WhenAll(std::move(steps));
}

} // namespace Zav
