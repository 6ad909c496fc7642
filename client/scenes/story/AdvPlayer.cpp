/*
 * Plays lists of story episodes, shows their rewards and connects them with lives. Several entry
 * points download the files first; all of them end in a `Run`, which plays the episodes in turn,
 * reports each during its teardown, and finally restores the music and shows the rewards. The run
 * and the running story share state through per-login statics, which `Begin` and
 * `PlayEpisodeAsync` reset, so just one run may be active at a time. An abort is stored in
 * `abortReason`; the run checks it after its awaits and fails with it.
 */
#include "client/scenes/story/AdvPlayer.h"

#include "client/api/ActionLog.h"
#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/RpcException.h"
#include "client/app/ApplicationManager.h"
#include "client/app/EventRenewal.h"
#include "client/app/OrGoWithout.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/FadeBelowPopups.h"
#include "client/app/popups/Popup.h"
#include "client/app/sharing/ScreenShotUtility.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/Term.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/map/MapModel.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "client/scenes/story/ADVStarterZav.h"
#include "client/scenes/story/ReadEpisodeConfirmPopup.h"
#include "client/scenes/story/select/ChapterSelectPresenter.h"
#include "client/ui/characters/ADVUserConfigSaveData.h"
#include "client/ui/controls/InSceneLoading.h"
#include "client/ui/download/DownloadModule.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "engine/core/Finally.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/device/ScreenSleep.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/adv/ADVInstanceManager.h"
#include "framework/adv/backlog/ADVBacklogManager.h"
#include "framework/adv/settings/ADVPlayParams.h"
#include "framework/adv/sound/ADVSoundManager.h"
#include "shared/masters/ClothMaster.h"
#include "shared/masters/ConditionMaster.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/services/IEpisodeService.h"

COMPONENT(Zav::ADVStarterZav)

namespace Zav {

using namespace Zarodor::ADV;
using Zarodor::Input::InputBlockController;
using Zarodor::Scene::SceneManager;
using Zarodor::Sound::BGMPlayer;

namespace {

using Episodes = std::vector<AdvPlayer::EpisodeWithBackground>;

constexpr int LoadingSortOrder = 100;

/// The error with which the current run must fail, if any.
PerLogin<std::exception_ptr> abortReason;

// An aborted story simply ends, without an error of its own, so the run has to ask for the reason
// after each story.
void ThrowIfAborted() {
    if (*abortReason)
        std::rethrow_exception(*abortReason);
}

/// Makes the current run fail with `reason`, and ends the running story without its finish step. Returns false when the
/// run is between two stories, or none is running.
bool AbortStory(std::exception_ptr reason) {
    *abortReason = std::move(reason);
    *ADVStarterZav::OnFinishTask = nullptr;
    const auto story = ADVInstanceManager::Current();
    if (!story)
        return false;
    // Cleared before the teardown starts, so that an aborted episode is not reported as read.
    story->OnFinish.clear();
    // Not awaited here: the run is waiting for the end of the story, and finds the reason then.
    story->DestroyAsync().Forget();
    return true;
}

/// Removes the last frame of a story. It stays while another screen loads, so that the one below does not reappear.
Task<> UncoverAsync(Ptr<RawImage> cover) {
    constexpr float FadeTime = 0.2f;
    co_await NextFrame(); // the code that awaited the story requests the next screen now
    if (!*ADVStarterZav::MovedToOtherScene)
        co_await While([] { return SceneManager::IsLoading(); });
    // The picture may have been destroyed during the wait, and again during the fade below.
    if (!cover)
        co_return;
    // Taps pass through to the screen below while the picture fades.
    cover->SetHitTarget(false);
    FollowFadeBelowPopups(cover);
    co_await FadeTo(*cover, 0, FadeTime).Wait();
    if (cover)
        cover->gameObject().Destroy();
}

bool UnlocksMapEpisode(const Episode& read) {
    return EpisodeMaster::Any([&](const EpisodeMaster::Row& row) {
        return row->Category == EpisodeCategory::Map && IsValidTerm(*row) &&
               std::ranges::any_of(row->Conditions(), [&](auto& it) { return it->IsUnlockConditionEpisode(read); }) &&
               AreSatisfied(row->ConditionIds, *Player::Data());
    });
}

/// Plays a list of episodes.
class Run : public Retained {
  public:
    // Rewards earned before a live are carried over, so that they appear in one list with those of
    // this run.
    explicit Run(AdvPlayOptions options)
        : _options(std::move(options)), _rewards(std::move(_options.AlreadyGotRewards)) {}

