/*
 * Runs a live in a room: the shared live presenter plays the song, while this module adds the
 * views of the other players and exchanges messages through `_holder`. Initialization prepares the
 * views and subscribes, `FinishOpenAsync` reports that this player is ready, and the room's begin
 * message then leads to `StartAsync`, which starts the song. From there the player's score goes
 * out through the client, and the scores of the room come in through `ShowScore`.
 */
#include "client/live/multi/MultiLivePresenter.h"

#include "client/app/EndedEvent.h"
#include "client/app/MultiTicker.h"
#include "client/data/live/LiveMode.h"
#include "client/data/player/Player.h"
#include "client/data/player/PlayerStamina.h"
#include "client/live/multi/MultiPauseManager.h"
#include "client/live/notes/NoteManager.h"
#include "client/live/stage/views/MultiLiveConsts.h"
#include "client/live/stage/views/MultiPlayerScoreView.h"
#include "client/live/stage/views/ScoreView.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/ui/Canvas.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::MultiLivePresenter)

namespace Zav {
namespace {

// The target depends on the charts of all players, so they must be known before the live is
// initialized. `Master` is read unchecked and must be set.
int GetTargetScore(const MultiConnectionHolderModule& room) {
    std::vector<std::vector<PlayedChart>> charts;
    for (const auto& [userId, chosen] : room.Charts)
        charts.push_back(GetPlayedCharts(chosen));
    return LiveCalculator::CalculateMultiLiveTargetScore(room.Master->Multiplier, charts);
}

/// For a song that did not begin, because its event is over.
Task<> LeaveEndedRoomAsync(Ptr<MultiConnectionHolderModule> room) {
    // Closed first and without a message, so the player does not also read about a lost connection
    // while the stamina is refreshed.
    room->Close();
    co_await RefreshStaminaAsync(); // the room returns the voltage of a battle
    co_await LeaveEndedEventAsync();
}

} // namespace

Task<> MultiLivePresenter::InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo) {
    _startInfo = startInfo;
    const auto [scoreView, feverStatus] = _mainModule->InitializeMulti(_holder, *_canvas);
    _scoreView = scoreView;
    // Must be set before `Listen`, because the handlers for scores and for the beginning read it.
    _scoreView->MultiData = std::make_shared<MultiScoreData>(GetTargetScore(*_holder));
    feverStatus.Subscribe([this](FeverStatus status) { ShowFever(status); }).AddTo(*this);
    ShowUsers();
    _awaitingTicker->transform().SetParent(_mainModule->UiCanvas().Get(), Keep::Local);
    _awaitingTicker->ShowAsync().Forget();
    Listen();

    // Where the mode shares skills, those of all users in the room count; otherwise the live gets
    // an empty list.
    const auto skills = startInfo->Mode().GetRules(*startInfo).SharesSkills
                            ? LiveSkillModel::CreateLiveSkillModel(_holder->Users)
                            : LiveSkillModel::List();
    const auto pause = MultiPauseManager::Create(_holder, DestroyToken());
    _mainModule->GetComponentInChildren<NoteManager>(true)
        ->OnChartTimeEnded()
        .Subscribe([pause] { pause->Finish(); })
        .AddTo(*this);
    co_await _mainModule->InitializeAsync(startInfo, pause, GetClothIds(), skills);
}

void MultiLivePresenter::ShowUsers() {
    _scoreViews.front()->transform().Parent()->gameObject().SetActive(
        _startInfo->Mode().GetRules(*_startInfo).ComparesPlayers);
    // Keeps the order of the seats. `_scoreViews` is the same set of views, but is sorted by score
    // from the first message on.
    _scoreViewOfSeat = _scoreViews;
    for (size_t seat = 0; seat < _scoreViews.size(); ++seat) {
        MultiPlayerScoreView& view = *_scoreViews[seat];
        // A room of three leaves a fourth view hidden. It still gets a rank, because it stays in
        // the sorted list.
        view.gameObject().SetActive(seat < _holder->Users.size());
        if (seat < _holder->Users.size())
            view.SetUser(_holder->Users[seat].Name, MultiLiveConsts::PlayerTextColor.at(seat), _holder->IsBattle());
        view.SetRank(int(seat));
    }
}

// Chosen clothes come before those that belong to the card. A user with neither adds nothing, so
// the result can be shorter than the list of users, and its index is not a seat.
std::vector<int> MultiLivePresenter::GetClothIds() const {
    std::vector<int> ids;
    for (const RoomUser& user : _holder->Users)
        if (user.ClothesCardId > 0)
            ids.push_back(user.ClothesCardId);
        else if (user.Card)
            ids.push_back(user.Card->Master()->GetClothCardId({}));
    return ids;
}

