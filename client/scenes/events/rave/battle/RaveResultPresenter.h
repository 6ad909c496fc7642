#pragma once
#include "client/scenes/events/rave/battle/RaveBackgroundModule.h"
#include "client/scenes/events/rave/battle/RaveBattle.h"
#include "client/scenes/events/rave/battle/RaveMusicResultDialog.h"

namespace Zav {

/// How a turn was decided. It leads to the next turn, or to the last results.
class RaveResultPresenter : public RaveMainPresenterBase {
  public:
    MODULES(RaveMainPresenterBase, _stage)

    Task<> FinishOpenAsync() override;

    MORE_FIELDS(RaveMainPresenterBase, _dialog, _skipButton)

  protected:
    Task<> InitializeInternalAsync() override;

  private:
    Task<> ContinueAsync();
    Task<> PlayNextTurnAsync();

    Ptr<RaveBackgroundModule> _stage; ///< stays for the next turn
    Ptr<RaveMusicResultDialog> _dialog;
    Ptr<Button> _skipButton;
};

} // namespace Zav
