#include "client/scenes/club/guestbook/GuestBookPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/player/Player.h"
#include "client/scenes/club/guestbook/ScoreLogListView.h"
#include "client/ui/club/ScoreLogListCell.h"
#include "client/ui/modules/BackButtonModule.h"
#include "client/ui/modules/MenuButtonModule.h"
#include "client/ui/modules/StatusHeaderModule.h"
#include "client/ui/modules/TitleHeaderModule.h"
#include "shared/services/IDJBoothService.h"

namespace Zav {

std::vector<Zarodor::Scene::ModuleField> GuestBookPresenter::GetModuleFields() {
    return {_backButtonModule, _titleHeaderModule, _statusHeaderModule, _menuButtonModule};
}

Task<> GuestBookPresenter::InitializeAsync(int64_t userId) {
    const ScoreLogResponse response = co_await ApiClient::Create<IDJBoothService>().GetScoreLogAsync(userId);
    co_await _scoreLogListView->SetDataAsync(
        response.Logs, {.NewBorder = response.NewBorder, .IsMySetlist = userId == Player::Data()->Profile->Id});
    _titleHeaderModule->UpdateData(DefinedGameTextType::Club, DefinedGameTextType::Guestbook);
}

Task<> GuestBookPresenter::FinishOpenAsync() {
    SoundPlayer::BGM().Replay();
    return FadeModuleBase::FinishOpenAsync();
}

class GuestBookDebugStarter : public ZavDebugStarter<GuestBookPresenter> {
  protected:
    Task<> InitializeAsync(GuestBookPresenter& screen) override {
        return screen.InitializeAsync(Player::Data()->Profile->Id);
    }
};

} // namespace Zav

COMPONENT(Zav::GuestBookPresenter)
COMPONENT(Zav::GuestBookDebugStarter)
