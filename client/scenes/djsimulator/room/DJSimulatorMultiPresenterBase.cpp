/*
 * Connects a screen to a DJ room, passes the room's events to virtual handlers, and sees to it
 * that the room ends only once for the player. JoinAsync subscribes, connects, joins and then
 * starts WatchAsync, which waits for the connection to drop. A lost connection and a closed room
 * both lead to EndAsync, while the leave button goes through LeaveAsync; _hasEnded is shared by
 * these paths.
 */
#include "client/scenes/djsimulator/room/DJSimulatorMultiPresenterBase.h"

#include "client/api/ApiClient.h"
#include "client/app/AndroidBackKey.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/djsimulator/room/DJSimulatorHubReceiver.h"
#include "client/scenes/home/HomePresenter.h"
#include "engine/core/Finally.h"
#include "engine/device/ScreenSleep.h"
#include "framework/input/InputBlockController.h"

namespace Zav {

Task<int> DJSimulatorMultiPresenterBase::JoinAsync(MatchingResponse res) {
    // OnDestroy allows sleep again, also when the join below fails.
    ScreenSleep::SetAllowed(false);
    DeepLinkManager::Suspend().AddTo(*this);
    AddSE(_leaveButton->OnClick(), OutgameSE::Cancel).Subscribe([this] { LeaveAsync().Forget(); });
    AndroidBackKey::RegisterClickCallback(_leaveButton);
    // The receiver goes into ConnectAsync and needs its subscribers by then, or early events would
    // be lost.
    Listen();

    const CancellationToken destroyed = DestroyToken();
    const auto client =
        co_await Hub::ConnectAsync(ApiClient::CreateChannel(res.RoomServerUrl, false), _receiver, res.Token);
    const int seat = co_await client->JoinRoomAsync(res.Token, _recreate);
    // The screen may have been destroyed during the awaits. Until this check has passed, only the
    // local variable holds the client, and no member is touched.
    destroyed.ThrowIfCanceled();
    client->Keep();
    _client = client;
    WatchAsync(client).Forget();
    co_return seat;
}

void DJSimulatorMultiPresenterBase::Listen() {
    _receiver = std::make_shared<DJSimulatorHubReceiver>();
    // Fits an event's single value to the handler's parameters: Unit calls it with none, a tuple
    // is spread out, so that a stamp arrives as userId and stampId, and anything else is passed as
    // it is.
    const auto on = [this](const auto& event, auto handler) {
        using Value = typename std::decay_t<decltype(event)>::Value;
        event()
            .Subscribe([this, handler](const Value& value) {
                if constexpr (std::is_same_v<Value, Unit>)
                    (this->*handler)();
                else if constexpr (requires { std::tuple_size<Value>::value; })
                    std::apply([&](const auto&... arguments) { (this->*handler)(arguments...); }, value);
                else
                    (this->*handler)(value);
            })
            .AddTo(*this);
    };
    using Self = DJSimulatorMultiPresenterBase;
    // The pointers name the base's methods, but they are virtual, so the call reaches the override
    // of the screen.
    on(_receiver->OnJoin, &Self::OnJoin);
    on(_receiver->OnLeave, &Self::OnLeave);
    on(_receiver->OnReceiveStamp, &Self::OnReceiveStamp);
    on(_receiver->OnReceiveLightStickData, &Self::OnReceiveLightStickData);
    on(_receiver->OnReceiveStampChargeData, &Self::OnReceiveStampChargeData);
    on(_receiver->OnReceiveStartSpecialAnimation, &Self::OnReceiveStartSpecialAnimation);
    on(_receiver->OnReceiveFinishSpecialAnimation, &Self::OnReceiveFinishSpecialAnimation);
    on(_receiver->OnReceiveClubPreset, &Self::OnReceiveClubPreset);
    on(_receiver->OnRoomDestroy, &Self::OnRoomDestroy);
}

void DJSimulatorMultiPresenterBase::OnDestroy() {
    ScreenSleep::SetAllowed(true);
    if (_client)
        _client->Disconnect();
}

// ---- the end of the room

Task<> DJSimulatorMultiPresenterBase::WatchAsync(std::shared_ptr<Hub> client) {
    const CancellationToken destroyed = DestroyToken();
    co_await client->WaitForDisconnect();
    // OnDestroy disconnects too, and a screen that is gone must not show a popup or load another
    // scene.
    if (!destroyed.IsCanceled())
        co_await EndAsync(DefinedGameTextType::NetworkDisconnected,
                          [] { return SceneManager::LoadSceneAsync<HomePresenter>(); });
}

void DJSimulatorMultiPresenterBase::OnRoomDestroy() {
    EndAsync(DefinedGameTextType::EventEnded, &SceneManager::BackAsync).Forget();
}

Task<> DJSimulatorMultiPresenterBase::EndAsync(DefinedGameTextType reason, std::function<Task<>()> leave) {
    // If the room is closed and the connection then drops, the second call finds the flag set and
    // returns, so the player sees one popup.
    if (std::exchange(_hasEnded, true))
        co_return;
    const CancellationToken destroyed = DestroyToken();
    co_await While(SceneManager::IsLoading, destroyed); // this screen may still be opening
    // Input that is still blocked would keep the player from closing the popup.
    Zarodor::Input::InputBlockController::ForceRelease();
    co_await Popup().ShowOkPopupAsync(reason);
    destroyed.ThrowIfCanceled();
    co_await leave();
}

Task<> DJSimulatorMultiPresenterBase::LeaveAsync() {
    // Set before the scene changes, so that a disconnect on the way out brings up no popup. If
    // going back fails, the flag is reset and later endings are reported again.
    _hasEnded = true;
    co_await OnError<std::exception>(SceneManager::BackAsync(), [this] { _hasEnded = false; });
}

} // namespace Zav
