/*
 * Sets up the screen on which the player picks a deck for a championship setlist and starts the
 * live. Initialization fetches the setlist's status and builds the start info that the chart view,
 * the music preview and the start button all share. The deck is written into that info only when
 * the player confirms the start. The preview begins after the screen has been initialized, when
 * opening finishes.
 */
#include "client/scenes/challenges/championship/ChampionshipDeckSelectPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/EndedEvent.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/MusicPreview.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/player/Player.h"
#include "client/live/flow/LiveStart.h"
#include "client/live/options/OptionPopup.h"
#include "client/live/prelive/deckselect/ChartInfoView.h"
#include "client/live/prelive/deckselect/SavedDeck.h"
#include "client/scenes/challenges/championship/ChampionshipLivePresenter.h"
#include "client/scenes/challenges/championship/ChampionshipSetlistSelectPresenter.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/services/IChampionshipService.h"

namespace Zav {

// Opens the screen without the usual path: it takes the first championship, asks the server for
// the player's league, and uses the first setlist of that league.
class ChampionshipDeckSelectDebugStarter : public ZavDebugStarter<ChampionshipDeckSelectPresenter> {
    Task<> InitializeAsync(ChampionshipDeckSelectPresenter& screen) override {
        const auto status =
            co_await ApiClient::Create<IChampionshipService>().GetStatusWithRankAsync(ChampionshipMaster::First()->Id);
        co_await screen.InitializeAsync(ChampionshipSetlistMaster::FindOfLeague(status.LeagueId).at(0));
    }
};

} // namespace Zav

COMPONENT(Zav::ChampionshipDeckSelectPresenter)
COMPONENT(Zav::ChampionshipDeckSelectDebugStarter)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

// Builds the start info with one chart model per chart of the setlist, each with the player's
// clear record for it. The status is copied into a shared object, so the info does not depend on
// the caller's variable.
std::shared_ptr<LiveStartInfo> CreateLive(const ChampionshipSetlistStatus& status) {
    auto live = std::make_shared<LiveStartInfo>();
    for (const auto& chart : status.Master()->GetCharts())
        live->Charts.push_back(std::make_shared<ChartModel>(
            chart, Zarodor::Extensions::GetOrDefault(Player::Data()->ChartClearInfos, chart->Id), std::nullopt));
    live->WayBack = {&ClassOf<ChampionshipSetlistSelectPresenter>()};
    live->ChampionshipInfo = std::make_shared<ChampionshipSetlistStatus>(status);
    return live;
}

// Previews are allowed by default. Only an overwrite that is valid now and has `MutePreview` set
// forbids them.
bool MayPreview(const MusicMaster& music) {
    const auto overwrite = MusicOverwriteMaster::GetLatestValidById(music.Id, DateTimeHelper::Now());
    return !overwrite || !overwrite->MutePreview;
}

} // namespace

Task<> ChampionshipDeckSelectPresenter::InitializeAsync(ChampionshipSetlistMaster::Row setlist) {
    const auto league = setlist->League();
    const auto statuses =
        co_await OrLeaveEventAsync(ApiClient::Create<IChampionshipService>().GetSetlistStatusesAsync(league->Id));
    const auto found = std::ranges::find(statuses, setlist->Id, &ChampionshipSetlistStatus::Id);
    // The server's list may lack this setlist. A status with only the id filled in then takes its
    // place, so the code below needs no special case.
    const auto status = found == statuses.end() ? ChampionshipSetlistStatus{.Id = setlist->Id} : *found;
    AutoLoopLiveStatus::Instance().Reset(); // the player may have left a series of repeated lives
    _startInfo = CreateLive(status);
    _chartInfoView->SetData(_startInfo);
    // The first chart's music represents the whole setlist, which therefore needs at least one
    // chart.
    _previewMusic = _startInfo->Charts.front()->Master->Music();
    _currentDayLimitText->SetText(Format(Text::LeagueRemainingCount, status.RemainingCount()));
    _deck = ChooseSavedDeck(_deckSelector, _startButton, league->Name);
    SetShowPopup<OptionPopup>(AddSE(_optionButton->OnClick()));
    // The click handler cannot await, so the task runs on its own, and `StartAsync` itself guards
    // against repeated clicks.
    AddSE(_startButton->OnClick()).Subscribe([this] { StartAsync().Forget(); });
    co_await ChampionshipSceneBase::InitializeAsync(league->Championship());
    _titleHeaderModule->UpdateData(league->Name, Text::UnitSelect);
}

Task<> ChampionshipDeckSelectPresenter::FinishOpenAsync() {
    // Reads `_previewMusic`, so `InitializeAsync` must have completed before this.
    if (MayPreview(*_previewMusic))
        PlayPreviewAsync(_previewMusic, DestroyToken()).Forget(); // follows the championship's music
    return ChampionshipSceneBase::FinishOpenAsync();
}

Task<> ChampionshipDeckSelectPresenter::StartAsync() {
    // Sets the flag and tests its old value in one step. A second click while the question is open
    // or the live is being opened returns here, before `end` exists, and so leaves the flag set.
    if (std::exchange(_isStarting, true))
        co_return;
    // Clears the flag on every way out below, whether the player cancels, the live opens or an
    // exception is thrown, so the button works again afterwards.
    const Disposing end = Disposable([this] { _isStarting = false; });
    if (!co_await Popup().ShowOkCancelPopupAsync(Text::LeagueLiveCaution, "Cancel", Text::Start))
        co_return;
    // Read after the confirmation, so the live gets the id that `_deck` holds at that moment.
    _startInfo->DeckId = _deck->DeckId;
    co_await LiveStart::OpenAsync<ChampionshipLivePresenter>(Ptr<IModule>(this, *this), _startInfo);
}

} // namespace Zav
