/*
 * Carries characters whose ranks rose, each with its rank before and after, from the caller of
 * ShowAsync to a grid list. The popup ties together a headline, a frame and that list, whose cells
 * take their models through UpdateData.
 */
#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/cards/CharacterFace.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "framework/list/ListManager.h"
#include "shared/masters/CharacterMaster.h"

namespace Zav {

// Declared only, because the popup holds just a Ptr to it here.
class FittedList;

struct MultiDigRankRewardsListCellModel {
    CharacterMaster::Row Character; ///< may be null
    int BeforeDigRank = 0, AfterDigRank = 0;
};

// UpdateData must allow for a model without a character.
class MultiDigRankRewardsListCell : public Zarodor::List::ListItemViewBase<MultiDigRankRewardsListCellModel> {
  public:
    void UpdateData(const MultiDigRankRewardsListCellModel& model) override;

    FIELDS(_faceImage, _characterName, _rank)

  private:
    Ptr<RawImage> _faceImage;
    Ptr<Label> _characterName, _rank;
};

class MultiDigRankRewardsListView
    : public Zarodor::List::VerticalGridListManager<MultiDigRankRewardsListCell, MultiDigRankRewardsListCellModel> {};

/// Lists characters whose ranks have increased at the same time.
class MultiDigRankRewardsPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(std::vector<MultiDigRankRewardsListCellModel> models);

    MORE_FIELDS(ZavPopupContentBase, _headline, _listFrame, _listView)

  private:
    Ptr<Label> _headline;
    Ptr<FittedList> _listFrame;
    Ptr<MultiDigRankRewardsListView> _listView;
};

} // namespace Zav
