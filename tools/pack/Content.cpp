/*
 * Builds the folder of downloads from the content. `Packer` gathers plain files, tables, files
 * that `NamedFiles` derives from the tables, note counts and bundles, and hands them to `Release`
 * as recipes: a text that identifies the sources, and a function that makes the bytes. The order
 * in `Pack` matters, since tables must be read before names are derived from them, and bundles can
 * be listed only when all their files are known. Mistakes in the content are collected in
 * `_problems` and reach `Publish` together.
 */
#include "tools/pack/Content.h"

#include "engine/scene/PackedFiles.h"
#include "engine/storage/FileHandle.h"
#include "engine/storage/Files.h"
#include "engine/wire/Compression.h"
#include "engine/wire/MessagePack.h"
#include "framework/Config.h"
#include "tools/pack/Cache.h"
#include "tools/pack/NamedFiles.h"
#include "tools/pack/NoteCounts.h"
#include "tools/pack/Release.h"

#include <fcntl.h>
#include <sys/file.h>

namespace Packing {
namespace {

namespace fs = std::filesystem;

/// Locks a folder, so that only one packer works in it at a time. The next one finds everything up to date.
FileHandle Lock(const fs::path& folder) {
    create_directories(folder);
    FileHandle file(open((folder / "lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0644));
    // `flock` waits until another holder is done and returns 0 on success. The lock lasts as long
    // as the descriptor is open, so the caller must keep the handle.
    if (!file || flock(file.Get(), LOCK_EX))
        throw SystemError("cannot lock " + folder.string());
    return file;
}

/// An entry in the game's list of asset bundles.
struct BundleEntry {
    std::vector<std::string> Assets, Dependencies;
    FIELDS(Assets, Dependencies)
};

/// When the calendar's running seven weeks began. They follow each other from a fixed Monday.
DateTime StartOfCycle(DateTime time) {
    constexpr int Length = 7 * 7;
    // The remainder keeps the sign of the dividend. 2026-03-01 is 55 days on, which leaves 6 and
    // gives 2026-02-23. 2026-01-01 leaves -4, so the start lies 45 days back, on 2025-11-17.
    const int passed = (time.Date() - DateTime(2026, 1, 5)).Days() % Length;
    return time.Date().AddDays(passed < 0 ? -passed - Length : -passed);
}

// One run of the packer. It holds the folder's lock from construction to destruction.
class Packer {
  public:
    Packer(fs::path content, const fs::path& target, DateTime day)
        : _content(std::move(content)), _target(target), _lock(Lock(target)), _cycleStart(StartOfCycle(day)),
          _release(target) {}

    Packed Pack() {
        for (const fs::path file : FilesBelow(_content / "files"))
            _release.Add(file, CopyOf(_content / "files" / file));
        // The first folder names the bundle and the rest is the path in it: "a/b/c.png" goes into
        // the bundle "a" as "b/c.png".
        for (const fs::path file : FilesBelow(_content / "bundles"))
            _bundles[*file.begin()].try_emplace(file.lexically_relative(*file.begin()),
                                                CopyOf(_content / "bundles" / file));
        AddTables();
        // Must outlive `Publish`, because the recipe for the note counts refers to it.
        const NamedFiles named(_content, _tables, _cycleStart, _problems);
        // An empty bundle name marks a file that is downloaded by itself. For the others
        // `try_emplace` keeps an existing entry, so a file from content/bundles wins over a
        // derived one with the same path.
        for (const auto& [location, file] : named.Files())
            if (const auto& [bundle, path] = location; bundle.empty())
                _release.Add(path, file.recipe);
            else
                _bundles[bundle].try_emplace(path, file.recipe);
        AddNoteCounts(named);
        AddBundles();
        // Everything below is written only after this has returned. If it throws, the server's
        // files, cycle.txt and made-up.txt stay as the previous run left them.
        const uint32_t revision = _release.Publish(_problems);

        for (const fs::path file : FilesBelow(_content / "server"))
            WriteFileSafely(_target / "server" / file, ReadFile(_content / "server" / file));

        WriteFileSafely(_target / "cycle.txt", Format("{0:yyyy-MM-dd}", _cycleStart));

        const std::set<std::string> madeUp = named.MadeUp();
        std::string list;
        for (const std::string& file : madeUp)
            list += file + '\n';
        WriteFileSafely(_target / "made-up.txt", list, AtomicFile::Flush::Later);
        PruneCache();
        return {revision, madeUp.size()};
    }

  private:
    static std::string TablePath(const std::string& name) { return "Master/" + name + ".msgpack"; }

    void AddTables() {
        // Names of tables begin with a capital, so a table's main file sorts before those in the features' folders.
        for (const fs::path path : FilesBelow(_content / "tables")) {
            const fs::path file = _content / "tables" / path;
            const std::string name = path.stem();
            const auto type = MasterClass::All().find(name);
            if (type == MasterClass::All().end()) {
                // Noted instead of thrown, so that one run can report the mistakes of all tables.
                _problems.Add(file.string() + ": the game has no table of this name");
                continue;
            }
            // Files with the same stem in different folders fill one table: the first creates it
            // and the others find it here.
            MasterFile& table = _tables.try_emplace(name, type->second).first->second;
            table.Read(file, _cycleStart, _problems);
            // The recipe refers to the table instead of copying it, so what it packs includes rows
            // that later files add before it runs.
            _release.Add(TablePath(name), {"", [&table] { return table.Pack(); }});
        }
    }

    /// Adds the table of the charts' note counts, which is derived from the charts.
    void AddNoteCounts(const NamedFiles& named) {
        // Covers all that the counts are made from, the charts and both tables, so that a change
        // to one of them changes the digest.
        std::string source;
        for (const auto& [master, chart] : named.Charts())
            source += chart.source;
        for (const char* name : {"ChartMaster", "MusicMixMaster"})
            if (const auto table = _tables.find(name); table != _tables.end())
                source += table->second.Pack();
        _release.Add(TablePath("ChartNoteCountMaster"),
                     {Digest(source), [this, &named] {
                          std::vector<const Shared::MusicMixMaster*> sections;
                          if (auto table = _tables.find("MusicMixMaster"); table != _tables.end())
                              for (const TextRow& row : table->second.Rows())
                                  sections.push_back(static_cast<const Shared::MusicMixMaster*>(row.record.get()));
                          // The cast above relies on the table's name, which decides the type of
                          // its records. The pointers borrow the records from `_tables`, and
                          // without that table the list of sections stays empty.
                          NoteCounts counts;
                          for (const auto& [master, chart] : named.Charts())
                              CountNotes(counts, *master, chart.make(), sections);
                          return CompressMessage(ToMessagePack(counts));
                      }});
    }

    void AddBundles() {
        const std::string folder =
            Zarodor::Config::Instance().AssetBundlesDirectory + '/' + Zarodor::OperatingSystem::Name + '/';
        OrderedMap<std::string, BundleEntry> list;
        // Both maps are sorted, so unchanged files give the same source text in each run. It
        // contains paths as well as sources, so that renaming, adding or removing a file changes
        // it too.
        for (const auto& [name, files] : _bundles) {
            std::string source;
            for (const auto& [path, recipe] : files) {
                list[name].Assets.push_back(path);
                source += path + ' ' + recipe.source;
            }
            // Refers to the files in `_bundles`, which must not change from here on. The list
            // below is local and is therefore copied into its recipe.
            _release.Add(folder + name, {std::move(source), [&files] {
                                             BundleWriter writer;
                                             for (const auto& [path, recipe] : files)
                                                 writer.Add("Assets/AssetBundles/" + path, recipe.make());
                                             return writer.Pack();
                                         }});
        }
        _release.Add(folder + "files.msgpack", {"", [list] { return CompressMessage(ToMessagePack(list)); }});
    }

    fs::path _content, _target;
    // Members are constructed in the order of their declaration and destroyed in reverse. The lock
    // must stay before `_release`, so that it is held for as long as that exists.
    FileHandle _lock;
    DateTime _cycleStart;
    Problems _problems;
    Release _release;
    Tables _tables;
    std::map<std::string, std::map<std::string, Recipe>> _bundles;
};

} // namespace

Packed PackContent(const fs::path& content, const fs::path& target, DateTime day) {
    // The temporary lives until `Pack` has returned, and then releases the lock.
    return Packer(content, target, day).Pack();
}

} // namespace Packing
