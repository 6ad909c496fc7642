/*
 * Maps a file read-only and ties the mapping to a shared pointer, whose deleter unmaps it with the
 * last copy. Views taken from it must not outlive that pointer.
 */
#include "engine/storage/MapFile.h"

#include "engine/storage/FileHandle.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>

namespace engine {

std::shared_ptr<const std::string_view> MapFile(const std::filesystem::path& path) {
    const FileHandle file(open(path.c_str(), O_RDONLY | O_CLOEXEC));
    struct stat info = {};
    if (!file || fstat(file.Get(), &info))
        throw SystemError("cannot read " + path.string());
    const size_t size = size_t(info.st_size);
    if (size == 0) // cannot be mapped
        return std::make_shared<std::string_view>();
    // The mapping stays valid after `file` closes its descriptor on return.
    void* bytes = mmap(nullptr, size, PROT_READ, MAP_PRIVATE, file.Get(), 0);
    if (bytes == MAP_FAILED)
        throw SystemError("cannot read " + path.string());
    // Only a hint to start reading ahead, so its result does not matter.
    madvise(bytes, size, MADV_WILLNEED);
    return {new std::string_view(static_cast<const char*>(bytes), size), [](const std::string_view* mapped) {
                munmap(const_cast<char*>(mapped->data()), mapped->size());
                delete mapped;
            }};
}

} // namespace engine
