/*
 * Computes when the mileage month turns over and fetches the current status from the server.
 */
#include "client/data/player/MileageHelper.h"

#include "client/api/ApiClient.h"
#include "client/api/ApiView.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/RpcException.h"
#include "client/api/StatusCodeMessageHelper.h"
#include "engine/core/Finally.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/CommonValueMaster.h"

namespace Zav {

DateTime MileageHelper::GetUpdateDay() {
    const int hours = GetValue(CommonValueType::GameLogicHours);
    // The shift makes the first hours of a month count as the previous one. With 4 hours, 02:00 on
    // 1 March falls in February, so the result is 04:00 on 1 March.
    const DateTime day = DateTimeHelper::Now().AddHours(-hours);
    return DateTime(day.Year(), day.Month(), 1).AddMonths(1).AddHours(hours);
}

Task<MileageStatus> MileageHelper::GetMileageStatusAsync() {
    co_return co_await OnError<RpcException>(
        ApiClient::Create<IUserService>().GetMileageStatusAsync(),
        [](const RpcException& error) { return ApiView::Current().ShowErrorAsync(error.StatusCode()); });
}

} // namespace Zav
