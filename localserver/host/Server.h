#pragma once
#include "engine/net/HttpServer.h"
#include "engine/net/RpcServer.h"
#include "localserver/host/FrontDoor.h"
#include "localserver/host/Hub.h"

#include <latch>

namespace LocalServer {

/// The whole server. It answers programs on this machine until it is destroyed.
class Server {
  public:
    struct Options {
        /// The folder of its database.
        std::filesystem::path home;
        /// The packed content.
        std::filesystem::path content;
        /// 0 takes the port of the previous run with this home if it is free, otherwise any.
        int port = 0;
        /// Where the clock starts; by default at the system's time.
        std::optional<DateTime> now;
        /// See `SetVeteran`.
        bool veteran = false;
        /// Other new accounts have just finished the tutorial, instead of beginning with it.
        bool skipsTutorial = false;
        /// The same seed gives the same draws and drops.
        uint64_t seed = 1;
        /// Lets a test answer or fail a call before the server sees it. Called on the server's threads.
        std::function<std::optional<RpcResponse>(const RpcRequest&)> interceptCall;
        /// Lets a test disturb the streams of hubs.
        HubHost::Interceptor interceptHub;
        /// Lets a test fail downloads.
        HttpServer::Hooks fileHooks;
    };
    explicit Server(const Options& options);

    /// The address that a client starts with.
    const std::string& Url() const { return _world.url; }
    int Port() const { return _calls.Port(); }
    Clock& GetClock() { return _world.clock; }
    /// The events follow each other week by week. Throws if there is none of this name.
    static int FindWeek(std::string_view event);
    /// Sets the clock to noon of the third day of a sample event, such as "poker", and returns that time.
    DateTime GoToEvent(std::string_view name);
    /// Sets the clock to a date, such as "2026-03-01 8:05", and returns it. Without a year it is that of the content.
    DateTime GoToDate(const std::string& text);

    /// Makes every account created from now on a veteran, with grown cards, full stocks and a history in each feature.
    void SetVeteran(bool isVeteran) { _world.makesVeterans = isVeteran; }
    /// Changes a stored player, for tests. The first account has the id 1. The client sees it when it next asks.
    void EditPlayer(int64_t id, const std::function<void(Player&)>& edit) { _frontDoor.EditPlayer(id, edit); }

  private:
    RpcResponse Answer(const RpcRequest& request);

    const decltype(Options::interceptCall) _interceptCall;
    World _world;
    FrontDoor _frontDoor;
    HubHost _hubs;
    std::latch _isOpen{1}; ///< holds calls back until the server knows its own address
    HttpServer _files;
    RpcServer _calls;
};

} // namespace LocalServer
