#pragma once
#include <string_view>
#include <vector>

namespace engine {

/// For each character, whether a new line may begin with it: between words, and by the strict Japanese rules (no line
/// begins with a closing bracket, a small kana or a mark of length).
void FindLineBreaks(std::u32string_view text, std::vector<bool>& mayBegin);

} // namespace engine
