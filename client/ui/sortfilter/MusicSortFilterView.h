#pragma once
#include "client/data/music/MusicViewTypes.h"
#include "client/ui/sortfilter/SortFilterView.h"

namespace Zav {

class ChartModel;

/// The sort and filter panel for song lists. The five chart trends have a separate row.
class MusicSortFilterView : public SortFilterViewBase<MusicFilterType, MusicSortType, std::shared_ptr<ChartModel>> {
  public:
    void SetFilterActive(bool isActive) { _filterArea->gameObject().SetActive(isActive); }

  protected:
    bool IsSecondToggle(MusicSortType sortType) const override { return sortType >= MusicSortType::NTS; }
};

} // namespace Zav
