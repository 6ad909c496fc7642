#pragma once
#include "client/scenes/club/customize/ClubCustomizeCells.h"

namespace Zav {

/// Selects a category of spots, and a spot within it.
class ClubCustomizeSpotSelector : public Component {
  public:
    /// Call once.
    void Initialize(std::shared_ptr<ClubCustomizeModel> context);
    void UpdateView(ClubItemSpotMaster::Row selectedSpot);

    FIELDS(_categoryCellBase, _spotCellBase)

  private:
    Ptr<ClubCustomizeSpotCell> _categoryCellBase, _spotCellBase;
    std::map<ClubItemSpotCategory, Ptr<ClubCustomizeSpotCell>> _categoryCells;
    std::map<ClubItemSpotMaster::Row, Ptr<ClubCustomizeSpotCell>> _spotCells;
};

} // namespace Zav
