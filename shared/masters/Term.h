#pragma once
#include "engine/core/DateTime.h"

namespace Shared {

/// Whether the time lies in the term of a row with a StartDate and an EndDate.
template <class Row> bool IsValidTerm(const Row& row, engine::DateTime now) {
    return row.StartDate <= now && now <= row.EndDate;
}

} // namespace Shared
