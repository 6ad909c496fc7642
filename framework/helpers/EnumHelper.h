#pragma once
#include "engine/core/Enum.h"
#include "framework/Namespace.h"

#include <algorithm>
#include <string>
#include <vector>

namespace Zarodor::Helpers {

struct EnumHelper {
    /// A member's display name, or its identifier if it has none.
    template <NamedEnum T> static std::string GetName(T value) {
        auto* member = NamesOf(value).Find(int64_t(value));
        return member ? member->displayName : std::to_string(int64_t(value));
    }
    /// All values, ascending; negative ones come last.
    template <NamedEnum T> static std::vector<T> GetValues() {
        std::vector<T> values = ValuesOf<T>();
        std::stable_sort(values.begin(), values.end(), [](T a, T b) { return uint64_t(a) < uint64_t(b); });
        return values;
    }
};

} // namespace Zarodor::Helpers
