#pragma once
#include "engine/core/Format.h"
#include "shared/Namespace.h"

namespace Shared {

/// The texts of the game by their names: `ToText(DefinedGameTextType::Confirm)` gives the wording, and
/// `Format(DefinedGameTextType::EndAt, date)` fills its places.
///
/// Names and wording stand in `assets/Texts.txt`; a line there makes a new one. The server can change the wording.
enum class DefinedGameTextType : uint16_t {
    Nothing, ///< no text at all
#include "shared/TextNames.inc"
};

std::string ToText(DefinedGameTextType text);
/// The text of that name, if there is one.
std::optional<std::string> GetText(std::string_view name);

/// Where the server's wording asks for what is not there, it gives way to ours.
std::string FormatAll(DefinedGameTextType text, std::span<const FormatValue> values);
template <class... Values> std::string Format(DefinedGameTextType text, const Values&... values) {
    return FormatAll(text, std::array<FormatValue, sizeof...(Values)>{FormatValue(values)...});
}

// These names go on meaning what they mean without this file.
using engine::Format;
using engine::FormatAll;
using engine::ToText;

} // namespace Shared
