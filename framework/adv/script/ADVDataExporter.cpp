/*
 * Loads a script into a player of its own, lets the converter turn the commands into text, and
 * writes the result to disk. The text stays UTF-8 until `Encode` produces the bytes that the
 * converter asks for.
 */
#include "framework/adv/script/ADVDataExporter.h"

#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "framework/adv/script/ADVScenePlayer.h"

namespace Zarodor::ADV {

namespace {

/// Little-endian, with a byte order mark.
std::string ToUtf16(std::string_view text) {
    std::string bytes;
    // The low byte goes first, so the mark 0xFEFF is written as FF FE.
    const auto append = [&](char32_t unit) { bytes += {char(unit & 0xFF), char(unit >> 8)}; };
    append(0xFEFF);
    while (!text.empty()) {
        const char32_t character = TakeCharacter(text);
        if (character < 0x10000) {
            append(character);
        } else {
            // Characters above 0xFFFF become a surrogate pair: U+1F600 less 0x10000 is 0xF600,
            // which gives 0xD83D and 0xDE00. The second unit needs no subtraction, because 0x10000
            // leaves the low ten bits unchanged.
            append(0xD800 + ((character - 0x10000) >> 10));
            append(0xDC00 + (character & 0x3FF));
        }
    }
    return bytes;
}

std::string Encode(const std::string& text, TextEncoding encoding) {
    if (encoding == TextEncoding::Utf16)
        return ToUtf16(text);
    return encoding == TextEncoding::Utf8WithBom ? "\xEF\xBB\xBF" + text : text;
}

} // namespace

Task<> ADVDataExporter::ExportAsync(std::string resourceName, std::filesystem::path exportRootDir,
                                    Ptr<ADVFunctionProvider> provider,
                                    std::shared_ptr<IADVExportDataConverter> converter) {
    const auto player = std::make_shared<ADVScenePlayer>(provider);
    co_await player->LoadFileAsync(resourceName, false);
    const std::string text = player->CreateExportTextData(*converter);

    const auto path = PathInside(exportRootDir, resourceName + "." + converter->FileExt());
    // A resource name can contain folders, which have to exist before the file is written.
    std::filesystem::create_directories(path.parent_path());
    WriteFileSafely(path, Encode(text, converter->ExportEncoding()));
    ADVDebugLog::Log(resourceName + "のエクスポート完了");
}

} // namespace Zarodor::ADV
