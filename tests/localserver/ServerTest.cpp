/*
 * Plays against a real server over HTTP and checks what it answers, keeps and refuses. The fixture
 * starts a server on the tables of `GameTest` and connects a client without a session, so nearly
 * every test begins with `CreateUser`. Tests then call the services through `Run`, or through
 * `StatusOf` where a refusal is expected, and read the account back with `GetUser`. Calling
 * `Start` again replaces the server but keeps its folder and port, which shows what has been
 * stored. Times are set on the server's own clock, so no test has to wait.
 */
#include "localserver/Server.h"

#include "framework/assetmanagement/AssetDecrypter.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "shared/live/MultiLiveHub.h"
#include "shared/protocol/HubFrame.h"
#include "shared/services/ICardService.h"
#include "shared/services/IGachaService.h"
#include "shared/services/IInitializeService.h"
#include "shared/services/ILiveService.h"
#include "shared/services/ISystemService.h"
#include "tests/localserver/GameTest.h"

using namespace LocalServer;

namespace {

class ServerTest : public GameTest {
  protected:
    // The server must run before `Connect`, which asks it for its address.
    ServerTest() {
        Start();
        client = Connect();
    }

    /// As a new process: it knows what the old one has written.
    void Start() {
        server.reset();
        server.emplace(options);
        // Keeps the port for the next start, so that clients made before a restart still reach the
        // server.
        options.port = server->Port();
    }
    std::shared_ptr<TestClient> Connect() const { return std::make_shared<TestClient>(server->Url()); }

