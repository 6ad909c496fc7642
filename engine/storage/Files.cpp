/*
 * Provides operations on whole files and paths. Failures throw an error that names the path,
 * except in `MoveFolderAside`, which logs a warning and returns false. `WriteFileSafely` relies on
 * `AtomicFile`, whose `Commit` in turn calls `MoveFolderAside` when a folder blocks the name.
 */
#include "engine/storage/Files.h"

#include "engine/core/Log.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <sys/statvfs.h>
#include <unistd.h>

namespace engine {

std::string ReadFile(const std::filesystem::path& path) {
    FileHandle file(open(path.c_str(), O_RDONLY | O_CLOEXEC));
    struct stat info = {};
    if (!file || fstat(file.Get(), &info))
        throw SystemError("cannot read " + path.string());
    // The size reported here is the limit: bytes appended later are not read, and if a file of 100
    // bytes shrinks to 60 meanwhile, the result is cut to 60.
    std::string content(size_t(info.st_size), '\0');
    size_t size = 0;
    while (size < content.size()) {
        ssize_t count = read(file.Get(), content.data() + size, content.size() - size);
        if (count < 0 && errno == EINTR)
            continue;
        if (count < 0)
            throw SystemError("cannot read " + path.string());
        if (count == 0)
            break;
        size += size_t(count);
    }
    content.resize(size);
    return content;
}

void WriteFileSafely(const std::filesystem::path& path, std::string_view content, AtomicFile::Flush flush) {
    AtomicFile file(path);
    file.Write(content);
    file.Commit(flush);
}

bool MoveFolderAside(const std::filesystem::path& path) {
    namespace fs = std::filesystem;
    std::error_code error;
    // Does not follow links: a link to a folder does not count as one, since a rename replaces the
    // link itself.
    if (!fs::is_directory(fs::symlink_status(path, error)))
        return false;
    // Deletes only an empty folder; with content it fails and the folder is renamed below.
    if (fs::remove(path, error))
        return true;
    fs::path other;
    // Takes the first free number: if "x.folder1" exists, "x.folder2" is used.
    for (int number = 1; other.empty() || fs::exists(other, error); ++number)
        other = path.string() + ".folder" + std::to_string(number);
    fs::rename(path, other, error);
    Log::Warning(path.string() + " is a folder in the place of a file" +
                 (error ? ", and cannot be renamed: " + error.message() : "; it is now " + other.string()));
    return !error;
}

uint64_t FreeBytes(const std::filesystem::path& path) {
    struct statvfs info = {};
    if (statvfs(path.c_str(), &info))
        throw SystemError("cannot determine the free space of " + path.string());
    // Counts the blocks available to ordinary users, without those reserved for root. Widening
    // first keeps the product from overflowing where the fields have 32 bits.
    return uint64_t(info.f_bavail) * info.f_frsize;
}

std::filesystem::path PathInside(const std::filesystem::path& folder, std::string_view relative) {
    std::filesystem::path path = relative;
    // An absolute path would replace the folder in the join below. An empty path or one ending in
    // a slash has no file name. The explicit length 2 keeps the NUL in the search set.
    bool safe = !path.is_absolute() && path.has_filename() && path.filename() != "." &&
                relative.find_first_of(std::string_view("\\\0", 2)) == std::string_view::npos;
    // Compares whole components, so "a..b" passes and "a/../b" does not.
    for (const auto& part : path)
        safe = safe && part != "..";
    if (!safe)
        throw Error("not a path inside " + folder.string() + ": \"" + std::string(relative) + "\"");
    return folder / path;
}

} // namespace engine
