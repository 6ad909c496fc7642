/*
 * Loads small recording screens and compares the order of their steps, the open scenes and the
 * back stack with what SceneManager promises. Each step adds a short code to a shared string and
 * waits a frame, so overlapping or missing steps show up as a different text. A second shared
 * string selects one step to fail. The fixture opens FirstScene before each test, which makes it
 * the lowest entry of the stack, and Finish drives the frames until a task ends and hands back its
 * error.
 */
#include "framework/scene/SceneManager.h"

#include "engine/app/Application.h"
#include "engine/core/Scene.h"
#include "framework/Config.h"
#include "framework/input/InputBlockController.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace Zarodor::Scene;
using Zarodor::Input::InputBlockController;

namespace {

std::string events;
std::string failing; // the step that throws: "Initialize", "Open" ..., with the class name before it

/// Records its steps, one letter each, and takes a frame for each of them.
template <char Letter> class Recorded : public ModuleBase {
  public:
    Task<> InitializeAsync() override { return Step("Initialize", 'i'); }
    Task<> OpenAsync() override { return Step("Open", 'o'); }
    Task<> CloseAsync() override { return Step("Close", 'c'); }
    Task<> FinishOpenAsync() override { return Step("FinishOpen", 'f'); }
    Task<> OnChangeSceneAsync() override { return Step("OnChangeScene", 's'); }

  private:
    // Notes the step before waiting, so a failing step is recorded as well. The failure is thrown
    // a frame later, as from real asynchronous work. For FreshScene, Letter + step gives
    // "3Initialize", and its record is "3i ".
    Task<> Step(std::string step, char letter) {
        events += std::string{Letter, letter, ' '};
        co_await NextFrame();
        if (failing == Letter + step)
            throw Error(failing);
    }
};

class Header : public Recorded<'H'> {};
class Footer : public Recorded<'F'> {};
class FirstScene : public Recorded<'1'> {
  public:
    Ptr<Header> header;
    Ptr<Footer> footer;
    MODULES(ModuleBase, header, footer)
};
class SecondScene : public Recorded<'2'> {
  public:
    Ptr<Header> header;
    int given = 0;
    MODULES(ModuleBase, header)
};
class FreshScene : public Recorded<'3'> {
  public:
    Ptr<Header> header;
    // Forces a header of its own, even if the previous screen has one to share.
    MODULES(ModuleBase, ForceUnload(header))
};
class PassingScene : public Recorded<'4'>, public IgnoreBackScene {};
// Neither method is a coroutine, so the exceptions leave the call itself and no task is returned.
// This covers a path that awaiting a failed task would not reach.
class BrokenScene : public ModuleBase {
  public:
    Task<> OpenAsync() override { throw Error("before the task exists"); }
    Task<> FinishOpenAsync() override { throw Error("nobody awaits this"); }
};

} // namespace

COMPONENT(Header)
COMPONENT(Footer)
COMPONENT(FirstScene)
COMPONENT(SecondScene)
COMPONENT(FreshScene)
COMPONENT(PassingScene)
COMPONENT(BrokenScene)

namespace {

class SceneManagerTest : public testing::Test {
  protected:
    SceneManagerTest() {
        // The strings are global and outlive a test. A failure left over from the last test has to
        // go before the first load, and the steps of that load are dropped after it.
        failing.clear();
        Finish(SceneManager::LoadSceneAsync<FirstScene>());
        events.clear();
    }

    /// Runs frames until the task is over, and returns its error.
    std::string Finish(Task<> task) {
        std::string error;
        // The wrapper catches the error, so a failed task ends normally here and the caller gets
        // its message, or an empty text on success.
        auto done = Hold([&, task = std::move(task)](Held) mutable -> Task<> {
            try {
                co_await task;
            } catch (const std::exception& e) {
                error = e.what();
            }
        });
        // The limit turns a task that never ends into a failed check instead of a hanging test.
        for (int i = 0; i < 100 && !done.IsDone(); ++i)
            application.RunFrame();
        EXPECT_TRUE(done.IsDone());
        // One frame more, so that the checks see the state after the task and not the moment of
        // its end.
        application.RunFrame();
        return error;
    }
    template <class T> static bool Shows() { return dynamic_cast<T*>(SceneManager::CurrentScene().Get()); }
    // Reading also clears, so each comparison covers only the steps since the last one.
    std::string Taken() { return std::exchange(events, {}); }

