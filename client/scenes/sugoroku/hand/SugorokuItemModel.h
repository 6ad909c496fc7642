#pragma once
#include "client/Namespace.h"
#include "shared/events/Sugoroku.h"

namespace Zav {

/// For how many moves each item cannot be used again, as the last answer said.
struct SugorokuItemModel {
    OrderedMap<int, SugorokuItemUseStatus> ItemUseStatuses; ///< by stock
};

} // namespace Zav
