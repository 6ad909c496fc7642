/*
 * Waits for an hour in which no answer has brought notifications, then asks the server for them.
 * The hour of the last count is shared between the subscription and the loop.
 */
#include "client/data/player/NotificationRenewal.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/RpcException.h"
#include "client/data/player/Player.h"
#include "shared/services/IUserService.h"

namespace Zav {
namespace {

int64_t GetHour() { return DateTimeHelper::Now().Ticks() / TimeSpan::TicksPerHour; }

PerLogin<int64_t> hourOfLastCount{&GetHour};

} // namespace

Task<> RenewNotificationsAsync(CancellationToken token) {
    constexpr double SecondsBetweenAttempts = 60;
    const Disposing answers = ApiClient::OnResponse().Subscribe([](const ResponseBase& answer) {
        if (answer.Notifications)
            hourOfLastCount = GetHour();
    });
    for (;;) {
        co_await Until([] { return *hourOfLastCount != GetHour(); }, token);
        double pause = 0;
        try {
            co_await ApiClient::Create<IUserService>().PingNV4Async();
            // Marks the hour even if the answer carried no notifications, or the loop would ask
            // again at once.
            hourOfLastCount = GetHour();
            Player::UpdateNotifications({}); // for the badges that follow the player, but depend on terms alone
        } catch (const RpcException&) {
            // After a failure the hour is still the old one, so the wait above would end
            // immediately without this pause.
            pause = SecondsBetweenAttempts;
        }
        co_await Delay(pause, token);
    }
}

} // namespace Zav
