/*
 * Shows the option panel for the current play mode and writes its controls to the options every
 * frame while the popup is open. `ShowAsync` spans the popup's whole life: it prepares the panel,
 * waits until the popup is hidden, and only then validates and saves the options once.
 */
#include "client/live/options/InGameOptionPopup.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/options/AssistOption.h"
#include "client/live/options/OptionPlayPanels.h"
#include "engine/input/Touches.h"

COMPONENT(Zav::InGameOptionPopup)

namespace Zav {

void InGameOptionPopup::SetSoundOutputDevice(SoundOutputDeviceType deviceType) {
    for (const auto& panel : _inGamePanels)
        panel->SetSoundOutputDeviceType(deviceType);
}

OptionInGamePanel& InGameOptionPopup::Panel() const {
    return *_inGamePanels.at(AssistOption::Current().IsSimpleMode ? 0 : 1);
}

Task<> InGameOptionPopup::ShowAsync() {
    SetTitle(DefinedGameTextType::Option);
    Panel().gameObject().SetActive(true);
    co_await Panel().InitializeAsync();
    MakeBackgroundTransparent();

    const auto look = co_await AddBottomButtonAsync();
    look->SetText(ToText(DefinedGameTextType::Confirm));
    AddSE(look->Button().OnClick()).Subscribe([this] { LookBehindAsync().Forget(); });
    _okButton = (co_await AddCloseButtonAsync(DefinedGameTextType::Decide, true))->Button();

    co_await ZavPopupContentBase::ShowAsync();
    _initialized = true;
    co_await WaitHideAsync();
    co_await Option::ValidateAndSaveAsync();
}

bool InGameOptionPopup::PressBackKey() { return AndroidBackKey::TryClick(*_okButton); }

void InGameOptionPopup::Update() {
    // Before the flag is set, the panel may not have loaded its values yet, and saving it could
    // overwrite the options.
    if (_initialized)
        Panel().Save();
}

Task<> InGameOptionPopup::LookBehindAsync() {
    SetActive(false);
    // Waiting a frame before the first check keeps the press that hid the popup from bringing it
    // back.
    do
        co_await NextFrame(DestroyToken());
    while (!Touches::WentDown());
    SoundPlayer::SE().Play(OutgameSE::OK);
    SetActive(true);
}

} // namespace Zav