void MultiLivePresenter::Listen() {
    const MultiLiveHubReceiver& receiver = *_holder->Receiver;
    // A second begin message must not start the song again. If the start fails, `RequireAsync`
    // takes the player out of the room.
    receiver.OnBeginLive()
        .Take(1)
        .Subscribe([this](const MultiLiveStartResponse& live) { _holder->RequireAsync(StartAsync(live)).Forget(); })
        .AddTo(*this);
    receiver.OnHandleError()
        .Subscribe([this](ApiStatusCode status) {
            // This status means that the event is over. Others are left alone here.
            if (status == ApiStatusCode::TermsNotValid)
                LeaveEndedRoomAsync(_holder).Forget();
        })
        .AddTo(*this);
    receiver.OnReceiveLiveInfo()
        .Subscribe([this](const auto& info) { ShowScore(std::get<int64_t>(info), std::get<ScoreData>(info)); })
        .AddTo(*this);
    receiver.OnReceiveFeverAvailable()
        .Subscribe([this](int64_t userId) {
            // The index is -1 for a user who has left. As `size_t` that becomes the largest value,
            // so one comparison rejects it together with seats that have no view.
            if (const auto seat = size_t(_holder->GetUserIndex(userId)); seat < _scoreViewOfSeat.size())
                _scoreViewOfSeat[seat]->PlayFeverAvailable();
        })
        .AddTo(*this);
    // A hidden window gets no time to play. The player can go on alone afterwards.
    ApplicationEvents::Paused()
        .Subscribe([this] {
            // Without an open connection `Client` can be null or already offline, so it is left
            // untouched.
            if (_holder->IsConnecting)
                _holder->Client->Disconnect();
        })
        .AddTo(*this);
}

Task<> MultiLivePresenter::FinishOpenAsync() {
    return _holder->RequireAsync(_holder->Client->SendLiveStartDataAsync(_startInfo->ToRequest()));
}

Task<> MultiLivePresenter::StartAsync(MultiLiveStartResponse response) {
    const int64_t own = Player::Data()->Profile->Id;
    // The response is keyed by user. If the player has no entry, the local voltage or stocks stay
    // as they are.
    if (const auto voltage = response.Voltages.find(own); voltage != response.Voltages.end())
        Player::UpdateStamina(StaminaCategory::Voltage, voltage->second);
    if (const auto stocks = response.Stocks.find(own); stocks != response.Stocks.end())
        Player::UpdateStocks(stocks->second);
    // Taken before the first wait, since the presenter may be gone after it. The token can still
    // be asked then, and it ends the start before a member is touched.
    const CancellationToken destroyed = DestroyToken();
    _awaitingTicker->HideImmediately();
    co_await _mainModule->PlayMusicInfoAnimationAsync();
    destroyed.ThrowIfCanceled();
    co_await ShowTargetScoreAsync(_scoreView->MultiData->TargetScore);
    destroyed.ThrowIfCanceled();
    if (_mainModule->HasLeft()) // after a loss of the connection
        co_return;
    // Not awaited, so that the subscription below is in place while the song runs.
    _mainModule->PlayAsync(response.PlayIdx).Forget();
    _mainModule->OnStateChanged()
        .Latest(response.DelayMilliseconds)
        .Subscribe([this](const ScoreData& score) {
            if (_holder->Client)
                SendToRoom(_holder->Client->SendLiveInfoAsync(score));
        })
        .AddTo(*this);
}

Task<> MultiLivePresenter::ShowTargetScoreAsync(int score) {
    constexpr float Seconds = 2;
    _targetScoreTicker->transform().SetParent(_mainModule->UiCanvas().Get(), Keep::Local);
    _targetScoreTicker->SetText(std::to_string(score));
    // The number stands for two seconds between its two animations, and the song waits for all
    // three steps.
    co_await _targetScoreTicker->ShowAsync();
    co_await Delay(Seconds, DestroyToken());
    co_await _targetScoreTicker->HideAsync();
}

void MultiLivePresenter::ShowScore(int64_t userId, const ScoreData& scoreData) {
    const int seat = _holder->GetUserIndex(userId);
    if (seat < 0 || size_t(seat) >= _scoreViewOfSeat.size())
        return;
    _scoreViewOfSeat[size_t(seat)]->SetScore(scoreData.Score);
    if (seat > 0) // the live itself shows the player's own share
        _scoreView->UpdateForMulti(seat, scoreData.Score);
    // Stable, so players with equal scores keep their places. With A at 500 and B at 300, B stays
    // second on reaching 500 and moves up at 501. Only this list is sorted; lookups by user go
    // through `_scoreViewOfSeat`.
    std::ranges::stable_sort(_scoreViews, std::greater(), [](const auto& view) { return view->Score(); });
    for (size_t rank = 0; rank < _scoreViews.size(); ++rank)
        _scoreViews[rank]->SetRank(int(rank));
}

// Statuses other than these two leave the running animation as it is.
void MultiLivePresenter::ShowFever(FeverStatus status) {
    for (const auto& view : _scoreViews)
        if (status == FeverStatus::Disabled)
            view->StopAnimation();
        else if (status == FeverStatus::Active)
            view->PlayFever();
}

} // namespace Zav
