#pragma once
#include "framework/assetmanagement/MasterBase.h"
#include "shared/Namespace.h"

// The rows of the master tables. A column that refers to another table holds its key, and a function named after that
// table returns the row. Rows only name their pictures and sounds, as in `GetTexturePath()`. Functions that depend on
// the time or a player take them as arguments.

namespace Shared {

using Zarodor::AssetManagement::MasterBase;

/// A row whose class may be incomplete.
template <class T> using RowOf = std::shared_ptr<const T>;

/// The rows with these keys, in order. Throws when one is missing.
template <class T, class TKey> std::vector<RowOf<T>> GetRows(const std::vector<TKey>& keys) {
    std::vector<RowOf<T>> rows;
    for (auto& key : keys)
        rows.push_back(T::Get(key));
    return rows;
}

} // namespace Shared
