/*
 * Checks how the device logs in and keeps its accounts apart. LoginTest uses a scripted server
 * that knows a single token, which allows a look at a refused login and the question it raises.
 * SeveralServersTest instead runs real local servers one after the other, with a simulated restart
 * of the game in between, and compares the name of the account and the data stored on the device
 * for it. Since the servers share an address, the address cannot tell which account belongs to
 * which of them.
 */
#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/data/account/LoginSaveData.h"
#include "client/data/account/PerLogin.h"
#include "client/data/music/MovieModeSaveData.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "client/scenes/title/TitlePresenter.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Preferences.h"
#include "framework/popup/PopupElements.h"
#include "framework/savedata/SaveDataOwner.h"
#include "localserver/host/Server.h"
#include "localserver/store/PlayerStore.h"
#include "shared/services/ILoginService.h"
#include "shared/services/IUserService.h"
#include "tests/client/api/GameServer.h"
#include "tests/support/GameFixture.h"
#include "tests/support/SampleContent.h"

#include <gmock/gmock.h>

namespace Zav {
namespace {

using Zarodor::SaveData::SaveDataOwner;

// A server with a single valid token, `known`. A login with any other is refused, and creating an
// account replaces `known` with a new token.
struct LoginTest : ShellTest {
    LoginTest() {
        server.answers.On(&ILoginService::LoginAsync,
                          [&](GameServer::Call&, DeviceRequest, const std::string& token, const std::string&) {
                              if (token != known)
                                  throw GameServer::Refusal{int(ApiStatusCode::LoginTokenNotFound)};
                              // The answer holds no token of its own, so the device has to keep
                              // the one it has instead of storing an empty one.
                              return LoginResponse{.PlayerId = "returned"};
                          });
        server.answers.On(&ILoginService::CreateUserAndLoginAsync, [&](GameServer::Call&, DeviceRequest, std::string) {
            // Sets the valid token and sends it in one step. The accounts are told apart by their
            // number: the first gets \"token of 1\", the second \"token of 2\".
            return LoginResponse{.UserToken = known = "token of " + std::to_string(++count), .PlayerId = "new"};
        });
        Run([&](Held) { return ApiClient::InitializeAsync(server.Url()); });
    }
    /// Whether it succeeded. A question is answered with a button, counted from the left.
    bool Login(int answer = -1) {
        // The login is started before the popup is awaited, as it is the login that opens the
        // question and then waits for the click. With the default of -1 no question is expected. A
        // refusal for an unknown token becomes false; a different RpcException also fails the
        // test.
        bool hasSucceeded = true;
        Run([&](Held) -> Task<> {
            auto login = LoginSaveData::LoginAsync();
            if (answer >= 0) {
                co_await UntilPopupIsOpen();
                Buttons().at(answer)->Button().Click();
            }
            try {
                co_await login;
            } catch (const RpcException& error) {
                EXPECT_TRUE(error.Is(ApiStatusCode::LoginTokenNotFound));
                hasSucceeded = false;
            }
        });
        return hasSucceeded;
    }

