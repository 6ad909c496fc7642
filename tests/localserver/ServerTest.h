#pragma once
#include "localserver/host/Server.h"
#include "tests/localserver/GameTest.h"

/// A running server with the small tables of `GameTest`, and a client that has not logged in. `Fill` replaces a table.
class ServerTest : public GameTest {
  protected:
    ServerTest() {
        Start();
        client = Connect();
    }

    /// Restarts the server on the same database.
    void Start() {
        server.reset();
        server.emplace(options);
        options.port = server->Port();
    }
    std::shared_ptr<TestClient> Connect() const { return std::make_shared<TestClient>(server->Url()); }
    /// The game's status code that the call is refused with.
    template <class T> Shared::ApiStatusCode RefusalOf(engine::Task<T> call) {
        return Shared::ApiStatusCode(StatusOf(std::move(call)));
    }

    LocalServer::Server::Options options{
        .home = engine::Folders::Home() / "server", .content = content, .skipsTutorial = true};
    std::optional<LocalServer::Server> server;
};
