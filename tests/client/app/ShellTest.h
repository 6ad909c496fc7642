#pragma once
#include "client/app/GlobalInitializer.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/screens/ZavModuleBase.h"
#include "engine/app/Application.h"
#include "framework/input/InputBlockController.h"

#include <gtest/gtest.h>

namespace Zav {

/// The program as it is after its start, before the first screen.
class ShellTest : public testing::Test {
  protected:
    explicit ShellTest(Options options = {.headless = true}) : application(options) {
        SceneManager::ClearBackSceneStack();
        GlobalInitializer::Initialize();
    }

    /// Runs frames until the work is done. Errors are those of the test.
    template <class F> void Run(F work, int frames = 600) {
        auto task = Hold(work);
        for (int i = 0; i < frames && !task.IsDone(); ++i)
            application.RunFrame();
        ASSERT_TRUE(task.IsDone());
        std::string error;
        Hold([&](Held) -> Task<> {
            try {
                co_await task;
            } catch (const Error& raised) {
                error = raised.what();
            }
        }).Forget();
        EXPECT_EQ(error, "");
    }
    void RunFrames(int count) {
        for (int i = 0; i < count; ++i)
            application.RunFrame();
    }

    /// Until the player may answer a popup.
    static Task<> UntilPopupIsOpen() {
        co_await Until(PopupRoot::AnyPopup);
        co_await While(Zarodor::Input::InputBlockController::IsBlocking);
    }

    Application application;
};

} // namespace Zav
