#include "client/data/player/MileageHelper.h"

#include "client/api/ApiClient.h"
#include "client/api/ApiView.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/RpcException.h"
#include "client/api/StatusCodeMessageHelper.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/CommonValueMaster.h"

namespace Zav {

DateTime MileageHelper::GetUpdateDay() {
    const int hours = GetValue(CommonValueType::GameLogicHours);
    const DateTime day = DateTimeHelper::Now().AddHours(-hours);
    return DateTime(day.Year(), day.Month(), 1).AddMonths(1).AddHours(hours);
}

Task<MileageStatus> MileageHelper::GetMileageStatusAsync() {
    std::exception_ptr error;
    int statusCode = 0;
    try {
        co_return co_await ApiClient::Create<IUserService>().GetMileageStatusAsync();
    } catch (const RpcException& failure) {
        error = std::current_exception();
        statusCode = failure.StatusCode();
    }
    const auto lifted = Zarodor::Input::InputBlockController::ForceReleaseTemporary(); // a screen may be loading
    co_await ApiView::Current().ShowMessageAsync(StatusCodeMessageHelper::GetMessage(statusCode), "OK");
    std::rethrow_exception(error);
}

} // namespace Zav
