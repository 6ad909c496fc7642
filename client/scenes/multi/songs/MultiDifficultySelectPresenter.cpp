/*
 * Runs the difficulty screen of a room from its opening to the loading of the live.
 * InitializeAsync fills the selector and the panel and starts to listen last. The start button,
 * after some questions, or the deadline, without them, leads to SendChoiceAsync, which locks the
 * panel and sends the chart ids. When the room reports that all have chosen, StartLiveAsync checks
 * the voltage and loads the live. The sent choice stays in _chartModels and _voltage, so the start
 * uses that and not what the panel shows by then.
 */
#include "client/scenes/multi/songs/MultiDifficultySelectPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/MultiTicker.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/sound/MusicPreview.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/VadozaderUtility.h"
#include "client/data/music/MusicSelectSaveData.h"
#include "client/data/options/AssistOption.h"
#include "client/data/options/Option.h"
#include "client/data/player/PlayerStamina.h"
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/live/flow/LiveExit.h"
#include "client/live/multi/MultiDeadLineTimer.h"
#include "client/live/multi/MultiLivePresenter.h"
#include "client/live/multi/MultiMatchingUserView.h"
#include "client/live/stage/intro/LiveStartCutinModule.h"
#include "client/scenes/events/raid/RaidBossSelectPresenter.h"
#include "client/scenes/multi/rooms/MultiRoomSelectPresenter.h"
#include "client/scenes/multi/rooms/PrivateMultiMatchingPresenter.h"
#include "client/scenes/multi/songs/MultiUserStatus.h"
#include "client/ui/fanactivity/VadozaderLiveQuestions.h"
#include "client/ui/music/MedleyChartDifficultySelector.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/services/IUserService.h"
#include "shared/services/IVadozaderService.h"

COMPONENT(Zav::MultiDifficultySelectPresenter)
COMPONENT(Zav::MultiMedleyDifficultySelectPresenter)

