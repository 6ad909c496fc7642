#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/lists/FittedList.h"
#include "client/ui/profile/HonorIcon.h"
#include "client/ui/rewards/RewardListView.h"

namespace Zav {

/// Combines rewards with the same category and id, in the order of their first occurrence.
std::vector<Reward> MergeRewards(std::span<const Reward> rewards);

/// Shows one or more rewards.
class RewardListPopup : public ZavPopupContentBase {
  public:
    /// Shows what the player has received, with sparks and a chime. Completes when the popup is closed, or at once
    /// without rewards. `onShow` is called when it is open.
    static Task<> ShowAsync(GameText title, GameText message, std::vector<Reward> receivedItems,
                            std::function<void(RewardListPopup&)> onShow = nullptr);
    /// Shows what the player can receive, without celebrating it.
    static Task<> ShowOfferAsync(GameText title, std::vector<Reward> rewards);

    MORE_FIELDS(ZavPopupContentBase, _message, _listFrame, _itemList, _singleRewardIcon, _singleHonorIcon,
                _singleRewardText, _sparks)

  private:
    using ZavPopupContentBase::ShowAsync;
    static Task<Ptr<RewardListPopup>> CreateAsync(GameText title, GameText message, std::vector<Reward> rewards,
                                                  bool isReceived);
    void Fill(const std::string& message, std::vector<Reward> rewards);

    Ptr<Label> _message;
    Ptr<FittedList> _listFrame;
    Ptr<RewardListView> _itemList;
    Ptr<RewardIcon> _singleRewardIcon;
    Ptr<HonorIcon> _singleHonorIcon;
    Ptr<Label> _singleRewardText; ///< its parent contains the whole layout for a single reward
    Ptr<GameObject> _sparks;
};

} // namespace Zav
