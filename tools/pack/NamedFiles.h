#pragma once
#include "shared/masters/ChartMaster.h"
#include "tools/pack/DownloadRule.h"
#include "tools/pack/Pattern.h"
#include "tools/pack/Recipe.h"

namespace Packing {

/// The files that the rules in content/downloads describe, each with its recipe.
///
/// Where several rules name one path, the first wins, except that a real source always wins over a made-up one.
class NamedFiles {
  public:
    /// An asset bundle, or "" for none, and a path in it.
    using Location = std::pair<std::string, std::string>;
    struct File {
        Recipe recipe;
        bool isMadeUp = false;
    };

    /// Recipes refer to this object and to the tables.
    NamedFiles(std::filesystem::path content, const Tables& tables, DateTime cycleStart, Problems& problems);
    NamedFiles(const NamedFiles&) = delete;

    const std::map<Location, File>& Files() const { return _files; }
    const std::vector<std::pair<const Shared::ChartMaster*, Recipe>>& Charts() const { return _charts; }
    /// The paths of made-up files, and "path, cue" for single cues.
    std::set<std::string> MadeUp() const;

  private:
    /// One file of one row.
    struct Job {
        const DownloadRule& rule;
        Scope scope;
        Location location;
        std::filesystem::path source; ///< empty when it does not exist

        std::string Fill(std::string_view pattern) const { return FillIn(pattern, scope).value_or(""); }
    };

    void AddRule(const DownloadRule& rule, const Notes& notes);
    void AddFile(const Job& job);
    void AddPicture(const Job& job);
    void AddMadeUpPicture(const Job& job, const std::string& lacking);
    void AddSounds(const Job& job);
    void AddVoice(const Job& job);
    void AddScript(const Job& job);
    void AddSheets();
    void Add(const Location& location, File file);

    std::filesystem::path _content;
    const Tables& _tables;
    DateTime _cycleStart;
    Problems& _problems;
    Singers _singers;

    std::map<Location, File> _files;
    std::map<Location, std::vector<CueText>> _sheets; // several rules and rows may add to one
    std::map<std::filesystem::path, std::string> _templates;
    std::vector<std::pair<const Shared::ChartMaster*, Recipe>> _charts;
    std::set<std::string> _madeUpCues;
};

} // namespace Packing
