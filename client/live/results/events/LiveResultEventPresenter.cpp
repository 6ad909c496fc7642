/*
 * Plays what a live earned in one event as a sequence of steps, then leads on to the next entry of
 * LiveResult.EventData. InitializeInternalAsync fills the views and loads the module for the
 * event's kind, or falls back to a poster. FinishOpenAsync then shows the recording, or the points
 * with rewards and next steps, and after that the module. These steps read the response that
 * _eventDataIndex selects, so the index must be set before initialization. _animeDuration decides
 * whether they are animated, and _animationCts lets the skip button cut them short.
 */
#include "client/live/results/events/LiveResultEventPresenter.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/screens/OpenScreen.h"
#include "client/data/live/LiveMode.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/live/results/LiveResultDebugStarterBase.h"
#include "client/live/results/LiveResultPanels.h"
#include "client/live/results/events/EventNextEpisodeView.h"
#include "client/live/results/events/EventNextRewardView.h"
#include "client/live/results/events/EventPosterView.h"
#include "client/live/results/events/LiveResultEventModuleBase.h"
#include "client/live/results/events/LiveResultEventPointView.h"
#include "client/live/results/events/LiveResultRecordingMusicView.h"
#include "client/live/score/LiveModel.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/modules/BackgroundModule.h"
#include "client/ui/popups/RecordPopups.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/events/EventPhase.h"
#include "shared/events/EventPoints.h"

namespace Zav {

// Opens the screen on mock data at index 0, with isRave passed on to the mock.
class LiveResultEventDebugStarter : public LiveResultDebugStarterBase<LiveResultEventPresenter> {
  public:
    FIELDS(isRave)

  protected:
    Task<> InitializeAsync(LiveResultEventPresenter& scene) override {
        return scene.InitializeAsync(LiveResultData::CreateMock(false, isRave), 0);
    }

