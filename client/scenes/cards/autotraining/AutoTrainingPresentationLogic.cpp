/*
 * Runs the flow behind one tap. It requests the current status and, depending on it, shows the
 * result of a finished training, offers to stop a running one, or lets the player pick a deck.
 * These branches lead to a `Choice`, and `AnswerTapAsync` starts a training if its flag is set, so
 * a new training can follow straight from the result of the last one. The completion timer is
 * cancelled before a training is finished, and set again once one has started.
 */
#include "client/scenes/cards/autotraining/AutoTrainingPresentationLogic.h"

#include "client/app/popups/Popup.h"
#include "client/app/screens/TemporaryModule.h"
#include "client/data/player/Player.h"
#include "client/scenes/cards/autotraining/AutoTrainingDeckSelectModule.h"
#include "client/scenes/cards/autotraining/AutoTrainingInterruptionConfirmModule.h"
#include "client/scenes/cards/autotraining/AutoTrainingResultModule.h"
#include "framework/extensions/CollectionExtensions.h"

namespace Zav {
namespace {

PerLogin<bool> isRunning;

} // namespace

Task<> AutoTrainingPresentationLogic::InitializeAsync() {
    co_await AutoTrainingRepository::RequestAutoTrainingStatusAsync(true);
}

Task<> AutoTrainingPresentationLogic::OnInputAutoTraining() {
    if (std::exchange(*isRunning, true))
        co_return;
    // Clears the flag however the flow ends. It is created after the check, because a rejected tap
    // would otherwise clear the flag of the flow that is still running.
    const Disposing end{Disposable([] { isRunning = false; })};
    co_await AnswerTapAsync();
}

Task<> AutoTrainingPresentationLogic::AnswerTapAsync() {
    const auto status = co_await AutoTrainingRepository::RequestAutoTrainingStatusAsync(true);
    if (!status)
        co_return co_await Popup().ShowOkPopupAsync("Failed to Retrieve Independent Practice State");

    // Starts as false without ids, and stays so if the player lets the running training go on.
    Choice choice;
    if (status->IsOver())
        choice = co_await FinishAutoTraining(true);
    else if (status->IsAutoTrainingRunning()) {
        const auto [isInterrupted, hasEarned] = co_await ConfirmInterruptAutoTraining(status);
        if (isInterrupted)
            choice = co_await FinishAutoTraining(hasEarned);
    } else
        choice = co_await SelectAutoTrainingDeckAsync();
    if (choice.first)
        co_await RequestStartAutoTraining(std::move(choice.second));
}

Task<AutoTrainingPresentationLogic::Choice> AutoTrainingPresentationLogic::SelectAutoTrainingDeckAsync() {
    const auto [isSelected, deckId] = co_await UseModuleAsync<AutoTrainingDeckSelectModule>(
        [](AutoTrainingDeckSelectModule& module) { module.Initialize(); },
        [](Ptr<AutoTrainingDeckSelectModule> module) { return module->WaitSelectDeckAsync(); });
    // An unknown deck, or one whose number of main cards isn't exactly `MaxCards`, counts as no
    // choice even if the player confirmed it.
    const auto deck = Zarodor::Extensions::GetOrDefault(Player::Data()->UserDecks, deckId);
    if (!deck || deck->MainCardIds().size() != AutoTrainingConst::MaxCards)
        co_return Choice();
    // The ids are passed on even after a cancellation, so callers must look at the flag first.
    co_return Choice(isSelected, deck->MainCardIds());
}

Task<> AutoTrainingPresentationLogic::RequestStartAutoTraining(std::vector<int> autoTrainingCardIds) {
    const auto status = co_await AutoTrainingRepository::RequestStartAutoTraining(std::move(autoTrainingCardIds));
    if (status)
        AutoTrainingCompletionTimer::SetTimer(status->TrainingCompleteDateTime);
}

Task<std::pair<bool, bool>>
AutoTrainingPresentationLogic::ConfirmInterruptAutoTraining(AutoTrainingStatusPtr statusModel) {
    const bool isInterrupted = co_await UseModuleAsync<AutoTrainingInterruptionConfirmModule>(
        [statusModel](AutoTrainingInterruptionConfirmModule& module) {
            module.Initialize(statusModel->TrainingCompleteDateTime, statusModel->TrainingCards);
        },
        [](Ptr<AutoTrainingInterruptionConfirmModule> module) { return module->WaitSelectAsync(); });
    // Evaluated after the answer, since a reward may have become due while the question was open.
    co_return std::pair(isInterrupted, HasEarnedReward(statusModel->TrainingCompleteDateTime));
}

Task<AutoTrainingPresentationLogic::Choice>
AutoTrainingPresentationLogic::FinishAutoTraining(bool isPassedMinRewardTime) {
    AutoTrainingCompletionTimer::Cancel();
    const auto result = co_await AutoTrainingRepository::RequestFinishAutoTraining();
    if (result)
        co_return co_await UseModuleAsync<AutoTrainingResultModule>(
            [result](AutoTrainingResultModule& module) { module.Initialize(*result); },
            [result](Ptr<AutoTrainingResultModule> module) { return ShowResultAsync(module, *result); });
    // A training stopped before its first reward may have no result, so that case ends without a
    // message.
    if (isPassedMinRewardTime)
        co_await Popup().ShowOkPopupAsync("Failed to Retrieve Independent Practice Results");
    co_return Choice();
}

Task<AutoTrainingPresentationLogic::Choice>
AutoTrainingPresentationLogic::ShowResultAsync(Ptr<AutoTrainingResultModule> module, AutoTrainingResultModel result) {
    co_await module->AnimationAsync();
    // Leaving the deck selection without a choice leads back here, where the buttons of the result
    // are awaited again. Only a cancellation, a repeat or a chosen deck ends the loop.
    while (true) {
        const AutoTrainingResultFinishType next = co_await module->WaitSelectContinueAsync();
        if (next == AutoTrainingResultFinishType::Cancel)
            co_return Choice();
        if (next == AutoTrainingResultFinishType::Continue) {
            // Empty entries are skipped, so the ids move up: cards at 0 and 2 give a list of two.
            std::vector<int> cardIds;
            for (const auto& card : result.ResultCardModels)
                if (card)
                    cardIds.push_back(card->CardAfter.Id);
            co_return Choice(true, std::move(cardIds));
        }
        if (const Choice choice = co_await SelectAutoTrainingDeckAsync(); choice.first)
            co_return choice;
    }
}

} // namespace Zav
