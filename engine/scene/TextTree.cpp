/*
 * Reads indented text into a tree of nodes with named values. `Parser` first splits the text into
 * lines, dropping blank ones and comments, and then descends by indentation, with `_next` as the
 * one cursor that its methods share and move forward. `LineReader` reads the pieces of a single
 * line. Mistakes in a line are thrown where they are found and caught in `ParseChildren`, which
 * reports them and goes on with the next line that is not deeper. `ParseTextValues` has no such
 * net and throws to its caller.
 */
#include "engine/scene/TextTree.h"

#include "engine/core/Log.h"

#include <algorithm>

namespace engine {
namespace {

// Bounds the recursion through brackets and through lines, so that a malformed file gives an error
// instead of exhausting the stack.
constexpr size_t DeepestNesting = 64;

// `text` starts after the indentation and points into the parsed text, which must outlive the
// parser.
struct Line {
    int number;
    size_t indent;
    std::string_view text;
};

/// Reads one line from left to right.
class LineReader {
  public:
    // Between calls, `_rest` starts with neither a blank nor a comment, so being empty means the
    // end of the line.
    explicit LineReader(const Line& line) : _rest(line.text), _line(line.number) { SkipBlanks(); }

    bool IsAtEnd() const { return _rest.empty(); }
    // Blanks after the character are skipped too, so `left = 32` reads like `left=32`.
    bool Take(char c) {
        if (_rest.empty() || _rest.front() != c)
            return false;
        _rest.remove_prefix(1);
        SkipBlanks();
        return true;
    }
    bool TakeMark(std::string_view mark) { // a mark must be followed by a space or the end of the line
        if (!_rest.starts_with(mark) || (_rest.size() > mark.size() && _rest[mark.size()] != ' '))
            return false;
        _rest.remove_prefix(mark.size());
        SkipBlanks();
        return true;
    }

    // Quotes allow a name with blanks in it, such as "Main Title".
    std::string ReadName() {
        TextValue value = ReadValue();
        if (value.form != TextValue::Form::Word && value.form != TextValue::Form::Quoted)
            throw Error("a name is expected instead of " + value.ToText());
        return value.text;
    }

    // Lists and records in brackets must close on their line. A comma after the last element is
    // allowed: in `[1, 2,]` the loop meets `]` before it would read a third value.
    TextValue ReadValue(size_t depth = 0) {
        if (depth > DeepestNesting)
            throw Error("too many brackets inside one another");
        TextValue value;
        value.line = _line;
        if (_rest.empty())
            throw Error("something is missing at the end of the line");
        if (Take('[')) {
            value.form = TextValue::Form::List;
            while (!Take(']')) {
                value.items.push_back({"", ReadValue(depth + 1)});
                TakeSeparator(']');
            }
        } else if (Take('{')) {
            value.form = TextValue::Form::Record;
            while (!Take('}')) {
                std::string name = ReadName();
                if (!TakeMark(":"))
                    throw Error("\": \" is expected after \"" + name + "\"");
                value.items.push_back({std::move(name), ReadValue(depth + 1)});
                TakeSeparator('}');
            }
        } else if (_rest.front() == '"') {
            value.form = TextValue::Form::Quoted;
            value.text = ReadQuoted();
        } else {
            value.form = TextValue::Form::Word;
            value.text = ReadWord();
        }
        SkipBlanks();
        return value;
    }

    /// Reads bare words and named values up to the end of the line.
    void ReadEntries(std::vector<TextEntry>& entries) {
        while (!IsAtEnd()) {
            std::string name = ReadName();
            if (!Take('='))
                entries.push_back({std::move(name), {}});
            else if (IsAtEnd())
                // The value follows in the lines below.
                entries.push_back({std::move(name), {TextValue::Form::None, _line}});
            else
                entries.push_back({std::move(name), ReadValue()});
        }
    }

    /// Reads values up to the end of the line, each with an optional name.
    std::vector<TextEntry> ReadValues() {
        std::vector<TextEntry> entries;
        while (!IsAtEnd()) {
            // The value is read before it is known whether it is a name: `1 2 x=3` gives two
            // entries with an empty name and then `x`. Here a name cannot be quoted, and its value
            // must follow on the same line.
            TextValue value = ReadValue();
            if (!Take('='))
                entries.push_back({"", std::move(value)});
            else if (value.form == TextValue::Form::Word)
                entries.push_back({std::move(value.text), ReadValue()});
            else
                throw Error("a name is expected instead of " + value.ToText());
        }
        return entries;
    }

