/*
 * Plays short charts frame by frame and interrupts them, to check that pausing stops the music,
 * that resuming replays the last second, and that held notes, popups and game modes survive it. A
 * test adds its notes before `Begin`, which loads the live and starts its loop; after that, time
 * passes only while a helper runs frames. `PlayTo` waits for the clock of the sound, which goes
 * back after a pause, so the times in a test are not a steady count. The popup helpers look at the
 * newest popup, and most tests change `startInfo` before opening one, because its buttons depend
 * on the mode.
 */
#include "client/app/popups/PopupRoot.h"
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/data/GameText.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/live/play/NormalPauseManager.h"
#include "client/ui/popups/OptionButtonElement.h"
#include "engine/core/Time.h"
#include "engine/input/KeyFingers.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/ui/Canvas.h"
#include "framework/input/InputBlockController.h"
#include "framework/popup/PopupElements.h"
#include "shared/masters/MusicMixMaster.h"
#include "shared/masters/QuestBlockMaster.h"
#include "tests/client/live/OwnChartTest.h"
#include "tests/support/LoggedErrors.h"

using namespace Zav;

namespace {

class PauseTestBase : public OwnChartTest {
  protected:
    PauseTestBase() { AssetStore::BuiltIn()->Load<Template>("ui/GlobalObjects")->Instantiate(); }
    // The scale is global and 0 during a pause with a popup. Several tests end in that state, and
    // the next one would begin with its time standing still.
    ~PauseTestBase() override { engine::Time::SetScale(1); }

    // `Chain` links the notes added last, so it has to follow each pair directly. Two calls give
    // ids 0 and 1 to the first hold, 2 and 3 to the second.
    void AddHold(int lane) {
        AddNote(1, lane, NoteType::LongStart);
        AddNote(6, lane, NoteType::LongEnd);
        Chain(2);
    }
    // The notes have to be complete by now, because `Start` stores them and takes the length of
    // the live from the last one: a hold until 6 gives 7 seconds.
    void Begin() {
        Start();
        pause->SoundManager = sound;
        loop = notes->MainLoopAsync();
    }

    void PlayTo(float time) {
        RunUntil([&] { return sound->Time() >= time; });
    }
    // The condition is tested before each frame, so nothing runs if it is already true. It is
    // evaluated once more at the end and must not change anything. After 1000 frames the assertion
    // fails instead of hanging, but it leaves only this helper, not the test.
    template <class F> void RunUntil(F condition) {
        for (int frame = 0; frame < 1000 && !condition(); ++frame)
            application.RunFrame();
        ASSERT_TRUE(condition());
    }
    // Also waits until input is no longer blocked, so that a following `Press` meets a popup that
    // has finished opening.
    void Open() {
        pause->PauseWithPopupAsync().Forget();
        RunUntil([] { return PopupRoot::AnyPopup() && !Zarodor::Input::InputBlockController::IsBlocking(); });
    }
    static auto Popups() { return Scenes::FindAll<Zarodor::Popup::Popup>(); }
    /// The buttons of the newest popup, from the left.
    static auto Buttons() {
        return Popups().back()->BottomButtonContainer().GetComponentsInChildren<Zarodor::Popup::ButtonElement>();
    }
    // Counts from 0 at the left and throws if there is no such button. The overload without an
    // argument touches a lane instead.
    static void Press(size_t button) { Buttons().at(button)->Button().Click(); }
    /// All readable texts of the newest popup.
    static std::vector<std::string> Texts() {
        std::vector<std::string> texts;
        for (const Ptr<Label>& label : Popups().back()->GetComponentsInChildren<Label>())
            if (!label->Text().empty())
                texts.push_back(label->Text());
        return texts;
    }
    // For checks that something does not happen, where there is no condition to wait for.
    void Wait(int frames = 30) {
        for (int frame = 0; frame < frames; ++frame)
            application.RunFrame();
    }

    // Lane 3 is the middle. At a scale of 1, lane 2 lies at 0.5 - 0.1172 = 0.3828 of the width,
    // the same spacing that the scripted touches use.
    static Vector2 On(int lane, float height = 0.5f) {
        return Touches::InMiddle({0.5f + float(lane - 3) * 0.1172f * Option::Current().TapScale(), height});
    }
    /// Puts a finger on the lane of the long note.
    void Press() { Touches::Press(1, On(2)); }

