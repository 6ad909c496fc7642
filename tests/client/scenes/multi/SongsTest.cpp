/*
 * Follows a round in a private room from the song through the difficulty and the live to the
 * results, or to the room list when the player gives up. The song plays itself, so the tests can
 * go to a chosen moment and break the connection there; the moment decides what the player is
 * asked and what is refunded. BeginRound, ChooseSong and StartLive belong in this order, as each
 * one starts from the screen that the one before waited for. They share the room module, which
 * BeginRound stores and the tests read afterwards for charts, scores and connection state.
 */
#include "client/app/links/DeepLinkManager.h"
#include "client/app/screens/TipsSaveData.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/music/MusicSelectSaveData.h"
#include "client/data/options/AssistOption.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "client/data/player/PlayerStamina.h"
#include "client/live/multi/MultiLivePresenter.h"
#include "client/live/play/SoundManager.h"
#include "client/live/prelive/PreLiveModule.h"
#include "client/live/results/LiveResultScoreGaugePresenter.h"
#include "client/scenes/multi/rooms/MultiRoomSelectPresenter.h"
#include "client/scenes/multi/rooms/PrivateMultiMatchingPresenter.h"
#include "client/scenes/multi/songs/MultiDifficultySelectPresenter.h"
#include "client/scenes/multi/songs/MultiMusicSelectPresenter.h"
#include "client/scenes/multi/songs/MultiUserStatus.h"
#include "localserver/game/Player.h"
#include "localserver/host/Server.h"
#include "tests/support/LiveFixture.h"
#include "tests/support/RoomMate.h"

#include <gmock/gmock.h>

namespace Zav {
namespace {

/// A private room with another player and two stand-ins, who leave the song to this one.
class SongsTest : public LiveFixture {
  protected:
    void SetUp() override {
        LiveFixture::SetUp();
        // Gives the player the song, which ChooseSong later names to the server by its id.
        EditPlayer([](LocalServer::Player& player) { player.data.Musics().insert(Song); });
        TipsSaveData seen;
        seen.SceneNames = {"MultiRoomSelect"};
        seen.Save();
        // With full auto the notes are hit without input, so a song reaches its results with a
        // score.
        AssistOption::Current().IsFullAuto = true;
        AssistOption::Current().Save();
        MusicSelectSaveData saved = MusicSelectSaveData::Load();
        // Expert is the difficulty of Chart, so this saved choice is the reason why the tests
        // expect that chart.
        saved.SingleDifficulty = ChartDifficulty::Expert;
        saved.Save();
        // Opened last, after the options are saved, and left below the private room as the place
        // to return to.
        Open<MultiRoomSelectPresenter>();
    }

    void BeginRound(PrivateRoomRequest request = {.RoomId = 100, .Comment = "Hi"}) {
        Open<PrivateMultiMatchingPresenter>([=](auto& screen) { return screen.InitializeAsync(request); });
        room = Scenes::Find<MultiConnectionHolderModule>();
        mate = std::make_shared<RoomMate>(Server().Url());
        Run(mate->JoinAsync(room->PrivateRoomInfo->Key));
        RunUntil([&] { return room->Users.size() == 2; });
        Run(room->Client->SendStartMultiPlayAsync());
        WaitFor<MultiMusicSelectPresenter>();
    }
    void ChooseSong() {
        // Sent through the hub client, past the song screen, which then has to move on by itself
        // when the choice has been made.
        Run(room->Client->SelectMusicAsync(Song, false, false)); // the list does not have it
        RunUntil([] { return IsShown<MultiDifficultySelectPresenter>(); }, 80 * 60);
        WaitFor<MultiDifficultySelectPresenter>();
    }
    void StartLive() {
        Do({"tap PreLive/Start", "tap PreLiveOptionView/OkButton"});
        RunUntil([] { return IsShown<MultiLivePresenter>(); }, 80 * 60);
    }

