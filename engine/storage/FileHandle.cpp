/*
 * Closes owned descriptors and describes `errno`, which no other call may change before
 * `SystemError` reads it.
 */
#include "engine/storage/FileHandle.h"

#include <cerrno>
#include <system_error>
#include <unistd.h>

namespace engine {

FileHandle::~FileHandle() {
    if (_number >= 0)
        close(_number);
}

Error SystemError(const std::string& what) { return Error(what + ": " + std::generic_category().message(errno)); }

} // namespace engine