    std::shared_ptr<NormalPauseManager> pause = std::make_shared<NormalPauseManager>(startInfo, true);
    Task<> loop = Done();
};

/// A live with one long note, from the first to the sixth second.
class PauseTest : public PauseTestBase {
  protected:
    PauseTest() {
        AddHold(2);
        Begin();
    }
};

} // namespace

// Pausing at 3 leads back to 2. The finger was lifted for the button and returns at 2.5, before
// the replay reaches 3 again, so both ends of the hold still count as perfect.
TEST_F(PauseTest, TheHoldIsTakenOverWhileTheLastSecondIsPlayedAgain) {
    PlayTo(1);
    Press();
    PlayTo(3);
    Open();
    EXPECT_TRUE(sound->IsPaused());
    EXPECT_EQ(engine::Time::Scale(), 0);
    Touches::Release(1); // to press the button
    // The buttons are Retire, Retry and Resume, so 2 resumes.
    Press(2);
    EXPECT_EQ(engine::Time::Scale(), 1);
    RunUntil([&] { return !sound->IsRewinding() && !PopupRoot::AnyPopup(); });
    EXPECT_NEAR(sound->Time(), 2, 0.04f);
    PlayTo(2.5f);
    Press();
    RunUntil([&] { return loop.IsDone(); });
    EXPECT_THAT(recorder->judgements,
                testing::ElementsAre(Judgement{0, Evaluation::JustPerfect}, Judgement{1, Evaluation::JustPerfect}));
}

// The hold remains during the replay, still there at 2.9, and is given up once the place of the
// pause has passed without a finger. Its end, note 1, is then a miss.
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

// A popup that is requested while the music runs back has to wait: when it appears, the rewind is
// over and the sound is paused again.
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
    EXPECT_EQ(Popups().size(), 1);
}

// Retry opens a second popup on top, in which 0 declines and 1 confirms. Declining must leave the
// first popup and the pause as they were.
TEST_F(PauseTest, RestartsWhenThePlayerConfirms) {
    int resets = 0;
    pause->OnReset().Subscribe([&] { ++resets; });
    PlayTo(3);
    Open();
    Press(1);
    RunUntil([] { return Popups().size() == 2; });
    // The second popup exists before it takes input, hence two waits.
    RunUntil([] { return !Zarodor::Input::InputBlockController::IsBlocking(); });
    Press(0); // no
    RunUntil([] { return Popups().size() == 1; });
    // Gives a reset that comes late the chance to show itself before the count is checked.
    Wait(5);
    EXPECT_EQ(resets, 0);
    EXPECT_TRUE(sound->IsPaused());
    Press(1);
    RunUntil([] { return Popups().size() == 2; });
    RunUntil([] { return !Zarodor::Input::InputBlockController::IsBlocking(); });
    Press(1); // yes
    RunUntil([] { return !PopupRoot::AnyPopup(); });
    EXPECT_EQ(resets, 1);
    EXPECT_EQ(engine::Time::Scale(), 1);
}

// All modes share one live, so each case switches off what the one before it set. The pauses come
// at 1.8, 2.6, 3.4 and 4.2, well before the end of the hold.
TEST_F(PauseTest, TheBackKeyResumes) {
    struct Case {
        const char* what;
        std::function<void()> prepare;
    };
    auto& series = AutoLoopLiveStatus::Instance();
    float time = 1;
    for (const auto& [what, prepare] : std::initializer_list<Case>{
             {"an ordinary song", [] {}},
             {"a series", [&] { series.IsEnabled = true; }},
             {"a practice", [&] { series.IsEnabled = false, startInfo->IsTraining = true; }},
             {"a tour",
              [&] {
                  startInfo->IsTraining = false;
                  startInfo->QuestBlockMaster = std::make_shared<QuestBlockMaster>();
              }},
         }) {
        SCOPED_TRACE(what);
        prepare();
        PlayTo(time += 0.8f);
        Open();
        Popups().back()->GetComponentInChildren<ZavPopupContentBase>()->PressBackKey();
        RunUntil([] { return !PopupRoot::AnyPopup(); });
        // Without this, the next case would open its popup in the middle of the rewind.
        RunUntil([&] { return !sound->IsPaused() && !sound->IsRewinding(); });
        EXPECT_FALSE(pause->IsExit);
        EXPECT_FALSE(pause->IsPaused());
    }
}

