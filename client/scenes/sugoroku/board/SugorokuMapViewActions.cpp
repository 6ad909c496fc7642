// What happens on the blocks of the board.
#include "client/api/ApiClient.h"
#include "client/app/popups/Popup.h"
#include "client/app/screens/TryAsync.h"
#include "client/data/player/Player.h"
#include "client/scenes/story/AdvPlayer.h"
#include "client/scenes/sugoroku/SugorokuSaveData.h"
#include "client/scenes/sugoroku/board/SugorokuBlockActionView.h"
#include "client/scenes/sugoroku/board/SugorokuCardPowerUpReflector.h"
#include "client/scenes/sugoroku/board/SugorokuMapView.h"
#include "client/scenes/sugoroku/board/SugorokuMapViewPresenter.h"
#include "client/scenes/sugoroku/deck/SugorokuMapSelectPresenter.h"
#include "client/scenes/sugoroku/hand/SugorokuMapActionCardView.h"
#include "client/ui/rewards/ConvertedRewardsPopup.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/RewardMaster.h"
#include "shared/services/ISugorokuService.h"

namespace Zav {

using Text = DefinedGameTextType;
using Zarodor::Input::InputBlockController;

Task<bool> SugorokuMapViewPresenter::FinishMoveAsync(MoveResponse moveResponse) {
    _mapView->SetBonusListButtonActive(!moveResponse.Bonuses.empty()); // a question can add more
    co_await _actionCardView->ReplenishCardAsync(moveResponse.HandActionCard);
    if (co_await ExecuteBlockActionAsync(_mapModel->CurrentBlockType(), moveResponse))
        co_return true;
    _mapModel->UpdateDeckInfo();
    ShineNodePathGraphic(DefaultShineNodeCount);
    co_return false;
}

Task<bool> SugorokuMapViewPresenter::ExecuteBlockActionAsync(SugorokuBlockType blockType, MoveResponse response) {
    // First, because it is the player's even if what follows fails.
    Player::UpdateInventory(response.Inventory);
    SugorokuCardPowerUpReflector::ReflectCardParameter(response.PowerGrowthCards);
    if (response.AdvId != 0) {
        if (SugorokuSaveData::Load().ADVSkipType == SugorokuADVSkipType::None)
            co_await TryAsync(*this, [=, this] { return PlayStoryAsync(response.AdvId); });
        _mapView->RemoveCharacter();
    }
    using enum SugorokuBlockType;
    switch (blockType) {
    case Question:
        co_return co_await ExecuteQuestionBlockAsync();
    case Bonus:
        co_await _blockActionView->PlayBonusAnimationAsync(response.LotsBonusId);
        break;
    case Training:
        if (!response.PowerGrowthCards.empty())
            co_await _blockActionView->PlayParameterUpAnimationAsync(blockType, response.PowerGrowth,
                                                                     response.IsAppliedGrowthBonus);
        break;
    case ShortLive:
        if (response.Lives.empty())
            break;
        co_await StartLiveAsync(response.Lives.front());
        co_return true;
    case Versus:
    case StrongVersus:
        co_return co_await ExecuteVersusBlockAsync(response.Lives, blockType == StrongVersus);
    case Treasure:
    case LuxuryTreasure: {
        co_await _blockActionView->PlayTreasureAnimationAsync(response.TreasureBoxType, response.RewardIds);
        const auto release = InputBlockController::ForceReleaseTemporary();
        co_await ConvertedRewardsPopup::ShowAsync(response.Inventory);
        break;
    }
    case Goal: {
        const Disposing headers = HideHeaderUI();
        co_await _blockActionView->PlayGoalAnimationAsync();
        std::vector<Reward> rewards;
        for (const int id : response.RewardIds)
            rewards.push_back(ToReward(*RewardMaster::Get(id)));
        const auto release = InputBlockController::ForceReleaseTemporary();
        co_await RewardListPopup::ShowAsync(Text::Rewards, Text::RewardReceived, rewards);
        co_await ConvertedRewardsPopup::ShowAsync(response.Inventory);
        co_return co_await FinishGoalAsync();
    }
    default:
        break;
    }
    co_return false;
}

Task<> SugorokuMapViewPresenter::PlayStoryAsync(int episodeId) {
    const auto release = InputBlockController::ForceReleaseTemporary();
    // It is told in front of the map's background.
    const Disposing headers = HideHeaderUI();
    const Disposing showBoard = Disposable([view = _mapView] {
        if (view)
            view->gameObject().SetActive(true);
    });
    _mapView->gameObject().SetActive(false);
    co_await AdvPlayer::PlayImmediatelyAsync(Player::GetOrCreateEpisode(EpisodeCategory::Sugoroku, episodeId));
}

Task<bool> SugorokuMapViewPresenter::FinishGoalAsync() {
    const auto release = InputBlockController::ForceReleaseTemporary();
    co_await Popup().ShowOkPopupAsync(Text::GoalConfirmMessage);
    co_await EndRunAsync(_mapModel->MapMaster->Id);
    co_return true;
}

Task<bool> SugorokuMapViewPresenter::ExecuteQuestionBlockAsync() {
    const auto lot = co_await ApiClient::Create<ISugorokuService>().SugorokuQuestionLotsAsync(_mapModel->MapMaster->Id);
    Player::UpdateStamina(lot);
    _mapModel->QuestionBlockType = lot.QuestionChangeBlockType;
    bool hasLeft = false;
    if (lot.QuestionChangeBlockType >= SugorokuBlockType::Bonus &&
        lot.QuestionChangeBlockType <= SugorokuBlockType::Treasure) {
        const MoveResponse effect{.PowerGrowth = lot.PowerGrowth,
                                  .PowerGrowthCards = lot.PowerGrowthCards,
                                  .Lives = lot.Lives,
                                  .LotsBonusId = lot.LotsBonusId,
                                  .TreasureBoxType = lot.TreasureBoxType,
                                  .RewardIds = {lot.RewardId},
                                  .Inventory = lot.Inventory,
                                  .IsAppliedGrowthBonus = lot.IsAppliedGrowthBonus};
        co_await _blockActionView->PlayParticleAsync(lot.QuestionChangeBlockType, [&]() -> Task<> {
            return Hold([&](Held) -> Task<> {
                _mapView->SetBonusListButtonActive(!lot.Bonuses.empty()); // a live that is given up changes it again
                hasLeft = co_await ExecuteBlockActionAsync(lot.QuestionChangeBlockType, effect);
            });
        });
    }
    co_return hasLeft;
}

Task<bool> SugorokuMapViewPresenter::ExecuteVersusBlockAsync(std::vector<SugorokuLive> lives, bool isStrong) {
    if (lives.empty())
        co_return false;
    const auto live = co_await SelectVSLiveBlockAsync(lives);
    if (live) {
        co_await StartLiveAsync(*live);
        co_return true;
    }
    if (isStrong)
        co_await ExecuteStrongEnemyFinishLiveActionAsync();
    else
        co_await AfterLiveGrowthAsync(SugorokuBlockType::Versus);
    co_return false;
}

// ---- growth

Task<> SugorokuMapViewPresenter::AfterLiveGrowthAsync(SugorokuBlockType playAnimType) {
    const auto growth =
        co_await ApiClient::Create<ISugorokuService>().AfterLiveMemberGrowthAsync(_mapModel->MapMaster->Id);
    co_await ParameterUpAnimationAsync(playAnimType, growth);
}

Task<> SugorokuMapViewPresenter::ParameterUpAnimationAsync(SugorokuBlockType blockType,
                                                           SugorokuMemberGrowthResponse response) {
    _mapView->SetBonusListButtonActive(!response.Bonuses.empty());
    if (response.PowerGrowthCards.empty())
        co_return;
    SugorokuCardPowerUpReflector::ReflectCardParameter(response.PowerGrowthCards);
    co_await _mapView->PlayPowerUpPinAnimation(blockType, response.PowerGrowth, response.IsAppliedGrowthBonus);
}

} // namespace Zav
