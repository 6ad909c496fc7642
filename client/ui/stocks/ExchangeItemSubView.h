#pragma once
#include "client/Namespace.h"
#include "engine/ui/Event.h"
#include "engine/ui/Label.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/ExchangeMaster.h"

namespace Zav {

class RewardIcon;

/// What an offer of an exchange shop gives: its icon and name. Secret shops keep both to themselves.
class ExchangeItemSubView : public Component {
  public:
    static constexpr std::string_view MadeFrom = "ui/stocks/ExchangeItemSubView";

    /// With the reward that was received, it is shown even in a secret shop.
    void UpdateData(ExchangeItemMaster::Row master, std::optional<Reward> exchangedReward = {});
    /// The name that is shown.
    const std::string& Name() const { return _name->Text(); }
    /// A tap on the icon, whose long press opens the details of the reward.
    const Event<>& OnClickIcon() const;

    FIELDS(_icon, _secretIcon, _name, optional(_iconRect), optional(_secretIconRect), _rewardIconPosX)

  private:
    Ptr<RewardIcon> _icon;
    Ptr<GameObject> _secretIcon;
    Ptr<Label> _name;
    Ptr<RectTransform> _iconRect, _secretIconRect; ///< move aside for stocks, where the template says so
    float _rewardIconPosX = 0;
    Zarodor::AutoCancellationTokenSource _loadIconCanceller{*this};
};

} // namespace Zav
