#pragma once
#include <cstdint>

namespace engine {

/// The information in a movie file's header.
struct MovieInfo {
    int width = 0, height = 0;
    int64_t length = 0; ///< microseconds; 0 when unknown
};

} // namespace engine
