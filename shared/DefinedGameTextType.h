#pragma once
#include "engine/core/Format.h"
#include "shared/Namespace.h"

namespace Shared {

/// The game's named texts: `ToText(DefinedGameTextType::Confirm)` returns the wording, and
/// `Format(DefinedGameTextType::EndAt, date)` fills its placeholders.
///
/// `assets/Texts.txt` defines the names and wording, one per line. The server can override the wording.
enum class DefinedGameTextType : uint16_t {
    Nothing, ///< no text at all
#include "shared/TextNames.inc"
};

std::string ToText(DefinedGameTextType text);
/// The text of that name, if there is one.
std::optional<std::string> GetText(std::string_view name);

/// Falls back to the built-in wording when the server's uses a missing argument.
std::string FormatAll(DefinedGameTextType text, std::span<const FormatValue> values);
template <class... Values> std::string Format(DefinedGameTextType text, const Values&... values) {
    return FormatAll(text, std::array<FormatValue, sizeof...(Values)>{FormatValue(values)...});
}

// Keeps the engine's overloads visible in this namespace.
using engine::Format;
using engine::FormatAll;
using engine::ToText;

} // namespace Shared
