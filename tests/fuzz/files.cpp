/*
 * Feeds arbitrary bytes to the readers of downloaded files through libFuzzer. LLVMFuzzerInitialize
 * writes a starting input for each reader, headed by the letter that selects it;
 * LLVMFuzzerTestOneInput takes that letter off and hands the rest to one Check function. An
 * `Error` counts as a proper refusal and ends the input, while a failed Expect, a crash or another
 * exception ends the process, which libFuzzer reports. The Check functions build their objects
 * anew for each input.
 */
#include "engine/core/Log.h"
#include "engine/model/Skeleton.h"
#include "engine/model/SkeletonReader.h"
#include "engine/movie/MovieDecoder.h"
#include "engine/movie/MovieSound.h"
#include "engine/scene/TextTree.h"
#include "engine/sound/CuePlayer.h"
#include "engine/text/TextLayout.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>

// Whatever a downloaded file or a text of another player contains, it is read or refused with an `Error`. The first
// byte selects the reader.

using namespace engine;

namespace {

// Aborts instead of throwing, so that no handler for `Error` can take a broken promise for a
// refusal.
void Expect(bool holds) {
    if (!holds)
        std::abort();
}

/// The first bytes choose the box and the style.
void CheckText(std::string_view data) {
    // Gives 0 once the bytes run out, so an input shorter than three bytes still yields a full box
    // and style.
    const auto take = [&] {
        const int value = data.empty() ? 0 : uint8_t(data[0]);
        data.remove_prefix(std::min<size_t>(1, data.size()));
        return value;
    };
    // Widths run from -20 to 1000 and heights from -10 to 500, so negative and empty boxes are
    // tried too.
    const Vector2 box{float(take() * 4 - 20), float(take() * 2 - 10)};
    const int flags = take();
    TextStyle style{.horizontal = HorizontalAlignment(flags % 3),
                    .wraps = bool(flags & 4),
                    .hasTags = bool(flags & 8),
                    .endsWithDots = bool(flags & 16),
                    .smallestSize = flags & 32 ? 10.f : 0.f};
    TextLayout text;
    // The same layout takes both parts, so leftovers of the first could disturb the second. The
    // cut at half the bytes can fall inside a UTF-8 character, which gives the second part a
    // malformed start.
    for (const std::string_view part : {data, data.substr(data.size() / 2)}) { // a label that shows one after the other
        text.Set(part, style);
        text.Fit(box);
        text.PreferredSize(box.x);
        for (int i = 0; i < text.CharacterCount(); ++i)
            text.LinkAt(text.BoundsOf(i).Center()), text.ColorOf(i, Color::White);
        for (const TextLayout::Line& line : text.Lines())
            Expect(line.first >= 0 && line.count >= 0 && line.first + line.count <= text.CharacterCount());
        for (const TextLayout::Glyph& glyph : text.Glyphs())
            Expect(glyph.character >= 0 && glyph.character < text.CharacterCount());
    }
}

void CheckTree(const std::string& data) {
    ParseTextTree(data, "fuzz");
    ParseTextValues(data, 1);
}

/// An atlas and a skeleton, with a NUL in between.
void CheckFigure(const std::string& data) {
    // Without a NUL, find gives npos and the whole input becomes the atlas. The start of the
    // skeleton is capped too, since substr throws past the end: for 10 bytes without a NUL it is
    // min(11, 10), which leaves an empty text.
    const size_t end = std::min(data.find('\0'), data.size());
    Atlas atlas = Atlas::Parse(TextAsset(data.substr(0, end)));
    atlas.FlipV();
    const auto skeleton = ReadSkeleton(TextAsset(data.substr(std::min(end + 1, data.size()))), atlas, 1);
    Skeleton figure(skeleton);
    Mesh mesh;
    figure.AddTo(mesh, Color::White);
    for (uint32_t corner : mesh.triangles)
        Expect(corner < mesh.vertices.size());
}

void CheckMovie(const std::string& data) {
    MovieDecoder movie(std::make_unique<std::istringstream>(data), "fuzz");
    MovieFrame frame;
    // The factors are widened before they are multiplied, as a product of two large ints could
    // overflow.
    for (int i = 0; i < 3 && movie.Next(frame); ++i)
        Expect(frame.planes[0].size() == size_t(movie.Info().width) * size_t(movie.Info().height));
    ReadMovieSound(std::make_unique<std::istringstream>(data), "fuzz");
}

void CheckSounds(const std::string& data) {
    const auto sheet = CueSheet::Read(data, "fuzz");
    Mixer mixer;
    CuePlayer player(mixer);
    player.SetLooping(true);
    for (const Cue& cue : sheet->Cues().first(std::min<size_t>(4, sheet->Cues().size()))) {
        // The second start lies just past the end: the length in milliseconds, rounded down, plus
        // 1. At a SampleRate of 48000, 960 frames would give 20 + 1 = 21.
        for (int64_t start : {int64_t(0), cue.frames * 1000 / SampleRate + 1}) {
            player.SetStartTime(start);
            player.SetCue(sheet, cue.id);
            player.Start();
        }
        std::array<float, 2048> heard;
        mixer.Render(heard.data(), int(heard.size() / 2));
    }
}

} // namespace

