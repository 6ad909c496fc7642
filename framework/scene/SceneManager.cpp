#include "framework/scene/SceneManager.h"

#include "engine/app/Heap.h"
#include "engine/app/ScopedState.h"
#include "engine/core/Finally.h"
#include "engine/core/Scene.h"
#include "engine/core/Text.h"
#include "engine/input/BackKey.h"
#include "engine/scene/SceneFiles.h"
#include "framework/Config.h"
#include "framework/input/InputBlockController.h"
#include "framework/scene/IRestorableModule.h"

#include <algorithm>

namespace Zarodor::Scene {

Ptr<IModule> SceneManager::_currentScene;
std::vector<SceneManager::Entry> SceneManager::_stack;
std::vector<Ptr<IModule>> SceneManager::_loadedModules;
bool SceneManager::_isLoading;

namespace {

bool Contains(const std::vector<Ptr<IModule>>& modules, const Ptr<IModule>& module) {
    return std::find(modules.begin(), modules.end(), module) != modules.end();
}

/// Null if there is none of exactly this class.
Ptr<IModule> FindModule(const std::vector<Ptr<IModule>>& modules, const ComponentClass& type) {
    for (const auto& module : modules)
        if (const auto* present = module.Get(); present && typeid(*present) == *type.type)
            return module;
    return nullptr;
}

bool isChanging; ///< for one screen change at a time

auto UntilIdle() {
    return Until([] { return !isChanging; });
}

/// Where the search for an earlier screen begins. A screen that the player returns to may ask for one while it
/// initialises, because it is out of date. Its load has failed then, and the screens above it are on the stack again.
class SearchStart {
  public:
    SearchStart(const auto& stack, Ptr<IModule> shown) : _height(stack.size()), _shown(std::move(shown)) {}

    void DropScreensAbove(auto& stack, const Ptr<IModule>& shown) const {
        if (shown == _shown && stack.size() > _height)
            stack.erase(stack.begin() + ptrdiff_t(_height), stack.end());
    }

  private:
    size_t _height;
    Ptr<IModule> _shown;
};

/// A requested screen change. It begins in the next frame at the earliest, but `IsLoading` is true from the start, so
/// that other code does not request a second one.
class Request {
  public:
    explicit Request(bool& isLoading) : _isLoading(isLoading) {
        ++_count;
        _isLoading = true;
        BackKey::IgnoreUntilNextUpdate(); // it would act when the next screen is open, and leave that
    }
    ~Request() {
        _isLoading = --_count > 0;
        if (_isLoading)
            BackKey::IgnoreUntilNextUpdate(); // the next change has waited for this one
    }
    Request(const Request&) = delete;

