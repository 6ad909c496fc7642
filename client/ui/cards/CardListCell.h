#pragma once
#include "client/ui/cards/CardIcon.h"
#include "client/ui/lists/SelectableList.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

/// The settings of a card list by its screen. The screen keeps the object, so that the list reopens where the player
/// left it.
struct CardListContext {
    using CardPtr = std::shared_ptr<Card>;

    virtual ~CardListContext() = default;

    CardIcon::Settings IconSettings; ///< the list sets `ParameterType` to the sort criterion
    std::function<bool(const CardPtr&)> IsSelectable = [](const CardPtr&) { return true; };
    CardPtr SelectingCard;
    float ScrollPosition = 0;

    /// Cards that match this bonus are highlighted. Without one, `IsSpecialSpecificBonus` is used if it is set.
    RowOf<Shared::EventSpecificBonusMaster> EventSpecificBonusMaster;
    std::function<Shared::EventSpecificBonusMaster::MatchType(const CardPtr&)> IsSpecialSpecificBonus;
    std::function<std::pair<EventType, std::string>(const CardPtr&)> DisplaySpecialScoreBonus = [](const CardPtr&) {
        return std::pair(EventType::None, std::string());
    };

    /// A filter specific to the screen. If set, the list shows a toggle, whose state is stored in `SpecificToggle`.
    std::function<bool(const CardPtr&)> SpecificFilter;
    bool SpecificToggle = false;

    /// Shows a card on an icon, with the marks required by this context.
    void Fill(CardIcon& icon, const CardPtr& card, CancellationToken token) const;
};

/// A card in a list. `T` is `CardListContext` or a derived class. Cells of other features extend `UpdateData`.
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
