/*
 * Plays rounds in a multiplayer room over its hub: the tests send what a screen would send and
 * wait for the events that come back. A round goes from joining through the choice of song and
 * difficulty to the start, the scores, the results and the return to the room, and each step waits
 * for the event that opens it. RoomMate adds a second player with a connection of its own, and
 * free places go to players run by the server. RoomFaultTest repeats one round and disturbs
 * another message each time.
 */
#include "localserver/features/multi/Room.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/screens/TipsSaveData.h"
#include "client/data/player/Player.h"
#include "client/data/player/PlayerStamina.h"
#include "client/live/multi/MultiConnectionHolderModule.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/multi/rooms/MultiRoomSelectPresenter.h"
#include "localserver/features/friends/Friends.h"
#include "localserver/game/Economy.h"
#include "localserver/game/OtherPlayers.h"
#include "localserver/host/Server.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/MusicMixMaster.h"
#include "shared/services/IFriendService.h"
#include "shared/services/ILiveService.h"
#include "shared/services/IMatchingService.h"
#include "shared/services/IMissionService.h"
#include "shared/services/IVadozaderService.h"
#include "tests/support/LiveFixture.h"
#include "tests/support/RoomMate.h"

#include <gmock/gmock.h>

namespace Zav {
namespace {

using LocalServer::HubFault;

/// A room without screens: the test calls the hub as the screens do.
class RoomTest : public LiveFixture {
  protected:
    void SetUp() override {
        LiveFixture::SetUp();
        EditPlayer([](LocalServer::Player& player) {
            player.data.Musics().insert(Song);
            // From here on a companion is worth 5 coins, which the rewards of the first test count
            // on. The any_cast to a reference changes the settings in place and throws if another
            // type is stored under the key.
            std::any_cast<LocalServer::Economy&>(player.world.loadedSettings[LocalServer::Economy::Key]).Companion = {
                {.Category = RewardCategory::Stock, .Id = StockMaster::CoinId, .Num = 5}};
        });
        room = Run(SceneManager::LoadModuleAsync<MultiConnectionHolderModule>(nullptr, false));
    }

    // The length of a choice in seconds. The bounds for waiting grow with it, such as 60 * 80 =
    // 4800 in Next, so that a wait can outlast a choice that nobody makes.
    static constexpr int SecondsToChoose = 60;
    static constexpr int FullAuto = 14; ///< an `AssistStatus`

    /// The latest event of a kind, or else the next.
    template <class Event> auto Next(const Event& event) { return Run(event().First(), SecondsToChoose * 80); }

    void CreateRoom() { Run(room->CreatePrivateRoomAsync({.RoomId = 100, .Comment = "Hi"})); }
    // Uses the key of the current room, so CreateRoom has to come first.
    void Invite(const std::vector<int64_t>& userIds) {
        Run(ApiClient::Create<IMatchingService>().InvitePrivateRoomAsync(userIds, room->PrivateRoomInfo->Key));
    }
    void WaitForUsers(size_t count) {
        RunUntil([&] { return room->Users.size() == count; }, SecondsToChoose * 80);
    }
    // EditPlayer serves for reading here: the ids are copied out within the callback.
    std::vector<int64_t> Roster() {
        std::vector<int64_t> roster;
        EditPlayer([&](LocalServer::Player& player) { roster = LocalServer::GetRoster(player.world); });
        return roster;
    }
    void Choose() {
        // Has its turn once OnBeginMusicSelect has come. It ends when the difficulties of all
        // users are settled, after which Start may follow.
        Run(room->Client->SelectMusicAsync(Song, false, false));
        const auto [songs, deadline, candidates] = Next(room->Receiver->OnBeginDifficultySelect);
        // A failed ASSERT returns from Choose alone; the test that called it goes on.
        ASSERT_EQ(songs.size(), 1u);
        EXPECT_EQ(songs[0].MusicId, Song) << "the others leave it to this player";
        EXPECT_EQ(candidates.size(), 4u);
        Run(room->Client->SelectDifficultyAsync({Chart}));
        Next(room->Receiver->OnAllUserDifficultySelected);
    }
    // Comes back when the live begins for the whole room. The response carries the PlayIdx that
    // FinishAsync needs and the voltage left to each player.
    MultiLiveStartResponse Start(int voltage, int assistStatus = 0) {
        Run(room->Client->SendLiveStartDataAsync({.ChartIds = {Chart},
                                                  .VoltageUseCount = voltage,
                                                  .DeckId = Player::Data()->MainDeckId,
                                                  .AssistStatus = assistStatus}));
        return Next(room->Receiver->OnBeginLive);
    }
    /// Waits until the server has noticed who has left.
    void WaitForSeats(const std::string& key, size_t count) {
        // Counts the seats on the server, where the room must still be found under the key. The
        // client may be disconnected by then, so tests that close the room copy the key first.
        RunUntil([&] {
            size_t taken = 0;
            EditPlayer([&](LocalServer::Player& player) {
                taken = player.world.Memory<LocalServer::Rooms>().FindByKey(key)->seats.size();
            });
            return taken == count;
        });
    }
    /// Begins a song with one other player.
    std::shared_ptr<RoomMate> StartWithMate() {
        // The mate is returned so that the caller can keep it and later finish the song in its
        // name. This player spends 1 voltage.
        CreateRoom();
        const auto mate = std::make_shared<RoomMate>(Server().Url());
        Run(mate->JoinAsync(room->PrivateRoomInfo->Key));
        Run(room->Client->SendStartMultiPlayAsync());
        Next(room->Receiver->OnBeginMusicSelect);
        Choose();
        Start(1);
        return mate;
    }

