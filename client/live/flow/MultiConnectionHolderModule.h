#pragma once
#include "client/api/hubs/MultiLiveHubReceiver.h"
#include "framework/scene/IModule.h"
#include "shared/masters/MultiRoomMaster.h"

namespace Zav {

/// The connection to a multiplayer room. It exists while the loaded screens declare this module.
class MultiConnectionHolderModule : public Zarodor::Scene::ModuleBase {
  public:
    /// The latest state of a player's live, as reported by the room.
    struct UserPlay {
        Shared::ScoreData ScoreData;
        Shared::ClearRank ClearRank = ClearRank::NotClear;
    };

    std::shared_ptr<IMultiLiveHub> Client; ///< null before a room is joined
    std::shared_ptr<MultiLiveHubReceiver> Receiver = std::make_shared<MultiLiveHubReceiver>();
    MultiRoomMaster::Row Master;
    std::vector<RoomUser> Users;            ///< the local player first
    OrderedMap<int64_t, UserPlay> PlayData; ///< by user id
    bool IsConnecting = false;              ///< whether the connection to the room is still open

    /// Whether the players compete against each other.
    bool IsBattle() const { return Master && Master->Type == LiveType::SingleBattle; }
    /// -1 for a user who is not in the room.
    int GetUserIndex(int64_t userId) const;
};

} // namespace Zav
