/*
 * Answers HTTP requests on the loopback interface, with one thread that accepts connections and a
 * detached thread for each connection. That thread reads a request, answers it from the hook or
 * else from a file, and repeats until either step returns false. The threads share the state,
 * whose mutex guards the list of open sockets. The destructor depends on that list: it shuts the
 * sockets down and waits until their threads have removed them.
 */
#include "engine/net/HttpServer.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"

#include <arpa/inet.h>
#include <atomic>
#include <charconv>
#include <condition_variable>
#include <csignal>
#include <fcntl.h>
#include <mutex>
#include <netinet/tcp.h>
#include <set>
#include <sys/sendfile.h>
#include <sys/socket.h>
#include <sys/stat.h>
#include <thread>
#include <unistd.h>

namespace engine {
namespace {

constexpr size_t LongestHead = 64 << 10;
constexpr uint64_t LongestBody = 64 << 20;

/// Buffers the bytes received on one connection.
class Connection {
  public:
    explicit Connection(int socket) : _socket(socket) {}

    /// Returns false when the client disconnected or sent an invalid request.
    bool Receive(HttpRequest& request) {
        size_t end;
        while ((end = _received.find("\r\n\r\n")) == std::string::npos)
            if (_received.size() > LongestHead || !ReceiveMore())
                return false;
        // Keeps the line break of the last header, so that each line in the head ends with one and
        // the loop below finds it.
        std::string head = _received.substr(0, end + 2);
        _received.erase(0, end + 4);

        const size_t space = head.find(' ');
        const size_t space2 = head.find(' ', space + 1);
        size_t line = head.find("\r\n");
        // In "GET /a HTTP/1.1" the spaces are at 3 and 6 and the line ends at 15. A second space
        // beyond that belongs to a header, so the request line is incomplete.
        if (space2 == std::string::npos || space2 > line)
            return false;
        request = {.url = Decode(head.substr(space + 1, space2 - space - 1)), .method = head.substr(0, space)};
        for (line += 2; line < head.size(); line = head.find("\r\n", line) + 2) {
            const size_t colon = head.find(':', line);
            const size_t value = head.find_first_not_of(' ', colon + 1);
            if (colon == std::string::npos)
                return false;
            request.headers[head.substr(line, colon - line)] = head.substr(value, head.find("\r\n", value) - value);
        }
        return ReceiveBody(request);
    }

    // The system may take only a part of the bytes, so this repeats with the rest. `MSG_NOSIGNAL`
    // turns a disconnect into an error instead of a signal that could end the process.
    bool Send(std::string_view bytes, int flags = 0) {
        while (!bytes.empty()) {
            ssize_t count = send(_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL | flags);
            if (count <= 0)
                return false;
            bytes.remove_prefix(size_t(count));
        }
        return true;
    }

    // The call advances `from` itself. It returns 0 if the file has become shorter; the promised
    // length is then out of reach, and the connection must close.
    bool SendFile(int file, off_t from, off_t end) {
        while (from < end)
            if (sendfile(_socket, file, &from, size_t(end - from)) <= 0)
                return false;
        return true;
    }

  private:
    bool ReceiveMore() {
        char bytes[16 << 10];
        ssize_t count = recv(_socket, bytes, sizeof bytes, 0);
        if (count > 0)
            _received.append(bytes, size_t(count));
        return count > 0;
    }

    bool ReceiveBody(HttpRequest& request) {
        auto length = request.headers.find("Content-Length");
        if (length == request.headers.end())
            return true;
        uint64_t size = 0;
        std::from_chars(length->second.data(), length->second.data() + length->second.size(), size);
        // The size is checked before the body is awaited. A client that sends Expect may hold the
        // body back until it gets this interim response, and the read below would stall without
        // it.
        if (size > LongestBody || (request.headers.contains("Expect") && !Send("HTTP/1.1 100 Continue\r\n\r\n")))
            return false;
        while (_received.size() < size)
            if (!ReceiveMore())
                return false;
        request.body = _received.substr(0, size);
        _received.erase(0, size);
        return true;
    }

