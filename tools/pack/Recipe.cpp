/*
 * Pairs each kind of download with a string that identifies its inputs and a function that builds
 * it. The string is computed at once, while the costly work waits in the function until a release
 * finds the string changed. The functions run later and on other threads, so they capture their
 * inputs by value, except for the singers.
 */
#include "tools/pack/Recipe.h"

#include "engine/core/Format.h"
#include "engine/scene/Look.h"
#include "engine/storage/Files.h"
#include "engine/wire/Json.h"
#include "engine/wire/MessagePack.h"
#include "tools/pack/Cache.h"
#include "tools/pack/ChartText.h"
#include "tools/pack/Pictures.h"

namespace Packing {

namespace fs = std::filesystem;

namespace {

/// Identifies this build. Files with serialized records depend on it, because any build may change their format.
std::string ProgramStamp() { return Stamp("/proc/self/exe"); }

} // namespace

Recipe CopyOf(const fs::path& file) {
    return {Stamp(file), [file] { return ReadFile(file); }};
}

Recipe Tinted(const fs::path& picture, const std::string& color) {
    // The colour is looked up now, on the calling thread; only the tinting is deferred.
    return {color + ' ' + Stamp(picture),
            [picture, tint = Look::GetColor(color)] { return TintPicture(picture, tint); }};
}

Recipe LabelledPicture(std::array<int, 2> size, const std::string& label) {
    const auto [width, height] = size;
    return {Format("made up {0} x {1} {2}", width, height, label),
            [=] { return MakeLabelledPicture(width, height, label); }};
}

Recipe SheetOf(std::vector<CueText> cues, const Singers& singers) {
    // The JSON holds only the paths of other files, so their stamps are added. A cue without a
    // sound is sung, so it depends on the voices of its lines instead.
    std::string source = ToJson(cues) + '\n';
    for (const CueText& cue : cues) {
        if (!cue.With.empty())
            source += Stamp(cue.With);
        if (!cue.Sound.empty())
            source += Stamp(cue.Sound);
        else if (!cue.Text.empty())
            for (const SungLine& line : LinesOf(cue, singers))
                source += ToJson(*line.singer);
    }
    // `singers` is captured by reference and must outlive the recipe.
    return {Digest(source), [cues = std::move(cues), &singers] { return PackCues(cues, singers); }};
}

Recipe ChartOf(const fs::path& file) {
    // The score is one folder above the chart's: a/b/c.txt uses a/score.txt.
    const fs::path score = file.parent_path().parent_path() / "score.txt";
    return {ProgramStamp() + Stamp(file) + Stamp(score), [file, score] {
                const SongTime time(score);
                const std::string chart = ToMessagePack(ReadChart(file, time));
                FromMessagePack<Shared::ChartData>(chart); // validates the chart now instead of when it is played
                return chart;
            }};
}

Recipe SongDataOf(const fs::path& file) {
    const fs::path score = file.parent_path() / "score.txt";
    return {ProgramStamp() + Stamp(file) + Stamp(score), [file, score] {
                const SongTime time(score);
                return ToMessagePack(ReadCommonData(file, time));
            }};
}

} // namespace Packing
