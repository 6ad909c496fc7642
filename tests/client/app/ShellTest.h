#pragma once
#include "client/app/popups/PopupRoot.h"
#include "client/app/screens/ZavModuleBase.h"
#include "client/boot/GlobalInitializer.h"
#include "client/data/player/Player.h"
#include "engine/app/Application.h"
#include "engine/core/Scene.h"
#include "framework/input/InputBlockController.h"
#include "framework/popup/PopupElements.h"

#include <gtest/gtest.h>

namespace Zav {

/// The program as it is after its start, before the first screen.
class ShellTest : public testing::Test {
  protected:
    explicit ShellTest(Options options = {.headless = true}) : application(options) {
        SceneManager::ClearBackSceneStack();
        GlobalInitializer::Initialize();
    }

    ~ShellTest() override { Player::SetData(nullptr); }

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
    /// The buttons of the newest popup, from left to right.
    static std::vector<Ptr<Zarodor::Popup::ButtonElement>> Buttons() {
        auto popups = Scenes::FindAll<Zarodor::Popup::Popup>();
        return popups.back()->BottomButtonContainer().GetComponentsInChildren<Zarodor::Popup::ButtonElement>();
    }

    Application application;
};

} // namespace Zav
