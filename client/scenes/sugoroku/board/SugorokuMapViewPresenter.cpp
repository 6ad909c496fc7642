#include "client/scenes/sugoroku/board/SugorokuMapViewPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/player/Player.h"
#include "client/live/results/LiveResultData.h"
#include "client/scenes/sugoroku/SugorokuSaveData.h"
#include "client/scenes/sugoroku/board/SugorokuMapBackgroundView.h"
#include "client/scenes/sugoroku/board/SugorokuMapCharacterImage.h"
#include "client/scenes/sugoroku/board/SugorokuMapDeckView.h"
#include "client/scenes/sugoroku/board/SugorokuMapView.h"
#include "client/scenes/sugoroku/board/SugorokuWarpBus.h"
#include "client/scenes/sugoroku/deck/SugorokuDeckEditDebugStarter.h"
#include "client/scenes/sugoroku/deck/SugorokuMapSelectPresenter.h"
#include "client/scenes/sugoroku/hand/SugorokuItemListModel.h"
#include "client/scenes/sugoroku/hand/SugorokuMapActionCardView.h"
#include "client/scenes/sugoroku/hand/SugorokuMapActionStatusView.h"
#include "client/scenes/sugoroku/hand/SugorokuOptionPopup.h"
#include "client/scenes/sugoroku/live/SugorokuEnemySelectView.h"
#include "client/ui/popups/TipsPopUp.h"
#include "engine/core/Finally.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/StockMaster.h"
#include "shared/player/ClubItemRecommender.h"
#include "shared/player/StaminaManager.h"
#include "shared/services/ISugorokuService.h"

namespace Zav {

/// Opens the player's run, or begins one on the first map with the best cards.
class SugorokuMapViewDebugStarter : public ZavDebugStarter<SugorokuMapViewPresenter> {
  protected:
    Task<> InitializeAsync(SugorokuMapViewPresenter& screen) override {
        const auto service = ApiClient::Create<ISugorokuService>();
        const auto state = co_await service.CheckSugorokuPlayAsync();
        const int mapId = state.PlayingMapIds.empty() ? state.AvailableMapIds.at(0) : state.PlayingMapIds.front();
        if (state.PlayingMapIds.empty())
            co_await service.ModifyMemberDeckAsync(mapId, ChooseSugorokuDeckForDebug(mapId));
        co_await screen.InitializeAsync(mapId, false);
    }
};

} // namespace Zav

COMPONENT(Zav::SugorokuMapViewPresenter)
COMPONENT(Zav::SugorokuMapViewDebugStarter)

// "scene:SugorokuMapView,MAP"
HREF_TARGET(Scene, "SugorokuMapView", [](const Zav::HrefValue& value) {
    return Zav::SugorokuMapViewPresenter::LoadRunAsync(value.Number(1).value_or(0));
})

