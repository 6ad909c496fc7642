#pragma once
#include "client/live/results/LiveResultPanels.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/EventMaster.h"

namespace Shared {
struct EpisodeMaster;
struct EventEpisodeMaster;
} // namespace Shared

namespace Zav {

class LoopText;

/// The next story of an event, and how many points it still needs. Its button opens the stories. May be filled again.
class EventNextEpisodeView : public LiveResultAnimationPanelBase {
  public:
    static constexpr std::string_view TemplatePath = "live/results/events/NextEpisode";

    void SetData(EventMaster::Row master, int points);
    /// Removes the listeners of the button.
    void ResetButtonEvent() { _episodeButton->OnClick().Clear(); }

    MORE_FIELDS(LiveResultAnimationPanelBase, _progress, _complete, _nextEpisodeStillNeededPoints,
                _episodeUnlockProgress, _episodeUnlockDateTime, _episodeButton, _newBadge,
                optional(_nextEpisodePreview), optional(_nextEpisodeLockObj), _nextEpisodeLockColor,
                _nextEpisodeTillText, optional(_nextEpisodeNameLoopText), optional(_completeText),
                optional(_eventFinishedObject))

  private:
    void ShowNone();
    /// Names what keeps the player from the next story; an empty text shows the missing points instead.
    void ShowObstacle(const std::string& obstacle);
    void ShowNext(const EventMaster& event, const EventEpisodeMaster& next, int points);
    void ShowPreview(const EpisodeMaster& episode, bool isReleased);
    void BindButton(const EventMaster::Row& master, bool isAnyAvailable);

    Ptr<GameObject> _progress, _complete;
    Ptr<Label> _nextEpisodeStillNeededPoints, _episodeUnlockProgress, _episodeUnlockDateTime;
    Ptr<Button> _episodeButton;
    Ptr<GameObject> _newBadge;
    Ptr<RawImage> _nextEpisodePreview;
    Ptr<GameObject> _nextEpisodeLockObj;
    Color _nextEpisodeLockColor = Color::White; ///< of the preview, until the story is released
    Ptr<Label> _nextEpisodeTillText;            ///< in place of the points
    Ptr<LoopText> _nextEpisodeNameLoopText;
    Ptr<Label> _completeText;
    Ptr<GameObject> _eventFinishedObject; ///< in place of the points

    Zarodor::AutoCancellationTokenSource _nextEpisodeNameLoopTextCanceller{*this};
};

} // namespace Zav
