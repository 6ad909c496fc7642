#pragma once
#include "client/api/DateTimeHelper.h"
#include "shared/masters/Term.h"

namespace Zav {

/// Whether a row is in force now.
template <class Row> bool IsValidTerm(const Row& row) {
    return IsValidTerm(row, DateTimeHelper::Now()); // that of the row's own namespace
}

} // namespace Zav
