/*
 * Locates scene blocks and directives by searching for their delimiters, without interpreting the
 * commands inside. Both searches move forward through the text and end quietly at an opening that
 * is never closed, keeping what was found before it.
 */
#include "framework/adv/script/ADVScriptText.h"

#include "engine/core/Text.h"

#include <algorithm>

namespace Zarodor::ADV {

namespace {

/// The length in bytes of the white space character at a position; 0 when there is none.
size_t SpaceAt(std::string_view text, size_t position) {
    constexpr std::string_view WideSpace = "　";
    if (position >= text.size())
        return 0;
    // The range from '\t' to '\r' takes in the line breaks too, so a scene name also ends at the
    // end of its line.
    if (text[position] == ' ' || (text[position] >= '\t' && text[position] <= '\r'))
        return 1;
    return text.substr(position).starts_with(WideSpace) ? WideSpace.size() : 0;
}

} // namespace

std::vector<ADVScriptText::SceneBlock> ADVScriptText::FindScenes(std::string_view text) {
    std::vector<SceneBlock> scenes;
    size_t counted = 0;
    int line = 1;
    for (size_t position = 0; (position = text.find('{', position)) != text.npos;) {
        const size_t gap = SpaceAt(text, ++position);
        // A brace without white space after it opens no scene; the search goes on right behind it.
        if (gap == 0)
            continue;
        const size_t nameStart = position + gap, end = text.find('}', nameStart);
        if (end == text.npos)
            break;

        size_t nameEnd = nameStart;
        while (nameEnd < end && SpaceAt(text, nameEnd) == 0)
            ++nameEnd;
        // Blank lines after the name are skipped as well. This cannot run past `end`, since "}" is
        // not white space.
        size_t linesStart = nameEnd;
        while (const size_t space = SpaceAt(text, linesStart))
            linesStart += space;

        // Only the text since the last count is scanned. For "{ A", an empty line and "x", two
        // line breaks precede "x", so `FirstLine` is 3.
        line += int(std::ranges::count(text.substr(counted, linesStart - counted), '\n'));
        counted = linesStart;
        scenes.push_back(
            {text.substr(nameStart, nameEnd - nameStart), text.substr(linesStart, end - linesStart), line});
        position = end;
    }
    return scenes;
}

std::vector<std::string> ADVScriptText::FindDirectives(std::string_view text, std::string_view word) {
    const std::string opening = "(@" + std::string(word);
    std::vector<std::string> names;
    for (size_t position = 0; (position = text.find(opening, position)) != text.npos;) {
        position += opening.size();
        // White space must follow the word, so "(@included" is not taken for "(@include".
        if (SpaceAt(text, position) == 0)
            continue;
        const size_t end = text.find("@)", position);
        if (end == text.npos)
            break;
        for (const std::string& name : Split(text.substr(position, end - position), ","))
            names.push_back(Replace(Trim(name), " ", ""));
        position = end;
    }
    return names;
}

} // namespace Zarodor::ADV
