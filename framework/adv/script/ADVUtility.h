#pragma once
#include "framework/Namespace.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Zarodor::ADV {

/// Text helpers of the script format.
struct ADVUtility {
    /// Removes spaces and ideographic spaces from both ends. The result points into the argument.
    static std::string_view Trim(std::string_view s);
    /// Splits a file at "\n" and "\r\n", keeping empty lines. A byte order mark is dropped.
    static std::vector<std::string> SplitNewline(std::string_view s);
    /// Splits without copying, keeping empty pieces.
    static std::vector<std::string_view> SplitViews(std::string_view s, std::string_view separator);
    /// Turns backslashes into slashes and resolves "//", "/./" and "/folder/../". "scheme://" stays.
    static std::string NormalizePath(std::string_view s);

    // Plain decimal notation, with an optional sign and surrounding white space; always with a decimal point.
    static std::optional<int> ParseInt(std::string_view s);
    static std::optional<float> ParseFloat(std::string_view s);
    /// "true" or "false" in any case.
    static std::optional<bool> ParseBool(std::string_view s);
};

} // namespace Zarodor::ADV
