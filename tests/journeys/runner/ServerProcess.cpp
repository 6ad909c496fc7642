/*
 * Starts `zav-server` as a child process and talks to it line by line over a socket pair that
 * serves as its standard input and output. The first line it prints is taken as its URL, so the
 * constructor returns only once the server has spoken. After that each command gets one answer
 * line, until `Stop` ends the process and reports its exit status.
 */
#include "tests/journeys/runner/ServerProcess.h"

#include "engine/storage/FileHandle.h"

#include <csignal>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

namespace Zav {

ServerProcess::ServerProcess(const std::filesystem::path& home, const char* account) {
    const auto program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("zav-server");
    int ends[2];
    if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends) || (_id = fork()) < 0)
        throw SystemError("cannot start the server");
    if (_id == 0) {
        dup2(ends[1], STDIN_FILENO);
        dup2(ends[1], STDOUT_FILENO);
        execl(program.c_str(), program.c_str(), "--headless", "--commands", "--event", "bingo", "--home", home.c_str(),
              account, nullptr);
        _exit(1);
    }
    // While this process held a copy of the child's end, `ReadLine` would never see the stream end
    // if the server died, and would wait forever.
    close(ends[1]);
    _socket = ends[0];
    _url = ReadLine();
}

std::string ServerProcess::ReadLine() {
    std::string line; // the server says one line at a time
    char part[65536];
    for (ssize_t length; (length = read(_socket, part, sizeof part)) > 0;) {
        line.append(part, size_t(length));
        if (line.back() == '\n') {
            line.pop_back();
            return line;
        }
    }
    throw Error("zav-server has ended, or was not built");
}

std::string ServerProcess::Command(const std::string& line) {
    const std::string text = line + '\n';
    if (send(_socket, text.data(), text.size(), MSG_NOSIGNAL) < 0)
        throw SystemError("cannot reach the server");
    const std::string answer = ReadLine();
    if (!answer.starts_with("ok"))
        throw Error(answer);
    // "ok 12" gives "12". A bare "ok" gives an empty string, as `substr(3)` on two characters
    // would throw.
    return answer.substr(std::min<size_t>(answer.size(), 3));
}

bool ServerProcess::Stop() {
    if (_id <= 0)
        return true;
    kill(_id, SIGTERM);
    close(_socket);
    int status = 0;
    // Clearing the id makes a second call, such as the destructor's, return at once instead of
    // signalling a process that is already gone.
    waitpid(std::exchange(_id, 0), &status, 0);
    return status == 0;
}

} // namespace Zav
