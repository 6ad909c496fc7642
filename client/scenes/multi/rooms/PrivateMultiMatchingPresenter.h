#pragma once
#include "client/scenes/multi/rooms/MultiMatchingPresenter.h"

namespace Zav {

class LoopText;

/// The waiting room of a private room. Its host invites friends, opens it to the public, and starts.
class PrivateMultiMatchingPresenter : public MultiMatchingPresenter {
  public:
    /// Enters the room with this key. A failure is shown to the player.
    static Task<> EnterAsync(std::string key);

    using MultiMatchingPresenter::InitializeAsync;
    // The back stack runs these again after a live, and then the player returns to the same room.
    Task<> InitializeAsync(PrivateRoomRequest request);
    Task<> InitializeAsync(std::string key);

    MORE_FIELDS(MultiMatchingPresenter, _inviteBotButton, _inviteFriendButton, _shareButton, _roomOpenButton,
                _copyRoomKeyButton, _showRoomKeyButton, _inviteBotButtonText, _showRoomKeyButtonText, _roomKeyText,
                _commentText, _roomTypeText)

  private:
    using ConnectRoomAction = std::function<Task<>()>;

    Task<> InvokeInitializeAsync(bool isReturning, ConnectRoomAction connect);
    void BindButtons();
    void UpdateView();
    std::string DescribeEmptyPlace() const;
    void ShowRoomKey();
    bool IsHostOfClosedRoom() const { return _holder->IsRoomOwner() && !_isRoomOpened; }

    void Share();
    Task<> OpenRoomAsync();
    Task<> InviteFriendsAsync();
    Task<> SendInvitationsAsync(std::vector<int64_t> userIds);
    Task<> StartAsync();

    Ptr<Button> _inviteBotButton, _inviteFriendButton, _shareButton, _roomOpenButton, _copyRoomKeyButton,
        _showRoomKeyButton;
    Ptr<Label> _inviteBotButtonText, _showRoomKeyButtonText, _roomKeyText;
    Ptr<LoopText> _commentText;
    Ptr<Label> _roomTypeText;

    bool _isShowRoomKey = false;
    bool _isRoomOpened = false;
    bool _isBusy = false; ///< the host's action is under way
};

} // namespace Zav
