#pragma once
#include "engine/core/Component.h"
#include "engine/core/RectTransform.h"

#include <span>
#include <string>
#include <vector>

namespace engine {

class Scene;

/// A named node of the object tree with its components. It owns them and its children; a scene owns the roots.
class GameObject final : public Object {
  public:
    /// A new active object. Without a parent it lives at the root of `Scenes::Home()`.
    static GameObject& Create(std::string name, Transform* parent = nullptr);
    /// The same with a `RectTransform`.
    static GameObject& CreateRect(std::string name, Transform* parent = nullptr);
    /// An object that belongs to no scene yet: nothing in its tree wakes before it gets a parent or `MoveToScene`.
    /// Whoever makes it places or destroys it.
    static GameObject& CreateUnplaced(std::string name, bool rect);

    /// A copy of a whole tree, below `parent` with the local place of the original. References inside the tree lead to
    /// the copies, those that lead out are kept. What is copied are the FIELDS; the copy wakes when it is complete.
    GameObject& Copy(Transform* parent = nullptr) const;
    /// Copies of several trees that belong to no scene yet, see `CreateUnplaced`. References between them are kept too.
    static std::vector<GameObject*> CopyUnplaced(std::span<const GameObject* const> originals);

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    const std::string& Tag() const { return _tag; }
    void SetTag(std::string tag) { _tag = std::move(tag); }
    int Layer() const { return _layer; }
    void SetLayer(int layer) { _layer = layer; }
    /// The names from the root down, for messages: "Canvas/Header/Title".
    std::string FullPath() const;

    bool IsActive() const { return _active; }
    /// Whether it and all above it are active and belong to a scene.
    bool IsActiveInScene() const { return _activeInScene; }
    void SetActive(bool active);

    Transform& transform() const { return *_transform; }
    /// Raises an error when the object has no `RectTransform`.
    RectTransform& rect() const;

    /// The scene that holds it; null while it is unplaced.
    Scene* GetScene() const { return _scene; }
    /// Makes it a root of that scene.
    void MoveToScene(Scene& scene);
    /// The same for several: none of them wakes before all are there.
    static void MoveToScene(std::span<GameObject* const> objects, Scene& scene);
    /// Moves the root above it to where no unloading reaches it.
    void Survive();

    template <class T> T& AddComponent() { return static_cast<T&>(AddComponent(ClassOf<T>())); }
    Component& AddComponent(const ComponentClass& type);
    const std::vector<Component*>& Components() const { return _components; }

    // Searches. Derived classes count, and interfaces that components implement. None found is an empty handle.

    template <class T> Ptr<T> GetComponent() const {
        for (Component* component : _components)
            if (auto* found = dynamic_cast<T*>(component))
                return Ptr<T>(found, *component);
        return nullptr;
    }
    template <class T> std::vector<Ptr<T>> GetComponents() const {
        std::vector<Ptr<T>> result;
        for (Component* component : _components)
            if (auto* found = dynamic_cast<T*>(component))
                result.emplace_back(found, *component);
        return result;
    }
    template <class T> Ptr<T> GetComponentInParent() const {
        for (const GameObject* object = this; object; object = object->ParentObject())
            if (auto found = object->GetComponent<T>())
                return found;
        return nullptr;
    }
    /// Begins with the object itself; a child comes before its siblings.
    template <class T> Ptr<T> GetComponentInChildren(bool includeInactive = false) const {
        Ptr<T> result;
        VisitTree(includeInactive, [&](const GameObject& object) {
            result = object.GetComponent<T>();
            return !result;
        });
        return result;
    }
    template <class T> std::vector<Ptr<T>> GetComponentsInChildren(bool includeInactive = false) const {
        std::vector<Ptr<T>> result;
        VisitTree(includeInactive, [&](const GameObject& object) {
            for (auto& found : object.GetComponents<T>())
                result.push_back(found);
            return true;
        });
        return result;
    }

    /// Calls for this object and everything below it, parents first, until a call answers false.
    template <class F> bool VisitTree(bool includeInactive, F&& call) const {
        if (!includeInactive && !_activeInScene)
            return true;
        if (!call(*this))
            return false;
        for (Transform* child : _transform->Children())
            if (!child->gameObject().VisitTree(includeInactive, call))
                return false;
        return true;
    }

  private:
    friend class Component;
    friend class Scene;
    friend class Transform;
    friend struct Copier;

    GameObject(std::string name, const ComponentClass& transformClass);

    void OnDestroying() override;
    GameObject* ParentObject() const;
    Component& Attach(const ComponentClass& type);
    void ReplaceTransform(const ComponentClass& type);

    /// Brings the tree in line after a change of its place or of `_active`, and wakes, enables and disables what
    /// follows.
    void Refresh(Scene* scene) { Refresh({{this}}, scene); }
    static void Refresh(std::span<GameObject* const> objects, Scene* scene);
    void CollectChanged(Scene* scene, bool parentActive, std::vector<Ptr<Component>>& changed);

    std::string _name, _tag;
    Transform* _transform = nullptr;
    std::vector<Component*> _components;
    Scene* _scene = nullptr;
    int _layer = 0;
    bool _active = true, _activeInScene = false;
};

template <class T> Ptr<T> Component::GetComponent() const { return gameObject().GetComponent<T>(); }
template <class T> Ptr<T> Component::GetComponentInParent() const { return gameObject().GetComponentInParent<T>(); }
template <class T> Ptr<T> Component::GetComponentInChildren(bool includeInactive) const {
    return gameObject().GetComponentInChildren<T>(includeInactive);
}
template <class T> std::vector<Ptr<T>> Component::GetComponentsInChildren(bool includeInactive) const {
    return gameObject().GetComponentsInChildren<T>(includeInactive);
}

/// A copy of the object that carries a component, as that component. See `GameObject::Copy`.
template <class T> T& Copy(const T& original, Transform* parent = nullptr) {
    const auto& components = original.gameObject().Components();
    size_t place = size_t(std::find(components.begin(), components.end(), static_cast<const Component*>(&original)) -
                          components.begin());
    return dynamic_cast<T&>(*original.gameObject().Copy(parent).Components().at(place));
}

} // namespace engine
