#include "engine/scene/PackedFiles.h"
#include "engine/storage/Files.h"

#include <cstdio>

/// zav-pack BUNDLE [PREFIX=]FOLDER...: packs everything below the folders into one bundle. The prefix goes before the
/// paths. zav-pack BUNDLE: lists what is in one.
int main(int count, char** arguments) {
    try {
        if (count < 2)
            throw engine::Error("usage: zav-pack BUNDLE [PREFIX=]FOLDER...  to write one, zav-pack BUNDLE  to list it");
        if (count == 2) {
            for (const std::string& name : engine::PackedFiles(arguments[1]).Names())
                std::puts(name.c_str());
            return 0;
        }
        engine::BundleWriter writer;
        for (int i = 2; i < count; ++i) {
            std::string folder = arguments[i], prefix;
            if (size_t end = folder.find('='); end != folder.npos) {
                prefix = folder.substr(0, end);
                folder.erase(0, end + 1);
            }
            writer.AddFolder(folder, prefix);
        }
        engine::WriteFileSafely(arguments[1], writer.Pack());
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
