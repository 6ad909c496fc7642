#include "client/scenes/cards/autotraining/AutoTrainingPresentationLogic.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

/// A tap on the club's button.
PREVIEW(AutoTraining) { co_await AutoTrainingPresentationLogic::OnInputAutoTraining(); }

} // namespace Zav
