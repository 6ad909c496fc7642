#pragma once
#include "client/api/hubs/HubReceiver.h"
#include "shared/live/MultiLiveHub.h"

namespace Zav {

/// The events of a multiplayer room. Song and difficulty choices are replayed to late subscribers.
class MultiLiveHubReceiver final : public HubReceiver {
    using Events = IMultiLiveHubReceiver;

  public:
    HubEvent<&Events::OnJoin> OnJoin{*this};
    HubEvent<&Events::OnLeave> OnLeave{*this};
    HubEvent<&Events::OnReceiveStamp> OnReceiveStamp{*this};
    HubEvent<&Events::OnPrivateRoomOpened> OnPrivateRoomOpened{*this};
    HubEvent<&Events::OnBeginMusicSelect> OnBeginMusicSelect{*this};
    HubEvent<&Events::OnSelectMusic, ReplaySubject> OnSelectMusic{*this};
    HubEvent<&Events::OnBeginDifficultySelect> OnBeginDifficultySelect{*this};
    HubEvent<&Events::OnSelectDifficulty, ReplaySubject> OnSelectDifficulty{*this};
    HubEvent<&Events::OnAllUserDifficultySelected> OnAllUserDifficultySelected{*this};
    HubEvent<&Events::OnBeginLive> OnBeginLive{*this};
    HubEvent<&Events::OnReceiveLiveInfo> OnReceiveLiveInfo{*this};
    HubEvent<&Events::OnReceiveFeverAvailable> OnReceiveFeverAvailable{*this};
    HubEvent<&Events::OnAllUserFeverAvailable> OnAllUserFeverAvailable{*this};
    HubEvent<&Events::OnFinishLive> OnFinishLive{*this};
    HubEvent<&Events::OnAllUserLiveEnded> OnAllUserLiveEnded{*this};
    HubEvent<&Events::OnHandleError> OnHandleError{*this};

    /// Clears the choices of the previous song.
    void Reset() {
        OnSelectMusic.Reset();
        OnSelectDifficulty.Reset();
    }
};

} // namespace Zav
