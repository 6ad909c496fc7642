#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/player/Card.h"

namespace Zav {

class CardIcon;
class CardParameterView;

/// Shows the changes of a limit break, with a button to the card's training.
class LimitBreakResultPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is closed. `onClose` runs if the player does not continue to the training.
    Task<> ShowAsync(std::shared_ptr<Card> cardBefore, std::shared_ptr<Card> cardAfter, std::function<void()> onClose);

    MORE_FIELDS(ZavPopupContentBase, _cardIcon, _message, _beforeMaxLevel, _afterMaxLevel, _paramView)

  private:
    Ptr<CardIcon> _cardIcon;
    Ptr<Label> _message, _beforeMaxLevel, _afterMaxLevel;
    Ptr<CardParameterView> _paramView;
};

} // namespace Zav
