/*
 * Runs the experience screen as two sequences of awaited animations and popups. Initialization
 * fetches the model, creates the gauges and subscribes the buttons; `FinishOpenAsync` then plays
 * the first stage, and a tap on next swaps the panels and plays the second. Both stages take their
 * skip token from `_animationCts`, which `BeginStage` renews, so a skip ends at the stage in which
 * it was pressed.
 */
#include "client/live/results/exp/LiveResultExpPresenter.h"

#include "client/app/extensions/Skippable.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/live/LiveMode.h"
#include "client/data/live/ModeInfos.h"
#include "client/live/results/LiveResultDebugStarterBase.h"
#include "client/live/results/exp/LiveResultExpView.h"
#include "client/live/results/exp/RankupPopup.h"
#include "client/live/results/growth/LiveResultGrowthScorePresenter.h"
#include "client/live/score/LiveModel.h"
#include "client/ui/modules/BackgroundModule.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "engine/ui/GraphicTweens.h"

namespace Zav {

// Opens the screen with mock results; `isGrowth` selects which kind of mock is created.
class LiveResultExpDebugStarter : public LiveResultDebugStarterBase<LiveResultExpPresenter> {
  public:
    FIELDS(isGrowth)

  protected:
    Task<> InitializeAsync(LiveResultExpPresenter& scene) override {
        return scene.InitializeAsync(LiveResultData::CreateMock(isGrowth));
    }