    /// The path in a URL, without its leading slash and its query.
    static std::string Decode(std::string_view address) {
        // The query goes before decoding, so an encoded question mark stays in the path.
        address = address.substr(0, address.find('?'));
        address.remove_prefix(std::min(address.size(), address.find_first_not_of('/')));
        std::string path;
        for (size_t i = 0; i < address.size(); ++i) {
            unsigned char c = 0;
            // Both characters must be hex digits: "a%20b" becomes "a b", while "%4g" stays as it
            // is.
            if (address[i] == '%' && i + 2 < address.size() &&
                std::from_chars(&address[i + 1], &address[i + 1] + 2, c, 16).ptr == &address[i + 1] + 2) {
                path += char(c);
                i += 2;
            } else
                path += address[i];
        }
        return path;
    }

    int _socket;
    std::string _received;
};

std::string Head(int status, const HttpHeaders& headers, uint64_t length) {
    std::string head = "HTTP/1.1 " + std::to_string(status) + " \r\nContent-Length: " + std::to_string(length) + "\r\n";
    for (const auto& [name, value] : headers)
        head += name + ": " + value + "\r\n";
    return head + "\r\n";
}

/// Parses "bytes=FIRST-LAST", "bytes=FIRST-" or "bytes=-COUNT", and returns the first byte and the one after the last.
std::pair<uint64_t, uint64_t> ParseRange(std::string_view range, uint64_t size) {
    const size_t equals = range.find('='), dash = range.find('-');
    if (equals == std::string_view::npos || dash == std::string_view::npos)
        return {0, size};
    auto number = [](std::string_view digits) {
        uint64_t value = 0;
        const bool isNumber = std::from_chars(digits.data(), digits.data() + digits.size(), value).ec == std::errc();
        return isNumber ? std::optional(value) : std::nullopt;
    };
    const auto first = number(range.substr(equals + 1, dash - equals - 1)), last = number(range.substr(dash + 1));
    // With a size of 2000, "bytes=-500" gives 1500 and 2000. A count above the size gives the
    // whole file, and a missing one an empty range.
    if (!first)
        return {size - std::min(size, last.value_or(0)), size};
    // With a size of 2000, "bytes=0-99" gives 0 and 100. The first byte may lie beyond the end,
    // which the caller must check.
    return {*first, last ? std::min(size, *last + 1) : size};
}

} // namespace

struct HttpServer::State {
    std::filesystem::path folder;
    Hooks hooks;
    FileHandle listener;
    std::thread accepting;
    std::atomic<bool> isEnding = false;

    std::mutex mutex;
    std::condition_variable connectionEnded;
    std::set<int> connections;

    void Accept() {
        while (!isEnding) {
            const int socket = accept4(listener.Get(), nullptr, nullptr, SOCK_CLOEXEC);
            if (socket < 0 || !StartServing(socket)) // out of descriptors or threads, until a connection ends
                std::this_thread::sleep_for(std::chrono::milliseconds(isEnding ? 0 : 20));
        }
    }

    bool StartServing(int socket) {
        // Held until the socket is listed. Otherwise the thread could end and remove it first, and
        // the late entry would keep the destructor waiting forever.
        std::lock_guard lock(mutex);
        try {
            std::thread([this, socket] { Serve(FileHandle(socket)); }).detach();
        } catch (const std::system_error&) {
            close(socket);
            return false;
        }
        connections.insert(socket);
        return true;
    }

    void Serve(FileHandle socket) {
        // Blocks the signal for this thread only, since `sendfile` has no flag against it; the
        // call then fails instead.
        sigset_t pipe;
        sigemptyset(&pipe);
        sigaddset(&pipe, SIGPIPE); // a client may disconnect while a file is sent
        pthread_sigmask(SIG_BLOCK, &pipe, nullptr);
        const int yes = 1;
        setsockopt(socket.Get(), IPPROTO_TCP, TCP_NODELAY, &yes, sizeof yes);

        Connection connection(socket.Get());
        HttpRequest request;
        while (connection.Receive(request) && Answer(connection, request))
            ;
        std::lock_guard lock(mutex);
        connections.erase(socket.Get());
        socket = {}; // under the lock, so that the descriptor is not reused while it is still in the list
        // The lock also keeps the destructor from finishing, and so from destroying the condition
        // variable, during this call.
        connectionEnded.notify_all();
    }

