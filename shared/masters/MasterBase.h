#pragma once
#include "framework/assetmanagement/MasterBase.h"
#include "shared/Namespace.h"

// The rows of the tables that the server hands out. A column that refers to another table holds its key, and a function
// named like that table gives the row. Pictures and sounds are only named here: `GetTexturePath()` and the like. What
// depends on the time or on a player takes them as arguments.

namespace Shared {

using Zarodor::AssetManagement::MasterBase;

/// A row of a table whose class need not be known.
template <class T> using RowOf = std::shared_ptr<const T>;

/// The rows with these keys, in their order. A missing one is an error.
template <class T, class TKey> std::vector<RowOf<T>> GetRows(const std::vector<TKey>& keys) {
    std::vector<RowOf<T>> rows;
    for (auto& key : keys)
        rows.push_back(T::Get(key));
    return rows;
}

} // namespace Shared
