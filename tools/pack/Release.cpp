/*
 * Publishes a set of files incrementally. Recipes whose source differs from the one stored last
 * time are run in parallel, and their content is compared with the published content. Only real
 * differences get a new revision and are written; then leftovers are deleted and the list is
 * written last. The sources are kept beside the published folder, for the next run to compare. Any
 * problem stops the process before a published file is touched.
 */
#include "tools/pack/Release.h"

#include "engine/storage/Files.h"
#include "engine/wire/Compression.h"
#include "engine/wire/MessagePack.h"
#include "framework/Config.h"
#include "framework/assetmanagement/ResourceList.h"

#include <atomic>
#include <chrono>
#include <thread>

namespace Packing {
namespace {

namespace fs = std::filesystem;

using namespace Zarodor::AssetManagement;
const std::string& ListName = ResourceListPath();
using Sources = std::map<std::string, std::string>;

/// Seconds since the start of 2026. This exceeds every earlier revision, even if the folder was deleted.
int NewRevision(int last) {
    const auto now = std::chrono::system_clock::now() - std::chrono::sys_days(std::chrono::year(2026) / 1 / 1);
    // The maximum keeps revisions growing if the clock was set back: after revision 5000, a clock
    // at 4000 gives 5001.
    return std::max(last + 1, int(std::chrono::duration_cast<std::chrono::seconds>(now).count()));
}

/// Calls back for each index, on all cores.
void InParallel(size_t count, const std::function<void(size_t)>& call) {
    // The threads share this counter, so each index is handed out once and a slow item holds up
    // only its own thread.
    std::atomic<size_t> next = 0;
    auto work = [&] {
        for (size_t i = next++; i < count; i = next++)
            call(i);
    };
    // Declared last, so it is destroyed first: the threads are joined while the counter and `work`
    // still exist. `call` must not let an exception escape, because that would end the program.
    std::vector<std::jthread> threads;
    // Starts at 1 because the calling thread works too. If the number of cores is unknown, it is 0
    // and the caller does everything.
    for (size_t i = 1; i < std::min<size_t>(count, std::thread::hardware_concurrency()); ++i)
        threads.emplace_back(work);
    work();
}

/// The previously published files.
class Published {
  public:
    explicit Published(const fs::path& folder) : _folder(folder) {}

    std::string Read(const std::string& path) const {
        std::string content = ReadFile(_folder / ToEncryptedPath(path));
        return IsPlain(path) ? content : _cipher.Decrypt(content);
    }
    /// Returns the size of the file.
    int Write(const std::string& path, const std::string& content) const {
        const fs::path file = _folder / ToEncryptedPath(path);
        create_directories(file.parent_path());
        const std::string bytes = IsPlain(path) ? content : _cipher.Encrypt(content);
        WriteFileSafely(file, bytes, AtomicFile::Flush::Later);
        // The size as stored, after any encryption, because this number goes into the list.
        return int(bytes.size());
    }
    bool Has(const std::string& path) const { return exists(_folder / ToEncryptedPath(path)); }
    void Remove(const std::string& path) const { fs::remove(_folder / ToEncryptedPath(path)); }

    ResourceList ReadList() const {
        if (!Has(ListName))
            return {};
        try {
            return ReadResourceList(_folder / ToEncryptedPath(ListName));
        } catch (const Error&) {
            return {}; // the file has another key, and so have all others
        }
    }

    void RemoveAllBut(const ResourceList& list) const {
        std::set<fs::path> known;
        for (const auto& [path, item] : list)
            known.insert(_folder / ToEncryptedPath(path));
        // Collected first, so that nothing is deleted while the folder is being iterated.
        std::vector<fs::path> others;
        for (const auto& entry : fs::recursive_directory_iterator(_folder))
            if (entry.is_regular_file() && !known.contains(entry.path()))
                others.push_back(entry.path());
        for (const fs::path& file : others)
            fs::remove(file);
    }

  private:
    fs::path _folder;
    Zarodor::Crypto::CryptoManager _cipher = Zarodor::Crypto::CryptoManager::FromText(
        Zarodor::Config::Instance().AssetCryptoKey, Zarodor::Config::Instance().DefaultCryptoOption, "the content");
};

} // namespace

uint32_t Release::Publish(Problems& problems) {
    const fs::path sourcesFile = _folder / "sources.msgpack";
    const Published published(_folder / "files");
    const ResourceList old = published.ReadList();
    // Without a list or stored sources, every file counts as due.
    const Sources oldSources =
        old.empty() || !exists(sourcesFile) ? Sources() : FromMessagePack<Sources>(ReadFile(sourcesFile));

    // Refers to the entries of `_files`, which does not change during publishing.
    struct Due {
        const std::string& path;
        const Recipe& recipe;
        std::string content;
        bool hasChanged = false;
    };
    std::vector<Due> dues;
    ResourceList list;
    Sources sources;
    for (const auto& [path, recipe] : _files) {
        const bool isThere = old.contains(path) && published.Has(path);
        list[path] = isThere ? old.at(path) : ServerItem();
        const auto source = oldSources.find(path);
        // Due if the file is not there, has no source to compare, is new to the stored sources, or
        // has another source than before.
        if (!isThere || recipe.source.empty() || source == oldSources.end() || source->second != recipe.source)
            dues.push_back({path, recipe});
        sources[path] = recipe.source;
    }
    // Each call writes only to its own element of `dues` and merely reads `list`, so neither needs
    // a lock.
    InParallel(dues.size(), [&](size_t i) {
        Due& due = dues[i];
        try {
            due.content = due.recipe.make();
            // Revision 0 marks a file that is not there, so it must be tested before reading. A
            // rebuilt file with equal content keeps its revision.
            due.hasChanged = list.at(due.path).Revision == 0 || published.Read(due.path) != due.content;
        } catch (const std::exception& error) {
            problems.Add(due.path + ": " + error.what());
        }
    });
    problems.ThrowIfAny(); // the published files are still unchanged

    const int lastRevision = old.contains(ListName) ? old.at(ListName).Revision : 0;
    // The old list also has an entry for itself, which the new one lacks so far. With 10 files,
    // the old size is 11; a different size reveals a removed file, or a first release.
    const bool hasChanged = std::ranges::any_of(dues, &Due::hasChanged) || old.size() != list.size() + 1;
    if (hasChanged) {
        // Without a list, no file counts as published if the program is interrupted here.
        published.Remove(ListName);
        const int revision = NewRevision(lastRevision);
        for (const Due& due : dues)
            if (due.hasChanged)
                list[due.path] = {revision, published.Write(due.path, due.content)};
        // The list cannot contain its own size, so that is 0. The next run reads this revision as
        // the last one.
        list[ListName] = {revision, 0};
        published.RemoveAllBut(list);
        published.Write(ListName, CompressMessage(ToMessagePack(list)));
    }
    // Sources can change while the content does not, for example when a new build of this program
    // produces the same charts. Saving them spares the next run that work.
    if (sources != oldSources)
        WriteFileSafely(sourcesFile, ToMessagePack(sources));
    return uint32_t(hasChanged ? list.at(ListName).Revision : lastRevision);
}

} // namespace Packing
