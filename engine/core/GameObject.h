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
    /// Creates an active object. Without a parent it becomes a root of `Scenes::Home()`.
    static GameObject& Create(std::string name, Transform* parent = nullptr);
    /// Like `Create`, with a `RectTransform`.
    static GameObject& CreateRect(std::string name, Transform* parent = nullptr);
    /// Creates an object outside any scene: nothing in its tree wakes until it gets a parent or `MoveToScene`. The
    /// caller must attach or destroy it.
    static GameObject& CreateDetached(std::string name, bool rect);

    /// Clones a whole tree below `parent`, keeping the local position. References inside the tree are remapped to the
    /// copies; outside references are kept. Only FIELDS are copied, and the clone wakes once it is complete.
    GameObject& Copy(Transform* parent = nullptr) const;
    /// Clones several trees outside any scene; see `CreateDetached`. References between them are remapped too.
    static std::vector<GameObject*> CopyDetached(std::span<const GameObject* const> originals);

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    const std::string& Tag() const { return _tag; }
    void SetTag(std::string tag) { _tag = std::move(tag); }
    int Layer() const { return _layer; }
    void SetLayer(int layer) { _layer = layer; }
    /// The names from the root down, for messages: "Canvas/Header/Title".
    std::string FullPath() const;

    bool IsActive() const { return _active; }
    /// Whether it and all its ancestors are active and belong to a scene.
    bool IsActiveInScene() const { return _activeInScene; }
    void SetActive(bool active);

    Transform& transform() const { return *_transform; }
    /// Throws when the object has no `RectTransform`.
    RectTransform& rect() const;

    /// The scene that holds it; null while it is unplaced.
    Scene* GetScene() const { return _scene; }
    /// Makes it a root of that scene.
    void MoveToScene(Scene& scene);
    /// Moves several objects; none wakes before all have moved.
    static void MoveToScene(std::span<GameObject* const> objects, Scene& scene);
    /// Moves its root to the home scene, which is never unloaded.
    void Survive();

    template <class T> T& AddComponent() { return static_cast<T&>(AddComponent(ClassOf<T>())); }
    Component& AddComponent(const ComponentClass& type);
    const std::vector<Component*>& Components() const { return _components; }

    // Component searches. Derived classes and interfaces match. They return an empty handle if nothing is found.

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
    /// Searches depth first, starting with the object itself.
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

    /// Visits this object and its descendants, parents first, until a call returns false.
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

    /// Wakes, enables and disables the tree's components after a change of parent or of `_active`.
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

/// Clones a component's object and returns the clone's component. See `GameObject::Copy`.
template <class T> T& Copy(const T& original, Transform* parent = nullptr) {
    const auto& components = original.gameObject().Components();
    size_t place = size_t(std::find(components.begin(), components.end(), static_cast<const Component*>(&original)) -
                          components.begin());
    return dynamic_cast<T&>(*original.gameObject().Copy(parent).Components().at(place));
}

} // namespace engine
