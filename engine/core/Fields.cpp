/*
 * Reads and writes integers whose width is known only at run time, and builds tables that describe
 * an object's fields by name, type, offset and position. Both FieldTable constructors end in Add,
 * which pairs the stringified names with the entries in order.
 */
#include "engine/core/Fields.h"

#include "engine/core/DeclarationText.h"

#include <cstring>
#include <utility>

namespace engine {

// Copying bytes avoids any demand on the alignment or declared type of the memory. The result is
// widened to 64 bits.
int64_t IntType::Get(const void* value) const {
    return WithNumber([&](auto number) {
        std::memcpy(&number, value, sizeof number);
        return int64_t(number);
    });
}

void IntType::Set(void* value, int64_t number) const {
    WithNumber([&](auto zero) {
        // Higher bits are lost: 300 stored in an unsigned byte becomes 44. Fits tells beforehand
        // whether that happens.
        auto cut = decltype(zero)(number);
        std::memcpy(value, &cut, sizeof cut);
    });
}

bool IntType::Fits(int64_t number) const {
    // Eight-byte types take any number, as its bits are kept even when the type is unsigned.
    return size == 8 || WithNumber([&](auto zero) { return std::in_range<decltype(zero)>(number); });
}

FieldTable::FieldTable(const void* object, std::string_view names, std::initializer_list<Entry> entries) {
    Add(object, names, entries);
}

FieldTable::FieldTable(const void* object, const Fields& base, std::string_view names,
                       std::initializer_list<Entry> entries)
    : fields(base.table.fields), byPosition(base.table.byPosition.size()) {
    // Offsets were measured from the base object. If it starts 16 bytes into this object, each
    // grows by 16.
    for (Field& field : fields)
        field.offset += static_cast<const char*>(base.object) - static_cast<const char*>(object);
    Add(object, names, entries);
}

void FieldTable::Add(const void* object, std::string_view names, std::initializer_list<Entry> entries) {
    int position = int(byPosition.size());
    for (const Entry& entry : entries) {
        std::string_view name = CutItem(names);
        if (auto bracket = name.find('('); bracket != name.npos) { // link(_player), many(3, _tabs): the last argument
            // From "3, _tabs" the loop cuts items until no comma is left, leaving " _tabs" to be
            // trimmed.
            for (name = name.substr(bracket + 1, name.rfind(')') - bracket - 1); name.find(',') != name.npos;)
                CutItem(name);
            name = Trimmed(name);
        }
        // An explicit position also moves the count: after 5 the next field gets 6.
        if (entry.position >= 0)
            position = entry.position;
        fields.push_back({name, entry.type, static_cast<const char*>(entry.address) - static_cast<const char*>(object),
                          position++, entry.role, entry.count, entry.carried});
        // Skipped positions stay null.
        byPosition.resize(std::max(byPosition.size(), size_t(position)));
    }
    // Pointers are set only after all fields are added, because a growing vector moves its
    // elements. This also covers the fields copied from a base.
    for (const Field& field : fields)
        byPosition[size_t(field.position)] = &field;
}

const Field* FieldTable::Find(std::string_view name) const {
    for (const Field& field : fields)
        if (field.name == name)
            return &field;
    return nullptr;
}

} // namespace engine
