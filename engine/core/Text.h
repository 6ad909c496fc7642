#pragma once
#include <string>
#include <string_view>
#include <vector>

// Helpers for UTF-8 strings. Use the standard library for byte operations such as comparing and searching.

namespace engine {

/// Removes and returns the first character of a non-empty string. Invalid bytes decode as U+FFFD.
char32_t TakeCharacter(std::string_view& text);
void AppendCharacter(std::string& text, char32_t character);

size_t CountCharacters(std::string_view text);
/// Up to `count` characters from `first`; positions past the end are allowed.
std::string Substring(std::string_view text, size_t first, size_t count = std::string_view::npos);

/// The length in UTF-16 units, by which the server limits player input. Most characters take one unit and emoji two.
size_t CountUnits(std::string_view text);
/// The longest prefix with at most `units` UTF-16 units.
std::string CutToUnits(std::string_view text, size_t units);

/// Replaces broken bytes by U+FFFD.
std::string RepairUtf8(std::string_view text);

std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);
/// Converts full-width Latin letters and digits to ASCII.
std::string ToHalfWidth(std::string_view text);

bool Contains(std::string_view text, std::string_view part);
bool ContainsIgnoringCase(std::string_view text, std::string_view part);

/// Removes white space at both ends, including the ideographic space.
std::string Trim(std::string_view text);
/// Splits at each separator, keeping empty parts.
std::vector<std::string> Split(std::string_view text, std::string_view separator);
std::string Replace(std::string_view text, std::string_view from, std::string_view to);

} // namespace engine
