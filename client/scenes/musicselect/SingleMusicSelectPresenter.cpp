/*
 * Runs the song selection screen for free lives, raid bosses, story lives and recordings, from
 * setup to the start of a live. One of two initializers stores the mode and connects the detail
 * window; OpenAsync falls back to free live if neither has run. A decided chart goes through
 * RunAsync, which admits one flow at a time, and then to StartLiveAsync, StartRecordingAsync or
 * the unlocking of a Vantic chart. CreateStartInfo gathers what both kinds of live need, and the
 * deck selection screen receives the result. An unlock updates the player data first and then
 * refreshes the chart shown.
 */
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"

#include "client/api/ActionLog.h"
#include "client/api/ApiClient.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/Popup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/screens/TipsSaveData.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/options/AssistOption.h"
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/live/prelive/deckselect/LiveDeckSelectPresenter.h"
#include "client/scenes/events/raid/RaidBossSelectPresenter.h"
#include "client/scenes/events/raid/RaidSpecialBossSelectPresenter.h"
#include "client/scenes/musicselect/MusicDetailWindowView.h"
#include "client/scenes/musicselect/MusicSelectModule.h"
#include "client/scenes/musicselect/VanticConfirmPopup.h"
#include "client/scenes/musicselect/recording/RecordingMusicSelectModule.h"
#include "client/scenes/shops/ExchangeShopListPresenter.h"
#include "client/scenes/story/AdvPlayer.h"
#include "client/scenes/story/live/ADVLiveDeckSelectPresenter.h"
#include "client/scenes/story/select/ChapterSelectPresenter.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "client/ui/events/rave/RaveTips.h"
#include "client/ui/events/rave/ShiftChange.h"
#include "client/ui/popups/TipsPopUp.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/services/ILiveService.h"

namespace Zav {

// Starts the screen as free live, with no list of songs.
class SingleMusicSelectDebugStarter : public ZavDebugStarter<SingleMusicSelectPresenter> {
    Task<> InitializeAsync(SingleMusicSelectPresenter& screen) override { return screen.InitializeAsync(std::nullopt); }
};

} // namespace Zav

COMPONENT(Zav::SingleMusicSelectPresenter)
COMPONENT(Zav::SingleMusicSelectDebugStarter)

// The link's value may contain a song and a difficulty.
HREF_TARGET(Scene, "SingleMusicSelect", [](const Zav::HrefValue& value) {
    using namespace Zav;
    // A missing song number, or one that the master does not contain, opens the free song list
    // instead. A song without a difficulty opens at Easy.
    const auto musicId = value.Number(1);
    if (!musicId || !MusicMaster::GetOrDefault(*musicId))
        return SingleMusicSelectPresenter::LoadFreeLiveAsync();
    const auto difficulty = ChartDifficulty(value.Number(2).value_or(int(ChartDifficulty::Easy)));
    return SingleMusicSelectPresenter::LoadSongsAsync({*musicId}, difficulty);
})

