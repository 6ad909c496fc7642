/*
 * Plays sounds through SoundPlayer and PlayCountingSound and judges them by the level at the
 * mixer's output or by the volume of the player. Cue sheets are written straight into the
 * persistent data folder, as if they had been downloaded.
 */
#include "client/app/sound/CountingSound.h"
#include "client/app/sound/SoundExtensions.h"
#include "engine/sound/Mixer.h"
#include "engine/storage/Folders.h"
#include "tests/support/ShellTest.h"

namespace Zav {
namespace {

using SoundPlayerTest = ShellTest;

TEST_F(SoundPlayerTest, ASoundThatIsDownloadedAfterItsFirstUseIsHeard) {
    // There is no file yet. If the player remembered that, the second call would stay silent.
    SoundPlayer::PlayMap(1);
    const auto sheet = Folders::PersistentData() / "plain/voice/mapsound.acb";
    std::filesystem::create_directories(sheet.parent_path());
    WriteCueSheet(sheet, {{.cue = {.name = "MapSound_1"}, .samples = std::vector<float>(96000, 0.5f)}});
    SoundPlayer::PlayMap(1);
    RunFrames(10);
    EXPECT_GT(Mixer::Main().Level(Mixer::Output), 0.1f);
}

TEST_F(SoundPlayerTest, AThingInTheTownThatIsTappedQuicklyIsNoLouder) {
    const auto sheet = Folders::PersistentData() / "plain/voice/mapsound.acb";
    std::filesystem::create_directories(sheet.parent_path());
    WriteCueSheet(sheet, {{.cue = {.name = "MapSound_1"}, .samples = std::vector<float>(96000, 0.1f)}});
    for (int tap = 0; tap < 5; ++tap) {
        SoundPlayer::PlayMap(1);
        RunFrames(5);
    }
    // One play reaches 0.1, and two on top of each other could reach 0.2, so the limit lies
    // between them.
    EXPECT_LT(Mixer::Main().Level(Mixer::Output), 0.15f);
}

TEST_F(SoundPlayerTest, NumbersThatCountAtOnceShareTheirSound) {
    RunFrames(3); // the level still has what an earlier test played
    Disposable first = PlayCountingSound();
    const float once = ListenFor();
    first.Dispose();
    RunFrames(2);
    first = PlayCountingSound();
    const Disposable second = PlayCountingSound();
    // Two counts at once are as loud as one, and the sound goes on until the last of them is
    // disposed.
    EXPECT_NEAR(ListenFor(), once, 0.01f);
    first.Dispose();
    EXPECT_GT(ListenFor(), 0.01f) << "the other still counts";
    second.Dispose();
    RunFrames(2);
    EXPECT_LT(ListenFor(), 0.01f);
}

TEST_F(SoundPlayerTest, AFadeGivesWayToTheVolumeOfTheNextScreen) {
    auto& music = SoundPlayer::BGM();
    music.SetVolume(0.6f);
    StartVolumeFadeAsync(music, 0, 1).Forget();
    RunFrames(30);
    EXPECT_NEAR(music.Volume(), 0.3f, 0.02f);
    // Half of the fade from 0.6 to 0 is over. The 60 frames that follow reach past its end, so a
    // fade still running would have overwritten the 0.8.
    music.SetVolume(0.8f);
    RunFrames(60);
    EXPECT_EQ(music.Volume(), 0.8f);
}

} // namespace
} // namespace Zav
