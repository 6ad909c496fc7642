#include "client/data/account/LoginSaveData.h"

#include "client/api/ApiClient.h"
#include "client/api/ApiView.h"
#include "client/api/RpcException.h"
#include "client/data/account/PerLogin.h"
#include "client/data/reports/EventTracker.h"
#include "engine/core/Text.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "shared/DefinedGameTextType.h"
#include "shared/services/ILoginService.h"

TYPE_NAME(Zav::LoginSaveData)

namespace Zav {

LoginSaveData& LoginSaveData::Instance() {
    static PerApplication<LoginSaveData> current{&Load};
    return *current;
}

Task<> LoginSaveData::LoginAsync() {
    auto service = ApiClient::Create<ILoginService>();
    if (std::string token = Instance().Token(); !token.empty()) {
        try {
            Instance().Apply(co_await service.LoginAsync(ApiClient::DeviceRequest(), token, EventTracker::PushToken));
            co_return;
        } catch (const RpcException& refusal) {
            if (!refusal.Is(ApiStatusCode::LoginTokenNotFound))
                throw;
        }
        if (!co_await ApiView::Current().ConfirmAfterErrorAsync(ToText(DefinedGameTextType::RecreateAccountConfirm)))
            throw RpcException(int(ApiStatusCode::LoginTokenNotFound));
    }
    Instance().Apply(co_await service.CreateUserAndLoginAsync(ApiClient::DeviceRequest(), EventTracker::PushToken));
}

Task<> LoginSaveData::DeleteUserAccountAsync() {
    if (std::string token = Instance().Token(); !token.empty())
        co_await ApiClient::Create<ILoginService>().DeleteUserAsync(token);
}

void LoginSaveData::Apply(const LoginResponse& response) {
    static PerLogin<std::string> owner; // of the per-login state; empty before the first login
    if (!owner->empty() && *owner != response.PlayerId)
        LoginScope.End();
    owner = response.PlayerId;

    UpdatePlayerId(response.PlayerId);
    if (!response.UserToken.empty())
        UpdateToken(response.UserToken);
    Save();
    Zarodor::AssetManagement::RevisionManager::Instance().UpdateFilter(
        [prefixes = Split(response.DownloadFileFilter, ",")](const std::string& path) {
            return std::ranges::any_of(prefixes, [&](const std::string& prefix) { return path.starts_with(prefix); });
        });
}

} // namespace Zav
