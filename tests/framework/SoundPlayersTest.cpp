/*
 * Checks the players for music, songs and voices through the mixer of a headless application. For
 * each test the fixture writes three equal sheets into the persistent data folder. The tests start
 * cues by sheet name and then run frames, since playback, fades and status move on with the
 * application. Sound is judged by the mixer's level, the player's status or the reported time. The
 * destructor takes the sheets out of the shared registry, so that no test finds those of another.
 */
#include "engine/app/Application.h"
#include "engine/core/Log.h"
#include "engine/storage/Folders.h"
#include "framework/sound/BGMPlayer.h"
#include "framework/sound/SingleAcbPlayer.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace Zarodor::Sound;

namespace {

/// Sheets with a cue of two seconds (0) and an endless one (1).
class SoundPlayersTest : public testing::Test {
  protected:
    SoundPlayersTest() {
        auto folder = Folders::PersistentData() / "plain";
        std::filesystem::create_directories(folder);
        std::vector<float> tone;
        // Each step adds two equal samples, one per channel, so 96000 steps make two seconds at
        // 48000 per second.
        for (int i = 0; i < 2 * 48000; ++i)
            tone.insert(tone.end(), 2, 0.5f * std::sin(float(i) * 0.05f));
        for (const char* name : {"A", "B", "C"}) {
            CueSource finite{.cue = {.id = 0, .name = "finite"}, .samples = tone};
            // Looping from 0 to 96000 covers the whole tone, so this cue has no end of its own.
            CueSource endless{.cue = {.id = 1, .name = "endless", .loopStart = 0, .loopEnd = 96000}, .samples = tone};
            WriteCueSheet(folder / (std::string(name) + ".acb"), {finite, endless});
        }
    }
    ~SoundPlayersTest() override {
        for (const char* name : {"A", "B", "C", "Locked"})
            CueSheets::Remove(name);
    }
    void Seconds(double seconds) {
        // Counts 60 frames to the second: 0.1 runs 6 frames, and a fraction of a frame is dropped.
        for (int i = 0; i < int(seconds * 60); ++i)
            application.RunFrame();
    }

