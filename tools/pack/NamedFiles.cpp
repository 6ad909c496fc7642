/*
 * Turns the download rules into a map from bundle and path to a recipe. For each row of a rule's
 * table and each variant, AddRule fills in the patterns to make a Job, and AddFile hands it on by
 * kind. Pictures, charts and copied files reach Add at once, while the cues of sounds, voices and
 * scripts gather in `_sheets`, because several rules may feed one sheet. AddSheets must therefore
 * run after the last rule, and it moves the cues out, so it can run only once.
 */
#include "tools/pack/NamedFiles.h"

#include "engine/storage/Files.h"
#include "tools/pack/PictureTemplate.h"
#include "tools/pack/ReadNumber.h"
#include "tools/pack/VoicedScript.h"

namespace Packing {
namespace {

namespace fs = std::filesystem;

/// Checks the columns in the path of a rule whose table has no file yet.
void CheckColumns(const DownloadRule& rule, const Tables& tables, const std::vector<DownloadRule::Variant>& variants) {
    const auto type = MasterClass::All().find(rule.Table);
    if (type == MasterClass::All().end())
        throw Error("the game has no table " + rule.Table);
    const MasterFile table(type->second);
    // A default record serves as the row. What FillIn returns is dropped, as only its errors
    // matter here.
    const TextRow row{.record = type->second.make()};
    for (const auto& variant : variants)
        FillIn(variant.path, {tables, &table, &row, variant.notes});
}

} // namespace

// `_content` is declared before `_singers` and so is ready for it; the parameter `content` has
// been moved from by then. An Error ends its own rule and is reported with that rule's line, and
// the other rules go on.
NamedFiles::NamedFiles(fs::path content, const Tables& tables, DateTime cycleStart, Problems& problems)
    : _content(std::move(content)), _tables(tables), _cycleStart(cycleStart), _problems(problems),
      _singers(_content / "voices.txt", problems) {
    for (const std::string& name : FilesBelow(_content / "downloads")) {
        const fs::path file = _content / "downloads" / name;
        for (const TextRow& row : TextTable::Of<DownloadRule>(cycleStart).Read(file, problems))
            try {
                AddRule(*static_cast<const DownloadRule*>(row.record.get()), row.notes);
            } catch (const Error& error) {
                problems.Add(file, row.line, error.what());
            }
    }
    AddSheets();
}

std::set<std::string> NamedFiles::MadeUp() const {
    std::set<std::string> paths = _madeUpCues;
    for (const auto& [location, file] : _files)
        if (file.isMadeUp)
            paths.insert(location.second);
    return paths;
}

void NamedFiles::AddRule(const DownloadRule& rule, const Notes& notes) {
    const auto variants = rule.Variants(_content, _cycleStart);
    auto addRow = [&](const MasterFile* table, const TextRow* row) {
        for (const auto& variant : variants) {
            const Scope ofRow{_tables, table, row, variant.notes};
            Job job{rule, ofRow};
            // The rule's notes are filled in from `ofRow`, which lacks them, so one of them cannot
            // use another. They must be complete before the bundle, path and source below, whose
            // patterns may name them.
            for (const auto& [name, pattern] : notes)
                job.scope.notes[name] = FillIn(pattern, ofRow).value_or("");
            job.location = {job.Fill(rule.Bundle), job.Fill(variant.path)};
            // An empty `source` must not reach `exists`, as it would name the content folder
            // itself. A missing source leaves `job.source` empty, and the kind of the rule decides
            // whether that is an error.
            if (const std::string source = job.Fill(rule.Source); !source.empty() && exists(_content / source))
                job.source = _content / source;
            // A path is empty when one of its placeholders has no value, so such a row gets no
            // file. Nor does a path that already lies in content/files.
            if (!job.location.second.empty() && !exists(_content / "files" / job.location.second))
                AddFile(job);
        }
    };
    if (rule.Table.empty())
        addRow(nullptr, nullptr);
    else if (const auto table = _tables.find(rule.Table); table != _tables.end())
        for (const TextRow& row : table->second.Rows())
            addRow(&table->second, &row);
    else
        CheckColumns(rule, _tables, variants);
}

void NamedFiles::AddFile(const Job& job) {
    auto source = [&] {
        if (job.source.empty())
            throw Error("there is no file " + job.Fill(job.rule.Source) + " for " + job.location.second);
        return job.source;
    };
    switch (job.rule.Kind) {
    case DownloadKind::Picture:
        return AddPicture(job);
    case DownloadKind::Sounds:
        return AddSounds(job);
    case DownloadKind::Voice:
        return AddVoice(job);
    case DownloadKind::Script:
        // Called for its error alone, since AddScript reads `job.source` itself.
        source();
        return AddScript(job);
    case DownloadKind::Chart:
        // This must precede the cast, which checks nothing itself. The stored pointer refers to
        // the table's own record, so the tables must outlive this object.
        if (job.rule.Table != "ChartMaster")
            throw Error("charts belong to the rows of ChartMaster");
        _charts.emplace_back(static_cast<const Shared::ChartMaster*>(job.scope.row->record.get()), ChartOf(source()));
        return Add(job.location, {_charts.back().second});
    case DownloadKind::SongData:
        return Add(job.location, {SongDataOf(source())});
    case DownloadKind::Movie: // has no placeholder, because the game works without it
        if (job.source.empty())
            return;
        [[fallthrough]];
    case DownloadKind::File:
        return Add(job.location, {CopyOf(source())});
    }
}

void NamedFiles::AddPicture(const Job& job) {
    if (job.source.empty())
        return AddMadeUpPicture(job, job.Fill(job.rule.Source));
    if (job.source.extension() != ".svg") {
        const std::string tint = job.Fill(job.rule.Tint);
        return Add(job.location, {tint.empty() ? CopyOf(job.source) : Tinted(job.source, tint)});
    }
    // Rows share a template once it is read; an empty entry means that it is not read yet.
    std::string& text = _templates[job.source];
    if (text.empty())
        text = ReadTemplate(job.source, _content / "templates");
    std::string missing;
    auto elements = FillIn(text, job.scope, Escape::Xml, &missing);
    if (!elements)
        return AddMadeUpPicture(job, '{' + missing + '}');
    const auto format = job.location.second.ends_with(".jpg") ? PictureFormat::Jpeg : PictureFormat::Png;
    Add(job.location, {RenderedPicture(std::move(*elements), job.rule.Size, format, _content / "pictures")});
}

/// The label shows the row's first text, which is its name or the like, the file's name, and what it lacks.
void NamedFiles::AddMadeUpPicture(const Job& job, const std::string& lacking) {
    // For "cards/7.png", a row whose first text is "Rose" and the lacking file "art/7.png", the
    // label has three lines: "Rose", "7" and "lacks art/7.png".
    std::string label = fs::path(job.location.second).stem();
    if (job.scope.row) {
        const Fields fields = job.scope.table->FieldsOf(*job.scope.row);
        for (const Field& field : fields)
            if (field.type->kind == Kind::Text) {
                label = *static_cast<const std::string*>(fields.Value(field)) + '\n' + label;
                break;
            }
    }
    if (!lacking.empty())
        label += "\nlacks " + lacking;
    Add(job.location, {LabelledPicture(job.rule.Size, label), true});
}

void NamedFiles::AddSounds(const Job& job) {
    const std::string& path = job.location.second;
    if (job.source.empty()) {
        std::vector<CueText> cues;
        // For the path "bgm/a.bin" and the id 3, the cue is named "a_3".
        for (int id : job.rule.Cues)
            cues.push_back({.Id = id, .Name = fs::path(path).stem().string() + '_' + std::to_string(id)});
        return Add(job.location, {SheetOf(std::move(cues), _singers), true});
    }
    std::vector<CueText>& sheet = _sheets[job.location];
    for (auto& [line, cue] : TextTable::ReadAll<CueText>(job.source, _cycleStart, _problems)) {
        if (!cue.With.empty())
            cue.With = job.source.parent_path() / cue.With;
        // A cue with text is spoken. If its placeholders leave the text empty, the row has nothing
        // to say and gets no cue.
        if (!cue.Text.empty()) {
            cue.Text = job.Fill(cue.Text);
            cue.Speaker = job.Fill(cue.Speaker.empty() ? job.rule.Speaker : cue.Speaker);
            if (!cue.Text.empty())
                sheet.push_back(std::move(cue));
        } else if (cue.Sound.empty()) {
            // With neither text nor sound, only this cue counts as made up, and the sheet around
            // it stays a real one.
            _madeUpCues.insert(path + ", " + cue.Name);
            sheet.push_back(std::move(cue));
        } else if (const fs::path sound = job.source.parent_path() / cue.Sound; exists(sound)) {
            cue.Sound = sound;
            sheet.push_back(std::move(cue));
        } else
            _problems.Add(job.source, line, "Sound: there is no file " + cue.Sound);
    }
}

void NamedFiles::AddVoice(const Job& job) {
    const DownloadRule& rule = job.rule;
    // With the CueId "{Id}", no CueName and a row whose Id is 12, the cue gets the id 12 and the
    // name "12".
    CueText cue{.Id = ReadNumber<int>(job.Fill(rule.CueId)),
                .Name = job.Fill(rule.CueName.empty() ? rule.CueId : rule.CueName),
                .Category = rule.Category,
                .Speaker = job.Fill(rule.Speaker),
                .Text = job.Fill(rule.Text)};
    if (!cue.Text.empty())
        _sheets[job.location].push_back(std::move(cue));
}

void NamedFiles::AddScript(const Job& job) {
    VoicedScript voiced = AddVoices(ReadFile(job.source), _singers);
    const std::string sheet = job.Fill(job.rule.VoicePath);
    if (sheet.empty())
        throw Error("a script needs a VoicePath");
    _sheets[{"", sheet}] = std::move(voiced.cues);
    Add(job.location, {{voiced.script, [script = voiced.script] { return script; }}});
}

void NamedFiles::AddSheets() {
    // A sheet can stem from several rules, so its errors name the path instead of a file and line.
    for (auto& [location, cues] : _sheets)
        try {
            Add(location, {SheetOf(std::move(cues), _singers)});
        } catch (const Error& error) {
            _problems.Add(location.second + ": " + error.what());
        }
}

void NamedFiles::Add(const Location& location, File file) {
    const auto known = _files.find(location);
    // A sheet from AddSheets comes last and still takes the place of a made-up one that AddSounds
    // added earlier.
    if (known == _files.end() || (known->second.isMadeUp && !file.isMadeUp))
        _files[location] = std::move(file);
}

} // namespace Packing
