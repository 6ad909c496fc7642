/*
 * Hands links from one running instance to another through a Unix datagram socket named "links" in
 * the home folder. Open claims the name unless another instance already listens there, Receive
 * moves what has arrived into the queue of ApplicationEvents, and Close gives the name up.
 */
#include "engine/device/LinkSocket.h"

#include "engine/device/ApplicationEvents.h"
#include "engine/storage/FileHandle.h"
#include "engine/storage/Folders.h"

#include <cstring>
#include <fcntl.h>
#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

namespace engine {
namespace {

// 16384 bytes. Receive's buffer has this size too, so a link that Send accepts is never cut off.
constexpr size_t LongestLink = 16 << 10;

FileHandle listener;

FileHandle MakeSocket() { return FileHandle(socket(AF_UNIX, SOCK_DGRAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0)); }

/// Calls `bind` or `connect` with the socket's path. The path is relative, because these calls limit its length and the
/// home may be deeply nested.
template <class F> bool WithName(F call) {
    // Must stay open until `call` returns, as the path leads through it: descriptor 7 gives
    // "/proc/self/fd/7/links".
    FileHandle home(open(Folders::Home().c_str(), O_DIRECTORY | O_PATH | O_CLOEXEC));
    sockaddr_un name = {.sun_family = AF_UNIX};
    std::snprintf(name.sun_path, sizeof name.sun_path, "/proc/self/fd/%d/links", home.Get());
    return call(reinterpret_cast<const sockaddr*>(&name), socklen_t(sizeof name)) == 0;
}

bool Connect(const FileHandle& socket) {
    return WithName([&](auto* name, socklen_t size) { return connect(socket.Get(), name, size); });
}

} // namespace

bool LinkSocket::Send(const std::string& link) {
    FileHandle socket = MakeSocket();
    return link.size() <= LongestLink && Connect(socket) &&
           send(socket.Get(), link.data(), link.size(), MSG_NOSIGNAL) == ssize_t(link.size());
}

void LinkSocket::Open() {
    // A successful connection means that another instance listens, so its name must not be removed
    // below.
    if (Connect(MakeSocket()))
        return;
    unlink((Folders::Home() / "links").c_str()); // left by a program that crashed
    FileHandle socket = MakeSocket();
    if (WithName([&](auto* name, socklen_t size) { return bind(socket.Get(), name, size); }))
        listener = std::move(socket);
}

void LinkSocket::Receive() {
    if (!listener)
        return;
    char link[LongestLink];
    // The socket does not block, so `recv` returns -1 and ends the loop when nothing is waiting.
    for (ssize_t size; (size = recv(listener.Get(), link, sizeof link, 0)) > 0;)
        ApplicationEvents::OpenLink({link, size_t(size)});
}

void LinkSocket::Close() {
    // Only the instance that bound the name removes it; otherwise a second one would cut off the
    // listener.
    if (listener)
        unlink((Folders::Home() / "links").c_str());
    listener = {};
}

} // namespace engine
