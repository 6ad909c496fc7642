#pragma once
#include "engine/core/ComponentClass.h"
#include "engine/core/Task.h"

namespace engine {

class GameObject;
class Transform;

/// A piece of behaviour attached to a `GameObject`.
///
/// Lifecycle: `Awake` once, when its object first becomes active in a scene; `OnEnable` and `OnDisable` on every change
/// of activity; `Start` once before its first update; `OnDestroy` once, if it ever woke. A whole tree wakes before any
/// of its components is enabled. Methods may be called before `Awake`: popups are filled before they are shown. An
/// exception from one of these calls is logged, and the other components continue.
class Component : public Object {
  public:
    /// These throw `DestroyedError` once the object is destroyed.
    GameObject& gameObject() const { return *_gameObject; }
    Transform& transform() const;

    const std::string& Name() const;

    bool IsEnabled() const { return _enabled; }
    void SetEnabled(bool enabled);
    bool IsActiveAndEnabled() const;

    /// Cancelled when the component is destroyed.
    CancellationToken DestroyToken();

    /// Search the same object, its ancestors or its descendants; see `GameObject`.
    template <class T> Ptr<T> GetComponent() const;
    template <class T> Ptr<T> GetComponentInParent() const;
    template <class T> Ptr<T> GetComponentInChildren(bool includeInactive = false) const;
    template <class T> std::vector<Ptr<T>> GetComponentsInChildren(bool includeInactive = false) const;

    const ComponentClass& Class() const { return *_class; }

    virtual void Awake() {}
    virtual void OnEnable() {}
    virtual void Start() {}
    virtual void Update() {}
    virtual void LateUpdate() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}
    /// Called after its FIELDS were written directly, for example by an animation.
    virtual void FieldsChanged() {}

    /// The steps of a frame. Only the frame loop calls them.
    static void UpdateAll();
    static void LateUpdateAll();

  protected:
    /// Like the free function, and also pins this component's memory.
    template <class F> auto Hold(F function) -> std::invoke_result_t<F&, Held> { co_return co_await function(Held{}); }

  private:
    friend class GameObject;
    friend struct Copier;

    static void StartAll();
    static void RunStep(std::vector<Component*>& list, int Component::* index, void (Component::*step)());

    void OnDestroying() override;
    void Wake();
    /// Calls `OnEnable` or `OnDisable` if the activity has changed.
    void Refresh();

    Ptr<GameObject> _gameObject;
    const ComponentClass* _class = nullptr;
    std::unique_ptr<CancellationSource> _destroySource;
    int _updateIndex = -1, _lateUpdateIndex = -1;
    bool _enabled = true, _awake = false, _running = false, _started = false;
};

namespace detail {

/// Casts to a GameObject, or to a component of this class; null on failure.
void* AsGameObject(Object* object);
void* AsComponent(Object* object, const ComponentClass& target);

// Whether T overrides a step. A private override, which cannot be inspected, counts as one.
#define ENGINE_OVERRIDES(T, Step)                                                                                      \
    [] {                                                                                                               \
        if constexpr (requires { &T::Step; })                                                                          \
            return !std::is_same_v<decltype(&T::Step), void (Component::*)()>;                                         \
        else                                                                                                           \
            return true;                                                                                               \
    }()

/// What any file may ask of a class.
template <class T> void FillClass(ComponentClass& info) {
    info.type = &typeid(T);
    info.cast = [](Component& component) -> void* { return dynamic_cast<T*>(&component); };
    if constexpr (std::is_base_of_v<Component, T>) {
        info.updates = ENGINE_OVERRIDES(T, Update);
        info.needsRect = requires(const T& component) { component.rect(); };
        info.updatesLate = ENGINE_OVERRIDES(T, LateUpdate);
        if constexpr (requires { T::TemplatePath; })
            info.templatePath = T::TemplatePath;
    }
}
#undef ENGINE_OVERRIDES

/// What compiles the constructor and the type of every field, and so costs much. Only the file with COMPONENT does.
template <class T> void FillFactory(ComponentClass& info) {
    if constexpr (std::is_base_of_v<Component, T>) {
        info.fields = [](const Component& component) { return FieldAccess::Of(static_cast<const T&>(component)); };
        if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>)
            info.create = []() -> Component* { return new T; };
    }
}

template <class T> ReferenceType Describe<Ptr<T>>::Make() {
    const ComponentClass* target = nullptr;
    if constexpr (!std::is_same_v<T, GameObject>)
        target = &ClassSlot<T>::value;
    return {Base<Ptr<T>>(Kind::Reference), target,
            [](const void* reference) { return As<Ptr<T>>(reference).GetObject(); },
            [](void* reference, Object* object) {
                if (!object) {
                    As<Ptr<T>>(reference) = nullptr;
                    return true;
                }
                void* typed;
                if constexpr (std::is_same_v<T, GameObject>)
                    typed = AsGameObject(object);
                else
                    typed = AsComponent(object, ClassSlot<T>::value);
                if (typed)
                    As<Ptr<T>>(reference) = Ptr<T>(static_cast<T*>(typed), *object);
                return typed != nullptr;
            }};
}

} // namespace detail

template <class T> const ComponentClass& ClassOf() {
    auto& info = detail::ClassSlot<T>::value;
    if (!info.type)
        detail::FillClass<T>(info);
    return info;
}

} // namespace engine
