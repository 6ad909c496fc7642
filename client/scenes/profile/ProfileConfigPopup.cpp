/*
 * Shows the player one toggle for each kind of profile access and sends the blocked kinds to the
 * server on closing. ShowAsync fetches the disabled kinds, clones a row per enum value and keeps
 * the row together with its type. From then on the toggles themselves hold the state, which
 * GetDisabledTypes reads back when the close button is clicked.
 */
#include "client/scenes/profile/ProfileConfigPopup.h"

#include "client/api/ApiClient.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/services/IUserService.h"

COMPONENT(Zav::ProfileConfigToggle)
COMPONENT(Zav::ProfileConfigPopup)

namespace Zav {

void ProfileConfigToggle::Render(ProfileAccessType type, bool isDisabled) {
    using enum ProfileAccessType;
    _typeNameText->SetText(Zarodor::Helpers::EnumHelper::GetName(type));
    // These three kinds are actions of other players rather than visible sections, so their labels
    // speak of accepting and refusing.
    if (type == FriendRequestAvailable || type == DJBoothComment || type == MusicPresent) {
        _offText->SetText(ToText(DefinedGameTextType::NowAccepting));
        _onText->SetText(ToText(DefinedGameTextType::Refuse));
    }
    const auto showState = [this](bool isOn) {
        _onText->gameObject().SetActive(isOn);
        _offText->gameObject().SetActive(!isOn);
    };
    // Setting the toggle silently bypasses OnChanged, so showState has to be called by hand for
    // the first state.
    _toggle->SetOnSilently(isDisabled);
    showState(isDisabled);
    AddSE(_toggle->OnChanged(), OutgameSE::Select).Subscribe(showState);
}

Task<> ProfileConfigPopup::ShowAsync() {
    SetTitle(DefinedGameTextType::ProfileSetting);
    const auto disabled = co_await ApiClient::Create<IUserService>().GetProfileConfigsAsync();
    for (const ProfileAccessType type : Zarodor::Helpers::EnumHelper::GetValues<ProfileAccessType>()) {
        ProfileConfigToggle& row = Clone(*_configToggleBase);
        row.gameObject().SetActive(true);
        // A type found in the server's list starts switched on, meaning disabled.
        row.Render(type, std::ranges::count(disabled, type) > 0);
        _toggles.emplace_back(row, type);
    }
    const auto close = co_await AddCloseButtonAsync();
    // The toggles are read at the click, so late changes are included. The popup does not wait for
    // the request.
    close->Button().OnClick().Subscribe(
        [this] { ApiClient::Create<IUserService>().SetProfileConfigsAsync(GetDisabledTypes()).Forget(); });
    co_await ZavPopupContentBase::ShowAsync();
}

std::vector<ProfileAccessType> ProfileConfigPopup::GetDisabledTypes() const {
    std::vector<ProfileAccessType> types;
    for (const auto& [row, type] : _toggles)
        if (row->Toggle().IsOn())
            types.push_back(type);
    return types;
}

} // namespace Zav
