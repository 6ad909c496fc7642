/*
 * Expands a download rule into the files it stands for. The first pattern found decides: a
 * wildcard in `Source`, a month in `Path`, or a range of numbers in `Path`. Each variant keeps its
 * path as a pattern and carries the value to fill in as a note; a rule without these patterns
 * gives one variant.
 */
#include "tools/pack/DownloadRule.h"

#include "engine/core/Text.h"
#include "tools/pack/ReadNumber.h"

namespace Packing {

std::vector<DownloadRule::Variant> DownloadRule::Variants(const std::filesystem::path& content,
                                                          DateTime cycleStart) const {
    std::vector<Variant> variants;
    constexpr std::string_view Wildcard = "/{file}";
    if (const size_t at = Source.find(Wildcard); at != Source.npos) {
        const std::filesystem::path folder = content / Source.substr(0, at);
        // For "covers/{file}.png" the folder is "covers" and the ending ".png", so "a.png" gives
        // the note "a" and files with other endings are skipped.
        const std::string ending = Source.substr(at + Wildcard.size());
        if (!is_directory(folder))
            throw Error("there is no folder " + Source.substr(0, at));
        for (const std::string& file : FilesBelow(folder))
            if (file.ends_with(ending))
                variants.push_back({Path, {{"file", file.substr(0, file.size() - ending.size())}}});
        return variants;
    }

    if (Path.find("{month}") != Path.npos) {
        constexpr int Before = 2, After = 12; // players see the previous month, and servers may run on for long
        // Both ends count, which makes 15 variants: a cycle that starts in January 2026 gives
        // "2511" to "2701".
        for (int months = -Before; months <= After; ++months)
            variants.push_back({Path, {{"month", Format("{0:yyMM}", cycleStart.AddMonths(months))}}});
        return variants;
    }

    const size_t dots = Path.find(".."), begin = Path.rfind('{', dots), end = Path.find_first_of(":}", dots);
    if (dots == Path.npos || begin == Path.npos || end == Path.npos)
        return {{Path}};
    // "v{0..2:00}" becomes "v{n:00}" with n from 0 to 2, the last number included. The format
    // behind the colon stays in the pattern.
    const std::string path = Path.substr(0, begin) + "{n" + Path.substr(end);
    const int last = ReadNumber<int>(Path.substr(dots + 2, end - dots - 2));
    for (int n = ReadNumber<int>(Path.substr(begin + 1, dots - begin - 1)); n <= last; ++n)
        variants.push_back({path, {{"n", std::to_string(n)}}});
    return variants;
}

} // namespace Packing
