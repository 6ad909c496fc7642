#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/controls/LoopText.h"
#include "client/ui/controls/MultiPageSelector.h"
#include "client/ui/controls/RichToggle.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/lists/ScrollPositionMemory.h"
#include "client/ui/rewards/RewardIcon.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/events/EventBingo.h"
#include "shared/masters/BingoCardMaster.h"

namespace Zav {

/// The rows for a type of card, by the card from which each holds. Each has rewards of its own.
std::vector<BingoCardMaster::Row> GetBingoPhases(BingoCardType type);
Reward ToReward(const BingoRewardMaster& row);
/// What a full card earns.
std::optional<Reward> FindCompleteReward(const BingoCardMaster& card);

/// Whether the player holds the item that special cards cost.
bool HasSpecialCard();

// ---- what can be won

struct BingoRewardPhaseSelectData {
    BingoCardMaster::Row Master, NextMaster; ///< the last phase has no next one
    int CardNumber = 0;                      ///< that the player has now
    BingoCardType CardType = BingoCardType::Normal;
};

class BingoRewardPhaseSelectButton : public MultiPageSelectorCell<BingoRewardPhaseSelectData> {
  public:
    static constexpr std::string_view TemplatePath = "ui/events/bingo/PhaseButton";

    const Event<>& OnClick() const override { return _button->OnClick(); }
    /// Earlier phases cannot be selected.
    void UpdateContent(const BingoRewardPhaseSelectData& data, bool isSelected) override;

    FIELDS(own(_button), _selectedLabel, _unselectedLabel)

  private:
    Ptr<Button> _button;
    Ptr<Label> _selectedLabel; ///< its parent marks the selected phase
    Ptr<Label> _unselectedLabel;
};

class BingoRewardPhaseSelector : public MultiPageSelector<BingoRewardPhaseSelectButton, BingoRewardPhaseSelectData> {};

struct BingoRewardCellModel {
    BingoRewardMaster::Row Master;
    int RemainingNum = 0; ///< how often the card still pays it
};

class BingoRewardCell : public Zarodor::List::ListItemViewBase<BingoRewardCellModel> {
  public:
    void UpdateData(const BingoRewardCellModel& data) override;

    FIELDS(_itemIcon, _amount, _amountInBox, _rewardName)

  private:
    Ptr<RewardIcon> _itemIcon;
    Ptr<Label> _amount, _amountInBox;
    Ptr<LoopText> _rewardName;
    Zarodor::AutoCancellationTokenSource _iconCanceller{*this}, _rewardNameLoopTextCanceller{*this};
};

class BingoRewardList : public Zarodor::List::VerticalGridListManager<BingoRewardCell, BingoRewardCellModel> {};

/// The rewards of all cards, and which of them the current one still has.
class BingoRewardConfirmPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(BingoCardTypeData cardTypeData);

    MORE_FIELDS(ZavPopupContentBase, _cardNumber, _phaseSelector, _categoryToggleBase, _rewardList, _cardTypeTab)

  private:
    /// The index of a phase, and a category.
    using Selection = std::pair<int, BingoRewardCategory>;

    void BindCardTypes();
    void BindCategories();
    void RenderView(const BingoModel& model);
    std::vector<BingoRewardCellModel> GetRewards(const Selection& selection) const;

    Ptr<Label> _cardNumber;
    Ptr<BingoRewardPhaseSelector> _phaseSelector;
    Ptr<RichToggle> _categoryToggleBase;
    Ptr<BingoRewardList> _rewardList;
    Ptr<Tab> _cardTypeTab;

    BingoCardTypeData _data;
    BingoCardType _shownType = BingoCardType::Normal;
    int _currentPhase = 0; ///< that of the player's card
    Selection _selection{0, BingoRewardCategory::Bingo};
    Subject<Selection> _onSelected;
};

// ---- what was won

class RewardWithName : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/events/bingo/RewardWithName";

    void Render(const Reward& reward);

    FIELDS(_icon, _name, _amount)

  private:
    Ptr<RewardIcon> _icon;
    Ptr<Label> _name, _amount;
};

/// The rewards of a draw by their category.
class BingoAcquiredRewardsPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open. `rewards` are counts by row; unknown rows are left out.
    Task<> ShowAsync(OrderedMap<int, int> rewards);

    MORE_FIELDS(ZavPopupContentBase, _rewardsContainers, copied(_rewardViewBase))

  private:
    std::vector<Ptr<Transform>> _rewardsContainers; ///< by category; the parent is hidden with it
    Ptr<RewardWithName> _rewardViewBase;
};

} // namespace Zav
