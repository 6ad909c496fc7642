/*
 * Runs the screen where a player waits for a public room to fill, from joining it to either the
 * song selection or leaving. InitializeAsync fetches the player's fan status, joins through
 * _holder and then lets InvokeInitialize wire the seats, the stamps and the room's events. After
 * that, user changes redraw the seats and the begin message starts InvokeMusicSelectAsync, while
 * the back button starts LeaveAsync. Those two can overlap, and they settle it through _isMatched
 * and _isLeaving.
 */
#include "client/scenes/multi/rooms/MultiMatchingPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/MultiTicker.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/VadozaderUtility.h"
#include "client/data/player/PlayerStamina.h"
#include "client/scenes/multi/songs/MultiMusicSelectPresenter.h"
#include "shared/services/IMatchingService.h"
#include "shared/services/IVadozaderService.h"

namespace Zav {

using Text = DefinedGameTextType;

class MultiMatchingDebugStarter : public ZavDebugStarter<MultiMatchingPresenter> {
  protected:
    Task<> InitializeAsync(MultiMatchingPresenter& scene) override {
        constexpr int FreeRoom = 100;
        return scene.InitializeAsync(FreeRoom, nullptr);
    }
};

Task<> MultiMatchingPresenter::InitializeAsync(int roomId, EventMaster::Row eventMaster) {
    // This comes before the join because ShowUsers reads the status for each seat it fills.
    co_await LoadFanStatusAsync();
    co_await _holder->ConnectAsync(roomId, std::move(eventMaster));
    _titleHeaderModule->UpdateData(Text::Live, _holder->Master->Name);
    AddSE(_backButtonModule->OnClickInScene(), OutgameSE::PrevButton)
        .Subscribe([this] { LeaveAsync().Forget(); })
        .AddTo(*this);
    InvokeInitialize();
}

Task<> MultiMatchingPresenter::OpenAsync() {
    return WhenAll(MultiModuleBase::OpenAsync(), _backgroundModule->ShowAsync(BackgroundModule::Mode::Live));
}

Task<> MultiMatchingPresenter::LoadFanStatusAsync() {
    try {
        _oshiaktsuStatus = co_await ApiClient::Create<IVadozaderService>().GetSelfGlobalStatusAsync();
    } catch (const RpcException& error) {
        // Codes up to LastOfTransport are thrown on and end the initialization before the room is
        // joined. After a higher code _oshiaktsuStatus stays empty and the room opens without it.
        if (error.StatusCode() <= RpcResponse::LastOfTransport)
            throw;
    }
    if (_oshiaktsuStatus)
        VadozaderUtility::SetAutoConsumePaidPlayCount(_oshiaktsuStatus->PlayCountData.IsAutoUsePlayCount);
}

void MultiMatchingPresenter::InvokeInitialize() {
    for (size_t seat = 0; seat < _userViews.size(); ++seat)
        _userViews[seat]->Initialize(int(seat));
    _holder->OnUserChanged().Subscribe([this] { ShowUsers(); }).AddTo(*this);
    _stampModule->InitializeAsync(_holder, _userViews).Forget();
    _holder->Receiver->OnBeginMusicSelect()
        .Take(1)
        .Subscribe([this](const auto& begin) {
            // InvokeMusicSelectAsync takes both by value, so it keeps its own copies while it
            // waits.
            const auto& [finishTime, voltages] = begin;
            InvokeMusicSelectAsync(finishTime, voltages).Forget();
        })
        .AddTo(*this);
}

void MultiMatchingPresenter::ShowUsers() {
    // With five views and three users, seats 0 to 2 get data and seats 3 and 4 are cleared, so a
    // user who has left does not linger.
    for (size_t seat = 0; seat < _userViews.size(); ++seat)
        if (seat < _holder->Users.size()) {
            RoomUser& user = _holder->Users[seat];
            _userViews[seat]->SetData(user, _holder->OwnCharacterDisplayMode,
                                      VadozaderUtility::GetTopSupportCharacterIds(_oshiaktsuStatus, user.Id),
                                      VadozaderTopFrameType::MultiMatching);
        } else
            _userViews[seat]->Clear();
}

Task<> MultiMatchingPresenter::InvokeMusicSelectAsync(DateTime finishTime, OrderedMap<int64_t, Stamina> voltages) {
    constexpr float ReadySeconds = 1;
    // Taken before the first wait, since this object may be gone after one.
    const CancellationToken destroyed = DestroyToken();
    _isMatched = true;
    SoundPlayer::SE().Play(OutgameSE::MultiMatched);
    if (const auto own = voltages.find(Player::Data()->Profile->Id); own != voltages.end())
        Player::UpdateStamina(StaminaCategory::Voltage, own->second);
    _backButtonModule->SetInteractable(false);
    co_await While([] { return SceneManager::IsLoading(); }, destroyed); // the room may complete while this opens
    DeepLinkManager::Suspend().AddTo(*this);                             // a private room allows them between songs
    co_await _readyTicker->ShowAsync();
    co_await Delay(ReadySeconds, destroyed);
    co_await _readyTicker->HideAsync();
    destroyed.ThrowIfCanceled();
    // A player who pressed back before the room filled may still be in LeaveAsync, waiting for its
    // exit call. Going on would pull them into the songs.
    if (_isLeaving) // and the server has not answered yet
        co_return;
    _holder->LoadNext<MultiMusicSelectPresenter>(
        [finishTime](MultiMusicSelectPresenter& screen) { return screen.InitializeAsync(finishTime); });
}

Task<> MultiMatchingPresenter::LeaveAsync() {
    _isLeaving = true;
    // A player who is alone skips the report and goes straight to closing the connection.
    if (_holder->Users.size() > 1)
        try {
            co_await ApiClient::Create<IMatchingService>().ReportMatchingRoomExitAsync();
        } catch (const RpcException&) {
            // The end of the connection tells the others as well.
        }
    _holder->Close(); // the song must not begin for a player who is leaving
    // Read only after the exit call, because the room may have filled while that was under way.
    const bool hasFilled = std::exchange(_isMatched, false);
    if (hasFilled)
        co_await RefreshStaminaAsync(); // a battle has taken voltage meanwhile
    BackButtonModule::CheckAndBack();
}

} // namespace Zav

COMPONENT(Zav::MultiMatchingPresenter)
COMPONENT(Zav::MultiMatchingDebugStarter)