    Ptr<MultiConnectionHolderModule> room;
    const int64_t me = 1;
};

TEST_F(RoomTest, FourPlayASongTogether) {
    CreateRoom();
    const auto mate = std::make_shared<RoomMate>(Server().Url());
    Run(mate->JoinAsync(room->PrivateRoomInfo->Key));
    RunUntil([&] { return room->Users.size() == 2; });
    EXPECT_TRUE(room->IsRoomOwner());
    EXPECT_EQ(room->GetUserIndex(mate->id), 1);

    Run(room->Client->SendStartMultiPlayAsync());
    Next(room->Receiver->OnBeginMusicSelect);
    EXPECT_EQ(room->Users.size(), 4u);
    EXPECT_EQ(room->GetUser(0)->Name, "Stand-in 1");
    Choose();
    const auto live = Start(2);
    // The 2 are taken from 10 when the live begins, not when it is finished.
    EXPECT_EQ(live.Voltages.at(me).LastModifiedValue, 8);
    EXPECT_EQ(room->Charts.at(me).front()->Id, Chart);

    const ScoreData half{.Hp = 1000, .Score = 5000, .MaxCombo = 3, .PerfectCount = 3};
    Run(room->Client->SendLiveInfoAsync(half));
    RunUntil([&] { return room->PlayData.size() == 4; });
    const int stranger = room->PlayData.at(0).ScoreData.Score;
    EXPECT_GT(stranger, 0);
    Run(room->Client->SendFeverAvailableAsync());

    const ScoreData play{.Hp = 1000, .Score = 10000, .MaxCombo = 6, .PerfectCount = 6};
    const LiveFinishRequest finish{.PlayIdx = live.PlayIdx, .ScoreData = play, .IsConnecting = true};
    const LiveResult result = Run(ApiClient::Create<ILiveService>().FinishAsync(finish));
    // The entry at 1 is read next, so the test has to stop if it is missing.
    ASSERT_EQ(result.Rewards.size(), 2u);
    EXPECT_EQ(result.Rewards[1].RewardPlayType, LiveDropRewardPlayType::Multi);
    EXPECT_EQ(result.Rewards[1].Num, 5 * 2 * 3) << "for each voltage and each companion";
    // A score made in a room does not become a solo record.
    EXPECT_EQ(result.ClearInfos.at(Chart)->SoloScore, 0);
    EXPECT_TRUE(result.FriendStatuses.at(mate->id).Available);
    EXPECT_FALSE(result.FriendStatuses.at(0).Available);

    // FinishAsync has settled the rewards; SendResult tells the room, which ends the round once
    // the others are done too.
    room->SendResult({finish, ClearRank::PerfectFullCombo});
    Next(room->Receiver->OnAllUserLiveEnded);
    EXPECT_EQ(room->PlayData.at(me).ClearRank, ClearRank::PerfectFullCombo);
    EXPECT_GE(room->PlayData.at(0).ScoreData.Score, 2 * stranger);
    EXPECT_EQ(room->PlayData.at(mate->id).ScoreData.Score, mate->score.Score);

    Run(room->ReJoinPrivateRoomAsync());
    EXPECT_EQ(room->Users.size(), 2u) << "the stand-ins have gone home";
    EXPECT_FALSE(room->Users[0].IsPlaying);
    EXPECT_TRUE(room->Users[1].IsPlaying) << "is still looking at the results";
}

TEST_F(RoomTest, InvitedFriendsComeAndStayForTheNextSong) {
    CreateRoom();
    const auto mate = std::make_shared<RoomMate>(Server().Url());
    // Reading the rules holds a place without entering. The host, the mate's held place and two
    // friends make four, so the third friend from the roster cannot come.
    Run(mate->ReadRulesAsync(room->PrivateRoomInfo->Key));
    const auto roster = Roster();
    Invite({roster[0], roster[1], roster[2], mate->id});
    WaitForUsers(3);
    // This leaves enough time for another friend to sit down if the place were free.
    RunFrames(80 * 20);
    EXPECT_EQ(room->Users.size(), 3u) << "the last place is the mate's";
    Run(mate->EnterAsync());
    WaitForUsers(4);
    RunFrames(80 * 2);
    EXPECT_FALSE(room->State().IsMatched) << "the host begins";

    Run(room->Client->SendStartMultiPlayAsync());
    // Nobody chooses a song or a difficulty here, so the room does when the time is up. The chart
    // for the start is therefore read from Charts.
    Next(room->Receiver->OnBeginDifficultySelect);
    Next(room->Receiver->OnAllUserDifficultySelected);
    Run(room->Client->SendLiveStartDataAsync(
        {.ChartIds = {room->Charts.at(me).front()->Id}, .DeckId = Player::Data()->MainDeckId}));
    Next(room->Receiver->OnBeginLive);
    room->SendResult({{.ScoreData = {.Hp = 1000}}, ClearRank::Normal});
    Next(room->Receiver->OnAllUserLiveEnded);
    Run(room->ReJoinPrivateRoomAsync());
    EXPECT_THAT(room->Users, testing::SizeIs(4));
    EXPECT_TRUE(room->IsRoomOwner());
    EXPECT_FALSE(room->GetUser(roster[0])->IsPlaying);
}

TEST_F(RoomTest, TheHostWhoReturnsToInvitedFriendsIsStillTheHost) {
    CreateRoom();
    const std::string key = room->PrivateRoomInfo->Key;
    Invite({Roster()[0]});
    WaitForUsers(2);
    room->Close();
    // The friend leaves along with the host, so the seats drop to 0 and not to 1. Both come back
    // after the host has connected again, and the host must keep the role.
    WaitForSeats(key, 0);
    // Connecting stops at a question, so the task is started first, then the popup is answered,
    // and only then is the task run to its end.
    auto joining = room->ConnectAsync(key);
    Answer("All songs", "OK");
    Run(std::move(joining));
    WaitForUsers(2);
    EXPECT_TRUE(room->IsRoomOwner());
}

TEST_F(RoomTest, TheOthersFinishWhileAllNotesArePlayedAutomatically) {
    constexpr int Stranger = 0, LastBeat = 90, FirstNote = 8, LastNote = 88;
    // The song ends at 90, and its notes lie between 8 and 88. The two steps of (88 - 8) / 2 = 40
    // seconds below cover the stretch from the first note to the last.
    OverrideRows<MusicMixMaster>(Format(R"({{"MusicId": {0}, "Section": "End", "EndTime": {1}}})", Song, LastBeat));
    CreateRoom();
    const auto mate = std::make_shared<RoomMate>(Server().Url());
    mate->score = {};
    Run(mate->JoinAsync(room->PrivateRoomInfo->Key));
    Run(room->Client->SendStartMultiPlayAsync());
    Next(room->Receiver->OnBeginMusicSelect);
    Choose();
    Start(1, FullAuto);
    mate->Leave(); // a call of theirs would remove this player, who is silent while the clock moves
    WaitForSeats(room->PrivateRoomInfo->Key, 3);
    // With no notes to count, the progress of this player has to be taken from the clock, which is
    // why it is moved between the reports.
    const ScoreData automatic{.Hp = 1000, .Score = 5000}; // counts no notes
    std::vector<int> told;
    room->Receiver->OnReceiveLiveInfo()
        .Subscribe([&](const auto& info) {
            if (std::get<int64_t>(info) == Stranger)
                told.push_back(std::get<ScoreData>(info).Score);
        })
        .AddTo(*room);
    Run(room->Client->SendLiveInfoAsync(automatic));
    Server().GetClock().Advance(TimeSpan::FromSeconds((LastNote - FirstNote) / 2));
    Run(room->Client->SendLiveInfoAsync(automatic));
    Server().GetClock().Advance(TimeSpan::FromSeconds((LastNote - FirstNote) / 2));
    Run(room->Client->SendLiveInfoAsync(automatic));
    // A copy is taken because told may still grow while the room finishes.
    const std::vector<int> toldByLastNote = told;
    room->SendResult({{.ScoreData = automatic}, ClearRank::Normal});
    Next(room->Receiver->OnAllUserLiveEnded);
    const int score = room->PlayData[Stranger].ScoreData.Score;
    ASSERT_GE(toldByLastNote.size(), 2u);
    EXPECT_GT(score, toldByLastNote.end()[-2]);
    EXPECT_EQ(score, toldByLastNote.back());
}

TEST_F(RoomTest, TheRoomHearsAllScoresInFullBeforeTheOthersFinish) {
    const auto mate = StartWithMate();
    // Keeps the latest score of each user, so a later report replaces an earlier one.
    std::map<int64_t, int> told;
    room->Receiver->OnReceiveLiveInfo()
        .Subscribe([&](const auto& info) { told[std::get<int64_t>(info)] = std::get<ScoreData>(info).Score; })
        .AddTo(*room);
    const ScoreData play{.Hp = 1000, .Score = 5000, .PerfectCount = 3};
    Run(room->Client->SendLiveInfoAsync(play));
    room->SendResult({{.ScoreData = play}, ClearRank::Normal});
    Next(room->Receiver->OnAllUserLiveEnded);
    ASSERT_GE(told.size(), 3u) << "all but the mate";
    // A final score that differs from the last report would be a jump that the players see at the
    // end.
    for (const auto& [userId, score] : told)
        EXPECT_EQ(room->PlayData[userId].ScoreData.Score, score) << userId;
}

TEST_F(RoomTest, NobodyWaitsInARoomThatItsHostHasLeft) {
    CreateRoom();
    const std::string key = room->PrivateRoomInfo->Key;
    const auto reader = std::make_shared<RoomMate>(Server().Url());
    // This reader stops between the two steps of joining: the rules are read, but the room is not
    // entered.
    Run(reader->ReadRulesAsync(key));
    room->Close();
    WaitForSeats(key, 0);
    constexpr int Refused = int(ApiStatusCode::PrivateRoomCannotJoin);
    // The reader is refused by the hub and the latecomer by an ordinary call, hence two types of
    // exception with the same code.
    try {
        Run(reader->EnterAsync());
        ADD_FAILURE() << "the reader is alone";
    } catch (const HubException& error) {
        EXPECT_EQ(error.StatusCode(), Refused);
    }
    try {
        Run(std::make_shared<RoomMate>(Server().Url())->JoinAsync(key));
        ADD_FAILURE() << "the latecomer is alone";
    } catch (const RpcError& error) {
        EXPECT_EQ(error.Code(), Refused);
    }
    EXPECT_EQ(Run(ApiClient::Create<IMatchingService>().JoinPrivateRoomAsync(key)).Info.Key, key)
        << "the host may have lost the connection";
}

TEST_F(RoomTest, AFriendInARoomIsHereNow) {
    int64_t mate = 0;
    EditPlayer([&](LocalServer::Player& player) {
        const auto isAway = [&](int64_t id) {
            // Picks somebody whose last login is over a day old, so that the text for a login just
            // now cannot come from the stored time.
            return LocalServer::GetProfile(player, id)->LastLoginAt < player.now.AddDays(-1);
        };
        const auto roster = LocalServer::GetRoster(player.world);
        mate = *std::ranges::find_if(roster, isAway);
        // This replaces the whole list of friends, so the single room found and the friend at
        // index 0 belong to this player.
        player.State<LocalServer::Friends>().byUser = {{mate, FriendStatus::Friend}};
    });
    const auto expectHere = [](const UserProfile& profile) {
        EXPECT_EQ(DateTimeHelper::GetLastLoginString(profile.LastLoginAt),
                  ToText(DefinedGameTextType::LastLoginJustNow));
    };
    const auto rooms = Run(ApiClient::Create<IMatchingService>().SearchFriendRoomAsync());
    ASSERT_EQ(rooms.size(), 1u);
    expectHere(*rooms[0].UserProfile);
    CreateRoom();
    Invite({mate});
    WaitForUsers(2);
    expectHere(*Run(ApiClient::Create<IFriendService>().GetFriendListAsync(0)).at(0).Profile);
}

TEST_F(RoomTest, WhoReturnsBeforeTheOthersSeesTheStandInsGo) {
    const auto mate = StartWithMate();
    auto returning = room->ReJoinPrivateRoomAsync();
    room->Receiver->Receive(HubFrame::Event(&IMultiLiveHubReceiver::OnAllUserLiveEnded)); // late, from the last round
    Run(std::move(returning));
    EXPECT_EQ(room->Users.size(), 4u);
    bool isNextOver = false;
    // A new subscriber gets the latest event at once. Had the late event from above been kept, the
    // flag would be set here and the next round would seem over.
    room->Receiver->OnAllUserLiveEnded().Subscribe([&] { isNextOver = true; }).AddTo(*room);
    EXPECT_FALSE(isNextOver);

    Run(mate->hub->SendResultAsync({{.ScoreData = mate->score}, ClearRank::Normal}));
    RunUntil([&] { return room->Users.size() == 2; });
}

TEST_F(RoomTest, WhoIsBackBeforeAnybodyHasMissedThemIsLetIn) {
    CreateRoom();
    const auto mate = std::make_shared<RoomMate>(Server().Url());
    for (int time = 0; time < 2; ++time) // the second time while the first connection is open
        Run(mate->JoinAsync(room->PrivateRoomInfo->Key));
    // A duplicate would have time to appear here. The second join has to take over the seat of the
    // first, not a further one.
    RunFrames(60);
    EXPECT_EQ(room->Users.size(), 2u);
}

TEST_F(RoomTest, AFriendsRoomOpensAgainWhenOnlyLatePlayersAreLeft) {
    const auto search = [this] { return Run(ApiClient::Create<IMatchingService>().SearchFriendRoomAsync()); };
    // The number of rooms is kept for the comparison at the end; the RoomId of an invitation
    // serves as the key for joining.
    const auto invitations = search();
    const std::string key = invitations.at(0).RoomId;
    auto joining = room->ConnectAsync(key);
    Answer("All songs", "OK");
    Run(std::move(joining));
    const auto mate = std::make_shared<RoomMate>(Server().Url());
    Run(mate->JoinAsync(key));
    mate->receiver->Reset(); // never gets ready
    // Nobody chooses in this round, so each phase lasts until its deadline.
    Next(room->Receiver->OnBeginMusicSelect);
    Next(room->Receiver->OnBeginDifficultySelect);
    Next(room->Receiver->OnAllUserDifficultySelected);
    Run(room->Client->SendLiveStartDataAsync(
        {.ChartIds = {room->Charts.at(me).front()->Id}, .DeckId = Player::Data()->MainDeckId}));
    // Just the mate is left then, who has not made ready. The server has to close that connection
    // instead of keeping the room busy.
    room->Close();
    Run(mate->hub->WaitForDisconnect(), SecondsToChoose * 80);
    // The friend's room is on offer again, neither missing nor listed twice.
    EXPECT_EQ(search().size(), invitations.size());
}

TEST_F(RoomTest, WhoWaitsForTheSongWhileTheEventClosesIsToldSo) {
    // Being static, it can be used in the lambda without a capture.
    static constexpr int Event = 1;
    const auto closeAt = [](DateTime time) {
        OverrideRows<EventMaster>(
            Format(R"({{"Id": {0}, "StartDate": 0, "ReceptionCloseDate": {1}}})", Event, time.Ticks()));
    };
    closeAt(DateTime::Max());
    CreateRoom();
    const auto mate = std::make_shared<RoomMate>(Server().Url());
    Run(mate->JoinAsync(room->PrivateRoomInfo->Key));
    Run(room->Client->SendStartMultiPlayAsync());
    mate->receiver->Reset(); // never gets ready
    Next(room->Receiver->OnBeginMusicSelect);
    Choose();
    // The start is sent while the event is open, but the live cannot begin because the mate is not
    // ready.
    Run(room->Client->SendLiveStartDataAsync(
        {.ChartIds = {Chart}, .DeckId = Player::Data()->MainDeckId, .EventAggregationId = Event}));
    // The event closes during this wait, one second before the present time, and the room reports
    // it by OnHandleError.
    closeAt(DateTimeHelper::Now().AddSeconds(-1));
    EXPECT_EQ(Next(room->Receiver->OnHandleError), ApiStatusCode::TermsNotValid);
}

TEST_F(RoomTest, ABattleTakesAnAttemptForTicketsAndReturnsItWithTheVoltage) {
    const auto attempts = [this] {
        return Run(ApiClient::Create<IVadozaderService>().GetAvailablePlayCountAsync())->RemainingFreePlayCount;
    };
    constexpr int Weekly = 3, Use100Voltage = 305;
    const auto countVoltage = [&] {
        const auto missions = Run(ApiClient::Create<IMissionService>().GetMissionDetailsAsync(MissionCategory::Weekly));
        return missions.Groups.at(Weekly).Panels.at(Weekly).Values.at(Use100Voltage).Value;
    };
    // Later checks compare with these two numbers, so it does not matter how many the player has
    // at first.
    const int before = attempts(), voltageBefore = countVoltage();
    Run(room->ConnectAsync(2100, nullptr));
    Next(room->Receiver->OnBeginMusicSelect);
    Next(room->Receiver->OnBeginDifficultySelect);
    Next(room->Receiver->OnAllUserDifficultySelected);
    // VoltageUseCount is left out, and still one voltage is spent, 10 - 1 = 9, along with one
    // attempt.
    Run(room->Client->SendLiveStartDataAsync({.ChartIds = {room->Charts.at(me).front()->Id},
                                              .DeckId = Player::Data()->MainDeckId,
                                              .VadozaderData = VadozaderStartData{.IsVadozaderValid = true}}));
    EXPECT_EQ(Next(room->Receiver->OnBeginLive).Voltages.at(me).LastModifiedValue, 9);
    EXPECT_EQ(attempts(), before - 1) << "also without extra voltage";
    EXPECT_EQ(countVoltage(), voltageBefore + 1);
    // Leaving before the live is finished undoes the start: the voltage goes from 9 back to 10,
    // and the attempt and the count of the mission return to their old values.
    room->Close();
    Run(RefreshStaminaAsync());
    EXPECT_EQ(GetVoltage(), 10);
    EXPECT_EQ(attempts(), before);
    EXPECT_EQ(countVoltage(), voltageBefore);
}

TEST_F(RoomTest, APrivateRoomIsOpenForOneRound) {
    CreateRoom();
    room->PrivateRoomInfo->IsOpened = true; // as its screen does
    Run(room->ReJoinPrivateRoomAsync());
    // Coming back begins another round, for which the room has to be opened anew.
    EXPECT_FALSE(room->PrivateRoomInfo->IsOpened);
}

TEST_F(RoomTest, AManualRoomTakesOnlyItsOwnSongAndNobodyOnFullAuto) {
    Run(room->CreatePrivateRoomAsync({.RoomId = 101, .Comment = "Hi", .IsManualRoom = true}));
    EXPECT_TRUE(room->Master->ForceAssistOff);
    const auto mate = std::make_shared<RoomMate>(Server().Url());
    Run(mate->JoinAsync(room->PrivateRoomInfo->Key));
    Run(room->Client->SendStartMultiPlayAsync());
    Next(room->Receiver->OnBeginMusicSelect);
    Choose();
    const LiveStartRequest start{.ChartIds = {Chart}, .DeckId = Player::Data()->MainDeckId, .AssistStatus = FullAuto};
    EXPECT_THROW(Run(room->Client->SendLiveStartDataAsync(start)), HubException);
    // Despite its name this holds the id of a chart, namely the first one that belongs to a
    // different song.
    const int otherSong = ChartMaster::FirstOrDefault([](auto& row) { return row->MusicPrimaryKey != Song; })->Id;
    EXPECT_THROW(Run(room->Client->SendLiveStartDataAsync({.ChartIds = {otherSong}, .DeckId = start.DeckId})),
                 HubException);
    // The two refused starts have not cost the place in the room: a third one, with the right
    // chart and no assist, is accepted.
    EXPECT_EQ(Start(0).AssistStatuses.at(me), 0);
}

/// Plays a round again and again, and each time another message is lost in another way.
class RoomFaultTest : public RoomTest {
  protected:
    /// What the screens of a room do one after the other. Ends early when the room is lost or refuses to begin.
    Task<> Play() {
        // The captures of a lambda coroutine live in the lambda object and not in the coroutine,
        // so the object has to outlast each suspension. That is why it is handed to Hold instead
        // of being called as a temporary.
        return Hold([this](Held) -> Task<> {
            try {
                co_await PlayRound();
            } catch (const HubException&) {
                // The screens show it.
            }
        });
    }
    Task<> PlayRound() {
        return Hold([this](Held) -> Task<> {
            const auto receiver = room->Receiver;
            co_await room->CreatePrivateRoomAsync({.RoomId = 100, .Comment = "Hi"});
            // The mate is a member so that it does not end with this coroutine; the test lets go
            // of it after each run.
            mate = std::make_shared<RoomMate>(Server().Url());
            co_await mate->JoinAsync(room->PrivateRoomInfo->Key);
            co_await room->Client->SendStartMultiPlayAsync();
            co_await receiver->OnBeginMusicSelect().First();
            // The choices are sent without waiting for them. If one is lost, the room chooses at
            // the deadline, so the chart is derived from the song that the room announces and not
            // from Song.
            SendToRoom(room->Client->SelectMusicAsync(Song, false, false));
            const auto songs = co_await receiver->OnBeginDifficultySelect().First();
            const int chart = ChartOf(std::get<0>(songs)[0].MusicId);
            SendToRoom(room->Client->SelectDifficultyAsync({chart}));
            co_await receiver->OnAllUserDifficultySelected().First();
            // Unlike the choices, the start data has to arrive, since the room cannot choose it
            // for the player.
            co_await room->RequireAsync(room->Client->SendLiveStartDataAsync(
                {.ChartIds = {chart}, .VoltageUseCount = 2, .DeckId = Player::Data()->MainDeckId}));
            const auto live = co_await receiver->OnBeginLive().First();
            const LiveFinishRequest finish{.PlayIdx = live.PlayIdx,
                                           .ScoreData = {.Hp = 1000, .Score = 10000, .PerfectCount = 6}};
            result = co_await ApiClient::Create<ILiveService>().FinishAsync(finish);
            // The wait is set up before the result goes out, so that the end of the round cannot
            // slip by in between.
            auto end = receiver->OnAllUserLiveEnded().First();
            room->SendResult({finish, ClearRank::Normal});
            co_await end;
            isOver = true;
        });
    }
    // The song must have a chart, since the row found is used directly.
    static int ChartOf(int musicId) {
        return ChartMaster::FirstOrDefault([=](auto& row) { return row->MusicPrimaryKey == musicId; })->Id;
    }

