#pragma once
#include "client/app/screens/OpenScreen.h"
#include "client/live/prelive/deckselect/DeckSelectSceneBase.h"

namespace Zav {

class CardIcon;
class DeckPowerGauge;
class LiveStartAllStarDeckInfoBase;
class Swapper;
class TowerBonusView;

/// The base of screens on which a deck of 16 cards is formed, and its live starts. A derived screen shows the bonuses
/// and sets the scale of the gauge.
class AllStarUnitDeckSelectBase : public DeckSelectSceneBase {
  public:
    MORE_FIELDS(DeckSelectSceneBase, _bonusView, _recommendButton, _swapper, many(16, _mainCards), _gaugeView,
                _deckPowerText, _clubDetailButton, optional(_passiveSkillListButton))

  protected:
    using DeckSelectSceneBase::InitializeAsync;
    /// Loads the deck first. `category` is what the header shows above the names of the deck's screens.
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo, std::shared_ptr<LiveStartAllStarDeckInfoBase> deck,
                           std::string category);

    /// Opens the screen for choosing the card in a slot.
    virtual Task<> LoadSceneDeckCardSelectAsync(int index) = 0;
    template <class CardSelect> Task<> LoadCardSelectAsync(int index) const {
        return OpenScreenAsync<CardSelect>(_allStarDeckInfo, index, _category);
    }

    /// `maxValue` is the power of a full gauge. Each mark has its position on the gauge, from 0 to 1, and its name.
    void SetGaugeScales(float maxValue, const std::vector<std::pair<float, std::string>>& scales);

    bool CanStart() const override;
    Task<> StartAsync() override;

    Ptr<TowerBonusView> _bonusView;

  private:
    void ShowDeck();
    void RenderGauges(const LiveStartAllStarDeckInfoBase& allStarDeckInfo);
    void TapSlot(int index);
    Task<> RecommendAsync();

    Ptr<Button> _recommendButton, _clubDetailButton, _passiveSkillListButton;
    Ptr<Swapper> _swapper;
    std::vector<Ptr<CardIcon>> _mainCards; ///< by slot
    Ptr<DeckPowerGauge> _gaugeView;
    Ptr<Label> _deckPowerText;

    std::shared_ptr<LiveStartAllStarDeckInfoBase> _allStarDeckInfo;
    std::string _category;
};

} // namespace Zav
