/*
 * Plays short scripts through the whole story system and checks how stories begin, end and fail,
 * how messages advance, and how choices, skipping and the backlog behave. The shared fixture sets
 * up the script, runs frames, taps on the screen and records how the story ended. One fixture
 * serves three groups of tests under different names. Play settings and recorded selections are
 * static, so several tests check what a story leaves in them.
 */
#include "framework/adv/choices/ADVSelectManager.h"
#include "tests/framework/adv/StoryTest.h"

namespace Zarodor::ADV {
namespace {

/// A host's command that ignores the end of the story.
class NeverEndingCommand : public ADVCommandBase {
  public:
    // Nothing else holds this completion, so it can never be completed; the story can only end by
    // abandoning the wait.
    Task<> DoCommandAsync() override { co_await Completion<>(); }
};

using LifecycleTest = StoryTest;
using MessageTest = StoryTest;
using ChoiceTest = StoryTest;

TEST_F(LifecycleTest, EndsAfterTheLastCommandAndLeavesNothingBehind) {
    Play("said");
    // Changed during play, to show that the end of the story sets it back to 1.
    ADVPlayParams::Instance().MasterViewSpeed = 2;
    const auto story = ADVInstanceManager::Current();
    TurnPage();
    Frames(2);
    EXPECT_TRUE(hasEnded);
    EXPECT_EQ(failure, "");
    EXPECT_EQ(finishCalls, 1);
    // The handle empties itself once the object is gone, so this shows that the story was removed.
    EXPECT_FALSE(story);
    EXPECT_EQ(ADVPlayParams::Instance().MasterViewSpeed, 1);
}

TEST_F(LifecycleTest, DestroyingEndsEveryKindOfWaitAndRunsNothingMore) {
    // One script for each way in which a story can be held up, the last being a scene that calls
    // itself without end.
    for (const std::string wait :
         {"said\n", "［待：0.2］", "［タイトル：t］", "［色背景：red、時間：9］", "［NeverEnding：］",
          "［ノーマル分岐地点：1］\n［選択肢：a］\n［@End：］", "［オルタナティブエンド：t］", "［@Call：LOOP］"}) {
        finishCalls = 0;
        // The record after the wait must not run; if it did, the selections to save would not be
        // empty.
        Play(wait + "\n［選択記録：q1=1］", "{ LOOP\n［@Call：LOOP］\n}");
        ASSERT_FALSE(hasEnded) << wait;
        ADVPlayParams::Instance().IsSkipToSelection = true;
        const auto story = ADVInstanceManager::Current();
        // Destroying twice must be harmless: the flag is cleared within the first call, and the
        // finish is still counted once.
        story->DestroyAsync().Forget();
        EXPECT_FALSE(ADVPlayParams::Instance().IsSkipToSelection);
        Await(story->DestroyAsync());
        // Longer than the wait of 0.2 in the second script, which could otherwise run out and go
        // on unnoticed.
        Seconds(0.3);
        EXPECT_TRUE(hasEnded) << wait;
        EXPECT_EQ(failure, "");
        EXPECT_EQ(finishCalls, 1);
        EXPECT_THAT(ADVPlayParams::SelectionsToSave, IsEmpty());
    }
}

TEST_F(LifecycleTest, DestroyingTheObjectStillFinishesTheStory) {
    Play("said");
    // Removing the object directly bypasses DestroyAsync. The story still finishes once, but this
    // counts as an unexpected end and is logged.
    ADVInstanceManager::Current()->gameObject().Destroy();
    Frames(3);
    EXPECT_TRUE(hasEnded);
    EXPECT_EQ(failure, "");
    EXPECT_EQ(finishCalls, 1);
    EXPECT_THAT(TakeErrors(), HasSubstr("ADVが再生途中で終了しました"));
}

TEST_F(LifecycleTest, AScriptThatFailsToLoadIsNotFinishedAndBlocksNothing) {
    SetScript("malformed", "{ Main\n［待：x］\n}");
    // The second scene lacks its closing brace.
    SetScript("cut off", "{ Initialize\n}\n{ Main\nsaid");
    for (const std::string name : {"malformed", "absent", "cut off"}) {
        Start(name);
        EXPECT_TRUE(hasEnded);
        EXPECT_THAT(failure, HasSubstr(name));
        // The truncated script is the one that leaves nothing in the log; its error reaches the
        // caller only. The other two are logged as well.
        EXPECT_EQ(TakeErrors().empty(), name == "cut off");
    }
    EXPECT_EQ(finishCalls, 0);
    // A failed load must not count as a running story, or this one would be refused.
    Play("said");
    EXPECT_EQ(Message(), "said");
}

TEST_F(LifecycleTest, ASecondStoryIsRefused) {
    SetScript("test", "{ Main\n［待：9］\n}");
    // Not awaited, so the second request arrives while the first is still under way.
    ADVInstanceManager::PlayAdvAsync("test").Forget();
    EXPECT_THROW(Await(ADVInstanceManager::PlayAdvAsync("test")), Error);
    EXPECT_EQ(TakeErrors(), "既にADVが起動中です。");
    // The refused request must not harm the first story, which still gets its instance.
    while (!ADVInstanceManager::Current())
        Frames(1);
}

TEST_F(LifecycleTest, AFailingCommandIsLoggedAndPlayGoesOn) {
    Play(
        "［再生ウインドウ：none］\n［ノーマル分岐ルート：x>1］\n［@End：］\n［ノーマル分岐地点：1］\n［@End：］\nsaid");
    EXPECT_EQ(Message(), "said");
    EXPECT_THAT(TakeErrors(), testing::AllOf(HasSubstr("test:Main, line 7: 再生ウインドウ failed"),
                                             HasSubstr("line 8: ノーマル分岐ルート failed"), HasSubstr("no options")));
}

TEST_F(LifecycleTest, ScenesThatMultiplyTheirCallsLeaveTimeForTheGame) {
    std::string scenes;
    for (const char* scene : {"{ A", "{ B", "{ C"}) {
        // The third character is the scene's letter: A calls B, B calls C, and C, whose successor
        // would be D, records selections instead.
        const char next = char(scene[2] + 1);
        scenes += scene;
        for (int i = 0; i < 10; ++i)
            scenes += next == 'D' ? "\n［選択記録：q1=1］" : Format("\n［@Call：{0}］", next);
        scenes += "\n}\n";
    }
    Play("［@Call：A］", scenes);
    // The calls multiply to 10 * 10 * 10 = 1000 records. Fewer at this point means that the work
    // is spread over frames; the exact number later means that none is lost.
    EXPECT_LT(ADVPlayParams::SelectionsToSave.size(), 1000u);
    Seconds(1);
    EXPECT_TRUE(hasEnded);
    EXPECT_EQ(ADVPlayParams::SelectionsToSave.size(), 1000u);
}

TEST_F(LifecycleTest, ScenesThatCallEachOtherWithoutEndFailTheStory) {
    // Each scene calls the other before it can end, so the depth grows until the story gives up.
    // This is a failure, and the finish is not called.
    Play("［@Call：A］", "{ A\n［@Call：B］\n［@Call：B］\n}\n{ B\n［@Call：A］\n}");
    Seconds(2);
    EXPECT_TRUE(hasEnded);
    EXPECT_THAT(failure, HasSubstr("without end"));
    EXPECT_EQ(finishCalls, 0);
}

TEST_F(MessageTest, TheFirstTapCompletesAndTheSecondGoesOn) {
    Play("<color=red>0123456789</color>0123456789\n\nnext");
    Seconds(0.3);
    // The tags take no part in the count: after 0.3 seconds about ten of the twenty characters are
    // visible.
    EXPECT_NEAR(MessageLabel().VisibleCharacters(), 10, 1);
    TapScreen();
    // -1 stands for the whole text, without a limit.
    EXPECT_EQ(MessageLabel().VisibleCharacters(), -1);
    // Without a tap the finished message stays, however long it is left alone.
    Seconds(5);
    EXPECT_THAT(Message(), HasSubstr("0123"));
    TapScreen();
    EXPECT_EQ(Message(), "next");
}

TEST_F(MessageTest, AutoModeWaitsForTheReaderAndCanBeSwitchedOff) {
    Play("0123456789\n\n9876543210\n\nlast");
    Get<ADVMessageManager>()->SetIsAutoOn(true);
    // The page turns between 2.4 and 2.6 seconds after the message began.
    Seconds(2.4);
    EXPECT_EQ(Message(), "0123456789");
    Seconds(0.2);
    EXPECT_EQ(Message(), "9876543210");
    // Two seconds into the second message its turn is already pending, and switching off must
    // cancel it.
    Seconds(2);
    Get<ADVMessageManager>()->SetIsAutoOn(false);
    Seconds(5);
    EXPECT_EQ(Message(), "9876543210");
}

TEST_F(MessageTest, ATapJumpsToTheCommandsOfTheLastLine) {
    Play("［キャラ作成：a］\n［キャラ作成：b］\n［キャラ作成：c］\nthe first "
         "line＠［移動：a、To：100、時間：9］\nsecond＠［移動：b、To：200］\nthird＠［移動：c、To：300、時間：9］\n\nne"
         "xt");
    const auto x = [](const char* name) { return Named(name)->rect().AnchoredPosition().x; };
    // Tapped during the first line: its move ends at once at 100, the second line's command is
    // passed over, and the third line's move begins. So c is on its way while b has not left 0,
    // even later.
    TapScreen();
    Seconds(1);
    EXPECT_EQ(x("a"), 100);
    EXPECT_GT(x("c"), 0);
    EXPECT_LT(x("c"), 300);
    TapScreen();
    Seconds(1);
    EXPECT_EQ(x("b"), 0);
    EXPECT_EQ(x("c"), 300);
}

TEST_F(MessageTest, TheCommandsOfAMessageEndWithIt) {
    Play("［キャラ作成：a］\n［キャラ作成：b］\none＠［移動：a、To：100、時間：3］\ntwo＠［移動：b、From：50、To：200、"
         "時間：3］\n\nnext");
    const auto x = [](const char* name) { return Named(name)->rect().AnchoredPosition().x; };
    // After a second both short lines are complete and both moves are under way, so the tap turns
    // the page and takes them to their ends.
    Seconds(1);
    TapScreen();
    EXPECT_EQ(Message(), "next");
    // The second round looks again after three seconds, the full length of the moves, to show that
    // none of them goes on.
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(x("a"), 100);
        EXPECT_EQ(x("b"), 200);
        Seconds(3);
    }
}

TEST_F(MessageTest, ATapEndsTheCommandsOfTheLastLineOnce) {
    Play("［キャラ作成：a］\none\n0123456789012345678901234567890123456789＠［移動：a、From：50、To：200、時間：3］");
    // By now the last line is appearing and its move has started.
    Seconds(0.5);
    TapScreen();
    // Begun again by the tap, the move of three seconds would be between 50 and 200 here; ended
    // once, it stays at 200.
    Seconds(0.5);
    EXPECT_EQ(Named("a")->rect().AnchoredPosition().x, 200);
}

TEST_F(MessageTest, AHiddenWindowFreesItsName) {
    // The script removes the window and creates another of the same name, so the hidden one must
    // be the new box.
    SetScript("test",
              Window + std::string("{ Main\n［消：box］\n［ウインドウ作成：box］\n［再生ウインドウ：box］\nsaid\n}"));
    Start("test");
    Await(Get<ADVMessageManager>()->SetActiveMessageWindowAsync(false));
    EXPECT_EQ(Named("box")->GetComponent<CanvasGroup>()->Alpha(), 0);
}

TEST_F(MessageTest, AWindowThatFadesInCanBeHidden) {
    Play("said");
    Named("box")->FadeAsync(FadeType::FadeIn, 1).Forget();
    Seconds(0.2);
    Await(Get<ADVMessageManager>()->SetActiveMessageWindowAsync(false));
    // By now the fade of one second would be over; if hiding did not stop it, the window would be
    // visible again.
    Seconds(1);
    EXPECT_EQ(Named("box")->GetComponent<CanvasGroup>()->Alpha(), 0);
}

TEST_F(ChoiceTest, AChoiceIsRecordedAndSteersTheRoutes) {
    files->texts["global_parameter_table.txt"] = "boat=Patience";
    // The player's earlier choice at point 5 was the second option, which gets the checkmark in
    // every round.
    ADVPlayParams::PreviousSelections[5] = {2};
    const std::string script = "［ノーマル分岐地点：5］\n［選択肢：Walk］\n［選択記録：q5=1］\n［選択肢：Take the "
                               "［boat］］\n［選択記録：q5=2］\n［選択肢：Stay］\n［選択記録：q5=3］\n［@End：］\n"
                               "［ノーマル分岐ルート：q5=1、エピソードスキップ：TRUE］\nroute "
                               "1\n\n［@Else：q5=2］\nroute 2\n\n［@Else：］\nroute 3\n\n［@End：］";
    for (int option = 1; option <= 3; ++option) {
        Play(script, "{ WITHOUT_ROUTE\n}");
        EXPECT_TRUE(ADVPlayParams::Instance().ExistSelection);
        EXPECT_THAT(VisibleTexts(Part("Choices/Column")), ElementsAre("Walk", "Take the Patience", "Stay"));
        EXPECT_FALSE(Get<ADVSelectManager>()->IsMenuButtonsActive.Value());
        const auto button = Options().at(size_t(option - 1));
        EXPECT_EQ(button->transform().Find("CheckmarkImage")->GetComponent<Image>()->IsEnabled(), option == 2);

        TapOn(*button);
        EXPECT_THAT(Options(), IsEmpty());
        EXPECT_EQ(Message(), Format("route {0}", option));
        // Only the first route allows skipping the episode.
        EXPECT_EQ(ADVPlayParams::Instance().CanContinuousPlay, option == 1);
        // The list goes on growing from round to round, so the newest record is the last.
        EXPECT_EQ(ADVPlayParams::SelectionsToSave.back(), (EpisodeSelectionHistoryZarodor{5, option, false}));
        // A second story is refused while one runs, so each round must end its own.
        Await(ADVInstanceManager::Current()->DestroyAsync());
        Frames(1);
    }
}

TEST_F(ChoiceTest, TheAlternativeEndingEndsTheStory) {
    // The last record comes after the ending and must not run; the list below holds just q1,
    // marked as alternative.
    Play("［オルタナティブ分岐地点：1］\n［選択肢：Go］\n［選択記録：q1=1］\n［オルタナティブエンド：The "
         "End］\n［@End：］\n［選択記録：q2=1］");
    EXPECT_TRUE(Part("Choices/AltWarningMessage").IsActive());
    TapOn(*Options().at(0));
    Seconds(3);
    EXPECT_THAT(VisibleTexts(Part("Choices/AltEndWindow")), Contains("The End"));
    TapOn(Part("Choices/Safe/AltEndButton").transform());
    EXPECT_TRUE(hasEnded);
    EXPECT_TRUE(endedAlternatively);
    EXPECT_THAT(ADVPlayParams::SelectionsToSave, ElementsAre(EpisodeSelectionHistoryZarodor{1, 1, true}));
}

TEST_F(ChoiceTest, FastForwardOnlyFillsTheBacklogUntilTheChoice) {
    // The option a is given twice but offered once. Four different ones stand in the grid, where
    // three would stand in the column.
    Play("one\n\n［キャラ作成：passed］\n［待：9］\n［ノーマル分岐ルート：］\n［話：Ilka］\ntwo\n\n［@"
         "End：］\n［ノーマル分岐地点：1］\n［選択肢：a］\n［選択肢：b］\n［選択肢：c］\n［選択肢：d］\n［選択肢：a］\n"
         "［@End：］\n"
         "［スキップ用画面設定：］\n［キャラ作成：set］\n［@"
         "End：］\nthree\n\n［スキップ用画面設定：］\n［キャラ作成：set］\n［@End：］\nfour");
    // The fast forward starts from the message "one" and switches itself off at the choice. What
    // it passes goes into the backlog, but its commands do not run, so the character "passed" is
    // never created.
    ADVPlayParams::Instance().IsSkipToSelection = true;
    TurnPage();
    EXPECT_FALSE(ADVPlayParams::Instance().IsSkipToSelection);
    EXPECT_THAT(VisibleTexts(Part("Choices/Grid")), ElementsAre("a", "b", "c", "d"));
    EXPECT_FALSE(Named("passed"));
    EXPECT_EQ(Get<ADVBacklogManager>()->Entries().at(1)->SpeakerName, "Ilka");

    TapOn(*Options().at(3));
    // In normal play the block meant for skipping is passed over.
    EXPECT_FALSE(Named("set"));
    ADVPlayParams::Instance().IsSkipToSelection = true;
    TurnPage();
    // Now the second such block is run, so the picture fits the message where the fast forward
    // stops, the last one.
    EXPECT_TRUE(Named("set"));
    EXPECT_EQ(Message(), "four");
}

TEST_F(ChoiceTest, SkipModeRunsEverythingAtOnceUntilTheChoice) {
    Play("［待：9］\none\n\n［タイトル：t］\n［待：9］\n［キャラ作成：a］\n［移動：a、To：50、時間：9］\ntwo\n\n［ノー"
         "マル分岐地点"
         "：1］\n［選択肢：a］\n［@End：］");
    const Task<> skip = Get<ADVScenePlayer>()->SkipSceneAsync();
    // Six frames are enough for waits and moves of nine seconds each. Unlike the fast forward,
    // this mode does run the commands, so the character exists and stands at the end of its move.
    Frames(6);
    EXPECT_TRUE(skip.IsDone());
    EXPECT_EQ(ADVPlayParams::Instance().ViewSpeed(), 1);
    EXPECT_EQ(Named("a")->rect().AnchoredPosition().x, 50);
    EXPECT_EQ(Options().size(), 1u);
}

TEST_F(ChoiceTest, SelectConditionModeOffersTheRoutes) {
    ADVPlayParams::Instance().IsSelectCondMode = true;
    Play("［ノーマル分岐ルート：1=1、条件：First］\none\n\n［@Else：1=2］\ntwo\n\n［@End：］");
    // A route is offered by its label or, without one, by its condition. Picking the second plays
    // it although 1=2 is false.
    EXPECT_THAT(VisibleTexts(Part("Choices/Column")), ElementsAre("First", "1=2"));
    TapOn(*Options().at(1));
    EXPECT_EQ(Message(), "two");
}

TEST_F(ChoiceTest, TheBacklogShowsMessagesAndPickedOptions) {
    files->texts["global_parameter_table.txt"] = "boat=c";
    Play("［話：Ilka］\n<color=red>one</"
         "color>"
         "\n\n［ノーマル分岐地点：1］\n［選択肢：a］\n［選択肢：b］\n［ノーマル分岐地点：2］\n［選択肢：［boat］］\n［"
         "選択肢："
         "d］\n［@End：］\n［@End：］\n［話：］\ntwo");
    TurnPage();
    // Picks b, then c at the choice nested within it.
    TapOn(*Options().at(1));
    TapOn(*Options().at(0));

    TapOn(Part("Backlog/Buttons/LogOpener").transform());
    const GameObject& rows = Part("Backlog/View/List/Rows");
    // The color tags are not shown, and the empty speaker of the last message adds no text.
    EXPECT_THAT(VisibleTexts(rows), ElementsAre("Ilka", "one", "a", "b", "c", "d", "two"));
    const auto shows = [&](std::string_view part) { // for each option
        std::vector<bool> shown;
        // Hidden images are searched too, since the point is whether each is shown; those under a
        // hidden parent belong to rows that are not options.
        for (const auto& image : rows.GetComponentsInChildren<Image>(true))
            if (image->Name() == part && image->transform().Parent()->gameObject().IsActive())
                shown.push_back(image->gameObject().IsActive());
        return shown;
    };
    // In the order a, b, c, d: the picked ones, b and c, have the check and no cover.
    EXPECT_THAT(shows("Cover"), ElementsAre(true, false, false, true));
    EXPECT_THAT(shows("Check"), ElementsAre(false, true, true, false));

    Seconds(0.5); // the button lies where the log was opened, and what has just opened takes no tap
    TapOn(Part("Backlog/Blocker/Safe/Close").transform());
    EXPECT_FALSE(Get<ADVBacklogManager>()->IsOpen());
    EXPECT_EQ(rows.transform().ChildCount(), 0);
    // The tap that closed the log must not also turn the page.
    EXPECT_EQ(Message(), "two");
}

TEST_F(MessageTest, TheBacklogOpensAtItsNewestEntryEveryTime) {
    Play("said");
    const auto backlog = Get<ADVBacklogManager>();
    const GameObject& bar = Part("Backlog/View/Scrollbar");
    backlog->Open();
    Frames(4);
    EXPECT_FALSE(bar.IsActive()); // everything is in sight
    backlog->Close();
    // The second opening, with ten more entries, shows that the list does not return to its former
    // position.
    for (int opening = 0; opening < 2; ++opening) {
        for (int i = 0; i < 10; ++i)
            backlog->RegisterMessage({});
        backlog->Open();
        Frames(4);
        const RectTransform &rows = Part("Backlog/View/List/Rows").rect(), &list = Part("Backlog/View/List").rect();
        EXPECT_GT(rows.Size().y, list.Size().y);
        EXPECT_TRUE(bar.IsActive());
        // The lower edges of the rows and of the list meet within a pixel, so the list is scrolled
        // to its end.
        EXPECT_NEAR(Canvas::ToScreen(rows, rows.Rect().Min()).y, Canvas::ToScreen(list, list.Rect().Min()).y, 1);
        backlog->Close();
    }
}

} // namespace
} // namespace Zarodor::ADV

// Makes the command available to the scripts under this name, as the test of the waits uses it.
ADV_COMMAND("NeverEnding", Zarodor::ADV::NeverEndingCommand)
