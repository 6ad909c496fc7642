/*
 * Describes the machine from Linux system files, with a fallback text for each, and keeps a random
 * identifier in the preferences.
 */
#include "engine/device/DeviceInfo.h"

#include "engine/storage/Preferences.h"

#include <fstream>
#include <random>

namespace engine {
namespace {

/// Returns the rest of the first line that begins with `beginning`, or `orElse` if there is none.
std::string FindLine(const char* file, std::string_view beginning, std::string orElse) {
    // A file that cannot be opened yields no lines and so gives `orElse`. An empty `beginning`
    // matches the first line that is not empty.
    std::ifstream lines(file);
    for (std::string line; std::getline(lines, line);)
        if (line.starts_with(beginning) && line.size() > beginning.size())
            return line.substr(beginning.size());
    return orElse;
}

} // namespace

std::string DeviceInfo::Model() { return FindLine("/sys/class/dmi/id/product_name", "", "PC"); }

std::string DeviceInfo::SystemVersion() {
    std::string name = FindLine("/etc/os-release", "PRETTY_NAME=", "Linux");
    // The value may be quoted: PRETTY_NAME="Some Linux" becomes Some Linux.
    std::erase(name, '"');
    return name;
}

std::string DeviceInfo::Id() {
    constexpr const char* Key = "device id";
    if (!Preferences::Has(Key)) {
        std::string id;
        // 32 hexadecimal digits of 4 bits each make 128 bits.
        for (std::random_device random; id.size() < 32;)
            id += "0123456789abcdef"[random() % 16];
        Preferences::SetText(Key, id);
        Preferences::Save();
    }
    return Preferences::GetText(Key);
}

} // namespace engine
