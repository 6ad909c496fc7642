/*
 * Exercises the device services in a headless application, where a test can raise system events
 * itself and read back what would have gone to other programs. The calls are static, while their
 * state belongs to the running application. Some tests therefore end it and start another, to see
 * what is passed on and what is forgotten. The rest covers forwarded links, opened addresses,
 * shared files, notifications, screen orientation, clipboard and device information.
 */
#include "engine/app/Application.h"
#include "engine/core/Log.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/device/Clipboard.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/DeviceStatus.h"
#include "engine/device/Notifications.h"
#include "engine/device/Orientation.h"
#include "engine/device/OtherPrograms.h"
#include "engine/draw/Screen.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

class DeviceTest : public testing::Test {
  protected:
    // Declared before the application and so destroyed after it, because listeners still write
    // here while the application quits.
    std::vector<std::string> log;
    std::optional<Application> application{Options{.headless = true}};
};

TEST_F(DeviceTest, LifecycleEventsArePublished) {
    auto record = [&](std::string what) {
        return [this, what](bool value) { log.push_back(what + (value ? "+" : "-")); };
    };
    ApplicationEvents::Paused().Subscribe(record("paused"));
    ApplicationEvents::Focused().Subscribe(record("focus"));
    // A listener that throws must neither break SetPaused nor keep the later "paused-" from the
    // others.
    ApplicationEvents::Paused().Subscribe([](bool) { throw OperationCanceled(); });
    ApplicationEvents::Quitting().Subscribe([&] { log.push_back("quit"); });
    ApplicationEvents::SetFocus(false);
    // The focus is already lost, so the repetition publishes nothing and the log has a single
    // "focus-".
    ApplicationEvents::SetFocus(false);
    ApplicationEvents::SetPaused(true);
    ApplicationEvents::SetPaused(false);
    application.reset();
    EXPECT_EQ(log, (std::vector<std::string>{"focus-", "paused+", "paused-", "quit"}));

    application.emplace(Options{.headless = true});
    // The listeners ended with the first application, so the log keeps its four entries. The lost
    // focus is not carried over either.
    ApplicationEvents::SetPaused(true);
    EXPECT_EQ(log.size(), 4u) << "nobody of the program before listens";
    EXPECT_TRUE(ApplicationEvents::HasFocus());
}

TEST_F(DeviceTest, ASecondInstanceForwardsItsLink) {
    application.reset(); // other programs delete its temporary home, once it has ended
    const auto folder = std::filesystem::temp_directory_path() / ("links" + std::to_string(getpid()));
    const auto home = folder / std::string(200, 'x'); // the path of its socket is too long for the system
    const Options second{.headless = true, .link = "zav://open?p=2", .home = home};
    // Nobody runs with this home yet, so there is no instance to take the link, and the caller
    // would have to start normally.
    EXPECT_FALSE(Application::ForwardLink(second));

    application.emplace(Options{.headless = true, .link = "zav://open?p=1", .home = home});
    EXPECT_TRUE(Application::ForwardLink(second));
    EXPECT_FALSE(Application::ForwardLink({.headless = true, .home = home})) << "without a link";
    // This frame passes without a listener. Both links must be kept until one subscribes, and then
    // arrive in order: the one from the start, then the forwarded one.
    application->RunFrame();
    auto subscription =
        ApplicationEvents::LinkOpened().Subscribe([&](const std::string& link) { log.push_back(link); });
    application->RunFrame();
    EXPECT_EQ(log, (std::vector<std::string>{"zav://open?p=1", "zav://open?p=2"})) << "waited for somebody to listen";
    Log::Warning("heard later");
    // Comparing the whole file shows that forwarding with the same home left the running
    // instance's log in place and added nothing to it.
    EXPECT_EQ(ReadFile(Folders::ConsoleLog()), "warning: heard later\n");
    application.reset();
    EXPECT_FALSE(Application::ForwardLink(second));
    // Comes after the end of the application, which has its home in this folder.
    remove_all(folder);
}

