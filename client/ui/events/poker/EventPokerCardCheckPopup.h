#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/events/poker/TrumpCard.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// The player's cards and their coins.
class EventPokerCardCheckPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the player closes it.
    static Task<> CreatePopupAsync(EventMaster::Row currentEvent, std::shared_ptr<const EventPokerData> data);
    Task<> ShowAsync(EventMaster::Row currentEvent, std::shared_ptr<const EventPokerData> data);

    MORE_FIELDS(ZavPopupContentBase, _logo, _point, _tableButton, _cards)

  private:
    Ptr<RawImage> _logo;
    Ptr<Label> _point;
    Ptr<Button> _tableButton;
    std::vector<Ptr<TrumpCard>> _cards;
};

/// The list of hands, and what each is worth.
struct EventPokerHandTipsPopup {
    static Task<> ShowPopupAsync();
    /// Makes a button open the list.
    static void OpenWith(const Button& button);
};

} // namespace Zav
