#pragma once
#include "client/live/results/LiveResultPanels.h"
#include "engine/core/Error.h"
#include "shared/masters/MusicMaster.h"
#include "shared/player/Card.h"

namespace Zav {

/// The recording of a song for a rave event, and the bonus of the members that played it.
class LiveResultRecordingMusicView : public LiveResultAnimationPanelBase {
  public:
    Task<> InitializeAsync(MusicMaster::Row /*music*/, std::vector<std::shared_ptr<Card>> /*members*/) {
        NotBuilt("the recording of a live");
    }
    Task<> AnimateAsync(int /*liveScore*/, bool /*isNewRecord*/, float /*duration*/, CancellationToken /*token*/) {
        NotBuilt("the recording of a live");
    }
};

} // namespace Zav
