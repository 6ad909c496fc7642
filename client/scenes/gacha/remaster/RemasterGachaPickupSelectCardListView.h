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

/// Returns the cards that the player can choose, with their fully trained parameters, in table order.
std::vector<CardPtr> GetSelectableCards(const GachaMaster& gacha);

/// A card offered by a remaster gacha. For an owned card it also shows what a duplicate would yield.
class RemasterGachaPickupCardListCell : public CardListCellBase<RemasterGachaPickupSelectCardListContext> {
  public:
    void UpdateData(const CardPtr& card) override;

    MORE_FIELDS(CardListCellBase, _stockIcon, _cardAnimation)

  private:
    Ptr<StockIcon> _stockIcon;
    Ptr<Animation> _cardAnimation; ///< its first frame hides the label for owned cards
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

/// The grid of cards offered by a remaster gacha, with its sort and filter buttons.
class RemasterGachaPickupSelectCardListView
    : public SelectableVerticalGridListManager<RemasterGachaPickupCardListCell, CardPtr,
                                               std::shared_ptr<RemasterGachaPickupSelectCardListContext>> {
  public:
    static constexpr std::string_view TemplatePath = "scenes/gacha/remaster/CardList";
    using Context = RemasterGachaPickupSelectCardListContext;

    /// Call once.
    void Initialize(std::vector<CardPtr> cards, std::shared_ptr<Context> context = nullptr);
    /// Updates the sorted and filtered list, and keeps the scroll position.
    void UpdateCardList();

    /// Sets the context's scroll position to the stored one, and stores it again when the player opens the details of a
    /// card.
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
