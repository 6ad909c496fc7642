/*
 * Collects data in a ".part" file and renames it over the real name on `Commit`. `_partIsMine`
 * decides whether the destructor deletes the part, so an exception between opening and committing
 * leaves the old file untouched and no part behind.
 */
#include "engine/storage/AtomicFile.h"

#include "engine/storage/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {

AtomicFile::AtomicFile(std::filesystem::path path, Begin begin) : _path(std::move(path)), _part(PartOf(_path)) {
    const int flags = O_WRONLY | O_CREAT | O_CLOEXEC | (begin == Begin::New ? O_TRUNC : O_APPEND);
    // Only the user may read the file, because some contain login credentials.
    _file = FileHandle(open(_part.c_str(), flags, 0600));
    // A missing folder is created only after opening has failed, which spares the usual case the
    // extra calls.
    if (!_file && errno == ENOENT) {
        std::error_code ignored; // opening the file reports the problem
        std::filesystem::create_directories(_part.parent_path(), ignored);
        _file = FileHandle(open(_part.c_str(), flags, 0600));
    }
    struct stat info = {};
    if (!_file || fstat(_file.Get(), &info))
        throw SystemError("cannot write " + _part.string());
    // A resumed file counts what it already holds: 1000 bytes left earlier plus 24 written make
    // 1024.
    _size = uint64_t(info.st_size);
}

AtomicFile::~AtomicFile() {
    if (_partIsMine)
        unlink(_part.c_str());
}

void AtomicFile::Write(std::string_view bytes) {
    while (!bytes.empty()) {
        ssize_t written = write(_file.Get(), bytes.data(), bytes.size());
        if (written < 0) {
            if (errno == EINTR)
                continue;
            throw SystemError("cannot write " + _part.string());
        }
        // `write` may accept only some of the bytes; the loop goes on with the rest.
        bytes.remove_prefix(size_t(written));
        _size += uint64_t(written);
    }
}

void AtomicFile::Commit(Flush flush) {
    // The data must reach the disk before the rename, or a power loss could leave the new name
    // with incomplete content.
    if (flush == Flush::Now && fdatasync(_file.Get()))
        throw SystemError("cannot write " + _part.string());
    const auto replace = [this] { return rename(_part.c_str(), _path.c_str()) == 0; };
    if (!replace() && !(errno == EISDIR && MoveFolderAside(_path) && replace()))
        throw SystemError("cannot write " + _path.string());
    // The name is free for another writer now, whose part the destructor must not delete.
    _partIsMine = false;
}

std::filesystem::path AtomicFile::PartOf(const std::filesystem::path& path) {
    std::filesystem::path part = path;
    return part += ".part";
}

} // namespace engine
