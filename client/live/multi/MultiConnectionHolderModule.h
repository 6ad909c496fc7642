#pragma once
#include "client/api/hubs/HubClient.h"
#include "client/api/hubs/MultiLiveHubReceiver.h"
#include "client/app/ApplicationManager.h"
#include "client/app/screens/ZavModuleBase.h"
#include "client/data/GameText.h"
#include "shared/live/LiveResult.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/MultiRoomMaster.h"

namespace Shared {
struct RaidBossMaster;
}

namespace Zav {

/// How far a room has come, and what the loss of a player or of the connection means there.
struct MultiLiveState {
    bool IsNeedToAbort = false; ///< the round ends for all when one player leaves
    bool IsMatched = false;     ///< players who leave stay in the list
    bool IsLive = false;
    bool IsFinish = false; ///< the player's own result has arrived

    bool operator==(const MultiLiveState&) const = default;

    static const MultiLiveState Joined, MusicSelect, MusicSelectBattle, Live, FinishLive;
};

/// The connection to a multiplayer room. It exists while the loaded screens declare this module.
///
/// When the connection is lost before the song, the module tells the player and leads to the room list. From then on
/// `IsConnecting` is false, and no step of the flow may continue: open the next screen with `LoadNext`. When it is lost
/// during the song, `Client` becomes an offline one, so that the player can finish alone.
class MultiConnectionHolderModule : public Zarodor::Scene::ModuleBase, public RunsInBackground {
  public:
    using Hub = HubClient<IMultiLiveHub>;

    /// The latest state of a player's live, as reported by the room.
    struct UserPlay {
        Shared::ScoreData ScoreData;
        Shared::ClearRank ClearRank = ClearRank::NotClear;
    };

    /// A player's choice, as the roulette shows it.
    struct MusicSelectResult {
        int64_t UserId = 0;
        int MusicId = 0;
        bool IsRandom = false; ///< left to the others
    };

    // Only this module changes these, and tests.

    std::shared_ptr<Hub> Client; ///< null before a room is joined
    const std::shared_ptr<MultiLiveHubReceiver> Receiver = std::make_shared<MultiLiveHubReceiver>();
    MultiRoomMaster::Row Master;
    Shared::EventMaster::Row EventMaster;                      ///< null for a room without an event
    std::optional<Shared::PrivateRoomInfo> PrivateRoomInfo;    ///< none in a public room
    std::vector<RoomUser> Users;                               ///< the local player first
    OrderedMap<int64_t, UserPlay> PlayData;                    ///< by user id
    OrderedMap<int64_t, std::vector<ChartMaster::Row>> Charts; ///< by user id, in the order of play
    OrderedMap<int64_t, int> AssistStatuses;                   ///< by user id
    Shared::CharacterDisplayMode OwnCharacterDisplayMode = CharacterDisplayMode::Live2D;
    bool IsConnecting = false; ///< whether the connection to the room is still open

    // ---- entering a room. A failure leaves the player outside: it ends the load of the screen that waits for this.

    /// Matches the player into a public room. `roomId` may contain the matching options.
    Task<> ConnectAsync(int roomId, Shared::EventMaster::Row eventMaster);
    /// Joins a private room, after showing its details.
    Task<> ConnectAsync(std::string key);
    Task<> CreatePrivateRoomAsync(PrivateRoomRequest request);
    /// Returns to the same private room after a live.
    Task<> ReJoinPrivateRoomAsync();

    // ---- the flow

    /// Opens the next screen of the flow, unless the connection is lost. The screen before it is locked by now, so a
    /// load that fails ends the room for this player.
    template <class T> void LoadNext(SceneManager::Initializer<T> initializer) {
        if (IsConnecting)
            RequireAsync(SceneManager::LoadSceneAsync<T>(std::move(initializer))).Forget();
    }
    /// Awaits a step without which this player cannot go on. If it fails, the player leaves the room.
    Task<> RequireAsync(Task<> step);
    /// Reports the player's result. If the connection is lost before the results of the others are known, the room ends
    /// with what is known.
    void SendResult(MultiLiveResult result);
    /// Closes the connection without a message, for a screen that leads the player away itself.
    void Close();
    /// Closes the connection, and tells the player this instead of the usual message.
    void Leave(GameText reason);
    /// Returns to the room list, or for a raid to the choice of bosses.
    Task<> BackSceneAsync();

