#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/NavigationCardMasters.h"
#include "shared/player/Card.h"

namespace Zav {

/// Chooses what a navigation card says on home. A line that fits a situation is said only once. Each choice is null
/// when the card has nothing to say.
struct NavigationCardDisplayHistory {
    using Line = NavigationCardVoiceMaster::Row;

    // Fetch the player's standing in the running event and in the last finished one. A failure is silent and final.
    static Task<> GetCurrentEventDataAsync();
    static Task<> GetFixedEventDataAsync();

    static Line TryGetTimeSignalVoice(const Card& card);
    /// The most important line that fits the situation, else a talk line.
    static Line GetRandomVoice(const Card& card);
    static Line GetRandomTalkVoice(const Card& card);
    /// The card's unlocked lines of a category, in table order.
    static std::vector<Line> GetLines(const Card& card, NavigationCardVoiceCategory category);
    static void SetDisplayedOnce(const NavigationCardVoiceMaster& master);

    /// Whether the time of day lies in the line's window, which may cross midnight and includes both ends.
    static bool ValidateTimeVoiceMaster(const NavigationCardVoiceMaster& master, DateTime now);
    /// The device's local time.
    static DateTime NowTime() { return DateTime::UtcNow().ToDeviceTime(); }
};

} // namespace Zav
