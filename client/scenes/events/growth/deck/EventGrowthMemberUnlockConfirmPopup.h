#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/player/Card.h"

namespace Zav {

class CardIcon;
class ConsumeStockElement;

/// Asks before a member is unlocked.
class EventGrowthMemberUnlockConfirmPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Returns whether the player agreed.
    Task<bool> ShowAsync(std::shared_ptr<Card> card, StockMaster::Row stockMaster, int consumeNum);

    MORE_FIELDS(ZavPopupContentBase, _icon, _name, _consumeStockElement)

  private:
    Ptr<CardIcon> _icon;
    Ptr<Label> _name;
    Ptr<ConsumeStockElement> _consumeStockElement;
};

} // namespace Zav
