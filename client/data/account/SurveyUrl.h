#pragma once
#include "client/api/ApiClient.h"
#include "client/data/account/LoginSaveData.h"
#include "shared/services/ISystemService.h"

namespace Zav {

/// The address of the review survey for this player; empty when the server has none.
inline Task<std::string> GetSurveyUrlAsync() {
    constexpr const char* SurveyUrlKey = "review-survey";
    const std::string format = co_await ApiClient::Create<ISystemService>().GetRedirectUrlAsync(SurveyUrlKey);
    co_return Format(format, LoginSaveData::Instance().PlayerId());
}

} // namespace Zav
