// The way back from a live: what was won, then the next block or tour.
#include "client/app/popups/Popup.h"
#include "client/app/popups/SimplePopup.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/tutorial/BeginnerMissionNavigationDisplayManager.h"
#include "client/scenes/challenges/quest/QuestMapPresenter.h"
#include "client/scenes/challenges/quest/map/QuestMapBlockListView.h"
#include "client/scenes/challenges/quest/map/QuestMapCarousel.h"
#include "client/ui/rewards/ConvertedRewardsPopup.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/RewardMaster.h"

namespace Zav {

using Text = DefinedGameTextType;
using Zarodor::Input::InputBlockController;

Task<> QuestMapPresenter::FinishOpenAsync() {
    // The member is emptied as it is read, so the same rewards are shown only once. Without a won
    // inventory, the result part is skipped and the screen just finishes opening.
    if (const auto won = std::exchange(_won, nullptr);
        won && !co_await TryAsync(*this, [this, won] { return ShowResultAsync(won); })) {
        // A failed result may have stopped at any step, for example in CompleteMapAsync with
        // _isMovingOn still true. The flags are therefore cleared and the map redrawn from current
        // data before the normal opening goes on.
        _isMovingOn = false;
        _model->ResetProceedBlockFlag();
        _model->UpdateCurrentData();
        _model->ResetBlockIndex();
        UpdateView();
    }
    co_await FinishOpenAndAwaitTipsAsync();
    // Cleared while it is read, so the message is not repeated at the next opening.
    if (std::exchange(_retryLotteryFlag, false))
        co_await Popup().ShowOkPopupAsync(Text::RetryLotteryMusicFilter);
    BeginnerMissionNavigationDisplayManager::ShowTutorialPopupAsync(TutorialButtonType::Popup_Select_Quest).Forget();
}

Task<> QuestMapPresenter::ShowResultAsync(std::shared_ptr<const Inventory> won) {
    {
        // The inner scope ends this block before the popups, which the player has to close.
        const auto block = InputBlockController::BlockWithUsing();
        co_await _view->PlayRewardAnimationAsync();
    }
    // A copy, because UpdateCurrentData below runs only after the popups. Its status tells whether
    // the block had been cleared before this live: Cleared gives the loop rewards, any other
    // status the first ones.
    const QuestBlockData played = _model->CurrentBlock(); // still in its old state
    std::vector<Reward> rewards;
    for (const auto& row : played.Status == QuestBlockUnlockStatus::Cleared ? played.Master->LoopRewards()
                                                                            : played.Master->FirstRewards())
        rewards.push_back(ToReward(*row));
    co_await RewardListPopup::ShowAsync(Format(Text::QuestRewardTitleFormat, played.Master->BlockName()), "",
                                        std::move(rewards));
    co_await ConvertedRewardsPopup::ShowAsync(*won);

    // Held to the end of the method, so the scroll in ProceedAsync cannot be disturbed.
    // CompleteMapAsync lifts it for its own popup.
    const auto block = InputBlockController::BlockWithUsing();
    _model->UpdateCurrentData();
    UpdateView();
    if (_model->NeedsProceedBlock)
        co_await ProceedAsync();
    if (_model->CurrentBlock().Status == QuestBlockUnlockStatus::Locked) { // the tour has begun anew meanwhile
        _model->ResetBlockIndex();
        UpdateView();
    }
    if (_model->JustCompletedMap)
        co_await CompleteMapAsync();
}

Task<> QuestMapPresenter::ProceedAsync() {
    constexpr float ScrollSeconds = 1;
    // Stays on the last block: with 5 blocks and index 4 selected, min(5, 4) gives 4.
    const int nextIndex = std::min(_model->SelectedIndex + 1, int(_model->BlockData.size()) - 1);
    co_await _view->PlayProceedAsync(nextIndex);
    _model->ResetProceedBlockFlag();
    SetQuestStartButton();
    UpdateMissionPanel();
    _view->ScrollTo(nextIndex, ScrollSeconds);
    // ScrollTo is not awaited, so this waits for the same time and keeps the caller's input block
    // until the scroll is over.
    co_await Delay(ScrollSeconds, DestroyToken());
}

Task<> QuestMapPresenter::CompleteMapAsync() {
    _isMovingOn = true;
    const auto completed = _model->CurrentMap;
    const int nextPosition = std::min(_model->SelectedMapIndex() + 1, int(_model->QuestMapMasters.size()) - 1);
    // Kept as a row and not as a position, because SetStatus below reorders the list.
    const auto next = _model->QuestMapMasters.at(size_t(nextPosition));
    _carousel->Select(nextPosition);

    const auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
    co_await popup->AddTextAsync(Text::ClearTourLastBlockMessage);
    co_await popup->AddOKButtonAsync();
    {
        // ShowResultAsync still holds its input block here, and the player must be able to press
        // OK.
        const auto unblocked = InputBlockController::ForceReleaseTemporary();
        co_await popup->ShowAsync();
        co_await popup->WaitHideAsync();
    }
    _model->ChangeMap(next);
    _model->SetStatus(_statuses, false); // now the completed tour moves to the end of the list
    _carousel->SetData(_model->MapData());
    // The completed one is missing if it has just ended.
    const int completedPosition = _model->IndexOf(completed), position = std::max(_model->IndexOf(next), 0);
    // Shows whichever of the two tours stands first. With the completed one at 4 and the next at
    // 2, the target is 2; with the completed one gone (-1), the next tour's position is taken
    // alone.
    const int target = completedPosition < 0 ? position : std::min(completedPosition, position);
    _carousel->Jump(target);
    _model->ChangeMap(target);
    co_await ReloadMapAsync();
    _isMovingOn = false;
}

} // namespace Zav
