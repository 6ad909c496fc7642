/*
 * Takes the title screen through failed calls and downloads, interrupted tutorials, and the
 * deletion and transfer of accounts. A failure or a tutorial phase is set up before the title
 * opens or the start button is tapped, because that is when the calls are made. A title that loads
 * again plays its intro again, so a second SkipIntro followed by \"Tap to start\" shows that the
 * game has returned there. Tasks that were waiting at that moment must end with OperationCanceled
 * instead of going on behind the title. In the transfers an account is prepared, the device
 * forgets it, and ExpectToOwnTheAccount checks that it has come back.
 */
#include "client/api/ApiClient.h"
#include "client/api/ApiView.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/links/LegalPages.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/screens/TryAsync.h"
#include "client/data/account/LoginSaveData.h"
#include "client/data/account/SurveyUrl.h"
#include "client/data/options/Option.h"
#include "client/data/player/MileageHelper.h"
#include "client/data/player/Player.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/story/AdvPlayer.h"
#include "client/scenes/title/TermsOfServiceAgreementPopup.h"
#include "client/scenes/title/TitlePresenter.h"
#include "client/scenes/title/transfer/SNSLoginManager.h"
#include "client/ui/notifications/MissionCompletedModule.h"
#include "engine/app/RealFrames.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/device/OtherPrograms.h"
#include "engine/net/HttpServer.h"
#include "engine/storage/Folders.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "localserver/game/Player.h"
#include "localserver/host/Server.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ChampionshipMaster.h"
#include "shared/services/ISystemService.h"
#include "shared/services/ITransferService.h"
#include "tests/support/Browser.h"
#include "tests/support/FullWidth.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

struct TitleTest : GameFixture {
    void OpenTitle() {
        Open<TitlePresenter>();
        SkipIntro();
    }
    // Needed after each fresh load of the title whose buttons are used, since the splash screen
    // and the movie come first.
    void SkipIntro() { Do({"tap SplashScreen", "pause 0.1", "tap SplashScreen", "tap OpeningMovie/SkipButton"}); }
    /// From here on, this is a device that has never seen the account.
    static void ChangeDevice() { LoginSaveData::Instance().ForgetAccount(); }
    static ITransferService Transfers() { return ApiClient::Create<ITransferService>(); }
    // Links the present account to a sign-in under this name. It uses the account's own login, so
    // it must come before ChangeDevice.
    void LinkTo(const std::string& name) {
        Run(SignInWithBrowserAsync(Run(Transfers().GetRegisterRequestUrlAsync(TransferType::Twitter)), name));
    }
    void ExpectToOwnTheAccount() {
        Answer("Account linkage has been completed.", "OK");
        // Read from storage again, so that the checks below see what was saved and not what memory
        // still holds.
        LoginSaveData::Instance() = LoginSaveData::Load();
        SkipIntro();
        Do({"expect Tap to start", "absent \"Player ID\""}); // the device's previous account is gone
        Run(TitlePresenter::EnterAsync());
        // This is the account that the fixture made, not one that the device created in the
        // meantime.
        EXPECT_EQ(LoginSaveData::Instance().PlayerId(), "000000001");
    }
};

TEST_F(TitleTest, ATapRepeatsAFailedStartUpCall) {
    // Set before the title opens, because the title makes this call as it loads. It fails once, so
    // the tap on the start button gets through.
    FailCall("IInitializeService/InitializeAsync", ApiStatusCode::TemporaryUnavailable, 1);
    ExpectError("InitializeAsync");
    Open<TitlePresenter>();
    Do({"disabled MenuButton"});
    SkipIntro();
    Answer("not available", "OK");
    Do({"tap StartButton", "wait TitleTransit"});
    EXPECT_EQ(CountCalls("IInitializeService/InitializeAsync"), 3) << "the fixture's, the failed one, the tap's";
}

