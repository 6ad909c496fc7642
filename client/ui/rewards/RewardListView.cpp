#include "client/ui/rewards/RewardListView.h"

COMPONENT(Zav::RewardListCell)
COMPONENT(Zav::RewardListCellWithName)
COMPONENT(Zav::RewardListView)

namespace Zav {

void RewardListCell::UpdateData(const Reward& data) {
    _rewardIcon->SetIconAsync(data, false, _loadIconCanceller.Token()).Forget();
}

void RewardListCellWithName::UpdateData(const Reward& data) {
    RewardListCell::UpdateData(data);
    _itemName->SetText(data.NameAndNum());
}

} // namespace Zav
