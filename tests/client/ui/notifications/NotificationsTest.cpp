/*
 * Checks local reminders, push messages, mission banners and the alarm editor against the running
 * game and its local server. Reminders are read by sending the game to the background, which
 * schedules them, and bringing it back, which clears them. Banners and the editor are driven by
 * scripted taps, and alarms are read back through the notification service, so a test sees what
 * was stored and not what the editor displays. Moving the clock makes alarms ring.
 */
#include "engine/device/Notifications.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/player/Player.h"
#include "client/ui/notifications/AlarmSettingDetailPopup.h"
#include "client/ui/notifications/AlarmSettingPopup.h"
#include "client/ui/notifications/LocalNotificationManager.h"
#include "client/ui/notifications/MissionCompletedModule.h"
#include "client/ui/notifications/MissionCompletedView.h"
#include "client/ui/notifications/RemoteNotificationManager.h"
#include "client/ui/notifications/VadozaderNotificationModule.h"
#include "engine/device/ApplicationEvents.h"
#include "localserver/game/Player.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/NavigationCardConfigMaster.h"
#include "shared/masters/QuestMapMaster.h"
#include "shared/services/INotificationService.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

using enum LocalNotificationKind;

class NotificationsTest : public GameFixture {
  protected:
    /// The reminders that going to the background schedules.
    static std::set<LocalNotificationKind> Scheduled() {
        // A reminder's id is its kind. The return to the foreground must withdraw them all, so
        // that calls in a row do not see each other's reminders.
        std::set<LocalNotificationKind> kinds;
        ApplicationEvents::SetPaused(true);
        for (const auto& notification : Notifications::All())
            kinds.insert(LocalNotificationKind(notification.id));
        ApplicationEvents::SetPaused(false);
        EXPECT_TRUE(Notifications::All().empty());
        return kinds;
    }

    // Every call uses the same slot, so saving again replaces the earlier alarm and the first
    // schedule is the one to read.
    void OpenEditor(DateTime time) {
        auto editor = Run(PopupCreator::CreateAsync<AlarmSettingDetailPopup>());
        Run(editor->ShowAsync({.SettingSlotIdx = 1001, .Title = "Ferry", .ScheduledDateTime = time, .IsActive = true}));
    }

    DateTime StoredTime() {
        return Run(ApiClient::Create<INotificationService>().GetPushNotificationSchedulesAsync())
            .PushNotificationSchedules.at(0)
            .ScheduledDateTime;
    }
};

TEST_F(NotificationsTest, RemindersFollowTheStateAndTheSettings) {
    // An empty tour table keeps tour reminders out of the exact sets expected below.
    ReplaceTable<QuestMapMaster>("[]");
    auto& manager = LocalNotificationManager::Create();
    EXPECT_EQ(Notifications::Channels().size(), ValuesOf<LocalNotificationKind>().size());
    // At 500 no VoltageMax reminder is due; at 0 there is one.
    SetVoltage(500);
    EXPECT_EQ(Scheduled(), std::set{Retention24h});
    SetVoltage(0);
    EXPECT_EQ(Scheduled(), (std::set{VoltageMax, Retention24h}));

    LocalNotificationSaveData saved;
    saved.DisabledKinds = {Retention24h};
    saved.Save();
    EXPECT_EQ(Scheduled(), std::set{VoltageMax});

    // This flag is passed to RegisterNotification directly and is not saved.
    saved.MidnightDisabled = true;
    const DateTime now = DateTime::UtcNow().ToDeviceTime();
    // Thirty hours after today's midnight is six o'clock tomorrow. The cast drops a fraction of a
    // second and the added one makes up for it: at 22:00:00 the result is 28801, just past six.
    // Sixty seconds less is 05:59:01, still within the night, and is refused.
    const int untilSix = int((now.Date().AddHours(30) - now).TotalSeconds()) + 1;
    manager.RegisterNotification(VoltageMax, untilSix - 60, saved);
    EXPECT_TRUE(Notifications::All().empty());
    manager.RegisterNotification(VoltageMax, untilSix, saved);
    EXPECT_EQ(Notifications::All().size(), 1u);
    manager.gameObject().Destroy();
}

