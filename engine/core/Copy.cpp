/*
 * Copies trees of game objects in two passes. The first creates the objects and components, copies
 * the field values and records which copy belongs to which original. The second redirects
 * references between originals to their copies. It must wait for the first, because a field may
 * refer to an object that is copied later.
 */
#include "engine/core/GameObject.h"
#include "engine/core/References.h"
#include "engine/core/Scene.h"

#include <unordered_map>

namespace engine {
namespace {

/// Whether a value of this type can contain a reference. Most fields are numbers, colours and texts.
bool MayRefer(const Type& type) { return type.kind >= Kind::List && type.kind <= Kind::Reference; }

} // namespace

// The state of one copy operation: `copies` maps original objects and components to their copies,
// `components` lists the new components whose references need a second look.
struct Copier {
    std::unordered_map<const Object*, Object*> copies;
    std::vector<Component*> components;

    // The parent of the returned root is left to the caller. Child links are set directly on both
    // sides here, in the order of the originals.
    GameObject& CopyTree(const GameObject& original) {
        auto* copy = new GameObject(original._name, original._transform->Class());
        copy->_tag = original._tag;
        copy->_layer = original._layer;
        copy->_active = original._active;
        copies.emplace(&original, copy);
        // The constructor has already made a transform of the right class, so that one is filled
        // in instead of attaching a second.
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
        // Both components have the same class, so a field found in one also addresses the value in
        // the other.
        Fields from = original.Class().fields(original), to = copy.Class().fields(copy);
        // Fields whose type has no `copy` keep what the constructor gave them.
        for (const Field& field : from)
            if (field.type->copy)
                field.type->copy(to.MutableValue(field), from.Value(field));
        // Written directly rather than through `SetEnabled`, so no `OnEnable` or `OnDisable` runs
        // here.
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
                                        // References to objects outside the copied trees, and null
                                        // ones, are not found and stay as they are. A copied popup
                                        // thus points to its own copied button, but still to the
                                        // same shared object elsewhere.
                                        auto found = copies.find(type.get(reference));
                                        if (found != copies.end())
                                            type.set(reference, found->second);
                                    });
        }
    }
};

// Returns the roots in the order of the originals. One `Copier` serves them all, so references
// from one original tree to another also lead to the copies.
std::vector<GameObject*> GameObject::CopyDetached(std::span<const GameObject* const> originals) {
    Copier copier;
    std::vector<GameObject*> copies;
    for (const GameObject* original : originals)
        copies.push_back(&copier.CopyTree(*original));
    copier.LeadReferencesToCopies();
    return copies;
}

GameObject& GameObject::Copy(Transform* parent) const {
    // References are already redirected when the copy gets its parent or scene, so code that runs
    // from then on finds the copied objects.
    GameObject& copy = *CopyDetached({{this}}).front();
    if (parent)
        copy.transform().SetParent(parent, Keep::Local);
    else
        copy.MoveToScene(Scenes::Home());
    return copy;
}

} // namespace engine
