#include "engine/core/Fields.h"

#include "engine/core/DeclarationText.h"

#include <cstring>

namespace engine {

int64_t IntType::Get(const void* value) const {
    switch (size) {
    case 1:
        return isSigned ? int64_t(*static_cast<const int8_t*>(value)) : int64_t(*static_cast<const uint8_t*>(value));
    case 2:
        return isSigned ? int64_t(*static_cast<const int16_t*>(value)) : int64_t(*static_cast<const uint16_t*>(value));
    case 4:
        return isSigned ? int64_t(*static_cast<const int32_t*>(value)) : int64_t(*static_cast<const uint32_t*>(value));
    default:
        return *static_cast<const int64_t*>(value);
    }
}

void IntType::Set(void* value, int64_t number) const { std::memcpy(value, &number, size); } // little-endian

bool IntType::Fits(int64_t number) const {
    if (size == 8)
        return true;
    int bits = int(size) * 8;
    return isSigned ? number >= -(int64_t(1) << (bits - 1)) && number < int64_t(1) << (bits - 1)
                    : number >= 0 && number < int64_t(1) << bits;
}

FieldTable::FieldTable(const void* object, std::string_view names, std::initializer_list<Entry> entries) {
    Add(object, names, entries);
}

FieldTable::FieldTable(const void* object, const Fields& base, std::string_view names,
                       std::initializer_list<Entry> entries)
    : fields(base.table.fields), positions(base.table.positions) {
    for (Field& field : fields)
        field.offset += static_cast<const char*>(base.object) - static_cast<const char*>(object);
    Add(object, names, entries);
}

void FieldTable::Add(const void* object, std::string_view names, std::initializer_list<Entry> entries) {
    int position = positions;
    for (const Entry& entry : entries) {
        std::string_view name = CutItem(names);
        if (auto bracket = name.find('('); bracket != name.npos) { // link(_player), many(3, _tabs): the last argument
            for (name = name.substr(bracket + 1, name.rfind(')') - bracket - 1); name.find(',') != name.npos;)
                CutItem(name);
            name = Trimmed(name);
        }
        if (entry.position >= 0)
            position = entry.position;
        fields.push_back({name, entry.type, static_cast<const char*>(entry.address) - static_cast<const char*>(object),
                          position++, entry.role, entry.count, entry.carried});
        positions = std::max(positions, position);
    }
}

const Field* FieldTable::Find(std::string_view name) const {
    for (const Field& field : fields)
        if (field.name == name)
            return &field;
    return nullptr;
}

} // namespace engine