  private:
    bool isRave = false;
};

DEFINE_FIELDS(LiveResultEventPresenter, _eventCategory, _eventNameLoopText, _boostView, _voltageBoostView,
              _autoLoopBoostView, _pointView, _nextRewardView, _nextEpisodeView, _poster, _lineBottom,
              _recordingMusicView, _skipAnimationButton)

std::vector<Zarodor::Scene::ModuleField> LiveResultEventPresenter::GetModuleFields() {
    return JoinModuleFields({_background}, LiveResultPresenterBase::GetModuleFields());
}

const EventResponse& LiveResultEventPresenter::Response() const {
    // A response is looked up by index on each call, and at() throws if the index lies outside
    // EventData, so a screen must not be opened for an entry that does not exist.
    return _data->LiveResult.EventData.at(size_t(_eventDataIndex));
}

bool LiveResultEventPresenter::IsRecording() const {
    return _data->LiveStartInfo->PlayType == SinglePlayType::Recording;
}

Task<> LiveResultEventPresenter::InitializeAsync(std::shared_ptr<LiveResultData> data, int eventDataIndex) {
    // Stored before the base class starts, because InitializeInternalAsync calls Response() in its
    // first line.
    _eventDataIndex = eventDataIndex;
    return InitializeAsync(std::move(data));
}

Task<> LiveResultEventPresenter::InitializeInternalAsync() {
    _event = EventMaster::Get(Response().EventId);
    const auto previous = SceneManager::CurrentScene();
    // Coming from a scene outside the live results, the player gets the screen without animation.
    // This has to be settled before the skip button is shown and before the module receives the
    // duration in its context. With no previous scene at all, the animation stays on.
    if (previous && !dynamic_cast<LiveResultPresenterBase*>(previous.Get()))
        _animeDuration = 0;
    _skipAnimationButton->gameObject().SetActive(IsAnimated());
    _skipAnimationButton->OnClick().Subscribe([this] {
        // The points, the recording, the next steps and the module share this source, so one tap
        // also shortens the steps that have not begun yet: they receive a token that is already
        // cancelled.
        _animationCts.Cancel();
        _skipAnimationButton->gameObject().SetActive(false);
    });
    _commonModule->ToggleChartInfoView(false);
    _commonModule->HideScoreRank();
    _commonModule->OnTapNext().Subscribe([this] { LoadNextEvent(); }).AddTo(*this);

    _eventCategory->SetText(Zarodor::Helpers::EnumHelper::GetName(_event->Type) + " " +
                            ToText(DefinedGameTextType::Event));
    PlayMarquee(*_eventNameLoopText, _event->GetOverwriteEventTitle(DateTimeHelper::Now()), DestroyToken());
    _pointView->Initialize();
    _nextRewardView->Initialize();
    _nextEpisodeView->Initialize();
    ShowBoosts();
    _lineBottom->SetActive(!IsRecording());
    _recordingMusicView->gameObject().SetActive(IsRecording());
    if (IsRecording()) {
        _recordingMusicView->Initialize();
        co_await TryAsync([this] {
            return _recordingMusicView->InitializeAsync(_data->LiveStartInfo->Charts.front()->Master->Music(),
                                                        _data->LiveResult.Cards);
        });
    }
    // The poster can be decided on after this wait and no sooner, since a null _eventModule is
    // what tells that the event's kind has nothing of its own to show.
    co_await TryAsync([this] { return LoadUniqueEventModuleAsync(); });
    _poster->gameObject().SetActive(!_eventModule);
    if (!_eventModule)
        _poster->SetDataAsync(_event).Forget();
}

void LiveResultEventPresenter::ShowBoosts() {
    _boostView->SetData(*_data);
    _voltageBoostView->SetData(*_data);
    // Has to follow SetData, which could otherwise make the view visible again for a recording.
    if (IsRecording())
        _voltageBoostView->SetActive(false);
    _autoLoopBoostView->Initialize();
}

Task<> LiveResultEventPresenter::LoadUniqueEventModuleAsync() {
    // The index of the variant's active alternative is used as the EventType, so the alternatives
    // must stay in the same order as the enum's values.
    const auto* kind = EventResultKind::Find(EventType(Response().EventData.index()));
    if (kind)
        _eventModule = co_await kind->LoadAsync({_event, _data, _animeDuration}, size_t(_eventDataIndex));
}

void LiveResultEventPresenter::LoadNextEvent() {
    // The data and the next index are captured by value, so the loader does not depend on this
    // presenter, which is being left when it runs.
    const auto load = [data = _data, next = _eventDataIndex + 1] {
        return OpenScreenAsync<LiveResultEventPresenter>(data, next);
    };
    ContinueAsync(load).Forget();
}

// ---- the sequence

Task<> LiveResultEventPresenter::FinishOpenAsync() {
    // A recording shows its own view in place of the points, and with them the rewards and next
    // steps fall away too. The module's turn comes in both cases.
    if (IsRecording())
        co_await TryAsync([this] { return ShowRecordingAsync(); });
    else {
        co_await TryAsync([this] { return ShowPointsAsync(); });
        const auto* data = BaseOf(Response().EventData);
        // ShowRewardPopupsAsync dereferences the result of BaseOf without a check and relies on
        // this one. Without animation the popups are left out, so a player who comes back does not
        // get them again.
        if (data && !data->Ranks.empty()) {
            if (IsAnimated())
                co_await TryAsync([this] { return ShowRewardPopupsAsync(); });
            co_await TryAsync([this] { return ShowNextStepsAsync(); });
        }
    }
    if (_eventModule)
        co_await TryAsync([this] { return ShowModuleAsync(); });
    // From here on there is nothing left to skip, so the button goes even if it was not tapped.
    _skipAnimationButton->gameObject().SetActive(false);
    co_await TryAsync([this] { return LiveResultPresenterBase::FinishOpenAsync(); });
    // With two entries, index 0 gives 1 >= 2 and the back buttons stay hidden, while index 1 gives
    // 2 >= 2 and they appear. They thus come with the last event's screen.
    if (_eventDataIndex + 1 >= std::ssize(_data->LiveResult.EventData))
        _commonModule->ShowBackButtons(_data);
    co_await _commonModule->ShowNextAsync().Wait();
}

Task<> LiveResultEventPresenter::ShowPointsAsync() {
    const auto& loop = AutoLoopLiveStatus::Instance();
    const LiveStartInfo& live = *_data->LiveStartInfo;
    std::optional<LiveResultEventPointView::SeriesPoints> series;
    // A single live gives a list with one flag. In a loop, the flags of its lives replace that
    // list and the earlier points are added; the point view takes the last flag as the one for
    // this result.
    std::vector<bool> slotBonusTimes{live.IsActiveSlotBonusTime};
    if (loop.IsEnabled && loop.AutoLoopLiveResult) {
        series = loop.AutoLoopLiveResult->EventPointDatas;
        slotBonusTimes = loop.SlotBonusTimes;
    }
    return _pointView->AnimateAsync(Response(), _data->LiveResult, live.Mode().GetRules(live).HasEventBonus,
                                    _animeDuration, std::move(slotBonusTimes), std::move(series),
                                    _animationCts.Token());
}

Task<> LiveResultEventPresenter::ShowRecordingAsync() {
    // get_if gives null when the response holds another kind of event, and the flag for an updated
    // recording is then false.
    const auto* rave = std::get_if<EventRaveData>(&Response().EventData);
    return _recordingMusicView->AnimateAsync(_data->LiveModel->Score(), rave && rave->UpdateRecordingLive,
                                             _animeDuration, _animationCts.Token());
}

Task<> LiveResultEventPresenter::ShowRewardPopupsAsync() {
    const EventResponse& response = Response();
    // These popups get the destroy token instead of the skip token, so the skip button does not
    // close them; they end early if the screen goes away.
    return ShowPointRewardsAsync(_event, BaseOf(response.EventData)->Ranks, response.LastRewardRequiredPoints,
                                 DestroyToken());
}

Task<> LiveResultEventPresenter::ShowNextStepsAsync() {
    const auto aggregation = GetMainAggregation(*_event);
    if (!aggregation)
        co_return;
    // The same point count feeds both views. The episode comes first, and an event without point
    // rewards ends after it.
    const int points = GetMainRank(*_event, Response().EventData).Point;
    const CancellationToken skip = _animationCts.Token();
    _nextEpisodeView->SetData(_event, points);
    co_await _nextEpisodeView->ShowAsync(IsAnimated() && _event->HasEpisode(), skip);
    if (aggregation->GetEventPointRewardMasters().empty())
        co_return;
    _nextRewardView->SetData(aggregation, points);
    co_await _nextRewardView->ShowAsync(IsAnimated(), skip);
}

Task<> LiveResultEventPresenter::ShowModuleAsync() {
    // The module must be on screen before its result is animated. Some modules also finish their
    // setup in ShowAsync, such as the rave module, which fetches its trends there.
    co_await _eventModule->ShowAsync(_animationCts.Token());
    co_await _eventModule->AnimateResultAsync(_animationCts.Token());
}

} // namespace Zav

COMPONENT(Zav::LiveResultEventPresenter)
COMPONENT(Zav::LiveResultEventDebugStarter)
