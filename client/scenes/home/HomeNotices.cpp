// What home shows on arrival: announcements while it loads, then notices once it is open. A step that fails is reported
// and skipped, so that nothing here keeps the player from home or from the steps that follow.

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/popups/PopupWaits.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/popups/SimplePopup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/tutorial/BeginnerMissionNavigationDisplayManager.h"
#include "client/data/Term.h"
#include "client/data/map/MapModel.h"
#include "client/data/player/MileageHelper.h"
#include "client/data/player/PlayerSaveData.h"
#include "client/data/reports/EventTracker.h"
#include "client/data/saves/InformationSaveData.h"
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/data/saves/StampCardSaveData.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/characters/chapters/ParameterLimitUnlockPopup.h"
#include "client/scenes/characters/survey/SurveyPresenter.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/home/HomeBackgroundView.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/home/HomeViews.h"
#include "client/scenes/home/KeptNotices.h"
#include "client/scenes/home/UnlockPopups.h"
#include "client/scenes/home/loginbonus/LoginBonusPresenter.h"
#include "client/scenes/home/loginbonus/LoginCampaignBonusPresenter.h"
#include "client/scenes/map/MapPresenter.h"
#include "client/scenes/missions/BeginnersMissionPresenter.h"
#include "client/scenes/shops/announcements/NewMemberAnimationModule.h"
#include "client/scenes/shops/announcements/NewReleaseAnimationModule.h"
#include "client/scenes/shops/music/MusicPresentInfoPopup.h"
#include "client/scenes/story/AdvPlayer.h"
#include "client/scenes/title/tutorial/TutorialFlows.h"
#include "client/ui/controls/InSceneLoading.h"
#include "client/ui/events/slot/SlotBonusExtendPopup.h"
#include "client/ui/information/InformationPopUp.h"
#include "client/ui/menu/HomeAndMenuButtons.h"
#include "client/ui/notifications/VadozaderNotificationModule.h"
#include "client/ui/profile/MileagePopups.h"
#include "client/ui/rewards/ConvertedRewardsPopup.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "client/ui/stamps/StampCardPopup.h"
#include "engine/app/Heap.h"
#include "engine/core/Finally.h"
#include "engine/core/Log.h"
#include "engine/input/BackKey.h"
#include "framework/adv/ADVInstanceManager.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "framework/extensions/PlaybackExtensions.h"
#include "shared/masters/ConditionMaster.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/HonorMaster.h"
#include "shared/masters/LoginBonusMaster.h"
#include "shared/masters/TutorialMasters.h"
#include "shared/services/IHomeService.h"

#include <deque>

