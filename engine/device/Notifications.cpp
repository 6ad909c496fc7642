/*
 * Due notifications become desktop messages here. Schedule only fills the list; Update, called
 * regularly, starts ShowAsync for each due entry and notes its id in shown, which keeps it from
 * being shown twice. Entries stay in the list after that, so that StatusOf can still report them
 * until Cancel removes them.
 */
#include "engine/device/Notifications.h"

#include "engine/device/DesktopMessages.h"

#include <algorithm>
#include <map>

namespace engine {
namespace {

std::vector<NotificationChannel> channels;
std::vector<Notification> notifications;
std::map<int, uint32_t> shown; ///< the desktop's ids by ours; 0 until it has answered

// Takes a copy, because the list may change or lose the entry while the desktop's answer is
// awaited.
Task<> ShowAsync(Notification notification) {
    const uint32_t message = co_await DesktopMessages::ShowAsync(notification.title, notification.text);
    if (const auto entry = shown.find(notification.id); entry != shown.end())
        entry->second = message;
    else // cancelled meanwhile
        DesktopMessages::Hide(message);
}

} // namespace

void Notifications::AddChannel(NotificationChannel channel) {
    std::erase_if(channels, [&](const NotificationChannel& other) { return other.id == channel.id; });
    channels.push_back(std::move(channel));
}

void Notifications::DeleteChannels() { channels.clear(); }
const std::vector<NotificationChannel>& Notifications::Channels() { return channels; }

void Notifications::Schedule(Notification notification) {
    Cancel(notification.id);
    notifications.push_back(std::move(notification));
}

void Notifications::Cancel(int id) {
    std::erase_if(notifications, [&](const Notification& notification) { return notification.id == id; });
    // Taking the entry out also tells a ShowAsync that still waits to hide its message itself.
    if (const auto message = shown.extract(id))
        DesktopMessages::Hide(message.mapped());
}

void Notifications::CancelAll() {
    while (!notifications.empty())
        Cancel(notifications.back().id);
}

void Notifications::Update() {
    // A successful try_emplace means that the id was not shown yet.
    for (const Notification& notification : notifications)
        if (notification.time <= DateTime::UtcNow() && shown.try_emplace(notification.id).second)
            ShowAsync(notification).Forget();
    DesktopMessages::Update();
}

Notifications::Status Notifications::StatusOf(int id) {
    auto notification = std::ranges::find(notifications, id, &Notification::id);
    if (notification == notifications.end())
        return Status::None;
    // Judged by time alone, with the same boundary as Update: a time equal to now counts as
    // delivered.
    return notification->time > DateTime::UtcNow() ? Status::Scheduled : Status::Delivered;
}

const std::vector<Notification>& Notifications::All() { return notifications; }

} // namespace engine
