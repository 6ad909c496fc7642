#pragma once
#include "client/scenes/club/customize/ClubCustomizeCells.h"

namespace Zav {

/// The items for the chosen spot, below the room.
class ClubItemHorizontalListView
    : public SelectableHorizontalGridListManager<ClubCustomizeItemListCell, std::shared_ptr<ClubItem>,
                                                 std::shared_ptr<ClubCustomizeModel>> {};

/// The same beside the room.
class ClubItemVerticalListView
    : public SelectableVerticalGridListManager<ClubCustomizeItemListCell, std::shared_ptr<ClubItem>,
                                               std::shared_ptr<ClubCustomizeModel>> {};

} // namespace Zav
