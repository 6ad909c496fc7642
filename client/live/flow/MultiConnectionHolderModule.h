#pragma once
#include "client/api/hubs/MultiLiveHubReceiver.h"
#include "framework/scene/IModule.h"
#include "shared/masters/MultiRoomMaster.h"

namespace Zav {

/// The connection to a room of players. It lasts as long as the screens declare it.
class MultiConnectionHolderModule : public Zarodor::Scene::ModuleBase {
  public:
    /// The latest that the room has reported of a player's live.
    struct UserPlay {
        Shared::ScoreData ScoreData;
        Shared::ClearRank ClearRank = ClearRank::NotClear;
    };

    std::shared_ptr<IMultiLiveHub> Client; ///< null before a room is joined
    std::shared_ptr<MultiLiveHubReceiver> Receiver = std::make_shared<MultiLiveHubReceiver>();
    MultiRoomMaster::Row Master;
    std::vector<RoomUser> Users;            ///< the player first
    OrderedMap<int64_t, UserPlay> PlayData; ///< by user
    bool IsConnecting = false;              ///< the room is still there

    /// The players play against each other.
    bool IsBattle() const { return Master && Master->Type == LiveType::SingleBattle; }
    /// -1 for somebody who is not in the room.
    int GetUserIndex(int64_t userId) const;
};

} // namespace Zav
