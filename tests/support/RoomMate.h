#pragma once
#include "client/api/hubs/HubClient.h"
#include "client/api/hubs/MultiLiveHubReceiver.h"

class TestClient;

namespace Zav {

/// Another player, without a game of their own, who joins a room and plays along:
///
///     const auto mate = std::make_shared<RoomMate>(Server().Url());
///     Run(mate->JoinAsync(room->PrivateRoomInfo->Key));
class RoomMate : public Retained {
  public:
    explicit RoomMate(const std::string& serverUrl);

    /// Joins a private room, in two steps: a player reads its rules before entering.
    Task<> JoinAsync(std::string key);
    Task<> ReadRulesAsync(std::string key);
    Task<> EnterAsync();
    /// Joins a public room, in which the next player with the same id arrives.
    Task<> JoinPublicAsync(int roomId);
    void Leave() { hub->Disconnect(); }

    int64_t id = 0;
    int song = 0; ///< the choice; 0 leaves it to the others
    ScoreData score{.Hp = 1000, .Score = 1234};
    std::shared_ptr<HubClient<IMultiLiveHub>> hub; ///< null before joining
    const std::shared_ptr<MultiLiveHubReceiver> receiver = std::make_shared<MultiLiveHubReceiver>();

  private:
    Task<> LogInAsync();
    Task<> ConnectAsync(MatchingResponse matching);
    void PlayAlong();

    std::shared_ptr<TestClient> _client;
    PrivateRoomResponse _room;
    int _deckId = 0;
};

} // namespace Zav
