#pragma once
#include "engine/net/Http.h"
#include "engine/net/Rpc.h"
#include "framework/assetmanagement/ResourceList.h"
#include "localserver/host/Hub.h"

#include <mutex>
#include <optional>
#include <string>
#include <vector>

namespace Zav {

/// Intercepts the local server's calls: records them, and answers some of them instead of the server. The server's
/// threads call `Intercept`.
class ServerFaults {
  public:
    /// Fails the test for each rule that never matched, since its name is probably misspelt.
    ~ServerFaults();

    /// `method` is "IService/MethodAsync" or only "MethodAsync". A negative `times` means every time.
    void AddCall(std::string method, engine::RpcResponse answer, int times);
    /// For every path that contains `part`.
    void AddDownload(std::string part, int times);
    void Clear();
    /// Serves a file besides the sample content, with a revision above that of any earlier version.
    void AddFile(const std::string& path, std::string_view content);

    int CountCalls(const std::string& method) const;

    /// Disturbs the first account's stream to a room at its n-th message from now on; 0 for never.
    void SetRoomFault(LocalServer::HubFault fault, int message);
    /// Its messages since then, without heartbeats and scores.
    std::vector<std::string> RoomMessages() const;
    LocalServer::HubFault InterceptHub(int64_t userId, const std::string& message);

    std::optional<engine::RpcResponse> Intercept(const engine::RpcRequest& request);
    std::optional<engine::HttpResponse> Intercept(const engine::HttpRequest& request);

  private:
    struct Rule {
        std::string name;
        int timesLeft;
        std::optional<engine::RpcResponse> answer; ///< none for a download
        bool hasMatched = false;

        /// Uses the rule up once; false when it is spent.
        bool Take();
    };

    mutable std::mutex _mutex;
    std::vector<Rule> _rules;
    std::vector<std::string> _calls;
    std::vector<std::string> _roomMessages;
    LocalServer::HubFault _roomFault{};
    int _faultyMessage = 0;
    std::map<std::string, std::string> _files;    ///< by URL, as they are sent
    Zarodor::AssetManagement::ResourceList _list; ///< of all files; empty until one is added
};

} // namespace Zav
