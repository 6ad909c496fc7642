#include "engine/core/References.h"

namespace engine {

void VisitReferences(const Type& type, void* value, const std::function<void(const ReferenceType&, void*)>& call) {
    struct Context {
        const Type* element;
        const std::function<void(const ReferenceType&, void*)>& call;
    };
    switch (type.kind) {
    case Kind::Reference:
        call(Cast<ReferenceType>(type), value);
        break;
    case Kind::List: {
        auto& list = Cast<ListType>(type);
        Context context{&list.element(), call};
        list.each(value, &context, [](void* c, const void* element) {
            auto& [elementType, call] = *static_cast<Context*>(c);
            VisitReferences(*elementType, const_cast<void*>(element), call);
        });
        break;
    }
    case Kind::Map: {
        auto& map = Cast<MapType>(type);
        Context context{&map.value(), call};
        map.each(value, &context, [](void* c, const void*, const void* element) {
            auto& [elementType, call] = *static_cast<Context*>(c);
            VisitReferences(*elementType, const_cast<void*>(element), call);
        });
        break;
    }
    case Kind::Nullable:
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
