#include "tools/pack/DownloadRule.h"

#include "engine/core/Format.h"
#include "tools/pack/ReadNumber.h"

namespace Packing {
namespace {

/// A column as it stands in a path.
std::string ToPathText(const Type& type, const void* value, std::string_view format) {
    switch (type.kind) {
    case Kind::Int:
    case Kind::Enum:
        return ToString(Cast<IntType>(type).Get(value), format);
    case Kind::Text:
        return *static_cast<const std::string*>(value);
    default:
        throw Error("a column of this type cannot stand in a path");
    }
}

} // namespace

std::vector<std::string> DownloadRule::ExpandPath() const {
    const size_t dots = Path.find(".."), begin = Path.rfind('{', dots), end = Path.find('}', dots);
    if (dots == Path.npos || begin == Path.npos || end == Path.npos)
        return {Path};
    const std::string_view range = std::string_view(Path).substr(begin + 1, end - begin - 1);
    const std::string_view last = range.substr(range.find("..") + 2), number = last.substr(0, last.find(':'));
    const std::string_view format = last.substr(std::min(number.size() + 1, last.size()));
    std::vector<std::string> paths;
    for (int i = ReadNumber<int>(range.substr(0, range.find('.'))); i <= ReadNumber<int>(number); ++i)
        paths.push_back(Path.substr(0, begin) + ToString(i, format) + Path.substr(end + 1));
    return paths;
}

std::optional<std::string> FillIn(std::string_view pattern, const Fields& fields, const TextRow& row) {
    std::string text;
    while (!pattern.empty()) {
        const size_t begin = std::min(pattern.find('{'), pattern.size());
        text += pattern.substr(0, begin);
        pattern.remove_prefix(begin);
        if (pattern.empty())
            break;
        const size_t end = pattern.find('}');
        if (end == pattern.npos)
            throw Error("a brace is missing");
        const std::string_view place = pattern.substr(1, end - 1), name = place.substr(0, place.find(':'));
        pattern.remove_prefix(end + 1);
        const Field* field = fields.table.Find(name);
        std::string value;
        if (const auto note = row.notes.find(name); note != row.notes.end())
            value = note->second;
        else if (field)
            value =
                ToPathText(*field->type, fields.Value(*field), place.substr(std::min(name.size() + 1, place.size())));
        else if (name.empty() || !IsNote(name))
            throw Error("there is no column " + std::string(name));
        if (value.empty())
            return std::nullopt;
        text += value;
    }
    return text;
}

} // namespace Packing
