/*
 * Plays whole DJ sets against a local server, with three generated songs of clicks in place of
 * real music. The constructor writes their master data and SetUp their charts and sound files, so
 * both are ready before a test opens a screen. Progress is read from the DJSimulatorSaveData that
 * the screen and the tests share: its PlayId marks a set that is under way, PlayMusicIds lists the
 * songs begun so far, and ActionLog holds actions not yet sent. Tests wait for a song through that
 * list, then tap, disturb downloads or calls, and check the sound, the popups, the costs and the
 * rewards.
 */
#include "client/api/ApiClient.h"
#include "client/data/player/PlayerStamina.h"
#include "client/data/saves/DJSimulatorSaveData.h"
#include "client/live/results/exp/LiveResultExpPresenter.h"
#include "client/scenes/djsimulator/DJButton.h"
#include "client/scenes/djsimulator/DJSimulatorDeckSelectPresenter.h"
#include "client/scenes/djsimulator/DJSimulatorPresenter.h"
#include "client/scenes/djsimulator/DJSimulatorSongWindow.h"
#include "client/scenes/djsimulator/DJSimulatorSoundManager.h"
#include "client/scenes/home/HomePresenter.h"
#include "engine/core/Scene.h"
#include "engine/input/KeyFingers.h"
#include "engine/input/Touches.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/ui/Canvas.h"
#include "engine/wire/MessagePack.h"
#include "shared/live/ChartData.h"
#include "shared/live/LiveConsts.h"
#include "shared/live/LiveResult.h"
#include "shared/masters/DJSimulatorMasters.h"
#include "shared/masters/MusicMaster.h"
#include "shared/services/ILiveService.h"
#include "tests/support/ClickSongs.h"
#include "tests/support/GameFixture.h"

#include <gmock/gmock.h>

namespace Zav {
namespace {

/// A set list of three short songs.
class DJSetTest : public GameFixture {
  protected:
    // The loops below leave out WithoutChart, so no chart row is made for it.
    static constexpr int First = 990001, Second = 990002, Third = 990003, WithoutChart = 990004;

