/*
 * Audits what is on the screen and records what it finds as log errors, pictures and text files. A
 * `look` step and an audit in passing both run the same `ScreenAudit`, then hand its problems to
 * `Report`, which logs what is new, and to `Photograph`, which writes the numbered files. They
 * share the set of known problems, so what one has reported or tolerated is not logged again by
 * the other. The pictures of a folder can then be joined on contact sheets.
 */
#include "tests/journeys/runner/Looks.h"

#include "engine/core/Log.h"
#include "engine/core/Scene.h"
#include "engine/core/Text.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/inspect/ScreenSurvey.h"
#include "framework/input/InputBlockController.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

namespace fs = std::filesystem;

/// Asset paths may lack the extension and the leading folders of a download path, or have those of a bundle.
std::function<bool(const std::string&)> ReadMadeUpPictures() {
    // The slash in front makes matches begin at a whole name: `Icons/Star.png` becomes
    // `/icons/star`, with which `/ui/icons/star` ends, but `/bigicons/star` does not.
    const auto normal = [](const fs::path& path) { return '/' + ToLower(fs::path(path).replace_extension().string()); };
    std::vector<std::string> madeUp;
    for (const std::string& line :
         Split(ReadFile(Folders::BuiltInAssets().parent_path() / "build/content/made-up.txt"), "\n"))
        if (line.ends_with(".png") || line.ends_with(".jpg"))
            madeUp.push_back(normal(line));
    // The list is captured by value because the returned function outlives this call.
    return [=](const std::string& path) {
        return std::ranges::any_of(madeUp, [shown = normal(path)](const std::string& file) {
            return shown.ends_with(file) || file.ends_with(shown);
        });
    };
}

void Write(const fs::path& file, const std::string& content) {
    WriteFileSafely(file, content, AtomicFile::Flush::Later);
}

/// Where each text, picture and control is on the screen, and how opaque.
std::map<const GameObject*, std::pair<Rect, float>> FindPlaces() {
    std::map<const GameObject*, std::pair<Rect, float>> places;
    for (const auto& control : Scenes::FindAll<Selectable>())
        if (Canvas::Of(control->transform()))
            places[&control->gameObject()] = {ScreenSurvey::BoundsOf(control->gameObject()), 1};
    // Graphics come second, so an object that is both control and graphic keeps its real opacity,
    // not the 1 from above.
    for (const Graphic* graphic : Canvas::AllGraphics())
        places[&graphic->gameObject()] = {ScreenSurvey::BoundsOf(*graphic), ScreenSurvey::AlphaOf(*graphic)};
    return places;
}

// `files` must not be empty: the first picture sets the proportions of all cells, and one of
// another shape is stretched.
Bitmap DrawSheet(std::span<const fs::path> files) {
    constexpr float Width = 656, Gap = 8, Caption = 28;
    // Rows are rounded up: 5 files give 3 columns and (5 + 2) / 3 = 2 rows.
    const size_t columns = files.size() <= 4 ? 2 : 3, rows = (files.size() + columns - 1) / columns;
    std::vector<std::shared_ptr<Texture>> pictures;
    for (const fs::path& file : files)
        pictures.push_back(std::make_shared<Texture>(Bitmap::Decode(ReadFile(file), file.string())));
    // Two columns get pictures 984 wide, three get 656, so a sheet is about 1990 wide either way.
    const float width = Width * 3 / float(columns), height = width * pictures[0]->Size().y / pictures[0]->Size().x;
    const Vector2 cell{width + Gap, height + Caption};
    const auto sheet = std::make_shared<RenderTexture>(int(cell.x * float(columns)), int(cell.y * float(rows)));
    const Renderer::TargetScope into(sheet);
    Renderer::Clear(Color::Black);
    for (size_t i = 0; i < files.size(); ++i) {
        // Rows count from the bottom, as y grows upwards: of 2 rows, picture 0 gets row 1, the
        // upper one. Its caption sits above it, at `height`.
        const Vector2 corner = cell * Vector2(float(i % columns), float(rows - 1 - i / columns));
        Renderer::Draw({corner.x, corner.y, width, height}, {0, 0, 1, 1}, Renderer::Flat(), pictures[i]);
        TextLayout caption;
        caption.Set(files[i].stem().string(), {.size = 18, .hasTags = false});
        caption.Fit({width, Caption});
        TextMesh().Draw(caption, Renderer::Flat(1, corner + Vector2(0, height)), {.color = Color::White});
    }
    return sheet->Read();
}

} // namespace

Looks::Looks(fs::path folder, int taken, Photos photos)
    : _folder(std::move(folder)), _taken(taken), _photos(photos), _audit{.isPlaceholder = ReadMadeUpPictures()} {}

