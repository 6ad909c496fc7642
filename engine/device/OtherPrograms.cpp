/*
 * Starts the desktop's opener for web and mail addresses and for folders of shared content. Open
 * checks the scheme, records the address and returns at once; a coroutine then watches the opener
 * and publishes a failure through Fail. Share writes its files first and opens their folder
 * afterwards.
 */
#include "engine/device/OtherPrograms.h"

#include "engine/app/ScopedState.h"
#include "engine/core/Log.h"
#include "engine/core/Task.h"
#include "engine/core/Text.h"
#include "engine/device/Desktop.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

namespace engine {
namespace {

PerApplication<std::vector<std::string>> opened;
PerApplication<Subject<std::string>> failed;

/// Opens something with the desktop's default program for it. No shell interprets the argument. Returns whether there
/// is such a program.
Task<bool> OpenOnDesktopAsync(std::string what) {
    // Without a desktop this counts as success, so no failure is published.
    if (!HasDesktop())
        co_return true;
    std::string program = "xdg-open";
    char* arguments[] = {program.data(), what.data(), nullptr};
    pid_t process;
    if (posix_spawnp(&process, program.c_str(), nullptr, nullptr, arguments, environ)) {
        Log::Warning("there is no " + program + " to show something with");
        co_return false;
    }
    constexpr double LongestSearch = 5; // seconds
    const double start = Time::RealNow();
    int status = 0;
    // Polling leaves the frame running, and waitpid also reaps the ended process.
    while (waitpid(process, &status, WNOHANG) == 0) // some programs end only when the player closes them
        co_await RealDelay(0.25);
    // An exit with code 3 after one second means failure, the same exit after a minute does not.
    co_return status == 0 || Time::RealNow() - start > LongestSearch; // what fails later was open
}

Task<> OpenAddressAsync(std::string address) {
    if (!co_await OpenOnDesktopAsync(address))
        OtherPrograms::Fail(address);
}

} // namespace

bool OtherPrograms::Open(const std::string& address) {
    const std::string scheme = ToLower(address.substr(0, address.find(':') + 1));
    if (scheme != "http:" && scheme != "https:" && scheme != "mailto:") {
        Log::Warning("addresses that begin with \"" + scheme + "\" are not opened");
        return false;
    }
    opened->push_back(address);
    OpenAddressAsync(address).Forget();
    return true;
}

const std::vector<std::string>& OtherPrograms::Opened() { return *opened; }
const Stream<std::string>& OtherPrograms::Failed() { return *failed; }
void OtherPrograms::Fail(const std::string& address) { failed->Publish(address); }

std::filesystem::path OtherPrograms::Share(const std::string& text, const std::filesystem::path& picture) {
    std::filesystem::path folder;
    // Takes the first free number: if 1 and 2 exist, the folder is 3.
    for (int number = 1; folder.empty() || exists(folder); ++number)
        folder = Folders::Home() / "shared" / std::to_string(number);
    // Flushing the files would hold up the frame.
    WriteFileSafely(folder / "text.txt", text, AtomicFile::Flush::Later);
    // copy_file does not overwrite, so a picture named "text.txt" ends in the error.
    if (std::error_code error; !picture.empty() && !copy_file(picture, folder / picture.filename(), error))
        throw Error("cannot copy " + picture.string() + ": " + error.message());
    OpenOnDesktopAsync(folder).Forget();
    return folder;
}

} // namespace engine