    DJSetTest() {
        std::string musics, charts, mixes, order;
        for (const auto& [id, bpm] : {std::pair(First, 120), {Second, 124}, {Third, 120}}) {
            musics +=
                Format(R"({{"Id": {0}, "Name": "Song {0}", "UnitId": 1, "MusicBpm": {1}, {2}}},)", id, bpm, Always);
            charts += Format(R"({{"Id": {0}1, "MusicPrimaryKey": {0}, "Difficulty": "Easy", "Level": 1}},)", id);
            // The mix section runs from beat 16 to beat 24. At 120 beats per minute that is 16 *
            // 60 / 120 = 8 seconds to 12 seconds, and at 124 about 7.74 to 11.61 seconds.
            mixes += Format(R"({{"MusicId": {0}, "Section": "DJSimulator", "StartTime": {2}, "StartTimeBpm": {1},
                                 "EndTime": {3}, "EndTimeBpm": {1}, "EnableLongMixStart": true, "EnableLongMixEnd": true}},)",
                            id, bpm, 16 * 60.0 / bpm, 24 * 60.0 / bpm); // from beat to beat
            order += Format(R"({{"SetlistId": 1, "Order": {0}, "MusicId": {1}, "Section": "DJSimulator"}},)",
                            id - First + 1, id);
        }
        // Each loop pass ends its row with a comma, and the last one has to go before the rows are
        // read as JSON.
        const auto list = [](std::string& rows) -> std::string& {
            rows.pop_back();
            return rows;
        };
        OverrideRows<MusicMaster>(list(musics));
        OverrideRows<ChartMaster>(list(charts));
        OverrideRows<MusicMixMaster>(list(mixes));
        ReplaceTable<DJSimulatorSetlistMusicMaster>(list(order));
        for (int id : {First, Second, Third})
            AddPicture(Format("music_jacket/music_jacket_{0:D7}.jpg", id));
    }
    void SetUp() override {
        GameFixture::SetUp();
        for (const auto& [id, bpm] : {std::pair(First, 120), {Second, 124}, {Third, 120}}) {
            // The chart id is the song id with a 1 appended, the same number that the "{0}1" in
            // the chart rows gives: 990001 becomes 9900011, padded to 09900011 in the file name.
            AddDownload(Format("ondemand/chart/chart_{0:D8}", id * 10 + 1),
                        ToMessagePack(ChartData{.BarLineList = {0, 2}}));
            const auto song = Folders::PersistentData() / "plain" / (MusicMaster::Get(id)->MusicFileName() + ".acb");
            create_directories(song.parent_path());
            ClickSongs::Write(song, 16, bpm, id == Second);
        }
    }

    // Opens the set directly, without the deck selection. The server has to know the play first,
    // and PlayId is then set by hand to 1, the number of the first play on a fresh server.
    DJSimulatorPresenter& PlaySetlist() {
        const auto started = ApiClient::Create<ILiveService>().StartDJSimulatorAsync(0, 1, 1);
        RunUntil([&] { return started.IsDone(); });
        DJSimulatorSaveData::Current().PlayId = 1;
        return Open<DJSimulatorPresenter>(
            [](DJSimulatorPresenter& screen) { return screen.InitializeAsync(DJSimulatorSetlistMaster::Get(1)); });
    }
    void StartFromDeckSelection() {
        Open<DJSimulatorDeckSelectPresenter>(
            [](auto& screen) { return screen.InitializeAsync(DJSimulatorSetlistMaster::Get(1)); });
        Do({"dismiss Popup/\"Close\"", "tap PreLive/Start"});
        WaitFor<DJSimulatorPresenter>();
    }
    /// Starts a set from home, and plays until its first song can end it with a result.
    void PlayUntilItCounts() {
        Open<HomePresenter>();
        StartFromDeckSelection();
        WaitForSong(First);
        // Jumps ahead in the song instead of waiting for the minimum time. The frames after it let
        // the screen notice the new time before a test taps FinishButton.
        Scenes::Find<DJSimulatorSoundManager>()->SetTime(LiveConsts::DJSimulatorMinimumSeconds, NoteTimeManager());
        RunFrames(2);
    }
    // Waits until this song is the latest one begun. A song that was skipped or has already been
    // followed by another never matches, so the songs must be awaited in their order.
    void WaitForSong(int id) {
        RunUntil([=] {
            const auto& played = DJSimulatorSaveData::Current().PlayMusicIds();
            return !played.empty() && played.back() == id;
        });
    }
    /// Ends the set with its first song, and changes that at this time of the song. Its last 4 seconds come after its
    /// section. Then that text says when the next song begins. Returns the time at which it took the first one's place.
    float GoOnAt(float time, std::string_view left) {
        PlaySetlist();
        WaitForSong(First);
        const auto sound = Scenes::Find<DJSimulatorSoundManager>();
        Do({"tap FinishMixButton", "tap \"OK\"", "tap \"OK\"", "wait RestartMixButton"});
        RunUntil([&] { return sound->Time() > time; });
        Do({"tap RestartMixButton", Format("expect NextTimeText/\"{0}\"", left)});
        float last = 0;
        RunUntil([&] {
            const bool isNext = DJSimulatorSaveData::Current().PlayMusicIds().back() == Second;
            // The time is noted only while the first song is still the latest, because after the
            // change it belongs to the next song. What is returned is therefore the last moment of
            // the first one.
            last = isNext ? last : sound->Time();
            return isNext;
        });
        return last;
    }
    // Gives the screen position of a point on the pad with this name, for use with Touches. Pads
    // without a Config are passed over, and an unknown name throws, so a misspelt button does not
    // turn into a touch on empty space.
    static Vector2 PlaceOf(std::string_view button) {
        for (const auto& pad : Scenes::FindAll<DJButton>())
            if (pad->Config && pad->Config->Name == button)
                return Canvas::ToScreen(pad->transform(), {0, 88, 0});
        throw Error("there is no button " + std::string(button));
    }
};

TEST_F(DJSetTest, TheSongsFollowOneAnotherOnTheBeat) {
    const auto file = Folders::TemporaryCache() / "heard.wav";
    PlaySetlist();
    // Recording starts once the set is open and stops when the third song begins, so the file
    // contains both changes of song.
    Mixer::Main().StartRecording(file);
    WaitForSong(Third);
    Mixer::Main().StopRecording();
    EXPECT_THAT(DJSimulatorSaveData::Current().PlayMusicIds(), testing::ElementsAre(First, Second, Third));
    const std::vector<int> distances = ClickSongs::Compare(ReadFile(file));
    // Each() also accepts an empty list, so without this check a recording in which no beats were
    // found would pass.
    EXPECT_GE(distances.size(), 6) << "of the beats of two mixes";
    EXPECT_THAT(distances, testing::Each(testing::Le(5)));
}