TEST_F(NotificationsTest, ANavigatorsBirthdayIsTheirOwnInEveryVersionOfTheCharacter) {
    const DateTime soon = DateTimeHelper::Now().AddDays(3);
    // Birthdays are stored as month times 100 plus day, so 3 May is 503.
    const int birthday = soon.Month() * 100 + soon.Day();
    // Version 901 has no birthday of its own. The reminder can appear only if it is found through
    // the shared IdHistories, in the row of character 1.
    ReplaceTable<CharacterMaster>(Format(R"([{{"Id": 1, "IdHistories": [1, 901], "Birthday": {0}}},
                                             {{"Id": 901, "IdHistories": [1, 901]}}])",
                                         birthday));
    const int card = NavigationCardConfigMaster::First()->CardId;
    OverrideRows<CardMaster>(Format(R"({{"Id": {0}, "CharacterId": 901}})", card));
    ReplaceTable<QuestMapMaster>("[]");
    // Makes the card of character 901 the navigator: it becomes the profile card, the favourites
    // are emptied and the navigation card is enabled.
    EditPlayer([card](LocalServer::Player& player) {
        player.GetCard(card).IllustType = CardIllustType::MaxLimitBreak;
        player.data.Profile->ProfileCard = player.data.Cards().at(card);
        player.data.Profile->FavoriteCards.clear();
        player.data.Profile->FavoriteCardConfig = {.EnableNavigationCard = true};
    });
    auto& manager = LocalNotificationManager::Create();
    EXPECT_TRUE(Scheduled().contains(NavigationBirthdaySelf));
    manager.gameObject().Destroy();
}

TEST_F(NotificationsTest, ToursThatEndTogetherShareAReminderAndClearedOnesHaveNone) {
    // The current time is captured once, so tours 1 and 2 end on the very same tick. Reading the
    // clock for each tour could set them apart.
    const auto tour = [end = DateTimeHelper::Now()](int id, int days) {
        return R"({"StartDate": 0, "Id": )" + std::to_string(id) + R"(, "EndDate": )" +
               std::to_string(end.AddDays(days).Ticks()) + "}";
    };
    ReplaceTable<QuestMapMaster>("[" + tour(1, 2) + "," + tour(2, 2) + "," + tour(3, 3) + "," + tour(4, 4) + "]");
    SetVoltage(500);
    Player::SetClearedQuestIds({4});
    auto& manager = LocalNotificationManager::Create();
    // Tours 1 and 2 share the first tour reminder and tour 3 takes the second. Tour 4 is cleared,
    // so it adds none.
    EXPECT_EQ(Scheduled(), (std::set{Retention24h, QuestBeforeEndResetNone, QuestBeforeEndResetNoneSecond}));
    manager.gameObject().Destroy();
}

TEST_F(NotificationsTest, PushMessagesWaitForTheEndOfALive) {
    RemoteNotificationManager::StopDisplayNotification();
    // The escape takes exactly eight hex digits, so the text is U+10FFFD followed by "one". The
    // message must appear without that character and with its tag as plain text.
    RemoteNotificationManager::OnNotificationWillShow({"First", "<b>\U0010FFFDone"});
    RemoteNotificationManager::OnNotificationWillShow({"Second", ""});
    RunFrames(60);
    EXPECT_FALSE(Shows("PushNotification"));
    RemoteNotificationManager::ResumeDisplayNotification();
    // Tapping the first message brings up the second, which has no body and is found by its title.
    // That one must leave by itself within the pause.
    Do({"expect \"<b>one\"", "pause 0.4", "tap PushNotification/Button", "expect Second within 1.5", "pause 4"});
    EXPECT_FALSE(Shows("PushNotification"));
}

