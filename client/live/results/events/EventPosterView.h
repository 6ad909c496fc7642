#pragma once
#include "client/Namespace.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// An event's place, title and one of its members. It fills the room of a module where the event's kind has none.
class EventPosterView : public Component {
  public:
    Task<> SetDataAsync(EventMaster::Row event);

    FIELDS(_place, _titleLogo, _character)

  private:
    Ptr<RawImage> _place, _titleLogo, _character;
};

} // namespace Zav
