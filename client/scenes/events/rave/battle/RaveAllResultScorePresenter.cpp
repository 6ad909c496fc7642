/*
 * Runs the closing screen of a battle: it fills the labels and panels, then plays the win or lose
 * symbol, the audience count, the rewards, the tips and the turns one after another.
 * InitializeInternalAsync works on the `_data` that the base class has stored and looks up the
 * `_event` that the later steps share, so it has to come before FinishOpenAsync. One cancellation
 * source serves the skip button, and its token reaches the animations that may be cut short. A
 * small starter class feeds the screen with a mock record.
 */
#include "client/scenes/events/rave/battle/RaveAllResultScorePresenter.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/AndroidBackKey.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/live/results/events/EventNextEpisodeView.h"
#include "client/live/results/events/EventNextRewardView.h"
#include "client/live/results/events/LiveResultEventPointBaseView.h"
#include "client/scenes/events/EventPieces.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/events/rave/battle/RaveEachSongView.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "client/ui/events/rave/RaveTips.h"
#include "client/ui/popups/RecordPopups.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/masters/EventAggregationBaseMaster.h"

COMPONENT(Zav::RaveAllResultPointView)
COMPONENT(Zav::RaveAllResultScorePresenter)

namespace Zav {
namespace {

using Text = DefinedGameTextType;
using Zarodor::Extensions::GetOrDefault;

constexpr float AnimeDuration = 0.3f;
constexpr auto RaveTipsCategory = SceneGroupTipsCategory::EventRave_RaveResult_Tips;

} // namespace

/// Shows a made-up battle of one song.
class RaveAllResultScoreDebugStarter : public ZavDebugStarter<RaveAllResultScorePresenter> {
  protected:
    Task<> InitializeAsync(RaveAllResultScorePresenter& scene) override { return scene.InitializeAsync(CreateMock()); }