  private:
    bool isGrowth = false;
};

DEFINE_FIELDS(LiveResultExpPresenter, own(_view), _userExpView, _cardAffectionView, _unitExpView, _itemView,
              _boostCutIn, _userRankUpBonusCutin, _skipAnimationButton, _expAndItemPanel, _cardAndUnitPanel,
              _playerRankupMessagePanel, _playerRankupMessageText, _userExpPanelAnimation)

std::vector<Zarodor::Scene::ModuleField> LiveResultExpPresenter::GetModuleFields() {
    return JoinModuleFields({_background}, LiveResultPresenterBase::GetModuleFields());
}

Task<> LiveResultExpPresenter::InitializeInternalAsync() {
    // Comes before `Experience` is read into `_model`, on which the rest of the screen relies.
    _data->StoreExperience();
    _model = _data->Experience;
    _boostMultiplier = _data->LiveResult.BoostMultiplier;
    // The map yields the ids in ascending order. `ShowUnitsAsync` walks the same map, so the
    // models and the gauges agree by index.
    std::vector<int> unitIds;
    for (const auto& [unitId, model] : _model->UnitModels)
        unitIds.push_back(unitId);
    // Only the image loading is left running. The call has to precede both `SetGauges` calls,
    // which copy the finished gauge lists.
    _view->SetDataAsync(*_data, unitIds).Forget();
    _cardAffectionView->SetGauges(_view->CardGauges());
    _unitExpView->SetGauges(_view->UnitGauges());
    _itemView->SetData(*_data);

    BeginStage();
    // The handler looks up `_animationCts` at the time of the click, so this one subscription also
    // serves the second stage, after the source has been replaced.
    _skipAnimationButton->OnClick().Subscribe([this] {
        _animationCts.Cancel();
        _skipAnimationButton->gameObject().SetActive(false);
    });
    _commonModule->ToggleChartInfoView(false);
    _commonModule->ShowMiniScoreRank(*_data);
    if (const auto growth = _data->LiveStartInfo->GrowthInfo)
        co_await TryAsync([&] {
            return _commonModule->GrowthAnimation(*growth).LoadTextureAsync(growth->BattleEnemyId,
                                                                            growth->ValidCards());
        });
    _commonModule->OnTapNext().Subscribe([this] { OnClickCloseExpButtonAsync().Forget(); }).AddTo(*this);
}

void LiveResultExpPresenter::BeginStage() {
    // A cancelled source stays cancelled, so without a new one a skip in the first stage would
    // also skip the second. Tokens must be taken after this point.
    _animationCts = {};
    _skipAnimationButton->gameObject().SetActive(true);
}

// ---- the first stage

Task<> LiveResultExpPresenter::FinishOpenAsync() {
    // The items use the same source as the experience, so a skip during the first step also
    // shortens the second.
    co_await TryAsync([this] { return ShowUserExpAsync(); });
    co_await TryAsync([this] { return _itemView->AnimateAsync(_animationCts.Token()); });
    co_await TryAsync([this] { return LiveResultPresenterBase::FinishOpenAsync(); });
    _skipAnimationButton->gameObject().SetActive(false);
    ReportTutorialStep(TutorialStep::Experience);
    co_await _commonModule->ShowNextAsync().Wait();
}

// Shows the gain without the boost, then counts up to the full gain, then fills the gauge. With a
// gain of 600 and a multiplier of 3, the number appears as 200 and rises to 600 after the cut-in.
Task<> LiveResultExpPresenter::ShowUserExpAsync() {
    const CancellationToken skip = _animationCts.Token();
    const int gain = _data->LiveResult.UserExp;
    _userExpPanelAnimation->Play();
    // The empty token keeps this delay even when the player skips, as with the delay before the
    // cut-in for unlocked features.
    co_await DelayOrSkipAsync(UserExpPresentDelayMillisecond, {});
    co_await _userExpView->ShowExpAsync(Unboosted(gain), skip);
    if (!_data->StockUseInfo)
        co_await _boostCutIn->ShowAsync(_boostMultiplier, skip);
    co_await _userExpView->BoostAnimateAsync(_boostMultiplier, gain, skip);
    co_await _userExpView->GaugeUserAnimateAsync(skip, _model->UserModel);
    if (_model->UserModel.IsLevelUp()) {
        // Not awaited, so the message fades in while the sequence goes on after a short delay.
        ShowPlayerRankupMessageAsync(_model->UserModel).Forget();
        co_await DelayOrSkipAsync(RewardDelayMillisecond, {});
    }
    co_await TryOnceAsync("unlocked features", [this, skip] {
        return _userRankUpBonusCutin->UserRankUpCutinProcessAsync(_model->UserModel, skip);
    });
}

Task<> LiveResultExpPresenter::ShowPlayerRankupMessageAsync(const ExpDiffModel& model) {
    _playerRankupMessageText->SetText(GetVoltageRecoveryText(model));
    _playerRankupMessagePanel->gameObject().SetActive(true);
    return FadeTo(*_playerRankupMessagePanel, 1, RankUpMessageFadeSecond)
        .Wait(_animationCts.Token(), WhenCanceled::CompleteQuietly);
}

// ---- the second stage

Task<> LiveResultExpPresenter::OnClickCloseExpButtonAsync() {
    ReportTutorialStep(TutorialStep::Bonds);
    _playerRankupMessagePanel->gameObject().SetActive(false);
    _expAndItemPanel->SetActive(false);
    _cardAndUnitPanel->SetActive(true);
    // Has to run before the steps below ask for a token, or they would get the one from the first
    // stage.
    BeginStage();
    _commonModule->HideNext();
    const LiveRules rules = _data->LiveStartInfo->Mode().GetRules(*_data->LiveStartInfo);
    // From here a tap leaves the screen, by way of the growth result if the live has a battle
    // result and directly to the event result otherwise. `isBattle` is copied into the handler
    // because `rules` ends with this coroutine.
    _commonModule->OnTapNext()
        .Subscribe([this, isBattle = rules.HasBattleResult] {
            (isBattle ? ContinueAsync([this] { return ShowGrowthResultAsync(); }) : ContinueToEventResultAsync())
                .Forget();
        })
        .AddTo(*this);

    co_await TryAsync([this] { return ShowBondsAsync(); });
    co_await TryAsync([this] { return ShowUnitsAsync(); });
    if (rules.ShowsConvertedRewards)
        co_await TryOnceAsync("converted rewards", [this] { return ShowConvertedRewardsPopup(); });
    if (_data->LiveStartInfo->IsDJSimulator)
        co_await TryOnceAsync("achievements",
                              [this] { return _commonModule->ShowDJSimulatorAchievePopupAsync(_data); });
    _skipAnimationButton->gameObject().SetActive(false);
    // The buttons for going back appear here only if no event result follows.
    if (!HasEventResult())
        _commonModule->ShowBackButtons(_data);
    co_await _commonModule->ShowNextAsync().Wait();
}

Task<> LiveResultExpPresenter::ShowBondsAsync() {
    const CancellationToken skip = _animationCts.Token();
    const int bond = _data->LiveResult.CardAffectionExp, unit = _data->LiveResult.UnitExp;
    // Both numbers appear and count up side by side, but the unit gauges wait for
    // `ShowUnitsAsync`.
    co_await WhenAll(_cardAffectionView->ShowExpAsync(Unboosted(bond), skip),
                     _unitExpView->ShowExpAsync(Unboosted(unit), skip));
    co_await WhenAll(_cardAffectionView->BoostAnimateAsync(_boostMultiplier, bond, skip),
                     _unitExpView->BoostAnimateAsync(_boostMultiplier, unit, skip));
    co_await _cardAffectionView->GaugeAnimateAsync(skip, _model->CardAffectionModels);
    co_await TryOnceAsync("bonds", [this] { return ShowBondRewardsAsync(); });
}

Task<> LiveResultExpPresenter::ShowBondRewardsAsync() {
    // Taken before the first wait, because the screen can be destroyed while a popup is open. The
    // check between the popups then stops the coroutine before it touches `_model` again.
    const CancellationToken destroyed = DestroyToken();
    co_await RewardListPopup::ShowAsync(DefinedGameTextType::AffectionReachRewards, "", _model->AffectionRewards);
    destroyed.ThrowIfCanceled();
    co_await RewardListPopup::ShowAsync(DefinedGameTextType::CharacterRankUpRewards, "",
                                        _model->CharacterRankUpRewards);
}

Task<> LiveResultExpPresenter::ShowUnitsAsync() {
    // Same order as the rows, ascending by unit id, since `GaugeAnimateAsync` pairs models and
    // gauges by index.
    std::vector<ExpDiffModel> inOrder;
    for (const auto& [unitId, model] : _model->UnitModels)
        inOrder.push_back(model);
    co_await _unitExpView->GaugeAnimateAsync(_animationCts.Token(), std::move(inOrder));
    co_await TryOnceAsync("units", [this] { return ShowUnitRankupsAsync(); });
}

Task<> LiveResultExpPresenter::ShowUnitRankupsAsync() {
    const CancellationToken destroyed = DestroyToken();
    // Each popup is awaited before the loop goes on, so they appear one at a time, and units
    // without a level-up are passed over.
    for (const auto& [unitId, model] : _model->UnitModels) {
        destroyed.ThrowIfCanceled();
        if (!model.IsLevelUp())
            continue;
        co_await ShowPopupAsync<UnitRankupPopup>(unitId, model.Levels().first, model.Levels().second);
    }
}

/// A rave event only has results for recordings.
bool LiveResultExpPresenter::HasEventResult() const {
    const auto& events = _data->LiveResult.EventData;
    // Only the first entry decides. An empty list gives false, and so does a rave event after a
    // normal play; a rave event with another play type, or a different event, gives true.
    return !events.empty() && !(std::holds_alternative<EventRaveData>(events.front().EventData) &&
                                _data->LiveStartInfo->PlayType == SinglePlayType::Normal);
}

// Reached only when the rules report a battle result, and needs `GrowthInfo` to be set.
Task<> LiveResultExpPresenter::ShowGrowthResultAsync() {
    const auto growth = _data->LiveStartInfo->GrowthInfo;
    const bool isCleared = growth->IsCleared(_data->LiveModel->Score());
    co_await TryAsync([&] { return _commonModule->GrowthAnimation(*growth).PlayAnimationAndWaitAsync(isCleared); });
    // The fade-out and the loading of the next screen run at the same time, and both must finish.
    co_await WhenAll(_commonModule->GrowthAnimation(*growth).FadeOutAndWaitAsync(),
                     LoadAsync<LiveResultGrowthScorePresenter>(_data));
}

} // namespace Zav

COMPONENT(Zav::LiveResultExpPresenter)
COMPONENT(Zav::LiveResultExpDebugStarter)
