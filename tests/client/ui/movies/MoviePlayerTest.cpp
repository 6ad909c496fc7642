/*
 * Plays movies inside the running game and checks what playback leaves behind. The fixture stores
 * a short clip and starts the music; a test then opens the player or its popup, presses popup
 * buttons by index and steps the game frame by frame. The task returned by ShowAsync marks the end
 * of playback, after which deep links, music and the popup stack must be as they were before.
 */
#include "client/ui/movies/MoviePlayer.h"

#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/ui/movies/MoviePlayerPopup.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/ui/Label.h"
#include "framework/input/InputBlockController.h"
#include "tests/support/GameFixture.h"

#include <gmock/gmock.h>

namespace Zav {
namespace {

constexpr const char* Opening = "plain/movie/ondemand/opening.usm";
constexpr const char* Short = "plain/movie/short.usm"; // two seconds

class MoviePlayerTest : public GameFixture {
  protected:
    void SetUp() override {
        GameFixture::SetUp();
        WriteFileSafely(Folders::PersistentData() / Short, ReadFile("tests/engine/movie/count.webm"));
        // ExpectEndsAndRestoresAll demands playing music at the end, so some has to run before the
        // movie starts.
        SoundPlayer::BGM().Play("bgm/bgm_0001", 0, 0, 0);
    }

    // The condition is tested before each frame, so a limit of 0 demands that it holds already. A
    // failed assertion leaves only this helper, and the test goes on.
    void RunUntil(const std::function<bool()>& condition, int frames = 300) {
        while (!condition() && frames-- > 0)
            application.RunFrame();
        ASSERT_TRUE(condition());
    }
    /// Presses a button of the popup that opens next, and returns that popup's texts.
    std::string Answer(size_t button) {
        // Lets the popup finish opening. Its texts are collected before the click, which may close
        // it. In these tests button 1 goes ahead and button 0 declines or closes.
        RunFrames(45);
        std::string texts;
        for (const auto& label : Scenes::FindAll<Zarodor::Popup::Popup>().back()->GetComponentsInChildren<Label>())
            texts += label->Text();
        EXPECT_FALSE(Zarodor::Input::InputBlockController::IsBlocking());
        Buttons().at(button)->Button().Click();
        RunFrames(30);
        return texts;
    }
    /// Until the download screen is gone and the movie runs.
    void WaitForMovie() {
        RunUntil([] { return !Scenes::FindAll<MovieGraphic>().empty(); });
        RunFrames(30);
    }
    static MoviePlayback& Movie() { return Scenes::FindAll<MovieGraphic>().at(0)->Player(); }
    static void PressPause() { Scenes::FindAll<MoviePlayer>().at(0)->GetComponentInChildren<Button>()->Click(); }
    static bool IsMusicPlaying() { return SoundPlayer::BGM().GetStatus() == PlayerStatus::Playing; }