    GameServer server;
    // Empty until the first account is created. Tests change it to make the token of the device
    // invalid.
    std::string known;
    int count = 0;
};

TEST_F(LoginTest, ADeviceKeepsItsAccountUntilItsPlayerGivesItUp) {
    EXPECT_TRUE(Login());
    EXPECT_EQ(LoginSaveData::Load().Token(), "token of 1");
    EXPECT_EQ(LoginSaveData::Load().PlayerId(), "new");
    EXPECT_TRUE(Login());
    EXPECT_EQ(LoginSaveData::Load().Token(), "token of 1") << "an answer without a token keeps it";
    EXPECT_EQ(LoginSaveData::Load().PlayerId(), "returned");

    // The token on the device no longer matches, so the server refuses it and the player is asked.
    // The first button keeps the old token and the login fails. The second creates another
    // account, the second of this server, hence \"token of 2\".
    known = "gone to another device";
    EXPECT_FALSE(Login(0)) << "not given up";
    EXPECT_EQ(LoginSaveData::Load().Token(), "token of 1");
    EXPECT_TRUE(Login(1));
    EXPECT_EQ(LoginSaveData::Load().Token(), "token of 2");
}

TEST_F(LoginTest, AnAccountInTheMiddleOfTheOldTutorialIsDeleted) {
    server.answers.On(&IUserService::GetFullUserInfoAsync, [](GameServer::Call&) {
        // The account is new to the device, but the server reports a phase of the old tutorial for
        // it.
        UserResponse user;
        user.TutorialPhase = TutorialPhase::FinishLive;
        return user;
    });
    std::string deleted;
    server.answers.On(&ILoginService::DeleteUserAsync, [&](GameServer::Call&, std::string token) { deleted = token; });
    // The order is what counts: the popup opens while nothing is deleted, the click deletes the
    // account, entering is cancelled, and the title is there again.
    Run([&](Held) -> Task<> {
        auto enter = TitlePresenter::EnterAsync();
        co_await UntilPopupIsOpen();
        EXPECT_EQ(deleted, "") << "the player is told first";
        Buttons().at(0)->Button().Click();
        EXPECT_THROW(co_await enter, OperationCanceled);
        co_await Until([] { return bool(Scenes::Find<TitlePresenter>()); });
    });
    EXPECT_EQ(deleted, "token of 1");
    // The token is removed from the device too, or the next login would present an account that no
    // longer exists.
    EXPECT_EQ(LoginSaveData::Load().Token(), "");
}

/// This device plays at several servers, of which one runs at a time. Each is found at the address of the one before.
struct SeveralServersTest : GameFixture {
    SeveralServersTest() : GameFixture({.account = GameSetup::Account::None}) {}

    /// Starts the game and a server anew.
    void Connect(const std::string& name) {
        // What is stored is closed and read again, so the new connection sees what a restarted
        // game would see and nothing that was left in memory.
        Preferences::Close();
        LoginScope.End();
        LoginSaveData::Instance() = LoginSaveData::Load();
        // The port is read before the old server goes, and the old one goes before the new one
        // starts, as both use the same port. The first server asks for port 0, which lets the
        // system choose a free one.
        const int port = running ? running->Port() : 0;
        running.reset();
        // The home folder is named after the server, so connecting to the same name again finds
        // the same players.
        running.emplace(LocalServer::Server::Options{.home = Folders::Home() / name,
                                                     .content = SampleContent::Folder(),
                                                     .port = port,
                                                     .now = Server().GetClock().Now(),
                                                     .skipsTutorial = true});
        LoginSaveData::InitUrl = running->Url();
        Run(LoginSaveData::ConnectAsync());
    }
    /// Also logs in, without any question. Returns the name of the account, and how many songs have their video on.
    std::pair<std::string, size_t> Enter(const std::string& server) {
        Connect(server);
        Run(TitlePresenter::EnterAsync());
        return {Player::Data()->Profile->Nickname, MovieModeSaveData::Instance().OnMusicIds.size()};
    }
    // Changes something on the server, the nickname, and something on the device, the two songs
    // with video. Enter returns both, so a mix of two accounts would show.
    void Become(const std::string& name) {
        Run(ApiClient::Create<IUserService>().EditNicknameAsync(name));
        MovieModeSaveData::Instance().OnMusicIds = {1, 2};
        MovieModeSaveData::Instance().Save();
    }

