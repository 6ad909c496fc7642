/*
 * Sends action reports through the system service and swallows any RpcException, so that a refused
 * or failed report does not disturb the code that awaits it.
 */
#include "client/api/ActionLog.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "shared/player/TutorialPhaseExtensions.h"
#include "shared/services/ISystemService.h"

namespace Zav {

Task<> SendAsync(ActionLogType type, int64_t id) {
    try {
        co_await ApiClient::Create<ISystemService>().SendActionLogAsync(type, id);
    } catch (const RpcException&) {
    }
}

// The step and its detail are packed into the single id that the log call accepts.
Task<> TutorialActionId::SendTutorialActionAsync(TutorialActionType actionType, int property) {
    return SendAsync(ActionLogType::TutorialActions, TutorialActionLogId(actionType, property));
}

} // namespace Zav
