/*
 * Shows an offer's reward, or a placeholder icon and name while a secret shop has not yet given it
 * out.
 */
#include "client/ui/stocks/ExchangeItemSubView.h"

#include "client/data/player/Player.h"
#include "client/ui/rewards/RewardIcon.h"

COMPONENT(Zav::ExchangeItemSubView)

namespace Zav {

void ExchangeItemSubView::UpdateData(ExchangeItemMaster::Row master, std::optional<Reward> exchangedReward) {
    const auto shop = master->Exchange();
    const bool isSecret = shop->IsSecret && !exchangedReward;
    // Without a received reward, the offer's reward is resolved for the current player.
    const Reward reward = exchangedReward ? *exchangedReward : master->ToReward(*Player::Data());
    _icon->SetIconAsync(reward, false, _loadIconCanceller.Token()).Forget();
    _icon->gameObject().SetActive(!isSecret);
    _secretIcon->SetActive(isSecret);
    _name->SetText(isSecret ? shop->SecretName : reward.NameAndNum());
    // Only x changes, to `_rewardIconPosX` for stocks and 0 otherwise, so a reused view returns to
    // the centre position.
    for (const auto& rect : {_iconRect, _secretIconRect})
        if (rect)
            rect->SetAnchoredPosition(
                {reward.Category == RewardCategory::Stock ? _rewardIconPosX : 0, rect->AnchoredPosition().y});
}

const Event<>& ExchangeItemSubView::OnClickIcon() const { return _icon->OnClick(); }

} // namespace Zav
