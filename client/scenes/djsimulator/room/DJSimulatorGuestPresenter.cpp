/*
 * Brings a guest into a DJ room and passes the player's choices on to it. EnterAsync gets a ticket
 * and opens the screen, whose InitializeAsync joins the room, keeps the seat it is given and
 * connects the views. Light stick and stamps then both go out through SendAsync, which holds back
 * input meanwhile. In the other direction, the room's messages show and hide the stamp that it
 * asks for, with _isStartCharge telling whether one is wanted.
 */
#include "client/scenes/djsimulator/room/DJSimulatorGuestPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/djsimulator/room/DJSimulatorAudienceManager.h"
#include "client/scenes/djsimulator/room/DJSimulatorGuestViews.h"
#include "client/scenes/djsimulator/room/DJSimulatorHostPresenter.h"
#include "client/scenes/multi/rooms/EnterRoom.h"
#include "client/ui/controls/InSceneLoading.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/input/InputBlockController.h"
#include "shared/services/IMatchingService.h"

namespace Zav {

// Gets its own ticket and goes straight to the guest screen, without the choice between host and
// guest that JoinAndOpenAsync makes.
class DJSimulatorGuestDebugStarter : public ZavDebugStarter<DJSimulatorGuestPresenter> {
  protected:
    Task<> InitializeAsync(DJSimulatorGuestPresenter& screen) override {
        return Hold([screen = Ptr(&screen)](Held) -> Task<> {
            co_await screen->InitializeAsync(co_await ApiClient::Create<IMatchingService>().JoinDJSimulatorAsync());
        });
    }
};

} // namespace Zav

COMPONENT(Zav::DJSimulatorGuestPresenter)
COMPONENT(Zav::DJSimulatorGuestDebugStarter)

