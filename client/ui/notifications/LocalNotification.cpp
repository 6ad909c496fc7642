/*
 * Turns the reminder definitions of a settings asset into notifications scheduled on the device.
 * The base constructor fills `_notifications` first, so the Android constructor can then register
 * a channel for each entry. When a reminder is added, its text and large icon come from the
 * player's navigation card if a row matches, while the title, small icon and channel stay those of
 * the definition.
 */
#include "client/ui/notifications/LocalNotification.h"

#include "client/data/player/FavoriteCardHelper.h"
#include "engine/device/Notifications.h"
#include "engine/scene/AssetStore.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/NavigationCardMasters.h"

namespace Zav {
namespace {

struct LocalNotificationObjects : Asset {
    std::vector<LocalNotificationObject> Notifications;

    FIELDS(Notifications)
};

/// Returns the category of `NavigationCardNotifyMaster` for a kind of reminder. Numbered variants share a category.
std::optional<PushNotificationType> GetGroup(std::string_view kind) {
    // "NavigationBirthdaySelfAtMidnight", for example, is cut to "NavigationBirthdaySelf". No
    // entry is a prefix of another, so their order does not matter.
    for (const std::string_view group : {"NavigationBirthdaySelf", "NavigationBirthdayOther", "QuestBeforeEnd"})
        if (kind.starts_with(group))
            kind = group;
    // Empty for a kind that has no category; the caller then uses the texts of the definition.
    return ParseEnum<PushNotificationType>(kind);
}

} // namespace

std::shared_ptr<Card> GetNavigatorCard() {
    if (!Player::Data() || !Player::Data()->Profile ||
        !Player::Data()->Profile->FavoriteCardConfig.EnableNavigationCard)
        return nullptr;
    const auto candidates = FavoriteCardHelper::GetCandidateCards(true);
    return !candidates.empty() && candidates[0].Card->IsNavigationCard() ? candidates[0].Card : nullptr;
}

LocalNotification::LocalNotification() {
    const auto objects = AssetStore::BuiltIn()->Load<LocalNotificationObjects>("settings/LocalNotificationObjects");
    // `IntId` throws if a definition's `Kind` names no `LocalNotificationKind`. Of two definitions
    // for the same kind, the later one wins.
    for (const auto& notification : objects->Notifications)
        _notifications[LocalNotificationKind(notification.IntId())] = notification;
}

LocalNotification::Content
LocalNotification::GetOverwriteNotificationData(const LocalNotificationObject& notification) {
    const auto card = GetNavigatorCard();
    const auto group = GetGroup(notification.Kind);
    // The first row that lists both this card and the category wins.
    if (card && group)
        for (const auto& row : NavigationCardNotifyMaster::GetList())
            if (row->CardId == card->Id && std::ranges::count(row->Categories, *group) > 0) {
                // The id is padded to three digits: character 7 gives "spine_push_007".
                const std::string icon = Format("spine_push_{0:000}", row->Card()->CharacterId);
                return {row->Text, icon, "chara_icon/" + icon + ".png"};
            }
    return {notification.Message, notification.LargeIcon, notification.LargeIcon};
}

AndroidLocalNotification::AndroidLocalNotification() {
    Notifications::DeleteChannels();
    for (const auto& [kind, notification] : _notifications)
        RegisterChannel(notification);
}

void AndroidLocalNotification::RegisterChannel(const LocalNotificationObject& notification) {
    // The channel's id is the name of the kind, which `Add` must pass again as `.channel`.
    Notifications::AddChannel({notification.Kind, notification.ChannelName, notification.ChannelDescription});
}

Task<> AndroidLocalNotification::RequestNotificationPermissionAsync() { return Notifications::RequestPermission(); }

void AndroidLocalNotification::Add(const LocalNotificationObject& notification, int elapsedTime) {
    const Content content = GetOverwriteNotificationData(notification);
    // The number of the kind serves as id, so `Remove` can cancel the reminder without any stored
    // handle. The delay is added to the device's own clock, so a difference from the server's
    // clock does not shift it.
    Notifications::Schedule({.id = notification.IntId(),
                             .channel = notification.Kind,
                             .title = notification.Title,
                             .text = content.text,
                             .smallIcon = notification.SmallIcon,
                             .largeIcon = content.largeIcon,
                             .time = DateTime::UtcNow().AddSeconds(elapsedTime)});
}

void AndroidLocalNotification::Remove(const LocalNotificationObject& notification) {
    Notifications::Cancel(notification.IntId());
}

void AndroidLocalNotification::RemoveAll() { Notifications::CancelAll(); }

} // namespace Zav
