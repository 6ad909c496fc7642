/*
 * Shows the popups for entering a name and for confirming a transfer, and the module of the title
 * transit, which is loaded without a whole scene.
 */
#include "client/app/popups/ShowPopup.h"
#include "client/scenes/title/TitleView.h"
#include "client/scenes/title/transfer/SNSLoginManager.h"
#include "client/scenes/title/tutorial/NameInputPopup.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(NameInputPopup) { co_await ShowPopupAsync<NameInputPopup>(); }
PREVIEW(TransferConfirmationPopup) {
    auto popup = co_await PopupCreator::CreateAsync<TransferConfirmationPopup>();
    // The name begins with a size tag that is not closed, which shows how the popup treats markup
    // in names.
    co_await popup->ShowAsync("<size=9>Old Salt", 40, false);
}

PREVIEW(TitleTransit) {
    co_await SceneManager::LoadModuleAsync<TitleTransitModule>();
    Preview::Stage().Parent()->gameObject().SetActive(false); // it would cover the module
}

} // namespace Zav
