#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/ui/modules/BackButtonModule.h"
#include "engine/animation/TimelineDirector.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/ChampionshipMaster.h"

namespace Zav {

/// The way into the special stage. Its timeline says when the controls may appear.
class ChampionshipExhibitionTopAnimator : public Component {
  public:
    void Initialize() { _canShowUIs = false; }
    void ShowUIForSignal() { _canShowUIs = true; }
    /// Completes when the controls may appear; the timeline goes on.
    Task<> PlayAsync(CancellationToken cancellationToken);

    FIELDS(own(_topAnimator))

  private:
    Ptr<TimelineDirector> _topAnimator;
    bool _canShowUIs = false;
};

/// The entrance of a championship's special stage, behind the cup.
class ChampionshipExhibitionTopPresenter : public FadeModuleBase {
  public:
    MODULES(FadeModuleBase, _backButtonModule)

    using FadeModuleBase::InitializeAsync;
    /// `master` is the championship of the special stage.
    Task<> InitializeAsync(ChampionshipMaster::Row master);
    Task<> FinishOpenAsync() override;

    MORE_FIELDS(FadeModuleBase, _fadeCover, _animator, _uiCanvas, _liveButton, _banner, _bannerPosTrans, _animCamera)

  private:
    void PlaceBanner();

    Ptr<BackButtonModule> _backButtonModule;
    Ptr<Image> _fadeCover;
    Ptr<ChampionshipExhibitionTopAnimator> _animator;
    Ptr<CanvasGroup> _uiCanvas;
    Ptr<Button> _liveButton;
    Ptr<RawImage> _banner;
    Ptr<Transform> _bannerPosTrans; ///< where the banner belongs in the scene that `_animCamera` shows
    Ptr<Camera> _animCamera;
    ChampionshipMaster::Row _master;
};

} // namespace Zav
