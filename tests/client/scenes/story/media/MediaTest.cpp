/*
 * Checks the voice dramas and comics of the story menu, from the bare playback player up to the
 * full screens. The first tests call the player and its text helpers directly. The later ones open
 * a screen, make a download or a file fail, and expect a message after which the screen still
 * works. Two tests follow the background music, which has to stop among the dramas and play again
 * on the screen that lies beneath them.
 */
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/MusicPreview.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/player/Player.h"
#include "client/scenes/club/guestbook/GuestBookPresenter.h"
#include "client/scenes/story/media/AudioDramaPlaybackPlayer.h"
#include "client/scenes/story/media/AudioDramaPlaybackPopup.h"
#include "client/scenes/story/media/AudioDramaPresenter.h"
#include "client/scenes/story/media/ComicTopPresenter.h"
#include "client/ui/menu/JukeboxSettingPopup.h"
#include "client/ui/rewards/BgmDetailPopup.h"
#include "client/ui/stocks/StockListPresenter.h"
#include "engine/wire/Json.h"
#include "shared/masters/VadozaderMasters.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

using StoryMediaTest = GameFixture;
using DramaPlayer = AudioDramaPlaybackPlayer;

// Fractions of a second are cut, not rounded: 125.9 is two minutes and 5.9 seconds, shown as
// 02:05. Minutes run on past an hour, so 6000 seconds give 100:00. Negative and infinite times
// count as zero. A cue sheet name loses its extension in upper case too.
TEST(AudioDramaTextsTest, TimesAndNames) {
    for (const auto& [seconds, text] :
         std::map<float, std::string>{{125.9f, "02:05"}, {6000.f, "100:00"}, {-3.f, "00:00"}, {INFINITY, "00:00"}})
        EXPECT_EQ(AudioDramaPlaybackView::FormatMmSs(seconds), text);
    EXPECT_EQ(DramaPlayer::ToCueSheetName("Ferry.ACB"), "AudioDrama/Ferry");
    EXPECT_EQ(DramaPlayer::ToCueSheetName("Ferry"), "AudioDrama/Ferry");
}

TEST_F(StoryMediaTest, EveryWayToTheEndLeavesTheDramaPausedAtItsStart) {
    const std::string file = AudioDramaMaster::Get(9001)->AcbFileName;
    auto player = Run(DramaPlayer::CreateAsync(file));
    ASSERT_TRUE(player);
    player->Reset();
    // From four seconds before the end, a nudge of ten passes it by six. This must count as
    // reaching the end, not leave a position outside the drama.
    player->Seek(player->DurationSeconds() - 4);
    player->Nudge(10);
    EXPECT_TRUE(player->IsPaused());
    EXPECT_EQ(player->PositionSeconds(), 0);

    // Seeking does not start a paused drama, so TogglePause has to set it going for its last
    // second.
    player->Seek(player->DurationSeconds() - 1);
    EXPECT_TRUE(player->IsPaused());
    player->TogglePause();
    // No view is open to drive the player, so the loop calls Tick itself before it asks for the
    // pause.
    RunUntil([&] { return player->Tick(), player->IsPaused(); });
    EXPECT_EQ(player->PositionSeconds(), 0);

    // The player holds its cue sheet, and releasing the one must unload the other.
    player.reset();
    EXPECT_FALSE(CueSheets::Find(DramaPlayer::ToCueSheetName(file)));
    EXPECT_FALSE(Run(DramaPlayer::CreateAsync("../OutgameSE")));
}

TEST_F(StoryMediaTest, AFailedDownloadOfADramaCanBeRepeated) {
    Open<AudioDramaPresenter>();
    // Set only after the screen has opened, so that the failure hits the download of the chosen
    // drama. The prefix is the one that ToCueSheetName adds.
    FailDownload("AudioDrama/");
    Do({"settle", "tap \"The Last Ferry\"", "expect Retry"});
    StopFailing();
    Do({"tap \"Retry\"", "expect 00:01/"});
}

TEST_F(StoryMediaTest, TheScreenAfterTheDramasHasMusicAgain) {
    // Music is started first, so that there is something to stop. The step "absent AudioDrama"
    // waits for the screen to go before the music is judged.
    const auto visitDramas = [this] {
        SoundPlayer::BGM().Play("bgm/bgm_0001", 0, 0, 0);
        Open<AudioDramaPresenter>();
        Do({"settle"});
        EXPECT_EQ(SoundPlayer::BGM().GetStatus(), PlayerStatus::Stop);
        Do({"back", "absent AudioDrama", "settle"});
        EXPECT_EQ(SoundPlayer::BGM().GetStatus(), PlayerStatus::Playing);
    };
    Open<StockListPresenter>();
    visitDramas();
    Open<GuestBookPresenter>(
        [](GuestBookPresenter& screen) { return screen.InitializeAsync(Player::Data()->Profile->Id); });
    visitDramas();
}

// The song started on the stock list must come back after the dramas, not the sample that was
// heard in a popup there, hence the check of the cue sheet name.
TEST_F(StoryMediaTest, ASampleHeardAmongTheDramasEndsThere) {
    const auto song = MusicMaster::Get(110001);
    const auto expectMusicAfterwards = [&] {
        Do({"settle"});
        EXPECT_EQ(SoundPlayer::BGM().GetStatus(), PlayerStatus::Stop);
        Do({"back", "absent AudioDrama", "settle"});
        EXPECT_EQ(SoundPlayer::BGM().GetStatus(), PlayerStatus::Playing);
        EXPECT_EQ(SoundPlayer::BGM().CurrentCue().SheetName, song->MusicFileName());
    };
    Open<StockListPresenter>();
    Run(PlayPreviewAsync(song));

    Open<AudioDramaPresenter>();
    Run([](Held) -> Task<> { co_await ShowPopupAsync<JukeboxSettingPopup>(); });
    Do({"tap \"Harbour at Night\"", "settle", "tap Popup/\"Close\"", "settle", "tap Popup/\"Close\""});
    expectMusicAfterwards();

    Open<AudioDramaPresenter>();
    Run([](Held) -> Task<> { co_await ShowPopupAsync<BgmDetailPopup>(JukeboxMaster::Get(3)); });
    Do({"tap \"Sample\"", "settle", "tap \"Close\""});
    expectMusicAfterwards();
}

TEST_F(StoryMediaTest, AMissingDramaIsReportedAndOthersStillPlay) {
    OverrideRows<AudioDramaMaster>(R"({"Id": 9002, "Name": "Lost", "AcbFileName": "lost"})");
    AllowError("lost");
    Open<AudioDramaPresenter>();
    Do({"settle", "tap \"Lost\"", "expect Could not play the voice drama.", "tap \"OK\"", "tap \"The Last Ferry\"",
        "expect 00:01/"});
}

TEST_F(StoryMediaTest, AMissingComicIsReportedAndOthersStillOpen) {
    // The end date is taken from comic 1, which keeps the new row on sale for as long as that one.
    OverrideRows<ComicMaster>(R"({"Id": 99, "EpisodeNumber": "Lost", "EndDate": )" +
                              ToJson(ComicMaster::Get(1)->EndDate) + "}");
    // Without its first letter the text fits both "Comic" and "comic".
    AllowError("omic");
    Open<ComicTopPresenter>();
    Do({"tap \"Lost\"", "expect Error", "tap \"Close\"", "tap \"No. 5\"", "expect No. 5 Forty Words"});
}

} // namespace
} // namespace Zav
