#pragma once
#include "client/data/player/AutoTraining.h"
#include "engine/core/Task.h"

namespace Zav {

class AutoTrainingResultModule;

/// The flow behind the button for automatic training. It loads the modules over the screen with the button.
class AutoTrainingPresentationLogic {
  public:
    /// Requests the status, which is published by `AutoTrainingRepository::OnAutoTrainingStatusChanged`.
    static Task<> InitializeAsync();
    /// Call when the button was tapped. Further taps are ignored until the flow has ended.
    static Task<> OnInputAutoTraining();

  private:
    /// Whether the player starts a training, and the ids of the cards.
    using Choice = std::pair<bool, std::vector<int>>;

    static Task<> AnswerTapAsync();
    static Task<Choice> SelectAutoTrainingDeckAsync();
    static Task<> RequestStartAutoTraining(std::vector<int> autoTrainingCardIds);
    /// Returns whether to stop the training, and whether it has earned anything.
    static Task<std::pair<bool, bool>> ConfirmInterruptAutoTraining(AutoTrainingStatusPtr statusModel);
    /// Shows the result, and asks how to continue. With `isPassedMinRewardTime` a missing result is an error.
    static Task<Choice> FinishAutoTraining(bool isPassedMinRewardTime);
    static Task<Choice> ShowResultAsync(Ptr<AutoTrainingResultModule> module, AutoTrainingResultModel result);
};

} // namespace Zav
