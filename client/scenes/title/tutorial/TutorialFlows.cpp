/*
 * Leads a player from the title through the tutorial to home. StartGameAsync reads the stored
 * phase, may offer a background download, and lets ResumeAsync pick the step for that phase;
 * screens and popups then continue with the later steps. The phase decides which story is played
 * and where a restart resumes, so the order of phase updates and other steps matters. The download
 * is shared by the whole application, and must be stopped before another one starts or the
 * restriction on files is lifted.
 */
#include "client/scenes/title/tutorial/TutorialFlows.h"

#include "client/api/ActionLog.h"
#include "client/api/ApiClient.h"
#include "client/api/ApiView.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/Term.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/map/MapModel.h"
#include "client/data/options/AssistOption.h"
#include "client/data/reports/EventTracker.h"
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/live/flow/LiveStart.h"
#include "client/live/flow/SingleLivePresenter.h"
#include "client/live/prelive/deckselect/LiveDeckSelectSaveData.h"
#include "client/scenes/characters/survey/SurveyPresenter.h"
#include "client/scenes/club/ClubPresenter.h"
#include "client/scenes/gacha/GachaTopPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/missions/BeginnersMissionPresenter.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "client/scenes/story/ADVStarterZav.h"
#include "client/scenes/story/AdvPlayer.h"
#include "client/scenes/title/TitleView.h"
#include "client/scenes/title/tutorial/NameInputPopup.h"
#include "client/ui/decks/DeckHelper.h"
#include "client/ui/download/DownloadModule.h"
#include "client/ui/menu/InGameQualityPopup.h"
#include "client/ui/notifications/RemoteNotificationManager.h"
#include "client/ui/popups/TipsPopUp.h"
#include "engine/core/Log.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/TutorialMasters.h"
#include "shared/services/ICardService.h"
#include "shared/services/ISurveyService.h"
#include "shared/services/ISystemService.h"

