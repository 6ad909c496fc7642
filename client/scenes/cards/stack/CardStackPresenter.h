#pragma once
#include "client/scenes/cards/ISingleCardPresenter.h"
#include "client/ui/screens/StandardSceneBase.h"

namespace engine {
class Animation;
}

namespace Shared {
struct UpgradeCardResponse;
}

namespace Zav {

class CardStackView;
class DiffObjectContainer;
class RequiredStockList;
class SDCharacter;

/// Extra training: increases a card's stack count step by step, using duplicate cards or the item that replaces them.
class CardStackPresenter : public StandardSceneBase, public ISingleCardPresenter {
  public:
    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<Card> card) override;

    MORE_FIELDS(StandardSceneBase, _view, _cells, _character, _requiredStockList, _executeButton, _animation,
                _cardImages, _cardColorImage, _nextTexts)

  protected:
    std::string BackgroundTexturePath() const override { return "ondemand/background/bg_ex_training.jpg"; }

  private:
    void ShowRequirements();
    Task<> StackAsync();
    Task<bool> ConfirmAsync();
    Task<> PlayAnimationAsync();
    Task<> MoveFigureAsync();
    Task<> AnnounceUnlockedFunctionAsync();

    Ptr<CardStackView> _view;
    std::vector<Ptr<DiffObjectContainer>> _cells; ///< by stack count
    Ptr<SDCharacter> _character;
    Ptr<RequiredStockList> _requiredStockList;
    Ptr<Button> _executeButton;
    Ptr<Animation> _animation; ///< played after each step
    std::vector<Ptr<Image>> _cardImages;
    Ptr<Image> _cardColorImage;
    std::vector<Ptr<Label>> _nextTexts; ///< by stack count

    std::shared_ptr<Card> _card;
    bool _isStacking = false;
};

} // namespace Zav
