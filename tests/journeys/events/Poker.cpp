// A full hand of our choice, without the server.
#include "client/app/popups/ShowPopup.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/results/events/AutoLoopPokerResultPopup.h"
#include "client/live/results/events/LiveResultEventPresenter.h"
#include "client/ui/events/poker/EventPokerFoldPopup.h"
#include "client/ui/events/poker/EventPokerHoldOrChangePopup.h"
#include "shared/masters/PokerCharacterHandMaster.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

/// A full house, and The Buoy.
PREVIEW(PokerHoldOrChange) {
    const std::vector<EventTrump> cards = {{7, 0, 1}, {9, 1, 5}, {7, 2, 3}, {9, 3, 2},
                                           {2, 1, 4}, {7, 3, 7}, {12, 0, 2}};
    const auto hand = EventPoker::GetHand(cards);
    co_await ShowPopupAsync<EventPokerHoldOrChangePopup>(HoldOrChangeModel{cards, hand.Category, hand.Cards, 540});
}

/// The summary after a series of lives.
PREVIEW(PokerSeries) {
    const OrderedMap<PokerHandCategory, int> hands = {{PokerHandCategory::Flush, 1}, {PokerHandCategory::OnePair, 3}};
    const PokerEventLinkBonusData bonuses{.TotalLinkBonus = 140,
                                          .PokerLinkBonuses = {{"The Buoy", 2}, {"The Last Boat", 1}}};
    co_await ShowPopupAsync<AutoLoopPokerResultPopup>(hands, std::optional(bonuses));
}

} // namespace Zav
