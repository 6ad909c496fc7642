#include "engine/core/GameObject.h"
#include "engine/core/Scene.h"

#include <unordered_map>

namespace engine {
namespace {

/// Calls for each reference inside a value, except in data that copies share.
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

/// Whether a reference can lie inside a value of this type: most fields are numbers, colours and texts.
bool MayRefer(const Type& type) { return type.kind >= Kind::List && type.kind <= Kind::Reference; }

} // namespace

struct Copier {
    std::unordered_map<const Object*, Object*> copies;
    std::vector<Component*> components;

    GameObject& CopyTree(const GameObject& original) {
        auto* copy = new GameObject(original._name, original._transform->Class());
        copy->_tag = original._tag;
        copy->_layer = original._layer;
        copy->_active = original._active;
        copies.emplace(&original, copy);
        for (const Component* component : original._components)
            CopyComponent(*component,
                          component == original._transform ? *copy->_transform : copy->Attach(component->Class()));
        auto& children = copy->_transform->_children;
        children.reserve(original._transform->_children.size());
        for (Transform* child : original._transform->_children) {
            Transform* childCopy = CopyTree(child->gameObject())._transform;
            childCopy->_parent = copy->_transform;
            children.push_back(childCopy);
        }
        return *copy;
    }

    void CopyComponent(const Component& original, Component& copy) {
        Fields from = original.Class().fields(original), to = copy.Class().fields(copy);
        for (const Field& field : from)
            if (field.type->copy)
                field.type->copy(to.MutableValue(field), from.Value(field));
        copy._enabled = original._enabled;
        copies.emplace(&original, &copy);
        components.push_back(&copy);
    }

    void LeadReferencesToCopies() {
        for (Component* component : components) {
            Fields fields = component->Class().fields(*component);
            for (const Field& field : fields)
                if (MayRefer(*field.type))
                    VisitReferences(*field.type, fields.MutableValue(field),
                                    [this](const ReferenceType& type, void* reference) {
                                        auto found = copies.find(type.get(reference));
                                        if (found != copies.end())
                                            type.set(reference, found->second);
                                    });
        }
    }
};

std::vector<GameObject*> GameObject::CopyUnplaced(std::span<const GameObject* const> originals) {
    Copier copier;
    std::vector<GameObject*> copies;
    for (const GameObject* original : originals)
        copies.push_back(&copier.CopyTree(*original));
    copier.LeadReferencesToCopies();
    return copies;
}

GameObject& GameObject::Copy(Transform* parent) const {
    GameObject& copy = *CopyUnplaced({{this}}).front();
    if (parent)
        copy.transform().SetParent(parent, Keep::Local);
    else
        copy.MoveToScene(Scenes::Home());
    return copy;
}

} // namespace engine
