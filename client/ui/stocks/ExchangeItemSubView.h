#pragma once
#include "client/Namespace.h"
#include "engine/ui/Event.h"
#include "engine/ui/Label.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/ExchangeMaster.h"

namespace Zav {

class RewardIcon;

/// The icon and name of an offer's reward. Secret shops hide both.
class ExchangeItemSubView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/stocks/ExchangeItemSubView";

    /// With `exchangedReward`, the received reward is shown even in a secret shop.
    void UpdateData(ExchangeItemMaster::Row master, std::optional<Reward> exchangedReward = {});
    /// The displayed name.
    const std::string& Name() const { return _name->Text(); }
    /// Fires when the icon is tapped. A long press opens the details of the reward.
    const Event<>& OnClickIcon() const;

    FIELDS(_icon, _secretIcon, _name, optional(_iconRect), optional(_secretIconRect), _rewardIconPosX)

  private:
    Ptr<RewardIcon> _icon;
    Ptr<GameObject> _secretIcon;
    Ptr<Label> _name;
    Ptr<RectTransform> _iconRect, _secretIconRect; ///< moved sideways for stocks, if the template defines that
    float _rewardIconPosX = 0;
    Zarodor::AutoCancellationTokenSource _loadIconCanceller{*this};
};

} // namespace Zav
