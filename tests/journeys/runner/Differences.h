#pragma once
#include "client/Namespace.h"
#include "engine/core/Type.h"

namespace Zav {

/// The fields in which two records of the same type differ, one line each: "Inventory.Stocks.5: 100, there 90".
/// An amount of zero and the first level equal those that are not listed.
std::vector<std::string> FindDifferences(const Type& type, const void* here, const void* there);

template <class T> std::vector<std::string> FindDifferences(const T& here, const T& there) {
    return FindDifferences(TypeOf<T>(), &here, &there);
}

} // namespace Zav
