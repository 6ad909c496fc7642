#pragma once
#include "client/live/results/LiveResultPanels.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/MusicMaster.h"
#include "shared/player/Card.h"

namespace Zav {

class CardIcon;
class LiveResultEventPointDetailView;
class LoopText;

/// The recording of a song for a rave event, and the bonus of the members that played it.
class LiveResultRecordingMusicView : public LiveResultAnimationPanelBase {
  public:
    Task<> InitializeAsync(MusicMaster::Row music, std::vector<std::shared_ptr<Card>> members);
    /// Counts the live's score, then that of the recording. Without a duration, or when the token is cancelled, the
    /// numbers are shown at once.
    Task<> AnimateAsync(int liveScore, bool isNewRecord, float duration, CancellationToken token);

    MORE_FIELDS(LiveResultAnimationPanelBase, _jacketImage, _musicName, _liveScoreView, _memberBonusRate,
                _recordingScoreView, _recordingScoreNewRecordAnim, _cardIcons, _memberButton)

  private:
    Ptr<RawImage> _jacketImage;
    Ptr<LoopText> _musicName;
    Ptr<LiveResultEventPointDetailView> _liveScoreView, _recordingScoreView;
    Ptr<Label> _memberBonusRate;
    Ptr<Animation> _recordingScoreNewRecordAnim;
    std::vector<Ptr<CardIcon>> _cardIcons;
    Ptr<Button> _memberButton;

    std::vector<std::shared_ptr<Card>> _members;
};

} // namespace Zav