namespace Zav {
namespace {

constexpr float FadeSeconds = 0.2f;

Task<> JoinAndOpenAsync(std::function<Task<>()> leave) {
    constexpr int Host = 1; // other numbers invite a guest
    const bool isHost = Player::GetNotificationCount(NotificationType::DJSimulatorMulti) == Host;
    const MatchingResponse ticket = co_await ApiClient::Create<IMatchingService>().JoinDJSimulatorAsync();
    // Only with the ticket in hand is the old screen left: a refused join throws above, and the
    // player is still where they were.
    if (leave)
        co_await leave();
    co_await (isHost ? OpenScreenAsync<DJSimulatorHostPresenter>(ticket)
                     : OpenScreenAsync<DJSimulatorGuestPresenter>(ticket));
}

} // namespace

Task<> DJSimulatorGuestPresenter::EnterAsync(std::function<Task<>()> leave) {
    co_await EnterRoomAsync(JoinAndOpenAsync(std::move(leave)));
}

Task<> DJSimulatorGuestPresenter::InitializeAsync(MatchingResponse res) {
    _targetStampView->gameObject().SetActive(false); // the room may ask for a stamp at once
    // The seat names this player's own guest from here on, first in AddUser and later in
    // SendLightStickAsync.
    _seat = co_await JoinAsync(std::move(res));
    _audienceManager->AddUser(_seat);
    co_await WhenAll(_lightConfigView->InitializeAsync(), _stampSelectView->InitializeAsync());
    WireViews();
    const auto club = co_await ClubBackgroundModule::GetInstanceAsync();
    co_await club->SetAsync({}, std::make_shared<Club>());
    _topViewCanvas->SetAlpha(1);
    // With a duration of 0 this just switches the views off, so that the screen starts with its
    // buttons.
    _lightConfigView->HideAsync(0).Forget();
    _stampSelectView->HideAsync(0).Forget();
    // Comes last, when the seat is known, the views are connected and the club is there.
    co_await DJSimulatorMultiPresenterBase::InitializeAsync();
}

void DJSimulatorGuestPresenter::WireViews() {
    // Serves both views: their button opens them, their own back button closes them.
    const auto open = [this](const auto& button, auto view) {
        AddSE(button->OnClick()).Subscribe([this, view] { ToggleAsync(view, true).Forget(); });
        view->OnBack().Subscribe([this, view] { ToggleAsync(view, false).Forget(); }).AddTo(*this);
    };
    open(_lightConfigButton, _lightConfigView);
    open(_stampListButton, _stampSelectView);
    AddSE(_lightConfigView->OnStampSelect()).Subscribe([this] {
        SwitchAsync(_lightConfigView, _stampSelectView).Forget();
    });
    AddSE(_stampSelectView->OnLightConfig()).Subscribe([this] {
        SwitchAsync(_stampSelectView, _lightConfigView).Forget();
    });

    _lightConfigView->OnSelectAsync().Subscribe([this] { SendToRoom(SendLightStickAsync()); }).AddTo(*this);
    // Stamps from the list and the one that the room asks for take the same way out.
    _stampSelectView->OnSelect().Subscribe([this](int stampId) { SendStamp(stampId); }).AddTo(*this);
    _targetStampView->OnSelect().Subscribe([this](int stampId) { SendStamp(stampId); }).AddTo(*this);
}

Task<> DJSimulatorGuestPresenter::ToggleAsync(Ptr<DJSimulatorGuestView> view, bool isShown) {
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing(); // or both views could open
    const CancellationToken token = _animationCanceller.Token();
    // Takes effect at once, before the fade, so that buttons on their way out catch no more taps.
    _topViewCanvas->SetBlocksHits(!isShown);
    // Not awaited, so the buttons fade out while the view fades in, over the same 0.2 seconds.
    FadeTo(*_topViewCanvas, isShown ? 0 : 1, FadeSeconds);
    co_await (isShown ? view->ShowAsync(FadeSeconds, token) : view->HideAsync(FadeSeconds, token));
}

template <class From, class To> Task<> DJSimulatorGuestPresenter::SwitchAsync(Ptr<From> from, Ptr<To> to) {
    // One view goes before the other comes, so the two fades take 0.4 seconds together. The
    // buttons behind need no change, as a view covers them before and after.
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    const CancellationToken token = _animationCanceller.Token();
    co_await from->HideAsync(FadeSeconds, token);
    co_await to->ShowAsync(FadeSeconds, token);
}

// ---- sending

Task<> DJSimulatorGuestPresenter::SendAsync(std::function<Task<>(Hub&)> call) {
    constexpr float RestSeconds = 1;
    // Both guards last until the coroutine ends, which includes the rest at the end and so spaces
    // out the messages. If the call throws, there is no rest, and input is free again at once.
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    const auto loading = InSceneLoading::ShowWithUsing(100);
    co_await call(*Client());
    co_await Delay(RestSeconds, DestroyToken());
}

Task<> DJSimulatorGuestPresenter::SendLightStickAsync() {
    // Copied before the await, so that the room and the player's own guest get the same values.
    const int color = _lightConfigView->ColorIndex, animation = _lightConfigView->AnimationIndex;
    co_await SendAsync([=](Hub& hub) { return hub.SendLightStickDataAsync(color, animation); });
    // Reached only when the call has succeeded; after a failure the guest and the marked buttons
    // stay as they were.
    _audienceManager->SetData(_seat, {.ColorIndex = color, .AnimationIndex = animation});
    _lightConfigView->Render(false);
}

void DJSimulatorGuestPresenter::SendStamp(int stampId) {
    SendToRoom(SendAsync([stampId](Hub& hub) { return hub.SendStampAsync(stampId); }));
}

// ---- the stamp that the room asks for

void DJSimulatorGuestPresenter::OnReceiveStampChargeData(int stampId, int) {
    // Only the first message of a charge shows the stamp; later ones would restart its animation.
    if (!std::exchange(_isStartCharge, true))
        _targetStampView->ShowAsync(stampId, _loadStampCanceller.Token()).Forget();
}

void DJSimulatorGuestPresenter::OnReceiveStartSpecialAnimation(int) {
    // Hides the stamp only if it was asked for; a special animation without a charge before it
    // changes nothing.
    if (std::exchange(_isStartCharge, false))
        _targetStampView->HideAsync(FadeSeconds, _loadStampCanceller.Token()).Forget();
}

} // namespace Zav