namespace Zav {
namespace {

// The state of the one background download. The flag is cleared only when the download has really
// ended, which can be some time after the cancellation.
struct BackgroundDownload {
    CancellationSource canceller;
    bool isRunning = false;
};
PerApplication<BackgroundDownload> download;

// The report is sent without waiting for it, so a slow server does not delay the tutorial.
void LogAction(TutorialActionType action, int property = 0) {
    TutorialActionId::SendTutorialActionAsync(action, property).Forget();
}

// Phases are compared only within their own version. In the first version FinishNameInput is still
// in the beginning, while FinishBeginning itself no longer is.
bool IsInBeginning(TutorialPhase phase) {
    return IsTutorialVersion1(phase) ? phase < TutorialPhase::FinishBeginning
                                     : IsTutorialVersion2(phase) && phase < TutorialPhase::FinishBeginningVersion2;
}

/// An error is only logged: the files that are missing at the end of the tutorial are downloaded then.
Task<> DownloadInBackgroundAsync(std::vector<Zarodor::AssetManagement::ResourceFile> files) {
    // Replacing the whole record also brings a new canceller. The old one may already be cancelled
    // by StopDownloadAsync, and its token would end this download at once.
    download = {.isRunning = true};
    try {
        co_await DownloadModule::DownloadAsync(
            std::move(files), {.ShowUI = false, .WorkerCount = 1, .Cancellation = download->canceller.Token()});
    } catch (...) {
        Log::Warning("the download during the tutorial ended early: " + Describe(std::current_exception()));
    }
    // This is reached after a failure or cancellation too, because everything is caught above.
    // Otherwise StopDownloadAsync would wait forever.
    download->isRunning = false;
}

void HideLoadingTip() {
    if (const auto cover = Scenes::Find<TitleTransitModule>())
        cover->HideTip();
}

Task<> OfferDownloadAsync() {
    auto files = Zarodor::AssetManagement::RevisionManager::Instance().GetUpdateBatchFiles();
    int64_t bytes = 0;
    for (const auto& file : files)
        bytes += file.Size;
    // With nothing to download, neither the question nor its report is needed.
    if (bytes == 0)
        co_return;
    HideLoadingTip();
    const bool isAccepted = co_await Popup().ShowOkCancelPopupAsync(
        Format(DefinedGameTextType::DownloadDataDuringTutorial, ToMB(bytes)), DefinedGameTextType::Later);
    // Here 0 stands for accepted and 1 for declined; the report on the lesson popup uses the
    // opposite values.
    LogAction(TutorialManager::IsTutorialV1() ? TutorialActionType::PlayTutorialWithDownload
                                              : TutorialActionType::PlayTutorialWithDownloadV2,
              isAccepted ? 0 : 1);
    if (!isAccepted)
        co_return;
    // An earlier download must have ended first, since starting a new one overwrites the canceller
    // and the flag that belong to it.
    co_await TutorialFlows::StopDownloadAsync();
    DownloadInBackgroundAsync(std::move(files)).Forget();
}

int GetUnit() { return Player::Data()->UnitSurveyResultId; }

// The episode id combines the phase and the story: story 2 in a phase with the value 3 has the id
// 3 * 10000 + 2 = 30002. The phase must therefore be up to date before the call, and subId must
// stay below 10000 to keep the ids of different phases apart.
Task<> PlayStoryAsync(int subId) {
    constexpr int IdsOfPhase = 10000;
    return AdvPlayer::PlayImmediatelyAsync(Episode{.Category = EpisodeCategory::Tutorial,
                                                   .Id = subId + int(Player::Data()->TutorialPhase) * IdsOfPhase,
                                                   .Status = EpisodeStatus::ReadCompleted});
}

Task<> ChooseSongAsync(std::vector<int> musicIds) {
    return SingleMusicSelectPresenter::LoadSongsAsync(std::move(musicIds), ChartDifficulty::Easy);
}

// ---- the first stories

Task<> BeginVersion1Async() {
    SoundPlayer::BGM().Stop();
    co_await TutorialFlows::PlayAdvVersion1Async(TutorialAdvSubId::Default, false);
    LogAction(TutorialActionType::ReadFirstStory);
    auto songs = TutorialMusicMaster::Where([](const auto& row) { return IsValidTerm(*row); }).ToList();
    // The sort is stable, so songs with the same order value keep their sequence from the master
    // data.
    std::ranges::stable_sort(songs, {}, &TutorialMusicMaster::Order);
    std::vector<int> ids;
    std::ranges::transform(songs, std::back_inserter(ids), &TutorialMusicMaster::Id);
    co_await ChooseSongAsync(std::move(ids));
}

Task<> BeginVersion2Async() {
    SoundPlayer::BGM().Stop();
    // The unit is 0 because the survey that determines it only follows after this story.
    co_await TutorialFlows::PlayAdvVersion2Async(0, false, TutorialActionType::ReadFirstStoryV2);
    const auto survey = co_await ApiClient::Create<ISurveyService>().GetUnitSurveyDataAsync();
    co_await OpenScreenAsync<SurveyPresenter>(survey, std::make_shared<SurveyPresenter::Context>());
}

Task<> InputNameAsync() {
    HideLoadingTip();
    co_await ShowPopupAsync<NameInputPopup>();
    LogAction(TutorialActionType::SetUserNameV2);
    // StartGameAsync clears this flag. If it has been set by the time the name is entered, the
    // flow ends here and starts no story.
    if (*TutorialManager::TutorialStartPhaseInterrupted)
        co_return;
    co_await ShowPopupAsync<InGameQualityPopup>();
    // The version is asked again after the popup, which has meanwhile moved the phase to the end
    // of the name input.
    co_await (TutorialManager::IsTutorialV1() ? BeginVersion1Async() : BeginVersion2Async());
}

/// The survey stores its phase before the unit's cards are granted, and may have been interrupted in between. The
/// server only grants what is missing.
Task<> ResumeAfterSurveyAsync() {
    co_await TutorialFlows::ReceiveUnitCardsAsync();
    co_await TutorialFlows::OpenTutorialGachaV2Async();
}

// Maps the last completed phase to the step that follows it. A phase without a case, such as
// FinishBeginning or None, leads home, so an unexpected value does not block the game.
Task<> ResumeAsync(TutorialPhase phase) {
    using enum TutorialPhase;
    switch (phase) {
    case Start:
    case StartVersion2:
        return InputNameAsync();
    case FinishNameInput:
        return BeginVersion1Async();
    case FinishNameInputVersion2:
        return BeginVersion2Async();
    case FinishLive:
        return TutorialFlows::OnFinishLiveV1Async();
    case FinishGacha:
    case FinishChangeDeck:
        return SceneManager::LoadSceneAsync<BeginnersMissionPresenter>();
    case StartClub:
    case FinishCustomize:
    case FinishSetlist:
        return ClubPresenter::LoadAsync();
    case FinishUnitMatchingVersion2:
        return ResumeAfterSurveyAsync();
    case FinishGachaVersion2:
        return TutorialFlows::OpenTutorialLiveV2Async();
    case FinishLiveResultVersion2:
        return TutorialFlows::FinishBeginningV2Async();
    default:
        return SceneManager::LoadSceneAsync<HomePresenter>();
    }
}

/// Removes the restriction on downloads. The response to the ping then starts the download of the remaining files.
Task<> FinishDownloadAsync() {
    {
        // Input is blocked while the download winds down, and released at the end of this scope.
        const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
        co_await TutorialFlows::StopDownloadAsync();
    }
    Zarodor::AssetManagement::RevisionManager::Instance().UpdateFilter(nullptr);
}

// Runs after the story that OnFinishLiveV1Async starts, and stores the phase before it loads home.
Task<> FinishAssistOptionAsync() {
    LogAction(TutorialActionType::ReadStoryAssistConfig);
    co_await TutorialManager::UpdateServerPhaseAsync(TutorialPhase::FinishAssistOption);
    co_await SceneManager::LoadSceneAsync<HomePresenter>();
}

// Call this only after FinishDownloadAsync. The ping must be sent once the filter is gone, or its
// response would not cover the remaining files.
Task<> GoHomeAsync() {
    EventTracker::SendEvent("T1_DOWNLOAD");
    MapModel::DeleteInstance();
    co_await ApiClient::Create<ISystemService>().PingAsync();
    co_await SceneManager::LoadSceneAsync<HomePresenter>();
}

} // namespace

Task<> TutorialFlows::StartGameAsync() {
    RemoteNotificationManager::Initialize();
    TutorialManager::TutorialStartPhaseInterrupted = false;
    if (TutorialManager::IsTutorialInProgress()) {
        if (TutorialManager::IsTutorialV2())
            LogAction(TutorialActionType::StartTutorialV2);
        TutorialManager::FirstTutorialPlayedOnCurrentSession = true;
    }
    // The phase is read once, so the offer and the resumed step are based on the same value.
    const TutorialPhase phase = Player::Data()->TutorialPhase;
    if (IsInBeginning(phase))
        co_await OfferDownloadAsync();
    co_await ResumeAsync(phase);
}

Task<> TutorialFlows::StopDownloadAsync() {
    // Cancelling is only a request. The wait below lasts until DownloadInBackgroundAsync has
    // caught the cancellation and cleared its flag.
    download->canceller.Cancel();
    if (download->isRunning)
        co_await While([] { return download->isRunning; });
}

Task<> TutorialFlows::OrReturnToTitleAsync(Task<> step) {
    const auto screen = SceneManager::CurrentScene();
    try {
        co_await step;
    } catch (...) {
        // The title is not loaded if a scene is already loading, since that would interfere with
        // the change of screen. The error is rethrown in either case, so the caller does not go on
        // as if the step had succeeded.
        if (screen && !SceneManager::IsLoading())
            ApiView::Current().ReturnToTitle();
        throw;
    }
}

// ---- stories

Task<> TutorialFlows::PlayAdvVersion1Async(TutorialAdvSubId subId, bool forcePlay) {
    return TutorialManager::IsTutorialInProgress() || forcePlay ? PlayStoryAsync(int(subId)) : Done();
}

Task<> TutorialFlows::PlayAdvVersion2Async(int unitId, bool forcePlay, TutorialActionType actionType) {
    if (!TutorialManager::IsTutorialV2() && !forcePlay)
        co_return;
    const bool isDecided = Player::Data()->TutorialPhase >= TutorialPhase::FinishUnitMatchingVersion2;
    // Unit and phase must agree: unit 0 is valid only before FinishUnitMatchingVersion2, and
    // another unit only from that phase on. Unit 0 after the survey throws, as does unit 4 before
    // it. This relies on the numeric order of the phases.
    if (isDecided != (unitId != 0))
        throw Error(
            Format("the tutorial has no story for unit {0} in phase {1}", unitId, int(Player::Data()->TutorialPhase)));
    if (actionType != TutorialActionType::None)
        LogAction(actionType, 0);
    co_await PlayStoryAsync(unitId);
    // The end is reported only if the story finished without an exception, so a start (0) without
    // an end (1) marks an interrupted story.
    if (actionType != TutorialActionType::None)
        LogAction(actionType, 1);
}

// ---- the second version

Task<> TutorialFlows::ReceiveUnitCardsAsync() {
    const Inventory received = co_await ApiClient::Create<ICardService>().AddUnitInitCardsAsync(GetUnit());
    // The inventory must be updated first, because the profile card is looked up among the
    // player's own cards below.
    Player::UpdateInventory(received);
    // A card that is already shown is kept. If nothing was missing, the response has no cards and
    // the profile stays as it is.
    if (auto& shown = Player::Edit().Profile->ProfileCard; !shown && !received.Cards.empty())
        shown = Player::Data()->Cards().at(received.Cards.begin()->first);
}

Task<> TutorialFlows::OpenTutorialGachaV2Async() {
    co_await PlayAdvVersion2Async(GetUnit(), false, TutorialActionType::ReadStoryAfterUnitSurveyV2);
    co_await OpenScreenAsync<GachaTopPresenter>(GachaTopPresenter::Context{.ForceSelectLastCheckedGachaIndex = false});
}

Task<> TutorialFlows::OpenTutorialLiveV2Async() {
    // The deck is created before the songs are opened, and ForceStartLessonAsync later looks it up
    // by the unit.
    co_await DeckHelper::SetInitialUnitDeck(GetUnit());
    co_await PlayAdvVersion2Async(GetUnit(), false, TutorialActionType::ReadStoryAfterGachaV2);
    co_await OpenTutorialFormalLiveV2Async();
    // A lesson counts as taken with a solo score above 0. Records whose chart is no longer in the
    // master data are skipped.
    const bool hasTakenLesson = std::ranges::any_of(Player::Data()->ChartClearInfos, [](const auto& record) {
        const auto chart = ChartMaster::GetOrDefault(record.first);
        return record.second->SoloScore > 0 && chart && chart->Music()->IsLesson();
    });
    if (hasTakenLesson)
        co_return;
    const bool isAccepted =
        co_await Popup(DefinedGameTextType::TutorialText)
            .ShowOkCancelPopupAsync(DefinedGameTextType::PlayTutorialLessonOrNot,
                                    DefinedGameTextType::NotAcceptButtonText, DefinedGameTextType::AcceptButtonText);
    LogAction(TutorialActionType::TutorialPopupDecideV2, isAccepted ? 1 : 0);
    // The lesson is started without waiting, so this flow completes while the live is still
    // opening.
    if (isAccepted)
        ForceStartLessonAsync().Forget();
}

Task<> TutorialFlows::OpenTutorialFormalLiveV2Async() {
    // Every playable song except the lessons goes into one of two lists. With 2 original songs of
    // the unit and 30 others, only the 2 are offered; with none of the unit, the 30 are.
    std::vector<int> ofUnit, others;
    for (const auto& music : MusicMaster::GetList())
        if (IsValidTerm(*music) && music->CanShow(*Player::Data(), DateTimeHelper::Now()) &&
            Player::IsOwnedMusic(*music) && !music->IsLesson())
            (music->UnitId == GetUnit() && music->Category == MusicCategory::Original ? ofUnit : others)
                .push_back(music->Id);
    // The player must play a song to go on, even if the unit has none at the moment.
    return ChooseSongAsync(std::move(ofUnit.empty() ? others : ofUnit));
}

Task<> TutorialFlows::ForceStartLessonAsync() {
    auto saved = LiveDeckSelectSaveData::Load();
    // The unit's deck is also saved as the selected one, so the deck selection agrees with the
    // deck used in this live.
    saved.DeckId = DeckHelper::GetDeckIdByUnit(GetUnit());
    saved.Save();
    const auto chart = ChartMaster::FirstOrDefault(
        [](const auto& row) { return row->Difficulty == ChartDifficulty::Easy && row->Music()->IsLesson(); });
    if (!chart)
        throw Error("there is no lesson song");

    const auto startInfo = std::make_shared<LiveStartInfo>();
    startInfo->Charts = {ChartModel::Create(chart)};
    startInfo->WayBack = {&ClassOf<SingleMusicSelectPresenter>()};
    startInfo->IsActiveSlotBonusTime = SlotAutoSaveData::Load().IsBonusTime();
    startInfo->IsMusicSpecified = true;
    startInfo->IsRehearsal = true;
    startInfo->DeckId = saved.DeckId;
    startInfo->AssistStatus = AssistOption::Current().StatusCode();
    startInfo->IsTutorialLesson = true;

    const auto screen = SceneManager::CurrentScene();
    // The navigation exists only on the song selection, so nothing is removed if another screen is
    // current.
    if (auto* songs = dynamic_cast<SingleMusicSelectPresenter*>(screen.Get()))
        songs->DestoryTutorialNavigation();
    co_await LiveStart::OpenAsync<SingleLivePresenter>(screen, startInfo);
}

Task<> TutorialFlows::FinishBeginningV2Async() {
    LogAction(TutorialActionType::ForceTutorialFinishV2);
    // This phase is stored before the remaining steps. If one of them fails, the next start leads
    // home instead of repeating the end of the tutorial.
    co_await TutorialManager::UpdateServerPhaseAsync(TutorialPhase::FinishBeginningVersion2);
    co_await FinishDownloadAsync();
    co_await GoHomeAsync();
    co_await TutorialManager::UpdateServerPhaseAsync(TutorialPhase::None);
}

// ---- the first version

Task<> TutorialFlows::OnFinishLiveV1Async() {
    // In other phases the caller simply goes on. In this one the story takes over, and the
    // exception at the end stops the caller.
    if (Player::Data()->TutorialPhase != TutorialPhase::FinishLive)
        co_return;
    // The callback is set before the story starts, so that it is in place when the story ends.
    ADVStarterZav::OnFinishTask = &FinishAssistOptionAsync;
    co_await PlayAdvVersion1Async(TutorialAdvSubId::Default, false);
    throw OperationCanceled();
}

Task<> TutorialFlows::FinishBeginningV1Async() {
    co_await TutorialManager::UpdateServerPhaseAsync(TutorialPhase::FinishBeginning);
    // The story is forced, because the phase stored above already marks the end of the beginning.
    // That phase also selects the story, so the two calls cannot be swapped.
    co_await PlayAdvVersion1Async(TutorialAdvSubId::Default, true);
    co_await TipsPopUp::ShowAsync(DefinedGameTextType::Help, "ondemand/tips/FinishBeginningTutorial_{0:00}.jpg", true);
    co_await FinishDownloadAsync();
    LogAction(TutorialActionType::ReadStoryAfterGacha);
    co_await GoHomeAsync();
}

void TutorialFlows::OnLoadClubTutorialScene() {
    if (Player::Data()->TutorialPhase != TutorialPhase::FinishBeginning)
        return;
    // This function cannot await the load, so it starts it and leaves the caller by the exception.
    ClubPresenter::LoadAsync().Forget();
    throw OperationCanceled();
}

} // namespace Zav
