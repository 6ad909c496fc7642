#include "client/scenes/medley/MixTestSoundManager.h"

#include "client/app/sound/SoundPlayer.h"
#include "engine/sound/SoundFile.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "shared/masters/MusicMaster.h"
#include "tests/shared/Tables.h"
#include "tests/support/ShellTest.h"

namespace Zav {
namespace {

constexpr int FramesPerMillisecond = SampleRate / 1000;

/// Two songs that consist of clicks on their beats, one on the left and one on the right channel, so that they can be
/// separated in the mix.
class MixTestSoundManagerTest : public ShellTest {
  protected:
    MixTestSoundManagerTest() {
        Tables::Begin();
        Tables::Fill<MusicMaster>(R"([{"Id": 1}, {"Id": 2}])");
        StoreSong(MusicMaster::Get(1)->MusicFileName(), 120, 0);
        StoreSong(MusicMaster::Get(2)->MusicFileName(), 128, 1);
        StoreSong("bgm/test", 60, 0);
        SoundPlayer::BGM().Play("bgm/test", 0, 0, 0);
        previous = Part(1, 2, 10, 120);
        next = Part(2, 7.5f, 15, 128);
    }
    ~MixTestSoundManagerTest() override { Tables::End(); }

    static void StoreSong(const std::string& name, int bpm, int ear) {
        constexpr int Seconds = 20, ClickLength = 10 * FramesPerMillisecond;
        std::vector<float> samples(size_t(Seconds * SampleRate * 2));
        const int beat = SampleRate * 60 / bpm;
        for (int start = 0; start + ClickLength < Seconds * SampleRate; start += beat)
            for (int i = 0; i < ClickLength; ++i)
                samples[size_t((start + i) * 2 + ear)] = 0.7f * float(std::sin(2 * Pi * 2000 * i / SampleRate));
        const auto file = Folders::TemporaryCache() / (std::to_string(bpm) + ".acb");
        WriteCueSheet(file, {{.cue = {.id = 0}, .samples = std::move(samples)}});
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

    /// The milliseconds at which clicks begin in an ear.
    static std::vector<int> FindClicks(const std::string& wave, size_t ear) {
        constexpr float Audible = 0.02f;
        constexpr int Pause = 100;
        const auto decoder = SoundDecoder::Open({wave});
        std::vector<int> clicks;
        std::array<float, FramesPerMillisecond * 2> samples;
        for (int now = 0, last = -Pause; decoder->Read(samples.data(), FramesPerMillisecond) == FramesPerMillisecond;
             ++now) {
            float loudest = 0;
            for (size_t i = ear; i < samples.size(); i += 2)
                loudest = std::max(loudest, std::abs(samples[i]));
            if (loudest > Audible && now - std::exchange(last, now) >= Pause)
                clicks.push_back(now);
        }
        return clicks;
    }

    /// The screen's own music plays, or is about to.
    static void ExpectMusic() { EXPECT_NE(SoundPlayer::BGM().GetStatus(), PlayerStatus::Stop); }

    MixTestSoundManager& preview = GameObject::Create("Preview").AddComponent<MixTestSoundManager>();
    std::shared_ptr<MusicMixMaster> previous, next;
};

TEST_F(MixTestSoundManagerTest, TheSongsMeetOnTheBeatAgainAndAgain) {
    for (int time = 0; time < 2; ++time) {
        SCOPED_TRACE(time);
        const auto file = Folders::TemporaryCache() / "heard.wav";
        Mixer::Main().StartRecording(file);
        Run(preview.PlayAsync(previous, next, {}), 60 * 20);
        Mixer::Main().StopRecording();
        const std::string wave = ReadFile(file);
        const std::vector<int> before = FindClicks(wave, 0), after = FindClicks(wave, 1);

        int together = 0;
        for (int click : after)
            for (int other : before)
                if (std::abs(click - other) < 200) {
                    ++together;
                    EXPECT_NEAR(click, other, 10);
                }
        EXPECT_GE(together, 2) << "of the four beats of the transition";
        ASSERT_GE(after.size(), 8);
        EXPECT_NEAR(after.back() - after[after.size() - 2], 60'000 / 128, 5) << "at its own speed in the end";
        ExpectMusic();
    }
}

TEST_F(MixTestSoundManagerTest, ClosingItBringsTheMusicBackAtOnce) {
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
