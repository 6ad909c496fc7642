#pragma once
#include "shared/live/Enums.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

struct EventMaster;

ENUM(MultiRoomType, Free = 1, Beginner, Veteran, Master)

/// A type of multiplayer room.
struct MultiRoomMaster : MasterBase<int, MultiRoomMaster> {
    int Id = 0;
    MultiRoomType RoomType = MultiRoomType::Free;
    LiveType Type = LiveType::Single;
    std::string Name;
    std::string Description;
    int MinimumDeckPower = 0;
    int UnderDeckPower = 0; ///< the deck must be weaker than this; 0 for any
    float Multiplier = 0;   ///< of the score to reach together
    bool ForceAssistOff = false;
    bool IsRaidRoom = false;
    bool ForceRandomMusicSelect = false;

    /// Whether a player with a main deck of that power may join.
    bool CanJoin(int deckPower) const;

    /// The room with a matching key, which may contain options in its last two digits.
    static Row GetByMatchingId(int id);
    static std::vector<Row> GetNormalRoomList();
    /// The type of the rooms of an event, which may be null.
    static LiveType GetEventMultiRoomType(const EventMaster* event);
    static std::string GetMultiRoomTitle(LiveType type, bool isEventClosed);
    std::string GetTexturePath() const;

    FIELDS(Id, RoomType, Type, Name, Description, MinimumDeckPower, UnderDeckPower, Multiplier, ForceAssistOff,
           IsRaidRoom, ForceRandomMusicSelect)
};

} // namespace Shared
