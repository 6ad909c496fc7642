/*
 * Drives the option, notification and sound effect popups through simulated taps, then checks what
 * they leave behind. Many tests compare two views of the settings: Current() is the copy in memory
 * that open panels edit directly, and Load() is what has been stored. Tests that cancel therefore
 * look at Current(), while tests that apply mostly look at Load(). The sound effect tests also
 * compare the client's data with the account on the local server. Table rows, stocks, time and
 * saved selections must be prepared before the step that reads them, so the order of statements
 * within a test matters.
 */
#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/RpcException.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/options/AssistOption.h"
#include "client/data/player/Player.h"
#include "client/data/saves/LocalNotificationSaveData.h"
#include "client/live/options/LatencyAdjustPopup.h"
#include "client/live/options/NotesDesignPreview.h"
#include "client/live/options/OptionPopup.h"
#include "client/live/options/SystemOptionPopup.h"
#include "client/live/options/se/LiveSEPresetListPopup.h"
#include "client/live/options/se/LiveSESettingModel.h"
#include "client/ui/stocks/ConsumeRareStockConfirmPopup.h"
#include "engine/core/Rounding.h"
#include "localserver/game/Player.h"
#include "shared/masters/ExchangeMaster.h"
#include "shared/masters/OptionPresetMaster.h"
#include "shared/services/ILiveSEService.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

TEST(LatencyTest, EveryShownDelayConvertsBackExactly) {
    // A delay is shown in tenths, so 10 ms reads as 1.0 and 1 ms as 0.1. One decimal place
    // therefore has to be enough to get every whole millisecond back, on both sides of zero.
    for (int milliseconds = -500; milliseconds <= 500; ++milliseconds)
        ASSERT_EQ(ToMilliseconds(float(RoundHalfToEven(double(ToShownDelay(milliseconds)), 1))), milliseconds);
}

// The result is signed: a tap after the beat is positive and one before it is negative. The taps
// lie around 1066, 3066 and 5066, so the difference is taken from a nearby beat and not from the
// start of the sound.
TEST(LatencyTest, TapsAreMeasuredFromTheHeardBeat) {
    EXPECT_EQ(LatencyAdjustPopup::GetTimingDiff(1066), 0);
    EXPECT_EQ(LatencyAdjustPopup::GetTimingDiff(5066 + 123), 123);
    EXPECT_EQ(LatencyAdjustPopup::GetTimingDiff(3066 - 45), -45);
    EXPECT_EQ(LatencyAdjustPopup::GetProgress(1066 + 50, 5), 0.5f);
}

class OptionPopupsTest : public GameFixture {
  protected:
    // The popup is handed back through a shared slot because the task itself returns nothing. The
    // coroutine takes the pointer by value, so its frame keeps the slot alive across both waits.
    template <class T> static Task<> ShowAsync(std::shared_ptr<Ptr<T>> popup) {
        *popup = co_await PopupCreator::CreateAsync<T>();
        co_await (*popup)->ShowAsync();
    }
    template <class T> Ptr<T> Show() {
        const auto popup = std::make_shared<Ptr<T>>();
        Run(ShowAsync<T>(popup));
        return *popup;
    }
    void OpenDeckSelect() { Run(Zarodor::Scene::SceneManager::StartDirectlyAsync("LiveDeckSelect")); }
};

TEST_F(OptionPopupsTest, UntouchedPanelsChangeNothing) {
    // Values unlike the usual round ones are chosen so that a panel which writes back a default or
    // a rounded value while it is being built would count as a change.
    Option::Current().Latency = 23;
    Option::Current().BluetoothTapTimingOffset = -7;
    const auto popup = Show<OptionPopup>();
    popup->Apply();
    EXPECT_FALSE(popup->IsChangeSettingValue());
}

// The speed is edited on one tab before the mode is switched on another. Both have to reach the
// store, so the switch must not rebuild the panels from the old values.
TEST_F(OptionPopupsTest, EditsFollowAModeSwitch) {
    Show<OptionPopup>();
    Do({"tap NoteSpeed/More", R"(tap Tab/"Assist")", "tap SimpleMode", R"(tap "Apply")", "absent OptionPopup"});
    EXPECT_EQ(Option::Load().NoteSpeed, 3);
    EXPECT_TRUE(AssistOption::Load().IsSimpleMode);
}

