#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

class EventStorySelector;
class Live2DCardIcon;
class SortFilterButtonView;

/// Buttons for parts of the event screens, and the event's story.
class SandboxEventView : public Component {
  public:
    void Initialize(EventMaster::Row eventMaster, int point);

    // Each adds a sound to the event.
    const Event<>& OnClickShowPopupButton() const;
    const Event<>& OnClickShowFilterPopupButton() const;
    const Event<>& OnClickLoadRankingButton() const;
    const Event<>& OnClickLoadRewardButton() const;

    FIELDS(_showPopupButton, _showRankingButton, _showRewardButton, _showFilterPopupButton, _eventStorySelector)

  private:
    Ptr<Button> _showPopupButton, _showRankingButton, _showRewardButton;
    Ptr<SortFilterButtonView> _showFilterPopupButton;
    Ptr<EventStorySelector> _eventStorySelector;
};

/// Card icons that change between the model and the still image when they are tapped.
class SandboxCardView : public Component {
  public:
    void Initialize();

    FIELDS(_icons, debugIds)

  private:
    std::vector<Ptr<Live2DCardIcon>> _icons;
    std::vector<int> debugIds; ///< the card of each icon
};

/// For development: tries parts of the event screens and animated card icons. Open it with `./play Sandbox`.
class SandboxPresenter : public StandardSceneBase {
  public:
    Task<> InitializeAsync() override;

    FIELDS(_eventView, _cardView)

  private:
    void BindButtons();

    Ptr<SandboxEventView> _eventView;
    Ptr<SandboxCardView> _cardView;
};

} // namespace Zav
