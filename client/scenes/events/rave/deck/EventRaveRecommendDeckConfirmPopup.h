#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/events/EventRave.h"

namespace Zav {

class RavePlayerDeckView;

/// Shows a recommended deck before it replaces the player's own.
class EventRaveRecommendDeckConfirmPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Returns whether the player takes it.
    Task<bool> ShowAsync(EventRaveDeckMusicSet recommend, int partyDeckCount);

    MORE_FIELDS(ZavPopupContentBase, many(4, _deckViews))

  private:
    std::vector<Ptr<RavePlayerDeckView>> _deckViews;
};

} // namespace Zav
