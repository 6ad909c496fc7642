/*
 * Describes presents, the response that lists them, and songs that are owned or given to another
 * player. A request to give a song names the receiver by user id, while a received song carries
 * the sender's profile.
 */
#pragma once
#include "shared/player/Inventory.h"
#include "shared/player/UserProfile.h"

namespace Shared {

struct Present {
    int64_t Id = 0;
    std::string Message;
    Shared::Reward Reward;
    DateTime CreatedAt;
    // Empty until the present is received, which a default DateTime could not express clearly.
    std::optional<DateTime> ReceivedAt;
    DateTime ExpiredAt;

    FIELDS(Id, Message, Reward, CreatedAt, ReceivedAt, ExpiredAt)
};

struct PresentResponse {
    OrderedMap<int64_t, Present> Presents;
    Shared::Inventory Inventory;
    std::vector<Present> Deliveries;
    // These are bare ids, unlike Deliveries, which holds whole presents.
    std::vector<int64_t> UnobtainablePresents;

    FIELDS(Presents, Inventory, Deliveries, UnobtainablePresents)
};

// Songs.

struct MusicOwnedResponse {
    std::vector<int> MusicIds;
    std::vector<int> Wishlists;

    FIELDS(MusicIds, Wishlists)
};

struct MusicPresentRequest {
    int64_t TargetUserId = 0;
    int MusicId = 0;
    int StampId = 0;

    FIELDS(TargetUserId, MusicId, StampId)
};

/// A song that the player got.
struct MusicPresent {
    int64_t PresentId = 0;
    int MusicId = 0;
    std::shared_ptr<UserProfile> SentUserProfile; ///< none when it comes from the game
    std::string Message;
    int StampId = 0;
    DateTime PresentedDateTime;
    std::optional<DateTime> ReceivedDateTime;

    FIELDS(PresentId, MusicId, SentUserProfile, Message, StampId, PresentedDateTime, ReceivedDateTime)
};

} // namespace Shared
