#pragma once
#include "client/scenes/shops/exchange/IExchangeItemListView.h"
#include "client/ui/lists/SelectableList.h"
#include "client/ui/stocks/ExchangeItemModel.h"
#include "client/ui/stocks/ExchangeItemRequiredView.h"

namespace Zav {

class ExchangeItemSubView;
class SortFilterButtonView;

/// An offer in a shop's list.
class ExchangeItemView : public SelectableListItemViewBase<ExchangeItemPtr> {
  public:
    void UpdateData(const ExchangeItemPtr& model) override;
    /// Publishes taps on a part of the price.
    const Stream<ExchangeItemRequiredView::Click>& OnClickRequiredItemView() const { return _onClickRequiredItemView; }

    void Start() override;

    MORE_FIELDS(SelectableListItemViewBase<ExchangeItemPtr>, _subView, _remainingNum, _resetDate,
                many(1, _requiredStocks), _soldOutBadge, _recommendedBadge, _cover, _exchangeCoverObject, _buttonText,
                _exchangeableDateText, _tryOnButton, _sePreviewButton)

  private:
    void ShowRemaining(const ExchangeMaster& shop, int remaining);
    void TryOn() const;
    void PreviewSE() const;

    Ptr<ExchangeItemSubView> _subView;
    Ptr<Label> _remainingNum; ///< shown with its parent
    Ptr<Label> _resetDate, _buttonText, _exchangeableDateText;
    std::vector<Ptr<ExchangeItemRequiredView>> _requiredStocks;
    Ptr<GameObject> _soldOutBadge, _recommendedBadge;
    Ptr<GameObject> _cover;               ///< covers an offer that requires a card
    Ptr<GameObject> _exchangeCoverObject; ///< covers an offer that is not available yet
    Ptr<Button> _tryOnButton, _sePreviewButton;
    std::optional<Color> _defaultColor;
    ExchangeItemPtr _model;
    Subject<ExchangeItemRequiredView::Click> _onClickRequiredItemView;
};

using ExchangeItemGrid = SelectableVerticalGridListManager<ExchangeItemView, ExchangeItemPtr>;

/// The offers of a shop. Some shops have a filter by character.
class ExchangeItemListView : public ExchangeItemGrid, public IExchangeItemListView<ExchangeItemPtr> {
  public:
    void Initialize() override;
    const Stream<ExchangeItemPtr>& OnSelected() const override { return ExchangeItemGrid::OnSelected(); }

    using ExchangeItemGrid::SetList;
    /// Set `fromPresenter` if the items have not been filtered yet. An empty message keeps the current one.
    void SetList(std::vector<ExchangeItemPtr> dataList, float contentPosition, const std::string& notFoundMessage,
                 bool fromPresenter);

    const Stream<ExchangeItemRequiredView::Click>& OnClickRequiredItemView() const { return _onClickRequiredItemView; }
    const Stream<Unit>& OnListScroll() const { return _onListScroll; }

    /// Whether the shop has a filter by character. Set it before `Initialize`.
    bool HasCharaFilterInMaster = false;

    MORE_FIELDS(ExchangeItemGrid, optional(_emptyMessageText), optional(_characterFilterButton))

  protected:
    void ListenTo(ExchangeItemView& cell) override;
    void OnScroll(Vector2 normalizedPosition) override;

  private:
    Task<> EditFilterAsync();
    std::vector<ExchangeItemPtr> ApplyCharaFilter() const;

    Ptr<Label> _emptyMessageText;
    Ptr<SortFilterButtonView> _characterFilterButton;
    bool _hasCharaFilter = false;
    std::vector<ExchangeItemPtr> _fullItemModels; ///< all items, without the filter
    Subject<ExchangeItemRequiredView::Click> _onClickRequiredItemView;
    Subject<> _onListScroll;
};

} // namespace Zav
