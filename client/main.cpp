/*
 * Runs the application, optionally starting at a requested screen, and turns failures into an exit
 * code.
 */
#include "engine/app/Application.h"
#include "engine/core/Log.h"
#include "framework/scene/SceneManager.h"

using namespace engine;

int main(int count, char** arguments) {
    try {
        const auto options = Options::Parse(count, arguments);
        if (!Application::LeaveLinkToOther(options)) {
            Application application(options);
            if (!options.screen.empty())
                Zarodor::Scene::SceneManager::StartDirectlyAsync(options.screen).Forget();
            application.Run();
        }
    } catch (...) {
        Log::Unhandled(std::current_exception());
    }
    // A logged error gives 1 even if the run itself ended normally.
    return Log::ErrorCount() ? 1 : 0;
}
