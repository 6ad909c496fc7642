#include "client/boot/GlobalInitializer.h"
#include "client/data/account/LoginSaveData.h"
#include "client/data/options/Option.h"
#include "client/scenes/title/TitlePresenter.h"
#include "engine/app/Application.h"
#include "engine/core/Log.h"

using namespace Zav;

int main(int count, char** arguments) {
    try {
        const auto options = Options::Parse(count, arguments);
        if (!options.screen.empty())
            throw Error("the game starts at the title; ./play " + options.screen + " opens things by name");
        if (!Application::LeaveLinkToOther(options)) {
            Application application(options);
            GlobalInitializer::Initialize();
            Scheduler::Call([] { Option::Current().ApplyVolumes(); });
            LoginSaveData::InitUrl = options.server;
            SceneManager::LoadSceneAsync<TitlePresenter>().Forget();
            application.Run();
        }
    } catch (...) {
        Log::Unhandled(std::current_exception());
    }
    return Log::ErrorCount() ? 1 : 0;
}
