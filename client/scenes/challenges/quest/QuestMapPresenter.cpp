#include "client/scenes/challenges/quest/QuestMapPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/EventRenewal.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/Popup.h"
#include "client/app/screens/NewDay.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/MusicPreview.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/BeginnerMissionNavigationDisplayManager.h"
#include "client/app/tutorial/TutorialButton.h"
#include "client/data/Term.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/player/Player.h"
#include "client/live/prelive/PreLiveOptionView.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/results/LiveResultPresenterBase.h"
#include "client/scenes/challenges/quest/map/QuestMapBackgroundObject.h"
#include "client/scenes/challenges/quest/map/QuestMapBlockListView.h"
#include "client/scenes/challenges/quest/map/QuestMapCarousel.h"
#include "client/scenes/challenges/quest/map/QuestMapPanels.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/ui/controls/InSceneLoading.h"
#include "client/ui/stocks/StockIcon.h"
#include "engine/scene/Template.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/ChartMaster.h"
#include "shared/services/IQuestService.h"

namespace Zav {

class QuestMapDebugStarter : public ZavDebugStarter<QuestMapPresenter> {
    Task<> InitializeAsync(QuestMapPresenter& screen) override { return screen.InitializeAsync(_model); }

    const std::shared_ptr<QuestMapModel> _model = std::make_shared<QuestMapModel>(nullptr);
};

} // namespace Zav

COMPONENT(Zav::QuestMapPresenter)
COMPONENT(Zav::QuestMapDebugStarter)

// The link's value may contain a tour.
HREF_TARGET(Scene, "QuestMap", [](const Zav::HrefValue& value) {
    using namespace Zav;
    return QuestMapPresenter::LoadAsync(QuestMapMaster::GetOrDefault(value.Number(1).value_or(0)));
})

