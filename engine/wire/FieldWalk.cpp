/*
 * Names the current field for error messages and empties a value for which the data holds a null.
 * Empty goes by the kind of the type, and for a property it works on the copy that Edit hands it.
 */
#include "engine/wire/FieldWalk.h"

#include <cstdlib>
#include <cxxabi.h>
#include <memory>

namespace engine {

std::string FieldWalk::DescribeField() const {
    if (!_record)
        return {};
    // The demangled name is allocated with malloc, hence std::free. It is null on failure, and
    // then the raw name is used.
    std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(_record->id.name(), nullptr, nullptr, nullptr),
                                                std::free);
    std::string text = name ? name.get() : _record->id.name();
    // Turns a::b::c into a.b.c; each search resumes at the dot just inserted.
    for (size_t colons = 0; (colons = text.find("::", colons)) != text.npos;)
        text.replace(colons, 2, ".");
    return text.append(".").append(_field->name).append(" ");
}

void FieldWalk::Empty(const Type& type, void* value) {
    switch (type.kind) {
    case Kind::Text:
        return static_cast<std::string*>(value)->clear();
    case Kind::Bytes:
        return static_cast<std::vector<uint8_t>*>(value)->clear();
    case Kind::List:
        // A fixed list cannot lose elements, so it keeps them unchanged.
        if (auto& list = Cast<ListType>(type); !list.isFixed)
            list.clear(value);
        return;
    case Kind::Map:
        return Cast<MapType>(type).clear(value);
    case Kind::Nullable:
        return Cast<NullableType>(type).reset(value);
    case Kind::Union:
        Cast<UnionType>(type).choose(value, None);
        return;
    case Kind::Property: {
        auto& property = Cast<PropertyType>(type);
        return property.Edit(value, [&](void* copy) { Empty(property.value(), copy); });
    }
    default:
        return;
    }
}

} // namespace engine
