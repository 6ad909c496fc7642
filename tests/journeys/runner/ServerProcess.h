#pragma once
#include "client/Namespace.h"

#include <filesystem>
#include <string>
#include <sys/types.h>

namespace Zav {

/// The local server as a child process, for as long as the object lives. Processes forked meanwhile may command it.
class ServerProcess {
  public:
    /// `account` is an option of `zav-server` for its new accounts; null for none.
    ServerProcess(const std::filesystem::path& home, const char* account);
    ServerProcess(const ServerProcess&) = delete;
    ServerProcess& operator=(const ServerProcess&) = delete;
    ~ServerProcess() { Stop(); }

    const std::string& Url() const { return _url; }
    /// Returns what the server answers after "ok". Throws if it does not accept the command.
    std::string Command(const std::string& line);
    /// False if the server logged an error or crashed.
    bool Stop();

  private:
    std::string ReadLine();

    pid_t _id = 0;
    int _socket = -1; ///< its standard input and output
    std::string _url;
};

} // namespace Zav
