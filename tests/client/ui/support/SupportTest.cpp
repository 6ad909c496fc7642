/*
 * Runs the help, contact, web page, credits and flier screens inside a GameFixture and checks what
 * the player, the server or another program gets to see. Run carries a coroutine to its result,
 * and Do plays a script of taps, pauses and expected texts against the open screen. Failures are
 * arranged before the steps that meet them: FailCall makes a server call fail, and AllowError or
 * ExpectError names the error to come.
 */
#include "client/api/ApiClient.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/reports/ErrorLogSaveData.h"
#include "client/data/player/Player.h"
#include "client/scenes/credits/StaffCreditPresenter.h"
#include "client/scenes/credits/StaffCreditView.h"
#include "client/ui/fliers/FlierFullscreenDisplay.h"
#include "client/ui/fliers/FlierParts.h"
#include "client/ui/fliers/FlierPopup.h"
#include "client/ui/popups/WebViewPopup.h"
#include "client/ui/support/ContactPopup.h"
#include "client/ui/support/FAQViews.h"
#include "client/ui/support/HelpPopup.h"
#include "engine/core/Text.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/device/OtherPrograms.h"
#include "engine/net/PercentEncoding.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Preferences.h"
#include "shared/services/IUserService.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

using SupportTest = GameFixture;

TEST_F(SupportTest, JumpingToAnEntryEndsTheSearchAndUnfoldsIt) {
    const auto help = Run(FullScreenPopupCreator::CreateAsync<HelpPopup>());
    Run(help->ShowAsync());
    // Nothing matches this word, so the texts below can appear only if the jump drops the filter
    // as well as unfolding entry 12.
    help->SearchHelp("no such word");
    help->JumpToSpecificHelp(HelpMaster::Get(12));
    Do({"expect \"take turns during a song\"", "expect \"Building a deck\""});
}

TEST_F(SupportTest, AnEntryCanBeReadWithoutItsPicture) {
    OverrideRows<HelpMaster>(R"({"Id": 12, "ImageUrl": "nowhere.png"})");
    ExpectError("nowhere.png");
    const auto help = Run(FullScreenPopupCreator::CreateAsync<HelpPopup>());
    Run(help->ShowAsync());
    help->JumpToSpecificHelp(HelpMaster::Get(12));
    Do({"expect \"take turns during a song\""});
}

TEST_F(SupportTest, AnEntryIsCountedOnceWhereverItIsOpened) {
    CustomHrefCommand::Execute("popup:SupportPopup");
    const char* entry = "tap Toggle/\"How does voltage come back?\"";
    // The entry is tapped three times among the results and once more in the other tab, four taps
    // for one counted access. The final settle comes before the count, so that a late second call
    // would be seen.
    Do({"tap \"Search by Keywords\"", "pause 1", "tap KeywordInput", "type voltage", entry, entry, entry,
        "tap \"Typical FAQ\"", "pause 1", entry, "settle"});
    EXPECT_EQ(CountCalls("CountFAQAccessAsync"), 1);
}

