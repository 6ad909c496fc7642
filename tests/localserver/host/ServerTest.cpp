/*
 * Tests the server through client calls over a real connection: repeated requests, logins,
 * addresses, downloads, the clock and damaged input. The fixture provides a running server and a
 * connected client. Start() replaces the server while the files under options.home stay, which
 * shows what is remembered. Tests that work on players.db themselves stop the server first with
 * server.reset().
 */
#include "tests/localserver/ServerTest.h"

#include "framework/assetmanagement/AssetDecrypter.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "localserver/store/PlayerStore.h"
#include "shared/services/IInitializeService.h"
#include "shared/services/ISystemService.h"

using namespace LocalServer;

namespace {

TEST_F(ServerTest, ARepeatedCallReceivesTheFirstResponse) {
    // The request token marks calls as repetitions of each other. CreateUser and the recovery both
    // use "first" and still get answers of their own, so the token alone does not select a stored
    // answer.
    client->fixedToken = "first";
    const std::string token = CreateUser().UserToken;
    auto recover = [&] {
        return Run(IUserService{client}.RecoveryVoltageAsync(StaminaCategory::Voltage, {{Drink, 1}})).Stocks.at(Drink);
    };
    EXPECT_EQ(recover(), 1);
    Start(); // the first answer got lost with the server
    // The server is new but the token is the same, so the stored answer comes back and no second
    // drink is used.
    EXPECT_EQ(recover(), 1);
    EXPECT_EQ(client->latest.Stocks, (OrderedMap<int, int>{{Drink, 1}}));
    client->fixedToken = "second";
    // With a new token the call is a new request and takes the last drink.
    EXPECT_EQ(recover(), 0);

    client->fixedToken = "first";
    // Without a session the client looks like one that never received the answer to its first
    // CreateUser.
    client->base.Session.clear();
    EXPECT_EQ(CreateUser().UserToken, token) << "no second account";
    EXPECT_EQ(GetUser().Profile->Id, 1);
}

TEST_F(ServerTest, ARequestTokenDoesNotReplaceTheLoginToken) {
    const std::string token = CreateUser().UserToken;
    auto owner = Connect(), thief = Connect();
    // If a stored login were found by the request token alone, the second client would receive the
    // session of the first.
    owner->fixedToken = thief->fixedToken = "overheard";
    Run(ILoginService{owner}.LoginAsync({}, token, ""));
    EXPECT_EQ(RefusalOf(ILoginService{thief}.LoginAsync({}, "guess", "")), ApiStatusCode::LoginTokenNotFound);
}

TEST_F(ServerTest, StoredResponsesDoNotRevealCredentials) {
    const std::string token = CreateUser().UserToken;
    server.reset();
    // The number of entries is the version that the file may have at most. With fewer than three,
    // the file would be refused as too new.
    Database database(options.home / "players.db", {"", "", ""});
    auto rows = database.Select("SELECT answer FROM answers");
    ASSERT_TRUE(rows.Next());
    std::string readable = rows.Bytes(0);
    // The search covers the stored bytes as they are and, if the client's key opens them, the
    // decrypted text as well. A failed decryption is no failure of the test.
    try {
        readable += client->cipher.Decrypt(rows.Bytes(0)); // every client has this key
    } catch (const Error&) {
    }
    EXPECT_THAT(readable, testing::Not(testing::HasSubstr(token)));
    EXPECT_THAT(readable, testing::Not(testing::HasSubstr(client->base.Session)));
}

TEST_F(ServerTest, InvalidUtf8IsNotStored) {
    CreateUser();
    // The byte 0xff occurs nowhere in valid UTF-8.
    EXPECT_EQ(RefusalOf(IUserService{client}.EditNicknameAsync("Mi\xff")), ApiStatusCode::StringNGWordIncluded);
    EXPECT_EQ(GetUser().Profile->Nickname, "Player");
}

TEST_F(ServerTest, ARestartKeepsBothAddressesWhileTheyAreFree) {
    const auto before = Run(IInitializeService{client}.InitializeAsync({}));
    // Port 0 leaves the choice to the server, which must then pick its former port again. The old
    // number is kept for the second half.
    const int port = std::exchange(options.port, 0);
    Start();
    const auto after = Run(IInitializeService{Connect()}.InitializeAsync({}));
    EXPECT_EQ(after.MainServerUrl, before.MainServerUrl);
    EXPECT_EQ(after.ResourceUrl, before.ResourceUrl);

    server.reset();
    // Holds the former port until the test ends, so the server has to move to another one instead
    // of failing.
    const HttpServer squatter(content, {}, port);
    options.port = 0;
    Start();
    EXPECT_NE(server->Port(), port);
}

TEST_F(ServerTest, ACopyIsAServerOfItsOwnWithTheSameAccounts) {
    const std::string token = CreateUser().UserToken;
    // Each call restarts the server and asks it with a new client, so equal results show that the
    // id is stored.
    const auto identify = [&] {
        Start();
        return Run(IInitializeService{Connect()}.InitializeAsync({})).ServerId;
    };
    const std::string original = identify();
    EXPECT_EQ(original.size(), 32);
    EXPECT_EQ(identify(), original);
    server.reset();
    // The temporary store closes the file at the end of this line, before a server opens it again.
    PlayerStore(options.home / "players.db").BecomeCopy();
    // The new id keeps the old one as its beginning, so a copy of "abc" is called "abc-" and
    // something more.
    EXPECT_TRUE(identify().starts_with(original + '-')) << identify();
    EXPECT_EQ(Run(ILoginService{Connect()}.LoginAsync({}, token, "")).PlayerId, "000000001");
}

TEST_F(ServerTest, AFolderInThePlaceOfTheDatabaseMakesWay) {
    server.reset();
    std::filesystem::remove(options.home / "players.db");
    // The folder has something in it, so a plain remove, which takes just empty folders, would not
    // be enough to clear the place.
    create_directories(options.home / "players.db/folder");
    Start();
    EXPECT_EQ(CreateUser().PlayerId, "000000001");
}

TEST_F(ServerTest, ClientsDownloadTheContent) {
    using namespace Zarodor::AssetManagement;
    const std::string url = Run(IInitializeService{client}.InitializeAsync({})).ResourceUrl;
    const auto downloads = Folders::Home() / "downloads";
    RevisionManager& manager = RevisionManager::Create({}, downloads);
    manager.SetResourceUrl(url);
    // The revision comes from the answer to InitializeAsync, so that call has to come first.
    Run(manager.UpdateServerRevisionAsync(client->latest.ResourceRevision));
    for (const ResourceFile& file : manager.NeedsUpdateBatchFiles())
        EXPECT_TRUE(Run(manager.DownloadAsync(file.Path))) << file.Path;
    manager.OnBatchDownloadCompleted();
    // The content is sent encrypted, so the file is decrypted before it is compared with its
    // source.
    EXPECT_EQ(AssetDecrypter::Decrypt(ReadFile(downloads / "Master/StockMaster.msgpack.enc")),
              ReadFile(Folders::PersistentData() / "Master/StockMaster.msgpack"));
    EXPECT_EQ(manager.DownloadedItems().at(ResourceListPath()), int(client->latest.ResourceRevision))
        << "else every answer would have the list fetched again";
}

TEST_F(ServerTest, TheClockOfTheServerTravelsWithEveryAnswer) {
    server->GetClock().Set(DateTime(2030, 2, 1));
    Run(ISystemService{client}.PingAsync());
    // The clock runs on after it is set, so the test allows a minute instead of asking for the
    // exact time.
    EXPECT_LT((client->latest.ServerTime - DateTime(2030, 2, 1)).TotalSeconds(), 60);
    EXPECT_GE(client->latest.ServerTime, DateTime(2030, 2, 1));
}

TEST_F(ServerTest, AMethodWithoutAHandlerIsUnimplemented) {
    CreateUser();
    // Calls by name, because no interface declares this method.
    EXPECT_EQ(StatusOf(client->CallAsync({"IUserService", "NoSuchMethod"}, PackArguments(), [](std::string_view) {})),
              RpcResponse::Unimplemented);
}

TEST_F(ServerTest, DamagedCallsAreRefusedWithAReason) {
    CreateUser();
    // In MessagePack 0xa3 announces a text of three bytes, so this is a valid argument. The cases
    // below spoil one part at a time.
    const std::string cipherText = client->cipher.Encrypt("\xa3Mia");
    const std::string base = client->cipher.Encrypt(ToMessagePack(client->base));
    RpcChannel channel("127.0.0.1:" + std::to_string(options.port));
    // Code and reason are both compared, since several kinds of damage share the code
    // InvalidArgument.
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
    // The body is valid MessagePack but was not encrypted.
    expectRefused(RpcResponse::InvalidArgument, "damaged", "\xa3Mia", headers);
    expectRefused(RpcResponse::InvalidArgument, "damaged", cipherText.substr(0, 20), headers);
    // Decrypts well, but 0xa9 announces nine bytes and three follow.
    expectRefused(RpcResponse::InvalidArgument, "damaged", encipher("\xa9Mia"), headers);
    // Each 0x91 opens an array with one element, so this nests 100,000 deep. A reader that calls
    // itself without a limit would run out of stack.
    expectRefused(RpcResponse::InvalidArgument, "damaged", encipher(std::string(100'000, '\x91')), headers);
    // One byte above the limit.
    expectRefused(RpcResponse::ResourceExhausted, "too large", std::string(FrontDoor::LargestBody + 1, 'x'), headers);
    EXPECT_EQ(GetUser().Profile->Nickname, "Player") << "and the server goes on";
}

} // namespace