    Application application{{.headless = true}};
};

TEST_F(SceneManagerTest, AScreenChangeKeepsSharedModulesAndDropsTheOthers) {
    auto header = SceneManager::GetModule<Header>();
    int given = 0;
    auto load = SceneManager::LoadSceneAsync<SecondScene>([&](SecondScene& screen) { screen.given = given = 7; });
    EXPECT_TRUE(Shows<FirstScene>());
    EXPECT_FALSE(InputBlockController::IsBlocking()) << "nothing changes inside the call";
    application.RunFrame();
    EXPECT_TRUE(InputBlockController::IsBlocking());
    Finish(std::move(load));
    // The shared header is only told of the change. The new screen is initialized and opened
    // before the old footer and screen close, and its last step follows them.
    EXPECT_EQ(Taken(), "Hs 2i 2o Fc 1c 2f ");
    EXPECT_EQ(given, 7);
    EXPECT_TRUE(Shows<SecondScene>());
    EXPECT_EQ(SceneManager::GetModule<Header>(), header);
    EXPECT_FALSE(SceneManager::GetModule<Footer>());
    // Modules count as scenes of their own: here the screen and its header.
    EXPECT_EQ(Scenes::All().size(), 2u);
    EXPECT_FALSE(InputBlockController::IsBlocking());

    Finish(SceneManager::LoadSceneAsync<FreshScene>());
    // With the forced unload a second header is initialized and opened, and the old one closes
    // before its screen. The pointer taken at the start becomes empty with it.
    EXPECT_EQ(Taken(), "Hi Hs 3i Ho 3o Hc 2c Hf 3f ");
    EXPECT_FALSE(header);
}

TEST_F(SceneManagerTest, BackReloadsThePreviousScreenWithItsInitializer) {
    int initialized = 0;
    Finish(SceneManager::LoadSceneAsync<SecondScene>([&](SecondScene&) { ++initialized; }));
    Finish(SceneManager::LoadSceneAsync<PassingScene>());
    EXPECT_TRUE(SceneManager::CanBack());
    Finish(SceneManager::LoadSceneAsync<FreshScene>());
    Finish(SceneManager::BackAsync());
    EXPECT_TRUE(Shows<SecondScene>()) << "a screen that is passed through leaves no entry";
    EXPECT_EQ(initialized, 2);
    Finish(SceneManager::LoadSceneAsync<FreshScene>());
    // The screen is in the stack, so it is reloaded with the initializer stored there, which
    // raises the count to 3. The one given here is only for a screen that has to be loaded anew.
    Finish(SceneManager::BackToAsync<SecondScene>([](SecondScene&) -> Task<> { throw Error("not for a new screen"); }));
    EXPECT_EQ(initialized, 3);

    // Two quick presses must not empty the stack.
    auto second = SceneManager::BackAsync(), third = SceneManager::BackAsync();
    Finish(std::move(second));
    Finish(std::move(third));
    EXPECT_TRUE(Shows<FirstScene>());
    EXPECT_FALSE(SceneManager::CanBack());

    Finish(SceneManager::BackToAsync<FreshScene>());
    EXPECT_TRUE(Shows<FreshScene>());
    EXPECT_FALSE(SceneManager::CanBack()) << "what was not found was looked for through the whole stack";
}

TEST_F(SceneManagerTest, LoadsNeverOverlap) {
    auto second = SceneManager::LoadSceneAsync<SecondScene>();
    auto passing = SceneManager::LoadSceneAsync<PassingScene>();
    Finish(std::move(second));
    Finish(std::move(passing));
    // Both loads were requested in the same frame, yet no step of the second comes before "2f".
    EXPECT_EQ(Taken(), "Hs 2i 2o Fc 1c 2f 4i 4o Hc 2c 4f ");
}

TEST_F(SceneManagerTest, NothingIsReloadedDuringAScreenChange) {
    auto load = SceneManager::LoadSceneAsync<SecondScene>();
    // A load begins with the next frame, so without this one the reload would not fall into the
    // change.
    application.RunFrame();
    Finish(SceneManager::ReloadActiveSceneAsync());
    Finish(std::move(load));
    EXPECT_EQ(Taken(), "Hs 2i 2o Fc 1c 2f ");
}

TEST_F(SceneManagerTest, AFailureBeforeTheOpeningChangesNothing) {
    Finish(SceneManager::LoadSceneAsync<SecondScene>());
    // These are the steps of FreshScene and its own header that come before any opening. After
    // each failure the old screen and its header must be the only scenes, and input must be free
    // again.
    for (std::string step : {"3Initialize", "HInitialize", "HOnChangeScene"}) {
        failing = step;
        EXPECT_EQ(Finish(SceneManager::LoadSceneAsync<FreshScene>()), step);
        EXPECT_TRUE(Shows<SecondScene>());
        EXPECT_EQ(Scenes::All().size(), 2u) << "nothing of the new screen may stay";
        EXPECT_FALSE(InputBlockController::IsBlocking());
    }
    failing = "1Initialize";
    EXPECT_EQ(Finish(SceneManager::BackAsync()), failing);
    failing.clear();
    // The failed attempt must not use up the stack entry, so the same call now reaches FirstScene.
    Finish(SceneManager::BackAsync());
    EXPECT_TRUE(Shows<FirstScene>()) << "Back must not skip a screen after an error";
}

TEST_F(SceneManagerTest, AFailureWhileOpeningFinishesTheExchange) {
    failing = "2Open";
    // Once opening has begun there is no way back: the caller gets the error, but the old screen
    // is still closed and the new one stays.
    EXPECT_EQ(Finish(SceneManager::LoadSceneAsync<SecondScene>()), failing);
    EXPECT_TRUE(Shows<SecondScene>());
    EXPECT_EQ(Scenes::All().size(), 2u);
    EXPECT_TRUE(SceneManager::CanBack());

    EXPECT_EQ(Finish(SceneManager::LoadSceneAsync<BrokenScene>()), "before the task exists");
    EXPECT_TRUE(Shows<BrokenScene>());
    EXPECT_EQ(Scenes::All().size(), 1u);
}

TEST_F(SceneManagerTest, AModuleLoadedDuringAScreenChangeIsUnloadedByTheNext) {
    Ptr<Footer> module;
    Finish(SceneManager::LoadSceneAsync<SecondScene>([&](SecondScene&) {
        // Loaded by the initializer and not declared with MODULES, the module still belongs to the
        // new screen. It outlives the change under way and goes with the next.
        return Hold([&](Held) -> Task<> { module = co_await SceneManager::LoadModuleAsync<Footer>(); });
    }));
    ASSERT_TRUE(module);
    EXPECT_EQ(SceneManager::GetModule<Footer>(), module);
    Finish(SceneManager::LoadSceneAsync<PassingScene>());
    EXPECT_FALSE(module);
    EXPECT_EQ(Scenes::All().size(), 1u);
}

TEST_F(SceneManagerTest, AModuleThatFailsToOpenIsUnloaded) {
    const size_t before = Scenes::All().size();
    for (std::string step : {"FInitialize", "FOpen"}) {
        // FirstScene already has a footer that has passed these steps, so only the additional one
        // can fail. The scene count shows that it was removed and the old one kept.
        failing = step;
        EXPECT_EQ(Finish(Hold([](Held) -> Task<> { co_await SceneManager::LoadModuleAsync<Footer>(); })), step);
        EXPECT_EQ(Scenes::All().size(), before);
    }
}

TEST_F(SceneManagerTest, TheFirstOfTwoModulesOfAClassIsReused) {
    const auto first = SceneManager::GetModule<Header>();
    // Adds a second header beside the one of FirstScene. The next screen has to take the older
    // one.
    Finish(Hold([](Held) -> Task<> { co_await SceneManager::LoadModuleAsync<Header>(); }));
    Finish(SceneManager::LoadSceneAsync<SecondScene>());
    ASSERT_TRUE(first);
    EXPECT_EQ(Scenes::Find<SecondScene>()->header, first);
}

TEST_F(SceneManagerTest, AFailedLoadInPlaceOfGoingBackKeepsTheStack) {
    Finish(SceneManager::LoadSceneAsync<SecondScene>());
    failing = "3Initialize";
    // FreshScene is not in the stack, so this is a plain load that would empty the stack on
    // success. Since it fails, the entry of FirstScene has to remain for the next call.
    EXPECT_EQ(Finish(SceneManager::BackToAsync<FreshScene>()), failing);
    Finish(SceneManager::BackAsync());
    EXPECT_TRUE(Shows<FirstScene>());
}

TEST_F(SceneManagerTest, AScreenThatIsOutOfDateLeadsToOneBelowIt) {
    bool isOutOfDate = false;
    Finish(SceneManager::LoadSceneAsync<SecondScene>([&](SecondScene&) {
        if (!isOutOfDate)
            return;
        // Not awaited, because loads run one after another and this one can start only when the
        // failing one is over.
        SceneManager::BackToAsync<FirstScene>().Forget();
        throw Error("out of date");
    }));
    // The stack is now First, Second, First. Going back runs the initializer of the middle screen
    // again, which fails and asks for FirstScene.
    Finish(SceneManager::LoadSceneAsync<FirstScene>());
    isOutOfDate = true;
    EXPECT_EQ(Finish(SceneManager::BackAsync()), "out of date");
    // The request made by the initializer is still running and has no task here to wait for.
    Finish(Hold([](Held) -> Task<> { co_await While([] { return SceneManager::IsLoading(); }); }));
    EXPECT_TRUE(Shows<FirstScene>());
    // Nothing lies below, so it was the lowest FirstScene that was reached and not the one on top.
    EXPECT_FALSE(SceneManager::CanBack());
}

TEST_F(SceneManagerTest, AScreenThatClearsTheStackKeepsItsEntryWhenThePlayerGoesBackToIt) {
    // The initializer is kept with the entry and clears the stack again at each return. The entry
    // of the screen being loaded must survive that, whichever way leads back to it.
    Finish(SceneManager::LoadSceneAsync<SecondScene>([](SecondScene&) { SceneManager::ClearBackSceneStack(); }));
    Finish(SceneManager::LoadSceneAsync<FreshScene>());
    Finish(SceneManager::BackToAsync<SecondScene>());
    EXPECT_TRUE(SceneManager::ExistsInStack<SecondScene>());

    Finish(SceneManager::LoadSceneAsync<FreshScene>());
    Finish(Hold([](Held) -> Task<> {
        co_await SceneManager::BackToAsync([](const ComponentClass& type) { return &type == &ClassOf<SecondScene>(); });
    }));
    EXPECT_TRUE(SceneManager::ExistsInStack<SecondScene>());
    EXPECT_FALSE(SceneManager::CanBack());

    Finish(SceneManager::LoadSceneAsync<FreshScene>());
    Finish(SceneManager::BackAsync());
    // Twice, because the first reload runs the clearing initializer too and must leave an entry
    // for the second.
    for (int i = 0; i < 2; ++i) {
        Taken();
        Finish(SceneManager::ReloadActiveSceneAsync());
        EXPECT_EQ(Taken(), "Hs 2i 2o 2c 2f ");
    }
}

TEST_F(SceneManagerTest, WhereNoScreenIsLeftTheWayBackLeadsHome) {
    std::string& home = Zarodor::Config::Instance().HomeScene;
    // The configuration is shared by all tests, so the former home is put back at the end of the
    // scope, even after an exception.
    const Disposing restore = Disposable([&home, before = home] { home = before; });
    home = "Second";
    for (auto* step : {&SceneManager::BackAsync, &SceneManager::ReloadActiveSceneAsync}) {
        Finish(SceneManager::LoadSceneAsync<FreshScene>());
        // Clears the stack while FreshScene is open, so neither going back nor reloading finds an
        // entry and both turn to the home screen.
        SceneManager::ClearBackSceneStack();
        Finish(step());
        EXPECT_TRUE(Shows<SecondScene>());
        EXPECT_TRUE(SceneManager::ExistsInStack<SecondScene>());
    }
    Taken();
    Finish(SceneManager::BackAsync());
    EXPECT_EQ(Taken(), "") << "it is open already";

    SceneManager::ClearBackSceneStack();
    Finish(SceneManager::LoadSceneAsync<FirstScene>());
    Finish(SceneManager::LoadSceneAsync<FreshScene>());
    // The first call uses the last entry. The second finds none, but must stay on FirstScene
    // instead of opening the home screen.
    auto first = SceneManager::BackAsync(), second = SceneManager::BackAsync();
    Finish(std::move(first));
    Finish(std::move(second));
    EXPECT_TRUE(Shows<FirstScene>()) << "a second quick press must not lead further than the last screen";
}

TEST_F(SceneManagerTest, AFailedScreenThatClearedTheStackLeavesItAsItWas) {
    Finish(SceneManager::LoadSceneAsync<SecondScene>());
    Finish(SceneManager::LoadSceneAsync<FreshScene>([](FreshScene&) {
        SceneManager::ClearBackSceneStack();
        throw Error("no connection");
    }));
    // The clearing is undone with the failed load, so FirstScene can still be reached from
    // SecondScene.
    EXPECT_TRUE(SceneManager::CanBack());
}

} // namespace
