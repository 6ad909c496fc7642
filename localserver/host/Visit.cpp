#include "localserver/host/Visit.h"

#include "engine/core/Format.h"
#include "engine/storage/FileHandle.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "framework/assetmanagement/ResourceList.h"
#include "localserver/store/PlayerStore.h"

#include <fcntl.h>
#include <map>
#include <sys/file.h>

namespace LocalServer {
namespace {

namespace fs = std::filesystem;
using Zarodor::AssetManagement::ResourceListPath;

constexpr const char* TimeFile = "time";

using Contents = std::map<std::string, std::string>;

Contents Read(const fs::path& home) {
    Contents contents;
    for (const std::string& name :
         std::initializer_list<std::string>{"keys.txt", "preferences", "preferences.last", "server/players.db",
                                            "server/players.db-wal", "data/" + ResourceListPath()})
        try {
            contents[name] = ReadFile(home / name);
        } catch (const Error&) {
            if (exists(home / name))
                throw;
        }
    return contents;
}

/// Files that two readings find the same were so at the moment between them.
Contents ReadAtOneMoment(const fs::path& home) {
    Contents contents;
    do
        contents = Read(home);
    while (contents != Read(home));
    return contents;
}

/// Downloads take no space twice. They are replaced, and never changed, unless they are unfinished.
void LinkDownloads(const fs::path& from, const fs::path& to) {
    std::error_code ignored; // what is missing is downloaded again
    for (fs::recursive_directory_iterator entry(from, ignored), end; entry != end; entry.increment(ignored)) {
        const fs::path target = to / entry->path().lexically_relative(from);
        if (entry->is_directory(ignored))
            create_directories(target, ignored);
        else if (target.extension() != ".part")
            create_hard_link(entry->path(), target, ignored);
    }
}

/// Locks a folder for as long as the handle lives.
FileHandle Lock(const fs::path& folder) {
    create_directories(folder);
    FileHandle handle(open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC));
    flock(handle.Get(), LOCK_EX);
    return handle;
}

/// Whether nobody has an account there. A server that runs may be about to give one.
bool IsUnused(const fs::path& visit) {
    const fs::path players = visit / "server/players.db";
    try {
        return !exists(players) || PlayerStore(players).IsEmpty();
    } catch (const DatabaseInUse&) {
        return false;
    }
}

} // namespace

void OpenVisit(const std::string& day) {
    const fs::path home = Folders::Home(), visits = home / "visits", visit = PathInside(visits, day);
    const FileHandle lock = Lock(visits);
    if (IsUnused(visit)) {
        const fs::path part = AtomicFile::PartOf(visit);
        remove_all(part);
        for (const auto& [name, content] : ReadAtOneMoment(home))
            WriteFileSafely(part / name, content);
        LinkDownloads(home / "data", part / "data");
        WriteFileSafely(part / "server" / TimeFile, "");
        PlayerStore(part / "server/players.db").BecomeCopy(); // devices keep an account for each server
        remove_all(visit);
        rename(part, visit);
    }
    Folders::Open(visit, false);
}

VisitTime::VisitTime(const fs::path& serverHome) {
    if (exists(serverHome / TimeFile))
        _file = serverHome / TimeFile;
}

void VisitTime::Restore(Clock& clock) const {
    if (const auto left = *this ? DateTime::Parse(ReadFile(_file)) : std::nullopt; left > clock.Now())
        clock.Set(*left);
}

void VisitTime::Save(const Clock& clock) const {
    if (!*this)
        return;
    try {
        WriteFileSafely(_file, Format("{0:o}", clock.Now()), AtomicFile::Flush::Later);
    } catch (const Error&) { // the disk is full: the next time may succeed
    }
}

} // namespace LocalServer
