/*
 * Rewrites texts as identifiers, rich text or display text, and keeps no state between calls. The
 * case conversions step through the input one character at a time, while the tag, space and
 * newline functions only look for fixed marks.
 */
#include "framework/extensions/StringExtensions.h"

#include "engine/core/Text.h"

namespace Zarodor::Extensions {

std::string CamelToSnake(std::string_view str) {
    std::string result;
    while (!str.empty()) {
        std::string character;
        AppendCharacter(character, TakeCharacter(str));
        std::string lower = ToLower(character);
        // A character counts as a capital when lowering changes it, so digits start no word, and
        // the first character gets no underscore: "HP2Bar" becomes "h_p2_bar".
        if (!result.empty() && lower != character)
            result += '_';
        result += lower;
    }
    return result;
}

std::string SnakeToCamel(std::string_view str) {
    std::string result;
    bool isFirst = true;
    while (!str.empty()) {
        // An underscore at the start or at the very end is kept: "_a_b_" becomes "_aB_".
        bool joins = !isFirst && str[0] == '_' && str.size() > 1;
        if (joins)
            str.remove_prefix(1);
        std::string character;
        AppendCharacter(character, TakeCharacter(str));
        result += joins || isFirst ? ToUpper(character) : character;
        isFirst = false;
    }
    return result;
}

std::string SetColor(std::string_view str, Color color) {
    // 0.5 gives 127.5, which rounds to 128 and prints as 80.
    auto byte = [](float channel) { return int(std::lround(Clamp01(channel) * 255)); };
    return Format("<color=#{0:X2}{1:X2}{2:X2}{3:X2}>{4}</color>", byte(color.r), byte(color.g), byte(color.b),
                  byte(color.a), str);
}

std::string RemoveRichTextTag(std::string_view str) {
    std::string result;
    while (!str.empty()) {
        size_t end = str[0] == '<' ? str.find('>') : str.npos;
        // An unclosed "<" and an empty "<>" stay as text.
        if (end != str.npos && end > 1) {
            str.remove_prefix(end + 1);
            continue;
        }
        result += str[0];
        str.remove_prefix(1);
    }
    return result;
}

std::string UnableRichText(std::string_view str) {
    // A "</noparse>" in a player's text must not end the literal part, so it is split and shown.
    return "<noparse>" + Replace(str, "</noparse>", "<</noparse><noparse>/noparse>") + "</noparse>";
}

std::string ToNonBreakingSpace(std::string_view str) { return Replace(str, " ", "\u00A0"); }

std::vector<std::string> SplitByNewline(std::string_view self) { return Split(Replace(self, "\r\n", "\n"), "\n"); }

const char* GetOrdinal(int num) {
    // The second test keeps 11 and 111 at "th", while 21 and 101 get "st".
    if (num % 10 == 1 && num % 100 != 11)
        return "st";
    if (num % 10 == 2 && num % 100 != 12)
        return "nd";
    if (num % 10 == 3 && num % 100 != 13)
        return "rd";
    return "th";
}

std::string AddOrdinal(int num) { return std::to_string(num) + GetOrdinal(num); }

} // namespace Zarodor::Extensions
