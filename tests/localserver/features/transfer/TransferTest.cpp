/*
 * Moves an account between two connections, by code and password or through a linked browser
 * account, and checks which tokens, codes and keys work after each step. The client called here
 * starts with the account, and there is the device that wants it. A transfer has two steps: a code
 * or a sign-in first yields a key, and a further call spends that key. The tests depend on their
 * order, since a new code, a transfer, a login or the passing of time each ends something that
 * worked before.
 */
#include "engine/core/Base64.h"
#include "engine/storage/Files.h"
#include "shared/services/ITransferService.h"
#include "tests/localserver/ServerTest.h"
#include "tests/support/Browser.h"

using namespace LocalServer;

namespace {

using enum ApiStatusCode;

struct TransferTest : ServerTest {
    // Fetches the address, signs in under the given name and reads the result from the returned
    // link: what follows the first '=' is Base64url text around a MessagePack record. An empty
    // name gives a sign-in that fails to authorize.
    SNSDeepLinkData SignIn(engine::Task<std::string> url, const std::string& name) {
        const std::string link = Run(engine::SignInWithBrowserAsync(Run(std::move(url)), name));
        return engine::FromMessagePack<SNSDeepLinkData>(*engine::FromBase64Url(link.substr(link.find('=') + 1)));
    }

