/*
 * Collects the rows of one table from text files and packs them into a compressed MessagePack map
 * from key to row. Read encodes the key of a row at once and stores it at the same index as the
 * row, and Pack later joins the two lists.
 */
#include "tools/pack/MasterFile.h"

#include "engine/wire/Compression.h"
#include "engine/wire/MessagePack.h"

namespace Packing {
namespace {

/// Packs the first columns of a row as its key. A text between two numbers of a key is skipped.
std::string PackKey(const std::vector<const Type*>& key, const Fields& row) {
    auto isNumber = [](const Type& type) { return type.kind == Kind::Int || type.kind == Kind::Enum; };
    MessagePackWriter message;
    // A key of one part is written bare, without an array around it.
    if (key.size() > 1)
        message.WriteArray(key.size());
    size_t next = 0;
    for (const Type* part : key) {
        // For a key of two numbers and the columns Id, Name, Level, this passes over Name and
        // takes Level. The first column is not passed over, since `next` is still 0.
        while (next > 0 && next < row.size() && isNumber(*part) && !isNumber(*row.table.fields[next].type))
            ++next;
        const Type* column = next < row.size() ? row.table.fields[next].type : nullptr;
        if (!column || (column->id != part->id && !(isNumber(*column) && isNumber(*part))))
            throw Error("the first columns of this class are not its key");
        WriteMessagePack(message, *column, row.Value(row.table.fields[next++]));
    }
    return message.Take();
}

} // namespace

void MasterFile::Read(const std::filesystem::path& file, DateTime cycleStart, Problems& problems) {
    for (TextRow& row : TextTable(*_type.row, _type.make, cycleStart).Read(file, problems)) {
        const std::string& key = _keys.emplace_back(PackKey(_type.key, FieldsOf(row)));
        // `try_emplace` keeps the first origin, so a third duplicate also points to the first row.
        if (const auto [first, isNew] = _origins.try_emplace(key, file, row.line); !isNew) {
            const auto& [otherFile, otherLine] = first->second;
            problems.Add(file, row.line,
                         (otherFile == file ? "line " : otherFile.string() + ':') + std::to_string(otherLine) +
                             " has the same key");
        }
        _rows.push_back(std::move(row));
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
