/*
 * Opens the friend choice and the Live2D setting popup with sample settings.
 */
#include "client/ui/friends/FriendSelectPopup.h"
#include "client/ui/profile/Live2DCustomConfigPopup.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(ChooseFriend) {
    const auto popup = co_await PopupCreator::CreateAsync<FriendSelectPopup>();
    popup->SetTitle(DefinedGameTextType::FriendVisit);
    // Choosing a friend does nothing, as the callback finishes at once. The call is not awaited,
    // so the preview ends with the popup still open.
    popup
        ->ShowAsync({.OnSelectedAsync = [](int64_t) { return Done(); },
                     .UpdateSelectButton =
                         [](Button& button, const FriendProfile&) {
                             // Replaces the text on the popup's select button each time the popup
                             // asks for an update.
                             button.GetComponentInChildren<Label>(true)->SetText("Visit");
                         }})
        .Forget();
}

PREVIEW(RoomCharacter) {
    const auto popup = co_await PopupCreator::CreateAsync<Live2DCustomConfigPopup>();
    co_await popup->ShowAsync(CharacterDisplayMode::Card, {.BackgroundId = UserDisplayLive2D::CafeBackgroundId},
                              Live2DCustomConfigPopup::ConfigType::Background, CharacterDisplayScene::MultiLive);
}

} // namespace Zav