namespace Zav {
namespace {

using TextType = DefinedGameTextType;

constexpr auto RaveTipsCategory = SceneGroupTipsCategory::EventRaveMusicSelect_Info;

// Returns null if the master has no such chart. Callers must check this, or call NeedVanticLesson
// first.
ChartMaster::Row FindVanticLesson() {
    return ChartMaster::GetOrDefault(GetValue(CommonValueType::VanticLessonChartId));
}

// Only the first song decides: for songs 12 and 15, the movie is forced if song 12 has one,
// whatever song 15 has. Without a story, or with an empty list, nothing is forced.
bool ForcesMovie(const ADVLiveInfo* story, const std::optional<std::vector<int>>& musicIds) {
    if (!story || !story->Master->IsMVOn || !musicIds || musicIds->empty())
        return false;
    const auto music = MusicMaster::GetOrDefault(musicIds->front());
    return music && music->HasMovie;
}

/// Skips the live of a story that was read before, and continues the story.
Task<> SkipLiveAsync(std::shared_ptr<ADVLiveInfo> story) {
    if (!co_await Popup().ShowOkCancelPopupAsync(TextType::LiveSkipConfirm))
        co_return;
    co_await AdvPlayer::ResumeAfterLiveAsync(*story);
}

/// Explains notes and keys once to a player who has never finished a live. Not needed in the tutorial.
Task<> ShowFirstLiveTipsAsync() {
    constexpr const char* Live = "SingleLive";
    auto seen = TipsSaveData::Load();
    if (TutorialManager::IsTutorialInProgress() || !Player::Data()->ChartClearInfos.empty() ||
        std::ranges::count(seen.SceneNames, Live) > 0)
        co_return;
    // Recorded before the tips appear, so they do not come back if the player leaves while they
    // are open.
    seen.SceneNames.emplace_back(Live);
    seen.Save();
    co_await TipsPopUp::ShowAsync(TextType::Help, "ondemand/tips/SingleLive_{0:00}.jpg", true);
}

} // namespace

std::vector<Zarodor::Scene::ModuleField> SingleMusicSelectPresenter::GetModuleFields() {
    using namespace Zarodor::Scene; // not MODULES, which would need the module's class in the header
    return JoinModuleFields({ForceUnload(_musicSelectModule)}, StandardSceneBase::GetModuleFields());
}

Task<> SingleMusicSelectPresenter::LoadFreeLiveAsync() {
    return OpenScreenAsync<SingleMusicSelectPresenter>(std::nullopt);
}

Task<> SingleMusicSelectPresenter::LoadSongsAsync(std::vector<int> musicIds, ChartDifficulty difficulty,
                                                  std::shared_ptr<ADVLiveInfo> advLiveInfo) {
    // The new shared int reaches the filtered song list as `chosenChartId`. The null is the raid
    // boss, as a story or a link has none.
    return OpenScreenAsync<SingleMusicSelectPresenter>(std::move(musicIds), difficulty, nullptr, std::move(advLiveInfo),
                                                       false, std::make_shared<int>());
}

Task<> SingleMusicSelectPresenter::InitializeAsync(std::optional<std::vector<int>> filteredMusicIds,
                                                   ChartDifficulty filteredDifficulty,
                                                   RowOf<RaidBossMaster> raidBossMaster,
                                                   std::shared_ptr<ADVLiveInfo> advLiveInfo,
                                                   bool recordMiniChampionship, std::shared_ptr<int> chosenChartId) {
    // Set before the first wait, so that OpenAsync does not initialize the screen a second time
    // with default values.
    _isInitialized = true;
    _raidBossMaster = raidBossMaster;
    _advLiveInfo = advLiveInfo;
    // Tells whether a list was given, not whether it has songs: an empty list counts as specified,
    // `nullopt` does not.
    _isMusicSpecified = filteredMusicIds.has_value();
    _recordMiniChampionship = recordMiniChampionship;

    // A given list limits the module to those songs. Otherwise the full list is loaded, and for a
    // raid boss it is neither rated nor offers the lesson.
    if (filteredMusicIds)
        co_await _musicSelectModule->InitializeAsFilteredAsync(_detailWindow, *filteredMusicIds, filteredDifficulty,
                                                               chosenChartId);
    else
        co_await _musicSelectModule->InitializeAsync(
            _detailWindow, {.ShowLesson = !raidBossMaster, .IsRated = !raidBossMaster, .ShowVanticDifficulty = true});
    // The shared headers are changed last, so that a failed load does not affect the previous screen.
    _titleHeaderModule->UpdateData(raidBossMaster ? GameText(raidBossMaster->Name) : TextType::FreeLive,
                                   TextType::MusicSelect);
    // A story live hides the back button.
    _backButtonModule->ToggleShowUIs(!advLiveInfo);

    // A decided chart passes through DecideAsync, which may ask for the lesson or an unlock first.
    // The time-limited button below goes straight to the live. Both use RunAsync, so pressing one
    // while the other's flow is running does nothing.
    _detailWindow->OnDecide().Subscribe(
        [this](const ChartPtr& chart) { RunAsync([this, chart] { return DecideAsync(chart); }).Forget(); });
    _detailWindow->OnClickTimeLimitedDecideButton().Subscribe(
        [this](const ChartPtr& chart) { RunAsync([this, chart] { return StartLiveAsync(chart); }).Forget(); });
    // Reloads the chart when its time runs out, so that the list and window no longer show the
    // state from before.
    _detailWindow->OnTimeLimitReached().Subscribe([this](const ChartPtr& chart) { RefreshChart(chart->Master->Id); });
    const bool isTutorial = TutorialManager::IsTutorialInProgress();
    // The cover blocks the movie setting in the tutorial and when the story forces the movie. Its
    // text is left out in the tutorial.
    _movieModeButtonCover->SetActive(isTutorial || ForcesMovie(advLiveInfo.get(), filteredMusicIds));
    _movieModeButtonCoverTextObject->SetActive(!isTutorial);
    _liveSkipButton->gameObject().SetActive(advLiveInfo && advLiveInfo->IsAlreadyRead);
    // The handler needs a story, and `advLiveInfo` may be null here. The line above keeps the
    // button hidden in that case.
    AddSE(_liveSkipButton->OnClick()).Subscribe([advLiveInfo] { SkipLiveAsync(advLiveInfo).Forget(); });
    co_await SetAllTutorialButtonsLockAsync();
}

Task<> SingleMusicSelectPresenter::InitializeRecordingAsync(RowOf<EventMaster> eventMaster, int clubId,
                                                            RowOf<RaidBossMaster> raidBossMaster,
                                                            bool recordMiniChampionship) {
    // As in InitializeAsync, set before the first wait so that OpenAsync does not start the free
    // live setup on top of this one.
    _isInitialized = true;
    _eventMaster = eventMaster;
    _raidBossMaster = raidBossMaster;
    _recordMiniChampionship = recordMiniChampionship;
    _backgroundMode = BackgroundModule::Mode::Texture;
    _backgroundTexture = EventRaveClubHelper::GetBackgroundPath(clubId);
    // The ordinary song list is hidden, because the recording module loaded below takes its place
    // beside the same detail window.
    _musicSelectModule->ToggleShowUIs(false);
    _detailWindow->HideVantic();

    // Captures copies of the arguments and applies them to the screen it is handed, so the
    // reopened screen starts with the same event, club, boss and championship setting.
    const auto reload = [=] {
        ReopenAfterShiftAsync<SingleMusicSelectPresenter>([=](SingleMusicSelectPresenter& screen) {
            return screen.InitializeRecordingAsync(eventMaster, clubId, raidBossMaster, recordMiniChampionship);
        }).Forget();
    };
    _recordingSelectModule = co_await SceneManager::LoadModuleAsync<RecordingMusicSelectModule>(
        [=, window = _detailWindow](RecordingMusicSelectModule& module) {
            return module.InitializeAsync(window, {}, eventMaster, clubId, reload);
        });
    _titleHeaderModule->UpdateData(raidBossMaster ? GameText(raidBossMaster->Name) : TextType::RecordingLive,
                                   TextType::MusicSelect);
    // Goes directly to the recording, without DecideAsync, as the window's Vantic part was hidden
    // above.
    _detailWindow->OnDecide().Subscribe(
        [this](const ChartPtr& chart) { RunAsync([this, chart] { return StartRecordingAsync(chart); }).Forget(); });
    const bool isTutorial = TutorialManager::IsTutorialInProgress();
    _movieModeButtonCover->SetActive(isTutorial);
    _movieModeButtonCoverTextObject->SetActive(!isTutorial);
}

// Covers a screen opened without arguments, which then becomes free live.
Task<> SingleMusicSelectPresenter::OpenAsync() {
    if (!_isInitialized)
        co_await InitializeAsync(std::nullopt);
    // The recording list appears together with the screen. In the other modes there is no such
    // module, and a finished task takes its place.
    co_await WhenAll(StandardSceneBase::OpenAsync(),
                     _recordingSelectModule ? _recordingSelectModule->AppearAsync() : Done());
}

Task<> SingleMusicSelectPresenter::FinishOpenAsync() {
    // The info button is redirected before the base class finishes opening; the navigation or tips
    // come after it. The tutorial takes precedence over the rave tips, so the two do not appear
    // together.
    if (_eventMaster)
        _titleHeaderModule->OverrideInfoButtonTips(TextType::Help, _eventMaster->GetMultiGroupTipsPath(),
                                                   RaveTipsCategory);
    co_await StandardSceneBase::FinishOpenAsync();
    if (TutorialManager::IsTutorialInProgress())
        _tutorialNavigator =
            TutorialNavigator::Show(nullptr, ToText(TextType::PleaseChooseMusicAndDifficulty), 0, false, "");
    else if (_eventMaster && _eventMaster->Type == EventType::Rave)
        co_await ShowRaveTipsOnceAsync(_eventMaster, RaveTipsCategory);
}

void SingleMusicSelectPresenter::DestoryTutorialNavigation() {
    if (_tutorialNavigator)
        _tutorialNavigator->gameObject().Destroy();
}

// Without a raid boss the live returns to this screen. With one it returns to the boss selection,
// special or regular, each with its own button text.
LiveWayBack SingleMusicSelectPresenter::GetBackSceneType(const RaidBossMaster* raidBossMaster) {
    if (!raidBossMaster)
        return {&ClassOf<SingleMusicSelectPresenter>()};
    LiveWayBack way = raidBossMaster->IsSpecial()
                          ? LiveWayBack{&ClassOf<RaidSpecialBossSelectPresenter>(), TextType::AgainChallenge}
                          : LiveWayBack{&ClassOf<RaidBossSelectPresenter>(), TextType::ToRaidBossSelect};
    // Ties the way back to the boss's event, so its availability follows the event's term.
    way.BackSceneAvailableTerm = EventMaster::GetOrDefault(raidBossMaster->EventId);
    return way;
}

void SingleMusicSelectPresenter::RefreshChart(int chartId) {
    // The model is renewed first, so that the update after it works with the new state.
    _musicSelectModule->RefreshChartModel(chartId);
    _musicSelectModule->OnUpdateChart();
}

// ---- starting a live

Task<> SingleMusicSelectPresenter::RunAsync(std::function<Task<>()> flow) {
    // A call during a running flow is dropped, not queued: of two quick presses, the second does
    // nothing. `flow` is taken by value, so what it captured lives as long as this coroutine.
    if (std::exchange(_isBusy, true))
        co_return;
    // Clears the flag when the coroutine ends, also when the flow throws. Otherwise one failed
    // request would block every later press.
    const Disposing end = Disposable([this] { _isBusy = false; });
    co_await flow();
}

Task<> SingleMusicSelectPresenter::DecideAsync(ChartPtr chart) {
    // Other difficulties and the lesson itself start at once. A different Vantic chart needs the
    // lesson cleared, and then leads to the unlock popup. If the lesson is still open, the player
    // is asked whether to go to it. FindVanticLesson is not null there, because NeedVanticLesson
    // returned true.
    if (chart->Master->Difficulty != ChartDifficulty::Vantic || chart->Master->IsVanticLesson())
        co_await StartLiveAsync(chart);
    else if (!NeedVanticLesson())
        co_await PurchaseVanticChart(chart);
    else if (co_await ConfirmVanticLesson())
        LoadSongsAsync({FindVanticLesson()->MusicPrimaryKey}, ChartDifficulty::Vantic).Forget();
}

// Fills in what normal and recorded lives share. The callers add the rest, and may replace the way
// back set here.
std::shared_ptr<LiveStartInfo> SingleMusicSelectPresenter::CreateStartInfo(ChartPtr chart) const {
    const auto startInfo = std::make_shared<LiveStartInfo>();
    startInfo->Charts = {chart};
    startInfo->WayBack = GetBackSceneType(_raidBossMaster.get());
    startInfo->RaidBossMaster = _raidBossMaster;
    startInfo->RecordMiniChampionship = _recordMiniChampionship;
    startInfo->IsSimpleMode = AssistOption::Current().IsSimpleMode;
    startInfo->IsActiveSlotBonusTime = SlotAutoSaveData::Load().IsBonusTime();
    return startInfo;
}

Task<> SingleMusicSelectPresenter::StartLiveAsync(ChartPtr chart) {
    _musicSelectModule->ResetRecommend();
    if (TutorialManager::IsTutorialInProgress())
        TutorialActionId::SendTutorialActionAsync(TutorialActionType::SelectTutorialMusic, chart->Master->Id).Forget();
    // Scrolling and the tutorial navigation are ended before the next screen opens.
    _musicSelectModule->StopScroll();
    DestoryTutorialNavigation();

    const auto startInfo = CreateStartInfo(chart);
    startInfo->ADVLiveInfo = _advLiveInfo;
    startInfo->IsMusicSpecified = _isMusicSpecified;
    if (_advLiveInfo) {
        // A story overrides the way back from CreateStartInfo and has its own deck selection. It
        // leaves here, so the first-live tips are not shown for it.
        startInfo->WayBack = {&ClassOf<ChapterSelectPresenter>()};
        co_return co_await OpenScreenAsync<ADVLiveDeckSelectPresenter>(startInfo);
    }
    // Waits until the tips are closed before it loads the deck selection.
    co_await ShowFirstLiveTipsAsync();
    co_await OpenScreenAsync<LiveDeckSelectPresenter>(startInfo);
}

Task<> SingleMusicSelectPresenter::StartRecordingAsync(ChartPtr chart) {
    _recordingSelectModule->ResetRecommend();
    // The two tutorial versions expect different action types for the same step. The action is
    // sent without waiting for it.
    if (TutorialManager::IsTutorialInProgress())
        TutorialActionId::SendTutorialActionAsync(TutorialManager::IsTutorialV1()
                                                      ? TutorialActionType::SelectTutorialMusic
                                                      : TutorialActionType::SelectTutorialMusicV2,
                                                  chart->Master->Id)
            .Forget();
    _recordingSelectModule->StopScroll();
    DestoryTutorialNavigation();
    const auto startInfo = CreateStartInfo(chart);
    startInfo->PlayType = SinglePlayType::Recording;
    // For a raid boss the button text from GetBackSceneType is kept, since that way back leads to
    // the boss selection and not to this list.
    if (!_raidBossMaster)
        startInfo->WayBack.ButtonText = TextType::ToRecordingMusicSelect;
    co_await OpenScreenAsync<LiveDeckSelectPresenter>(startInfo);
}

// ---- the highest difficulty

bool SingleMusicSelectPresenter::NeedVanticLesson() {
    const auto lesson = FindVanticLesson();
    // A lesson missing from the master counts as not needed, so it cannot block the unlock. Any
    // clear rank other than NotClear is enough.
    return lesson && ChartModel::Create(lesson)->ClearInfo->ClearRank == ClearRank::NotClear;
}

Task<bool> SingleMusicSelectPresenter::ConfirmVanticLesson() {
    const auto popup = co_await PopupCreator::CreateAsync<VanticLessonConfirmPopup>();
    co_return co_await popup->ConfirmAsync();
}

Task<> SingleMusicSelectPresenter::PurchaseVanticChart(ChartPtr chart) {
    const int ticketId = GetValue(CommonValueType::UnlockVanticDefaultStockId);
    StockMaster::Row shown;
    int64_t held = 0;
    // Adds up the stocks found for the ticket and shows the first one the player actually holds.
    // Counts of 0, 3 and 2 give 5 held, with the second stock shown.
    for (const auto& [stock, count] : Player::Data()->Inventory.FindConsumableAllStock(ticketId, false)) {
        held += count;
        if (!shown && count > 0)
            shown = stock;
    }
    // With no ticket held, the popup still needs a stock to show, so the default one is used with
    // a count of 0.
    if (!shown)
        shown = StockMaster::Get(ticketId);

    const auto popup = co_await PopupCreator::CreateAsync<VanticUnlockConfirmPopup>();
    popup->OnClickToShop().Subscribe([] { ExchangeShopListPresenter::LoadAsync().Forget(); });
    // Bound to this screen, because the handler uses `this` and must not run after the screen is
    // destroyed.
    popup->OnClickUnlock().Subscribe([this, chart] { UnlockAsync(chart->Master->Id).Forget(); }).AddTo(*this);
    // The sum has 64 bits and the popup takes an int, so larger totals are cut to INT_MAX instead
    // of wrapping to a wrong number.
    co_await popup->ShowAsync(chart->Master, shown, 1, int(std::min<int64_t>(held, INT_MAX)));
}

Task<> SingleMusicSelectPresenter::UnlockAsync(int chartId) {
    // Taken before the request, because the screen may be destroyed while it waits, and then its
    // members can no longer be asked.
    const CancellationToken alive = DestroyToken();
    const auto unlocked = co_await ApiClient::Create<ILiveService>().UnlockVanticDifficultyAsync(chartId);
    // The stocks and the expiry are stored even if the player has left the screen, as the server
    // has already made the unlock. Just the refresh below needs the screen to exist.
    Player::UpdateStocks(unlocked.AffectedStock);
    Player::Edit().VanticDifficultyUnlockLimitDateTimes[unlocked.UnlockedChartId] = unlocked.ExpirationDateTime;
    if (!alive.IsCanceled())
        RefreshChart(unlocked.UnlockedChartId);
}

} // namespace Zav
