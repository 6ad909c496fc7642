/*
 * Runs a started game through downloads, screen changes, backgrounds, the jukebox, stamps, decks
 * and the club room, and checks what the player sees or what data is left behind. A typical test
 * first sets up a fault or some data, starts the operation as a task, acts as the player through
 * Do and Answer, and only then waits for the task to end. That order matters, because an operation
 * that asks a question would never end if it were awaited before the answer. State lives in
 * singletons such as RevisionManager, Player and SceneManager, so the checks read it from there.
 * The two tests at the end need no game and use plain values.
 */
#include "client/api/DateTimeHelper.h"
#include "client/api/StatusCodeMessageHelper.h"
#include "client/app/EventRenewal.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/player/ExpGaugeModel.h"
#include "client/data/player/Player.h"
#include "client/ui/SerializableDictionary.h"
#include "client/ui/decks/DeckHelper.h"
#include "client/ui/download/DownloadModule.h"
#include "client/ui/menu/JukeboxMusicSelectPopup.h"
#include "client/ui/menu/JukeboxSettingPopup.h"
#include "client/ui/modules/BackgroundModule.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "client/ui/modules/PlayerScoreLoopView.h"
#include "client/ui/navigation/NavigationGadgetData.h"
#include "client/ui/stamps/StampSelectModel.h"
#include "client/ui/stocks/StockListPresenter.h"
#include "engine/input/BackKey.h"
#include "engine/wire/Json.h"
#include "framework/input/InputBlockController.h"
#include "framework/storage/Storage.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ClubItemMaster.h"
#include "shared/masters/MissionMasters.h"
#include "tests/support/GameFixture.h"

#include <gmock/gmock.h>

namespace Zav {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pair;
using Zarodor::AssetManagement::RevisionManager;
using Zarodor::Input::InputBlockController;

// Adds what the download tests share: a way to compare a task's failure with a text, and a supply
// of files that really have to be fetched.
class ShellModulesTest : public GameFixture {
  protected:
    /// The error with which a task ends; empty for none.
    std::string ErrorOf(Task<> task) {
        // Stays empty if the task ends normally. The coroutine below refers to this variable and
        // to the task, which is sound because Run comes back only after the coroutine has ended.
        std::string message;
        Run([&](Held) -> Task<> {
            try {
                co_await task;
            } catch (const std::exception& error) {
                message = error.what();
            }
        });
        return message;
    }

