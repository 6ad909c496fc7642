/*
 * Shows the result of a growth battle for one event and, after it, the popups for what was earned.
 * The screen takes the entry at its event index from the shared result data, animates the scores
 * and then goes through rewards, points, SD cards and tips in turn. Its next button opens the same
 * kind of screen with the index raised by one, on the same data. Without growth data at the index,
 * the score panel and these popups are left out and only the common closing steps run.
 */
#include "client/live/results/growth/LiveResultGrowthScorePresenter.h"

#include "client/app/ColorPreset.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/saves/EventGrowthSaveData.h"
#include "client/live/results/LiveResultDebugStarterBase.h"
#include "client/live/results/growth/GrowthScoreDetailPopup.h"
#include "client/live/score/LiveModel.h"
#include "client/ui/cards/CardIcon.h"
#include "client/ui/events/growth/CardParameterOverwriterPopups.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "client/ui/modules/ClubItemObject.h"
#include "client/ui/popups/RecordPopups.h"
#include "client/ui/popups/TipsPopUp.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/events/GrowthMap.h"
#include "shared/masters/RewardMaster.h"

namespace Zav {

using Text = DefinedGameTextType;
using Zarodor::Extensions::GetOrDefault;

// Starts the screen on its own with mock data, without a live played before.
class LiveResultGrowthScoreDebugStarter : public LiveResultDebugStarterBase<LiveResultGrowthScorePresenter> {
  protected:
    Task<> InitializeAsync(LiveResultGrowthScorePresenter& scene) override {
        return scene.InitializeAsync(LiveResultData::CreateMock(true));
    }
};

// ---- the panel

void LiveResultGrowthUserCard::SetData(std::shared_ptr<Card> card) {
    // Reaching the border is enough: with a border of 500, a power of 499 stays white and 500 gets
    // the highlight colour.
    const int power = GrowthMember::FromCard(card.get()).TotalValue(), border = GetSDCardBorder(card->Id);
    _totalPower->SetText(std::to_string(power));
    _totalPower->SetColor(power < border ? Color::White : ColorPreset::ParameterUp);
    _overwriteBorder->SetText(std::to_string(border));
    auto settings = CardIcon::Settings::Default;
    settings.ShowParameter = false;
    // The icon loads in the background, so the caller does not wait for it.
    _cardIcon->SetDataAsync(std::move(card), settings).Forget();
}

void LiveResultGrowthScoreView::ShowMembers(const std::shared_ptr<LiveStartGrowthInfo>& battle) {
    // The cards fill the cells from the front and surplus cells are hidden. With two cards, the
    // third and fourth cell disappear.
    const auto cards = battle->ValidCards();
    for (size_t i = 0; i < _userCards.size(); ++i) {
        _userCards[i]->gameObject().SetActive(i < cards.size());
        if (i < cards.size())
            _userCards[i]->SetData(cards[i]);
    }
    // The handler holds the battle by shared pointer, so the popup can still be opened after this
    // method has returned. A second call would add a second handler.
    AddSE(_detailButton->OnClick()).Subscribe([battle] { ShowPopupAsync<GrowthScoreDetailPopup>(battle).Forget(); });
}

Task<> LiveResultGrowthScoreView::AnimateAsync(std::shared_ptr<const LiveStartInfo> startInfo, int score,
                                               EventResponse response) {
    // This throws for the data of another event type. FinishOpenAsync gets here only after
    // GrowthData has confirmed the type.
    const auto& data = std::get<EventGrowthData>(response.EventData);
    const EventRank rank = GetOrDefault(data.Ranks, {startInfo->EventAggregationId(), EventRank::MainNumber});
    // The label never falls behind the battle just played: with a recorded 1200 and a score of
    // 1500 it shows 1500.
    _highScore->SetText(std::to_string(std::max(rank.Point, score)));
    ShowMembers(startInfo->GrowthInfo);
    co_await ShowAsync();
    // Both numbers count up together, and the total is kept silent so that the sound is not
    // doubled.
    co_await WhenAll(PlayRaiseDurationTimeAsync(*_score, score, {.prefix = "+"}),
                     PlayRaiseDurationTimeAsync(*_totalScore, data.AllSequenceTotalScore, {.playSe = false}));
    // A rank below 1 is no placement, so its label is not animated.
    if (rank.Rank >= 1)
        co_await PlayRaiseDurationTimeAsync(*_rank, rank.Rank);
}

// ---- the screen

EventResponse& LiveResultGrowthScorePresenter::Response() const {
    // The reference leads into the shared result data, so changes made through it are seen by the
    // other holders of that data. An index past the end throws; GrowthData checks for that first.
    return _data->LiveResult.EventData.at(size_t(_eventDataIndex));
}

// Null if the list has no entry at this index, or if the entry belongs to another event type. With
// an empty list, index 0 already gives null.
EventGrowthData* LiveResultGrowthScorePresenter::GrowthData() const {
    const bool hasResponse = _eventDataIndex < std::ssize(_data->LiveResult.EventData);
    return hasResponse ? std::get_if<EventGrowthData>(&Response().EventData) : nullptr;
}

// Decided from the score of the live model, not from the server's response.
bool LiveResultGrowthScorePresenter::IsCleared() const {
    return _data->LiveStartInfo->GrowthInfo->IsCleared(_data->LiveModel->Score());
}

Task<> LiveResultGrowthScorePresenter::InitializeAsync(std::shared_ptr<LiveResultData> data, int eventDataIndex) {
    // The index has to be stored first, because InitializeInternalAsync derives the next screen's
    // index from it.
    _eventDataIndex = eventDataIndex;
    return InitializeAsync(std::move(data));
}

Task<> LiveResultGrowthScorePresenter::InitializeInternalAsync() {
    _scoreView->Initialize();
    _commonModule->ToggleChartInfoView(false);
    _commonModule->HideScoreRank();
    // The data and the next index are captured by value, so this function does not depend on the
    // presenter while the next screen opens.
    const auto load = [data = _data, next = _eventDataIndex + 1] {
        return OpenScreenAsync<LiveResultGrowthScorePresenter>(data, next);
    };
    _commonModule->OnTapNext().Subscribe([this, load] { ContinueAsync(load).Forget(); }).AddTo(*this);
    return Done();
}

Task<> LiveResultGrowthScorePresenter::OpenAsync() {
    return WhenAll(LiveResultPresenterBase::OpenAsync(), ClearStageAsync());
}

/// Leaves an empty club behind the panel.
Task<> LiveResultGrowthScorePresenter::ClearStageAsync() {
    const auto club = co_await ClubBackgroundModule::GetInstanceAsync();
    // Items with transfer objects are removed before the characters are faded to 0.
    club->Remove([](const ClubItemObject& item) { return item.HasTransferObjects(); }, false);
    co_await club->FadeCharactersAsync(0, FadeTime);
}

Task<> LiveResultGrowthScorePresenter::FinishOpenAsync() {
    if (const EventGrowthData* data = GrowthData()) {
        // Noted before the popups run, since the selection popup receives a pointer to the unfixed
        // list. The choice of tips thus does not depend on what happens to that list.
        _hasSDCard = !data->FixedCardOverwriteParameters.empty() || !data->UnfixedCardOverwriteParameters.empty();
        co_await TryAsync([this] {
            return _scoreView->AnimateAsync(_data->LiveStartInfo, _data->LiveFinishRequest.ScoreData.Score, Response());
        });
        // The index is part of the keys, so two events of one live do not block each other: the
        // first uses "rewards0", the second "rewards1".
        const std::string event = std::to_string(_eventDataIndex);
        co_await TryOnceAsync("rewards" + event, [this] { return ShowClearRewardPopupAsync(); });
        co_await TryOnceAsync("points" + event, [this] { return ShowAchievePopupAsync(); });
        co_await TryOnceAsync("SD cards" + event, [this] { return ShowFixedOverwritePopupAsync(); });
        // This step has no key, so it runs whenever the sequence gets here.
        co_await TryAsync([this] { return ShowUnfixedOverwritePopupAsync(); });
        co_await TryOnceAsync("tips" + event, [this] { return ShowTipsAsync(); });
    }
    co_await TryAsync([this] { return LiveResultPresenterBase::FinishOpenAsync(); });
    // The way back is offered on the last event's screen. With two events, index 0 gives 1 >= 2
    // and shows no back buttons, while index 1 gives 2 >= 2 and does. An empty list counts as the
    // last one too.
    if (_eventDataIndex + 1 >= std::ssize(_data->LiveResult.EventData))
        _commonModule->ShowBackButtons(_data);
    co_await _commonModule->ShowNextAsync().Wait();
}

// A lost battle completes at once without a popup. After a win, the rewards are the master rows
// that carry the opponent's id.
Task<> LiveResultGrowthScorePresenter::ShowClearRewardPopupAsync() {
    if (!IsCleared())
        return Done();
    const auto enemy = _data->LiveStartInfo->GrowthInfo->BattleEnemyMaster();
    std::vector<Reward> rewards;
    for (const auto& row : GrowthBattleEnemyRewardMaster::GetList())
        if (row->EnemyId == enemy->Id)
            rewards.push_back(ToReward(*row));
    return RewardListPopup::ShowAsync(Format(Text::GrowthEnemyRewardTitleFormat, enemy->GetBattleName()), "",
                                      std::move(rewards));
}

Task<> LiveResultGrowthScorePresenter::ShowAchievePopupAsync() {
    const EventResponse& response = Response();
    return ShowPointRewardsAsync(EventMaster::Get(response.EventId),
                                 std::get<EventGrowthData>(response.EventData).Ranks, response.LastRewardRequiredPoints,
                                 DestroyToken());
}

Task<> LiveResultGrowthScorePresenter::ShowFixedOverwritePopupAsync() {
    // A copy, because the loop pauses at each popup and should not depend on the shared response
    // staying unchanged meanwhile.
    const auto earned = GrowthData()->FixedCardOverwriteParameters;
    const CancellationToken destroyed = DestroyToken();
    for (const auto& [id, parameter] : earned) {
        // Checked before each popup, so that no further one opens once the screen is gone.
        destroyed.ThrowIfCanceled();
        co_await ShowPopupAndWaitAsync<CardParameterOverwriterPopup>(id, parameter);
    }
}

Task<> LiveResultGrowthScorePresenter::ShowUnfixedOverwritePopupAsync() {
    // The pointer leads into the response that _data owns, so _data is passed along with it.
    return CardParameterOverwriterSelectPopup::TryToShowCardParameterOverwriterSelectPopupAsync(
        Response().EventId, {_data, &GrowthData()->UnfixedCardOverwriteParameters});
}

Task<> LiveResultGrowthScorePresenter::ShowTipsAsync() {
    const bool isCleared = IsCleared();
    const auto enemy = _data->LiveStartInfo->GrowthInfo->BattleEnemyMaster();
    // A defeat qualifies at any stage, a win only at the last one, and the player's setting to
    // skip tips overrules both.
    if (EventGrowthSaveData::Load().IsSkipLiveResultTips() || (isCleared && !enemy->IsLastSequence()))
        return Done();
    // A win that earned no card gives "GrowthLive_Win_Without_SDCard_{0:00}.jpg". The placeholder
    // is left in the path for the popup.
    const std::string moment = !isCleared ? "Lose" : _hasSDCard ? "Win" : "Win_Without_SDCard";
    return TipsPopUp::ShowAsync(Text::Help, "ondemand/tips/GrowthLive_" + moment + "_{0:00}.jpg", false, nullptr,
                                [](bool isSkip) { EventGrowthSaveData::Load().SaveSkipLiveResultTips(isSkip); });
}

} // namespace Zav

COMPONENT(Zav::LiveResultGrowthUserCard)
COMPONENT(Zav::LiveResultGrowthScoreView)
COMPONENT(Zav::LiveResultGrowthScorePresenter)
COMPONENT(Zav::LiveResultGrowthScoreDebugStarter)