/// As on a desktop that shows no messages.
TEST_F(NotificationsTest, AnAlarmOfTheBackgroundIsReadAfterTheReturn) {
    // A message that arrives in the background is held back and shown after the return.
    ApplicationEvents::SetPaused(true);
    RemoteNotificationManager::OnNotificationWillShow({"Ferry", "Your alarm for 07:05"});
    Do({"pause 1", "absent PushNotification"});
    ApplicationEvents::SetPaused(false);
    Do({"expect \"Your alarm for 07:05\""});
}

TEST_F(NotificationsTest, AFailedBannerDoesNotBlockLaterOnes) {
    // The reward id 987654 makes the banner of mission 201 fail with the expected error.
    OverrideRows<MissionDetailMaster>(R"({"Id": 201, "RewardIds": [987654]})");
    ExpectError("987654");
    MissionCompletedModule::Play({201}, {}, {});
    // The second mission is added only once the first is on display, so it has to get past the
    // failure.
    RunUntil(MissionCompletedModule::IsDisplayed);
    MissionCompletedModule::Play({301}, {}, {});
    Do({"expect \"Play 20 songs\""});
}

TEST_F(NotificationsTest, TheHeadingOfAMissionFadesWithItsBanner) {
    MissionCompletedModule::Play({201}, {}, {});
    Do({"expect \"Play 3 songs\""});
    const auto view = Scenes::Find<MissionCompletedView>();
    const auto heading = view->transform().Find("Heading")->GetComponent<CanvasGroup>();
    // Stops at the frame where the cell drops below half opacity. The heading is a separate object
    // and must have faded nearly as far by then.
    RunUntil([&] { return view->Cells()[0]->GetComponent<CanvasGroup>()->Alpha() < 0.5f; });
    EXPECT_LT(heading->Alpha(), 0.6f);
}

TEST_F(NotificationsTest, MissionsOfAScreenWaitForItsRelease) {
    OverrideRows<MissionDetailMaster>(R"({"Id": 201, "NotifyType": 1})");
    // The unknown mission 987654 must not keep 201 from being shown. IsDisplayed is true at once,
    // before NotifyRefType releases the mission.
    MissionCompletedModule::Play({201, 987654}, {}, {});
    EXPECT_TRUE(MissionCompletedModule::IsDisplayed());
    MissionCompletedModule::NotifyRefType(AchievementNotifyType::PokerHand);
    Do({"expect \"Play 3 songs\""});
}

TEST_F(NotificationsTest, MissionBannersStayAwayFromPopups) {
    OpenEditor(DateTime(2031, 3, 30));
    // The open editor holds the banner back until it is closed.
    MissionCompletedModule::Play({201}, {}, {});
    Do({"pause 0.7"});
    EXPECT_FALSE(Shows("MissionCompleted/Container"));
    Do({"tap Popup/\"Cancel\"", "expect \"Play 3 songs\""});
    // This time the popup opens over a visible banner, which must hide and return after Cancel.
    // When it has had its time on screen, it must not come back.
    OpenEditor(DateTime(2031, 3, 30));
    Do({"pause 0.3"});
    EXPECT_FALSE(Shows("MissionCompleted/Container")) << "it makes way";
    Do({"tap Popup/\"Cancel\"", "expect \"Play 3 songs\"", "pause 3"});
    EXPECT_FALSE(Shows("MissionCompleted/Container")) << "once it was read";
}

TEST_F(NotificationsTest, WaitingNewsOfTheFanActivityCanBeDropped) {
    // PlayAsync is started and not awaited, so the test can clear the news at different stages.
    const auto add = [](std::string content) {
        VadozaderNotificationModule::AddNotification({{"Ranking", 1, std::move(content)}});
        VadozaderNotificationModule::PlayAsync().Forget();
    };
    add("Dropped while loading");
    // No frame has run since the news was added, so this clears it before it can appear. The later
    // call clears news that waits behind a popup.
    VadozaderNotificationModule::ClearNotify();
    OpenEditor(DateTime(2031, 3, 30));
    add("Dropped while waiting");
    Do({"pause 0.7"});
    VadozaderNotificationModule::ClearNotify();
    Do({"tap Popup/\"Cancel\"", "pause 0.7", "absent \"Dropped while waiting\""});
    // News added after both clears must still appear, which shows that the module was not left
    // stuck.
    add("Shown");
    Do({"expect Shown"});
}

