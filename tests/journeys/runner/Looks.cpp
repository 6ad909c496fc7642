#include "tests/journeys/runner/Looks.h"

#include "client/live/play/SoundManager.h"
#include "engine/core/Log.h"
#include "engine/core/Scene.h"
#include "engine/core/Text.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/ui/inspect/ScreenSurvey.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

namespace fs = std::filesystem;

/// Asset paths may lack the extension and the leading folders of a download path, or have those of a bundle.
std::function<bool(const std::string&)> ReadMadeUpPictures() {
    const auto normal = [](const fs::path& path) { return '/' + ToLower(fs::path(path).replace_extension().string()); };
    std::vector<std::string> madeUp;
    for (const std::string& line :
         Split(ReadFile(Folders::BuiltInAssets().parent_path() / "build/content/made-up.txt"), "\n"))
        if (line.ends_with(".png") || line.ends_with(".jpg"))
            madeUp.push_back(normal(line));
    return [=](const std::string& path) {
        return std::ranges::any_of(madeUp, [shown = normal(path)](const std::string& file) {
            return shown.ends_with(file) || file.ends_with(shown);
        });
    };
}

void Write(const fs::path& file, const std::string& content) {
    WriteFileSafely(file, content, AtomicFile::Flush::Later);
}

Bitmap DrawSheet(std::span<const fs::path> files) {
    constexpr float Width = 656, Gap = 8, Caption = 28;
    const size_t columns = files.size() <= 4 ? 2 : 3, rows = (files.size() + columns - 1) / columns;
    std::vector<std::shared_ptr<Texture>> pictures;
    for (const fs::path& file : files)
        pictures.push_back(std::make_shared<Texture>(Bitmap::Decode(ReadFile(file), file.string())));
    const float width = Width * 3 / float(columns), height = width * pictures[0]->Size().y / pictures[0]->Size().x;
    const Vector2 cell{width + Gap, height + Caption};
    const auto sheet = std::make_shared<RenderTexture>(int(cell.x * float(columns)), int(cell.y * float(rows)));
    const Renderer::TargetScope into(sheet);
    Renderer::Clear(Color::Black);
    for (size_t i = 0; i < files.size(); ++i) {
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

Looks::Looks(fs::path folder, int taken)
    : _folder(std::move(folder)), _taken(taken), _audit{.isPlaceholder = ReadMadeUpPictures()} {}

Task<> Looks::TakeAsync(std::shared_ptr<Walkthrough> walkthrough, Walkthrough::Step step) {
    std::vector<std::string> words = Split(step.argument, " ");
    const bool isAtOnce = std::erase(words, "now"), isUnfinished = std::erase(words, "unfinished");
    std::erase(words, "");
    if (words.size() != 1 || Contains(words[0], "/"))
        throw Error("say: look NAME [now] [unfinished]");
    if (!isAtOnce)
        co_await walkthrough->SettleAsync();
    co_await NextFrame({}, Phase::AfterLayout);

    std::string report;
    for (const std::string& name : Preview::OpenScreensAndPopups())
        report += (isUnfinished ? "unfinished " : "shows ") + name + '\n';
    for (const std::string& problem : Audit(step.Where(), isUnfinished))
        report += (isUnfinished ? "tolerated " : "problem ") + problem + '\n';
    // Without a window this still runs all painting code, which is what the sanitizers should see.
    const Bitmap picture = Screen::Target()->Read();
    if (_folder.empty())
        co_return;
    const std::string stem = _folder / Format("{0:00}-{1}", ++_taken, words[0]);
    Write(stem + ".png", picture.EncodePng());
    Write(stem + ".txt", report + '\n' + ScreenSurvey::DumpTree());
}

Task<> Looks::AuditAsync(std::shared_ptr<Walkthrough> walkthrough, std::string where) {
    if (const auto song = Scenes::Find<SoundManager>(); song && !song->IsFinished())
        co_return; // its screen never settles
    co_await walkthrough->SettleAsync();
    co_await NextFrame({}, Phase::AfterLayout);
    Audit("before " + where, false);
}

std::vector<std::string> Looks::Audit(const std::string& where, bool isTolerated) {
    std::vector<std::string> problems = _audit.Run();
    for (const std::string& problem : problems)
        if (_known.insert(problem).second && !isTolerated)
            Log::Error(Format("{0} at {1}x{2}: {3}", where, Screen::Width(), Screen::Height(), problem));
    return problems;
}

void Looks::WriteContactSheets(const fs::path& folder) {
    constexpr size_t PerSheet = 9;
    std::vector<fs::path> files;
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.path().extension() == ".png")
            files.push_back(entry.path());
    std::ranges::sort(files);
    for (size_t first = 0; files.size() > 1 && first < files.size(); first += PerSheet)
        Write(Format("{0}.{1}.png", folder.string(), int(first / PerSheet + 1)),
              DrawSheet(std::span(files).subspan(first, std::min(PerSheet, files.size() - first))).EncodePng());
}

} // namespace Zav
