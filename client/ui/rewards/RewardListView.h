#pragma once
#include "client/ui/lists/SelectableList.h"
#include "client/ui/rewards/RewardIcon.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class RewardListCell : public SelectableListItemViewBase<Reward> {
  public:
    void UpdateData(const Reward& data) override;
    const Event<>& OnSelected() override { return _rewardIcon->OnClick(); }

    FIELDS(_rewardIcon)

  private:
    Ptr<RewardIcon> _rewardIcon;
    Zarodor::AutoCancellationTokenSource _loadIconCanceller{*this};
};

class RewardListCellWithName : public RewardListCell {
  public:
    void UpdateData(const Reward& data) override;

    MORE_FIELDS(RewardListCell, _itemName)

  private:
    Ptr<Label> _itemName;
};

/// A scrolling grid of rewards. Its template determines which of the two cell types it uses.
class RewardListView : public SelectableVerticalGridListManager<RewardListCell, Reward> {};

} // namespace Zav