  private:
    void SkipBlanks() {
        while (!_rest.empty() && _rest.front() == ' ')
            _rest.remove_prefix(1);
        // `#` starts a comment only before a space or at the end, so `#ff0000` remains a word.
        if (_rest == "#" || _rest.starts_with("# "))
            _rest = {};
    }

    void TakeSeparator(char end) {
        // The closing bracket is only looked at here; the caller's loop takes it.
        if (!Take(',') && !_rest.starts_with(end))
            throw Error(std::string("\",\" or \"") + end + "\" is missing " +
                        (IsAtEnd() ? "at the end of the line" : "before \"" + std::string(_rest) + "\""));
    }

    std::string ReadWord() {
        size_t end = 0;
        // A colon ends the word only before a space or at the end: `12:30` is one word, while
        // `Title: Label` stops after `Title`.
        while (end < _rest.size() && std::string_view(" ,[]{}\"=").find(_rest[end]) == std::string_view::npos &&
               !(_rest[end] == ':' && (end + 1 == _rest.size() || _rest[end + 1] == ' ')))
            ++end;
        if (end == 0)
            throw Error("\"" + std::string(1, _rest.front()) + "\" does not belong here");
        std::string word(_rest.substr(0, end));
        _rest.remove_prefix(end);
        return word;
    }

    std::string ReadQuoted() {
        std::string text;
        // Starts behind the opening quotation mark. Blanks and `#` inside are kept, since
        // `SkipBlanks` runs only between the pieces of a line.
        for (size_t i = 1; i < _rest.size(); ++i) {
            char c = _rest[i];
            if (c == '"') {
                _rest.remove_prefix(i + 1);
                return text;
            }
            if (c == '\\' && i + 1 < _rest.size()) {
                c = _rest[++i];
                if (c == 'n')
                    c = '\n';
                else if (c != '"' && c != '\\')
                    throw Error(std::string("\"\\") + c + "\" means nothing; \\n, \\\" and \\\\ do");
            }
            text += c;
        }
        throw Error("a quotation mark is missing");
    }

    std::string_view _rest;
    int _line;
};

class Parser {
  public:
    Parser(std::string_view text, const std::string& fileName) : _fileName(fileName) {
        for (int number = 1; !text.empty(); ++number) {
            std::string_view line = text.substr(0, text.find('\n'));
            // The minimum covers a last line without a line break, where there is no extra
            // character to remove.
            text.remove_prefix(std::min(line.size() + 1, text.size()));
            if (line.ends_with('\r'))
                line.remove_suffix(1);
            size_t indent = std::min(line.find_first_not_of(' '), line.size());
            Line found{number, indent, line.substr(indent)};
            // Since they are dropped here, blank and comment lines can have any indentation
            // without ending a level.
            if (LineReader(found).IsAtEnd())
                continue;
            if (found.text.front() == '\t')
                Report(number, "lines are indented with spaces, not with tabs");
            else
                _lines.push_back(found);
        }
    }

    TextNode Parse() {
        TextNode root;
        // Another round is needed when a later line stands further left than the first: with
        // indents 4 and 0, the first call stops at the 0. Each call takes at least one line, so
        // the loop ends.
        while (_next < _lines.size())
            ParseChildren(root, _lines[_next].indent, 0);
        return root;
    }

  private:
    /// Parses the lines of one indentation level, each with its children.
    void ParseChildren(TextNode& parent, size_t indent, size_t depth) {
        while (_next < _lines.size() && _lines[_next].indent >= indent) {
            const Line& line = _lines[_next++];
            try {
                // With indents 0, 4 and 2, the line at 2 ends the level of 4 and is rejected here,
                // at the level of 0.
                if (line.indent > indent)
                    throw Error("it stands deeper than the lines beside it");
                if (depth > DeepestNesting)
                    throw Error("too many lines inside one another");
                ParseLine(parent, line, depth);
            } catch (const Error& error) {
                Report(line.number, error.what());
                // The lines below a faulty one go with it, as they would only cause further
                // errors.
                while (_next < _lines.size() && _lines[_next].indent > line.indent)
                    ++_next;
            }
        }
    }

    void ParseLine(TextNode& parent, const Line& line, size_t depth) {
        LineReader reader(line);
        TextNode node;
        node.line = line.number;
        node.isComponent = reader.Take('@');
        node.name = reader.ReadName();
        if (!node.isComponent && reader.Take('=')) { // a named value that belongs to the line above
            std::vector<TextEntry> entries;
            // Starts over from the beginning of the line, because the name read above belongs to
            // the first entry.
            LineReader(line).ReadEntries(entries);
            ParseLongValue(entries.back().value, line, depth);
            std::move(entries.begin(), entries.end(), std::back_inserter(parent.entries));
            return;
        }
        if (reader.TakeMark(":") && !reader.IsAtEnd())
            node.value = reader.ReadValue();
        reader.ReadEntries(node.entries);
        // A value left open takes all the deeper lines, so such a node has no children.
        if (!node.entries.empty())
            ParseLongValue(node.entries.back().value, line, depth);
        if (_next < _lines.size() && _lines[_next].indent > line.indent)
            ParseChildren(node, _lines[_next].indent, depth + 1);
        parent.children.push_back(std::move(node));
    }

