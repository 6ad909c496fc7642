/*
 * Fills the placeholders of a pattern with values from notes, table rows and Look. FillIn cuts out
 * one placeholder at a time, fills the braces inside it by calling itself, and passes the
 * resulting name to ValueOf, which picks the source: a note of the scope, a `look.` value, a row
 * of another table through LookUp, or a column of the current row. An empty string from these
 * means that there is no value, and FillIn then turns to the default after the bar.
 */
#include "tools/pack/Pattern.h"

#include "engine/core/Format.h"
#include "engine/scene/Look.h"
#include "tools/pack/ReadNumber.h"

namespace Packing {
namespace {

/// The position of the first `wanted` outside inner braces.
size_t FindOutsideBraces(std::string_view text, char wanted) {
    // The test comes before the count, so the brace that closes the outer placeholder is found at
    // depth 0. In "{A|b}|c" the bar found is the one at index 5.
    int depth = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        if (depth == 0 && text[i] == wanted)
            return i;
        depth += (text[i] == '{') - (text[i] == '}');
    }
    return text.npos;
}

/// The texts before and after the first separator.
std::pair<std::string_view, std::string_view> SplitAt(std::string_view text, char separator) {
    const size_t at = text.find(separator);
    return {text.substr(0, at), at == text.npos ? "" : text.substr(at + 1)};
}

std::string ToText(const Type& type, const void* value, std::string_view index, std::string_view format) {
    switch (type.kind) {
    case Kind::Bool:
        // False becomes empty, so a default after the bar applies to it.
        return *static_cast<const bool*>(value) ? "true" : "";
    case Kind::Int:
    case Kind::Enum:
        return ToString(Cast<IntType>(type).Get(value), format);
    case Kind::Float:
        return ToString(*static_cast<const float*>(value), format);
    case Kind::Text:
        return *static_cast<const std::string*>(value);
    case Kind::List: {
        const auto& list = Cast<ListType>(type);
        std::string text;
        // Counts down to the wanted element; past the end of the list the text stays empty.
        int ahead = ReadNumber<int>(index);
        list.Each(value, [&](const void* element) {
            if (ahead-- == 0)
                text = ToText(list.element(), element, "", format);
        });
        return text;
    }
    default:
        throw Error("a column of this type cannot be filled in");
    }
}

/// "Name", "PickUpCardIds.0" or a note.
std::string ColumnOf(const MasterFile* table, const TextRow* row, std::string_view column, std::string_view format) {
    const auto [name, index] = SplitAt(column, '.');
    if (row) {
        // A note hides a column of the same name.
        if (const auto note = row->notes.find(name); note != row->notes.end())
            return note->second;
        const Fields fields = table->FieldsOf(*row);
        if (const Field* field = fields.table.Find(name))
            return ToText(*field->type, fields.Value(*field), index, format);
    }
    if (!IsNote(name))
        throw Error("there is no column " + std::string(name));
    return "";
}

/// "CardMaster[10001].picture": empty when there is no such row.
std::string LookUp(const Tables& tables, std::string_view reference, std::string_view format) {
    const auto [name, rest] = SplitAt(reference, '[');
    const auto [key, column] = SplitAt(rest, ']');
    if (!column.starts_with('.'))
        throw Error("a column is missing after " + std::string(reference));
    const auto table = tables.find(name);
    if (table == tables.end())
        throw Error("there is no table " + std::string(name));
    // "CardMaster[10001].picture" takes the first row whose first column reads "10001", even when
    // the key has more columns. The format plays no part in the comparison.
    for (const TextRow& row : table->second.Rows()) {
        const Fields fields = table->second.FieldsOf(row);
        const Field& first = *fields.begin();
        if (ToText(*first.type, fields.Value(first), "", "") == key)
            return ColumnOf(&table->second, &row, column.substr(1), format);
    }
    return "";
}

std::string ValueOf(std::string_view placeholder, const Scope& scope) {
    const auto [name, format] = SplitAt(placeholder, ':');
    // Asked first, so these hide the row's notes and columns. With a format, a note that is not
    // empty must be a whole number.
    if (const auto note = scope.notes.find(name); note != scope.notes.end())
        return format.empty() || note->second.empty() ? note->second : ToString(ReadNumber<int>(note->second), format);
    if (name.starts_with("look.")) {
        const TextValue* value = Look::Find(name.substr(5));
        if (!value)
            throw Error("there is no " + std::string(name));
        return value->text;
    }
    if (name.find('[') != name.npos)
        return LookUp(scope.tables, name, format);
    return ColumnOf(scope.table, scope.row, name, format);
}

} // namespace

std::optional<std::string> FillIn(std::string_view pattern, const Scope& scope, Escape escape, std::string* missing) {
    std::string text;
    for (size_t begin; (begin = pattern.find('{')) != pattern.npos;) {
        text += pattern.substr(0, begin);
        pattern.remove_prefix(begin + 1);
        const size_t end = FindOutsideBraces(pattern, '}');
        if (end == pattern.npos)
            throw Error("a brace is missing");
        const std::string_view inner = pattern.substr(0, end);
        pattern.remove_prefix(end + 1);

        // "{Name|}" has an empty default: it leaves nothing behind and does not fail the pattern.
        const size_t bar = FindOutsideBraces(inner, '|');
        // Filled in without escaping, since the result is a name to look up and not text of the
        // output.
        const auto placeholder = FillIn(inner.substr(0, bar), scope);
        if (const std::string value = placeholder ? ValueOf(*placeholder, scope) : ""; !value.empty())
            text += escape == Escape::Xml ? EscapeXml(value) : value;
        else if (bar == inner.npos) {
            // `inner` is the placeholder as written, with its own braces still unfilled.
            if (missing)
                *missing = inner;
            return std::nullopt;
        } else if (const auto fallback = FillIn(inner.substr(bar + 1), scope, escape, missing))
            text += *fallback;
        else
            return std::nullopt;
    }
    return text += pattern;
}

std::string EscapeXml(std::string_view text) {
    std::string escaped;
    for (char c : text)
        if (c == '&' || c == '<' || c == '>' || c == '"')
            escaped += "&#" + std::to_string(int(c)) + ';';
        else
            escaped += c;
    return escaped;
}

} // namespace Packing
