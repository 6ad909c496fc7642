#pragma once
#include <cstdint>

namespace engine {

/// What the head of a movie's file says.
struct MovieInfo {
    int width = 0, height = 0;
    int64_t length = 0; ///< microseconds; 0 when the file does not tell
};

} // namespace engine