    Task<> PlayAsync(Episodes episodes) {
        // `CloseAsync` runs after success and failure alike, before an error reaches the caller.
        const bool leadsHome =
            co_await Finally(PlayUnlessLeavingAsync(std::move(episodes)), [this] { return CloseAsync(); });
        // An abort can also arrive while the closing popups are open, and must not lead home.
        if (leadsHome && !*abortReason) {
            SceneManager::LoadSceneAsync<HomePresenter>().Forget();
            co_await NextFrame(); // so that the caller finds the load begun, and does not reload the old screen
        }
    }

  private:
    Task<bool> PlayUnlessLeavingAsync(Episodes episodes) {
        // After a cancellation the screen is being replaced, so nothing is shown or restored.
        co_return co_await OnError<OperationCanceled>(PlayOrExplainAsync(std::move(episodes)), [this] {
            // `CloseAsync` still runs after this. It then has no rewards to show, no music to
            // restart and no notice about a map episode, but restores the volume and the screen's
            // sleep.
            _rewards.clear();
            _bgmBeforeAdv = {};
            _isMapAdvUnlocked = false;
        });
    }

    /// Returns whether to go home, because a call was refused.
    Task<bool> PlayOrExplainAsync(Episodes episodes) {
        // Carries the status out of the handler, because `co_await` is not allowed inside a catch
        // block. Errors of other kinds pass through to the caller.
        int refusal = 0;
        try {
            Begin(episodes);
            co_await PlayEpisodesAsync(std::move(episodes));
            co_return false;
        } catch (const RpcException& error) {
            refusal = error.StatusCode();
        }
        co_return co_await ExplainAsync(refusal);
    }

    // Clears what an earlier run left in the shared state, and records what `CloseAsync` needs to
    // restore the screen. An old abort reason would otherwise end this run at its first check.
    void Begin(const Episodes& episodes) {
        *abortReason = nullptr;
        ADVPlayParams& params = ADVPlayParams::Instance();
        params.UserConfig = std::make_shared<ADVUserConfig>(ADVUserConfigSaveData::Load().UserConfig);
        // A non-owning pointer, because the player outlives every story.
        params.BgmPlayer = {std::shared_ptr<void>(), &SoundPlayer::BGM()};
        // If no music is playing, the cue stays empty, and `CloseAsync` starts none.
        if (!SoundPlayer::BGM().IsStopped())
            _bgmBeforeAdv = SoundPlayer::BGM().CurrentCue();
        // Compared later by `HasLeftScreen`, to avoid popups and music on a screen that did not
        // start the story.
        _screen = SceneManager::CurrentScene();
        ScreenSleep::SetAllowed(false);

        // Holds the episodes that are not finished yet. `FinishEpisodeAsync` removes them one by
        // one, and `OpenMusicSelectAsync` hands the rest to the live, so that the story can
        // continue after it.
        AdvPlayer::CurrentEpisodes->clear();
        for (const auto& [episode, background] : episodes)
            AdvPlayer::CurrentEpisodes->push_back(episode);
        *AdvPlayer::IsWithoutVoice = _options.WithoutVoice;
        *AdvPlayer::Rewards = _rewards;
        *ADVStarterZav::MovedToOtherScene = false;
        // "Stop after this episode" includes the part of the episode after its live.
        if (episodes.empty() || episodes.front().first.GoToAfterCommandType.empty())
            *ADVStarterZav::BreakContinuousPlay = false;

        const auto cover = AssetStore::BuiltIn()->Load<Template>("scenes/story/parts/ADVKeeper");
        _keeper = cover->Instantiate<RawImage>();
        PostponeRenewal(*_keeper); // between two episodes, the screen below seems free
    }