    // The home folder outlives the server object, and with it the accounts that a restarted server
    // finds.
    Server::Options options{.home = Folders::Home() / "server", .content = content};
    std::optional<Server> server;
};

TEST_F(ServerTest, ANewPlayerHasWhatTheGameNeeds) {
    // This call works without a session; the one for the user's data below does not.
    auto addresses = Run(IInitializeService{client}.InitializeAsync({}));
    EXPECT_EQ(addresses.MainServerUrl, "http://127.0.0.1:" + std::to_string(options.port));
    EXPECT_EQ(StatusOf(IUserService{client}.GetFullUserInfoAsync()), RpcResponse::Unauthenticated);

    EXPECT_EQ(CreateUser().PlayerId, "000000001");
    UserResponse user = GetUser();
    EXPECT_EQ(user.Profile->Id, 1);
    EXPECT_EQ(user.Stocks().at(Diamond), 100);
    // The deck has four places. The two starting cards fill the first ones and 0 marks an empty
    // place.
    EXPECT_THAT(user.MainDeck()->CardIds, testing::ElementsAre(11, 12, 0, 0));
    EXPECT_EQ(user.Staminas.at(StaminaCategory::Voltage).LastModifiedValue, 10);
}

TEST_F(ServerTest, OnlyItsOwnTokenLetsAPlayerIn) {
    const std::string token = CreateUser().UserToken;
    Run(IUserService{client}.EditNicknameAsync("Mia"));

    auto other = Connect();
    Run(ILoginService{other}.CreateUserAndLoginAsync({}, ""));
    // A refused login leaves the session as it was: `other` is still its own new player, named
    // \"Player\", in the next line.
    EXPECT_EQ(StatusOf(ILoginService{other}.LoginAsync({}, "guess", "")), int(ApiStatusCode::LoginTokenNotFound));
    EXPECT_EQ(Run(IUserService{other}.GetFullUserInfoAsync()).Profile->Nickname, "Player");
    // Moves `other` to the first account and ends the session that `client` had there.
    Run(ILoginService{other}.LoginAsync({}, token, ""));
    EXPECT_EQ(Run(IUserService{other}.GetFullUserInfoAsync()).Profile->Nickname, "Mia");
    EXPECT_EQ(StatusOf(IUserService{client}.GetFullUserInfoAsync()), RpcResponse::Unauthenticated)
        << "logged in elsewhere";

    Run(ILoginService{other}.DeleteUserAsync(token));
    EXPECT_EQ(StatusOf(ILoginService{other}.LoginAsync({}, token, "")), int(ApiStatusCode::LoginTokenNotFound));
}

TEST_F(ServerTest, WhatIsSpentIsGoneAndStaysGone) {
    CreateUser();
    // A drink gives 15, so the voltage goes from 10 to 25, above the 10 at which it stops
    // refilling by itself.
    auto answer = Run(IUserService{client}.RecoveryVoltageAsync(StaminaCategory::Voltage, {{Drink, 1}}));
    EXPECT_EQ(answer.Stocks.at(Drink), 1);
    EXPECT_EQ(answer.Staminas.at(StaminaCategory::Voltage).LastModifiedValue, 25);
    EXPECT_EQ(client->latest.Stocks, (OrderedMap<int, int>{{Drink, 1}})) << "only what has changed";

    auto recover = [&](int id, int count) {
        return StatusOf(IUserService{client}.RecoveryVoltageAsync(StaminaCategory::Voltage, {{id, count}}));
    };
    // Only one drink is left, so two are too many. A negative count must not pass as affordable
    // and add drinks.
    EXPECT_EQ(recover(Drink, 2), int(ApiStatusCode::ValueNotEnough));
    EXPECT_EQ(recover(Drink, -1), int(ApiStatusCode::ConditionNotSatisfied));
    EXPECT_EQ(recover(Diamond, 0), 0) << "the first time of the day is free";
    // The free recovery is used up, and the second one costs 30, so an offer of 0 no longer fits.
    EXPECT_EQ(recover(Diamond, 0), int(ApiStatusCode::ConditionNotSatisfied));
    EXPECT_EQ(recover(Diamond, 30), 0);
    // Counts the free and the paid recovery; the refused attempts are left out.
    EXPECT_EQ(Run(IUserService{client}.GetTodayVoltageDiamondCountAsync(StaminaCategory::Voltage)), 2);

    // The client keeps its session across the restart and does not log in again, so sessions are
    // stored too.
    Start();
    UserResponse user = GetUser();
    EXPECT_EQ(user.Stocks(), (OrderedMap<int, int>{{Diamond, 70}, {Drink, 1}, {Ticket, 1}}));
    // The free recovery added 1 and the paid one 5, which would make 31, but the limit is 30.
    EXPECT_EQ(user.Staminas.at(StaminaCategory::Voltage).LastModifiedValue, 30);
}

TEST_F(ServerTest, ACallThatComesAgainIsAnsweredAndNotCarriedOut) {
    // All calls now carry the same request token. The first `recover` is still carried out after
    // `CreateUser`, so one token on two different methods does not make them the same call.
    client->fixedToken = "first";
    const std::string token = CreateUser().UserToken;
    auto recover = [&] {
        return Run(IUserService{client}.RecoveryVoltageAsync(StaminaCategory::Voltage, {{Drink, 1}})).Stocks.at(Drink);
    };
    EXPECT_EQ(recover(), 1);
    Start(); // the first answer got lost with the server
    EXPECT_EQ(recover(), 1);
    // The repeated answer also brings the changed stocks again, as the client may have missed them
    // the first time.
    EXPECT_EQ(client->latest.Stocks, (OrderedMap<int, int>{{Drink, 1}}));
    client->fixedToken = "second";
    // A new token makes it a new call, which takes the last drink. The stock stays in the answer
    // with 0; otherwise `at` would throw.
    EXPECT_EQ(recover(), 0);

    client->fixedToken = "first";
    // Puts the client back to where it was before it had an answer, so that it asks for an account
    // as if for the first time.
    client->base.Session.clear();
    EXPECT_EQ(CreateUser().UserToken, token) << "no second account";
    EXPECT_EQ(GetUser().Profile->Id, 1);
}

TEST_F(ServerTest, DecksHoldOnlyCardsThatThePlayerHas) {
    CreateUser();
    auto modify = [&](Deck deck) { return StatusOf(ICardService{client}.ModifyDeckContentAsync(deck, false)); };
    // Empty places may lie between cards, and the order of the places is kept.
    EXPECT_EQ(modify({.DeckId = 3, .Name = "Mine", .CardIds = {12, 0, 0, 11}}), 0);
    EXPECT_EQ(modify({.DeckId = 3, .CardIds = {99}}), int(ApiStatusCode::ConditionNotSatisfied));
    EXPECT_EQ(modify({.DeckId = 16}), int(ApiStatusCode::ConditionNotSatisfied));
    Run(ICardService{client}.SetMainDeckIdAsync(3));
    // The refused change to deck 3 in between must have left no trace: name and cards are those of
    // the first call.
    auto deck = GetUser().MainDeck();
    EXPECT_EQ(deck->Name, "Mine");
    EXPECT_THAT(deck->CardIds, testing::ElementsAre(12, 0, 0, 11));
}

TEST_F(ServerTest, ALiveCostsVoltageAndBringsItsReward) {
    CreateUser();
    // The voltage is paid at the start, 10 - 3 = 7, and the reward follows only when the live is
    // finished.
    const LiveStartRequest request{.ChartIds = {Chart}, .VoltageUseCount = 3, .DeckId = 1};
    auto started = Run(ILiveService{client}.StartSoloLiveAsync(request));
    EXPECT_EQ(started.Staminas.at(StaminaCategory::Voltage).LastModifiedValue, 7);

    LiveFinishRequest finish{
        .PlayIdx = started.PlayIdx,
        .ScoreData = {.Hp = 100, .Score = 90'000, .MaxCombo = 90, .PerfectCount = 90, .GoodCount = 10}};
    auto result = Run(ILiveService{client}.FinishAsync(finish));
    // 3 points of voltage at 10 diamonds each make 30, on top of the 100 that the player began
    // with.
    EXPECT_EQ(result.Rewards.at(0).Num, 30);
    EXPECT_EQ(result.Inventory->Stocks, (OrderedMap<int, int>{{Diamond, 130}}));
    // The live gives 30 experience, just what level 2 needs. That level restores 4, so the voltage
    // goes from 7 to 11.
    EXPECT_EQ(result.ModifiedUserLevel->Value, 2);
    EXPECT_EQ(result.Staminas.at(StaminaCategory::Voltage).LastModifiedValue, 11) << "the new level restores some";
    EXPECT_EQ(result.Cards.size(), 2u);
    EXPECT_EQ(result.ClearInfos.at(Chart)->ClearRank, ClearRank::Normal);
    // A live can be finished once. Sending the same `PlayIdx` again must not pay the reward twice.
    EXPECT_EQ(StatusOf(ILiveService{client}.FinishAsync(finish)), int(ApiStatusCode::LiveAlreadyEnded));

    // A worse play without voltage is counted, and takes and gives nothing.
    finish.PlayIdx = Run(ILiveService{client}.StartSoloLiveAsync({.ChartIds = {Chart}, .DeckId = 1})).PlayIdx;
    // The lower score must not replace the 90'000 of the first play, while the count of clears
    // still rises to 2.
    finish.ScoreData = {.Hp = 1, .Score = 100, .MissCount = 100};
    Run(ILiveService{client}.FinishAsync(finish));
    UserResponse user = GetUser();
    EXPECT_EQ(user.Stocks().at(Diamond), 130);
    EXPECT_EQ(user.Cards().at(11)->Affection, 3);
    EXPECT_EQ(user.Profile->ProfileCard->Affection, 3) << "the same card";
    // Both cards of the deck belong to character 7 of unit 4, yet the unit gains the 30 only once.
    EXPECT_EQ(user.UnitLevels.at(4).Exp, 30);
    const ClearInfo& record = *user.ChartClearInfos.at(Chart);
    EXPECT_EQ(record.ClearCount, 2);
    EXPECT_EQ(record.SoloScore, 90'000);
    EXPECT_EQ(Run(ILiveService{client}.GetTotalRatingAsync(1)), 30);
}

TEST_F(ServerTest, AnAchievementIsRewardedOnce) {
    CreateUser();
    // Each entry has the charts to play and the tickets held afterwards. The player starts with 1,
    // the first clear adds 10, the second nothing and the third 100, which makes 111. In the last
    // live the easy chart is the second of two, so each chart of a live has to be counted.
    for (auto [charts, tickets] :
         {std::pair<std::vector<int>, int>{{EasyChart}, 11}, {{EasyChart}, 11}, {{Chart, EasyChart}, 111}}) {
        auto started = Run(ILiveService{client}.StartSoloLiveAsync({.ChartIds = charts, .DeckId = 1}));
        // One point of `Hp` left is enough for a clear.
        Run(ILiveService{client}.FinishAsync({.PlayIdx = started.PlayIdx, .ScoreData = {.Hp = 1}}));
        EXPECT_EQ(GetUser().Stocks().at(Ticket), tickets);
    }
}

TEST_F(ServerTest, ItsDayIsThatOfTheGame) {
    CreateUser();
    // 8.1 hours is 8:06, just after the change of day at 8 o'clock.
    server->GetClock().Set(DateTime(2030, 2, 1).AddHours(8.1));
    Run(IUserService{client}.RecoveryVoltageAsync(StaminaCategory::Voltage, {{Diamond, 0}}));
    // At 7:54 the next morning it is still the same day of the game, so the recovery counts; at
    // 8:06 a new one has begun.
    for (auto [hours, count] : {std::pair(7.9, 1), {8.1, 0}}) {
        server->GetClock().Set(DateTime(2030, 2, 2).AddHours(hours));
        EXPECT_EQ(Run(IUserService{client}.GetTodayVoltageDiamondCountAsync(StaminaCategory::Voltage)), count);
    }
}

TEST_F(ServerTest, ALiveThatWasLostBringsNothing) {
    CreateUser();
    const LiveStartRequest request{.ChartIds = {Chart}, .VoltageUseCount = 3, .DeckId = 1};
    auto started = Run(ILiveService{client}.StartSoloLiveAsync(request));
    // `Hp` is left at 0, which makes the live a lost one in spite of its score.
    auto result = Run(ILiveService{client}.FinishAsync({.PlayIdx = started.PlayIdx, .ScoreData = {.Score = 5}}));
    EXPECT_TRUE(result.Rewards.empty());
    EXPECT_TRUE(GetUser().ChartClearInfos.empty());
}

TEST_F(ServerTest, WhatALiveNeedsIsChecked) {
    CreateUser();
    auto start = [&](LiveStartRequest request) { return StatusOf(ILiveService{client}.StartSoloLiveAsync(request)); };
    // One point more than the 10 that a new player has.
    EXPECT_EQ(start({.ChartIds = {Chart}, .VoltageUseCount = 11, .DeckId = 1}), int(ApiStatusCode::ValueNotEnough));
    // A negative use would otherwise add voltage instead of taking it.
    EXPECT_EQ(start({.ChartIds = {Chart}, .VoltageUseCount = -1, .DeckId = 1}),
              int(ApiStatusCode::ConditionNotSatisfied));
    EXPECT_EQ(start({.ChartIds = {Chart}, .DeckId = 99}), int(ApiStatusCode::ConditionNotSatisfied));
    EXPECT_EQ(start({.ChartIds = {VanticChart}, .DeckId = 1}), int(ApiStatusCode::VanticDifficultyNotUnlocked));

    Run(ILiveService{client}.UnlockVanticDifficultyAsync(VanticChart));
    EXPECT_EQ(start({.ChartIds = {VanticChart}, .DeckId = 1}), 0);

    // Items step in where the voltage does not last.
    EXPECT_FALSE(Run(IUserService{client}.CanSatisfyVoltageForLiveStartAsync(20, false)));
    Run(IUserService{client}.ProcessAutoStaminaRecoverySettingsAsync(true));
    EXPECT_TRUE(Run(IUserService{client}.CanSatisfyVoltageForLiveStartAsync(20, false)));
    EXPECT_EQ(start({.ChartIds = {Chart}, .VoltageUseCount = 20, .DeckId = 1}), 0);
    // One of the two drinks was used to start the live; the question before it took none.
    EXPECT_EQ(client->latest.Stocks, (OrderedMap<int, int>{{Drink, 1}}));
}

TEST_F(ServerTest, VoltageRecoversWhileItIsSpent) {
    const DateTime start(2030, 1, 1);
    // Set before the account is made, so that its voltage is counted from this moment.
    server->GetClock().Set(start);
    CreateUser();
    auto spend = [&](int count) {
        auto answer = Run(ILiveService{client}.StartSoloLiveAsync({{Chart}, count, 1}));
        return answer.Staminas.at(StaminaCategory::Voltage).LastModifiedValue;
    };
    EXPECT_EQ(spend(3), 7);
    server->GetClock().Set(start.AddSeconds(90)); // a point and a half
    // After 90 seconds one whole point is back: 7 + 1 - 1 = 7. The other 30 seconds must be
    // carried over.
    EXPECT_EQ(spend(1), 7);
    server->GetClock().Set(start.AddSeconds(125));
    // 35 more seconds and the 30 carried over make 65, enough for another point. Without the
    // carried part the result would be 6.
    EXPECT_EQ(spend(1), 7) << "the half point was not lost";
}

TEST_F(ServerTest, ClientsDownloadTheContent) {
    using namespace Zarodor::AssetManagement;
    const std::string url = Run(IInitializeService{client}.InitializeAsync({})).ResourceUrl;
    const auto downloads = Folders::Home() / "downloads";
    RevisionManager& manager = RevisionManager::Create({}, downloads);
    // The manager needs the address first, then the revision, which came with the answer above.
    // Only then can it tell which files are to be fetched.
    manager.SetResourceUrl(url);
    Run(manager.UpdateServerRevisionAsync(client->latest.ResourceRevision));
    for (const ResourceFile& file : manager.NeedsUpdateBatchFiles())
        EXPECT_TRUE(Run(manager.DownloadAsync(file.Path))) << file.Path;
    // Ends the batch once all its files are there; what it has recorded is checked below.
    manager.OnBatchDownloadCompleted();
    // The download is enciphered, so it is decrypted before it is compared with the plain table
    // that the release was made from.
    EXPECT_EQ(AssetDecrypter::Decrypt(ReadFile(downloads / "Master/StockMaster.msgpack.enc")),
              ReadFile(Folders::PersistentData() / "Master/StockMaster.msgpack"));
    EXPECT_EQ(manager.DownloadedItems().at(ResourceListPath()), int(client->latest.ResourceRevision))
        << "else every answer would have the list fetched again";
}

TEST_F(ServerTest, TheClockOfTheServerTravelsWithEveryAnswer) {
    server->GetClock().Set(DateTime(2030, 2, 1));
    Run(ISystemService{client}.PingAsync());
    // The clock goes on running from the time it is set to, so the test allows for up to a minute.
    EXPECT_LT((client->latest.ServerTime - DateTime(2030, 2, 1)).TotalSeconds(), 60);
    EXPECT_GE(client->latest.ServerTime, DateTime(2030, 2, 1));
}

TEST_F(ServerTest, AMethodWithoutAnAnswerSaysSo) {
    CreateUser();
    // The server has to tell a method that it does not offer from a call that was refused.
    EXPECT_EQ(StatusOf(IGachaService{client}.ResetAuditionAsync(1)), RpcResponse::Unimplemented);
}

TEST_F(ServerTest, DamagedCallsAreRefusedWithAReason) {
    CreateUser();
    // In MessagePack, `\\xa3` announces a string of three bytes, so this is a well-formed
    // argument. The bad calls below are made from it.
    const std::string cipherText = client->cipher.Encrypt("\xa3Mia");
    const std::string base = client->cipher.Encrypt(ToMessagePack(client->base));
    RpcChannel channel("127.0.0.1:" + std::to_string(options.port));
    // Calls past `TestClient`, which would encipher the body and add the header itself. A call
    // that gets through is reported as a failure with the reason that was expected.
    auto expectRefused = [&](int code, const std::string& reason, const std::string& body, RpcHeaders headers) {
        try {
            Run(channel.Call("IUserService/EditNicknameAsync", body, {.headers = std::move(headers)}));
            ADD_FAILURE() << reason;
        } catch (const RpcError& error) {
            EXPECT_EQ(error.Code(), code);
            EXPECT_THAT(error.Detail(), testing::HasSubstr(reason));
        }
    };
    auto encipher = [&](const std::string& message) { return client->cipher.Encrypt(message); };
    const RpcHeaders headers{{BaseHeader, base}};
    expectRefused(RpcResponse::InvalidArgument, "lacks the header", cipherText, {});
    expectRefused(RpcResponse::InvalidArgument, "damaged", cipherText, {{BaseHeader, "?"}});
    // The right bytes, but not enciphered.
    expectRefused(RpcResponse::InvalidArgument, "damaged", "\xa3Mia", headers);
    expectRefused(RpcResponse::InvalidArgument, "damaged", cipherText.substr(0, 20), headers);
    // `\\xa9` announces nine bytes where only three follow, so the damage shows only after
    // decryption.
    expectRefused(RpcResponse::InvalidArgument, "damaged", encipher("\xa9Mia"), headers);
    // Each `\\x91` opens an array with one element, which nests them 100'000 deep. The server must
    // refuse this instead of running out of stack.
    expectRefused(RpcResponse::InvalidArgument, "damaged", encipher(std::string(100'000, '\x91')), headers);
    // One byte above the limit, and a code of its own, since the size is what is wrong and not the
    // contents.
    expectRefused(RpcResponse::ResourceExhausted, "too large", std::string(FrontDoor::LargestBody + 1, 'x'), headers);
    EXPECT_EQ(GetUser().Profile->Nickname, "Player") << "and the server goes on";
}

TEST_F(ServerTest, HubsAnswerPings) {
    constexpr int32_t Ping = MethodInfo{"IMultiLiveHub", "PingAsync"}.Id();
    RpcChannel channel("127.0.0.1:" + std::to_string(options.port));
    // Declared before `stream`, whose callback writes into it, so that it is destroyed after the
    // stream.
    std::vector<HubFrame> answers;
    auto stream = channel.Open("IMultiLiveHub/Connect",
                               [&](const std::string& message) { answers.push_back(HubFrame::FromMessage(message)); });
    stream->Send(HubFrame{.MessageId = 7, .MethodId = Ping, .Body = PackArguments()}.ToMessage());
    // No method has the id 1 here. The answer carries the number of its request, 8, and the stream
    // stays open.
    stream->Send(HubFrame{.MessageId = 8, .MethodId = 1, .Body = PackArguments()}.ToMessage());
    while (answers.size() < 2)
        application.RunFrame();
    EXPECT_EQ(answers[0].MessageId, 7);
    EXPECT_FALSE(answers[0].StatusCode);
    EXPECT_EQ(answers[1].MessageId, 8);
    EXPECT_EQ(answers[1].StatusCode, RpcResponse::Unimplemented);

    // Bytes that form no frame have no number to answer to, so the server closes the whole stream
    // with the reason.
    stream->Send("nonsense");
    EXPECT_EQ(Run(stream->Closed().Wait({})).code, RpcResponse::InvalidArgument);
}

} // namespace