    /// Parses a value that follows in the lines below its name: list elements, each after "- ", or a record's entries.
    void ParseLongValue(TextValue& value, const Line& owner, size_t depth) {
        if (value.form != TextValue::Form::None || value.line == 0)
            return;
        if (_next == _lines.size() || _lines[_next].indent <= owner.indent)
            throw Error("a value is missing after \"=\"");
        if (depth > DeepestNesting)
            throw Error("too many lines inside one another");
        // The first line decides the indentation and the form, and the other lines of the value
        // must match both.
        size_t indent = _lines[_next].indent;
        value.form = LineReader(_lines[_next]).TakeMark("-") ? TextValue::Form::List : TextValue::Form::Record;
        while (_next < _lines.size() && _lines[_next].indent > owner.indent) {
            const Line& line = _lines[_next++];
            LineReader reader(line);
            if (line.indent != indent || reader.TakeMark("-") != (value.form == TextValue::Form::List))
                throw Error("the lines of the value are not indented alike, see line " + std::to_string(line.number));
            if (value.form == TextValue::Form::Record) {
                ParseEntries(value.items, reader, line, depth);
                continue;
            }
            // Reads ahead on a copy to see whether `=` follows the first value: `- 5` is a plain
            // element, while `- x=1 y=2` is a record with two entries, which deeper lines may
            // extend.
            LineReader ahead = reader;
            ahead.ReadValue();
            if (ahead.Take('=')) { // the element is a record
                TextValue record{TextValue::Form::Record, line.number};
                ParseEntries(record.items, reader, line, depth);
                while (_next < _lines.size() && _lines[_next].indent > line.indent) {
                    const Line& more = _lines[_next++];
                    LineReader rest(more);
                    ParseEntries(record.items, rest, more, depth);
                }
                value.items.push_back({"", std::move(record)});
            } else {
                value.items.push_back({"", reader.ReadValue()});
                if (!reader.IsAtEnd())
                    throw Error("one value a line, see line " + std::to_string(line.number));
            }
        }
    }

    void ParseEntries(std::vector<TextEntry>& entries, LineReader& reader, const Line& line, size_t depth) {
        size_t first = entries.size();
        reader.ReadEntries(entries);
        ParseLongValue(entries.back().value, line, depth + 1);
        // A last value left open has been filled in above, so form None now means a bare word,
        // which a record cannot hold.
        for (size_t i = first; i < entries.size(); ++i)
            if (entries[i].value.form == TextValue::Form::None)
                throw Error("\"=\" is expected after \"" + entries[i].name + "\"");
    }

    void Report(int line, const std::string& message) {
        constexpr int MostReported = 20; // a binary file would have thousands
        if (++_reported <= MostReported)
            Log::Error(_fileName + ":" + std::to_string(line) + ": " + message);
    }

    const std::string& _fileName;
    std::vector<Line> _lines;
    size_t _next = 0;
    int _reported = 0;
};

} // namespace

// Gives the value on one line for messages, such as `[1, 2]` or `{a: 1}`.
std::string TextValue::ToText() const {
    switch (form) {
    case Form::None:
        return "nothing";
    case Form::Word:
        return text;
    case Form::Quoted:
        return '"' + text + '"';
    default:
        break;
    }
    std::string result(1, form == Form::List ? '[' : '{');
    for (const TextEntry& item : items)
        result += (result.size() > 1 ? ", " : "") + (item.name.empty() ? "" : item.name + ": ") + item.value.ToText();
    return result + (form == Form::List ? ']' : '}');
}

// The first child wins if names repeat. The pointer holds only as long as `children` is not
// changed.
const TextNode* TextNode::Find(std::string_view child) const {
    auto found =
        std::find_if(children.begin(), children.end(), [&](const TextNode& node) { return node.name == child; });
    return found == children.end() ? nullptr : &*found;
}

TextNode ParseTextTree(std::string_view text, const std::string& fileName) { return Parser(text, fileName).Parse(); }

// The text is treated as a single line, and `line` is only the number that its values carry.
std::vector<TextEntry> ParseTextValues(std::string_view text, int line) {
    return LineReader({line, 0, text}).ReadValues();
}

} // namespace engine
