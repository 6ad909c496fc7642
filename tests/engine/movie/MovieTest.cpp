/*
 * Plays small movies whose pictures carry their own number in their brightness, so that a test can
 * tell which one is visible at a given moment. Most tests drive `player` by hand through Step,
 * which runs a frame of the application and then tells the player how much time has passed. The
 * log is collected on the way, as a damaged file has to show up there and as a status, not as an
 * exception. The last two tests use the decoder alone and the graphic on a drawn screen.
 */
#include "engine/draw/Screen.h"
#include "engine/movie/MovieGraphic.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "tests/engine/ui/InterfaceTest.h"

#include <gmock/gmock.h>
#include <sstream>

using namespace engine;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Two seconds with 30 frames each, 66 x 38, lossless. The brightness of the left half is 16 + 3 x the number of the
// movie frame; the right half is red above and blue below.
constexpr const char* Count = "tests/engine/movie/count.webm";

class MovieTest : public InterfaceTest {
  protected:
    explicit MovieTest(Options options = {.headless = true}) : InterfaceTest(std::move(options)) {
        Log::SetListener([this](LogLevel, std::string_view line) { log.emplace_back(line); });
        player.SetFile(Count);
    }
    // The listener writes to `log`, so it has to go before the members are destroyed.
    ~MovieTest() override { Log::SetListener({}); }

    /// Runs one frame of that length. Returns the number of the movie frame that is then visible.
    int Step(double seconds = 1. / 60) {
        application.RunFrame();
        // Advance returns null when there is no new picture; `shown` then keeps its number, and it
        // is -1 until the first picture comes. A brightness of 46, for example, means picture (46
        // - 16) / 3 = 10.
        if (const MovieFrame* picture = player.Advance(seconds))
            shown = (picture->planes[0].at(0) - 16) / 3;
        return shown;
    }
    void PlayToTheEnd() {
        // The status is still Preparing after Play, so the loop has to take a step before it looks
        // at it.
        player.Play();
        do
            Step();
        while (player.Status() == MovieStatus::Playing);
    }

    MoviePlayback player;
    int shown = -1;
    std::vector<std::string> log;
};

class MovieFrameTest : public MovieTest {
  protected:
    MovieFrameTest() : MovieTest({.headless = true, .draw = true}) {}
};

} // namespace

TEST_F(MovieTest, ShowsEveryPictureAtItsTime) {
    player.Play();
    EXPECT_EQ(player.Status(), MovieStatus::Preparing);
    EXPECT_FALSE(player.Info());
    // At 60 steps a second a picture of this movie stays for two steps. Step 118 is the first to
    // show picture 59, at 1.9667 s, and the one after the loop is past the movie's length and ends
    // it, with the last picture still visible.
    for (int frame = 0; frame < 119; ++frame) {
        ASSERT_EQ(Step(), frame / 2);
        ASSERT_NEAR(player.Time(), frame * 1e6 / 60, 100);
        ASSERT_EQ(player.Status(), MovieStatus::Playing);
    }
    EXPECT_EQ(player.Info()->width, 66);
    EXPECT_EQ(player.Info()->height, 38);
    EXPECT_EQ(player.Info()->length, 1'966'000); // as its writer counts: up to the last picture
    EXPECT_EQ(Step(), 59);
    EXPECT_EQ(player.Status(), MovieStatus::Ended);
    EXPECT_TRUE(log.empty());
}

TEST_F(MovieTest, RunsAtItsSpeed) {
    // Pairs of the speed asked for and the pictures per step of 1/30 s that result. Zero, negative
    // and NAN stand still, and 10 is limited to 3. With 19 steps even that reaches only picture 18
    // x 3 = 54, before the end.
    for (auto [asked, pictures] : {std::pair{0.f, 0}, {-1.f, 0}, {NAN, 0}, {1.f, 1}, {3.f, 3}, {10.f, 3}}) {
        player.Play();
        player.SetSpeed(asked);
        for (int frame = 0; frame < 19; ++frame)
            ASSERT_EQ(Step(1. / 30), frame * pictures) << asked;
    }
}

