/*
 * Two popups around a private room. One lists friends to tick and publishes the ids of the ticked
 * ones, the other asks whether to open the room and whether to skip the question from then on. A
 * tick travels from a cell through the list view into the models of its DataList, and OK reads
 * those models, not the cells. Friends has to be filled before ShowAsync, which hands it to the
 * list.
 */
#include "client/scenes/multi/rooms/PrivateRoomInvitePopup.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/profile/ProfileView.h"
#include "client/ui/sortfilter/CheckBox.h"

COMPONENT(Zav::PrivateRoomInviteListViewCell)
COMPONENT(Zav::PrivateRoomInviteListView)
COMPONENT(Zav::PrivateRoomInvitePopup)
COMPONENT(Zav::PrivateRoomOpenConfirmPopup)

namespace Zav {

using Text = DefinedGameTextType;

// ---- the invitation

void PrivateRoomInviteListViewCell::Awake() {
    AddSE(_checkBox->OnValueChanged(), OutgameSE::Select).Subscribe([this](bool isOn) {
        _onCheckChanged.Publish({ID(), isOn});
    });
}

void PrivateRoomInviteListViewCell::UpdateData(const PrivateRoomInvitableUserModel& data) {
    const UserProfile& profile = *data.FriendProfile.Profile;
    _profileView->SetData(profile, CardIcon::Settings::NoDetail); // the screen of a card would end the room
    _favoriteFriendIcon->SetActive(data.FriendProfile.Status == FriendStatus::FavoriteFriend);
    _lastLoginLabel->SetText(DateTimeHelper::GetLastLoginString(profile.LastLoginAt));
    _checkBox->SetText(
        ToText(data.IsMatchingBlocking ? Text::BlockingCurrently : Text::PrivateRoomInvitationCheckBoxText));
    _checkBox->SetIsOnWithoutNotify(data.IsChecked);
    // A friend under a block keeps a row, with another text beside the box, but cannot be ticked.
    SetCheckable(!data.IsMatchingBlocking);
}

bool PrivateRoomInviteListViewCell::Checkable() const { return _checkBox->IsInteractable(); }
void PrivateRoomInviteListViewCell::SetCheckable(bool value) { _checkBox->SetIsInteractable(value); }

void PrivateRoomInviteListView::ListenTo(PrivateRoomInviteListViewCell& cell) {
    // The tick has to land in the model because ShowAsync gathers the ids from there. A change of
    // {1, true} marks DataList()[1] and leaves the other rows alone.
    cell.OnCheckChanged().Subscribe([this](const auto& change) {
        const auto& [row, isChecked] = change;
        DataList()[row].IsChecked = isChecked;
    });
}

Task<> PrivateRoomInvitePopup::ShowAsync() {
    _listView->Initialize();
    _listView->SetList(Friends);
    co_await AddCancelButtonAsync();
    const auto ok = co_await AddOKButtonAsync(true);
    MarkAsCommitting(*ok);
    ok->Button().OnClick().Subscribe([this] {
        // Gathered at the press, so the latest ticks count, in the order of the rows. Without a
        // tick the empty vector is published too, and a subscriber has to cope with it.
        std::vector<int64_t> ids;
        for (int row = 0; row < _listView->DataList().Count(); ++row)
            if (const auto& model = _listView->DataList()[row]; model.IsChecked)
                ids.push_back(model.FriendProfile.Profile->Id);
        _onInviteDecided.Publish(ids);
    });
    co_await ZavPopupContentBase::ShowAsync();
}

// ---- opening the room

Task<std::pair<bool, bool>> PrivateRoomOpenConfirmPopup::ConfirmPrivateRoomOpenAsync() {
    return WithPopupAsync<PrivateRoomOpenConfirmPopup>(
        [](PrivateRoomOpenConfirmPopup& popup) { return popup.AskAsync(); });
}

Task<std::pair<bool, bool>> PrivateRoomOpenConfirmPopup::AskAsync() {
    SetTitle(Text::Confirm);
    AddSE(_skipConfirmToggle->OnChanged());
    co_await AddCancelButtonAsync();
    const auto ok = co_await AddOKButtonAsync(true);
    MarkAsCommitting(*ok);
    auto isSkipped = std::make_shared<bool>(false); // outlives the popup
    _skipConfirmToggle->OnChanged().Subscribe([isSkipped](bool isOn) { *isSkipped = isOn; });
    const auto pressed = co_await ZavPopupContentBase::AskAsync({ok->Button()});
    // The toggle is reported whatever was pressed: ticking it and then leaving without OK gives
    // {false, true}. Left untouched it gives false.
    co_return {pressed.has_value(), *isSkipped};
}

} // namespace Zav
