/*
 * Lets the player pick a deck for a single-player live and takes them through the checks to the
 * live or to a practice live. `InitializeAsync` refreshes the mode, then fills the chart view,
 * decks and panel, and only then listens to input. Each deck choice goes through `ChangeDeck`,
 * which saves it and updates the views and buttons. A start writes the choices into the shared
 * `_startInfo`, which the checks read and the live receives, so the order of the steps in
 * `StartAsync` matters.
 */
#include "client/live/prelive/deckselect/LiveDeckSelectPresenter.h"

#include "client/api/ActionLog.h"
#include "client/api/ApiClient.h"
#include "client/app/EventRenewal.h"
#include "client/app/popups/Popup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/live/LiveMode.h"
#include "client/data/live/VadozaderUtility.h"
#include "client/data/options/AssistOption.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/options/Option.h"
#include "client/data/reports/EventTracker.h"
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/live/flow/LiveExit.h"
#include "client/live/flow/SingleLivePresenter.h"
#include "client/live/flow/TrainingLivePresenter.h"
#include "client/scenes/cards/decks/DeckCardSelectPresenter.h"
#include "client/ui/decks/DeckHelper.h"
#include "client/ui/events/rave/RaveTips.h"
#include "client/ui/fanactivity/VadozaderLiveQuestions.h"
#include "framework/input/InputBlockController.h"
#include "shared/services/ILiveService.h"
#include "shared/services/IUserService.h"

COMPONENT(Zav::LiveDeckSelectPresenter)

namespace Zav {
namespace {

using Zarodor::Input::InputBlockController;

constexpr auto RaveTipsCategory = SceneGroupTipsCategory::EventRaveDeckSelect_Info;
// The tutorial steps reported on this screen.
constexpr int TutorialOpened = 10, TutorialConfirmed = 20;

EventMaster::Row GetCurrentEvent() { return EventMaster::GetCurrentOrDefault(DateTimeHelper::Now()); }

void ReportTutorial(int progress) {
    if (TutorialManager::IsTutorialV2())
        TutorialActionId::SendTutorialActionAsync(TutorialActionType::SettingsBeforeLiveV2, progress).Forget();
}

} // namespace

// ---- opening

Task<> LiveDeckSelectPresenter::InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo) {
    _startInfo = startInfo;
    startInfo->IsRehearsal = startInfo->IsTraining = false; // the results reuse the record of the last live
    if (startInfo->EventAggregationId() == 0)               // a live of the event itself tells the player at its start
        RenewWithOpenEvent(*this);
    // Awaited before the chart view, title and panel are filled, because they read the mode's run,
    // name and rules.
    co_await startInfo->Mode().RefreshAsync(startInfo);
    // Without an event aggregation `_stockUseInfo` is not set here, and `CanStart` then asks for
    // no event stock.
    if (const auto aggregation = EventAggregationBaseMaster::GetOrDefault(startInfo->EventAggregationId()))
        _stockUseInfo = aggregation->GetStockInfo();
    _chartInfoView->SetData(startInfo);
    co_await InitializeDecksAsync();

    const bool isRecording = startInfo->PlayType == SinglePlayType::Recording;
    const LiveRules rules = startInfo->Mode().GetRules(*startInfo);
    _titleHeaderModule->UpdateData(Title(), DefinedGameTextType::UnitConfirm);
    if (const auto event = GetCurrentEvent(); event && isRecording)
        _titleHeaderModule->OverrideInfoButtonTips(DefinedGameTextType::Help, event->GetMultiGroupTipsPath(),
                                                   RaveTipsCategory);
    if (VadozaderUtility::IsVadozaderAvailableLive(*startInfo))
        co_await _vadozaderTicketView->ShowAsync(false);

    co_await _preLiveModule->InitializeAsync({.StockUseInfo = _stockUseInfo,
                                              .ForceAssistOff = IsAssistForcedOff(),
                                              .IsLesson = _startInfo->IsLesson(),
                                              .IsQuest = !rules.CostsVoltage,
                                              .PlayType = startInfo->PlayType},
                                             startInfo);
    // Practice is offered just for ordinary single songs: no lesson, medley, recording, live that
    // uses event stock, or mode that costs no voltage.
    _startTrainingButton->gameObject().SetActive(rules.CostsVoltage && !_startInfo->IsLesson() &&
                                                 !startInfo->IsMedley() && !_stockUseInfo && !isRecording);
    // Comes last, so that no tap or page change is handled before the decks and the panel are
    // ready.
    Listen();
}

