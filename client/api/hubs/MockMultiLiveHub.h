#pragma once
#include "client/api/hubs/HubClient.h"
#include "shared/live/MultiLiveHub.h"

namespace Zav {

/// Replaces a lost room so that the live can continue: the player is alone in it, and each call is echoed back as its
/// event.
class MockMultiLiveHub final : public IHubConnection {
  public:
    static std::shared_ptr<HubClient<IMultiLiveHub>> Create(int64_t userId, std::shared_ptr<HubReceiver> receiver) {
        return std::make_shared<HubClient<IMultiLiveHub>>(
            std::make_shared<MockMultiLiveHub>(userId, std::move(receiver)));
    }
    MockMultiLiveHub(int64_t userId, std::shared_ptr<HubReceiver> receiver);

    Task<> CallAsync(MethodInfo method, std::string arguments,
                     std::function<void(std::string_view answer)> read) override;
    Task<> WaitForDisconnect() override { return Done(); }
    void Disconnect() override {}

  private:
    Answers<> _answers;
};

} // namespace Zav