TEST_F(OptionPopupsTest, CancelAfterAModeSwitchDropsTheEdits) {
    Show<OptionPopup>();
    Do({"tap NoteSpeed/More", R"(tap Tab/"Assist")", "tap SimpleMode", R"(tap "Cancel")", "absent OptionPopup"});
    // Edits go into the current options before they are applied, so cancelling has to put the old
    // values back here. Checking the store alone would not notice a forgotten restore.
    EXPECT_EQ(Option::Current().NoteSpeed, Option::DefaultNoteSpeed);
    EXPECT_FALSE(AssistOption::Current().IsSimpleMode);
}

TEST_F(OptionPopupsTest, APopupThatTheGameClosesLeavesNoEdits) {
    Show<OptionPopup>();
    Do({R"(tap Tab/"Skin")", "tap NoteType/IncrementButton", R"(tap Tab/"Assist")", "tap SimpleMode"});
    // This proves that the edit had reached the current options. Without it, the checks below
    // would also pass if the taps had done nothing.
    ASSERT_EQ(Option::Current().NotesDesignType, 1);
    PopupRoot::DestroyAllPopups(); // as a link and the return to the title do
    RunFrames(1);
    EXPECT_EQ(Option::Current().NotesDesignType, 0);
    EXPECT_FALSE(AssistOption::Current().IsSimpleMode);
}

// Data is itself JSON inside a string, hence the escaped quotes. The preset sets only the values
// it names: the speed raised to 3 beforehand survives, as Data has no entry for it. Preset holds a
// position in the list and not an Id, so the out-of-range 7 ends as 0 for the single row whose Id
// is 1.
TEST_F(OptionPopupsTest, APresetReachesEveryPanel) {
    ReplaceTable<OptionPresetMaster>(R"({"Id": 1, "Name": "Mine", "IsSelectable": true, "Data":
        "{\"ComboViewType\": 2, \"IsStereo\": false, \"BluetoothLatency\": 12, \"ShowTechnicalScore\": true}"})");
    Option::Current().Preset = 7; // the table has shrunk
    Show<OptionPopup>();
    Do({"tap NoteSpeed/More", R"(tap "Use")"});
    Answer("Mine", "OK");
    Do({R"(tap "Apply")", "absent OptionPopup"});

    const Option stored = Option::Load();
    EXPECT_EQ(stored.Preset, 0);
    EXPECT_EQ(stored.NoteSpeed, 3);
    EXPECT_EQ(stored.ComboViewType, ComboViewType::None);
    EXPECT_FALSE(stored.IsStereo);
    EXPECT_EQ(stored.BluetoothLatency, 12);
    EXPECT_TRUE(stored.ShowTechnicalScore);
}

TEST_F(OptionPopupsTest, OpensWithoutPresets) {
    // With no row left to select, the button that uses a preset has to be missing while the rest
    // of the panel still appears. The second step confirms that the popup really opened.
    OverrideRows<OptionPresetMaster>(
        R"({"Id": 1, "IsSelectable": false}, {"Id": 2, "IsSelectable": false}, {"Id": 3, "IsSelectable": false})");
    Show<OptionPopup>();
    Do({R"(absent "Use")", "expect Note speed"});
}

TEST_F(OptionPopupsTest, ThePreLivePanelKeepsAssistsChosenInPlaceOfFullAuto) {
    // Full auto is on at the start, so the tap on its toggle turns it off before a single assist
    // is picked. Both results must be stored together.
    AssistOption::Current().IsFullAuto = true;
    OpenDeckSelect();
    Do({"tap OptionButton", R"(tap Tab/"Assist")", "tap FullAutoToggle", "tap AssistTab/Tap", R"(tap "Apply")",
        "absent OptionPopup"});
    EXPECT_TRUE(AssistOption::Load().Tap);
    EXPECT_FALSE(AssistOption::Load().IsFullAuto);
}