TEST_F(DeviceTest, OnlyAddressesForBrowserAndMailAreOpened) {
    // The scheme is compared without regard to case, and the address is passed on unchanged:
    // "$(id)" stays as it is, and nothing expands it.
    for (const char* address :
         {"https://example.com/?a=$(id)", "HTTP://example.com", "mailto:a@example.com?subject=x"}) {
        EXPECT_TRUE(OtherPrograms::Open(address));
        EXPECT_EQ(OtherPrograms::Opened().back(), address);
    }
    // Refused addresses must not be recorded as opened, so the count has to stay the same. Even a
    // space before "https" is a reason to refuse.
    const size_t count = OtherPrograms::Opened().size();
    for (const char* address :
         {"", "file:///etc/passwd", "/etc/passwd", "--help", "javascript:alert(1)", "https", " https://a"})
        EXPECT_FALSE(OtherPrograms::Open(address)) << address;
    EXPECT_EQ(OtherPrograms::Opened().size(), count);
}

TEST_F(DeviceTest, SharedTextsAndImagesAreWrittenToFolders) {
    const auto picture = Folders::PersistentData() / "setlist.png";
    WriteFileSafely(picture, "picture");
    // Both are shared before either is read, so a common folder would show as the first text
    // overwritten by the second.
    auto first = OtherPrograms::Share("song 曲", picture), second = OtherPrograms::Share("text");
    EXPECT_EQ(ReadFile(first / "text.txt"), "song 曲");
    EXPECT_EQ(ReadFile(first / "setlist.png"), "picture");
    EXPECT_EQ(ReadFile(second / "text.txt"), "text");
}

TEST_F(DeviceTest, NotificationsAreReplacedById) {
    const auto now = DateTime::UtcNow();
    // The second notification with id 1 takes the place of the first, so three calls leave two
    // entries. The one with id 2 lies an hour in the past and counts as delivered at once.
    Notifications::Schedule({.id = 1, .text = "old", .time = now + TimeSpan::FromHours(1)});
    Notifications::Schedule({.id = 1, .text = "new", .time = now + TimeSpan::FromHours(2)});
    Notifications::Schedule({.id = 2, .time = now - TimeSpan::FromHours(1)});
    ASSERT_EQ(Notifications::All().size(), 2u);
    EXPECT_EQ(Notifications::All()[0].text, "new");
    EXPECT_EQ(Notifications::StatusOf(1), Notifications::Status::Scheduled);
    EXPECT_EQ(Notifications::StatusOf(2), Notifications::Status::Delivered);
    Notifications::Cancel(1);
    EXPECT_EQ(Notifications::StatusOf(1), Notifications::Status::None);
    Notifications::CancelAll();
    EXPECT_TRUE(Notifications::All().empty());
}

TEST_F(DeviceTest, TheScreenTurnsWhenTheGameAsks) {
    auto isPortrait = [] { return Screen::Width() < Screen::Height(); };
    const auto before = Orientation::Current();
    EXPECT_FALSE(isPortrait());
    Orientation::Set(ScreenOrientation::Portrait);
    EXPECT_TRUE(isPortrait());
    EXPECT_EQ(Orientation::Current(), ScreenOrientation::Portrait);
    Orientation::Set(ScreenOrientation::Automatic);
    EXPECT_FALSE(isPortrait()) << "only landscape is allowed";
    // Allowing portrait does not turn the screen by itself, since the device is still held in
    // landscape.
    Orientation::AllowAutomatic(ScreenOrientation::Portrait, true);
    EXPECT_FALSE(isPortrait());
    // Setting portrait also makes the headless device count as held that way, so the automatic
    // choice then keeps it.
    Orientation::Set(ScreenOrientation::Portrait);
    Orientation::Set(ScreenOrientation::Automatic);
    EXPECT_TRUE(isPortrait()) << "the player holds it so";
    // Forbidding the orientation in use takes effect at once: the screen goes back to the one at
    // the start.
    Orientation::AllowAutomatic(ScreenOrientation::Portrait, false);
    EXPECT_EQ(Orientation::Current(), before);
}

TEST_F(DeviceTest, ClipboardAndDeviceInfo) {
    Clipboard::SetText("copied");
    EXPECT_EQ(Clipboard::Text(), "copied");
    EXPECT_EQ(DeviceInfo::Id().size(), 32u);
    // The id has 32 characters and must be the same at every call.
    EXPECT_EQ(DeviceInfo::Id(), DeviceInfo::Id());
    EXPECT_FALSE(DeviceInfo::Model().empty());
    EXPECT_FALSE(DeviceInfo::SystemVersion().empty());
    EXPECT_EQ(DeviceStatus::Current().BatteryLevel(), 1);
}

} // namespace