namespace Zav {

using Text = DefinedGameTextType;

// ---- the live

MultiDifficultySelectPresenterBase::Charts
MultiDifficultySelectPresenterBase::CreateCharts(const std::vector<int>& sortedMusicIds, Charts chartModels) {
    // The parameter is the function's own copy, and a chart is erased from it once used, which is
    // how a repeated song gets its next chart. For the order {7, 0, 7, 9} and two charts of song
    // 7, the 0 is skipped, both charts of 7 follow in their given order, and 9 gets a chart built
    // from the saved difficulty.
    Charts charts;
    for (const int musicId : sortedMusicIds) {
        if (musicId <= 0)
            continue;
        const auto chosen = std::ranges::find_if(
            chartModels, [=](const auto& chart) { return chart->Master->MusicPrimaryKey == musicId; });
        if (chosen != chartModels.end()) {
            charts.push_back(*chosen);
            chartModels.erase(chosen);
        } else
            charts.push_back(MusicSelectSaveData::Load().CreateDifficultySelectModels({musicId}).at(0).ChartModel());
    }
    return charts;
}

std::shared_ptr<LiveStartInfo> MultiDifficultySelectPresenterBase::CreateStartInfo(int voltageUseCount,
                                                                                   Charts charts) const {
    const MultiConnectionHolderModule& room = *_holder;
    const auto live = std::make_shared<LiveStartInfo>();
    live->Charts = std::move(charts);
    live->VoltageUseCount = voltageUseCount;
    live->BoostUseCount = _preLiveModule->BoostUseCount();
    live->DeckId = Player::Data()->MainDeckId;
    live->IsMulti = true;
    // A private room that was opened to the public no longer counts as private here. The way back
    // below still leads to its waiting room, because that test asks only whether PrivateRoomInfo
    // exists.
    live->IsPrivateRoom = room.PrivateRoomInfo && !room.PrivateRoomInfo->IsOpened;
    // A rehearsal spends nothing at all: voltage 0 with boost 1 is not one, and a battle never is.
    live->IsRehearsal = !room.IsBattle() && voltageUseCount == 0 && live->BoostUseCount == 0;
    live->LiveType = room.Master->Type;
    live->AssistStatus = AssistOption::Current().StatusCode();
    live->IsSimpleMode = AssistOption::Current().IsSimpleMode;
    live->RaidBossMaster = room.GetRaidBossMaster();
    // The order of the tests matters: a private room that also has a raid boss leads back to the
    // room, not to the choice of bosses.
    live->WayBack = room.PrivateRoomInfo   ? LiveWayBack{&ClassOf<PrivateMultiMatchingPresenter>(), Text::Room}
                    : live->RaidBossMaster ? LiveWayBack{&ClassOf<RaidBossSelectPresenter>(), Text::ToRaidBossSelect}
                                           : LiveWayBack{&ClassOf<MultiRoomSelectPresenter>(), Text::ToRoomSelect};
    live->WayBack.BackSceneAvailableTerm = room.EventMaster;
    live->IsActiveSlotBonusTime = SlotAutoSaveData::Load().IsBonusTime();
    live->SoundOutputDeviceType = _soundOutput;
    return live;
}

// ---- opening

Task<> MultiDifficultySelectPresenterBase::InitializeAsync(std::vector<int> musicIds, DateTime deadline) {
    VadozaderUtility::SetConsumePaidPlayCount(false); // the answer in a round that did not start
    const auto boss = _holder->GetRaidBossMaster();
    _titleHeaderModule->UpdateData(boss ? boss->Name : _holder->Master->Name, Text::DifficultySelect);
    _userStatus->Initialize(_holder->Users);
    _stampModule->InitializeAsync(_holder, _userViews).Forget();
    _stampModule->MoveButton(_stampPlace);

    // Seats without a song arrive as 0 in a medley, and no difficulty can be offered for them.
    std::erase_if(musicIds, [](int id) { return id <= 0; });
    // A song played alone may have left the highest difficulty, which rooms do not have.
    for (const bool isMedley : {false, true})
        if (auto saved = MusicSelectSaveData::Load(); saved.GetDifficulty(isMedley) == ChartDifficulty::Vantic)
            saved.SetDifficulty(ChartDifficulty::Expert, isMedley);
    std::vector<std::shared_ptr<DifficultySelectModel>> models;
    for (DifficultySelectModel& model : MusicSelectSaveData::Load().CreateDifficultySelectModels(musicIds))
        models.push_back(std::make_shared<DifficultySelectModel>(std::move(model)));
    // Has to finish before the panel is set up, which is given the charts currently selected here.
    co_await _selector->InitializeAsync(std::move(models), false);

    // Only an empty gauge changes the wish at this point. With a wish of 3, a gauge of 0 gives 0,
    // while a gauge of 2 still gives 3; GetVoltageToSpend applies the real limit later.
    const int voltage = GetVoltage() == 0 ? 0 : _preLiveModule->VoltageUseCount();
    co_await _preLiveModule->InitializeAsync(
        {.ForceAssistOff = _holder->Master->ForceAssistOff, .IsBattle = _holder->IsBattle()},
        CreateStartInfo(voltage, _selector->CurrentSelectModels()));
    co_await ShowUsersAsync();
    // The timer and the subscriptions come last, because from then on the deadline can send a
    // choice, and that reads the selector and the panel.
    _timer->Initialize(deadline);
    Listen();
}

Task<> MultiDifficultySelectPresenterBase::ShowUsersAsync() {
    // Stays empty if the call fails, and the seats are filled all the same. Only RpcException is
    // absorbed; another exception would end the opening.
    std::optional<VadozaderSelfGlobalStatusResponse> fanStatus;
    try {
        fanStatus = co_await ApiClient::Create<IVadozaderService>().GetSelfGlobalStatusAsync();
    } catch (const RpcException&) {
        // The places have no frames then.
    }
    const auto frame = IsMedley() ? VadozaderTopFrameType::MultiMedleyDifficultySelecting
                                  : VadozaderTopFrameType::MultiDifficultySelecting;
    // Bounded by both lists: 4 views and 3 players fill seats 0 to 2 and leave the last view as it
    // is.
    for (size_t seat = 0; seat < std::min(_userViews.size(), _holder->Users.size()); ++seat) {
        RoomUser& user = _holder->Users[seat];
        _userViews[seat]->Initialize(int(seat));
        _userViews[seat]->SetData(user, _holder->OwnCharacterDisplayMode,
                                  VadozaderUtility::GetTopSupportCharacterIds(fanStatus, user.Id), frame);
    }
}

void MultiDifficultySelectPresenterBase::Listen() {
    _preLiveModule->OnRecovery().Subscribe([this] { RecoverVoltageAsync().Forget(); }).AddTo(*this);
    _preLiveModule->StartButton()
        .OnClick()
        .Subscribe([this] {
            if (Option::Current().IsSkipPreLiveOption) // else the options are heard when they open
                SoundPlayer::SE().Play(OutgameSE::OK);
            ConfirmAsync().Forget();
        })
        .AddTo(*this);
    // The deadline sends what is selected at that moment and skips the questions of AskAsync. If a
    // choice is already on its way, SendChoiceAsync returns without sending another.
    _timer->OnTimerComplete().Subscribe([this] { SendChoiceAsync(GetVoltageToSpend()).Forget(); }).AddTo(*this);
    _holder->Receiver->OnSelectDifficulty()
        .Subscribe(
            [this](const auto& choice) { _userStatus->SetDecided(_holder->GetUserIndex(std::get<int64_t>(choice))); })
        .AddTo(*this);
    // Only the first report counts, since a second one would start the live twice.
    _holder->Receiver->OnAllUserDifficultySelected()
        .Take(1)
        .Subscribe([this](const std::vector<int>& sortedMusicIds) {
            _holder->RequireAsync(StartLiveAsync(sortedMusicIds)).Forget();
        })
        .AddTo(*this);
}

Task<> MultiDifficultySelectPresenterBase::FinishOpenAsync() {
    // Needs at least one selected chart, as at(0) throws on an empty list.
    PlayPreviewAsync(_selector->CurrentSelectModels().at(0)->Master->Music(), DestroyToken()).Forget();
    return MultiModuleBase::FinishOpenAsync();
}

Task<> MultiDifficultySelectPresenterBase::RecoverVoltageAsync() {
    co_await StatusHeaderModule::ShowVoltageRecoveryPopupAsync();
    if (_preLiveModule)
        co_await _preLiveModule->UpdateRecovery();
}

// ---- choosing

Task<> MultiDifficultySelectPresenterBase::ConfirmAsync() {
    // Further presses are ignored while the questions are open. The flag falls on every way out,
    // so a player who said no can press start again.
    if (std::exchange(_isAsking, true))
        co_return;
    const Disposing end = Disposable([this] { _isAsking = false; });
    if (const std::optional<int> voltage = co_await AskAsync())
        co_await SendChoiceAsync(*voltage);
}

int MultiDifficultySelectPresenterBase::GetVoltageToSpend() const {
    // With a wish of 3 and 1 available this gives 1; with nothing available it gives 0. The
    // setting for automatic recovery is passed along because it bears on what counts as available.
    return std::min(_preLiveModule->VoltageUseCount(), GetVoltage(_preLiveModule->IsAutoRecoveryEnabled()));
}

Task<bool> MultiDifficultySelectPresenterBase::ShowOptionsAsync() {
    Transform& timer = _timer->transform();
    // Notes the timer's parent before the move below, or there would be no place to return it to.
    // The timer goes back however the options end, and both pointers are tested because either
    // object may be gone by then.
    const Disposing back = Disposable([timer = Ptr(timer), place = Ptr(*timer.Parent())] {
        if (timer && place)
            timer->SetParent(place.Get(), Keep::Local);
    });
    timer.SetParent(_timerPlace.Get(), Keep::Local);
    co_return co_await _preLiveModule->ShowPreLiveOptionAsync();
}

Task<std::optional<int>> MultiDifficultySelectPresenterBase::AskAsync() {
    if (!co_await ShowOptionsAsync())
        co_return std::nullopt;
    // CreateStartInfo copies this field, so it has to be set before a start info is built from the
    // player's answers.
    _soundOutput = _preLiveModule->SelectedSoundOutputDevice();
    if (!co_await _preLiveModule->ConfirmStartAsync())
        co_return std::nullopt;
    // Read after the questions rather than before them, so that it reflects the panel as the
    // player confirmed it.
    const int voltage = GetVoltageToSpend();
    const auto live = CreateStartInfo(voltage, _selector->CurrentSelectModels());
    // There is no paid play to ask about here. A result of 0 is still a yes, and ConfirmAsync
    // sends it; only an empty result means that the player stepped back.
    if (live->IsRehearsal || !VadozaderUtility::IsVadozaderAvailableLive(*live))
        co_return voltage;
    const bool isPaid = co_await ConfirmConsumptionPaidPlayCountAsync([panel = _preLiveModule](const auto& counts) {
        if (panel)
            panel->UpdateVadozaderPlayCountAsync(counts).Forget();
    });
    co_return isPaid ? std::optional(voltage) : std::nullopt;
}

/// Does nothing once a choice was sent, unless the room refuses it: the deadline may pass while the player is still
/// asked something.
Task<> MultiDifficultySelectPresenterBase::SendChoiceAsync(int voltage) {
    // The locked start button marks a choice that was already sent. That is why the panel is
    // disabled before the request is awaited: a deadline that passes during the request ends here.
    if (!_holder->IsConnecting || !_preLiveModule->StartButton().IsInteractable())
        co_return;
    _voltage = voltage;
    _selector->DisableChange();
    _preLiveModule->Disable();
    MusicSelectSaveData::Load().ResetAndSaveRecommend();
    // Copied after the selector is locked, so the charts kept for the start are the ones whose ids
    // are sent.
    _chartModels = _selector->CurrentSelectModels();
    std::vector<int> chartIds;
    for (const auto& chart : _chartModels)
        chartIds.push_back(chart->Master->Id);
    if (!co_await _userStatus->AcceptsAsync(_holder->Client->SelectDifficultyAsync(chartIds))) {
        // The room refused, so the choice is forgotten and the panel unlocked for another try. If
        // the live starts without one, StartLiveAsync falls back to the current voltage and the
        // saved difficulties.
        _chartModels.clear();
        _voltage.reset();
        _selector->EnableChange();
        _preLiveModule->Enable();
    } else if (_awaitingTicker) // the others may have waited for this choice only
        _awaitingTicker->ShowAsync().Forget();
}

// ---- the start

Task<> MultiDifficultySelectPresenterBase::StartLiveAsync(std::vector<int> sortedMusicIds) {
    const CancellationToken destroyed = DestroyToken();
    co_await While([] { return SceneManager::IsLoading(); }, destroyed); // the others may have been faster
    // The deadline may have made the choice while a question or the options were still open.
    PopupRoot::DestroyAllPopups();
    Option::Discard();
    Option::Current().ApplyVolumes();
    AssistOption::Discard();
    // Has to follow the discard, which would otherwise drop it, and precede CreateStartInfo, which
    // copies the assist status into the live.
    if (_holder->Master->ForceAssistOff)
        AssistOption::Current().SetOffAll();
    if (_awaitingTicker)
        _awaitingTicker->HideImmediately();

    const auto service = ApiClient::Create<IUserService>();
    // Recovery runs before the voltage is read and checked, so that what it restores can pay for
    // this live.
    co_await service.ProcessAutoStaminaRecoverySettingsAsync(_preLiveModule->IsAutoRecoveryEnabled());
    // The sent voltage wins over the panel's. With 2 sent and 3 possible by now, the live still
    // costs 2.
    const int voltage = _voltage.value_or(GetVoltageToSpend());
    const bool isPayable = co_await service.CanSatisfyVoltageForLiveStartAsync(voltage, false);
    // The screen may have been closed during the two calls. Stopping here keeps the rest from
    // acting on a room that the player has left.
    destroyed.ThrowIfCanceled();
    if (!isPayable) {
        _holder->Close();
        co_await Popup().ShowOkPopupAsync(Text::ReturnToTitle);
        co_return LiveExit::ReturnToTitle();
    }

    // The songs follow the room's order, not the selector's. If no choice was accepted,
    // _chartModels is empty and each song gets a chart from the saved difficulty.
    const auto live = CreateStartInfo(voltage, CreateCharts(sortedMusicIds, _chartModels));
    LiveStartCutinModuleBase::Cards cards;
    // Players without a card are passed over, so there may be fewer cards than players.
    for (const RoomUser& user : _holder->Users)
        if (user.Card)
            cards.push_back(user.Card->Master());
    co_await LiveStartCutinModule::ShowAsync(std::move(cards), Ptr<Zarodor::Scene::IModule>(this, *this));
    _holder->LoadNext<MultiLivePresenter>([live](MultiLivePresenter& screen) { return screen.InitializeAsync(live); });
}

// ---- medleys

Task<> MultiMedleyDifficultySelectPresenter::InitializeAsync(std::vector<int> musicIds, DateTime deadline) {
    // Subscribed before the base initialization, whose waits could otherwise let a player's choice
    // go by unseen.
    _holder->Receiver->OnSelectMusic()
        .Subscribe([this](const auto& choice) {
            const auto& [userId, musicId, isDelegation] = choice;
            // The cast lets one comparison cover both ends: an index of -1 becomes a huge number
            // and fails the test, just as a seat without a label does.
            if (const auto seat = size_t(_holder->GetUserIndex(userId)); seat < _isRandomLabels.size())
                _isRandomLabels[seat]->SetText(ToText(isDelegation ? Text::Random : Text::Request));
        })
        .AddTo(*this);
    return MultiDifficultySelectPresenterBase::InitializeAsync(std::move(musicIds), deadline);
}

} // namespace Zav