Task<> Looks::TakeAsync(std::shared_ptr<Walkthrough> walkthrough, Walkthrough::Step step) {
    std::vector<std::string> words = Split(step.argument, " ");
    // `std::erase` returns how many words it removed, so an option is noted and taken out at once,
    // wherever it stands. Only the name may be left, without a slash because it becomes part of a
    // file name.
    const bool isAtOnce = std::erase(words, "now"), isUnfinished = std::erase(words, "unfinished");
    std::erase(words, "");
    if (words.size() != 1 || Contains(words[0], "/"))
        throw Error("say: look NAME [now] [unfinished]");
    if (!isAtOnce)
        co_await walkthrough->SettleAsync();
    co_await NextFrame({}, Phase::AfterLayout);

    const std::vector<std::string> problems = _audit.Run();
    // This must come before `Report`, which logs whatever is not known yet. Tolerated problems
    // stay known for later looks and audits, too.
    if (isUnfinished)
        _known.insert(problems.begin(), problems.end());
    Report(problems, step.Where());
    Photograph(words[0], problems, isUnfinished);
}

Task<> Looks::AuditAsync(std::string where) {
    co_await AfterLayout();
    // Two frames are compared only if this first run, which does not yet leave out what moves,
    // finds something new.
    if (AreKnown(_audit.Run()))
        co_return;
    const auto before = FindPlaces();
    co_await AfterLayout();
    const auto now = FindPlaces();
    // A copy, because `isMoving` refers to local maps that are gone when this coroutine ends.
    ScreenAudit audit = _audit;
    audit.isMoving = [&](const GameObject& object) {
        const auto place = before.find(&object), placeNow = now.find(&object);
        // An object missing in either frame counts as moving, as does one whose place or opacity
        // differs at all.
        return place == before.end() || placeNow == now.end() || place->second != placeNow->second;
    };
    const std::vector<std::string> problems = audit.Run();
    const bool isLoading = Zarodor::Input::InputBlockController::IsBlocking(); // no finger reaches anything
    // Returning here adds nothing to the known problems, so one that outlasts the loading can
    // still be reported by a later audit.
    if (isLoading || AreKnown(problems))
        co_return;
    Report(problems, where);
    if (!_folder.empty())
        Photograph("problem", problems, false);
}

bool Looks::AreKnown(const std::vector<std::string>& problems) const {
    // True for an empty list as well, which is how a screen without problems ends an audit early.
    return std::ranges::all_of(problems, [&](const std::string& problem) { return _known.contains(problem); });
}

void Looks::Report(const std::vector<std::string>& problems, const std::string& where) {
    // The text alone is the key: the same problem at another step is not logged again.
    for (const std::string& problem : problems)
        if (_known.insert(problem).second)
            Log::Error(Format("{0} at {1}x{2}: {3}", where, Screen::Width(), Screen::Height(), problem));
}

void Looks::Photograph(const std::string& name, const std::vector<std::string>& problems, bool isUnfinished) {
    // Without a folder this still runs all painting code, which is what the sanitizers should see.
    const Bitmap picture = Screen::Target()->Read();
    if (_folder.empty())
        return;
    std::string report;
    for (const std::string& shown : Preview::OpenScreensAndPopups())
        report += (isUnfinished ? "unfinished " : "shows ") + shown + '\n';
    for (const std::string& problem : problems)
        report += (isUnfinished ? "tolerated " : "problem ") + problem + '\n';
    // The number goes up even if no picture is written: after 2 looks, `home` becomes `03-home`.
    const std::string stem = _folder / Format("{0:00}-{1}", ++_taken, name);
    if (_photos == Photos::All || !problems.empty())
        Write(stem + ".png", picture.EncodePng());
    Write(stem + ".txt", report + '\n' + ScreenSurvey::DumpTree());
}

void Looks::WriteContactSheets(const fs::path& folder) {
    constexpr size_t PerSheet = 9;
    std::vector<fs::path> files;
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.path().extension() == ".png")
            files.push_back(entry.path());
    // Directories are listed in no certain order. The two-digit numbers in front restore the order
    // of the looks, up to 99.
    std::ranges::sort(files);
    // A single picture gets no sheet; 10 give two, with 9 and 1. Sheets lie beside the folder, not
    // in it, so another call does not pick them up.
    for (size_t first = 0; files.size() > 1 && first < files.size(); first += PerSheet)
        Write(Format("{0}.{1}.png", folder.string(), int(first / PerSheet + 1)),
              DrawSheet(std::span(files).subspan(first, std::min(PerSheet, files.size() - first))).EncodePng());
}

} // namespace Zav
