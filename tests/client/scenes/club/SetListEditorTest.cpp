/*
 * Drives the set list editor of the club through its popups and compares three views of the same
 * data: what the screen shows, the client's model, and what the local server has stored. SetUp
 * gives client and server the same two set lists, so a difference found later comes from the
 * test's own steps. Tests open the popup through Show, tap their way through it, and then read the
 * model or GetStoredSongs.
 */
#include "client/data/player/Player.h"
#include "client/scenes/club/djbooth/MedleyEditListPopup.h"
#include "client/scenes/club/share/SharePopups.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/ui/stocks/StockListPresenter.h"
#include "framework/input/InputBlockController.h"
#include "localserver/features/club/DJBooth.h"
#include "shared/masters/CommonValueMaster.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

constexpr int MusicId = 110001;

/// The club has as many public set lists as are allowed, and a private one after them.
class SetListEditorTest : public GameFixture {
  protected:
    void SetUp() override {
        GameFixture::SetUp();
        // With a limit of 1 and set list 1 already active, opening set list 2 has to be refused.
        OverrideRows<CommonValueMaster>(R"({"Type": "PublicSetlistMaxCount", "Value": 1})");
        model->Profile = Player::Data()->Profile;
        for (int id : {1, 2})
            model->Medleys.push_back({.Title = id == 1 ? "One" : "Two",
                                      .MusicIds = std::vector<int>(4, MusicId),
                                      .IsActive = id == 1,
                                      .SetlistId = id});
        // The server gets the same lists as the model, since edits made in the popup are checked
        // against the server's state as well.
        EditPlayer([&](LocalServer::Player& player) { player.State<LocalServer::DJBooth>().medleys = model->Medleys; });
        Open<HomePresenter>();
    }
    // Without an argument the popup opens for editing. With a list of songs it opens for storing
    // them, which is what brings up SaveButton in the test below.
    void Show(std::optional<std::vector<int>> saveMedley = {}) {
        const auto popup = Run(PopupCreator::CreateAsync<MedleyEditListPopup>());
        Run(popup->ShowAsync(model, 0, saveMedley));
    }

    // Takes a position counted from 0, while the names in the taps count from 1. A position past
    // the end throws, because at() checks it.
    std::vector<int> GetStoredSongs(size_t setList) {
        std::vector<int> ids;
        EditPlayer([&](LocalServer::Player& player) {
            ids = player.State<LocalServer::DJBooth>().medleys.at(setList).MusicIds;
        });
        return ids;
    }

    const std::shared_ptr<UserClubResponse> model = std::make_shared<UserClubResponse>();
};

TEST_F(SetListEditorTest, RefusedChangesAreExplainedAndNotShown) {
    Show();
    Do({"disabled OpenButton#1", "tap OpenButton#2"});
    Answer("limited to 1", "Close");
    EXPECT_FALSE(model->Medleys[1].IsActive);

    FailCall("SetMedleyTitleAsync", ApiStatusCode::StringNGWordIncluded, 1);
    ExpectError("StringNGWordIncluded");
    // The server refuses the new title, so the label must still read "Two" after the popup with
    // the error is confirmed.
    Do({"tap MedleyName#2", "key SelectAll", "type Other", "key Enter", "tap Popup/\"OK\"", "expect \"Two\""});
    EXPECT_EQ(model->Medleys[1].Title, "Two");
}

TEST_F(SetListEditorTest, SwappedSetListsChangePlaces) {
    Show();
    Do({"tap \"Swap\"", "tap 0/SwapCellCoverButton", "tap 1/SwapCellCoverButton", "settle", "tap \"Done\""});
    EXPECT_EQ(model->Medleys[0].Title, "Two");
}

TEST_F(SetListEditorTest, NothingElseIsTappedUntilThePictureToShareIsDrawn) {
    // The task is not awaited, so the next line looks at the input block while the popup is still
    // being opened.
    SetlistSharePopup::OpenAsync(model->Medleys[0]).Forget();
    EXPECT_TRUE(Zarodor::Input::InputBlockController::IsBlocking());
    Do({"wait SetlistSharePopup", "settle"});
}

TEST_F(SetListEditorTest, StoringAsksBeforeItReplacesSongs) {
    // These songs differ from MusicId, so a replaced set list can be told from an untouched one.
    const std::vector<int> songs(4, 110003);
    Show(songs);
    Do({"tap SaveButton"});
    Answer("already a saved medley", "Cancel");
    Do({"settle"});
    // Cancelling must leave the server with the old songs. The second round answers OK and expects
    // the new ones both on the server and in the model.
    EXPECT_EQ(GetStoredSongs(1), std::vector<int>(4, MusicId));

    Do({"tap SaveButton"});
    Answer("already a saved medley", "OK");
    Do({"settle"});
    EXPECT_EQ(GetStoredSongs(1), songs);
    EXPECT_EQ(model->Medleys[1].MusicIds, songs);
}

TEST_F(SetListEditorTest, WhoComesBackToTheSongsFindsThemAsTheyAreNow) {
    const std::vector<int> songs(4, 110003);
    Show();
    Do({"tap EditButton#1", "wait DJBoothMedleyEdit"});
    // Another scene is put on top of the editor, so that BackAsync has to bring the editor back
    // after the server's songs have changed.
    Run(SceneManager::LoadSceneAsync<StockListPresenter>());
    EditPlayer([&](LocalServer::Player& player) {
        player.State<LocalServer::DJBooth>().medleys.at(0).MusicIds = songs; // on another visit to the club
    });
    Run(SceneManager::BackAsync());
    // Deciding stores the songs that the editor holds. If it still held those from before the
    // visit, they would overwrite the new ones and the check would find 110001 instead of 110003.
    Do({"tap DecideButton", "wait Club"});
    EXPECT_EQ(GetStoredSongs(0), songs);
}

} // namespace
} // namespace Zav
