/*
 * Looks up members by a path in text and fills them into placeholders. ReplaceValues cuts out each
 * path and passes it to GetValue.
 */
#include "framework/Reflection.h"

#include "engine/wire/Json.h"

namespace Zarodor {

std::optional<std::string> Reflection::GetValue(std::string_view path, std::span<const Source> objects) {
    // The last dot separates the member, since type names contain dots too: "Game.Player.Name" is
    // the member "Name" of "Game.Player".
    size_t dot = path.rfind('.');
    if (dot == path.npos)
        return std::nullopt;
    for (const Source& source : objects) {
        if (source.type != path.substr(0, dot))
            continue;
        const Field* field = source.fields.table.Find(path.substr(dot + 1));
        if (!field)
            return std::nullopt;
        const void* value = source.fields.Value(*field);
        // Text is returned as it is, because JSON would add quotes and escapes.
        if (field->type->kind == Kind::Text)
            return *static_cast<const std::string*>(value);
        JsonWriter text;
        WriteJson(text, *field->type, value);
        return text.Take();
    }
    return std::nullopt;
}

std::string Reflection::ReplaceValues(std::string_view str, std::span<const Source> objects) {
    std::string result;
    for (;;) {
        const size_t open = str.find('{'), end = str.find_first_of("}\n", open); // a placeholder is on one line
        if (open == str.npos || end == str.npos)
            return result += str;
        result += str.substr(0, open);
        // If the line ends before a closing brace, the text is kept with its line break, and the
        // search goes on in the next line.
        if (str[end] == '}')
            result += GetValue(str.substr(open + 1, end - open - 1), objects).value_or("");
        else
            result += str.substr(open, end + 1 - open);
        str.remove_prefix(end + 1);
    }
}

} // namespace Zarodor