extern "C" int LLVMFuzzerInitialize(int* count, char*** arguments) {
    const std::filesystem::path folder = (*arguments)[*count - 1];
    if (!std::filesystem::is_directory(folder))
        return 0;
    const auto write = [&](const char* name, const std::string& content) { std::ofstream(folder / name) << content; };
    // The three bytes after the letter give a box of 32 * 4 - 20 = 108 by 16 * 2 - 10 = 22 and
    // flags of 31: alignment 31 % 3 = 1, with wrapping, tags and dots on and no smallest size.
    write("text", "t\x20\x10\x1f<color=#D932D9>A</color> <size=75%>name</size>\nwith <link=\"a\">two</link>\n"
                  "<sprite name=\"Coin\"> 夜空の<indent=45%>メロディー\n");
    write("tree", "sWindow  size=[960, 640]  # a comment\n    @Image  sprite=shapes/rect_40\n"
                  "        padding = {top: 8}\n        steps =\n            - 1\n            - a=1 b=\"2\"\n"
                  "    Buy: Parts/Button  bottom right\n");
    const std::string atlas = "\na.png\nsize: 16, 16\nhand\n  place: 0, 0, 4, 2\n  degrees: 90\nsleeve\n"
                              "  place: 0, 8, 8, 4\n  offset: 1, 1\n  original: 10, 8\n";
    // The NUL is added as a char; as a string literal it would count as empty and add nothing.
    write("figure", "f" + atlas + '\0' +
                        R"({"bones":[{"name":"a","x":1},{"name":"b","parent":"a"}],"slots":[{"name":"s","bone":"b",
"attachment":"hand"}],"skins":[{"name":"default","slots":{"s":{"hand":{},"sleeve":{"points":[[0,0,0,0],[1,0,1,0],[0,1,0,1]],
"triangles":[[0,1,2]],"bones":["a","b"],"weights":[[1,0],[0.5,0.5],[0,1]]}}}}],"animations":{"m":{"bones":{"a":{"x":[[0,1],
[1,2,"Linear"]]}},"slots":{"s":{"attachment":[[0.5,"sleeve"]]}},"events":[[0.1,"e"]]}}})");
    std::vector<float> samples(960);
    write("sounds",
          "c" + PackCueSheet({{.cue = {.id = 1, .name = "a"}, .samples = samples},
                              {.cue = {.id = 2, .name = "b", .loopStart = 10, .loopEnd = 400}, .samples = samples}}));
    std::ifstream movie("tests/engine/movie/tone.webm", std::ios::binary);
    write("movie", "m" + std::string(std::istreambuf_iterator(movie), {}));
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    // Without this, data[0] would be read out of bounds and size - 1 would wrap.
    if (size == 0)
        return 0;
    const std::string content(reinterpret_cast<const char*>(data) + 1, size - 1);
    try {
        switch (data[0]) {
        case 't':
            CheckText(content);
            break;
        case 's':
            CheckTree(content);
            break;
        case 'f':
            CheckFigure(content);
            break;
        case 'm':
            CheckMovie(content);
            break;
        case 'c':
            CheckSounds(content);
            break;
        }
    } catch (const Error&) {
    }
    return 0;
}