namespace Zav {

using Text = DefinedGameTextType;

// ---- opening

Task<> SugorokuMapViewPresenter::InitializeAsync(int mapId, bool isAfterDeckSelect) {
    _titleHeaderModule->UpdateData(Text::Sugoroku, Text::SugorokuMapSceneName);
    const auto service = ApiClient::Create<ISugorokuService>();
    SugorokuCards cards = SugorokuHelper::GetOwnCards((co_await service.GetMemberDeck(mapId)).CardIds);
    cards.resize(SugorokuConsts::DeckCardMax);

    co_await StartRunAsync(mapId, cards);
    Task<> background = _backgroundView->LoadBackgroundAsync(SugorokuMapMaster::Get(mapId)->BackGroundName);
    _mapStatusResponse = co_await service.GetMapStatusAsync(mapId, isAfterDeckSelect);
    _itemModel->ItemUseStatuses = (co_await service.GetItemStatusesAsync(mapId)).ItemUseStatuses;
    co_await BuildBoardAsync(mapId, std::move(cards));
    co_await background;
    BindButtons();
    co_await StandardSceneBase::InitializeAsync();
}

Task<> SugorokuMapViewPresenter::StartRunAsync(int mapId, SugorokuCards cards) {
    SugorokuMapStartRequest start{.MapId = mapId};
    cards.resize(SugorokuConsts::MainMemberMustCount);
    std::erase(cards, nullptr);
    ClubItemRecommender::Calculate(*Player::Data(), cards, start.clubItemIds);
    co_await ApiClient::Create<ISugorokuService>().SugorokuStartAsync(start);
}

Task<> SugorokuMapViewPresenter::LoadRunAsync(int mapId) {
    const auto playing = (co_await ApiClient::Create<ISugorokuService>().CheckSugorokuPlayAsync()).PlayingMapIds;
    if (std::ranges::find(playing, mapId) == playing.end())
        co_await SceneManager::LoadSceneAsync<SugorokuMapSelectPresenter>();
    else
        co_await OpenScreenAsync<SugorokuMapViewPresenter>(mapId, false);
}

Task<> SugorokuMapViewPresenter::EndRunAsync(int mapId) {
    co_await ApiClient::Create<ISugorokuService>().ResetSugorokuPlayAsync(mapId);
    if (!SceneManager::ExistsInStack<SugorokuMapSelectPresenter>())
        SceneManager::ClearBackSceneStack();
    co_await SceneManager::BackToAsync<SugorokuMapSelectPresenter>();
}

Task<> SugorokuMapViewPresenter::InitializeWithDataAsync(std::shared_ptr<const LiveResultData> liveResultData) {
    _liveResultData = liveResultData;
    return InitializeAsync(liveResultData->LiveStartInfo->SugorokuInfo->MapMaster->Id, false);
}

Task<> SugorokuMapViewPresenter::BuildBoardAsync(int mapId, SugorokuCards cards) {
    const SugorokuMapStatusResponse& status = _mapStatusResponse;
    Player::UpdateStamina(StaminaCategory::SugorokuPoint, status.Stamina);
    _isReverse = status.IsReverseDirection;
    _freeTrialInfo = status.FreeTrialInfo.value_or(SugorokuFreeTrialInfo());
    _actionStatusView->SetStatusData(_freeTrialInfo);

    auto map = std::make_shared<SugorokuMapLayoutModel>();
    map->MapMaster = SugorokuMapMaster::Get(mapId);
    map->Graph = std::make_shared<SugorokuMapGraph>(mapId);
    map->Cards = std::move(cards);
    map->UpdateCurrentBlock(status.CurrentGridId);
    if (map->CurrentBlockType() == SugorokuBlockType::Question)
        map->QuestionBlockType = status.QuestionChangeBlockType;
    const CreatedMapData created = _sugorokuMapBlockSetter->CreateMap(*map->Graph);
    map->MapBlocks = created.Blocks;
    map->MapPaths = created.Routes;
    std::vector<int> strongGridIds;
    for (const auto& block : map->Graph->Blocks())
        if (map->Graph->GetBlockType(block->GridId) == SugorokuBlockType::StrongVersus)
            strongGridIds.push_back(block->GridId);
    map->MapCharacterImages = co_await _sugorokuMapCharacterSetter->SetMapCharacterAsync(status.MapCharacters);
    map->MapStrongEnemyImages =
        co_await _sugorokuMapCharacterSetter->SetMapStrongEnemyAsync(strongGridIds, status.SuccessStrongVersusGridIds);
    _mapModel = map;

    _mapDeckView->SetDeckData(*map, true);
    _mapView->InitializeView(map, _itemModel, created);
    _mapView->SetBonusListButtonActive(!status.Bonuses.empty());
    _warpBus->InitializeAsync(map->LeadCardId()).Forget();
    ShineNodePathGraphic(DefaultShineNodeCount);
    co_await _actionCardView->SetCardDataAsync(
        map->LeadCardId(), status.HandActionCards, [this](int moveCount) { ShineNodePathGraphic(moveCount); },
        [this](SugorokuActionCard card) {
            TakeTurnAsync([=, this] { return SelectedActionCardAndMoveAsync(card, false); }).Forget();
        },
        [view = _mapView] { return view->GetActionMoveCancellationToken(); });
    EveryChange(*this, [this] { return CanPlayCard(); }).Subscribe([this](bool canPlay) {
        _actionCardView->SetCardSelectable(canPlay);
    });
}

void SugorokuMapViewPresenter::BindButtons() {
    AddSE(_mapView->OnClickItemButton()).Subscribe([this] { ShowItemList(); });
    AddSE(_mapView->OnClickChangeHandButton()).Subscribe([this] {
        UseItemAsync(SugorokuItemEffectType::ChangeHand).Forget();
    });
    for (const auto* clicks : {&_mapView->OnClickDeckEditButton(), &_enemySelect->OnClickMemberChangeButton()})
        AddSE(*clicks).Subscribe([this] { UseItemAsync(SugorokuItemEffectType::ModifyMemberDeck).Forget(); });
    AddSE(_enemySelect->OnClickInfoButton()).Subscribe([] {
        TipsPopUp::ShowAsync(Text::Help, SugorokuConsts::SugorokuVSLiveInfoTipsPath).Forget();
    });
}

Task<> SugorokuMapViewPresenter::UseItemAsync(SugorokuItemEffectType itemType) {
    const auto [item, stock] = SugorokuHelper::FindItem(itemType);
    if (item && co_await SugorokuHelper::ShowConfirmPopupAsync(item, stock))
        co_await ExecuteSugorokuItemUsing({.ItemMaster = item, .StockMaster = stock});
}

Task<> SugorokuMapViewPresenter::FinishOpenAsync() {
    const std::string& music = _mapModel->MapMaster->BGMName;
    _overrideBGMFilePath = SoundPlayer::BGMPrefix + (music.empty() ? DefaultBGMName : music);
    SoundPlayer::BGM().Play(_overrideBGMFilePath, 0, 0, 0);
    if (const int mapId = _mapModel->MapMaster->Id;
        !SugorokuSaveData::Load().IsPlayedMovie(mapId) && !*SkipsLoginAnnouncements)
        co_await TryAsync(*this, [=] { return SugorokuOptionPopup::PlayTutorialMovieAsync(mapId); });
    co_await TryAsync(*this, [this] { return FinishOpenAndAwaitTipsAsync(); });
    _isMoving = false;
    co_await TakeTurnAsync([this] { return ResumeAsync(_mapStatusResponse); }, true);
}

Task<> SugorokuMapViewPresenter::CloseAsync() {
    SetHeaderUI(true);
    return StandardSceneBase::CloseAsync();
}

// ---- turns

bool SugorokuMapViewPresenter::CanPlayCard() const {
    return !_isMoving &&
           (_freeTrialInfo.IsFreeTrial ||
            !StaminaManager(*Player::Data(), DateTimeHelper::Now()).IsEmpty(StaminaCategory::SugorokuPoint));
}

Task<> SugorokuMapViewPresenter::TakeTurnAsync(std::function<Task<bool>()> turn, bool isResumption) {
    if (std::exchange(_isMoving, true))
        co_return;
    bool hasLeft = false;
    const Disposing unlock = Disposable([screen = Ptr<SugorokuMapViewPresenter>(*this), &hasLeft] {
        if (!screen || hasLeft)
            return;
        screen->_isMoving = false;
        screen->SetInteractable(true);
    });
    SetInteractable(false);
    hasLeft = co_await OnError<Error>(
        turn(), [=, this] { return IsAlive() && !isResumption ? SceneManager::ReloadActiveSceneAsync() : Done(); });
}

Task<bool> SugorokuMapViewPresenter::SelectedActionCardAndMoveAsync(SugorokuActionCard card, bool isLeftOff) {
    _mapModel->QuestionBlockType.reset();
    const auto answer = co_await MoveBlockAsync(card, isLeftOff);
    if (!answer) { // the server had finished the move already
        co_await SceneManager::ReloadActiveSceneAsync();
        co_return true;
    }
    ResetRouteShines();
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    if (const int otherEnd = _mapModel->Graph->GetWarpNode(_mapModel->CurrentGridId))
        co_await MoveWarpAsync(otherEnd);
    co_return co_await FinishMoveAsync(*answer);
}

void SugorokuMapViewPresenter::SetHeaderUI(bool isActive) {
    for (const Ptr<Component> module : std::initializer_list<Ptr<Component>>{_titleHeaderModule, _statusHeaderModule,
                                                                             _menuButtonModule, _backButtonModule})
        if (const auto group = module ? module->GetComponent<CanvasGroup>() : nullptr) {
            group->SetAlpha(isActive ? 1 : 0);
            group->SetBlocksHits(isActive);
        }
}

Disposable SugorokuMapViewPresenter::HideHeaderUI() {
    SetHeaderUI(false);
    return Disposable([screen = Ptr<SugorokuMapViewPresenter>(*this)] {
        if (screen)
            screen->SetHeaderUI(true);
    });
}

void SugorokuMapViewPresenter::SetInteractable(bool interactable) {
    _mapView->SetButtonInteractable(interactable);
    _statusHeaderModule->SetInteractable(interactable);
    _menuButtonModule->SetInteractable(interactable);
    _backButtonModule->SetInteractable(interactable);
}

} // namespace Zav
