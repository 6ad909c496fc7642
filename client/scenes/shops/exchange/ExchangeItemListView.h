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
    /// A tap on an entry of the price.
    const Stream<ExchangeItemRequiredView::Click>& OnClickRequiredItemView() const { return _onClickRequiredItemView; }

    void Start() override;

    MORE_FIELDS(SelectableListItemViewBase<ExchangeItemPtr>, _subView, _remainingNum, _resetDate,
                many(1, _requiredStocks), _soldOutBadge, _recommendedBadge, _cover, _exchangeCoverObject, _buttonText,
                _exchangeableDateText, _tryOnButton, _sePreviewButton)

  private:
    void ShowRemaining(const ExchangeMaster& shop, int remaining);
    void ShowPrice();
    void TryOn() const;
    void PreviewSE() const;

    Ptr<ExchangeItemSubView> _subView;
    Ptr<Label> _remainingNum; ///< shown with its parent
    Ptr<Label> _resetDate, _buttonText, _exchangeableDateText;
    std::vector<Ptr<ExchangeItemRequiredView>> _requiredStocks;
    Ptr<GameObject> _soldOutBadge, _recommendedBadge;
    Ptr<GameObject> _cover;               ///< lies over an offer that needs a card
    Ptr<GameObject> _exchangeCoverObject; ///< lies over an offer that is only announced
    Ptr<Button> _tryOnButton, _sePreviewButton;
    std::optional<Color> _defaultColor;
    ExchangeItemPtr _model;
    Subject<ExchangeItemRequiredView::Click> _onClickRequiredItemView;
};

using ExchangeItemGrid = SelectableVerticalGridListManager<ExchangeItemView, ExchangeItemPtr>;

/// The offers of a shop. Shops for things of many characters can be filtered by them.
class ExchangeItemListView : public ExchangeItemGrid, public IExchangeItemListView<ExchangeItemPtr> {
  public:
    void Initialize() override;
    const Stream<ExchangeItemPtr>& OnSelected() const override { return ExchangeItemGrid::OnSelected(); }

    using ExchangeItemGrid::SetList;
    /// `fromPresenter` means that the items are still to be filtered. An empty message keeps the current one.
    void SetList(std::vector<ExchangeItemPtr> dataList, float contentPosition, const std::string& notFoundMessage,
                 bool fromPresenter);

    const Stream<ExchangeItemRequiredView::Click>& OnClickRequiredItemView() const { return _onClickRequiredItemView; }
    const Stream<Unit>& OnListScroll() const { return _onListScroll; }

    /// Whether the shop wants the filter. Set before `Initialize`.
    bool HasCharaFilterInMaster = false;

    MORE_FIELDS(ExchangeItemGrid, optional(_emptyMessageText), optional(_characterFilterButton))

  protected:
    void OnScroll(Vector2 normalizedPosition) override;

  private:
    Task<> EditFilterAsync();
    std::vector<ExchangeItemPtr> ApplyCharaFilter() const;

    Ptr<Label> _emptyMessageText;
    Ptr<SortFilterButtonView> _characterFilterButton;
    bool _hasCharaFilter = false;
    std::vector<ExchangeItemPtr> _fullItemModels; ///< before filtering
    Subject<ExchangeItemRequiredView::Click> _onClickRequiredItemView;
    Subject<> _onListScroll;
};

} // namespace Zav
