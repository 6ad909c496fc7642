#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/cards/CardDetailPopupView.h"

namespace Zav {

/// All details of a card, which the player need not own. Both `ShowAsync` functions complete when the popup is open.
class CardDetailPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Shows the card's parameters at parameter level 1.
    Task<> ShowAsync(std::shared_ptr<Card> card);
    /// Shows the given parameters, and optionally another skill, for example during an event.
    Task<> ShowAsync(std::shared_ptr<Card> card, std::vector<int> parameters, std::optional<int> overwriteSkillId);

    MORE_FIELDS(ZavPopupContentBase, _view)

  private:
    Task<> OpenAsync(RowOf<CardMaster> master);

    Ptr<CardDetailPopupView> _view;
};

} // namespace Zav
