/*
 * The calls and events of a multiplayer live. Joining returns the users in the room, and `OnJoin`
 * and `OnLeave` report changes. Songs and difficulties are chosen in phases that carry a finish
 * time, and each choice is reported with the user's id. `OnBeginLive` then brings the data of the
 * start, and during play `ScoreData` goes up through `SendLiveInfoAsync` and comes back through
 * `OnReceiveLiveInfo`.
 */
#pragma once
#include "shared/live/LiveFinish.h"
#include "shared/live/LiveStart.h"
#include "shared/live/Rooms.h"
#include "shared/protocol/Method.h"

// The room in which players choose songs and play them together.

namespace Shared {

struct MultiLiveStartResponse {
    int64_t PlayIdx = 0;
    OrderedMap<int64_t, Stamina> Voltages;            ///< by user
    OrderedMap<int64_t, OrderedMap<int, int>> Stocks; ///< by user and stock
    int DelayMilliseconds = 0;                        ///< between two reports of a score
    OrderedMap<int64_t, int> AssistStatuses;          ///< by user

    // `AssistStatuses` has its position stated outright, so it does not depend on how many fields
    // stand before it. Keep the number when the list changes.
    FIELDS(PlayIdx, Voltages, Stocks, DelayMilliseconds, at(5, AssistStatuses))
};

// Goes up with `SendResultAsync` and reaches players through `OnFinishLive`, there with the id of
// the user it belongs to.
struct MultiLiveResult {
    Shared::LiveFinishRequest LiveFinishRequest;
    Shared::ClearRank ClearRank = ClearRank::NotClear;

    FIELDS(LiveFinishRequest, ClearRank)
};

// `OnBeginDifficultySelect` carries two lists of these, `musicInfos` and `candidates`.
struct MultiLiveSelectMusicInfo {
    int64_t UserId = 0;
    int MusicId = 0;
    bool IsDelegation = false; ///< whatever the others choose

    FIELDS(UserId, MusicId, IsDelegation)
};

/// The methods that a player calls on the room.
struct IMultiLiveHub : Interface {
    static constexpr std::string_view Name = "IMultiLiveHub";

    // The three ways to join or create a room and the way to rejoin one all return a list of
    // users, so a caller need not gather it from events.
    METHOD(JoinPublicRoomAsync, std::vector<RoomUser>(std::vector<uint8_t> token))
    METHOD(CreatePrivateRoomAsync, std::vector<RoomUser>(std::string key, std::vector<uint8_t> token))
    METHOD(JoinPrivateRoomAsync, std::vector<RoomUser>(std::string key, std::vector<uint8_t> token))
    METHOD(ReJoinPrivateRoomAsync, std::vector<RoomUser>())
    METHOD(OpenPrivateRoomToPublicAsync, void())
    METHOD(SendStartMultiPlayAsync, void())
    METHOD(SendStampAsync, void(int stampId))
    METHOD(SelectMusicAsync, void(int musicId, bool isDelegation, bool isRandomRoom))
    METHOD(SelectDifficultyAsync, void(std::vector<int> chartIds))
    METHOD(SendLiveStartDataAsync, void(LiveStartRequest request))
    METHOD(SendLiveInfoAsync, void(ScoreData scoreData))
    METHOD(SendFeverAvailableAsync, void())
    METHOD(SendResultAsync, void(MultiLiveResult result))
    METHOD(PingAsync, void())
};

/// The events that the room sends to its players.
struct IMultiLiveHubReceiver : Interface {
    // A method's number comes from its bare name, without the interface. `OnLeave` therefore has
    // the same number here as in `IDJSimulatorHubReceiver`, and each stream must look numbers up
    // among its own methods.
    static constexpr std::string_view Name = "IMultiLiveHubReceiver";

    METHOD(OnJoin, void(RoomUser user))
    METHOD(OnLeave, void(int64_t userId))
    METHOD(OnReceiveStamp, void(int64_t userId, int stampId))
    METHOD(OnPrivateRoomOpened, void())
    METHOD(OnBeginMusicSelect, void(DateTime finishTime, OrderedMap<int64_t, Stamina> voltages))
    METHOD(OnSelectMusic, void(int64_t userId, int musicId, bool isDelegation))
    METHOD(OnBeginDifficultySelect, void(std::vector<MultiLiveSelectMusicInfo> musicInfos, DateTime finishTime,
                                         std::vector<MultiLiveSelectMusicInfo> candidates))
    METHOD(OnSelectDifficulty, void(int64_t userId, std::vector<int> chartIds))
    METHOD(OnAllUserDifficultySelected, void(std::vector<int> sortedMusicIds))
    METHOD(OnBeginLive, void(MultiLiveStartResponse liveStartResponse))
    METHOD(OnReceiveLiveInfo, void(int64_t userId, ScoreData scoreData))
    METHOD(OnReceiveFeverAvailable, void(int64_t userId))
    METHOD(OnAllUserFeverAvailable, void())
    METHOD(OnFinishLive, void(int64_t userId, MultiLiveResult result))
    METHOD(OnAllUserLiveEnded, void())
    METHOD(OnHandleError, void(ApiStatusCode statusCode))
};

} // namespace Shared
