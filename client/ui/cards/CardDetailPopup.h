#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/cards/CardDetailPopupView.h"

namespace Zav {

/// Everything about a card that the player need not own. Both show operations end when the popup is open.
class CardDetailPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Shows the card's parameters as they are at parameter level 1.
    Task<> ShowAsync(std::shared_ptr<Card> card);
    /// Shows the given parameters, and optionally another skill, as an event has them.
    Task<> ShowAsync(std::shared_ptr<Card> card, std::vector<int> parameters, std::optional<int> overwriteSkillId);

    MORE_FIELDS(ZavPopupContentBase, _view)

  private:
    Task<> OpenAsync(RowOf<CardMaster> master);

    Ptr<CardDetailPopupView> _view;
};

} // namespace Zav