TEST_F(DJSetTest, ASongThatCannotBeLoadedIsSkipped) {
    // Replaces the good chart from SetUp before the set starts. The file can be downloaded but not
    // read, which is a different failure from the download that fails in the next test.
    AddDownload(Format("ondemand/chart/chart_{0:D8}", Second * 10 + 1), "damaged");
    PlaySetlist();
    WaitForSong(Third);
    EXPECT_THAT(DJSimulatorSaveData::Current().PlayMusicIds(), testing::ElementsAre(First, Third));
}

TEST_F(DJSetTest, ASongThatArrivesTooLateForAMixStillPlays) {
    constexpr int MostFrames = 60 * 20; // the songs last 16 seconds
    FailDownload(Format("chart_{0:D8}", Second * 10 + 1));
    PlaySetlist();
    WaitForSong(First);
    // The popup about the failed download appears while the first song plays. It is left open on
    // purpose until that song is over.
    RunUntil([] { return !PopupTexts().empty(); });
    // At 60 frames a second this is 20 seconds, longer than the song's 16, so the retry comes when
    // there is nothing left to mix with.
    RunFrames(MostFrames);
    StopFailing();
    Do({"tap \"Retry\""});
    WaitForSong(Third);
    EXPECT_THAT(DJSimulatorSaveData::Current().PlayMusicIds(), testing::ElementsAre(First, Second, Third));
}

// At 8 seconds the section, which ends at 12, is still running, so the next song can be mixed in
// there. A little less than 4 seconds remain, shown as 00:03.
TEST_F(DJSetTest, ASetThatWasToEndGoesOnWithAMix) { EXPECT_NEAR(GoOnAt(8, "00:03"), 12, 0.1f); }

// At 13 seconds the section's end at 12 has passed, so the next song waits for the end of the file
// at 16. A little less than 3 seconds remain, shown as 00:02.
TEST_F(DJSetTest, ASongThatIsTooLateForAMixFollowsAfterTheEnd) { EXPECT_NEAR(GoOnAt(13, "00:02"), 16, 0.1f); }

TEST_F(DJSetTest, AnEffectIsHeardWhileItsButtonIsHeld) {
    constexpr Touches::Source Finger = 7;
    // The first song has 120 beats per minute, so a beat lasts half a second, or 30 frames.
    constexpr int Beat = 30;
    // Finds the quietest moment within one beat, after one beat of waiting for the sound to
    // settle. The minimum is what matters: the clicks are loud with or without an effect, but the
    // gaps between them are silent unless an effect fills them.
    const auto levelBetweenBeats = [this] {
        RunFrames(Beat);
        float level = 1;
        for (int frame = 0; frame < Beat; ++frame) {
            RunFrames(1);
            level = std::min(level, Mixer::Main().Level(Mixer::Output));
        }
        return level;
    };
    PlaySetlist();
    WaitForSong(First);
    EXPECT_EQ(levelBetweenBeats(), 0);
    Touches::Press(Finger, PlaceOf("Long Tunnel"));
    EXPECT_GT(levelBetweenBeats(), 1e-3f);
    Touches::Release(Finger);
    // A limit and not 0, since a tiny rest of the effect may remain after the release.
    EXPECT_LT(levelBetweenBeats(), 1e-6f);
}

TEST_F(DJSetTest, KeysPlaySoundsWhileAFingerHoldsAnEffect) {
    constexpr Touches::Source Finger = 7;
    PlaySetlist();
    WaitForSong(First);
    RunFrames(30);
    // Actions from before this point must not count, because the test checks the log by position
    // and length.
    DJSimulatorSaveData::Current().ClearActions();
    const auto sound = Scenes::Find<DJSimulatorSoundManager>();

    Touches::Press(Finger, PlaceOf("Kitchen Radio"));
    RunFrames(2);
    ASSERT_TRUE(sound->EffectData);
    EXPECT_TRUE(KeyFingers::Press("D"));
    RunFrames(2);
    KeyFingers::Release("D");
    RunFrames(2);
    EXPECT_TRUE(sound->EffectData) << "the key has not ended it";
    Touches::Release(Finger);
    RunFrames(3);
    EXPECT_FALSE(sound->EffectData);

    const auto& actions = DJSimulatorSaveData::Current().ActionLog();
    // The three are the finger's press on the effect, the sound of the key and the finger's
    // release. Releasing the key adds no entry of its own.
    ASSERT_EQ(actions.size(), 3);
    EXPECT_EQ(actions[0].type, DJButtonType::FixedEffect);
    EXPECT_EQ(actions[1].seEnum, DJSimulatorSE::Perfect);
    EXPECT_EQ(actions[2].phase, DJSimulatorInputPhase::Released);
}

