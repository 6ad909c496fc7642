#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// The buttons that every event top has: missions, exchange, box gacha and the free reward. May be initialized again.
class EventCommonButtonsView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/events/CommonButtons";

    void Initialize(EventMaster::Row master, int missionRewardCount, bool showFreeReward);
    /// Moves a button of the event's panel into the bar, which places it.
    void AddButton(Button& button);
    /// Removes the listeners of the bar's own buttons.
    void ResetButtonEvent();

    void Awake() override;

    FIELDS(_missionButton, _missionNewBadge, _achievementButton, _exchangeShopButton, _requiredStockIcon,
           _requiredStockText, _boxGachaButton, _getFreeRewardButton)

  private:
    void BindExchange(const EventMaster& event);
    /// What the exchange takes, if that is one kind of stock.
    void ShowRequiredStock(const EventMaster& event);
    Task<> GetFreeRewardAsync(int eventId);

    Ptr<Button> _missionButton;
    Ptr<GameObject> _missionNewBadge;
    Ptr<Button> _achievementButton, _exchangeShopButton;
    Ptr<RawImage> _requiredStockIcon;
    Ptr<Label> _requiredStockText; ///< its parent is shown with it
    Ptr<Button> _boxGachaButton, _getFreeRewardButton;
    bool _isReceiving = false;
    EventMaster::Row _event;
};

} // namespace Zav
