#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

struct Card;

/// One of the illustrations that a group shows in turn.
struct CardDisplayMaster : MasterBase<int, CardDisplayMaster> {
    int Id = 0;
    int GroupId = 0;
    int CardId = 0;
    CardIllustType CardType = CardIllustType::Normal;
    int Rate = 0;
    bool IsShowEventBackground = false;

    /// Picks a random row by the rates, with the card that it shows. Both are null when the group is empty.
    static std::pair<std::shared_ptr<Card>, Row> GetRandom(int groupId);

    FIELDS(Id, GroupId, CardId, CardType, Rate, IsShowEventBackground)
};

} // namespace Shared
