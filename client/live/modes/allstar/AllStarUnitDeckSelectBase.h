#pragma once
#include "client/live/prelive/PreLiveModule.h"
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

class CardIcon;
class DeckPowerGauge;
class LiveStartAllStarDeckInfoBase;
class Swapper;
class TowerBonusView;

/// The base of screens on which a deck of 16 cards is formed, and its live starts.
///
/// A derived screen loads the deck, sets the header, the bonuses and the scale of the gauge, and then awaits
/// `InitializeAsync` of this class.
class AllStarUnitDeckSelectBase : public StandardSceneBase {
  public:
    MODULES(StandardSceneBase, ForceUnload(_preLiveModule))

    using StandardSceneBase::InitializeAsync;
    virtual Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo);
    Task<> FinishOpenAsync() override;

    MORE_FIELDS(StandardSceneBase, _bonusView, _recommendButton, _swapper, many(16, _mainCards), _gaugeView,
                _deckPowerText, _clubDetailButton, optional(_passiveSkillListButton))

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }

    virtual std::shared_ptr<LiveStartAllStarDeckInfoBase> AllStarDeckInfo() const = 0;
    /// Opens the screen for choosing the card in a slot.
    virtual Task<> LoadSceneDeckCardSelectAsync(int index) = 0;

    /// `maxValue` is the power of a full gauge. Each mark has its position on the gauge, from 0 to 1, and its name.
    void SetGaugeScales(float maxValue, const std::vector<std::pair<float, std::string>>& scales);

    Ptr<TowerBonusView> _bonusView;

  private:
    void ShowDeck();
    void UpdateStartButton();
    void TapSlot(int index);
    Task<> RecommendAsync();
    Task<> ShowClubItemsAsync();
    Task<> StartAsync();

    Ptr<PreLiveModule> _preLiveModule;
    Ptr<Button> _recommendButton, _clubDetailButton, _passiveSkillListButton;
    Ptr<Swapper> _swapper;
    std::vector<Ptr<CardIcon>> _mainCards; ///< by slot
    Ptr<DeckPowerGauge> _gaugeView;
    Ptr<Label> _deckPowerText;

    std::shared_ptr<LiveStartInfo> _startInfo;
    bool _isStarting = false;
};

} // namespace Zav
