#include "client/app/popups/PopupRoot.h"
#include "client/live/engine/play/NormalPauseManager.h"
#include "engine/core/Time.h"
#include "engine/scene/Template.h"
#include "framework/input/InputBlockController.h"
#include "framework/popup/PopupElements.h"
#include "tests/client/live/LiveTest.h"

using namespace Zav;

namespace {

class PauseTest : public LiveTest {
  protected:
    PauseTest() {
        AssetStore::BuiltIn()->Load<Template>("GlobalObjects")->Instantiate();
        auto start = std::make_shared<NoteData>();
        start->Time = 1;
        start->LaneId = 2;
        start->Type = NoteType::LongStart;
        start->NextId = 1;
        auto end = std::make_shared<NoteData>();
        end->Time = 6;
        end->LaneId = 2;
        end->Type = NoteType::LongEnd;
        Store({.NoteDataList = {start, end}}, 8);
        Load();
        pause->SoundManager = sound;
        loop = notes->MainLoopAsync();
    }
    ~PauseTest() override { engine::Time::SetScale(1); }

    void PlayTo(float time) { RunUntil([&] { return sound->Time() >= time; }); }
    template <class F> void RunUntil(F condition) {
        for (int frame = 0; frame < 1000 && !condition(); ++frame)
            application.RunFrame();
        ASSERT_TRUE(condition());
    }
    void Open() {
        pause->PauseWithPopupAsync().Forget();
        RunUntil([] { return PopupRoot::AnyPopup() && !Zarodor::Input::InputBlockController::IsBlocking(); });
    }
    /// A button of the newest popup, from the left.
    static void Press(size_t button) {
        auto popup = Scenes::FindAll<Zarodor::Popup::Popup>().back();
        popup->BottomButtonContainer()
            .GetComponentsInChildren<Zarodor::Popup::ButtonElement>()
            .at(button)
            ->Button()
            .Click();
    }
    /// A finger on the lane of the long note.
    void Press() { Touches::Press(1, Touches::InMiddle({0.5f - 0.1172f * Option::Current().TapScale(), 0.5f})); }

    std::shared_ptr<NormalPauseManager> pause = std::make_shared<NormalPauseManager>(startInfo, true);
    Task<> loop = Done();
};

} // namespace

TEST_F(PauseTest, TheHoldIsTakenOverWhileTheLastSecondIsPlayedAgain) {
    PlayTo(1);
    Press();
    PlayTo(3);
    Open();
    EXPECT_TRUE(sound->IsPaused());
    EXPECT_EQ(engine::Time::Scale(), 0);
    Touches::Release(1); // to press the button
    Press(2);
    EXPECT_EQ(engine::Time::Scale(), 1);
    RunUntil([&] { return !sound->IsRewinding() && !PopupRoot::AnyPopup(); });
    EXPECT_NEAR(sound->Time(), 2, 0.04f);
    PlayTo(2.5f);
    Press();
    RunUntil([&] { return loop.IsDone(); });
    EXPECT_THAT(recorder->judgements, testing::ElementsAre(Judgement{0, Evaluation::JustPerfect},
                                                           Judgement{1, Evaluation::JustPerfect}));
}

TEST_F(PauseTest, AHoldThatNobodyTakesOverIsLost) {
    PlayTo(1);
    Press();
    PlayTo(3);
    ASSERT_TRUE(pause->TryPause(false));
    EXPECT_FALSE(pause->TryPause(false)) << "twice";
    Touches::Release(1);
    pause->Resume();
    PlayTo(2.9f);
    EXPECT_EQ(notes->HoldingNotes().size(), 1);
    PlayTo(3.1f);
    EXPECT_EQ(notes->HoldingNotes().size(), 0);
    EXPECT_EQ(recorder->judgements.back(), (Judgement{1, Evaluation::Miss}));
}

TEST_F(PauseTest, APauseDuringTheRewindComesAfterIt) {
    EXPECT_FALSE(pause->TryPause(false)) << "before the music";
    PlayTo(3);
    ASSERT_TRUE(pause->TryPause(false));
    pause->Resume();
    application.RunFrame();
    ASSERT_TRUE(sound->IsRewinding());
    Open(); // the player left for another window
    EXPECT_TRUE(sound->IsPaused());
    EXPECT_FALSE(sound->IsRewinding());
    EXPECT_EQ(Scenes::FindAll<Zarodor::Popup::Popup>().size(), 1);
}

TEST_F(PauseTest, BeginsAgainWhenThePlayerSaysSo) {
    int resets = 0;
    pause->OnReset().Subscribe([&] { ++resets; });
    PlayTo(3);
    Open();
    Press(1);
    RunUntil([] { return Scenes::FindAll<Zarodor::Popup::Popup>().size() == 2; });
    RunUntil([] { return !Zarodor::Input::InputBlockController::IsBlocking(); });
    Press(0); // no
    RunUntil([] { return Scenes::FindAll<Zarodor::Popup::Popup>().size() == 1; });
    EXPECT_EQ(resets, 0);
    EXPECT_TRUE(sound->IsPaused());
    Press(1);
    RunUntil([] { return Scenes::FindAll<Zarodor::Popup::Popup>().size() == 2; });
    RunUntil([] { return !Zarodor::Input::InputBlockController::IsBlocking(); });
    Press(1); // yes
    RunUntil([] { return !PopupRoot::AnyPopup(); });
    EXPECT_EQ(resets, 1);
    EXPECT_EQ(engine::Time::Scale(), 1);
}
