/*
 * Trims, splits and parses the text of scripts and tables, and tidies paths. The parsers return
 * none for text they can't read whole, so callers decide what a bad value means. Trim and
 * SplitViews return views into the caller's text, which must outlive them.
 */
#include "framework/adv/script/ADVUtility.h"

#include "engine/core/Text.h"
#include "framework/extensions/StringExtensions.h"

#include <charconv>
#include <cmath>

namespace Zarodor::ADV {

namespace {

template <class T> std::optional<T> ParseNumber(std::string_view text) {
    const std::string trimmed = engine::Trim(text);
    text = trimmed;
    // from_chars takes no leading plus, so one is dropped: "+5" gives 5. "+-5" keeps its plus and
    // is therefore refused, not read as -5.
    if (text.starts_with('+') && !text.starts_with("+-"))
        text.remove_prefix(1);
    T number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text must be used up, so "12px" gives none, as do empty text and overflow. The
    // finite test refuses "inf" and "nan", which from_chars accepts for floats.
    if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(double(number)))
        return std::nullopt;
    return number;
}

} // namespace

std::string_view ADVUtility::Trim(std::string_view s) {
    constexpr std::string_view WideSpace = "　";
    while (s.starts_with(' ') || s.starts_with(WideSpace))
        s.remove_prefix(s.front() == ' ' ? 1 : WideSpace.size());
    while (s.ends_with(' ') || s.ends_with(WideSpace))
        s.remove_suffix(s.back() == ' ' ? 1 : WideSpace.size());
    return s;
}

std::vector<std::string> ADVUtility::SplitNewline(std::string_view s) {
    constexpr std::string_view ByteOrderMark = "\uFEFF";
    if (s.starts_with(ByteOrderMark))
        s.remove_prefix(ByteOrderMark.size());
    return Extensions::SplitByNewline(s);
}

// The separator must not be empty, or the loop would never advance. Empty text gives one empty
// piece, so the result always has a front and a back.
std::vector<std::string_view> ADVUtility::SplitViews(std::string_view s, std::string_view separator) {
    std::vector<std::string_view> pieces;
    for (size_t end; (end = s.find(separator)) != s.npos; s.remove_prefix(end + separator.size()))
        pieces.push_back(s.substr(0, end));
    pieces.push_back(s);
    return pieces;
}

std::string ADVUtility::NormalizePath(std::string_view s) {
    const std::string path = Replace(s, "\\", "/");
    const auto steps = SplitViews(path, "/");

    // Only steps with a slash on both sides are resolved.
    std::vector<std::string_view> kept{steps.front()};
    for (size_t i = 1; i + 1 < steps.size(); ++i) {
        // The first step is never removed, which keeps a root or scheme. "a/b/../c.png" drops b
        // and gives "a/c.png".
        if (steps[i] == ".." && kept.size() > 1 && kept.back() != "..")
            kept.pop_back();
        else if (!steps[i].empty() && steps[i] != ".")
            kept.push_back(steps[i]);
    }
    if (steps.size() == 1)
        return path;

    std::string result;
    for (const std::string_view step : kept)
        result.append(step).append(step.ends_with(':') ? "//" : "/");
    return result.append(steps.back());
}

std::optional<int> ADVUtility::ParseInt(std::string_view s) { return ParseNumber<int>(s); }

std::optional<float> ADVUtility::ParseFloat(std::string_view s) { return ParseNumber<float>(s); }

std::optional<bool> ADVUtility::ParseBool(std::string_view s) {
    const std::string word = ToLower(engine::Trim(s));
    return word == "true" || word == "false" ? std::optional(word == "true") : std::nullopt;
}

} // namespace Zarodor::ADV
