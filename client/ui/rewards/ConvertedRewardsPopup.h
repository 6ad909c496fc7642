#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/player/Inventory.h"

namespace Zav {

class ConvertedRewardListView;
class FittedList;

/// Shows which of the granted rewards the server has converted to others.
class ConvertedRewardsPopup : public ZavPopupContentBase {
  public:
    /// Each granted reward with the rewards that it was converted to.
    using Conversions = std::vector<std::pair<Reward, std::vector<Reward>>>;
    /// The granted reward is only set in the first of its rows.
    using Row = std::pair<std::optional<Reward>, Reward>;

    // These complete when the popup is closed, or at once when nothing was converted. `ignoreCard` omits cards.
    static Task<> ShowAsync(const Inventory& inventory, bool ignoreCard = false) {
        return ShowAsync(inventory.ConvertedRewards, ignoreCard);
    }
    static Task<> ShowAsync(Conversions convertedData, bool ignoreCard = false);

    using ZavPopupContentBase::ShowAsync;
    /// Fills a popup that was already created. Completes when it is open.
    Task<> ShowAsync(std::vector<Row> data);

    MORE_FIELDS(ZavPopupContentBase, _helpButton, _listFrame, _listView)

  private:
    Ptr<Button> _helpButton;
    Ptr<FittedList> _listFrame;
    Ptr<ConvertedRewardListView> _listView;
};

} // namespace Zav
