/*
 * Builds, moves, switches and tears down nodes of the object tree. A change of scene or of the
 * active flag ends in Refresh, which first records the new state through whole trees while
 * collecting the components whose effective activity flipped, and only then calls Wake and Refresh
 * on them. Components are made by Attach, except a replacement transform, which ReplaceTransform
 * swaps into the place of the old one. The transform holds the first slot of the component list
 * for as long as the object lives, and both ReplaceTransform and OnDestroying depend on that.
 */
#include "engine/core/GameObject.h"

#include "engine/core/Scene.h"

#include <algorithm>

namespace engine {

// The transform is attached before anything else, which gives it the first slot. Nothing wakes
// here, since Attach leaves that to its callers.
GameObject::GameObject(std::string name, const ComponentClass& transformClass) : _name(std::move(name)) {
    _transform = static_cast<Transform*>(&Attach(transformClass));
}

GameObject& GameObject::CreateDetached(std::string name, bool rect) {
    return *new GameObject(std::move(name), rect ? ClassOf<RectTransform>() : ClassOf<Transform>());
}

static GameObject& Place(GameObject& object, Transform* parent) {
    if (parent)
        object.transform().SetParent(parent, Keep::Local);
    else
        object.MoveToScene(Scenes::Home());
    return object;
}

GameObject& GameObject::Create(std::string name, Transform* parent) {
    return Place(CreateDetached(std::move(name), false), parent);
}

GameObject& GameObject::CreateRect(std::string name, Transform* parent) {
    return Place(CreateDetached(std::move(name), true), parent);
}

std::string GameObject::FullPath() const {
    const GameObject* parent = ParentObject();
    return parent ? parent->FullPath() + '/' + _name : _name;
}

RectTransform& GameObject::rect() const {
    // The cast below is unchecked, so the kind of transform has to be tested first.
    if (!_transform->IsRect())
        throw Error("the object has no rectangle: " + FullPath());
    return static_cast<RectTransform&>(*_transform);
}

GameObject* GameObject::ParentObject() const {
    Transform* parent = _transform->Parent();
    return parent ? &parent->gameObject() : nullptr;
}

// Under an inactive parent, or outside a scene, only the flag is stored: CollectChanged then finds
// the same effective state as before and no component is called.
void GameObject::SetActive(bool active) {
    _active = active;
    Refresh(_scene);
}

void GameObject::MoveToScene(Scene& scene) { MoveToScene({{this}}, scene); }

void GameObject::MoveToScene(std::span<GameObject* const> objects, Scene& scene) {
    // Objects that are already roots of the target scene keep their place among its roots.
    for (GameObject* object : objects)
        if (object->_scene != &scene || object->_transform->Parent())
            object->_transform->Link(nullptr, &scene);
    Refresh(objects, &scene);
}

// Climbs to the root first, because moving this object alone would tear it out of its parent.
void GameObject::Survive() {
    GameObject* root = this;
    while (GameObject* parent = root->ParentObject())
        root = parent;
    root->MoveToScene(Scenes::Home());
}

// Throws before anything is changed when the class has no create function. The new component is
// listed and knows its object, but is not yet awake.
Component& GameObject::Attach(const ComponentClass& type) {
    if (!type.create)
        throw Error(type.name.empty() ? std::string("a class that is created needs COMPONENT: ") + type.type->name()
                                      : "the class cannot be instantiated: " + std::string(type.name));
    Component* component = type.create();
    component->_class = &type;
    component->_gameObject = this;
    _components.push_back(component);
    return *component;
}

Component& GameObject::AddComponent(const ComponentClass& type) {
    // An object has exactly one transform, so asking for one never adds a second: a different kind
    // replaces the present one, and the same kind is simply returned.
    if (type.type == ClassOf<RectTransform>().type || type.type == ClassOf<Transform>().type) {
        if (_transform->Class().type != type.type)
            ReplaceTransform(type);
        return *_transform;
    }
    // Done before the component exists, so that it finds the rectangle from its first call on.
    if (type.needsRect && !_transform->IsRect())
        ReplaceTransform(ClassOf<RectTransform>());
    Component& component = Attach(type);
    // In an inactive object the component just waits in the list, and CollectChanged picks it up
    // when the object becomes active.
    if (_activeInScene) {
        _transform->MarkTreeChanged();
        component.Wake();
        component.Refresh();
    }
    return component;
}

void GameObject::ReplaceTransform(const ComponentClass& type) {
    Transform* old = _transform;
    auto* fresh = static_cast<Transform*>(type.create());
    fresh->_class = &type;
    fresh->_gameObject = this;
    Vector3 position = old->LocalPosition();

    // The new transform replaces the old one in the tree and among the components.
    fresh->_parent = old->_parent;
    // Replacing the entry in place keeps the object's position among its siblings.
    if (auto* siblings = old->Siblings())
        std::replace(siblings->begin(), siblings->end(), old, fresh);
    // The old transform is left without children, so destroying it below cannot reach them.
    fresh->_children = std::exchange(old->_children, {});
    for (Transform* child : fresh->_children)
        child->_parent = fresh;
    _components.front() = fresh;
    _transform = fresh;

    fresh->_rotation = old->_rotation;
    fresh->_scale = old->_scale;
    fresh->SetLocalPosition(position);
    fresh->_changed = false;
    fresh->MarkChanged();
    // Destroyed only now that the object, the siblings, the children and the component list all
    // refer to the new one.
    old->Destroy();
    if (_activeInScene) {
        fresh->Wake();
        fresh->Refresh();
    }
}

void GameObject::Refresh(std::span<GameObject* const> objects, Scene* scene) {
    // All calls share one list to avoid allocations. Nested calls, from components that switch others, append to its
    // end and remove their entries again.
    static auto& changed = *new std::vector<Ptr<Component>>;
    // If an outer call holds entries 0 to 2, a nested one starts at 3 and shrinks the list back to
    // 3, leaving the outer entries untouched.
    const size_t first = changed.size();
    for (GameObject* object : objects) {
        const GameObject* parent = object->ParentObject();
        // CollectChanged raises this version only if something changed, so comparing it tells
        // whether the parent needs to hear of it.
        uint32_t before = object->_transform->_treeVersion;
        object->CollectChanged(scene, !parent || parent->_activeInScene, changed);
        if (parent && object->_transform->_treeVersion != before)
            parent->_transform->MarkTreeChanged();
    }
    // The end is fixed here and entries are reached by index, because nested calls may grow the
    // list and move its storage.
    const size_t end = changed.size();
    // Two passes, so that each collected component is awake before the first of them is refreshed.
    // Entries whose handle has become empty are skipped.
    for (auto step : {&Component::Wake, &Component::Refresh})
        for (size_t i = first; i < end; ++i)
            if (Component* component = changed[i].Get())
                (component->*step)();
    changed.resize(first);
}

void GameObject::CollectChanged(Scene* scene, bool parentActive, std::vector<Ptr<Component>>& changed) {
    bool active = _active && parentActive && scene;
    if (active == _activeInScene && scene == _scene)
        return; // then nothing changes below either
    _scene = scene;
    ++_transform->_treeVersion;
    // A move between two scenes that leaves the activity as it was updates the scene and the
    // version, but collects nothing.
    if (active != _activeInScene) {
        _activeInScene = active;
        changed.insert(changed.end(), _components.begin(), _components.end());
    }
    // Children get the effective state, not the flag: below a disabled object even a child with
    // its own flag set counts as inactive.
    for (Transform* child : _transform->Children())
        child->gameObject().CollectChanged(scene, active, changed);
}

void GameObject::OnDestroying() {
    SetActive(false); // the whole tree is disabled before any of it is destroyed
    // Each child and component removes itself from its list, except one whose own end led here: destroying that again
    // does nothing, and it continues when this returns. Any of them may add others.
    while (!_transform->_children.empty() || _components.size() > 1) {
        if (auto& children = _transform->_children; !children.empty()) {
            Transform* child = children.back();
            child->gameObject().Destroy();
            // Without this removal by hand, a child that is already being destroyed would stay
            // last and the loop would never end.
            if (!children.empty() && children.back() == child) {
                children.pop_back();
                child->_parent = nullptr;
            }
        } else {
            // Taken from the back, so the transform in front remains until the loop is over.
            Component* component = _components.back();
            component->Destroy();
            if (_components.back() == component)
                _components.pop_back();
        }
    }
    if (auto* siblings = _transform->Siblings())
        std::erase(*siblings, _transform);
    _transform->_parent = nullptr;
    // Comes last, since the loop and the search for siblings still need the transform.
    _transform->Destroy();
}

} // namespace engine
