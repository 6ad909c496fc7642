/*
 * Holds what the result screens after a live have in common. `InitializeAsync` has to run first:
 * it stores the shared result in `_data`, which the other methods read without a check, and then
 * starts the screen's own setup. The same object goes on to the next screen, so scores taken over
 * from the room and the names of finished steps survive the change of screen.
 */
#include "client/live/results/LiveResultPresenterBase.h"

#include "client/api/ActionLog.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/screens/TryAsync.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/results/events/LiveResultEventPresenter.h"
#include "client/live/stage/views/MultiScoreData.h"
#include "client/ui/rewards/ConvertedRewardsPopup.h"

namespace Zav {

Task<> LiveResultPresenterBase::InitializeAsync(std::shared_ptr<LiveResultData> liveResultData) {
    DeepLinkManager::Suspend().AddTo(*this);
    _data = std::move(liveResultData);
    UpdateRoomScores();
    _commonModule->SetData(*_data);
    return InitializeInternalAsync();
}

// Starts at seat 1, so the score in seat 0 stays as it is. With scores {500, 0} and 300 reported
// for the user in seat 1, they become {500, 300} and the result is true; a second call finds
// nothing new and returns false.
bool LiveResultPresenterBase::UpdateRoomScores() {
    if (!_data->MultiScore)
        return false;
    auto& scores = _data->MultiScore->Scores;
    const auto before = scores;
    for (size_t seat = 1; seat < std::min(scores.size(), _holder->Users.size()); ++seat)
        if (const auto play = _holder->PlayData.find(_holder->Users[seat].Id); play != _holder->PlayData.end())
            scores[seat] = play->second.ScoreData.Score;
    return scores != before;
}

Task<bool> LiveResultPresenterBase::TryAsync(std::function<Task<>()> step) {
    return Zav::TryAsync(*this, std::move(step));
}

Task<> LiveResultPresenterBase::TryOnceAsync(std::string name, std::function<Task<>()> step) {
    if (_data->ShownSteps.contains(name))
        co_return;
    // The result is ignored, so a step that failed and was reported counts as shown too. A
    // cancelled step throws past the insertion and runs again next time.
    co_await TryAsync(std::move(step));
    _data->ShownSteps.insert(std::move(name));
}

Task<> LiveResultPresenterBase::ContinueToEventResultAsync() { return ContinueToAsync<LiveResultEventPresenter>(); }

Task<> LiveResultPresenterBase::ShowConvertedRewardsPopup() {
    const auto& inventory = _data->LiveResult.Inventory;
    return inventory ? ConvertedRewardsPopup::ShowAsync(*inventory) : Done();
}

void LiveResultPresenterBase::ReportTutorialStep(TutorialStep step) const {
    if (!TutorialManager::IsTutorialInProgress() || !TutorialManager::IsTutorialV2())
        return;
    using enum TutorialActionType;
    // In a lesson, only the gauge and score steps (10 and 20) are reported as lesson results;
    // experience and bonds (30 and 40) count as live results there too.
    const bool isLesson = _data->LiveStartInfo->IsTutorialLesson && step <= TutorialStep::Score;
    TutorialActionId::SendTutorialActionAsync(isLesson ? TutorialLessonResultV2 : TutorialLiveResultV2, int(step))
        .Forget();
}

} // namespace Zav