TEST_F(OptionPopupsTest, TheAutoSwitchFollowsOptionsThatWereOpenedElsewhere) {
    OpenDeckSelect();
    // The popup is opened on top of the scene and not by the scene's own button. If the auto
    // switch kept the value it read when the scene opened, the later tap would turn full auto on
    // again instead of off.
    Show<OptionPopup>(); // as the menu does
    Do({R"(tap Tab/"Assist")", "tap FullAutoToggle", R"(tap "Apply")", "absent OptionPopup"});
    ASSERT_TRUE(AssistOption::Load().IsFullAuto);
    Do({"tap AutoButton"});
    EXPECT_FALSE(AssistOption::Load().IsFullAuto);
}

TEST_F(OptionPopupsTest, CancellingAllOptionsKeepsOnlyTheEditsOfThePreLiveSheet) {
    OpenDeckSelect();
    Do({"tap PreLive/Start", "tap NoteSpeed/More", "tap LiveOptionButton", "tap OptionPopup/NoteSpeed/More",
        R"(tap Tab/"Skin")", "tap NoteType/IncrementButton", R"(tap Popup/"Cancel")", "absent OptionPopup",
        "tap PreLiveOptionView/NoteSpeed/Plus"});
    // The sheet's own edit gives 3, the popup's further edit is dropped by its Cancel, and the
    // final Plus adds 0.1. A higher value would mean that the cancelled edit had leaked into the
    // sheet, and a lower one that the sheet's edit was lost too.
    EXPECT_FLOAT_EQ(Option::Current().NoteSpeed, 3.1f);
    EXPECT_EQ(Option::Current().NotesDesignType, 0);
}

TEST_F(OptionPopupsTest, TheLatestTapEffectIsPreviewed) {
    Show<OptionPopup>();
    const auto preview = Scenes::Find<OptionLiveSkinPreview>(true);
    // The first request is kept without being waited for, so the second one overtakes it. Waiting
    // for it afterwards must report the cancellation instead of showing the older effect.
    auto older = preview->UpdateEffectAsync(1, false);
    Run(preview->UpdateEffectAsync(0, false));
    EXPECT_THROW(Run(std::move(older)), OperationCanceled);
}

TEST_F(OptionPopupsTest, TheOutputSettingChoosesTheBluetoothValues) {
    Show<OptionPopup>();
    EXPECT_FALSE(Option::Current().IsWirelessOutput());
    Do({R"(tap Tab/"Bluetooth")", R"(tap OutputDevice/"Bluetooth")", R"(tap "Apply")", "absent OptionPopup"});
    EXPECT_TRUE(Option::Load().IsWirelessOutput());
}

TEST_F(OptionPopupsTest, TheServerRefusesUnownedSoundsAndASecondPurchase) {
    // The pack costs 300 of stock 1. The preset is refused until the pack that brings sound 31 is
    // bought, and the second purchase must cost nothing: 1000 - 300 leaves 700. Storing the preset
    // also changes the account's sounds in use.
    OverrideRows<LiveSEPackPurchaseMaster>(R"({"Id": 3, "RequiredStockId": 1, "RequiredAmount": 300})");
    SetStock(1, 1000);
    const LiveSE preset{.PresetId = 1, .Name = "A", .LiveSEIds = {{LiveSECategory::Tap1, 31}}};
    auto service = ApiClient::Create<ILiveSEService>();
    EXPECT_THROW(Run(service.SetPresetAsync(preset)), RpcException);
    Run(service.BuyAsync(3));
    EXPECT_THROW(Run(service.BuyAsync(3)), RpcException);
    Run(service.SetPresetAsync(preset));
    UserResponse account = AskServer();
    EXPECT_EQ(account.Stocks().at(1), 700);
    EXPECT_EQ(account.LiveSEs.at(LiveSECategory::Tap1), 31);
}

