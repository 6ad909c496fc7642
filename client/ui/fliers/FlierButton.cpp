/*
 * Opens the bulletin board on a click, and marks the button while a current flier has not been
 * shared yet. The badge follows the player data, and closing the board notifies the subscribers of
 * OnUpdatePresent.
 */
#include "client/ui/fliers/FlierButton.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/fliers/FlierPopup.h"

COMPONENT(Zav::FlierButton)

namespace Zav {

void FlierButton::Awake() {
    AddSE(_button->OnClick()).Subscribe([this] { ShowFlierPopupAsync().Forget(); });
    Player::OnChange()
        .Subscribe([this] {
            if (Player::Data())
                SetNewBadge();
        })
        .AddTo(*this);
}

void FlierButton::SetNewBadge() {
    // Player data must be loaded here, which the subscription in Awake checks first. Without
    // current fliers the badge is hidden.
    _newBadge->SetActive(std::ranges::any_of(FlierMaster::PresentedFliers(DateTimeHelper::Now()), [](auto& flier) {
        return std::ranges::count(Player::Data()->SharedFlierIds, flier->Id) == 0;
    }));
}

Task<> FlierButton::ShowFlierPopupAsync() {
    const auto popup = co_await FullScreenPopupCreator::CreateAsync<FlierPopup>();
    popup->OnHide().Subscribe([this] { _updatePresentSubject.Publish(); }).AddTo(*this);
    co_await popup->ShowAsync();
}

} // namespace Zav
