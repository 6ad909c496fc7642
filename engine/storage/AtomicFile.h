#pragma once
#include "engine/storage/FileHandle.h"

#include <cstdint>
#include <filesystem>
#include <string_view>

namespace engine {

/// Writes a file that gets its name only when it is complete.
///
/// Until `Commit`, what is written lies beside it, under the same name with ".part". So whoever reads the file finds
/// the old content or all of the new, whenever the process or the machine dies. One writer a file at a time.
class AtomicFile {
  public:
    enum class Begin {
        Anew,
        Resumed, ///< after what an earlier writer left with `Keep`, or by dying
    };
    enum class Flush {
        Now,
        Later, ///< survives the end of the process, but not of the machine: the reader must be able to tell a torn file
    };

    explicit AtomicFile(std::filesystem::path path, Begin begin = Begin::Anew);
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
