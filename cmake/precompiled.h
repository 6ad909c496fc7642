// Headers that nearly every file includes. They are compiled once (cmake/Precompiled.cmake); each file still includes
// what it uses.

// std::stable_sort of this library uses what it calls deprecated itself.
#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Wdeprecated-declarations"
#include <algorithm>
#pragma clang diagnostic pop

#include <array>
#include <atomic>
#include <bit>
#include <chrono>
#include <cmath>
#include <coroutine>
#include <cstdint>
#include <cstring>
#include <deque>
#include <exception>
#include <filesystem>
#include <functional>
#include <limits>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <set>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <unordered_map>
#include <unordered_set>
#include <utility>
#include <variant>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/Format.h"
#include "engine/core/OrderedMap.h"
#include "engine/core/Scene.h"
#include "engine/core/Stream.h"
#include "engine/core/Tween.h"

// What most records are made of: described once here, and not again in every file that includes records.
inline void DescribeCommonTypes() {
    using Entry = engine::FieldTable::Entry;
    Entry(int()), Entry(int64_t()), Entry(float()), Entry(bool()), Entry(std::string()), Entry(engine::DateTime());
    Entry(std::vector<int>()), Entry(std::vector<std::string>()), Entry(engine::OrderedMap<int, int>());
}
