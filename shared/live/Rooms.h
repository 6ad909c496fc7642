#pragma once
#include "shared/player/UserProfile.h"

namespace Shared {

/// A player in a room.
struct RoomUser {
    int64_t Id = 0; ///< 0 or less for computer players
    std::string Name;
    std::shared_ptr<Shared::Card> Card;
    std::vector<int> Honors;
    DateTime JoinAt;
    bool IsPlaying = false;
    int ClothesCardId = 0; ///< 0 or less when none is chosen
    std::vector<int> MainCardIds;
    Shared::CharacterDisplayMode CharacterDisplayMode = CharacterDisplayMode::Live2D;
    std::optional<UserDisplayLive2D> DisplayLive2D;
    std::vector<int64_t> MatchmakingBlockList;

    FIELDS(Id, Name, Card, Honors, JoinAt, IsPlaying, ClothesCardId, MainCardIds, CharacterDisplayMode, DisplayLive2D,
           MatchmakingBlockList)
};

/// The connection details of a room.
struct MatchingResponse {
    std::string RoomServerUrl;
    std::vector<uint8_t> Token; ///< secret: whoever has it can join

    FIELDS(RoomServerUrl, Token)
};

struct PrivateRoomInfo {
    std::string Key;
    int RoomId = 0;
    int EventId = 0;
    std::string Comment;
    bool IsOpened = false;
    bool IsFairUse = false;
    bool IsManualRoom = false;
    bool IsRandomRoom = false;
    bool RequiredRoomOpeningConfirmation = false; ///< the client's own

    FIELDS(Key, RoomId, EventId, Comment, IsOpened, IsFairUse, IsManualRoom, IsRandomRoom)
};

struct PrivateRoomRequest {
    int RoomId = 0;
    int EventId = 0;
    std::string Comment;
    bool IsFairUse = false;
    bool IsManualRoom = false;
    bool IsRandomRoom = false;

    FIELDS(RoomId, EventId, Comment, IsFairUse, IsManualRoom, IsRandomRoom)
};

struct PrivateRoomResponse {
    PrivateRoomInfo Info;
    MatchingResponse Matching;

    FIELDS(Info, Matching)
};

/// A friend's room that the player may join.
struct PrivateRoomInvitation {
    std::shared_ptr<Shared::UserProfile> UserProfile;
    Shared::FriendStatus FriendStatus = FriendStatus::None;
    std::string RoomId; ///< its key

    FIELDS(UserProfile, FriendStatus, RoomId)
};

} // namespace Shared
