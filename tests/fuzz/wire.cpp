/*
 * Fuzzes the MessagePack, compression and JSON code. LLVMFuzzerTestOneInput sends input that
 * begins like a JSON object or array to CheckText and the rest to CheckMessage. Both run their
 * checks through Attempt, so a WireError ends one check only, while a failed Expect aborts the
 * process.
 */
#include "engine/wire/Compression.h"
#include "engine/wire/Json.h"
#include "engine/wire/JsonValue.h"
#include "engine/wire/MessagePack.h"
#include "engine/wire/MessagePackToJson.h"
#include "tests/engine/wire/Samples.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>

// For any data, reading either throws a WireError or returns a value that survives being written and read again.

using namespace samples;

namespace {

template <class F> void Attempt(F read) {
    try {
        read();
    } catch (const WireError&) {
    }
}

void Expect(bool holds) {
    if (!holds)
        std::abort();
}

void CheckMessage(std::string_view data) {
    std::string message(data);
    // When this throws, the assignment does not happen and the raw bytes go on to the checks
    // below.
    Attempt([&] { message = DecompressMessage(data); });
    Attempt([&] {
        // The input itself is not compared, since one value can have several valid encodings; from
        // the first writing on, the bytes must stay the same.
        std::string written = ToMessagePack(FromMessagePack<Everything>(message));
        Expect(ToMessagePack(FromMessagePack<Everything>(written)) == written);
        Expect(DecompressMessage(CompressMessage(written)) == written);
    });
    Attempt([&] {
        // Two readers over the same bytes: converting a value and skipping it must end at the same
        // offset.
        MessagePackReader reader(message), skipping(message);
        JsonValue::Parse(MessagePackToJson(reader));
        skipping.Skip();
        Expect(skipping.Offset() == reader.Offset());
    });
}

void CheckText(std::string_view text) {
    Attempt([&] { JsonValue::Parse(text); });
    Attempt([&] {
        std::string written = ToJson(FromJson<Everything>(text));
        Expect(ToJson(FromJson<Everything>(written)) == written);
    });
}

} // namespace

/// Puts valid data into the folder that the search starts from, the last argument.
extern "C" int LLVMFuzzerInitialize(int* count, char*** arguments) {
    std::filesystem::path folder = (*arguments)[*count - 1];
    if (std::filesystem::is_directory(folder)) {
        std::string message = ToMessagePack(MakeEverything());
        std::ofstream(folder / "message") << message;
        std::ofstream(folder / "compressed") << CompressMessage(message);
        std::ofstream(folder / "text") << ToJson(MakeEverything());
    }
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    std::string_view input(reinterpret_cast<const char*>(data), size);
    // No structured message is lost here: in MessagePack these two bytes are small integers, 123
    // and 91.
    if (input.starts_with('{') || input.starts_with('['))
        CheckText(input);
    else
        CheckMessage(input);
    return 0;
}
