#pragma once
#include "client/Namespace.h"

#include <string>

namespace Zav {

struct StatusCodeMessageHelper {
    /// What a player reads about a status.
    static std::string GetMessage(int statusCode);
};

} // namespace Zav
