#pragma once
#include "shared/live/Hub.h"
#include "shared/live/LiveFinish.h"
#include "shared/live/LiveStart.h"
#include "shared/live/Rooms.h"

// The room in which players choose songs and play them together.

namespace Shared {

struct MultiLiveStartResponse {
    int64_t PlayIdx = 0;
    OrderedMap<int64_t, Stamina> Voltages;            ///< by user
    OrderedMap<int64_t, OrderedMap<int, int>> Stocks; ///< by user and stock
    int DelayMilliseconds = 0;                        ///< between two reports of a score
    OrderedMap<int64_t, int> AssistStatuses;          ///< by user

    FIELDS(PlayIdx, Voltages, Stocks, DelayMilliseconds, at(5, AssistStatuses))
};

struct MultiLiveResult {
    Shared::LiveFinishRequest LiveFinishRequest;
    Shared::ClearRank ClearRank = ClearRank::NotClear;

    FIELDS(LiveFinishRequest, ClearRank)
};

struct MultiLiveSelectMusicInfo {
    int64_t UserId = 0;
    int MusicId = 0;
    bool IsDelegation = false; ///< whatever the others choose

    FIELDS(UserId, MusicId, IsDelegation)
};

/// What a player asks of the room.
class IMultiLiveHub {
  public:
    static constexpr const char* Name = "IMultiLiveHub";
    using Users = std::vector<RoomUser>;

    virtual ~IMultiLiveHub() = default;

    virtual Users JoinPublicRoomAsync(std::vector<uint8_t> token) = 0;
    virtual Users CreatePrivateRoomAsync(std::string key, std::vector<uint8_t> token) = 0;
    virtual Users JoinPrivateRoomAsync(std::string key, std::vector<uint8_t> token) = 0;
    virtual Users ReJoinPrivateRoomAsync() = 0;
    virtual void OpenPrivateRoomToPublicAsync() = 0;
    virtual void SendStartMultiPlayAsync() = 0;
    virtual void SendStampAsync(int stampId) = 0;
    virtual void SelectMusicAsync(int musicId, bool isDelegation, bool isRandomRoom) = 0;
    virtual void SelectDifficultyAsync(std::vector<int> chartIds) = 0;
    virtual void SendLiveStartDataAsync(LiveStartRequest request) = 0;
    virtual void SendLiveInfoAsync(ScoreData scoreData) = 0;
    virtual void SendFeverAvailableAsync() = 0;
    virtual void SendResultAsync(MultiLiveResult result) = 0;
    virtual void PingAsync() = 0;
};

/// What the room tells its players.
class IMultiLiveHubReceiver {
  public:
    virtual ~IMultiLiveHubReceiver() = default;

    virtual void OnJoin(RoomUser user) = 0;
    virtual void OnLeave(int64_t userId) = 0;
    virtual void OnReceiveStamp(int64_t userId, int stampId) = 0;
    virtual void OnPrivateRoomOpened() = 0;
    virtual void OnBeginMusicSelect(DateTime finishTime, OrderedMap<int64_t, Stamina> voltages) = 0;
    virtual void OnSelectMusic(int64_t userId, int musicId, bool isDelegation) = 0;
    virtual void OnBeginDifficultySelect(std::vector<MultiLiveSelectMusicInfo> musicInfos, DateTime finishTime,
                                         std::vector<MultiLiveSelectMusicInfo> candidates) = 0;
    virtual void OnSelectDifficulty(int64_t userId, std::vector<int> chartIds) = 0;
    virtual void OnAllUserDifficultySelected(std::vector<int> sortedMusicIds) = 0;
    virtual void OnBeginLive(MultiLiveStartResponse liveStartResponse) = 0;
    virtual void OnReceiveLiveInfo(int64_t userId, ScoreData scoreData) = 0;
    virtual void OnReceiveFeverAvailable(int64_t userId) = 0;
    virtual void OnAllUserFeverAvailable() = 0;
    virtual void OnFinishLive(int64_t userId, MultiLiveResult result) = 0;
    virtual void OnAllUserLiveEnded() = 0;
    virtual void OnHandleError(ApiStatusCode statusCode) = 0;
};

using MultiLiveHubCalls =
    HubMethods<&IMultiLiveHub::JoinPublicRoomAsync, &IMultiLiveHub::CreatePrivateRoomAsync,
               &IMultiLiveHub::JoinPrivateRoomAsync, &IMultiLiveHub::ReJoinPrivateRoomAsync,
               &IMultiLiveHub::OpenPrivateRoomToPublicAsync, &IMultiLiveHub::SendStartMultiPlayAsync,
               &IMultiLiveHub::SendStampAsync, &IMultiLiveHub::SelectMusicAsync, &IMultiLiveHub::SelectDifficultyAsync,
               &IMultiLiveHub::SendLiveStartDataAsync, &IMultiLiveHub::SendLiveInfoAsync,
               &IMultiLiveHub::SendFeverAvailableAsync, &IMultiLiveHub::SendResultAsync, &IMultiLiveHub::PingAsync>;

using MultiLiveHubEvents =
    HubMethods<&IMultiLiveHubReceiver::OnJoin, &IMultiLiveHubReceiver::OnLeave, &IMultiLiveHubReceiver::OnReceiveStamp,
               &IMultiLiveHubReceiver::OnPrivateRoomOpened, &IMultiLiveHubReceiver::OnBeginMusicSelect,
               &IMultiLiveHubReceiver::OnSelectMusic, &IMultiLiveHubReceiver::OnBeginDifficultySelect,
               &IMultiLiveHubReceiver::OnSelectDifficulty, &IMultiLiveHubReceiver::OnAllUserDifficultySelected,
               &IMultiLiveHubReceiver::OnBeginLive, &IMultiLiveHubReceiver::OnReceiveLiveInfo,
               &IMultiLiveHubReceiver::OnReceiveFeverAvailable, &IMultiLiveHubReceiver::OnAllUserFeverAvailable,
               &IMultiLiveHubReceiver::OnFinishLive, &IMultiLiveHubReceiver::OnAllUserLiveEnded,
               &IMultiLiveHubReceiver::OnHandleError>;

} // namespace Shared
