#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// Text for bytes: the usual alphabet, with padding and without line breaks.
std::string ToBase64(std::string_view bytes);
/// Nothing when the text is not what `ToBase64` gives.
std::optional<std::string> FromBase64(std::string_view text);

/// The form for addresses: "-" and "_" in place of "+" and "/", without padding.
std::string ToBase64Url(std::string_view bytes);
std::optional<std::string> FromBase64Url(std::string_view text);

} // namespace engine