/// A missing table would read as an empty one.
TEST_F(TitleTest, AFirstDownloadThatFailsIsRepeatedOrLeadsBackToTheTitle) {
    FailDownload("Master/CardMaster");
    OpenTitle();
    Do({"tap StartButton"});
    Answer("server cannot be reached", "Retry");
    // Retry came upon the same failure, so the question is asked a second time and can now be
    // answered the other way.
    Answer("server cannot be reached", "Return to Title Screen");
    SkipIntro();
    Do({"expect Tap to start", "absent Popup", "tap StartButton"});
    // From here the download works, and Retry is enough to go on from the question that is still
    // open.
    StopFailing();
    Answer("server cannot be reached", "Retry");
    Do({"wait TitleTransit"});
    EXPECT_TRUE(CardMaster::Any());
}

TEST_F(TitleTest, TheGameDoesNotGoOnWithoutTheListOfFiles) {
    FailDownload(Zarodor::AssetManagement::ResourceListPath());
    Zarodor::AssetManagement::RevisionManager::Instance().UpdateFilter(); // so that the list is fetched again
    // Any call will do: it cannot finish without the list of files. Returning to the title must
    // cancel it, since nobody is left to use its result.
    auto ping = ApiClient::Create<ISystemService>().PingAsync();
    Answer("server cannot be reached", "Return to Title Screen");
    EXPECT_THROW(Run(std::move(ping)), OperationCanceled);
    StopFailing();
    SkipIntro();
    Do({"expect Tap to start"});
}

TEST_F(TitleTest, ASlowDownloadForTheScreenBeforeEnds) {
    auto& downloads = Zarodor::AssetManagement::RevisionManager::Instance();
    // Atomic, because the server's answer keeps reading it while the test changes it. As long as
    // it is true, the download gets no answer at all.
    std::atomic<bool> isSlow = true;
    const HttpServer server(Folders::TemporaryCache(), {.answer = [&](const HttpRequest&) {
                                while (isSlow)
                                    std::this_thread::sleep_for(std::chrono::milliseconds(1));
                                return HttpResponse{.status = 404};
                            }});
    downloads.SetAssetBaseUrlGetter([&](const std::string&, uint32_t) { return server.Url(); });
    RealFrames::SetOn(true); // others would wait for the file
    // Declared after the server and therefore destroyed before it. The waiting answer is released
    // first, even if a check fails, and does not keep the server from stopping.
    const Disposing end = Disposable([&] {
        isSlow = false;
        RealFrames::SetOn(false);
    });
    auto story = downloads.DownloadAsync("adv/ondemand/scenario/sce_9030200000.txt");
    Open<TitlePresenter>();
    // The server is still silent here, so the cancellation comes from the title that has opened
    // and not from the 404.
    EXPECT_THROW(Run(std::move(story), 60), OperationCanceled);
}

TEST_F(TitleTest, AFailureBehindTheHiddenTitleLoadsItAgain) {
    // This phase makes the game go on to a step that needs a unit, which the account lacks. The
    // error arises after the start button has hidden the title.
    Server().EditPlayer(
        1, [](LocalServer::Player& player) { player.data.TutorialPhase = TutorialPhase::FinishGachaVersion2; });
    ExpectError("no such key"); // the player has no unit yet
    OpenTitle();
    Do({"tap StartButton"});
    Answer("An error has occurred", "Close");
    SkipIntro();
    Do({"expect Tap to start", "enabled StartButton"});
}

/// The filter opens the title when a call fails for good, and the code that made the call wants to do so as well.
TEST_F(TitleTest, ACallThatFailsBehindTheHiddenTitleLoadsItOnce) {
    Server().EditPlayer(
        1, [](LocalServer::Player& player) { player.data.TutorialPhase = TutorialPhase::FinishLiveResultVersion2; });
    FailCall("ProcessTutorialPhaseAsync", RpcResponse::Unauthenticated, 1);
    OpenTitle();
    // Such a pointer becomes empty when its object is destroyed. `before` shows when the first
    // title has gone. `after` is its successor, and if that were replaced by yet another title,
    // `after` would be empty at the end.
    const Ptr<TitlePresenter> before = Scenes::Find<TitlePresenter>();
    Do({"tap StartButton"});
    Answer("no longer logged in", "Return to Title Screen");
    RunUntil([&] { return !before; });
    const Ptr<TitlePresenter> after = Scenes::Find<TitlePresenter>();
    SkipIntro();
    Do({"expect Tap to start", "enabled StartButton"});
    EXPECT_TRUE(after);
}

