/*
 * Command line entry that packs content, bundles folders or lists a bundle. The first word and the
 * number of words choose the job. Failures arrive in main as exceptions, which it prints to stderr
 * before returning 1.
 */
#include "engine/scene/PackedFiles.h"
#include "engine/storage/Files.h"
#include "tools/pack/Content.h"

#include <cstdio>
#include <cstdlib>
#include <filesystem>

namespace {

/// Packs everything below the folders into one bundle.
void WriteBundle(const char* bundle, const std::vector<std::string>& folders) {
    engine::BundleWriter writer;
    for (std::string folder : folders) {
        std::string prefix;
        // Splits at the first '=': "img=out/pics" adds out/pics with the prefix "img". A folder
        // with '=' in its own path therefore needs a '=' before it, even with an empty prefix.
        if (size_t end = folder.find('='); end != folder.npos) {
            prefix = folder.substr(0, end);
            folder.erase(0, end + 1);
        }
        writer.AddFolder(folder, prefix);
    }
    // Written once, after all folders have been added, so an error in one of them leaves the
    // target untouched.
    engine::WriteFileSafely(bundle, writer.Pack());
}

} // namespace

int main(int count, char** arguments) {
    // The programs that it runs (RunFilter.h) take a third less time when they get their memory in large pieces.
    setenv("GLIBC_TUNABLES",
           "glibc.malloc.hugetlb=1:glibc.malloc.top_pad=33554432:glibc.malloc.mmap_threshold=33554432:"
           "glibc.malloc.trim_threshold=1073741824",
           0);
    try {
        const std::vector<std::string> words(arguments + 1, arguments + count);
        if ((words.size() == 3 || words.size() == 4) && words[0] == "content") {
            // Without a date the current UTC time is used. Only a given date can fail to parse.
            const auto day = words.size() == 4 ? engine::DateTime::Parse(words[3]) : engine::DateTime::UtcNow();
            if (!day)
                throw engine::Error("not a date: " + words[3]);
            if (!std::filesystem::exists(words[2])) {
                std::puts("content: packing all pictures and sounds, which may take some minutes the first time");
                // Shows the message before the long work even when the output goes to a pipe and
                // is buffered.
                std::fflush(stdout);
            }
            const auto packed = Packing::PackContent(words[1], words[2], *day);
            std::printf("content: revision %u, %zu pictures and sounds are made up (%s/made-up.txt)\n", packed.revision,
                        packed.madeUp, arguments[3]);
        } else if (words.size() == 2 && words[0] == "list") {
            for (const std::string& name : engine::PackedFiles(words[1]).Names())
                std::puts(name.c_str());
        } else if (words.size() > 2 && words[0] == "bundle")
            WriteBundle(arguments[2], {words.begin() + 2, words.end()});
        else
            throw engine::Error(
                "zav-pack content SOURCE TARGET [DATE]      makes what players download, as of today or that date\n"
                "zav-pack bundle BUNDLE [PREFIX=]FOLDER...  packs all files below the folders into one, the\n"
                "                                           prefix before their paths\n"
                "zav-pack list BUNDLE                       lists what is in it");
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