TEST_F(OptionPopupsTest, AnExchangeAsksAgainOnlyForDiamonds) {
    const auto offer = std::make_shared<ExchangeItemMaster>();
    offer->RequiredStockId1 = StockMaster::SoundShellId;
    offer->RequiredAmount1 = 5;
    // Without diamonds in the price no popup is created, and the empty result tells the caller
    // that there is nothing more to ask.
    EXPECT_FALSE(Run(ConsumeRareStockConfirmPopup::TryCreateOrDefaultAsync(offer)));

    offer->RequiredStockId2 = StockMaster::FreeDiamondId;
    offer->RequiredAmount2 = 100;
    SetStock(StockMaster::SoundShellId, 50);
    auto answer = Run(ConsumeRareStockConfirmPopup::TryCreateOrDefaultAsync(offer))->ShowAndConfirmAsync(offer, 2);
    // Two exchanges at 5 each take 10 of the 50 sound shells, so the price shows 40 as what
    // remains. The toggle is tapped before OK as a separate consent.
    Do({"expect Free diamonds will be consumed first", R"(expect Price/"40")", "tap OkToggle", R"(tap "OK")"});
    EXPECT_TRUE(Run(std::move(answer)));
}

TEST_F(OptionPopupsTest, NotificationChoicesAreStoredAndShownAgain) {
    Show<SystemOptionPopup>();
    Do({R"(tap Tab/"Notifications")", R"(tap MidnightToggles/"Off")", "tap AutoTrainingToggle",
        "scroll ScrollRect down to NavigationCard", "tap NavigationCard", R"(tap "Apply")",
        "absent SystemOptionPopup"});
    // The second visit applies without touching anything. A panel that opened with defaults
    // instead of the stored choices would overwrite them here.
    Show<SystemOptionPopup>();
    Do({R"(tap "Apply")", "absent SystemOptionPopup"});
    EXPECT_TRUE(LocalNotificationSaveData::Load().MidnightDisabled);
    EXPECT_EQ(LocalNotificationSaveData::Load().DisabledKinds.size(), 10u + 8u); // with the navigation card's
}

TEST_F(OptionPopupsTest, MigrationFillsOldRecordsAndResetsAnEstimatedDelay) {
    Option& old = Option::Current();
    old.Version = 0;
    old.ShowFastSlow = false;
    old.ResolutionIndex = -1;
    old.Latency = 80;
    old._isEstimated = true;
    // The migration is started but not yet waited for, because it stops at dialogs that the
    // following steps have to answer.
    auto migration = Option::MigrateAsync();
    Do({R"(tap "Adjust Audio Delay")", "tap LatencyAdjustPopup/More", R"(tap "OK")"});
    Answer("set to +1.0", "OK");
    Run(std::move(migration));

    const Option stored = Option::Load();
    EXPECT_EQ(stored.Version, 2);
    EXPECT_EQ(stored.ShowFastSlowBorder, Evaluation::None);
    EXPECT_EQ(stored.ResolutionIndex, 1);
    // One tap on More from zero gives +1.0, which is 10 ms. Had the estimated 80 been kept as the
    // starting point, the result would be 90.
    EXPECT_EQ(stored.Latency, 10);
    EXPECT_FALSE(stored._isEstimated);
}

TEST_F(OptionPopupsTest, ASoundThatLeftTheTableBecomesTheSlotsDefault) {
    using enum LiveSECategory;
    // Sound 999 is not in the table, so the slot falls back to a sound of its own category. That
    // replacement does not count as a change by the player; only the accepted choice further down
    // does.
    LiveSESettingModel model({1}, {.PresetId = 1, .Name = "A", .LiveSEIds = {{Scratch, 999}, {LongLoop, 7}}},
                             LiveSEPackSaveData::LoadShared());
    EXPECT_EQ(model.FavoriteSEs().front().Master->Category, Scratch);
    EXPECT_FALSE(model.HasChangeFavoriteSE());
    EXPECT_FALSE(model.SetFavoriteSE(LongLoop, *LiveSEMaster::Get(1)));
    EXPECT_TRUE(model.SetFavoriteSE(Scratch, *LiveSEMaster::Get(1)));
    EXPECT_TRUE(model.HasChangeFavoriteSE());
}