    Application application{{.headless = true}};
};

TEST_F(SoundPlayersTest, MusicGoesOnWithoutAGap) {
    BGMPlayer player;
    player.SetFadeTime(500);
    EXPECT_TRUE(player.Play("A", 0, 0, 1000));
    EXPECT_FALSE(player.Play("A", 0, 0, 0)) << "it plays already";
    // An unknown cue or sheet is refused without disturbing the cue that plays, which the levels
    // below rely on.
    EXPECT_FALSE(player.Play("A", 7, 0, 0));
    EXPECT_FALSE(player.Play("Missing", 0, 0, 0));
    float quietest = 1;
    Seconds(0.6);
    // 600 frames are ten seconds, five times the length of the cue, so a gap at any repeat would
    // pull the quietest level down.
    for (int i = 0; i < 600; ++i) {
        application.RunFrame();
        quietest = std::min(quietest, Mixer::Main().Level(Mixer::Output));
    }
    EXPECT_GT(quietest, 0.1f);
    player.TogglePause(true);
    Seconds(5);
    EXPECT_LT(Mixer::Main().Level(Mixer::Output), 0.001f);
    player.TogglePause(false);
    Seconds(0.1);
    EXPECT_GT(Mixer::Main().Level(Mixer::Output), 0.1f);
    EXPECT_EQ(player.GetStatus(), PlayerStatus::Playing);
    player.Stop();
    Seconds(1);
    EXPECT_EQ(player.GetStatus(), PlayerStatus::Stop);
    player.Replay();
    Seconds(0.1);
    EXPECT_EQ(player.GetStatus(), PlayerStatus::Playing);
}

TEST_F(SoundPlayersTest, MusicReturnsWhileItFadesOut) {
    BGMPlayer player;
    player.SetFadeTime(500);
    player.Play("A", 1, 0, 0);
    Seconds(0.2);
    player.Stop();
    Seconds(0.1);
    player.Replay();
    // A whole second outlasts the fade, so a fade-out that still stopped the cue after Replay
    // would show in the status.
    Seconds(1);
    EXPECT_EQ(player.GetStatus(), PlayerStatus::Playing);
}

TEST_F(SoundPlayersTest, MusicWaitsForWhatReplacesIt) {
    BGMPlayer player;
    player.Play("A", 1, 0, 0);
    Disposable interruption = player.Interrupt();
    // During an interruption Play only notes its request. Disposing then starts the latest one, B,
    // and not the A that was cut off.
    player.Play("B", 1, 0, 0); // such as the preview of a song that was chosen just before
    Seconds(0.5);
    EXPECT_EQ(player.GetStatus(), PlayerStatus::Stop);
    interruption.Dispose();
    Seconds(0.1);
    EXPECT_EQ(player.GetStatus(), PlayerStatus::Playing);
    EXPECT_EQ(player.CurrentCue().SheetName, "B");

    interruption = player.Interrupt();
    // Stop drops the noted request as well, so disposing has nothing left to start.
    player.Stop();
    interruption.Dispose();
    Seconds(0.1);
    EXPECT_EQ(player.GetStatus(), PlayerStatus::Stop) << "the next screen wants silence";
}

TEST_F(SoundPlayersTest, MusicThatCannotBeDecodedIsTriedOnce) {
    // It is scrambled with a key that the player does not know.
    WriteCueSheet(Folders::PersistentData() / "plain/Locked.acb", {{.samples = std::vector<float>(96000)}}, 99);
    BGMPlayer player;
    player.SetFadeTime(500);
    player.Play("A", 1, 0, 0);
    Seconds(0.2);
    const int errors = Log::ErrorCount();
    player.Play("Locked", 0, 0, 0);
    Seconds(1);
    // One second runs 60 frames; a new attempt in each of them would add more than a single error.
    EXPECT_EQ(Log::ErrorCount(), errors + 1);
    EXPECT_EQ(player.GetStatus(), PlayerStatus::Error);
}

TEST_F(SoundPlayersTest, OnlyThePresentAndTheFormerSheetStayRegistered) {
    BGMPlayer player;
    for (const char* sheet : {"A", "B", "A", "B"})
        player.Play(sheet, 1, 0, 0);
    EXPECT_TRUE(CueSheets::Find("A"));
    // After A, B, A, B the present sheet is B and the former one A. Playing C makes B the former
    // sheet and lets A go.
    player.Play("C", 1, 0, 0);
    EXPECT_FALSE(CueSheets::Find("A"));
    EXPECT_TRUE(CueSheets::Find("B"));
}

TEST_F(SoundPlayersTest, ASongReportsItsTimeUntilItEnds) {
    auto player = std::make_shared<MusicPlayer>();
    player->SetLatency(0.1f);
    auto song = player->Play("A", 0, 0.5f, 0);
    float last = 0;
    for (int i = 0; i < 60; ++i) {
        application.RunFrame();
        EXPECT_GE(player->Time(), last);
        last = player->Time();
    }
    // Started at 0.5 and heard for one second, less the latency of 0.1, gives 1.4; over the cue's
    // length of 2 that is 0.7.
    EXPECT_NEAR(player->Time(), 0.5f + 1 - 0.1f, 0.03f);
    EXPECT_NEAR(player->NormalizedTime(), 0.7f, 0.02f);
    // Only half a second of the cue was left.
    Seconds(0.7);
    EXPECT_TRUE(song.IsDone());
}

TEST_F(SoundPlayersTest, AVoiceCutsOffTheOneBefore) {
    VoicePlayer player("A", 0);
    EXPECT_TRUE(player.Exists("finite"));
    EXPECT_FALSE(player.Exists("missing"));
    EXPECT_TRUE(CriUtility::IsFinished(player.Play("missing")));
    Playback first = player.Play("finite");
    Seconds(0.2);
    EXPECT_GT(player.GetRms(), 0.2f);
    player.Play("finite");
    // The first playback is now 0.3 seconds into its two, so it can have ended only because the
    // second one began.
    Seconds(0.1);
    EXPECT_TRUE(CriUtility::IsFinished(first));
    // A player without its sheet still answers: it knows no cue and returns playbacks that are
    // finished already.
    VoicePlayer silent("Missing", 0);
    EXPECT_FALSE(silent.Exists("finite"));
    EXPECT_TRUE(CriUtility::IsFinished(silent.Play("finite")));
}

} // namespace