    /// Returns false when the connection must close.
    bool Answer(Connection& connection, const HttpRequest& request) {
        std::optional<HttpResponse> answer;
        try {
            answer = hooks.answer ? hooks.answer(request) : std::nullopt;
        } catch (const std::exception& error) {
            Log::Warning("the server failed at " + request.url + ": " + error.what());
            answer = HttpResponse{.status = 500};
        }
        if (answer)
            return connection.Send(Head(answer->status, answer->headers, answer->body.size()) + answer->body);

        FileHandle file;
        struct stat info = {};
        try {
            file = FileHandle(open(PathInside(folder, request.url).c_str(), O_RDONLY | O_CLOEXEC));
            // Running out of descriptors is temporary, so it must not look like a missing file.
            if (!file && (errno == EMFILE || errno == ENFILE))
                return connection.Send(Head(503, {}, 0));
        } catch (const Error&) { // the path leads out of the folder
        }
        if (!file || fstat(file.Get(), &info) || !S_ISREG(info.st_mode))
            return connection.Send(Head(404, {}, 0));

        const uint64_t size = uint64_t(info.st_size);
        // Built so that a replaced or rewritten file gets another tag: inode 12, modified at 50 s
        // and 7 ns, with 2000 bytes gives "12-50.7-2000".
        const std::string tag = "\"" + std::to_string(info.st_ino) + "-" + std::to_string(info.st_mtim.tv_sec) + "." +
                                std::to_string(info.st_mtim.tv_nsec) + "-" + std::to_string(size) + "\"";
        HttpHeaders headers{{"ETag", tag}, {"Accept-Ranges", "bytes"}};
        uint64_t first = 0, end = size;
        auto range = request.headers.find("Range");
        auto condition = request.headers.find("If-Range");
        // If the client's tag is outdated, it gets the whole file with status 200, so that a
        // resumed download does not join two versions.
        const bool isPart =
            range != request.headers.end() && (condition == request.headers.end() || condition->second == tag);
        if (isPart) {
            std::tie(first, end) = ParseRange(range->second, size);
            if (first >= end) {
                headers["Content-Range"] = "bytes */" + std::to_string(size);
                return connection.Send(Head(416, headers, 0));
            }
            headers["Content-Range"] =
                "bytes " + std::to_string(first) + "-" + std::to_string(end - 1) + "/" + std::to_string(size);
        }
        const std::string head = Head(isPart ? 206 : 200, headers, end - first);
        // HEAD gets the length of the body it would have had. With nothing to follow, the head
        // goes out without the flag below, which would delay it.
        if (first == end || request.method == "HEAD")
            return connection.Send(head);
        if (!connection.Send(head, MSG_MORE)) // the system waits for the body, to send both together
            return false;
        const auto cut = hooks.cutAfter ? hooks.cutAfter(request.url) : std::nullopt;
        // The cut counts from the first byte sent: with a range from 500 and a cut of 100, bytes
        // 500 to 599 go out. Then the connection closes before the promised length.
        const bool isCut = cut && *cut < end - first;
        return connection.SendFile(file.Get(), off_t(first), off_t(isCut ? first + *cut : end)) && !isCut;
    }
};

HttpServer::HttpServer(std::filesystem::path folder, Hooks hooks, int port) : _state(std::make_unique<State>()) {
    _state->folder = std::move(folder);
    _state->hooks = std::move(hooks);
    _state->listener = FileHandle(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0));
    const int socket = _state->listener.Get();
    const int yes = 1;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    sockaddr_in address = {
        .sin_family = AF_INET, .sin_port = htons(uint16_t(port)), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    // Listening starts before the thread, so clients can connect once the constructor returns, and
    // a failure leaves no thread behind.
    if (bind(socket, reinterpret_cast<sockaddr*>(&address), sizeof address) || listen(socket, SOMAXCONN))
        throw SystemError("cannot serve files on port " + std::to_string(port));
    _state->accepting = std::thread([state = _state.get()] { state->Accept(); });
}

HttpServer::~HttpServer() {
    // Set before the shutdown, which wakes the accepting thread to see it and end. After the join
    // no connection can be added, so the list only shrinks.
    _state->isEnding = true;
    shutdown(_state->listener.Get(), SHUT_RDWR);
    _state->accepting.join();
    std::unique_lock lock(_state->mutex);
    // Wakes threads blocked in a read or write. It does not close the sockets, since the threads
    // own them.
    for (int socket : _state->connections)
        shutdown(socket, SHUT_RDWR);
    _state->connectionEnded.wait(lock, [this] { return _state->connections.empty(); });
}

int HttpServer::Port() const {
    // Asks the system, which chose the number if the port was 0.
    sockaddr_in address = {};
    socklen_t size = sizeof address;
    getsockname(_state->listener.Get(), reinterpret_cast<sockaddr*>(&address), &size);
    return ntohs(address.sin_port);
}

} // namespace engine
