#pragma once
#include <string_view>
#include <vector>

namespace engine {

/// Finds for each character whether a line may start with it: between words, and by the strict Japanese rules (never at
/// a closing bracket, a small kana or a prolonged sound mark).
void FindLineBreaks(std::u32string_view text, std::vector<bool>& mayBegin);

/// Loads the rules, which takes several milliseconds. Any thread may do it ahead.
void PrepareLineBreaks();

} // namespace engine
