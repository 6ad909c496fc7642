/*
 * Opens a single screen, popup, registered preview or template by its name, so that it can be
 * looked at without playing up to it. `OpenAsync` clears what an earlier preview left, then tries
 * the kinds of names in a fixed order. What is not a screen of its own is placed on the stage or
 * in front of it, one shared object that lives until the next `OpenAsync`. The lists of names at
 * the end serve callers that want to know what can be opened or what is open now.
 */
#include "tests/journeys/runner/Preview.h"

#include "client/app/ZavDebugStarter.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/core/ComponentClasses.h"
#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

namespace Zav {
namespace {

using Zarodor::Popup::PopupContentBase;
using Zarodor::Scene::SceneManager;

constexpr std::string_view ScreenSuffix = "Presenter";

// A static inside a function is made by the first call, so registrations in other files can run
// before main in whatever order.
std::map<std::string, Task<> (*)()>& Previews() { // filled before main
    static std::map<std::string, Task<> (*)()> previews;
    return previews;
}

Ptr<GameObject> stage;
bool isPreparing = false;

// The check needs an instance, so one is created and destroyed at once. A null class, or one that
// cannot be created, counts as not deriving, which lets callers pass the result of a lookup
// unchecked.
template <class T> bool Derives(const ComponentClass* type) {
    if (!type || !type->create)
        return false;
    Component* component = type->create();
    const bool derives = dynamic_cast<T*>(component);
    component->Destroy();
    return derives;
}

// The name is compared first, so that instances are made only of classes with the suffix.
bool IsScreen(const ComponentClass* type) {
    return type && type->ShortName().ends_with(ScreenSuffix) && Derives<Zarodor::Scene::IModule>(type);
}

bool IsPopup(const ComponentClass* type) {
    return type && !type->ShortName().ends_with("Base") && Derives<PopupContentBase>(type);
}

/// Without one, a popup is only the base of others.
bool HasTemplate(const ComponentClass& popup) {
    return AssetStore::BuiltIn()->Load<Template>("Popup/Content/" + std::string(popup.ShortName())) != nullptr;
}

std::shared_ptr<const Template> ReadTemplate(const std::filesystem::path& file) {
    auto result = std::make_shared<Template>(ParseTextTree(ReadFile(file), file.string()), file.string());
    result->Assemble(*AssetStore::BuiltIn());
    return result;
}

/// Opens a backdrop for a popup if no screen is open.
void EnsureBackdrop() {
    if (!SceneManager::CurrentScene())
        Preview::Stage();
}

/// Shows a popup as its template has it, without data.
Task<> ShowBarePopupAsync(std::reference_wrapper<const ComponentClass> type) {
    const std::string name(type.get().ShortName());
    const Ptr<PopupContentBase> content = co_await PopupCreator::CreateAsync(name, type);
    // Content of another base class is shown without title and close button.
    if (const Ptr<ZavPopupContentBase> popup = dynamic_cast<ZavPopupContentBase*>(content.Get())) {
        popup->SetTitle(name);
        co_await popup->AddCloseButtonAsync();
    }
    co_await content->ShowAsync();
}

} // namespace

// Returns a value so that the initializer of a static variable can call it. A second preview of
// the same name throws instead of being dropped silently.
bool Preview::Register(std::string name, Task<> (*show)()) {
    if (!Previews().emplace(name, show).second)
        throw Error("there are two previews named " + name);
    return true;
}

// Made on first use, then shared. `OpenAsync` destroys the stage without resetting the pointer, so
// this relies on `stage` testing false afterwards.
RectTransform& Preview::Stage() {
    if (!stage)
        stage =
            ReadTemplate(Folders::BuiltInAssets().parent_path() / "tests/journeys/runner/Stage.scene")->Instantiate();
    return stage->transform().Find("Content")->gameObject().rect();
}

bool Preview::HasStage() { return bool(stage); }

Task<> Preview::OpenAsync(std::string name, std::filesystem::path folder) {
    PopupRoot::DestroyAllPopups();
    if (stage)
        stage->Destroy();
    // `HomePresenter` and `Home` thus open the same screen. Previews have to be registered without
    // the suffix, as the lookup below no longer sees it.
    if (name.ends_with(ScreenSuffix))
        name.resize(name.size() - ScreenSuffix.size());

    // Registered previews come first, so one can replace the plain view of a screen or popup of
    // the same name.
    if (const auto preview = Previews().find(name); preview != Previews().end()) {
        co_await EnterGameAsync();
        // Set before the preview starts, since its code may run at once. It is not awaited, and
        // the flag stays until `EndPreparation` takes it.
        isPreparing = true;
        preview->second().Forget();
        co_await NextFrame(); // a screen load begins in the frame after its call
        if (!SceneManager::IsLoading())
            EnsureBackdrop();
    } else if (IsScreen(ComponentClass::Find(name + std::string(ScreenSuffix))) ||
               ComponentClass::Find(name + "DebugStarter")) {
        if (name != "Title")
            co_await EnterGameAsync();
        co_await SceneManager::StartDirectlyAsync(name);
    } else if (const ComponentClass* type = ComponentClass::Find(name); IsPopup(type)) {
        co_await EnterGameAsync();
        EnsureBackdrop();
        co_await ShowBarePopupAsync(std::cref(*type));
    } else if (Derives<Zarodor::Scene::IModule>(type) ||
               Derives<Zarodor::Scene::IModule>(ComponentClass::Find(name + "Module")))
        throw Error(name + " is a module, not a screen: open a screen that uses it, or give it a PREVIEW");
    else {
        // Names that begin with `./` or `../` are files relative to `folder`; others are looked up
        // among the built-in assets.
        const bool isFile = name.starts_with("./") || name.starts_with("../");
        const std::shared_ptr<const Template> shown =
            isFile ? ReadTemplate(folder / name) : AssetStore::BuiltIn()->Load<Template>(name);
        if (!shown)
            throw Error("there is no screen, popup, preview or template named " + name);
        // Entered only after the check above, so a mistyped name fails without waiting for the
        // game.
        co_await EnterGameAsync();
        shown->Instantiate(&Stage());
    }
}

// Reads and clears the flag in one go: the first call after a preview was started gets true, the
// next one false.
bool Preview::EndPreparation() { return std::exchange(isPreparing, false); }

std::vector<std::string> Preview::AllScreensAndPopups() {
    std::vector<std::string> names;
    // Screens keep their suffix here, which `OpenAsync` strips again.
    for (const ComponentClass* type : AllComponentClasses())
        if (IsScreen(type) || (IsPopup(type) && HasTemplate(*type)))
            names.emplace_back(type->ShortName());
    return names;
}

// Gives at most one name while popups are open, taking the last one found as the topmost. On a
// stage without popups the list is empty, even if a screen is open behind it.
std::vector<std::string> Preview::OpenScreensAndPopups() {
    std::vector<std::string> names;
    // Only the topmost popup can be seen; the rest is blurred.
    if (const auto popups = Scenes::FindAll<PopupContentBase>(); !popups.empty())
        names.emplace_back(popups.back()->Class().ShortName());
    else
        for (const auto& module : Scenes::FindAll<Zarodor::Scene::ModuleBase>())
            if (!stage && module->Class().ShortName().ends_with(ScreenSuffix))
                names.emplace_back(module->Class().ShortName());
    return names;
}

} // namespace Zav