TEST_F(TitleTest, ANameThatCannotBeSentDoesNotBeginTheTutorial) {
    Server().EditPlayer(1,
                        [](LocalServer::Player& player) { player.data.TutorialPhase = TutorialPhase::StartVersion2; });
    // The login counts as lost, so the name is not sent again and the tutorial must not start
    // without it.
    FailCall("EditNicknameAsync", RpcResponse::Unauthenticated, 1);
    OpenTitle();
    Do({"tap StartButton", "tap Popup/\"Confirm\""});
    Answer("no longer logged in", "Return to Title Screen");
    SkipIntro();
    Do({"expect Tap to start", "enabled StartButton"});
    // Neither the name input nor an error may remain on top of the new title.
    EXPECT_FALSE(PopupRoot::AnyPopup());
}

/// An unrelated error offers this at any time.
TEST_F(TitleTest, AReturnToTheTitleEndsTheStartOfTheTutorial) {
    Server().EditPlayer(1,
                        [](LocalServer::Player& player) { player.data.TutorialPhase = TutorialPhase::StartVersion2; });
    OpenTitle();
    // Stops in the middle of the sequence, with a popup open whose answer would lead on to the
    // story.
    Do({"tap StartButton", "tap Popup/\"Confirm\"", "wait InGameQualityPopup", "pause 1"});
    ApiView::Current().ReturnToTitle();
    Do({"pause 1"});
    SkipIntro();
    // The long pause gives the abandoned sequence time to go on if it had not ended. It would then
    // show the story over the title.
    Do({"expect Tap to start", "pause 5", "expect Tap to start", "enabled StartButton", "absent ADV"});
}

TEST_F(TitleTest, AReturnToTheTitleEndsASequenceOfSteps) {
    const Ptr<Component> screen = GameObject::Create("Screen").transform();
    auto step = TryAsync(screen, [] { return Popup().ShowOkPopupAsync("First"); });
    Run(UntilPopupIsOpen());
    ApiView::Current().ReturnToTitle();
    // A step whose popup is swept away must not return as if OK had been pressed, or the steps
    // after it would run.
    EXPECT_THROW(Run(std::move(step)), OperationCanceled);
}

TEST_F(TitleTest, AReturnToTheTitleEndsWhateverWaitsForACall) {
    // Without a count the call fails each time, so the question stays until the player leaves.
    FailCall("GetMileageStatusAsync", RpcResponse::Unavailable);
    auto status = MileageHelper::GetMileageStatusAsync();
    Answer("The server cannot be reached", "Return to Title Screen");
    EXPECT_THROW(Run(std::move(status)), OperationCanceled);
    // Leaves time for a second popup to appear, which an error passed on by the cancelled call
    // would open.
    RunFrames(60);
    EXPECT_FALSE(PopupRoot::AnyPopup()) << "the player has read it already";
}

TEST_F(TitleTest, ACallWhoseQuestionHasGoneTriesAgain) {
    FailCall("GetMileageStatusAsync", RpcResponse::Unavailable);
    auto status = MileageHelper::GetMileageStatusAsync();
    Run(UntilPopupIsOpen());
    // Comes before the popup is destroyed, because its disappearance makes the call try again at
    // once. This attempt has to succeed.
    StopFailing();
    PopupRoot::DestroyAllPopups(); // as a room does when its song begins
    Run(std::move(status));
}

