#pragma once
#include "client/scenes/shops/exchange/IExchangeItemListView.h"
#include "client/ui/lists/ReusableList.h"
#include "client/ui/stocks/ExchangeItemModel.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/GridLayoutGroup.h"
#include "engine/ui/scroll/ScrollView.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

/// A candidate, with the player's votes for it.
class PollingPlaceCandidateView : public Component {
  public:
    void UpdateData(ExchangeItemPtr data);
    /// Publishes the candidate at each tap.
    Stream<ExchangeItemPtr> OnSelected() const;

    Vector2 CellMergin{28, 131}; ///< the space around the image

    FIELDS(own(_button), _image, _votes, CellMergin)

  private:
    Ptr<Button> _button;
    Ptr<RawImage> _image;
    Ptr<Label> _votes;
    ExchangeItemPtr _data;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

/// The candidates of a vote. The cells adapt to the size of their images.
class PollingPlaceCandidateListView : public ReusableList<PollingPlaceCandidateView>,
                                      public IExchangeItemListView<ExchangeItemPtr> {
  public:
    void Initialize() override {}
    const Stream<ExchangeItemPtr>& OnSelected() const override { return _onSelected; }

    /// An empty message keeps the current one.
    Task<> SetListAsync(std::vector<ExchangeItemPtr> data, std::string notFoundMessage);
    void UpdateViews();

    const Ptr<engine::ScrollView>& ScrollRect() const { return _scrollRect; }

    MORE_FIELDS(ReusableList<PollingPlaceCandidateView>, _scrollRect, _gridListLayout, _emptyMessage,
                optional(_emptyMessageText))

  protected:
    void InitializeCell(PollingPlaceCandidateView& cell) override;

  private:
    Ptr<engine::ScrollView> _scrollRect;
    Ptr<GridLayoutGroup> _gridListLayout;
    Ptr<GameObject> _emptyMessage;
    Ptr<Label> _emptyMessageText;
    std::vector<ExchangeItemPtr> _dataList;
    Subject<ExchangeItemPtr> _onSelected;
    Zarodor::AutoCancellationTokenSource _loadCanceller{*this};
};

} // namespace Zav
