#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// A button that opens the story of an event, and shows how many points the next episode requires.
class EventStorySelector : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/controls/EventStorySelector";

    /// May be called again with new points.
    void Initialize(EventMaster::Row master, int point);

    FIELDS(own(_button), _bellowView, _nextEpisodeText, _currentAudienceValue, _audienceIcon, _hasNoEpisodeText)

  private:
    /// `next` is null when all episodes are unlocked.
    void ShowNextEpisode(const EventEpisodeMaster* next, int point);

    Ptr<Button> _button;
    Ptr<GameObject> _bellowView;
    Ptr<Label> _nextEpisodeText, _currentAudienceValue, _hasNoEpisodeText;
    Ptr<Image> _audienceIcon;
};

} // namespace Zav