namespace Zav {
namespace {

using Zarodor::Input::InputBlockController;

constexpr int LoadingSortOrder = 96; // above the announcements and their character

/// The unlocked features at the last visit. The first visit only records them.
struct Unlocked {
    // INT_MAX makes the first visit silent: whatever the current count is, the earlier one is not
    // below it, so ShowSupportMemberUnlockPopupAsync stores the count and returns.
    int supportCardNum = INT_MAX;
    // No value means that no visit has recorded episodes yet. An empty set means that a visit
    // found none, so an episode that appears after it does count as new.
    std::optional<std::set<int>> unitEpisodeIds;
    ParameterLimitUnlockPopup::Limits parameterLimits;
};

// Filled through AddOpenTask while home loads and taken as a whole by ShowOpenTasksAsync once it
// is open. The tasks run in the order in which they were added.
PerLogin<std::deque<HomePresenter::OpenTask>> openTasks;
PerLogin<Unlocked> unlocked;
// The first is set when ContinueTutorialAsync shows its popup. The second is set when the forced
// map is loaded, and NeedsForceMoveMap clears it again when the map needs an update.
PerLogin<bool> isTutorialPopupShown, alreadyShowForceMap;

// ---- gifts

Task<Ptr<GameObject>> PlayDeliveryEffectAsync(int effectNumber) {
    // Held until this coroutine ends, so taps are blocked while the effect loads and plays, but
    // not while the caller shows the rewards.
    const auto block = InputBlockController::BlockWithUsing();
    // Declared outside the try block, so that an effect whose animation fails is still returned.
    // The caller has to destroy it; it is null if nothing could be loaded.
    Ptr<GameObject> effect;
    try {
        const std::string name = Format("delivery_effect_{0}", effectNumber);
        const auto source =
            co_await Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->LoadAsync<Template>(name);
        if (!source)
            throw Error("there is no " + name);
        effect = source->Instantiate();
        if (const auto animation = effect->GetComponentInChildren<Animation>())
            co_await Zarodor::Extensions::PlayAndWaitFinishedAsync(*animation);
    } catch (const OperationCanceled&) {
        // Cancellation is not a failed effect. It has to reach TryNoticeAsync, which passes it on
        // and so ends the remaining notices.
        throw;
    } catch (const Error& error) { // the gift is shown anyway
        Log::Warning(error.what());
    }
    co_return effect;
}

// Removes the entry before it is shown, so a notice whose popup fails is not offered a second
// time. The result is empty if the list is.
template <class T> std::optional<T> TakeFirst(std::vector<T>& list) {
    if (list.empty()) // another home screen has shown it meanwhile
        return std::nullopt;
    const T first = std::move(list.front());
    list.erase(list.begin());
    return first;
}

// Shows one gift per call. QueueOpenTasks adds one task for each waiting gift, so a failure with
// one gift does not stop the next.
Task<> ShowNextDeliveryAsync() {
    const auto delivery = TakeFirst(UnseenNotices().DeliveryPresents);
    if (!delivery)
        co_return;
    // These names refer into the local delivery, which lives as long as the coroutine, so they
    // stay valid across the waits below.
    const auto& [title, effectNumber, rewards] = *delivery;
    const Ptr<GameObject> effect = co_await PlayDeliveryEffectAsync(effectNumber);
    // Removes the effect when the function is left, also by an exception. Until then it stays on
    // screen together with the reward list.
    const Disposing remove{Disposable([effect] {
        if (effect)
            effect->Destroy();
    })};
    co_await RewardListPopup::ShowAsync(title, DefinedGameTextType::ReceivedPresents, rewards);
}

Task<> ShowConvertedRewardsAsync() {
    // The list is emptied before the popup gets it, so the rewards are shown once. The task is
    // queued on every visit, so the list passed on may be empty.
    return ConvertedRewardsPopup::ShowAsync(std::exchange(UnseenNotices().Inventory.ConvertedRewards, {}));
}

// A gift without a sender's profile counts as coming from the game; the others come from players.
bool IsFromGame(const MusicPresent& present) { return !present.SentUserProfile; }

Task<> ShowSongGiftsOfGameAsync() {
    std::vector<int> musicIds;
    // Collects and removes the game's gifts in a single pass, so the single popups queued after
    // this one find only the gifts of players. The predicate has a side effect, which works
    // because erase_if calls it once per element.
    std::erase_if(UnseenNotices().MusicPresents, [&](const MusicPresent& present) {
        if (IsFromGame(present))
            musicIds.push_back(present.MusicId);
        return IsFromGame(present);
    });
    // Nothing may be left by now, since the list is shared and is read only when the task runs.
    if (!musicIds.empty())
        co_await ShowPopupAsync<MusicsPresentInfoPopup>(std::move(musicIds));
}

Task<> ShowNextSongGiftAsync() {
    if (const auto present = TakeFirst(UnseenNotices().MusicPresents))
        co_await ShowPopupAsync<MusicPresentInfoPopup>(present->MusicId, present->SentUserProfile, present->StampId);
}

// Queues one popup per song gift, but a single list for the game's gifts once there are five of
// them. With 6 from the game and 2 from players there are 8 in all: one list is queued, count
// falls to 2, and two single popups follow. With 4 and 2 there is no list, but six single popups.
void QueueSongGifts() {
    constexpr int MinSongsForList = 5;
    auto& presents = UnseenNotices().MusicPresents;
    // Songs without a master entry cannot be shown. They are dropped before counting, so that the
    // number of tasks matches the number of gifts.
    std::erase_if(presents, [](auto& present) { return !MusicMaster::GetOrDefault(present.MusicId); });
    auto count = int(presents.size());
    if (const auto countOfGame = int(std::ranges::count_if(presents, IsFromGame)); countOfGame >= MinSongsForList) {
        HomePresenter::AddOpenTask(ShowSongGiftsOfGameAsync);
        // The list covers these gifts. Without the subtraction, surplus tasks would be queued that
        // find nothing to take.
        count -= countOfGame;
    }
    for (int i = 0; i < count; ++i)
        HomePresenter::AddOpenTask(ShowNextSongGiftAsync);
}

// ---- events

Task<> ShowEventNoticeAsync() {
    // Looked up again here instead of being captured when the task was queued, because the event
    // may have ended while earlier notices were open.
    const auto event = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
    if (!event || !event->IsOpeningTerm(DateTimeHelper::Now()))
        co_return;
    const auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
    popup->SetTitle(Format(DefinedGameTextType::EventNameTitle, event->Name));
    co_await popup->AddTextAsync(DefinedGameTextType::ForceTransitEventTopByHoldOrChange);
    co_await popup->AddCloseButtonAsync(DefinedGameTextType::ToEventTop, true);
    co_await popup->ShowAsync();
    co_await popup->WaitHideAsync();
    // Reached however the popup was closed: the player is told about the move to the event and is
    // not asked. The load normally destroys home, which TryNoticeAsync notices before the next
    // notice.
    co_await EventTopPresenter::LoadAsync(event);
}

bool NeedsForceMoveMap() {
    // An outdated model is dropped, so that the Instance call at the end of this function works
    // with a new one. The flag is cleared as well, because the new map may have something to show
    // again.
    if (MapModel::Instance().NeedsUpdateMap()) {
        alreadyShowForceMap = false;
        MapModel::DeleteInstance();
    }
    // The map is not forced on a player who is in the tutorial, who played the first tutorial in
    // this session, or who has already been taken there.
    if (TutorialManager::IsTutorialInProgress() || *TutorialManager::FirstTutorialPlayedOnCurrentSession ||
        *alreadyShowForceMap)
        return false;
    const auto area = TutorialButtonMaster::FirstOrDefault(
        [](auto& button) { return button->ButtonType == TutorialButtonType::Story_Area; });
    // Uses area without a null test. That is why the return statement tests area first, and the
    // order of its conditions must be kept.
    const auto isAreaLock = [&](const TutorialButtonRecord& record) {
        return record.Category == RecordedTutorialButtonCategory::Lock && record.Id == area->Id;
    };
    return area && std::ranges::any_of(Player::Data()->TutorialButtonRecords, isAreaLock) &&
           MapModel::Instance().HasForceDisplayMap();
}

void QueueForcedMap() {
    // Decided while the tasks are queued, whereas the flag is set when the task runs. If the
    // player leaves home in between, the next visit queues the map again.
    if (NeedsForceMoveMap())
        HomePresenter::AddOpenTask([] {
            alreadyShowForceMap = true; // only now, because an earlier notice may lead away from home
            return SceneManager::LoadSceneAsync<MapPresenter>(
                [context = std::make_shared<MapPresenter::Context>()](MapPresenter& map) {
                    map.DisableHeaders();
                    return map.InitializeAsync(context);
                });
        });
}

// ---- unlocks

Task<> ShowSupportMemberUnlockPopupAsync() {
    const int count = Player::GetMaxDeckSupportCardNum();
    // The new count is stored before the popup opens, so a popup that fails is not repeated. With
    // 4 before and 5 now the popup gets both numbers; with 5 and 5, or after a decrease, nothing
    // is shown.
    const int before = std::exchange(unlocked->supportCardNum, count);
    if (before >= count)
        co_return;
    co_await ShowPopupAsync<SupportMemberUnlockPopup>(before, count);
}

// Compares the unit episodes available now with those of the last visit. The set is built anew
// each time, so an episode that became unavailable and returns later counts as new.
Task<> ShowEpisodeUnlockPopupAsync() {
    std::set<int> available;
    std::vector<EpisodeMaster::Row> fresh;
    for (const auto& episode : EpisodeMaster::GetList()) {
        if (episode->Category != EpisodeCategory::Unit || !IsAvailable(*episode, *Player::Data()))
            continue;
        available.insert(episode->Id);
        // On the first visit there is no earlier set, so nothing is new. An episode without a
        // UnitEpisodeMaster row is recorded as available but not announced.
        if (unlocked->unitEpisodeIds && !unlocked->unitEpisodeIds->contains(episode->Id) &&
            UnitEpisodeMaster::GetOrDefault(episode->Id))
            fresh.push_back(episode);
    }
    // Stored before either popup opens, after fresh has been filled from the old set. A failing
    // popup therefore does not announce the same episodes again at the next visit.
    unlocked->unitEpisodeIds = std::move(available);
    if (fresh.size() == 1) {
        co_await ShowPopupAsync<EpisodeUnlockPopup>(fresh.front());
    } else if (!fresh.empty()) {
        co_await ShowPopupAsync<EpisodeUnlockListPopup>(std::move(fresh));
    }
}

// ---- other notices

Task<> ContinueTutorialAsync() {
    // Read once at the start, so that the later tests judge the phase in which home was opened,
    // even if the steps before them change the player's data.
    const TutorialPhase phase = Player::Data()->TutorialPhase;
    if (TutorialManager::IsTutorialV1() &&
        *BeginnersMissionPresenter::TutorialProgress == TutorialBeginnersMissionProgress::None)
        co_await TutorialFlows::PlayAdvVersion1Async(TutorialAdvSubId::Default, false);
    // Not an alternative to the tests below: after this update the beginner mission popup can
    // still follow in the same visit.
    if (phase == TutorialPhase::FinishBeginningVersion2)
        co_await TutorialManager::UpdateServerPhaseAsync(TutorialPhase::None);
    if (phase == TutorialPhase::FinishLiveResultVersion2)
        co_await TutorialFlows::OrReturnToTitleAsync(TutorialFlows::FinishBeginningV2Async());
    else if (HomePresenter::IsShowBeginnersButton() && !std::exchange(*isTutorialPopupShown, true))
        co_await BeginnerMissionNavigationDisplayManager::ShowTutorialPopupAsync(
            TutorialButtonType::Popup_Start_Beginner_Mission);
}

Task<> ShowInformationAsync(Information notice) {
    // Marked as read before the popup is created, so a notice that fails to open is not forced on
    // the player at each visit.
    InformationSaveData::Load().MarkAsRead({notice});
    const auto popup = co_await PopupCreator::CreateAsync<InformationPopUp>();
    // Shared with the subscription, which may outlive this coroutine; a reference to a local
    // variable could then dangle.
    const auto isLeaving = std::make_shared<bool>(false);
    popup->OnLoadScene().Subscribe([isLeaving] { *isLeaving = true; });
    co_await popup->ShowAsync(std::move(notice));
    co_await popup->WaitHideAsync();
    // A link in the notice has started to load another scene. The exception ends the remaining
    // notices in the same way as a cancelled wait does.
    if (*isLeaving)
        throw OperationCanceled();
}

Task<> ShowEndedSeriesAsync() {
    // Taken out before it is shown. If another home screen has already taken it, there is no value
    // and nothing happens.
    if (const auto series = std::exchange(UnseenNotices().AutoLoopLiveHomeData, std::nullopt))
        co_await RewardListPopup::ShowAsync(DefinedGameTextType::AutoLoopLiveRewards, "",
                                            series->BreakResponse.Rewards);
}

Task<> ShowMileageRankAsync() {
    // Needs MileageRank to be set, which ShowNoticesAsync tests beforehand. The value is cleared
    // here, so the rank is shown once.
    const MileageRank rank = *std::exchange(UnseenNotices().MileageRank, std::nullopt);
    const auto popup = co_await PopupCreator::CreateAsync<MileageRankPopup>();
    co_await popup->ShowCurrentMonthRankAsync(rank);
    co_await popup->WaitHideAsync();
}

Task<> ShowStampCardAsync() {
    auto saved = StampCardSaveData::Load();
    if (saved.IsSkipStampCard())
        co_return;
    saved.SaveSkipDate(); // saved first, so that it is tried only once a day
    auto progress = co_await ApiClient::Create<IHomeService>().GetStampCardProgressAsync();
    // Leaves out cards that the masters do not know and cards that are complete. With 10 items, a
    // card at sequence 10 is removed and one at 9 stays.
    std::erase_if(progress, [](const StampCardProgressData& entry) {
        const auto card = StampCardMaster::GetOrDefault(entry.Id);
        return !card || entry.Sequence >= int(card->GetItems().size());
    });
    if (progress.empty())
        co_return;
    co_await ShowPopupAndWaitAsync<StampCardPopup>(std::move(progress));
}

/// Loads a module and plays its announcements, if there are any.
template <class T, class F> Task<> PlayAsync(F load) {
    // Tested before load is called, so that no module is loaded just to show nothing. The previous
    // announcement then also stays up.
    if (!T::HasPerformance())
        co_return;
    const Ptr<T> module = co_await load();
    co_await module->PlayAnimationAsync();
}

/// Opens the survey and ends the notices; the remaining ones are shown at the next visit.
Task<> OpenSurveyAsync(SurveyData survey) {
    co_await OpenScreenAsync<SurveyPresenter>(survey, std::make_shared<SurveyPresenter::Context>());
    // TryNoticeAsync lets this exception through, which stops the loop in ShowOpenTasksAsync. A
    // normal return would let the loop go on to the next notice.
    throw OperationCanceled();
}

} // namespace

// ---- announcements

Task<> HomePresenter::ShowAnnouncementsAsync() {
    if (*SkipsLoginAnnouncements)
        co_return;
    {
        // Announcements wait for taps although the scene is still loading. The inner braces limit
        // the release and the back key listener to this part.
        const auto unblock = InputBlockController::ForceReleaseTemporary();
        const Disposing claim = BackKey::Listen([] { return false; }); // so that it does not leave the screen below
        co_await TryAnnounceAsync([this] { return ShowCampaignBonusesAsync(); });
        co_await TryAnnounceAsync([this] { return ShowLoginBonusesAsync(); });
        if (!TutorialManager::IsTutorialInProgress()) {
            co_await TryAnnounceAsync([this] {
                return PlayAsync<NewMemberAnimationModule>(
                    [this] { return LoadModuleAsync<NewMemberAnimationModule>(nullptr); });
            });
            co_await TryAnnounceAsync([this] {
                return PlayAsync<NewReleaseAnimationModule>(
                    [this] { return LoadModuleAsync<NewReleaseAnimationModule>(nullptr); });
            });
        }
    }
    // A module that is still set is the last announcement, which stays on screen until OpenAsync
    // unloads it. The loading display goes above it for the rest of the load.
    if (_loginModule)
        co_await InSceneLoading::ShowAsync(LoadingSortOrder);
}

Task<> HomePresenter::TryAnnounceAsync(OpenTask announcement) {
    // The module does not belong to a screen: a return to the title would wait for its taps, and leave it on top.
    const auto unload = [this] { return UnloadLoginModuleAsync(); };
    // The callback cannot wait, so it starts the unload and forgets it. The registration lasts
    // until this function ends.
    const auto left = PopupWaits::Token().OnCancel([unload] { unload().Forget(); });
    // The module is unloaded if the announcement fails or an exception gets out. After a success
    // it stays, to be replaced by the next LoadModuleAsync or removed by OpenAsync.
    if (!co_await OnError<std::exception>(TryAsync(*this, std::move(announcement)), unload))
        co_await unload();
}

/// Loads the next announcement above the previous one, which is unloaded afterwards.
template <class T> Task<Ptr<T>> HomePresenter::LoadModuleAsync(SceneManager::Initializer<T> initializer) {
    const Ptr<T> module = co_await SceneManager::LoadModuleAsync<T>(std::move(initializer), false);
    // Only after the new module has loaded, so that there is no gap between two announcements. If
    // the load fails, _loginModule still holds the old one, and TryAnnounceAsync unloads that.
    co_await UnloadLoginModuleAsync();
    _loginModule = module;
    co_return module;
}

Task<> HomePresenter::UnloadLoginModuleAsync() {
    // The field is cleared before the unload starts. A second call, for example from the cancel
    // callback, finds null and does not unload the same module twice.
    const auto module = std::exchange(_loginModule, nullptr);
    return module ? SceneManager::UnloadModuleAsync(module) : Done();
}

// Picks the campaign bonuses, while ShowLoginBonusesAsync picks the others from the same list.
// Neither may remove entries; GetHomeDataAsync clears the list after both.
Task<> HomePresenter::ShowCampaignBonusesAsync() {
    OrderedMap<int, int> bonuses;
    for (const auto& [id, bonus] : UnseenNotices().LoginBonuses)
        if (const auto master = LoginBonusMaster::GetOrDefault(id); master && master->IsCampaign())
            bonuses[id] = bonus.TodaySequence;
    if (bonuses.empty())
        co_return;
    // The board is prepared for the first bonus, but ShowAsync receives the sequences of all of
    // them.
    const int firstId = bonuses.begin()->first;
    const auto board = co_await LoadModuleAsync<LoginCampaignBonusPresenter>(
        [firstId](LoginCampaignBonusPresenter& module) { return module.InitializeAsync(firstId); });
    co_await board->ShowAsync(bonuses, false);
}

Task<> HomePresenter::ShowLoginBonusesAsync() {
    LoginBonuses bonuses;
    for (const auto& [id, bonus] : UnseenNotices().LoginBonuses)
        if (const auto master = LoginBonusMaster::GetOrDefault(id); master && !master->IsCampaign())
            bonuses[id] = bonus;
    if (bonuses.empty())
        co_return;
    // Capturing by reference works because bonuses lives in this coroutine, which waits until the
    // module has been loaded.
    const auto screen = co_await LoadModuleAsync<LoginBonusPresenter>(
        [&bonuses](LoginBonusPresenter& module) { return module.InitializeAsync(bonuses); });
    co_await screen->ShowAsync();
    // Sent only after the bonuses were shown to the end; a failure or cancellation skips it.
    EventTracker::SendEvent("LOGIN_BONUS");
}

// ---- notices

void HomePresenter::AddOpenTask(OpenTask task) { openTasks->push_back(std::move(task)); }

void HomePresenter::ClearOpenTasks() { openTasks->clear(); }

// Also forgets the recorded unlocks, so the next visit records them anew without showing popups.
void HomePresenter::ResetTasks() {
    ClearOpenTasks();
    unlocked.Reset();
}

// The order here is the order of display. Conditions are judged now, while most contents are read
// when the task runs, so the tasks have to cope with a notice that is gone by then.
void HomePresenter::QueueOpenTasks() {
    // The tasks do not capture a gift. Each takes whichever is first when it runs, so only the
    // number matters here.
    for (size_t i = 0; i < UnseenNotices().DeliveryPresents.size(); ++i)
        AddOpenTask(ShowNextDeliveryAsync);

    AddOpenTask(ShowConvertedRewardsAsync);

    AddOpenTask(AdvPlayer::ShowRewardsBeforeLiveAsync);

    QueueSongGifts();

    for (const auto& episode : _data->ForcePlayEpisodes)
        AddOpenTask([episode] { return AdvPlayer::PlayImmediatelyAsync(episode); });

    // A copy, so that sorting leaves the response in _data as it was. The oldest start date comes
    // first, and equal dates keep the order of the response.
    auto notices = _data->ForceShowInformation;
    std::ranges::stable_sort(notices, {}, &Information::StartDate);
    for (const auto& notice : notices)
        AddOpenTask([notice] { return ShowInformationAsync(notice); });

    if (const auto event = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
        event && event->Type == EventType::Slot && SlotAutoSaveData::Load().BonusTimeEndDate() != DateTime())
        AddOpenTask([event] { return ConfirmBonusTimeExtendAndExecuteAsync(event); });

    // The survey ends the notices, so whatever is queued after it, and the steps behind the queue,
    // wait for another visit.
    if (_data->DisplaySurvey)
        AddOpenTask([survey = *_data->DisplaySurvey] { return OpenSurveyAsync(survey); });

    if (_data->EventForcePopupType == EventForcePopupType::HoldOrChangeUnfixed)
        AddOpenTask(ShowEventNoticeAsync);

    if (const auto& series = UnseenNotices().AutoLoopLiveHomeData; series && series->HasUnprocessedLoop)
        AddOpenTask(ShowEndedSeriesAsync);

    // Last, because it leads away from home and would cut off anything queued after it.
    QueueForcedMap();
}

Task<> HomePresenter::FinishOpenAsync() {
    DeepLinkManager::SetEnabled(true);
    const Disposing links = DeepLinkManager::Suspend().AddTo(*this); // until all notices have been shown
    try {
        co_await ShowNoticesAsync();
    } catch (const OperationCanceled&) {  // the player is leaving
        // ShowNoticesAsync was left before its own call to OnHomeFinishOpen. If home still exists,
        // the background is told here instead, so that home stays usable.
        if (!DestroyToken().IsCanceled()) // the load of the other screen may still fail
            _background->OnHomeFinishOpen();
    }
    // Reached whether the notices ended normally or by cancellation. Memory is returned only when
    // no load is running.
    co_await While(SceneManager::IsLoading);
    ReturnFreeMemory();
}

Task<> HomePresenter::ShowNoticesAsync() {
    try {
        co_await FadeModuleBase::FinishOpenAsync();
    } catch (const OperationCanceled&) {
        throw;
    } catch (const Error&) {
        // A failed opening step is reported, and the notices are shown all the same.
        Scheduler::ReportUnobserved(std::current_exception());
    }
    VadozaderNotificationModule::PlayAsync().Forget(); // its banners wait for all popups
    co_await ShowOpenTasksAsync();
    co_await TryNoticeAsync(ContinueTutorialAsync);
    // Runs as a notice so that it waits until the tutorial's popups and stories are over and home
    // is known to exist.
    co_await TryNoticeAsync([this] {
        _buttonsView->ShowTutorialNavigator();
        _notifyView->ShowTutorialNavigator();
        return Done();
    });
    // During the tutorial the rank is left in UnseenNotices and can be shown at a later visit.
    if (UnseenNotices().MileageRank && !TutorialManager::IsTutorialInProgress())
        co_await TryNoticeAsync(ShowMileageRankAsync);
    co_await TryNoticeAsync([this] { return NotifyNextMileageRankAsync(); });
    if (!TutorialManager::IsInForcePartV1())
        co_await TryNoticeAsync(ShowStampCardAsync);
    // TryNoticeAsync checks only before a notice starts. The last one may have led away from home,
    // so this check is needed before _background is used.
    DestroyToken().ThrowIfCanceled();
    _background->OnHomeFinishOpen();
}

Task<> HomePresenter::ShowOpenTasksAsync() {
    // Takes the list, so that a closing home screen cannot run the tasks of its successor.
    const auto tasks = std::exchange(*openTasks, {});
    // Works on the local list, so a task added while the loop runs is not part of it.
    for (const auto& task : tasks)
        co_await TryNoticeAsync(task);
    // These three are not queued, because they find out for themselves what has changed since the
    // state recorded in unlocked.
    co_await TryNoticeAsync(ShowSupportMemberUnlockPopupAsync);
    co_await TryNoticeAsync(ShowEpisodeUnlockPopupAsync);
    co_await TryNoticeAsync([] { return ParameterLimitUnlockPopup::ShowAsync(unlocked->parameterLimits); });
}

Task<> HomePresenter::TryNoticeAsync(OpenTask notice) {
    // Copied before the first wait, since this screen may be destroyed while the coroutine is
    // suspended.
    const CancellationToken token = DestroyToken();
    // The previous notice may have opened a screen, a story or a popup. If a screen is loaded, this one is destroyed;
    // otherwise the notices continue.
    co_await While(
        [] {
            return SceneManager::IsLoading() || InputBlockController::IsBlocking() || PopupRoot::AnyPopup() ||
                   Zarodor::ADV::ADVInstanceManager::Current();
        },
        token);
    token.ThrowIfCanceled();
    try {
        co_await notice();
    } catch (const OperationCanceled&) {
        // Ends all remaining notices, unlike the handler below, which reports the error and lets
        // the next notice follow.
        throw;
    } catch (...) {
        Scheduler::ReportUnobserved(std::current_exception());
    }
}

Task<> HomePresenter::NotifyNextMileageRankAsync() {
    // Called both after the opening and when diamonds are spent to recover voltage. The flag keeps
    // two checks from overlapping, and without a record of diamonds used no request is made.
    if (_isCheckingMileage || !NextMileageCheckSaveData::Load().HasUseDiamondRecord())
        co_return;
    _isCheckingMileage = true;
    // Clears the flag on every way out, also when the request fails; otherwise no later check on
    // this screen would run.
    const Disposing done{Disposable([this] { _isCheckingMileage = false; })};
    const int point = (co_await MileageHelper::GetMileageStatusAsync()).Point;
    const std::string updateDay = DateTimeHelper::ToStringJP(MileageHelper::GetUpdateDay(), "yyyy/MM/dd");
    // Loaded after the request rather than kept from the test above, so that changes saved during
    // the wait are not overwritten.
    auto record = NextMileageCheckSaveData::Load();
    // Has to come before Save, which replaces the values that it compares with. Saving also
    // happens without a new rank, so the next check starts from the current points.
    const bool isRankedUp = record.IsRankedup(updateDay, point);
    record.Save(updateDay, point);
    if (!isRankedUp)
        co_return;
    const auto popup = co_await PopupCreator::CreateAsync<MileageRankPopup>();
    co_await popup->ShowNextMonthRankAsync(point);
    co_await popup->WaitHideAsync();
}

} // namespace Zav
