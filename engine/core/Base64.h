#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// Standard Base64, with padding and without line breaks.
std::string ToBase64(std::string_view bytes);
/// Returns nothing when the text is not valid Base64.
std::optional<std::string> FromBase64(std::string_view text);

/// The URL-safe form: "-" and "_" instead of "+" and "/", without padding.
std::string ToBase64Url(std::string_view bytes);
std::optional<std::string> FromBase64Url(std::string_view text);

} // namespace engine
