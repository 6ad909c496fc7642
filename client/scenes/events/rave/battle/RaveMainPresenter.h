#pragma once
#include "client/scenes/events/rave/battle/RaveBackgroundModule.h"
#include "client/scenes/events/rave/battle/RaveBattle.h"
#include "client/scenes/events/rave/battle/RaveMainAnimationDirector.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

/// The show of one turn: the audience votes on the song, the members and the performance. If the player skips it, only
/// the result of the whole battle is shown.
class RaveMainPresenter : public RaveMainPresenterBase {
  public:
    MODULES(RaveMainPresenterBase, _stage)

    Task<> OpenAsync() override;
    Task<> FinishOpenAsync() override;

    MORE_FIELDS(RaveMainPresenterBase, own(_raveMainAnimationDirector), _playerColor, _enemyColor)

  protected:
    Task<> InitializeInternalAsync() override;

  private:
    Task<> PrepareAsync();
    Task<> DressAsync();
    Task<> ShowAsync();
    Task<> PlayPreviewOfWinnerAsync(int resultStatus);
    Task<> SkipAsync();

    Ptr<RaveBackgroundModule> _stage;
    Ptr<RaveMainAnimationDirector> _raveMainAnimationDirector;
    Color _playerColor{1, 0, 0, 1}, _enemyColor{0, 0, 1, 1};
    Zarodor::AutoCancellationTokenSource _previewCanceller{*this};
};

} // namespace Zav
