#include "engine/device/OtherPrograms.h"

#include "engine/app/ScopedState.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/device/Desktop.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

#include <spawn.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace engine {
namespace {

PerApplication<std::vector<std::string>> opened;

/// Opens something with the desktop's default program for it. No shell interprets the argument.
void OpenOnDesktop(std::string what) {
    if (!HasDesktop())
        return;
    std::string program = "xdg-open";
    char* arguments[] = {program.data(), what.data(), nullptr};
    pid_t process;
    if (posix_spawnp(&process, program.c_str(), nullptr, nullptr, arguments, environ))
        return Log::Warning("there is no " + program + " to show something with");
    std::thread([process] { waitpid(process, nullptr, 0); }).detach();
}

} // namespace

bool OtherPrograms::Open(const std::string& address) {
    const std::string scheme = ToLower(address.substr(0, address.find(':') + 1));
    if (scheme != "http:" && scheme != "https:" && scheme != "mailto:") {
        Log::Warning("addresses that begin with \"" + scheme + "\" are not opened");
        return false;
    }
    opened->push_back(address);
    OpenOnDesktop(address);
    return true;
}

const std::vector<std::string>& OtherPrograms::Opened() { return *opened; }

std::filesystem::path OtherPrograms::Share(const std::string& text, const std::filesystem::path& picture) {
    std::filesystem::path folder;
    for (int number = 1; folder.empty() || exists(folder); ++number)
        folder = Folders::Home() / "shared" / std::to_string(number);
    // Flushing the files would hold up the frame.
    WriteFileSafely(folder / "text.txt", text, AtomicFile::Flush::Later);
    if (std::error_code error; !picture.empty() && !copy_file(picture, folder / picture.filename(), error))
        throw Error("cannot copy " + picture.string() + ": " + error.message());
    OpenOnDesktop(folder);
    return folder;
}

} // namespace engine