TEST_F(MovieTest, PlaysEvenlyWithAJitteringClock) {
    // Frames begin just when pictures are due, or just between two such times, and come a little early or late.
    for (double offset : {0., 1. / 120}) {
        player.Play();
        Step();
        Step(offset);
        std::array<int, 60> framesOf{};
        for (int frame = 0; frame < 110; ++frame) {
            // The differences add up to the tremble of the current frame alone, so the clock is
            // never more than 2 ms off. After six steps it shows 98.6 ms: a plain comparison with
            // the 100 ms at which picture 3 is due would keep picture 2 for a third frame.
            auto tremble = [](int of) { return 0.002 * std::sin(of * 1.7); };
            ++framesOf.at(size_t(Step(1. / 60 + tremble(frame + 1) - tremble(frame))));
        }
        // The first pictures and those after number 51 are left out, since the run may begin or
        // stop in the middle of them.
        EXPECT_THAT(std::span(framesOf).subspan(2, 50), testing::Each(2)) << offset;
    }
}

TEST_F(MovieTest, CanBeRestartedAfterAStop) {
    player.Play();
    player.Stop(); // while another thread opens it
    EXPECT_EQ(Step(), -1);
    player.Play();
    while (Step() < 20) {
    }
    player.Stop();
    EXPECT_EQ(Step(), 20);
    EXPECT_EQ(player.Status(), MovieStatus::Stopped);
    EXPECT_EQ(player.Time(), 0);
    player.Play();
    EXPECT_EQ(Step(), 0);
}

TEST_F(MovieTest, LoopsWithoutAGapAndReportsOnlyARealEnd) {
    std::vector<MovieStatus> ends;
    const Disposing listening = player.OnEnd().Subscribe([&](MovieStatus status) { ends.push_back(status); });
    player.SetLooping(true);
    player.Play();
    for (int frame = 0; frame < 200; ++frame)
        ASSERT_EQ(Step(1. / 30), frame % 60);
    player.SetLooping(false);
    EXPECT_TRUE(ends.empty());
    PlayToTheEnd();
    Step();
    player.SetFile("missing");
    PlayToTheEnd();
    EXPECT_THAT(ends, ElementsAre(MovieStatus::Ended, MovieStatus::Failed));
}

TEST_F(MovieTest, PlaysItsSoundInStepAlsoAfterAPauseAndInALoop) {
    // One second with 30 pictures, which count like the others. A tone sounds from picture 15 on.
    player.SetFile("tests/engine/movie/tone.webm");
    player.SetLooping(true);
    player.Play();
    auto expectToneInSecondHalf = [&](int frames, double secondsTold) {
        for (int frame = 0; frame < frames; ++frame)
            if (const int picture = Step(secondsTold); picture % 15 > 5 && picture % 15 < 13)
                ASSERT_EQ(Mixer::Main().Level(Mixer::Output) > 0.05f, picture >= 15) << picture;
    };
    expectToneInSecondHalf(100, 1. / 60);
    const int before = shown;
    EXPECT_NEAR(before, 19, 1);

    player.SetPaused(true);
    for (int frame = 0; frame < 20; ++frame)
        EXPECT_EQ(Step(), before);
    EXPECT_LT(Mixer::Main().Level(Mixer::Output), 0.01f);
    player.SetPaused(false);
    expectToneInSecondHalf(120, 1. / 80); // the frames' clock is slow, and the sound leads
    // 120 frames of 1/60 s are two whole rounds and lead back to the same picture. The 1/80 s told
    // to the player would make only 1.5 s, half a round away.
    EXPECT_NEAR(shown, before, 2);
}

TEST_F(MovieTest, CatchesUpAfterALongFrame) {
    player.Play();
    Step();
    Step(1.5);
    // These steps add no time. They only give the player further frames in which to reach picture
    // 1.5 x 30 = 45.
    for (int frame = 0; frame < 10; ++frame)
        Step(0);
    EXPECT_EQ(shown, 45);
}

