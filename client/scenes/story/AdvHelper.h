#pragma once
#include "client/Namespace.h"
#include "engine/core/Math.h"

#include <string>

namespace Zav {

struct AdvHelper {
    /// Whether the path is a file directly in the folder for story voices.
    static bool IsVoiceResource(const std::string& resourcePath);
    /// Parses the first two numbers in a text. Logs an error and returns (0, 0) when there are fewer.
    static Vector2 StringToVector2(const std::string& str);
};

} // namespace Zav