    std::optional<LocalServer::Server> running;
    // The path is the same for whichever account is in use, so the contents of the file tell whose
    // pictures are in place.
    const std::filesystem::path thumbnail = Folders::PersistentData() / "deck_thumbnails/1.png";
    // What Enter returns for a fresh account and for those that Become has renamed. The 2 is the
    // number of songs that Become switches on.
    const std::pair<std::string, size_t> newcomer{"Player", 0}, mia{"Mia", 2}, tom{"Tom", 2};
};

TEST_F(SeveralServersTest, EachServerKeepsItsAccount) {
    EXPECT_EQ(Enter("own"), newcomer);
    Become("Mia");
    EXPECT_EQ(Enter("friend"), newcomer);
    Become("Tom");
    EXPECT_EQ(Enter("own"), mia);
    EXPECT_EQ(Enter("friend"), tom);

    // Latency is a setting that the accounts share. It is saved while Tom is in use and has to
    // outlive his deletion.
    Option::Current().Latency = 20;
    Option::Current().Save();
    // The server deletes the account first, while the login is still valid. Then the scope of the
    // login ends and the device forgets the token.
    Run(LoginSaveData::DeleteUserAccountAsync());
    LoginScope.End();
    LoginSaveData::Instance().ForgetAccount();
    EXPECT_EQ(Enter("friend"), newcomer);
    EXPECT_EQ(Enter("own"), mia);
    EXPECT_EQ(Option::Current().Latency, 20) << "the other account needs it";
}

TEST_F(SeveralServersTest, NothingAtAnotherServerHidesOrDeletesThePicturesOfAnAccount) {
    Enter("own");
    WriteFileSafely(thumbnail, "Mia's");

    // Connects without logging in, so the game stands at the title of the other server.
    Connect("friend");
    const auto preferences = Folders::Home() / "preferences";
    // Read before Close, and written back after it, so that anything Close stores is undone, as if
    // it had not run. The copy in preferences.last goes as well, so it cannot stand in for the
    // file.
    const std::string saved = ReadFile(preferences);
    Preferences::Close();
    WriteFileSafely(preferences, saved); // the game was killed at the title
    std::filesystem::remove(Folders::Home() / "preferences.last");
    Connect("own");
    EXPECT_EQ(ReadFile(thumbnail), "Mia's");

    Enter("friend");
    // Deletes the data of the account at \"friend\". The pictures of the account at \"own\" are
    // not in use at that moment and have to survive.
    TitlePresenter::DeleteAccountCallback();
    Connect("own");
    EXPECT_EQ(ReadFile(thumbnail), "Mia's");
}

TEST_F(SeveralServersTest, ACopyOfAServerHasACopyOfTheAccount) {
    // The server is stopped before its files are copied. BecomeCopy then marks the store of the
    // copy, so that the device can tell the two servers apart although their players are the same.
    const auto copy = [this](const std::string& from, const std::string& to) {
        running.reset();
        std::filesystem::copy(Folders::Home() / from, Folders::Home() / to);
        LocalServer::PlayerStore(Folders::Home() / to / "players.db").BecomeCopy();
    };
    EXPECT_EQ(Enter("own"), newcomer);
    // Taken while the account still had its first name, so this copy and the later one both
    // descend from the same account.
    copy("own", "early copy");
    EXPECT_EQ(Enter("own"), newcomer);
    Become("Mia");
    WriteFileSafely(thumbnail, "Mia's");
    copy("own", "copy");
    // Takes the owner's name from the data on the device. The copy is the first to meet it in this
    // state and has to find Mia's data.
    SaveDataOwner::Rename(""); // the account is from before servers had an id
    EXPECT_EQ(Enter("copy"), mia);
    Become("Tom");
    WriteFileSafely(thumbnail, "Tom's");
    // Renaming the account at the copy and replacing its picture must not reach the original.
    EXPECT_EQ(Enter("own"), mia);
    EXPECT_EQ(ReadFile(thumbnail), "Mia's");
    EXPECT_EQ(Enter("friend"), newcomer);
    // A newcomer sees no picture, although others have one stored at the same path.
    EXPECT_FALSE(exists(thumbnail));
    EXPECT_EQ(Enter("copy"), tom);
    EXPECT_EQ(ReadFile(thumbnail), "Tom's");

    // The account is deleted at the copy without having been entered there since. That has to
    // spare the original, from which the copy came.
    Connect("early copy");
    Run(LoginSaveData::DeleteUserAccountAsync());
    LoginScope.End();
    LoginSaveData::Instance().ForgetAccount();
    EXPECT_EQ(Enter("early copy"), newcomer);
    EXPECT_EQ(Enter("own"), mia);
}

TEST_F(SeveralServersTest, AnAccountFromBeforeServersHadAnIdWaitsForItsOwn) {
    Enter("own");
    Become("Mia");
    // The data now names no server. \"friend\" must not take it over, and an account that is
    // handed over at \"another\" must not overwrite it. It waits until \"own\" is entered, whose
    // account it is.
    SaveDataOwner::Rename("");
    EXPECT_EQ(Enter("friend"), newcomer);
    Connect("another");
    LoginSaveData::ReplaceAccount("handed over by another device");
    EXPECT_EQ(Enter("own"), mia);
    EXPECT_EQ(Enter("friend"), newcomer);
    // Entered a second time, since the data has found its owner by then and has to stay with it
    // after a further visit elsewhere.
    EXPECT_EQ(Enter("own"), mia);
}

} // namespace
} // namespace Zav