    // ---- the players

    /// Whether the players compete against each other.
    bool IsBattle() const { return Master && Master->Type == LiveType::SingleBattle; }
    const RoomUser* GetUser(int64_t userId) const;
    /// The seat; -1 for a user who is not in the room.
    int GetUserIndex(int64_t userId) const;
    /// Whether the player has been in the room for longest.
    bool IsRoomOwner() const;
    /// Publishes the number of players now, and whenever one comes, leaves or changes.
    Stream<int> OnUserChanged() const { return _onUserChanged.StartWith(int(Users.size())); }
    /// Null outside a raid.
    RowOf<RaidBossMaster> GetRaidBossMaster() const;
    /// The connection was lost during the live.
    const Stream<>& OnInterruptLive() const { return _onInterruptLive; }
    const MultiLiveState& State() const { return _state; }

    bool MustRun() const override { return IsConnecting; }
    void Awake() override { Listen(); }
    void OnDestroy() override;

    // ---- for development: a room of made-up players without a server (MultiConnectionHolderModuleMocks.cpp)

    void CreateMockUsers();
    /// Also publishes a song for each.
    void CreateRouletteMock();
    /// Also publishes results for each, and completes `result`.
    Task<> StartResultMockAsync(std::shared_ptr<LiveResult> result);

  private:
    using Join = std::function<Task<std::vector<RoomUser>>(Hub&)>;

    /// A room that the player wants to enter.
    struct Room {
        Room(MatchingResponse matching, MultiRoomMaster::Row master, Shared::EventMaster::Row eventMaster)
            : Matching(std::move(matching)), Master(std::move(master)), EventMaster(std::move(eventMaster)) {}
        Room(const PrivateRoomResponse& room);

        MatchingResponse Matching;
        MultiRoomMaster::Row Master;
        Shared::EventMaster::Row EventMaster;
        std::optional<Shared::PrivateRoomInfo> PrivateInfo;
    };

    static void TestDeckPower(const Room& room);
    /// A room that does not admit the player's deck changes nothing: the player may come back to the one before it.
    Task<> JoinRoomAsync(Room room, Join join);
    Task<> EnterAsync(Join join);
    Task<> ReEnterAsync();
    /// For a player whose screen belongs to a room that is lost by now. If the entry fails, the player reads why, and
    /// then sees the room list.
    Task<> LeaveOnFailureAsync(Task<> entry);
    void SetInitialUsers(std::vector<RoomUser> users);
    Task<> WaitDisconnectAsync(std::shared_ptr<Hub> client);
    Task<> LeaveLostRoomAsync();
    Task<> SendResultAsync();
    void ContinueOffline();

    void Listen();
    void AddOrUpdate(const RoomUser& user);
    void OnUserLeft(int64_t userId);
    void SetPlaying(bool isPlaying);
    void SetCharts(const std::vector<int>& sortedMusicIds);
    void MoveOwnUserToFront();
    void ReportUsers() const { _onUserChanged.Publish(int(Users.size())); }

    MatchingResponse _matching; ///< the way back into the room
    MultiLiveState _state = MultiLiveState::Joined;
    OrderedMap<int64_t, std::vector<int>> _chosenCharts; ///< by user id
    std::optional<MultiLiveResult> _ownResult;
    std::optional<GameText> _reason; ///< why the connection was closed, if the player should read another message
    std::vector<Disposable> _subscriptions;
    Subject<int> _onUserChanged;
    Subject<> _onInterruptLive;
};

} // namespace Zav
