#include "engine/device/Notifications.h"

#include <algorithm>

namespace engine {
namespace {

std::vector<NotificationChannel> channels;
std::vector<Notification> notifications;

template <class T> void Replace(std::vector<T>& list, T item) {
    std::erase_if(list, [&](const T& other) { return other.id == item.id; });
    list.push_back(std::move(item));
}

} // namespace

void Notifications::AddChannel(NotificationChannel channel) { Replace(channels, std::move(channel)); }
void Notifications::DeleteChannels() { channels.clear(); }
const std::vector<NotificationChannel>& Notifications::Channels() { return channels; }

void Notifications::Schedule(Notification notification) { Replace(notifications, std::move(notification)); }

void Notifications::Cancel(int id) {
    std::erase_if(notifications, [&](const Notification& notification) { return notification.id == id; });
}

void Notifications::CancelAll() { notifications.clear(); }

Notifications::Status Notifications::StatusOf(int id) {
    auto notification = std::ranges::find(notifications, id, &Notification::id);
    if (notification == notifications.end())
        return Status::None;
    return notification->time > DateTime::UtcNow() ? Status::Scheduled : Status::Delivered;
}

const std::vector<Notification>& Notifications::All() { return notifications; }

} // namespace engine
