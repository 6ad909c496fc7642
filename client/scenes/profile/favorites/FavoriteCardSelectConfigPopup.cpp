/*
 * Binds the toggles and the spinner of a settings popup directly to two shared models. Each change
 * is written to its model at once, so closing the popup neither confirms nor discards anything.
 * The caller's task runs until the popup has closed, and only then does the favourites model tell
 * its subscribers to refresh.
 */
#include "client/scenes/profile/favorites/FavoriteCardSelectConfigPopup.h"

#include "client/app/extensions/ToggleExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/SpinnerInput.h"

COMPONENT(Zav::FavoriteCardSelectConfigPopup)

namespace Zav {

Task<> FavoriteCardSelectConfigPopup::ShowAsync(std::shared_ptr<FavoriteCardSelectModel> model,
                                                std::shared_ptr<HomeScreenDisplayConfigModel> config) {
    SetTitle("Detailed Settings");
    const auto bind = [&model](const Toggles& toggles, bool FavoriteCardConfig::* option) {
        // These lists start with the toggle for on, so index 0 means true and index 1 means false,
        // the reverse of the auto-hide list.
        ResetToggles(toggles, model->Config.*option ? 0 : 1);
        // The handler copies the shared pointer, because it outlives this function and the
        // parameter that bind refers to.
        OnSelectChanged(toggles).Subscribe([model, option](int index) { model->Config.*option = index == 0; });
    };
    bind(_includeMainDeckToggle, &FavoriteCardConfig::IsIncludeMainDeck);
    bind(_useUserClothToggle, &FavoriteCardConfig::EnableUserCloth);
    bind(_navigationCardEnableToggle, &FavoriteCardConfig::EnableNavigationCard);
    bind(_autoUiSettingToggle, &FavoriteCardConfig::EnableAutoUiSetting);
    bind(_enableOnlyFavoriteOnLoginToggle, &FavoriteCardConfig::EnableOnlyFavoriteOnLogin);
    BindAutoHide(std::move(config));
    co_await AddOKButtonAsync();
    co_await ShowAsync();
    co_await WaitHideAsync();
    model->OnEnableNavigationCardChange().Publish();
}

void FavoriteCardSelectConfigPopup::BindAutoHide(std::shared_ptr<HomeScreenDisplayConfigModel> config) {
    const auto spinner = _autoHideUiOnIdleTimeSpinner;
    // If the player has never chosen a time, the value is clamped to the minimum.
    spinner->SetValue(float(config->AutoHideSeconds));
    BindSpinnerInput(spinner, spinner->GetComponentInChildren<InputField>(true), int(spinner->Min()));
    AddSE(*spinner);
    ResetToggles(_autoHideUiOnIdleToggle, config->EnableAutoHideUi ? 1 : 0);
    OnSelectChanged(_autoHideUiOnIdleToggle).Skip(1).Subscribe([config, spinner](int index) {
        config->EnableAutoHideUi = index == 1;
        // Turning hiding on takes over the time shown, since the stored one may still be below the
        // spinner's minimum.
        if (config->EnableAutoHideUi)
            config->AutoHideSeconds = int(spinner->Value());
    });
    // The first value is skipped so that a clamped time does not count as a change by the player.
    spinner->OnValueChanged().Skip(1).Subscribe([this, config](float seconds) {
        config->AutoHideSeconds = int(seconds);
        // Choosing a time while hiding is off also moves the toggle to on.
        if (!config->EnableAutoHideUi)
            ResetToggles(_autoHideUiOnIdleToggle, 1);
    });
}

} // namespace Zav
