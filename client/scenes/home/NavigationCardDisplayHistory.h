#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/NavigationCardMasters.h"
#include "shared/player/Card.h"

namespace Zav {

/// Chooses the lines that a navigation card speaks on home. A line for a particular situation is used only once. Each
/// function returns null when the card has no suitable line.
struct NavigationCardDisplayHistory {
    using Line = NavigationCardVoiceMaster::Row;

    // Requests the player's standing in the running event and in the last finished one. A failure is ignored and not
    // retried.
    static Task<> GetCurrentEventDataAsync();
    static Task<> GetFixedEventDataAsync();

    static Line TryGetTimeSignalVoice(const Card& card);
    /// Returns the most important line for the current situation, or else a general one.
    static Line GetRandomVoice(const Card& card);
    static Line GetRandomTalkVoice(const Card& card);
    /// The card's unlocked lines of a category, in table order.
    static std::vector<Line> GetLines(const Card& card, NavigationCardVoiceCategory category);
    static void SetDisplayedOnce(const NavigationCardVoiceMaster& master);

    /// Whether the time of day is within the line's period, which may cross midnight and includes both ends.
    static bool ValidateTimeVoiceMaster(const NavigationCardVoiceMaster& master, DateTime now);
    /// The device's local time.
    static DateTime NowTime() { return DateTime::UtcNow().ToDeviceTime(); }
};

} // namespace Zav
