#pragma once
#include "client/Namespace.h"
#include "engine/core/Math.h"

#include <string>

namespace Zav {

struct AdvHelper {
    /// Whether the path names a file directly in the folder of story voices.
    static bool IsVoiceResource(const std::string& resourcePath);
    /// The first two numbers in a text. Logs an error and returns (0, 0) when there are fewer.
    static Vector2 StringToVector2(const std::string& str);
};

} // namespace Zav
