#include "client/scenes/challenges/championship/ChampionshipSetlistSelectPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/RpcException.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/screens/NewDay.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/challenges/championship/ChampionshipDeckSelectPresenter.h"
#include "client/scenes/challenges/championship/ChampionshipTopPresenter.h"
#include "client/scenes/challenges/championship/popups/ChampionshipEntryPopup.h"
#include "client/scenes/challenges/championship/ranking/ChampionshipRankingPresenter.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/music/MedleyIconGrid.h"
#include "engine/core/Finally.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/ChampionshipSetlistMaster.h"
#include "shared/services/IChampionshipService.h"

namespace Zav {

class ChampionshipSetlistSelectDebugStarter : public ZavDebugStarter<ChampionshipSetlistSelectPresenter> {
    Task<> InitializeAsync(ChampionshipSetlistSelectPresenter& screen) override {
        co_await screen.InitializeAsync(
            co_await ApiClient::Create<IChampionshipService>().GetStatusWithRankAsync(ChampionshipMaster::First()->Id));
    }
};

} // namespace Zav

COMPONENT(Zav::ChampionshipSetlistCell)
COMPONENT(Zav::ChampionshipSetlistCellView)
COMPONENT(Zav::ChampionshipSetlistSelectPresenter)
COMPONENT(Zav::ChampionshipSetlistSelectDebugStarter)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

/// Tells the player that the championship is over, and returns to its top.
Task<> LeaveAsync(ChampionshipMaster::Row championship) {
    const auto unblocked = Zarodor::Input::InputBlockController::ForceReleaseTemporary();
    co_await Popup().ShowOkPopupAsync(ToText(Text::EventEnded) + "\n" + ToText(Text::PleaseWaitForResult));
    SceneManager::BackToAsync<ChampionshipTopPresenter>([championship](ChampionshipTopPresenter& screen) {
        return screen.InitializeAsync(championship);
    }).Forget();
    throw OperationCanceled();
}

} // namespace

// ---- a set list

void ChampionshipSetlistCell::Awake() {
    AddSE(_infoButton->OnClick()).Subscribe([this] { _detailWindow->SetActive(!_detailWindow->IsActive()); });
}

void ChampionshipSetlistCell::UpdateData(const ChampionshipSetlistStatus& data) {
    const auto setlist = data.Master();
    std::vector<MusicMaster::Row> musics;
    for (const auto& music : setlist->GetMusics())
        musics.push_back(music->GetOverwriteData(DateTimeHelper::Now()));
    _medleyIconGrid->SetData(musics, false, true);
    PlayMarquee(*_titleText, setlist->Charts.size() == 1 ? musics.front()->Name : setlist->Name,
                _titleLoopTextCanceller.Token());
    _highScoreText->SetText(std::to_string(data.HighScore));
    _setlistPlayRemainingText->SetText(Format(Text::SetlistPlayRemainingNumber, data.RemainingCount()));
    _button->SetInteractable(data.RemainingCount() > 0);

    _detailWindow->SetActive(false);
    _infoButton->SetInteractable(!data.EvaluationCounts.empty());
    for (size_t i = 0; i < std::min(_evaluationCounts.size(), data.EvaluationCounts.size()); ++i)
        _evaluationCounts[i]->SetText(std::to_string(data.EvaluationCounts[i]));
}

// ---- the screen

Task<> ChampionshipSetlistSelectPresenter::InitializeAsync(ChampionshipStatus myStatus) {
    const auto league = ChampionshipLeagueMaster::Get(myStatus.LeagueId);
    const auto championship = league->Championship();
    ReloadOnNewDay(*this); // which brings new tries
    RenewWithChampionship(*this, championship);
    _leagueTitleText->SetText(Format(Text::LeagueAssignmentSong, league->Name));
    SetLoadScene<ChampionshipRankingPresenter>(
        AddSE(_rankingButton->OnClick()),
        [championship](ChampionshipRankingPresenter& screen) { return screen.InitializeAsync(championship); });
    co_await ShowEntryAsync(championship);

    auto setlists = co_await OnError<RpcException>(
        ApiClient::Create<IChampionshipService>().GetSetlistStatusesAsync(league->Id),
        [championship](const RpcException& error) {
            return error.Is(ApiStatusCode::TermsNotValid) ? LeaveAsync(championship) : Done();
        });
    int64_t total = 0;
    for (const auto& setlist : setlists)
        total += setlist.HighScore;
    _totalScoreText->SetText(std::to_string(total));
    _championshipSetlistCellView->Initialize();
    AddSE(_championshipSetlistCellView->OnSelected()).Subscribe([](const ChampionshipSetlistStatus& setlist) {
        OpenScreenAsync<ChampionshipDeckSelectPresenter>(setlist.Master()).Forget();
    });
    _championshipSetlistCellView->SetList(std::move(setlists));
    co_await ChampionshipSceneBase::InitializeAsync(championship);
    _titleHeaderModule->UpdateData(championship->Name, league->Name);
}

Task<> ChampionshipSetlistSelectPresenter::ShowEntryAsync(ChampionshipMaster::Row championship) {
    _entryButton->gameObject().SetActive(championship->CanEntry);
    _entryAttention->SetActive(championship->CanEntry);
    _entryAttentionText->SetText(ToText(Text::ChampionshipSetlistEntryAttensionText));
    _rankingButton->gameObject().SetActive(championship->CanEntry);
    if (!championship->CanEntry)
        co_return;
    SetShowPopup<ChampionshipEntryPopup>(AddSE(_entryButton->OnClick()), [championship](ChampionshipEntryPopup& popup) {
        return popup.ShowAsync(championship);
    });
    co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(championship->GetEntryButtonImagePath()),
                       *_entryButton->GetComponent<RawImage>());
}

} // namespace Zav
