/*
 * Runs a two-tab window whose opening turns the automatic series on, both in the shared
 * `AutoLoopLiveStatus` and in the view's own reactive flag. Confirming on the settings tab only
 * hides the window, so the series stays on, while the cancel button clears both states before
 * hiding. `Initialize` connects the buttons and tabs, so it must run once before `Show`.
 */
#include "client/live/prelive/autoloop/AutoLoopView.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/extensions/ToggleExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/live/prelive/PreLiveTips.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::AutoLoopView)

namespace Zav {

void AutoLoopView::Initialize(int voltageUsePerLoop, bool isAutoRecoveryEnabled) {
    _autoLoopSettingElement->Initialize(voltageUsePerLoop, isAutoRecoveryEnabled);
    _loopLimitElement->Initialize();
    _autoLoopSettingElement->OnApply().Subscribe([this] { Hide(); });
    AddSE(_cancelButton->OnClick(), OutgameSE::Cancel).Subscribe([this] { DisableAutoLoop(); });
    _autoLoopInfoButton->gameObject().SetActive(PreLiveTips::Exist());
    AddSE(_autoLoopInfoButton->OnClick()).Subscribe([] { PreLiveTips::ShowAutoLoopTipsAsync().Forget(); });

    _autoLoopSettingToggle->SetText(ToText(DefinedGameTextType::AutoLoopSettings));
    _loopLimitToggle->SetText(ToText(DefinedGameTextType::ReleaseAutoLoopLimit));
    OnSelectChanged({_autoLoopSettingToggle->Toggle(), _loopLimitToggle->Toggle()})
        .Subscribe([this](int tab) { ShowTab(tab == 0); })
        .AddTo(*this);
}

void AutoLoopView::Show(int voltageUsePerLoop, bool isSettingTab) {
    AutoLoopLiveStatus::Instance().SetLoopEnabled(true);
    // The voltage per live may differ from the one given to `Initialize`, so the maximum is set
    // again at each opening.
    SetSpinnerMax(voltageUsePerLoop);
    _isAutoLoopEnabled.SetValue(true);
    gameObject().SetActive(true);
    (isSettingTab ? _autoLoopSettingToggle : _loopLimitToggle)->Toggle().SetOn(true);
    // Called directly too, so that the content is refreshed even when the tab's toggle was already
    // on and nothing changed.
    ShowTab(isSettingTab);
    // The back key acts as the cancel button here, so it also switches the series off.
    AndroidBackKey::RegisterClickCallbackWhileShown(_cancelButton);
}

void AutoLoopView::ShowTab(bool isSettingTab) {
    if (isSettingTab) {
        _autoLoopSettingElement->Show();
        _loopLimitElement->gameObject().SetActive(false);
    } else {
        _autoLoopSettingElement->gameObject().SetActive(false);
        _loopLimitElement->Show();
    }
}

void AutoLoopView::DisableAutoLoop() {
    AutoLoopLiveStatus::Instance().SetLoopEnabled(false);
    _isAutoLoopEnabled.SetValue(false);
    Hide();
}

} // namespace Zav