namespace Zav {
namespace {

using Text = DefinedGameTextType;
using Zarodor::Input::InputBlockController;

constexpr int LoadingSortOrder = 100;

std::string GetResetNotice(const QuestMapMaster& map) {
    switch (map.ResetType) {
    case DateSelectCategory::Daily:
        return map.ResetValue == 1 ? ToText(Text::QuestStageDailyResetNotice)
                                   : Format(Text::QuestStageEverySpecificDaysResetNotice, map.ResetValue);
    case DateSelectCategory::Weekly:
        return Format(Text::QuestStageWeeklyResetNotice, DateTimeHelper::GetDayOfWeekText(DayOfWeek(map.ResetValue)));
    case DateSelectCategory::Monthly:
        return Format(Text::QuestStageMonthlyResetNotice, map.ResetValue);
    default:
        return "";
    }
}

std::string GetBackgroundName(const QuestMapMaster& map) {
    return map.BackgroundPrefabFileName.empty() ? Format("QuestMap{0:000}", map.Id) : map.BackgroundPrefabFileName;
}

/// What the last live has won, if it was one of a tour; otherwise null. During a load, the current screen is the one
/// that is left.
std::shared_ptr<const Inventory> FindResult() {
    const auto* result = dynamic_cast<LiveResultPresenterBase*>(SceneManager::CurrentScene().Get());
    if (!result || !result->Data() || !result->Data()->LiveStartInfo->IsQuest())
        return nullptr;
    return std::make_shared<Inventory>(result->Data()->LiveResult.Inventory.value_or(Inventory()));
}

} // namespace

// ---- opening

Task<> QuestMapPresenter::LoadAsync(QuestMapMaster::Row map) {
    const auto model = std::make_shared<QuestMapModel>(std::move(map));
    return OpenScreenAsync<QuestMapPresenter>(model);
}

Task<> QuestMapPresenter::InitializeAsync(std::shared_ptr<QuestMapModel> model) {
    _model = std::move(model);
    _won = FindResult();
    ReloadOnNewDay(*this); // which brings new plays
    RenewWithTermsOf<QuestMapMaster>(*this);
    RenewWithTermsOf<MusicMaster>(*this); // a block opens when its song is released
    co_await LoadStatusAsync(_won != nullptr);
    ShowFirstMap();

    const auto live = std::make_shared<LiveStartInfo>();
    live->QuestBlockMaster = _model->CurrentBlock().Master;
    std::vector<Task<>> steps;
    steps.push_back(_view->InitializeAsync(_model));
    steps.push_back(_preLiveOptionView->InitializeAsync(live));
    co_await WhenAll(std::move(steps));
    _carousel->SetData(_model->MapData());
    _carousel->Jump(std::max(_model->SelectedMapIndex(), 0));
    Listen();
    co_await LoadMapAsync();
    _menuButtonModule->SetActive(true);
    co_await SetAllTutorialButtonsLockAsync();
}

Task<> QuestMapPresenter::LoadStatusAsync(bool returnFromResult) {
    const auto service = ApiClient::Create<IQuestService>();
    _statuses = co_await service.GetStatusAsync();
    std::vector<int> cleared;
    for (const auto& status : _statuses)
        if (status.IsAllClear())
            cleared.push_back(status.Id);
    Player::SetClearedQuestIds(std::move(cleared));
    _model->SetQuestMapMasters();

    auto drawn = co_await service.GetTourRandomMusicAsync();
    _retryLotteryFlag = drawn.MusicResetFlag;
    _model->SetQuestMusicFilterDict(std::move(drawn.RandomMusicQuestData));
    if (!returnFromResult)
        _model->ResetProceedBlockFlag();
    _model->SetStatus(_statuses, returnFromResult);
    if (!_model->QuestMapMasters.empty() && _model->CurrentMap && !_model->BlockData.empty())
        co_return;
    const auto unblocked = InputBlockController::ForceReleaseTemporary();
    co_await Popup().ShowOkPopupAsync(Text::OutOfQuestDate);
    if (SceneManager::ExistsInStack<QuestMapPresenter>()) // the player would be refused on the way back again and again
        SceneManager::LoadSceneAsync<HomePresenter>().Forget();
    throw OperationCanceled();
}

void QuestMapPresenter::ShowFirstMap() {
    // The first opening shows the first tour of the list, unless the player has asked for another.
    if (*QuestMapModel::IsFirstTransition && !_model->IsRequestedMapShown() && !_won)
        _model->ChangeMap(0);
    QuestMapModel::IsFirstTransition = false;
}

void QuestMapPresenter::Listen() {
    AddSE(_view->OnSelected(), OutgameSE::Select)
        .Subscribe([this](const QuestBlockData& block) {
            if (block.Status != QuestBlockUnlockStatus::Locked)
                SetQuestStartButton(), UpdateMissionPanel();
        })
        .AddTo(*this);
    _view->OnScrollView()
        .Subscribe([this](float position) {
            if (_background)
                _background->SetBlock(position);
        })
        .AddTo(*this);
    _carousel->OnSelectedChanged()
        .Subscribe([this](int index) {
            _model->ChangeMap(index);
            if (!_decideButton)
                return;
            // Until the other tour is shown, the button would start one of its blocks unseen. If the player returns
            // before that, the next block of the first tour is selected again.
            if (_model->CurrentMap == _shownMap)
                UpdateView();
            else
                _decideButton->SetInteractable(false);
        })
        .AddTo(*this);
    _carousel->OnAutoScrollCompleted([this] {
        if (!_isMovingOn && _model->CurrentMap != _shownMap)
            ReloadMapAsync().Forget();
    });
    for (const auto& button : {_startButton, _musicSelectButton})
        button->OnClick().Subscribe([this] { OnPushDecideButton().Forget(); });
}

Task<> QuestMapPresenter::OpenAsync() {
    _isOpen = true;
    PlayMapMusic();
    return FadeModuleBase::OpenAsync();
}

Task<> QuestMapPresenter::CloseAsync() {
    _preLiveOptionView->EndCheckLive();
    return FadeModuleBase::CloseAsync();
}

// ---- the tour

Task<> QuestMapPresenter::ReloadMapAsync() {
    const auto block = InputBlockController::BlockWithUsing();
    const auto loading = InSceneLoading::ShowWithUsing(LoadingSortOrder);
    co_await LoadMapAsync();
}

Task<> QuestMapPresenter::LoadMapAsync() {
    const auto map = _model->CurrentMap;
    std::shared_ptr<Template> scenery;
    try {
        scenery = co_await Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->LoadAsync<Template>(
            GetBackgroundName(*map));
    } catch (...) { // the tour can be played without it
        Scheduler::ReportUnobserved(std::current_exception());
    }
    if (map != _model->CurrentMap)
        co_return; // the player has gone on to another one
    DestroyChildren(*_mapTransform);
    _background =
        scenery ? scenery->Instantiate(_mapTransform.Get()).GetComponent<QuestMapBackgroundObject>() : nullptr;
    _shownMap = map;
    UpdateView();
}

void QuestMapPresenter::UpdateView() {
    const QuestMapMaster& map = *_model->CurrentMap;
    _titleHeaderModule->UpdateData(Text::QuestTitle, map.Name);
    _view->SetList(_model->BlockData);
    _view->ScrollTo(_model->SelectedIndex, 0);
    // Who has bought plays can have more of them left than a day brings.
    const int received = std::max(map.MaxPlayableCount - _model->CurrentStatus.PlayableCount, 0);
    _playableCountText->SetText(Format(Text::QuestPlayableCount, received, map.MaxPlayableCount));
    _hotReward->Render(_model->BlockData);
    _weeklyResetObj->SetActive(map.HasReset());
    _textWeeklyReset->SetText(GetResetNotice(map));
    SetQuestStartButton();
    UpdateMissionPanel();
}

void QuestMapPresenter::SetQuestStartButton() {
    const QuestMapMaster& map = *_model->CurrentMap;
    _isExistChart = _model->CurrentBlock().Master->ChartId > 0;
    const bool startsAtOnce = map.HasFixedChart() && _isExistChart;
    _decideButton = startsAtOnce ? _startButton : _musicSelectButton;
    _startButton->gameObject().SetActive(startsAtOnce);
    _musicSelectButton->gameObject().SetActive(!startsAtOnce);
    _musicSelectButtonText->SetText(ToText(map.EnableMusicSelect ? Text::SelectMusic : Text::SelectDifficulty));
    if (const auto button = _decideButton->GetComponent<TutorialButton>())
        BeginnerMissionNavigationDisplayManager::CheckAndAddButton(button);
}

// ---- the selected block

bool QuestMapPresenter::CanRecovery() const {
    const QuestMapMaster& map = *_model->CurrentMap;
    return map.RecoveryStockId > 0 &&
           _model->CurrentBlock().Master->Order <= map.GetPlayableOrder(DateTimeHelper::Now());
}

DateTime QuestMapPresenter::GetOpeningDate() const {
    const QuestBlockData& block = _model->CurrentBlock();
    const auto chart = ChartMaster::GetOrDefault(block.RealChartId());
    const DateTime release = chart ? chart->Music()->StartDate : DateTime(), now = DateTimeHelper::Now();
    if (_model->CurrentMap->GetPlayableOrder(now) >= block.Master->Order)
        return release;
    return DateTimeHelper::Max(release, StartOfGameDay(GameDayOf(now).AddDays(1)));
}

void QuestMapPresenter::UpdateMissionPanel() {
    _missionPanel->SetData(_model->CurrentBlock());
    if (_isOpen)
        PlayMapMusic();
    const DateTime date = GetOpeningDate();
    const bool isOpen = date <= DateTimeHelper::Now();
    _startLockText->SetText(Format(Text::CanQuestChallengeWhen, Format("{0:MM/dd HH:mm}", date)));
    SetActiveFromParent(*_startLockText, !isOpen);
    _decideButton->SetInteractable(isOpen && _shownMap == _model->CurrentMap && IsValidTerm(*_shownMap) &&
                                   (_model->CurrentStatus.PlayableCount > 0 || CanRecovery()));
    ShowRecovery(isOpen);
}

void QuestMapPresenter::ShowRecovery(bool isOpen) {
    const QuestMapMaster& map = *_model->CurrentMap;
    const auto stock = StockMaster::GetOrDefault(map.RecoveryStockId);
    SetActiveFromParent(*_recoveryStockIcon,
                        isOpen && stock && CanRecovery() && _model->CurrentStatus.PlayableCount < 1);
    if (!stock)
        return;
    BindFramelessIconAsync(*stock, *_recoveryStockIcon).Forget();
    _recoveryStockValueText->SetText(std::to_string(map.RecoveryStockAmount));
}

void QuestMapPresenter::PlayMapMusic() {
    const QuestMapMaster& map = *_model->CurrentMap;
    const auto chart = ChartMaster::GetOrDefault(_model->CurrentBlock().RealChartId());
    if (!map.HasBGM() && !map.EnableMusicSelect && chart)
        return PlayPreviewAsync(chart->Music(), _musicCanceller.Token()).Forget();
    _musicCanceller.Cancel();
    SoundPlayer::BGM().Play(SoundPlayer::BGMPrefix + (map.HasBGM() ? map.BGM : SoundPlayer::DefaultBGMFileName), 0, 0,
                            0);
}

} // namespace Zav
