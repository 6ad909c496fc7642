#pragma once
#include "shared/outgame/PushNotifications.h"
#include "shared/player/UserRecords.h"
#include "shared/protocol/Method.h"

namespace Shared {

/// The alarms that players set.
struct INotificationService : Interface {
    static constexpr std::string_view Name = "INotificationService";

    METHOD(GetPushNotificationSchedulesAsync, PushNotificationScheduleResponse())
    COMMAND(SetPushNotificationScheduleAsync, void(PushNotificationScheduleRequest request))
    COMMAND(RemovePushNotificationScheduleAsync, void(int settingSlotIdx))
    /// Returns the title as it would be stored.
    METHOD(CheckAlarmTitleLengthAsync, StringInputResponse(std::string title))
};

} // namespace Shared
