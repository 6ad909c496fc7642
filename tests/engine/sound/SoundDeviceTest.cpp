/*
 * Checks that the reported time of a sound follows what is heard: on the clock of a headless
 * application, through DeviceFeed with a simulated clock, and through SoundDevice with SDL's
 * driver that writes to a file. In the DeviceFeed tests `now` is moved by hand and each Pull takes
 * one buffer from the mixer, so AudibleFrame can be compared with a computed frame. The
 * SoundDevice tests set their environment variables before Open and wait in real time.
 */
#include "engine/sound/SoundDevice.h"

#include "engine/app/Application.h"
#include "engine/sound/DeviceFeed.h"
#include "tests/engine/sound/SoundFixture.h"

#include <fstream>

using namespace engine;

namespace {

class SoundDeviceTest : public SoundFixture {};

TEST_F(SoundDeviceTest, OnTheTestClockASongIsInStepWithTheFrames) {
    Application application{{.headless = true}};
    CuePlayer player;
    // The loop of 900 frames lasts 18.75 ms at 48 kHz, so the song goes round about 3200 times in
    // this minute while its time counts on. The expected time is cut to whole milliseconds: frames
    // 1, 2 and 3 give 16, 33 and 50.
    player.SetCue(Sheet({{.cue = {.id = 0, .loopEnd = 900}, .samples = Noise(900)}}), 0);
    auto playback = player.Start();
    for (int frame = 1; frame <= 3600; ++frame) {
        application.RunFrame();
        ASSERT_EQ(playback.Time(), frame * 1000 / 60);
    }
}

TEST_F(SoundDeviceTest, TheEndOfASoundCanBeAwaited) {
    Application application{{.headless = true}};
    CuePlayer player;
    player.SetCue(Sheet(Noise(8000)), 0); // ten frames
    auto task = player.Start().End();
    CancellationSource source;
    player.SetPaused(true);
    auto canceled = player.Start().End(source.Token());
    player.SetPaused(false);
    for (int frame = 0; frame < 10; ++frame)
        application.RunFrame();
    // Ten application frames of 800 sound frames use up the 8000, but the end is reported only by
    // the frame after them.
    EXPECT_FALSE(task.IsDone());
    source.Cancel();
    application.RunFrame();
    EXPECT_TRUE(task.IsDone());
    EXPECT_TRUE(canceled.IsDone());
}

// Each device plays its buffer while it requests the next one.
TEST_F(SoundDeviceTest, TheClockIsRightAtEveryRateAndBufferSize) {
    for (auto [rate, frames] :
         {std::pair{48000, 512}, {48000, 4096}, {44100, 512}, {44100, 1024}, {44100, 4096}, {96000, 1024}}) {
        SCOPED_TRACE(testing::Message() << rate << " Hz, " << frames << " frames");
        Mixer mixer;
        double now = 1000;
        DeviceFeed feed(mixer, rate, frames, [&now] { return now; });
        CuePlayer player(mixer);
        // 4800 frames hold 48 whole waves of 480 Hz, so the loop joins without a step.
        player.SetCue(Sheet({{.cue = {.id = 0, .loopEnd = 4800}, .samples = Sine(4800, 480)}}), 0);
        player.Start();
        std::vector<float> heard;
        const double length = double(frames) / rate;
        for (int i = 0; double(i) * length < 5; ++i) {
            now = 1000 + i * length;
            std::vector<float> buffer(size_t(frames) * 2);
            feed.Pull(buffer.data(), frames);
            heard.insert(heard.end(), buffer.begin(), buffer.end());
            now += length / 3;
            // What is heard lies one buffer behind the request. With 48000 Hz and 512 frames a
            // buffer lasts 10.67 ms, so a third of a buffer after pull 3 the mixer must report 32
            // + 3.56 - 10.67 = 24.9 ms. At the first pull the expected value would still be
            // negative.
            if (i > 1)
                ASSERT_NEAR(mixer.AudibleFrame() / SampleRate, now - 1000 - length, 0.001);
        }
        // The mixer counts frames at its own rate and the device at another, so both are compared
        // in seconds.
        EXPECT_NEAR(double(mixer.Frame()) / SampleRate, double(heard.size() / 2) / rate, 0.001)
            << "as much as was played";
        // Neighbouring samples of the sine differ by at most 0.034 at 44100 Hz, the lowest rate
        // here, so a lost piece stands out. The first 1000 frames are left out.
        EXPECT_LE(LargestStep(std::span(heard).subspan(2000)), 0.04f) << "a hole";
        // The left channel has a root mean square of 0.5 / √2 = 0.354 and the right one half of
        // that, together 0.28.
        EXPECT_NEAR(Loudness(std::span(heard).subspan(2000)), 0.28f, 0.01f);
        // The clock is taken off while `feed` and `now` still exist.
        mixer.SetClock(nullptr);
    }
}

TEST_F(SoundDeviceTest, TheClockKnowsSoonThatTheSoundWasInterrupted) {
    for (const double gap : {0.02, 0.05, 0.09, 0.2}) {
        SCOPED_TRACE(gap);
        double now = 1000;
        DeviceFeed feed(mixer, SampleRate, 512, [&now] { return now; });
        // The fixture's mixer is shared by all gaps and keeps its count, so positions are taken
        // relative to this one.
        const int64_t first = mixer.Frame();
        std::array<float, 512 * 2> samples;
        for (int i = 0; i < 2000; ++i, now += 512. / SampleRate) {
            if (i == 1000)
                now += gap;
            feed.Pull(samples.data(), 512);
            if (feed.WasInterrupted())
                feed.StartClock();
            // The expected frame counts buffers, not time. Even the shortest gap, 0.02 s or 960
            // frames, would exceed the tolerance of 144 if the clock ran on through it. Ten pulls,
            // about 107 ms, are granted for noticing.
            if (i > 1010)
                ASSERT_NEAR(mixer.AudibleFrame(), double(first + (i - 1) * 512), 3 * 48) << i;
        }
        mixer.SetClock(nullptr);
    }
}

TEST_F(SoundDeviceTest, SeveralBuffersInARowAreNoInterruption) {
    constexpr int Buffers = 10, Frames = 512;
    double now = 1000;
    DeviceFeed feed(mixer, SampleRate, Frames, [&now] { return now; });
    const int64_t first = mixer.Frame();
    std::array<float, Frames * 2> samples;
    for (int call = 0; call < 100; ++call) {
        // Ten requests come at the same instant, then none for 106.7 ms.
        now = 1000 + double(call) * Buffers * Frames / SampleRate;
        for (int i = 0; i < Buffers; ++i) {
            feed.Pull(samples.data(), Frames);
            if (feed.WasInterrupted())
                feed.StartClock();
        }
        now += 0.05;
        // When a burst begins, the sound is one buffer behind all that earlier bursts pulled, and
        // 50 ms add 2400 frames. For call 2 that is 10240 - 512 + 2400 = 12128.
        ASSERT_NEAR(mixer.AudibleFrame(), double(first + call * Buffers * Frames - Frames) + 0.05 * SampleRate, 48)
            << call;
    }
    mixer.SetClock(nullptr);
}

TEST_F(SoundDeviceTest, ASoundServerThatIsBackIsFoundWithoutANotice) {
    // The folder does not exist yet, so the driver cannot create its file and the first Open finds
    // no device.
    const auto server = folder / "server";
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", (server / "device").c_str(), 1);
    const auto findsSoundWithin = [](int seconds) {
        for (int second = 0; second < seconds; ++second)
            SoundDevice::Update(1);
        return SoundDevice::Output().Value().isConnected;
    };
    SoundDevice::Open();
    std::filesystem::create_directory(server);
    EXPECT_FALSE(findsSoundWithin(5)) << "a machine without sound is asked once";
    SoundDevice::Close();

    std::filesystem::create_symlink("/dev/full", server / "device"); // takes no sound, so the device is lost
    SoundDevice::Open();
    EXPECT_TRUE(SoundDevice::Output().Value().isConnected);
    // Removes the link, not what it points to. Without the folder no new attempt can succeed until
    // it is created again below.
    std::filesystem::remove_all(server);
    // Waits up to 20 s of real time for the failed write to be noticed.
    for (int i = 0; i < 4000 && SoundDevice::Output().Value().isConnected; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        SoundDevice::Update(0);
    }
    EXPECT_FALSE(SoundDevice::Output().Value().isConnected);
    std::filesystem::create_directory(server);
    EXPECT_TRUE(findsSoundWithin(5));
    SoundDevice::Close();
    unsetenv("SDL_AUDIODRIVER");
}

// SDL's driver that writes to a file simulates a real device: it pulls the mixer from its own thread.
TEST_F(SoundDeviceTest, ADevicePullsTheMixerByItself) {
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", (folder / "device.raw").c_str(), 1);
    SoundDevice::Open();
    EXPECT_TRUE(SoundDevice::Output().Value().isConnected);
    {
        CuePlayer player;
        player.SetCue(Sheet({{.cue = {.id = 0, .loopEnd = 4800}, .samples = Sine(4800, 480)}}), 0);
        auto playback = player.Start();
        auto start = std::chrono::steady_clock::now();
        int64_t time = 0;
        while (time < 300 && std::chrono::steady_clock::now() - start < std::chrono::seconds(20)) {
            SoundDevice::Update(0.005);
            // The time may stand still between two buffers but must not go back.
            EXPECT_GE(playback.Time(), time);
            time = playback.Time();
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        }
        EXPECT_GE(time, 300);
    }
    std::this_thread::sleep_for(std::chrono::milliseconds(50)); // the end of the sound
    // The device is closed before the file is read, so that it is no longer being written.
    SoundDevice::Close();
    unsetenv("SDL_AUDIODRIVER");
    std::vector<float> written(std::filesystem::file_size(folder / "device.raw") / sizeof(float));
    std::ifstream(folder / "device.raw", std::ios::binary)
        .read(reinterpret_cast<char*>(written.data()), std::streamsize(written.size() * sizeof(float)));
    EXPECT_GT(Loudness(written), 0.1f);
    // The sine itself steps by 0.031 at 48 kHz, while a sound cut off at a crest would step by up
    // to 0.5.
    EXPECT_LE(LargestStep(written), 0.06f) << "a hole, or a click at the end";
}

} // namespace
