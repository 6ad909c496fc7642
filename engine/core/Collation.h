#pragma once
#include <string>
#include <string_view>

namespace engine {

// The order in which a Japanese reader looks for titles and names: digits, Latin letters of either case, kana by their
// sound, kanji. Readings of kanji are not known here; sort by the reading where there is one.

/// Below 0 when `a` comes first, 0 when there is no difference.
int Collate(std::string_view a, std::string_view b);

/// Bytes that compare as their texts collate: for long lists, made once for each text.
std::string CollationKey(std::string_view text);

} // namespace engine