    Task<> PlayEpisodesAsync(Episodes episodes) {
        try {
            for (const auto& [episode, background] : episodes) {
                co_await PlayEpisodeAsync(episode, background);
                ThrowIfAborted();
                // Taking the stop request also clears it, so that it does not stop the next run
                // too. When a live has started, the right side is not evaluated: the request
                // survives, and ends the run that resumes the episode after the live.
                if (*ADVStarterZav::MovedToOtherScene || std::exchange(*ADVStarterZav::BreakContinuousPlay, false))
                    break;
            }
        } catch (...) {
            ThrowIfAborted(); // a refused call may have led to the title before it failed
            throw;
        }
    }

    Task<> PlayEpisodeAsync(Episode episode, std::string background) {
        if (episode.Category == EpisodeCategory::Unit || episode.Category == EpisodeCategory::Event)
            MapModel::DeleteInstance();
        *ADVStarterZav::IsSkipped = *ADVStarterZav::MovedToOtherScene = false;
        *ADVStarterZav::ReadPages = 0;
        // Left over from the previous story, this would make `FinishEpisodeAsync` treat a normal
        // end as an alternative one.
        ADVPlayParams::Instance().IsAlternativeEndSelected = false;
        // An aborted story never reaches the step that takes its selections, and they must not be
        // saved for this episode.
        ADVPlayParams::SelectionsToSave.clear();
        ADVPlayParams::PreviousSelections =
            co_await ApiClient::Create<IEpisodeService>().GetEpisodeSelectionHistoriesAsync(episode.Id);
        // During the request there was no story that an abort could have ended, so the run has to
        // stop itself before it starts one.
        ThrowIfAborted();
        *AdvPlayer::CurrentPlayingSummerClothMaster =
            episode.Category == EpisodeCategory::Map
                ? SummerClothMaster::FirstOrDefault([](const auto& row) { return IsValidTerm(*row); })
                : nullptr;

        // The code that ends the story awaits its teardown, so an error of the finish step is stored and rethrown by
        // this run.
        std::exception_ptr failure;
        // May refer to local variables, since this coroutine waits below until the story has
        // ended.
        const auto onFinish = [&] {
            return Hold([&](Held) -> Task<> {
                try {
                    co_await FinishEpisodeAsync(episode);
                } catch (...) {
                    failure = std::current_exception();
                }
            });
        };
        co_await ADVInstanceManager::PlayAdvWithBackgroundAsync(episode.ScenarioResourceName(), nullptr, background,
                                                                onFinish, {}, _options.WithoutVoice, {},
                                                                episode.GoToAfterCommandType);
        // Thrown here, after the teardown, so that a refused report reaches `PlayOrExplainAsync`
        // like any other refused call.
        if (failure)
            std::rethrow_exception(failure);
    }