TEST_F(TitleTest, MissionBannersThatStillWaitStayAwayFromTheTitle) {
    EnterGame();
    auto question = Popup().ShowOkPopupAsync("Wait");
    Run(UntilPopupIsOpen());
    // The popup that is open holds the banner back, so it is still waiting when the game returns
    // to the title.
    MissionCompletedModule::Play({201}, {}, {});
    ApiView::Current().ReturnToTitle();
    // The pause has to count from the moment the title is there, since a late banner would show up
    // after loading.
    RunUntil([] { return !SceneManager::IsLoading(); });
    Do({"pause 2", "absent MissionCompleted/Container"});
}

TEST_F(TitleTest, ACancelledStoryBehindTheHiddenTitleLoadsItAgain) {
    Server().EditPlayer(
        1, [](LocalServer::Player& player) { player.data.TutorialPhase = TutorialPhase::FinishNameInputVersion2; });
    OpenTitle();
    Do({"tap StartButton", "wait MessageWindow within 120"});
    // This phase leads from the start button into the story. Cancelling leaves no screen behind it
    // but the hidden title, which has to load again.
    AdvPlayer::Cancel();
    SkipIntro();
    Do({"expect Tap to start", "enabled StartButton"});
}

TEST_F(TitleTest, TermsThatVanishCountAsRefused) {
    // The server reports that the terms have not been accepted, so the popup opens.
    AnswerCall("GetTermsOfServiceAgreementStatus", ToMessagePack(false));
    auto answer = TermsOfServiceAgreementPopup::ConfirmAsync();
    Run(UntilPopupIsOpen());
    PopupRoot::DestroyAllPopups();
    // Closing without an answer must not be taken for consent.
    EXPECT_FALSE(Run(std::move(answer)));
}

TEST_F(TitleTest, EveryPageToWhichTheGameLeadsCanBeRead) {
    const auto read = [this](std::string address) { return Run(HttpClient::Send({.url = std::move(address)})).body; };
    using Terms = TermsOfServiceAgreementPopup;
    using testing::HasSubstr;
    EXPECT_THAT(read(Terms::GetURL("terms_of_service")), HasSubstr("<h2>1. Your account</h2>"));
    EXPECT_THAT(read(Terms::GetURL("privacy_policy")), HasSubstr("<h2>What is stored</h2>"));
    EXPECT_THAT(read(Terms::GetURL("personal_information")), HasSubstr("<h2>What you submit</h2>"));
    EXPECT_THAT(read(Run(GetSurveyUrlAsync())), HasSubstr("Survey"));
    EXPECT_THAT(read(ApiClient::InitializeResponse().AppStoreUrl), HasSubstr("Reviews"));
    // The address of an invitation opens a page that explains it, with whatever code it carries.
    EXPECT_THAT(read(GetWebSite() + "/play/?from=friend&p=abc"), HasSubstr("How to follow it"));
    const auto cup = ChampionshipMaster::First();
    for (const std::string& address : {cup->URL, cup->EntryURL}) {
        // The command hands the address to another program instead of a page in the game. The last
        // one that was opened is read, so both the command and the page are checked.
        CustomHrefCommand::Execute("external:" + address);
        EXPECT_THAT(read(OtherPrograms::Opened().back()), HasSubstr("Both Shores Cup"));
    }
}

TEST_F(TitleTest, ADeletedAccountLeavesNothingBehind) {
    const auto usual = Option::Current().NoteSpeed;
    // Changed and saved, so that a file exists which the deletion has to remove. The value in
    // memory must return to the usual one as well.
    Option::Current().NoteSpeed += 1;
    Option::Current().Save();
    TitlePresenter::DeleteAccountCallback();
    EXPECT_FALSE(Option::IsExist());
    EXPECT_EQ(Option::Current().NoteSpeed, usual);
    EXPECT_EQ(LoginSaveData::Load().Token(), "");
    EXPECT_FALSE(exists(Folders::PersistentData() / "Master"));
}

