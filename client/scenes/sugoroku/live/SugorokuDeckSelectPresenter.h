#pragma once
#include "client/live/prelive/deckselect/DeckSelectSceneBase.h"
#include "client/ui/cards/CardIcon.h"

namespace Zav {

class ChartInfoView;
class DeckPowerGauge;
class DeckPowerView;
struct LiveStartSugorokuInfo;

/// The last screen before a live of the board. The deck is that of the run; the player can choose handicaps.
class SugorokuDeckSelectPresenter : public DeckSelectSceneBase {
  public:
    using DeckSelectSceneBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo);
    /// Whether the deck has what the handicaps demand.
    static bool GetCanStartLiveFlag(const LiveStartSugorokuInfo& sugorokuInfo);

    MORE_FIELDS(DeckSelectSceneBase, _handicapButton, _handicapButtonText, many(8, _cardIcons), many(8, _emptyIcons),
                _emptySprite, _lockedSprite, _chartInfoView, _gaugeView, _deckPowerView, _clubDetailButton,
                _passiveSkillListButton)

  protected:
    bool CanStart() const override;
    void UpdateButtons() override;
    Task<> StartAsync() override;

  private:
    void ShowCards();
    void SetDeckData();
    Task<> ShowHandicapsAsync();

    LiveStartSugorokuInfo& Info() const;

    Ptr<Button> _handicapButton, _clubDetailButton, _passiveSkillListButton;
    Ptr<Label> _handicapButtonText;
    std::vector<Ptr<CardIcon>> _cardIcons; ///< by slot: the main cards come first
    std::vector<Ptr<Image>> _emptyIcons;
    std::shared_ptr<Sprite> _emptySprite, _lockedSprite;
    Ptr<ChartInfoView> _chartInfoView;
    Ptr<DeckPowerGauge> _gaugeView;
    Ptr<DeckPowerView> _deckPowerView;
};

} // namespace Zav