Task<> LiveDeckSelectPresenter::InitializeDecksAsync() {
    const auto player = Player::Data();
    std::vector<int> deckIds;
    for (auto& [id, deck] : player->UserDecks)
        deckIds.push_back(id);
    _saveData = LiveDeckSelectSaveData::Load();
    // The tutorial ignores the saved deck. It takes the deck of the unit chosen in the survey, or
    // deck 1 if the survey result is 0. The check below still applies to this choice.
    if (TutorialManager::IsTutorialInProgress())
        _saveData.DeckId = player->UnitSurveyResultId > 0 ? DeckHelper::GetDeckIdByUnit(player->UnitSurveyResultId) : 1;
    if (!player->UserDecks.contains(_saveData.DeckId)) // the saved deck belongs to another account on this device
        _saveData.DeckId = player->MainDeckId;

    const auto aggregation = EventAggregationBaseMaster::GetOrDefault(_startInfo->EventAggregationId());
    co_await _deckView->InitializeAsync(
        DeckPowerGauge::FullPower, DeckPowerGauge::GetScoreRankScales(), std::move(deckIds),
        aggregation && aggregation->AggregationType == EventAggregationType::Highscore,
        {_startInfo, _startInfo->ParameterBonusMaster()}, _startInfo->GetActivePassiveSkillCards(_saveData.DeckId));
    // Also writes a replaced deck id back to the save data, and fills the name and the button
    // states for the first time.
    ChangeDeck(_saveData.DeckId);
}

void LiveDeckSelectPresenter::Listen() {
    // The event gives a page, not a deck id. With decks 1, 2 and 5, page 2 stands for deck 5.
    _deckView->OnSelectChanged().Subscribe([this](int page) { ChangeDeck(_deckView->Data().at(size_t(page))); });
    _deckView->OnTapCardIcon().Subscribe([this](const DeckView::Tap& tap) {
        Player::ResetSelectedCardPair();
        OpenScreenAsync<DeckCardSelectPresenter>(_saveData.DeckId, tap.second, Title(), BackgroundModule::Mode::Live)
            .Forget();
    });
    ListenToPanel();
    AddSE(_startTrainingButton->OnClick()).Subscribe([this] {
        // Shares the guard of the normal start, so a practice live and a normal one cannot be
        // started at the same time.
        RunStartAsync([this] { return StartTrainingAsync(); }).Forget();
    });
}

Task<> LiveDeckSelectPresenter::FinishOpenAsync() {
    PlayPreview();
    if (TutorialManager::IsTutorialInProgress()) {
        ReportTutorial(TutorialOpened);
        TutorialNavigator::Show(_preLiveModule->StartButton(), "", 10, true, "");
    } else if (_startInfo->EventAggregationId() == 0)
        ShowTipsOnce().Forget();

    if (const auto event = GetCurrentEvent(); event && _startInfo->PlayType == SinglePlayType::Recording)
        co_await ShowRaveTipsOnceAsync(event, RaveTipsCategory);
}

std::string LiveDeckSelectPresenter::Title() const { return _startInfo->Mode().GetName(*_startInfo); }

// Used twice: the panel learns of it when it is set up, and `StartAsync` applies it when the live
// is loaded. Both must agree, or the player would see assists that the live does not use.
bool LiveDeckSelectPresenter::IsAssistForcedOff() const {
    return _startInfo->IsLesson() || _startInfo->RecordMiniChampionship ||
           !_startInfo->Mode().GetRules(*_startInfo).AllowsAssists;
}

// ---- choices

