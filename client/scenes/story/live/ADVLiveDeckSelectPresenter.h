/*
 * Declares the screen between a story and its live, where the player sees the deck, changes
 * options and starts.
 */
#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

class ChampionshipDeckSelector;
class ChartInfoView;
struct LiveStartInfo;

/// Shows the fixed deck of a story's live, and starts the live.
class ADVLiveDeckSelectPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    // Use this overload to open the screen, since it supplies the live. The `using` keeps the
    // inherited ones from being hidden by it.
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo);

    // `_autoButton` may be missing, so check it before use.
    FIELDS(_startButton, _deckSelector, _chartInfoView, _optionButton, _autoToggle, optional(_autoButton), _autoCover)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }

  private:
    Task<> ShowOptionsAsync();

    Ptr<Button> _startButton, _optionButton, _autoButton;
    Ptr<ChampionshipDeckSelector> _deckSelector;
    Ptr<ChartInfoView> _chartInfoView;
    Ptr<Toggle> _autoToggle;
    Ptr<GameObject> _autoCover;
};

} // namespace Zav
