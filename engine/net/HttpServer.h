#pragma once
#include "engine/net/Http.h"

#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>

namespace engine {

/// Hands out the files of a folder to programs on this machine: for tests and for the local game server. It understands
/// ranges, so that transfers can be resumed.
class HttpServer {
  public:
    /// Called on the threads of the connections.
    struct Hooks {
        /// Answers instead of a file. The request's `url` is the path without the first slash.
        std::function<std::optional<HttpResponse>(const HttpRequest&)> answer;
        /// Cuts the connection off after so many bytes of a file.
        std::function<std::optional<uint64_t>(const std::string& path)> cutAfter;
    };

    /// Port 0 lets the system choose.
    explicit HttpServer(std::filesystem::path folder, Hooks hooks = {}, int port = 0);
    /// Cuts off what is still being sent.
    ~HttpServer();

    int Port() const;
    /// With a slash at the end.
    std::string Url() const { return "http://127.0.0.1:" + std::to_string(Port()) + "/"; }

  private:
    struct State;
    std::unique_ptr<State> _state;
};

} // namespace engine