    // The limit sets how quickly the task must finish; two more frames then run before the state
    // is checked.
    void ExpectEndsAndRestoresAll(const Task<>& shown, int frames = 300) {
        RunUntil([&] { return shown.IsDone(); }, frames);
        RunFrames(2);
        EXPECT_TRUE(DeepLinkManager::IsEnabled());
        EXPECT_TRUE(IsMusicPlaying());
        EXPECT_FALSE(PopupRoot::AnyPopup());
    }
};

TEST_F(MoviePlayerTest, DownloadsPausesResumesAndIsInterrupted) {
    auto shown = MoviePlayer::ShowAsync("Play?", Opening);
    EXPECT_THAT(Answer(1), testing::HasSubstr("Download size"));
    WaitForMovie();
    EXPECT_FALSE(DeepLinkManager::IsEnabled());
    EXPECT_GT(Movie().Time(), 0);

    PressPause();
    // The time must stand still for 120 frames and move on within the 30 frames that Answer runs
    // after its click.
    const int64_t paused = Movie().Time();
    RunFrames(120);
    EXPECT_EQ(Movie().Time(), paused);
    EXPECT_FALSE(IsMusicPlaying());
    Answer(1);
    EXPECT_GT(Movie().Time(), paused);
    PressPause();
    Answer(0);
    ExpectEndsAndRestoresAll(shown, 30);

    // The first showing has fetched the movie, so the question no longer names a download size.
    // Declining must finish the task without a further frame, hence the limit of 0.
    auto declined = MoviePlayer::ShowAsync("Play?", Opening);
    EXPECT_THAT(Answer(0), testing::Not(testing::HasSubstr("Download size")));
    ExpectEndsAndRestoresAll(declined, 0);
}

TEST_F(MoviePlayerTest, NothingElseIsTappedWhileItIsFetched) {
    auto shown = MoviePlayerPopup::ShowAsync(Opening, LoadingTipsTimingCategory::ALL, "How to play");
    EXPECT_TRUE(Zarodor::Input::InputBlockController::IsBlocking());
    WaitForMovie();
    EXPECT_FALSE(Zarodor::Input::InputBlockController::IsBlocking());
}

TEST_F(MoviePlayerTest, EndsWithTheMovie) {
    auto shown = MoviePlayer::ShowAsync("Play?", Short);
    Answer(1);
    // Only the 30 frames of Answer have passed since the start, so the two-second clip cannot be
    // over.
    EXPECT_FALSE(shown.IsDone());
    ExpectEndsAndRestoresAll(shown);
}

TEST_F(MoviePlayerTest, ADamagedMovieEndsThePlayback) {
    ExpectError("no WebM file");
    // Replaces the good clip from SetUp. The error must end the task like a normal ending, with
    // everything restored.
    WriteFileSafely(Folders::PersistentData() / Short, "damaged");
    auto shown = MoviePlayer::ShowAsync("Play?", Short, [](MoviePlayback&) { return false; });
    Answer(1);
    ExpectEndsAndRestoresAll(shown);
}

TEST_F(MoviePlayerTest, AFailedDownloadCanBeRetried) {
    FailDownload("opening");
    auto shown = MoviePlayer::ShowAsync("Play?", Opening);
    Answer(1);
    RunUntil(PopupRoot::AnyPopup, 3000);
    // Downloads must work again before the next Answer presses the retry button.
    StopFailing();
    EXPECT_THAT(Answer(1), testing::HasSubstr("Retry"));
    EXPECT_EQ(Movie().Status(), MovieStatus::Playing);
}

TEST_F(MoviePlayerTest, AMovieThatTheServerLacksIsReported) {
    auto shown = MoviePlayer::ShowAsync("Play?", "plain/movie/ondemand/none.usm");
    Answer(1);
    EXPECT_THAT(Answer(0), testing::HasSubstr("could not be downloaded"));
    ExpectEndsAndRestoresAll(shown);
}

TEST_F(MoviePlayerTest, ThePreviewFollowsTheSongForTenSeconds) {
    auto shown = MoviePlayer::ShowAsync(MusicMaster::Get(110001));
    Answer(1);
    WaitForMovie();
    PressPause();
    RunFrames(10);
    EXPECT_EQ(Movie().Speed(), 0);
    Answer(1);
    int64_t reached = 0;
    // Movie() needs an existing MovieGraphic, so it is read only while the task is pending. The
    // bound of 11'000'000 stops the loop if the preview fails to end at ten seconds, which is 10e6
    // in this unit.
    while (!shown.IsDone() && reached < 11'000'000) {
        reached = Movie().Time();
        application.RunFrame();
    }
    EXPECT_NEAR(double(reached), 10e6, 0.1e6);
    ExpectEndsAndRestoresAll(shown);
}

TEST_F(MoviePlayerTest, ThePopupLoopsUntilItIsClosed) {
    auto shown = MoviePlayerPopup::ShowAsync(Short, LoadingTipsTimingCategory::Option, "How to");
    RunFrames(240);
    EXPECT_EQ(Movie().Status(), MovieStatus::Playing);
    // The time keeps counting across loops: 3'000'000 is three seconds, more than the clip's two.
    EXPECT_GT(Movie().Time(), 3'000'000);
    EXPECT_LT(Mixer::Main().Level(Mixer::Output), 0.001f);
    // Losing and regaining focus must not bring back the music that the popup has silenced.
    ApplicationEvents::SetFocus(false);
    RunFrames(30);
    ApplicationEvents::SetFocus(true);
    RunFrames(30);
    EXPECT_LT(Mixer::Main().Level(Mixer::Output), 0.001f) << "the music returned before the popup was closed";
    Answer(0);
    ExpectEndsAndRestoresAll(shown);
    EXPECT_GT(Mixer::Main().Level(Mixer::Output), 0.001f);
}

} // namespace
} // namespace Zav