TEST_F(DJSetTest, ActionsThatCouldNotBeSentAreKept) {
    PlaySetlist();
    WaitForSong(First);
    RunFrames(30);
    // The first attempt to send the log fails, so the tapped action must still be there when the
    // second song plays. By the third song it has been sent and the log is empty.
    FailCall("LogDJSimulatorPlayAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    Do({"tap Buttons/A"});
    ASSERT_EQ(DJSimulatorSaveData::Current().ActionLog().size(), 1);
    WaitForSong(Second);
    RunFrames(30);
    EXPECT_EQ(DJSimulatorSaveData::Current().ActionLog().size(), 1);
    WaitForSong(Third);
    RunFrames(30);
    EXPECT_TRUE(DJSimulatorSaveData::Current().ActionLog().empty());
}

TEST_F(DJSetTest, ASetThatTheServerNoLongerKnowsDoesNotBlockTheNext) {
    auto& saved = DJSimulatorSaveData::Current();
    // Leaves behind a set with a number that this server has never given out, as if it had been
    // interrupted earlier.
    saved.PlayId = 77;
    saved.AddMusicId(First);
    StartFromDeckSelection();
    EXPECT_EQ(saved.PlayId, 1);
    WaitForSong(First);
    // One entry means that the song noted for the old set was dropped. Had it been kept, the first
    // song would be listed twice.
    EXPECT_EQ(saved.PlayMusicIds().size(), 1);
}

TEST_F(DJSetTest, ASongWithoutAChartDoesNotBlockTheNextSet) {
    auto& saved = DJSimulatorSaveData::Current();
    // Here the server does know the play, so the report can be accepted although one of its two
    // songs has no chart.
    saved.PlayId = Run(ApiClient::Create<ILiveService>().StartDJSimulatorAsync(0, 1, 0)).PlayIdx;
    saved.AddMusicId(First);
    saved.AddMusicId(WithoutChart);
    Run(DJSimulatorSaveData::ReportAsync());
    // A PlayId of 0 means that no set is waiting to be reported. The clear of the first song must
    // have been counted once, on the client and on the server alike.
    EXPECT_EQ(saved.PlayId, 0);
    EXPECT_EQ(Player::Data()->ChartClearInfos.at(First * 10 + 1)->ClearCount, 1);
    EXPECT_EQ(AskServer().ChartClearInfos.at(First * 10 + 1)->ClearCount, 1);
}

TEST_F(DJSetTest, TheBackKeyClosesTheSongListAlsoWhenASearchHasFoundNothing) {
    DJSimulatorSaveData::Current().PlayId =
        Run(ApiClient::Create<ILiveService>().StartDJSimulatorAsync(0, 1, 0)).PlayIdx;
    // A null set list stands for a set whose songs the player picks, which is why a song has to be
    // chosen before the list can be opened again.
    Open<DJSimulatorPresenter>([](DJSimulatorPresenter& screen) { return screen.InitializeAsync(nullptr); });
    Do({"tap RandomSelectButton", "tap DecideButton", "tap RightDisc/Button"});
    Scenes::Find<DJSimulatorSongWindow>()->gameObject().SetActive(false); // as the empty list does
    Do({"back", "absent CloseDetailButton", "absent \"exit DJ TIME\""});
}

TEST_F(DJSetTest, ASetThatIsLeftBeforeItsFirstSongCostsNothing) {
    const int voltage = GetVoltage();
    // With no voltage to begin with, the comparisons below could not show that it was taken and
    // given back.
    ASSERT_GT(voltage, 0);
    Open<HomePresenter>();
    Open<DJSimulatorDeckSelectPresenter>([](auto& screen) { return screen.InitializeAsync(nullptr); });
    Do({"dismiss Popup/\"Close\"", "tap PreLive/Start"});
    WaitFor<DJSimulatorPresenter>();
    // The cost is taken at the start, so leaving before a song has played must give it back.
    EXPECT_LT(GetVoltage(), voltage);
    Do({"tap FinishButton", "tap \"OK\"", "tap \"OK\""});
    WaitFor<HomePresenter>();
    EXPECT_EQ(GetVoltage(), voltage);
}

TEST_F(DJSetTest, ASetWithoutASongLeadsBackAndCostsNothing) {
    const int voltage = GetVoltage();
    Open<HomePresenter>();
    // The name is only a prefix, so it matches the charts of all three songs and skipping them
    // leaves the set empty.
    FailDownload("chart_");
    StartFromDeckSelection();
    EXPECT_LT(GetVoltage(), voltage);
    Do({"tap \"Skip\""});
    Answer("could not be loaded", "OK");
    WaitFor<HomePresenter>();
    EXPECT_EQ(GetVoltage(), voltage);
}

TEST_F(DJSetTest, ASetThatEndsTooEarlyLeadsBackWithoutAReward) {
    // Gives 500 coins for the first clear of a chart. With the coins set to 0 below, three songs
    // must bring at least 3 * 500 = 1500.
    OverrideRows<ChartAchieveMaster>(
        Format(R"({{"Id": 0, "Type": "ClearCount", "Value": 1, "RewardStockId": {0}, "RewardAmount": 500}})",
               StockMaster::CoinId));
    SetStock(StockMaster::CoinId, 0);
    Open<HomePresenter>();
    StartFromDeckSelection();
    WaitForSong(Third); // its end ends the set
    WaitFor<HomePresenter>();
    EXPECT_EQ(DJSimulatorSaveData::Current().PlayId, 0);
    EXPECT_EQ(AskServer().ChartClearInfos.at(Second * 10 + 1)->ClearCount, 1);
    EXPECT_GE(Player::GetCoinNum(), 3 * 500) << "for the first clear of each song";
}

TEST_F(DJSetTest, ASetCountsAlsoIfThePlayerLeavesItsResultEarly) {
    PlayUntilItCounts();
    Do({"tap FinishButton", "tap \"OK\""});
    WaitFor<LiveResultExpPresenter>();
    // Home is opened while the result is still on display, so the client must already have taken
    // over the experience and clears by then, or it would differ from the server.
    Open<HomePresenter>();
    const UserResponse server = AskServer();
    EXPECT_EQ(Player::Data()->Profile->Level.Exp, server.Profile->Level.Exp);
    ASSERT_TRUE(Player::Data()->ChartClearInfos.contains(First * 10 + 1));
    EXPECT_EQ(Player::Data()->ChartClearInfos.at(First * 10 + 1)->ClearCount, 1);
}

TEST_F(DJSetTest, ASetWhoseResultCannotBeShownLeadsBack) {
    PlayUntilItCounts();
    // Replaces the server's answer with a result that holds a card of an unknown id. The error
    // that is expected next has to name that id, and the player must still get home after closing
    // the message.
    AnswerCall("FinishDJSimulatorAsync",
               ToMessagePack(LiveResult{.Cards = {std::make_shared<Card>(Card{.Id = 987654})}}));
    ExpectError("987654");
    Do({"tap FinishButton", "tap \"OK\""});
    Answer("An error has occurred", "Close");
    WaitFor<HomePresenter>();
}

TEST(DJSetTimeTest, HasTwoDigitsForMinutesAndMoreWhenNeeded) {
    // WriteTime changes this text in place, so the same string is passed through all the cases.
    // The 1 second comes after the 100 minutes to show that the extra digit is blanked again, and
    // a negative time is written as zero.
    std::string text = "  00:00.00";
    for (const auto& [seconds, expected] : {std::pair(0.f, "  00:00.00"),
                                            {-3.f, "  00:00.00"},
                                            {125.5f, "  02:05.50"},
                                            {6000.5f, " 100:00.50"},
                                            {1.f, "  00:01.00"}}) {
        DJSimulatorSoundManager::WriteTime(text, seconds);
        EXPECT_EQ(text, expected);
    }
}

} // namespace
} // namespace Zav
