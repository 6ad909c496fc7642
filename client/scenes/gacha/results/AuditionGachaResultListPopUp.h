#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/scenes/gacha/results/GachaResultInfoCarousel.h"
#include "client/ui/lists/SelectableList.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

struct AuditionGachaResultListCellData : GachaResultInfoCarouselCellData {
    int Sequence = 0; ///< the index of the result, from 0
};

class AuditionGachaResultListCell : public SelectableListItemViewBase<AuditionGachaResultListCellData> {
  public:
    void UpdateData(const AuditionGachaResultListCellData& data) override;
    const Event<>& OnSelected() override { return _onSelected; }

    void Awake() override;

    FIELDS(own(_button), _panel)

  private:
    Ptr<GachaResultInfoPanel> _panel;
    Zarodor::AutoCancellationTokenSource _cancellTokenSource{*this};
    Event<> _onSelected{*this}; ///< also fires for taps on the cards, which cover the cell
};

class AuditionGachaResultListView
    : public SelectableVerticalGridListManager<AuditionGachaResultListCell, AuditionGachaResultListCellData> {};

/// Lists all results of an audition, so that the player can select one to view.
class AuditionGachaResultListPopUp : public ZavPopupContentBase {
  public:
    /// Completes when the popup is open.
    Task<> ShowAsync(GachaResponse response, std::vector<std::vector<GachaCard>> auditionCardIds,
                     GachaDrawMaster::Row drawMaster);
    const Stream<AuditionGachaResultListCellData>& OnSelected() const { return _listView->OnSelected(); }

    MORE_FIELDS(ZavPopupContentBase, _listView)

  private:
    using ZavPopupContentBase::ShowAsync;

    Ptr<AuditionGachaResultListView> _listView;
};

} // namespace Zav
