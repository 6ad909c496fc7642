#pragma once
#include "engine/net/Http.h"

#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>

namespace engine {

/// Serves a folder over HTTP on localhost, for tests and the local game server. It supports range requests, so
/// downloads can resume.
class HttpServer {
  public:
    /// Called on the threads of the connections.
    struct Hooks {
        /// Supplies a response instead of a file. The request's `url` is the path without the leading slash.
        std::function<std::optional<HttpResponse>(const HttpRequest&)> answer;
        /// Drops the connection after that many bytes of a file.
        std::function<std::optional<uint64_t>(const std::string& path)> cutAfter;
    };

    /// Port 0 lets the system choose.
    explicit HttpServer(std::filesystem::path folder, Hooks hooks = {}, int port = 0);
    /// Aborts transfers in progress.
    ~HttpServer();

    int Port() const;
    /// With a slash at the end.
    std::string Url() const { return "http://127.0.0.1:" + std::to_string(Port()) + "/"; }

  private:
    struct State;
    std::unique_ptr<State> _state;
};

} // namespace engine
