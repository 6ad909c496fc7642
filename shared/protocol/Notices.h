#pragma once
#include "engine/core/DateTime.h"
#include "engine/core/Fields.h"

namespace Shared {

/// The header that carries `ResponseNotices`. A response without news lacks it.
constexpr const char* NoticesHeader = "notices-bin";

struct PushMessage {
    std::string Title, Body;

    bool operator==(const PushMessage&) const = default;
    FIELDS(Title, Body)
};

/// News for the client's banners, which any response may carry.
struct ResponseNotices {
    std::vector<int> ClearedMissions, ClearedAchievements, ClearedCharacterMissions;
    /// A desktop has no push service, so the messages come with the responses ...
    std::vector<PushMessage> PushMessages;
    /// ... and the client calls when the next one is due.
    std::optional<engine::DateTime> NextPushTime;

    bool operator==(const ResponseNotices&) const = default;
    FIELDS(ClearedMissions, ClearedAchievements, ClearedCharacterMissions, PushMessages, NextPushTime)
};

} // namespace Shared
