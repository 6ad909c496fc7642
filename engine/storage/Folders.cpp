#include "engine/storage/Folders.h"

#include "engine/core/Error.h"
#include "engine/storage/FileHandle.h"

#include <cstdlib>
#include <fcntl.h>
#include <random>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {
namespace {

std::filesystem::path home;
bool isTemporary;
FileHandle temporaryHome; ///< locked while this program, or one that it started, uses the folder

std::filesystem::path ProgramFolder() {
    static const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    return folder;
}

/// Nothing else is kept in it.
std::filesystem::path TemporaryHomes() { return ProgramFolder() / "homes"; }

/// The game's folder among the user's data, as the XDG base directories define it.
std::filesystem::path UserDataFolder() {
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && data[0] == '/')
        return std::filesystem::path(data) / "zav";
    if (const char* user = std::getenv("HOME"); user && user[0] == '/')
        return std::filesystem::path(user) / ".local/share/zav";
    return ProgramFolder() / "home";
}

/// Deletes the temporary homes that killed programs have left: up to 300 MB each. One in use is locked.
void DeleteLeftHomes() {
    std::error_code ignored;
    for (const auto& entry : std::filesystem::directory_iterator(TemporaryHomes(), ignored)) {
        const FileHandle left(open(entry.path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC));
        if (flock(left.Get(), LOCK_EX | LOCK_NB) == 0)
            std::filesystem::remove_all(entry, ignored);
    }
}

std::filesystem::path Existing(std::filesystem::path folder) {
    std::error_code error;
    std::filesystem::create_directories(folder.parent_path(), error);
    // Only the user may access the folder.
    if (mkdir(folder.c_str(), 0700) && errno != EEXIST)
        throw SystemError("cannot make the folder " + folder.string());
    return folder;
}

/// Always the same for a process, which may keep paths from one `Application` to the next.
std::filesystem::path MakeTemporaryHome() {
    static const auto unique = std::random_device()(); // another container may have a process with this number
    auto path = TemporaryHomes() / (std::to_string(getpid()) + "-" + std::to_string(unique));
    do { // again if another program has just taken it for a left one
        temporaryHome = FileHandle(open(Existing(path).c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC));
        flock(temporaryHome.Get(), LOCK_SH);
    } while (!std::filesystem::exists(path));
    return path;
}

} // namespace

std::filesystem::path Folders::Home() {
    if (home.empty())
        Open(ProgramFolder() / "home", false); // a tool or test without a home must not use the player's
    return Existing(home);
}

std::filesystem::path Folders::PersistentData() { return Existing(Home() / "data"); }
std::filesystem::path Folders::TemporaryCache() { return Existing(Home() / "cache"); }
std::filesystem::path Folders::ConsoleLog() { return Home() / "console.log"; }

std::filesystem::path Folders::BuiltInAssets() {
    // A program that was built here is a few folders below the checkout's assets; an installed one is beside them.
    static const auto assets = [] {
        std::error_code error;
        for (auto folder = ProgramFolder(); folder != folder.parent_path(); folder = folder.parent_path())
            if (std::filesystem::is_directory(folder / "assets", error))
                return folder / "assets";
        throw Error("the game's files are missing: neither " + ProgramFolder().string() +
                    " nor a folder above it has a folder \"assets\"");
    }();
    return assets;
}

void Folders::Open(std::filesystem::path folder, bool temporary) {
    isTemporary = temporary;
    if (!folder.empty()) {
        home = std::filesystem::absolute(folder);
    } else if (temporary) {
        DeleteLeftHomes();
        home = MakeTemporaryHome();
    } else {
        home = UserDataFolder();
    }
}

void Folders::Close() {
    std::error_code error;
    if (isTemporary)
        std::filesystem::remove_all(home, error);
    home.clear();
    temporaryHome = {};
}

} // namespace engine