TEST_F(OptionPopupsTest, ThePlayerReadsThatTheSaleOfAPackHasEnded) {
    constexpr int Pack = 4;
    const auto saved = LiveSEPackSaveData::LoadShared();
    saved->SelectedPackId = Pack;
    saved->Save();
    Run(Zarodor::Scene::SceneManager::StartDirectlyAsync("LiveSESetting"));
    // The row is changed after the scene has opened, so the button is still there and the tap is
    // what discovers the end of the sale. Braces are doubled because Format reads single ones as
    // placeholders.
    OverrideRows<LiveSEPackPurchaseMaster>(Format(R"({{"Id": {0}, "EndDate": 1}})", Pack));
    Do({"tap PurchaseButton"});
    Answer("The period may have ended", "OK");
    Do({"absent PurchaseButton"});
}

TEST_F(OptionPopupsTest, AResetPresetIsHeardEvenIfItsRepeatedChoiceIsRefused) {
    constexpr int OwnSound = 22;
    const LiveSE edited{.PresetId = 1, .Name = "Own", .LiveSEIds = {{LiveSECategory::SliderFlick, OwnSound}}};
    Run(ApiClient::Create<ILiveSEService>().SetPresetAsync(edited));
    Player::SetData(std::make_shared<UserResponse>(AskServer()));
    Show<LiveSEPresetListPopup>();
    // Only the call that chooses the preset again fails; the reset before it succeeds. The client
    // must still take over the sounds that the reset changed on the server, or the player would
    // keep hearing the old one.
    FailCall("ILiveSEService/SetAsync", ApiStatusCode::ConditionNotSatisfied);
    Do({"tap \"Reset\""});
    Answer("Own", "OK");
    Answer("not possible", "OK");
    EXPECT_NE(AskServer().LiveSEs.at(LiveSECategory::SliderFlick), OwnSound);
    EXPECT_EQ(Player::Data()->LiveSEs, AskServer().LiveSEs);
}

TEST_F(OptionPopupsTest, ThePlayerReadsThatASoundExpiredBeforeTheLogin) {
    constexpr int OwnSound = 22;
    // The sound is placed directly in the server's player and its pack is ended before the login,
    // so the login is the first moment at which the client can learn of it.
    EditPlayer([](LocalServer::Player& player) { player.data.LiveSEs[LiveSECategory::SliderFlick] = OwnSound; });
    OverrideRows<LiveSEPackMaster>(
        Format(R"({{"Id": {0}, "EndDate": 1}})", LiveSEMaster::Get(OwnSound)->LiveSEPackMaster()->Id));
    Run(Player::InitializeAsync({}));
    ShowPopupAsync<LiveSEPresetListPopup>().Forget();
    Answer("has expired", "OK");
}

TEST_F(OptionPopupsTest, ASaleThatEndsDuringTheQuestionIsNoLongerOffered) {
    constexpr int Pack = 3;
    const DateTime end = DateTimeHelper::Now().AddMinutes(30);
    OverrideRows<LiveSEPackPurchaseMaster>(
        Format(R"({{"Id": {0}, "RequiredStockId": 1, "RequiredAmount": 300, "EndDate": {1}}})", Pack, end.Ticks()));
    const auto saved = LiveSEPackSaveData::LoadShared();
    saved->SelectedPackId = Pack;
    saved->Save();
    Run(Zarodor::Scene::SceneManager::StartDirectlyAsync("LiveSESetting"));
    Do({"expect minutes left", "tap PurchaseButton", "wait ConsumeStockPopup"});
    // The clock passes the end while the question is still open. Confirming must then lead to the
    // notice, and the remaining time must disappear from the scene.
    SetTime(end.AddMinutes(1));
    Answer("", "Purchase");
    Answer("period may have ended", "OK");
    Do({"absent minutes left"});
}

TEST_F(OptionPopupsTest, ARefusedPresetNameIsRestored) {
    Show<LiveSEPresetListPopup>();
    // An emptied name is refused, and the field has to return to the name it had before the edit.
    Do({"tap PresetName", "key SelectAll", "key Backspace", "key Enter"});
    Answer("Preset names can be", "OK");
    Do({"expect Preset 1"});
}

} // namespace

} // namespace Zav
