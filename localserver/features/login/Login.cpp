/*
 * Creates, logs in and deletes accounts, and answers small requests around them, such as server
 * addresses, pings and consent to the terms. New and returning players both end up in `LogIn`,
 * which brings the account up to date, saves it and opens the session. Requests answered for a
 * `Visitor` find their account by login token where they need one, while the others are handed the
 * `Player`.
 */
#include "localserver/game/Accounts.h"
#include "localserver/game/Events.h"
#include "localserver/game/Feature.h"
#include "shared/services/IInitializeService.h"
#include "shared/services/ILoginService.h"
#include "shared/services/ISystemService.h"
#include "shared/services/IUserService.h"

namespace LocalServer {
namespace {

struct Terms {
    static constexpr std::string_view Key = "Terms";

    // Stays false until the client reports an agreement or `VeteranPrepared` sets it.
    bool isAgreed = false;

    FIELDS(isAgreed)
};

LoginResponse LogIn(Visitor& visitor, int64_t id, std::string token) {
    Player player(id, visitor.world);
    player.CatchUp();
    const LoggedIn login{player.now};
    // Every stamina's time goes through `Correct` before the event is emitted, so listeners
    // already see the result.
    for (auto& [category, stamina] : player.data.Staminas)
        login.Correct(stamina.LastModifiedDateTime);
    player.Emit(login);
    // Saves after the event, to keep what listeners changed, and before the session opens.
    player.Save();
    visitor.session = visitor.world.players.OpenSession(id);
    // A new account receives its new token here; a returning player gets back the one that was
    // sent.
    return {.UserToken = std::move(token), .PlayerId = player.data.Profile->PlayerId};
}

int64_t Find(Visitor& visitor, const std::string& token) {
    auto id = visitor.world.players.FindByLoginToken(token);
    // An unknown token is refused here, so callers can use the id without a check of their own.
    Require(id.has_value(), ApiStatusCode::LoginTokenNotFound);
    return *id;
}

void DeleteAccount(Visitor& visitor, const std::string& token) {
    Player player(Find(visitor, token), visitor.world);
    // Lets features remove what they keep about the player in shared state, as the birthday halls
    // do with wishes.
    player.Emit(AccountDeleted{});
    player.Save(); // what all players share
    // Comes last, because the listeners and `Save` still work with the account.
    visitor.world.players.Remove(player.id);
}

} // namespace

FEATURE(Login) {
    feature.AnswerVisitor(&IInitializeService::InitializeAsync, [](Visitor& visitor, const DeviceRequest&) {
        return InitializeResponse{.MainServerUrl = visitor.world.url,
                                  .ResourceUrl = visitor.world.filesUrl,
                                  .AppStoreUrl = visitor.world.filesUrl + "review/",
                                  .ServerId = visitor.world.players.ServerId()};
    });
    feature.AnswerVisitor(&ISystemService::PingAsync, [](Visitor&) {});

    feature.AnswerVisitor(&ILoginService::CreateUserAndLoginAsync,
                          [](Visitor& visitor, const DeviceRequest&, const std::string&) {
                              // The account must exist before a token can be made for its id. The
                              // login then follows in the same request, without a lookup by token.
                              const int64_t id = CreateAccount(visitor.world);
                              return LogIn(visitor, id, visitor.world.players.MakeLoginToken(id));
                          });
    feature.AnswerVisitor(&ILoginService::LoginAsync,
                          [](Visitor& visitor, const DeviceRequest&, const std::string& token, const std::string&) {
                              return LogIn(visitor, Find(visitor, token), token);
                          });
    feature.AnswerVisitor(&ILoginService::DeleteUserAsync, DeleteAccount);

    feature.Answer(&IUserService::GetFullUserInfoAsync, [](Player& player) { return player.data; });
    feature.Answer(&IUserService::PingNV4Async, [](Player&) {});

    feature.Answer(&IUserService::GetTermsOfServiceAgreementStatus,
                   [](Player& player) { return player.State<Terms>().isAgreed; });
    feature.Answer(&IUserService::UpdateTermsOfServiceAgreementStatus,
                   [](Player& player, bool isAgreed) { player.State<Terms>().isAgreed = isAgreed; });
    // A prepared veteran account counts as having agreed.
    feature.On<VeteranPrepared>([](Player& player, auto&) { player.State<Terms>().isAgreed = true; });

    // Analytics, which this server ignores.
    feature.Answer(&IUserService::ProcessStreamingSettingsAsync, [](Player&, bool) {});
    feature.Answer(&ISystemService::SendActionLogAsync, [](Player&, ActionLogType, int64_t) {});
}

} // namespace LocalServer
