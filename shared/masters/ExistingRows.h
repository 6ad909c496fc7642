#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// The rows with these ids, without those that were removed from the table.
template <class Master> std::vector<RowOf<Master>> GetExistingRows(const auto& ids) {
    std::vector<RowOf<Master>> rows;
    for (int id : ids)
        if (auto row = Master::GetOrDefault(id))
            rows.push_back(std::move(row));
    return rows;
}

} // namespace Shared
