#pragma once
#include <string>
#include <string_view>

namespace engine {

// Japanese collation order for titles and names: digits, Latin letters of either case, kana by sound, then kanji. Kanji
// readings are unknown here, so sort by the reading where one exists.

/// Negative when `a` sorts first, 0 when both are equal.
int Collate(std::string_view a, std::string_view b);

/// A sort key that compares bytewise in collation order; compute it once per text for long lists.
std::string CollationKey(std::string_view text);

} // namespace engine