// At 0.3 there is no whole second to go back, so the music starts from 0. The popup must wait for
// that start as it does for an ordinary rewind.
TEST_F(PauseTest, APauseWhileTheMusicBeginsAgainComesWhenItRuns) {
    PlayTo(0.3f);
    ASSERT_TRUE(pause->TryPause(false));
    pause->Resume();
    RunUntil([&] { return !sound->IsPaused(); }); // it is at 0 and not heard yet
    ASSERT_TRUE(sound->IsRewinding());
    pause->PauseWithPopupAsync().Forget();
    Wait();
    EXPECT_FALSE(sound->IsRewinding());
    EXPECT_EQ(Popups().size(), 1);
    EXPECT_TRUE(sound->IsPaused());
}

// The key is mapped to the exact place of the rightmost button, Resume. Pressing it is accepted
// but leaves the pause alone, while a finger at the same position resumes.
TEST_F(PauseTest, KeysPressNoButtons) {
    PlayTo(3);
    Open();
    const Vector2 position = Canvas::ToScreen(Buttons().back()->transform());
    WriteFileSafely(Folders::Home() / "keys.txt",
                    Format("Tap {0} {1} X", position.x / Screen::Size().x, position.y / Screen::Size().y));
    KeyFingers::SetOn(true);
    EXPECT_TRUE(KeyFingers::Press("X"));
    KeyFingers::Release("X");
    Wait();
    EXPECT_TRUE(sound->IsPaused());
    Touches::Press(1, position);
    Touches::Release(1);
    // Only a few frames, since the rewind would be over after a longer wait.
    Wait(3);
    EXPECT_TRUE(sound->IsRewinding()) << "a finger does";
}

TEST_F(PauseTest, ComesBackFromTheOptionsWhateverHappensThere) {
    // This fixture has no downloads, saves or server. Which of them is missed first depends on earlier tests.
    for (const char* error : {"before there is a revision manager", "save data is used before", "address is not known"})
        AllowError(error);
    PlayTo(3);
    Open();
    const Ptr<GameObject> popup = Popups().back()->gameObject();
    Scenes::Find<OptionButtonElement>()->GetComponent<Button>()->Click();
    Wait();
    // The options may have opened a popup or hidden the first one, or may already have given up.
    // Only in the first two cases is there something to close, with the rightmost button.
    if (Popups().size() > 1 || !popup->IsActive())
        Press(Buttons().size() - 1);
    RunUntil([&] { return popup->IsActive() && Popups().size() == 1; });
    EXPECT_TRUE(sound->IsPaused());
}

// End Loop and its confirmation are both button 1. They lower the planned count from 5 to the
// current 2, which makes this live the last, and the pause continues with one button fewer.
TEST_F(PauseTest, ASeriesCanBeEndedAfterThisLive) {
    auto& series = AutoLoopLiveStatus::Instance();
    series.IsEnabled = true;
    series.CurrentLoopCount = 2;
    series.SettingLoopCount = 5;
    PlayTo(3);
    Open();
    EXPECT_THAT(Texts(), testing::ElementsAre(testing::StartsWith("Current Live: 2/5\n\nPaused"), "Retire", "End Loop",
                                              "Resume"));
    Press(1);
    Wait();
    Press(1);
    Wait();
    EXPECT_EQ(series.SettingLoopCount, 2);
    EXPECT_TRUE(series.IsManualFinishRequested);
    EXPECT_EQ(Buttons().size(), 2);
    EXPECT_TRUE(sound->IsPaused());
}

TEST_F(PauseTest, AStoryThatWasReadCanBeSkipped) {
    startInfo->ADVLiveInfo = std::make_shared<ADVLiveInfo>();
    int skips = 0;
    pause->OnSkip().Subscribe([&] { ++skips; });
    PlayTo(3);
    Open();
    EXPECT_THAT(Texts(), testing::ElementsAre(testing::_, "Retire", "Retry", "Resume"));
    Press(2);
    RunUntil([] { return !PopupRoot::AnyPopup(); });

    startInfo->ADVLiveInfo->IsAlreadyRead = true;
    Open();
    EXPECT_THAT(Texts(), testing::ElementsAre(testing::_, "Retire", "Retry", "Skip", "Resume"));
    // Before the story was read, button 2 was Resume. Now Skip has taken that place, and 1
    // confirms it.
    Press(2);
    Wait();
    Press(1);
    Wait();
    EXPECT_EQ(skips, 1);
    EXPECT_EQ(engine::Time::Scale(), 1);
}

