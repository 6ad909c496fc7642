#pragma once
#include "client/ui/cards/CardIcon.h"
#include "client/ui/lists/SelectableList.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

/// What the screen around a card list decides. The screen keeps it, so the list reopens where the player left it.
struct CardListContext {
    using CardPtr = std::shared_ptr<Card>;

    virtual ~CardListContext() = default;

    CardIcon::Settings IconSettings; ///< the list sets `ParameterType` to what it is sorted by
    std::function<bool(const CardPtr&)> IsSelectable = [](const CardPtr&) { return true; };
    CardPtr SelectingCard;
    float ScrollPosition = 0;

    /// Cards that match this bonus shine. Without one, `IsSpecialSpecificBonus` decides if it is given.
    RowOf<Shared::EventSpecificBonusMaster> EventSpecificBonusMaster;
    std::function<Shared::EventSpecificBonusMaster::MatchType(const CardPtr&)> IsSpecialSpecificBonus;
    std::function<std::pair<EventType, std::string>(const CardPtr&)> DisplaySpecialScoreBonus = [](const CardPtr&) {
        return std::pair(EventType::None, std::string());
    };

    /// The screen's own filter. With one the list shows a toggle, whose state the filter finds in `SpecificToggle`.
    std::function<bool(const CardPtr&)> SpecificFilter;
    bool SpecificToggle = false;

    /// Shows a card on an icon with the marks that this context asks for.
    void Fill(CardIcon& icon, const CardPtr& card, CancellationToken token) const;
};

/// A card in a list. `T` is `CardListContext` or derives from it; other features' cells extend `UpdateData`.
template <class T>
class CardListCellBase : public SelectableListItemViewBase<std::shared_ptr<Card>, std::shared_ptr<T>> {
  public:
    void UpdateData(const std::shared_ptr<Card>& card) override {
        this->Context()->Fill(*_cardIcon, card, _loadIconCanceller.Token());
    }
    const Event<>& OnSelected() override { return _cardIcon->OnClick(); }

    FIELDS(own(_cardIcon))

  protected:
    Ptr<CardIcon> _cardIcon;

  private:
    Zarodor::AutoCancellationTokenSource _loadIconCanceller{*this};
};

class CardListCell : public CardListCellBase<CardListContext> {};

} // namespace Zav
