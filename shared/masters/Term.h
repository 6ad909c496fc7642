#pragma once
#include "engine/core/DateTime.h"

namespace Shared {

/// Whether the time is between the row's StartDate and EndDate.
template <class Row> bool IsValidTerm(const Row& row, engine::DateTime now) {
    return row.StartDate <= now && now <= row.EndDate;
}

} // namespace Shared