TEST_F(MovieTest, NamesADamagedFileAndShowsWhatIsLeftOfIt) {
    const std::string good = ReadFile(Count);
    auto replaced = [&](std::string_view from, std::string_view to) {
        return std::string(good).replace(good.find(from), from.size(), to);
    };
    const struct {
        std::optional<std::string> file;
        const char* complaint;
        bool showsSome = false;
    } cases[] = {
        {std::nullopt, "cannot be read"},
        {"", "no WebM file"},
        {"<html>Not found</html>", "no WebM file"},
        {replaced("V_VP9", "V_AV1"), "no pictures in VP9"},
        {replaced("\xB0\x81\x42", "\xB0\x81\x40"), "a picture of another size"},
        {good.substr(0, good.size() * 3 / 4), "cut off", true},
    };
    for (const auto& [file, complaint, showsSome] : cases) {
        // The cases share this path, so the one without a file has to be the first, before another
        // has written it.
        const auto path = Folders::TemporaryCache() / "damaged.webm";
        if (file)
            WriteFileSafely(path, *file);
        log.clear();
        shown = -1;
        player.SetFile(path);
        PlayToTheEnd();
        Step();
        EXPECT_EQ(player.Status(), MovieStatus::Failed) << complaint;
        EXPECT_THAT(log, ElementsAre(AllOf(HasSubstr("damaged.webm"), HasSubstr(complaint))));
        EXPECT_EQ(shown > 20, showsSome) << complaint;
        EXPECT_EQ(player.Info().has_value(), showsSome) << complaint;
    }
}

TEST(MovieDecoderTest, AnyDamagedByteLeadsToFramesOrAnError) {
    const std::string good = ReadFile(Count);
    constexpr size_t HeadAndFirstPictures = 800;
    // Reads up to eight pictures from each damaged copy. Exceptions other than Error are not
    // caught and fail the test, and so does a picture whose size does not match what Info says.
    for (size_t position = 0; position < HeadAndFirstPictures; ++position)
        for (char wrong : {'\x00', '\x7F', '\xFF'}) {
            std::string file = good;
            file[position] = wrong;
            try {
                MovieDecoder decoder(std::make_unique<std::istringstream>(file), "wrong");
                MovieFrame picture;
                for (int i = 0; i < 8 && decoder.Next(picture); ++i)
                    ASSERT_EQ(picture.planes[0].size(), size_t(decoder.Info().width * decoder.Info().height));
            } catch (const Error& error) {
                ASSERT_THAT(error.what(), HasSubstr("movie wrong, at byte "));
            }
        }
}

TEST_F(MovieFrameTest, IsDrawnUprightInItsColours) {
    auto& graphic = Add("Movie", {0, 0, 660, 380}).gameObject().AddComponent<MovieGraphic>();
    auto at = [](int x, int y) {
        const float scale = Screen::Size().y / 1080;
        const Color32 color = Screen::Target()->Read().At(int(float(x) * scale), int(float(y) * scale));
        return std::array<int, 3>{color.r, color.g, color.b};
    };
    auto near = [](int r, int g, int b) {
        auto about = [](int value) { return AllOf(testing::Ge(value - 2), testing::Le(value + 2)); };
        return ElementsAre(about(r), about(g), about(b));
    };
    Frames(1);
    EXPECT_THAT(at(500, 300), near(0, 0, 0));
    graphic.Player().SetFile(Count);
    graphic.Player().SetSpeed(2);
    graphic.Player().Play();
    Frames(11);
    // Speed 2 makes one picture per frame, and the first frame shows number 0. Its brightness of
    // 46 lies in the video range from 16 to 235, so it becomes (46 - 16) x 255 / 219 = 35 on the
    // screen.
    EXPECT_THAT(at(100, 100), near(35, 35, 35)); // the picture with the number 10
    EXPECT_THAT(at(500, 300), near(255, 0, 0));
    EXPECT_THAT(at(500, 80), near(0, 0, 255));
}