TEST_F(PauseTest, LeavingSaysWhatItCostsInItsMode) {
    startInfo->GrowthInfo = std::make_shared<LiveStartGrowthInfo>();
    PlayTo(3);
    Open();
    Press(0);
    Wait();
    EXPECT_THAT(Texts(), testing::Contains(ToText(DefinedGameTextType::LiveGrowthRetireConfirm)));
    Press(0); // no
    Wait();
    EXPECT_FALSE(pause->IsExit);
    EXPECT_TRUE(sound->IsPaused());
}

// The practice is paused first, and the popup lies on top of that pause. Closing the popup must
// therefore not start the music; only `Resume` does. A second request while the popup is open adds
// none.
TEST_F(PauseTest, APracticeHasOnePopupAndStaysInItsOwnPause) {
    startInfo->IsTraining = true;
    auto expectOnePopup = [&] {
        Open();
        pause->PauseWithPopupAsync().Forget(); // the window loses the focus
        Wait();
        EXPECT_EQ(Popups().size(), 1);
        Press(Buttons().size() - 1);
        Wait();
    };
    PlayTo(3);
    ASSERT_TRUE(pause->TryPause(true));
    expectOnePopup();
    expectOnePopup();
    EXPECT_TRUE(sound->IsPaused());
    pause->Resume();

    RunUntil([&] { return loop.IsDone(); });
    expectOnePopup(); // when the music is over
    EXPECT_EQ(engine::Time::Scale(), 1);
}

// ---- other charts

TEST_F(PauseTestBase, FingersThatComeBackInAnotherOrderHoldWhatIsUnderThem) {
    AddHold(1);
    AddHold(5);
    Begin();
    PlayTo(1);
    Touches::Press(1, On(1));
    Touches::Press(2, On(5));
    PlayTo(3);
    ASSERT_TRUE(pause->TryPause(false));
    // All fingers vanish during the pause. They come back in the opposite order, each on its old
    // lane, and all four ends must be perfect.
    Touches::CancelAll();
    Wait();
    pause->Resume();
    Touches::Press(2, On(5)); // while the notes run back
    Touches::Press(1, On(1));
    RunUntil([&] { return loop.IsDone(); });
    EXPECT_EQ(Judgements(), std::vector(4, Evaluation::JustPerfect));
}

TEST_F(PauseTestBase, AFingerThatWaitsOnTheSliderTakesItOver) {
    AddNote(1, 1, NoteType::Slide);
    AddNote(4, 5, NoteType::Slide);
    Chain(2);
    Begin();
    PlayTo(3);
    ASSERT_TRUE(pause->TryPause(false));
    pause->Resume();
    // On a straight line from lane 1 at 1 to lane 5 at 4, the slider is near lane 2.3 at second 2,
    // where the replay begins. The height of 0.1 puts the finger on the slider.
    Touches::Press(1, On(2, 0.1f));
    RunUntil([&] { return !sound->IsReplaying(); });
    Touches::Move(1, On(5, 0.1f));
    RunUntil([&] { return loop.IsDone(); });
    EXPECT_EQ(Judgements(), std::vector(2, Evaluation::JustPerfect));
}

TEST_F(PauseTestBase, AFingerThatWaitsForTheNextSlideHasTheSlider) {
    AddNote(4, 2, NoteType::Slide);
    AddNote(4.5f, 5, NoteType::Slide);
    Chain(2);
    Begin();
    PlayTo(3);
    ASSERT_TRUE(pause->TryPause(false));
    pause->Resume();
    Touches::Press(1, On(2, 0.1f)); // while the notes run back
    PlayTo(4.2f);
    Touches::Move(1, On(5, 0.1f));
    RunUntil([&] { return loop.IsDone(); });
    EXPECT_EQ(Judgements(), std::vector(2, Evaluation::JustPerfect));
}

TEST_F(PauseTestBase, ASectionRestartsAtTheStartOfItsMusic) {
    Fill<MusicMixMaster>(R"([{"MusicId": 1001, "Section": "End", "StartTime": 10, "StartTimeBpm": 120, "EndTime": 14,
                              "EndTimeBpm": 120}])");
    section = ChartSectionType::End;
    AddNote(13, 2, NoteType::Tap1);
    Begin();
    PlayTo(11);
    notes->ResetAsync(0, false).Forget();
    RunUntil([&] { return !sound->IsRewinding(); });
    // The reset goes to four seconds before the section's start at 10. Sixty frames later, about
    // one second has passed, so the clock runs at its usual speed.
    EXPECT_NEAR(sound->Time(), 6, 0.01f);
    Wait(60);
    EXPECT_NEAR(sound->Time(), 7, 0.1f);
}
