/*
 * Names the kinds of notification that the device can schedule and stores which of them are off.
 * Many kinds are variants of one occasion: finished practice has follow-ups from 12 hours to 21
 * days, birthdays have midnight forms, and tours differ by reset period and by first, second or
 * third notice. The record is plain data and decides nothing itself, so the code that schedules
 * has to consult it.
 */
#pragma once
#include "client/Namespace.h"
#include "engine/core/Enum.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// Notifications that the device schedules itself.
ENUM(LocalNotificationKind, VoltageMax NAMED("Full Voltage"), Retention24h NAMED("Last login over 24 hours ago"),
     AutoTrainingComplete NAMED("Independent Practice Completed"),
     AutoTrainingCompleteAfter1Day NAMED("Independent Practice Completed After 1 Day"),
     AutoTrainingCompleteAfter2Day NAMED("Independent Practice Completed After 2 Days"),
     AutoTrainingCompleteAfter3Day NAMED("Independent Practice Completed After 3 Days"),
     AutoTrainingCompleteAfter4Day NAMED("Independent Practice Completed After 4 Days"),
     AutoTrainingCompleteAfter5Day NAMED("Independent Practice Completed After 5 Days"),
     AutoTrainingCompleteAfter6Day NAMED("Independent Practice Completed After 6 Days"),
     AutoTrainingCompleteAfter7Day NAMED("Independent Practice Completed After 7 Days"),
     AutoTrainingCompleteAfter21Day NAMED("Independent Practice Completed After 21 Days"),
     AutoTrainingCompleteAfter12h NAMED("Independent Practice Completed After 12 Hours"),
     NavigationBirthdaySelf NAMED("NV Birthday Celebration, Character themselves"),
     NavigationBirthdayOther NAMED("NV Birthday Celebration, Others"),
     NavigationBirthdayOtherSecond NAMED("NV Birthday Celebration, Another Person 2nd, Daytime"),
     NavigationBirthdayOtherThird NAMED("NV Birthday Celebration, Another Person 3rd, Daytime"),
     NavigationBirthdaySelfAtMidnight NAMED("NV Birthday Celebration, Character Themselves, Midnight"),
     NavigationBirthdayOtherAtMidnight NAMED("NV Birthday Celebration, Another Person, Midnight"),
     NavigationBirthdayOtherSecondAtMidnight NAMED("NV Birthday Celebration, Another Person 2nd, Midnight"),
     NavigationBirthdayOtherThirdAtMidnight NAMED("NV Birthday Celebration, Another Person 3rd, Midnight"),
     QuestBeforeEnd NAMED("Timed Tour Ending Soon Notice"),
     QuestBeforeEndResetNone NAMED("Timed Tour Ending Soon Notice, Limited-Time"),
     QuestBeforeEndResetNoneSecond NAMED("Timed Tour Ending Soon Notice (2nd), Limited-Time"),
     QuestBeforeEndResetNoneThird NAMED("Timed Tour Ending Soon Notice (3rd), Limited-Time"),
     QuestBeforeEndResetDaily NAMED("Timed Tour Ending Soon Notice, Daily"),
     QuestBeforeEndResetDailySecond NAMED("Timed Tour Ending Soon Notice (2nd), Daily"),
     QuestBeforeEndResetDailyThird NAMED("Timed Tour Ending Soon Notice (3rd), Daily"),
     QuestBeforeEndResetWeekly NAMED("Timed Tour Ending Soon Notice, Weekly"),
     QuestBeforeEndResetWeeklySecond NAMED("Timed Tour Ending Soon Notice (2nd), Weekly"),
     QuestBeforeEndResetWeeklyThird NAMED("Timed Tour Ending Soon Notice (3rd), Weekly"),
     QuestBeforeEndResetMonthly NAMED("Timed Tour Ending Soon Notice, Monthly"),
     QuestBeforeEndResetMonthlySecond NAMED("Timed Tour Ending Soon Notice (2nd), Monthly"),
     QuestBeforeEndResetMonthlyThird NAMED("Timed Tour Ending Soon Notice (3rd), Monthly"))

/// Which local notifications the player has switched off.
struct LocalNotificationSaveData : Zarodor::SaveData::SaveData<LocalNotificationSaveData> {
    // Lists what is off, not what is on. Empty, the default, means that no kind is disabled, and a
    // kind added to the enum later starts enabled in existing records. A vector does not keep out
    // duplicates, so switching a kind on again means removing each entry of it.
    std::vector<LocalNotificationKind> DisabledKinds;
    // Kept apart from the list: setting it does not put the AtMidnight kinds into DisabledKinds,
    // and clearing it does not take them out.
    bool MidnightDisabled = false;

    // Names the members that are saved. One left out would be back at its default after each load.
    FIELDS(DisabledKinds, MidnightDisabled)
};

} // namespace Zav
