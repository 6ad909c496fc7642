#pragma once
#include "client/Namespace.h"

#include <string>

namespace Zav {

struct StatusCodeMessageHelper {
    /// The player-facing message for a status code.
    static std::string GetMessage(int statusCode);
};

} // namespace Zav