TEST_F(NotificationsTest, AnAlarmKeepsItsYearAndADayThatExists) {
    OpenEditor(DateTime(2031, 3, 30, 7, 5));
    // One month after 30 March is 30 April, the last day of that month, so Day/Plus is disabled.
    // Raising the year must keep month, day and time.
    Do({"tap Month/Plus", "disabled Day/Plus", "tap Year/Plus", "tap Popup/\"Settings\"",
        "absent AlarmSettingDetailPopup"});
    EXPECT_EQ(StoredTime(), DateTime(2032, 4, 30, 7, 5));
}

TEST_F(NotificationsTest, AnAlarmOnWeekdaysRepeatsUnlessThePlayerSaysOtherwise) {
    const auto isRepeated = [&](std::initializer_list<std::string> choices) {
        OpenEditor(DateTime(2031, 3, 30));
        Do(choices);
        Do({"tap Popup/\"Settings\"", "absent AlarmSettingDetailPopup"});
        return Run(ApiClient::Create<INotificationService>().GetPushNotificationSchedulesAsync())
            .PushNotificationSchedules.at(0)
            .IsRepeat;
    };
    // Choosing weekdays switches repetition on by itself. An explicit off wins over that, going
    // back to a date undoes it, and repetition can also be chosen without weekdays.
    EXPECT_TRUE(isRepeated({"tap WeekToggle"}));
    EXPECT_FALSE(isRepeated({"tap WeekToggle", "tap RepeatOFFToggle"}));
    EXPECT_FALSE(isRepeated({"tap WeekToggle", "tap DateToggle"}));
    EXPECT_TRUE(isRepeated({"tap RepeatONToggle"}));
}

TEST_F(NotificationsTest, ATimeMayBeTypedInFullWidth) {
    OpenEditor(DateTime(2031, 3, 30, 7, 5));
    // SelectAll makes the typed text replace the old hour. The full-width digits must turn into a
    // plain 12, and the minutes stay at 5.
    Do({"tap Hour/InputField", "key SelectAll", "type １２", "key Enter", "expect Hour/\"12\"",
        "tap Popup/\"Settings\"", "absent AlarmSettingDetailPopup"});
    EXPECT_EQ(StoredTime(), DateTime(2031, 3, 30, 12, 5));
}

/// Setting it again is enough: nobody has switched it off.
TEST_F(NotificationsTest, AnAlarmThatHasRungRingsAgainWhenItGetsALaterTime) {
    const auto service = ApiClient::Create<INotificationService>();
    const auto get = [&] { return Run(service.GetPushNotificationSchedulesAsync()).PushNotificationSchedules.at(0); };
    const DateTime now = DateTimeHelper::Now();
    // A time two minutes ago is rejected with a message and the editor stays open. One hour later
    // is 58 minutes ahead and is accepted.
    OpenEditor(now.AddMinutes(-2));
    Do({"tap Popup/\"Settings\""});
    Answer("already passed", "OK");
    Do({"tap Hour/Plus", "tap Popup/\"Settings\"", "absent AlarmSettingDetailPopup"});
    EXPECT_TRUE(get().IsActive);

    SetTime(now.AddHours(1));
    // Fetching the schedules after the alarm's time switches it off, so the copy read next is
    // inactive.
    Run(service.GetPushNotificationSchedulesAsync());
    auto rung = get();
    EXPECT_FALSE(rung.IsActive);
    // The copy is sent with IsActive still false. The later time alone must switch the alarm on
    // again.
    rung.ScheduledDateTime = now.AddHours(2);
    Run(service.SetPushNotificationScheduleAsync(PushNotificationScheduleRequest{rung}));
    EXPECT_TRUE(get().IsActive);

    auto off = get();
    off.IsActive = false; // by the player
    // Sending an active alarm back as inactive, with its time unchanged, counts as the player's
    // choice. The later time sent next must then not revive it.
    Run(service.SetPushNotificationScheduleAsync(PushNotificationScheduleRequest{off}));
    off.ScheduledDateTime = now.AddHours(3);
    Run(service.SetPushNotificationScheduleAsync(PushNotificationScheduleRequest{off}));
    EXPECT_FALSE(get().IsActive);
}

