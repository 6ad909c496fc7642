#include "engine/app/Application.h"
#include "engine/core/Log.h"
#include "engine/scene/SceneFiles.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"

using namespace engine;

namespace {

/// Shows what the command line names: a scene, a template, or a component class that has no file yet.
Task<> OpenScreen(std::string name) {
    auto files = AssetStore::BuiltIn();
    if (co_await files->LoadAsync<Template>("Scenes/" + name)) {
        co_await SceneFiles::LoadAsync(name);
        co_return;
    }
    if (auto text = co_await files->LoadAsync<Template>(name)) {
        text->Instantiate(&GameObject::CreateRect("Canvas").AddComponent<Canvas>().transform());
        co_return;
    }
    for (const char* ending : {"", "Presenter", "Module"})
        if (const ComponentClass* type = ComponentClass::Find(name + ending)) {
            co_await SceneFiles::LoadAsync(name, type);
            co_return;
        }
    throw Error("there is no screen " + name);
}

} // namespace

int main(int count, char** arguments) {
    try {
        const auto options = Options::Parse(count, arguments);
        if (!Application::LeaveLinkToOther(options)) {
            Application application(options);
            if (!options.screen.empty())
                OpenScreen(options.screen).Forget();
            application.Run();
        }
    } catch (...) {
        Log::Unhandled(std::current_exception());
    }
    return Log::ErrorCount() ? 1 : 0;
}
