#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/data/player/AutoTraining.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"

namespace Zav {

class AutoTrainingCardUpgradeAnimation;
class CardUpgradeResultOkButtonView;
class UpgradingLevelView;

/// Shows the cards that reached a new level in a training, one after another.
class AutoTrainingCardUpgradeModule : public FadeModuleBase {
  public:
    Task<> InitializeAsync() override;
    /// Completes when the player has closed the card's animation.
    Task<> ShowAsync(AutoTrainingResultCardModel resultCardModel);

    FIELDS(_titleText, _cardUpgradeAnimation, _upgradingLevelView, _okButton, _backgroundRawImage, _hiddenObjects,
           _backgroundTexturePath)

  private:
    Ptr<Label> _titleText;
    Ptr<AutoTrainingCardUpgradeAnimation> _cardUpgradeAnimation;
    Ptr<UpgradingLevelView> _upgradingLevelView;
    Ptr<CardUpgradeResultOkButtonView> _okButton;
    Ptr<RawImage> _backgroundRawImage;
    std::vector<Ptr<GameObject>> _hiddenObjects; ///< hidden until the background is loaded
    std::string _backgroundTexturePath = "ondemand/background/bg_training.jpg";
};

} // namespace Zav
