#include "client/scenes/challenges/championship/ChampionshipTopPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/scenes/challenges/championship/ChampionshipExhibitionTopPresenter.h"
#include "client/scenes/challenges/championship/ChampionshipLeagueSelectPresenter.h"
#include "client/scenes/challenges/championship/ChampionshipSetlistSelectPresenter.h"
#include "client/scenes/challenges/championship/ChampionshipTopViews.h"
#include "client/scenes/challenges/championship/popups/ChampionshipEntryPopup.h"
#include "client/scenes/challenges/championship/ranking/ChampionshipRankingPresenter.h"
#include "client/ui/controls/HoldButton.h"
#include "client/ui/popups/ConditionDetailPopup.h"
#include "engine/core/Finally.h"
#include "engine/ui/GraphicTweens.h"
#include "engine/ui/Image.h"
#include "framework/input/InputBlockController.h"
#include "shared/services/IChampionshipService.h"

namespace Zav {

class ChampionshipTopDebugStarter : public ZavDebugStarter<ChampionshipTopPresenter> {
    Task<> InitializeAsync(ChampionshipTopPresenter& screen) override {
        auto running = ChampionshipMaster::FirstOrDefault([](auto& row) { return IsValidTerm(*row); });
        return screen.InitializeAsync(running ? running : ChampionshipMaster::First());
    }
};

} // namespace Zav

COMPONENT(Zav::ChampionshipTopPresenter)
COMPONENT(Zav::ChampionshipTopDebugStarter)

// The link's value contains the championship.
HREF_TARGET(Scene, "ChampionshipTop", [](const Zav::HrefValue& value) {
    using namespace Zav;
    const auto championship = ChampionshipMaster::GetOrDefault(value.Number(1).value_or(0));
    return championship ? OpenScreenAsync<ChampionshipTopPresenter>(championship) : ShowEventEndedAsync();
})

namespace Zav {

using Text = DefinedGameTextType;

Task<> ChampionshipTopPresenter::InitializeAsync(ChampionshipMaster::Row master) {
    RenewWithChampionship(*this, master);
    SetActiveFromParent(*_frontFadeCover, false);
    _preStartTermView->Initialize(master);
    _mainTermView->Initialize(master);
    const bool isPreStart = master->StartDate > DateTimeHelper::Now();
    _backgroundCover->SetActive(isPreStart);
    _preStartTermView->SetActive(isPreStart);
    _mainTermView->SetActive(!isPreStart);
    _cupLogoButton->SetInteractable(false);
    co_await ChampionshipSceneBase::InitializeAsync(master);
    if (!isPreStart) {
        const ChampionshipStatus status =
            co_await ApiClient::Create<IChampionshipService>().GetStatusWithRankAsync(master->Id);
        co_await _mainTermView->UpdateViewAsync(master, status.LeagueId, status.Score);
        Listen(status);
        ShowSpecialStageButton();
    }
    // The shared header changes last, so that a failed load leaves the previous screen as it was.
    _titleHeaderModule->UpdateData(master->Name, "TOP");
}

Task<> ChampionshipTopPresenter::FinishOpenAsync() {
    _cupLogoShowAnimation->SetActive(true);
    return ChampionshipSceneBase::FinishOpenAsync();
}

void ChampionshipTopPresenter::Listen(const ChampionshipStatus& status) {
    const auto show = [master = _master](auto& screenOrPopup) { return screenOrPopup.InitializeAsync(master); };
    if (_master->CanEntry)
        SetShowPopup<ChampionshipEntryPopup>(
            _mainTermView->OnEntry(),
            [master = _master](ChampionshipEntryPopup& popup) { return popup.ShowAsync(master); });
    else
        _mainTermView->OnEntry().Subscribe(
            [master = _master] { CustomHrefCommand::Execute("external:" + master->EntryURL); });
    SetLoadScene<ChampionshipLeagueSelectPresenter>(_mainTermView->OnSelectLeague(), show);
    SetLoadScene<ChampionshipRankingPresenter>(_mainTermView->OnGoRanking(), show);
    SetLoadScene<ChampionshipSetlistSelectPresenter>(
        _mainTermView->OnGoLive(),
        [status](ChampionshipSetlistSelectPresenter& screen) { return screen.InitializeAsync(status); });
    _mainTermView->OnShowConditionDetail().Subscribe([this] { ShowConditionsAsync().Forget(); });
}

Task<> ChampionshipTopPresenter::ShowConditionsAsync() {
    const GameText title = Text::ChampionshipEntryCondition;
    if (_master->CanEntry)
        return ShowPopupAsync<ConditionDetailPopup>(title, _master->Conditions());
    return ShowPopupAsync<ConditionDetailPopup>(
        title, std::vector{Format(Text::ChampionshipCanNotEntryCondition, _master->Name)});
}

// ---- the special stage

void ChampionshipTopPresenter::ShowSpecialStageButton() {
    const auto stage = ChampionshipMaster::GetOrDefault(_master->SubChampionshipId);
    if (!stage || !ChampionshipLeagueMaster::FindExhibition(stage->Id))
        return;
    _cupLogoButton->SetInteractable(true);
    _cupLogoButton->OnHold().Subscribe([this, stage] { TryEnterSpecialStageAsync(stage).Forget(); });
}

Task<> ChampionshipTopPresenter::TryEnterSpecialStageAsync(ChampionshipMaster::Row stage) {
    if (std::exchange(_isEntering, true))
        co_return;
    const Disposing end = Disposable([this] { _isEntering = false; });
    if (!co_await ApiClient::Create<IChampionshipService>().CanEnterSpecialStage(stage->Id,
                                                                                 Player::Data()->Profile->Id))
        co_return;
    co_await OnError<std::exception>(EnterSpecialStageAsync(stage), [self = Ptr(this)] {
        if (!self)
            return;
        SetActiveFromParent(*self->_frontFadeCover, false);
        self->_frontFadeCover->SetAlpha(0);
        SoundPlayer::BGM().Replay();
    });
}

Task<> ChampionshipTopPresenter::EnterSpecialStageAsync(ChampionshipMaster::Row stage) {
    SetActiveFromParent(*_frontFadeCover, true);
    {
        const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
        SoundPlayer::BGM().Stop();
        co_await FadeTo(*_frontFadeCover, 1, 1).Wait();
    }
    co_await OpenScreenAsync<ChampionshipExhibitionTopPresenter>(stage);
}

} // namespace Zav
