#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/rewards/RewardIcon.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/SlotMasters.h"

namespace Zav {

/// The symbols that win a prize, and the prize for the smallest bet.
class SlotRewardListPopupPanelCell : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/events/slot/RewardCell";

    void Initialize(SlotRewardMaster::Row master);

    FIELDS(_reelIcons, _reelParent, _rewardIcon, _badMessageObj, _richRewardNumText)

  private:
    std::vector<Ptr<RawImage>> _reelIcons;
    Ptr<GameObject> _reelParent;
    Ptr<RewardIcon> _rewardIcon;
    Ptr<GameObject> _badMessageObj; ///< replaces the symbols of a loss
    Ptr<Label> _richRewardNumText;  ///< the amount of a jackpot
};

/// The prizes of one result: jackpot, win or loss.
class SlotRewardListPopupPanel : public Component {
  public:
    void Initialize(std::vector<SlotRewardMaster::Row> data);

    FIELDS(_container, _baseCell)

  private:
    Ptr<RectTransform> _container;
    Ptr<SlotRewardListPopupPanelCell> _baseCell;
};

class SlotRewardListPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;

    MORE_FIELDS(ZavPopupContentBase, _panels)

  private:
    std::vector<Ptr<SlotRewardListPopupPanel>> _panels; ///< by result
};

} // namespace Zav