    // Members are initialized in the order of their declaration: the account exists before the
    // second connection is made, and other must stand above there, which is built from it.
    const std::string token = CreateUser().UserToken;
    const std::shared_ptr<TestClient> other = Connect();
    ITransferService here{client}, there{other};
};

TEST_F(TransferTest, ACodeMovesTheAccountOnceAndLocksTheOldDeviceOut) {
    // Refused are 7 characters, 17 characters and a space. The password used from here on has 11
    // letters and digits.
    for (const char* weak : {"seven77", "seventeen17letter", "with space"})
        EXPECT_EQ(RefusalOf(here.CreateTransferCodeAsync(weak, TransferType::Code)), ConditionNotSatisfied) << weak;
    const std::string replaced = Run(here.CreateTransferCodeAsync("lighthouse7", TransferType::Code));
    // The second code replaces the first. Both have the same password, so the refusal of the first
    // one below is due to the code alone.
    const std::string code = Run(here.CreateTransferCodeAsync("lighthouse7", TransferType::Code));
    // Searches the files that lie directly in the server's home for the code and the password,
    // neither of which may be stored as readable text.
    for (const auto& file : std::filesystem::directory_iterator(options.home))
        for (const std::string& secret : {code, std::string("lighthouse7")})
            EXPECT_EQ(engine::ReadFile(file).find(secret), std::string::npos) << file;

    EXPECT_EQ(RefusalOf(there.GetTransferUserInfoByCodeAsync(replaced, "lighthouse7", "")), TransferCodeNotFound);
    EXPECT_EQ(RefusalOf(there.GetTransferUserInfoByCodeAsync(code, "Lighthouse7", "")), TransferCodeNotFound);
    EXPECT_EQ(RefusalOf(here.GetTransferUserInfoByCodeAsync(code, "lighthouse7", token)), TransferSameAccountDenied);
    const auto first = Run(there.GetTransferUserInfoByCodeAsync(code, "lighthouse7", ""));
    // Two keys are taken from one code before either is spent. The first one moves the account;
    // used again, it is unknown, while the second is still known but fails because the account has
    // moved.
    const auto second = Run(there.GetTransferUserInfoByCodeAsync(code, "lighthouse7", ""));

    const std::string newToken = Run(there.TransferAsync(first.TransactionKey));
    EXPECT_EQ(RefusalOf(there.TransferAsync(first.TransactionKey)), TransferTokenNotFound);
    EXPECT_EQ(RefusalOf(there.TransferAsync(second.TransactionKey)), TransferTransactionFailed);
    // The old device loses both its running session and the token with which it could log in
    // again.
    EXPECT_EQ(StatusOf(here.GetTransferStatusAsync()), RpcResponse::Unauthenticated);
    EXPECT_EQ(RefusalOf(ILoginService{client}.LoginAsync({}, token, "")), LoginTokenNotFound);
    EXPECT_EQ(Run(ILoginService{other}.LoginAsync({}, newToken, "")).PlayerId, "000000001");
    EXPECT_EQ(RefusalOf(there.GetTransferUserInfoByCodeAsync(code, "lighthouse7", "")), TransferCodeNotFound);
}

TEST_F(TransferTest, TheCodeStillWorksIfTheNewDeviceHasLostTheAccount) {
    const std::string code = Run(here.CreateTransferCodeAsync("lighthouse7", TransferType::Code));
    // Each call exchanges the code for a fresh key and spends it, so calling it twice shows
    // whether the code outlives a transfer.
    const auto move = [&] {
        return Run(
            there.TransferAsync(Run(there.GetTransferUserInfoByCodeAsync(code, "lighthouse7", "")).TransactionKey));
    };
    move(); // the new device ends before it has stored the token
    // The login with the new token is what ends the code: the transfer before it left the code
    // valid, and the check after it finds the code gone.
    Run(ILoginService{other}.LoginAsync({}, move(), ""));
    EXPECT_EQ(RefusalOf(there.GetTransferUserInfoByCodeAsync(code, "lighthouse7", "")), TransferCodeNotFound);
}

TEST_F(TransferTest, ALinkIsTakenFromAnotherAccountOnlyAfterItsConfirmation) {
    constexpr auto X = TransferType::Twitter;
    EXPECT_EQ(SignIn(there.GetTransferRequestUrlAsync(X), "mia").StatusCode, int(TransferUserNotFound));
    EXPECT_EQ(SignIn(here.GetRegisterRequestUrlAsync(X), "").StatusCode, int(TransferAuthorizeFailed));
    // Nobody holds the link yet, so it is made at once and there is no other user to confirm
    // against.
    EXPECT_FALSE(SignIn(here.GetRegisterRequestUrlAsync(X), "mia").RegisterOverwriteUserInfo);

    const std::string otherToken = Run(ILoginService{other}.CreateUserAndLoginAsync({}, "")).UserToken;
    // The name is linked to the first account, so the answer carries a key instead of making the
    // link. Until that key is confirmed, the first account keeps its one link.
    const std::string key =
        SignIn(there.GetRegisterRequestUrlAsync(X), "mia").RegisterOverwriteUserInfo->TransactionKey;
    EXPECT_EQ(Run(here.GetTransferStatusAsync()).ServiceIds.size(), 1u);
    EXPECT_EQ(RefusalOf(there.TransferAsync(key)), TransferTokenNotFound) << "a key is good for its own step only";
    Run(there.ContinueRegisterTransferAsync(key));
    EXPECT_EQ(Run(there.GetTransferStatusAsync()).ServiceIds.at(X), "mia");
    // The confirmation has moved the link, so the first account has none left to remove.
    EXPECT_EQ(RefusalOf(here.DeregisterTransferAsync(X)), TransferUserNotFound);

    const auto late = SignIn(here.GetTransferRequestUrlAsync(X), "mia");
    // The data from the sign-in is valid for a limited time, and after 3600 seconds it is refused.
    server->GetClock().Advance(TimeSpan::FromSeconds(3600));
    EXPECT_EQ(RefusalOf(here.GetTransferUserInfoByTokenAsync(late.SNSTransferData[0], token)), TransferTokenNotFound);
    // Deleting the account that holds the link frees it, so the same sign-in finds no user.
    Run(ILoginService{other}.DeleteUserAsync(otherToken));
    EXPECT_EQ(SignIn(here.GetTransferRequestUrlAsync(X), "mia").StatusCode, int(TransferUserNotFound));
}

} // namespace
