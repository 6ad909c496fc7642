/*
 * Shows a count directly, or follows one notification type through the player's change event.
 */
#include "client/ui/controls/NumberBadge.h"

#include "client/data/player/Player.h"

COMPONENT(Zav::NumberBadge)

namespace Zav {

void NumberBadge::SetUp(int number) {
    gameObject().SetActive(number > 0);
    _over99->SetActive(number > 99);
    _text->gameObject().SetActive(number <= 99);
    _text->SetText(std::to_string(number));
}

void NumberBadge::SetUp(NotificationType type) {
    // Subscribes on the first call alone. Later calls replace `_followed`, which the handler reads
    // anew at each change.
    if (!std::exchange(_followed, type))
        Player::OnChange().Subscribe([this] { SetUp(Player::GetNotificationCount(*_followed)); }).AddTo(*this);
    SetUp(Player::GetNotificationCount(type));
}

} // namespace Zav
