/*
 * Shows the offered members in a grid and reports taps on the lock buttons. The list and its cells
 * share one context: its functions decide which labels and buttons a cell shows, and its selected
 * card is the one marked.
 */
#include "client/scenes/events/growth/deck/EventGrowthCardListView.h"

#include "client/app/extensions/ComponentExtensions.h"

COMPONENT(Zav::EventGrowthCardListCell)
COMPONENT(Zav::EventGrowthCardListView)

namespace Zav {

// With the context's default functions a card counts as locked, at its highest level and not
// owned.
void EventGrowthCardListCell::UpdateData(const std::shared_ptr<Card>& card) {
    SetActiveFromParent(*_underLevelMaxText, !Context()->IsLevelMax(card));
    _lockButton->gameObject().SetActive(Context()->IsLock(card));
    SetActiveFromParent(*_ownedText, Context()->IsOwned(card));
    CardListCellBase::UpdateData(card);
}

void EventGrowthCardListView::Initialize(Cards cards, std::shared_ptr<EventGrowthCardListContext> context) {
    // Keeps a second reference before the context is moved on, so Select can change what the cells
    // read.
    _settings = context;
    SelectableVerticalGridListManager::Initialize(std::move(context));
    SetList(std::move(cards));
}

void EventGrowthCardListView::Select(std::shared_ptr<Card> card) {
    _settings->SelectingCard = std::move(card);
    UpdateViews();
}

void EventGrowthCardListView::ListenTo(EventGrowthCardListCell& cell) {
    SelectableVerticalGridListManager::ListenTo(cell);
    cell.OnLocked()
        .Subscribe([this, &cell] {
            // Looked up at the tap, so it is the card the cell shows then.
            const auto card = DataList()[cell.ID()];
            _onSelectedLock.Publish(card);
        })
        .AddTo(cell);
}

} // namespace Zav
