#include "engine/storage/Preferences.h"

#include "engine/core/Background.h"
#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/storage/PreferencesLoss.h"

#include <charconv>
#include <fcntl.h>
#include <map>
#include <mutex>
#include <optional>
#include <unistd.h>

namespace engine {
namespace {

using Values = std::map<std::string, std::string, std::less<>>;

struct Content {
    Values values;
    int save = 0; ///< the number of the save, which tells the newer of two files
};

// The file is text. The first line contains the hash of the rest; each further line contains the type, key and value of
// an entry. The number of the save is an entry with a type of its own and no key. The types are "s" and "t"; older
// files also have "i", for numbers.

std::string Hash(std::string_view text) {
    uint64_t hash = 0xcbf29ce484222325;
    for (unsigned char c : text)
        hash = (hash ^ c) * 0x100000001b3;
    char digits[17];
    std::snprintf(digits, sizeof digits, "%016llx", static_cast<unsigned long long>(hash));
    return digits;
}

void AppendEscaped(std::string& to, std::string_view text) {
    for (size_t special; (special = text.find_first_of("\t\n\\")) != text.npos; text.remove_prefix(special + 1)) {
        to.append(text, 0, special);
        to += text[special] == '\t' ? "\\t" : text[special] == '\n' ? "\\n" : "\\\\";
    }
    to += text;
}

std::string Unescape(std::string_view text) {
    std::string result;
    for (size_t mark; (mark = text.find('\\')) != text.npos && mark + 1 < text.size(); text.remove_prefix(mark + 2)) {
        result.append(text, 0, mark);
        const char c = text[mark + 1];
        result += c == 't' ? '\t' : c == 'n' ? '\n' : c;
    }
    return result += text;
}

std::string Write(const Content& content) {
    std::string entries = "s\t\t" + std::to_string(content.save) + "\n";
    for (const auto& [key, value] : content.values) {
        entries += "t\t";
        AppendEscaped(entries, key);
        entries += '\t';
        AppendEscaped(entries, value);
        entries += '\n';
    }
    return Hash(entries) + "\n" + entries;
}

int ParseNumber(std::string_view text) {
    int value = 0;
    std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
}

Content Read(const std::filesystem::path& file) {
    const std::string text = ReadFile(file);
    std::string_view rest = text;
    auto next = [&rest](char end) {
        std::string_view part = rest.substr(0, rest.find(end));
        rest.remove_prefix(std::min(part.size() + 1, rest.size()));
        return part;
    };
    const std::string_view hash = next('\n');
    if (hash != Hash(rest))
        throw Error(file.string() + " is damaged");
    Content content;
    while (!rest.empty()) {
        std::string_view type = next('\t');
        std::string key = Unescape(next('\t'));
        std::string_view value = next('\n');
        if (type == "s")
            content.save = ParseNumber(value);
        else
            content.values[key] = Unescape(value);
    }
    return content;
}

// ---- the files ----

// Flushing a file can take a second while downloads keep the disk busy, which is far too long for a frame. So a save
// replaces the file without flushing it, which is sufficient if only the program crashes. A worker then writes and
// flushes a second copy, which is read if the machine went down before the system had written the file.
//
// Even without flushing, a new file for each save takes milliseconds. So a save overwrites the file from before the
// last one and swaps the two. If the machine goes down then, the file can be damaged, or have its former content.

std::filesystem::path MainFile() { return Folders::Home() / "preferences"; }
std::filesystem::path LastGoodCopy() { return Folders::Home() / "preferences.last"; }

void Replace(const std::filesystem::path& path, std::string_view content) {
    const std::filesystem::path former = path.string() + ".former";
    {
        MoveFolderAside(former); // the last save may have swapped it for one
        const FileHandle file(open(former.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, 0600));
        const ssize_t written = file ? write(file.Get(), content.data(), content.size()) : -1;
        if (written >= 0 && size_t(written) < content.size())
            errno = ENOSPC; // the system stores what it can, which is no error yet
        if (written != ssize_t(content.size()) || ftruncate(file.Get(), off_t(content.size())))
            throw SystemError("cannot write " + former.string());
    }
    if (renameat2(AT_FDCWD, former.c_str(), AT_FDCWD, path.c_str(), RENAME_EXCHANGE) &&
        rename(former.c_str(), path.c_str())) // the first save, or a file system that cannot swap
        throw SystemError("cannot write " + path.string());
}

std::mutex copyMutex, copyFileMutex;
std::optional<std::string> copyToWrite;
bool copying;

void WriteCopies(const std::filesystem::path& file) {
    std::lock_guard fileLock(copyFileMutex);
    std::unique_lock lock(copyMutex);
    while (copyToWrite) {
        std::string content = std::move(*copyToWrite);
        copyToWrite.reset();
        lock.unlock();
        try {
            WriteFileSafely(file, content);
        } catch (const Error& error) {
            Log::Warning(error.what());
        }
        lock.lock();
    }
    copying = false;
}

Content Load() {
    std::optional<Content> newest;
    bool isDamaged = false;
    for (const auto& file : {MainFile(), LastGoodCopy()}) {
        if (std::error_code error; !std::filesystem::exists(file, error))
            continue;
        try {
            Content content = Read(file);
            if (!newest || content.save > newest->save)
                newest = std::move(content);
        } catch (const Error& damage) {
            Log::Warning(damage.what());
            isDamaged = true;
        }
    }
    if (!newest && isDamaged)
        return {.values = {{std::string(PreferencesLostKey), "1"}}};
    return std::move(newest).value_or(Content());
}

std::optional<Content> loaded;
bool changed;

Values& All() {
    if (!loaded)
        loaded = Load();
    return loaded->values;
}

} // namespace

bool Preferences::Has(std::string_view key) { return All().contains(key); }

std::string Preferences::GetText(std::string_view key, std::string_view orElse) {
    auto entry = All().find(key);
    return entry == All().end() ? std::string(orElse) : entry->second;
}

std::vector<std::string> Preferences::Keys() {
    std::vector<std::string> keys;
    for (const auto& [key, value] : All())
        keys.push_back(key);
    return keys;
}

void Preferences::SetText(std::string_view key, std::string_view value) {
    All().insert_or_assign(std::string(key), value);
    changed = true;
}

void Preferences::Delete(std::string_view key) {
    auto entry = All().find(key);
    if (entry == All().end())
        return;
    All().erase(entry);
    changed = true;
}

void Preferences::DeleteAll() {
    changed = changed || !All().empty();
    All().clear();
}

void Preferences::Save() {
    if (!changed)
        return;
    ++loaded->save;
    std::string content = Write(*loaded);
    Replace(MainFile(), content);
    changed = false;

    std::lock_guard lock(copyMutex);
    copyToWrite = std::move(content);
    if (!std::exchange(copying, true))
        Background::Start([file = LastGoodCopy()] { WriteCopies(file); });
}

void Preferences::Close() {
    if (!loaded)
        return;
    try {
        Save();
    } catch (const Error& error) {
        Log::Error(error.what());
    }
    loaded.reset();
    WriteCopies(LastGoodCopy()); // unless a worker has already done so
}

} // namespace engine
