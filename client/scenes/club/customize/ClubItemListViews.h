#pragma once
#include "client/scenes/club/customize/ClubCustomizeCells.h"

namespace Zav {

/// The items for the selected spot, in a row below the club.
class ClubItemHorizontalListView
    : public SelectableHorizontalGridListManager<ClubCustomizeItemListCell, std::shared_ptr<ClubItem>,
                                                 std::shared_ptr<ClubCustomizeModel>> {};

/// The items for the selected spot, beside the club.
class ClubItemVerticalListView
    : public SelectableVerticalGridListManager<ClubCustomizeItemListCell, std::shared_ptr<ClubItem>,
                                               std::shared_ptr<ClubCustomizeModel>> {};

} // namespace Zav