    // Asks the manager which of the server's items are not stored yet and keeps the first ones. At
    // least count items must be missing, since resize would otherwise fill up with blank entries.
    static DownloadModule::Files MissingFiles(size_t count) {
        std::vector<std::string> paths;
        for (const auto& [path, item] : RevisionManager::Instance().ServerItems())
            paths.push_back(path);
        auto files = RevisionManager::Instance().GetNeedsDownloadFiles(paths);
        files.resize(count);
        return files;
    }
};

TEST_F(ShellModulesTest, ADownloadOfAnUnlistedFileEndsWithItsErrorAndGivesTheInputBlockBack) {
    // Held to the end of the test. The failed download must leave its caller's block in force,
    // which the last check could not show without a block from outside.
    const auto block = InputBlockController::BlockWithUsing();
    EXPECT_THAT(ErrorOf(DownloadModule::DownloadAsync({{"ondemand/none.png", 10}}, {.UIType = DownloadUIType::Unit})),
                HasSubstr("ondemand/none.png"));
    // The module must be taken down on the way out through an error too, not only after a success.
    EXPECT_FALSE(SceneManager::GetModule<DownloadModule>());
    EXPECT_TRUE(InputBlockController::IsBlocking());
}

TEST_F(ShellModulesTest, ADownloadGoesOnWithoutTheFilesThatThePlayerSkips) {
    Open<StockListPresenter>();
    const auto files = MissingFiles(10);
    // One file out of the middle fails, so that files both before and after it have to arrive.
    FailDownload(files[3].Path);
    auto download = DownloadModule::DownloadAsync(files, {.UIType = DownloadUIType::Unit, .WorkerCount = 2});
    // The download is already running although nobody awaits it yet. Two workers share the ten
    // files, and the question about the fourth one has to be answered before the task can end.
    Answer("server cannot be reached", "Skip");
    EXPECT_EQ(ErrorOf(std::move(download)), "");
    // Asks for one path at a time, so that a gap can be told by its index. For i = 3 the list of
    // needed files is not empty, and false equals 3 != 3; for the other nine both sides are true.
    for (size_t i = 0; i < files.size(); ++i)
        EXPECT_EQ(RevisionManager::Instance().GetNeedsDownloadFiles({files[i].Path}).empty(), i != 3) << i;
}

TEST_F(ShellModulesTest, NobodyGoesOnWithoutTheTablesThatThePlayerHasGivenUp) {
    Open<StockListPresenter>();
    FailDownload("Master/CardMaster");
    FailDownload("Master/ClubItemMaster");
    RevisionManager& manager = RevisionManager::Instance();
    manager.UpdateFilter(); // the next update notices that they are missing
    Run(manager.UpdateServerRevisionAsync(manager.ServerRevision()));
    // One download per table, so that two of them fail side by side. The player is asked and
    // answers once, and that must end both.
    std::vector<Task<>> downloads;
    for (const auto& file : manager.NeedsUpdateBatchFiles())
        downloads.push_back(DownloadModule::DownloadAsync({file}, {.WorkerCount = 1}));
    // With a single missing table the test would say nothing about a second download that waits on
    // the same answer.
    ASSERT_EQ(downloads.size(), 2u);
    Answer("server cannot be reached", "Return to Title Screen");
    for (Task<>& download : downloads)
        EXPECT_THROW(Run(std::move(download)), OperationCanceled);
}

TEST_F(ShellModulesTest, ACancelledDownloadStopsEachWorkerAfterItsFile) {
    // The source is cancelled before the download begins, so the workers meet a cancelled token
    // from the start. Three workers still finish one file each: files 0 to 2 arrive, and 3 to 9
    // stay missing.
    const auto files = MissingFiles(10);
    CancellationSource source;
    source.Cancel();
    EXPECT_NE(ErrorOf(DownloadModule::DownloadAsync(
                  files, {.ShowUI = false, .WorkerCount = 3, .Cancellation = source.Token()})),
              "");
    // Gives a worker that is still busy time to store its file, and one that wrongly went on time
    // to fetch another, before the files are counted.
    RunFrames(30);
    for (size_t i = 0; i < files.size(); ++i)
        EXPECT_EQ(RevisionManager::Instance().GetNeedsDownloadFiles({files[i].Path}).empty(), i < 3) << i;
}

TEST_F(ShellModulesTest, AFullStorageAsksAgainUntilThePlayerLeaves) {
    // 100,000 files of 2,147,483,647 bytes come to about 215 terabytes, more than the device has
    // free and far more than an int can hold. The unlisted path does not matter, because the
    // question about storage comes before any transfer.
    const DownloadModule::Files huge(100'000, {"ondemand/none.png", INT_MAX});
    // Nobody waits for this task, since the test ends with its question still open.
    DownloadModule::DownloadAsync(huge).Forget();
    Answer("insufficient free storage", "Return to Title Screen");
    // Cancelling the way to the title screen must lead back to the storage question, and Retry
    // must bring it up once more because nothing has been freed. After that, going back must not
    // close it either.
    Answer("Return to title screen?", "Cancel");
    Answer("insufficient free storage", "Retry");
    Do({"settle", "back", "settle", "expect \"insufficient free storage\""});
}

TEST_F(ShellModulesTest, WhoeverFreesStorageGetsTheFilesAndGoesOn) {
    using Zarodor::Storage::Storage;
    // Takes the simulated limit away when the test ends, also if it ends early. The limit is
    // static and would otherwise reach into later tests.
    const Disposing restore = Disposable([] { Storage::SetFreeBytes({}); });
    const auto files = MissingFiles(2);
    Storage::SetFreeBytes(0);
    auto download = DownloadModule::DownloadAsync(files);
    // The space may be freed only after the question is open. Earlier, the download might find
    // enough room and never ask.
    RunUntil([] { return PopupRoot::AnyPopup() && IsIdle(); });
    Storage::SetFreeBytes({});
    Answer("insufficient free storage", "Retry");
    EXPECT_EQ(ErrorOf(std::move(download)), "");
    EXPECT_TRUE(RevisionManager::Instance().GetNeedsDownloadFiles({files[0].Path, files[1].Path}).empty());
}

TEST_F(ShellModulesTest, TheBackKeyDoesNotLeaveTheScreenBehindADownload) {
    Open<StockListPresenter>();
    // A single file is enough: the module has to be up when the key is pressed, and the last wait
    // lets the task finish before the test does.
    auto download = DownloadModule::DownloadAsync(MissingFiles(1), {.UIType = DownloadUIType::Unit});
    RunUntil([] { return SceneManager::GetModule<DownloadModule>() && IsIdle(); });
    BackKey::Press();
    RunFrames(3);
    // A screen change would have begun within these three frames if the key had reached the screen
    // behind the download.
    EXPECT_FALSE(SceneManager::IsLoading());
    RunUntil([&] { return download.IsDone(); });
}

TEST_F(ShellModulesTest, AScreenIsRenewedAfterADownload) {
    // The callback holds its own share of the number, which therefore lives as long as the screen
    // keeps the callback. It starts at 0.
    const auto phase = std::make_shared<int>();
    const Ptr<StockListPresenter> screen = Open<StockListPresenter>();
    RenewWithPhase(*screen, [phase] { return *phase; });
    auto download = DownloadModule::DownloadAsync(MissingFiles(1), {.UIType = DownloadUIType::Unit});
    RunUntil([] { return SceneManager::GetModule<DownloadModule>() && IsIdle(); });
    *phase = 1;
    // The phase has gone from 0 to 1 in the middle of the download. The renewal must be put off,
    // not dropped: no loading now, but the old screen is gone once the download has ended.
    RunFrames(3);
    EXPECT_FALSE(SceneManager::IsLoading());
    RunUntil([&] { return download.IsDone(); });
    RunUntil([&] { return !screen; });
}

/// The list of items calls nobody, and stays open.
TEST_F(ShellModulesTest, TheBadgesOfTheMenuAreRenewedWhenADayOrATermHasEnded) {
    Open<StockListPresenter>();
    const auto getCount = [] { return Player::GetNotificationCount(NotificationType::Mission); };
    // Checks that the count drops without help from the server, and that it drops to the right
    // number. The shown count has to be read before AskServer, whose answer would replace it.
    const auto expectFewerThan = [&](int before) {
        const int shown = getCount();
        EXPECT_LT(shown, before);
        AskServer(); // any answer has the true count
        EXPECT_EQ(shown, getCount());
    };
    // Two moments five hours apart, so that the change of day and the end of mission group 4 can
    // each be seen to lower the count on their own.
    const DateTime tomorrow = StartOfGameDay(GameDayOf(DateTimeHelper::Now()).AddDays(1)), end = tomorrow.AddHours(5);
    OverrideRows<MissionGroupMaster>(R"({"Id": 4, "EndDate": )" + std::to_string(end.Ticks()) + "}");

    int before = getCount();
    // The clock moves before the menu opens, so the menu must come up with the badge of the new
    // day.
    SetTime(tomorrow);
    Do({"tap MenuButton/MenuButton", "wait OptionMenuPopup", "settle"});
    expectFewerThan(before);

    before = getCount();
    Player::UpdateNotifications({{NotificationType::FreeGacha, 0}}); // as if a free draw were about to come
    Do({"absent OptionMenuPopup/GachaFreeIcon"});
    // Only one ping fails. The menu must keep the old count and show no message after it, and then
    // try again by itself, which the free draw icon proves when it appears.
    FailCall("IUserService/PingNV4Async", ApiStatusCode::ConditionNotSatisfied, 1);
    SetTime(end.AddSeconds(1));
    Do({"pause 1", "expect OptionMenuPopup/MissionBadge/\"" + std::to_string(before) + '"', "absent Message",
        "wait OptionMenuPopup/GachaFreeIcon within 90"});
    expectFewerThan(before);
}

TEST_F(ShellModulesTest, TipsOverriddenByOneScreenAreGoneOnTheNext) {
    // The override is set while the screen loads, through the callback, and so belongs to this one
    // visit.
    Run([](Held) {
        return SceneManager::LoadSceneAsync<StockListPresenter>([](StockListPresenter& screen) {
            screen.titleHeaderModule()->OverrideInfoButtonTips("Own tips", "ondemand/tips/Mileage_{0:00}.jpg");
        });
    });
    Do({"tap TipsButton", "expect \"Own tips\"", "tap \"Close\"", "absent Popup"});
    // The same type of screen without the callback. A button that is still there could only come
    // from the override of the visit before.
    Open<StockListPresenter>();
    Do({"absent TipsButton"});
}

TEST_F(ShellModulesTest, TheSharedModulesStayOpaqueThroughAScreenChange) {
    Open<StockListPresenter>();
    const auto modules = Scenes::FindAll<NavigationUIModule>();
    ASSERT_EQ(modules.size(), 2u);
    // Steps one frame at a time, since a module that vanished or turned transparent for a single
    // frame would be missed by a check after the load. The pointer is tested first because it
    // turns null when its object is destroyed.
    for (auto load = SceneManager::LoadSceneAsync<StockListPresenter>(); !load.IsDone(); RunFrames(1))
        for (const auto& module : modules)
            ASSERT_TRUE(module && module->gameObject().IsActive() && module->GetComponent<CanvasGroup>()->Alpha() == 1);
}

TEST_F(ShellModulesTest, EachBackgroundFadesOutOverTheNextOnes) {
    using enum BackgroundModule::Mode;
    Open<StockListPresenter>();
    const auto module = SceneManager::GetModule<BackgroundModule>();
    // The picture has to be on offer before ShowAsync asks for it. Modes without a picture pass an
    // empty name and skip that step.
    const auto show = [&](BackgroundModule::Mode mode, const std::string& picture = {}) {
        if (!picture.empty())
            AddPicture(picture);
        Run([&](Held) { return module->ShowAsync(mode, picture); });
    };
    // From the back to the front.
    const auto opacities = [&] {
        // Reads the children in their order and leaves out inactive ones, so a layer that has
        // finished fading drops out of the list.
        std::vector<std::pair<std::string, float>> result;
        for (const Transform* child : module->transform().Children())
            if (const GameObject& object = child->gameObject(); object.IsActive())
                result.emplace_back(object.Name(), CanvasGroup::On(object).alpha);
        return result;
    };
    const auto isFading = testing::AllOf(testing::Gt(0), testing::Lt(1));
    // The frames of a whole fade at 60 a second, and three to spare.
    const int fadeFrames = int(BackgroundModule::FadeTime * 60) + 3;

    show(Basic);
    EXPECT_THAT(opacities(), ElementsAre(Pair("Basic", 1)));
    show(Texture, "background/a.png");
    RunFrames(5);
    const auto first = module->GetComponentInChildren<RawImage>()->Texture();
    // Showing the picture that is already up must not add a second layer or start over. The new
    // layer lies opaque at the back, while the old one fades in front of it.
    show(Texture, "background/a.png");
    EXPECT_THAT(opacities(), ElementsAre(Pair("Texture", 1), Pair("Basic", isFading)));
    show(Texture, "background/b.png");
    const auto pictures = module->GetComponentsInChildren<RawImage>();
    ASSERT_EQ(pictures.size(), 2u);
    // The newest picture is again at the back, so index 0 is b.png and index 1 still holds the
    // texture of a.png.
    EXPECT_NE(pictures[0]->Texture(), first);
    EXPECT_EQ(pictures[1]->Texture(), first);
    // Nothing new comes in, so the three layers fade out together. The one at the back has only
    // just begun and may still be at 1, hence the looser check.
    show(None);
    EXPECT_THAT(opacities(),
                ElementsAre(Pair("Texture", testing::Gt(0)), Pair("Texture", isFading), Pair("Basic", isFading)));
    RunFrames(fadeFrames);
    EXPECT_THAT(opacities(), ElementsAre());
    show(GradeSelect);
    show(Live);
    EXPECT_THAT(opacities(), ElementsAre(Pair("Live", 1), Pair("GradeSelect", testing::Gt(0))));
    RunFrames(fadeFrames);
    EXPECT_THAT(opacities(), ElementsAre(Pair("Live", 1)));
}

TEST_F(ShellModulesTest, AShortScoreLineStaysForItsMinimumTimeAndShowsNamesLiterally) {
    Open<StockListPresenter>();
    // The argument includes inactive objects, as the view is switched on only in the next step.
    const auto view = Scenes::FindAll<PlayerScoreLoopView>(true).at(0);
    view->gameObject().SetActive(true);
    // Wide enough for the short line to fit, so that the minimum time and not the length of the
    // text decides how long it stays.
    view->gameObject().rect().SetSize({1700, 64});
    view->gameObject().rect().SetAnchoredPosition({960, 500});
    const double start = Time::Now();
    auto line = view->PlayAsync("<b>x", {UserScoreAchievementsType::HighScoreSong, 1200}, false, {});
    // The unclosed tag must appear as typed characters. Read as markup, it would leave just the x.
    Do({"expect \"<b>x\""});
    RunUntil([&] { return line.IsDone(); });
    EXPECT_GE(Time::Now() - start, PlayerScoreLoopView::MinimumSeconds);
}

TEST_F(ShellModulesTest, TheJukeboxOpensWithoutStoredSongs) {
    // A player who has never chosen a song has no entry at all, yet the song that plays by default
    // must carry the mark.
    Player::Edit().JukeboxInfos.clear();
    Run([](Held) -> Task<> { co_await ShowPopupAsync<JukeboxSettingPopup>(); });
    Do({"tap \"Harbour at Night\"", "expect Chosen"});
}

TEST_F(ShellModulesTest, ASongThatTheServerRefusesIsNotChosen) {
    ExpectError("IJukeboxService/SetAsync");
    Player::Edit().JukeboxInfos.clear();
    FailCall("IJukeboxService/SetAsync", ApiStatusCode::ConditionNotSatisfied);
    Run([](Held) -> Task<> { co_await ShowPopupAsync<JukeboxSettingPopup>(); });
    Do({"tap \"Harbour at Night\"", "tap \"Select\""});
    Answer(StatusCodeMessageHelper::GetMessage(int(ApiStatusCode::ConditionNotSatisfied)), "OK");
    Do({"settle"});
    // Looks at the text right after the song's name, because a mark found anywhere in the popup
    // might belong to another song. After the refusal it must still stand here.
    const auto texts = PopupTexts();
    EXPECT_EQ(*std::next(std::ranges::find(texts, "Harbour at Night")), "Chosen");
}

TEST_F(ShellModulesTest, TheJukeboxShowsWhatTheScreensPlayAfterASongHasEnded) {
    Player::Edit().JukeboxInfos[JukeboxPlaceType::Story] = 3;
    EXPECT_EQ(GetJukeboxChoice(JukeboxPlaceType::Story)->Id, 3);
    // An end date of one tick lies far in the past. The stored choice is still 3, so the 1 that
    // comes back is the fallback for a song whose term is over.
    OverrideRows<JukeboxMaster>(R"({"Id": 3, "EndDate": 1})");
    EXPECT_EQ(GetJukeboxChoice(JukeboxPlaceType::Story)->Id, 1);
}

TEST_F(ShellModulesTest, TheJukeboxLeavesMusicThatFadesOutSilent) {
    SoundPlayer::BGM().Play("bgm/bgm_0001", 0, 0, 0);
    RunFrames(60);
    // The music is on its way out and no jukebox place is current when the popup opens. Closing
    // the popup must not bring the music back, and the last 60 frames leave time for that to show.
    SoundPlayer::BGM().Stop();
    SoundPlayer::CurrentJukeboxPlace.Reset();
    Run([](Held) -> Task<> { co_await ShowPopupAsync<JukeboxMusicSelectPopup>(); });
    Do({"tap Popup/\"Close\""});
    RunFrames(60);
    EXPECT_EQ(SoundPlayer::BGM().GetStatus(), PlayerStatus::Stop);
}

TEST_F(ShellModulesTest, AFailedPingWaitsAsLongAsASuccessfulOne) {
    auto& data = NavigationGadgetData::Instance();
    FailCall("IUserService/PingNV4Async", ApiStatusCode::ValueNotEnough, 1);
    Run([&](Held) { return data.MeasureRoundTripTimeAsync(); });
    // The fault lasts for one call, so a second ping that reached the server would have measured a
    // time. The -1 shows that none was sent during the wait.
    Run([&](Held) { return data.MeasureRoundTripTimeAsync(); });
    EXPECT_EQ(data.RoundTripTime(), -1);
    // After 181 seconds the wait is over and the next call measures again.
    SetTime(DateTimeHelper::Now().AddSeconds(181));
    Run([&](Held) { return data.MeasureRoundTripTimeAsync(); });
    EXPECT_GE(data.RoundTripTime(), 0);
}

TEST_F(ShellModulesTest, ACardIsShownEvenIfItsGadgetsGetNoData) {
    const auto row = CardMaster::FirstOrDefault([](auto& card) { return card->Rarity()->IsNavigationCard(); });
    auto& data = NavigationGadgetData::Instance();
    data.SetNavigationCard(Card::CreatePerfectCard(row->Id, CardIllustType::MaxLimitBreak));
    FailCall("ISugorokuService/GetSugorokuPointAsync", ApiStatusCode::ValueNotEnough, 1);
    // An empty text means that UpdateDataAsync has dealt with the failed call itself and still
    // come to its end.
    EXPECT_EQ(ErrorOf(data.UpdateDataAsync()), "");
}

TEST_F(ShellModulesTest, TheStampHistoryIsAsLongAsAPageAndHasNoRepeats) {
    ReplaceTable<StampMaster>(R"({"Id": 1, "CharacterIds": [1]}, {"Id": 2, "CharacterIds": [3]},
                                 {"Id": 3, "CharacterIds": [6]}, {"Id": 4, "CharacterIds": [7]})");
    StampSelectModel model(3);
    // The history takes the newest first, moves a repeat to the front and drops what exceeds
    // three: 1, then 2 1, then 3 2 1, then 999 3 2, then 3 999 2, and at last 4 3 999.
    for (const int id : {1, 2, 3, 999, 3, 4})
        model.AddHistory(id);
    EXPECT_THAT(StampSelectSaveData::Load().StampHistory, ElementsAre(4, 3, 999));
    // Number 999 has no row in the table. It keeps its place in the saved record but is left out
    // of the stamps to show.
    EXPECT_THAT(model.GetStampHistory(), ElementsAre(StampMaster::Get(4), StampMaster::Get(3)));
    // Characters 3 and 6 belong to stamps 2 and 3, which fit into one page of three.
    EXPECT_THAT(model.GetFilterStampsChunked({3, 6}, false),
                ElementsAre(ElementsAre(StampMaster::Get(2), StampMaster::Get(3))));
}

TEST_F(ShellModulesTest, AnUnsavedFirstDeckDoesNotBecomeTheMainDeck) {
    FailCall("ICardService/ModifyDeckContentAsync", ApiStatusCode::ValueNotEnough);
    const int before = Player::Data()->MainDeckId;
    // If deck 2 were the main deck already, the last check could not tell a refused change from an
    // accepted one.
    ASSERT_NE(before, 2);
    auto choice = DeckHelper::SetInitialUnitDeck(2);
    Do({"tap \"OK\"", "absent Popup"});
    RunUntil([&] { return choice.IsDone(); });
    EXPECT_EQ(Player::Data()->MainDeckId, before);
}

TEST_F(ShellModulesTest, AClubSpotThatIsClearedWhileItsItemLoadsStaysEmpty) {
    Ptr<ClubBackgroundModule> room;
    Run([&](Held) -> Task<> { room = co_await ClubBackgroundModule::GetInstanceAsync(); });
    constexpr int Disc = 22;
    // The picture of the bare spot, kept to compare with later.
    const auto empty = room->GetCurrentSprite(Disc);
    const auto item = std::make_shared<ClubItem>();
    item->Id = ClubItemMaster::First()->Id;
    AddPicture(item->Master()->GetTexturePath());

    auto load = room->AddAsync(Disc, item);
    // Comes while the picture is still loading. When the load ends it must notice that the spot
    // has been cleared and leave it alone.
    room->Remove(Disc);
    RunUntil([&] { return load.IsDone(); });
    EXPECT_EQ(room->GetCurrentSprite(Disc), empty);
    // Shows that the picture can be loaded and placed; without this the check before it would also
    // pass for an item that never appears.
    Run([&](Held) { return room->AddAsync(Disc, item); });
    EXPECT_NE(room->GetCurrentSprite(Disc), empty);
}

TEST_F(ShellModulesTest, TheClubCheckViewReturnsToTheDiscView) {
    Open<StockListPresenter>();
    Ptr<ClubBackgroundModule> room;
    Run([&](Held) -> Task<> { room = co_await ClubBackgroundModule::GetInstanceAsync(); });
    const Ptr<Transform> camera = GameObject::Create("Eye").transform();
    camera->SetLocalPosition({0, 1.3f, -10});
    // Opening twice must not take the already moved camera for the starting point, or closing
    // could not return to 1.3 at the end.
    for (int i = 0; i < 2; ++i)
        Run([&](Held) { return room->DiscViewOpenAsync(camera); });

    auto check = room->CheckClubAsync(camera);
    RunFrames(30);
    EXPECT_FLOAT_EQ(camera->LocalPosition().y, 0);
    // The tap ends the check view. The camera goes from 0 back to the height of the disc view, not
    // to the one it had before that view was opened.
    Do({"tap at 0.5 0.5", "pause 1"});
    EXPECT_FLOAT_EQ(camera->LocalPosition().y, ClubBackgroundModule::DiscViewPosY);
    Run([&](Held) { return room->DiscViewCloseAsync(camera); });
    EXPECT_FLOAT_EQ(camera->LocalPosition().y, 1.3f);
}

TEST(StampSelectSaveDataTest, OnlyOldRecordsAreShiftedPastTheCollaborationTab) {
    StampSelectSaveData record;
    record.LastSelectCategory = StampTabCategory(3);
    // The first pass moves the old value to History. The second runs on a record that has been
    // converted, and must not move it again.
    for (int load = 0; load < 2; ++load) {
        record.OnAfterDeserialize();
        EXPECT_EQ(record.LastSelectCategory, StampTabCategory::History);
    }
}

TEST(SerializableDictionaryTest, TheLaterOfTwoEntriesCountsAndIsRemovedFirst) {
    auto map = FromJson<SerializableDictionary<int, int>>(
        R"({"_entries": [{"Key": 1, "Value": 10}, {"Key": 1, "Value": 11}]})");
    EXPECT_EQ(map[1], 11);
    map.Add(2, 20);
    // Removes the later entry, 11, from the list and the key from the lookup. The second call
    // finds no key and returns false, although the entry with 10 is still in the list.
    EXPECT_TRUE(map.Remove(1));
    EXPECT_FALSE(map.Remove(1));
    // Builds the lookup anew from the list, which now holds 1 with 10 and 2 with 20, so the
    // earlier entry comes to light.
    map.UpdateDictionaryFromList();
    EXPECT_EQ(map[1], 10);
    EXPECT_EQ(map[2], 20);
}

} // namespace

} // namespace Zav
