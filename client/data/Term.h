#pragma once
#include "client/api/DateTimeHelper.h"
#include "shared/masters/Term.h"

namespace Zav {

/// Whether the row is available now.
template <class Row> bool IsValidTerm(const Row& row) {
    return IsValidTerm(row, DateTimeHelper::Now()); // the overload in the row's own namespace
}

} // namespace Zav