  private:
    static inline int _count = 0;
    bool& _isLoading;
};

/// Runs one step in a module's life. Whatever the step throws, even before its first wait, ends in this task.
Task<> Run(Ptr<IModule> module, Task<> (IModule::*step)()) {
    if (module)
        co_await ((*module).*step)();
}

/// The class of the screen that this scene file belongs to; null if there is none.
const ComponentClass* FindScreen(const std::string& sceneName) {
    for (const std::string& word : Config::Instance().ToSceneNameRemoveWords)
        if (auto* type = ComponentClass::Find(sceneName + word); type && type->create)
            return type;
    return nullptr;
}

const ComponentClass* FindHome() { return FindScreen(Config::Instance().HomeScene); }

bool IsHome(const Ptr<IModule>& screen) {
    const ComponentClass* home = FindHome();
    return home && screen && home->cast(dynamic_cast<Component&>(*screen));
}

/// The entries' initializers hold data of the game, which must not outlive the application.
struct StackLifetime {
    ~StackLifetime() { SceneManager::ClearBackSceneStack(); }
};
PerApplication<StackLifetime> stackLifetime;

} // namespace

// ---- the stack

void SceneManager::Push(Entry entry) {
    *stackLifetime;
    if (!entry.isIgnored)
        _stack.push_back(std::move(entry));
}

std::optional<SceneManager::Entry> SceneManager::PopTo(const std::function<bool(const ComponentClass&)>& condition) {
    while (!_stack.empty()) {
        Entry top = std::move(_stack.back());
        _stack.pop_back();
        if (condition(*top.type))
            return top;
    }
    return std::nullopt;
}

Task<> SceneManager::LoadAsync(Entry entry) {
    const Request request(_isLoading);
    co_await UntilIdle();
    DiscoverCurrentScene();
    co_await ShowAndPushAsync(std::move(entry), _stack);
}

Task<> SceneManager::BackAsync() {
    const Request request(_isLoading);
    const bool couldGoBack = CanBack();
    co_await UntilIdle();
    if (!CanBack() && (couldGoBack || IsHome(_currentScene))) // the back key was pressed twice
        co_return;
    std::vector<Entry> before = _stack;
    if (!_stack.empty())
        _stack.pop_back();
    co_await ShowTopAsync(std::move(before));
}

Task<bool> SceneManager::BackToAsync(std::function<bool(const ComponentClass&)> condition) {
    const Request request(_isLoading);
    const SearchStart start(_stack, _currentScene);
    co_await UntilIdle();
    std::vector<Entry> before = _stack;
    start.DropScreensAbove(_stack, _currentScene);
    const std::optional<Entry> target = PopTo(condition);
    if (target)
        co_await ShowAndPushAsync(*target, std::move(before));
    co_return target.has_value();
}

Task<> SceneManager::BackToOrLoadAsync(Entry entry) {
    const Request request(_isLoading);
    const SearchStart start(_stack, _currentScene);
    co_await UntilIdle();
    DiscoverCurrentScene();
    std::vector<Entry> before = _stack;
    start.DropScreensAbove(_stack, _currentScene);
    const std::optional<Entry> target = PopTo([&](const ComponentClass& type) { return &type == entry.type; });
    co_await ShowAndPushAsync(target.value_or(entry), std::move(before));
}

void SceneManager::DropSceneStack(const std::function<bool(const ComponentClass&)>& condition) {
    auto found =
        std::find_if(_stack.rbegin(), _stack.rend(), [&](const Entry& entry) { return condition(*entry.type); });
    if (found == _stack.rend())
        throw Error("the back stack holds no such screen");
    _stack.erase(found.base(), _stack.end());
}

bool SceneManager::ExistsInStack(const ComponentClass& type) {
    return std::any_of(_stack.begin(), _stack.end(), [&](const Entry& entry) { return entry.type == &type; });
}

Task<> SceneManager::ReloadActiveSceneAsync() {
    if (_isLoading)
        co_return;
    const Request request(_isLoading);
    co_await ShowTopAsync(_stack);
}

// ---- one screen load

Task<> SceneManager::ShowAndPushAsync(Entry entry, std::vector<Entry> before) {
    const std::exception_ptr error = co_await ShowAsync(entry, std::move(before));
    Push(std::move(entry)); // only now, because the screen may clear the stack while it initialises
    if (error)
        std::rethrow_exception(error);
}

Task<> SceneManager::ShowTopAsync(std::vector<Entry> before) {
    if (_stack.empty()) { // no screen is left, for example after a link whose screen could not be loaded
        const ComponentClass* home = FindHome();
        if (!home) {
            _stack = std::move(before);
            co_return;
        }
        Push({home, false, nullptr});
    }
    const Entry top = _stack.back();
    const std::exception_ptr error = co_await ShowAsync(top, std::move(before));
    if (_stack.empty()) // the screen cleared the stack while it initialised
        Push(top);
    if (error)
        std::rethrow_exception(error);
}

Task<std::exception_ptr> SceneManager::ShowAsync(Entry entry, std::vector<Entry> before) {
    struct Change {
        Change() { isChanging = true; }
        ~Change() { isChanging = false; }
    } change;
    auto block = Input::InputBlockController::BlockWithUsing();
    try {
        auto screen = co_await LoadSceneFileAsync(*entry.type, true);
        co_return co_await ExchangeAsync(screen, entry.initializer);
    } catch (...) {
        _stack = std::move(before);
        throw;
    }
}

struct SceneManager::Exchange {
    Ptr<IModule> screen;
    std::vector<Ptr<IModule>> before;            ///< the modules that are loaded for the old screen
    std::vector<Ptr<IModule>> used;              ///< the modules that the new screen declares
    std::vector<Ptr<IModule>> fresh;             ///< those of them that the old one did not have, and the screen itself
    std::vector<std::function<void()>> restores; ///< for modules that both have, if the old screen stays
};

Task<std::exception_ptr> SceneManager::ExchangeAsync(Ptr<IModule> screen, AnyInitializer initializer) {
    const auto exchange = std::make_shared<Exchange>(Exchange{screen, _loadedModules});
    co_await OnError<std::exception>(PrepareAsync(exchange, std::move(initializer)),
                                     [exchange] { return KeepOldScreenAsync(exchange); });

    const std::vector<Ptr<IModule>> old = TakeOverModules(*exchange);
    std::vector<Task<>> moves;
    for (auto& module : exchange->fresh)
        moves.push_back(Run(module, &IModule::OpenAsync));
    for (auto& module : old)
        moves.push_back(Run(module, &IModule::CloseAsync));
    std::exception_ptr error;
    try {
        co_await WhenAll(std::move(moves));
    } catch (...) { // the new screen opens completely even after an error, which the caller receives
        error = std::current_exception();
    }
    for (auto& module : exchange->fresh)
        if (module)
            module->SetIsInitialized(true);
    co_await UnloadSceneFilesAsync(old);
    for (auto& module : exchange->fresh)
        Run(module, &IModule::FinishOpenAsync).Forget();
    _currentScene = screen;
    PrepareForNextScreen();
    co_return error;
}

Task<> SceneManager::PrepareAsync(std::shared_ptr<Exchange> exchange, AnyInitializer initializer) {
    const Ptr<IModule> screen = exchange->screen;
    std::vector<ModuleField> fields = screen->GetModuleFields();
    std::vector<Ptr<IModule>> present;
    for (const ModuleField& field : fields)
        if (!present.emplace_back(field.ForceUnload ? nullptr : FindModule(exchange->before, *field.Type)))
            SceneFiles::Preload(ToSceneName(*field.Type)); // the files load side by side
    for (size_t i = 0; i < fields.size(); ++i) {
        ModuleField& field = fields[i];
        Ptr<IModule> module = present[i];
        if (!module) {
            module = exchange->fresh.emplace_back(co_await LoadSceneFileAsync(*field.Type));
            co_await module->InitializeAsync();
        } else if (auto* restorable = dynamic_cast<IRestorableModule*>(module.Get())) {
            exchange->restores.push_back([module, restore = restorable->SaveState()] {
                if (module)
                    restore();
            });
        }
        co_await module->OnChangeSceneAsync();
        exchange->used.push_back(module);
        field.Set(dynamic_cast<Component&>(*module));
    }
    exchange->fresh.push_back(screen);
    co_await screen->InitializeAsync();
    if (initializer)
        co_await initializer(*screen);
}

Task<> SceneManager::KeepOldScreenAsync(std::shared_ptr<Exchange> exchange) {
    for (const auto& restore : exchange->restores)
        restore();
    if (!Contains(exchange->fresh, exchange->screen))
        exchange->fresh.push_back(exchange->screen);
    if (_currentScene) // a failed first screen stays, because there is no other
        co_await UnloadSceneFilesAsync(exchange->fresh);
}

std::vector<Ptr<IModule>> SceneManager::TakeOverModules(const Exchange& exchange) {
    std::vector<Ptr<IModule>> old;
    for (auto& module : exchange.before)
        if (!Contains(exchange.used, module))
            old.push_back(module);
    // Modules that were loaded individually in the meantime stay with the new screen.
    std::vector<Ptr<IModule>> kept = exchange.used;
    for (auto& module : _loadedModules)
        if (!Contains(exchange.before, module) && !Contains(kept, module))
            kept.push_back(module);
    _loadedModules = std::move(kept);
    if (_currentScene)
        old.push_back(_currentScene);
    return old;
}

// ---- scene files

std::string SceneManager::ToSceneName(const ComponentClass& type) {
    std::string name(type.ShortName());
    for (const std::string& word : Config::Instance().ToSceneNameRemoveWords)
        name = Replace(name, word, "");
    return name;
}

Task<Ptr<IModule>> SceneManager::LoadSceneFileAsync(ClassRef type, bool isScreen) {
    auto scene =
        co_await SceneFiles::LoadAsync(ToSceneName(type), &type.get(), isScreen ? "Parts/Screen" : "Parts/Module");
    for (Transform* root : scene->Roots())
        for (Component* component : root->gameObject().Components())
            if (type.get().cast(*component))
                co_return Ptr<IModule>(&dynamic_cast<IModule&>(*component), *component);
    Scenes::Unload(*scene);
    throw Error("the scene " + ToSceneName(type) + " has no " + std::string(type.get().name) + " at its root");
}

Task<> SceneManager::UnloadSceneFilesAsync(std::vector<Ptr<IModule>> modules) {
    std::vector<Task<>> unloads;
    for (auto& module : modules)
        if (module)
            unloads.push_back(SceneFiles::UnloadAsync(module->gameObject().GetScene()));
    co_await WhenAll(std::move(unloads));
}

void SceneManager::DiscoverCurrentScene() {
    if (!_currentScene)
        _currentScene = Scenes::Find<IModule>();
}

// ---- single modules

Task<Ptr<IModule>> SceneManager::LoadModuleAsync(ClassRef type, AnyInitializer initializer, bool autoUnload) {
    auto module = co_await LoadSceneFileAsync(type);
    const auto open = [=](Held) -> Task<> {
        co_await module->InitializeAsync();
        if (initializer)
            co_await initializer(*module);
        co_await module->OpenAsync();
    };
    // After an error the caller never receives the module, so it could not unload it.
    co_await OnError<std::exception>(Hold(open), [module] { return UnloadSceneFilesAsync({module}); });
    module->SetIsInitialized(true);
    if (autoUnload)
        _loadedModules.push_back(module);
    Run(module, &IModule::FinishOpenAsync).Forget();
    co_return module;
}

Task<> SceneManager::UnloadModuleAsync(Ptr<IModule> module) {
    co_await module->CloseAsync();
    co_await UnloadSceneFilesAsync({module});
    std::erase_if(_loadedModules, [&](auto& loaded) { return !loaded || loaded == module; });
}

// ---- development

Task<> SceneManager::DebugStarter::StartAsync() {
    if (_currentScene || Scenes::All().size() >= 2)
        co_return;
    const ComponentClass* type = &ScreenClass();
    Ptr<DebugStarter> self = this;
    AnyInitializer initializer = [self](IModule& screen) { return self->InitializeScreenAsync(screen); };
    try {
        co_await AwakeAsync();
        for (auto& screen : Scenes::FindAll<IModule>())
            if (type->cast(dynamic_cast<Component&>(*screen))) {
                if (std::exception_ptr error = co_await ExchangeAsync(screen, initializer))
                    std::rethrow_exception(error);
                break;
            }
    } catch (const OperationCanceled&) {
    }
    // The starter's initializer runs again when the player returns.
    if (!GetComponentInParent<IModule>())
        gameObject().Survive();
    Push({type, false, initializer});
}

Task<> SceneManager::StartDirectlyAsync(std::string sceneName) {
    if (auto* starterClass = ComponentClass::Find(sceneName + "DebugStarter")) {
        auto& object = GameObject::Create(sceneName + "DebugStarter");
        object.SetActive(false); // inactive, because it would otherwise look for a screen that is already open
        auto starter = Ptr<DebugStarter>(&dynamic_cast<DebugStarter&>(object.AddComponent(*starterClass)));
        co_await starter->AwakeAsync();
        const AnyInitializer initializer = [starter](IModule& screen) {
            return starter->InitializeScreenAsync(screen);
        };
        co_return co_await LoadAsync({&starter->ScreenClass(), false, initializer});
    }
    if (auto* type = FindScreen(sceneName))
        co_return co_await LoadAsync({type, false, nullptr});
    throw Error("there is no screen " + sceneName);
}

} // namespace Zarodor::Scene