    /// Runs during the story's teardown, while its stage and parameters still exist.
    Task<> FinishEpisodeAsync(Episode episode) {
        // Both flags are shared state, so they are read before the first await and keep their
        // values for the whole step.
        const bool isAlternativeEnd = ADVPlayParams::Instance().IsAlternativeEndSelected;
        const bool hasMoved = *ADVStarterZav::MovedToOtherScene;
        // After an alternative end the remaining episodes are not played.
        if (isAlternativeEnd)
            *ADVStarterZav::BreakContinuousPlay = true;
        if (episode.Category == EpisodeCategory::Unit)
            TutorialManager::UpdatePhase(TutorialPhase::FinishGacha);
        if (!hasMoved)
            co_await KeepPictureAsync(); // before the report, whose notices would be in the picture
        // An episode that has led to a live is not over yet, and one with an alternative end does
        // not count as read. Neither is reported, and neither brings rewards here.
        if (!_options.SkipCompleteReadingRequest && episode.Master() && !hasMoved && !isAlternativeEnd) {
            // The shared copy is updated as well, because a live started by a later episode takes
            // its rewards from there.
            std::ranges::copy(co_await AdvPlayer::CompleteReadingEpisodesAsync(episode), std::back_inserter(_rewards));
            *AdvPlayer::Rewards = _rewards;
        }
        std::erase_if(*AdvPlayer::CurrentEpisodes,
                      [&](const Episode& it) { return it.Category == episode.Category && it.Id == episode.Id; });
        // Must follow the report, which updates the player's data. `episode.Status` is still the
        // state from before the story, so reading an episode again announces nothing. Once a map
        // episode has been found, the search is not repeated.
        if (episode.Status < EpisodeStatus::ReadCompleted && !isAlternativeEnd && !_isMapAdvUnlocked)
            _isMapAdvUnlocked = Player::IsEpisodeRead(episode.Category, episode.Id) && UnlocksMapEpisode(episode);
        // The exchange empties the list for the next episode. The choices are sent after an
        // alternative end too; without choices there is no request.
        if (const auto choices = std::exchange(ADVPlayParams::SelectionsToSave, {}); !choices.empty())
            co_await ApiClient::Create<IEpisodeService>().AddEpisodeSelectionHistoryAsync(
                episode.Category, episode.Id, AdvPlayer::ToEpisodeSelectionHistory(choices));
    }

    /// Covers the screen with a copy of the story's last frame, until the next episode or the rewards are shown.
    Task<> KeepPictureAsync() {
        auto picture = co_await OrGoWithoutAsync(ScreenShotUtility::CaptureAsTextureAsync(), "the story's last frame");
        // Without a picture the run goes on, and the screen below may be visible between two
        // episodes.
        if (!picture || !_keeper)
            co_return;
        _keeper->SetTexture(std::move(picture));
        _keeper->SetColor(Color::White);
    }

    /// Shows why a call was refused. Returns whether to go home.
    Task<bool> ExplainAsync(int statusCode) {
        const bool isOver = statusCode == int(ApiStatusCode::TermsNotValid);
        // Nothing is explained when the player is already on another screen, or when the caller
        // has chosen to ignore that the event is over. The run then ends quietly and stays where
        // it is.
        if (HasLeftScreen() || (isOver && _options.IgnoreTermCheck))
            co_return false;
        if (isOver)
            co_await Popup().ShowOkPopupAsync(DefinedGameTextType::EventEnded);
        else
            co_await Popup().ShowApiErrorPopupAsync(statusCode);
        co_return true;
    }

    // Runs after each outcome of the run. The shared state, the screen's sleep and the music are
    // restored before the popups, which wait for the player.
    Task<> CloseAsync() {
        *AdvPlayer::CurrentPlayingSummerClothMaster = nullptr;
        ADVPlayParams::Instance().BgmPlayer = nullptr;
        ScreenSleep::SetAllowed(true);
        BGMPlayer& music = SoundPlayer::BGM();
        music.SetFadeTime(AdvPlayer::BGMFadeTime);
        music.SetVolume(1);
        if (*ADVStarterZav::MovedToOtherScene)
            _rewards.clear(); // they are shown when the story continues after the live
        // The old music returns only to the screen it belongs to, and not when a live has started.
        if (!_bgmBeforeAdv.SheetName.empty() && !*ADVStarterZav::MovedToOtherScene && !HasLeftScreen())
            music.Play(_bgmBeforeAdv, 0);
        {
            // The guard acts at the end of the block, so the picture stays behind the reward list,
            // and goes even if showing the list fails. It holds its own copy of the pointer,
            // because the fade may outlast the run.
            const Disposing uncover = Disposable([keeper = _keeper] { UncoverAsync(keeper).Forget(); });
            co_await RewardListPopup::ShowAsync(DefinedGameTextType::EpisodeBonus, DefinedGameTextType::RewardReceived,
                                                _rewards);
        }
        // Comes after the block, so that the picture is already on its way out when this notice
        // appears.
        if (_isMapAdvUnlocked)
            co_await Popup().ShowOkPopupAsync(DefinedGameTextType::UnlockMapEpisodeText);
    }

