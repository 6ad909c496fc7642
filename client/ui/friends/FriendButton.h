#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"
#include "shared/player/Enums.h"

namespace Zav {

ENUM(FriendButtonType, Release, Cancel, Approve, Deny, SetFavorite, RemoveFavorite, Request, Club)

/// Shows those of its buttons that fit the player's relation to a user.
class FriendButtonBase : public Component {
  public:
    using ButtonType = FriendButtonType;

    struct ButtonTypeClass {
        Ptr<engine::Button> Button;
        ButtonType Type = ButtonType::Release;

        FIELDS(Button, Type)
    };

    void UpdateButton(int64_t id, FriendStatus status);
    /// The user whom the buttons stood for, and the pressed button.
    const Stream<std::pair<int64_t, ButtonType>>& OnPressed() const { return _onPressed; }

    void Awake() override;

    FIELDS(_buttons)

  private:
    std::vector<ButtonTypeClass> _buttons;
    int64_t _userId = 0;
    Subject<std::pair<int64_t, ButtonType>> _onPressed;
};

struct FriendButtonExecutor {
    /// Asks, calls the server and reports the result or the refusal. Returns the relation afterwards, or nothing if the
    /// caller should keep what it shows.
    static Task<std::optional<FriendStatus>> ExecuteButtonAsync(int64_t id, FriendButtonType buttonType);
};

} // namespace Zav
