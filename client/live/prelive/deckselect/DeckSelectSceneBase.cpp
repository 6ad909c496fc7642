/*
 * Connects the start panel to a guarded start sequence and supplies the steps that the derived
 * screens build it from. A tap goes through `RunStartAsync` to the derived `StartAsync`, which
 * normally ends in `OpenLiveAsync`. The flag `_isStarting` is shared by the guard and
 * `UpdateButtons`, so the buttons follow both a running start and the player's choices.
 */
#include "client/live/prelive/deckselect/DeckSelectSceneBase.h"

#include "client/app/EventRenewal.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/MusicPreview.h"
#include "client/data/Term.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/options/AssistOption.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/live/flow/LiveExit.h"
#include "client/live/flow/LiveStart.h"
#include "client/live/prelive/PreLiveModule.h"

namespace Zav {

std::vector<Zarodor::Scene::ModuleField> DeckSelectSceneBase::GetModuleFields() {
    using namespace Zarodor::Scene; // not MODULES, which would need the module's class in the header
    return JoinModuleFields({ForceUnload(_preLiveModule)}, StandardSceneBase::GetModuleFields());
}

Task<> DeckSelectSceneBase::FinishOpenAsync() {
    if (_startInfo)
        PlayPreview();
    return StandardSceneBase::FinishOpenAsync();
}

void DeckSelectSceneBase::PlayPreview() {
    PlayPreviewAsync(_startInfo->Charts.front()->Master->Music(), DestroyToken()).Forget();
}

void DeckSelectSceneBase::ListenToPanel() {
    _preLiveModule->StartButton()
        .OnClick()
        .Subscribe([this] { RunStartAsync([this] { return StartAsync(); }).Forget(); })
        .AddTo(*this);
    _preLiveModule->OnRecovery().Subscribe([this] { RecoverVoltageAsync().Forget(); }).AddTo(*this);
    UpdateButtons();
}

void DeckSelectSceneBase::UpdateButtons() { _preLiveModule->StartButton().SetInteractable(!_isStarting && CanStart()); }

Task<> DeckSelectSceneBase::RecoverVoltageAsync() {
    co_await StatusHeaderModule::ShowVoltageRecoveryPopupAsync();
    // The screen and its panel may have gone while the popup was open.
    if (_preLiveModule)
        co_await _preLiveModule->UpdateRecovery();
}

// ---- the start

Task<> DeckSelectSceneBase::RunStartAsync(std::function<Task<>()> start) {
    // Sets the flag and reads its old value in one step, so a second tap during a start returns
    // without effect.
    if (std::exchange(_isStarting, true))
        co_return;
    UpdateButtons();
    // Runs on each way out, including exceptions and early returns. The start may have closed the
    // screen, so the buttons are touched only if it and the panel still exist.
    const Disposing end = Disposable([this] {
        _isStarting = false;
        if (IsAlive() && _preLiveModule)
            UpdateButtons();
    });
    const Disposing renewal = PostponeRenewal(*this); // which would reset the choices for the live
    co_await start();
}

Task<bool> DeckSelectSceneBase::CheckTermAsync() {
    // One expired song is enough to refuse a whole medley.
    if (std::ranges::all_of(_startInfo->Charts, [](auto& chart) { return IsValidTerm(*chart->Master->Music()); }))
        co_return true;
    co_await GoBackAsync(DefinedGameTextType::CannotPlayMusicInvalidTerm);
    co_return false;
}

Task<> DeckSelectSceneBase::GoBackAsync(DefinedGameTextType reason) {
    // Switched off first, so that a series does not carry on with a live that cannot be played.
    AutoLoopLiveStatus::Instance().SetLoopEnabled(false);
    co_await Popup().ShowOkPopupAsync(reason);
    co_await LiveExit::GoBackAsync(_startInfo);
}

Task<> DeckSelectSceneBase::OpenLiveAsync(std::function<Task<>()> load) {
    // Read at the last moment, so that changes made in the panel or during the start's popups
    // still count. `load` runs later and may override these values.
    _startInfo->AssistStatus = AssistOption::Current().StatusCode();
    _startInfo->IsSimpleMode = AssistOption::Current().IsSimpleMode;
    for (const auto& chart : _startInfo->Charts)
        chart->RenewRecord(); // the player may have played it since this screen was first opened
    return LiveStart::OpenAsync(Ptr<IModule>(this, *this), _startInfo, std::move(load));
}

} // namespace Zav
