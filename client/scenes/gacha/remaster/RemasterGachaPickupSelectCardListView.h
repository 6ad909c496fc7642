#pragma once
#include "client/data/account/PerLogin.h"
#include "client/scenes/gacha/remaster/RemasterGachaPickupSelectCardListModel.h"
#include "client/ui/cards/CardListCell.h"
#include "client/ui/stocks/StockIcon.h"
#include "shared/masters/GachaDrawMaster.h"

namespace Zav {

class CheckBoxPanel;
class SortFilterButtonView;

struct RemasterGachaPickupSelectCardListContext : CardListContext {
    RemasterGachaPickupMaster::Row PickupMaster;
};

/// The cards that players can ask for, fully grown, in the order of the table.
std::vector<CardPtr> GetSelectableCards(const GachaMaster& gacha);

/// A card that a remaster gacha offers. One that the player has also shows what a further copy would bring.
class RemasterGachaPickupCardListCell : public CardListCellBase<RemasterGachaPickupSelectCardListContext> {
  public:
    void UpdateData(const CardPtr& card) override;

    MORE_FIELDS(CardListCellBase, _stockIcon, _cardAnimation)

  private:
    Ptr<StockIcon> _stockIcon;
    Ptr<Animation> _cardAnimation; ///< its first frame hides the mark of an owned card
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

/// The grid of the cards that a remaster gacha offers, with its sort and filter buttons.
class RemasterGachaPickupSelectCardListView
    : public SelectableVerticalGridListManager<RemasterGachaPickupCardListCell, CardPtr,
                                               std::shared_ptr<RemasterGachaPickupSelectCardListContext>> {
  public:
    static constexpr std::string_view MadeFrom = "scenes/gacha/remaster/CardList";
    using Context = RemasterGachaPickupSelectCardListContext;

    /// Called once.
    void Initialize(std::vector<CardPtr> cards, std::shared_ptr<Context> context = nullptr);
    /// Sorts, filters and shows the cards again, at the position where the list stands.
    void UpdateCardList();

    /// Has the context begin at a position that was stored, and store it again when the player goes on to the screen of
    /// a card.
    void KeepPosition(Context& context, PerLogin<float>& position);

    void LateUpdate() override;

    MORE_FIELDS(SelectableVerticalGridListManager, _sortFilterButtonView, _cardListFilter)

  private:
    Ptr<SortFilterButtonView> _sortFilterButtonView;
    Ptr<CheckBoxPanel> _cardListFilter;
    std::shared_ptr<RemasterGachaPickupSelectCardListModel> _model;
    std::shared_ptr<Context> _listContext;
};

} // namespace Zav
