#pragma once
#include "client/data/player/AutoTraining.h"
#include "engine/core/Task.h"

namespace Zav {

class AutoTrainingResultModule;

/// What happens behind the button for automatic training: its modules come and go over the screen with the button.
class AutoTrainingPresentationLogic {
  public:
    /// Requests the status, which `AutoTrainingRepository::OnAutoTrainingStatusChanged` announces.
    static Task<> InitializeAsync();
    /// The button was tapped. Further taps are ignored until the player is back at the button.
    static Task<> OnInputAutoTraining();

  private:
    /// Whether the player wants to train, and with which cards.
    using Choice = std::pair<bool, std::vector<int>>;

    static Task<> AnswerTapAsync();
    static Task<Choice> SelectAutoTrainingDeckAsync();
    static Task<> RequestStartAutoTraining(std::vector<int> autoTrainingCardIds);
    /// Whether to stop the training, and whether it has earned anything.
    static Task<std::pair<bool, bool>> ConfirmInterruptAutoTraining(AutoTrainingStatusPtr statusModel);
    /// Shows the result, and asks how to go on. `isPassedMinRewardTime` says that there must be one.
    static Task<Choice> FinishAutoTraining(bool isPassedMinRewardTime);
    static Task<Choice> ShowResultAsync(Ptr<AutoTrainingResultModule> module, AutoTrainingResultModel result);
};

} // namespace Zav
