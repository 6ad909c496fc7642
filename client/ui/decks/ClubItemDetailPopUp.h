#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/player/Club.h"

namespace Zav {

/// The details of a club item.
struct ClubItemDetailPopUp {
    static Task<> ShowAsync(std::shared_ptr<ClubItem> /*item*/) { NotBuilt("the details of a club item"); }
};

} // namespace Zav
