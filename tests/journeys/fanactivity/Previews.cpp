/*
 * Opens two popups about play counts and plays two notifications, all with fixed values.
 */
#include "client/ui/fanactivity/VadozaderLiveQuestions.h"
#include "client/ui/fanactivity/VadozaderPlayCountPurchase.h"
#include "client/ui/notifications/VadozaderNotificationModule.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(VadozaderPlayCountShortagePopup) {
    // The inner await creates the popup, the outer one waits for its confirmation.
    co_await (co_await PopupCreator::CreateAsync<VadozaderPlayCountShortagePopup>())->ShowConfirmAsync();
}

PREVIEW(VadozaderPlayCountConsumptionPopup) {
    co_await (co_await PopupCreator::CreateAsync<VadozaderPlayCountConsumptionPopup>())->ShowConfirmAsync({3});
}

PREVIEW(VadozaderNotifications) {
    // Both are added before the playback starts, because PlayAsync takes no arguments and depends
    // on what the module already holds.
    VadozaderNotificationModule::AddNotification({{"1st Place in Supporter Ranking", 1, "You placed 1st yesterday!"},
                                                  {"Supporter Ranking Updated", 5, "Your ranking has changed."}});
    co_await VadozaderNotificationModule::PlayAsync();
}

} // namespace Zav
