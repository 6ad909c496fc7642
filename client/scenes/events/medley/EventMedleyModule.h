#pragma once
#include "client/scenes/events/EventPanels.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// The ways to play a medley event, with the tickets that a set list costs.
class EventMedleyButtons : public Component {
  public:
    Task<> RenderAsync(EventMaster::Row master);

    FIELDS(_stockImages, _multiMedleyButton, _soloMedleyButton, _price, optional(_currentNum))

  private:
    std::vector<Ptr<RawImage>> _stockImages;
    Ptr<Button> _multiMedleyButton, _soloMedleyButton;
    Ptr<Label> _price; ///< its text has a placeholder for the number
    Ptr<Label> _currentNum;
};

/// The panel of medley events.
class EventMedleyModule : public EventModuleBase {
  public:
    using EventModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<EventMedleyData> data, EventPanelContext context);

    FIELDS(_buttons)

  private:
    Ptr<EventMedleyButtons> _buttons;
};

} // namespace Zav