void LiveDeckSelectPresenter::ChangeDeck(int deckId) {
    // Set before anything else, because `UpdateButtons` at the end checks the deck with this id.
    // Saving here keeps the choice even if no live is started.
    _saveData.DeckId = deckId;
    _saveData.Save();
    _deckView->ShowDeck(deckId, _startInfo->GetActivePassiveSkillCards(deckId));
    _deckName->SetText(Player::Data()->UserDecks.at(deckId)->Name);
    _chartInfoView->UpdateEventMedleySpecificView();
    UpdateButtons();
}

bool LiveDeckSelectPresenter::IsDeckFilled() const {
    // `at` throws for an unknown id, so `_saveData.DeckId` must name one of the player's decks.
    return Player::Data()->UserDecks.at(_saveData.DeckId)->IsFilledMainCards();
}

bool LiveDeckSelectPresenter::CanStart() const {
    return IsDeckFilled() && (!_stockUseInfo || HasResource(*_stockUseInfo));
}

void LiveDeckSelectPresenter::UpdateButtons() {
    // The base handles the start button through `CanStart`. Practice needs only a filled deck, as
    // its button is hidden for lives that use event stock.
    DeckSelectSceneBase::UpdateButtons();
    _startTrainingButton->SetInteractable(!IsStarting() && IsDeckFilled());
}

// ---- starting

Task<> LiveDeckSelectPresenter::StartAsync() {
    if (!co_await _startInfo->Mode().RefreshAsync(_startInfo)) // the boss may have left since the screen was opened
        co_return co_await SceneManager::ReloadActiveSceneAsync();
    // The checks run from left to right and stop at the first failure. The term and difficulty
    // checks have then already told the player and left the screen, so nothing more is done here.
    if (!co_await CheckTermAsync() || !co_await CheckVanticAsync() ||
        !co_await _preLiveModule->ShowPreLiveOptionAsync())
        co_return;
    // Only a recommendation: declining it does not stop the start.
    co_await RecommendJudgementAsync();
    if (!co_await ConfirmAsync())
        co_return;
    ReportTutorial(TutorialConfirmed);
    // Follows the confirmation, so that it takes the panel's final choices, and precedes
    // `CheckVoltageAsync`, which needs the voltage count set here.
    CompleteRequest();
    if (VadozaderUtility::IsVadozaderAvailableLive(*_startInfo) &&
        !co_await ConfirmConsumptionPaidPlayCountAsync(
            [strip = _vadozaderTicketView](const auto& counts) { strip->UpdatePlayCountAsync(counts).Forget(); }))
        co_return;
    if (!co_await CheckVoltageAsync())
        co_return;
    UseDeck();
    // Captures the start data and the flag by value instead of `this`, so that loading does not
    // depend on this screen still existing.
    co_await OpenLiveAsync([live = _startInfo, isAssistOff = IsAssistForcedOff()] {
        if (isAssistOff) { // not earlier, because only the live discards the change, at its end
            AssistOption::Current().SetOffAll();
            live->AssistStatus = 0;
            live->IsSimpleMode = false;
        }
        // A mode with a screen of its own replaces the standard one, and the start event below is
        // then not sent from here.
        if (auto own = live->Mode().LoadScreenAsync(live))
            return std::move(*own);
        EventTracker::SendStartLiveEvent(*live);
        return OpenScreenAsync<SingleLivePresenter>(live);
    });
}

Task<> LiveDeckSelectPresenter::StartTrainingAsync() {
    if (!co_await CheckTermAsync() ||
        !co_await Popup().ShowOkCancelPopupAsync(DefinedGameTextType::TrainingLiveConfirm))
        co_return;
    // A practice live is played once, so a series chosen in the panel is switched off before the
    // live opens.
    _preLiveModule->DisableAutoLoop();
    // Both flags are set, since practice also counts as a rehearsal. `CompleteRequest` sets them
    // anew for a normal start.
    _startInfo->IsRehearsal = _startInfo->IsTraining = true;
    UseDeck();
    co_await OpenLiveAsync<TrainingLivePresenter>();
}

Task<bool> LiveDeckSelectPresenter::CheckVanticAsync() {
    const auto chart = _startInfo->Charts.front()->Master;
    // The server is asked only if the first two conditions fail, so other songs and lessons start
    // without this request.
    if (!_startInfo->IsVanticSingle() || chart->IsVanticLesson() ||
        co_await ApiClient::Create<ILiveService>().CheckUnlockedVanticDifficultyAsync(chart->Id))
        co_return true;
    co_await GoBackAsync(DefinedGameTextType::VanticDifficultyExpired);
    co_return false;
}

