/*
 * Starts the game, or hands a link to the instance that already uses the same home. The lock
 * decides between the two before an application is built.
 */
#include "client/boot/GlobalInitializer.h"
#include "client/data/account/LoginSaveData.h"
#include "client/data/options/Option.h"
#include "client/scenes/title/TitlePresenter.h"
#include "client/ui/notifications/LocalNotificationManager.h"
#include "engine/app/Application.h"
#include "engine/app/HomeLock.h"
#include "engine/core/Log.h"
#include "engine/scene/SceneFiles.h"
#include "engine/storage/Folders.h"

#include <iostream>

using namespace Zav;

int main(int count, char** arguments) {
    try {
        const auto options = Options::Parse(count, arguments);
        // Thrown before the home is locked; the catch below logs it.
        if (!options.screen.empty())
            throw Error("the game starts at the title; ./play " + options.screen + " opens things by name");
        // Lives in the outer block, so it is released only after the application has been
        // destroyed.
        const HomeLock lock(options);
        if (lock.IsTakenByOther()) {
            const bool hasLeftLink = Application::ForwardLink(options);
            std::cout << "The game is already running with the home " << Folders::Home().string()
                      << (hasLeftLink ? "; the link was handed to it.\n" : ".\n");
        } else {
            Application application(options, [] {
                GlobalInitializer::Initialize();
                SceneFiles::Preload(SceneManager::ToSceneName(ClassOf<TitlePresenter>()));
            });
            LocalNotificationManager::Create();
            Scheduler::Call([] { Option::Current().ApplyVolumes(); });
            LoginSaveData::InitUrl = options.server;
            // main cannot co_await, so the load is only started here and goes on during Run.
            SceneManager::LoadSceneAsync<TitlePresenter>().Forget();
            application.Run();
        }
    } catch (...) {
        Log::Unhandled(std::current_exception());
    }
    // Two logged errors also give 1, even when the game itself ended normally.
    return Log::ErrorCount() ? 1 : 0;
}