TEST_F(TitleTest, AnUnknownEnvironmentFallsBackAndAStashComesBack) {
    LoginSaveData record = LoginSaveData::Load();
    // No environment has this index. The record that is loaded afterwards must still yield the
    // token of the current one.
    record.Index = 7;
    record.Save();
    record = LoginSaveData::Load();
    EXPECT_EQ(record.Token(), LoginSaveData::Instance().Token());

    // Moves the downloaded files aside, so that the folder is gone, and RestoreResources puts them
    // back.
    record.SaveResources();
    EXPECT_FALSE(exists(Folders::PersistentData() / "Master"));
    record.RestoreResources();
    EXPECT_TRUE(exists(Folders::PersistentData() / "Master"));
}

TEST_F(TitleTest, ACodeBringsTheAccountToAnotherDeviceAfterTwoFailures) {
    // Made while the device still has the account, since it is the account that asks for the code.
    const std::string code = Run(Transfers().CreateTransferCodeAsync("lighthouse7", TransferType::Code));
    ChangeDevice();
    OpenTitle();
    // Both texts are typed in full-width characters, as a Japanese keyboard may produce them, and
    // have to be accepted like the plain ones.
    auto fillIn = [&](const std::string& password) {
        Do({"tap TransferButton", "tap \"Input Linkage Code\"", "tap TransferCodeInput", "type " + InFullWidth(code),
            "tap PasswordInput", "type " + InFullWidth(password), "tap Popup/\"OK\""});
    };
    Do({"tap MenuButton"});
    fillIn("lighthouse");
    Answer("Account code not found.", "OK");
    FailCall("ITransferService/TransferAsync", ApiStatusCode::TransferTransactionFailed, 1);
    // After the wrong password the input is still open with the code in it, so just the password
    // is replaced.
    Do({"tap PasswordInput", "key SelectAll", "type lighthouse7", "tap Popup/\"OK\""});
    Answer("Old Salt", "Account Linkage");
    Answer("The current linkage failed", "OK");
    EXPECT_FALSE(IsShown<TransferConfirmationPopup>());
    // A transfer that failed midway leaves the device without an account, and no half-finished one
    // is stored. The confirmation has closed too, so everything is filled in again below.
    EXPECT_EQ(LoginSaveData::Instance().Token(), "");

    fillIn("lighthouse7");
    Answer("Old Salt", "Account Linkage");
    ExpectToOwnTheAccount();
}

TEST_F(TitleTest, ASignInBringsTheAccountToAnotherDevice) {
    LinkTo("mia");
    ChangeDevice();
    // Gives the device another account, which the transfer has to replace.
    Run(LoginSaveData::LoginAsync()); // with an account of its own
    OpenTitle();
    // The game opens a page in another program, and the sign-in there ends in a link that leads
    // back into the game. \"settle\" lets the page be opened before its address is read.
    auto signIn = [&](const std::string& name) {
        Do({"tap TwitterButton", "tap Popup/\"OK\"", "expect Please link", "settle"});
        ApplicationEvents::OpenLink(Run(SignInWithBrowserAsync(OtherPrograms::Opened().back(), name)));
    };
    Do({"tap MenuButton", "tap TransferButton"});
    // This name is not linked to an account. The refusal must leave the popup usable for a second
    // attempt.
    signIn("stranger");
    Answer("No user information linked with\nX account", "OK");
    signIn("mia");
    Answer("Old Salt", "Account Linkage");
    ExpectToOwnTheAccount();
}

TEST_F(TitleTest, ASignInThatOutlastedTheProgramIsResumed) {
    LinkTo("mia");
    ChangeDevice();
    // Notes that a sign-in has begun, as the game does before it leaves for the browser. The link
    // then arrives while no title is open, and the title has to find it and resume when it loads.
    DeepLinkManager::BeginSignIn(TransferType::Twitter, false);
    const std::string page = Run(Transfers().GetTransferRequestUrlAsync(TransferType::Twitter));
    ApplicationEvents::OpenLink(Run(SignInWithBrowserAsync(page, "mia")));
    OpenTitle();
    Answer("The process will be resumed.", "OK");
    Answer("Old Salt", "Account Linkage");
    ExpectToOwnTheAccount();
}

} // namespace
} // namespace Zav