Task<> LiveDeckSelectPresenter::RecommendJudgementAsync() {
    // Ends early if the setting is already on or the player declines. Only consent reaches the
    // lines below, which change the option and save it.
    if (!_startInfo->IsVanticSingle() || Option::Current().EnableNearestLaneEvaluation ||
        !co_await Popup().ShowOkCancelPopupAsync(DefinedGameTextType::WhenVanticDifficultySelectedDescription,
                                                 DefinedGameTextType::Cancel, DefinedGameTextType::EnableConfigure))
        co_return;
    Option::Current().EnableNearestLaneEvaluation = true;
    co_await Option::ValidateAndSaveAsync();
}

Task<bool> LiveDeckSelectPresenter::ConfirmAsync() {
    // Other lives leave the question to the panel. Lessons bypass it, so the start sound is played
    // here, and in the tutorial the start goes on without asking.
    if (!_startInfo->IsLesson())
        return _preLiveModule->ConfirmStartAsync();
    _preLiveModule->PlayStartSound();
    if (TutorialManager::IsTutorialInProgress())
        return Done(true);
    return Popup().ShowOkCancelPopupAsync(DefinedGameTextType::LessionNotConsumeVoltage, DefinedGameTextType::Cancel,
                                          DefinedGameTextType::LiveStart);
}

void LiveDeckSelectPresenter::CompleteRequest() {
    const bool isFree = _startInfo->IsLesson() || TutorialManager::IsTutorialInProgress();
    LiveStartInfo& live = *_startInfo;
    live.VoltageUseCount = isFree ? 0 : _preLiveModule->VoltageUseCount();
    live.BoostUseCount = _preLiveModule->BoostUseCount();
    const bool costsVoltage = live.Mode().GetRules(live).CostsVoltage;
    // Spending nothing makes a live a rehearsal only where the mode costs voltage. With 0 voltage
    // and 0 boost, such a live is a rehearsal, while one in a mode without voltage cost is not.
    // With 0 voltage and 1 boost it is not a rehearsal either.
    live.IsRehearsal = _startInfo->IsLesson() || (costsVoltage && live.VoltageUseCount == 0 && live.BoostUseCount == 0);
    live.IsTraining = false; // `LiveStartInfo` may have been used for a practice live before
    live.IsActiveSlotBonusTime = SlotAutoSaveData::Load().IsBonusTime();
    live.SoundOutputDeviceType = _preLiveModule->SelectedSoundOutputDevice();
}

Task<bool> LiveDeckSelectPresenter::CheckVoltageAsync() {
    const auto service = ApiClient::Create<IUserService>();
    // The recovery choice is sent and awaited before the question whether the voltage suffices.
    co_await service.ProcessAutoStaminaRecoverySettingsAsync(_preLiveModule->IsAutoRecoveryEnabled());
    const auto& loop = AutoLoopLiveStatus::Instance();
    // A series must be covered as a whole: 2 voltage per live and 5 lives need 10, while without a
    // series 2 are enough. Free lives need 0 either way.
    const int voltage = _startInfo->VoltageUseCount * (loop.IsEnabled ? loop.SettingLoopCount : 1);
    if (co_await service.CanSatisfyVoltageForLiveStartAsync(voltage, loop.IsEnabled))
        co_return true;
    // A refusal ends at the title screen instead of returning to the deck choice, and the result
    // stops `StartAsync` before the deck is handed over.
    co_await Popup().ShowOkPopupAsync(DefinedGameTextType::ReturnToTitle);
    LiveExit::ReturnToTitle();
    co_return false;
}

// Gives the same deck to this live and to the status of the series, so the two do not differ.
// Called just before the live is opened, when the deck choice is final.
void LiveDeckSelectPresenter::UseDeck() {
    _startInfo->DeckId = _saveData.DeckId;
    AutoLoopLiveStatus::Instance().SetDeckId(_saveData.DeckId);
}

} // namespace Zav
