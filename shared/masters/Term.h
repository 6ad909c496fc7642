#pragma once
#include "engine/core/DateTime.h"

namespace Shared {

/// Whether a row with a StartDate and an EndDate is in force.
template <class Row> bool IsValidTerm(const Row& row, engine::DateTime now) {
    return row.StartDate <= now && now <= row.EndDate;
}

} // namespace Shared
