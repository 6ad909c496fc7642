#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"
#include "shared/player/Enums.h"

namespace Zav {

ENUM(FriendButtonType, Release, Cancel, Approve, Deny, SetFavorite, RemoveFavorite, Request, Club)

/// Shows the friend buttons that match the player's relation to a user.
class FriendButtonBase : public Component {
  public:
    using ButtonType = FriendButtonType;

    struct ButtonTypeClass {
        Ptr<engine::Button> Button;
        ButtonType Type = ButtonType::Release;

        FIELDS(Button, Type)
    };

    void UpdateButton(int64_t id, FriendStatus status);
    /// Publishes the user for whom the button was shown, and the pressed button.
    const Stream<std::pair<int64_t, ButtonType>>& OnPressed() const { return _onPressed; }

    void Awake() override;

    FIELDS(_buttons)

  private:
    std::vector<ButtonTypeClass> _buttons;
    int64_t _userId = 0;
    Subject<std::pair<int64_t, ButtonType>> _onPressed;
};

struct FriendButtonExecutor {
    /// Asks for confirmation, calls the server and shows the result or the error. Returns the new relation, or nothing
    /// if the caller should not change its display.
    static Task<std::optional<FriendStatus>> ExecuteButtonAsync(int64_t id, FriendButtonType buttonType);
};

} // namespace Zav
