#include "client/api/RpcException.h"
#include "client/data/account/LoginSaveData.h"
#include "client/scenes/title/TitlePresenter.h"
#include "framework/popup/PopupElements.h"
#include "shared/services/ILoginService.h"
#include "shared/services/IUserService.h"
#include "tests/client/api/GameServer.h"
#include "tests/support/ShellTest.h"

#include <gmock/gmock.h>

namespace Zav {
namespace {

struct LoginTest : ShellTest {
    LoginTest() {
        server.answers.On(&ILoginService::LoginAsync,
                          [&](GameServer::Call&, DeviceRequest, const std::string& token, const std::string&) {
                              if (token != known)
                                  throw GameServer::Refusal{int(ApiStatusCode::LoginTokenNotFound)};
                              return LoginResponse{.PlayerId = "returned"};
                          });
        server.answers.On(&ILoginService::CreateUserAndLoginAsync, [&](GameServer::Call&, DeviceRequest, std::string) {
            return LoginResponse{.UserToken = known = "token of " + std::to_string(++count), .PlayerId = "new"};
        });
        Run([&](Held) { return ApiClient::InitializeAsync(server.Url()); });
    }
    /// Whether it succeeded. A question is answered with a button, counted from the left.
    bool Login(int answer = -1) {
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

    known = "gone to another device";
    EXPECT_FALSE(Login(0)) << "not given up";
    EXPECT_EQ(LoginSaveData::Load().Token(), "token of 1");
    EXPECT_TRUE(Login(1));
    EXPECT_EQ(LoginSaveData::Load().Token(), "token of 2");
}

TEST_F(LoginTest, AnAccountInTheMiddleOfTheOldTutorialIsDeleted) {
    server.answers.On(&IUserService::GetFullUserInfoAsync, [](GameServer::Call&) {
        UserResponse user;
        user.TutorialPhase = TutorialPhase::FinishLive;
        return user;
    });
    std::string deleted;
    server.answers.On(&ILoginService::DeleteUserAsync, [&](GameServer::Call&, std::string token) { deleted = token; });
    Run([&](Held) -> Task<> {
        auto enter = TitlePresenter::EnterAsync();
        co_await UntilPopupIsOpen();
        EXPECT_EQ(deleted, "") << "the player is told first";
        Buttons().at(0)->Button().Click();
        EXPECT_THROW(co_await enter, OperationCanceled);
        co_await Until([] { return bool(Scenes::Find<TitlePresenter>()); });
    });
    EXPECT_EQ(deleted, "token of 1");
    EXPECT_EQ(LoginSaveData::Load().Token(), "");
}

} // namespace
} // namespace Zav
