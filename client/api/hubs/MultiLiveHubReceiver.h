#pragma once
#include "client/api/hubs/HubReceiver.h"
#include "shared/live/MultiLiveHub.h"

namespace Zav {

/// What happens in a room of players. Whoever comes late still hears of all choices of songs and difficulties.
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

    /// Forgets the choices of the song before.
    void Reset() {
        OnSelectMusic.Reset();
        OnSelectDifficulty.Reset();
    }
};

} // namespace Zav
