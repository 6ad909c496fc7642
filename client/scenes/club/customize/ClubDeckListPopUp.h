#pragma once
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

/// Lists the layouts of the player's club.
class ClubDeckListPopUp : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override {
        _popup->gameObject().Destroy();
        NotBuilt("the list of layouts");
    }
    /// The layout that the club shows is another, or looks different.
    const Stream<>& OnSetVisualDeck() const { return _onSetVisualDeck; }

  private:
    Subject<> _onSetVisualDeck;
};

} // namespace Zav