    // Empty until BeginRound has run. It stays usable after the connection is lost, and several
    // tests read the results from it then.
    Ptr<MultiConnectionHolderModule> room;
    // Held by the fixture so that the second player stays in the room after BeginRound returns.
    std::shared_ptr<RoomMate> mate;
};

TEST_F(SongsTest, ARoundLeadsFromTheSongToTheResultsAndBackToTheRoom) {
    BeginRound();
    ChooseSong();
    StartLive();
    RunUntil([] { return IsShown<LiveResultScoreGaugePresenter>(); }, 80 * 60);
    // One Voltage is spent on the round, from 10 to 9.
    EXPECT_EQ(AskServer().Staminas[StaminaCategory::Voltage].LastModifiedValue, 9);
    RunUntil([&] { return room->PlayData.size() == 4; });
    EXPECT_EQ(room->Charts.at(1).at(0)->Id, Chart);
    EXPECT_GT(room->PlayData.at(1).ScoreData.Score, 0);
    ASSERT_TRUE(room->IsConnecting);
}

TEST_F(SongsTest, TheStartButtonIsHeardOnce) {
    BeginRound();
    ChooseSong();
    // Silences the music and lets earlier sounds fade, so that the measurements below contain the
    // button's sound alone.
    SoundPlayer::BGM().SetVolume(0);
    RunFrames(60);
    SoundPlayer::SE().Play(OutgameSE::OK);
    // The loudness of a single sound is the measure. The click may differ from it by 5 percent;
    // the same sound played twice would be well above that.
    const float once = ListenFor();
    Scenes::Find<PreLiveModule>()->StartButton().Click();
    EXPECT_NEAR(ListenFor(), once, once * 0.05f);
}

TEST_F(SongsTest, TheSongUsesTheSoundOutputThatWasChosen) {
    Option::Current().BluetoothTapTimingOffset = 40;
    Option::Current().Save();
    BeginRound();
    ChooseSong();
    // StartLive is not used here, because the toggle has to be pressed between its two taps.
    Do({"tap PreLive/Start", "tap BluetoothToggle", "tap PreLiveOptionView/OkButton"});
    RunUntil([] { return IsShown<MultiLivePresenter>(); }, 80 * 60);
    // The offset is read while the song is running, when SoundManager has taken over the chosen
    // output.
    PlayTo(0.2f);
    EXPECT_EQ(Scenes::Find<SoundManager>()->TapTimingOffset(), 40);
}

TEST_F(SongsTest, WhatComesBackAfterTheChoiceIsNotSpent) {
    SetVoltage(0);
    BeginRound();
    ChooseSong();
    // With no Voltage left the player goes on as a rehearsal. The ticker shows that this choice
    // has been made before the next line gives one back.
    Do({"tap PreLive/Start", "tap PreLiveOptionView/OkButton", "tap RehearsalButton", "wait AwaitingTicker"});
    SetVoltage(1);
    RunUntil([] { return IsShown<LiveResultScoreGaugePresenter>(); }, 80 * 60);
    // A round that charged by the amount at its end would leave 0 here. The choice made at 0 has
    // to hold.
    EXPECT_EQ(AskServer().Staminas[StaminaCategory::Voltage].LastModifiedValue, 1);
}

TEST_F(SongsTest, NoLinkInterruptsARound) {
    // Checked first, so that the second check proves a change by the round and not a state that
    // was there before.
    ASSERT_TRUE(DeepLinkManager::IsEnabled());
    BeginRound();
    EXPECT_FALSE(DeepLinkManager::IsEnabled());
}

TEST_F(SongsTest, ALostConnectionLetsThePlayerFinishAlone) {
    BeginRound();
    ChooseSong();
    StartLive();
    // A moment within the song, after its first note and before its last, when both finishing
    // alone and retiring are offered.
    PlayTo(0.6f);
    room->Client->Disconnect();
    Answer("Connection has been lost", "Resume Alone");
    RunUntil([] { return IsShown<LiveResultScoreGaugePresenter>(); }, 80 * 60);
    EXPECT_TRUE(PopupTexts().empty());
    // Without a connection the results have to be entered on this side, so that the round can
    // still come to its end.
    RunUntil([&] { return room->PlayData.contains(1) && room->State().IsFinish; });
}

TEST_F(SongsTest, ALostConnectionLetsThePlayerRetire) {
    BeginRound();
    ChooseSong();
    StartLive();
    PlayTo(0.6f);
    room->Client->Disconnect();
    Answer("Connection has been lost", "Retire");
    WaitFor<MultiRoomSelectPresenter>();
    EXPECT_TRUE(PopupTexts().empty());
}

TEST_F(SongsTest, WhoRetiresBeforeTheFirstNoteHasTheirVoltageBack) {
    BeginRound();
    ChooseSong();
    StartLive();
    // Before the first note nothing has been played. The Voltage is already taken at this point, 9
    // of 10, and retiring has to give it back.
    PlayTo(0.1f);
    EXPECT_EQ(GetVoltage(), 9);
    room->Client->Disconnect();
    Answer("Connection has been lost", "Retire");
    WaitFor<MultiRoomSelectPresenter>();
    EXPECT_EQ(GetVoltage(), 10);
}

TEST_F(SongsTest, NothingIsAskedAfterTheLastNote) {
    BeginRound();
    ChooseSong();
    StartLive();
    // After the last note there is nothing left to resume, so the loss passes without a question
    // and the results follow.
    PlayTo(2.2f);
    room->Client->Disconnect();
    RunUntil([] { return IsShown<LiveResultScoreGaugePresenter>(); }, 80 * 60);
    EXPECT_TRUE(PopupTexts().empty());
}

TEST_F(SongsTest, TheDeadlineSendsTheDifficultyOnceAlsoWhileThePlayerIsAsked) {
    BeginRound();
    ChooseSong();
    DisturbRoom(LocalServer::HubFault::None, 0);
    // The dialog is left open and never confirmed. The deadline has to send the difficulty in the
    // player's place, and closing the dialog must not send it a second time.
    Do({"tap PreLive/Start", "wait PreLiveOptionView/OkButton"});
    RunUntil([] { return IsShown<MultiLivePresenter>(); }, 80 * 60);
    const auto messages = RoomMessages();
    EXPECT_EQ(std::ranges::count(messages, "SelectDifficultyAsync"), 1);
}

TEST_F(SongsTest, ARandomRoomDrawsTheSongAndOffersNoChoice) {
    BeginRound({.RoomId = 100, .Comment = "Hi", .IsRandomRoom = true});
    Do({"expect draws a song", "absent DecideButton", "absent RandomButton"});
    // Reached without ChooseSong, since the room picks the song itself.
    RunUntil([] { return IsShown<MultiDifficultySelectPresenter>(); }, 80 * 60);
}

TEST_F(SongsTest, AManualRoomSwitchesTheAssistsOffForItsSongOnly) {
    // SetUp saved full auto as switched on, which is what the room has to override for the song
    // and restore afterwards.
    BeginRound({.RoomId = 101, .Comment = "Hi", .IsManualRoom = true});
    ChooseSong();
    Do({"disabled AutoButton"});
    StartLive();
    EXPECT_FALSE(AssistOption::Current().IsFullAuto);
    PlayTo(0.2f);
    room->Client->Disconnect();
    Answer("Connection has been lost", "Retire");
    WaitFor<MultiRoomSelectPresenter>();
    // Leaving through Retire is the harder way, as the song does not reach its own end. The
    // setting still has to come back.
    EXPECT_TRUE(AssistOption::Current().IsFullAuto);
}

TEST_F(SongsTest, TheHighestDifficultyIsLeftBeforeASong) {
    BeginRound();
    auto saved = MusicSelectSaveData::Load();
    // Stored after the song list has opened. The round still has to use the Expert chart.
    saved.SetDifficulty(ChartDifficulty::Vantic, false); // as in a random room, which opens no song list
    ChooseSong();
    StartLive();
    EXPECT_EQ(room->Charts.at(1).at(0)->Id, Chart);
}

TEST_F(SongsTest, ASongThatIsPlayedTwiceTakesItsChartsInTurn) {
    const auto expert = ChartModel::Create(ChartMaster::Get(Chart));
    const auto vantic = ChartModel::Create(ChartMaster::Get(VanticChart));
    // The first seat takes vantic, the empty seat is skipped, and the next takes expert. For the
    // last seat no chosen chart remains, so one is made from the saved difficulty, Expert. It is a
    // new object, which is why it is compared by its id.
    const auto charts = MultiDifficultySelectPresenterBase::CreateCharts({Song, 0, Song, Song}, {vantic, expert});
    ASSERT_EQ(charts.size(), 3u) << "a seat without a song gives none";
    EXPECT_EQ(charts[0], vantic);
    EXPECT_EQ(charts[1], expert);
    EXPECT_EQ(charts[2]->Master->Id, Chart) << "the difficulty that was used last";
}

TEST_F(SongsTest, ABlockThatIsRefusedChangesNothing) {
    BeginRound();
    FailCall("BlockUserAsync", ApiStatusCode::LimitExceed, 1);
    // The refusal must leave the button as it was: the next line closes the message and presses
    // the same Block button again, this time with success.
    Do({"tap Foot/B/BlockButton"});
    Do({"tap Popup/\"OK\"", "tap Foot/B/BlockButton", "wait Foot/B/UnblockButton"});
    EXPECT_THAT(Player::Data()->Profile->MatchingBlockList, testing::Contains(mate->id));
    Do({"tap Foot/B/UnblockButton", "wait Foot/B/BlockButton"});
}

} // namespace
} // namespace Zav
