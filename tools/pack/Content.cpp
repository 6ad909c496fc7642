#include "tools/pack/Content.h"

#include "engine/scene/PackedFiles.h"
#include "engine/storage/FileHandle.h"
#include "engine/storage/Files.h"
#include "engine/wire/Compression.h"
#include "engine/wire/MessagePack.h"
#include "framework/Config.h"
#include "shared/masters/ChartMaster.h"
#include "tools/pack/DownloadRule.h"
#include "tools/pack/MasterFile.h"
#include "tools/pack/NoteCounts.h"
#include "tools/pack/Release.h"

#include <fcntl.h>
#include <sys/file.h>

namespace Packing {
namespace {

namespace fs = std::filesystem;

/// All files below a folder, by their paths in it. None when there is no such folder.
std::set<fs::path> FilesBelow(const fs::path& folder) {
    std::set<fs::path> files;
    if (exists(folder))
        for (const auto& entry : fs::recursive_directory_iterator(folder))
            if (entry.is_regular_file())
                files.insert(entry.path().lexically_relative(folder));
    return files;
}

/// Only one packer works in a folder at a time. The next one finds that everything is done.
FileHandle Lock(const fs::path& folder) {
    create_directories(folder);
    FileHandle file(open((folder / "lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0644));
    if (!file || flock(file.Get(), LOCK_EX))
        throw SystemError("cannot lock " + folder.string());
    return file;
}

/// What the game's list of asset bundles says of one.
struct BundleEntry {
    std::vector<std::string> Assets, Dependencies;
    FIELDS(Assets, Dependencies)
};

class Packer {
  public:
    Packer(fs::path content, const fs::path& target)
        : _content(std::move(content)), _target(target), _lock(Lock(target)), _release(target) {}

    Packed Pack() {
        for (const fs::path& file : FilesBelow(_content / "files"))
            _release.Add(file, CopyOf(_content / "files" / file));
        for (const fs::path& file : FilesBelow(_content / "bundles"))
            _bundles[*file.begin()].try_emplace(file.lexically_relative(*file.begin()),
                                                CopyOf(_content / "bundles" / file));
        AddTables();
        AddNamedFiles(_content / "downloads.txt");
        AddNoteCounts();
        AddBundles();
        const uint32_t revision = _release.Publish(_problems);

        for (const fs::path& file : FilesBelow(_content / "server"))
            WriteFileSafely(_target / "server" / file, ReadFile(_content / "server" / file));

        std::string list;
        for (const std::string& file : _madeUp)
            list += file + '\n';
        WriteFileSafely(_target / "made-up.txt", list, AtomicFile::Flush::Later);
        return {revision, _madeUp.size()};
    }

  private:
    static std::string TablePath(const std::string& name) { return "Master/" + name + ".msgpack"; }

    void AddTables() {
        for (const fs::path& path : FilesBelow(_content / "tables")) {
            const fs::path file = _content / "tables" / path;
            const std::string name = path.stem();
            const auto type = MasterClass::All().find(name);
            if (type == MasterClass::All().end()) {
                _problems.Add(file.string() + ": the game has no table of this name");
                continue;
            }
            const MasterFile& table = _tables.try_emplace(name, file, type->second, _today, _problems).first->second;
            _release.Add(TablePath(name), {"", [&table] { return table.Pack(); }});
        }
    }

    void AddNamedFiles(const fs::path& rules) {
        static const FieldTable noColumns(nullptr, "", {});
        for (const auto& [line, rule] : TextTable::ReadAll<DownloadRule>(rules, _today, _problems))
            try {
                if (rule.Table.empty())
                    AddNamedFiles(rule, {noColumns, nullptr}, {});
                else if (const auto table = _tables.find(rule.Table); table != _tables.end())
                    for (const TextRow& row : table->second.Rows())
                        AddNamedFiles(rule, table->second.FieldsOf(row), row);
                else
                    CheckColumns(rule);
            } catch (const Error& error) {
                _problems.Add(rules, line, error.what());
            }
    }

    /// For a table that nobody has written yet.
    static void CheckColumns(const DownloadRule& rule) {
        const auto type = MasterClass::All().find(rule.Table);
        if (type == MasterClass::All().end())
            throw Error("the game has no table " + rule.Table);
        const auto row = type->second.make();
        for (const std::string& path : rule.ExpandPath())
            FillIn(path, type->second.row->fields(row.get()), {});
    }

    /// The files of one row.
    void AddNamedFiles(const DownloadRule& rule, const Fields& fields, const TextRow& row) {
        const std::string source = FillIn(rule.Source, fields, row).value_or("");
        const std::string tint = FillIn(rule.Tint, fields, row).value_or("");
        const fs::path file = _content / source;
        const bool isThere = !source.empty() && exists(file);
        for (const std::string& pattern : rule.ExpandPath()) {
            const std::string path = FillIn(pattern, fields, row).value_or("");
            if (path.empty() || exists(_content / "files" / path))
                continue;
            switch (rule.Kind) {
            case DownloadKind::Picture:
                Add(rule, path,
                    !isThere       ? MakeUpPicture(rule, path, fields)
                    : tint.empty() ? CopyOf(file)
                                   : Tinted(file, tint));
                break;
            case DownloadKind::Sounds:
                Add(rule, path, isThere ? ReadSheet(path, file) : MakeUpSheet(rule, path));
                break;
            case DownloadKind::Chart:
                if (rule.Table != "ChartMaster")
                    throw Error("charts belong to the rows of ChartMaster");
                _charts.emplace_back(static_cast<const Shared::ChartMaster*>(row.record.get()), ChartOf(file));
                Add(rule, path, _charts.back().second);
                break;
            case DownloadKind::SongData:
                Add(rule, path, SongDataOf(file));
                break;
            case DownloadKind::Movie: // none is made up: the game does without
                if (isThere)
                    Add(rule, path, CopyOf(file));
                break;
            }
        }
    }

    void Add(const DownloadRule& rule, const std::string& path, Recipe recipe) {
        if (rule.Bundle.empty())
            _release.Add(path, std::move(recipe));
        else
            _bundles[rule.Bundle].try_emplace(path, std::move(recipe));
    }

    /// Says the first text of the row, which is its name or the like.
    Recipe MakeUpPicture(const DownloadRule& rule, const std::string& path, const Fields& fields) {
        std::string label = fs::path(path).stem();
        for (const Field& field : fields)
            if (field.type->kind == Kind::Text) {
                label = *static_cast<const std::string*>(fields.Value(field)) + '\n' + label;
                break;
            }
        _madeUp.insert(path);
        return LabelledPicture(rule.Size, label);
    }

    Recipe MakeUpSheet(const DownloadRule& rule, const std::string& path) {
        std::vector<CueText> cues;
        for (int id : rule.Cues)
            cues.push_back({.Id = id, .Name = fs::path(path).stem().string() + '_' + std::to_string(id)});
        _madeUp.insert(path);
        return SheetOf(std::move(cues), {});
    }

    Recipe ReadSheet(const std::string& path, const fs::path& file) {
        std::vector<CueText> cues;
        for (auto& [line, cue] : TextTable::ReadAll<CueText>(file, _today, _problems)) {
            if (cue.Sound.empty())
                _madeUp.insert(path + ", " + cue.Name);
            else if (!exists(file.parent_path() / cue.Sound)) {
                _problems.Add(file, line, "Sound: there is no file " + cue.Sound);
                continue;
            }
            cues.push_back(std::move(cue));
        }
        return SheetOf(std::move(cues), file.parent_path());
    }

    /// The table of how many notes the charts have: nobody could write it down and keep it right.
    void AddNoteCounts() {
        _release.Add(TablePath("ChartNoteCountMaster"),
                     {"", [this] {
                          std::vector<const Shared::MusicMixMaster*> sections;
                          if (auto table = _tables.find("MusicMixMaster"); table != _tables.end())
                              for (const TextRow& row : table->second.Rows())
                                  sections.push_back(static_cast<const Shared::MusicMixMaster*>(row.record.get()));
                          NoteCounts counts;
                          for (const auto& [master, chart] : _charts)
                              CountNotes(counts, *master, chart.make(), sections);
                          return CompressMessage(ToMessagePack(counts));
                      }});
    }

    void AddBundles() {
        const std::string folder =
            Zarodor::Config::Instance().AssetBundlesDirectory + '/' + Zarodor::OperatingSystem::Name + '/';
        OrderedMap<std::string, BundleEntry> list;
        for (const auto& [name, files] : _bundles) {
            std::string source;
            for (const auto& [path, recipe] : files) {
                list[name].Assets.push_back(path);
                source += path + ' ' + recipe.source;
            }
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
    FileHandle _lock;
    DateTime _today = DateTime::UtcNow().Date();
    Problems _problems;
    Release _release;
    std::map<std::string, MasterFile> _tables;
    std::map<std::string, std::map<std::string, Recipe>> _bundles;
    std::vector<std::pair<const Shared::ChartMaster*, Recipe>> _charts;
    std::set<std::string> _madeUp;
};

} // namespace

Packed PackContent(const fs::path& content, const fs::path& target) { return Packer(content, target).Pack(); }

} // namespace Packing
