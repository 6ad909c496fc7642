/*
 * Answers callers that have no player yet: where the server is, whether it is there, and how to
 * create, enter or delete an account. Creating and logging in both end in `LogIn`, which opens the
 * session and keeps it in the visitor. A login token is what leads from a device back to its
 * account.
 */
#include "localserver/Refusal.h"
#include "localserver/Services.h"
#include "shared/services/IInitializeService.h"
#include "shared/services/ILoginService.h"
#include "shared/services/ISystemService.h"

// What is answered before somebody has logged in.

namespace LocalServer {
namespace {

// Loads the player from the store, so a new one must have been saved before. The time of the login
// is saved before the session opens.
LoginResponse LogIn(Visitor& visitor, int64_t id, std::string token) {
    PlayerStore& players = visitor.world.players;
    PlayerRecord player = players.Load(id);
    player.data.Profile->LastLoginAt = visitor.world.clock.Now();
    players.Save(id, player);
    visitor.session = players.OpenSession(id);
    return {.UserToken = std::move(token), .PlayerId = player.data.Profile->PlayerId};
}

// Turns an unknown token into a refusal, so that its callers always have an id to work with.
int64_t Find(Visitor& visitor, const std::string& token) {
    auto id = visitor.world.players.FindByLoginToken(token);
    if (!id)
        throw Refusal(ApiStatusCode::LoginTokenNotFound);
    return *id;
}

} // namespace

void Services::AddLogin() {
    visitors.On(&IInitializeService::InitializeAsync, [](Visitor& visitor, const DeviceRequest&) {
        return InitializeResponse{.MainServerUrl = visitor.world.url, .ResourceUrl = visitor.world.filesUrl};
    });

    visitors.On(&ISystemService::PingAsync, [](Visitor&) {});

    visitors.On(&ILoginService::CreateUserAndLoginAsync,
                [](Visitor& visitor, const DeviceRequest&, const std::string&) {
                    PlayerStore& players = visitor.world.players;
                    // The store assigns the id first, because the new player is made with it.
                    const int64_t id = players.Add();
                    players.Save(id, Player::MakeNew(id, visitor.world));
                    return LogIn(visitor, id, players.MakeLoginToken(id));
                });
    visitors.On(&ILoginService::LoginAsync,
                [](Visitor& visitor, const DeviceRequest&, const std::string& token, const std::string&) {
                    // The token stays valid and is handed back unchanged.
                    return LogIn(visitor, Find(visitor, token), token);
                });
    visitors.On(&ILoginService::DeleteUserAsync,
                [](Visitor& visitor, const std::string& token) { visitor.world.players.Remove(Find(visitor, token)); });
}

} // namespace LocalServer
