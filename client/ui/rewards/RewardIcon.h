#pragma once
#include "client/ui/cards/CardIcon.h"
#include "client/ui/stocks/StockIcon.h"
#include "shared/player/Reward.h"

namespace Zav {

/// Shows any reward: cards with a card icon, everything else with a stock icon. Only stocks show their number.
class RewardIcon : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/rewards/RewardIcon";

    /// Completes when the image is loaded. `showPerfectCard` and `enableCardDetail` only apply to cards.
    Task<> SetIconAsync(Reward reward, bool showPerfectCard = false, CancellationToken cancellationToken = {},
                        bool hideStockNum = false, bool enableCardDetail = true,
                        RowOf<MissionDetailMaster> missionDetail = nullptr);

    /// Fires when the icon is tapped. Listeners are kept when the reward changes.
    const Event<>& OnClick() const { return _onClick; }

    void Awake() override;

    FIELDS(_stockIcon, _cardIcon)

  private:
    void Click();

    Ptr<StockIcon> _stockIcon;
    Ptr<CardIcon> _cardIcon;
    Reward _reward;
    Event<> _onClick{*this};
};

} // namespace Zav