    std::shared_ptr<RoomMate> mate;
    // Set once FinishAsync has answered, while isOver follows at the end of the round. A run must
    // leave both set or neither.
    std::optional<LiveResult> result;
    bool isOver = false;
};

TEST_F(RoomFaultTest, EveryMessageMayBeLost) {
    OverrideRows<MultiRoomMaster>(R"({"Id": 100, "MinimumDeckPower": 0})");
    // The tips of the room screen count as seen, so that they do not pass for one of the popups
    // that the runs look for.
    TipsSaveData seen;
    seen.SceneNames = {"MultiRoomSelect"};
    seen.Save();
    struct Trial {
        std::string name;
        HubFault fault = HubFault::None;
        int message = 0;
    };
    std::vector<Trial> runs{{"an undisturbed round"}}; // which tells what there is to disturb
    // Run 0 appends the further runs while the list is being walked. Hence the size is read anew
    // each time, and the entry is copied below, since a growing vector may move its elements.
    for (size_t i = 0; i < runs.size(); ++i) {
        const auto [name, fault, message] = runs[i];
        SCOPED_TRACE(Format("{0}, fault {1}", name, int(fault)));
        SetVoltage(10);
        result.reset();
        isOver = false;
        // The fault is set before the round begins. The first run passes None and message 0 and so
        // disturbs nothing.
        DisturbRoom(fault, message);
        auto playing = Play();
        // A run ends by itself or stops at a popup. The bound of 60 * 200 = 12000 leaves room for
        // choices that are lost and have to wait for their deadline.
        RunUntil([&] { return playing.IsDone() || !PopupTexts().empty(); }, SecondsToChoose * 200);
        RunFrames(60); // the message follows the end of the flow
        if (!PopupTexts().empty()) {
            Answer(fault == HubFault::Refuse ? "This is not possible" : "Connection has been lost", "OK");
            WaitFor<MultiRoomSelectPresenter>();
            EXPECT_FALSE(result) << "nobody asks after the song";
        }
        EXPECT_EQ(bool(result), isOver) << "the results must not wait forever";
        // A finished song costs 2, so 10 becomes 8. A round that broke off must leave 10, even if
        // the fault came after the voltage was taken.
        EXPECT_EQ(AskServer().Staminas[StaminaCategory::Voltage].LastModifiedValue, result ? 8 : 10);
        if (result)
            EXPECT_EQ(room->PlayData[me].ClearRank, ClearRank::Normal);
        RunFrames(60);
        EXPECT_TRUE(PopupTexts().empty()) << "one message is enough";
        EXPECT_TRUE(IsIdle());
        if (i == 0) {
            EXPECT_TRUE(result);
            // The names come in the order of the undisturbed round, and messages are numbered from
            // 1, so the name at index n is message n + 1.
            const auto names = RoomMessages();
            for (size_t n = 0; n < names.size(); ++n) {
                if (std::ranges::find(runs, names[n], &Trial::name) != runs.end())
                    continue; // the first of its kind is enough
                // The length of the list decides between Cut and Freeze. At length 1 the first
                // name gets Cut. If it ends in "Async", a Refuse is added as well, the length is
                // 3, and the next name gets Cut again; another name adds one entry and so the
                // fault changes.
                runs.push_back({names[n], runs.size() % 2 ? HubFault::Cut : HubFault::Freeze, int(n + 1)});
                if (names[n].ends_with("Async"))
                    runs.push_back({names[n], HubFault::Refuse, int(n + 1)});
            }
        }
        // Each run gets a new mate and a new module, so that no event kept from the last round
        // answers a wait in the next.
        mate.reset();
        Run(SceneManager::UnloadModuleAsync(room));
        room = Run(SceneManager::LoadModuleAsync<MultiConnectionHolderModule>(nullptr, false));
    }
    // If no messages had been recorded, the loop would end after the undisturbed run without
    // testing a fault.
    EXPECT_GT(runs.size(), 15u);
}

TEST_F(RoomTest, AFriendWhoWaitsInAPublicRoomAlsoHasOneOfTheirOwn) {
    Run(room->ConnectAsync(100, nullptr));
    RunUntil([&] { return room->Users.size() > 1; }, SecondsToChoose * 80);
    // This is whoever sat down next to the player in the public room, one of those run by the
    // server.
    const int64_t companion = room->Users[1].Id;
    room->Close();
    EditPlayer([=](LocalServer::Player& player) {
        player.State<LocalServer::Friends>().byUser = {{companion, FriendStatus::Friend}};
    });
    // The one room found is the friend's own: meeting them in a public room has not used it up.
    EXPECT_EQ(Run(ApiClient::Create<IMatchingService>().SearchFriendRoomAsync()).size(), 1u);
}

TEST_F(RoomTest, APublicRoomFillsAndBeginsByItself) {
    Run(room->ConnectAsync(103, nullptr)); // with both matching options
    // The request for 103 ends in a room of kind 100.
    EXPECT_EQ(room->Master->Id, 100);
    EXPECT_EQ(room->Users.size(), 1u);
    const auto [deadline, voltages] = Next(room->Receiver->OnBeginMusicSelect);
    EXPECT_EQ(room->Users.size(), 4u);
    // The deadline lies about 60 seconds ahead; 5 are granted for the time that passes before this
    // check.
    EXPECT_GT(deadline, Server().GetClock().Now().AddSeconds(SecondsToChoose - 5));
    EXPECT_TRUE(room->State().IsNeedToAbort);

    // Nobody chooses here, so the room does at the deadline.
    Next(room->Receiver->OnBeginDifficultySelect);
    Next(room->Receiver->OnAllUserDifficultySelected);
    // Each of the four users has a chart, although this player chose neither song nor difficulty.
    EXPECT_EQ(room->Charts.size(), 4u);
}

} // namespace
} // namespace Zav
