#pragma once
#include "client/api/hubs/HubReceiver.h"
#include "shared/live/MultiLiveHub.h"

namespace Zav {

/// The events of a multiplayer room. The choices and turning points of a round are replayed to late subscribers, such
/// as a screen that loads slowly.
class MultiLiveHubReceiver final : public HubReceiver {
    using Events = IMultiLiveHubReceiver;

  public:
    HubEvent<&Events::OnJoin> OnJoin{*this};
    HubEvent<&Events::OnLeave> OnLeave{*this};
    HubEvent<&Events::OnReceiveStamp> OnReceiveStamp{*this};
    HubEvent<&Events::OnPrivateRoomOpened> OnPrivateRoomOpened{*this};
    HubEvent<&Events::OnBeginMusicSelect, ReplaySubject> OnBeginMusicSelect{*this};
    HubEvent<&Events::OnSelectMusic, ReplaySubject> OnSelectMusic{*this};
    HubEvent<&Events::OnBeginDifficultySelect, ReplaySubject> OnBeginDifficultySelect{*this};
    HubEvent<&Events::OnSelectDifficulty, ReplaySubject> OnSelectDifficulty{*this};
    HubEvent<&Events::OnAllUserDifficultySelected, ReplaySubject> OnAllUserDifficultySelected{*this};
    HubEvent<&Events::OnBeginLive, ReplaySubject> OnBeginLive{*this};
    HubEvent<&Events::OnReceiveLiveInfo> OnReceiveLiveInfo{*this};
    HubEvent<&Events::OnReceiveFeverAvailable> OnReceiveFeverAvailable{*this};
    HubEvent<&Events::OnAllUserFeverAvailable> OnAllUserFeverAvailable{*this};
    HubEvent<&Events::OnFinishLive> OnFinishLive{*this};
    HubEvent<&Events::OnAllUserLiveEnded, ReplaySubject> OnAllUserLiveEnded{*this};
    HubEvent<&Events::OnHandleError> OnHandleError{*this};

    /// Forgets the previous round. Streams that are replayed start anew, without their subscribers.
    void Reset() {
        OnBeginMusicSelect.Reset();
        OnSelectMusic.Reset();
        OnBeginDifficultySelect.Reset();
        OnSelectDifficulty.Reset();
        OnAllUserDifficultySelected.Reset();
        OnBeginLive.Reset();
        OnAllUserLiveEnded.Reset();
    }
};

} // namespace Zav
