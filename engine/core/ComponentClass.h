#pragma once
#include "engine/core/Fields.h"

#include <string_view>
#include <type_traits>

namespace engine {

class Component;

/// Run-time type information of a component class.
struct ComponentClass {
    std::string_view name;                ///< "Zarodor.Popup.Popup"; empty until COMPONENT registers it
    const std::type_info* type = nullptr; ///< null until the class is registered or used
    Component* (*create)() = nullptr;     ///< null for interfaces, abstract classes, and classes without COMPONENT
    Fields (*fields)(const Component&) = nullptr; ///< null for interfaces and classes without COMPONENT
    void* (*cast)(Component&) = nullptr;          ///< the component as this class, or null
    bool updates = false, updatesLate = false;    ///< whether the class overrides Update and LateUpdate
    bool needsRect = false;                       ///< whether it needs a `RectTransform`, that is, has a `rect()`
    /// The fallback template for a class without a file: `static constexpr std::string_view TemplatePath` of the class
    /// or a base.
    std::string_view templatePath;

    /// The name without its namespaces.
    std::string_view ShortName() const { return name.substr(name.rfind('.') + 1); }

    /// Finds a registered class by its full name, or by its short name if that is unique.
    static const ComponentClass* Find(std::string_view name);

    void Register(std::string_view name);
};

namespace detail {

template <class T> struct ClassSlot {
    static inline ComponentClass value;
};

} // namespace detail

/// The full name of a class that was registered with COMPONENT or TYPE_NAME. Files and saved records are found by it.
template <class T> std::string_view TypeName();

namespace detail {

template <class T> struct NameSlot {
    static inline std::string_view value;
};

void RegisterName(std::string_view& slot, std::string_view qualified);
[[noreturn]] void ThrowUnnamed(const std::type_info& type);

template <class T> void FillFactory(ComponentClass& info);

template <class T> bool RegisterComponent(std::string_view qualified) {
    RegisterName(NameSlot<T>::value, qualified);
    auto& info = const_cast<ComponentClass&>(ClassOf<T>());
    FillFactory<T>(info);
    info.Register(NameSlot<T>::value);
    return true;
}
template <class T> bool RegisterType(std::string_view qualified) {
    RegisterName(NameSlot<T>::value, qualified);
    return true;
}

} // namespace detail

template <class T> std::string_view TypeName() {
    if (detail::NameSlot<T>::value.empty())
        detail::ThrowUnnamed(typeid(T));
    return detail::NameSlot<T>::value;
}

template <class T> std::string_view ShortTypeName() {
    std::string_view name = TypeName<T>();
    return name.substr(name.rfind('.') + 1);
}

} // namespace engine

#define ENGINE_JOIN_(a, b) a##b
#define ENGINE_JOIN(a, b) ENGINE_JOIN_(a, b)

/// Registers a component class (or an interface of components) by its name, once, at global scope of a .cpp file:
/// `COMPONENT(Zarodor::Popup::ButtonElement)`. Scene files, templates and references find it by that name, and only
/// registered classes can be created.
#define COMPONENT(...)                                                                                                 \
    [[maybe_unused]] static const bool ENGINE_JOIN(componentRegistered, __COUNTER__) =                                 \
        ::engine::detail::RegisterComponent<__VA_ARGS__>(#__VA_ARGS__);

/// Like COMPONENT, for other classes: a saved record or a table row.
#define TYPE_NAME(...)                                                                                                 \
    [[maybe_unused]] static const bool ENGINE_JOIN(typeRegistered, __COUNTER__) =                                      \
        ::engine::detail::RegisterType<__VA_ARGS__>(#__VA_ARGS__);