TEST_F(SupportTest, TheSupportPageCanBeLoadedAgainAfterAFailure) {
    // Only the first call fails, so the tap on "Try again" gets an answer.
    FailCall("GetSupportDataAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    AllowError("GetSupportDataAsync");
    CustomHrefCommand::Execute("popup:SupportPopup");
    Do({"tap \"OK\"", "tap \"Try again\"", "expect \"In-Game Notifications\""});
}

TEST_F(SupportTest, ImportanceIsWorthOneAccessAndTheSortIsKept) {
    std::vector<FAQ> faqs(3);
    faqs[0].Id = 1, faqs[0].RecentAccessCount = 5;
    faqs[1].Id = 2, faqs[1].RecentAccessCount = 4, faqs[1].IsImportant = true;
    faqs[2].Id = 3, faqs[2].RecentAccessCount = 4;
    const auto order = [&] {
        std::vector<int> ids;
        for (const FAQ& faq : FAQListModel(faqs).CurrentFilteredData())
            ids.push_back(faq.Id);
        return ids;
    };
    EXPECT_EQ(order(), (std::vector{2, 3, 1}));
    // The setting goes to a temporary model, and order() builds a new one, so it has to be kept
    // outside the models.
    FAQListModel(faqs).UpdateSetting({int(FAQSortType::Importance), SortDirection::Ascending, {}});
    // Entry 3 leads with 4 accesses. Entry 1 has 5, and entry 2 ties with it because its
    // importance adds one to its 4.
    EXPECT_EQ(order(), (std::vector{3, 1, 2}));
}

TEST_F(SupportTest, EverythingInAMailIsPercentEncoded) {
    Preferences::SetText(ErrorLogSaveData::SaveDataKey(), "a+b/c=");
    ContactPopup::OpenMail("Q&A {1}", "{0}\n{1}", true);
    // The title fills {0} and the player's id fills {1}. The {1} inside the title stays as it is,
    // in the subject and in the body, so text that was filled in is not searched for placeholders
    // again.
    EXPECT_EQ(OtherPrograms::Opened().back(),
              "mailto:support@zav.example?subject=Q%26A%20%7B1%7D&body=Q%26A%20%7B1%7D%0A" +
                  PercentEncode(Player::Data()->Profile->PlayerId) + "%0AText%20log%0Aa%2Bb%2Fc%3D");
    ErrorLogSaveData::Delete();
}

TEST_F(SupportTest, AWebPageEndsWithItsMessageOrWithAnEmptyOne) {
    const auto popup = Run(FullScreenPopupCreator::CreateAsync<WebViewPopup>());
    Run(popup->ShowAsync("https://zav.example/"));
    ApplicationEvents::OpenLink("zanvo-en://done?code=7");
    const WebViewMessage message = Run(popup->CloseTask());
    EXPECT_EQ(message.Path, "done");
    EXPECT_EQ(message.Args.at("code"), "7");
    Run(popup->HideAsync());

    const auto second = Run(FullScreenPopupCreator::CreateAsync<WebViewPopup>());
    Run(second->ShowAsync("https://zav.example/"));
    // Taken before the tap and run after it, since the button has to be pressed while the page is
    // still awaited.
    auto closed = second->CloseTask();
    Do({"tap CloseButton"});
    EXPECT_EQ(Run(std::move(closed)).RawMessage, "");
}

TEST_F(SupportTest, AnEarlierPicturesTimerLeavesALaterPictureAlone) {
    GameObject& screen = Run(Template::LoadAsync<StaffCreditPresenter>("Scenes/StaffCredit"))->Instantiate();
    const auto view = screen.GetComponentInChildren<StaffCreditView>(true);
    view->Initialize({});
    // The pictures are not awaited but followed by a delay, so whatever an earlier one has
    // scheduled can come due while a later one is shown.
    for (int i = 0; i < 3; ++i) {
        view->SetImageAsync(Texture::White(), {}).Forget();
        Run(Hold([](Held) -> Task<> { co_await Delay(4); }));
    }
    EXPECT_EQ(view->GetComponentInChildren<Image>(true)->Alpha(), 1);
}

using FlierTest = GameFixture;

TEST_F(FlierTest, BracesInTheNicknameAreSharedLiterally) {
    Player::Edit().Profile->Nickname = "{7} {";
    Run(FlierShare::TryBegin()->SendAsync(FlierMaster::Get(1)));
    const std::string text = ReadFile(Folders::Home() / "shared/1/text.txt");
    EXPECT_TRUE(text.starts_with("{7} { says")) << text;
    EXPECT_TRUE(Contains(text, "/play/")) << text;
}

TEST_F(FlierTest, OnlyOneShareRunsAndAFailedOneCanBeRepeated) {
    Run(ShowPopupAsync<FlierPopup>());
    // Holding the result of TryBegin occupies the only share, so the tap sends nothing until reset
    // gives it back.
    auto other = FlierShare::TryBegin();
    Do({"tap \"Share\"", "pause 1"});
    EXPECT_EQ(CountCalls("SharedFilerAsync"), 0);
    other.reset();

    FailCall("SharedFilerAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    AllowError("SharedFilerAsync");
    Do({"tap \"Share\"", "tap \"OK\"", "absent \"Share again\"", "tap \"Share\"", "expect \"Thank you for sharing\""});
    EXPECT_EQ(AskServer().SharedFlierIds, std::vector{1});
}

TEST_F(FlierTest, TheServerTakesOneVoteForAFlierOfTheCampaign) {
    auto service = ApiClient::Create<IUserService>();
    // Flier 1 is tried before a vote is cast, so its refusal cannot come from a vote already used.
    // Flier 11 comes after the vote for 12 and is refused.
    EXPECT_ANY_THROW(Run(service.VoteForSharedFlierAsync(1, 1)));
    EXPECT_EQ(Run(service.VoteForSharedFlierAsync(12, 1)).FlierIds, std::vector{12});
    EXPECT_ANY_THROW(Run(service.VoteForSharedFlierAsync(11, 1)));
}

TEST_F(FlierTest, APortraitIsTurnedCounterClockwiseWithoutLosingAnEdge) {
    Bitmap pixels(3, 4);
    for (int y = 0; y < 4; ++y)
        for (int x = 0; x < 3; ++x)
            pixels.At(x, y) = {uint8_t(x), uint8_t(y), 0, 255};
    const auto portrait = std::make_shared<Texture>(pixels);
    const Bitmap turned = Run(FlierFullscreenDisplay::RotateTexture(portrait, 90))->Read();
    ASSERT_EQ(turned.Width(), 4);
    ASSERT_EQ(turned.Height(), 3);
    // Rows count from the bottom, so the pixel at (0, 3), the top left corner, arrives at (0, 0),
    // the bottom left one.
    for (int y = 0; y < 3; ++y)
        for (int x = 0; x < 4; ++x)
            EXPECT_EQ(turned.At(x, y), pixels.At(y, 3 - x));
}

} // namespace
} // namespace Zav
