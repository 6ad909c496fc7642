#include "engine/app/HomeLock.h"

#include "engine/storage/Folders.h"

#include <cerrno>
#include <fcntl.h>
#include <sys/file.h>

namespace engine {

HomeLock::HomeLock(const Options& options) {
    if (options.headless && options.home.empty())
        return; // a temporary home is never shared
    Folders::Open(options.home, false);
    _folder = FileHandle(open(Folders::Home().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC));
    // A file system without locks must not keep the game from starting.
    _isTakenByOther = flock(_folder.Get(), LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
}

} // namespace engine
