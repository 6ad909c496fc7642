/*
 * Runs a button that opens the live mode selection, shows a badge for new content, and can be
 * faded in or out. The button refreshes its badge on player changes, and the module refreshes it
 * again with each UpdateDataAsync. The closure from SaveState goes through that same method, so a
 * restored button fades instead of jumping.
 */
#include "client/ui/modules/FooterMenuModule.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/saves/NewEntrySaveData.h"
#include "client/data/tutorial/FirstTutorial.h"
#include "client/live/modes/LiveModeSelectPresenter.h"
#include "client/ui/controls/NewBadgeIcon.h"
#include "engine/ui/GraphicTweens.h"

COMPONENT(Zav::LiveButton)
COMPONENT(Zav::FooterMenuModule)

namespace Zav {

void LiveButton::Awake() {
    AddSE(_liveButton->OnClick());
    Player::OnChange().Subscribe([this] { SetBadge(); }).AddTo(*this);
}

void LiveButton::SetBadge() {
    _liveNewBadge->SetActive(Player::HasNotification(NotificationType::Event) ||
                             Player::HasNotification(NotificationType::Quest) ||
                             TowerSelectSaveData::Load().AnyUnchecked());
    // The icon is an optional field, so a layout without it skips the swap.
    if (_newBadgeIcon && DateTimeHelper::IsAprilFool2024())
        _newBadgeIcon->ChangeBadgeIcon("Texture/NEW_AprilFools.png");
}

Task<> FooterMenuModule::InitializeAsync() {
    SetLoadScene<LiveModeSelectPresenter>(_liveButton->OnClick());
    UpdateDataAsync().Forget();
    return NavigationUIModule::InitializeAsync();
}

Task<> FooterMenuModule::OnChangeSceneAsync() {
    _liveButton->SetInteractable(!IsInFirstTutorial());
    return Done();
}

std::function<void()> FooterMenuModule::SaveState() {
    return [this, isInteractable = _liveButton->Interactable(), isShown = _liveButtonCanvas->gameObject().IsActive()] {
        _liveButton->SetInteractable(isInteractable);
        UpdateDataAsync(!isShown).Forget();
    };
}

Task<> FooterMenuModule::UpdateDataAsync(bool hideLiveButton, CancellationToken cancellationToken) {
    _liveButton->SetBadge();
    // A fade-in needs the object active from the start. For a fade-out it stays active until
    // OnComplete switches it off.
    if (!hideLiveButton)
        _liveButtonCanvas->gameObject().SetActive(true);
    // Ends the earlier fade first, so that two fades do not pull the same canvas toward different
    // values.
    _fade.Stop();
    _fade = FadeTo(*_liveButtonCanvas, hideLiveButton ? 0 : 1, FadeTime).OnComplete([this, hideLiveButton] {
        _liveButtonCanvas->gameObject().SetActive(!hideLiveButton);
    });
    return _fade.Wait(std::move(cancellationToken), WhenCanceled::CompleteQuietly);
}

} // namespace Zav
