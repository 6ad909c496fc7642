#pragma once
#include "client/live/prelive/PreLiveModule.h"
#include "client/ui/cards/CardIcon.h"
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

class ChartInfoView;
class DeckPowerGauge;
class DeckPowerView;
struct LiveStartSugorokuInfo;

/// The last screen before a live of the board. The deck is that of the run; the player can choose handicaps.
class SugorokuDeckSelectPresenter : public StandardSceneBase {
  public:
    MODULES(StandardSceneBase, ForceUnload(_preLiveModule))

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo);
    Task<> FinishOpenAsync() override;

    MORE_FIELDS(StandardSceneBase, _handicapButton, _handicapButtonText, many(8, _cardIcons), many(8, _emptyIcons),
                _emptySprite, _lockedSprite, _chartInfoView, _gaugeView, _deckPowerView, _clubDetailButton,
                _passiveSkillListButton)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }

  private:
    void ShowCards();
    void SetDeckData();
    Task<> ShowHandicapsAsync();
    void UpdateStartButton();
    Task<> StartAsync();

    LiveStartSugorokuInfo& Info() const;

    Ptr<PreLiveModule> _preLiveModule;
    Ptr<Button> _handicapButton, _clubDetailButton, _passiveSkillListButton;
    Ptr<Label> _handicapButtonText;
    std::vector<Ptr<CardIcon>> _cardIcons; ///< by slot: the main cards come first
    std::vector<Ptr<Image>> _emptyIcons;
    std::shared_ptr<Sprite> _emptySprite, _lockedSprite;
    Ptr<ChartInfoView> _chartInfoView;
    Ptr<DeckPowerGauge> _gaugeView;
    Ptr<DeckPowerView> _deckPowerView;

    std::shared_ptr<LiveStartInfo> _startInfo;
    bool _isStarting = false;
};

} // namespace Zav
