/*
 * Shows who in the room has decided, and handles blocking players and the answer to the local
 * player's choice. Initialize binds users to cells by seat, and the cells publish that seat when
 * their buttons are clicked. The decided text is also the state behind IsDecided, which
 * AcceptsAsync consults when a choice is refused.
 */
#include "client/scenes/multi/songs/MultiUserStatus.h"

#include "client/api/StatusCodeMessageHelper.h"
#include "client/api/hubs/HubConnection.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Rooms.h"
#include "client/live/stage/views/MultiLiveConsts.h"
#include "client/ui/friends/Blocks.h"

COMPONENT(Zav::MultiUserStatusCell)
COMPONENT(Zav::MultiUserStatus)

namespace Zav {

void MultiUserStatusCell::SetData(const RoomUser& user, int index) {
    _index = index;
    _nameBar->SetColor(MultiLiveConsts::PlayerTextColor.at(size_t(index)));
    _decidedText->SetActive(false);
    _waitingText->SetActive(true);
    _name->SetText(user.Name);
    for (const auto& button : {_blockButton, _unblockButton})
        if (button)
            button->gameObject().SetActive(false);
}

void MultiUserStatusCell::SetButton(bool isBlock) {
    if (!_blockButton || !_unblockButton)
        return;
    _blockButton->gameObject().SetActive(!isBlock);
    _unblockButton->gameObject().SetActive(isBlock);
}

void MultiUserStatusCell::SetDecided() {
    _decidedText->SetActive(true);
    _waitingText->SetActive(false);
}

// The seat is read at the time of the click, so it follows a later SetData. Without a button the
// stream is empty, and callers can subscribe without a check.
Stream<int> MultiUserStatusCell::IndexOnClick(const Ptr<Button>& button) const {
    return button ? AddSE(button->OnClick().Select([this](Unit) { return _index; })) : Stream<int>();
}

// Meant to be called once: each call adds click subscriptions, and the decided count is not reset.
void MultiUserStatus::Initialize(const std::vector<RoomUser>& users) {
    for (size_t seat = 0; seat < _cells.size(); ++seat) {
        MultiUserStatusCell& cell = *_cells[seat];
        cell.gameObject().SetActive(seat < users.size());
        if (seat >= users.size())
            continue;
        const RoomUser& user = users[seat];
        cell.SetData(user, int(seat));
        // The local player and users without a positive id get no button; SetData has just hidden
        // both.
        if (user.Id > 0 && !IsMe(user))
            cell.SetButton(Blocks::IsBlocked(user.Id, BlockStatus::MatchMaking));
        cell.OnClickBlockButton()
            .Subscribe([this, id = user.Id](int index) { SetBlockedAsync(index, id, true).Forget(); })
            .AddTo(*this);
        cell.OnClickUnBlockButton()
            .Subscribe([this, id = user.Id](int index) { SetBlockedAsync(index, id, false).Forget(); })
            .AddTo(*this);
    }
    SetInt(*_totalUserNumber, int(users.size()));
    SetInt(*_decidedUserNumber, _decidedUserCount);
}

void MultiUserStatus::SetDecided(int index) {
    if (index < 0 || size_t(index) >= _cells.size())
        return;
    _cells[size_t(index)]->SetDecided();
    SetInt(*_decidedUserNumber, ++_decidedUserCount);
}

// A HubException becomes a status code, while other exceptions pass on to the caller. A refusal
// still counts as accepted if the first cell, taken as the local player's, is already marked as
// decided.
Task<bool> MultiUserStatus::AcceptsAsync(Task<> choice) {
    const CancellationToken destroyed = DestroyToken();
    int refusal = 0;
    try {
        co_await choice;
    } catch (const HubException& error) {
        refusal = error.StatusCode();
    }
    // The screen may have been closed during the wait, so this comes before the cells are touched.
    destroyed.ThrowIfCanceled();
    if (!refusal || _cells.front()->IsDecided()) // after the deadline the room has chosen for the player
        co_return true;
    Popup().ShowOkPopupAsync(StatusCodeMessageHelper::GetMessage(refusal)).Forget();
    co_return false;
}

Task<> MultiUserStatus::SetBlockedAsync(int seat, int64_t userId, bool isBlocked) {
    // The button changes only after the block was set successfully. IsAlive is tested after the
    // await, since the component may be gone by then.
    if (co_await Blocks::SetAsync(userId, BlockStatus::MatchMaking, isBlocked) && IsAlive())
        _cells[size_t(seat)]->SetButton(isBlocked);
}

} // namespace Zav
