/*
 * Checks how a client gets in: the address of the server can be asked for without a login,
 * creating a user logs the client in and returns a token, and that token later opens the same
 * account from another connection. An account has one logged-in client at a time, and the token
 * ends with the account.
 */
#include "shared/services/IInitializeService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

using LoginTest = ServerTest;

TEST_F(LoginTest, ANewPlayerHasWhatTheGameNeeds) {
    auto addresses = Run(IInitializeService{client}.InitializeAsync({}));
    EXPECT_EQ(addresses.MainServerUrl, "http://127.0.0.1:" + std::to_string(options.port));
    EXPECT_EQ(StatusOf(IUserService{client}.GetFullUserInfoAsync()), RpcResponse::Unauthenticated);

    EXPECT_EQ(CreateUser().PlayerId, "000000001");
    UserResponse user = GetUser();
    EXPECT_EQ(user.Profile->Id, 1);
    EXPECT_EQ(user.Stocks().at(Diamond), 100);
    // Two cards and two empty places, which are written as 0.
    EXPECT_THAT(user.MainDeck()->CardIds, testing::ElementsAre(11, 12, 0, 0));
    EXPECT_EQ(user.Staminas.at(StaminaCategory::Voltage).LastModifiedValue, 10);
}

TEST_F(LoginTest, OnlyItsOwnTokenLetsAPlayerIn) {
    const std::string token = CreateUser().UserToken;
    Run(IUserService{client}.EditNicknameAsync("Mia"));

    auto other = Connect();
    Run(ILoginService{other}.CreateUserAndLoginAsync({}, ""));
    EXPECT_EQ(StatusOf(ILoginService{other}.LoginAsync({}, "guess", "")), int(ApiStatusCode::LoginTokenNotFound));
    // The failed login leaves this client logged in as its own player, who still has the default
    // name.
    EXPECT_EQ(Run(IUserService{other}.GetFullUserInfoAsync()).Profile->Nickname, "Player");
    Run(ILoginService{other}.LoginAsync({}, token, ""));
    EXPECT_EQ(Run(IUserService{other}.GetFullUserInfoAsync()).Profile->Nickname, "Mia");
    EXPECT_EQ(StatusOf(IUserService{client}.GetFullUserInfoAsync()), RpcResponse::Unauthenticated)
        << "logged in elsewhere";

    Run(ILoginService{other}.DeleteUserAsync(token));
    EXPECT_EQ(StatusOf(ILoginService{other}.LoginAsync({}, token, "")), int(ApiStatusCode::LoginTokenNotFound));
}

} // namespace
