#pragma once
#include "engine/storage/FileHandle.h"

#include <cstdint>
#include <filesystem>
#include <string_view>

namespace engine {

/// Writes a file atomically: it gets its name only when it is complete.
///
/// Until `Commit`, the data goes to the same name plus ".part". A reader therefore sees either the old content or all
/// of the new, even after a crash or power loss. Use one writer per file at a time.
class AtomicFile {
  public:
    enum class Begin {
        New,
        Resumed, ///< appends to what an earlier writer left through `Keep` or a crash
    };
    enum class Flush {
        Now,
        Later, ///< survives a process crash but not a power loss: the reader must detect a torn file
    };

    explicit AtomicFile(std::filesystem::path path, Begin begin = Begin::New);
    AtomicFile(const AtomicFile&) = delete;
    AtomicFile& operator=(const AtomicFile&) = delete;
    /// Removes what was neither committed nor kept.
    ~AtomicFile();

    uint64_t Size() const { return _size; }
    void Write(std::string_view bytes);
    void Commit(Flush flush = Flush::Now);
    /// Leaves what was written for a writer that resumes.
    void Keep() { _partIsMine = false; }

    static std::filesystem::path PartOf(const std::filesystem::path& path);

  private:
    std::filesystem::path _path;
    std::filesystem::path _part;
    FileHandle _file;
    uint64_t _size = 0;
    bool _partIsMine = true;
};

} // namespace engine
