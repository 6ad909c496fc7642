#include "client/app/sound/SoundPlayer.h"

#include "engine/sound/Mixer.h"
#include "engine/storage/Folders.h"
#include "tests/support/ShellTest.h"

namespace Zav {
namespace {

using SoundPlayerTest = ShellTest;

TEST_F(SoundPlayerTest, ASoundThatIsDownloadedAfterItsFirstUseIsHeard) {
    SoundPlayer::PlayMap(1);
    const auto sheet = Folders::PersistentData() / "plain/voice/mapsound.acb";
    std::filesystem::create_directories(sheet.parent_path());
    WriteCueSheet(sheet, {{.cue = {.name = "MapSound_1"}, .samples = std::vector<float>(96000, 0.5f)}});
    SoundPlayer::PlayMap(1);
    RunFrames(10);
    EXPECT_GT(Mixer::Main().Level(Mixer::Output), 0.1f);
}

} // namespace
} // namespace Zav
