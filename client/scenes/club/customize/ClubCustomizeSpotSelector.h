#pragma once
#include "client/scenes/club/customize/ClubCustomizeCells.h"

namespace Zav {

/// The categories of spots, and the spots of the chosen one.
class ClubCustomizeSpotSelector : public Component {
  public:
    /// Once.
    void Initialize(std::shared_ptr<ClubCustomizeModel> context);
    void UpdateView(ClubItemSpotMaster::Row selectedSpot);

    FIELDS(_categoryCellBase, _spotCellBase)

  private:
    Ptr<ClubCustomizeSpotCell> _categoryCellBase, _spotCellBase;
    std::map<ClubItemSpotCategory, Ptr<ClubCustomizeSpotCell>> _categoryCells;
    std::map<ClubItemSpotMaster::Row, Ptr<ClubCustomizeSpotCell>> _spotCells;
};

} // namespace Zav
