/*
 * Plays the preview of a transition between two generated click songs and listens to the result in
 * a recording of the mixer. The songs click in different ears, which lets their beats be told
 * apart and compared. The screen's own music is started beforehand, and has to be back after a
 * finished, a cancelled and a failed preview alike.
 */
#include "client/scenes/medley/MixTestSoundManager.h"

#include "client/app/sound/SoundPlayer.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "shared/masters/MusicMaster.h"
#include "tests/shared/Tables.h"
#include "tests/support/ClickSongs.h"
#include "tests/support/ShellTest.h"

#include <gmock/gmock.h>

namespace Zav {
namespace {

class MixTestSoundManagerTest : public ShellTest {
  protected:
    MixTestSoundManagerTest() {
        Tables::Begin();
        Tables::Fill<MusicMaster>(R"([{"Id": 1}, {"Id": 2}])");
        StoreSong(MusicMaster::Get(1)->MusicFileName(), 120, 0);
        StoreSong(MusicMaster::Get(2)->MusicFileName(), 128, 1);
        StoreSong("bgm/test", 60, 0);
        SoundPlayer::BGM().Play("bgm/test", 0, 0, 0);
        // The cut points fall on whole beats: 10 s at 120 bpm is beat 20, and 7.5 s at 128 bpm is
        // beat 16.
        previous = Part(1, 2, 10, 120);
        next = Part(2, 7.5f, 15, 128);
    }
    ~MixTestSoundManagerTest() override { Tables::End(); }

    // The file is named after its tempo alone, so two songs of the same bpm would overwrite each
    // other.
    static void StoreSong(const std::string& name, int bpm, int ear) {
        const auto file = Folders::TemporaryCache() / (std::to_string(bpm) + ".acb");
        ClickSongs::Write(file, 20, bpm, ear);
        CueSheets::Add(name, file);
    }
    static std::shared_ptr<MusicMixMaster> Part(int musicId, float start, float end, float bpm) {
        auto part = std::make_shared<MusicMixMaster>();
        part->MusicId = musicId;
        part->StartTime = start, part->EndTime = end;
        part->StartTimeBpm = part->EndTimeBpm = bpm;
        part->EnableLongMixStart = part->EnableLongMixEnd = true;
        return part;
    }

    /// The screen's own music plays, or is about to.
    static void ExpectMusic() { EXPECT_NE(SoundPlayer::BGM().GetStatus(), PlayerStatus::Stop); }

    MixTestSoundManager& preview = GameObject::Create("Preview").AddComponent<MixTestSoundManager>();
    std::shared_ptr<MusicMixMaster> previous, next;
};

TEST_F(MixTestSoundManagerTest, TheSongsMeetOnTheBeatAgainAndAgain) {
    // The second round uses the same manager, so anything left over from the first would show.
    for (int time = 0; time < 2; ++time) {
        SCOPED_TRACE(time);
        const auto file = Folders::TemporaryCache() / "heard.wav";
        Mixer::Main().StartRecording(file);
        Run(preview.PlayAsync(previous, next, {}), 60 * 20);
        Mixer::Main().StopRecording();
        const std::string wave = ReadFile(file);
        const std::vector<int> distances = ClickSongs::Compare(wave), after = ClickSongs::Find(wave, 1);
        // Needed beside the next check, which an empty list would pass.
        EXPECT_GE(distances.size(), 2) << "of the four beats of the transition";
        EXPECT_THAT(distances, testing::Each(testing::Le(5)));
        // Must stop the test, since the next line reads the last two beats. 60'000 / 128 is
        // whole-number division and gives 468 ms instead of 468.75, well within the tolerance of
        // 5.
        ASSERT_GE(after.size(), 8);
        EXPECT_NEAR(after.back() - after[after.size() - 2], 60'000 / 128, 5) << "at its own speed in the end";
        ExpectMusic();
    }
}

TEST_F(MixTestSoundManagerTest, ClosingItBringsTheMusicBackAtOnce) {
    // Cancels after 12, 120 and 270 frames, to catch the preview at different stages.
    for (float seconds : {0.2f, 2.f, 4.5f}) {
        SCOPED_TRACE(seconds);
        CancellationSource close;
        const Task<> mix = preview.PlayAsync(previous, next, close.Token());
        RunFrames(int(seconds * 60));
        EXPECT_EQ(SoundPlayer::BGM().GetStatus(), PlayerStatus::Stop);
        close.Cancel();
        RunUntil([&] { return mix.IsDone(); });
        ExpectMusic();
    }
}

TEST_F(MixTestSoundManagerTest, ASongWithoutItsPartBringsTheMusicBackToo) {
    EXPECT_THROW(Run(preview.PlayAsync(previous, nullptr, {})), Error);
    ExpectMusic();
}

} // namespace
} // namespace Zav