    bool HasLeftScreen() const { return SceneManager::CurrentScene() != _screen; }

    // Must stay declared before `_rewards`, which the constructor fills from it: members are
    // initialised in the order of their declaration.
    AdvPlayOptions _options;
    std::vector<Reward> _rewards;
    Ptr<RawImage> _keeper;
    Ptr<Zarodor::Scene::IModule> _screen;
    BGMPlayer::CueInfo _bgmBeforeAdv;
    bool _isMapAdvUnlocked = false;
};

Task<> DownloadQuietlyAsync(std::vector<Episode> episodes, std::vector<std::string> backgrounds = {}) {
    // Both guards last until the coroutine ends, so a failed download also unblocks the input and
    // removes the loading display.
    const auto block = InputBlockController::BlockWithUsing();
    const auto loading = InSceneLoading::ShowWithUsing(LoadingSortOrder);
    const auto files = std::make_shared<AdvPlayer::EpisodeResourceManager>(std::move(episodes), std::move(backgrounds));
    co_await files->CalculateWithBackgroundAsync();
    co_await DownloadModule::DownloadAsync(files->DownloadFiles(), {.ShowUI = false});
}

Task<> OpenMusicSelectAsync(int liveId) {
    // Finished episodes have been removed, so the first one is the episode that starts the live.
    // Its list and the rewards are copied into the live's data, because the run goes on changing
    // the shared ones.
    const std::vector<Episode>& episodes = *AdvPlayer::CurrentEpisodes;
    const auto live = std::make_shared<ADVLiveInfo>(
        ADVLiveInfo{.Master = ADVLiveMaster::Get(liveId),
                    .Episodes = episodes,
                    .IsWithoutVoice = *AdvPlayer::IsWithoutVoice,
                    .Rewards = *AdvPlayer::Rewards,
                    .IsAlreadyRead = !episodes.empty() && episodes.front().Status == EpisodeStatus::ReadCompleted});
    co_await SingleMusicSelectPresenter::LoadSongsAsync({live->Master->MusicId}, ChartDifficulty::Easy, live);
}

} // namespace

Task<bool> AdvPlayer::PlayWithConfirmPopupAsync(std::vector<Episode> episodes, AdvPlayOptions options) {
    using PlayType = ReadEpisodeConfirmPopup::PlayType;
    // False means that nothing was played, either here or because the player cancelled.
    if (episodes.empty())
        co_return false;
    const Episode first = episodes.front();
    // Both file sets go to the popup, which can calculate them while the player decides. The
    // chosen one is used again below.
    const auto singlePlayRes = std::make_shared<EpisodeResourceManager>(std::vector{first});
    const auto continuouslyPlayRes = std::make_shared<EpisodeResourceManager>(episodes);
    const auto master = first.Master();
    const auto popup = co_await Zarodor::Popup::PopupCreator::CreateAsync<ReadEpisodeConfirmPopup>();
    const auto [playType, isContinuous] =
        co_await popup->ShowAsync(master ? master->Title : "", episodes.size() > 1, singlePlayRes, continuouslyPlayRes);
    if (playType == PlayType::Cancel)
        co_return false;

    // Lasts until the function returns, so links stay suspended during the download and the whole
    // story.
    const Disposing links = DeepLinkManager::Suspend();
    const auto files = isContinuous ? continuouslyPlayRes : singlePlayRes;
    if (!files->IsDownloadFilesSet()) { // the popup's own attempt to calculate them has failed
        const auto block = InputBlockController::BlockWithUsing();
        co_await files->CalculateAsync();
    }
    // The player's choice replaces whatever the caller had set.
    options.WithoutVoice = playType == PlayType::WithoutVoice;
    // Must happen before the download, or the voices would be loaded for nothing.
    if (options.WithoutVoice)
        files->RemoveVoiceResources();
    co_await DownloadModule::DownloadAsync(
        files->DownloadFiles(), {.UIType = DownloadUIType::Tips, .TipsTiming = LoadingTipsTimingCategory::Story});
    // The number combines the ten-thousands digit of the id with the kind of play. For the id
    // 1234567, the remainder is 34567, the division gives 3, and a kind of 1 makes 31. The request
    // is not awaited, so it does not delay the story.
    if (TutorialManager::IsTutorialInProgress())
        TutorialActionId::SendTutorialActionAsync(TutorialActionType::ReadUnitStory,
                                                  first.Id % 100000 / 10000 * 10 + int(playType))
            .Forget();
    if (!isContinuous)
        episodes.resize(1);
    co_await PlayAsync(std::move(episodes), std::move(options));
    co_return true;
}

Task<> AdvPlayer::PlayImmediatelyAsync(Episode episode, AdvPlayOptions options) {
    const Disposing links = DeepLinkManager::Suspend();
    co_await DownloadQuietlyAsync({episode});
    co_await PlayAsync({episode}, std::move(options));
}

Task<> AdvPlayer::PlayImmediatelyAsync(std::vector<Episode> episodes, AdvPlayOptions options) {
    const Disposing links = DeepLinkManager::Suspend();
    // Passes a copy, because the list is moved into the run afterwards.
    co_await DownloadQuietlyAsync(episodes);
    co_await PlayAsync(std::move(episodes), std::move(options));
}

Task<> AdvPlayer::PlayImmediatelyWithBackgroundAsync(EpisodeWithBackground episode, AdvPlayOptions options) {
    const Disposing links = DeepLinkManager::Suspend();
    co_await DownloadQuietlyAsync({episode.first}, {episode.second});
    co_await PlayWithBackgroundAsync({episode}, std::move(options));
}

Task<> AdvPlayer::PlayAsync(std::vector<Episode> episodes, AdvPlayOptions options) {
    Episodes withoutBackgrounds;
    for (Episode& episode : episodes)
        withoutBackgrounds.emplace_back(std::move(episode), "");
    return PlayWithBackgroundAsync(std::move(withoutBackgrounds), std::move(options));
}

// The status is corrected before the run starts. `FinishEpisodeAsync` decides by it whether to
// announce a map episode, and a live learns from it whether the story was already read.
Task<> AdvPlayer::PlayWithBackgroundAsync(Episodes episodes, AdvPlayOptions options) {
    for (auto& [episode, background] : episodes) // a screen may offer the same episodes again after they were read
        if (Player::IsEpisodeRead(episode.Category, episode.Id))
            episode.Status = EpisodeStatus::ReadCompleted;
    return std::make_shared<Run>(std::move(options))->PlayAsync(std::move(episodes));
}

Task<std::vector<Reward>> AdvPlayer::CompleteReadingEpisodesAsync(Episode episode) {
    const auto response = co_await ApiClient::Create<IEpisodeService>().ReadEpisodeAsync(
        episode.Category, episode.Id, *ADVStarterZav::IsSkipped, *ADVStarterZav::ReadPages);
    // The local data must follow the response at once: the search for an unlocked map episode,
    // right after this call, relies on the episode being marked as read.
    Player::UpdateEpisode(response.Episode);
    Player::UpdateInventory(response.Inventory);
    Player::UpdateStamina(response);
    // The level is part of the response only when there is something to update.
    if (response.ModifiedUserLevel)
        Player::UpdateUserLevel(*response.ModifiedUserLevel);
    for (const auto& [unitId, level] : response.Units)
        Player::UpdateUnitLevel(unitId, level);
    co_return response.ShowRewards;
}

Task<> AdvPlayer::MoveToLiveAsync(int liveId) {
    // The second caller does not open another screen, but waits until the first one's load is
    // over.
    if (std::exchange(*ADVStarterZav::MovedToOtherScene, true)) // a skip and the script may both trigger this
        co_return co_await While([] { return SceneManager::IsLoading(); });
    try {
        co_await OpenMusicSelectAsync(liveId);
    } catch (...) { // the story must not continue as if its live had been played
        *ADVStarterZav::MovedToOtherScene = false;
        // If a story is running, the error is stored and the run fails with it. It is thrown from
        // here just when there is no story to end.
        if (!AbortStory(std::current_exception()))
            throw;
    }
}

Task<> AdvPlayer::ResumeAfterLiveAsync(ADVLiveInfo story) {
    // The first episode continues behind the command that led to the live. The value also tells
    // `Begin` to keep a pending stop request. `at` throws if the list is empty.
    story.Episodes.at(0).GoToAfterCommandType = MoveToLiveCommand;
    co_await SceneManager::BackToAsync<ChapterSelectPresenter>([](ChapterSelectPresenter& screen) {
        screen.InitializeUnitEpisodes(1, 1);
        return Done();
    });
    const auto chapters = SceneManager::CurrentScene();
    // `Rewards` is empty if `ShowRewardsBeforeLiveAsync` has already shown them, so none are shown
    // twice.
    co_await PlayImmediatelyAsync(story.Episodes,
                                  {.WithoutVoice = story.IsWithoutVoice, .AlreadyGotRewards = *Rewards});
    if (chapters) // a later episode may have started its own live
        co_await SceneManager::ReloadActiveSceneAsync();
}

Task<> AdvPlayer::ShowRewardsBeforeLiveAsync() {
    // Takes the rewards out of the shared list while showing them, so that the run after the live
    // does not bring them up again.
    if (*ADVStarterZav::MovedToOtherScene) // otherwise the run has shown them
        co_await RewardListPopup::ShowAsync(DefinedGameTextType::EpisodeBonus, DefinedGameTextType::RewardReceived,
                                            std::exchange(*Rewards, {}));
}

void AdvPlayer::TogglePause(bool isPause) {
    // Each step may yield null, as without a running story; the call then does nothing.
    const auto story = ADVInstanceManager::Current();
    const auto provider = story ? story->FunctionProvider() : nullptr;
    if (const auto sound = provider ? provider->Get<ADVSoundManager>() : nullptr)
        sound->TogglePause(isPause);
}

// This kind of error makes the run end without popups, as `PlayUnlessLeavingAsync` discards what
// it would have shown.
void AdvPlayer::Cancel() { AbortStory(std::make_exception_ptr(OperationCanceled())); }

std::vector<EpisodeSelectionHistory>
AdvPlayer::ToEpisodeSelectionHistory(const std::vector<EpisodeSelectionHistoryZarodor>& records) {
    std::vector<EpisodeSelectionHistory> histories;
    for (const auto& record : records)
        histories.push_back({record.QuestionId, record.OptionId, record.IsAlternative});
    return histories;
}

void ADVStarterZav::Start() {
    ApplicationManager::OnBackgroundPause().Subscribe(AdvPlayer::TogglePause).AddTo(*this);
    ApplicationEvents::Quitting().Subscribe([] { AdvPlayer::Cancel(); }).AddTo(*this);
}

Task<> ADVStarterZav::WaitForReaderAsync(Ptr<ADVBacklogManager> log) {
    // The abort is checked first, so that an open log or question cannot hold up a story that has
    // to end. The log is checked each time, because it may vanish during the wait.
    co_await While([log] { return !*abortReason && (*IsAskingToSkip || (log && log->IsOpen())); });
}

Task<> ADVStarterZav::OnStartDestroyAsync() {
    // Holds back the teardown at its start, so that the player can finish reading. Without a log,
    // only the question about skipping is waited for.
    return WaitForReaderAsync(FunctionProvider() ? FunctionProvider()->Get<ADVBacklogManager>() : nullptr);
}

Task<> ADVStarterZav::OnFinishDestroyAsync() {
    try {
        // Taken out before it runs, so that a story started by the task itself does not run it
        // again. A cancellation is swallowed to let the teardown complete; other errors go on to
        // the caller.
        if (const auto task = std::exchange(*OnFinishTask, nullptr))
            co_await task();
    } catch (const OperationCanceled&) {
    }
}

} // namespace Zav
