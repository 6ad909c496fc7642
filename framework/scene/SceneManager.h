#pragma once
#include "framework/scene/IModule.h"

#include <string>

namespace Zarodor::Scene {

/// Changes screens. Each screen is a module with its own scene file, named after its class. The modules it declares are
/// loaded with it, and are reused if the next screen declares them too.
///
/// Screen loads never overlap: each waits for the previous one. `LoadSceneAsync`, `BackAsync` and `BackToAsync` change
/// nothing synchronously. A load that fails before the new screen opens leaves the old one intact.
class SceneManager {
  public:
    /// Passes data to a screen between its initialisation and its opening. It stays on the back stack and runs again
    /// whenever the player returns.
    template <class T> using Initializer = std::function<Task<>(T&)>;

    /// The screen that is shown; empty before the first.
    static Ptr<IModule> CurrentScene() { return _currentScene; }
    /// Whether screens are being changed.
    static bool IsLoading() { return _isLoading; }

    template <class T> static Task<> LoadSceneAsync(Initializer<T> initializer = nullptr) {
        return LoadAsync(EntryOf<T>(std::move(initializer)));
    }
    /// An overload for a synchronous initializer.
    template <class T, class F>
    requires std::is_void_v<std::invoke_result_t<F, T&>>
    static Task<> LoadSceneAsync(F initializer) {
        return LoadSceneAsync<T>(Initializer<T>([initializer](T& screen) {
            initializer(screen);
            return Done();
        }));
    }

    // The back stack. Its top is the screen that is shown, unless that is marked with IgnoreBackScene.

    template <class T> static void PushSceneLoadStack(Initializer<T> initializer = nullptr) {
        Push(EntryOf<T>(std::move(initializer)));
    }
    static bool CanBack() { return _stack.size() > 1; }
    static Task<> BackAsync();
    /// Goes back to the latest screen that the condition accepts; returns false when there is none.
    static Task<bool> BackToAsync(std::function<bool(const ComponentClass&)> condition);
    /// Goes back to the latest screen of exactly this class, with its original initializer. If there is none, it loads
    /// the screen with the given initializer.
    template <class T> static Task<> BackToAsync(Initializer<T> initializer = nullptr) {
        return BackToOrLoadAsync(EntryOf<T>(std::move(initializer)));
    }
    /// Removes entries until the top satisfies the condition.
    static void DropSceneStack(const std::function<bool(const ComponentClass&)>& condition);
    template <class T> static bool ExistsInStack() { return ExistsInStack(ClassOf<T>()); }
    static bool ExistsInStack(const ComponentClass& type);
    static void ClearBackSceneStack() { _stack.clear(); }
    /// Loads the top of the stack afresh. Does nothing during a load.
    static Task<> ReloadActiveSceneAsync();

    // Single modules beside the screen.

    /// With `autoUnload`, the next screen change ends the module unless the new screen declares it.
    template <class T>
    static Task<Ptr<T>> LoadModuleAsync(Initializer<T> initializer = nullptr, bool autoUnload = true) {
        auto module = co_await LoadModuleAsync(ClassRef(ClassOf<T>()), Untyped(std::move(initializer)), autoUnload);
        co_return Ptr<T>(&dynamic_cast<T&>(*module));
    }
    static Task<> UnloadModuleAsync(Ptr<IModule> module);
    template <class T> static Ptr<T> GetModule() {
        for (auto& module : _loadedModules)
            if (auto* found = dynamic_cast<T*>(module.Get()))
                return found;
        return nullptr;
    }

    /// The class's name without the configured suffixes: "HomePresenter" has the scene file "Home".
    static std::string ToSceneName(const ComponentClass& type);

    class DebugStarter;
    template <class T> class DebugStarterBase;
    /// Opens a screen by itself, for development: through the class NameDebugStarter if there is one.
    static Task<> StartDirectlyAsync(std::string sceneName);

  private:
    using AnyInitializer = std::function<Task<>(IModule&)>;
    using ClassRef = std::reference_wrapper<const ComponentClass>; ///< classes live as long as the program

    struct Entry {
        const ComponentClass* type;
        bool isIgnored; ///< is not pushed on the back stack
        AnyInitializer initializer;
    };

    template <class T> static AnyInitializer Untyped(Initializer<T> initializer) {
        if (!initializer)
            return nullptr;
        return [initializer](IModule& screen) { return initializer(dynamic_cast<T&>(screen)); };
    }
    template <class T> static Entry EntryOf(Initializer<T> initializer) {
        return {&ClassOf<T>(), std::is_base_of_v<IgnoreBackScene, T>, Untyped(std::move(initializer))};
    }

    static void Push(Entry entry);
    /// Pops entries up to and including the newest that matches, and returns that one. Pops all if none matches.
    static std::optional<Entry> PopTo(const std::function<bool(const ComponentClass&)>& condition);
    static Task<> LoadAsync(Entry entry);
    static Task<> BackToOrLoadAsync(Entry entry);
    static Task<Ptr<IModule>> LoadModuleAsync(ClassRef type, AnyInitializer initializer, bool autoUnload);

    /// Shows a screen and pushes it on the stack, or restores the stack to `before` if the old screen stays.
    static Task<> ShowAndPushAsync(Entry entry, std::vector<Entry> before);
    /// The same for the entry on top of the stack, which stays there.
    static Task<> ShowTopAsync(std::vector<Entry> before);
    /// An exception from opening or closing is returned, because the new screen is shown regardless; any other is
    /// thrown, after restoring the stack.
    static Task<std::exception_ptr> ShowAsync(Entry entry, std::vector<Entry> before);
    static Task<std::exception_ptr> ExchangeAsync(Ptr<IModule> screen, AnyInitializer initializer);

    // The steps of an exchange.
    struct Exchange;
    /// Loads the modules that the screen declares and does not find, and initialises everything.
    static Task<> PrepareAsync(std::shared_ptr<Exchange> exchange, AnyInitializer initializer);
    static Task<> KeepOldScreenAsync(std::shared_ptr<Exchange> exchange);
    /// Returns what must close: the old screen, and its modules that the new one does not use.
    static std::vector<Ptr<IModule>> TakeOverModules(const Exchange& exchange);

    static Task<Ptr<IModule>> LoadSceneFileAsync(ClassRef type, bool isScreen = false);
    static Task<> UnloadSceneFilesAsync(std::vector<Ptr<IModule>> modules);
    static void DiscoverCurrentScene();

    static Ptr<IModule> _currentScene;
    static std::vector<Entry> _stack;
    static std::vector<Ptr<IModule>> _loadedModules;
    static bool _isLoading;
};

/// Opens the screen of a scene file that was opened by itself, as if it had been loaded.
class SceneManager::DebugStarter : public Component {
  public:
    void Awake() override { StartAsync().Forget(); }

    virtual const ComponentClass& ScreenClass() const = 0;

  protected:
    virtual Task<> AwakeAsync() { return Done(); }
    virtual Task<> InitializeScreenAsync(IModule& screen) = 0;

  private:
    friend class SceneManager;
    Task<> StartAsync();
};

template <class T> class SceneManager::DebugStarterBase : public DebugStarter {
  public:
    const ComponentClass& ScreenClass() const override { return ClassOf<T>(); }

  protected:
    virtual Task<> InitializeAsync(T&) { return Done(); }

  private:
    Task<> InitializeScreenAsync(IModule& screen) override { return InitializeAsync(dynamic_cast<T&>(screen)); }
};

} // namespace Zarodor::Scene
