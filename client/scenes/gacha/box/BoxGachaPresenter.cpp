#include "client/scenes/gacha/box/BoxGachaPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/filters/ErrorHandlingFilter.h"
#include "client/app/EndedEvent.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/screens/TryAsync.h"
#include "client/data/player/Player.h"
#include "client/scenes/gacha/box/BoxGachaPopups.h"
#include "client/scenes/gacha/box/BoxGachaViews.h"
#include "engine/core/Finally.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/EventMaster.h"
#include "shared/services/IBoxGachaService.h"

namespace Zav {
namespace {

using Text = DefinedGameTextType;
using Chat = Live2DUIChatCategory;

IBoxGachaService Service() { return ApiClient::Create<IBoxGachaService>(); }

/// Whether the server refused the call, perhaps because the client's copy of the box is outdated.
bool IsRefusal(const RpcException& error) {
    return !ErrorHandlingFilter::Shows(error.StatusCode()) && !error.Is(ApiStatusCode::TermsNotValid);
}

} // namespace

std::vector<Zarodor::Scene::ModuleField> BoxGachaPresenter::GetModuleFields() {
    return JoinModuleFields({_characterModule}, StandardSceneBase::GetModuleFields());
}

Task<> BoxGachaPresenter::InitializeAsync(BoxGachaMaster::Row master, std::string backgroundImagePath) {
    _boxGachaMaster = std::move(master);
    _backgroundImagePath =
        _boxGachaMaster->BackgroundCard == 0
            ? std::move(backgroundImagePath)
            : Format("ondemand/gacha/top/live2d_bg/card_background_{0:D9}_1.jpg", _boxGachaMaster->BackgroundCard);
    _titleHeaderModule->UpdateData(Text::EventBoxGacha, Text::BoxGachaScene);

    const int id = _boxGachaMaster->Id;
    _infoView->Initialize(_boxGachaMaster);
    const auto run = [this](auto step) { RunAsync(step).Forget(); };
    _infoView->OnSetJackpot().Subscribe([this, run] { run([this] { return ChooseJackpotAsync(); }); });
    SetShowPopup<BoxGachaCheckRewardPopup>(_infoView->OnShowRewardList(), [this](BoxGachaCheckRewardPopup& popup) {
        return popup.ShowAsync(_boxGachaMaster, _gachaStatus);
    });
    _infoView->OnShiftNextBox().Subscribe([this, run, id] { run([this, id] { return ShiftNextBoxAsync(id); }); });
    _resultView->Initialize(_boxGachaMaster);
    _resultView->OnBack().Subscribe([this, run] { run([this] { return ReturnToBoxAsync(); }); });
    const auto draw = [this, run, id](int count) { run([this, id, count] { return DrawAsync(id, count); }); };
    _infoView->OnDraw().Subscribe(draw).AddTo(*this);
    _resultView->OnDrawOnceMore().Subscribe(draw);

    _infoView->SetActiveAsync(true, 0).Forget();
    _resultView->SetActiveAsync(false, 0).Forget();
    co_await UpdateStatusAsync(_boxGachaMaster);
    Player::OnChange()
        .Subscribe([this] {
            if (!_isBusy)
                _infoView->UpdateView(_gachaStatus);
        })
        .AddTo(*this);
}

Task<> BoxGachaPresenter::OpenAsync() {
    const auto greet = [this](Held) -> Task<> {
        const auto card = _boxGachaMaster->Card();
        co_await _characterModule->ShowAsync(CharacterModule::Appearance{card->Character(), card->GetClothCardId()},
                                             Chat::BoxGacha, Live2DUIPosition::Left);
        co_await _characterModule->HideMessageWindowAsync();
    };
    Task<> greeting = Hold(greet);
    co_await StandardSceneBase::OpenAsync();
    co_await std::move(greeting);
}

Task<> BoxGachaPresenter::UpdateStatusAsync(BoxGachaMaster::Row master) {
    _gachaStatus = co_await OrLeaveEventAsync(Service().GetStatusAsync(master->Id));
    _infoView->UpdateView(_gachaStatus);
}

Task<> BoxGachaPresenter::RunAsync(std::function<Task<>()> step) {
    if (std::exchange(_isBusy, true))
        co_return;
    const Disposing end = Disposable([this] { _isBusy = false; });
    co_await step();
}

// ---- the featured reward

Task<> BoxGachaPresenter::ChooseJackpotAsync() {
    const int id = co_await CreateSelectJackpotPopupAsync(_boxGachaMaster);
    if (id != 0)
        co_await SetJackpotAsync(_boxGachaMaster->Id, id);
}

Task<int> BoxGachaPresenter::CreateSelectJackpotPopupAsync(BoxGachaMaster::Row master) {
    co_return co_await ShowPopupAsync<BoxGachaSelectJackpotPopup>(master->GetJackpots());
}

Task<> BoxGachaPresenter::SetJackpotAsync(int boxGachaId, int jackpotId) {
    co_await OrLeaveEventAsync(Service().SetJackpotAsync(boxGachaId, jackpotId));
    _gachaStatus.SelectedJackpotId = jackpotId;
    _gachaStatus.LeftRewards[jackpotId] = 1;
    _infoView->UpdateView(_gachaStatus);
}

// ---- drawing

Task<> BoxGachaPresenter::DrawAsync(int boxGachaId, int drawCount) {
    const auto showStatus = [=, this](Held) -> Task<> {
        co_await TryAsync(*this, [this] { return UpdateStatusAsync(_boxGachaMaster); });
        _resultView->UpdateDrawButton(_gachaStatus, drawCount);
    };
    BoxGachaResponse response = co_await OnError<RpcException>(
        OrLeaveEventAsync(Service().DrawAsync(boxGachaId, drawCount)),
        [=, this](const RpcException& error) { return IsRefusal(error) ? Hold(showStatus) : Done(); });
    Player::UpdateInventory(response.Inventory);
    co_await ShowResultAsync(std::move(response), drawCount);
}

Task<> BoxGachaPresenter::ShowResultAsync(BoxGachaResponse response, int drawCount) {
    std::vector<BoxGachaGetRewardPopup::Entry> changes;
    for (auto& [id, left] : _gachaStatus.LeftRewards) {
        const int got = int(std::ranges::count(response.GotRewardIds, id));
        const auto row = BoxGachaTableMaster::GetOrDefault(id);
        if (got > 0 && row)
            changes.emplace_back(row, left, left - got);
        left -= got;
    }

    if (_resultView->gameObject().IsActive())
        co_await _resultView->SetActiveAsync(false);
    else
        co_await _infoView->SetActiveAsync(false);
    _resultView->SetActiveAsync(true).Forget();
    _resultView->UpdateView(response, _gachaStatus, drawCount);
    _characterModule->TalkAsync(_gachaStatus.GotJackpot() ? Chat::BoxGachaJackpot : Chat::BoxGachaDraw, true).Forget();
    co_await ShowPopupAsync<BoxGachaGetRewardPopup>(std::move(changes));
}

Task<> BoxGachaPresenter::ReturnToBoxAsync() {
    _infoView->UpdateView(_gachaStatus);
    co_await _resultView->SetActiveAsync(false);
    _infoView->SetActiveAsync(true).Forget();
}

Task<> BoxGachaPresenter::ShiftNextBoxAsync(int boxGachaId) {
    if (!_gachaStatus.IsEmpty() &&
        !co_await Popup::ForDeletion().ShowOkCancelPopupAsync(Text::BoxGachaShiftNextBoxConfirm))
        co_return;
    _gachaStatus = co_await OrLeaveEventAsync(Service().ShiftNextBoxAsync(boxGachaId));
    _infoView->UpdateView(_gachaStatus);
    _characterModule->TalkAsync(Chat::BoxGachaReset, true).Forget();
}

// ---- opening the screen directly, for development

class BoxGachaDebugStarter : public ZavDebugStarter<BoxGachaPresenter> {
    Task<> InitializeAsync(BoxGachaPresenter& screen) override {
        return screen.InitializeAsync(BoxGachaMaster::First(), "");
    }
};

} // namespace Zav

COMPONENT(Zav::BoxGachaPresenter)
COMPONENT(Zav::BoxGachaDebugStarter)

// The link's value may contain the id of a box gacha, and then an event whose background is shown.
HREF_TARGET(Scene, "BoxGacha", [](const Zav::HrefValue& value) {
    using namespace Zav;
    const auto id = value.Number(1);
    const auto master = id ? BoxGachaMaster::GetOrDefault(*id) : BoxGachaMaster::FirstOrDefault();
    if (!master)
        return ShowEventEndedAsync();
    const auto event = EventMaster::GetOrDefault(value.Number(2).value_or(0));
    const std::string background = event ? event->GetBackgroundPath() : "";
    return OpenScreenAsync<BoxGachaPresenter>(master, background);
})