TEST_F(NotificationsTest, AnAlarmThatHasRungIsNotSetToAnotherPastTime) {
    const DateTime now = DateTimeHelper::Now();
    auto editor = Run(PopupCreator::CreateAsync<AlarmSettingDetailPopup>());
    PushNotificationSchedule rung{.SettingSlotIdx = 1001, .Title = "Ferry"};
    rung.PushType = PushNotificationType::ExactDateAlarm;
    // The first day exists in every month. Keeping today's day could give an invalid date, such as
    // 29 February of the year before.
    rung.ScheduledDateTime = DateTime(now.Year() - 1, now.Month(), 1, 7, 5);
    Run(editor->ShowAsync(std::move(rung)));
    // Going further back is blocked, yet last year's date is still in the past, so saving must be
    // refused.
    Do({"disabled Year/Minus", "tap Popup/\"Settings\""});
    Answer("already passed", "OK");
}

TEST_F(NotificationsTest, AnAlarmThatRingsWhileThePlayerSwitchesItOffStaysOff) {
    const auto service = ApiClient::Create<INotificationService>();
    const DateTime time = DateTimeHelper::Now().AddMinutes(2);
    PushNotificationScheduleRequest alarm{{.SettingSlotIdx = 1001}};
    alarm.PushType = PushNotificationType::AtHourAlarm;
    alarm.ScheduledDateTime = time;
    alarm.IsActive = true;
    Run(service.SetPushNotificationScheduleAsync(alarm));
    SetTime(time.AddMinutes(1));
    // Lets the alarm ring, which switches it off before the player's own request arrives. That
    // request carries the same time, so it must not count as setting the alarm again.
    Run(service.GetPushNotificationSchedulesAsync());
    alarm.IsActive = false;
    Run(service.SetPushNotificationScheduleAsync(alarm));
    EXPECT_FALSE(Run(service.GetPushNotificationSchedulesAsync()).PushNotificationSchedules.at(0).IsActive);
}

TEST_F(NotificationsTest, AnAlarmWithoutANameRingsAndIsOffInTheOpenList) {
    Run([](Held) -> Task<> { co_await ShowPopupAsync<AlarmSettingPopup>(); });
    // Saving without a name must list the alarm under the default text "Alarm".
    Do({"tap AlarmSettingListView/\"Not set\"", "tap Popup/\"Settings\"", "absent AlarmSettingDetailPopup",
        "expect AlarmSettingListView/\"Alarm\""});
    // Searches all toggles on screen, so it reads the open list and not the stored schedule.
    const auto isOn = [] {
        return std::ranges::any_of(Scenes::FindAll<Toggle>(), [](const auto& toggle) {
            return toggle->gameObject().Name() == "AlarmOnToggle" && toggle->IsOn();
        });
    };
    EXPECT_TRUE(isOn());
    SetTime(DateTimeHelper::Now().AddHours(1));
    // The list stays open while the alarm rings and must update its switch without being reopened.
    Do({"expect \"Your alarm for\"", "settle"});
    EXPECT_FALSE(isOn());
}

TEST_F(NotificationsTest, TheEditorStaysOpenWhenSavingFails) {
    OpenEditor(DateTime(2031, 3, 30));
    FailCall("SetPushNotificationScheduleAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("SetPushNotificationScheduleAsync");
    // The first save fails and its message is confirmed with OK. The second tap on Settings works
    // only if the editor is still open, and this time the save succeeds.
    Do({"tap Popup/\"Settings\"", "tap Popup/\"OK\"", "tap Popup/\"Settings\"", "absent AlarmSettingDetailPopup"});
    EXPECT_EQ(StoredTime(), DateTime(2031, 3, 30));
}

} // namespace
} // namespace Zav
