#pragma once
#include "client/ui/cards/CardListCell.h"

namespace Zav {

struct EventGrowthCardListContext : CardListContext {
    std::function<bool(const CardPtr&)> IsLevelMax = [](const CardPtr&) { return true; };
    std::function<bool(const CardPtr&)> IsLock = [](const CardPtr&) { return true; };
    std::function<bool(const CardPtr&)> IsOwned = [](const CardPtr&) { return false; };
};

/// A member that the event offers. A locked one has a button of its own, which says more.
class EventGrowthCardListCell : public CardListCellBase<EventGrowthCardListContext> {
  public:
    void UpdateData(const std::shared_ptr<Card>& card) override;
    const Event<>& OnLocked() const { return _lockButton->OnClick(); }

    MORE_FIELDS(CardListCellBase, _lockButton, _underLevelMaxText, _ownedText)

  private:
    Ptr<Button> _lockButton;
    Ptr<Label> _underLevelMaxText, _ownedText; ///< each is shown with its parent
};

/// The members that an event offers, in a fixed order.
class EventGrowthCardListView : public SelectableVerticalGridListManager<EventGrowthCardListCell, std::shared_ptr<Card>,
                                                                         std::shared_ptr<EventGrowthCardListContext>> {
  public:
    using Cards = std::vector<std::shared_ptr<Card>>;

    /// Call once.
    void Initialize(Cards cards, std::shared_ptr<EventGrowthCardListContext> context);
    /// Marks this card, and no other. Null marks none.
    void Select(std::shared_ptr<Card> card);
    /// Publishes the locked card that is tapped.
    const Stream<std::shared_ptr<Card>>& OnSelectedLock() const { return _onSelectedLock; }

  protected:
    void ListenTo(EventGrowthCardListCell& cell) override;

  private:
    std::shared_ptr<EventGrowthCardListContext> _settings;
    Subject<std::shared_ptr<Card>> _onSelectedLock;
};

} // namespace Zav
