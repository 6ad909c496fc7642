#pragma once
#include "client/scenes/cards/stack/StackSteps.h"
#include "client/ui/controls/LoopText.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/CardAffectionRewardMaster.h"

namespace Zav {

class StockIcon;
class UsingNumberGauge;

class AffectionRewardCellView : public Component {
  public:
    /// A loop reward is granted repeatedly after all others.
    void SetData(int cardAffection, const CardAffectionRewardMaster& rewardMaster, bool isLoopReward);

    FIELDS(_affection, _icon, _received)

  private:
    Ptr<Label> _affection;
    Ptr<StockIcon> _icon;
    Ptr<GameObject> _received;
};

/// The player's bond with a card, and its rewards.
class CardDetailAffectionView : public Component {
  public:
    /// Call once.
    void SetData(const Card& card);

    FIELDS(_currentAffection, _affectionGauge, _rewardCellContainer, copied(_rewardCellBase))

  private:
    Ptr<Label> _currentAffection;
    Ptr<UsingNumberGauge> _affectionGauge;
    Ptr<Transform> _rewardCellContainer;
    Ptr<AffectionRewardCellView> _rewardCellBase;
};

/// A card's extra training.
class CardDetailStackView : public Component {
  public:
    void SetData(const Card& card);
    const Event<>& OnClick() const { return _button->OnClick(); }

    FIELDS(_enableObject, _disableObject, _cells, _character, _skillName, _level, _stockIcon, _button, _nextTexts)

  private:
    Ptr<GameObject> _enableObject, _disableObject; ///< for cards with extra training, and those without
    std::vector<Ptr<DiffObjectContainer>> _cells;  ///< by stack count
    Ptr<SDCharacter> _character;
    Ptr<LoopText> _skillName;
    Ptr<Label> _level;
    Ptr<StockIcon> _stockIcon;
    Ptr<Button> _button;
    std::vector<Ptr<Label>> _nextTexts; ///< by stack count
    Zarodor::AutoCancellationTokenSource _skillNameLoopTextCanceller{*this};
};

} // namespace Zav
