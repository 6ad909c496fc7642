#pragma once
#include "engine/core/Error.h"

#include <string>
#include <string_view>
#include <vector>

// The text format of the files below assets/: scenes, templates, settings and design tokens. An indented line belongs
// to the line above it.
//
//     Window  size=[960, 640]               # an object and its placement
//         @Image  sprite=shapes/rect_40     # a component and its fields
//             padding = {top: 8, bottom: 8}
//             steps =                       # a long value may follow on separate lines
//                 - 1
//                 - 10
//         Buy: Parts/PrimaryButton  bottom right
//
// A comment begins with "# ", so that "#FFC857" is a colour.

namespace engine {

struct TextEntry;

/// One value: a word, a quoted text, a list or a record.
struct TextValue {
    enum class Form : uint8_t { None, Word, Quoted, List, Record };

    Form form = Form::None;
    int line = 0;
    std::string text;             ///< of a word or a quoted text
    std::vector<TextEntry> items; ///< of a list or a record

    bool IsNone() const { return form == Form::Word && text == "none"; }
    /// As it was written, for messages.
    std::string ToText() const;
};

/// A named value, or a bare word without a value.
struct TextEntry {
    std::string name;
    TextValue value;
};

struct TextNode {
    int line = 0;
    bool isComponent = false;
    std::string name;
    TextValue value; ///< the value after "name:"
    std::vector<TextEntry> entries;
    std::vector<TextNode> children;

    const TextNode* Find(std::string_view child) const;
};

/// Parses a file into a root node. A faulty line is logged with the file's name and skipped together with its children.
/// Thread-safe.
TextNode ParseTextTree(std::string_view text, const std::string& fileName);

/// Parses the values of one line, named or not: `5 "A name" [1, 2] rate=3`. Throws on a syntax error.
std::vector<TextEntry> ParseTextValues(std::string_view text, int line);

} // namespace engine
