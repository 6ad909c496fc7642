#pragma once
#include "client/scenes/challenges/championship/ChampionshipSceneBase.h"
#include "shared/live/LiveModes.h"

namespace engine {
class Image;
}

namespace Zav {

class ChampionshipTopInTermView;
class ChampionshipTopOutOfTermView;
class HoldButton;

/// The way into a championship. Whoever has played all set lists of their league can hold the cup to reach its special
/// stage.
class ChampionshipTopPresenter : public ChampionshipSceneBase {
  public:
    Task<> InitializeAsync(ChampionshipMaster::Row master) override;
    Task<> FinishOpenAsync() override;

    MORE_FIELDS(ChampionshipSceneBase, _backgroundCover, _preStartTermView, _mainTermView, _cupLogoShowAnimation,
                _cupLogoButton, _frontFadeCover)

  private:
    void Listen(const ChampionshipStatus& status);
    Task<> ShowConditionsAsync();
    void ShowSpecialStageButton();
    Task<> TryEnterSpecialStageAsync(ChampionshipMaster::Row stage);
    Task<> EnterSpecialStageAsync(ChampionshipMaster::Row stage);

    Ptr<GameObject> _backgroundCover; ///< shown before the championship begins
    Ptr<ChampionshipTopOutOfTermView> _preStartTermView;
    Ptr<ChampionshipTopInTermView> _mainTermView;
    Ptr<GameObject> _cupLogoShowAnimation; ///< plays when it is activated
    Ptr<HoldButton> _cupLogoButton;
    Ptr<Image> _frontFadeCover; ///< shown with its parent
    bool _isEntering = false;
};

} // namespace Zav
