#pragma once
#include "engine/core/GameObject.h"
#include "framework/Namespace.h"

#include <functional>
#include <vector>

namespace Zarodor::Scene {

class IModule;

/// A screen's field that holds a module. The scene manager loads the module, or reuses a loaded one, before it
/// initialises the screen.
struct ModuleField {
    template <class T>
    ModuleField(Ptr<T>& field)
        : Type(&ClassOf<T>()), Set([&field](Component& module) { field = &dynamic_cast<T&>(module); }) {}

    const ComponentClass* Type;
    std::function<void(Component&)> Set;
    bool ForceUnload = false; ///< a fresh copy for this screen, even when one is loaded
    bool IsPrivate = false;   ///< not a module field of classes derived from this one
};

/// Modifiers for a field in MODULES.
inline ModuleField ForceUnload(ModuleField field) {
    field.ForceUnload = true;
    return field;
}
inline ModuleField Private(ModuleField field) {
    field.IsPrivate = true;
    return field;
}

/// A part of the UI with its own scene file. Screens are modules too.
class IModule {
  public:
    virtual ~IModule() = default;

    virtual GameObject& gameObject() const = 0;

    /// Whether it has been opened. The scene manager sets it.
    virtual bool IsInitialized() const = 0;
    virtual void SetIsInitialized(bool value) = 0;

    virtual Task<> InitializeAsync() = 0;    ///< once, after its scene file is loaded
    virtual Task<> OpenAsync() = 0;          ///< once, to show it
    virtual Task<> CloseAsync() = 0;         ///< once, before its scene file is unloaded
    virtual Task<> FinishOpenAsync() = 0;    ///< started once when it is open; not awaited
    virtual Task<> OnChangeSceneAsync() = 0; ///< on every screen change that uses it

    /// The module fields of its own class in the order of their declaration, then those of its bases. See MODULES.
    virtual std::vector<ModuleField> GetModuleFields() = 0;
};

/// Base of all modules: does nothing at each step.
class ModuleBase : public Component, public IModule {
  public:
    GameObject& gameObject() const override { return Component::gameObject(); }
    bool IsInitialized() const override { return _isInitialized; }
    void SetIsInitialized(bool value) override { _isInitialized = value; }

    Task<> InitializeAsync() override { return Done(); }
    Task<> OpenAsync() override { return Done(); }
    Task<> CloseAsync() override { return Done(); }
    Task<> FinishOpenAsync() override { return Done(); }
    Task<> OnChangeSceneAsync() override { return Done(); }

    std::vector<ModuleField> GetModuleFields() override { return {}; }

  protected:
    static std::vector<ModuleField> JoinModuleFields(std::vector<ModuleField> own, std::vector<ModuleField> inherited);

  private:
    bool _isInitialized = false;
};

/// Derive from this marker to keep a screen off the back stack. Derived screens inherit it.
struct IgnoreBackScene {};

} // namespace Zarodor::Scene

/// Declares the module fields of a screen after those of its base class:
/// `MODULES(StandardSceneBase, _footer, ForceUnload(_background))`.
#define MODULES(Base, ...)                                                                                             \
    std::vector<::Zarodor::Scene::ModuleField> GetModuleFields() override {                                            \
        using namespace ::Zarodor::Scene;                                                                              \
        return JoinModuleFields({__VA_ARGS__}, Base::GetModuleFields());                                               \
    }
