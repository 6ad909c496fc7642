#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/events/GrowthMap.h"

namespace Zav {

class CardIcon;
class ConsumeStockElement;
class EventGrowthActionCard;

/// The decks and the price of a run, before it begins.
class EventGrowthMapStartConfirmPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Returns whether the player wants to begin and can pay. If voltage is missing, the player may restore some.
    Task<bool> ShowAsync(EventMaster::Row master, std::vector<GrowthMember> members,
                         std::vector<GrowthActionCard> actionCards);

    MORE_FIELDS(ZavPopupContentBase, many(4, _memberIcons), many(8, _actionCards), _useStockPanel, _useStockDescription,
                _userStockElement, _useVoltagePanel, _useVoltageDescription, _currentVoltageText, _afterVoltageText,
                _voltageValueLackColor)

  private:
    void ShowDecks(const std::vector<GrowthMember>& members, const std::vector<GrowthActionCard>& actionCards);
    /// Returns whether the player has a ticket.
    bool ShowTicket(const EventMaster& event);
    /// Returns whether the player has enough voltage.
    bool ShowVoltage();

    std::vector<Ptr<CardIcon>> _memberIcons;
    std::vector<Ptr<EventGrowthActionCard>> _actionCards;
    Ptr<GameObject> _useStockPanel, _useVoltagePanel;
    Ptr<Label> _useStockDescription, _useVoltageDescription, _currentVoltageText, _afterVoltageText;
    Ptr<ConsumeStockElement> _userStockElement;
    Color _voltageValueLackColor;
};

} // namespace Zav
