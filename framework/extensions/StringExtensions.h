#pragma once
#include "engine/core/Format.h"
#include "engine/core/Math.h"
#include "framework/Namespace.h"

#include <string>
#include <string_view>
#include <vector>

namespace Zarodor::Extensions {

/// "CamelToSnake" becomes "camel_to_snake"; each capital letter starts a new word.
std::string CamelToSnake(std::string_view str);
/// "snake_to_camel" becomes "SnakeToCamel".
std::string SnakeToCamel(std::string_view str);

// Rich text.

std::string SetColor(std::string_view str, Color color);
std::string RemoveRichTextTag(std::string_view str);
/// Escapes a text so that any markup in it is shown literally.
std::string UnableRichText(std::string_view str);
std::string ToNonBreakingSpace(std::string_view str);

/// Digits in groups of three, without decimals.
template <class T> std::string ToStringWithComma(const T& self) { return Format("{0:#,##0}", self); }

std::vector<std::string> SplitByNewline(std::string_view self);

/// "st", "nd", "rd" or "th".
const char* GetOrdinal(int num);
std::string AddOrdinal(int num);

} // namespace Zarodor::Extensions
