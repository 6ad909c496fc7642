/*
 * Describes scheduled notifications, one record per setting slot, and the request and response
 * that carry them.
 */
#pragma once
#include "engine/core/DateTime.h"
#include "engine/core/Fields.h"
#include "shared/player/Enums.h"

namespace Shared {

/// An alarm that the player sets.
struct PushNotificationSchedule {
    int SettingSlotIdx = 0;
    std::string Title;
    std::vector<std::string> MessageArgs;
    PushNotificationType PushType{};
    bool IsRepeat = false;
    int ScheduledDaysOfWeek = 0; ///< flags of `AlarmNotificationDayOfWeek`
    DateTime ScheduledDateTime;
    bool IsActive = false;

    FIELDS(SettingSlotIdx, Title, MessageArgs, PushType, IsRepeat, ScheduledDaysOfWeek, ScheduledDateTime, IsActive)
};

// Inherits every field and adds none, so a request has the same content as the schedules in the
// response.
struct PushNotificationScheduleRequest : PushNotificationSchedule {};

struct PushNotificationScheduleResponse {
    std::vector<PushNotificationSchedule> PushNotificationSchedules;

    FIELDS(PushNotificationSchedules)
};

} // namespace Shared
