#pragma once
#include <string>
#include <string_view>
#include <vector>

// Texts are UTF-8. What the standard library does well with bytes (comparing, searching, starts_with) is not here.

namespace engine {

/// Takes the first character off a text that is not empty. A broken one counts as U+FFFD.
char32_t TakeCharacter(std::string_view& text);
void AppendCharacter(std::string& text, char32_t character);

size_t CountCharacters(std::string_view text);
/// Up to `count` characters from the `first` on; positions behind the end are no error.
std::string Substring(std::string_view text, size_t first, size_t count = std::string_view::npos);

/// The length by which the server limits what players write: in 16-bit units, of which most characters take one and
/// emoji two.
size_t CountUnits(std::string_view text);
/// The start of a text, cut so that it has at most `units` 16-bit units.
std::string CutToUnits(std::string_view text, size_t units);

/// Replaces broken bytes by U+FFFD.
std::string RepairUtf8(std::string_view text);

std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);
/// Full-width Latin letters and digits become ordinary ones.
std::string ToHalfWidth(std::string_view text);

bool Contains(std::string_view text, std::string_view part);
bool ContainsIgnoringCase(std::string_view text, std::string_view part);

/// Without the white space at both ends, the wide space of Japanese included.
std::string Trim(std::string_view text);
/// The parts between separators, empty ones too.
std::vector<std::string> Split(std::string_view text, std::string_view separator);
std::string Replace(std::string_view text, std::string_view from, std::string_view to);

} // namespace engine
