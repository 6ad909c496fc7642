/*
 * Walks a value along its type description, descending recursively through lists, maps, nullables,
 * unions and records, and passes each object reference it reaches to the callback. The callback
 * gets a mutable address, hence the casts that remove const from elements.
 */
#include "engine/core/References.h"

namespace engine {

void VisitReferences(const Type& type, void* value, const std::function<void(const ReferenceType&, void*)>& call) {
    switch (type.kind) {
    case Kind::Reference:
        call(Cast<ReferenceType>(type), value);
        break;
    case Kind::List: {
        auto& list = Cast<ListType>(type);
        list.Each(value,
                  [&](const void* element) { VisitReferences(list.element(), const_cast<void*>(element), call); });
        break;
    }
    case Kind::Map: {
        auto& map = Cast<MapType>(type);
        // Only the map's values are visited; the keys are ignored.
        map.Each(value, [&](const void*, const void* element) {
            VisitReferences(map.value(), const_cast<void*>(element), call);
        });
        break;
    }
    case Kind::Nullable:
        // Shared content is skipped, since a change made through one copy would show in the
        // others.
        if (auto& nullable = Cast<NullableType>(type); !nullable.isShared)
            if (const void* inner = nullable.get(value))
                VisitReferences(nullable.value(), const_cast<void*>(inner), call);
        break;
    case Kind::Union: {
        auto choice = Cast<UnionType>(type).get(value);
        if (choice.type)
            VisitReferences(*choice.type, choice.value, call);
        break;
    }
    case Kind::Record: {
        Fields fields = Cast<RecordType>(type).fields(value);
        for (const Field& field : fields)
            VisitReferences(*field.type, fields.MutableValue(field), call);
        break;
    }
    default:
        break;
    }
}

} // namespace engine
