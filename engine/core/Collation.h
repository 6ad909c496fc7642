#pragma once
#include <string>
#include <string_view>

namespace engine {

/// A sort key for titles and names, which compares bytewise in Japanese order: digits, Latin letters of either case,
/// kana by sound, then kanji. Kanji readings are unknown here, so sort by the reading where one exists.
std::string CollationKey(std::string_view text);

} // namespace engine