  private:
    static std::shared_ptr<RaveData> CreateMock() {
        const auto shift = *EventRaveShiftMaster::GetList().begin();
        const auto club = *EventRaveClubMaster::GetList().begin();
        const auto npc = *EventRaveNPCMaster::GetList().begin();
        const int musicId = (*MusicMaster::GetList().begin())->Id;
        // The minus sign makes this an NPC target, because RaveOpponentModel tells NPCs from
        // players by the sign of the id.
        const EventRavePlayTarget target{.Id = -npc->Id, .MusicIds = {musicId}};
        EventRavePlayResult result{.UserTurns = {{.MusicId = musicId, .RecordingScore = 400, .DeckPowerScore = 200}},
                                   .NPCTurns = {{.MusicId = musicId, .RecordingScore = 300, .DeckPowerScore = 100}}};
        // `Ranks` stays empty, so the mock goes through FinishOpenAsync without the point rewards
        // and the next steps.
        result.Audience = {.BaseScore = 100, .VictoryOrDefeatScore = 100, .MatchingScore = 20, .JudgementScore = 30};
        return RaveData::Create(
            result,
            std::make_shared<RaveOpponentModel>(target, shift->EventId, shift->Id, club->Id, EventRaveShiftClub()), 1);
    }
};

// ---- the audience

void RaveAllResultPointView::Initialize() {
    LiveResultAnimationPanelBase::Initialize();
    // The lines start hidden and AnimateAsync switches them on in turn, so a line without a value
    // stays hidden.
    for (const auto& view : _detailViews)
        view->Hide();
}

Task<> RaveAllResultPointView::AnimateAsync(std::shared_ptr<const RaveData> raveData, float duration,
                                            CancellationToken cancellationToken) {
    co_await ShowAsync(duration > 0, cancellationToken);
    // The index pairs each value with a caption in `Names`, so a change to the order of one needs
    // the same change in the other.
    const auto points = GetRaveAudience(raveData->Result.Audience, *EventRaveClubMaster::Get(raveData->ClubId()),
                                        raveData->Result.IsBoostedBonus);
    constexpr std::array Names{Text::RaveBaseScore, Text::RaveVictoryOrDefeatScore, Text::RaveMatchingScore,
                               Text::RaveJudgementScore};
    // Stops at the shorter of views and values. `Names` has four entries and is not part of this
    // bound, so a fifth line needs a fifth caption.
    for (size_t i = 0; i < std::min(_detailViews.size(), points.size()); ++i) {
        _detailViews[i]->gameObject().SetActive(true);
        _detailViews[i]->Render(ToText(Names[i]));
        // Awaited inside the loop, so a line has finished counting before the next one appears and
        // moves the total on.
        co_await ShowAndAnimateAsync(_detailViews[i], points[i], duration, cancellationToken);
    }
    if (!cancellationToken.IsCanceled())
        SoundPlayer::SE().Play(OutgameSE::Scroll);
}

Task<> RaveAllResultPointView::ShowAndAnimateAsync(Ptr<LiveResultEventPointDetailView> view, int point, float duration,
                                                   CancellationToken cancellationToken) {
    co_await view->ShowAsync(duration, cancellationToken);
    // Stores the new total and keeps the old one as the start of the count. With points of 100 and
    // then 20, the total runs from 0 to 100, then from 100 to 120.
    const int before = std::exchange(_currentTotalPoint, _currentTotalPoint + point);
    // The line and the total count at the same time, and the method waits for both.
    std::vector<Task<>> counts;
    counts.push_back(view->AnimatePointAsync(point, 0, "", "", duration, cancellationToken));
    counts.push_back(_totalPointView->AnimatePointAsync(before + point, before, "", "", duration, cancellationToken));
    co_await WhenAll(std::move(counts));
}

// ---- the screen

Task<> RaveAllResultScorePresenter::InitializeInternalAsync() {
    _event = EventMaster::Get(_data->Model->EventId);
    _eventCategory->SetText(Zarodor::Helpers::EnumHelper::GetName(_event->Type) + " " + ToText(Text::Event));
    PlayMarquee(*_eventName, _event->GetOverwriteEventTitle(DateTimeHelper::Now()), DestroyToken());
    _skipAnimationButton->gameObject().SetActive(true);
    // The source stays cancelled after one click, so animations that start later with its token
    // are shortened too.
    _skipAnimationButton->OnClick().Subscribe([this] { _animationCts.Cancel(); });
    _voltageBoostView->SetData(_data->Result);
    _pointView->Initialize();
    _nextRewardView->Initialize();
    _nextEpisodeView->Initialize();
    _eachSongView->Initialize();
    // Locked until the end of FinishOpenAsync, so that the player cannot leave in the middle of
    // the sequence.
    _backButton->SetInteractable(false);
    AndroidBackKey::RegisterClickCallback(_backButton);
    AddSE(_backButton->OnClick()).Subscribe([this] { Leave(); });
    // A failure while the turns are filled in ends here, and the screen still opens with its other
    // panels.
    co_await TryAsync(*this, [this] {
        _eachSongView->InitializeData(_data);
        return Done();
    });
}

// The event's top screen is the way back only while a shift is running. Between shifts the player
// goes home.
void RaveAllResultScorePresenter::Leave() {
    if (EventRaveClubHelper::NowShiftMaster())
        EventTopPresenter::BackToAsync(_event).Forget();
    else
        SceneManager::BackToAsync<HomePresenter>().Forget();
}

// Each awaited step has its own TryAsync whose result is ignored, so a failed step does not keep
// the following ones from running, and the last two lines are reached.
Task<> RaveAllResultScorePresenter::FinishOpenAsync() {
    const CancellationToken skip = _animationCts.Token();
    _overrideBGMFilePath = GetMusicPath(_event->BGMPath);
    co_await TryAsync(*this, [this] { return RaveMainPresenterBase::FinishOpenAsync(); });
    co_await TryAsync(*this, [this] {
        // Index 0 is the win symbol and 1 the defeat. `at` throws if the list is too short, and
        // the surrounding TryAsync takes that.
        _winLoseSymbol.at(_data->IsWin() ? 0 : 1)->SetActive(true);
        return Done();
    });
    co_await TryAsync(*this, [this, skip] { return _pointView->AnimateAsync(_data, AnimeDuration, skip); });
    // Without ranks there is nothing to base the point rewards or the next goals on, so both steps
    // are left out.
    if (!_data->Result.Ranks.empty()) {
        co_await TryAsync(*this, [this] {
            // Takes the screen's own token instead of `skip`: the skip button does not cut the
            // rewards short, but closing the screen does.
            return ShowPointRewardsAsync(_event, _data->Result.Ranks, _data->Result.LastRewardRequiredPoints,
                                         DestroyToken());
        });
        co_await TryAsync(*this, [this] { return ShowNextStepsAsync(); });
    }
    co_await TryAsync(*this, [this] { return ShowRaveTipsOnceAsync(_event, RaveTipsCategory); });
    co_await TryAsync(*this, [this, skip] { return _eachSongView->ShowAsync(true, skip); });
    _skipAnimationButton->gameObject().SetActive(false);
    _backButton->SetInteractable(true);
}

// Shows what comes next for the event: the next episode, if the event has any, and then the next
// reward.
Task<> RaveAllResultScorePresenter::ShowNextStepsAsync() {
    // An event without this aggregation has no points to look up, so neither panel is filled.
    const auto points = _event->GetAggregationOrDefault(EventAggregationType::MainAddPoint);
    if (!points)
        co_return;
    const auto rank = GetOrDefault(_data->Result.Ranks, {points->Id, EventRank::MainNumber});
    const int audience = rank.Point;
    const bool hasEpisode = _event->HasEpisode();
    // Exactly one of the two is visible: the episode panel or the text that replaces it.
    _nextEpisodeView->gameObject().SetActive(hasEpisode);
    _hasNoEventEpisodeText->SetActive(!hasEpisode);
    if (hasEpisode) {
        _nextEpisodeView->SetData(_event, _data->Result.Audience.CurrentCount);
        co_await _nextEpisodeView->ShowAsync(true, _animationCts.Token());
    }
    // The last argument is never below the current audience. An audience of 1200 with a last
    // reward at 1000 passes 1200, while an audience of 800 passes 1000.
    _nextRewardView->SetRaveData(points, audience,
                                 std::max(audience, GetOrDefault(_data->Result.LastRewardRequiredPoints, points->Id)));
    co_await _nextRewardView->ShowAsync(true, _animationCts.Token());
}

} // namespace Zav

// Registered down here because the class is defined in this source file and not in the header.
COMPONENT(Zav::RaveAllResultScoreDebugStarter)
