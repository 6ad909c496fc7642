#include "tools/pack/MasterFile.h"

#include "engine/wire/Compression.h"
#include "engine/wire/MessagePack.h"

namespace Packing {
namespace {

/// The first columns of a row, as its key.
std::string PackKey(const std::vector<const Type*>& key, const Fields& row) {
    auto isNumber = [](const Type& type) { return type.kind == Kind::Int || type.kind == Kind::Enum; };
    MessagePackWriter message;
    if (key.size() > 1)
        message.WriteArray(key.size());
    for (size_t i = 0; i < key.size(); ++i) {
        const Type* column = i < row.size() ? row.table.fields[i].type : nullptr;
        if (!column || (column->id != key[i]->id && !(isNumber(*column) && isNumber(*key[i]))))
            throw Error("the first columns of this class are not its key");
        WriteMessagePack(message, *column, row.Value(row.table.fields[i]));
    }
    return message.Take();
}

} // namespace

MasterFile::MasterFile(const std::filesystem::path& file, const MasterClass& type, DateTime today, Problems& problems)
    : _type(type), _rows(TextTable(*type.row, type.make, today).Read(file, problems)) {
    std::map<std::string_view, int> lines;
    _keys.reserve(_rows.size());
    for (const TextRow& row : _rows) {
        auto [first, isNew] = lines.emplace(_keys.emplace_back(PackKey(type.key, FieldsOf(row))), row.line);
        if (!isNew)
            problems.Add(file, row.line, "line " + std::to_string(first->second) + " has the same key");
    }
}

std::string MasterFile::Pack() const {
    MessagePackWriter message;
    message.WriteMap(_rows.size());
    for (size_t i = 0; i < _rows.size(); ++i) {
        message.WriteEncoded(_keys[i]);
        WriteMessagePack(message, *_type.row, _rows[i].record.get());
    }
    return CompressMessage(message.Message());
}

} // namespace Packing
