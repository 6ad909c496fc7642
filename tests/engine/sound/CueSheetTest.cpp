/*
 * Checks how cue sheets are written, loaded, searched and registered by name, and what happens
 * when their bytes are damaged. The fixture's Sheet writes test.cues and returns the loaded sheet;
 * several tests then change the bytes of that file and load it again. Damage can come to light
 * while the sheet is loaded, when a clip is decoded or only while a stream is rendered. The first
 * two cases throw an Error, while the last is reported on stderr, which these tests capture.
 */
#include "tests/engine/sound/SoundFixture.h"

#include <fstream>
#include <gmock/gmock.h>

using namespace engine;

namespace {

class CueSheetTest : public SoundFixture {
  protected:
    std::string ReadAll(const std::filesystem::path& file) {
        std::ifstream stream(file, std::ios::binary);
        return {std::istreambuf_iterator<char>(stream), {}};
    }
    void WriteAll(const std::filesystem::path& file, const std::string& bytes) {
        // The temporary stream is closed at the end of the statement, so the complete file can be
        // loaded right after the call.
        std::ofstream(file, std::ios::binary) << bytes;
    }
};

TEST_F(CueSheetTest, CuesAreFoundByIdAndName) {
    auto sheet = Sheet({{.cue = {.id = 2, .name = "OK", .category = 1}, .samples = Noise(72000)},
                        {.cue = {.id = -5, .name = "音楽", .loopStart = 10, .loopEnd = 480}, .samples = Noise(480)}});
    ASSERT_EQ(sheet->Cues().size(), 2u);
    const Cue* ok = sheet->Find("OK");
    ASSERT_TRUE(ok);
    EXPECT_EQ(ok, sheet->Find(2));
    EXPECT_EQ(ok->category, 1);
    // 72000 frames at 48000 a second are 1500 ms.
    EXPECT_EQ(ok->Length(), 1500);
    EXPECT_EQ(sheet->Find(-5)->name, "音楽");
    EXPECT_EQ(sheet->Find(-5)->Length(), -1) << "endless";
    EXPECT_FALSE(sheet->Find(3));
    EXPECT_FALSE(sheet->Find("ok"));
}

TEST_F(CueSheetTest, AKeyMakesTheSoundsUnreadable) {
    auto noise = Noise(480);
    uint64_t key = 0x123456789abcdef;
    auto sheet = Sheet({{.cue = {.id = 0, .name = "a"}, .samples = noise}}, key);
    // FLAC data begins with this marker, so finding it would mean that the sound was stored in the
    // open.
    EXPECT_EQ(ReadAll(folder / "test.cues").find("fLaC"), std::string::npos);
    EXPECT_EQ(sheet->Clip(*sheet->Find(0))->samples.size(), noise.size());
    // Loading succeeds even with a wrong key, as the list of cues can be read without it. Only
    // decoding the sound reveals the mistake.
    auto wrong = CueSheet::Load(folder / "test.cues", key + 1);
    EXPECT_THROW(wrong->Clip(*wrong->Find(0)), Error);
}

TEST_F(CueSheetTest, ADamagedFileIsReportedWithItsPosition) {
    Sheet({{.cue = {.id = 1, .name = "short"}, .samples = Noise(480)}});
    auto file = folder / "test.cues";
    auto bytes = ReadAll(file);
    // Loads the changed bytes and starts each cue, since some damage shows only when a sound is
    // prepared or rendered. Returns the message of the error, or an empty text if none was thrown.
    auto load = [&](const std::string& changed) -> std::string {
        WriteAll(file, changed);
        try {
            auto sheet = CueSheet::Load(file);
            CuePlayer player(mixer);
            for (const Cue& cue : sheet->Cues()) {
                player.SetCue(sheet, cue.id);
                player.Start();
                Render(64);
            }
            return "";
        } catch (const Error& error) {
            return error.what();
        }
    };
    EXPECT_EQ(load(bytes), "");
    EXPECT_EQ(load("something else"), file.string() + ", byte 8: this is no cue sheet");
    // Cuts the file at various places. The intact file must be longer than 500 bytes, or the last
    // case would change nothing and find no error.
    for (size_t size : {0, 7, 10, 40, 66, 500})
        EXPECT_THAT(load(bytes.substr(0, size)), testing::StartsWith(file.string() + ", byte ")) << size;
    // Any other damage leads to an error or to some sound, never to a crash.
    testing::internal::CaptureStderr();
    // Flips one bit at a time, always beginning with the intact bytes so that damages don't add
    // up. The first 8 bytes are left out because a file that differs there is refused outright.
    for (size_t i = 8; i < 120; ++i)
        for (char bit : {1, 64, -128}) {
            auto changed = bytes;
            changed[i] = char(changed[i] ^ bit);
            load(changed);
        }
    EXPECT_THAT(testing::internal::GetCapturedStderr(), testing::HasSubstr("cue short: the sound ends at frame 480"));
}

TEST_F(CueSheetTest, AStreamThatBreaksOffEndsWithAMessage) {
    auto samples = Noise(3 * SampleRate);
    Sheet({{.cue = {.id = 1, .name = "long"}, .samples = samples}});
    auto file = folder / "test.cues";
    auto bytes = ReadAll(file);
    // Only the second half is wiped, so the list of cues stays readable and the first of the three
    // seconds still decodes exactly.
    std::fill(bytes.begin() + std::ptrdiff_t(bytes.size() / 2), bytes.end(), '\0');
    WriteAll(file, bytes);

    testing::internal::CaptureStderr();
    CuePlayer player(mixer);
    player.SetCue(CueSheet::Load(file), 1);
    auto playback = player.Start();
    EXPECT_EQ(FirstDifference(Render(SampleRate), std::span(samples).first(SampleRate * 2)), -1);
    Render(2 * SampleRate);
    EXPECT_EQ(playback.Status(), PlaybackStatus::Removed);
    EXPECT_THAT(testing::internal::GetCapturedStderr(),
                testing::HasSubstr(file.string() + ", cue long: the sound ends at frame "));
}

TEST_F(CueSheetTest, SheetsAreKeptByName) {
    Sheet(Noise(480));
    auto sheet = CueSheets::Add("bgm/title", folder / "test.cues");
    ASSERT_TRUE(sheet);
    EXPECT_EQ(CueSheets::Find("bgm/title"), sheet);
    // Gives up only the registry's hold on the sheet; the shared pointer above keeps the object
    // alive.
    CueSheets::Remove("bgm/title");
    EXPECT_FALSE(CueSheets::Find("bgm/title"));
    EXPECT_TRUE(sheet->Find(0)) << "who holds it can go on";
    // A missing file and a folder yield null instead of an exception, and must leave no entry
    // under the name.
    EXPECT_FALSE(CueSheets::Add("bgm/title", folder / "missing"));
    EXPECT_FALSE(CueSheets::Add("bgm/title", folder));
    EXPECT_FALSE(CueSheets::Find("bgm/title"));
}

TEST_F(CueSheetTest, AStartOfALoopBehindTheEndIsRefused) {
    Sheet({{.cue = {.id = 1, .name = "short"}, .samples = Noise(480)}});
    auto bytes = ReadAll(folder / "test.cues");
    // The sound has the frames 0 to 479, so 480 is the first value that lies behind the end.
    const int64_t frames = 480;
    std::memcpy(bytes.data() + 28, &frames,
                sizeof frames); // the start of the loop, while its end says that there is none
    EXPECT_THROW(CueSheet::Read(bytes, "damaged"), Error);
}

} // namespace
